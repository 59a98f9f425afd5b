#pragma once
#include "engine/time/Deadline.h"
#include "engine/visual/GroundArea.h"
#include <array>
#include <cstdint>
#include <cstdlib>
#include <glm/glm.hpp>
#include <new>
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
    /// Begins as zeros without writing them: the wide open takes no memory, and no time.
    template <class T> struct Zeros
    {
        using value_type = T;
        T* allocate(size_t count)
        {
            if (void* cells = std::calloc(count, sizeof(T))) return static_cast<T*>(cells);
            throw std::bad_alloc();
        }
        void deallocate(T* cells, size_t) { std::free(cells); }
        template <class U> void construct(U*) {}
        bool operator==(const Zeros&) const = default;
    };
    using Cells = std::vector<uint8_t, Zeros<uint8_t>>;

    void Blur(glm::ivec2 low, glm::ivec2 high);
    static size_t Index(int x, int y, int z) { return (size_t(z) * kSide + size_t(x)) * kHeight + size_t(y); }
    float Read(const Cells& cells, const glm::vec3& point) const;

    static constexpr float kCell = 0.15f, kBottom = -0.3f;
    static constexpr int kHeight = 26;       // cells; the topmost are only there to be spread
    static constexpr int kGround = 2;        // of them lie below it
    static constexpr int kReach = 300, kSide = 2 * kReach; // cells from the origin; further away, corners can't be told from the open
    static const std::array<uint8_t, kHeight>& EmptyColumn();

    glm::vec3 _towardsSun{0.352f, 0.838f, -0.419f};
    Cells _matter, _shade;                   // kFull where a cell is filled once
    Cells _closed;                           // how much less open it is than above empty ground
    std::vector<GroundArea> _changed;
};
}
