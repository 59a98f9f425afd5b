/*
 * Builds the tills, both the desks with a belt and the self-service one, out of solids.
 * BuildCashCounter picks the shape by type and then gives it a layer and one box collider;
 * BuildDesk and BuildSelfCheckout share the screen and the lamp, which hang on the counter as
 * child objects. Colour and number of the till are handed through to the parts that show them.
 * Lengths run along z, and the collider's numbers have to follow those of the shape.
 */
#include "game/store_world/models/CounterModel.h"

namespace Marrowby
{
namespace
{
constexpr Colour kBody = 0xFFF3DF, kWood = 0xC98F55, kDark = 0x3F4150, kSteel = 0xD5DCE2;

/// Shows its picture towards +z.
Engine::Tree BuildScreen(float width, float height, Picture picture)
{
    // The picture's front lies at 0.026 and the casing's at 0.0225, so it stands out by 3.5 mm and
    // isn't hidden; 2 cm of casing remain around it as a frame.
    return Thing("Screen", {{.size = {width, height, 0.045f}, .rounding = 0.018f, .colour = kDark, .gloss = 0.4f},
                            {.position = {0, 0, 0.014f}, .size = {width - 0.04f, height - 0.04f, 0.024f}, .rounding = 0,
                             .colour = 0xFFFFFF, .gloss = 0.3f, .glow = 1.1f, .picture = std::move(picture)}});
}

Engine::Tree BuildLamp(std::string number, Colour colour)
{
    // The pole ends 2 cm inside the sign, whose lower edge is at 1.18, so no gap shows. The plate
    // with the number is 8 mm thicker than the sign and sticks out on both faces.
    return Thing("Lamp", {Pill({0, 0, 0}, {0, 1.2f, 0}, 0.02f, kSteel),
                          {.position = {0, 1.34f, 0}, .size = {0.32f, 0.32f, 0.1f}, .rounding = 0.045f, .colour = colour, .glow = 1},
                          {.position = {0, 1.34f, 0}, .size = {0.24f, 0.24f, 0.108f}, .rounding = 0, .colour = 0xFFFFFF, .glow = 1.15f,
                           .picture = Picture({.ground = 0xFFFDF6,
                                               .marks = {Picture::Text{.text = std::move(number), .size = {0.8f, 0.84f},
                                                                       .colour = Mix(colour, 0x2B1A14, 0.2f)}}})}});
}

/// A desk with a belt of that length.
Engine::Tree BuildDesk(float front, float back, std::string number, Colour colour)
{
    // `front` and `back` are the desk's ends along z, with the goods' way out at `front`. The
    // scanner keeps its distance from that end, so a longer desk only gets a longer belt.
    constexpr float kWide = 0.78f, kTop = kCounterHeight;
    const float length = back - front, middle = (front + back) / 2, scanner = front + 0.86f;
    // The belt ends 5 cm before the desk's back and 5 cm before the scanner's plate. From -1.3 to
    // 1.45 the scanner is at -0.44, the belt 1.59 long and its middle at 0.605: it runs from -0.19
    // to 1.40.
    const float beltLength = back - scanner - 0.3f, beltMiddle = back - 0.05f - beltLength / 2;
    // Plate, glass and red line of the scanner lie in each other, and the upper faces rise from
    // 0.015 to 0.020 and 0.022 above kTop. With equal heights they would flicker.
    Solids desk{{.position = {0, 0.05f, middle}, .size = {kWide - 0.1f, 0.1f, length - 0.1f}, .rounding = 0.02f, .colour = kDark},
                {.position = {0, 0.46f, middle}, .size = {kWide - 0.04f, 0.74f, length - 0.03f}, .rounding = 0.04f, .colour = kBody},
                {.position = {-kWide / 2 + 0.015f, 0.56f, middle}, .size = {0.03f, 0.2f, length - 0.1f}, .rounding = 0.012f,
                 .colour = colour, .gloss = 0.3f},
                {.position = {0, kTop - 0.03f, middle}, .size = {kWide, 0.07f, length}, .rounding = 0.03f, .colour = kWood, .gloss = 0.3f},
                // Where goods are scanned: a steel plate with a red light below glass.
                {.position = {0, kTop + 0.004f, scanner}, .size = {0.56f, 0.022f, 0.4f}, .rounding = 0.008f, .colour = kSteel,
                 .gloss = 0.7f},
                {.position = {0, kTop + 0.01f, scanner}, .size = {0.3f, 0.02f, 0.2f}, .rounding = 0.004f, .colour = 0x45303A,
                 .gloss = 0.9f},
                {.position = {0, kTop + 0.012f, scanner}, .size = {0.24f, 0.02f, 0.014f}, .rounding = 0.004f, .colour = 0xFF4B4B,
                 .glow = 1.3f},
                {.position = {-0.3f, kTop + 0.12f, scanner}, .size = {0.07f, 0.24f, 0.3f}, .rounding = 0.03f, .colour = kDark,
                 .gloss = 0.4f},
                {.position = {-0.262f, kTop + 0.13f, scanner}, .size = {0.01f, 0.13f, 0.2f}, .rounding = 0.004f, .colour = 0xFF7A66,
                 .glow = 1.1f}};
    // Edges keep goods on the belt; bags wait at the far end.
    for (const float side : {-1.0f, 1.0f})
        desk.push_back({.position = {side * 0.33f, kTop + 0.02f, beltMiddle}, .size = {0.05f, 0.06f, beltLength + 0.06f},
                        .rounding = 0.02f, .colour = kSteel, .gloss = 0.6f});
    // Each bag is as thick as the step to the next, so the three lie on each other without a gap;
    // the middle one is cream, the others have the till's colour.
    for (int i = 0; i < 3; ++i)
        desk.push_back({.position = {-0.18f, kTop + 0.02f + 0.012f * float(i), front + 0.3f}, .size = {0.3f, 0.012f, 0.36f},
                        .rounding = 0.005f, .colour = i % 2 ? Colour(0xF6D9A8) : colour, .gloss = 0});
    // Keys and drawer on the cashier's side.
    desk.push_back({.position = {0.26f, kTop + 0.03f, scanner - 0.36f}, .size = {0.2f, 0.05f, 0.3f},
                    .rotation = Engine::FromEuler({0, 0, -10}), .rounding = 0.015f, .colour = kDark});
    // i / 3 counts the rows towards the cashier, i % 3 the keys along z. The pad leans by 10
    // degrees, so each row also sinks by 0.055 * tan(10) = 0.0097; without that the keys would
    // leave its surface. The last one, i = 8, is green.
    for (int i = 0; i < 9; ++i)
        desk.push_back({.position = glm::vec3(0.2f, kTop + 0.065f, scanner - 0.43f) + glm::vec3(0.055f, -0.0097f, 0) * float(i / 3) +
                                    glm::vec3(0, 0, 0.07f) * float(i % 3),
                        .size = {0.04f, 0.02f, 0.05f}, .rotation = Engine::FromEuler({0, 0, -10}), .rounding = 0.006f,
                        .colour = i == 8 ? Colour(0x4FBB3A) : Colour(0xFFFDF6)});
    desk.push_back({.position = {kWide / 2 - 0.01f, 0.66f, scanner - 0.3f}, .size = {0.03f, 0.16f, 0.46f}, .rounding = 0.01f,
                    .colour = kSteel, .gloss = 0.4f});
    // The screen's pole: it ends at 0.34 above the top, while the screen's lower edge is at 0.27,
    // so the two overlap.
    desk.push_back(Pill({0.05f, kTop, front + 0.1f}, {0.05f, kTop + 0.34f, front + 0.1f}, 0.02f, kDark));

    Engine::Tree counter = Thing("Cash counter", std::move(desk));
    // The belt is built around its own origin and placed afterwards, which lets it be handled
    // apart from the desk.
    Solids belt{{.position = {0, 0, 0}, .size = {0.6f, 0.04f, beltLength}, .rounding = 0.018f, .colour = kDark, .gloss = 0.1f}};
    // Ribs every 10 cm, 2 mm above the belt. The bound keeps the last one on it: a belt of 1.59
    // gets 16, from -0.735 to 0.765.
    for (float z = -beltLength / 2 + 0.06f; z < beltLength / 2 - 0.02f; z += 0.1f)
        belt.push_back({.position = {0, 0.019f, z}, .size = {0.58f, 0.006f, 0.012f}, .rounding = 0, .colour = 0x5A5D70});
    Place(*counter, Thing("Belt", std::move(belt)), {0, kTop + 0.008f, beltMiddle});
    // Turned by 62 degrees, the screen looks mostly to the cashier at +x and a little towards the
    // belt.
    Place(*counter, BuildScreen(0.44f, 0.3f, Picture({.ground = 0x2E3A59, .below = 0x3E5C8A, .width = 1.5f, .marks = {
              Picture::Text{.text = "$0.00", .at = {0.5f, 0.4f}, .size = {0.8f, 0.36f}, .colour = 0x9BF08A},
              Picture::Text{.text = "Welcome!", .at = {0.5f, 0.76f}, .size = {0.6f, 0.18f}}}})), {0.05f, kTop + 0.42f, front + 0.1f}, 62);
    Place(*counter, BuildLamp(std::move(number), colour), {-0.28f, kTop, back - 0.08f});
    return counter;
}

Engine::Tree BuildSelfCheckout(std::string number, Colour colour)
{
    // The scanner's glass and red line lie before the screen here, and the coloured strip is on
    // the customer's side, -x.
    Engine::Tree counter = Thing("Cash counter", {
        {.position = {0, 0.44f, 0}, .size = {0.6f, 0.88f, 0.7f}, .rounding = 0.05f, .colour = kBody},
        {.position = {0, 0.04f, 0}, .size = {0.62f, 0.08f, 0.72f}, .rounding = 0.02f, .colour = kDark},
        {.position = {0, kCounterHeight, 0}, .size = {0.66f, 0.05f, 0.76f}, .rounding = 0.02f, .colour = kWood},
        {.position = {-0.08f, kCounterHeight + 0.03f, -0.16f}, .size = {0.32f, 0.02f, 0.26f}, .rounding = 0.008f, .colour = 0x45303A,
         .gloss = 0.9f},
        {.position = {-0.08f, kCounterHeight + 0.036f, -0.16f}, .size = {0.24f, 0.016f, 0.014f}, .rounding = 0.004f, .colour = 0xFF4B4B,
         .glow = 1.3f},
        {.position = {-0.31f, 0.5f, 0}, .size = {0.02f, 0.3f, 0.5f}, .rounding = 0.008f, .colour = colour, .gloss = 0.3f},
        Pill({0.18f, kCounterHeight, 0.1f}, {0.18f, 1.3f, 0.1f}, 0.03f, kSteel)});
    // At -90 degrees the screen looks to -x, where customers serve themselves.
    Place(*counter, BuildScreen(0.5f, 0.38f, Picture({.ground = 0x2F9BEF, .below = 0x5CC3FF, .width = 1.32f, .marks = {
              Picture::Text{.text = "Scan here", .at = {0.5f, 0.24f}, .size = {0.8f, 0.2f}},
              Picture::Text{.text = "🛒", .at = {0.5f, 0.64f}, .size = {0.4f, 0.5f}}}})), {0.16f, 1.42f, 0.1f}, -90);
    Place(*counter, BuildLamp(std::move(number), colour), {0.2f, kCounterHeight, 0.3f});
    return counter;
}
}

Engine::Tree BuildCashCounter(CashCounterType type, std::string number, Colour colour)
{
    Engine::Tree counter;
    glm::vec3 size, middle;
    // A new type needs its own case, since the lines after the switch use the counter.
    switch (type)
    {
    case CashCounterType::Fixed:
        counter = BuildDesk(-1.3f, 1.45f, std::move(number), colour);
        // The same ends as above: 1.45 + 1.3 = 2.75 long, with the middle at 0.075. Change both
        // together, or the collider no longer fits the desk.
        size = {0.78f, 1, 2.75f}, middle = {0, 0.5f, 0.075f};
        break;
    case CashCounterType::Moveable:
        counter = BuildDesk(-1, 1, std::move(number), colour);
        size = {0.78f, 1, 2}, middle = {0, 0.5f, 0};
        break;
    case CashCounterType::Self:
        counter = BuildSelfCheckout(std::move(number), colour);
        size = {0.66f, 1.6f, 0.76f}, middle = {0, 0.8f, 0};
        break;
    }
    counter->SetLayer(Engine::kLayerPlaced);
    // One box stands for the whole till. The lamp, which ends at about 2.38, reaches out of it,
    // and so does a desk's screen.
    counter->Add<Engine::BoxCollider>(size, middle);
    return counter;
}
}
