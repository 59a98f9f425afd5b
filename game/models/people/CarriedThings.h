#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
// What customers have in a hand, which is at the object's origin.
Engine::Tree BuildCarrierBag();
Engine::Tree BuildHandbag();
Engine::Tree BuildCoffeeCup();
Engine::Tree BuildSmartPhone(); ///< along the forearm, which comes from above

/// Small likenesses of the first units, as they stand in a basket.
Solids HeapInBasket(const std::vector<const Engine::Model*>& units);
}
