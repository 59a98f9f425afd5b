#pragma once
#include "engine/objects/World.h"
#include "game/foundation/economy/Item.h"

namespace Marrowby
{
/// Stocked racks, a till and people, so that the store is worth a look before the game's rules make them.
Engine::Tree BuildStandIns(const std::vector<Item>& items);
}
