#pragma once
#include <glm/glm.hpp>
#include <vector>

namespace Engine
{
/// A rectangle seen from above: x and z, in metres.
struct GroundArea
{
    glm::vec2 low{1e9f}, high{-1e9f};

    static GroundArea Below(const glm::vec3& low, const glm::vec3& high) { return {{low.x, low.z}, {high.x, high.z}}; }
    bool IsEmpty() const { return low.x > high.x; }
    bool Touches(const GroundArea& other) const
    {
        return low.x < other.high.x && high.x > other.low.x && low.y < other.high.y && high.y > other.low.y;
    }
    GroundArea Grown(float by) const { return {low - by, high + by}; }
    GroundArea With(const GroundArea& other) const { return {glm::min(low, other.low), glm::max(high, other.high)}; }
    bool operator==(const GroundArea&) const = default;
};

/// Notes where something has to be done again. Neighbours are joined and the list stays short, but two changes at opposite ends of the
/// store don't become one that covers everything between them.
void NoteArea(std::vector<GroundArea>& areas, const GroundArea& area);
}
