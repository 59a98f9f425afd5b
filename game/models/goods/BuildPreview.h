#pragma once
#include "game/models/goods/RackModel.h"
#include <span>

namespace Marrowby
{
/// The ground that a fixture takes while fixtures are placed: a frame, and before each front the strip where customers stand with an
/// arrow. It lies on its object. Fronts are given as degrees from -z, in quarter turns.
enum class GroundMark : uint8_t { Fits, Blocked, Taken, InTheWay }; ///< the last two: of one that stands already
Solids GroundMarking(const glm::vec2& size, GroundMark mark, const std::vector<float>& fronts = {0});
Solids WallMarking(const glm::vec2& size, GroundMark mark); ///< an upright frame around its object

/// For the held fixture, without its goods: nearly all of it has one colour, so that it stands out from those that stay.
constexpr Colour kFitsTint{0x63E04A, 0.84f}, kBlockedTint{0xF5483C, 0.8f};

/// On the shelf that the player aims at with goods in hand, in the space of its object: where units may still stand, and the next of
/// them, see-through. Give that one an `Outline` in Theme::kGuide.
Solids FreePlaces(const ShelfRoom& shelf, std::span<const glm::vec3> places);
Solids NextUnit(Solids unit, const glm::vec3& place);
}
