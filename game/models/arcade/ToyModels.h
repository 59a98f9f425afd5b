#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
// What lives on the screens of arcade machines: small solids that shine by themselves. In metres, as the player sees them: x right, y up, z
// forward.
Solids Toy(Solids solids); ///< darker below, so that they look round in any light that falls into the store
Solid Emoji(const char* emoji, float size, const glm::vec3& at = {}); ///< flat: food, clouds

Engine::Tree BuildToyPlane(); ///< flies towards +x; its child "Fan" turns about x
Engine::Tree BuildToySleigh();
Engine::Tree BuildToyCoin();

constexpr float kTowerWidth = 0.08f;
/// An obstacle from its free end: it stands below that or hangs above it. Tins for the plane, winter things for the sleigh.
Engine::Tree BuildTower(int seed, bool hangs, bool forSleigh);
constexpr int kSleighObstacles = 7; ///< seeds for which a standing one looks different
constexpr float kToyGiftSize = 0.022f;
Engine::Tree BuildToyGift(int seed);

Engine::Tree BuildSnakeHead(); ///< looks towards +x; its child "Tongue" shows when food is near
Engine::Tree BuildSnakeLink(int number, float size);

enum class BalloonKind : uint8_t { Normal, Bonus, Penalty };
Engine::Tree BuildBalloon(BalloonKind kind, int seed);
Engine::Tree BuildHeart(float size);
}
