/*
 * Builds all racks from solids and tells where goods and price tags go on them. ShelvesOf is the
 * common source: the boards are drawn from it, BuildBody makes a "Shelf" object for each entry,
 * and UnitPlaces and PriceTagSolid reckon in the space of one such shelf. BuildRack puts one, two
 * or four single racks together, each with its own collider. Bodies are built with the front
 * towards +z, but BuildSingle turns them, so a finished rack looks to -z.
 */
#include "game/store_world/models/RackModel.h"
#include "game/store_world/models/Category.h"
#include "game/store_world/models/UnitGrid.h"

namespace Marrowby
{
namespace
{
struct Paints { Colour frame, board, back, edge, foot; };

// Only the default design depends on the type; the others paint each rack alike. Values stand in
// the order frame, board, back, edge, foot.
Paints PaintsOf(DesignType design, RackType type)
{
    switch (design)
    {
    case DesignType::Default:
        switch (type)
        {
        case RackType::Fridge:
        case RackType::Freezer: return {0xF4F8FA, 0xE8F4FA, 0xD4EEFB, 0x3F8FE0, 0x3A6EA5};
        case RackType::Storage: return {0xF2843A, 0xE7C08E, 0xE7C08E, 0xF2843A, 0x4A5568};
        case RackType::Deli: return {0xFDF6EA, 0xFFFFFF, 0xFFEFD2, 0xC0473B, 0x8C3A30};
        case RackType::VegetableRack: return {0xB87A45, 0xC98F55, 0xA86C3B, 0x7CC05A, 0x8A5A34};
        case RackType::DryRack: break;
        }
        return {0xD7A36B, 0xEBC592, 0xF3E4CC, 0xE8562A, 0x7A5436};
    case DesignType::Plastic: return {0xFFFFFF, 0xF2F6F8, 0xE4F1F5, Palette::kTeal, 0x2C7C78};
    case DesignType::Wood: return {0x9A6238, 0xB97C49, 0xE2BE93, 0x6E8F3C, 0x5E3B22};
    case DesignType::Steel: return {0xB9C4CE, 0xD8E0E6, 0xEEF2F5, 0x3657A7, 0x5B6673};
    case DesignType::Xmas: return {0x2E7D4F, 0xF6EFE2, 0xFBF4E8, 0xD9303B, 0x1F5737};
    case DesignType::CNY: return {0xC62F2B, 0xF9DDA0, 0xFFF0CC, 0xF2B134, 0x8C1F1C};
    case DesignType::Love25: return {0xF59AB5, 0xFFE3EA, 0xFFF3F6, 0xE0457B, 0xB8436B};
    }
    return {};
}

// Room between the sides: 1.2 - 0.09 - 0.02 = 1.09.
constexpr float kWidth = 1.2f, kDepth = 0.5f, kSide = 0.045f, kInner = kWidth - 2 * kSide - 0.02f;
// Both the drawn sides and ShelvesOf build on these. Goods stand at 0.17, 0.61, 1.05 and 1.49.
constexpr float kFirstBoard = 0.15f, kBetweenBoards = 0.44f;
constexpr int kBoards = 4;
constexpr float kAir = 0.004f; // below goods: what lies exactly on a board flickers
constexpr float kCrateWide = 0.66f, kCrateDeep = 0.46f;

/// Its name as a mark on something in its colour.
Picture NameSign(const Category& category, float width, bool withEmoji = true)
{
    // The ground is fully transparent, so the panel behind gives the colour. `width` is the sign's
    // width for a height of 1 and must fit the solid that it is put on, or the letters are
    // stretched.
    return Engine::Sign(category.name, withEmoji ? category.emoji : "", category.colour.WithAlpha(0), width);
}

/// A finished end or back: a painted panel with emblem and name, which looks along `yaw`. `at` is the middle of its lower edge.
void AddPoster(Solids& rack, const Category& category, const glm::vec3& at, float yaw, float width, float height)
{
    // The tightest of width, height and 0.8 sets the emblem. A back of 1.1 x 1.73 gets 0.8 and a
    // name 0.2 high; an end 0.44 wide gets 0.38. The middle is raised a little to leave room for
    // the name below.
    const float emblem = std::min({width * 0.86f, height * 0.66f, 0.8f}), name = emblem * 0.25f;
    const float middle = height * 0.5f + name * 0.6f;
    // Each layer lies 2 or 3 mm before the panel, or it would flicker with it. The name is a
    // quarter as high as wide, hence the 4 for its sign.
    Append(rack, {{.position = {0, height / 2, 0}, .size = {width, height, 0.012f}, .rounding = 0.004f, .colour = category.colour},
                  {.position = {0, 0.05f, 0.002f}, .size = {width, 0.1f, 0.012f}, .rounding = 0.003f, .colour = category.deep},
                  {.position = {0, height - 0.025f, 0.002f}, .size = {width, 0.05f, 0.012f}, .rounding = 0.003f, .colour = 0xFFF3DC},
                  {.position = {0, middle, 0.003f}, .size = {emblem, emblem, 0.012f}, .rounding = 0,
                   .colour = category.colour.WithAlpha(0), .picture = Engine::Emblem(category.emoji, 2)},
                  {.position = {0, middle - emblem * 0.5f - name * 0.62f, 0.003f}, .size = {emblem, name, 0.012f}, .rounding = 0,
                   .colour = category.colour.WithAlpha(0), .picture = NameSign(category, 4, false)}},
           at, yaw);
}

/// A board above the goods, read over people's heads. It belongs to the rack, because players move racks.
void AddHeader(Solids& rack, const Category& category, float width, float bottom, float z)
{
    constexpr float kHigh = 0.25f;
    // The sign is thicker than the board, so it shows on both faces. At 0.98 x 0.2 its proportion
    // is 4.9; a header narrower than 1.06 would need another number there.
    Append(rack, {{.position = {0, kHigh / 2, 0}, .size = {width, kHigh, 0.05f}, .rounding = 0.02f, .colour = category.colour},
                  {.position = {0, kHigh / 2, 0}, .size = {std::min(width - 0.08f, 0.98f), kHigh - 0.05f, 0.06f}, .rounding = 0,
                   .colour = category.colour.WithAlpha(0), .glow = 1.02f, .picture = NameSign(category, 4.9f)}},
           {0, bottom, z});
}

/// Boards above each other between two sides: dry goods and fridges.
void AddBoards(Solids& rack, const Paints& paints, bool cold)
{
    // 0.15 + 4 * 0.44 + 0.02 = 1.93, the height of the sides.
    const float high = kFirstBoard + kBoards * kBetweenBoards + 0.02f;
    rack.push_back({.position = {0, 0.06f, 0}, .size = {kWidth - 0.03f, 0.12f, kDepth - 0.03f}, .rounding = 0.02f, .colour = paints.foot});
    rack.push_back({.position = {0, high / 2, -kDepth / 2 + 0.025f}, .size = {kWidth - 0.03f, high - 0.01f, 0.04f}, .rounding = 0.01f,
                    .colour = paints.back, .glow = cold ? 0.97f : 0.0f});
    for (const float side : {-1.0f, 1.0f})
        rack.push_back({.position = {side * (kWidth - kSide) / 2, high / 2, 0.01f}, .size = {kSide, high, kDepth + 0.02f},
                        .rounding = 0.018f, .colour = paints.frame, .gloss = cold ? 0.4f : 0.1f});
    const Category category = CategoryOf(cold ? RackType::Fridge : RackType::DryRack);
    // Turned by 90 degrees to either side, the posters look outwards and stand 4 mm proud of the
    // rack's ends.
    for (const float side : {-1.0f, 1.0f})
        AddPoster(rack, category, {side * (kWidth / 2 - 0.002f), 0.13f, 0.01f}, side * 90, kDepth - 0.06f, high - 0.2f);
    AddPoster(rack, category, {0, 0.13f, -kDepth / 2 + 0.004f}, 180, kWidth - 0.1f, high - 0.2f);
    // A fridge carries a cooler box from 1.91 to 2.11, so its header starts on top of that. On a
    // dry rack it starts at 1.92, 1 cm down in the sides, so that no gap shows.
    AddHeader(rack, category, kWidth - 0.01f, cold ? high + 0.18f : high - 0.01f, cold ? 0.22f : 0.2f);
    if (cold)
    {
        rack.push_back({.position = {0, high + 0.08f, 0.02f}, .size = {kWidth, 0.2f, kDepth + 0.06f}, .rounding = 0.04f,
                        .colour = paints.edge, .gloss = 0.4f});
        rack.push_back({.position = {0, high - 0.03f, kDepth / 2 - 0.06f}, .size = {kInner, 0.025f, 0.06f}, .rounding = 0.01f,
                        .colour = 0xF4FCFF, .glow = 1.4f});
    }
    // Fridges have the same shelves as dry racks, so one list serves both.
    for (const ShelfRoom& shelf : ShelvesOf(RackType::DryRack))
    {
        // A shelf's position is where goods stand. The board hangs below it by half its thickness
        // and kAir, so its upper face ends 4 mm under them.
        rack.push_back({.position = shelf.position + glm::vec3(0, -0.017f - kAir, 0), .size = {kInner + 0.02f, 0.034f, kDepth - 0.02f},
                        .rounding = 0.008f, .colour = paints.board});
        // This edge rises 2.5 cm above the goods' level and hides the board's front.
        rack.push_back({.position = {0, shelf.position.y - 0.012f, kDepth / 2 + 0.008f}, .size = {kInner + 0.02f, 0.075f, 0.022f},
                        .rounding = 0.009f, .colour = paints.edge, .gloss = 0.3f});
    }
}

void AddCrates(Solids& rack, const Paints& paints)
{
    rack.push_back({.position = {0, 0.25f, 0.2f}, .size = {1.42f, 0.5f, 0.5f}, .rounding = 0.03f, .colour = paints.frame});
    rack.push_back({.position = {0, 0.36f, -0.24f}, .size = {1.42f, 0.72f, 0.44f}, .rounding = 0.03f, .colour = paints.frame});
    rack.push_back({.position = {0, 0.27f, 0.455f}, .size = {1.3f, 0.3f, 0.025f}, .rounding = 0.01f, .colour = paints.edge});
    const Category category = CategoryOf(RackType::VegetableRack);
    rack.push_back({.position = {0, 0.4f, -0.465f}, .size = {1.3f, 0.42f, 0.025f}, .rounding = 0.01f, .colour = category.colour,
                    .picture = NameSign(category, 3.1f)});
    for (const float side : {-1.0f, 1.0f}) // a sign above the crates, on two posts
        rack.push_back({.position = {side * 0.56f, 1, -0.44f}, .size = {0.05f, 1.5f, 0.04f}, .rounding = 0.015f, .colour = paints.board});
    AddHeader(rack, category, 1.24f, 1.52f, -0.41f);
    for (const ShelfRoom& shelf : ShelvesOf(RackType::VegetableRack))
    {
        const glm::quat lean = Engine::FromEuler({shelf.lean, 0, 0});
        // Offsets are turned along with the boards; if only the boards were turned, walls and
        // floor of a leaning crate would come apart.
        const auto board = [&](const glm::vec3& at, const glm::vec3& size) {
            rack.push_back({.position = shelf.position + lean * at, .size = size, .rotation = lean, .rounding = 0.008f,
                            .colour = paints.board, .gloss = 0.05f}); };
        board({0, -0.012f - kAir, 0}, {kCrateWide, 0.024f, kCrateDeep});
        for (const float side : {-1.0f, 1.0f})
        {
            board({0, 0.05f, side * (kCrateDeep / 2 - 0.01f)}, {kCrateWide, 0.12f, 0.022f});
            board({side * (kCrateWide / 2 - 0.011f), 0.055f, 0}, {0.022f, 0.13f, kCrateDeep});
        }
    }
}

void AddChest(Solids& rack, const Paints& paints)
{
    constexpr float kWide = 1.6f, kDeep = 0.86f, kHigh = 0.86f;
    rack.push_back({.position = {0, 0.06f, 0}, .size = {kWide - 0.08f, 0.12f, kDeep - 0.08f}, .rounding = 0.02f, .colour = paints.foot});
    for (const float side : {-1.0f, 1.0f})
    {
        rack.push_back({.position = {0, kHigh / 2 + 0.05f, side * (kDeep / 2 - 0.05f)}, .size = {kWide, kHigh - 0.1f, 0.1f},
                        .rounding = 0.04f, .colour = paints.frame, .gloss = 0.5f});
        rack.push_back({.position = {side * (kWide / 2 - 0.05f), kHigh / 2 + 0.05f, 0}, .size = {0.1f, kHigh - 0.1f, kDeep},
                        .rounding = 0.04f, .colour = paints.frame, .gloss = 0.5f});
        rack.push_back({.position = {0, kHigh - 0.02f, side * (kDeep / 2 - 0.045f)}, .size = {kWide + 0.03f, 0.06f, 0.12f},
                        .rounding = 0.025f, .colour = paints.edge, .gloss = 0.5f});
        rack.push_back({.position = {side * (kWide / 2 - 0.045f), kHigh - 0.02f, 0}, .size = {0.12f, 0.06f, kDeep}, .rounding = 0.025f,
                        .colour = paints.edge, .gloss = 0.5f});
    }
    // The floor's upper face is at 0.32, the height of the freezer's shelves in ShelvesOf; move
    // both together.
    rack.push_back({.position = {0, 0.3f, 0}, .size = {kWide - 0.2f, 0.04f, kDeep - 0.2f}, .rounding = 0, .colour = paints.back,
                    .glow = 0.95f});
    // The divider between the two shelves, which begin 3 cm to either side of the middle.
    rack.push_back({.position = {0, 0.55f, 0}, .size = {0.03f, 0.46f, kDeep - 0.2f}, .rounding = 0.01f, .colour = paints.board});
    const Category category = CategoryOf(RackType::Freezer);
    AppendToSides(rack, {kWide, kHigh, kDeep}, [&](float wide, bool isEnd) { // it often stands free: each side is a front
        // Ends and long sides share one sign: 0.7 / 0.19 = 3.68 and 1.16 / 0.32 = 3.63 are both
        // close to its proportion of 3.65.
        return Solids{Block({0, 0.44f, 0.002f}, {wide - 0.08f, 0.44f, 0.012f}, 0.004f, category.colour),
                      Block({0, 0.205f, 0.003f}, {wide - 0.08f, 0.05f, 0.012f}, 0.004f, 0xFFFFFF),
                      {.position = {0, 0.44f, 0.006f}, .size = {isEnd ? 0.7f : 1.16f, isEnd ? 0.19f : 0.32f, 0.012f}, .rounding = 0,
                       .colour = category.colour.WithAlpha(0), .picture = NameSign(category, 3.65f)}}; });
}

void AddStorage(Solids& rack, const Paints& paints)
{
    constexpr float kWide = 1.4f, kDeep = 0.62f, kHigh = 2;
    for (const float x : {-1.0f, 1.0f})
    {
        for (const float z : {-1.0f, 1.0f})
            rack.push_back({.position = {x * (kWide / 2 - 0.03f), kHigh / 2, z * (kDeep / 2 - 0.03f)}, .size = {0.06f, kHigh, 0.06f},
                            .rounding = 0.012f, .colour = paints.foot, .gloss = 0.3f});
    }
    for (const ShelfRoom& shelf : ShelvesOf(RackType::Storage))
    {
        rack.push_back({.position = shelf.position + glm::vec3(0, -0.02f - kAir, 0), .size = {kWide - 0.06f, 0.04f, kDeep - 0.04f},
                        .rounding = 0.01f, .colour = paints.board});
        // The beams at front and back reach 7.5 cm below the goods' level, which limits the height
        // of the shelf beneath.
        for (const float side : {-1.0f, 1.0f})
            rack.push_back({.position = shelf.position + glm::vec3(0, -0.03f, side * (kDeep / 2 - 0.015f)),
                            .size = {kWide - 0.08f, 0.09f, 0.03f}, .rounding = 0.01f, .colour = paints.edge, .gloss = 0.3f});
    }
}

void AddDeli(Solids& rack, const Paints& paints)
{
    constexpr float kWide = 1.5f;
    rack.push_back({.position = {0, 0.3f, 0}, .size = {kWide, 0.6f, 0.7f}, .rounding = 0.04f, .colour = paints.edge, .gloss = 0.3f});
    rack.push_back({.position = {0, 0.05f, 0.01f}, .size = {kWide + 0.02f, 0.1f, 0.72f}, .rounding = 0.02f, .colour = paints.foot});
    const Category category = CategoryOf(RackType::Deli);
    rack.push_back({.position = {0, 0.3f, 0.352f}, .size = {1.1f, 0.3f, 0.02f}, .rounding = 0, .colour = category.colour,
                    .picture = NameSign(category, 3.66f)});
    AddPoster(rack, category, {0, 0.62f, -0.347f}, 180, kWide - 0.06f, 0.72f);
    for (int i = 0; i < 3; ++i) // drawers on the server's side
    {
        // Gives -0.47, 0 and 0.47; with drawers 0.43 wide, 4 cm stay between them.
        const float x = (float(i) - 1) * 0.47f;
        rack.push_back({.position = {x, 0.34f, -0.352f}, .size = {0.43f, 0.42f, 0.02f}, .rounding = 0.008f, .colour = paints.back});
        rack.push_back({.position = {x, 0.46f, -0.37f}, .size = {0.16f, 0.03f, 0.03f}, .rounding = 0.012f, .colour = paints.foot});
    }
    AddHeader(rack, category, 1.2f, 1.38f, 0.08f);
    rack.push_back({.position = {0, 0.95f, -0.32f}, .size = {kWide, 0.8f, 0.05f}, .rounding = 0.015f, .colour = paints.back,
                    .glow = 0.97f});
    rack.push_back({.position = {0, 1.36f, -0.1f}, .size = {kWide, 0.06f, 0.5f}, .rounding = 0.025f, .colour = paints.frame});
    rack.push_back({.position = {0, 1.32f, 0.02f}, .size = {kWide - 0.2f, 0.025f, 0.06f}, .rounding = 0.01f, .colour = 0xFFF6DA,
                    .glow = 1.4f});
    for (const float side : {-1.0f, 1.0f})
        rack.push_back({.position = {side * (kWide / 2 - 0.02f), 0.97f, -0.04f}, .size = {0.04f, 0.78f, 0.58f}, .rounding = 0.02f,
                        .colour = paints.frame});
    for (const ShelfRoom& shelf : ShelvesOf(RackType::Deli))
        rack.push_back({.position = shelf.position + glm::vec3(0, -0.015f - kAir, 0),
                        .size = {shelf.width + 0.06f, 0.03f, shelf.depth + 0.04f}, .rotation = Engine::FromEuler({shelf.lean, 0, 0}),
                        .rounding = 0.01f, .colour = paints.board});
    // The pane leans back by 14 degrees, from z = 0.35 at its foot to 0.17 just under the roof, so
    // it closes the front without touching the shelves' goods line.
    rack.push_back({.position = {0, 0.97f, 0.26f}, .size = {kWide - 0.06f, 0.78f, 0.015f}, .rotation = Engine::FromEuler({-14, 0, 0}),
                    .rounding = 0, .colour = {0xDDF4FA, 0.18f}, .gloss = 1});
}

// Outer size for the collider, which BuildRack also uses to set racks side by side. Headers stick
// out above it: a fridge's ends at 2.36, its collider at 2.1.
glm::vec3 SizeOf(RackType type)
{
    switch (type)
    {
    case RackType::VegetableRack: return {1.42f, 1, 0.94f};
    case RackType::DryRack: return {kWidth, 1.95f, kDepth + 0.02f};
    case RackType::Fridge: return {kWidth, 2.1f, kDepth + 0.04f};
    case RackType::Freezer: return {1.62f, 0.88f, 0.88f};
    case RackType::Storage: return {1.4f, 2, 0.62f};
    case RackType::Deli: return {1.5f, 1.4f, 0.72f};
    }
    return {};
}

/// One rack with its front towards +z.
Engine::Tree BuildBody(RackType type, DesignType design)
{
    const Paints paints = PaintsOf(design, type);
    Solids solids;
    switch (type)
    {
    case RackType::VegetableRack: AddCrates(solids, paints); break;
    case RackType::DryRack: AddBoards(solids, paints, false); break;
    case RackType::Fridge: AddBoards(solids, paints, true); break;
    case RackType::Freezer: AddChest(solids, paints); break;
    case RackType::Storage: AddStorage(solids, paints); break;
    case RackType::Deli: AddDeli(solids, paints); break;
    }
    Engine::Tree body = Thing("Body", std::move(solids));
    // The objects come in the order of ShelvesOf, so the n-th "Shelf" belongs to the n-th entry.
    // They take over its lean too, so that places reckoned for a level shelf come out tilted when
    // put below them.
    for (const ShelfRoom& shelf : ShelvesOf(type))
    {
        Engine::Object* place = body->AddChild("Shelf");
        place->SetLayer(Engine::kLayerShelf);
        place->SetLocalPosition(shelf.position);
        place->SetLocalEuler({shelf.lean, 0, 0});
    }
    return body;
}

Engine::Tree BuildSingle(std::string name, RackType type, DesignType design)
{
    auto rack = std::make_unique<Engine::Object>(std::move(name));
    MakeSolid(*rack, Engine::kLayerPlaced, SizeOf(type));
    // The half turn brings the front from +z to -z. The collider sits on the outer object and is
    // centred, so the turn doesn't matter to it.
    Place(*rack, BuildBody(type, design), {}, 180);
    return rack;
}
}

std::vector<ShelfRoom> ShelvesOf(RackType type)
{
    std::vector<ShelfRoom> shelves;
    switch (type)
    {
    case RackType::VegetableRack:
        // The front row comes first: height 0.6 at z = 0.24, then 0.82 at z = -0.23, each from -x
        // to +x. Crates 0.66 wide at 0.345 from the middle leave 3 cm between them. The room is 5
        // cm less than the crate, which keeps goods off its walls.
        for (int row = 0; row < 2; ++row)
            for (const float x : {-0.345f, 0.345f})
                shelves.push_back({.position = {x, 0.6f + 0.22f * float(row), 0.24f - 0.47f * float(row)}, .lean = 16,
                                   .width = kCrateWide - 0.05f, .depth = kCrateDeep - 0.05f});
        break;
    case RackType::DryRack:
    case RackType::Fridge:
        // Boards are 0.44 apart, but the edge of the next one hangs down 5 cm, which leaves 0.39;
        // a height of 0.38 keeps goods below it.
        for (int i = 0; i < kBoards; ++i)
            shelves.push_back({.position = {0, kFirstBoard + 0.02f + kBetweenBoards * float(i), 0.01f}, .width = kInner,
                               .depth = kDepth - 0.06f, .height = kBetweenBoards - 0.06f});
        break;
    case RackType::Freezer:
        for (const float x : {-0.36f, 0.36f})
            shelves.push_back({.position = {x, 0.32f, 0}, .width = 0.66f, .depth = 0.62f, .height = 0.5f});
        break;
    case RackType::Storage:
        // Heights are 0.2, 0.82 and 1.44. The beam above leaves 0.62 - 0.075 = 0.545, so boxes may
        // be 0.54 high.
        for (int i = 0; i < 3; ++i) shelves.push_back({.position = {0, 0.2f + 0.62f * float(i), 0}, .width = 1.26f, .depth = 0.56f,
                                                       .height = 0.54f});
        break;
    case RackType::Deli:
        shelves.push_back({.position = {0, 0.66f, 0}, .lean = 8, .width = 1.36f, .depth = 0.46f, .height = 0.25f});
        shelves.push_back({.position = {0, 1, -0.1f}, .lean = 8, .width = 1.36f, .depth = 0.34f, .height = 0.25f});
        break;
    }
    return shelves;
}

std::vector<glm::vec3> UnitPlaces(const ShelfRoom& shelf, StorageType storageType)
{
    // The grid takes x, y, z, thus width, height, depth. The places are in the shelf's own space,
    // without its position or lean.
    return PlacesIn({shelf.width, shelf.height, shelf.depth}, ShelfGrid(storageType));
}

Engine::Tree BuildRack(RackType type, VariationType variation, DesignType design)
{
    const glm::vec3 size = SizeOf(type);
    // The common parent is empty and has no collider; the parts bring theirs.
    const auto whole = [&] { return std::make_unique<Engine::Object>("Rack"); };
    const auto part = [&](Engine::Tree& rack, const char* name, const glm::vec3& at,
                          float yaw) { Place(*rack, BuildSingle(name, type, design), at, yaw); };
    switch (variation)
    {
    case VariationType::Single:
    case VariationType::DisplaySingle: return BuildSingle("Rack", type, design);
    case VariationType::Double:
    case VariationType::DisplayDouble:
    {
        Engine::Tree rack = whole();
        // Each rack stands with its back to the middle. For a dry rack this is 0.52 / 2 - 0.012 =
        // 0.248; the 12 mm make up for the room that the size leaves behind the sides.
        const float apart = size.z / 2 - 0.012f; // their sides touch
        part(rack, "Front", {0, 0, -apart}, 0);
        part(rack, "Back", {0, 0, apart}, 180);
        if (type == RackType::DryRack || type == RackType::Fridge) // one panel over both ends, not two doors of a wardrobe
        {
            Solids ends;
            // These panels lie 6 mm further out than the posters of the single racks and so cover
            // them. For two dry racks they are 2 * 0.52 - 0.12 = 0.92 wide.
            for (const float side : {-1.0f, 1.0f})
                AddPoster(ends, CategoryOf(type), {side * (size.x / 2 + 0.004f), 0.13f, 0}, side * 90, size.z * 2 - 0.12f, 1.73f);
            // "Front" stands at -apart without a turn, so +apart in its space is the middle of the
            // pair. It has to be placed before it can be found here.
            Place(*rack->FindChild("Front"), Thing("Ends", std::move(ends)), {0, 0, apart}); // a child for each side, no more
        }
        return rack;
    }
    case VariationType::Corner:
    {
        Engine::Tree rack = whole();
        part(rack, "Left", {-size.x / 2, 0, 0}, 0);
        // Turned by 90 degrees, this one looks to -x, while the left one looks to -z. For dry
        // racks it stands at {0.26, 0, -0.86}, so the fronts meet at x = 0, z = -0.26 and form an
        // inner corner.
        part(rack, "Right", {size.z / 2, 0, -size.x / 2 - size.z / 2}, 90);
        return rack;
    }
    case VariationType::Round:
    {
        Engine::Tree rack = whole();
        // Half a width plus half a depth, 0.86 for dry racks: the backs then enclose a square as
        // wide as one rack, neighbours touch only at its corners, and all four look outwards.
        const float out = (size.x + size.z) / 2;
        part(rack, "Front", {0, 0, -out}, 0);
        part(rack, "Right", {out, 0, 0}, -90);
        part(rack, "Back", {0, 0, out}, 180);
        part(rack, "Left", {-out, 0, 0}, 90);
        return rack;
    }
    }
    return nullptr;
}

Solid PriceTagSolid(const ShelfRoom& shelf, std::string price, std::string emoji, Colour ink)
{
    constexpr glm::vec3 kSize{0.34f, 0.15f, 0.012f}; // 6 m away still 15 pixels high on a screen of 720
    // Crates lean by 16 degrees and the deli's boards by 8, so 10 tells them apart.
    const bool isCrate = shelf.lean > 10;            // the tag is on its front; below a board's edge the next crate would hide it
    // The place is in the shelf's space. Both distances bring the tag just before what is drawn
    // there: a crate's front ends 0.026 beyond the shelf's depth, a dry rack's edge 0.039, and the
    // tag's back starts at 0.030 and 0.052.
    return {.position = {0, isCrate ? 0.055f : -0.035f, shelf.depth / 2 + (isCrate ? 0.036f : 0.058f)}, .size = kSize, .rounding = 0.004f,
            .colour = 0xFFFFFF, .gloss = 0, .glow = 1.08f, .picture = Engine::PriceTag(std::move(price), ink, std::move(emoji))};
}
}
