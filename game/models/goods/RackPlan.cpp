/*
 * Works out the measures of the racks in metres: walls to bump into, and for each shelf its place,
 * room, tag strip and aim area. Each builder fills one `RackPlan`; `PlanOf` runs them once and
 * hands out the stored results. `SidesOf` reads a plan's size to arrange one, two or four sides
 * around the fixture's origin, so a changed measure moves them along. The last two functions place
 * goods and boxes within a single `ShelfRoom`.
 */
#include "game/models/goods/RackPlan.h"
#include "game/models/goods/UnitGrid.h"

namespace Marrowby
{
namespace
{
constexpr float kStandsOut = 0.01f; // how far aim areas stand out from the wall

Engine::Bounds Standing(const glm::vec3& size) { return {{-size.x / 2, 0, -size.z / 2}, {size.x / 2, size.y, size.z / 2}}; }

/// The back of a rack whose front is open from above.
Engine::Bounds BackOf(const glm::vec3& size) { return {{-size.x / 2, 0, -size.z / 2}, {size.x / 2, size.y, 0.06f - size.z / 2}}; }

/// The board with its name that stands out above a rack.
Engine::Bounds SignOver(const glm::vec3& size, float z, float high)
{
    return {{-size.x / 2, size.y, z - 0.025f}, {size.x / 2, size.y + high, z + 0.025f}};
}

// `cap` raises the walls and the sign but not `plan.size`, and counts only from four boards up:
// such a fridge is 1.93 high in its plan and 2.04 in its walls.
RackPlan BoardsPlan(int boards, float cap = 0)
{
    constexpr float kFirst = 0.17f, kApart = 0.44f, kStrip = 0.05f;
    const glm::vec3 size(1.2f, kFirst + kApart * float(boards), 0.52f), capped(size.x, size.y + cap, size.z);
    const bool isLow = boards < 4;
    RackPlan plan{.size = size,
                  .walls = {Standing(isLow ? size : capped),
                            isLow ? SignOver(size, 0.03f - size.z / 2, 0.14f) : SignOver(capped, 0.2f, 0.24f)}};
    for (int i = 0; i < boards; ++i)
    {
        // Aim areas stack without gaps: one ends 0.39 above its board, where the next, 0.44
        // higher, starts 0.05 below its own. The lowest reaches the floor and the top one ends 1
        // cm above the rack.
        const float below = i == 0 ? kFirst : kStrip, above = i + 1 == boards ? kApart + kStandsOut : kApart - kStrip;
        plan.shelves.push_back({.position = {0, kFirst + kApart * float(i), 0.01f}, .width = 1.09f, .depth = 0.44f, .height = 0.38f,
                                .edge = {0, -0.012f, 0.26f}, .aim = {{-0.59f, -below, -0.22f}, {0.59f, above, 0.25f + kStandsOut}}});
    }
    return plan;
}

RackPlan CratesPlan(int rows, int columns)
{
    constexpr float kAcross = 0.69f, kBehind = 0.5f, kRise = 0.3f; // enough that the fruit in front doesn't hide a tag
    const float first = rows == 1 ? 0.76f : 0.58f;
    const glm::vec3 size(kAcross * float(columns) + 0.04f, rows == 1 ? 1.2f : 1.77f, kBehind * float(rows) + 0.04f);
    RackPlan plan{.size = size, .walls = {Standing({size.x, first - 0.1f, size.z}), BackOf(size)}};
    if (rows > 1) plan.walls.push_back({{-size.x / 2, 0, -size.z / 2}, {size.x / 2, first + kRise - 0.1f, 0}}); // the step behind
    // Row 0 is in front and column 0 at +x. For two by two, x is 0.345 and then -0.345, and z is
    // 0.26 in front and -0.24 behind.
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            plan.shelves.push_back({.position = {kAcross * (float(columns - 1) / 2 - float(column)), first + kRise * float(row),
                                                 kBehind * (float(rows - 1) / 2 - float(row)) + 0.01f},
                                    .lean = 16, .width = 0.61f, .depth = 0.45f, .height = 0.2f, .edge = {0, 0.05f, 0.247f},
                                    .aim = {{-kAcross / 2, -0.06f, -0.245f}, {kAcross / 2, 0.15f, 0.245f}},
                                    .body = Engine::Bounds{{-0.33f, -0.05f, -0.23f}, {0.33f, 0.1f, 0.23f}}});
    return plan;
}

RackPlan ChestPlan()
{
    constexpr glm::vec3 kSize{1.62f, 0.86f, 0.88f};
    constexpr float kFloor = 0.46f, kMiddle = 0.36f;
    RackPlan plan{.size = kSize, .walls = {Standing(kSize)}};
    for (const float x : {kMiddle, -kMiddle}) // it often stands free, so each half can be filled from any side
    {
        const glm::vec3 out = kSize / 2.0f + kStandsOut;
        // Aim is relative to the shelf, hence the `- x`. At x = 0.36 it runs from -0.36 to 0.46,
        // which is 0 to 0.82 in the plan; the other half mirrors it, so they meet in the middle.
        plan.shelves.push_back({.position = {x, kFloor, 0}, .width = 0.66f, .depth = 0.62f, .height = 0.42f,
                                .edge = {0, 0.485f, -0.41f}, // on the far rim, where the tag hides no goods
                                .aim = {{std::min(0.0f, std::copysign(out.x, x)) - x, -0.2f, -out.z},
                                        {std::max(0.0f, std::copysign(out.x, x)) - x, kSize.y - kFloor + kStandsOut, out.z}}});
    }
    return plan;
}

RackPlan DeliPlan(bool isLow)
{
    const glm::vec3 size(1.5f, isLow ? 1.1f : 1.5f, 0.84f);
    RackPlan plan{.size = size, .walls = {Standing({size.x, 0.58f, size.z}), BackOf(size)}};
    for (const float pane : {0.02f - size.x / 2, size.x / 2 - 0.02f})
        plan.walls.push_back({{pane - 0.02f, 0.58f, -size.z / 2}, {pane + 0.02f, 1.09f, size.z / 2}});
    if (!isLow)
    {
        plan.walls.push_back({{-size.x / 2, size.y - 0.08f, -0.42f}, {size.x / 2, size.y, 0.02f}});
        plan.walls.push_back(SignOver(size, -0.02f, 0.24f));
    }
    // Leaving out the lean, the body's bottom is at 0.54 in the plan for both steps: 0.64 - 0.1
    // and 0.9 - 0.36. The base ends at 0.58, so no slit is left between them.
    for (const glm::vec3& step : {glm::vec3(0, 0.64f, 0.21f), glm::vec3(0, 0.9f, -0.17f)})
        plan.shelves.push_back({.position = step, .lean = 8, .width = 1.36f, .depth = 0.37f, .height = 0.25f, .edge = {0, -0.01f, 0.215f},
                                .aim = {{-0.74f, -0.08f, -0.2f}, {0.74f, 0.15f, 0.21f}},
                                .body = Engine::Bounds{{-0.71f, 0.54f - step.y, -0.185f}, {0.71f, 0, 0.185f}}});
    return plan;
}

RackPlan StoragePlan(int bays)
{
    constexpr float kBay = 1.1f, kApart = 0.62f; // two bays fit the corner in which a new store has them
    const glm::vec3 size(kBay * float(bays), 2, 0.62f);
    const float out = size.z / 2 + kStandsOut; // it is open at the back as well
    RackPlan plan{.size = size, .walls = {Standing(size)}};
    // Shelves are listed bay by bay from +x, lowest first: shelf `i` of a bay has the index 3 *
    // bay + i. Aim areas are as high as the boards are apart, so they join up.
    for (int bay = 0; bay < bays; ++bay)
        for (int i = 0; i < 3; ++i)
            plan.shelves.push_back({.position = {kBay * (float(bays - 1) / 2 - float(bay)), 0.2f + kApart * float(i), 0}, .width = 0.98f,
                                    .depth = 0.6f, .height = 0.54f, .edge = {0, -0.03f, size.z / 2},
                                    .aim = {{-kBay / 2, -0.08f, -out}, {kBay / 2, kApart - 0.08f, out}}});
    return plan;
}
}

// The tables are filled on the first call and stay until the program ends, so callers may keep the
// reference. Index 0 is the tall plan, or the single bay for storage; a freezer has one plan
// whatever the variation.
const RackPlan& PlanOf(RackType type, VariationType variation)
{
    static const RackPlan kBoards[] = {BoardsPlan(4), BoardsPlan(3)}, kFridges[] = {BoardsPlan(4, 0.11f), BoardsPlan(3)},
                          kCrates[] = {CratesPlan(2, 2), CratesPlan(1, 3)}, kDelis[] = {DeliPlan(false), DeliPlan(true)},
                          kStorage[] = {StoragePlan(1), StoragePlan(2)}, kChest = ChestPlan();
    switch (type)
    {
    case RackType::VegetableRack: return kCrates[IsDisplay(variation)];
    case RackType::Freezer: return kChest;
    case RackType::Storage: return kStorage[variation == VariationType::Double];
    case RackType::Deli: return kDelis[IsDisplay(variation)];
    case RackType::Fridge: return kFridges[IsDisplay(variation)];
    case RackType::DryRack: break;
    }
    return kBoards[IsDisplay(variation)];
}

std::vector<RackSide> SidesOf(RackType type, VariationType variation)
{
    const glm::vec3 half = PlanOf(type, variation).size / 2.0f;
    const float out = half.x + half.z;
    // Storage counts as one side because its double plan already holds both bays.
    switch (type == RackType::Storage ? VariationType::Single : variation)
    {
    case VariationType::Double:
    case VariationType::DisplayDouble: return {{"Front", {0, 0, -half.z}, 0}, {"Back", {0, 0, half.z}, 180}};
    // With half sizes of 0.6 and 0.26, the L fills a square of ±0.86 and the two fronts meet at x
    // = z = 0.34.
    case VariationType::Corner: return {{"Left", {-half.z, 0, half.x}, 0}, {"Right", {half.x, 0, -half.z}, 90}};
    case VariationType::Round:
        // The backs enclose a core as wide as one side: with the same sizes, 0.86 - 0.26 leaves
        // ±0.6.
        return {{"Front", {0, 0, -out}, 0}, {"Right", {out, 0, 0}, -90}, {"Back", {0, 0, out}, 180}, {"Left", {-out, 0, 0}, 90}};
    case VariationType::Single:
    case VariationType::DisplaySingle: break;
    }
    return {{"Rack"}};
}

std::vector<glm::vec3> UnitPlaces(const ShelfRoom& shelf, StorageType storageType, float unitHeight)
{
    const glm::ivec3 grid = ShelfGrid(storageType);
    return PlacesIn({shelf.width, unitHeight * float(grid.y), shelf.depth}, grid);
}

Engine::Pose StoragePlace(const ShelfRoom& shelf, size_t index)
{
    // Box 0 stands at +x: on a width of 0.98 the two are at 0.245 and -0.245. An index of
    // `kBoxesOnShelf` or more would land beside the board.
    return {{shelf.width * (0.5f - (float(index) + 0.5f) / float(kBoxesOnShelf)), 0, 0}, Engine::FromEuler({0, 90, 0})};
}
}
