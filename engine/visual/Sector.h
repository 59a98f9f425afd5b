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
/// rack, belongs to different ones. A mesh needn't be built anew for a few solids that come or go: it can be amended.
class Sector
{
public:
    void Add(const Model& model, uint32_t solid, const PlacedSolid& placed);
    void Remove(const Model& model);
    bool IsEmpty() const { return _parts.empty(); }

    enum class Change : uint8_t { None, Small, Large };
    /// How its solids differ from those at the last call. After any change its meshes are old; a small one can be amended.
    Change Update();
    const glm::vec3& Low() const { return _bounds.low; }
    const glm::vec3& High() const { return _bounds.high; }
    float DistanceFrom(const glm::vec3& eye) const; ///< to the nearest solid; from afar, to the box around all of them

    /// Call it for every sector in view first; those far away needn't hide others.
    void AddOccluders(Occlusion& occlusion, bool hidesOthers);
    /// A bit for each block that isn't hidden.
    uint32_t SeenBlocks(const Occlusion& occlusion) const;

    /// Where the triangles of a solid are among the indices of a mesh.
    struct Span { uint32_t part; Mesh::Ends from, to; };
    /// Call it before building. True when the solids were sorted anew: earlier meshes and seen blocks are then void.
    bool Arrange();
    std::vector<Span> Build(Mesh& mesh, const LightVolume& light, float density) const;
    void BuildCasters(Mesh& mesh, const LightVolume& light, float density) const;

    struct Amendment
    {
        std::vector<uint32_t> old; ///< parts whose earlier triangles have to go
        std::vector<Span> added;
    };
    /// Right after a small change: adds the solids that came, and those that what went had covered or shaded.
    Amendment Amend(Mesh& mesh, const LightVolume& light, float density);

private:
    struct Part
    {
        const Model* model;
        uint32_t solid, number;
        PlacedSolid placed;
        enum class Age : uint8_t { Added, New, Old } age = Age::Added; // new: since the last update
        bool isOpaque = true;
        bool hides = false;                     // what is behind it
        uint8_t block = 0;
        SideMask covered = 0, nearlyCovered = 0; // nearly: except for gaps that can be seen from close by

        SideMask CoveredAt(float density) const;
    };
    struct Block
    {
        glm::vec3 low{1e9f}, high{-1e9f};
        void Include(const PlacedSolid& placed);
    };
    struct Gone { uint32_t number; PlacedSolid placed; };

    void FindBlocks();
    void FindCovered();
    static void Cover(Part& covered, const Part& by);
    static Span AddPart(const Part& part, Mesh& mesh, const LightVolume& light, float density);

    std::vector<Part> _parts; // by block, when they are arranged
    std::vector<Gone> _removed, _gone; // since the last update, and with it
    std::vector<Block> _blocks;
    Block _bounds;
    uint16_t _firstGroup = 0; // of the blocks, among those that may hide others
    uint32_t _lastNumber = 0;
    size_t _changes = 0;
    bool _isArranged = false, _hasMixedBlock = false; // the last one, for all that came since they were sorted
};
}
