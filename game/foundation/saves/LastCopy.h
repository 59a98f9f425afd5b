#pragma once
#include <string>
#include <string_view>

namespace Marrowby
{
/// What this device and the cloud last had in common, after an upload or a download. Experience alone doesn't tell which of two stores is
/// newer: ordering, pricing and building earn none.
namespace LastCopy
{
std::string FingerprintOfStore(); ///< of the store running here

void NoteSent(std::string_view prefsFile, const std::string& store); ///< no two copies have the same "prefs.json"
void NoteLoaded(std::string_view prefsFile);
void NoteLoadedStore(); ///< it now runs here

bool IsInCloud(std::string_view prefsFile); ///< nobody has replaced that copy since
bool HasStoreChanged();                     ///< since then; also true if nothing was noted
}
}
