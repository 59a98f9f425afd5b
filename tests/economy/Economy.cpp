/*
 * Stores a shop's progress as an object graph in a save file and reads it back, so that tests can
 * prepare and inspect saves.
 */
#include "tests/economy/Economy.h"
#include "engine/storage/ObjectGraph.h"
#include "engine/storage/SaveFile.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/saves/MSPPlayerData.h"
#include "game/foundation/saves/NpsPlayerData.h"

namespace Marrowby
{
void Economy::Keep(const ShopSaveData& data, const std::string& name) { Engine::SaveFile::Write(name, Engine::WriteObjectGraph(data)); }

ShopSaveData Economy::Saved(const std::string& name)
{
    const std::optional<std::string> file = Engine::SaveFile::Read(name);
    // A file that isn't there gives default progress, not a failure.
    return file ? Engine::ReadObjectGraph<ShopSaveData>(*file) : ShopSaveData{};
}
}
