#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// The bag that the player fills for the courier. Its flaps are "Leaf"; units fly to the children of "Item points", and "Filled" has three
/// props that show one after the other.
Engine::Tree BuildDeliveryBag();

void OpenDeliveryBag(Engine::Object& bag, float share); ///< 0 is shut, 1 wide open

/// The props are made of the order's own products. `shown` of three.
void FillDeliveryBag(Engine::Object& bag, const std::vector<Solids>& units, int shown);
}
