#pragma once
#include "engine/core/Bounds.h"
#include "engine/visual/Solid.h"
#include <span>

namespace Engine
{
class Object;

Bounds BoundsOf(std::span<const Solid> solids); ///< in the space in which they are described

/// Around the models of an object and of all that is switched on below it, in its own space: what a box collider on it needs.
Bounds LocalBoundsOf(const Object& top);
}
