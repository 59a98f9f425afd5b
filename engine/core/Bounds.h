#pragma once
#include <glm/glm.hpp>

namespace Engine
{
/// An axis-aligned box, including its surface.
struct Bounds
{
    glm::vec3 low{0}, high{0};

    glm::vec3 Centre() const { return (low + high) * 0.5f; }
    glm::vec3 Size() const { return high - low; }
    bool Contains(const glm::vec3& point) const { return glm::clamp(point, low, high) == point; }
    Bounds With(const Bounds& other) const { return {glm::min(low, other.low), glm::max(high, other.high)}; }

    /// Around a turned box, whose half sides are the columns.
    static Bounds Around(const glm::vec3& centre, const glm::mat3& halfSides)
    {
        const glm::vec3 half = glm::abs(halfSides[0]) + glm::abs(halfSides[1]) + glm::abs(halfSides[2]);
        return {centre - half, centre + half};
    }
};
}
