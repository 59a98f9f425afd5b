/*
 * Keeps signs under the HUD's lowest widget; without one, the full height of the screen is the
 * limit.
 */
#include "game/models/people/BelowFigures.h"
#include "engine/visual/Screen.h"

namespace Marrowby
{
float BelowFigures()
{
    constexpr float kAir = 14;
    return lowestFigures ? lowestFigures->Area().low.y - kAir : Engine::Screen::Units().y;
}

// Taking out the sign's present offset keeps an earlier move from counting again.
float MoveBelowFigures(const Engine::Widget& sign) { return std::min(BelowFigures() - (sign.Area().high.y - sign.Offset().y), 0.0f); }
}
