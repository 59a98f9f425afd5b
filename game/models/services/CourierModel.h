#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The courier on the bike, which drives towards +z and stands on its wheels.
Engine::Tree BuildCourier();
constexpr glm::vec3 kCourierSize{0.7f, 1.75f, 1.8f};
Engine::Object& BagPlaceOf(const Engine::Object& courier); ///< on the rack behind him

enum class CourierPose : uint8_t { Ride, Wait, ThumbsUp };

/// Call it in each frame: the rider breathes and waves. `lean` tilts the bike to the right, in degrees; 7 in turns.
void PoseCourier(Engine::Object& courier, CourierPose pose, float time, float lean = 0);
}
