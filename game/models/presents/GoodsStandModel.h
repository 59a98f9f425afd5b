#pragma once
#include "engine/objects/Template.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The small stall at the kerb with today's free goods; its front looks towards +z. "Goods" is where the box stands.
Engine::Tree BuildGoodsStand();

/// Puts the box there, replacing the last one, and some of its units beside it.
void ShowGoods(Engine::Object& stand, Engine::Object& box, const Engine::Template& unit);
}
