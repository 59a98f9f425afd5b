#pragma once
#include "game/models/goods/RackModel.h"
#include <span>

namespace Marrowby
{
/// The ground that a fixture takes up, shown while placing fixtures: a frame and, at each front, the strip where customers stand, with an
/// arrow. It lies on its origin. Fronts are given as degrees from -z, in quarter turns.
enum class GroundMark : uint8_t { Fits, Blocked, Taken, InTheWay }; ///< the last two are for fixtures already in place
Solids GroundMarking(const glm::vec2& size, GroundMark mark, const std::vector<float>& fronts = {0});
Solids WallMarking(const glm::vec2& size, GroundMark mark); ///< an upright frame around its origin

/// For the held fixture, without its goods: nearly all one colour, so that it stands out from those already in place.
constexpr Colour kFitsTint{0x63E04A, 0.84f}, kBlockedTint{0xF5483C, 0.8f};

/// For the shelf that the player aims at with goods in hand, in the space of its object: where more units may stand, and the next one of
/// them, see-through. Give that one an `Outline` in Theme::kGuide.
Solids FreePlaces(const ShelfRoom& shelf, std::span<const glm::vec3> places);
Solids NextUnit(Solids unit, const glm::vec3& place);
}
