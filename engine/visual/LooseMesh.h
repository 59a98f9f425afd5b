#pragma once
#include "engine/visual/Mesh.h"

namespace Engine
{
class Model;

/// The triangles of one model in its own space, for what isn't merged with its neighbours. Each frame only turns, moves and lights
/// them; they are built anew when the model is seen from another distance or has another scale.
class LooseMesh
{
public:
    enum class Use : uint8_t { Look, Shadow, Outline };
    explicit LooseMesh(Use use) : _use(use) {}

    /// Call it before adding. `density` is in pixels per metre.
    void Fit(const Model& model, float density);
    bool IsEmpty() const { return _mesh.IsEmpty(); }

    /// The triangles that look towards the eye, lit. With an opacity below 1 all of them are glass.
    void AddSeen(Mesh& to, const Pose& pose, const glm::vec3& eye, const Surroundings& light, float opacity = 1) const;
    void AddAll(Mesh& to, const Pose& pose) const; ///< unlit

private:
    void Build(const Model& model);
    void JoinCorners();
    void FindPlanes();

    Use _use;
    float _density = 0;
    glm::vec3 _scale{0};
    Mesh _mesh;
    std::array<std::vector<glm::vec4>, kPassCount> _planes; // of each triangle
};
}
