/*
 * Builds the inside of the store as one tree of objects: the sales floor, the storage room behind
 * it, and the floors, ceilings, lamps and pictures of both. BuildStoreRooms is the way in; the
 * helpers below it return either bare solids or finished subtrees, which it places and attaches.
 * Everything is built at once, including what lies behind walls still to be removed, and growth is
 * prepared by switching objects off. Objects that must vanish or appear later are recorded in the
 * StoreParts passed in. Its shopBlocks and storageBlocks need at least one entry for each strip
 * beforehand, because they are indexed here and not grown.
 */
#include "engine/text/Texts.h"
#include "engine/visual/LampLight.h"
#include "game/foundation/types/Places.h"
#include "game/models/street/Frieze.h"
#include "game/models/street/Paintable.h"
#include "game/models/street/Store.h"
#include "game/models/street/Windows.h"
#include <span>

namespace Marrowby
{
using namespace Places;

namespace
{
constexpr float kWallThickness = 0.2f, kDoorHeight = 2.5f;
constexpr Colour kStoragePlaster = 0xFFF1D6, kStorageBlue = 0x4C7FB8, kLane = 0xFFC93C;

// Chooses the look of a wall: painted bands with limits for decorations on the sales floor, fixed
// plaster with bare bricks in storage.
enum class Room : uint8_t { Sales, Storage };

/// Bricks that show where the storage room's plaster has come off: a few here and there cost less than a painted wall.
Solids BareBricks(float length)
{
    // The course is 0.02 larger than the brick both ways, which leaves the joints.
    constexpr glm::vec2 kBrick{0.27f, 0.105f}, kCourse{0.29f, 0.125f};
    constexpr float kApart = 1.7f, kLowest = 1.35f, kReach = 1.1f;
    constexpr int kRows[] = {2, 3, 1}; // bricks in each course of a patch
    Solids bricks;
    // A wall shorter than 1.7 gets no patch, and the loop that divides by the count is then
    // skipped. A length of 4 gives 2 patches, centred at x = -1 and 1.
    const int count = int(length / kApart);
    for (int i = 0; i < count; ++i)
    {
        const glm::vec2 at((float(i) + 0.5f) * length / float(count) - length / 2, kLowest + kReach * Variation(i * 7 + count));
        for (int row = 0; row < 3; ++row)
            for (int k = 0; k < kRows[row]; ++k)
                bricks.push_back(Block({at.x + (float(k) - float(row % 2) / 2) * kCourse.x, at.y + float(row) * kCourse.y, 0},
                                       {kBrick, 0.012f}, 0, Mix(kStoragePlaster, 0xC4805A, 0.22f + 0.2f * Variation(i + row * 5 + k)), 0));
    }
    return WithoutShadow(std::move(bricks));
}

/// A wall seen from its front (+z), `length` long along x, with the origin in its middle.
Engine::Tree BuildWall(float length, Room room)
{
    // Half the thickness behind the origin: the plain wall fills z from -0.2 to 0, so its front
    // face lies exactly where the wall is placed.
    constexpr float kStrip = 0.24f, kPanel = 1.06f, kFrieze = 2.42f, kBack = -kWallThickness / 2;
    auto wall = std::make_unique<Engine::Object>("Wall");
    wall->SetLayer(Engine::kLayerWall);
    wall->Add<Engine::BoxCollider>(glm::vec3(length, kCeiling, kWallThickness), glm::vec3(0, kCeiling / 2, kBack));
    // A board grows only forwards: its back stays at z = -0.2 and its front comes to `out`. With
    // 0.03 it is 0.23 thick and centred at -0.085. Different values keep neighbouring bands from
    // ending in one plane.
    const auto board = [&](float bottom, float top, float out, Colour colour = {}) {
        return Solid{.position = {0, (bottom + top) / 2, kBack + out / 2}, .size = {length, top - bottom, kWallThickness + out},
                     .rounding = 0, .colour = colour, .shadow = false}; };
    // Rails start at the wall's face and are centred on the seam between two bands, which they
    // cover.
    const auto rail = [&](float height, float thickness, float out) {
        return Solid{.position = {0, height, out / 2}, .size = {length, thickness, out}, .rounding = 0, .colour = Palette::kPaper,
                     .shadow = false}; };
    if (room == Room::Storage)
    {
        // Plaster above a height of 1, blue below it, and a rail over the seam. These are plain
        // things rather than Painted ones, so they belong to no StoreSurface.
        wall->Attach(Thing("Plaster", {board(1, kCeiling, 0, kStoragePlaster), board(0, 1, 0.01f, 0x3F82BC), rail(1, 0.07f, 0.03f)}));
        wall->Attach(Thing("Bricks", BareBricks(length)));
        return wall;
    }
    // Decorations hang between strip and frieze.
    for (const auto& [bottom, top] : {std::pair{0.0f, kStrip}, std::pair{kFrieze, kCeiling}})
    {
        // Two extra colliders, from the floor to 0.24 and from 2.42 to the ceiling, leave the
        // heights between them free. Their front is at z = 0.02, just ahead of the wall's own
        // collider at 0, so that they are met first.
        Engine::Object* bound = wall->AddChild("No decorations");
        bound->SetLayer(Engine::kLayerWall);
        bound->tag = "YDecorBound";
        bound->Add<Engine::BoxCollider>(glm::vec3(length, top - bottom, kWallThickness), glm::vec3(0, (bottom + top) / 2, kBack + 0.02f));
    }
    // One object for each band, since a band belongs to one StoreSurface. The strip at the bottom
    // shares the floor's surface, and the rails belong to none.
    wall->Attach(Painted("Plaster", StoreSurface::InteriorWall, {board(kPanel, kFrieze, 0)}));
    wall->Attach(Painted("Frieze", StoreSurface::InteriorFrieze, {board(kFrieze, kCeiling, 0.01f)}));
    wall->Attach(Painted("Panel", StoreSurface::InteriorPanel, {board(kStrip, kPanel, 0.015f)}));
    wall->Attach(Painted("Strip", StoreSurface::Floor, {board(0, kStrip, 0.03f)}));
    wall->Attach(Thing("Rails", {rail(kPanel, 0.07f, 0.06f), rail(kStrip, 0.035f, 0.045f), rail(kFrieze, 0.05f, 0.04f)}));
    return wall;
}

/// Shows a wall once the one in front of it goes: there are many, and nobody can see them before that.
class WallBehind : public Engine::Component
{
public:
    explicit WallBehind(Engine::Object* front) : _front(front) {}

protected:
    void Update() override
    {
        // Keeps waiting while the front wall stands at its full height. Sinking by a thousandth is
        // enough to end the wait, so this wall is complete before the gap opens; a front wall that
        // is switched off or gone ends it too.
        if (_front && _front->IsActive() && _front->Position().y > -0.001f) return;
        for (Engine::Object* part : Owner()->Children()) part->SetActive(true);
        // This happens once: the parts stay on from here, and nothing is checked again in later
        // frames.
        SetEnabled(false);
    }

private:
    Engine::Ref<Engine::Object> _front;
};

/// Lies on a wall that is about to go, so that nothing is hung on it.
Engine::Object* PlaceDecorStop(Engine::Object& room, const Area& whole, float x)
{
    Engine::Object* stop = room.AddChild("No decorations");
    stop->SetLocalPosition({x, kCeiling / 2, (whole.front + whole.back) / 2});
    stop->SetLayer(Engine::kLayerNoPlacing);
    // It is 0.1 thicker than a wall and centred on the wall's face, so it reaches 0.15 to both
    // sides of it and over the full height and depth of the room.
    stop->Add<Engine::BoxCollider>(glm::vec3(kWallThickness + 0.1f, kCeiling, whole.Depth()));
    // Off at first, because the wall may still carry decorations until its block is the next to
    // go.
    stop->SetActive(false);
    return stop;
}

/// A wall that an expansion will take away says so. The middle of the last one on the left is kept for the prize.
Solids SideFrieze(float length, Room kind, bool isLeft, bool isLast)
{
    // Three cases: a wall that will go carries the banner, the last one on the left stays empty in
    // the middle, and the last one on the right gets a landscape.
    const Solids middle =
        !isLast ? Frieze::Banner(Engine::LiveTerm("SignRoomToGrow"), "🌱", Palette::kTeal) : isLeft ? Solids() : Frieze::Landscape(1);
    if (kind == Room::Storage) return Frieze::Row(length - 1.6f, isLeft ? 2 : 6, {middle});
    return Frieze::Row(length, isLeft ? 4 : 1, {Frieze::Landscape(isLeft ? 1 : 4), middle, Frieze::Landscape(5)});
}

/// The walls between the open part and each next strip, seen from the open side, and the last ones.
template <size_t Count>
void AddSideWalls(Engine::Object& room, const Area& whole, const std::array<Strip, Count>& strips, Room kind,
                  std::vector<ExpansionBlock>& blocks)
{
    // These two make a chain on each side, in which a new wall waits for the one placed before it.
    Engine::Object *left = nullptr, *right = nullptr; // the last of each side so far
    const auto place = [&](float x, bool isLeft, bool isLast) {
        Engine::Object* wall = Place(room, BuildWall(whole.Depth(), kind), {x, 0, (whole.front + whole.back) / 2}, isLeft ? 90 : -90);
        // The pictures are attached before the children are switched off below, so they are hidden
        // together with the wall's other parts.
        Place(*wall, Thing("Pictures", SideFrieze(whole.Depth(), kind, isLeft, isLast)), {0, Frieze::kMiddle, 0});
        Engine::Object*& front = isLeft ? left : right;
        if (front)
        {
            wall->Add<WallBehind>(front);
            // Only the children are switched off. The wall object itself stays active, and with it
            // the WallBehind that has to notice the change and the wall's box collider.
            for (Engine::Object* part : wall->Children()) part->SetActive(false);
        }
        return front = wall; };
    // On either side the strips must come from the inside outwards, in the order of purchase. With
    // left 1, right 1, left 2, the first two walls show at once, the third waits for left 1, and
    // the outer left wall waits for left 2.
    for (size_t i = 0; i < Count; ++i)
    {
        blocks[i].walls.push_back(place(strips[i].wall, strips[i].IsLeft(), false));
        blocks[i].wallDecorsCollide.push_back(PlaceDecorStop(room, whole, strips[i].wall));
    }
    // The outer walls enter no block, so no expansion removes them. They come last because they
    // wait for the last strip wall of their side.
    place(whole.left, true, true);
    place(whole.right, false, true);
}

// A slab whose underside lies at kCeiling, with beams across the width. The beams reach 0.01 into
// the slab, so no gap shows between them.
Solids Ceiling(const Area& area)
{
    const glm::vec3 middle = area.Centre();
    Solids ceiling{{.position = {middle.x, kCeiling + 0.1f, middle.z}, .size = {area.Width(), 0.2f, area.Depth()}, .rounding = 0,
                    .colour = 0xFBF0DE, .gloss = 0, .glow = 0.93f}};
    constexpr float kBetweenBeams = 2.5f;
    // The first beam is 0.75 from the front, and none is centred within 0.3 of the back. A depth
    // of 10 gives beams at 0.75, 3.25, 5.75 and 8.25.
    for (float z = area.front + 0.75f; z < area.back - 0.3f; z += kBetweenBeams)
        ceiling.push_back({.position = {middle.x, kCeiling - 0.07f, z}, .size = {area.Width(), 0.16f, 0.18f}, .rounding = 0.02f,
                           .colour = 0xE6C8A0, .gloss = 0, .glow = 0.9f});
    return WithoutShadow(std::move(ceiling));
}

/// 1 for the strips next to the first part of the room, 2 for those behind them, and so on.
int StripsOut(const Area& first, const Strip& strip)
{
    // Divides the distance from the first part to the strip's outer edge by the strip's width, so
    // it relies on strips of equal width. With a width of 2 and outer edges 2 and 4 away, the
    // results are 1 and 2. Rounding absorbs small float errors.
    return int(std::lround((strip.IsLeft() ? first.left - strip.end : strip.end - first.right) / strip.Width()));
}

/// Evenly over the first part of a room, and staggered down the middle of each strip, so that no wall cuts through one.
std::vector<glm::vec2> LampPlaces(const Area& first, std::span<const Strip> strips)
{
    constexpr float kApartAcross = 2.8f, kApartDeep = 3.4f;
    // Rounded down, so lamps are never closer than these distances within the first part. A width
    // of 10 gives 3 columns, at 1.67, 5 and 8.33 from the left. A room smaller than one step gets
    // no lamps there.
    const int columns = int(first.Width() / kApartAcross), rows = int(first.Depth() / kApartDeep);
    std::vector<glm::vec2> places;
    for (int row = 0; row < rows; ++row)
    {
        const float z = first.front + first.Depth() * (float(row) + 0.5f) / float(rows);
        for (int i = 0; i < columns; ++i) places.emplace_back(first.left + first.Width() * (float(i) + 0.5f) / float(columns), z);
        // Strips use the rows of the first part. Strip 1 has lamps in rows 1, 3 and so on, strip 2
        // in rows 0, 2 and so on; with a single row, strips at an odd distance would stay without
        // one.
        for (const Strip& strip : strips)
            if ((StripsOut(first, strip) + row) % 2 == 0) places.emplace_back(strip.Middle(), z);
    }
    return places;
}

/// They fill the whole room with light, and are brightest right below.
Engine::Tree HangingLamps(const Area& room, const std::vector<glm::vec2>& places)
{
    constexpr float kRim = 0.3f, kShade = 3.12f;
    Solids lamps;
    // The wide pool ends 0.3 short of the room's edges on all sides.
    const glm::vec2 half = glm::vec2(room.Width(), room.Depth()) / 2.0f - kRim;
    // The first pool covers the room and gives the even light; the small ones added in the loop
    // only brighten the spot below a lamp.
    std::vector<Engine::LampLight::Pool> pools{
        {.at = {room.Centre().x, room.Centre().z}, .half = half, .soft = 0.5f, .strength = 0.56f, .height = kCeiling}};
    // The second number of a place is its z, not a height, which is why `at.y` goes into the third
    // coordinate below.
    for (const glm::vec2& at : places)
    {
        Append(lamps, {Block({0, 0.24f, 0}, {0.02f, 0.3f, 0.02f}, 0, 0x6E5A4A), Part(Shape::Dome, {}, {0.5f, 0.22f, 0.5f}, 0xFF9A4D, 0.4f),
                       Glowing(Ball({0, -0.08f, 0}, {0.36f, 0.18f, 0.36f}, 0xFFF6DA), 1.5f)},
               {at.x, kShade, at.y});
        pools.push_back({.at = at, .half = glm::vec2(0.15f), .soft = 1.7f, .strength = 0.28f, .height = kCeiling});
    }
    Engine::Tree thing = Thing("Lamps", WithoutShadow(std::move(lamps)));
    // One component holds the pools of the whole room, so the lamps are lit and switched together
    // with this object.
    thing->Add<Engine::LampLight>(std::move(pools));
    return thing;
}

constexpr float kStorageDoorMiddle = (kStorageDoorway.left + kStorageDoorway.right) / 2,
                kStorageDoorWidth = kStorageDoorway.right - kStorageDoorway.left;
constexpr float kDoorDepth = kStorageDoorway.back - kStorageDoorway.front;

Engine::Tree BuildStorageDoorFrame()
{
    constexpr Colour kYellow = 0xF7B32B;
    constexpr float kOut = 0.07f; // a little further than the rail that ends here, or the two would flicker
    // The frame sticks out of the wall by the same amount into both rooms. Its posts are centred
    // on the edges of the doorway, so they narrow the opening by 0.07 on either side.
    const float z = kStorageDoorway.front + kDoorDepth / 2, depth = kDoorDepth + 2 * kOut;
    return Thing("Storage door frame", WithoutShadow({
        {.position = {kStorageDoorway.left, kDoorHeight / 2, z}, .size = {0.14f, kDoorHeight, depth}, .rounding = 0.03f,
         .colour = kYellow},
        {.position = {kStorageDoorway.right, kDoorHeight / 2, z}, .size = {0.14f, kDoorHeight, depth}, .rounding = 0.03f,
         .colour = kYellow},
        {.position = {kStorageDoorMiddle, kDoorHeight, z}, .size = {kStorageDoorWidth + 0.14f, 0.14f, depth}, .rounding = 0.03f,
         .colour = kYellow},
        {.position = {kStorageDoorMiddle, kDoorHeight + 0.36f, kStorageDoorway.front - 0.05f}, .size = {1.5f, 0.42f, 0.06f}, .rounding = 0.02f,
         .colour = 0xFFFFFF, .glow = 1.05f,
         .picture = Engine::Sign(Engine::LiveTerm("UpgradesStorage"), "📦", kStorageBlue, 3.57f)}}));
}

// Stands in the doorway as long as the storage room is switched off. Towards the sales floor,
// where z is smaller, come the boards, then the battens, then the sign, with a plain panel behind
// them all.
Engine::Tree BuildLockedDoor()
{
    Solids leaf;
    constexpr int kBoards = 6;
    // The boards share the width left between the two posts, which is 0.14 less than the doorway.
    constexpr float kBoard = (kStorageDoorWidth - 0.14f) / kBoards;
    // Subtracting 2.5 centres six boards on the door: their offsets run from -2.5 to 2.5 board
    // widths. Another number of boards needs another offset.
    for (int i = 0; i < kBoards; ++i)
        leaf.push_back({.position = {kStorageDoorMiddle + (float(i) - 2.5f) * kBoard, kDoorHeight / 2, kStorageDoorway.front + 0.1f},
                        .size = {kBoard - 0.01f, kDoorHeight - 0.1f, 0.08f},
                        .rounding = 0.015f, .colour = i % 2 ? 0x5C9CCB : 0x6BA9D6});
    // Behind the gaps, so that the sky doesn't show through.
    leaf.push_back({.position = {kStorageDoorMiddle, kDoorHeight / 2, kStorageDoorway.front + 0.16f},
                    .size = {kStorageDoorWidth, kDoorHeight, 0.02f},
                    .rounding = 0, .colour = 0x3F7298});
    for (const float y : {0.5f, 1.95f})
        leaf.push_back({.position = {kStorageDoorMiddle, y, kStorageDoorway.front + 0.05f}, .size = {kStorageDoorWidth - 0.2f, 0.14f, 0.05f},
                        .rounding = 0.02f, .colour = 0x437FAE});
    leaf.push_back({.position = {kStorageDoorMiddle, 1.24f, kStorageDoorway.front + 0.03f}, .size = {0.8f, 0.8f, 0.04f}, .rounding = 0.02f,
                    .colour = 0xFFFFFF,
                    .picture = Picture({.ground = 0xFFF3DA, .marks = {Picture::Text{.text = "🔒", .size = {0.7f, 0.7f}}}})});
    Engine::Tree locked = Thing("Storage locked", WithoutShadow(std::move(leaf)));
    locked->SetLayer(Engine::kLayerWall);
    locked->tag = "IgnoreWallArea";
    // Closes the whole doorway, without gaps between the boards. It sits on the same object, so
    // the way is free as soon as the locked door is switched off.
    locked->Add<Engine::BoxCollider>(glm::vec3(kStorageDoorWidth, kDoorHeight, 0.2f),
                                     glm::vec3(kStorageDoorMiddle, kDoorHeight / 2, kStorageDoorway.front + 0.1f));
    return locked;
}

/// Things along the walls of the storage room, above what players put there.
Solids StorageThings()
{
    const float back = kStorageRoom.back - 0.02f;
    Solids things;
    // Pipes and a fan below the ceiling.
    const auto pipe = [&](float y, Colour colour) {
        // Pipes run through the full width of the room, past the strip walls, so nothing has to be
        // added to them when a wall goes.
        things.push_back(Pill({kStorageRoom.left, y, back - 0.1f}, {kStorageRoom.right, y, back - 0.1f}, 0.045f, colour)); };
    pipe(3.12f, 0x5AA9E0);
    pipe(3.26f, 0xE8734F);
    for (const float x : {3.3f, 6.9f})
    {
        things.push_back(Disc({x, 2.5f, back - 0.04f}, 0.8f, 0.1f, 0xDDE6EA, 0.4f));
        things.push_back(Disc({x, 2.5f, back - 0.06f}, 0.68f, 0.1f, 0x54626E));
        // A bar crosses the hub, so three of them, turned by 60 degrees each, look like six
        // blades.
        for (int i = 0; i < 3; ++i)
            things.push_back({.position = {x, 2.5f, back - 0.12f}, .size = {0.62f, 0.1f, 0.02f},
                              .rotation = Engine::FromEuler({0, 0, 60.0f * float(i)}), .rounding = 0.008f, .colour = 0xC4D0D6});
    }
    // Yellow lanes: goods stand outside them.
    for (const float x : {4.15f, 5.85f})
        things.push_back({.position = {x, 0.004f, 21.7f}, .size = {0.1f, 0.012f, 6.4f}, .rounding = 0, .colour = kLane});
    // Closes the lanes at the far end. They reach from z = 18.5 to 24.9, and their outer edges are
    // at x = 4.1 and 5.9, which is exactly the 1.8 of this bar. These are fixed coordinates, so
    // they must be changed by hand if the room moves.
    things.push_back({.position = {5, 0.004f, 24.9f}, .size = {1.8f, 0.012f, 0.1f}, .rounding = 0, .colour = kLane});
    things.push_back({.position = {5.1f, 2.53f, back - 0.03f}, .size = {1.35f, 0.9f, 0.05f}, .rounding = 0.02f, .colour = 0xFFFFFF,
                      .picture = Picture({.ground = 0xFFD24D, .width = 1.5f, .sharpness = 2, .marks = {
                          Picture::Box{.size = {0.95f, 0.92f}, .colour = 0xFFF6DA, .rounding = 0.06f},
                          Picture::Text{.text = "📦  🔋  🧴", .at = {0.5f, 0.34f}, .size = {0.8f, 0.34f}},
                          Picture::Text{.text = Engine::LiveTerm("SignTidyStorage"), .at = {0.5f, 0.74f}, .size = {0.84f, 0.16f},
                                        .colour = Palette::kInk}}})});
    // From this side the wall above the door is plastered like the rest.
    const glm::vec3 aboveDoor(kStorageDoorMiddle, (kDoorHeight + kCeiling) / 2, kStorageRoom.front);
    // Covers the storage side of the block that AddBackWall puts above the door, which has the
    // sales floor's frieze on it. The emblem below lies a little in front of this.
    things.push_back(Block(aboveDoor, {kStorageDoorWidth + 0.1f, kCeiling - kDoorHeight, 0.01f}, 0, kStoragePlaster));
    things.push_back(Glowing(Sticker(aboveDoor + glm::vec3(0, -0.04f, 0.02f), glm::vec2(0.62f), Engine::Emblem("🛒")), 1));
    return WithoutShadow(std::move(things));
}

/// One in each strip, above the racks.
void AddStorageWindows(Engine::Object& room)
{
    constexpr glm::vec2 kPane{1.1f, 0.6f};
    // In the middle of a strip, so that no side wall cuts through a window, whichever strips are
    // open.
    for (const Strip& strip : kStorageStrips)
    {
        Engine::Tree window = Thing("Window", WithoutShadow(WindowFrame(kPane, Palette::kPaper)));
        // The pane is an object without solids of its own; it carries the component that draws the
        // glass, slightly in front of the frame's origin.
        window->Attach(Thing("Pane", {}))->Add<WindowPanes>()->Add({0, 0, 0.04f}, kPane, WindowPanes::Behind::Sky, Palette::kPaper);
        Place(room, std::move(window), {strip.Middle(), 2.55f, kStorageRoom.back}, 180);
    }
}

// Also fills `parts.storageBlocks` through AddSideWalls. The room is returned switched on; the
// caller decides when it shows.
Engine::Tree BuildStorageRoom(StoreParts& parts)
{
    auto room = std::make_unique<Engine::Object>("Storage room");
    const auto wall = [&](float left, float right, float z, float yaw) {
        Place(*room, BuildWall(right - left, Room::Storage), {(left + right) / 2, 0, z}, yaw); };
    // Two walls leave the doorway open between them. They face into the storage room and are
    // separate from the back walls of the sales floor, so they come and go with this room.
    wall(kStorageRoom.left, kStorageDoorway.left, kStorageRoom.front, 0);
    wall(kStorageDoorway.right, kStorageRoom.right, kStorageRoom.front, 0);
    wall(kStorageRoom.left, kStorageRoom.right, kStorageRoom.back, 180);
    AddSideWalls(*room, kStorageRoom, kStorageStrips, Room::Storage, parts.storageBlocks);

    // Strips of soft plastic in the doorway, which people walk through.
    Solids curtain;
    constexpr int kStrips = 9;
    constexpr float kStrip = (kStorageDoorWidth - 0.16f) / kStrips;
    // Subtracting 4 centres the nine strips. They hang from 2.46, behind the frame's top bar, down
    // to 1.26, and have no collider, so nothing stops a person here.
    for (int i = 0; i < kStrips; ++i)
        curtain.push_back({.position = {kStorageDoorMiddle + (float(i) - 4) * kStrip, 1.86f, kStorageDoorway.front + 0.2f},
                           .size = {kStrip - 0.006f, 1.2f, 0.015f}, .rounding = 0, .colour = {0xD8F0F6, 0.35f}, .gloss = 0.8f});
    room->Attach(Thing("Curtain", std::move(curtain)));
    room->Attach(Thing("Ceiling", Ceiling(kStorageRoom)));
    room->Attach(HangingLamps(kStorageRoom, LampPlaces(kFirstStorageRoom, kStorageStrips)));
    AddStorageWindows(*room);
    room->Attach(Thing("Things", StorageThings()));
    return room;
}

/// What shows when there is nothing left to buy.
Engine::Tree BuildPrize(std::string text, Colour colour)
{
    // Hidden until it is switched on through the lists of final objects in StoreParts.
    Engine::Tree prize = Thing("Prize", Frieze::Banner(std::move(text), "🏆", colour));
    prize->SetActive(false);
    return prize;
}

/// Each picture lies within one part of the store, so that no wall cuts it.
Solids BackFrieze()
{
    Solids frieze;
    // Turned by 180 degrees because the back wall looks towards the front of the store.
    const auto add = [&](const Solids& part, float x) { Append(frieze, part, {x, Frieze::kMiddle, kSalesFloor.back}, 180); };
    const auto row = [&](float left, float right, int firstSign, const std::vector<Solids>& pictures) {
        add(Frieze::Row(right - left, firstSign, pictures), (left + right) / 2); };
    row(kFirstSalesFloor.left, kStorageDoorway.left, 0, {Frieze::Landscape(3), Frieze::Landscape(0)});
    row(kStorageDoorway.right, kFirstSalesFloor.right, 6, {Frieze::Landscape(2)});
    for (const Strip& strip : kShopStrips)
    {
        // Pictures alternate with the distance from the first part: odd strips get flowers, even
        // ones a round sign, so strip 2 has sign 3 and strip 4 has sign 4.
        const int number = StripsOut(kFirstSalesFloor, strip);
        add(number % 2 ? Frieze::Flowers(number) : Frieze::RoundSign(number / 2 + 2), strip.Middle());
    }
    return frieze;
}

/// With the doorway to the storage room.
void AddBackWall(Engine::Object& rooms)
{
    const auto wall = [&](float left, float right) {
        Place(rooms, BuildWall(right - left, Room::Sales), {(left + right) / 2, 0, kSalesFloor.back}, 180); };
    rooms.Attach(Thing("Pictures", BackFrieze()));
    wall(kSalesFloor.left, kStorageDoorway.left);
    wall(kStorageDoorway.right, kSalesFloor.right);
    constexpr float kOut = 0.01f; // as far as the frieze beside it
    const glm::vec3 size(kStorageDoorWidth + kOut, kCeiling - kDoorHeight, kDoorDepth + kOut);
    // Shifted by half of kOut towards the sales floor: the block reaches 0.01 beyond the doorway
    // on that side and ends flush with it on the storage side.
    const glm::vec3 middle(kStorageDoorMiddle, (kDoorHeight + kCeiling) / 2, kStorageDoorway.front + (kDoorDepth - kOut) / 2);
    Engine::Tree above = Painted("Above the storage door", StoreSurface::InteriorFrieze,
                                 {{.position = middle, .size = size, .rounding = 0, .shadow = false}});
    above->SetLayer(Engine::kLayerWall);
    above->Add<Engine::BoxCollider>(size, middle);
    rooms.Attach(std::move(above));
    rooms.Attach(BuildStorageDoorFrame());
}

void AddFloors(Engine::Object& rooms)
{
    const auto floor = [](const Area& area) { return Solid{.position = {area.Centre().x, -0.15f, area.Centre().z},
                                                           .size = {area.Width(), 0.3f, area.Depth()}, .rounding = 0, .gloss = 0.14f}; };
    // Wider by 0.2 on both sides, the thickness of a wall, so that the floor goes on beneath the
    // outer walls. Its top lies at y = 0.
    constexpr Area kSales{kSalesFloor.left - 0.2f, kSalesFloor.right + 0.2f, kDoorway.front, kSalesFloor.back};
    rooms.Attach(Painted("Floor", StoreSurface::Floor, {floor(kSales)}));
    // Begins where the sales floor's slab ends, so the two meet without overlapping, in the
    // doorway too. It is not Painted, so it keeps its own tiles whatever surface the sales floor
    // has.
    Solid storage = floor({kStorageRoom.left - 0.2f, kStorageRoom.right + 0.2f, kSalesFloor.back, kStorageRoom.back + 0.2f});
    storage.colour = 0xAEBBC4;
    storage.picture = Engine::FloorTiles(0xAEBBC4, 0x94A3AE, 2);
    storage.repeat = 2.6f;
    rooms.Attach(Thing("Storage floor", {storage}));

    Engine::Object* colliders = rooms.AddChild("Floor and ceiling colliders");
    constexpr float kDepth = kStorageRoom.back - kDoorway.front + 0.4f, kMiddle = (kStorageRoom.back + kDoorway.front) / 2;
    // Two boxes of thickness 1 serve both rooms: one has its top at y = 0, the other its underside
    // at kCeiling. Being single pieces, they have no seam at the doorway to get caught on.
    for (const float y : {-0.5f, kCeiling + 0.5f})
        colliders->Add<Engine::BoxCollider>(glm::vec3(kSalesFloor.Width() + 0.8f, 1, kDepth),
                                            glm::vec3(kSalesFloor.Centre().x, y, kMiddle));
}
}

// The caller owns the returned tree, while `parts` only receives references into it. A second call
// with the same StoreParts would add to its lists, not replace them.
Engine::Tree BuildStoreRooms(StoreParts& parts)
{
    auto rooms = std::make_unique<Engine::Object>("Rooms");
    AddFloors(*rooms);
    // Reaches further forward than the sales floor, to just behind the front of the doorway, so
    // that side walls, ceiling and light also cover the stage at the windows. The lamps themselves
    // are spaced over the first sales floor alone.
    constexpr Area kWithStage{kSalesFloor.left, kSalesFloor.right, kDoorway.front + 0.2f, kSalesFloor.back};
    AddSideWalls(*rooms, kWithStage, kShopStrips, Room::Sales, parts.shopBlocks);
    AddBackWall(*rooms);
    rooms->Attach(Painted("Above the windows", StoreSurface::InteriorFrieze,
                          {{.position = {kSalesFloor.Centre().x, 3.03f, kWithStage.front + 0.12f},
                            .size = {kSalesFloor.Width(), 0.94f, 0.12f}, .rounding = 0, .shadow = false}}));
    rooms->Attach(Thing("Ceiling", Ceiling(kWithStage)));
    rooms->Attach(HangingLamps(kWithStage, LampPlaces(kFirstSalesFloor, kShopStrips)));

    // Sits at the middle of the last wall on the left, the place that SideFrieze leaves empty for
    // it.
    parts.finalShop.push_back(Place(*rooms, BuildPrize(Engine::LiveTerm("SignBiggestStore"), Palette::kOrange),
                                    {kSalesFloor.left, Frieze::kMiddle, kWithStage.Centre().z}, 90));

    parts.storageLocked.push_back(rooms->Attach(BuildLockedDoor()));
    Engine::Tree storage = BuildStorageRoom(parts);
    parts.finalStorage.push_back(Place(*storage, BuildPrize(Engine::LiveTerm("SignBiggestStorage"), kStorageBlue),
                                       {kStorageRoom.left, Frieze::kMiddle, kStorageRoom.Centre().z}, 90));
    // Switching off the root hides the whole room while its parts keep their own states. It has to
    // happen before the move below, which leaves `storage` empty.
    storage->SetActive(false);
    parts.storageUnlocked.push_back(rooms->Attach(std::move(storage)));
    return rooms;
}
}
