/*
 * Builds the triangles of a shape at size 1 and keeps them, one result for each pair of shape and
 * fineness. `Of` looks the pair up and has `Make` fill it on first use. `Make` picks an outline by
 * shape and fineness, fixed or from `Arc`, and `Turn` revolves it around y; boxes come from
 * `MakeRoundBox` instead. `Turn` appends to the unit, so several calls can make up one solid.
 */
#include "engine/visual/UnitSolid.h"
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <map>
#include <span>

namespace Engine
{
namespace
{
// Profiles of turned shapes, from the top to the bottom. What lies between two points that are painted bears the picture.
enum class Look : uint8_t { Plain, Second, Painted };
struct Profile { float radius, y; Look look = Look::Plain; };

constexpr Profile kCylinder[] = {{0, 0.5f}, {0.47f, 0.5f}, {0.5f, 0.47f, Look::Painted},
                                 {0.5f, -0.47f, Look::Painted}, {0.47f, -0.5f}, {0, -0.5f}};
constexpr Profile kPlainCylinder[] = {{0, 0.5f}, {0.5f, 0.5f, Look::Painted}, {0.5f, -0.5f, Look::Painted}, {0, -0.5f}};
constexpr Profile kCone[] = {{0, 0.5f}, {0.05f, 0.48f}, {0.48f, -0.44f}, {0.5f, -0.48f}, {0.46f, -0.5f}, {0, -0.5f}};
// Ends at the lower rim and not at radius 0, so the underside stays open, as with the coarser can
// and the bottles.
constexpr Profile kCan[] = {{0, 0.47f, Look::Second}, {0.44f, 0.47f, Look::Second}, {0.46f, 0.5f, Look::Second}, {0.5f, 0.46f, Look::Second},
                            {0.5f, 0.44f, Look::Painted}, {0.5f, -0.46f, Look::Painted}, {0.46f, -0.5f, Look::Second}};
constexpr Profile kCanLid[] = {{0, 0.5f, Look::Second}, {0.5f, 0.5f, Look::Second}};
// Apart from the lid because both meet at (0.5, 0.5): a single point there can't be Second for the
// lid and Painted for the side.
constexpr Profile kCanSide[] = {{0.5f, 0.5f, Look::Painted}, {0.5f, -0.5f, Look::Painted}};
constexpr Profile kBottle[] = {{0, 0.5f, Look::Second}, {0.2f, 0.49f, Look::Second}, {0.22f, 0.40f, Look::Second},
                               {0.18f, 0.39f}, {0.20f, 0.30f}, {0.42f, 0.16f},
                               {0.5f, 0.06f}, {0.5f, 0.04f, Look::Painted}, {0.5f, -0.40f, Look::Painted}, {0.5f, -0.44f}, {0.42f, -0.5f}};
constexpr Profile kSimpleBottle[] = {{0, 0.5f, Look::Second}, {0.22f, 0.5f, Look::Second}, {0.2f, 0.38f},
                                     {0.5f, 0.05f, Look::Painted}, {0.5f, -0.5f, Look::Painted}};
constexpr Profile kFarBottle[] = {{0, 0.52f, Look::Second}, {0.24f, 0.34f}, {0.5f, 0.05f, Look::Painted}, {0.5f, -0.5f, Look::Painted}};
// A stem in its dent, broad shoulders and a narrow foot.
constexpr Profile kFruit[] = {{0, 0.48f, Look::Second}, {0.035f, 0.47f, Look::Second}, {0.03f, 0.37f, Look::Second},
                              {0.08f, 0.345f}, {0.19f, 0.42f}, {0.31f, 0.43f}, {0.42f, 0.32f}, {0.49f, 0.14f}, {0.5f, -0.02f},
                              {0.46f, -0.2f}, {0.37f, -0.36f}, {0.24f, -0.47f}, {0.12f, -0.49f}, {0, -0.45f}};
// Runs from the rim inwards, so that its slope gives the normal (0, -1), downwards.
constexpr Profile kDomeFloor[] = {{0.5f, -0.5f}, {0, -0.5f}};

/// A part of a ball, in degrees from its top.
std::vector<Profile> Arc(float to, int rows)
{
    std::vector<Profile> outline;
    for (int i = 0; i <= rows; ++i)
    {
        const float angle = glm::radians(to * float(i) / float(rows));
        // The radius at a pole must be exactly 0, which a rounded sine needn't be: `Turn` leaves
        // out triangles by that test. An arc to 90 degrees ends at its full radius and has no
        // lower pole.
        const bool pole = i == 0 || (i == rows && to > 179);
        outline.push_back({pole ? 0 : 0.5f * std::sin(angle), 0.5f * std::cos(angle)});
    }
    return outline;
}

enum class Bands : bool { Sharp, Smooth }; // whether the light changes softly across their borders

/// Turns an outline around y. With four columns it shows a flat front, nearly as wide as the round thing: enough where that takes up only a
/// few pixels.
void Turn(UnitSolid& unit, std::span<const Profile> outline, int columns, Bands bands)
{
    // The normal of the band below point i, as (outwards, up). It points out of the solid only if
    // the outline runs from the top down the outside: a side going (0, -1) gives (1, 0). Two equal
    // points in a row would have no direction to normalize.
    const auto slope = [&](size_t i) {
        const glm::vec2 along = glm::normalize(glm::vec2(outline[i + 1].radius - outline[i].radius, outline[i + 1].y - outline[i].y));
        return glm::vec2(-along.y, along.x); };
    const auto addRow = [&](const Profile& o, const glm::vec2& normal) {
        const auto first = uint32_t(unit.corners.size());
        const bool isFlat = columns == 4;
        // One corner more than there are columns: the last lies where the first does, but its u is
        // 2 less, so the two can't be shared.
        for (int c = 0; c <= columns; ++c)
        {
            // The picture goes around twice; its middle is at the front and at the back.
            const float angle = (float(c) - (isFlat ? 0.5f : 0)) * glm::two_pi<float>() / float(columns);
            const glm::vec3 out(std::sin(angle), 0, std::cos(angle));
            // With four columns the radius grows to 0.625, which puts the flat front at 0.625 *
            // cos 45° = 0.44 from the axis. v follows the height on the whole shape, not on the
            // painted band: that of `kBottle`, from 0.04 to -0.40, shows v from 0.46 to 0.90.
            unit.corners.push_back({.core = out * o.radius * (isFlat ? 1.25f : 1.0f) + glm::vec3(0, o.y, 0),
                                    .normal = out * normal.x + glm::vec3(0, normal.y, 0),
                                    .uv = {0.5f - angle / glm::pi<float>(), 0.5f - o.y},
                                    .second = o.look == Look::Second});
        }
        return first; };
    const auto addBand = [&](uint32_t top, uint32_t bottom, const Profile& from, const Profile& to) {
        std::vector<uint32_t>& list = from.look == Look::Painted && to.look == Look::Painted ? unit.painted : unit.plain;
        for (uint32_t c = 0; c < uint32_t(columns); ++c)
        {
            const uint32_t a = top + c, b = a + 1, d = bottom + c, e = d + 1;
            // At radius 0 a row falls together in one point, and the triangle with two corners on
            // it would be empty.
            if (from.radius > 0) list.insert(list.end(), {a, e, b});
            if (to.radius > 0) list.insert(list.end(), {a, d, e});
        } };
    uint32_t before = 0;
    for (size_t i = 0; i < outline.size(); ++i)
    {
        const bool last = i + 1 == outline.size();
        if (bands == Bands::Smooth)
        {
            // Rows are shared by the bands above and below, so each takes the mean of both slopes.
            // The first and the last have only one band and face straight up and down.
            const glm::vec2 normal = i == 0 ? glm::vec2(0, 1) : last ? glm::vec2(0, -1) : glm::normalize(slope(i - 1) + slope(i));
            const uint32_t row = addRow(outline[i], normal);
            if (i > 0) addBand(before, row, outline[i - 1], outline[i]);
            before = row;
        }
        else if (!last)
        {
            // Each band gets two rows of its own with its own slope; the borders stay hard because
            // no corner is shared.
            const uint32_t top = addRow(outline[i], slope(i)), bottom = addRow(outline[i + 1], slope(i));
            addBand(top, bottom, outline[i], outline[i + 1]);
        }
    }
}

/// For somebody looking at the front, x is to the left.
glm::vec2 FrontUv(const glm::vec3& core, float side)
{
    // Core 0.5 at the front gives u = 0.5 - 0.5 * 254/256 = 0.004, just inside the picture. At the
    // back x is mirrored, so the picture reads the right way there too.
    return 0.5f - glm::vec2(side > 0 ? core.x : -core.x, core.y) * (1 - 2 * UnitSolid::kRim);
}

// All corners of one eighth have the same core and differ only in their normals, so the flat sides
// appear where neighbouring eighths are joined. Needs at least one segment; two give 12 columns
// and 6 rings.
UnitSolid MakeRoundBox(int segments)
{
    // Columns go around y, each quarter in its own corner; rings go from the top to the bottom.
    struct Column { float angle; int sideX, sideZ; };
    struct Ring { float angle; int sideY; };
    // In the order of the column angles: from 0 to 90 degrees the normal points to +x and +z, then
    // to -x and +z.
    constexpr int kQuarters[4][2] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    std::vector<Column> columns;
    std::vector<Ring> rings;
    for (int quarter = 0; quarter < 4; ++quarter)
        for (int i = 0; i <= segments; ++i)
            columns.push_back({(float(quarter) + float(i) / float(segments)) * glm::half_pi<float>(),
                               kQuarters[quarter][0], kQuarters[quarter][1]});
    // The angle 0 comes twice, once for each half: the band between those two rings is the upright
    // part of the sides.
    for (int half = 0; half < 2; ++half)
        for (int i = 0; i <= segments; ++i)
            rings.push_back({(1 - float(half) - float(i) / float(segments)) * glm::half_pi<float>(), half ? -1 : 1});

    UnitSolid unit;
    for (const Ring& r : rings)
        for (const Column& c : columns)
        {
            const glm::vec3 normal(std::cos(r.angle) * std::cos(c.angle), std::sin(r.angle), std::cos(r.angle) * std::sin(c.angle));
            const glm::vec3 core = 0.5f * glm::vec3(c.sideX, r.sideY, c.sideZ);
            unit.corners.push_back({.core = core, .normal = normal, .uv = FrontUv(core, normal.z), .second = false});
        }

    const int around = int(columns.size()), down = int(rings.size()), part = segments + 1;
    // The column after the last is the first again, which closes the box.
    const auto at = [&](int ring, int column) { return uint32_t(ring * around + column % around); };
    for (int r = 0; r + 1 < down; ++r)
        for (int c = 0; c < around; ++c)
        {
            const uint32_t a = at(r, c), b = at(r, c + 1), d = at(r + 1, c), e = at(r + 1, c + 1);
            // With two segments these are columns 2, 5, 8 and 11 in ring 2. Their normals point to
            // +z, -x, -z and +x, so the first and third get the picture.
            const bool isBetweenQuarters = (c + 1) % part == 0, isUprightSide = r == segments && isBetweenQuarters;
            const bool isFrontOrBack = isUprightSide && std::abs(unit.corners[a].normal.z) > 0.99f;
            std::vector<uint32_t>& to = isFrontOrBack ? unit.painted : unit.plain;
            // At the poles, the corners of a quarter fall together.
            if (r != 0 || isBetweenQuarters) to.insert(to.end(), {a, b, e});
            if (r != down - 2 || isBetweenQuarters) to.insert(to.end(), {a, e, d});
        }
    for (const auto& [ring, turn] : {std::pair{0, 1}, std::pair{down - 1, 3}}) // the lid and the bottom
    {
        // For the bottom, b and d change places, which turns its triangles to face down.
        const uint32_t a = at(ring, 0), b = at(ring, turn * part), c = at(ring, 2 * part), d = at(ring, (4 - turn) * part);
        unit.plain.insert(unit.plain.end(), {a, c, b, a, d, c});
    }
    return unit;
}

UnitSolid Make(Shape shape, int fineness)
{
    const bool isNear = fineness >= 12;
    UnitSolid unit;
    switch (shape)
    {
    case Shape::Box: return MakeRoundBox(fineness);
    // Four columns get two rows, 12 get six. Fewer than three columns would leave no row to divide
    // by.
    case Shape::Ball: Turn(unit, Arc(180, fineness < 6 ? fineness - 2 : std::max(fineness / 2, 4)), fineness, Bands::Smooth); break;
    case Shape::Fruit:
    {
        if (fineness > 12) // in the hand
        {
            Turn(unit, kFruit, fineness, Bands::Smooth);
            break;
        }
        std::vector<Profile> outline = Arc(180, std::max(fineness / 2, 4));
        outline[0] = {0, 0.42f, isNear ? Look::Second : Look::Plain}; // the stem's dent
        // Only a fineness of exactly 12 gets here as near. The added plain point ends the second
        // colour at radius 0.06.
        if (isNear) outline.insert(outline.begin() + 1, {0.06f, 0.43f}); // else the whole top would be of its colour, like a tomato's
        Turn(unit, outline, fineness, Bands::Smooth);
        break;
    }
    case Shape::Dome:
    {
        std::vector<Profile> outline = Arc(90, std::max(fineness / 3, 2));
        // Stretches the half ball from 0..0.5 to -0.5..0.5, full height. `Turn` takes the normals
        // from the stretched outline, so they fit it.
        for (Profile& o : outline) o.y = o.y * 2 - 0.5f;
        Turn(unit, outline, fineness, Bands::Smooth);
        Turn(unit, kDomeFloor, fineness, Bands::Sharp);
        break;
    }
    case Shape::Cylinder:
        if (fineness > 12) Turn(unit, kCylinder, fineness, Bands::Sharp); // else its bevel would be less than a pixel wide
        else Turn(unit, kPlainCylinder, fineness, Bands::Sharp);
        break;
    case Shape::Cone: Turn(unit, kCone, fineness, Bands::Smooth); break;
    case Shape::Can:
        if (isNear) Turn(unit, kCan, fineness, Bands::Sharp);
        else
        {
            Turn(unit, kCanLid, fineness, Bands::Sharp);
            Turn(unit, kCanSide, fineness, Bands::Sharp);
        }
        break;
    case Shape::Bottle:
        if (isNear) Turn(unit, kBottle, fineness, Bands::Smooth);
        else if (fineness > 6) Turn(unit, kSimpleBottle, fineness, Bands::Smooth);
        else Turn(unit, kFarBottle, fineness, Bands::Smooth);
        break;
    case Shape::Roof: break;
    }
    return unit;
}
}

const UnitSolid& UnitSolid::Of(Shape shape, int fineness)
{
    static std::map<std::pair<Shape, int>, UnitSolid> units;
    // Nodes of a map stay where they are, so references handed out earlier outlast later
    // additions.
    const auto [found, added] = units.try_emplace({shape, fineness});
    if (added) found->second = Make(shape, fineness);
    return found->second;
}
}
