#pragma once
#include "engine/core/Bounds.h"

namespace Engine
{
/// What every collider is made of: a box, possibly flat to a line or a point, whose surface is moved outwards by a radius.
struct Form
{
    glm::vec3 centre{0}, core{0.5f}; ///< core: half the size
    float radius = 0;
};

/// A form as it stands in the scene.
struct PlacedForm
{
    glm::vec3 centre;
    glm::mat3 turn;
    glm::vec3 core;
    float radius;

    glm::vec3 NearestOfCore(const glm::vec3& point) const { return centre + turn * glm::clamp((point - centre) * turn, -core, core); }
    Bounds WorldBounds() const;
};
}
