#pragma once
#include "engine/visual/Mesh.h"
#include <algorithm>
#include <vector>

namespace Engine
{
class LightVolume;
class Model;
class Occlusion;

/// Where a solid stands in the scene.
struct PlacedSolid
{
    PlacedSolid(const Solid& solid, const Pose& pose);
    glm::vec3 centre, half; ///< half its size, along its own axes
    glm::mat3 turn;
    glm::vec3 low, high;    ///< the upright box around it
    float Largest() const { return 2 * std::max({half.x, half.y, half.z}); }
};

/// The solids that stand still in one part of the scene and are drawn as one mesh.
///
/// It is divided into blocks that are seen or hidden as a whole: what a large panel separates, like the goods on both sides of a
/// rack, belongs to different ones.
class Sector
{
public:
    void Add(const Model& model, uint32_t solid, const PlacedSolid& placed);
    void Remove(const Model& model);
    bool IsEmpty() const { return _parts.empty(); }

    /// True when its solids are others than at the last call: then its meshes are old.
    bool Update();
    const glm::vec3& Low() const { return _low; }
    const glm::vec3& High() const { return _high; }

    /// Call it for every sector in view first; those far away needn't hide others.
    void AddOccluders(Occlusion& occlusion, bool hidesOthers);
    /// A bit for each block that isn't hidden.
    uint32_t SeenBlocks(const Occlusion& occlusion) const;
    void Build(Mesh& mesh, const LightVolume& light, float density, bool castersOnly) const;

private:
    struct Part
    {
        const Model* model;
        uint32_t solid;
        PlacedSolid placed;
        bool hides = false;                     // what is behind it
        uint8_t block = 0;
        SideMask covered = 0, nearlyCovered = 0; // nearly: but for gaps that are seen from near
    };
    struct Block { glm::vec3 low{1e9f}, high{-1e9f}; };

    void FindBlocks();
    void FindCovered();
    static void Cover(Part& covered, const Part& by);

    std::vector<Part> _parts; // by block
    std::vector<Block> _blocks;
    glm::vec3 _low{0}, _high{0};
    uint16_t _firstGroup = 0; // of the blocks, among those that may hide others
    bool _changed = false;
};
}
