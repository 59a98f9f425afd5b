#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// The courier on the bike, which drives towards +z and stands on its wheels. "Bag place" is where the delivery bag ends, "Wheel" turns,
/// "Rider" is a person.
Engine::Tree BuildCourier();

enum class CourierPose : uint8_t { Ride, Wait, ThumbsUp };

/// Call it each frame: the rider breathes and waves. `lean` tilts the bike to the right, in degrees; 7 in turns.
void PoseCourier(Engine::Object& courier, CourierPose pose, float time, float lean = 0);
}
