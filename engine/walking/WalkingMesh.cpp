/*
 * Turns footprints into walkable polygons with Recast and searches them with Detour. Build hands
 * each footprint to the tiles it touches and rebuilds those whose list has changed: the footprints
 * are drawn into one shared grid of cells, and the grid is outlined, cut into polygons and added
 * to the navigation mesh. Then the polygons are numbered by island, so that a question can tell at
 * once whether two places are connected. Questions start from a Spot, which holds a polygon
 * reference and an island number and is therefore good only until the next Build that changes
 * something.
 */
#include "engine/walking/WalkingMesh.h"
#include "engine/core/Assert.h"
#include <glm/gtc/type_ptr.hpp>
#include <recastnavigation/DetourNavMeshBuilder.h>

namespace Engine
{
namespace
{
constexpr float kCell = 0.1f; // metres
constexpr int kTileCells = 64;
constexpr int kBorderCells = 2; // of its neighbours, by which a tile knows where it joins them
constexpr int kSideCells = kTileCells + 2 * kBorderCells;
// A tile covers 6.4 metres and is drawn from 6.8, as 0.2 are added on each side.
constexpr float kTileSize = kTileCells * kCell, kBorderSize = kBorderCells * kCell;
constexpr float kOutlineError = 0.9f; // cells; below 0.71 slanted outlines keep their stairs
constexpr int kSmallestIsland = 12;   // cells
constexpr int kMostPolygons = 1024;   // of a tile, and of a path
constexpr int kSearchNodes = 8192;

// The libraries think in three dimensions. Here everything lies at height 0, and these only have to agree with each other.
constexpr float kThickness = 1;
constexpr int kHeadroomCells = 3;

glm::vec2 FlatOf(const float* point) { return {point[0], point[2]}; }
}

WalkingMesh::WalkingMesh(const glm::vec2& low, const glm::vec2& high)
    : _low(low), _high(high), _count(glm::ceil((high - low) / kTileSize)), _tiles(size_t(_count.x * _count.y))
{
    // A room of 10 by 6 metres gets 2 by 1 tiles. With Detour's 32-bit references, 1024 polygons
    // take 10 bits and the salt needs at least 10, so 12 remain for the tiles: 4096 at most.
    const dtNavMeshParams layout{{low.x, 0, low.y}, kTileSize, kTileSize, int(_tiles.size()), kMostPolygons};
    const bool fits = dtStatusSucceed(_polygons->init(&layout)) && dtStatusSucceed(_query->init(_polygons.get(), kSearchNodes));
    ENGINE_ASSERT(fits, "a walking ground can't have {} tiles", _tiles.size());

    // One empty floor serves all tiles: footprints are drawn on it, which takes a fifth of the time that triangles would.
    const Owned<rcHeightfield, rcFreeHeightField> floor(rcAllocHeightfield());
    const float origin[] = {0, 0, 0}, end[] = {kSideCells * kCell, kThickness, kSideCells * kCell};
    rcCreateHeightfield(&_context, *floor, kSideCells, kSideCells, origin, end, kCell, kCell);
    for (int z = 0; z < kSideCells; ++z)
        for (int x = 0; x < kSideCells; ++x) rcAddSpan(&_context, *floor, x, z, 0, 1, RC_WALKABLE_AREA, 1);
    // Each cell has exactly one span, so the spans are numbered row by row, and Draw can find a
    // cell's area at z * kSideCells + x.
    rcBuildCompactHeightfield(&_context, kHeadroomCells, 1, *floor, *_cells);
}

// Building

bool WalkingMesh::Build(std::span<const Footprint> footprints)
{
    std::vector<std::vector<Footprint>> sorted(_tiles.size());
    for (const Footprint& footprint : footprints)
    {
        // The border counts as part of the tile here, so something near an edge is built into both
        // sides. With a middle at 6.3 metres and a reach of 0.5, the range is 5.6 to 7.0 and takes
        // in tiles 0 and 1. Outside the room the range comes out empty.
        const glm::vec2 middle = footprint.centre - _low, reach = footprint.Reach() + kBorderSize;
        const glm::ivec2 first = glm::max(glm::ivec2(glm::floor((middle - reach) / kTileSize)), 0);
        const glm::ivec2 last = glm::min(glm::ivec2(glm::floor((middle + reach) / kTileSize)), _count - 1);
        for (int z = first.y; z <= last.y; ++z)
            for (int x = first.x; x <= last.x; ++x) sorted[IndexOf({x, z})].push_back(footprint);
    }

    bool changed = false;
    for (int z = 0; z < _count.y; ++z)
        for (int x = 0; x < _count.x; ++x)
        {
            const size_t index = IndexOf({x, z});
            // The lists are compared in order, so the same footprints in another order would count
            // as a change. A tile that had nothing and gets nothing isn't built.
            if (_tiles[index].footprints == sorted[index]) continue;
            _tiles[index].footprints = std::move(sorted[index]);
            BuildTile({x, z});
            changed = true;
        }
    // One rebuilt tile can join or part islands far beyond it, so all of them are numbered again.
    if (changed) FindIslands();
    return changed;
}

void WalkingMesh::BuildTile(const glm::ivec2& tile)
{
    Tile& built = _tiles[IndexOf(tile)];
    // Detour refuses a tile where there is one already, so the old one has to go first.
    if (const dtTileRef old = _polygons->getTileRefAt(tile.x, tile.y, 0)) _polygons->removeTile(old, nullptr, nullptr);
    built.islands.clear();

    const glm::vec2 corner = _low + glm::vec2(tile) * kTileSize - kBorderSize;
    // The floor's top is one cell above the bottom of the grid. Starting a cell below 0 puts the
    // polygons at height 0, where the questions look for them.
    rcVcopy(_cells->bmin, glm::value_ptr(AtHeight(corner, -kCell)));
    rcVcopy(_cells->bmax, glm::value_ptr(AtHeight(corner + kSideCells * kCell, kThickness)));
    // Nothing is walkable until a floor is drawn there, and obstacles are then cut out of it.
    std::fill_n(_cells->areas, _cells->spanCount, RC_NULL_AREA);
    for (const Footprint& footprint : built.footprints) Draw(footprint);

    const Owned<rcContourSet, rcFreeContourSet> outlines(rcAllocContourSet());
    const Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
    // Monotone regions need no distance field, so none is built. Regions under 12 cells, or 0.12
    // square metres, are dropped unless they touch the tile's border, where they may go on in the
    // neighbour.
    const bool done = rcBuildRegionsMonotone(&_context, *_cells, kBorderCells, kSmallestIsland, kTileCells * kTileCells) &&
                      rcBuildContours(&_context, *_cells, kOutlineError, 0, *outlines) &&
                      rcBuildPolyMesh(&_context, *outlines, DT_VERTS_PER_POLYGON, *mesh);
    ENGINE_ASSERT(done, "the walking ground at {} {} can't be built", corner.x, corner.y);
    // A tile without floor, or wholly blocked, stays out of the mesh; Detour can't make data from
    // no polygons.
    if (mesh->npolys == 0) return;
    std::fill_n(mesh->flags, mesh->npolys, 1); // a polygon without a flag is never found

    dtNavMeshCreateParams parts{};
    parts.verts = mesh->verts;
    parts.vertCount = mesh->nverts;
    parts.polys = mesh->polys;
    parts.polyAreas = mesh->areas;
    parts.polyFlags = mesh->flags;
    parts.polyCount = mesh->npolys;
    parts.nvp = mesh->nvp;
    parts.tileX = tile.x;
    parts.tileY = tile.y;
    rcVcopy(parts.bmin, mesh->bmin);
    rcVcopy(parts.bmax, mesh->bmax);
    parts.walkableHeight = parts.walkableClimb = kThickness;
    parts.cs = parts.ch = kCell;
    unsigned char* data = nullptr;
    int size = 0;
    // With DT_TILE_FREE_DATA the mesh owns the data once the tile is added, and frees it when the
    // tile is removed. Adding also links the polygons to those of the neighbouring tiles.
    const bool added = dtCreateNavMeshData(&parts, &data, &size) &&
                       dtStatusSucceed(_polygons->addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr));
    ENGINE_ASSERT(added, "the walking ground at {} {} can't have {} polygons", corner.x, corner.y, mesh->npolys);
    built.islands.resize(size_t(mesh->npolys));
}

void WalkingMesh::Draw(const Footprint& footprint)
{
    const glm::vec2 origin = FlatOf(_cells->bmin) + kCell / 2; // the middle of the first cell
    // The last tiles may stick out of the room; this keeps the ground from doing so.
    const glm::vec2 low = glm::max(footprint.centre - footprint.Reach(), _low);
    const glm::vec2 high = glm::min(footprint.centre + footprint.Reach(), _high);
    // Only cells whose middle lies inside count. With the first middle at 0.05, a footprint from
    // 0.32 to 0.58 takes cells 3 to 5, whose middles are at 0.35 to 0.55.
    const glm::ivec2 first = glm::max(glm::ivec2(glm::ceil((low - origin) / kCell)), 0);
    const glm::ivec2 last = glm::min(glm::ivec2(glm::floor((high - origin) / kCell)), kSideCells - 1);
    const unsigned char area = footprint.blocks ? RC_NULL_AREA : RC_WALKABLE_AREA;
    for (int z = first.y; z <= last.y; ++z)
        for (int x = first.x; x <= last.x; ++x)
            if (footprint.Covers(origin + glm::vec2(x, z) * kCell)) _cells->areas[z * kSideCells + x] = area;
}

std::pair<size_t, size_t> WalkingMesh::PlaceOf(dtPolyRef polygon) const
{
    // Detour keeps its tiles in an order of its own, so the index is worked out from the tile's
    // place in the grid. The reference must be a current one, as there is no tile to be had for an
    // outdated one.
    const dtMeshHeader& tile = *_polygons->getTileByRef(polygon)->header;
    return {IndexOf({tile.x, tile.y}), _polygons->decodePolyIdPoly(polygon)};
}

void WalkingMesh::FindIslands()
{
    for (Tile& tile : _tiles) std::ranges::fill(tile.islands, kAnyIsland);
    Island next = kAnyIsland + 1;
    std::vector<dtPolyRef> open;
    // A polygon is marked when it is put on the stack, not when it is taken off, so none gets
    // there twice.
    const auto join = [&](dtPolyRef polygon) {
        const auto [tile, number] = PlaceOf(polygon);
        if (_tiles[tile].islands[number] != kAnyIsland) return false;
        _tiles[tile].islands[number] = next;
        open.push_back(polygon);
        return true; };

    for (int i = 0; i < _polygons->getMaxTiles(); ++i)
    {
        // Detour's overload for a mesh that isn't const is private. Slots that hold no tile have
        // no header.
        const dtMeshTile* start = std::as_const(*_polygons).getTile(i);
        for (int number = 0; start->header && number < start->header->polyCount; ++number)
        {
            if (!join(_polygons->getPolyRefBase(start) | dtPolyRef(number))) continue;
            while (!open.empty())
            {
                const dtMeshTile* tile = nullptr;
                const dtPoly* polygon = nullptr;
                _polygons->getTileAndPolyByRefUnsafe(open.back(), &tile, &polygon);
                open.pop_back();
                // Links lead across tile borders as well, so an island can spread over many tiles.
                for (unsigned link = polygon->firstLink; link != DT_NULL_LINK; link = tile->links[link].next) join(tile->links[link].ref);
            }
            ++next;
        }
    }
}

// Questions

std::optional<WalkingMesh::Spot> WalkingMesh::Nearest(const glm::vec2& point, float reach, Island island) const
{
    // Detour hands over the polygons in batches. The distance begins as the limit and shrinks with
    // each find, so the last find is the nearest.
    struct Search : dtPolyQuery
    {
        Search(const WalkingMesh& mesh, const glm::vec2& point, Island wanted) : mesh(mesh), point(point), wanted(wanted) {}
        const WalkingMesh& mesh;
        glm::vec2 point;
        Island wanted;
        float distance = 0;
        std::optional<Spot> found;

        void process(const dtMeshTile*, dtPoly**, dtPolyRef* polygons, int count) override
        {
            for (const dtPolyRef polygon : std::span(polygons, size_t(count)))
            {
                const auto [tile, number] = mesh.PlaceOf(polygon);
                const Island island = mesh._tiles[tile].islands[number];
                if (wanted != kAnyIsland && island != wanted) continue;
                float nearest[3];
                // For a point inside the polygon this gives back the point itself, at distance 0.
                mesh._query->closestPointOnPolyBoundary(polygon, glm::value_ptr(AtHeight(point, 0)), nearest);
                if (glm::distance(FlatOf(nearest), point) > distance) continue;
                distance = glm::distance(FlatOf(nearest), point);
                found = Spot{FlatOf(nearest), polygon, island};
            }
        }
    } search(*this, point, island);

    // Nearly always it is close by, so the search begins small. From afar it has to cover the ground only, not the way there.
    const glm::vec2 inside = glm::clamp(point, _low, _high);
    const float whole = glm::distance(_low, _high);
    for (float around = 2 * kCell;; around *= 4)
    {
        // What lies in a corner of the box but farther off than its half side is passed over,
        // since something just outside the box might be nearer. Once the box covers the whole
        // ground, only the reach counts. On a ground 10 metres across, the half sides are 0.2,
        // 0.8, 3.2 and 12.8.
        search.distance = around >= whole ? reach : std::min(around, reach);
        const glm::vec3 half(std::min(around, reach), kThickness, std::min(around, reach));
        _query->queryPolygons(glm::value_ptr(AtHeight(inside, 0)), glm::value_ptr(half), &_all, &search);
        if (search.found || around >= reach || around >= whole) return search.found;
    }
}

bool WalkingMesh::IsClear(const Spot& from, const glm::vec2& to) const
{
    // Detour sets t to its largest number when nothing is in the way, and otherwise to the share
    // of the way at which the ray meets an edge. Over 5 metres, an edge in the last 5 millimetres
    // still passes.
    dtRaycastHit hit{};
    const dtStatus status =
        _query->raycast(from.polygon, glm::value_ptr(AtHeight(from.at, 0)), glm::value_ptr(AtHeight(to, 0)), &_all, 0, &hit);
    return dtStatusSucceed(status) && hit.t >= 1 - 1e-3f; // a corner lies on the edge at which the ray ends
}

std::vector<glm::vec2> WalkingMesh::Corners(const Spot& from, const Spot& to) const
{
    if (IsClear(from, to.at)) return {to.at};

    const glm::vec3 start = AtHeight(from.at, 0), end = AtHeight(to.at, 0);
    dtPolyRef corridor[kMostPolygons], entered[kMostPolygons];
    glm::vec3 points[kMostPolygons];
    int length = 0, count = 0;
    // The first call finds the polygons to cross, the second pulls a string tight through them. If
    // that fails, count stays 0 and there are no corners.
    _query->findPath(from.polygon, to.polygon, &start.x, &end.x, &_all, corridor, &length, kMostPolygons);
    _query->findStraightPath(&start.x, &end.x, corridor, length, &points[0].x, nullptr, entered, &count, kMostPolygons);

    // The search measures between the middles of edges, so its way may bend at the corner of a tile, where nothing stands.
    std::vector<glm::vec2> corners;
    Spot last = from;
    for (int i = 1; i < count; ++i)
    {
        // A point is left out when the one after it can be seen from the last corner kept. For a
        // start S and points A, B and E, seeing B from S drops A; if E can't be seen from S, B is
        // kept and the looking goes on from there.
        if (i + 1 < count && IsClear(last, Flat(points[i + 1]))) continue;
        corners.push_back(Flat(points[i]));
        if (i + 1 == count) break;
        // A ray from the very corner would have to begin in the right one of the polygons that meet there.
        const glm::vec2 onwards = glm::mix(corners.back(), Flat(points[i + 1]), 1e-3f);
        // Should no ground be found near it, the polygon that the string enters at this corner has
        // to do. The end has none, but the loop has stopped before that.
        last = Nearest(onwards, kCell).value_or(Spot{corners.back(), entered[i], from.island});
    }
    return corners;
}
}
