/*
 * Builds a ring of ten flat dashes, places it in the parent at the ground point and leaves it
 * turning about the vertical axis without end.
 */
#include "game/guide/Marker.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Theme.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
using namespace Engine;

Object* AddMarker(Object& parent, const glm::vec3& ground, float radius)
{
    constexpr int kDashes = 10;
    Solids ring;
    for (int i = 0; i < kDashes; ++i)
    {
        const float angle = kFullTurn * float(i) / kDashes;
        // Turning a dash by its own angle lays its long side along the circle. Dashes start about
        // 0.63 radii apart and are 0.38 long, so gaps show.
        ring.push_back({.position = {radius * std::sin(angle), 0.02f, radius * std::cos(angle)}, .size = {radius * 0.38f, 0.024f, 0.08f},
                        .rotation = FromEuler({0, glm::degrees(angle), 0}), .rounding = 0.012f, .colour = Theme::kGuide, .glow = 0.8f,
                        .shadow = false});
    }
    Object* marker = Place(parent, Thing("Marker", std::move(ring)), ground);
    Tween::Turn(marker, {0, 360, 0}, 9, {.ease = Ease::Linear, .repeat = TweenSettings::kForever});
    return marker;
}
}
