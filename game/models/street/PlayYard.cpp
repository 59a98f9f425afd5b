/*
 * Builds two walled corners beside the street as one tree, the court and the booth. Each is a
 * floor object placed at the middle of its area, with walls below it, so fittings and murals
 * attached to it are measured from that middle. The gates hang on the yard itself and use the
 * yard's coordinates. Their doors and shutters are handed out through StoreParts as plain pointers
 * into the returned tree, which stays their owner.
 */
#include "game/models/street/PlayYard.h"
#include "engine/text/Texts.h"
#include "engine/visual/LampLight.h"
#include "game/models/street/Furniture.h"
#include "game/models/street/Greenery.h"
#include "game/models/street/StoreParts.h"

namespace Marrowby
{
namespace
{
constexpr float kYardWall = 0.3f, kYardWallHeight = 3.7f, kYardGateHeight = 2.7f;

// What differs between the two corners. The title serves both as the object's name and as the term
// on the sign.
struct CornerLook
{
    const char *title, *emoji;
    Colour wall, accent, floor;
    float gate; ///< metres wide
};
constexpr CornerLook kCourtLook{"SignBasketball", "🏀", 0xF3C9A0, 0xE8642C, 0x4FA8A0, 4.4f};
constexpr CornerLook kBoothLook{"SignGames", "🕹️", 0x8F78DA, 0xE0458B, 0x5B4B9A, 3.2f};

/// Floor, walls and a gate towards the street, with a sign above it.
Engine::Object* AddCorner(Engine::Object& yard, const Places::Area& area, const CornerLook& look)
{
    const float width = area.Width(), depth = area.Depth(), front = (depth - kYardWall) / 2;
    Engine::Tree floor = Thing(look.title, {Block({0, -0.2f, 0}, {width, 0.41f, depth}, 0, look.floor, 0.03f)});
    // The top of the collider is at 0, while the visible floor ends 5 mm higher, at -0.2 + 0.41 /
    // 2.
    floor->Add<Engine::BoxCollider>(glm::vec3(width, 1, depth), glm::vec3(0, -0.5f, 0));
    floor->Add<Engine::LampLight>(std::vector<Engine::LampLight::Pool>{{.half = {width / 2 - 1, depth / 2 - 1}, .strength = 0.8f,
                                                                        .height = kYardWallHeight}});
    Engine::Object* walls = floor->Attach(Thing("Walls", {}));
    walls->SetLayer(Engine::kLayerWall);
    Solids solids;
    // Adds collider, wall and coping together. A bottom above 0 leaves an opening below: over the
    // gate the wall runs from 2.7 to 3.7, and the accent band at the foot is left out.
    const auto wall = [&](float x, float z, const glm::vec2& size, float bottom = 0) {
        const glm::vec3 middle(x, (bottom + kYardWallHeight) / 2, z), extent(size.x, kYardWallHeight - bottom, size.y);
        walls->Add<Engine::BoxCollider>(extent, middle);
        solids.push_back(Block(middle, extent, 0, look.wall, 0));
        solids.push_back(Block({x, kYardWallHeight, z}, {size.x + 0.1f, 0.14f, size.y + 0.1f}, 0.04f, Palette::kPaper));
        if (bottom == 0) solids.push_back(Block({x, 0.45f, z}, {size.x + 0.04f, 0.9f, size.y + 0.04f}, 0.01f, look.accent, 0)); };
    // The court is 7 m wide with a gate of 4.4 m, which leaves a pillar of 1.3 m on either side,
    // with its middle 2.85 m from the centre.
    const float pillar = (width - look.gate) / 2;
    wall(0, -front, {width, kYardWall});
    wall(0, front, {look.gate, kYardWall}, kYardGateHeight);
    for (const float side : {-1.0f, 1.0f})
    {
        // Shorter by two wall thicknesses, so that the side walls fit between front and back
        // instead of overlapping them.
        wall(side * (width - kYardWall) / 2, 0, {kYardWall, depth - 2 * kYardWall});
        wall(side * (width - pillar) / 2, front, {pillar, kYardWall});
    }
    solids.push_back({.position = {0, 3.17f, depth / 2 + 0.04f}, .size = {3.1f, 0.76f, 0.1f}, .rounding = 0.05f, .glow = 1.05f,
                      .picture = Engine::Sign(Engine::LiveTerm(look.title), look.emoji, look.accent, 4.1f)});
    // The walls were attached with an empty model so that colliders could go onto them; the solids
    // follow here, once all are collected.
    walls->Get<Engine::Model>()->SetSolids(WithoutShadow(std::move(solids)));
    return Place(yard, std::move(floor), area.Centre());
}

/// Hangs from its origin. What is waiting behind it can be seen.
Solids YardGrille(float width)
{
    Solids bars{Block({0, 0.06f - kYardGateHeight, 0}, {width, 0.12f, 0.07f}, 0.02f, 0xF7B32B)};
    for (const float y : {-0.1f, -0.9f, -1.8f}) bars.push_back(Block({0, y, 0}, {width, 0.04f, 0.04f}, 0, Palette::kSteel));
    for (float x = 0.2f - width / 2; x < width / 2 - 0.1f; x += 0.2f)
        bars.push_back(Block({x, -kYardGateHeight / 2, 0}, {0.025f, kYardGateHeight, 0.025f}, 0, Palette::kSteel));
    return WithoutShadow(std::move(bars));
}

struct YardGate { Engine::Object *doors, *shutter; };

// Unlike the walls, both parts are placed in the yard's own coordinates, in the middle of the
// opening that AddCorner left. Only the doors get a collider; the shutter is just to look at.
YardGate AddGate(Engine::Object& yard, const Places::Area& area, const CornerLook& look, int level)
{
    const glm::vec3 middle(area.Centre().x, 0, area.back - kYardWall / 2);
    Engine::Tree doors = Thing("Doors", {{.position = {0, 1.45f, 0.05f}, .size = {1.5f, 0.5f, 0.04f}, .rounding = 0.02f, .glow = 1,
                                          .picture = Engine::Sign(Engine::LiveTerm("SignLevel", {{"VALUE", std::to_string(level)}}), "🔒",
                                                                  Palette::kDark, 3)}});
    MakeSolid(*doors, Engine::kLayerWall, {look.gate, kYardGateHeight, kYardWall});
    // The grille is described downwards from its origin, so it is placed at the top of the gate.
    return {Place(yard, std::move(doors), middle),
            Place(yard, Thing("Shutter", YardGrille(look.gate)), middle + glm::vec3(0, kYardGateHeight, 0))};
}

/// Around the middle of the court.
Solids CourtFittings()
{
    using namespace PlayYard;
    // Measured from the middle of the court: line is where players stand, back the inner face of
    // the rear wall, key halfway between them.
    const float line = kThrowLine.z - kCourt.Centre().z, back = kYardWall - kCourt.Depth() / 2, key = (line + back) / 2;
    Solids court{Block({0, 0.004f, key}, {2.6f, 0.012f, line - back}, 0, 0xF2A05A, 0.03f),
                 Part(Shape::Cylinder, {0, 0.002f, line}, {2.6f, 0.012f, 2.6f}, 0xF7C873, 0.03f),
                 Block({0, 0.008f, line}, {2.68f, 0.012f, 0.1f}, 0, Palette::kPaper)};
    const char* const kTips[][2] = {{"SignStandOnLine", "👟"}, {"SignHoldToThrow", "✋"}};
    for (int i = 0; i < 2; ++i)
    {
        const float side = i == 0 ? 1 : -1;
        court.push_back(Block({side * 1.3f, 0.008f, key}, {0.08f, 0.012f, line - back}, 0, Palette::kPaper));
        court.push_back({.position = {side * 2.05f, 1.75f, back + 0.02f}, .size = {2, 0.46f, 0.05f}, .rounding = 0.02f, .glow = 1,
                         .picture = Engine::Sign(Engine::LiveTerm(kTips[i][0]), kTips[i][1], Palette::kTeal, 4.35f)});
        // Counted from the inner face of the rear wall, so the trees stand behind it, outside the
        // court.
        Append(court, WithoutShadow(StreetTree(30 + i, 6)), {side * 2.4f, 0, back - 2.2f});
    }
    return court;
}

/// Flags and painted balls on the long walls of the court, around its middle.
Solids CourtMurals()
{
    using PlayYard::kCourt;
    constexpr const char* kEmblems[] = {"🏀", "🏆", "⭐"};
    const float third = (kCourt.Depth() - 2 * kYardWall) / 3, top = kYardWallHeight - 0.15f;
    Solids wall, both;
    for (int i = 0; i < 3; ++i)
    {
        // The inner length of the wall is cut into thirds. Each bunting ends where the next one
        // begins, so they join into one chain.
        const float x = third * float(i - 1);
        AddBunting(wall, {x - third / 2, top, 0.05f}, {x + third / 2, top, 0.05f});
        wall.push_back(Disc({x, 1.95f, 0}, 1.3f, 0.03f, i % 2 ? kCourtLook.accent : kCourtLook.floor));
        wall.push_back(Sticker({x, 1.95f, 0.025f}, glm::vec2(1.1f), Engine::Emblem(kEmblems[i])));
    }
    // One wall is described facing +z and used twice; the opposite turns make both copies face
    // into the court.
    for (const float side : {-1.0f, 1.0f}) Append(both, wall, {side * (kCourt.Width() / 2 - kYardWall), 0, 0}, side * -90);
    return WithoutShadow(std::move(both));
}

/// Around the middle of the booth: its roof, and a chain of bulbs along the back.
Solids BoothFittings()
{
    using PlayYard::kBooth;
    constexpr Colour kBulbs[] = {0xFFE066, 0xFF8FB8, 0x7FE0FF};
    Solids booth{Block({0, 3.2f, 0}, {kBooth.Width() - kYardWall, 0.2f, kBooth.Depth() - kYardWall}, 0, 0x7A62C9, 0)};
    for (int i = 0; i < 13; ++i)
    {
        // The bulbs hang in a curve: 2.6 m high in the middle, about 2.84 m at the ends, where x
        // is 1.56.
        const float x = 0.26f * float(i - 6), z = kYardWall + 0.06f - kBooth.Depth() / 2;
        booth.push_back(Glowing(Ball({x, 2.6f + 0.1f * x * x, z}, glm::vec3(0.11f), kBulbs[i % 3]), 1.3f));
    }
    return WithoutShadow(std::move(booth));
}
}

Engine::Tree BuildPlayYard(StoreParts& parts)
{
    using namespace PlayYard;
    auto yard = std::make_unique<Engine::Object>("Play yard");
    Engine::Object* field = AddCorner(*yard, kCourt, kCourtLook);
    field->Attach(Thing("Fittings", CourtFittings()));
    field->Attach(Thing("Murals", CourtMurals()));
    AddCorner(*yard, kBooth, kBoothLook)->Attach(Thing("Fittings", BoothFittings()));
    const YardGate court = AddGate(*yard, kCourt, kCourtLook, kBasketballLevel), booth = AddGate(*yard, kBooth, kBoothLook, kArcadeLevel);
    parts.basketBallDoors = court.doors;
    parts.basketBallShutter = court.shutter;
    parts.arcadeDoors = booth.doors;
    parts.arcadeShutter = booth.shutter;
    return yard;
}
}
