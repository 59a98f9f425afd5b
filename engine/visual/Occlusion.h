#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <utility>
#include <vector>

namespace Engine
{
/// A coarse picture of how far away the nearest large things are, to find out what they hide completely.
class Occlusion
{
public:
    /// `projection` leads from the scene to the screen.
    void Begin(const glm::mat4& projection);
    /// Numbers for `count` groups of things; returns the first. Nothing hides the group that it belongs to.
    uint16_t NewGroups(size_t count) { return std::exchange(_nextGroup, uint16_t(_nextGroup + count)); }
    /// A solid box: its middle, half its sides.
    void Add(uint16_t group, const glm::vec3& centre, const glm::mat3& rotation, const glm::vec3& half);
    bool IsInView(const glm::vec3& low, const glm::vec3& high) const;
    bool Hides(uint16_t group, const glm::vec3& low, const glm::vec3& high) const; ///< also when it isn't in view
    /// The same for what is small and hides nothing itself: by the rectangle around it, which is coarser and much quicker.
    bool HidesSmall(const glm::vec3& low, const glm::vec3& high) const;
    bool HidesSky() const;

private:
    static constexpr int kWidth = 256, kHeight = 144;
    template <class F> void Cover(const glm::vec3& centre, const glm::mat3& rotation, const glm::vec3& half, F&& visit) const;

    glm::mat4 _projection{1};
    glm::vec4 _borders[5]; // planes around what is in view; what lies behind one isn't
    uint16_t _nextGroup = 0;
    std::vector<uint16_t> _groups; // of the nearest thing in each cell
    std::vector<float> _closeness; // 1 / distance of the nearest thing, which is linear across the screen; 0 is nothing
};
}
