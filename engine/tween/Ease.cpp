#include "engine/tween/Ease.h"
#include <cmath>
#include <numbers>

namespace Engine::Ease
{
constexpr float kPi = std::numbers::pi_v<float>;

float Linear(float t) { return t; }
float InSine(float t) { return 1 - std::cos(t * kPi / 2); }
float InQuad(float t) { return t * t; }
float InCubic(float t) { return t * t * t; }

float InBack(float t)
{
    constexpr float kDraw = 1.70158f; // draws back by 10 %
    return t * t * ((kDraw + 1) * t - kDraw);
}

float InBounce(float t)
{
    // Arcs of a ball, each half as long as the one before; backwards in time.
    const float u = 1 - t;
    constexpr float kSteep = 7.5625f, kWidth = 2.75f;
    if (u < 1 / kWidth) return 1 - kSteep * u * u;
    if (u < 2 / kWidth) return 1 - (kSteep * (u - 1.5f / kWidth) * (u - 1.5f / kWidth) + 0.75f);
    if (u < 2.5f / kWidth) return 1 - (kSteep * (u - 2.25f / kWidth) * (u - 2.25f / kWidth) + 0.9375f);
    return 1 - (kSteep * (u - 2.625f / kWidth) * (u - 2.625f / kWidth) + 0.984375f);
}
}
