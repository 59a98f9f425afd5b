/*
 * Furnishes the store: it builds the pieces out of solids, places them in one tree and gives them
 * back as its root. Pieces that stand in the way go through a helper that makes them solid before
 * they are placed, while the bunting is attached as mere decoration. What other code has to reach
 * later, such as the laptop table and the kitten, is also noted in the store's parts as plain
 * pointers into the tree, which stay good just as long as those objects do.
 */
#include "game/models/street/Furniture.h"
#include "engine/text/Texts.h"
#include "game/foundation/types/Places.h"
#include "game/models/people/PersonModel.h"
#include "game/models/street/Greenery.h"
#include "game/models/street/MakesWay.h"
#include "game/models/street/OpeningSoon.h"
#include "game/models/street/Store.h"

namespace Marrowby
{
using namespace Places;

namespace
{
constexpr Colour kWood = 0xC98F55, kDarkWood = 0x9A6238;

Engine::Object* Obstacle(Engine::Object& parent, Engine::Tree thing, const glm::vec3& at, float yaw, const glm::vec3& size)
{
    // Before the move, since `thing` is empty afterwards. The caller states the size of the
    // collider; it isn't measured from the solids.
    MakeSolid(*thing, Engine::kLayerObstacle, size);
    return Place(parent, std::move(thing), at, yaw);
}

/// Above the stage and across the middle of the room. It ends where walls stand, so that none cuts through it.
Solids Bunting()
{
    constexpr float kHeight = 3.36f;
    constexpr int kFirstSwags = 4;
    Solids flags;
    for (const float z : {kSalesFloor.front, 11.95f}) // the second hangs from a beam
    {
        const auto first = [&](int i) {
            return glm::vec3(kFirstSalesFloor.left + kFirstSalesFloor.Width() * float(i) / kFirstSwags, kHeight, z); };
        // Neighbouring swags share an end point, so the string runs on without a gap across the
        // whole width of the first room.
        for (int i = 0; i < kFirstSwags; ++i) AddBunting(flags, first(i), first(i + 1));
        for (const Strip& strip : kShopStrips) AddBunting(flags, {strip.wall, kHeight, z}, {strip.end, kHeight, z});
    }
    return WithoutShadow(std::move(flags));
}

Engine::Tree BuildBaskets()
{
    constexpr int kBasketCount = 5;
    constexpr float kLowestHandle = 0.41f, kNested = 0.075f;
    auto stack = std::make_unique<Engine::Object>("Baskets");
    // Each basket sits 7.5 cm above the one below it, far less than its height, so they look
    // nested. Scales rise from 0.94 to 1.02, which makes the upper ones slightly larger.
    for (int i = 0; i < kBasketCount; ++i)
        Place(*stack, BuildBasket(), {0, kLowestHandle + kNested * float(i), 0}, 6 * (Variation(i) - 0.5f))
            ->SetLocalScale(0.94f + 0.02f * float(i));
    return stack;
}

void AddPlants(Engine::Object& furniture)
{
    struct Pot { PottedPlant kind; glm::vec3 at; Colour colour; float height; };
    int seed = 0;
    // The seed counts on over both tables: 1 and 2 go to the stage, 3 to 5 to the back wall. A pot
    // put in between gives all those after it a new seed, and so may change how they look.
    const auto plant = [&](const Pot& pot) { return Thing("Plant", PlantInPot(pot.kind, ++seed, pot.colour, pot.height)); };

    constexpr Pot kOnStage[] = {{PottedPlant::Palm, {-4.55f, kStageHeight, 7.38f}, 0xE07A4F, 1.3f},
                                {PottedPlant::Palm, {9.75f, kStageHeight, 7.38f}, 0xF7B32B, 1.3f}};
    for (const Pot& pot : kOnStage) Obstacle(furniture, plant(pot), pot.at, 0, {0.5f, 1, 0.5f});

    constexpr Pot kAtBackWall[] = {{PottedPlant::Palm, {-4.45f, 0, 17.25f}, 0xF7B32B, 1.8f},
                                   {PottedPlant::Leafy, {3.45f, 0, 17.5f}, 0x3E8FC4, 1.5f},
                                   {PottedPlant::Ball, {6.55f, 0, 17.5f}, 0xE07A4F, 1.5f}};
    for (const Pot& pot : kAtBackWall)
    {
        // MakesWay goes on an empty parent and not on the plant itself. Unlike the palms on the
        // stage, these plants aren't made obstacles here.
        auto place = std::make_unique<Engine::Object>("Place of a plant");
        place->Attach(plant(pot));
        place->Add<MakesWay>();
        Place(furniture, std::move(place), pot.at);
    }
}
}

Engine::Tree BuildLaptopTable()
{
    // The top spans 0.71 to 0.77 in height. The cabinet reaches from the floor to its underside,
    // and the lamp, the mug and the papers start at about 0.77, so they have to move along if the
    // top does.
    Solids table{{.position = {0, 0.74f, 0}, .size = {1.5f, 0.06f, 0.7f}, .rounding = 0.025f, .colour = kWood, .gloss = 0.3f},
                 {.position = {0.5f, 0.355f, -0.02f}, .size = {0.42f, 0.71f, 0.58f}, .rounding = 0.025f, .colour = 0x3BA99C},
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
                  .rounding = 0.003f, .colour = Palette::kPaper, .gloss = 0},
                 {.position = {0.6f, 0.785f, -0.04f}, .size = {0.2f, 0.012f, 0.28f}, .rotation = Engine::FromEuler({0, -8, 0}),
                  .rounding = 0.003f, .colour = 0xFFF3CF, .gloss = 0}};
    // Drawer fronts are 0.2 high and 0.22 apart, which leaves a gap of 2 cm. They stand out from
    // the cabinet's front at z 0.27, and the knobs from them.
    for (const float y : {0.14f, 0.36f, 0.58f})
    {
        table.push_back({.position = {0.5f, y, 0.275f}, .size = {0.36f, 0.2f, 0.02f}, .rounding = 0.01f, .colour = 0x55BDB0});
        table.push_back({.shape = Shape::Ball, .position = {0.5f, y, 0.295f}, .size = glm::vec3(0.04f), .colour = 0xFFE39A});
    }
    table.push_back(Block({-0.2f, 0.63f, 0.295f}, {0.96f, 0.18f, 0.03f}, 0.012f, 0x3BA99C));
    // Legs on the left side alone; the cabinet carries the right.
    for (const float z : {-0.28f, 0.28f}) table.push_back(Pill({-0.68f, 0.04f, z}, {-0.66f, 0.72f, z}, 0.032f, kDarkWood));

    Engine::Tree tree = Thing("Laptop table", std::move(table));
    // Has no solids yet: an empty place in the middle of the front of the panel added above, whose
    // surface is at z 0.31.
    Place(*tree, Thing("Stars", {}), {-0.2f, 0.63f, 0.31f});
    const glm::quat open = Engine::FromEuler({-16, 0, 0});
    // The lid leans back by 16 degrees around the hinge. 0.165 is half its height, so `screen` is
    // its middle, at about y 0.949 and z -0.125. BuildFurniture puts a collider there with fixed
    // numbers, which must follow when the hinge or the angle changes.
    const glm::vec3 hinge(0, 0.79f, -0.08f), screen = hinge + open * glm::vec3(0, 0.165f, 0);
    // The display is offset along the lid's own axes, so it stays 3 mm in front of the lid at any
    // angle. The picture's width of 1.61 is the display's 0.46 / 0.285, which keeps the icons from
    // being stretched.
    tree->Attach(Thing("Laptop", {
        {.position = {0, 0.782f, 0.07f}, .size = {0.5f, 0.022f, 0.32f}, .rounding = 0.01f, .colour = 0xDDE3E8, .gloss = 0.5f},
        {.position = {0, 0.795f, 0.02f}, .size = {0.43f, 0.008f, 0.14f}, .rounding = 0.003f, .colour = Palette::kDark},
        {.position = {0, 0.795f, 0.16f}, .size = {0.15f, 0.006f, 0.09f}, .rounding = 0.003f, .colour = 0xC6CED5},
        {.position = screen, .size = {0.5f, 0.33f, 0.02f}, .rotation = open, .rounding = 0.009f, .colour = 0xDDE3E8, .gloss = 0.5f},
        {.position = screen + open * glm::vec3(0, 0.004f, 0.008f), .size = {0.46f, 0.285f, 0.01f}, .rotation = open, .rounding = 0,
         .colour = 0xFFFFFF, .glow = 1.1f,
         .picture = Picture({.ground = 0x5CC3FF, .below = 0x2F9BEF, .width = 1.61f, .sharpness = 2, .marks = {
             Picture::Box{.at = {0.5f, 0.09f}, .size = {1, 0.18f}, .colour = Palette::kOrange},
             Picture::Text{.text = Engine::LiveTerm("UpgradesStore"), .at = {0.16f, 0.09f}, .size = {0.22f, 0.12f}},
             Picture::Box{.at = {0.22f, 0.55f}, .size = {0.26f, 0.5f}, .colour = Palette::kPaper, .rounding = 0.06f},
             Picture::Text{.text = "🛒", .at = {0.22f, 0.55f}, .size = {0.2f, 0.36f}},
             Picture::Box{.at = {0.5f, 0.55f}, .size = {0.26f, 0.5f}, .colour = Palette::kPaper, .rounding = 0.06f},
             Picture::Text{.text = "📦", .at = {0.5f, 0.55f}, .size = {0.2f, 0.36f}},
             Picture::Box{.at = {0.78f, 0.55f}, .size = {0.26f, 0.5f}, .colour = Palette::kPaper, .rounding = 0.06f},
             Picture::Text{.text = "📊", .at = {0.78f, 0.55f}, .size = {0.2f, 0.36f}}}})}}));
    return tree;
}

Engine::Tree BuildKitten()
{
    constexpr Colour kFur = 0xF2A24B, kStripe = 0xD47A2A, kWhite = 0xFFF6E6;
    const auto ball = [](const glm::vec3& at, const glm::vec3& size, Colour colour, float gloss = 0.05f) {
        return Ball(at, size, colour, gloss); };
    // Cushion, body and paws are fixed in the root. Head and tail become children with origins of
    // their own, so that either can be turned or moved without the rest.
    Engine::Tree kitten = Thing("Kitten", {
        // It sits on a cushion.
        {.position = {0, 0.05f, 0}, .size = {0.56f, 0.1f, 0.5f}, .rounding = 0.048f, .colour = 0x5AA9E0},
        {.position = {0, 0.09f, 0}, .size = {0.46f, 0.06f, 0.4f}, .rounding = 0.028f, .colour = 0x83C3EE},
        ball({0, 0.23f, -0.04f}, {0.25f, 0.28f, 0.28f}, kFur), ball({0, 0.25f, 0.045f}, {0.17f, 0.22f, 0.16f}, kWhite),
        ball({-0.1f, 0.15f, 0.02f}, {0.13f, 0.12f, 0.2f}, kFur), ball({0.1f, 0.15f, 0.02f}, {0.13f, 0.12f, 0.2f}, kFur),
        ball({0, 0.3f, -0.125f}, {0.18f, 0.035f, 0.1f}, kStripe), ball({0, 0.24f, -0.15f}, {0.2f, 0.035f, 0.08f}, kStripe),
        Pill({-0.05f, 0.27f, 0.07f}, {-0.05f, 0.14f, 0.11f}, 0.034f, kFur),
        Pill({0.05f, 0.27f, 0.07f}, {0.05f, 0.14f, 0.11f}, 0.034f, kFur),
        ball({-0.05f, 0.13f, 0.13f}, {0.08f, 0.055f, 0.1f}, kWhite), ball({0.05f, 0.13f, 0.13f}, {0.08f, 0.055f, 0.1f}, kWhite)});

    // Positions are relative to the middle of the head, which is placed on the body further down.
    Solids head{ball({0, 0, 0}, {0.25f, 0.21f, 0.21f}, kFur), ball({-0.032f, -0.036f, 0.088f}, {0.075f, 0.06f, 0.05f}, kWhite),
                ball({0.032f, -0.036f, 0.088f}, {0.075f, 0.06f, 0.05f}, kWhite),
                ball({0, -0.015f, 0.112f}, {0.026f, 0.018f, 0.014f}, 0xF0798A, 0.4f),
                ball({0, 0.082f, 0.055f}, {0.024f, 0.05f, 0.06f}, kStripe),
                ball({-0.045f, 0.076f, 0.052f}, {0.018f, 0.046f, 0.05f}, kStripe),
                ball({0.045f, 0.076f, 0.052f}, {0.018f, 0.046f, 0.05f}, kStripe)};
    // `side` mirrors x and the lean of the ears, so both halves come from the same numbers.
    for (const float side : {-1.0f, 1.0f})
    {
        const glm::quat lean = Engine::FromEuler({-6, 0, side * -20});
        head.push_back({.shape = Shape::Cone, .position = {side * 0.078f, 0.113f, -0.01f}, .size = {0.1f, 0.11f, 0.06f}, .rotation = lean,
                        .colour = kFur});
        head.push_back({.shape = Shape::Cone, .position = {side * 0.076f, 0.106f, 0.008f}, .size = {0.06f, 0.075f, 0.04f},
                        .rotation = lean, .colour = 0xFFC2B0});
        head.push_back(ball({side * 0.056f, 0.012f, 0.09f}, {0.042f, 0.05f, 0.026f}, 0x2B1A14, 0.9f));
        // The shift of 0.007 isn't multiplied by `side`: the glints lie on the same side of both
        // eyes, as they would with one light.
        head.push_back(ball({side * 0.056f + 0.007f, 0.024f, 0.102f}, glm::vec3(0.012f), 0xFFFFFF));
        // Whiskers spread outwards: they start at heights of -0.03 and -0.046, 16 mm apart, and
        // end at -0.029 and about -0.05, 21 mm apart.
        for (const float y : {-0.03f, -0.046f})
            head.push_back(Pill({side * 0.055f, y, 0.1f}, {side * 0.15f, y * 1.3f + 0.01f, 0.07f}, 0.0022f, Palette::kPaper));
    }
    Place(*kitten, Thing("Head", std::move(head)), {0, 0.43f, 0.03f});
    // Each piece starts where the one before ends, so a joint that moves has to be changed in
    // both.
    Place(*kitten, Thing("Tail", {Pill({0, 0, 0}, {0.12f, -0.01f, 0.02f}, 0.03f, kFur),
                                  Pill({0.12f, -0.01f, 0.02f}, {0.19f, 0, 0.12f}, 0.028f, kFur),
                                  Pill({0.19f, 0, 0.12f}, {0.17f, 0.02f, 0.2f}, 0.026f, kStripe)}), {0.02f, 0.13f, -0.14f});
    return kitten;
}

void AddBunting(Solids& flags, const glm::vec3& from, const glm::vec3& to)
{
    constexpr Colour kFlags[] = {Palette::kOrange, 0xFFD24D, 0x3BA99C, 0xFF8FA3, 0x5AA9E0};
    const float length = glm::length(to - from), sag = 0.07f * length;
    // Rounded down, so flags are at least about 0.3 m apart: a length of 3.2 gives 10 flags at
    // 0.32. Below 0.3 the count is 0 and nothing is added; the loop doesn't run, so `at` never
    // divides by it.
    const int count = int(length / 0.3f);
    const auto at = [&](int i) {
        const float t = float(i) / float(count);
        // A parabola that is 0 at both ends and `sag` in the middle. For a length of 3.2 the sag
        // is 0.224, and a quarter of the way along, the string hangs 0.168 below the straight
        // line.
        return glm::mix(from, to, t) - glm::vec3(0, 4 * sag * t * (1 - t), 0); };
    // Turns the x axis towards `to`. A positive yaw takes x towards -z, hence the minus: a string
    // along +z gets -90.
    const float yaw = glm::degrees(std::atan2(-(to.z - from.z), to.x - from.x));
    for (int i = 0; i < count; ++i)
    {
        const glm::vec3 middle = (at(i) + at(i + 1)) * 0.5f;
        // One straight piece of cord for three flags. `min` ends the last one at `to`: with 10
        // flags it runs from 9 to 10 and not to 12.
        if (i % 3 == 0) flags.push_back(Pill(at(i), at(std::min(i + 3, count)), 0.008f, kDarkWood));
        // The right-hand rotation comes first: the square is set on its corner in its own plane,
        // and then turned along the string.
        flags.push_back({.position = middle - glm::vec3(0, 0.07f, 0), .size = {0.17f, 0.17f, 0.012f},
                         .rotation = Engine::FromEuler({0, yaw, 0}) * Engine::FromEuler({0, 0, 45}), .rounding = 0.004f,
                         .colour = kFlags[i % 5], .gloss = 0});
    }
}

Engine::Tree BuildFurniture(StoreParts& parts)
{
    auto furniture = std::make_unique<Engine::Object>("Furniture");
    parts.laptopTable = Obstacle(*furniture, BuildLaptopTable(), kLaptopTable, 0, {1.5f, 0.8f, 0.7f});
    // Needs the pointer from the line above. The table's own collider is 0.8 high, and this box
    // goes from 0.785 up to 1.115, where the open lid stands.
    parts.laptopTable->Add<Engine::BoxCollider>(glm::vec3(0.5f, 0.33f, 0.12f), glm::vec3(0, 0.95f, -0.12f)); // the screen, to be aimed at
    parts.kitten = Obstacle(*furniture, BuildKitten(), kKitten, -25, {0.5f, 0.55f, 0.5f});
    Obstacle(*furniture, BuildBaskets(), kBaskets, 0, {0.36f, 0.6f, 0.46f});
    AddPlants(*furniture);
    parts.openingSoon = furniture->Attach(BuildOpeningSoon());
    furniture->Attach(Thing("Bunting", Bunting()));
    return furniture;
}
}
