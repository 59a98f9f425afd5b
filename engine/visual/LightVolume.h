#pragma once
#include "engine/time/Deadline.h"
#include "engine/visual/GroundArea.h"
#include <cstdint>
#include <glm/glm.hpp>
#include <vector>

namespace Engine
{
/// How full the scene is around each point, up to head height. Corners, gaps and the inside of shelves are darker for it, and what
/// stands behind something tall isn't in the sun.
class LightVolume
{
public:
    /// The box that a solid fills; the same values with a share of opposite sign take it out again.
    void Fill(const glm::vec3& low, const glm::vec3& high, float share, bool shadow);
    /// Call after filling, before reading. False when there was no time for all of it.
    bool Update(const Deadline& until = {});

    float Open(const glm::vec3& point) const;  ///< 1 in the open, about 0.2 deep in a corner
    float Sunny(const glm::vec3& point) const; ///< 1 when the way to the sun is free

    void SetTowardsSun(const glm::vec3& direction) { _towardsSun = direction; }
    const glm::vec3& TowardsSun() const { return _towardsSun; }

private:
    void Reach(const glm::ivec2& low, const glm::ivec2& high);
    void Blur(glm::ivec2 low, glm::ivec2 high);
    size_t Index(int x, int y, int z) const { return (size_t(z) * size_t(_size.x) + size_t(x)) * kHeight + size_t(y); }
    template <class T> float Read(const std::vector<T>& cells, const glm::vec3& point, float outside) const;

    static constexpr float kCell = 0.15f, kBottom = -0.3f;
    static constexpr int kHeight = 26;       // cells; the topmost are only there to be spread
    static constexpr int kReach = 300;       // cells from the origin; further away, corners can't be told from the open
    glm::vec3 _towardsSun{0.352f, 0.838f, -0.419f};
    glm::ivec2 _low{0}, _size{0};            // x and z
    std::vector<int16_t> _matter, _shade;    // kFull where a cell is filled once
    std::vector<uint8_t> _open;
    std::vector<GroundArea> _changed;
};
}
