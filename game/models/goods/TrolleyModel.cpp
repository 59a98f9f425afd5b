/*
 * Puts together a trolley, a battery and a stand with a sign from solids. Wheels, hands, gauge
 * cells and the points for boxes and battery are objects of their own below the trolley's frame;
 * `BuildTrolley` returns them beside the tree that holds them, and they last only as long as that
 * tree. The battery and the gauge share `CellRow`, so both have the same number of cells, and both
 * builders hand out the cells' model for other code to colour.
 */
#include "game/models/goods/TrolleyModel.h"
#include "game/models/services/GloveModel.h"

namespace Marrowby
{
namespace
{
constexpr Colour kTrolleyBlue = 0x2F7FD0, kSafetyYellow = 0xFFC93C, kScreenBlack = 0x23252F;

/// A row along x, to be seen from -z. The battery sets the colours.
Solids CellRow(const glm::vec3& size, float step)
{
    Solids cells;
    // The row is centred whatever the count: four cells would stand at -1.5, -0.5, 0.5 and 1.5
    // steps. Dividing by 2.0f keeps the halves that an even count needs.
    for (int i = 0; i < kBatteryCells; ++i)
        cells.push_back(Glowing(Block({step * (float(i) - (kBatteryCells - 1) / 2.0f), 0, 0}, size, 0.004f, 0x6BE04F), 1.1f));
    return cells;
}

Solids TrolleyWheel()
{
    constexpr float kAcross = 2 * TrolleyShape::kWheelRadius;
    // Cylinders stand upright, so 90 degrees about z lay them along the axle. The hub is 6 mm
    // wider than the tyre and the bar 6 mm wider still, so each shows on both sides.
    return {Turned(Part(Shape::Cylinder, {0, 0, 0}, {kAcross, 0.05f, kAcross}, Palette::kDark), {0, 0, 90}),
            Turned(Part(Shape::Cylinder, {0, 0, 0}, {0.11f, 0.056f, 0.11f}, Palette::kOrange, 0.3f), {0, 0, 90}),
            Block({0, 0, 0}, {0.062f, 0.096f, 0.022f}, 0.008f, Palette::kCream)}; // makes its turning visible
}

/// On a stalk beside the stack, high enough to stay in sight when the player looks straight ahead.
Engine::Model* AddGauge(Engine::Object& trolley)
{
    using namespace TrolleyShape;
    constexpr glm::vec3 kAt{0.32f, 1.34f, kBack - 0.012f};
    trolley.Get<Engine::Model>()->Add(Pill({kAt.x, kBar, kBack}, {kAt.x, kAt.y - 0.02f, kBack}, 0.009f, Palette::kSteel));
    Engine::Object* gauge = Place(trolley, Thing("Gauge", {Block({0, 0, 0}, {0.15f, 0.072f, 0.026f}, 0.012f, Palette::kPaper, 0.4f),
                                                           Block({0.079f, 0, 0}, {0.02f, 0.032f, 0.02f}, 0.006f, Palette::kPaper, 0.4f),
                                                           Block({0, 0, -0.01f}, {0.132f, 0.055f, 0.01f}, 0.004f, kScreenBlack)}), kAt);
    // The cells below are a child of the gauge, so this turn tilts them along with the screen.
    gauge->SetLocalEuler({12, 16, 0});
    // The cells reach z = -0.018 and the screen -0.015, so they stand out by 3 mm instead of
    // sharing its surface.
    return Place(*gauge, Thing("Cells", CellRow({0.025f, 0.042f, 0.008f}, 0.031f)), {0, 0, -0.014f})->Get<Engine::Model>();
}
}

TrolleyModel BuildTrolley()
{
    using namespace TrolleyShape;
    constexpr glm::vec3 kSlot{0, 0.52f, kBack - 0.07f};
    Solids frame{
        Block({0, kTop - 0.035f, 0}, {kWide, 0.07f, kLong}, 0.03f, kTrolleyBlue, 0.4f),
        Block({0, kTop + 0.002f, 0}, {kWide - 0.1f, 0.012f, kLong - 0.1f}, 0.004f, Palette::kDark),
        Block({0, kTop - 0.035f, kLong / 2}, {kWide - 0.12f, 0.05f, 0.05f}, 0.024f, Palette::kOrange, 0.3f),
        Block({0, kBar, kBack}, {kWide - 0.02f, 0.05f, 0.05f}, 0.024f, Palette::kOrange, 0.3f),
        // The battery's cradle, on a plate between the posts
        Block({0, 0.65f, kBack + 0.02f}, {kWide - 0.08f, 0.34f, 0.03f}, 0.014f, kTrolleyBlue, 0.4f),
        Block(kSlot + glm::vec3(0, 0.13f, 0.07f), {0.23f, 0.29f, 0.014f}, 0.006f, kScreenBlack),
        Block(kSlot + glm::vec3(0, -0.005f, 0), {0.25f, 0.06f, 0.17f}, 0.02f, Palette::kPaper, 0.4f)};
    // Axles are only noted in the loop: wheels hang from the tree, which can't be made until the
    // frame has all its solids.
    std::vector<glm::vec3> axles;
    for (const float side : {-1.0f, 1.0f})
    {
        const float post = side * (kWide / 2 - 0.04f), wheel = side * (kWide / 2 - 0.06f);
        frame.push_back(Pill({post, kTop, kBack + 0.07f}, {post, kBar, kBack}, 0.022f, Palette::kSteel));
        for (const float z : {0.13f - kLong / 2, kLong / 2 - 0.13f})
        {
            frame.push_back(Block({wheel, 0.18f, z}, {0.09f, 0.05f, 0.09f}, 0.01f, Palette::kSteel, 0.5f));
            axles.push_back({wheel, kWheelRadius, z});
        }
    }

    TrolleyModel model;
    model.tree = Thing("Trolley", std::move(frame));
    for (const glm::vec3& axle : axles)
        (axle.z > 0 ? model.frontWheels : model.backWheels).push_back(Place(*model.tree, Thing("Wheel", TrolleyWheel()), axle));
    // The dark mat on the deck ends at `kTop` + 0.008, so boxes stand 2 mm above it.
    model.boxPoint = Place(*model.tree, std::make_unique<Engine::Object>("Boxes"), {0, kTop + 0.01f, 0.02f});
    // The tray's top is 25 mm above this point, so a battery placed here sinks into it that far.
    model.batteryPoint = Place(*model.tree, std::make_unique<Engine::Object>("Battery slot"), kSlot);
    model.cells = AddGauge(*model.tree);
    model.hands = model.tree->AddChild("Hands");
    for (const float side : {-1.0f, 1.0f})
        Place(*model.hands, BuildGlove(Grip::Aside, 0.95f), {side * 0.21f, kBar + 0.005f, kBack})->SetLocalEuler({0, 90 + side * 4, 0});
    RemoveShadows(*model.hands);
    // The hands start out hidden, and whoever wants them seen has to switch them on.
    model.hands->SetActive(false);
    return model;
}

// Stands on y = 0, with the terminals ending at the full height `kSize.y`. The black screen runs
// through the whole depth and comes out 2 mm at both ends, so one block serves front and back.
Solids BatteryBody(const std::string& face)
{
    constexpr glm::vec3 kSize = TrolleyShape::kBatterySize;
    return {Block({0, 0.11f, 0}, {kSize.x, 0.22f, kSize.z}, 0.022f, kSafetyYellow, 0.4f),
            Block({0, 0.215f, 0}, {kSize.x + 0.004f, 0.045f, kSize.z + 0.004f}, 0.018f, Palette::kDark, 0.3f),
            Part(Shape::Cylinder, {-0.05f, kSize.y - 0.014f, 0}, {0.04f, 0.028f, 0.04f}, 0xE04A3C, 0.5f),
            Part(Shape::Cylinder, {0.05f, kSize.y - 0.014f, 0}, {0.04f, 0.028f, 0.04f}, Palette::kSteel, 0.5f),
            Block({0, 0.06f, 0}, {0.15f, 0.052f, kSize.z + 0.004f}, 0.004f, kScreenBlack),
            {.position = {0, 0.14f, 0}, .size = {0.1f, 0.1f, kSize.z + 0.004f}, .rounding = 0, .colour = Palette::kClear,
             .picture = Engine::Emblem(face)}};
}

BatteryModel BuildBattery()
{
    BatteryModel model;
    model.tree = Thing("Battery", BatteryBody());
    const Solids cells = CellRow({0.028f, 0.038f, TrolleyShape::kBatterySize.z + 0.01f}, 0.035f);
    // This is the height of the black screen in `BatteryBody`. The cells are 6 mm deeper than it,
    // so they stand out by 3 mm on both faces.
    model.cells = Place(*model.tree, Thing("Cells", cells), {0, 0.06f, 0})->Get<Engine::Model>();
    return model;
}

Engine::Tree BuildStand(const std::string& emoji, Colour colour)
{
    using namespace StandShape;
    Solids stand{
        Block({0, kMat.y / 2, 0}, kMat, 0.008f, Engine::Mix(colour, Palette::kDark, 0.55f)),
        Block({0, 0.09f, kPostAt}, {kMat.x - 0.1f, 0.16f, kPost.z}, 0.04f, kSafetyYellow, 0.3f),
        {.position = {0, kPost.y - kSign / 2, kPostAt}, .size = {kPost.x, kSign, 0.06f}, .rounding = 0.028f, .colour = colour, .gloss = 0.3f,
         .picture = Picture({.ground = colour, .width = kPost.x / kSign, .sharpness = 2,
                             .marks = {Picture::Text{.text = "P", .at = {0.25f, 0.5f}, .size = {0.3f, 0.8f}, .colour = 0xFFFFFF},
                                       Picture::Disc{.at = {0.67f, 0.5f}, .radius = 0.38f, .colour = 0xFFFFFF},
                                       Picture::Text{.text = emoji, .at = {0.67f, 0.5f}, .size = {0.3f, 0.5f}}}})}};
    for (const float side : {-1.0f, 1.0f})
    {
        const float post = side * kBetweenPosts / 2;
        stand.push_back(Pill({post, 0.1f, kPostAt}, {post, kPost.y - 0.38f, kPostAt}, 0.022f, Palette::kSteel));
        // Strips are centred on the mat's surface: half of their 6 mm sinks in and 3 mm show.
        stand.push_back(Block({side * (kMat.x / 2 - 0.05f), kMat.y, -0.04f}, {0.05f, 0.006f, kMat.z - 0.2f}, 0.002f, kSafetyYellow));
        // The two sides turn opposite ways and their strips meet near x = 0, so each z gets one
        // arrow, pointing to +z.
        for (const float z : {-0.45f, -0.1f, 0.25f}) // arrows that lead in
            stand.push_back(Turned(Block({side * 0.085f, kMat.y, z}, {0.28f, 0.006f, 0.05f}, 0.002f, Palette::kPaper), {0, side * 42, 0}));
    }
    return Thing("Stand", std::move(stand));
}
}
