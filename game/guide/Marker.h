#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// A ring of dashes that turns on the ground around a thing.
Engine::Object* AddMarker(Engine::Object& parent, const glm::vec3& ground, float radius);
}
