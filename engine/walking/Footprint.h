#pragma once
#include <glm/glm.hpp>

namespace Engine
{
/// Seen from above: x and z.
inline glm::vec2 Flat(const glm::vec3& point) { return {point.x, point.z}; }
inline glm::vec3 AtHeight(const glm::vec2& point, float height) { return {point.x, height, point.y}; }
inline glm::vec2 RightOf(const glm::vec2& direction) { return {direction.y, -direction.x}; }

/// What a collider covers, seen from above: a turned rectangle whose outline is moved outwards by a radius.
struct Footprint
{
    glm::vec2 centre, along, half; ///< `along` is the direction of the first half side
    float radius;
    bool blocks; ///< if not, it is a floor

    bool Covers(const glm::vec2& point) const
    {
        const glm::vec2 way = point - centre;
        const glm::vec2 out = glm::max(glm::abs(glm::vec2(glm::dot(way, along), glm::dot(way, RightOf(along)))) - half, 0.0f);
        return glm::dot(out, out) <= radius * radius;
    }
    glm::vec2 Reach() const { return glm::abs(along) * half.x + glm::abs(RightOf(along)) * half.y + radius; } ///< along x and z
    bool operator==(const Footprint&) const = default;
};
}
