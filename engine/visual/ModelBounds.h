#pragma once
#include "engine/core/Bounds.h"
#include "engine/visual/Solid.h"
#include <span>

namespace Engine
{
class Object;

Bounds BoundsOf(std::span<const Solid> solids); ///< in the space in which they are described

/// Around the models of an object and of all that is switched on below it. Without any it is the object's position.
Bounds WorldBoundsOf(const Object& top);
/// The same in the object's own space, whatever its pose: what a box collider on it needs.
Bounds LocalBoundsOf(const Object& top);
}
