/*
 * Builds the furnishings of the store from lists of simple solids and gathers them under one
 * object. The Build functions for single pieces return trees that stand on their own origin at
 * floor level; BuildFurniture places them, gives them colliders and notes in StoreParts those that
 * are needed later. Wall signs and bunting are different: their solids are given directly in the
 * coordinates of the store and have no collider.
 */
#include "game/scene/Furniture.h"
#include "game/scene/Greenery.h"
#include "game/scene/Places.h"
#include "game/scene/Store.h"

namespace Marrowby
{
using namespace Places;

namespace
{
constexpr Colour kWood = 0xC98F55, kDarkWood = 0x9A6238, kDark = 0x3F4150;

// Expects a thing whose origin is on the floor. The box is raised by half its height to match: the
// table's 0.8 puts the centre at 0.4, so it reaches from 0 to 0.8. Layer and collider come first,
// because Place takes the tree over; the pointer returned doesn't own it.
Engine::Object* Obstacle(Engine::Object& parent, Engine::Tree thing, const glm::vec3& at, float yaw, const glm::vec3& size)
{
    thing->SetLayer(Engine::kLayerObstacle);
    thing->Add<Engine::BoxCollider>(size, glm::vec3(0, size.y / 2, 0));
    return Place(parent, std::move(thing), at, yaw);
}

/// A clock and painted signs high on the walls, above what players hang there.
Solids WallSigns()
{
    struct Sign { const char* emoji; Colour colour; };
    constexpr Sign kSigns[] = {{"🍎", 0xE8564A}, {"🥐", 0xF2A63B}, {"🧀", 0xF7C531}, {"🥛", 0x5AA9E0},
                               {"🥕", 0xF2843A}, {"🍇", 0x9A6FD0}, {"🍪", 0xC98F55}, {"🐟", 0x3BA99C}};
    Solids signs;
    constexpr float kApart = 2.3f, kHeight = 2.86f, kPaint = 0.96f; // the picture and the disc below it shall be equally bright
    // A sign has three layers, each 0.02 further from the back edge than the last. Their
    // thicknesses put the front faces at z - 0.005 for the white rim, z - 0.025 for the coloured
    // disc and z - 0.035 for the picture, so none covers the next or lies in the same plane.
    const float z = kSalesFloor.back - 0.06f;
    int i = 0;
    for (float x = kSalesFloor.left + 1.2f; x < kSalesFloor.right; x += kApart, ++i)
    {
        // Keeps the storage doorway free. A rim has a radius of 0.43, so signs stay at least 0.97
        // away from the middle of the doorway. The counter still moves on, so the picture due here
        // is left out and not pushed to the next place.
        if (std::abs(x - kStorageDoorway.Centre().x) < 1.4f) continue;
        // The 8 is the length of kSigns and has to change with it.
        const Sign& sign = kSigns[i % 8];
        // A cylinder stands along y; a quarter turn about x lays it flat against the wall.
        const glm::quat upright = Engine::FromEuler({90, 0, 0});
        signs.push_back({.shape = Shape::Cylinder, .position = {x, kHeight, z + 0.02f}, .size = {0.86f, 0.05f, 0.86f}, .rotation = upright,
                         .colour = 0xFFFDF6});
        signs.push_back({.shape = Shape::Cylinder, .position = {x, kHeight, z}, .size = {0.76f, 0.05f, 0.76f}, .rotation = upright,
                         .colour = sign.colour, .glow = kPaint});
        signs.push_back({.position = {x, kHeight, z - 0.02f}, .size = {0.46f, 0.46f, 0.03f}, .rounding = 0, .colour = sign.colour,
                         .glow = kPaint,
                         .picture = Picture({.ground = sign.colour,
                                             .marks = {Picture::Text{.text = sign.emoji, .size = {0.96f, 0.96f}}}})});
    }
    return signs;
}

/// Little flags on a string, from one point to another.
void AddBunting(Solids& flags, const glm::vec3& from, const glm::vec3& to)
{
    constexpr Colour kFlags[] = {0xF5712C, 0xFFD24D, 0x3BA99C, 0xFF8FA3, 0x5AA9E0};
    // Rounds down, so flags are spaced at least 0.34 apart: a string of 5.016 gets 14 flags, one
    // every 0.358. Points closer together than 0.34 give 0, and then the loop doesn't run and
    // nothing is divided by that 0.
    const int count = int(glm::length(to - from) / 0.34f);
    const auto at = [&](int i) {
        const float t = float(i) / float(count);
        // The string sags as a parabola: nothing at either end, so neighbouring strings meet
        // exactly, and 1.2 * 0.25 = 0.3 in the middle.
        return glm::mix(from, to, t) - glm::vec3(0, 1.2f * t * (1 - t), 0); };
    // Turns the flags along the string as seen from above. The minus is needed because a positive
    // turn about y swings the x axis towards negative z: 5 along x and 0.4 along z give about -4.6
    // degrees.
    const float yaw = glm::degrees(std::atan2(-(to.z - from.z), to.x - from.x));
    for (int i = 0; i < count; ++i)
    {
        const glm::vec3 middle = (at(i) + at(i + 1)) * 0.5f;
        // One straight piece of string serves three flags. The last is cut short at the end: with
        // 14 flags, the piece from 12 stops at 14 instead of 15.
        if (i % 3 == 0) flags.push_back(Pill(at(i), at(std::min(i + 3, count)), 0.006f, 0xFFFDF6));
        // The right-hand turn applies first: it sets the square on its corner, and the yaw then
        // lines it up with the string.
        flags.push_back({.position = middle - glm::vec3(0, 0.07f, 0), .size = {0.17f, 0.17f, 0.012f},
                         .rotation = Engine::FromEuler({0, yaw, 0}) * Engine::FromEuler({0, 0, 45}), .rounding = 0.004f,
                         .colour = kFlags[i % 5], .gloss = 0});
    }
}
}

Engine::Tree BuildLaptopTable()
{
    // Heights count from the floor. The board's upper face is at 0.74 + 0.03 = 0.77, and the
    // lamp's foot, the papers and the laptop are set to begin at about that height. If the board
    // moves, they all have to move with it.
    Solids table{{.position = {0, 0.74f, 0}, .size = {1.5f, 0.06f, 0.7f}, .rounding = 0.025f, .colour = kWood, .gloss = 0.3f},
                 {.position = {0.5f, 0.46f, -0.02f}, .size = {0.42f, 0.5f, 0.58f}, .rounding = 0.025f, .colour = 0x3BA99C},
                 // A lamp, a mug and papers say that somebody works here.
                 Pill({-0.58f, 0.78f, -0.18f}, {-0.52f, 1.1f, -0.2f}, 0.014f, 0xF7B32B),
                 Pill({-0.52f, 1.1f, -0.2f}, {-0.4f, 1.2f, -0.1f}, 0.014f, 0xF7B32B),
                 {.shape = Shape::Cylinder, .position = {-0.58f, 0.785f, -0.18f}, .size = {0.18f, 0.03f, 0.18f}, .colour = 0xF7B32B},
                 {.shape = Shape::Cone, .position = {-0.37f, 1.16f, -0.07f}, .size = {0.2f, 0.15f, 0.2f},
                  .rotation = Engine::FromEuler({-20, 0, 18}), .colour = 0xF7B32B, .gloss = 0.4f},
                 {.shape = Shape::Ball, .position = {-0.355f, 1.1f, -0.055f}, .size = {0.11f, 0.07f, 0.11f}, .colour = 0xFFF6DA,
                  .glow = 1.4f},
                 {.shape = Shape::Cylinder, .position = {0.42f, 0.82f, 0.12f}, .size = {0.09f, 0.11f, 0.09f}, .colour = 0xE8564A,
                  .gloss = 0.5f},
                 {.shape = Shape::Cylinder, .position = {0.42f, 0.872f, 0.12f}, .size = {0.075f, 0.01f, 0.075f}, .colour = 0x5B3A2B},
                 {.position = {0.62f, 0.775f, -0.05f}, .size = {0.2f, 0.012f, 0.28f}, .rotation = Engine::FromEuler({0, 14, 0}),
                  .rounding = 0.003f, .colour = 0xFFFDF6, .gloss = 0},
                 {.position = {0.6f, 0.785f, -0.04f}, .size = {0.2f, 0.012f, 0.28f}, .rotation = Engine::FromEuler({0, -8, 0}),
                  .rounding = 0.003f, .colour = 0xFFF3CF, .gloss = 0}};
    // Two drawer fronts with a knob each. The cabinet ends at z = 0.27 and the fronts at 0.285, so
    // they stand out by 0.015 and don't flicker against it.
    for (const float y : {0.34f, 0.58f})
    {
        table.push_back({.position = {0.5f, y, 0.275f}, .size = {0.36f, 0.2f, 0.02f}, .rounding = 0.01f, .colour = 0x55BDB0});
        table.push_back({.shape = Shape::Ball, .position = {0.5f, y, 0.295f}, .size = glm::vec3(0.04f), .colour = 0xFFE39A});
    }
    for (const float z : {-0.28f, 0.28f}) table.push_back(Pill({-0.68f, 0.04f, z}, {-0.66f, 0.72f, z}, 0.032f, kDarkWood));

    Engine::Tree tree = Thing("Laptop table", std::move(table));
    const glm::quat open = Engine::FromEuler({-16, 0, 0});
    // The screen turns about its lower edge. Its middle is half its height of 0.33 away from the
    // hinge, measured along the tilted direction, so the edge stays at the hinge when the angle in
    // `open` changes. The lit picture is offset in the same tilted direction and thus stays on the
    // screen's face; its width of 1.61 is the ratio of 0.46 to 0.285.
    const glm::vec3 hinge(0, 0.79f, -0.08f), screen = hinge + open * glm::vec3(0, 0.165f, 0);
    tree->Attach(Thing("Laptop", {
        {.position = {0, 0.782f, 0.07f}, .size = {0.5f, 0.022f, 0.32f}, .rounding = 0.01f, .colour = 0xDDE3E8, .gloss = 0.5f},
        {.position = {0, 0.795f, 0.02f}, .size = {0.43f, 0.008f, 0.14f}, .rounding = 0.003f, .colour = kDark},
        {.position = {0, 0.795f, 0.16f}, .size = {0.15f, 0.006f, 0.09f}, .rounding = 0.003f, .colour = 0xC6CED5},
        {.position = screen, .size = {0.5f, 0.33f, 0.02f}, .rotation = open, .rounding = 0.009f, .colour = 0xDDE3E8, .gloss = 0.5f},
        {.position = screen + open * glm::vec3(0, 0.004f, 0.008f), .size = {0.46f, 0.285f, 0.01f}, .rotation = open, .rounding = 0,
         .colour = 0xFFFFFF, .glow = 1.1f,
         .picture = Picture({.ground = 0x5CC3FF, .below = 0x2F9BEF, .width = 1.61f, .sharpness = 2, .marks = {
             Picture::Box{.at = {0.5f, 0.09f}, .size = {1, 0.18f}, .colour = 0xF5712C},
             Picture::Text{.text = "Store", .at = {0.16f, 0.09f}, .size = {0.22f, 0.12f}},
             Picture::Box{.at = {0.22f, 0.55f}, .size = {0.26f, 0.5f}, .colour = 0xFFFDF6, .rounding = 0.06f},
             Picture::Text{.text = "🛒", .at = {0.22f, 0.55f}, .size = {0.2f, 0.36f}},
             Picture::Box{.at = {0.5f, 0.55f}, .size = {0.26f, 0.5f}, .colour = 0xFFFDF6, .rounding = 0.06f},
             Picture::Text{.text = "📦", .at = {0.5f, 0.55f}, .size = {0.2f, 0.36f}},
             Picture::Box{.at = {0.78f, 0.55f}, .size = {0.26f, 0.5f}, .colour = 0xFFFDF6, .rounding = 0.06f},
             Picture::Text{.text = "📊", .at = {0.78f, 0.55f}, .size = {0.2f, 0.36f}}}})}}));
    return tree;
}

Engine::Tree BuildBin(Colour colour, std::string emoji)
{
    Engine::Tree bin = Thing("Bin", {
        {.position = {0, 0.38f, 0}, .size = {0.46f, 0.72f, 0.42f}, .rounding = 0.06f, .colour = colour, .gloss = 0.35f},
        {.position = {0, 0.04f, 0}, .size = {0.42f, 0.08f, 0.38f}, .rounding = 0.02f, .colour = kDark},
        {.position = {0, 0.42f, 0.205f}, .size = {0.26f, 0.26f, 0.02f}, .rounding = 0, .colour = 0xFFFFFF,
         .picture = Picture({.ground = Mix(colour, 0xFFFFFF, 0.75f),
                             .marks = {Picture::Text{.text = std::move(emoji), .size = {0.8f, 0.8f}}}})}});
    // The lid's origin is at the back upper edge of the bin, and its solids reach forward from
    // there. Turning the object "Lid" about x therefore opens it like a hinge. Closed, its
    // underside is at 0.76 + 0.02 - 0.035 = 0.745, just above the body, which ends at 0.74.
    Place(*bin, Thing("Lid", {{.position = {0, 0.02f, 0.22f}, .size = {0.5f, 0.07f, 0.46f}, .rounding = 0.03f,
                               .colour = Mix(colour, 0xFFFFFF, 0.2f), .gloss = 0.35f},
                              {.position = {0, 0.065f, 0.3f}, .size = {0.16f, 0.03f, 0.05f}, .rounding = 0.014f,
                               .colour = kDark}}), {0, 0.76f, -0.22f});
    return bin;
}

// Made of three objects, so that head and tail can move without the body. Body parts count from
// the floor below the cushion, while those of the head and the tail count from the point where
// each is attached.
Engine::Tree BuildKitten()
{
    constexpr Colour kFur = 0xF2A24B, kStripe = 0xD47A2A, kWhite = 0xFFF6E6;
    // The low gloss is meant for fur; nose and eyes pass a higher one.
    const auto ball = [](const glm::vec3& at, const glm::vec3& size, Colour colour,
                         float gloss = 0.05f) { return Solid{.shape = Shape::Ball, .position = at, .size = size, .colour = colour,
                                                             .gloss = gloss}; };
    Engine::Tree kitten = Thing("Kitten", {
        // It sits on a cushion.
        {.position = {0, 0.05f, 0}, .size = {0.56f, 0.1f, 0.5f}, .rounding = 0.048f, .colour = 0x5AA9E0},
        {.position = {0, 0.09f, 0}, .size = {0.46f, 0.06f, 0.4f}, .rounding = 0.028f, .colour = 0x83C3EE},
        ball({0, 0.23f, -0.04f}, {0.25f, 0.28f, 0.28f}, kFur), ball({0, 0.25f, 0.045f}, {0.17f, 0.22f, 0.16f}, kWhite),
        ball({-0.1f, 0.15f, 0.02f}, {0.13f, 0.12f, 0.2f}, kFur), ball({0.1f, 0.15f, 0.02f}, {0.13f, 0.12f, 0.2f}, kFur),
        ball({0, 0.3f, -0.125f}, {0.18f, 0.035f, 0.1f}, kStripe), ball({0, 0.24f, -0.15f}, {0.2f, 0.035f, 0.08f}, kStripe),
        Pill({-0.05f, 0.27f, 0.07f}, {-0.05f, 0.14f, 0.11f}, 0.034f,
             kFur), Pill({0.05f, 0.27f, 0.07f}, {0.05f, 0.14f, 0.11f}, 0.034f, kFur),
        ball({-0.05f, 0.13f, 0.13f}, {0.08f, 0.055f, 0.1f}, kWhite), ball({0.05f, 0.13f, 0.13f}, {0.08f, 0.055f, 0.1f}, kWhite)});

    // Positions count from the middle of the head, and the face looks along positive z: the nose
    // is the foremost of these at 0.112.
    Solids head{ball({0, 0, 0}, {0.25f, 0.21f, 0.21f}, kFur), ball({-0.032f, -0.036f, 0.088f}, {0.075f, 0.06f, 0.05f}, kWhite),
                ball({0.032f, -0.036f, 0.088f}, {0.075f, 0.06f, 0.05f}, kWhite),
                ball({0, -0.015f, 0.112f}, {0.026f, 0.018f, 0.014f}, 0xF0798A,
                     0.4f), ball({0, 0.082f, 0.055f}, {0.024f, 0.05f, 0.06f}, kStripe),
                ball({-0.045f, 0.076f, 0.052f}, {0.018f, 0.046f, 0.05f},
                     kStripe), ball({0.045f, 0.076f, 0.052f}, {0.018f, 0.046f, 0.05f}, kStripe)};
    // Builds ear, eye and whiskers for both halves of the face. What is multiplied by `side` is
    // mirrored, so a change to such a number keeps the face even.
    for (const float side : {-1.0f, 1.0f})
    {
        // The sign makes both ears lean outwards: -20 degrees about z tips the right one towards
        // positive x.
        const glm::quat lean = Engine::FromEuler({-6, 0, side * -20});
        head.push_back({.shape = Shape::Cone, .position = {side * 0.078f, 0.113f, -0.01f}, .size = {0.1f, 0.11f, 0.06f}, .rotation = lean,
                        .colour = kFur});
        head.push_back({.shape = Shape::Cone, .position = {side * 0.076f, 0.106f, 0.008f}, .size = {0.06f, 0.075f, 0.04f},
                        .rotation = lean, .colour = 0xFFC2B0});
        head.push_back(ball({side * 0.056f, 0.012f, 0.09f}, {0.042f, 0.05f, 0.026f}, 0x2B1A14, 0.9f));
        // The 0.007 is deliberately outside the mirroring: both glints sit on the same side of
        // their eyes, as from a single light.
        head.push_back(ball({side * 0.056f + 0.007f, 0.024f, 0.102f}, glm::vec3(0.012f), 0xFFFFFF));
        // The whiskers spread a little. They begin at -0.03 and -0.046, which is 0.016 apart, and
        // end at -0.029 and -0.0498, about 0.021 apart.
        for (const float y : {-0.03f, -0.046f})
            head.push_back(Pill({side * 0.055f, y, 0.1f}, {side * 0.15f, y * 1.3f + 0.01f, 0.07f}, 0.0022f, 0xFFFDF6));
    }
    Place(*kitten, Thing("Head", std::move(head)), {0, 0.43f, 0.03f});
    Place(*kitten, Thing("Tail", {Pill({0, 0, 0}, {0.12f, -0.01f, 0.02f}, 0.03f, kFur),
                                  Pill({0.12f, -0.01f, 0.02f}, {0.19f, 0, 0.12f}, 0.028f,
                                       kFur), Pill({0.19f, 0, 0.12f}, {0.17f, 0.02f, 0.2f}, 0.026f, kStripe)}), {0.02f, 0.13f, -0.14f});
    return kitten;
}

// The returned tree owns all the pieces. What `parts` receives are plain pointers into it, valid
// only as long as the tree lives.
Engine::Tree BuildFurniture(StoreParts& parts)
{
    auto furniture = std::make_unique<Engine::Object>("Furniture");
    // Collider sizes are written by hand and don't follow the solids. Whoever makes a piece larger
    // must change its size here too.
    parts.laptopTable = Obstacle(*furniture, BuildLaptopTable(), kLaptopTable, 0, {1.5f, 0.8f, 0.7f});
    parts.bin = Obstacle(*furniture, BuildBin(0x4FA35C, "🗑️"), kBin, 0, {0.46f, 0.8f, 0.42f});
    parts.kitten = Obstacle(*furniture, BuildKitten(), kKitten, 200, {0.5f, 0.5f, 0.5f});

    // Tall plants stand in front of the stage, where the windows meet.
    struct Pot { PottedPlant kind; float x; Colour colour; };
    constexpr Pot kPots[] = {{PottedPlant::Palm, -4.85f, 0xE07A4F}, {PottedPlant::Leafy, 4.5f, 0x3E8FC4},
                             {PottedPlant::Palm, 10.05f, 0xF7B32B}};
    // Each plant has a seed of its own, from 1 to 3 in the order of the list. A pot inserted at
    // the front would shift the seeds of those after it.
    int seed = 0;
    for (const Pot& pot : kPots) Obstacle(*furniture, Thing("Plant", PlantInPot(pot.kind, ++seed, pot.colour, 1.5f)),
                                          {pot.x, 0, kSalesFloor.front + 0.05f}, 0, {0.5f, 1, 0.5f});

    furniture->Attach(Thing("Wall signs", WallSigns()));
    Solids flags;
    const float front = kSalesFloor.front + 0.3f;
    // Each string starts where the one before it ended, so the three read as one garland. The
    // joints alternate by 0.4 in depth, and the sag brings the middle of each down to 3.0.
    AddBunting(flags, {-5, 3.3f, front}, {0, 3.3f, front + 0.4f});
    AddBunting(flags, {0, 3.3f, front + 0.4f}, {5, 3.3f, front});
    AddBunting(flags, {5, 3.3f, front}, {10.2f, 3.3f, front + 0.4f});
    furniture->Attach(Thing("Bunting", std::move(flags)));
    return furniture;
}
}
