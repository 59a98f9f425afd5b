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
constexpr size_t kPanels = 8, kBlocks = 32;
constexpr float kGap = 0.015f;        // metres between things that cover each other's sides
constexpr float kWideGap = 0.05f;     // that are seen from near
constexpr float kNearlyDensity = 160; // pixels a metre, below which wide gaps and those between round things can't be seen

float SecondLargest(const glm::vec3& v) { return std::max(std::min(v.x, v.y), std::min(std::max(v.x, v.y), v.z)); }
int Thinnest(const glm::vec3& v) { return v.x < v.y && v.x < v.z ? 0 : v.y < v.z ? 1 : 2; }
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
        reach += glm::abs(turn[i]) * half[i];
    }
    low = centre - reach;
    high = centre + reach;
}

void Sector::Add(const Model& model, uint32_t solid, const PlacedSolid& placed)
{
    const Solid& s = model.Solids()[solid];
    const bool hides = s.shape == Shape::Box && s.colour.a > 0.99f && SecondLargest(placed.half) * 2 > kOccluderSide;
    _parts.push_back({.model = &model, .solid = solid, .placed = placed, .hides = hides});
    _changed = true;
}

void Sector::Remove(const Model& model)
{
    std::erase_if(_parts, [&](const Part& part) { return part.model == &model; });
    _changed = true;
}

bool Sector::Update()
{
    if (!std::exchange(_changed, false)) return false;
    _low = glm::vec3(1e9f);
    _high = glm::vec3(-1e9f);
    for (const Part& part : _parts)
    {
        _low = glm::min(_low, part.placed.low);
        _high = glm::max(_high, part.placed.high);
    }
    FindBlocks();
    FindCovered();
    return true;
}

/// Sorts the parts by the sides of the sector's panels that they are on.
void Sector::FindBlocks()
{
    std::vector<const PlacedSolid*> panels;
    for (const Part& part : _parts)
        if (part.hides && SecondLargest(part.placed.half) * 2 > kPanelSide && panels.size() < kPanels) panels.push_back(&part.placed);

    std::vector<uint32_t> sides; // of each block: two bits for each panel
    _blocks.clear();
    for (Part& part : _parts)
    {
        uint32_t side = 0;
        for (size_t i = 0; i < panels.size(); ++i)
        {
            glm::vec3 place = (part.placed.centre - panels[i]->centre) * panels[i]->turn / panels[i]->half; // 1 is the panel's surface
            const int across = Thinnest(panels[i]->half);
            const float beside = std::exchange(place[across], 0.0f);
            const bool faces = glm::all(glm::lessThanEqual(glm::abs(place), glm::vec3(1)));
            if (faces && std::abs(beside) >= 1) side |= (beside > 0 ? 1u : 2u) << (2 * i);
        }
        const size_t known = size_t(std::ranges::find(sides, side) - sides.begin());
        if (known == sides.size() && known < kBlocks)
        {
            sides.push_back(side);
            _blocks.emplace_back();
        }
        part.block = uint8_t(std::min(known, kBlocks - 1));
        Block& block = _blocks[part.block];
        block.low = glm::min(block.low, part.placed.low);
        block.high = glm::max(block.high, part.placed.high);
    }
    std::ranges::stable_sort(_parts, {}, &Part::block);
}

/// Finds the sides that others stand against, like those between the goods on a shelf.
void Sector::FindCovered()
{
    std::vector<Part*> sorted;
    for (Part& part : _parts)
    {
        part.covered = part.nearlyCovered = 0;
        if (part.model->Solids()[part.solid].colour.a > 0.99f) sorted.push_back(&part);
    }
    std::ranges::sort(sorted, {}, [](const Part* p) { return p->placed.low.x; });
    for (size_t i = 0; i < sorted.size(); ++i)
        for (size_t j = i + 1; j < sorted.size() && sorted[j]->placed.low.x < sorted[i]->placed.high.x + kWideGap; ++j)
        {
            const glm::vec3 between =
                glm::max(sorted[i]->placed.low - sorted[j]->placed.high, sorted[j]->placed.low - sorted[i]->placed.high);
            if (std::max({between.x, between.y, between.z}) > kWideGap) continue;
            Cover(*sorted[i], *sorted[j]);
            Cover(*sorted[j], *sorted[i]);
        }
}

void Sector::Cover(Part& covered, const Part& by)
{
    const Shape shape = by.model->Solids()[by.solid].shape;
    const bool flat = shape == Shape::Box && covered.model->Solids()[covered.solid].shape == Shape::Box;
    const bool fillsItsBox = shape == Shape::Box || shape == Shape::Can || shape == Shape::Bottle || shape == Shape::Cylinder; // nearly
    const PlacedSolid &inner = covered.placed, &outer = by.placed;
    // Whether all corners of a side, drawn in a little and moved outwards, lie within the other solid.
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
    for (int axis = 0; axis < 3; ++axis)
        for (int side = 0; side < 2; ++side)
        {
            const auto bit = SideMask(1u << (2 * axis + side));
            if (flat && !(covered.covered & bit) && isCovered(axis, side, kGap, 0.9f)) covered.covered |= bit;
            const float part = axis == 1 ? 0.9f : 0.6f; // the ends of a cylinder are as flat as a box
            if (!(covered.nearlyCovered & bit) && (isCovered(axis, side, kGap, part) || isCovered(axis, side, kWideGap, part)))
                covered.nearlyCovered |= bit;
        }
}

void Sector::AddOccluders(Occlusion& occlusion, bool hidesOthers)
{
    _firstGroup = occlusion.NewGroups(_blocks.size());
    if (!hidesOthers) return;
    for (const Part& part : _parts)
        if (part.hides) occlusion.Add(uint16_t(_firstGroup + part.block), part.placed.centre, part.placed.turn, part.placed.half);
}

uint32_t Sector::SeenBlocks(const Occlusion& occlusion) const
{
    uint32_t seen = 0;
    for (size_t i = 0; i < _blocks.size(); ++i)
        if (!occlusion.Hides(uint16_t(_firstGroup + i), _blocks[i].low, _blocks[i].high)) seen |= 1u << i;
    return seen;
}

void Sector::Build(Mesh& mesh, const LightVolume& light, float density, bool castersOnly) const
{
    Mesher mesher(mesh, light, density);
    for (const Part& part : _parts)
    {
        while (mesh.blockEnds.size() < part.block) mesh.EndBlock();
        const Solid& solid = part.model->Solids()[part.solid];
        if (castersOnly && !solid.shadow) continue;
        mesher.Add(solid, part.model->Owner()->WorldPose(), part.model->Tint(), density < kNearlyDensity ? part.nearlyCovered : part.covered);
    }
    mesh.EndBlock();
}
}
