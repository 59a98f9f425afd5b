#include "game/scene/Finish.h"
#include "game/scene/Places.h"
#include "game/scene/Store.h"

namespace Marrowby
{
using namespace Places;

namespace
{
constexpr float kWallThickness = 0.2f, kDoorHeight = 2.5f;
constexpr Colour kTrim = 0xFFFDF6;

enum class Room : uint8_t { Sales, Storage };

/// A wall that is seen from its front (+z), `length` long along x, with the object in its middle.
Engine::Tree BuildWall(float length, Room room)
{
    constexpr float kStrip = 0.24f, kPanel = 1.06f, kBack = -kWallThickness / 2;
    auto wall = std::make_unique<Engine::Object>("Wall");
    wall->SetLayer(Engine::kLayerWall);
    wall->Add<Engine::BoxCollider>(glm::vec3(length, kCeiling, kWallThickness), glm::vec3(0, kCeiling / 2, kBack));
    const auto board = [&](float bottom, float top, float out) {
        return Solid{.position = {0, (bottom + top) / 2, kBack + out / 2}, .size = {length, top - bottom, kWallThickness + out}, .rounding = 0}; };
    const auto rail = [&](float height, float thickness, float out) {
        return Solid{.position = {0, height, out / 2}, .size = {length, thickness, out}, .rounding = 0.012f, .colour = kTrim}; };
    if (room == Room::Storage)
    {
        Solids solids{board(0, kCeiling, 0), board(0, 0.9f, 0.01f), rail(0.92f, 0.05f, 0.03f)};
        solids[0].colour = 0xF6E3C4;
        solids[1].colour = 0xE0A96D;
        wall->Attach(Thing("Plaster", std::move(solids)));
        return wall;
    }
    wall->Attach(Painted("Plaster", Surface::InteriorWall, {board(kPanel, kCeiling, 0)}));
    wall->Attach(Painted("Panel", Surface::InteriorPanel, {board(kStrip, kPanel, 0.015f)}));
    wall->Attach(Painted("Strip", Surface::Floor, {board(0, kStrip, 0.03f)}));
    wall->Attach(Thing("Rails", {rail(kPanel, 0.07f, 0.06f), rail(kStrip, 0.035f, 0.045f), rail(kCeiling - 0.05f, 0.1f, 0.07f)}));
    return wall;
}

/// The wall between what is open and the next strip, seen from the open side.
Engine::Object* PlaceSideWall(Engine::Object& rooms, const Area& whole, float x, bool isLeft, Room room)
{
    return Place(rooms, BuildWall(whole.Depth(), room), {x, 0, (whole.front + whole.back) / 2}, isLeft ? 90 : -90);
}

/// Lies on a wall that is about to go, so that nothing is hung on it.
Engine::Object* PlaceDecorStop(Engine::Object& rooms, const Area& whole, float x)
{
    Engine::Object* stop = rooms.AddChild("No decorations");
    stop->SetLocalPosition({x, kCeiling / 2, (whole.front + whole.back) / 2});
    stop->SetLayer(Engine::kLayerNoPlacing);
    stop->Add<Engine::BoxCollider>(glm::vec3(kWallThickness + 0.1f, kCeiling, whole.Depth()));
    stop->SetActive(false);
    return stop;
}

template <size_t Count>
void AddStripWalls(Engine::Object& rooms, const Area& whole, const std::array<Strip, Count>& strips, Room room, std::vector<ExpansionBlock>& blocks)
{
    for (size_t i = 0; i < Count; ++i)
    {
        blocks[i].walls.push_back(PlaceSideWall(rooms, whole, strips[i].wall, strips[i].IsLeft(), room));
        blocks[i].wallDecorsCollide.push_back(PlaceDecorStop(rooms, whole, strips[i].wall));
    }
    PlaceSideWall(rooms, whole, whole.left, true, room);
    PlaceSideWall(rooms, whole, whole.right, false, room);
}

Solids Ceiling(const Area& area)
{
    const glm::vec3 middle = area.Centre();
    Solids ceiling{{.position = {middle.x, kCeiling + 0.1f, middle.z}, .size = {area.Width(), 0.2f, area.Depth()}, .rounding = 0, .colour = 0xFBF0DE, .gloss = 0, .glow = 0.93f}};
    constexpr float kBetweenBeams = 2.5f;
    for (float z = area.front + 0.75f; z < area.back - 0.3f; z += kBetweenBeams)
        ceiling.push_back({.position = {middle.x, kCeiling - 0.07f, z}, .size = {area.Width(), 0.16f, 0.18f}, .rounding = 0.02f, .colour = 0xE6C8A0, .gloss = 0, .glow = 0.9f});
    return ceiling;
}

Solids HangingLamps(const Area& area, float betweenX, float betweenZ)
{
    Solids lamps;
    const int columns = std::max(1, int(area.Width() / betweenX)), rows = std::max(1, int(area.Depth() / betweenZ));
    for (int i = 0; i < columns; ++i)
        for (int j = 0; j < rows; ++j)
        {
            const glm::vec3 at(area.left + area.Width() * (float(i) + 0.5f) / float(columns), 2.98f, area.front + area.Depth() * (float(j) + 0.5f) / float(rows));
            lamps.push_back({.position = at + glm::vec3(0, 0.32f, 0), .size = {0.02f, 0.5f, 0.02f}, .rounding = 0, .colour = 0x6E5A4A});
            lamps.push_back({.shape = Shape::Dome, .position = at + glm::vec3(0, 0.03f, 0), .size = {0.5f, 0.22f, 0.5f}, .colour = 0xFF9A4D, .gloss = 0.4f});
            lamps.push_back({.shape = Shape::Ball, .position = at + glm::vec3(0, -0.05f, 0), .size = {0.36f, 0.18f, 0.36f}, .colour = 0xFFF6DA, .glow = 1.5f});
        }
    return lamps;
}

/// The way to the storage room: shut at first.
void AddStorageDoor(Engine::Object& rooms, StoreParts& parts)
{
    constexpr float kMiddle = (kStorageDoorway.left + kStorageDoorway.right) / 2, kWidth = kStorageDoorway.right - kStorageDoorway.left, kDepth = kStorageDoorway.back - kStorageDoorway.front;
    Solids frame;
    for (const float x : {kStorageDoorway.left, kStorageDoorway.right})
        frame.push_back({.position = {x, kDoorHeight / 2, kStorageDoorway.front + kDepth / 2}, .size = {0.14f, kDoorHeight, kDepth + 0.12f}, .rounding = 0.03f, .colour = 0xF7B32B});
    frame.push_back({.position = {kMiddle, kDoorHeight, kStorageDoorway.front + kDepth / 2}, .size = {kWidth + 0.14f, 0.14f, kDepth + 0.12f}, .rounding = 0.03f, .colour = 0xF7B32B});
    frame.push_back({.position = {kMiddle, kDoorHeight + 0.36f, kStorageDoorway.front - 0.05f}, .size = {1.5f, 0.42f, 0.06f}, .rounding = 0.02f, .colour = 0xFFFFFF, .glow = 1.05f,
                     .picture = Engine::Sign("Storage", "📦", 0x4C7FB8, 3.57f)});
    rooms.Attach(Thing("Storage door frame", std::move(frame)));

    Solids leaf;
    constexpr int kBoards = 6;
    for (int i = 0; i < kBoards; ++i)
        leaf.push_back({.position = {kMiddle + (float(i) - 2.5f) * (kWidth - 0.14f) / kBoards, kDoorHeight / 2, kStorageDoorway.front + 0.1f}, .size = {(kWidth - 0.14f) / kBoards - 0.01f, kDoorHeight - 0.1f, 0.08f},
                        .rounding = 0.015f, .colour = i % 2 ? 0x5C9CCB : 0x6BA9D6});
    for (const float y : {0.5f, 1.95f}) leaf.push_back({.position = {kMiddle, y, kStorageDoorway.front + 0.05f}, .size = {kWidth - 0.2f, 0.14f, 0.05f}, .rounding = 0.02f, .colour = 0x437FAE});
    leaf.push_back({.position = {kMiddle, 1.24f, kStorageDoorway.front + 0.03f}, .size = {0.8f, 0.8f, 0.04f}, .rounding = 0.02f, .colour = 0xFFFFFF,
                    .picture = Picture({.ground = 0xFFF3DA, .marks = {Picture::Text{.text = "🔒", .size = {0.7f, 0.7f}}}})});
    Engine::Tree locked = Thing("Storage locked", std::move(leaf));
    locked->SetLayer(Engine::kLayerWall);
    locked->tag = "IgnoreWallArea";
    locked->Add<Engine::BoxCollider>(glm::vec3(kWidth, kDoorHeight, 0.2f), glm::vec3(kMiddle, kDoorHeight / 2, kStorageDoorway.front + 0.1f));
    parts.storageLocked.push_back(rooms.Attach(std::move(locked)));

    // Strips of soft plastic: one walks through them.
    Solids curtain;
    for (int i = 0; i < 9; ++i)
        curtain.push_back({.position = {kMiddle + (float(i) - 4) * (kWidth - 0.16f) / 9, 1.86f, kStorageDoorway.front + 0.2f}, .size = {(kWidth - 0.16f) / 9 - 0.006f, 1.2f, 0.015f}, .rounding = 0, .colour = {0xD8F0F6, 0.35f}, .gloss = 0.8f});
    Engine::Tree unlocked = Thing("Storage unlocked", std::move(curtain));
    unlocked->SetActive(false);
    parts.storageUnlocked.push_back(rooms.Attach(std::move(unlocked)));
}

/// The wall between both rooms, with the way through it.
void AddBackWall(Engine::Object& rooms)
{
    const auto part = [&](float left, float right, float z, float yaw, Room room) { Place(rooms, BuildWall(right - left, room), {(left + right) / 2, 0, z}, yaw); };
    part(kSalesFloor.left, kStorageDoorway.left, kSalesFloor.back, 180, Room::Sales);
    part(kStorageDoorway.right, kSalesFloor.right, kSalesFloor.back, 180, Room::Sales);
    part(kStorageRoom.left, kStorageDoorway.left, kStorageRoom.front, 0, Room::Storage);
    part(kStorageDoorway.right, kStorageRoom.right, kStorageRoom.front, 0, Room::Storage);
    part(kStorageRoom.left, kStorageRoom.right, kStorageRoom.back, 180, Room::Storage);

    constexpr float kMiddle = (kStorageDoorway.left + kStorageDoorway.right) / 2, kWidth = kStorageDoorway.right - kStorageDoorway.left, kDepth = kStorageDoorway.back - kStorageDoorway.front;
    Engine::Tree above = Painted("Above the storage door", Surface::InteriorWall,
        {{.position = {kMiddle, (kDoorHeight + kCeiling) / 2, kStorageDoorway.front + kDepth / 2}, .size = {kWidth, kCeiling - kDoorHeight, kDepth}, .rounding = 0}});
    above->SetLayer(Engine::kLayerWall);
    above->Add<Engine::BoxCollider>(glm::vec3(kWidth, kCeiling - kDoorHeight, kDepth), glm::vec3(kMiddle, (kDoorHeight + kCeiling) / 2, kStorageDoorway.front + kDepth / 2));
    rooms.Attach(std::move(above));
}

void AddFloors(Engine::Object& rooms)
{
    const auto floor = [](const Area& area) { return Solid{.position = {area.Centre().x, -0.15f, area.Centre().z}, .size = {area.Width(), 0.3f, area.Depth()}, .rounding = 0, .gloss = 0.14f}; };
    constexpr Area kSales{kSalesFloor.left - 0.2f, kSalesFloor.right + 0.2f, kDoorway.front, kSalesFloor.back};
    rooms.Attach(Painted("Floor", Surface::Floor, {floor(kSales)}));
    Solid storage = floor({kStorageRoom.left - 0.2f, kStorageRoom.right + 0.2f, kSalesFloor.back, kStorageRoom.back + 0.2f});
    storage.colour = 0xD9C3A0;
    rooms.Attach(Thing("Storage floor", {storage}));

    Engine::Object* colliders = rooms.AddChild("Floor and ceiling colliders");
    constexpr float kDepth = kStorageRoom.back - kDoorway.front + 0.4f, kMiddle = (kStorageRoom.back + kDoorway.front) / 2;
    for (const float y : {-0.5f, kCeiling + 0.5f})
        colliders->Add<Engine::BoxCollider>(glm::vec3(kSalesFloor.Width() + 0.8f, 1, kDepth), glm::vec3(kSalesFloor.Centre().x, y, kMiddle));
}
}

Engine::Tree BuildStoreRooms(StoreParts& parts)
{
    auto rooms = std::make_unique<Engine::Object>("Rooms");
    AddFloors(*rooms);
    constexpr Area kWithStage{kSalesFloor.left, kSalesFloor.right, kDoorway.front + 0.2f, kSalesFloor.back};
    AddStripWalls(*rooms, kWithStage, kShopStrips, Room::Sales, parts.shopBlocks);
    AddStripWalls(*rooms, kStorageRoom, kStorageStrips, Room::Storage, parts.storageBlocks);
    AddBackWall(*rooms);
    AddStorageDoor(*rooms, parts);
    rooms->Attach(Thing("Ceiling", Ceiling(kWithStage)));
    rooms->Attach(Thing("Storage ceiling", Ceiling(kStorageRoom)));
    rooms->Attach(Thing("Lamps", HangingLamps(kSalesFloor, 3, 3.2f)));
    rooms->Attach(Thing("Storage lamps", HangingLamps(kStorageRoom, 3, 3.5f)));
    return rooms;
}
}
