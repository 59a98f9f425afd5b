#include "game/models/goods/BoxModel.h"
#include "game/models/goods/UnitGrid.h"

namespace Marrowby
{
namespace
{
constexpr float kWall = 0.014f, kTape = 0.075f;

constexpr float kHeadroom = 0.012f, kGap = 0.025f; // above the units, and between them
constexpr glm::vec3 kSmallestBox{0.4f, 0.2f, 0.3f};

/// The product on white, its name on the category's colour below.
Picture SquareLabel(const BoxLook& look)
{
    return Picture({.ground = Palette::kPaper, .marks = {
        Picture::Text{.text = look.emoji, .at = {0.5f, 0.4f}, .size = {0.74f, 0.68f}},
        Picture::Box{.at = {0.5f, 0.88f}, .size = {1, 0.26f}, .colour = look.category.colour},
        Picture::Text{.text = look.name, .at = {0.5f, 0.875f}, .size = {0.88f, 0.19f}}}});
}

/// The name beside the product: on a low box it would be too small below it.
constexpr float kWideLabel = 2.2f; // heights
Picture WideLabel(const BoxLook& look)
{
    return Picture({.ground = Palette::kPaper, .width = kWideLabel, .sharpness = 2, .marks = {
        Picture::Text{.text = look.emoji, .at = {0.21f, 0.5f}, .size = {0.38f, 0.86f}},
        Picture::Box{.at = {0.71f, 0.5f}, .size = {0.58f, 1}, .colour = look.category.colour},
        Picture::Text{.text = look.name, .at = {0.71f, 0.5f}, .size = {0.52f, 0.42f}}}});
}

/// As large as a face of that size allows. It looks along z.
Solid Label(const BoxLook& look, const glm::vec2& face, const glm::vec3& position)
{
    const glm::vec2 room = face * 0.84f;
    const bool isWide = room.x > room.y * kWideLabel * 0.85f;
    const float high = std::min(room.y, isWide ? room.x / kWideLabel : room.x);
    return {.position = position, .size = {isWide ? high * kWideLabel : high, high, 0.007f}, .rounding = 0, .colour = 0xFFFFFF, .gloss = 0,
            .picture = isWide ? WideLabel(look) : SquareLabel(look)};
}

Solids CardboardSide(const BoxLook& look, float wide, bool isEnd)
{
    const float high = look.size.y;
    Solids side{Block({0, high / 2, -kWall / 2}, {wide, high, kWall}, 0.005f, look.colour, 0),
                Label(look, {wide, high * 0.94f}, {0, high * 0.46f, 0})};
    if (isEnd) side.push_back(Block({0, high * 0.945f, 0}, {kTape, high * 0.11f, 0.007f}, 0, look.category.colour, 0.5f));
    else side.push_back(Label(look, {wide, high}, {0, high * 0.52f, -kWall - 0.001f})); // whoever carries it sees the far wall from inside
    return side;
}

/// Slats with gaps, through which the goods show, on a post at one corner.
Solids CrateSide(const BoxLook& look, float wide)
{
    constexpr Colour kWood = 0xE8C38C;
    constexpr float kPost = 0.034f;
    const float high = look.size.y, slat = high * 0.24f;
    Solids side{Block({(wide - kPost) / 2 + 0.003f, high / 2, -kPost / 2 + 0.003f}, {kPost, high, kPost}, 0.006f, 0xB9824A, 0),
                Label(look, {wide * 0.8f, high * 0.8f}, {0, high * 0.42f, 0})};
    for (int i = 0; i < 3; ++i)
        side.push_back(Block({0, slat / 2 + float(i) * high * 0.32f, -kWall / 2}, {wide - 0.01f, slat, kWall}, 0.005f,
                             i == 2 ? look.category.colour : kWood, 0.05f));
    return side;
}

/// Half of the lid; its origin is on the hinge and it reaches along its own +z.
void AddFlap(Engine::Object& box, const BoxLook& look, const glm::vec3& hinge, float yaw, float width, float length, bool isOuter)
{
    Solids flap{{.position = {0, 0, length / 2}, .size = {width, kWall, length}, .rounding = 0.004f,
                 .colour = Mix(look.colour, 0xFFFFFF, 0.12f), .gloss = 0}};
    if (isOuter)
    {
        const float picture = std::min(length * 0.82f, 0.2f);
        flap.push_back({.position = {0, 0.002f, length - kTape / 4}, .size = {width + 0.004f, kWall, kTape / 2}, .rounding = 0,
                        .colour = look.category.colour, .gloss = 0.5f});
        flap.push_back({.position = {0, 0.002f, (length - kTape / 2) / 2}, .size = {picture, picture, kWall},
                        .rotation = Engine::FromEuler({-90, 0, 0}), .rounding = 0, .colour = Mix(look.colour, 0xFFFFFF, 0.12f),
                        .gloss = 0, .picture = Engine::Emblem(look.emoji)});
    }
    // Open, it hangs in front of the side's label, so it has its own below.
    flap.push_back(Turned(Label(look, {width, length}, {0, -kWall / 2 + 0.002f, length / 2}), {90, 180, 0}));
    Place(box, std::make_unique<Engine::Object>("Hinge"), hinge, yaw)->Attach(Thing("Flap", std::move(flap)));
}
}

Engine::Tree BuildBox(const BoxLook& look)
{
    const glm::vec3 size = look.size;
    const Colour inside = Mix(look.colour, 0x6B4630, 0.3f);
    Solids solids{{.position = {0, kWall / 2, 0}, .size = {size.x, kWall, size.z}, .rounding = 0, .colour = inside, .gloss = 0}};
    solids.push_back(Turned(Label(look, {size.x * 0.7f, size.z * 0.7f}, {0, 0.0025f, 0}), {90, 0, 0})); // it may land on its lid
    AppendToSides(solids, size,
                  [&](float wide, bool isEnd) { return look.crate ? CrateSide(look, wide) : CardboardSide(look, wide, isEnd); });
    Engine::Tree box = Thing("Box", std::move(solids));
    if (look.crate) return box;
    for (const float side : {-1.0f, 1.0f})
    {
        AddFlap(*box, look, {0, size.y + 0.004f, side * size.z / 2}, side < 0 ? 0 : 180, size.x, size.z / 2 - 0.001f, true);
        AddFlap(*box, look, {side * size.x / 2, size.y - 0.010f, 0}, side < 0 ? 90 : -90, size.z - 0.03f, size.x * 0.3f, false);
    }
    return box;
}

void OpenFlaps(Engine::Object& box, float share)
{
    constexpr float kOpen = 218; // degrees: they hang outside, and the goods are in full view
    for (Engine::Object* child : box.Children())
        if (Engine::Object* flap = child->FindChild("Flap")) flap->SetLocalEuler({-share * kOpen, 0, 0});
}

Packing Pack(int count, const glm::vec3& unitSize)
{
    constexpr glm::vec3 kWalls{2 * kWall, 2 * kWall + kHeadroom, 2 * kWall};
    constexpr float kLayered = 0.8f; // one layer shows everything, which is worth slightly smaller units
    const glm::vec3 cell = unitSize + glm::vec3(kGap, 0, kGap);

    Packing packing;
    glm::ivec3 grid(1);
    float best = 0;
    for (int layers = 1; layers <= count; ++layers)
    {
        for (int rows = 1; rows * layers <= count; ++rows)
        {
            if (count % (rows * layers) != 0) continue;
            const glm::ivec3 tried(count / (rows * layers), layers, rows);
            const glm::vec3 fits = (kLargestBox - kWalls) / (cell * glm::vec3(tried));
            const float scale = std::min({fits.x, fits.y, fits.z, 1.0f}), worth = layers > 1 ? scale * kLayered : scale;
            if (worth <= best) continue;
            best = worth;
            grid = tried;
            packing.unitScale = scale;
        }
    }

    const glm::vec3 goods = cell * glm::vec3(grid) * packing.unitScale;
    packing.size = glm::clamp(goods + kWalls, kSmallestBox, kLargestBox);
    packing.places = PlacesIn({packing.size.x - kWalls.x, goods.y, packing.size.z - kWalls.z}, grid);
    const float topLayer = packing.places.back().y;
    for (glm::vec3& place : packing.places) place.y = kWall + topLayer - place.y;
    return packing;
}
}
