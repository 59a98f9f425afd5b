/*
 * Reads the shop's record from an object graph and gives none if `HasData` finds it empty;
 * exceptions of the reader reach the caller.
 */
#include "game/foundation/saves/ShopSaveData.h"
#include "engine/storage/ObjectGraph.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/saves/MSPPlayerData.h"
#include "game/foundation/saves/NpsPlayerData.h"

namespace Marrowby
{
std::optional<ShopSaveData> ReadShopFile(std::string_view content)
{
    ShopSaveData saved = Engine::ReadObjectGraph<ShopSaveData>(content);
    return saved.HasData() ? std::optional(std::move(saved)) : std::nullopt;
}
}
