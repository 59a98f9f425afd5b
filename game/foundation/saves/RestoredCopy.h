#pragma once
#include "game/foundation/saves/FileType.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include <map>

namespace Marrowby
{
/// A cloud copy on its way into the game. It is put aside, whole, while the old store still runs and saves; the next scene puts it in
/// that store's place before anything wakes. It stays aside until that scene has loaded, so a start after a kill does the same again.
namespace RestoredCopy
{
using Files = std::map<FileType, std::string>;

bool CanBeRead(FileType type, std::string_view content);

void PutAside(const Files& files);
void PutInPlace();                           ///< nothing happens when none is aside
std::optional<PrefsSnapshotData> Snapshot(); ///< of the one that is aside
void Forget();                               ///< it has been loaded
}
}
