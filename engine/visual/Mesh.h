#pragma once
#include "engine/visual/PictureStore.h"
#include "engine/visual/Solid.h"
#include <algorithm>
#include <array>
#include <cstdint>
#include <glm/glm.hpp>
#include <vector>

namespace Engine
{
class LightVolume;
struct Pose;

/// A corner as the graphics device reads it. Its light is worked out when the mesh is built, except for what depends on the eye.
struct Vertex
{
    glm::vec3 position;
    int8_t normal[3];
    uint8_t open;      ///< how much of the surroundings reaches it
    uint8_t colour[3];
    uint8_t sun;       ///< how much of the sun does
    int16_t uv[2];     ///< kUvUnit is one picture
    uint8_t gloss, glow, opacity;
    uint8_t castsShadow; ///< or, on what one sees through, how far its pictures have faded
    uint16_t layer;    ///< of the picture
    uint16_t repeat;   ///< of the ground's picture, in centimetres; of all else the light of lamps, in thousandths
    bool operator==(const Vertex&) const = default;
};
static_assert(sizeof(Vertex) == 32);
constexpr float kUvUnit = 1024, kGlowUnit = 127; // glow may exceed 1

/// How triangles are drawn. Ground reads its light from a map, so that shadows on it are fine and soft.
enum class Pass : uint8_t { Plain, Painted, Ground, Glass };
constexpr int kPassCount = 4;

struct Mesh
{
    using Ends = std::array<uint32_t, kPassCount>; ///< a number of indices for each pass

    std::vector<Vertex> vertices;
    std::array<std::vector<uint32_t>, kPassCount> indices;
    /// A mesh may consist of blocks that are drawn or left out: where the indices of each end.
    std::vector<Ends> blockEnds;

    void Clear();
    Ends End() const;
    void EndBlock() { blockEnds.push_back(End()); }
    void Erase(const Ends& from, const Ends& to); ///< those triangles shrink to a point; all others keep their indices
    bool IsEmpty() const { return vertices.empty(); }
    bool operator==(const Mesh&) const = default;
};

/// The light around something that is small or moves: one look is enough for all its corners.
struct Surroundings
{
    Surroundings() = default;
    Surroundings(const LightVolume& light, const glm::vec3& centre, const glm::vec3& reach);

    static float Facing(const glm::vec3& normal, const glm::vec3& sun) { return std::clamp(glm::dot(normal, sun) * 1.1f, 0.0f, 1.0f); }
    /// Lamps hang above.
    static uint16_t FromLamps(float lamps, const glm::vec3& normal) { return uint16_t(lamps * (850 + 150 * normal.y)); }

    void Light(Vertex& corner, const glm::vec3& normal) const
    {
        if (corner.glow) return;
        const glm::vec3 ahead = glm::max(normal, 0.0f), behind = normal - ahead;
        corner.open = uint8_t(std::min(glm::dot(ahead * ahead, up) + glm::dot(behind * behind, down), 1.0f) * 255 + 0.5f);
        corner.sun = uint8_t(Facing(normal, towardsSun) * sunny * 255 + 0.5f);
        corner.repeat = FromLamps(lamps, normal);
    }

    glm::vec3 up{1}, down{1}; ///< how open it is towards +x, +y, +z and the other way
    glm::vec3 towardsSun{0, 1, 0};
    float sunny = 1, lamps = 0;
};

/// A bit for each side of a solid, in its own space: -x, x, -y, y, -z, z.
using SideMask = uint8_t;

/// Turns solids into triangles, as fine as `density` (pixels per metre) can show.
class Mesher
{
public:
    Mesher(Mesh& mesh, const LightVolume& light, float density) : _mesh(mesh), _light(&light), _density(density) {}
    /// Unlit, and the same wherever a solid stands: for what is placed and lit later, or not at all.
    Mesher(Mesh& mesh, float density) : _mesh(mesh), _density(density) {}

    void Add(const Solid& solid, const Pose& pose, const Colour& tint = kNoTint, SideMask covered = 0); ///< covered sides are left out
    /// Low, flat and large: it shows shadows and casts none.
    static bool IsGround(const glm::vec3& centre, const glm::vec3& size, const glm::vec3& up);
    /// Opaque, and at that size large enough to show in the map of the ground: noses and cans aren't.
    static bool ShadesGround(const Solid& solid, const glm::vec3& size);

private:
    struct Placed;

    uint32_t AddCorner(const Placed& solid, const glm::vec3& local, const glm::vec3& normal, bool second = false, const glm::vec2& uv = {},
                       const PictureSlot& slot = {});
    void AddUnit(const Placed& solid, Shape shape, int fineness);
    void AddBox(const Placed& solid);
    void AddRoof(const Placed& solid);
    void AddPaintedFronts(const Placed& solid, const glm::vec3& half, float bevel);
    void AddQuad(const Placed& solid, Pass pass, const glm::vec3 (&corners)[4], const glm::vec3& normal, const glm::vec2 (&uv)[4],
                 const PictureSlot& slot);

    Mesh& _mesh;
    const LightVolume* _light = nullptr;
    float _density;
};
}
