#pragma once
#include "game/foundation/types/Places.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
class StoreParts;

/// The two corners for play, in a gap between the houses where the zebra crossing ends: a court below the sky, and a booth for arcade
/// machines. Hoop, ball and machines aren't part of it.
Engine::Tree BuildPlayYard(StoreParts& parts);

namespace PlayYard
{
constexpr Places::Area kBooth{-3.5f, 0.5f, -17, Places::kHouseFronts};
constexpr Places::Area kCourt{-10.5f, kBooth.left, -21.2f, Places::kHouseFronts};
constexpr int kBasketballLevel = 5, kArcadeLevel = 7; ///< from which they are open

constexpr glm::vec3 kBelowRim{kCourt.Centre().x, 0, -19.6f};
/// From here, every other good throw scores, most often those held for a second.
constexpr glm::vec3 kThrowLine = kBelowRim + glm::vec3(0, 0, 3.5f);
constexpr glm::vec3 kBallPlace = kBelowRim + glm::vec3(0, 0, 2);
}
}
