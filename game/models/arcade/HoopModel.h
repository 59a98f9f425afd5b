#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
Engine::Tree BuildHoop(); ///< its board towards +z; its child "Net" swings at a goal
void ShowStreak(Engine::Object& hoop, int best, int streak);
Engine::Tree BuildBasketball(); ///< without body and collider

namespace HoopPlaces
{
constexpr glm::vec3 kRim{0, 2.3f, 0.4f}; ///< low and wide, so it is forgiving
constexpr float kRimRadius = 0.32f, kBallRadius = 0.12f, kBallMass = 1.5f, kBallBounce = 0.72f;
}
}
