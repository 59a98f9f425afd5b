#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The bag that the player fills for the courier.
Engine::Tree BuildDeliveryBag();
constexpr glm::vec3 kDeliveryBagSize{0.56f, 0.4f, 0.42f};
const std::vector<Engine::Object*>& ItemPointsOf(const Engine::Object& bag); ///< where units fly to

void OpenDeliveryBag(Engine::Object& bag, float share); ///< 0 is shut, 1 wide open

/// Three props appear in turn to show how full it is. They are made of the packed `units`, out of `wanted` in all.
void FillDeliveryBag(Engine::Object& bag, const std::vector<Solids>& units, int wanted);

/// A light on the ground with rising stars, for where the bag lies.
Engine::Tree BuildBagGlow();
}
