/*
 * Keeps the still solids of one sector as parts, sorts them into blocks and writes them into
 * meshes. Add and Remove only note what changed; Update counts it and decides between a small
 * change, after which Amend may add to a mesh, and a large one, for which the blocks are sorted
 * anew. Arrange finds the covered sides that Build leaves out, so it comes first. For drawing,
 * AddOccluders reserves the group numbers that SeenBlocks then asks about.
 */
#include "engine/visual/Sector.h"
#include "engine/objects/Object.h"
#include "engine/visual/Model.h"
#include "engine/visual/Occlusion.h"

namespace Engine
{
namespace
{
constexpr float kOccluderSide = 0.4f; // metres of the second-largest side of a box that hides things
constexpr float kPanelSide = 0.9f;    // of one that separates blocks
constexpr float kShadingSide = 0.28f; // of what keeps light from the things that it touches: boxes, but hardly any goods
// Two bits for each of 8 panels fit into the 32 of a side mask, and 31 blocks plus the mixed one
// into those that SeenBlocks returns.
constexpr size_t kPanels = 8, kBlocks = 31; // and the mixed one
constexpr size_t kSmallChange = 200;  // solids: a stocked rack
constexpr float kGap = 0.015f;        // metres between things that cover each other's sides
constexpr float kWideGap = 0.05f;     // metres, for gaps that only show from close by
constexpr float kNearlyDensity = 160; // pixels a metre, below which wide gaps and those between round things can't be seen

// A board of 0.05 x 2 x 1 gives 1, a bar of 0.05 x 2 x 0.05 only 0.05: so long thin things count
// as small.
float SecondLargest(const glm::vec3& v) { return std::max(std::min(v.x, v.y), std::min(std::max(v.x, v.y), v.z)); }
int Thinnest(const glm::vec3& v) { return v.x < v.y && v.x < v.z ? 0 : v.y < v.z ? 1 : 2; }

bool AreNeighbours(const PlacedSolid& a, const PlacedSolid& b)
{
    const glm::vec3 between = glm::max(a.low - b.high, b.low - a.high);
    return std::max({between.x, between.y, between.z}) <= kWideGap;
}
}

PlacedSolid::PlacedSolid(const Solid& solid, const Pose& pose)
    : centre(pose.position + pose.rotation * (pose.scale * solid.position)), half(solid.size * 0.5f),
      turn(glm::mat3_cast(pose.rotation * solid.rotation))
{
    const glm::mat3 own = glm::mat3_cast(solid.rotation);
    glm::vec3 reach(0);
    for (int i = 0; i < 3; ++i)
    {
        half[i] *= glm::length(pose.scale * own[i]);
        // A cube with halves of 1, turned by 45 degrees, reaches 0.71 + 0.71 = 1.41 along two
        // axes.
        reach += glm::abs(turn[i]) * half[i];
    }
    low = centre - reach;
    high = centre + reach;
}

SideMask Sector::Part::CoveredAt(float density) const { return density < kNearlyDensity ? nearlyCovered : covered; }

void Sector::Block::Include(const PlacedSolid& placed)
{
    low = glm::min(low, placed.low);
    high = glm::max(high, placed.high);
}

// Keeps a pointer to the model, so Remove must come before the model goes. Numbers aren't used
// twice: spans and amendments name parts by them.
void Sector::Add(const Model& model, uint32_t solid, const PlacedSolid& placed)
{
    const Solid& s = model.Solids()[solid];
    const bool isOpaque = s.colour.a > 0.99f, hides = s.shape == Shape::Box && isOpaque && SecondLargest(placed.half) * 2 > kOccluderSide;
    _parts.push_back({.model = &model, .solid = solid, .number = ++_lastNumber, .placed = placed, .isOpaque = isOpaque, .hides = hides});
    ++_changes;
}

void Sector::Remove(const Model& model)
{
    _changes += std::erase_if(_parts, [&](const Part& part) {
        if (part.model == &model) _removed.push_back({part.number, part.placed});
        return part.model == &model; });
}

Sector::Change Sector::Update()
{
    if (!_changes) return Change::None;
    // A solid that is removed and put back counts twice. Without blocks, as at first, there is
    // nothing to amend, so the change is large.
    const bool isSmall = std::exchange(_changes, 0) <= kSmallChange && !_blocks.empty();
    _gone = std::exchange(_removed, {});
    _isArranged = false;
    _bounds = {};
    // The first small change after sorting adds the mixed block at the end; later ones share it.
    // Old parts keep their blocks, so earlier meshes still match.
    if (isSmall && !std::exchange(_hasMixedBlock, true)) _blocks.emplace_back();
    for (Block& block : _blocks) block = {};
    for (Part& part : _parts)
    {
        // New lasts until the next Update that finds changes; Amend relies on it.
        part.age = part.age == Part::Age::Added ? Part::Age::New : Part::Age::Old;
        _bounds.Include(part.placed);
        if (!isSmall) continue;
        if (part.age == Part::Age::New) part.block = uint8_t(_blocks.size() - 1);
        _blocks[part.block].Include(part.placed);
    }
    if (isSmall) return Change::Small;
    FindBlocks();
    return Change::Large;
}

bool Sector::Arrange()
{
    // Once after each change is enough. After a large one the blocks are sorted already; only a
    // mixed block makes it sort again.
    if (std::exchange(_isArranged, true)) return false;
    FindCovered();
    if (!_hasMixedBlock) return false;
    FindBlocks();
    return true;
}

/// Sorts the parts by which side of each of the sector's panels they are on.
void Sector::FindBlocks()
{
    // These point into _parts, so the sort has to wait until the end.
    std::vector<const PlacedSolid*> panels;
    for (const Part& part : _parts)
        if (part.hides && SecondLargest(part.placed.half) * 2 > kPanelSide && panels.size() < kPanels) panels.push_back(&part.placed);

    std::vector<uint32_t> sides; // of each block: two bits for each panel
    _blocks.clear();
    _hasMixedBlock = false;
    for (Part& part : _parts)
    {
        uint32_t side = 0;
        for (size_t i = 0; i < panels.size(); ++i)
        {
            glm::vec3 place = (part.placed.centre - panels[i]->centre) * panels[i]->turn / panels[i]->half; // 1 is the panel's surface
            const int across = Thinnest(panels[i]->half);
            // The distance across the panel is taken out, so that the test below only asks whether
            // the centre lies before one of its faces and not past its edges.
            const float beside = std::exchange(place[across], 0.0f);
            const bool faces = glm::all(glm::lessThanEqual(glm::abs(place), glm::vec3(1)));
            // 1 for one side, 2 for the other, 0 for neither, like the panel itself, whose centre
            // is at 0. Behind the third panel it is 2 << 4 = 32.
            if (faces && std::abs(beside) >= 1) side |= (beside > 0 ? 1u : 2u) << (2 * i);
        }
        const size_t known = size_t(std::ranges::find(sides, side) - sides.begin());
        if (known == sides.size() && known < kBlocks)
        {
            sides.push_back(side);
            _blocks.emplace_back();
        }
        // Once 31 blocks exist, all further combinations share the last one.
        part.block = uint8_t(std::min(known, kBlocks - 1));
        _blocks[part.block].Include(part.placed);
    }
    // Build passes through the blocks in order and can't go back to an earlier one.
    std::ranges::stable_sort(_parts, {}, &Part::block);
}

/// Finds the sides that others stand against, like those between the goods on a shelf.
void Sector::FindCovered()
{
    std::vector<Part*> sorted;
    for (Part& part : _parts)
    {
        part.covered = part.nearlyCovered = 0;
        if (part.isOpaque) sorted.push_back(&part);
    }
    // Sorted by where they begin, a solid only needs comparing with those that begin before it
    // ends, give or take the gap.
    std::ranges::sort(sorted, {}, [](const Part* p) { return p->placed.low.x; });
    for (size_t i = 0; i < sorted.size(); ++i)
        for (size_t j = i + 1; j < sorted.size() && sorted[j]->placed.low.x < sorted[i]->placed.high.x + kWideGap; ++j)
        {
            if (!AreNeighbours(sorted[i]->placed, sorted[j]->placed)) continue;
            Cover(*sorted[i], *sorted[j]);
            Cover(*sorted[j], *sorted[i]);
        }
}

// Only adds bits, so callers clear them first. One solid must cover a side alone: two that cover
// half of it each don't count.
void Sector::Cover(Part& covered, const Part& by)
{
    const Shape shape = by.model->Solids()[by.solid].shape, own = covered.model->Solids()[covered.solid].shape;
    if (own == Shape::Ball || own == Shape::Fruit || own == Shape::Dome) return; // round: each of their sides can also be seen from above
    const bool flat = shape == Shape::Box && own == Shape::Box;
    const bool fillsItsBox = shape == Shape::Box || shape == Shape::Can || shape == Shape::Bottle || shape == Shape::Cylinder; // nearly
    const PlacedSolid &inner = covered.placed, &outer = by.placed;
    // Whether all corners of a side, drawn in a little and moved outwards, lie inside the other solid.
    const auto isCovered = [&](int axis, int side, float gap, float share) {
        for (int corner = 0; corner < 4; ++corner)
        {
            glm::vec3 point = inner.half * share;
            point[axis] = (inner.half[axis] + gap) * (side ? 1.0f : -1.0f);
            if (corner & 1) point[(axis + 1) % 3] *= -1;
            if (corner & 2) point[(axis + 2) % 3] *= -1;
            const glm::vec3 there = (inner.centre + inner.turn * point - outer.centre) * outer.turn;
            if (fillsItsBox ? glm::any(glm::greaterThan(glm::abs(there), outer.half + 0.002f)) : glm::length(there / outer.half) > 1)
                return false;
        }
        return true; };
    const glm::vec3 towards = (outer.centre - inner.centre) * inner.turn;
    glm::vec3 reach(0); // of the other around its centre, along the axes of this one
    for (int axis = 0; axis < 3; ++axis) reach += glm::abs(outer.turn[axis] * inner.turn) * outer.half[axis];
    for (int axis = 0; axis < 3; ++axis)
        for (int side = 0; side < 2; ++side)
        {
            // With the other's centre 0.2 to the right, a reach of 0.1 and an own half of 0.1, the
            // left side gives -0.1 < 0.1 and is passed over.
            if ((side ? towards[axis] : -towards[axis]) + reach[axis] < inner.half[axis]) continue; // it doesn't stand on this side
            const auto bit = SideMask(1u << (2 * axis + side));
            if (flat && !(covered.covered & bit) && isCovered(axis, side, kGap, 0.9f)) covered.covered |= bit;
            const float part = axis == 1 ? 0.9f : 0.6f; // the ends of a cylinder are as flat as a box
            // Both gaps are tried, since a point 5 cm out would pass through a thin board that
            // stands close.
            if (!(covered.nearlyCovered & bit) && (isCovered(axis, side, kGap, part) || isCovered(axis, side, kWideGap, part)))
                covered.nearlyCovered |= bit;
        }
}

/// Close by, each solid is measured: an eye among them needn't be near any.
float Sector::DistanceFrom(const glm::vec3& eye) const
{
    constexpr float kNear = 2.5f;
    const auto distanceTo = [&](const glm::vec3& low, const glm::vec3& high) { return glm::distance(eye, glm::clamp(eye, low, high)); };
    const float least = distanceTo(_bounds.low, _bounds.high);
    if (least > kNear) return least;
    float nearest = 1e9f;
    for (const Part& part : _parts) nearest = std::min(nearest, distanceTo(part.placed.low, part.placed.high));
    return nearest;
}

void Sector::AddOccluders(Occlusion& occlusion, bool hidesOthers)
{
    // Groups are taken even if nothing here hides others, as SeenBlocks needs their numbers.
    _firstGroup = occlusion.NewGroups(_blocks.size());
    if (!hidesOthers) return;
    for (const Part& part : _parts)
        if (part.hides) occlusion.Add(uint16_t(_firstGroup + part.block), part.placed.centre, part.placed.turn, part.placed.half);
}

uint32_t Sector::SeenBlocks(const Occlusion& occlusion) const
{
    uint32_t seen = 0;
    for (size_t i = 0; i < _blocks.size(); ++i)
    {
        const auto& [low, high] = _blocks[i];
        // A block without parts has its low above its high and stays unseen.
        if (low.x <= high.x && !occlusion.Hides(uint16_t(_firstGroup + i), low, high)) seen |= 1u << i;
    }
    return seen;
}

Sector::Span Sector::AddPart(const Part& part, Mesh& mesh, const LightVolume& light, float density)
{
    const Mesh::Ends from = mesh.End();
    const Model& model = *part.model;
    Mesher(mesh, light, density).Add(model.Solids()[part.solid], model.Owner()->WorldPose(), model.Tint(), part.CoveredAt(density));
    return {part.number, from, mesh.End()};
}

std::vector<Sector::Span> Sector::Build(Mesh& mesh, const LightVolume& light, float density) const
{
    std::vector<Span> spans;
    spans.reserve(_parts.size());
    // Blocks without parts in between are ended too, so that a block's number stays its place in
    // blockEnds.
    for (const Part& part : _parts)
    {
        while (mesh.blockEnds.size() < part.block) mesh.EndBlock();
        spans.push_back(AddPart(part, mesh, light, density));
    }
    mesh.EndBlock();
    return spans;
}

void Sector::BuildCasters(Mesh& mesh, const LightVolume& light, float density) const
{
    Mesher mesher(mesh, light, density);
    for (const Part& part : _parts)
    {
        const Solid& solid = part.model->Solids()[part.solid];
        if (Mesher::ShadesGround(solid, part.placed.half * 2.0f)) mesher.Add(solid, part.model->Owner()->WorldPose());
    }
}

Sector::Amendment Sector::Amend(Mesh& mesh, const LightVolume& light, float density)
{
    Amendment amendment;
    std::vector<const PlacedSolid*> shades; // that are gone, and not just back in another colour
    for (const Gone& gone : _gone)
    {
        amendment.old.push_back(gone.number);
        const auto isBackAs = [&](const Part& part) {
            // A recoloured solid comes back with the very same pose, so its box is equal to the
            // last bit.
            return part.age == Part::Age::New && part.placed.low == gone.placed.low && part.placed.high == gone.placed.high; };
        if (SecondLargest(gone.placed.half) * 2 > kShadingSide && std::ranges::none_of(_parts, isBackAs)) shades.push_back(&gone.placed);
    }
    for (Part& part : _parts)
    {
        const bool isNew = part.age == Part::Age::New;
        const SideMask before = part.CoveredAt(density);
        const auto wasBeside = [&](const Gone& gone) { return AreNeighbours(part.placed, gone.placed); };
        const auto wasShaded = [&](const PlacedSolid* by) { return AreNeighbours(part.placed, *by); };
        const bool isBrighter = !isNew && std::ranges::any_of(shades, wasShaded);
        // An old part is only looked at again if it stood beside something gone and may have lost
        // cover or shade. New neighbours alone don't matter: at worst it keeps triangles that
        // can't be seen now.
        if (!isNew && !isBrighter && !(before && std::ranges::any_of(_gone, wasBeside))) continue;
        part.covered = part.nearlyCovered = 0;
        for (const Part& other : _parts)
            if (&other != &part && part.isOpaque && other.isOpaque && AreNeighbours(part.placed, other.placed)) Cover(part, other);
        // Only sides that were covered and are open now matter: before 0101, now 0001 leaves 0100.
        // A rebuilt part keeps its number, so it is in both lists.
        const bool isOutdated = isBrighter || (before & ~part.CoveredAt(density));
        if (isOutdated) amendment.old.push_back(part.number);
        if (isOutdated || isNew) amendment.added.push_back(AddPart(part, mesh, light, density));
    }
    return amendment;
}
}
