#pragma once
#include "game/foundation/saves/FileType.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include <map>

namespace Marrowby
{
/// A cloud copy on its way into the game. It is put aside, whole, while the old store still runs and saves; the next scene puts it in place
/// before anything wakes. It stays aside until that scene has loaded, so a start after a crash does the same again.
namespace RestoredCopy
{
using Files = std::map<FileType, std::string>;

bool CanBeRead(FileType type, std::string_view content);

void PutAside(const Files& files);
void PutInPlace();                           ///< does nothing if none is aside
std::optional<PrefsSnapshotData> Snapshot(); ///< of the copy put aside
void Forget();                               ///< it has been loaded
}
}
