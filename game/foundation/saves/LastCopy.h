#pragma once
#include <string>
#include <string_view>

namespace Marrowby
{
/// What this device and the cloud last had in common, since it was sent or loaded. Experience alone doesn't tell which of two stores is
/// the newer: ordering, pricing and building bring none.
namespace LastCopy
{
std::string FingerprintOfStore(); ///< of the one that runs here

void NoteSent(std::string_view prefsFile, const std::string& store); ///< no two copies have the same "prefs.json"
void NoteLoaded(std::string_view prefsFile);
void NoteLoadedStore(); ///< it stands here now

bool IsInCloud(std::string_view prefsFile); ///< nobody has replaced the copy since
bool HasStoreChanged();                     ///< since then; also when nothing was noted
}
}
