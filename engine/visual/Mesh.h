#pragma once
#include "engine/visual/Solid.h"
#include <array>
#include <cstdint>
#include <glm/glm.hpp>
#include <optional>
#include <vector>

namespace Engine
{
class LightVolume;
struct Pose;

/// A corner as the graphics device reads it. Its light is worked out when the mesh is built, all but what depends on the eye.
struct Vertex
{
    glm::vec3 position;
    int8_t normal[3];
    uint8_t open;      ///< how much of the surroundings reaches it
    uint8_t colour[3];
    uint8_t sun;       ///< how much of the sun does
    int16_t uv[2];     ///< kUvUnit is one picture
    uint8_t gloss, glow, opacity, castsShadow;
    uint16_t layer;    ///< of the picture
    uint16_t repeat;   ///< of the ground's picture, in centimetres; of all else the light of lamps, in thousandths
};
static_assert(sizeof(Vertex) == 32);
constexpr float kUvUnit = 1024, kGlowUnit = 127; // glow may exceed 1

/// How triangles are drawn. Ground reads its light from a map, so that shadows on it are fine and soft.
enum class Pass : uint8_t { Plain, Painted, Ground, Glass };
constexpr int kPassCount = 4;

struct Mesh
{
    std::vector<Vertex> vertices;
    std::array<std::vector<uint32_t>, kPassCount> indices;
    /// A mesh may consist of blocks that are drawn or left out: where the indices of each end.
    std::vector<std::array<uint32_t, kPassCount>> blockEnds;

    void Clear();
    void EndBlock();
    bool IsEmpty() const { return vertices.empty(); }
};

/// A bit for each side of a solid, in its own space: -x, x, -y, y, -z, z.
using SideMask = uint8_t;

/// Turns solids into triangles, as fine as `density` (pixels that a metre takes) can show.
class Mesher
{
public:
    Mesher(Mesh& mesh, const LightVolume& light, float density) : _mesh(mesh), _light(light), _density(density) {}

    /// What moves is lit as a whole: cheap enough for every frame. Otherwise each solid finds its own light.
    void LightTogether(const glm::vec3& centre, float radius);
    void SetOpacity(float opacity) { _opacity = opacity; } ///< of all that is added from now on
    void Add(const Solid& solid, const Pose& pose, const Colour& tint = kNoTint, SideMask covered = 0); ///< covered sides are left out
    /// Low, flat and large: it shows shadows and casts none.
    static bool IsGround(const glm::vec3& centre, const glm::vec3& size, const glm::vec3& up);

private:
    struct Placed;
    struct Surroundings { float up[3], down[3], sunny, lamps; }; // how open it is towards +x, +y, +z and the other way

    Surroundings LookAround(const glm::vec3& centre, const glm::vec3& reach) const;
    uint32_t AddCorner(const Placed& solid, const glm::vec3& local, const glm::vec3& normal, bool second = false, const glm::vec2& uv = {},
                       uint16_t layer = 0);
    void AddUnit(const Placed& solid, Shape shape, int fineness);
    void AddBox(const Placed& solid);
    void AddRoof(const Placed& solid);
    void AddPaintedFronts(const Placed& solid, const glm::vec3& half, float bevel);
    void AddQuad(const Placed& solid, Pass pass, const glm::vec3 (&corners)[4], const glm::vec3& normal, const glm::vec2 (&uv)[4],
                 uint16_t layer);

    Mesh& _mesh;
    const LightVolume& _light;
    float _density, _opacity = 1;
    std::optional<Surroundings> _together;
};
}
