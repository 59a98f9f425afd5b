/*
 * Turns solids into lit, coloured triangles and appends them to a mesh whose indices are split by
 * render pass. Add first works out in a Placed what all corners of a solid share, drops what is
 * too small to see, and hands the rest to a builder chosen by shape and size in pixels. The
 * builders create vertices through AddCorner and then append indices to the list of the fitting
 * pass. Small solids are lit from one set of readings around their centre, large ones at each
 * corner. Without a LightVolume, nothing is lit and no solid counts as large or as ground.
 */
#include "engine/visual/Mesh.h"
#include "engine/objects/Object.h"
#include "engine/visual/LampLight.h"
#include "engine/visual/LightVolume.h"
#include "engine/visual/UnitSolid.h"
#include <algorithm>
#include <bit>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace Engine
{
namespace
{
// Light is worked out at each corner of what is larger than this, else once for the whole solid.
constexpr float kLarge = 0.7f;
constexpr float kRound = 0.09f; // metres of the rounding from which large boxes are really round, not only bevelled
constexpr float kPatch = 0.55f; // metres between the corners of a large side
// Slightly more than one cell of LightVolume (0.15), so that a side reads the space before it and
// is less darkened by the matter of its own solid.
constexpr float kLookOut = 0.16f; // how far in front of a side its surroundings are read

// Rounds to the nearest step instead of cutting off: 0.5 becomes 127.5 + 0.5 = 128. Shares outside
// 0 to 1 end at 0 or 255.
uint8_t Byte(float share) { return uint8_t(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); }
}

// The vectors keep their capacity, so a mesh that is filled again and again, like the shared one
// in LooseMesh::Fit, soon needs no new memory.
void Mesh::Clear()
{
    vertices.clear();
    for (auto& list : indices) list.clear();
    blockEnds.clear();
}

// Taken before and after adding something, two of these mark the stretch of indices in each pass
// that Erase can later blank out.
Mesh::Ends Mesh::End() const
{
    Ends ends;
    for (size_t pass = 0; pass < ends.size(); ++pass) ends[pass] = uint32_t(indices[pass].size());
    return ends;
}

// Overwrites the indices with 0 instead of removing them. Each triangle then has the same corner
// three times and no area, while the lists keep their length, so Ends recorded for later stretches
// stay right. The vertices remain. Both ends must be whole triangles within the present lists,
// with `from` not behind `to`.
void Mesh::Erase(const Ends& from, const Ends& to)
{
    for (size_t pass = 0; pass < kPassCount; ++pass) std::fill(indices[pass].begin() + from[pass], indices[pass].begin() + to[pass], 0);
}

// Takes one reading of the sun, above the top of the solid, and six of openness, one on either
// side along each world axis. `reach` is counted from the centre and should end outside the solid,
// or the readings would fall into its own matter.
Surroundings::Surroundings(const LightVolume& light, const glm::vec3& centre, const glm::vec3& reach)
    : towardsSun(light.TowardsSun()), sunny(light.Sunny(centre + glm::vec3(0, reach.y, 0))), lamps(LampLight::At(centre))
{
    for (int i = 0; i < 3; ++i)
    {
        glm::vec3 beside(0);
        beside[i] = reach[i];
        up[i] = light.Open(centre + beside);
        down[i] = light.Open(centre - beside);
    }
}

/// A solid with all that its corners share worked out.
struct Mesher::Placed
{
    // Only a reference, so a Placed must not outlive the solid it was made from. Add keeps it on
    // the stack for the length of one call.
    const Solid& solid;
    SideMask covered = 0;
    glm::vec3 position{0}, size{1};
    glm::mat3 rotation{1};
    float rounding = 0, height = 1;
    uint8_t colour[3] = {}, second[3] = {};
    uint8_t gloss = 0, glow = 0, opacity = 255, castsShadow = 0;
    std::span<const PictureSlot> slots; // of the picture
    bool glass = false, large = false, ground = false;
    bool fades = false; // to its second colour, from top to bottom
    Surroundings around{};

    // Two bits for each axis, the negative side first: the top, axis 1 and side 1, is bit 3.
    bool IsCovered(int axis, int side) const { return covered >> (2 * axis + side) & 1; }
    PictureSlot FirstSlot() const { return slots.empty() ? PictureSlot() : slots[0]; }
    Pass PlainPass() const { return glass ? Pass::Glass : Pass::Plain; }
    // Glass comes before the picture: a see-through solid with a picture still goes to the glass
    // pass.
    Pass PaintedPass() const { return glass ? Pass::Glass : slots.empty() ? Pass::Plain : Pass::Painted; }
};

void Mesher::Add(const Solid& solid, const Pose& pose, const Colour& tint, SideMask covered)
{
    Placed placed{.solid = solid, .covered = covered};
    const glm::mat3 own = glm::mat3_cast(solid.rotation);
    // The scale acts in the space of the model, before the pose turns it. Swapping the two would
    // stretch a turned model along the axes of the world.
    placed.position = pose.position + pose.rotation * (pose.scale * solid.position);
    placed.rotation = glm::mat3_cast(pose.rotation) * own;
    // Each axis of the solid grows by as much as the scale stretches its direction. With a scale
    // of (2, 1, 1), a solid turned a quarter about y has its z axis along the model's x, so its z
    // size doubles. The result stays a solid with right angles, whatever the scale.
    for (int i = 0; i < 3; ++i) placed.size[i] = solid.size[i] * glm::length(pose.scale * own[i]);
    const float smallest = std::min({placed.size.x, placed.size.y, placed.size.z}),
                largest = std::max({placed.size.x, placed.size.y, placed.size.z});
    if (largest * _density < 1.2f || smallest < 0) return; // too small to be seen
    // The rounding follows the mean of the three scales and stays just below half the thinnest
    // side, so the flat part between two roundings can't become negative.
    placed.rounding = std::min(solid.rounding * (pose.scale.x + pose.scale.y + pose.scale.z) / 3, smallest * 0.4999f);

    // The tint takes over the alpha of the solid before it is mixed in, so that tinting doesn't
    // change how clear glass is.
    const Colour colour = Mix(solid.colour, tint.WithAlpha(solid.colour.a), tint.a), second = Mix(solid.second, tint, tint.a);
    for (int i = 0; i < 3; ++i)
    {
        placed.colour[i] = Byte(colour.Rgb()[i]);
        placed.second[i] = Byte(second.Rgb()[i]);
    }
    placed.gloss = Byte(solid.gloss);
    placed.glow = uint8_t(std::clamp(solid.glow, 0.0f, 2.0f) * kGlowUnit);
    placed.opacity = Byte(solid.colour.a);
    placed.glass = solid.colour.a < 0.99f;
    // Being large implies that there is a LightVolume. AddCorner relies on this when it reads
    // `_light` without a test.
    placed.large = largest > kLarge && _light;
    placed.ground = solid.shape == Shape::Box && _light && IsGround(placed.position, placed.size, placed.rotation[1]) && !placed.glass;
    glm::vec3 reach(0);
    // Half the size of the upright box around the turned solid. A cube of 1 m turned by 45 degrees
    // about y reaches 0.5 * (0.707 + 0.707) = 0.707 m along x and z, and still 0.5 m upwards.
    for (int i = 0; i < 3; ++i) reach += glm::abs(placed.rotation[i]) * placed.size[i] * 0.5f;
    placed.height = 2 * reach.y;
    // The comparison depends on the order of the values in Shape: those up to Roof can fade, the
    // later ones can't.
    placed.fades = solid.glow > 0 && solid.second != Colour() && solid.shape <= Shape::Roof;
    constexpr float kFlat = 0.03f; // metres above the ground
    const bool liesFlat = _light && placed.position.y + reach.y <= kFlat;
    placed.castsShadow = solid.shadow && solid.glow <= 0 && !placed.glass && !placed.ground && !liesFlat ? 255 : 0;
    // A tint of half or more hides the picture: the slots stay empty and the solid is painted
    // plain.
    if (solid.picture && tint.a < 0.5f) placed.slots = PictureStore::SlotsOf(solid.picture);

    // The readings lie about 0.1 m outside the upright box. Large solids are read corner by corner
    // instead, and glowing ones keep the default values.
    if (_light && !placed.large && solid.glow <= 0) placed.around = {*_light, placed.position, reach + kLookOut * 0.6f};

    // In pixels. A cylinder's corners show most, and it has few triangles.
    const float radius = std::max(placed.size.x, placed.size.z) * _density * (solid.shape == Shape::Cylinder || placed.fades ? 1.0f : 0.5f);
    // At 100 pixels per metre, a ball 0.2 m wide has a radius of 10 and gets 8 columns. A cylinder
    // of that width counts with its full 20 pixels and gets 12.
    const int columns = radius < 4 ? 5 : radius < 9 ? 6 : radius < 18 ? 8 : radius < 45 ? 12 : radius < 110 ? 18 : radius < 150 ? 28 : 40;
    switch (solid.shape)
    {
    case Shape::Box:
    {
        const float bend = placed.rounding * _density;
        const bool round = placed.rounding > kRound; // a car, a cushion: the shape matters more than fine light
        const bool isSign = placed.slots.size() > 1; // only flat sides show all parts of its picture
        // The unit box has rounded edges but no extra corners along its sides, so large boxes use
        // it only when their rounding exceeds kRound. Otherwise the rounding in pixels decides:
        // 0.02 m at 300 pixels per metre is 6 pixels, which gives fineness 2.
        if (bend < 3.5f || (placed.large && !round) || isSign) AddBox(placed);
        else AddUnit(placed, Shape::Box, bend < 10 ? 2 : bend < 40 ? 3 : 5);
        break;
    }
    case Shape::Roof: AddRoof(placed); break;
    case Shape::Cylinder:
    case Shape::Can:
    case Shape::Bottle:
    {
        // The ends of a disc or a hub show: with four columns they would be square.
        const bool isShort = solid.shape == Shape::Cylinder && placed.size.y < 1.5f * placed.size.x;
        AddUnit(placed, solid.shape, radius < 7 && !isShort ? 4 : columns);
        break;
    }
    case Shape::Ball:
    case Shape::Fruit:
        if (radius < 2.2f) AddUnit(placed, Shape::Ball, 4); // eight triangles are enough for a dot
        else AddUnit(placed, solid.shape, columns);
        break;
    case Shape::Cone:
    case Shape::Dome: AddUnit(placed, solid.shape, columns); break;
    }
}

// A slab 0.2 m thick whose top is at 0.2 m counts as ground, a block 0.5 m thick with the same top
// doesn't. It must be wider than 0.9 m both ways and level to within about 2.5 degrees. A box
// turned upside down fails, because its up axis points downwards.
bool Mesher::IsGround(const glm::vec3& centre, const glm::vec3& size, const glm::vec3& up)
{
    const float top = centre.y + size.y / 2;
    const bool low = top < 0.06f || (top < 0.35f && size.y < 0.35f); // lies in the ground or on it
    return low && top > -0.5f && std::min(size.x, size.z) > 0.9f && up.y > 0.999f;
}

// Can be asked before anything is built, as LooseMesh does to skip solids. `size` must already
// include the scale of the model.
bool Mesher::ShadesGround(const Solid& solid, const glm::vec3& size)
{
    constexpr float kSmallest = 0.25f; // metres of its longest side
    return solid.shadow && solid.glow <= 0 && solid.colour.a >= 0.99f && std::max({size.x, size.y, size.z}) > kSmallest;
}

// Returns the index of the new corner, not a reference, because the next corner may move the whole
// vector. `localNormal` must have length 1, since it is stored in signed bytes and also sets the
// distance at which light is read.
uint32_t Mesher::AddCorner(const Placed& solid, const glm::vec3& local, const glm::vec3& localNormal, bool second, const glm::vec2& uv,
                           const PictureSlot& slot)
{
    const glm::vec3 normal = solid.rotation * localNormal;
    Vertex v{};
    v.position = solid.position + solid.rotation * local;
    v.glow = solid.glow;
    // Stays so for corners without light: they count as fully open.
    v.open = 255;
    if (solid.large && !solid.glow)
    {
        const float open = _light->Open(v.position + normal * kLookOut), facing = Surroundings::Facing(normal, _light->TowardsSun());
        // Walls have few corners: shadows on them would be grey smudges. They are lit evenly, and their rims are a little darker.
        const bool isWall = !solid.solid.shadow;
        // A solid that casts no shadow is taken for a wall. Where a corner is 0.2 open, the wall
        // stores 0.72 + 0.28 * 0.2 = 0.776, or 198, anything else 51.
        v.open = Byte(isWall ? glm::mix(0.72f, 1.0f, open) : open);
        v.sun = facing <= 0 ? 0 : Byte(facing * (isWall ? 0.8f : _light->Sunny(v.position + normal * 0.08f)));
        // `repeat` carries the light of lamps here. On top of the ground AddBox overwrites it with
        // the repeat of the picture, so that write must come after this one.
        v.repeat = Surroundings::FromLamps(LampLight::At(v.position + normal * 0.35f), normal);
    }
    else if (_light) solid.around.Light(v, normal);
    // Measured along the world's vertical after turning, so the fade runs downwards however the
    // solid lies. At a height of 2 m, a corner 1 m above the centre gets 0 and keeps the first
    // colour, one 0.5 m below gets 0.75 of the second. Without a fade, `second` picks one colour
    // outright.
    const float below = solid.fades ? std::clamp(0.5f - (solid.rotation * local).y / solid.height, 0.0f, 1.0f) : float(second);
    for (int i = 0; i < 3; ++i)
    {
        v.normal[i] = int8_t(normal[i] * 127);
        v.colour[i] = uint8_t(glm::mix(float(solid.colour[i]), float(solid.second[i]), below));
    }
    // Layer 0 stands for no picture, and the coordinates then stay zero.
    if (slot.layer)
    {
        // Converting a float that doesn't fit into int16_t is undefined, so the coordinates are
        // limited first. A repeating picture therefore stops advancing 31 repeats from the middle
        // of its side.
        v.uv[0] = int16_t(std::clamp(uv.x, -31.0f, 31.0f) * kUvUnit);
        v.uv[1] = int16_t(std::clamp(slot.ToLayer(uv.y), -31.0f, 31.0f) * kUvUnit);
    }
    v.gloss = solid.gloss;
    v.opacity = solid.opacity;
    v.castsShadow = solid.castsShadow;
    v.layer = slot.layer;
    _mesh.vertices.push_back(v);
    return uint32_t(_mesh.vertices.size() - 1);
}

void Mesher::AddUnit(const Placed& solid, Shape shape, int fineness)
{
    const UnitSolid& unit = UnitSolid::Of(shape, fineness);
    const bool box = shape == Shape::Box;
    // Normals need the inverse of the stretching. On a ball squashed to half its height, (0.707,
    // 0.707, 0) becomes (0.707, 1.414, 0), then (0.447, 0.894, 0): the flatter surface faces
    // further up.
    const glm::vec3 slant = 1.0f / solid.size;
    glm::vec3 core = box ? solid.size - 2 * solid.rounding : solid.size;
    constexpr float kSliver = 0.0005f; // metres; a narrower flat side is a rounding error: a pill has none
    // A box 0.1 m thick with its rounding held at 0.04999 m would keep a flat strip of 0.00002 m.
    // Made exactly 0, its corners coincide, and LooseMesh::JoinCorners can merge them.
    if (box) core *= glm::step(kSliver, core);
    const PictureSlot slot = solid.FirstSlot();
    // The indices of the unit solid count from 0, so this offset must be taken before its corners
    // are added.
    const uint32_t first = uint32_t(_mesh.vertices.size());
    for (const UnitSolid::Corner& c : unit.corners)
    {
        // The core was shrunk by the rounding at both ends, and moving out along the normal
        // restores the full size: 0.8 + 2 * 0.1 = 1. The rounding is equal in all directions, so
        // these normals need no correction for the size.
        if (box) AddCorner(solid, c.core * core + c.normal * solid.rounding, c.normal, false, c.uv, slot);
        else AddCorner(solid, c.core * core, glm::normalize(c.normal * slant), c.second, c.uv, slot);
    }
    // The sum of three unit normals is at most 3 long, so a part above 2 means that the triangle
    // faces mostly along that axis. Rounded edges between two sides mostly stay, even if one of
    // them is covered.
    const auto isCovered = [&](const uint32_t* triangle) {
        const glm::vec3 out = unit.corners[triangle[0]].normal + unit.corners[triangle[1]].normal + unit.corners[triangle[2]].normal;
        for (int axis = 0; axis < 3; ++axis)
            if (std::abs(out[axis]) > 2 && solid.IsCovered(axis, out[axis] > 0)) return true; // within 48 degrees
        return false; };
    const auto append = [&](Pass pass, const std::vector<uint32_t>& from) {
        std::vector<uint32_t>& to = _mesh.indices[size_t(pass)];
        for (size_t i = 0; i < from.size(); i += 3)
            if (!solid.covered || !isCovered(&from[i])) to.insert(to.end(), {first + from[i], first + from[i + 1], first + from[i + 2]}); };
    append(solid.PlainPass(), unit.plain);
    append(solid.PaintedPass(), unit.painted);
}

/// A box with flat sides, a bevel where it can be seen, and enough corners on large sides for the light to change along them.
void Mesher::AddBox(const Placed& solid)
{
    // Below about two pixels the bevel is dropped, and the sides meet in sharp edges.
    const float bevel = solid.rounding * _density < 2.1f ? 0 : solid.rounding;
    const glm::vec3 half = solid.size * 0.5f;

    // Where corners lie along each axis. Those at the ends are near each other, because edges are where the light changes most.
    std::array<std::vector<float>, 3> along;
    for (int axis = 0; axis < 3; ++axis)
    {
        const float end = half[axis] - bevel;
        std::vector<float>& a = along[size_t(axis)];
        a.push_back(-end);
        // Further away the patches grow so that each covers at least 80 pixels: 0.8 m at 100
        // pixels per metre, but kPatch at 400.
        const float patch = solid.ground ? 2.0f : std::max(kPatch, 80 / _density);
        // The limit leaves room for the inner corners 0.16 m from each end, so the places stay in
        // ascending order. For a side of 4 m without bevel and a patch of 0.55 m, `inner` is 1.84,
        // which gives 7 parts and, with both ends, 10 places.
        if (solid.large && end > 0.3f + patch / 4 && solid.glow == 0)
        {
            const float inner = end - 0.16f;
            const int parts = std::clamp(int(std::round(2 * inner / patch)), 1, 40);
            for (int i = 0; i <= parts; ++i) a.push_back(-inner + 2 * inner * float(i) / float(parts));
        }
        a.push_back(end);
    }

    const float repeat = solid.solid.repeat;
    const PictureSlot slot = solid.FirstSlot();
    // A picture that doesn't repeat shows on the front and back alone, which AddPaintedFronts
    // draws. The other sides stay plain.
    const bool painted = !solid.slots.empty(), frontOnly = painted && repeat <= 0 && !solid.ground;
    // Must match the order in which the corners are added below: u runs fastest, one row for each
    // v.
    const auto index = [&](uint32_t first, int axis, size_t u, size_t v)
    { return first + uint32_t(v * along[size_t((axis + 1) % 3)].size() + u); };
    uint32_t firsts[3][2] = {}; // of the corners of each side
    for (int axis = 0; axis < 3; ++axis)
        for (int side = 0; side < 2; ++side)
        {
            firsts[axis][side] = uint32_t(_mesh.vertices.size());
            const bool left =
                solid.IsCovered(axis, side) || (frontOnly && axis == 2); // skipped: nobody sees it, or it follows with its picture
            // With a bevel, even a side that isn't drawn needs its corners, because the strips
            // along its edges are attached to them.
            if (left && bevel <= 0) continue;
            const float sign = side ? 1.0f : -1.0f;
            const std::vector<float>&us = along[size_t((axis + 1) % 3)], &vs = along[size_t((axis + 2) % 3)];
            glm::vec3 normal(0);
            normal[axis] = sign;
            // To the right and upwards for somebody looking at this side.
            const glm::vec3 right = axis == 1 ? glm::vec3(1, 0, 0) : glm::cross(glm::vec3(0, 1, 0), -normal);
            const glm::vec3 up = axis == 1 ? glm::vec3(0, 0, sign) : glm::vec3(0, 1, 0);
            for (float v : vs)
                for (float u : us)
                {
                    glm::vec3 local(0);
                    local[axis] = sign * half[axis];
                    local[(axis + 1) % 3] = u;
                    local[(axis + 2) % 3] = v;
                    // Counted from the middle of the box in units of one repeat, with v growing
                    // downwards: 1 m to the right at a repeat of 0.5 m gives u = 2.
                    const glm::vec2 uv = repeat > 0 ? glm::vec2(glm::dot(local, right), -glm::dot(local, up)) / repeat : glm::vec2(0);
                    const uint32_t corner = AddCorner(solid, local, normal, false, uv, frontOnly ? PictureSlot() : slot);
                    // Stored in hundredths. The limit of 600 makes at most 60000, which fits into
                    // 16 bits.
                    if (solid.ground && axis == 1 && side) _mesh.vertices[corner].repeat = uint16_t(std::clamp(repeat, 0.0f, 600.0f) * 100);
                }
            if (left) continue;
            const Pass pass = solid.ground && axis == 1 && side ? Pass::Ground
                              : painted && repeat > 0           ? solid.PaintedPass()
                                                                : solid.PlainPass();
            std::vector<uint32_t>& list = _mesh.indices[size_t(pass)];
            for (size_t v = 0; v + 1 < vs.size(); ++v)
                for (size_t u = 0; u + 1 < us.size(); ++u)
                {
                    const uint32_t a = index(firsts[axis][side], axis, u, v), b = index(firsts[axis][side], axis, u + 1, v);
                    const uint32_t c = index(firsts[axis][side], axis, u + 1, v + 1), d = index(firsts[axis][side], axis, u, v + 1);
                    // The cross product of the first two edges must point out of the box, since
                    // LooseMesh::FindPlanes tells front from back by it. On the negative side the
                    // same grid is seen from behind, so the order is reversed.
                    if (side) list.insert(list.end(), {a, b, c, a, c, d});
                    else list.insert(list.end(), {a, c, b, a, d, c});
                }
        }
    if (frontOnly) AddPaintedFronts(solid, half, bevel);
    if (bevel <= 0) return;

    std::vector<uint32_t>& list = _mesh.indices[size_t(solid.PlainPass())];
    // A corner on the side `axis` at the given end of one other axis and at a place along the third.
    const auto atRim = [&](int axis, int side, int across, int end, size_t place) {
        const size_t rim = end ? along[size_t(across)].size() - 1 : 0;
        // The rim is a place along u or along v, depending on which of the side's two axes
        // `across` is. The given place runs along the other one.
        return across == (axis + 1) % 3 ? index(firsts[axis][side], axis, rim, place) : index(firsts[axis][side], axis, place, rim); };
    for (int axis = 0; axis < 3; ++axis)
        for (int sideP = 0; sideP < 2; ++sideP)
            for (int sideQ = 0; sideQ < 2; ++sideQ)
                for (size_t i = 0; i + 1 < along[size_t(axis)].size(); ++i)
                {
                    // Each strip joins the rims of the sides p and q along one of the twelve
                    // edges. It uses their own corners with their flat normals, so shading blends
                    // from one side to the other and the narrow bevel looks round.
                    const int p = (axis + 1) % 3, q = (axis + 2) % 3;
                    const uint32_t a = atRim(p, sideP, q, sideQ, i), b = atRim(q, sideQ, p, sideP, i);
                    const uint32_t c = atRim(q, sideQ, p, sideP, i + 1), d = atRim(p, sideP, q, sideQ, i + 1);
                    // Mirroring one of the two sides turns the strip inside out, so the order
                    // changes when the signs differ.
                    if (sideP == sideQ) list.insert(list.end(), {a, b, c, a, c, d});
                    else list.insert(list.end(), {a, c, b, a, d, c});
                }
    // Each bit picks the positive end of one axis: 5 is +x, -y, +z. The triangle joins the nearest
    // corners of the three sides that meet there.
    for (int sides = 0; sides < 8; ++sides)
    {
        uint32_t corner[3];
        for (int axis = 0; axis < 3; ++axis)
        {
            const int next = (axis + 1) % 3, last = (axis + 2) % 3;
            const size_t place = sides >> last & 1 ? along[size_t(last)].size() - 1 : 0;
            corner[axis] = atRim(axis, sides >> axis & 1, next, sides >> next & 1, place);
        }
        // With all three bits set, the order x, y, z faces outwards. Each mirrored axis reverses
        // it, so it holds for an odd number of bits and must be swapped for an even one.
        const bool outward = std::popcount(unsigned(sides)) % 2 == 1;
        if (outward) list.insert(list.end(), {corner[0], corner[1], corner[2]});
        else list.insert(list.end(), {corner[0], corner[2], corner[1]});
    }
}

/// The front and the back, side by side in as many parts as the picture has.
void Mesher::AddPaintedFronts(const Placed& solid, const glm::vec3& half, float bevel)
{
    const int parts = int(solid.slots.size());
    // The picture ends where the bevel begins.
    const glm::vec2 flat = glm::vec2(half) - bevel;
    for (const float sign : {1.0f, -1.0f})
        for (int part = 0; part < parts && !solid.IsCovered(2, sign > 0); ++part)
        {
            // For somebody looking at the front, x is to the left.
            constexpr float kRim = UnitSolid::kRim;
            // A picture in several parts is inset by the overlap of its slots, so that
            // neighbouring parts meet without a seam. A single part is inset by the plain rim.
            const float side = parts > 1 ? float(PictureSlot::kOverlap) / PictureSlot::kSide : kRim;
            // With two parts and a half width of 1, the front has part 0 from x = 1 to 0 and part
            // 1 from 0 to -1. The sign mirrors this for the back, so the parts follow in reading
            // order on both.
            const float left = sign * flat.x * (1 - 2 * float(part) / float(parts)),
                        right = sign * flat.x * (1 - 2 * float(part + 1) / float(parts));
            const float z = sign * half.z;
            AddQuad(solid, solid.PaintedPass(), {{left, flat.y, z}, {right, flat.y, z}, {right, -flat.y, z}, {left, -flat.y, z}},
                    {0, 0, sign}, {{side, kRim}, {1 - side, kRim}, {1 - side, 1 - kRim}, {side, 1 - kRim}}, solid.slots[size_t(part)]);
        }
}

/// Corners clockwise as seen from outside.
void Mesher::AddQuad(const Placed& solid, Pass pass, const glm::vec3 (&corners)[4], const glm::vec3& normal, const glm::vec2 (&uv)[4],
                     const PictureSlot& slot)
{
    // The four corners are new and not shared with neighbouring quads, so edges between quads stay
    // sharp unless LeanOverEdges changes the normals.
    const uint32_t first = uint32_t(_mesh.vertices.size());
    for (int i = 0; i < 4; ++i) AddCorner(solid, corners[i], normal, false, uv[i], slot);
    std::vector<uint32_t>& list = _mesh.indices[size_t(pass)];
    for (uint32_t i : {0u, 1u, 2u, 0u, 2u, 3u}) list.push_back(first + i);
}

void Mesher::AddRoof(const Placed& solid)
{
    const glm::vec3 h = solid.size * 0.5f;
    const PictureSlot slot = solid.FirstSlot();
    // Without a repeat of its own, the picture spans the width once. The slope is the true length
    // from ridge to eaves: a roof 4 m deep and 1.5 m high has hypot(2, 1.5) = 2.5 m, so the
    // picture isn't squeezed.
    const float repeat = solid.solid.repeat > 0 ? solid.solid.repeat : solid.size.x, slope = std::hypot(h.z, solid.size.y);
    const glm::vec2 across(solid.size.x / repeat, slope / repeat);
    const glm::vec2 uv[4] = {{0, 0}, {across.x, 0}, across, {0, across.y}}, none[4] = {};
    // At right angles to the slope, which runs by (0, -size.y, h.z). For the roof above that is
    // (0, 2, 1.5) / 2.5 = (0, 0.8, 0.6).
    const glm::vec3 out = glm::normalize(glm::vec3(0, h.z, solid.size.y));
    AddQuad(solid, solid.PaintedPass(), {{h.x, h.y, 0}, {-h.x, h.y, 0}, {-h.x, -h.y, h.z}, {h.x, -h.y, h.z}}, out, uv, slot);
    AddQuad(solid, solid.PaintedPass(), {{-h.x, h.y, 0}, {h.x, h.y, 0}, {h.x, -h.y, -h.z}, {-h.x, -h.y, -h.z}}, {0, out.y, -out.z}, uv,
            slot);
    // A gable is a triangle given as a quad with its top corner twice. The first of the two
    // triangles has no area, and FindPlanes leaves it out of a LooseMesh.
    AddQuad(solid, solid.PlainPass(), {{h.x, h.y, 0}, {h.x, h.y, 0}, {h.x, -h.y, h.z}, {h.x, -h.y, -h.z}}, {1, 0, 0}, none, {});
    AddQuad(solid, solid.PlainPass(), {{-h.x, h.y, 0}, {-h.x, h.y, 0}, {-h.x, -h.y, -h.z}, {-h.x, -h.y, h.z}}, {-1, 0, 0}, none, {});
    AddQuad(solid, solid.PlainPass(), {{h.x, -h.y, h.z}, {-h.x, -h.y, h.z}, {-h.x, -h.y, -h.z}, {h.x, -h.y, -h.z}}, {0, -1, 0}, none, {});
}
}
