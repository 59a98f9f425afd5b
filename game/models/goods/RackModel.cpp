/*
 * Builds racks with their colliders, and also price tags, storage labels and rolls of film. A rack
 * starts from its plan, finish and category, which are bundled into one look; one side is modelled
 * from it with its front towards +z, and that list is copied to each place the variation asks for.
 * Trim that spans several sides, such as posters, corner pillars and a round core, is added
 * afterwards in the space of the whole. Colliders come last, on an object per side. The heights in
 * ClosedOf repeat measures of the side builders, so both have to change together.
 */
#include "game/models/goods/RackModel.h"
#include "engine/text/Texts.h"
#include "game/models/goods/Category.h"

namespace Marrowby
{
namespace
{
/// What a rack is made of.
struct Finish
{
    // FinishOf fills these by position, so their order matters. Values left out at the end keep
    // their defaults: little gloss, no joints, no ornament.
    Colour frame, board, back, edge, foot;
    float gloss = 0.1f;
    int columns = 0, rows = 0;      // of the joints in its back wall: planks, wire
    const char* ornament = nullptr; // of a season
};

// A chosen design wins over the type: a wooden freezer has the same colours as a wooden dry rack.
// Only the default design goes on to the second switch, and there the dry rack falls through to
// the last line.
Finish FinishOf(DesignType design, RackType type)
{
    switch (design)
    {
    case DesignType::Default: break;
    case DesignType::Plastic: return {0xFFFFFF, 0x7FD6CF, 0xE4F6F5, Palette::kTeal, 0x2C7C78, 0.7f};
    case DesignType::Wood: return {0x8A5430, 0xA96C3C, 0xC9935C, 0x74462A, 0x5E3B22, 0.05f, 7, 1};
    case DesignType::Steel: return {0xA9B6C2, 0xC9D3DB, 0xE6ECF1, 0x5F6F80, 0x46505C, 0.9f, 12, 18};
    case DesignType::Xmas: return {0x2E7D4F, 0xF6EFE2, 0xFBF4E8, 0xD9303B, 0x1F5737, 0.4f, 0, 0, "🎄"};
    case DesignType::CNY: return {0xC62F2B, 0xF9DDA0, 0xFFF0CC, 0xF2B134, 0x8C1F1C, 0.4f, 0, 0, "🏮"};
    case DesignType::Love25: return {0xF59AB5, 0xFFE3EA, 0xFFF3F6, 0xE0457B, 0xB8436B, 0.4f, 0, 0, "💖"};
    }
    switch (type)
    {
    case RackType::Fridge: return {0xF4F8FA, 0xE8F4FA, 0xD4EEFB, 0x3F8FE0, 0x3A6EA5, 0.4f};
    case RackType::Freezer: return {0xF4F8FA, 0xE8F4FA, 0xD4EEFB, 0x6C50BE, 0x4B3590, 0.5f};
    case RackType::Storage: return {0xF2843A, 0xE7C08E, 0xE7C08E, 0xF2843A, 0x4A5568, 0.3f};
    case RackType::Deli: return {0xFDF6EA, 0xFFFFFF, 0xFFEFD2, 0xA02A4C, 0x74203A, 0.3f};
    case RackType::VegetableRack: return {0xC98F55, 0xE0B078, 0xA86C3B, 0x5DB548, 0x8A5A34};
    case RackType::DryRack: break;
    }
    return {0xD7A36B, 0xEBC592, 0xF3E4CC, 0xE8562A, 0x7A5436};
}

/// All that decides how a rack looks.
struct RackLook
{
    // A reference, not a copy. BuildRack fills this struct with braces, which keeps a plan
    // returned by value alive as long as the look; a constructor or a look made with new would
    // leave it dangling.
    const RackPlan& plan;
    Finish finish;
    Category category;
    // Low is a display variation. Cold means the fridge alone: only AddBoards asks for it, and the
    // freezer is built by AddChest.
    bool isLow, isCold;
};

constexpr float kAir = 0.004f; // below goods: what lies exactly on a board flickers
constexpr float kHeaderHigh = 0.25f;

/// Its name as a mark on something of the same colour.
Solid NameMark(const Category& category, const glm::vec3& position, const glm::vec2& size, bool withEmoji = true)
{
    // With alpha 0 only the letters show and the panel behind fills the space between them.
    const Colour ground = category.colour.WithAlpha(0);
    // Rounds the ratio to the nearest half. The chest's signs of 0.7 by 0.2 and 1.05 by 0.3 both
    // come to 3.5 and can share a picture, and tiny differences in the division vanish. A ratio
    // below 0.25 would become 0.
    const float width = std::round(size.x / size.y * 2) / 2; // so that few pictures serve all racks
    return {.position = position, .size = {size, 0.012f}, .rounding = 0, .colour = ground, .glow = 1.02f,
            .picture = Engine::Sign(Engine::LiveTerm(category.term), withEmoji ? category.emoji : "", ground, width)};
}

/// A finished end or back: a painted panel with emblem and name that faces `yaw`. `at` is the middle of its lower edge.
void AddPoster(Solids& rack, const Category& category, const glm::vec3& at, float yaw, float width, float height)
{
    // The emblem takes the tightest of three limits. On a panel 0.6 wide and 1.8 high these are
    // 0.516, 1.008 and 0.8, so it is 0.516 wide, with its middle at 1.01 and the name, a quarter
    // as high, centred at about 0.68 below it.
    const float emblem = std::min({width * 0.86f, height * 0.56f, 0.8f}), name = emblem * 0.25f;
    const float middle = height * 0.52f + name * 0.6f, stripe = std::min(height * 0.1f, 0.1f);
    // Each layer has its face a little before the last, at 0.006 for the panel, 0.008 for the
    // stripes and 0.009 for emblem and name, because faces at one depth would flicker.
    Append(rack, {Block({0, height / 2, 0}, {width - 0.002f, height - 0.002f, 0.012f}, 0.004f, category.colour), // just within its stripes
                  Block({0, stripe / 2, 0.002f}, {width, stripe, 0.012f}, 0.003f, category.deep),
                  Block({0, height - stripe / 4, 0.002f}, {width, stripe / 2, 0.012f}, 0.003f, 0xFFF3DC),
                  {.position = {0, middle, 0.003f}, .size = {emblem, emblem, 0.012f}, .rounding = 0,
                   .colour = category.colour.WithAlpha(0), .picture = Engine::Emblem(category.emoji)},
                  NameMark(category, {0, middle - emblem * 0.5f - name * 0.62f, 0.003f}, {emblem, name}, false)},
           at, yaw);
}

/// A board above the goods, read over people's heads. It belongs to the rack, because players move racks.
void AddHeader(Solids& rack, const Category& category, float width, float bottom, float z, float high = kHeaderHigh)
{
    // `bottom` is the lower edge. The sign is five times as wide as its letters are high, whatever
    // the width of the board: 0.25 high gives letters of 0.2 and a sign 1.0 wide, so the board
    // must be at least that wide.
    const float y = bottom + high / 2, letters = high * 0.8f;
    rack.push_back(Block({0, y, z}, {width, high, 0.05f}, 0.02f, category.colour));
    rack.push_back(NameMark(category, {0, y, z + 0.024f}, {letters * 5, letters}));
}

/// A strip along the front of a shelf, for its tag.
void AddEdge(Solids& rack, const RackLook& look, const ShelfRoom& shelf, float width)
{
    // Built in the shelf's own space and then leaned with it. Moving it back by half its thickness
    // puts its front face exactly at shelf.edge.
    Append(rack, {Block(shelf.edge - glm::vec3(0, 0, 0.011f), {width, 0.075f, 0.022f}, 0.009f, look.finish.edge, 0.3f)}, shelf.position,
           Engine::FromEuler({shelf.lean, 0, 0}));
}

/// A season's rack wears a garland, and its sign stands between two ornaments.
void AddOrnaments(Solids& rack, const RackLook& look)
{
    const glm::vec3 size = look.plan.size;
    // Needs an ornament, which AddBoards checks before the call.
    const Picture ornament = Engine::Emblem(look.finish.ornament);
    constexpr int kBalls = 11;
    for (int i = 0; i < kBalls; ++i)
    {
        // Dividing by one less than the count puts the last ball at the far end. The absolute sine
        // over a full turn makes two arcs: balls 0, 5 and 10 hang highest, and those between sag
        // by up to 0.057.
        const float along = float(i) / (kBalls - 1), sag = std::abs(std::sin(along * kFullTurn)) * 0.06f;
        rack.push_back(Glowing(Ball({(along - 0.5f) * (size.x - 0.08f), size.y - 0.02f - sag, size.z / 2 + 0.02f}, glm::vec3(0.06f),
                                    i % 2 == 0 ? look.finish.edge : Colour(0xFFE9A0)), 1.15f));
    }
    for (const float side : {-1.0f, 1.0f})
        rack.push_back(
            Glowing(Sticker({side * (size.x / 2 - 0.12f), size.y + kHeaderHigh - 0.04f, 0.235f}, {0.26f, 0.26f}, ornament), 1.05f));
}

/// Boards above each other between two sides: dry goods and fridges.
void AddBoards(Solids& rack, const RackLook& look)
{
    constexpr float kSide = 0.045f;
    const glm::vec3 size = look.plan.size;
    const Finish& finish = look.finish;
    const float inner = size.x - 2 * kSide;
    rack.push_back(Block({0, 0.06f, 0}, {size.x - 0.03f, 0.12f, size.z - 0.05f}, 0.02f, finish.foot));
    Solid back = Block({0, size.y / 2, 0.026f - size.z / 2}, {size.x - 0.03f, size.y - 0.01f, 0.04f}, 0.01f, finish.back);
    // Only wood and steel have joints; they are painted on, not modelled.
    if (finish.columns > 0)
        back.picture = Picture({.ground = finish.back,
                                .marks = {Picture::Tiles{.columns = finish.columns, .rows = finish.rows, .joint = finish.frame}}});
    rack.push_back(Glowing(back, look.isCold ? 0.97f : 0.9f)); // otherwise goods would stand in a cave when it faces away from the sun
    for (const float side : {-1.0f, 1.0f})
        rack.push_back(Block({side * (size.x - kSide) / 2, size.y / 2, 0}, {kSide, size.y, size.z}, 0.018f, finish.frame, finish.gloss));
    for (const ShelfRoom& shelf : look.plan.shelves)
    {
        // The middle lies half a thickness plus kAir below the shelf, so the upper face ends just
        // under the goods.
        rack.push_back(Block(shelf.position - glm::vec3(0, 0.017f + kAir, 0), {inner, 0.034f, size.z - 0.04f}, 0.008f, finish.board));
        AddEdge(rack, look, shelf, inner);
    }
    if (look.isLow) // open to the top, where its name stands at the back
    {
        AddHeader(rack, look.category, size.x - 0.01f, size.y - 0.02f, 0.03f - size.z / 2, 0.16f);
        if (look.isCold)
            rack.push_back(Glowing(Block({0, size.y - 0.04f, 0.07f - size.z / 2}, {inner, 0.025f, 0.05f}, 0.01f, 0xF4FCFF), 1.4f));
        // Leaves before roof and garland, so a low rack shows its season by colours alone.
        return;
    }
    // A cold rack gets a roof that rises 0.11 above its height, so its header starts at 0.1 to
    // stand in that roof. Without a roof it starts 0.01 inside the sides.
    AddHeader(rack, look.category, size.x - 0.01f, size.y + (look.isCold ? 0.1f : -0.01f), 0.2f);
    if (look.isCold)
    {
        rack.push_back(Block({0, size.y + 0.04f, 0.01f}, {size.x, 0.14f, size.z + 0.02f}, 0.04f, finish.edge, finish.gloss));
        rack.push_back(Glowing(Block({0, size.y - 0.04f, size.z / 2 - 0.07f}, {inner, 0.025f, 0.06f}, 0.01f, 0xF4FCFF), 1.4f));
    }
    if (finish.ornament) AddOrnaments(rack, look);
}

// A table with a higher step behind it, and a leaning crate on each shelf. Reads the table's
// height from the first shelf and the step's from the last, so the plan must hold at least one
// shelf, with the low front ones first.
void AddCrates(Solids& rack, const RackLook& look)
{
    constexpr float kWide = 0.66f, kDeep = 0.49f;
    const glm::vec3 size = look.plan.size;
    const Finish& finish = look.finish;
    const ShelfRoom &first = look.plan.shelves.front(), &last = look.plan.shelves.back();
    const float table = first.position.y - 0.09f, step = last.position.y - 0.09f, backZ = 0.03f - size.z / 2;
    rack.push_back(Block({0, table / 2, 0}, {size.x, table, size.z}, 0.03f, finish.frame, finish.gloss));
    // With a single level there is no step. It is 0.002 smaller than the table all round, so that
    // their outer faces don't coincide.
    if (step > table)
        rack.push_back(Block({0, step / 2, -size.z / 4}, {size.x - 0.004f, step, size.z / 2 - 0.004f}, 0.03f, finish.frame, finish.gloss));
    rack.push_back(Block({0, table * 0.48f, size.z / 2}, {size.x - 0.12f, table * 0.6f, 0.025f}, 0.01f, finish.edge, finish.gloss));
    for (const float side : {-1.0f, 1.0f})
        rack.push_back(Block({side * 0.56f, size.y / 2, backZ}, {0.05f, size.y - 0.02f, 0.04f}, 0.015f, finish.foot));
    const float sign = look.isLow ? 0.18f : kHeaderHigh;
    AddHeader(rack, look.category, 1.3f, size.y - sign, backZ, sign);
    // The sign stands free above the goods, so it is read from behind as well. 4 by 0.8 times its
    // height is the size AddHeader gives the front, hence the same picture.
    rack.push_back(Turned(NameMark(look.category, {0, size.y - sign / 2, backZ - 0.024f}, glm::vec2(4, 0.8f) * sign), {0, 180, 0}));
    for (const ShelfRoom& shelf : look.plan.shelves)
    {
        const auto board = [&](const glm::vec3& at, const glm::vec3& extent) {
            return Block(at, extent, 0.008f, finish.board, finish.gloss); };
        // All parts of a crate are placed level around the shelf's origin, and Append leans them
        // together, so the joints hold at any angle.
        Solids crate{board({0, -0.012f - kAir, 0}, {kWide, 0.024f, kDeep})};
        for (const float side : {-1.0f, 1.0f})
        {
            crate.push_back(board({0, 0.035f, side * (kDeep / 2 - 0.01f)}, {kWide, 0.11f, 0.022f}));
            crate.push_back(board({side * (kWide / 2 - 0.011f), 0.04f, 0}, {0.022f, 0.12f, kDeep}));
        }
        crate.push_back(Block({0, -0.08f, 0.03f - kDeep / 2}, {kWide - 0.06f, 0.13f, 0.04f}, 0.008f, finish.foot)); // props it up
        Append(rack, crate, shelf.position, Engine::FromEuler({shelf.lean, 0, 0}));
    }
}

// One open chest with a divider in the middle. Only the first shelf counts: it sets the floor for
// both halves.
void AddChest(Solids& rack, const RackLook& look)
{
    constexpr float kWall = 0.1f;
    // Slightly smaller than the plan, because the rim below reaches 0.01 beyond the face of each
    // wall.
    const glm::vec3 size = look.plan.size - glm::vec3(0.02f, 0, 0.02f);
    const Finish& finish = look.finish;
    const float floor = look.plan.shelves[0].position.y - kAir;
    rack.push_back(Block({0, 0.06f, 0}, {size.x - 0.08f, 0.12f, size.z - 0.08f}, 0.02f, finish.foot));
    rack.push_back(Glowing(Block({0, floor - 0.02f, 0}, {size.x - kWall, 0.04f, size.z - kWall}, 0, finish.back), 0.95f));
    rack.push_back(Block({0, floor + 0.15f, 0}, {0.03f, 0.3f, size.z - kWall}, 0.01f, finish.board));
    AppendToSides(rack, size, [&](float wide, bool isEnd) { // it often stands free: each side is a front, with glass above the goods' floor
        const float pane = size.y - floor - 0.06f;
        // In this space z = 0 is the wall's outer face. With a height of 0.9 and a floor at 0.5
        // the wall ends at 0.54, the glass spans 0.52 to 0.86 and the rim starts at 0.84, so the
        // glass is held at both edges. Each side brings a post for one of its ends only; the next
        // side closes the other corner.
        return Solids{Block({0, floor / 2 + 0.06f, -kWall / 2}, {wide, floor - 0.04f, kWall}, 0.03f, finish.frame, finish.gloss),
                      Block({0, size.y - 0.03f, 0.015f - kWall / 2}, {wide + 0.03f, 0.06f, 0.09f}, 0.025f, finish.edge, finish.gloss),
                      Block({0, floor + pane / 2 + 0.02f, -0.02f}, {wide - 0.08f, pane, 0.01f}, 0, {0xDDF4FA, 0.2f}, 1),
                      Block({wide / 2 - 0.035f, floor + pane / 2 + 0.02f, -0.035f}, {0.07f, pane + 0.04f, 0.07f}, 0.02f, finish.frame),
                      Block({0, 0.3f, 0.002f}, {wide - 0.08f, 0.32f, 0.012f}, 0.004f, look.category.colour),
                      NameMark(look.category, {0, 0.3f, 0.006f}, isEnd ? glm::vec2(0.7f, 0.2f) : glm::vec2(1.05f, 0.3f))}; });
}

// Each shelf brings a board with a beam at front and back, as goods are reached from both. The
// first shelf must lie on the lowest level.
void AddStorage(Solids& rack, const RackLook& look)
{
    const glm::vec3 size = look.plan.size;
    for (const ShelfRoom& shelf : look.plan.shelves)
    {
        const float wide = shelf.width + 0.06f;
        rack.push_back(Block(shelf.position - glm::vec3(0, 0.02f + kAir, 0), {wide, 0.04f, size.z - 0.04f}, 0.01f, look.finish.board));
        for (const float z : {-1.0f, 1.0f})
        {
            rack.push_back(Block(shelf.position + glm::vec3(0, shelf.edge.y, z * (size.z / 2 - 0.015f)), {wide, 0.09f, 0.03f}, 0.01f,
                                 look.finish.edge, look.finish.gloss));
            // Posts run the full height, so only shelves on the lowest level add them; a higher
            // one would double the posts of its bay. Shelves of that level need exactly equal
            // heights, or a bay loses its posts.
            if (shelf.position.y > look.plan.shelves[0].position.y) continue;
            for (const float x : {-1.0f, 1.0f}) // each bay has posts of its own
                rack.push_back(Block({shelf.position.x + x * wide / 2, size.y / 2, z * (size.z / 2 - 0.026f)}, {0.06f, size.y, 0.06f}, 0.012f,
                                     look.finish.foot, look.finish.gloss));
        }
    }
    // ClosedOf gives 0 for storage, so these are its only posters. They hang from 1.05 to 1.95 and
    // face outwards.
    for (const float x : {-1.0f, 1.0f})
        AddPoster(rack, look.category, {x * (size.x / 2 - 0.02f), 1.05f, 0}, x * 90, size.z - 0.1f, 0.9f);
}

// A closed counter 0.58 high that carries stepped trays between two panes of glass.
void AddDeli(Solids& rack, const RackLook& look)
{
    const glm::vec3 size = look.plan.size;
    const Finish& finish = look.finish;
    const float backZ = 0.03f - size.z / 2;
    rack.push_back(Block({0, 0.29f, 0}, {size.x - 0.01f, 0.58f, size.z - 0.02f}, 0.04f, finish.frame, finish.gloss));
    rack.push_back(Block({0, 0.05f, 0}, {size.x, 0.1f, size.z}, 0.02f, finish.foot));
    rack.push_back(Block({0, 0.3f, size.z / 2 - 0.008f}, {size.x - 0.12f, 0.32f, 0.012f}, 0.004f, look.category.colour));
    rack.push_back(NameMark(look.category, {0, 0.3f, size.z / 2 - 0.004f}, {1.05f, 0.3f}));
    const float wallBottom = 0.09f, wallTop = look.isLow ? size.y : size.y - 0.03f; // reaches through neither foot nor roof
    rack.push_back(Glowing(Block({0, (wallBottom + wallTop) / 2, backZ}, {size.x - 0.02f, wallTop - wallBottom, 0.05f}, 0.015f, finish.back),
                           0.97f));
    for (const ShelfRoom& shelf : look.plan.shelves)
    {
        // The body of a step hangs 0.03 below its shelf and ends at 0.53, within the counter, so
        // that no gap opens when it leans. A shelf at 0.86 gets a body 0.3 high. Shelves must lie
        // above 0.56, or the height turns negative.
        const float rise = shelf.position.y - 0.56f;
        Solids step{Block({0, -0.015f - kAir, 0}, {shelf.width + 0.06f, 0.03f, shelf.depth + 0.04f}, 0.01f, finish.board),
                    Block({0, -0.03f - rise / 2, -0.01f}, {shelf.width + 0.04f, rise, shelf.depth}, 0.01f, finish.back)};
        Append(rack, step, shelf.position, Engine::FromEuler({shelf.lean, 0, 0}));
        AddEdge(rack, look, shelf, shelf.width + 0.06f);
    }
    for (const float side : {-1.0f, 1.0f})
        rack.push_back(Block({side * (size.x / 2 - 0.02f), 0.83f, 0}, {0.015f, 0.52f, size.z - 0.06f}, 0, {0xDDF4FA, 0.3f}, 1));
    // Without roof and header the name on the counter's front remains.
    if (look.isLow) return;
    rack.push_back(Block({0, size.y - 0.03f, -0.2f}, {size.x, 0.06f, 0.44f}, 0.025f, finish.edge, finish.gloss));
    rack.push_back(Glowing(Block({0, size.y - 0.07f, -0.06f}, {size.x - 0.2f, 0.025f, 0.06f}, 0.01f, 0xFFF6DA), 1.4f));
    AddHeader(rack, look.category, 1.3f, size.y - 0.01f, -0.02f);
}

// Models one side around its own origin, with the front towards +z. BuildRack turns it into place,
// so nothing here may depend on the variation beyond what the look holds.
Solids SideSolids(RackType type, const RackLook& look)
{
    Solids side;
    switch (type)
    {
    case RackType::VegetableRack: AddCrates(side, look); break;
    case RackType::DryRack:
    case RackType::Fridge: AddBoards(side, look); break;
    case RackType::Freezer: AddChest(side, look); break;
    case RackType::Storage: AddStorage(side, look); break;
    case RackType::Deli: AddDeli(side, look); break;
    }
    return side;
}

/// How high a rack's ends and back are closed; 0 if the rack finishes them itself.
struct Closed { float ends, back; };

Closed ClosedOf(RackType type, const RackPlan& plan)
{
    switch (type)
    {
    // The same 0.09 below first and last shelf as table and step in AddCrates.
    case RackType::VegetableRack: return {plan.shelves.front().position.y - 0.09f, plan.shelves.back().position.y - 0.09f};
    // The ends close only up to the top of the counter, as glass stands above it; the back wall is
    // full height.
    case RackType::Deli: return {0.58f, plan.size.y};
    case RackType::DryRack:
    case RackType::Fridge: return {plan.size.y, plan.size.y};
    case RackType::Freezer:
    case RackType::Storage: break;
    }
    return {0, 0};
}

/// A poster that covers a closed face of that size, except for a frame. `at` lies on the floor.
void Cover(Solids& rack, const RackLook& look, const glm::vec3& at, float yaw, float width, float height)
{
    // A tall poster starts above the rack's foot, which is 0.12 high. Height 2 gives a panel of
    // 1.82, height 0.58 one of 0.47, and 0 gives none.
    const float foot = height > 1 ? 0.13f : 0.06f;
    if (height > 0) AddPoster(rack, look.category, at + glm::vec3(0, foot, 0), yaw, width - 0.08f, height - foot - 0.05f);
}

constexpr float kTubHeight = 1, kGreens = 0.2f; // metres: a lower pillar is a tub, with greens this high growing out of it

/// Fills the corner between two sides that stand at right angles.
void AddPillar(Solids& rack, const RackLook& look, const glm::vec3& at, float height)
{
    // As thick as a side is deep, so it fills the square left open between two sides.
    const float wide = look.plan.size.z;
    rack.push_back(Part(Shape::Cylinder, at + glm::vec3(0, height / 2, 0), {wide, height, wide}, look.category.colour, 0.3f));
    for (const float y : {0.06f, height - 0.02f})
        rack.push_back(Part(Shape::Cylinder, at + glm::vec3(0, y, 0), {wide + 0.03f, 0.12f, wide + 0.03f}, look.finish.frame));
    // Balls turn by a fixed angle while their distance grows with the root of their number, which
    // spreads them evenly. The outer ones sit lower, from 0.12 down to 0.04 above the tub, for a
    // domed top.
    for (int i = 0; height < kTubHeight && i < 9; ++i) // a low one is a tub of greens
        rack.push_back(Ball(at + Around(kGoldenTurn * float(i), wide * 0.11f * std::sqrt(float(i)), height + 0.12f - 0.01f * float(i)),
                            glm::vec3(0.3f), Mix(Colour(0x4E9F3A), Colour(0x8CCF5A), Variation(i))));
}

/// What a round rack stands around, with a round roof or a parasol.
void AddCore(Solids& rack, const RackLook& look, float height)
{
    const glm::vec3 size = look.plan.size;
    // The core is a square as wide as one side, with a side before each face. For a side 1.3 wide
    // and 0.6 deep the pillars stand 0.95 from the middle on both axes, and the whole is 2.5
    // across.
    const float corner = (size.x + size.z) / 2, across = size.x + 2 * size.z;
    rack.push_back(Block({0, height / 2, 0}, {size.x, height, size.x}, 0.01f, look.finish.frame));
    for (const float x : {-corner, corner})
        for (const float z : {-corner, corner}) AddPillar(rack, look, {x, 0, z}, height);
    // A low core carries a parasol on a pole; a high one carries its roof directly, raised by a
    // header's height to clear the signs.
    const bool isStall = height < 1;
    const float roof = isStall ? 2.25f : height + kHeaderHigh;
    if (isStall) rack.push_back(Pill({0, height, 0}, {0, roof, 0}, 0.04f, look.finish.foot));
    const float wide = isStall ? across * 0.8f : across * 1.16f;
    Append(rack, WithoutShadow({Part(Shape::Cylinder, {0, 0.03f, 0}, {wide, 0.08f, wide}, Palette::kCream),
                                Part(Shape::Cone, {0, 0.22f, 0}, {wide, 0.3f, wide}, look.category.colour)}),
           {0, roof, 0});
}

/// What the sides of a rack have in common, in the space of the whole: ends, backs, corners.
void AddTrim(Solids& rack, const RackLook& look, Closed closed, VariationType variation)
{
    const glm::vec3 size = look.plan.size, half = size / 2.0f;
    // Posters face outwards at both ends, up to the height that ClosedOf gives.
    const auto ends = [&](float width) {
        for (const float side : {-1.0f, 1.0f}) Cover(rack, look, {side * half.x, 0, 0}, side * 90, width, closed.ends); };
    switch (variation)
    {
    case VariationType::Single:
    case VariationType::DisplaySingle:
        ends(size.z);
        // In the space of the whole the back is at +z, because BuildRack turns each side by 180
        // degrees.
        Cover(rack, look, {0, 0, half.z}, 0, size.x, closed.back);
        break;
    case VariationType::Double:
    case VariationType::DisplayDouble: ends(size.z * 2); break; // one panel across both ends, not two like a wardrobe's doors
    case VariationType::Corner:
        // Two sides at right angles: the first has its back at +z, the second at +x. With sides
        // 1.3 by 0.6 the first reaches from x = -0.95 to 0.35, and the pillar at 0.65 fills the
        // corner up to 0.95. The other two panels close the free ends.
        Cover(rack, look, {-half.z, 0, half.x + half.z}, 0, size.x, closed.back);
        Cover(rack, look, {half.x + half.z, 0, -half.z}, 90, size.x, closed.back);
        Cover(rack, look, {-half.x - half.z, 0, half.x}, -90, size.z, closed.ends);
        Cover(rack, look, {half.x, 0, -half.x - half.z}, 180, size.z, closed.ends);
        AddPillar(rack, look, {half.x, 0, half.x}, closed.back);
        break;
    case VariationType::Round: AddCore(rack, look, closed.back); break;
    }
}

/// `high` is the height of corners and core.
void AddWalls(Engine::Object& side, const RackPlan& plan, float high, VariationType variation, bool isFirst)
{
    side.SetLayer(Engine::kLayerPlaced);
    // The plan gives each wall by two opposite corners, the collider wants extent and middle.
    for (const Engine::Bounds& wall : plan.walls) side.Add<Engine::BoxCollider>(wall.high - wall.low, OnSide((wall.low + wall.high) / 2.0f));
    // Corners and the core count as part of a side, so that they can be aimed at.
    const glm::vec3 size = plan.size;
    // From the middle of a side to the middle of the pillar at its end: half its width plus half
    // its depth. The core of a round rack lies equally far behind it.
    const float beside = (size.x + size.z) / 2;
    // Includes the greens, so that they can be aimed at: a tub 0.8 high gets a box of 1.0.
    const float pillar = high < kTubHeight ? high + kGreens : high;
    // In a round rack each side owns the pillar at one end, so none is missed or doubled. The two
    // sides of a corner share one, which goes to the first.
    if (variation == VariationType::Round || (variation == VariationType::Corner && isFirst))
        side.Add<Engine::BoxCollider>(glm::vec3(size.z, pillar, size.z), glm::vec3(beside, pillar / 2, 0));
    if (variation == VariationType::Round && isFirst)
        side.Add<Engine::BoxCollider>(glm::vec3(size.x, high, size.x), glm::vec3(0, high / 2, beside));
}
}

// The solids of all sides end up in one object, while colliders are spread over the sides. The
// caller owns the returned tree.
Engine::Tree BuildRack(RackType type, VariationType variation, DesignType design)
{
    const RackLook look{PlanOf(type, variation), FinishOf(design, type), CategoryOf(type), IsDisplay(variation), type == RackType::Fridge};
    const std::vector<RackSide> sides = SidesOf(type, variation);
    const Solids side = SideSolids(type, look);
    Solids whole;
    // Side solids face +z but a side's object faces -z, hence the half turn here and none for the
    // objects below.
    for (const RackSide& place : sides) Append(whole, side, place.position, place.yaw + 180);
    const Closed closed = ClosedOf(type, look.plan);
    AddTrim(whole, look, closed, variation);

    Engine::Tree rack = Thing("Rack", std::move(whole));
    rack->SetLayer(Engine::kLayerPlaced);
    for (const RackSide& place : sides)
    {
        Engine::Object* object = rack.get();
        // A rack with several sides gets a named child for each. A single side puts its colliders
        // on the rack itself, without position or yaw, so its place must be the origin, unturned.
        if (sides.size() > 1) object = Place(*rack, std::make_unique<Engine::Object>(place.name), place.position, place.yaw);
        // Compares addresses, so the loop has to run by reference; with copies no side would count
        // as the first.
        AddWalls(*object, look.plan, closed.back, variation, &place == &sides[0]);
    }
    return rack;
}

// Built around the tag's own middle, facing +z. Ink, frame and badges together tell a price from a
// refill.
Solids PriceTagSolids(const TagLook& look)
{
    constexpr Colour kPriceInk = 0x22702A, kRefillInk = 0x1C62B0, kGold = 0xFFC93C;
    Solids tag{{.size = kTagSize, .rounding = 0.004f, .colour = 0xFFFFFF, .gloss = 0, .glow = 1.08f,
                .picture = Engine::PriceTag(look.text, look.refills ? kRefillInk : kPriceInk, look.emoji)}};
    const auto badge = [&](float side, const char* emoji) {
        tag.push_back(Glowing(Sticker({side * kTagSize.x / 2, kTagSize.y / 2, 0.008f}, {0.075f, 0.075f}, Engine::Emblem(emoji)), 1.1f)); };
    // The frame is a larger plate just behind the tag, showing 0.012 on each edge. Gold wins when
    // both flags are set, but both badges still appear, at opposite upper corners.
    if (look.shines || look.refills)
        tag.push_back(
            Glowing(Block({0, 0, -0.003f}, kTagSize + glm::vec3(0.024f, 0.024f, 0), 0.005f, look.shines ? kGold : 0x2F9BEF), 1.25f));
    if (look.shines) badge(-1, "✨");
    if (look.refills) badge(1, "🔄");
    return tag;
}

// In the shelf's own space, with a copy turned by 180 degrees for those who stand behind the rack.
// The turn goes round the shelf's origin, so the copy lands at the opposite edge.
Solids StorageLabelSolids(const ShelfRoom& shelf, const std::string& name, const std::string& emoji)
{
    const Picture words({.ground = Palette::kPaper, .width = 5, .sharpness = 2,
                         .marks = {Picture::Text{.text = emoji + " " + name, .size = {0.92f, 0.8f}, .colour = Palette::kInk}}});
    const Solids label{{.position = shelf.edge + glm::vec3(0, -0.01f, 0.008f), .size = {0.6f, 0.12f, 0.012f}, .rounding = 0.004f,
                        .colour = 0xFFFFFF, .gloss = 0, .glow = 1.08f, .picture = words}};
    // A separate list, because `label` is read while this one grows.
    Solids both = label;
    Append(both, label, {}, 180);
    return both;
}

// A roll lying along x on the floor, in the colours the design gives a dry rack.
Solids FilmSolids(DesignType design)
{
    constexpr float kThick = 0.13f, kLong = 0.34f;
    const Finish finish = FinishOf(design, RackType::DryRack);
    // The cylinder is made upright, with its length along y, and then laid on its side. Its middle
    // is half of kThick up for thin parts too, so all share one axis.
    const auto roll = [&](float x, float length, float thick, Colour colour) {
        return Turned(Part(Shape::Cylinder, {x, kThick / 2, 0}, {thick, length, thick}, colour, 0.6f), {0, 0, 90}); };
    const Picture ornament = Engine::Emblem(finish.ornament);
    // The inner tube is 0.02 longer than the film and peeks out at both ends; the two bands are
    // 0.004 thicker, so they cover the film instead of flickering in it. The ornament lies on top,
    // facing up.
    return {roll(0, kLong, kThick, finish.frame), roll(0, kLong + 0.02f, 0.05f, 0xD9A066),
            roll(-0.12f, 0.03f, kThick + 0.004f, finish.edge), roll(0.12f, 0.03f, kThick + 0.004f, finish.edge),
            Turned(Sticker({0, kThick + 0.002f, 0}, {0.11f, 0.11f}, ornament), {-90, 0, 0})};
}
}
