#pragma once
#include "engine/walking/Footprint.h"
#include <memory>
#include <optional>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>
#include <span>
#include <vector>

namespace Engine
{
/// The libraries' side of the walking ground: flat polygons in square tiles, each of which is built by itself.
class WalkingMesh
{
public:
    /// Polygons between which one can walk have the same island.
    using Island = uint16_t;
    static constexpr Island kAnyIsland = 0;
    struct Spot
    {
        glm::vec2 at;
        dtPolyRef polygon;
        Island island;
    };

    WalkingMesh(const glm::vec2& low, const glm::vec2& high);

    /// Floors come first. False when nothing has changed.
    bool Build(std::span<const Footprint> footprints);

    std::optional<Spot> Nearest(const glm::vec2& point, float reach, Island island = kAnyIsland) const;
    std::vector<glm::vec2> Corners(const Spot& from, const Spot& to) const; ///< on one island, after the start
    bool IsClear(const Spot& from, const glm::vec2& to) const;

private:
    template <auto Free> struct Freeing { void operator()(auto* thing) const { Free(thing); } };
    template <class T, auto Free> using Owned = std::unique_ptr<T, Freeing<Free>>;

    struct Tile
    {
        std::vector<Footprint> footprints; // from which it was built
        std::vector<Island> islands;       // of its polygons
    };

    size_t IndexOf(const glm::ivec2& tile) const { return size_t(tile.y * _count.x + tile.x); }
    void BuildTile(const glm::ivec2& tile);
    void Draw(const Footprint& footprint);
    void FindIslands();
    std::pair<size_t, size_t> PlaceOf(dtPolyRef polygon) const; // the tile, and the number in it

    glm::vec2 _low, _high;
    glm::ivec2 _count;
    std::vector<Tile> _tiles;
    rcContext _context{false};
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> _cells{rcAllocCompactHeightfield()}; // of the tile that is being built
    Owned<dtNavMesh, dtFreeNavMesh> _polygons{dtAllocNavMesh()};
    Owned<dtNavMeshQuery, dtFreeNavMeshQuery> _query{dtAllocNavMeshQuery()};
    dtQueryFilter _all;
};
}
