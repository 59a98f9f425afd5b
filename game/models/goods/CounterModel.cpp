/*
 * Assembles the shop's tills from simple solids, either as a desk with a cashier or as a self
 * checkout, and updates what they display. BuildCashCounter picks the variant, whose fixed parts
 * become one body, while the parts that move or change hang on it as named children; colliders
 * come last. Later calls find those children by name: ShowOnScreen swaps the pictures on "Screen",
 * and ShowLevelStars fills "Stars", which starts empty. The names and the order of the screen's
 * solids therefore tie the building code to the updating code. Queue markers for the floor are
 * built on their own.
 */
#include "game/models/goods/CounterModel.h"
#include "game/models/street/FieldOfView.h"

namespace Marrowby
{
namespace
{
constexpr Colour kBody = 0xFFF3DF, kWood = 0xC98F55;

// BuildScreen and ScreenRow both take this off every edge, so that a row's picture has the same
// shape as the solid that shows it.
constexpr float kScreenRim = 0.025f;
// BuildSelfCheckout adds this to the lamp's place to put the alarm over the sign. It points
// straight up, so the lamp's own turn makes no difference.
constexpr glm::vec3 kLampSign{0, 1.34f, 0}; // from the foot of its pole

/// Shows its pictures one above the other, facing +z: the solids after the first.
Engine::Tree BuildScreen(const glm::vec2& size, const std::vector<Picture>& rows)
{
    // The casing has to stay solid 0: row i is then solid i + 1, and ShowOnScreen replaces the
    // pictures of solids 1 and 2.
    Solids solids{{.size = {size, 0.05f}, .rounding = 0.022f, .colour = Palette::kDark, .gloss = 0.4f}};
    // On the till's 0.48 by 0.36 m, two rows get 0.43 by 0.155 m each, centred 0.0775 m above and
    // below the middle. Their fronts stand 3 mm out of the casing.
    const glm::vec2 row = (size - 2 * kScreenRim) / glm::vec2(1, rows.size());
    for (size_t i = 0; i < rows.size(); ++i)
        solids.push_back({.position = {0, size.y / 2 - kScreenRim - row.y * (float(i) + 0.5f), 0.016f}, .size = {row, 0.024f},
                          .rounding = 0,
                          .gloss = 0.3f, .glow = 1.1f, .picture = rows[i]});
    // The bracket at the back comes last, or it would shift the indices of the rows.
    solids.push_back({.position = {0, 0, -0.04f}, .size = {0.12f, 0.12f, 0.06f}, .rounding = 0.02f, .colour = Palette::kDark});
    return Thing("Screen", std::move(solids));
}

/// One row of the till's screen. Each is a separate picture, so that it is sharp and a tap repaints only what it changes.
Picture ScreenRow(const std::vector<ScreenValue>& values, bool isLower)
{
    // Each row gets half of the lit height, hence the factor 2 in the face's width: 2 * 0.43 /
    // 0.31 is about 2.77, just like 0.43 / 0.155 for the solid. Another number of rows would need
    // another factor here.
    const glm::vec2 lit = kTillScreen - 2 * kScreenRim;
    Picture::Face face{.ground = isLower ? 0x34507E : 0x2B3A5C, .below = isLower ? 0x3E5C8A : 0x34507E, .width = 2 * lit.x / lit.y,
                       .sharpness = 2, .marks = {}};
    // No values at all is a valid row, which a new counter uses, and the maximum keeps the
    // division defined for it. With three values the share is 1/3 and the centres lie at 1/6, 1/2
    // and 5/6.
    const float share = 1 / float(std::max(values.size(), size_t(1)));
    for (size_t i = 0; i < values.size(); ++i)
    {
        const float at = share * (float(i) + 0.5f);
        face.marks.push_back(Picture::Text{.text = values[i].name, .at = {at, 0.25f}, .size = {share * 0.8f, 0.21f}, .colour = 0xB9CDEE});
        face.marks.push_back(
            Picture::Text{.text = values[i].value, .at = {at, 0.65f}, .size = {share * 0.86f, 0.4f}, .colour = values[i].colour});
    }
    return Picture(std::move(face));
}

/// Stands on its lower edge, its front towards +x.
Engine::Tree BuildBag()
{
    constexpr Colour kBlue = 0x3F9BE8, kDeep = 0x2C78BD;
    const Picture logo({.ground = kBlue, .marks = {Picture::Disc{.at = {0.5f, 0.54f}, .radius = 0.27f, .colour = 0xFFF3DF},
                                                   Picture::Text{.text = "🛒", .at = {0.49f, 0.54f}, .size = {0.3f, 0.3f}}}});
    Solids bag{{.position = {0, 0.01f, 0}, .size = {0.19f, 0.02f, 0.3f}, .rounding = 0.006f, .colour = kDeep}};
    for (const float side : {-1.0f, 1.0f})
    {
        const float x = side * 0.095f;
        // The quarter turn lays the panel's 0.31 m along z, so the broad sides with the logo face
        // along x. The plain ends close the bag at z = -0.15 and 0.15.
        bag.push_back({.position = {x, 0.15f, 0}, .size = {0.31f, 0.3f, 0.014f}, .rotation = Engine::FromEuler({0, 90, 0}),
                       .rounding = 0.004f, .colour = kBlue, .glow = 0.92f, .picture = logo});
        bag.push_back({.position = {0, 0.15f, side * 0.15f}, .size = {0.2f, 0.3f, 0.014f}, .rounding = 0.006f, .colour = kDeep});
        // Three rods form a handle: up, across and down. They share their end points, so no gap
        // shows at the corners.
        bag.push_back(Pill({x, 0.28f, -0.07f}, {x, 0.37f, -0.045f}, 0.009f, 0xFFF3DF));
        bag.push_back(Pill({x, 0.37f, -0.045f}, {x, 0.37f, 0.045f}, 0.009f, 0xFFF3DF));
        bag.push_back(Pill({x, 0.37f, 0.045f}, {x, 0.28f, 0.07f}, 0.009f, 0xFFF3DF));
    }
    return Thing("Bag", std::move(bag));
}

// A cross of glowing bars around its own origin, 0.2 m along x and 0.16 m along z. As a separate
// object it can be switched without touching the solids of the counter.
Engine::Tree BuildBeam()
{
    return Thing("Beam", {{.size = {0.2f, 0.02f, 0.014f}, .rounding = 0.004f, .colour = 0xFF4B4B, .glow = 1.3f},
                          {.size = {0.014f, 0.02f, 0.16f}, .rounding = 0.004f, .colour = 0xFF4B4B, .glow = 1.3f}});
}

Engine::Tree BuildLamp(std::string number, Colour colour)
{
    // The sign's lower edge is at 1.34 - 0.16 = 1.18 m, so the pole's end at 1.2 m is hidden in
    // it. The plate with the number is 8 mm deeper than the sign and stands 4 mm out of either
    // face.
    return Thing("Lamp", {Pill({0, 0, 0}, {0, 1.2f, 0}, 0.02f, Palette::kSteel),
                          {.position = kLampSign, .size = {0.32f, 0.32f, 0.08f}, .rounding = 0.02f, .colour = colour, .glow = 1},
                          {.position = kLampSign, .size = {0.24f, 0.24f, 0.088f}, .rounding = 0, .colour = 0xFFFFFF, .glow = 1.15f,
                           .picture = Picture({.ground = Palette::kPaper,
                                               .marks = {Picture::Text{.text = std::move(number), .size = {0.8f, 0.84f},
                                                                       .colour = Mix(colour, 0x2B1A14, 0.2f)}}})}});
}

/// Covers the sign of a lamp, and can be read from all sides.
Engine::Tree BuildAlarm()
{
    constexpr Colour kRed = 0xF0352B;
    constexpr float kWide = 0.36f;
    const Picture mark({.ground = kRed, .marks = {Picture::Text{.text = "!", .size = {0.8f, 0.9f}}}});
    Solids alarm{{.size = glm::vec3(kWide), .rounding = 0.05f, .colour = kRed, .glow = 1.25f}};
    // The cube's 0.36 m enclose the lamp's sign of 0.32 m. Each slab is 8 mm longer than the cube
    // and comes out 4 mm on two opposite sides; the turned one serves the other two.
    for (const float yaw : {0.0f, 90.0f})
        alarm.push_back({.size = {0.26f, 0.26f, kWide + 0.008f}, .rotation = Engine::FromEuler({0, yaw, 0}), .rounding = 0,
                         .colour = kRed, .glow = 1.25f, .picture = mark});
    return Thing("Alarm", WithoutShadow(std::move(alarm)));
}

/// High enough to be seen above the open drawer: the dish for the change, the card reader and room for tips.
void AddCustomersShelf(Solids& desk)
{
    using namespace TillPlaces;
    const glm::vec3 at(kDish.x, 0, 0.01f);
    // It reaches from 0.87 to 1.02 m, so it begins inside the counter's top and ends inside the
    // board, which spans 1.003 to 1.033 m.
    desk.push_back({.position = at + glm::vec3(0, (kCounterHeight + kShelfHeight) / 2 - 0.01f, 0),
                    .size = {0.2f, kShelfHeight - kCounterHeight, 0.62f}, .rounding = 0.012f, .colour = Mix(kBody, kWood, 0.25f),
                    .glow = 0.9f});
    desk.push_back({.position = at + glm::vec3(0, kShelfHeight - 0.012f, 0), .size = {0.25f, 0.03f, 0.67f}, .rounding = 0.013f,
                    .colour = kWood, .gloss = 0.3f});
    desk.push_back({.position = kDish - glm::vec3(0, 0.018f, 0), .size = {0.21f, 0.034f, 0.29f}, .rounding = 0.016f, .colour = 0x8A5230,
                    .gloss = 0.4f});
    // Its top is 3 mm above that of the tray around it, which would cover it otherwise.
    desk.push_back({.position = kDish - glm::vec3(0, 0.004f, 0), .size = {0.175f, 0.012f, 0.255f}, .rounding = 0.005f,
                    .colour = 0x3E8E6A}); // felt

    const glm::quat lean = Engine::FromEuler({0, 0, -32}); // towards the cashier
    // Places are in the reader's own axes, with y pointing out of its slanted face. The offset is
    // turned as well as the solid, which keeps display and keys on that face at any angle.
    const auto onReader = [&](const glm::vec3& place, const glm::vec3& size, Colour colour) {
        desk.push_back({.position = kTerminal + lean * place, .size = size, .rotation = lean, .rounding = 0.004f, .colour = colour}); };
    desk.push_back(Pill({kTerminal.x - 0.02f, kShelfHeight, kTerminal.z}, kTerminal - glm::vec3(0.01f, 0.02f, 0), 0.018f, Palette::kSteel));
    desk.push_back({.position = kTerminal, .size = {0.19f, 0.035f, 0.12f}, .rotation = lean, .rounding = 0.014f, .colour = Palette::kDark,
                    .gloss = 0.4f});
    onReader({-0.055f, 0.016f, 0}, {0.05f, 0.012f, 0.096f}, 0xBFEBC8);
    // This changes the solid that onReader has just added, so nothing may be pushed in between.
    desk.back().glow = 0.95f;
    // Keys run along z, three to a row, and the rows go from the display towards the cashier. Keys
    // 9 and 11 are the outer ones of the last row: 9 / 3 = 3, with 9 % 3 = 0 and 11 % 3 = 2.
    constexpr int kCancel = 9, kConfirm = 11;
    for (int key = 0; key < 12; ++key)
        onReader({-0.012f + 0.026f * float(key / 3), 0.018f, -0.032f + 0.032f * float(key % 3)}, {0.018f, 0.012f, 0.024f},
                 key == kConfirm ? 0x4FBB3A : key == kCancel ? 0xE8503F : Palette::kPaper);
}

/// A desk from the bags' end to the belt's end.
Engine::Tree BuildDesk(float front, float back, std::string number, Colour colour)
{
    using namespace TillPlaces;
    constexpr float kWide = 0.78f, kTop = kCounterHeight, kBeltBegin = 0.34f, kScannerX = 0.08f, kScannerZ = 0.06f;
    // The belt takes what is left beyond the scanner: 1.45 - 0.06 - 0.34 = 1.05 m on the long
    // desk, 0.6 m on one that ends at 1. Scanner, screen and bag keep their places whatever the
    // ends are.
    const float length = back - front, middle = (front + back) / 2, beltLength = back - 0.06f - kBeltBegin;
    const float beltMiddle = kBeltBegin + beltLength / 2;
    Solids desk{{.position = {0, 0.05f, middle}, .size = {kWide - 0.1f, 0.1f, length - 0.1f}, .rounding = 0.02f, .colour = Palette::kDark},
                {.position = {0, 0.46f, middle}, .size = {kWide - 0.04f, 0.74f, length - 0.03f}, .rounding = 0.04f, .colour = kBody},
                {.position = {-kWide / 2 + 0.015f, 0.56f, middle}, .size = {0.03f, 0.2f, length - 0.1f}, .rounding = 0.012f,
                 .colour = colour, .gloss = 0.3f},
                {.position = {0, kTop - 0.03f, middle}, .size = {kWide, 0.07f, length}, .rounding = 0.03f, .colour = kWood, .gloss = 0.3f},
                // Where goods are scanned: a steel plate with a red light below glass.
                {.position = {kScannerX, kTop + 0.004f, kScannerZ}, .size = {0.36f, 0.022f, 0.34f}, .rounding = 0.008f,
                 .colour = Palette::kSteel,
                 .gloss = 0.7f},
                {.position = {kScannerX, kTop + 0.01f, kScannerZ}, .size = {0.24f, 0.02f, 0.2f}, .rounding = 0.004f, .colour = 0x45303A,
                 .gloss = 0.9f},
                // The drawer's front on the cashier's side
                {.position = {kWide / 2 - 0.01f, 0.66f, kScannerZ}, .size = {0.03f, 0.16f, 0.5f}, .rounding = 0.01f,
                 .colour = Palette::kSteel,
                 .gloss = 0.4f}};
    // Edges keep goods on the belt.
    for (const float side : {-1.0f, 1.0f})
        desk.push_back({.position = {side * 0.33f, kTop + 0.02f, beltMiddle}, .size = {0.05f, 0.06f, beltLength + 0.04f},
                        .rounding = 0.02f, .colour = Palette::kSteel, .gloss = 0.6f});
    // Each lies one thickness, 11 mm, above the last, turned by -4, 1, 6, -4 and 1 degrees, so
    // that the edges don't line up.
    for (int i = 0; i < 5; ++i) // folded bags
        desk.push_back({.position = {0.2f, kTop + 0.012f + 0.011f * float(i), -0.74f}, .size = {0.3f, 0.011f, 0.24f},
                        .rotation = Engine::FromEuler({0, 5.0f * float(i % 3) - 4, 0}), .rounding = 0.005f,
                        .colour = i % 2 ? Colour(0x3F9BE8) : Colour(0x7FC0F5), .gloss = 0});
    AddCustomersShelf(desk);
    desk.push_back(Pill({-0.14f, kTop, kScreen.z - 0.06f}, {-0.14f, kScreen.y - 0.02f, kScreen.z - 0.06f}, 0.022f, Palette::kDark));
    desk.push_back(Pill({-0.14f, kScreen.y - 0.02f, kScreen.z - 0.06f}, kScreen - glm::vec3(0.05f, 0.02f, 0.03f), 0.018f, Palette::kDark));

    Engine::Tree counter = Thing("Cash counter", std::move(desk));
    Solids belt{{.position = {0, 0, 0}, .size = {0.6f, 0.04f, beltLength}, .rounding = 0.018f, .colour = Palette::kDark, .gloss = 0.1f}};
    // The ribs stand 2 mm out of the belt, 10 cm apart: ten of them on 1.05 m.
    for (float z = -beltLength / 2 + 0.06f; z < beltLength / 2 - 0.02f; z += 0.1f)
        belt.push_back({.position = {0, 0.019f, z}, .size = {0.58f, 0.006f, 0.012f}, .rounding = 0, .colour = 0x5A5D70});
    Place(*counter, Thing("Belt", std::move(belt)), {0, kTop + 0.008f, beltMiddle});
    Place(*counter, BuildBeam(), {kScannerX, kTop + 0.012f, kScannerZ});
    Place(*counter, Thing("Stars", {}), {-kWide / 2, 0.56f, middle}, -90);
    // Turns the screen's +z to the cashier's eye. The difference (1.14, 0.32, 0.665) gives about
    // 14 degrees up and 60 to the right; the pitch is negated because a negative one tilts the
    // front upwards.
    const glm::vec3 towardsEye = glm::normalize(kEye - kScreen);
    const float up = glm::degrees(std::asin(towardsEye.y)), right = glm::degrees(std::atan2(towardsEye.x, towardsEye.z));
    constexpr glm::vec3 kStraight{0, 3, 8}; // degrees: near the edge of a wide view, level things look tilted
    // The empty rows create the solids whose pictures ShowOnScreen replaces later.
    Place(*counter, BuildScreen(kTillScreen, {ScreenRow({}, false), ScreenRow({}, true)}), kScreen)
        ->SetLocalEuler(kStraight + glm::vec3(-up, right, 0));
    Place(*counter, BuildBag(), kBag);
    Place(*counter, BuildLamp(std::move(number), colour), {0.3f, kTop, front + 0.08f}); // out of the cashier's view
    return counter;
}

/// From +z to -z: a tray for the goods, the scanner below the screen, a low shelf for the bag.
Engine::Tree BuildSelfCheckout(std::string number, Colour colour)
{
    using SelfCheckoutPlaces::kBag;
    constexpr float kTop = kCounterHeight, kMiddle = 0.17f;
    constexpr glm::vec3 kScanner{-0.1f, kTop + 0.03f, -0.06f}, kLamp{0.27f, kTop, -0.33f};
    Engine::Tree counter = Thing("Cash counter", {
        Block({0, 0.04f, 0}, {0.56f, 0.08f, 1.38f}, 0.02f, Palette::kDark),
        Block({0, 0.46f, kMiddle}, {0.6f, 0.8f, 1.04f}, 0.05f, kBody),
        Block({0, kTop, kMiddle}, {0.66f, 0.05f, 1.1f}, 0.02f, kWood, 0.3f),
        Block({0, kTop + 0.02f, 0.45f}, {0.6f, 0.02f, 0.48f}, 0.008f, Palette::kSteel, 0.6f),
        Block({0, kBag.y / 2, -0.52f}, {0.6f, kBag.y - 0.08f, 0.38f}, 0.04f, kBody),
        Block({0, kBag.y - 0.025f, -0.53f}, {0.64f, 0.05f, 0.38f}, 0.02f, Palette::kSteel, 0.6f),
        Block(kScanner, {0.3f, 0.02f, 0.26f}, 0.008f, 0x45303A, 0.9f),
        Block({-0.305f, 0.56f, kMiddle}, {0.02f, 0.2f, 0.9f}, 0.008f, colour, 0.3f),
        Pill({0.22f, kTop, kScanner.z}, {0.22f, 1.3f, kScanner.z}, 0.03f, Palette::kSteel)});
    Place(*counter, BuildBeam(), kScanner + glm::vec3(0, 0.004f, 0));
    Place(*counter, BuildScreen(kTillScreen, {ScreenRow({}, false), ScreenRow({}, true)}), {0.16f, 1.38f, kScanner.z}, -90);
    Place(*counter, BuildBag(), kBag);
    Place(*counter, Thing("Stars", {}), {-0.315f, 0.56f, kMiddle}, -90);
    Place(*counter, BuildLamp(std::move(number), colour), kLamp, 90);
    // Starts switched off; while active it hides the lamp's number.
    Place(*counter, BuildAlarm(), kLamp + kLampSign)->SetActive(false);
    return counter;
}
}

Engine::Tree BuildQueueMarker(bool isFirst)
{
    constexpr float kWide = 0.46f;
    const Colour colour = isFirst ? Palette::kOrange : Palette::kTeal;
    // All layers start on the floor and differ in height: the rim reaches 6 mm, the coloured disc
    // 10 mm and the feet 14 mm, so each shows above the wider one below.
    Solids marker{Part(Shape::Cylinder, {0, 0.003f, 0}, {kWide, 0.006f, kWide}, Palette::kPaper),
                  Part(Shape::Cylinder, {0, 0.005f, 0}, {kWide - 0.05f, 0.01f, kWide - 0.05f}, colour)};
    for (const float side : {-1.0f, 1.0f})
    {
        const Solid sole = Part(Shape::Cylinder, {side * 0.068f, 0.007f, 0.045f}, {0.09f, 0.014f, 0.16f}, Palette::kPaper);
        marker.push_back(Turned(sole, {0, side * 8, 0}));
        marker.push_back(Part(Shape::Cylinder, {side * 0.052f, 0.007f, -0.085f}, {0.066f, 0.014f, 0.07f}, Palette::kPaper));
    }
    return Thing("Queue marker", WithoutShadow(std::move(marker)));
}

// Replaces the whole row, so it can be called again after any change of level; level 1 empties it.
// Furniture without a "Stars" child is left as it is.
void ShowLevelStars(Engine::Object& furniture, int level)
{
    constexpr float kStar = 0.16f, kLongestRow = 0.84f; // metres
    Engine::Object* stars = furniture.FindChild("Stars");
    if (!stars) return;
    const int count = level - 1;
    // Up to five stars keep 0.16 m each; six would need 0.96 m, so they shrink to 0.84 / 6 = 0.14
    // m. The inner maximum avoids a division by zero at level 1.
    const float size = std::min(kStar, kLongestRow / float(std::max(count, 1)));
    const Picture star({.ground = Palette::kClear, .marks = {Picture::Text{.text = "⭐", .size = {0.9f, 0.9f}}}});
    Solids row;
    for (int i = 0; i < count; ++i) row.push_back(Sticker({size * (float(i) - float(count - 1) / 2), 0, 0}, glm::vec2(size), star));
    stars->Get<Engine::Model>()->SetSolids(std::move(row));
}

float TillPlaces::EyeField(float screenShape)
{
    constexpr float kNarrowest = 1.72f; // aspect ratio from which a screen shows it all
    return FieldOnScreen(kEyeField, kNarrowest, screenShape);
}

// The counter needs a "Screen" child laid out by BuildScreen with two rows. Both pictures are made
// anew, the upper one first.
void ShowOnScreen(Engine::Object& counter, const std::vector<ScreenValue>& above, const std::vector<ScreenValue>& below)
{
    auto* screen = counter.FindChild("Screen")->Get<Engine::Model>();
    screen->SetPicture(1, ScreenRow(above, false));
    screen->SetPicture(2, ScreenRow(below, true));
}

Engine::Tree BuildCashCounter(CashCounterType type, std::string number, Colour colour)
{
    Engine::Tree counter;
    glm::vec3 size, middle;
    // The boxes repeat the extents passed to BuildDesk: from -1.3 to 1.45 is 2.75 long with its
    // middle at 0.075. Change both together.
    switch (type)
    {
    case CashCounterType::Fixed:
        counter = BuildDesk(-1.3f, 1.45f, std::move(number), colour);
        size = {0.78f, 1, 2.75f}, middle = {0, 0.5f, 0.075f};
        break;
    case CashCounterType::Moveable:
        counter = BuildDesk(-1, 1, std::move(number), colour);
        size = {0.78f, 1, 2}, middle = {0, 0.5f, 0};
        break;
    case CashCounterType::Self:
        counter = BuildSelfCheckout(std::move(number), colour);
        size = {0.66f, 1.6f, 1.44f}, middle = {0, 0.8f, 0};
        break;
    }
    counter->SetLayer(Engine::kLayerPlaced);
    counter->Add<Engine::BoxCollider>(size, middle);
    // The box isn't turned with the screen, so it covers its footprint: a width of 0.48 m at a yaw
    // of about 63 degrees takes roughly 0.22 m along x and 0.43 m along z.
    constexpr glm::vec3 kAroundScreen{0.26f, 0.38f, 0.43f}; // it is turned towards the cashier
    // The desk's box ends at 1 m, below the screen. That of a self checkout is 1.6 m high and
    // already contains it.
    if (type != CashCounterType::Self) counter->Add<Engine::BoxCollider>(kAroundScreen, TillPlaces::kScreen);
    return counter;
}
}
