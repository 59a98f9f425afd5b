/*
 * Puts together the buildings along the street: houses described by a House, and two fixed
 * buildings for one shared place. The wall surface lies at z = 0, the body reaches back to
 * -kDepth, and whatever decorates the front has a positive z. Helpers append to lists of solids,
 * while window panes go to a WindowPanes component on an object of its own. A builder therefore
 * fills its lists first, moves them into objects, attaches the panes and finally gives the root
 * one collider for the whole block.
 */
#include "game/models/street/Houses.h"
#include "engine/text/Texts.h"
#include "game/models/street/Greenery.h"
#include "game/models/street/Windows.h"

namespace Marrowby
{
namespace
{
constexpr float kStorey = 2.9f, kGroundFloor = 3.3f, kDepth = 7;

/// The front is a plate that casts no shadow, because such a wall is lit evenly; otherwise every sill would leave a smudge on it.
Solids Body(float width, float height, Colour colour)
{
    // Plate and body meet at z = -0.1 without overlapping: the plate takes 0 to -0.1, the body
    // -0.1 to -7. Together they are as deep as the box in AddCollider.
    constexpr float kPlate = 0.1f;
    Solid plate = Block({0, height / 2, -kPlate / 2}, {width, height, kPlate}, 0, colour, 0);
    plate.shadow = false;
    return {plate, Block({0, height / 2, -(kDepth + kPlate) / 2}, {width, height, kDepth - kPlate}, 0, colour, 0)};
}

// Adds one window with its centre at x, y. The remainder of the seed by three decides both what is
// behind the pane and what decorates it: 0 brings a flower box, 1 shutters, 2 neither. The seed
// must not be negative, because % keeps the sign and the remainder would then be none of these.
void AddWindow(Solids& front, WindowPanes& panes, const House& house, float x, float y, int seed)
{
    constexpr float kWide = 1.05f, kHigh = 1.42f;
    Append(front, WindowFrame({kWide, kHigh}, house.trim), {x, y, 0});
    panes.Add({x, y, 0.07f}, {kWide, kHigh}, WindowPanes::Behind(seed % 3), house.trim);
    front.push_back({.position = {x, y - kHigh / 2 - 0.12f, 0.12f}, .size = {kWide + 0.4f, 0.1f, 0.26f}, .rounding = 0.03f,
                     .colour = house.trim});
    // The box stands on the sill: its bottom is 0.79 below the window's centre and the sill's top
    // 0.78, so it sinks in by a centimetre and no gap shows.
    if (seed % 3 == 0) Append(front, FlowerBox(seed, kWide + 0.1f, 0.24f, 0.2f), {x, y - kHigh / 2 - 0.08f, 0.2f});
    else if (seed % 3 == 1)
    {
        // Shutters reach 1.005 m to each side of the centre, so a window needs about 2 m of wall.
        // The columns in BuildHouse are spaced for that.
        for (const float side : {-1.0f, 1.0f})
            front.push_back({.position = {x + side * (kWide / 2 + 0.3f), y, 0.04f}, .size = {0.36f, kHigh + 0.1f, 0.07f},
                             .rounding = 0.03f, .colour = house.accent});
    }
}

// The plant is an object of its own because it collides on the obstacle layer, while the house is
// on the wall layer. Its box is slimmer than the leaves, so only the middle of the plant blocks
// the way. The shadow has to be switched off here as well, since the house does that only for its
// own lists.
Engine::Tree BuildDoorPlant(const House& house)
{
    Solids solids = PlantInPot(PottedPlant::Ball, house.seed, 0xE07A4F, 1.2f);
    Engine::Tree plant = Thing("Plant", house.castsShadow ? std::move(solids) : WithoutShadow(std::move(solids)));
    MakeSolid(*plant, Engine::kLayerObstacle, {0.45f, 1.2f, 0.45f});
    return plant;
}

// Builds the entrance from the wall outwards. Frame, leaf and panels end at z = 0.10, 0.14 and
// 0.155; each layer must stay in front of the one before, or it would vanish in it or flicker.
void AddDoor(Solids& front, const House& house, float x)
{
    front.push_back({.position = {x, 1.3f, 0.04f}, .size = {1.4f, 2.6f, 0.12f}, .rounding = 0.04f, .colour = house.trim});
    front.push_back({.position = {x, 1.16f, 0.1f}, .size = {1.04f, 2.24f, 0.08f}, .rounding = 0.03f, .colour = house.accent,
                     .gloss = 0.3f});
    for (const float y : {0.7f, 1.65f})
        front.push_back({.position = {x, y, 0.14f}, .size = {0.7f, 0.66f, 0.03f}, .rounding = 0.015f,
                         .colour = Mix(house.accent, 0xFFFFFF, 0.16f)});
    front.push_back({.shape = Shape::Ball, .position = {x + 0.4f, 1.12f, 0.17f}, .size = glm::vec3(0.09f), .colour = 0xFFD24D,
                     .gloss = 0.8f});
    front.push_back({.position = {x, 0.06f, 0.45f}, .size = {1.7f, 0.12f, 0.8f}, .rounding = 0.03f, .colour = 0xE6D3B4});
    // The lamp hangs at z = 0.22, free of the wall, so the thin pill above its hood runs back to z
    // = 0 and holds it.
    front.push_back(Glowing(Ball({x, 2.84f, 0.22f}, {0.22f, 0.24f, 0.22f}, 0xFFF0C0), 1.2f));
    front.push_back(Part(Shape::Cone, {x, 2.98f, 0.22f}, {0.32f, 0.16f, 0.32f}, Palette::kDark, 0.3f));
    front.push_back(Pill({x, 3.04f, 0.22f}, {x, 3.1f, 0}, 0.02f, Palette::kDark));
}

void AddShop(Solids& front, const House& house)
{
    // The front is split into a wide window on the left and a door on the right. A house 7 m wide
    // gives wide = 6.1 and glass = 4.4: the window covers -2.93 to 1.47 and the door 1.83 to 2.83.
    // Below a width of 2.6 m there would be no glass left.
    const float wide = house.width - 0.9f, glass = wide - 1.7f, left = -wide / 2;
    front.push_back({.position = {0, 1.42f, 0.04f}, .size = {wide + 0.2f, 2.84f, 0.14f}, .rounding = 0.04f, .colour = house.accent});
    // The picture's width is given as a ratio to its height, here the 1.75 m of the pane. Both
    // must change together, or the goods look stretched.
    Picture::Face goods{.ground = 0xFFE7B8, .below = 0xFFD58A, .width = glass / 1.75f, .marks = {}};
    for (int i = 0; i < 4; ++i)
    {
        goods.marks.push_back(Picture::Box{.at = {0.14f + 0.24f * float(i), 0.93f}, .size = {0.19f, 0.3f},
                                           .colour = Mix(house.accent, 0xFFFFFF, 0.5f), .rounding = 0.03f});
        // Goods are null pointers unless the House sets them, and all four are read here, so a
        // house with a shop has to name four.
        goods.marks.push_back(Picture::Text{.text = house.goods[size_t(i)], .at = {0.14f + 0.24f * float(i), 0.64f}, .size = {0.17f, 0.34f}});
    }
    front.push_back({.position = {left + glass / 2 + 0.12f, 1.5f, 0.1f}, .size = {glass, 1.75f, 0.08f}, .rounding = 0, .colour = 0xFFFFFF,
                     .gloss = 0.5f, .glow = 0.96f,
                     .picture = Picture(std::move(goods))});
    const float door = wide / 2 - 0.72f;
    front.push_back({.position = {door, 1.2f, 0.1f}, .size = {1, 2.3f, 0.08f}, .rounding = 0.03f, .colour = house.trim});
    front.push_back({.position = {door, 1.4f, 0.13f}, .size = {0.74f, 1.6f, 0.06f}, .rounding = 0.02f, .colour = 0xFFE9BE, .gloss = 0.5f,
                     .glow = 0.95f});
    front.push_back(Pill({door - 0.34f, 0.95f, 0.2f}, {door - 0.34f, 1.35f, 0.2f}, 0.02f, 0xFFD24D));
    Append(front, Awning(wide + 0.1f, house.accent), {0, 2.78f, 0});
    // The sign grows with the front up to 4.6 m; a 7 m house already reaches that, as 6.1 * 0.78
    // is 4.76. The same length goes into the picture's ratio below.
    const float sign = std::min(wide * 0.78f, 4.6f);
    front.push_back({.position = {0, 3.3f, 0.2f}, .size = {sign, 0.66f, 0.12f}, .rounding = 0.05f, .colour = 0xFFFFFF, .glow = 1.05f,
                     .picture = Engine::Sign(Engine::LiveTerm(house.shop), house.emoji, Mix(house.accent, 0x2B1A14, 0.25f), sign / 0.66f,
                                             Engine::SeenFrom::Afar)});
}

// Adds what lies above the walls; height is their upper edge. Everything goes into the list of
// walls, except the dormer's pane, which needs the WindowPanes component. Positions across the
// house are shares of its width, so chimney and dormer stay apart: at 7 m they are at 1.96 and
// -1.26.
void AddRoof(Solids& walls, WindowPanes& panes, const House& house, float height)
{
    const float wide = house.width;
    switch (house.roof)
    {
    case House::Roof::Gable:
    {
        walls.push_back({.position = {0, height + 0.02f, -kDepth / 2 + 0.1f}, .size = {wide, 0.24f, kDepth + 0.7f},
                         .rounding = 0.06f, .colour = house.trim});
        // The roof starts 0.1 above the walls while the trim below it reaches 0.14, so the two
        // overlap and no light shows between them.
        walls.push_back({.shape = Shape::Roof, .position = {0, height + 1.2f, -kDepth / 2 + 0.1f},
                         .size = {wide, 2.2f, kDepth + 0.6f}, .colour = house.roofing, .gloss = 0});
        walls.push_back({.position = {wide * 0.28f, height + 2, -2.6f}, .size = {0.7f, 1.5f, 0.7f}, .rounding = 0.04f,
                         .colour = Mix(house.wall, 0x9A4A34, 0.6f)});
        walls.push_back({.position = {wide * 0.28f, height + 2.8f, -2.6f}, .size = {0.86f, 0.14f, 0.86f}, .rounding = 0.04f,
                         .colour = house.trim});
        // A dormer looks out of the roof.
        const float x = -wide * 0.18f;
        walls.push_back({.position = {x, height + 0.82f, -0.9f}, .size = {1.5f, 1.3f, 1.8f}, .rounding = 0.04f, .colour = house.wall});
        panes.Add({x, height + 0.82f, 0.03f}, {0.94f, 0.9f}, WindowPanes::Behind::Curtains, house.trim);
        // The quarter turn sets this little roof at right angles to the big one. It also swaps the
        // lengths: 2.1 now runs from front to back, and 1.76 spans the dormer's 1.5 m with some
        // overhang.
        walls.push_back({.shape = Shape::Roof, .position = {x, height + 1.74f, -0.85f}, .size = {2.1f, 0.6f, 1.76f},
                         .rotation = Engine::FromEuler({0, 90, 0}), .colour = house.roofing, .gloss = 0});
        break;
    }
    case House::Roof::Flat:
        walls.push_back({.position = {0, height + 0.2f, 0.06f}, .size = {wide + 0.3f, 0.5f, 0.5f}, .rounding = 0.08f,
                         .colour = house.trim});
        walls.push_back({.position = {0, height + 0.52f, 0.02f}, .size = {wide * 0.4f, 0.5f, 0.34f}, .rounding = 0.12f,
                         .colour = house.trim});
        walls.push_back({.shape = Shape::Cylinder, .position = {wide * 0.24f, height + 1.1f, -3}, .size = {1.5f, 1.3f, 1.5f},
                         .colour = 0xB87A45});
        // The cone's lower edge is at 1.7 above the walls and the cylinder's top at 1.75, so the
        // lid sits slightly down over it.
        walls.push_back({.shape = Shape::Cone, .position = {wide * 0.24f, height + 2, -3}, .size = {1.7f, 0.6f, 1.7f},
                         .colour = house.roofing});
        break;
    case House::Roof::Terrace:
        walls.push_back({.position = {0, height + 0.08f, 0.04f}, .size = {wide + 0.24f, 0.24f, 0.4f}, .rounding = 0.06f,
                         .colour = house.trim});
        // The two pots beside the parasol get the seed minus and plus three, so that their leaves
        // differ. Below three this gives a negative seed, which the leaf palette copes with.
        Append(walls, FlowerBox(house.seed, wide - 0.4f, 0.4f, 0.4f), {0, height + 0.16f, -0.1f});
        for (const float x : {-0.3f, 0.3f})
            Append(walls, PlantInPot(PottedPlant::Ball, house.seed + int(x * 10), 0xE07A4F, 1.9f), {x * wide, height, -1.4f});
        // A parasol: somebody sits there on warm evenings.
        walls.push_back(Pill({0, height, -1.9f}, {0, height + 2, -1.9f}, 0.04f, Palette::kPaper));
        walls.push_back({.shape = Shape::Cone, .position = {0, height + 2, -1.9f}, .size = {2.6f, 0.55f, 2.6f}, .colour = house.accent});
        break;
    }
}

// One box from the ground to the upper edge of the walls, from z = 0 back to -kDepth. Roofs,
// awnings, steps and signs lie outside it and don't collide.
void AddCollider(Engine::Object& house, float width, float height)
{
    house.SetLayer(Engine::kLayerWall);
    house.Add<Engine::BoxCollider>(glm::vec3(width, height, kDepth), glm::vec3(0, height / 2, -kDepth / 2));
}

/// What is seen through a door of the old arcade: machines that still glimmer. One door says that it is closed.
Picture LastGames(bool saysClosed)
{
    Picture::Face face{.ground = 0x8E78D8, .below = 0x54459B, .width = 0.6f, .marks = {}};
    constexpr Colour kCabinet = 0x3A2F70, kScreens[] = {0x8FE9FF, 0xFF9CC2, 0xFFE27A};
    for (int i = 0; i < 3; ++i)
    {
        // The offset shows each door another cut of the same row. Without the sign the cabinets
        // are at 0.225, 0.675 and 1.125, with it at 0.045, 0.495 and 0.945, so some are cut off by
        // the edge of the picture.
        const float x = (float(i) + (saysClosed ? 0.1f : 0.5f)) * 0.45f, top = i % 2 ? 0.5f : 0.56f;
        face.marks.push_back(Picture::Box{.at = {x, (top + 1) / 2}, .size = {0.36f, 1 - top}, .colour = kCabinet, .rounding = 0.03f});
        face.marks.push_back(Picture::Box{.at = {x, top + 0.12f}, .size = {0.26f, 0.12f}, .colour = kScreens[i], .rounding = 0.015f});
    }
    for (int i = 0; i < 5; ++i)
        face.marks.push_back(Picture::Disc{.at = {0.1f + 0.2f * float(i), i % 2 ? 0.13f : 0.1f}, .radius = 0.018f, .colour = kScreens[i % 3]});
    if (saysClosed)
    {
        // The marks lie on top of each other in this order: white card, slightly smaller pink one,
        // words. The white that is left forms the border.
        face.marks.push_back(Picture::Box{.at = {0.5f, 0.33f}, .size = {0.84f, 0.17f}, .colour = 0xFFFFFF, .rounding = 0.03f});
        face.marks.push_back(Picture::Box{.at = {0.5f, 0.33f}, .size = {0.77f, 0.13f}, .colour = 0xE0458B, .rounding = 0.02f});
        face.marks.push_back(
            Picture::Text{.text = Engine::LiveTerm("SignClosed"), .at = {0.5f, 0.33f}, .size = {0.66f, 0.09f}, .colour = 0xFFFFFF});
    }
    return Picture(std::move(face));
}
}

Solids Awning(float width, Colour colour)
{
    // The | 1 makes the number odd, so the first and the last stripe both have the awning's
    // colour. A width of 3.4 gives 8, which becomes 9 stripes of 0.38 m; the least is 5.
    const int stripes = std::max(4, int(width / 0.42f)) | 1;
    const float stripe = width / float(stripes);
    // The origin is the middle of the cloth's height, not its upper edge. Tilted by 24 degrees,
    // 1.1 m of cloth reaches 1 m out, from 0.22 above the origin at the wall to 0.22 below it,
    // where the hanging strip begins.
    const glm::quat slope = Engine::FromEuler({24, 0, 0});
    Solids awning;
    for (int i = 0; i < stripes; ++i)
    {
        const Colour cloth = i % 2 ? Colour(0xFFF8EC) : colour;
        const float x = (float(i) - float(stripes - 1) / 2) * stripe;
        awning.push_back({.position = {x, 0, 0.52f}, .size = {stripe, 0.05f, 1.1f}, .rotation = slope, .rounding = 0.01f, .colour = cloth});
        awning.push_back({.position = {x, -0.31f, 1.02f}, .size = {stripe, 0.26f, 0.05f}, .rounding = 0.02f, .colour = cloth});
    }
    return WithoutShadow(std::move(awning));
}

// Collects walls and front in separate lists, because the front becomes a child object of its own.
// Each list is moved away when its object is made, so everything must be appended before that.
// With two storeys the walls are 3.3 + 2 * 2.9 = 9.1 m high.
Engine::Tree BuildHouse(const House& house)
{
    const float height = kGroundFloor + kStorey * float(house.storeys);
    Solids walls = Body(house.width, height, house.wall);
    walls.push_back(Block({0, kGroundFloor + 0.3f, 0.02f}, {house.width, 0.16f, 0.16f}, 0.04f, house.trim));
    walls.push_back(Block({0, 0.22f, 0.01f}, {house.width, 0.44f, 0.14f}, 0.03f, Mix(house.wall, 0x6B4630, 0.35f)));
    Engine::Tree windows = Thing("Windows", {});
    auto& panes = *windows->Add<WindowPanes>();
    AddRoof(walls, panes, house, height);

    Solids front;
    // Columns are at least 2.2 m wide once the house has 4.4 m, enough for neighbouring shutters.
    // A width of 7 gives three columns at -2.33, 0 and 2.33; seed 5 then puts the door into column
    // 2, on the right. A negative seed would match no column.
    const int columns = std::max(2, int(house.width / 2.2f)), door = house.seed % columns;
    const auto columnAt = [&](int i) { return (float(i) + 0.5f - float(columns) / 2) * house.width / float(columns); };
    // The row number is a factor in the seed, so that rows differ. For seed 0 and three columns,
    // the lower row gets 1, 2, 3 and the next 0, 2, 4. Without the i + 1, the first column would
    // have equal windows in both rows.
    for (int floor = 0; floor < house.storeys; ++floor)
        for (int i = 0; i < columns; ++i)
            AddWindow(front, panes, house, columnAt(i), kGroundFloor + kStorey * float(floor) + 1.62f,
                      house.seed + (floor ? i : i + 1) * (floor + 1));
    if (!house.shop.empty()) AddShop(front, house);
    else
        for (int i = 0; i < columns; ++i)
        {
            if (i == door) AddDoor(front, house, columnAt(i));
            else AddWindow(front, panes, house, columnAt(i), 1.75f, house.seed * 3 + i * 3);
        }
    Engine::Tree tree = Thing(house.name, house.castsShadow ? std::move(walls) : WithoutShadow(std::move(walls)));
    tree->Attach(Thing("Front", house.castsShadow ? std::move(front) : WithoutShadow(std::move(front))));
    tree->Attach(std::move(windows));
    // The step ends 0.85 m from the middle of the door, so 1.05 puts the pot beside it. Only a
    // house without a shop has this door, hence the same condition as above.
    if (house.shop.empty()) Place(*tree, BuildDoorPlant(house), {columnAt(door) + 1.05f, 0, 0.32f});
    AddCollider(*tree, house.width, height);
    return tree;
}

// Uses the shared width, so that it fills the same gap in the street as the clothing shop. Its
// details are fixed numbers that fit this width and would not follow another one.
Engine::Tree BuildOldArcade()
{
    constexpr float kWidth = kSharedPlaceWidth, kHeight = 6.2f;
    Solids hall{{.position = {0, 0.3f, 0.03f}, .size = {kWidth, 0.6f, 0.16f}, .rounding = 0.04f, .colour = 0x43367A},
                {.position = {0, kHeight + 0.05f, 0.05f}, .size = {kWidth + 0.3f, 0.4f, 0.6f}, .rounding = 0.1f, .colour = 0xF7B32B},
                // Three steps of the gable carry the sign.
                {.position = {0, kHeight + 0.6f, -0.1f}, .size = {6.4f, 0.9f, 0.5f}, .rounding = 0.1f, .colour = 0x7A62C9},
                {.position = {0, kHeight + 1.3f, -0.1f}, .size = {3.8f, 0.8f, 0.46f}, .rounding = 0.1f, .colour = 0x8F78DA},
                {.position = {0, 4.75f, 0.22f}, .size = {7.2f, 1.5f, 0.3f}, .rounding = 0.12f, .colour = 0x2C2358}};
    Append(hall, Body(kWidth, kHeight, 0x5B4B9A), {});
    hall.push_back({.position = {0, 4.75f, 0.4f}, .size = {6.7f, 1.2f, 0.08f}, .rounding = 0.04f, .colour = 0xFFFFFF, .glow = 1.1f,
                    .picture = Engine::Sign(Engine::LiveTerm("SignArcade"), "🕹️", 0xE0458B, 5)});
    constexpr Colour kBulbs[] = {0xFFE066, 0xFF8FB8, 0x7FE0FF};
    for (int i = 0; i < 15; ++i)
    {
        // Fifteen bulbs run from -3.43 to 3.43. Their two rows lie on the rim of the dark board,
        // between its edge and the lit sign, so they cover no letters.
        const float x = (float(i) - 7) * 0.49f;
        for (const float y : {4.08f, 5.42f})
            hall.push_back({.shape = Shape::Ball, .position = {x, y, 0.4f}, .size = glm::vec3(0.15f), .colour = kBulbs[i % 3],
                            .glow = 1.3f});
    }
    // Posters of games that were new long ago, on both sides of the doors.
    constexpr struct { const char* emoji; Colour colour; } kPosters[] = {{"👾", 0x3BB39A}, {"🏀", 0xF2843A}, {"🐍", 0x86B93E},
                                                                         {"🚀", 0x3F8FE0}};
    // Measured from the middle of the building: the door frame ends at 1.55, the inner posters
    // begin at 1.92 and the outer ones end at 4.48, still within the 4.8 m of wall.
    constexpr float kPosterPlaces[] = {-3.9f, -2.5f, 2.5f, 3.9f};
    for (int i = 0; i < 4; ++i)
    {
        hall.push_back({.position = {kPosterPlaces[i], 1.95f, 0.08f}, .size = {1.16f, 1.72f, 0.08f}, .rounding = 0.03f,
                        .colour = 0xF7B32B});
        hall.push_back({.position = {kPosterPlaces[i], 1.95f, 0.13f}, .size = {1, 1.56f, 0.04f}, .rounding = 0, .colour = 0xFFFFFF,
                        .picture = Picture({.ground = kPosters[i].colour, .below = Mix(kPosters[i].colour, 0xFFFFFF, 0.4f), .width = 0.64f,
                                            .marks = {
                            Picture::Disc{.at = {0.5f, 0.46f}, .radius = 0.26f, .colour = {0xFFFFFF, 0.35f}},
                            Picture::Text{.text = kPosters[i].emoji, .at = {0.5f, 0.46f}, .size = {0.7f, 0.42f}},
                            Picture::Text{.text = Engine::LiveTerm("SignPlay"), .at = {0.5f, 0.85f}, .size = {0.7f, 0.14f}}}})});
    }
    hall.push_back({.position = {0, 1.4f, 0.05f}, .size = {3.1f, 2.8f, 0.2f}, .rounding = 0.06f, .colour = 0xF7B32B});
    for (const float x : {-0.69f, 0.69f})
    {
        hall.push_back({.position = {x, 1.3f, 0.12f}, .size = {1.3f, 2.5f, 0.12f}, .rounding = 0.04f, .colour = 0x2C2358, .gloss = 0.5f});
        // Only the right door has x > 0 and says that the arcade is closed. The handles below are
        // at 0.3 of x, which puts them next to the gap between the doors.
        hall.push_back({.position = {x, 1.5f, 0.19f}, .size = {0.96f, 1.6f, 0.04f}, .rounding = 0, .colour = 0xFFFFFF, .glow = 0.9f,
                        .picture = LastGames(x > 0)});
        hall.push_back(Pill({x * 0.3f, 1, 0.26f}, {x * 0.3f, 1.5f, 0.26f}, 0.025f, 0xFFE066));
    }
    Engine::Tree tree = Thing("Old arcade", std::move(hall));
    AddCollider(*tree, kWidth, kHeight);
    return tree;
}

// Lists the parts of the front by hand and borrows only body, awnings and upper windows from the
// helpers. The upper windows still go into the shop's list, so that list may be moved into its
// object only after them.
Engine::Tree BuildClothingShop()
{
    constexpr float kWidth = kSharedPlaceWidth, kHeight = 6.6f;
    Solids shop{{.position = {0, 1.55f, 0.04f}, .size = {kWidth - 0.5f, 3.1f, 0.16f}, .rounding = 0.05f, .colour = 0x3BA99C},
                {.position = {0, kHeight + 0.1f, 0.06f}, .size = {kWidth + 0.3f, 0.5f, 0.5f}, .rounding = 0.12f, .colour = Palette::kPaper},
                {.position = {0, 3.85f, 0.2f}, .size = {6.2f, 0.95f, 0.14f}, .rounding = 0.06f, .colour = 0xFFFFFF, .glow = 1.05f,
                 .picture = Engine::Sign(Engine::LiveTerm("SignClothes"), "👗", 0xE8668B, 6.5f)}};
    Append(shop, Body(kWidth, kHeight, 0xFFD9DE), {});
    // Two windows with what is in fashion, the door between them.
    constexpr const char* kOutfits[2][3] = {{"👗", "👒", "👜"}, {"👕", "🧢", "👟"}};
    for (int side = 0; side < 2; ++side)
    {
        Picture::Face window{.ground = 0xFFF3DA, .below = 0xFFDFA8, .width = 1.5f, .marks = {}};
        for (int i = 0; i < 3; ++i)
        {
            const float x = 0.2f + 0.3f * float(i);
            window.marks.push_back(Picture::Disc{.at = {x, 0.46f}, .radius = 0.2f, .colour = {0xFFFFFF, 0.8f}});
            window.marks.push_back(Picture::Text{.text = kOutfits[side][i], .at = {x, 0.46f}, .size = {0.24f, 0.36f}});
            window.marks.push_back(Picture::Box{.at = {x, 0.9f}, .size = {0.2f, 0.22f}, .colour = 0x9ADBD0, .rounding = 0.03f});
        }
        // The ratio of 1.5 in the picture above is this pane's 3.15 by 2.1 m.
        shop.push_back({.position = {side ? 2.8f : -2.8f, 1.7f, 0.12f}, .size = {3.15f, 2.1f, 0.08f}, .rounding = 0, .colour = 0xFFFFFF,
                        .gloss = 0.5f, .glow = 0.97f,
                        .picture = Picture(std::move(window))});
        Append(shop, Awning(3.4f, 0xE8668B), {side ? 2.8f : -2.8f, 3.02f, 0});
    }
    shop.push_back({.position = {0, 1.35f, 0.12f}, .size = {1.5f, 2.6f, 0.08f}, .rounding = 0.04f, .colour = Palette::kPaper});
    shop.push_back({.position = {0, 1.4f, 0.16f}, .size = {1.16f, 2.2f, 0.06f}, .rounding = 0.03f, .colour = 0xFFEFC9, .gloss = 0.5f,
                    .glow = 0.95f});
    // This House is never built. It only hands its colours to AddWindow, with the trim left at its
    // default.
    const House upstairs{.name = {}, .wall = {}, .accent = 0x3BA99C};
    Engine::Tree windows = Thing("Windows", {});
    auto& panes = *windows->Add<WindowPanes>();
    // Seeds 0, 3, 6 and 9 give each of the four windows a flower box, with other flowers in it.
    for (int i = 0; i < 4; ++i) AddWindow(shop, panes, upstairs, (float(i) - 1.5f) * 2.3f, 5.45f, i * 3);
    Engine::Tree tree = Thing("Clothing shop", std::move(shop));
    tree->Attach(std::move(windows));
    AddCollider(*tree, kWidth, kHeight);
    return tree;
}
}
