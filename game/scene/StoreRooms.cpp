/*
 * Builds the inside of the store: floors, walls, ceilings, lamps, and the storage room with the
 * doorway that leads to it. BuildStoreRooms() puts the sales floor together first, then the locked
 * door and the storage room, which starts inactive. On the way it files expansion walls,
 * decoration stops, prizes and both states of the doorway in StoreParts, so that they can be
 * reached later without searching the tree. Walls for all expansions exist from the start; those
 * further out keep their parts hidden until the wall in front of them leaves. The block lists in
 * StoreParts must have their full length before the building begins.
 */
#include "engine/visual/LampLight.h"
#include "game/scene/Paintable.h"
#include "game/scene/Places.h"
#include "game/scene/Store.h"

namespace Marrowby
{
using namespace Places;

namespace
{
constexpr float kWallThickness = 0.2f, kDoorHeight = 2.5f;
constexpr Colour kTrim = 0xFFFDF6;

// Chooses the finish in BuildWall(): sales walls consist of surfaces that can be repainted and
// limit where decorations go, while storage walls have fixed colours and no such limits.
enum class Room : uint8_t { Sales, Storage };

/// A wall that is seen from its front (+z), `length` long along x, with the object in its middle.
Engine::Tree BuildWall(float length, Room room)
{
    // kBack is the middle of the wall's thickness, not its rear face. With a thickness of 0.2 it
    // is -0.1, so the body reaches from z -0.2 to 0 and the front face lies exactly at the
    // object's origin. Whoever places a wall thus gives the position of the visible face.
    constexpr float kStrip = 0.24f, kPanel = 1.06f, kFrieze = 2.42f, kBack = -kWallThickness / 2;
    auto wall = std::make_unique<Engine::Object>("Wall");
    wall->SetLayer(Engine::kLayerWall);
    wall->Add<Engine::BoxCollider>(glm::vec3(length, kCeiling, kWallThickness), glm::vec3(0, kCeiling / 2, kBack));
    // A board from `bottom` to `top` whose front stands `out` before the wall's face. Half of
    // `out` goes into the position and all of it into the depth, so the rear stays at -0.2: with
    // 0.03, the board reaches from -0.2 to 0.03.
    const auto board = [&](float bottom, float top, float out, Colour colour = {}) {
        return Solid{.position = {0, (bottom + top) / 2, kBack + out / 2}, .size = {length, top - bottom, kWallThickness + out},
                     .rounding = 0, .colour = colour, .shadow = false}; };
    // A rail starts at the wall's face and comes forward by `out`, so it shows only if `out` is
    // larger than that of the boards it crosses.
    const auto rail = [&](float height, float thickness, float out) {
        return Solid{.position = {0, height, out / 2}, .size = {length, thickness, out}, .rounding = 0, .colour = kTrim,
                     .shadow = false}; };
    if (room == Room::Storage)
    {
        // The blue board ends where the plaster begins, at height 1, and the rail is centred
        // there: it covers 0.965 to 1.035 and hides the seam.
        wall->Attach(Thing("Plaster", {board(1, kCeiling, 0, 0xF3DDB8), board(0, 1, 0.01f, 0x3F82BC), rail(1, 0.07f, 0.03f)}));
        return wall;
    }
    // Decorations hang between strip and frieze.
    for (const auto& [bottom, top] : {std::pair{0.0f, kStrip}, std::pair{kFrieze, kCeiling}})
    {
        // One box below the strip's top and one above the frieze's bottom edge, each an object of
        // its own because the tag and the layer belong to the object, not to the collider.
        Engine::Object* bound = wall->AddChild("No decorations");
        bound->SetLayer(Engine::kLayerWall);
        bound->tag = "YDecorBound";
        // Moved 0.02 forward, so that its front lies at z 0.02 and anything coming from the room
        // meets it before the wall's own collider, which ends at 0.
        bound->Add<Engine::BoxCollider>(glm::vec3(length, top - bottom, kWallThickness), glm::vec3(0, (bottom + top) / 2, kBack + 0.02f));
    }
    // The four boards share the height without overlapping: 0 to 0.24, to 1.06, to 2.42 and to the
    // ceiling. Each is painted under its own surface, so changing one look leaves the others
    // alone.
    wall->Attach(Painted("Plaster", StoreSurface::InteriorWall, {board(kPanel, kFrieze, 0)}));
    wall->Attach(Painted("Frieze", StoreSurface::InteriorFrieze, {board(kFrieze, kCeiling, 0.01f)}));
    wall->Attach(Painted("Panel", StoreSurface::InteriorPanel, {board(kStrip, kPanel, 0.015f)}));
    // Registered as floor, so the skirting takes on whatever look the floor gets.
    wall->Attach(Painted("Strip", StoreSurface::Floor, {board(0, kStrip, 0.03f)}));
    // One rail for each seam between boards. Each stands out further than both of its neighbours,
    // for example 0.045 against 0.03 for the strip and 0.015 for the panel.
    wall->Attach(Thing("Rails", {rail(kPanel, 0.07f, 0.06f), rail(kStrip, 0.035f, 0.045f), rail(kFrieze, 0.05f, 0.04f)}));
    return wall;
}

/// Shows a wall when the one in front of it leaves: there are many, and nobody can see them before.
class WallBehind : public Engine::Component
{
public:
    explicit WallBehind(Engine::Object* front) : _front(front) {}

protected:
    // Waits until the wall in front is gone, inactive or sunk below the floor. Walls are placed at
    // y 0, so a front wall that starts to go down counts as leaving almost at once, at -0.001, and
    // the one behind is there before a gap can open.
    void Update() override
    {
        if (_front && _front->IsActive() && _front->Position().y > -0.001f) return;
        // Only the parts were hidden. The wall object itself has stayed active, which is what lets
        // this component run, and what keeps a third wall waiting while the second is still
        // hidden.
        for (Engine::Object* part : Owner()->Children()) part->SetActive(true);
        // Works once: if the front wall came back, this one would stay visible.
        SetEnabled(false);
    }

private:
    Engine::Ref<Engine::Object> _front;
};

/// Lies on a wall that is about to go, so that nothing is hung on it.
Engine::Object* PlaceDecorStop(Engine::Object& room, const Area& whole, float x)
{
    // The stop is a child of the room and not of the wall, so it doesn't move when the wall does.
    Engine::Object* stop = room.AddChild("No decorations");
    stop->SetLocalPosition({x, kCeiling / 2, (whole.front + whole.back) / 2});
    stop->SetLayer(Engine::kLayerNoPlacing);
    // The wall's face lies at `x`, and the box reaches 0.15 to either side of it. It therefore
    // covers the face and a thin layer of the room before it, along the whole depth.
    stop->Add<Engine::BoxCollider>(glm::vec3(kWallThickness + 0.1f, kCeiling, whole.Depth()));
    // Inactive until somebody switches it on through the block's `wallDecorsCollide`, so
    // decorations can be hung on the wall until then.
    stop->SetActive(false);
    return stop;
}

/// The walls between what is open and each next strip, seen from the open side, and the last ones.
template <size_t Count>
void AddSideWalls(Engine::Object& room, const Area& whole, const std::array<Strip, Count>& strips, Room kind,
                  std::vector<ExpansionBlock>& blocks)
{
    // These make a chain on each side, in which every wall waits for the one placed before it.
    // Strips of the same side must therefore come in order from the open area outwards.
    Engine::Object *left = nullptr, *right = nullptr; // the last of each side so far
    const auto place = [&](float x, bool isLeft) {
        // The yaw turns the front of a left wall towards +x and that of a right wall towards -x,
        // so both look into the room.
        Engine::Object* wall = Place(room, BuildWall(whole.Depth(), kind), {x, 0, (whole.front + whole.back) / 2}, isLeft ? 90 : -90);
        // A reference to the pointer, since the assignment at the end has to update `left` or
        // `right` itself.
        Engine::Object*& front = isLeft ? left : right;
        if (front)
        {
            // The first wall of a side has nothing before it and shows at once. Later ones hide
            // their parts only, never themselves, or WallBehind couldn't wake them.
            wall->Add<WallBehind>(front);
            for (Engine::Object* part : wall->Children()) part->SetActive(false);
        }
        return front = wall; };
    // Writes to `blocks` by index and doesn't enlarge it, so it needs at least `Count` entries.
    // The indexes of strips and blocks match: block i gets the wall that closes strip i off.
    for (size_t i = 0; i < Count; ++i)
    {
        blocks[i].walls.push_back(place(strips[i].wall, strips[i].IsLeft()));
        blocks[i].wallDecorsCollide.push_back(PlaceDecorStop(room, whole, strips[i].wall));
    }
    // The outermost walls belong to no block, as they never have to leave. They come last so that
    // they wait behind the last strip of their side; on a side without strips they show from the
    // start.
    place(whole.left, true);
    place(whole.right, false);
}

// A slab whose underside lies at kCeiling, with beams across the width of the area.
Solids Ceiling(const Area& area)
{
    const glm::vec3 middle = area.Centre();
    Solids ceiling{{.position = {middle.x, kCeiling + 0.1f, middle.z}, .size = {area.Width(), 0.2f, area.Depth()}, .rounding = 0,
                    .colour = 0xFBF0DE, .gloss = 0, .glow = 0.93f}};
    constexpr float kBetweenBeams = 2.5f;
    // Beams start 0.75 from the front and end at least 0.3 before the back. An area from 0 to 10
    // gets them at 0.75, 3.25, 5.75 and 8.25; the next would be at 10.75. Each reaches 0.01 into
    // the slab, so no gap shows above it.
    for (float z = area.front + 0.75f; z < area.back - 0.3f; z += kBetweenBeams)
        ceiling.push_back({.position = {middle.x, kCeiling - 0.07f, z}, .size = {area.Width(), 0.16f, 0.18f}, .rounding = 0.02f,
                           .colour = 0xE6C8A0, .gloss = 0, .glow = 0.9f});
    return WithoutShadow(std::move(ceiling));
}

/// They fill the whole room with light, and are brightest right below.
Engine::Tree HangingLamps(const Area& area, const Area& room, float betweenX, float betweenZ)
{
    // `area` decides where the lamps hang and `room` how far the light reaches, so light can fill
    // a part of the room that has no lamps.
    constexpr float kRim = 0.3f;
    Solids lamps;
    // Half the size of the room, less a rim of 0.3 on each side: a room 10 wide gives 4.7.
    const glm::vec2 half = glm::vec2(room.Width(), room.Depth()) / 2.0f - kRim;
    // The first pool is the even light of the whole room; the loop adds a small one under each
    // lamp.
    std::vector<Engine::LampLight::Pool> pools{{.at = {room.Centre().x, room.Centre().z}, .half = half, .soft = 0.5f, .strength = 0.6f}};
    // Rounds down, so lamps hang at least as far apart as asked, and an area smaller than the
    // distance still gets one. A width of 10 at a distance of 3 gives 3 columns.
    const int columns = std::max(1, int(area.Width() / betweenX)), rows = std::max(1, int(area.Depth() / betweenZ));
    for (int i = 0; i < columns; ++i)
        for (int j = 0; j < rows; ++j)
        {
            // The half puts each lamp in the middle of its cell: with 3 columns over a width of
            // 10, at 1.67, 5 and 8.33 from the left.
            const glm::vec3 at(area.left + area.Width() * (float(i) + 0.5f) / float(columns), 2.98f,
                               area.front + area.Depth() * (float(j) + 0.5f) / float(rows));
            lamps.push_back({.position = at + glm::vec3(0, 0.32f, 0), .size = {0.02f, 0.5f, 0.02f}, .rounding = 0, .colour = 0x6E5A4A});
            lamps.push_back({.shape = Shape::Dome, .position = at + glm::vec3(0, 0.03f, 0), .size = {0.5f, 0.22f, 0.5f},
                             .colour = 0xFF9A4D, .gloss = 0.4f});
            lamps.push_back({.shape = Shape::Ball, .position = at + glm::vec3(0, -0.05f, 0), .size = {0.36f, 0.18f, 0.36f},
                             .colour = 0xFFF6DA, .glow = 1.5f});
            pools.push_back({.at = {at.x, at.z}, .half = glm::vec2(0.15f), .soft = 1.7f, .strength = 0.36f});
        }
    Engine::Tree thing = Thing("Lamps", WithoutShadow(std::move(lamps)));
    thing->Add<Engine::LampLight>(std::move(pools));
    return thing;
}

// Frame, locked door, curtain and the wall above all take their measures from these, so they
// follow when the doorway in Places changes.
constexpr float kDoorMiddle = (kStorageDoorway.left + kStorageDoorway.right) / 2, kDoorWidth = kStorageDoorway.right - kStorageDoorway.left;
constexpr float kDoorDepth = kStorageDoorway.back - kStorageDoorway.front;

Engine::Tree BuildStorageDoorFrame()
{
    constexpr Colour kYellow = 0xF7B32B;
    const float z = kStorageDoorway.front + kDoorDepth / 2;
    // The posts are centred on the edges of the doorway, so each takes 0.07 off the opening, and
    // the lintel is 0.14 wider to end flush with their outer sides. The extra depth of 0.12 lets
    // the frame stand out 0.06 into both rooms.
    return Thing("Storage door frame", {
        {.position = {kStorageDoorway.left, kDoorHeight / 2, z}, .size = {0.14f, kDoorHeight, kDoorDepth + 0.12f}, .rounding = 0.03f,
         .colour = kYellow},
        {.position = {kStorageDoorway.right, kDoorHeight / 2, z}, .size = {0.14f, kDoorHeight, kDoorDepth + 0.12f}, .rounding = 0.03f,
         .colour = kYellow},
        {.position = {kDoorMiddle, kDoorHeight, z}, .size = {kDoorWidth + 0.14f, 0.14f, kDoorDepth + 0.12f}, .rounding = 0.03f,
         .colour = kYellow},
        {.position = {kDoorMiddle, kDoorHeight + 0.36f, kStorageDoorway.front - 0.05f}, .size = {1.5f, 0.42f, 0.06f}, .rounding = 0.02f,
         .colour = 0xFFFFFF, .glow = 1.05f,
         .picture = Engine::Sign("Storage", "📦", 0x4C7FB8, 3.57f)}});
}

Engine::Tree BuildLockedDoor()
{
    Solids leaf;
    constexpr int kBoards = 6;
    // The width that the two posts leave free, divided among the boards.
    constexpr float kBoard = (kDoorWidth - 0.14f) / kBoards;
    // With six boards, 2.5 is the middle index, so the offsets run from -2.5 to 2.5 boards and the
    // leaf is centred. Changing kBoards means changing this number too.
    for (int i = 0; i < kBoards; ++i)
        leaf.push_back({.position = {kDoorMiddle + (float(i) - 2.5f) * kBoard, kDoorHeight / 2, kStorageDoorway.front + 0.1f},
                        .size = {kBoard - 0.01f, kDoorHeight - 0.1f, 0.08f},
                        .rounding = 0.015f, .colour = i % 2 ? 0x5C9CCB : 0x6BA9D6});
    // Behind the gaps, so that one doesn't see the sky through them.
    leaf.push_back({.position = {kDoorMiddle, kDoorHeight / 2, kStorageDoorway.front + 0.16f}, .size = {kDoorWidth, kDoorHeight, 0.02f},
                    .rounding = 0, .colour = 0x3F7298});
    // The crossbars lie nearer to the sales floor than the boards and sink 0.015 into them, so no
    // gap shows between the two.
    for (const float y : {0.5f, 1.95f})
        leaf.push_back({.position = {kDoorMiddle, y, kStorageDoorway.front + 0.05f}, .size = {kDoorWidth - 0.2f, 0.14f, 0.05f},
                        .rounding = 0.02f, .colour = 0x437FAE});
    leaf.push_back({.position = {kDoorMiddle, 1.24f, kStorageDoorway.front + 0.03f}, .size = {0.8f, 0.8f, 0.04f}, .rounding = 0.02f,
                    .colour = 0xFFFFFF,
                    .picture = Picture({.ground = 0xFFF3DA, .marks = {Picture::Text{.text = "🔒", .size = {0.7f, 0.7f}}}})});
    Engine::Tree locked = Thing("Storage locked", std::move(leaf));
    locked->SetLayer(Engine::kLayerWall);
    locked->tag = "IgnoreWallArea";
    // One box for the entire opening, from the doorway's front to 0.2 behind it, so the narrow
    // gaps between the boards don't matter to anything that collides.
    locked->Add<Engine::BoxCollider>(glm::vec3(kDoorWidth, kDoorHeight, 0.2f),
                                     glm::vec3(kDoorMiddle, kDoorHeight / 2, kStorageDoorway.front + 0.1f));
    return locked;
}

/// Things along the walls of the storage room, above what players put there.
Solids StorageThings()
{
    // Things on the back wall are measured from here towards the room, so a larger subtraction
    // puts a thing further in front.
    const float back = kStorageRoom.back - 0.02f;
    Solids things;
    // Pipes and a fan below the ceiling.
    const auto pipe = [&](float y, Colour colour) {
        things.push_back(Pill({kStorageRoom.left, y, back - 0.1f}, {kStorageRoom.right, y, back - 0.1f}, 0.045f, colour)); };
    pipe(3.12f, 0x5AA9E0);
    pipe(3.26f, 0xE8734F);
    // Cylinders stand along y by themselves; this lays the axis along z, so that the flat side of
    // the fan faces the room.
    const glm::quat upright = Engine::FromEuler({90, 0, 0});
    for (const float x : {3.6f, 7.0f})
    {
        things.push_back({.shape = Shape::Cylinder, .position = {x, 2.5f, back - 0.04f}, .size = {0.8f, 0.1f, 0.8f}, .rotation = upright,
                          .colour = 0xDDE6EA, .gloss = 0.4f});
        // Smaller and 0.02 nearer to the room than the disc behind it, which leaves a pale ring
        // 0.06 wide around the dark opening.
        things.push_back({.shape = Shape::Cylinder, .position = {x, 2.5f, back - 0.06f}, .size = {0.68f, 0.1f, 0.68f}, .rotation = upright,
                          .colour = 0x54626E});
        // Three bars through the centre, at 0, 60 and 120 degrees, make six blades.
        for (int i = 0; i < 3; ++i)
            things.push_back({.position = {x, 2.5f, back - 0.12f}, .size = {0.62f, 0.1f, 0.02f},
                              .rotation = Engine::FromEuler({0, 0, 60.0f * float(i)}), .rounding = 0.008f, .colour = 0xC4D0D6});
    }
    // Yellow lanes: goods stand outside them.
    for (const float x : {4.15f, 5.85f})
        things.push_back({.position = {x, 0.004f, 21.7f}, .size = {0.1f, 0.012f, 6.4f}, .rounding = 0, .colour = 0xFFC93C});
    // Closes the lanes at their far end. They run from z 18.5 to 24.9 and their outer edges are at
    // x 4.1 and 5.9, which is exactly the 1.8 of this bar; moving one lane means adjusting it.
    things.push_back({.position = {5, 0.004f, 24.9f}, .size = {1.8f, 0.012f, 0.1f}, .rounding = 0, .colour = 0xFFC93C});
    things.push_back({.position = {5.3f, 2.1f, back - 0.03f}, .size = {1.5f, 1, 0.05f}, .rounding = 0.02f, .colour = 0xFFFFFF,
                      .picture = Picture({.ground = 0xFFD24D, .width = 1.5f, .sharpness = 2, .marks = {
                          Picture::Box{.size = {0.95f, 0.92f}, .colour = 0xFFF6DA, .rounding = 0.06f},
                          Picture::Text{.text = "📦  🔋  🧴", .at = {0.5f, 0.34f}, .size = {0.8f, 0.34f}},
                          Picture::Text{.text = "A place for everything", .at = {0.5f, 0.74f}, .size = {0.84f, 0.16f},
                                        .colour = 0x4A2C1A}}})});
    return things;
}

Engine::Tree BuildStorageRoom(StoreParts& parts)
{
    auto room = std::make_unique<Engine::Object>("Storage room");
    // Takes the two ends of a wall and works out its length and middle, as BuildWall() has the
    // object in the middle.
    const auto wall = [&](float left, float right, float z,
                          float yaw) { Place(*room, BuildWall(right - left, Room::Storage), {(left + right) / 2, 0, z}, yaw); };
    // Two pieces leave the doorway open. They face into the storage room; the side towards the
    // sales floor has walls of its own from AddBackWall().
    wall(kStorageRoom.left, kStorageDoorway.left, kStorageRoom.front, 0);
    wall(kStorageDoorway.right, kStorageRoom.right, kStorageRoom.front, 0);
    wall(kStorageRoom.left, kStorageRoom.right, kStorageRoom.back, 180);
    AddSideWalls(*room, kStorageRoom, kStorageStrips, Room::Storage, parts.storageBlocks);

    // Strips of soft plastic in the doorway: one walks through them.
    Solids curtain;
    // Nine strips have index 4 in the middle, hence the offset below. They hang from 2.46, just
    // above the lower edge of the lintel, down to 1.26.
    constexpr int kStrips = 9;
    constexpr float kStrip = (kDoorWidth - 0.16f) / kStrips;
    for (int i = 0; i < kStrips; ++i)
        curtain.push_back({.position = {kDoorMiddle + (float(i) - 4) * kStrip, 1.86f, kStorageDoorway.front + 0.2f},
                           .size = {kStrip - 0.006f, 1.2f, 0.015f}, .rounding = 0, .colour = {0xD8F0F6, 0.35f}, .gloss = 0.8f});
    room->Attach(Thing("Curtain", std::move(curtain)));
    room->Attach(Thing("Ceiling", Ceiling(kStorageRoom)));
    room->Attach(HangingLamps(kStorageRoom, kStorageRoom, 2.8f, 3));
    room->Attach(Thing("Things", StorageThings()));
    return room;
}

/// What shows when there is nothing left to buy.
Engine::Tree BuildPrize(std::string text, Colour colour)
{
    // The sign lies 0.015 before the golden board and is smaller all round, so the board shows as
    // a frame.
    Engine::Tree prize = Thing("Prize", {
        {.size = {3.2f, 0.62f, 0.06f}, .rounding = 0.025f, .colour = 0xFFD24D, .gloss = 0.6f, .shadow = false},
        {.position = {0, 0, 0.015f}, .size = {3.04f, 0.48f, 0.06f}, .rounding = 0, .colour = 0xFFFFFF, .glow = 1,
         .picture = Engine::Sign(std::move(text), "🏆", colour, 6.3f)}});
    // Hidden at first; the caller keeps it in a list of StoreParts, through which it can be shown.
    prize->SetActive(false);
    return prize;
}

/// With the way to the storage room.
void AddBackWall(Engine::Object& rooms)
{
    const auto wall = [&](float left,
                          float right) { Place(rooms, BuildWall(right - left, Room::Sales), {(left + right) / 2, 0, kSalesFloor.back},
                                               180); };
    // The wall stops on both sides of the doorway, and the piece over the door is built separately
    // below.
    wall(kSalesFloor.left, kStorageDoorway.left);
    wall(kStorageDoorway.right, kSalesFloor.right);
    constexpr float kOut = 0.01f; // as far as the frieze beside it
    const glm::vec3 size(kDoorWidth + kOut, kCeiling - kDoorHeight, kDoorDepth + kOut);
    // Shifted by half of kOut, so the piece stands out 0.01 towards the sales floor only and ends
    // flush with the doorway's depth on the storage side.
    const glm::vec3 middle(kDoorMiddle, (kDoorHeight + kCeiling) / 2, kStorageDoorway.front + (kDoorDepth - kOut) / 2);
    Engine::Tree above = Painted("Above the storage door", StoreSurface::InteriorFrieze,
                                 {{.position = middle, .size = size, .rounding = 0, .shadow = false}});
    above->SetLayer(Engine::kLayerWall);
    above->Add<Engine::BoxCollider>(size, middle);
    rooms.Attach(std::move(above));
    rooms.Attach(BuildStorageDoorFrame());
}

void AddFloors(Engine::Object& rooms)
{
    // A slab 0.3 thick whose top lies at y 0, the height at which everything else is placed.
    const auto floor = [](const Area& area) { return Solid{.position = {area.Centre().x, -0.15f, area.Centre().z},
                                                           .size = {area.Width(), 0.3f, area.Depth()}, .rounding = 0, .gloss = 0.14f}; };
    // Reaches 0.2 beyond each side, as far as the walls are thick, so that no gap opens beneath
    // them. It ends at kSalesFloor.back, where the storage floor begins, so the two meet without
    // overlapping.
    constexpr Area kSales{kSalesFloor.left - 0.2f, kSalesFloor.right + 0.2f, kDoorway.front, kSalesFloor.back};
    rooms.Attach(Painted("Floor", StoreSurface::Floor, {floor(kSales)}));
    Solid storage = floor({kStorageRoom.left - 0.2f, kStorageRoom.right + 0.2f, kSalesFloor.back, kStorageRoom.back + 0.2f});
    // A fixed look, added with Thing() and not with Painted(), so a new look for the sales floor
    // doesn't change this one.
    storage.colour = 0xAEBBC4;
    storage.picture = Engine::FloorTiles(0xAEBBC4, 0x94A3AE, 2);
    storage.repeat = 2.6f;
    rooms.Attach(Thing("Storage floor", {storage}));

    Engine::Object* colliders = rooms.AddChild("Floor and ceiling colliders");
    // One length for both rooms, from 0.2 before the doorway to 0.2 behind the storage room. As
    // these colliders don't belong to the storage room's object, they are there even while it is
    // inactive.
    constexpr float kDepth = kStorageRoom.back - kDoorway.front + 0.4f, kMiddle = (kStorageRoom.back + kDoorway.front) / 2;
    // Each box is 1 thick and lies outside the room: the top of the lower one is at 0, the
    // underside of the upper one at kCeiling.
    for (const float y : {-0.5f, kCeiling + 0.5f})
        colliders->Add<Engine::BoxCollider>(glm::vec3(kSalesFloor.Width() + 0.8f, 1, kDepth),
                                            glm::vec3(kSalesFloor.Centre().x, y, kMiddle));
}
}

// `parts.shopBlocks` and `parts.storageBlocks` must already have an entry for each strip, because
// the side walls are written into them by index.
Engine::Tree BuildStoreRooms(StoreParts& parts)
{
    auto rooms = std::make_unique<Engine::Object>("Rooms");
    AddFloors(*rooms);
    // The sales floor, extended forwards to the windows. Walls and ceiling use this larger area.
    constexpr Area kWithStage{kSalesFloor.left, kSalesFloor.right, kDoorway.front + 0.2f, kSalesFloor.back};
    AddSideWalls(*rooms, kWithStage, kShopStrips, Room::Sales, parts.shopBlocks);
    AddBackWall(*rooms);
    rooms->Attach(Painted("Above the windows", StoreSurface::InteriorFrieze,
                          {{.position = {kSalesFloor.Centre().x, 3.03f, kWithStage.front + 0.12f},
                            .size = {kSalesFloor.Width(), 0.94f, 0.12f}, .rounding = 0, .shadow = false}}));
    rooms->Attach(Thing("Ceiling", Ceiling(kWithStage)));
    // Lamps hang over the sales floor only, while their even light also covers the stage at the
    // windows.
    rooms->Attach(HangingLamps(kSalesFloor, kWithStage, 3, 3.2f));

    // The board is 0.06 thick, so an offset of 0.04 lets its back touch the frieze, which stands
    // 0.01 out from the wall. It hangs on the outermost left wall, not on one that leaves.
    parts.finalShop.push_back(Place(*rooms, BuildPrize("Biggest store in town", 0xF5712C),
                                    {kSalesFloor.left + 0.04f, 2.9f, kSalesFloor.Centre().z}, 90));

    // The locked door and the storage room are two states of the same place and start out
    // opposite: door active, room inactive. Code that switches one has to switch the other.
    parts.storageLocked.push_back(rooms->Attach(BuildLockedDoor()));
    Engine::Tree storage = BuildStorageRoom(parts);
    parts.finalStorage.push_back(Place(*storage, BuildPrize("Room for everything", 0x4C7FB8),
                                       {kStorageRoom.left + 0.04f, 2.85f, kStorageRoom.Centre().z}, 90));
    // Must happen before the tree is handed over in the next statement, as `storage` is empty
    // after the move.
    storage->SetActive(false);
    parts.storageUnlocked.push_back(rooms->Attach(std::move(storage)));
    return rooms;
}
}
