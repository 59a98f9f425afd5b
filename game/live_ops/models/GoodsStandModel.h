#pragma once
#include "game/store_world/models/BoxModel.h"

namespace Marrowby
{
/// The small stall at the kerb with today's free goods; its front looks towards +z. "Goods" is where the box stands.
Engine::Tree BuildGoodsStand();

/// Puts the box there, shown from its best side; `units` (a box full) stand around it.
void ShowGoods(Engine::Object& stand, const BoxLook& box, const Solids& unit);
}
