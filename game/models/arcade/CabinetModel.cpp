/*
 * Assembles an arcade machine, and makes the backdrop and the invitation for its screen, with the
 * colours and emoji that LookOf gives for the kind. BuildCabinet gathers the shell into one body
 * and then hangs the topper, the control, the coin slot and an empty "Field" on it. All of these
 * are placed in the body's own space, where the front is at -z; one half turn of the body brings
 * them round to the front of the machine.
 */
#include "game/models/arcade/CabinetModel.h"
#include "engine/text/Texts.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/models/arcade/ToyModels.h"
#include "game/models/street/FieldOfView.h"
#include <fmt/format.h>

namespace Marrowby
{
namespace
{
constexpr Colour kDark = 0x34303F;
// Depth of the middle of the screen's frame. Its bars are 0.05 deep and so end at -0.26; the light
// strips at -0.262 stand out just in front of that and have to move along with it.
constexpr float kFrame = -0.235f, kScreenY = ArcadePlaces::kScreenHeight;

// Assigns to the list before adding to it, so anything already in it is lost. Add further solids
// after this call, as BuildCabinet does.
void AddShell(Solids& to, ArcadeMachineType kind)
{
    const CabinetLook& look = LookOf(kind);
    const Colour light = Mix(look.accent, Palette::kWhite, 0.45f);
    to = {Block({0, 0.05f, 0.01f}, {0.86f, 0.1f, 0.56f}, 0.02f, kDark),
          Block({0, 0.54f, 0.03f}, {0.88f, 0.92f, 0.58f}, 0.03f, look.body, 0.3f),
          Block({0, 1.46f, 0.115f}, {0.88f, 0.92f, 0.41f}, 0.03f, look.body, 0.3f),
          Block({0, kScreenY, -0.095f}, {0.84f, 0.62f, 0.01f}, 0, 0x221E2E, 0.9f), // the screen when it is off
          Turned(Block({0, 1.005f, -0.36f}, {0.87f, 0.05f, 0.3f}, 0.02f, look.trim, 0.4f), {-10, 0, 0}), // the desk
          Turned(Block({0, 0.955f, -0.34f}, {0.87f, 0.09f, 0.24f}, 0.03f, look.accent, 0.3f), {-10, 0, 0}),
          Block({0, 1.64f, kFrame}, {0.88f, 0.1f, 0.05f}, 0.014f, kDark, 0.5f),
          Block({0, 1.052f, kFrame}, {0.88f, 0.056f, 0.05f}, 0.014f, kDark, 0.5f),
          Block({0, 1.79f, -0.2f}, {0.87f, 0.23f, 0.2f}, 0.03f, look.trim, 0.3f), // the name
          Block({0, 0.22f, -0.262f}, {0.34f, 0.18f, 0.02f}, 0.012f, kDark, 0.5f)};
    // Each pass makes the parts of one side. The strip that spans the screen uses the sign for its
    // height instead, so the two passes give the lower and the upper strip.
    for (const float side : {-1.0f, 1.0f})
        to.insert(to.end(), {Block({side * 0.387f, kScreenY, kFrame}, {0.094f, 0.53f, 0.05f}, 0.014f, kDark, 0.5f),
                             Block({side * 0.455f, 0.53f, 0.01f}, {0.05f, 0.98f, 0.66f}, 0.022f, look.trim, 0.3f),
                             Turned(Block({side * 0.455f, 0.985f, -0.1f}, {0.056f, 0.18f, 0.86f}, 0.022f, look.trim, 0.3f), {-6, 0, 0}),
                             Block({side * 0.455f, 1.46f, 0.02f}, {0.05f, 0.96f, 0.64f}, 0.022f, look.trim, 0.3f),
                             Glowing(Block({side * 0.342f, kScreenY, -0.262f}, {0.007f, 0.52f, 0.006f}, 0.003f, light), 1.15f),
                             Glowing(Block({0, kScreenY + side * 0.258f, -0.262f}, {0.69f, 0.007f, 0.006f}, 0.003f, light), 1.15f),
                             Block({side * 0.08f, 0.23f, -0.276f}, {0.08f, 0.1f, 0.014f}, 0.01f, Palette::kSteel, 0.7f),
                             Glowing(Block({side * 0.08f, 0.245f, -0.285f}, {0.014f, 0.045f, 0.004f}, 0.002f, 0xFF6A4A), 1.2f)});
    // Halving the index gives nine columns, from -4 to 4, and its parity picks the row: 0 and 1
    // both stand at x = -0.384, the first above the name and the second below.
    for (int i = 0; i < 18; ++i) // bulbs above and below the name
        to.push_back(Glowing(Ball({0.096f * float(i / 2 - 4), i % 2 ? 1.69f : 1.89f, -0.302f}, glm::vec3(0.018f), 0xFFF3C8), 1.25f));
    to.push_back({.position = {0, 1.79f, -0.3f}, .size = {0.8f, 0.17f, 0.02f}, .rounding = 0, .glow = 1.1f,
                  .picture = Engine::Sign(Engine::LiveTerm(Engine::NameOf(kind)), look.emoji, look.accent, 4.7f)});
    const Picture emblem({.ground = Palette::kClear, .marks = {Picture::Disc{.radius = 0.46f, .colour = look.trim},
                                                                Picture::Disc{.radius = 0.4f, .colour = Mix(look.accent, Palette::kWhite, 0.2f)},
                                                                Picture::Text{.text = look.emoji, .size = {0.54f, 0.54f}}}});
    to.push_back(Glowing(Sticker({0, 0.62f, -0.264f}, {0.5f, 0.5f}, emblem), 0.95f));
}

/// Shows from afar which game it is.
void AddTopper(Engine::Object& top, ArcadeMachineType kind)
{
    const auto put = [&](Engine::Tree thing, const glm::vec3& at, float size, float yaw = 0) {
        Place(top, std::move(thing), at, yaw)->SetLocalScale(size); };
    switch (kind)
    {
    case ArcadeMachineType::FlappyPlane:
        top.Add<Engine::Model>(Solids{Pill({0, -0.02f, 0}, {0.02f, 0.14f, 0}, 0.012f, Palette::kSteel)});
        return put(BuildToyPlane(), {0.02f, 0.25f, 0}, 4.6f, -14);
    case ArcadeMachineType::SantaFlight:
    {
        Solids snow;
        // The heaps are centred from -0.413 to 0.413. Each is 0.24 wide but only 0.118 from the
        // next, so they merge into one uneven drift.
        for (int i = 0; i < 8; ++i)
            snow.push_back(Part(Shape::Dome, {0.118f * float(i) - 0.413f, 0, 0}, {0.24f, 0.08f + 0.05f * Variation(i), 0.3f}, Palette::kWhite));
        top.Add<Engine::Model>(std::move(snow));
        return put(BuildToySleigh(), {0, 0.2f, 0}, 4.6f, -10);
    }
    case ArcadeMachineType::ZodiacSnake:
        // The links run along a sine wave from the tail at x = -0.4 to x = 0.25, just short of the
        // head. The second argument grows from 0.06 to 0.11 over the first ten links and then
        // stays, which tapers the tail.
        for (int i = 0; i < 26; ++i)
            put(BuildSnakeLink(i, 0.06f + 0.05f * std::min(1.0f, float(i) / 10)),
                {0.026f * float(i) - 0.4f, 0.105f + 0.06f * std::sin(0.39f * float(i) - 6), 0}, 1);
        return put(BuildSnakeHead(), {0.3f, 0.19f, 0}, 2.9f, -20);
    case ArcadeMachineType::LovePop:
        put(BuildHeart(0.24f), {0, 0.15f, 0}, 1);
        // Distance from the heart lowers and shrinks a balloon: at 0.27 it sits at about 0.23 with
        // scale 2.28, at 0.38 at about 0.15 with scale 1.62. The expression with 20 gives the four
        // different second arguments: 2, 4, 15 and 17.
        for (const float x : {-0.38f, -0.27f, 0.27f, 0.38f})
            put(BuildBalloon(BalloonKind::Normal, int(20 * x + 10)), {x, 0.43f - 0.75f * std::abs(x), 0}, 3.9f - 6 * std::abs(x));
    }
}
}

const CabinetLook& LookOf(ArcadeMachineType kind)
{
    // The enum's value is the index, so the rows must keep the order of ArcadeMachineType. The
    // assertion below catches a missing row but not two that are swapped.
    static constexpr CabinetLook kLooks[] = {
        {"🎅", 0xD9453B, Palette::kPaper, 0x2F8E4B, {0x222B66, 0x7F7FD0, 0xFFF3C8}},
        {"🐍", 0x2FA37C, 0xFFD45A, 0x1F6E62}, // its board fills the screen
        {"🎈", 0xF27BA8, 0xFFE9F0, 0xD93A6B, {0xFF9CC0, 0xFFE1D2, 0xFFB3CF}},
        {"✈️", 0x4FA9EE, 0xFFF3DF, Palette::kOrange, {0x4DB5F5, 0xD9F4FF, 0xFFF3B0}}};
    static_assert(std::size(kLooks) == Engine::kCountOf<ArcadeMachineType>);
    return kLooks[size_t(kind)];
}

float ArcadePlaces::EyeField(float screenShape)
{
    constexpr float kField = 40;
    return FieldOnScreen(kField, kNarrowest, screenShape);
}

Engine::Tree BuildBackdrop(ArcadeMachineType kind)
{
    const auto& sky = LookOf(kind).sky;
    // The width is the pane's aspect ratio, 0.82 / 0.6, which keeps the discs round. The pane is
    // larger than kScreen, so its edges end up behind the frame.
    Picture::Face face{.ground = sky.above, .below = sky.below, .width = 1.37f, .sharpness = 2, .marks = {
        Picture::Disc{.at = {0.8f, 0.24f}, .radius = 0.13f, .colour = sky.disc.WithAlpha(0.4f)},
        Picture::Disc{.at = {0.8f, 0.24f}, .radius = 0.09f, .colour = sky.disc}}};
    // The kind is tested in the loop's condition, so other machines get no dots. The shifted seeds
    // keep a dot's x, y and radius from all following the same number.
    for (int i = 0; kind == ArcadeMachineType::SantaFlight && i < 24; ++i)
        face.marks.push_back(Picture::Disc{.at = {Variation(i), 0.6f * Variation(i + 50)}, .radius = 0.003f + 0.004f * Variation(i + 9)});
    return Thing("Backdrop", {{.position = {0, 0, 0.06f}, .size = {0.82f, 0.6f, 0.01f}, .rounding = 0, .gloss = 0, .glow = 1,
                               .picture = Picture(face)}});
}

Solids Invitation(ArcadeMachineType kind, int highScore, float cost)
{
    // Takes the picture's shape from the plate's size, so words aren't stretched: 0.54 by 0.11
    // gives a width of about 4.9.
    const auto plate = [](std::string text, float y, const glm::vec2& size, Colour colour) -> Solid {
        const Picture::Text words{.text = std::move(text), .size = {0.84f, 0.7f}};
        return {.position = {0, y, -0.05f}, .size = {size, 0.016f}, .rounding = 0.008f, .colour = colour, .glow = 1,
                .picture = Picture({.ground = colour, .width = size.x / size.y, .sharpness = 2, .marks = {words}})}; };
    return {plate(Engine::LiveTerm(Engine::NameOf(kind)), 0.12f, {0.54f, 0.11f}, LookOf(kind).accent),
            plate(fmt::format("🏆 {}", highScore), 0.01f, {0.18f, 0.07f}, kDark),
            plate("🪙 " + Money(cost), -0.086f, {0.26f, 0.08f}, 0x4FBB3A)};
}

Engine::Tree BuildCabinet(ArcadeMachineType kind)
{
    constexpr glm::vec3 kControl{0, 1.03f, -0.395f}, kDesk{-10, 0, 0};
    auto machine = std::make_unique<Engine::Object>("Arcade machine");
    Solids shell;
    AddShell(shell, kind);
    shell.push_back(Turned(Part(Shape::Cylinder, kControl, {0.15f, 0.014f, 0.15f}, kDark, 0.5f), kDesk));
    // The half turn is on the body alone, and whatever belongs to the machine's front must hang on
    // the body to share it. The slot at x = 0.3, z = -0.36 there lies at x = -0.3, z = 0.36 in the
    // machine.
    Engine::Object* body = Place(*machine, Thing("Body", std::move(shell)), {}, 180);
    AddTopper(*Place(*body, std::make_unique<Engine::Object>("Topper"), {0, 1.935f, -0.02f}), kind);
    // The stick stands upright on the sloping desk, with its foot at its origin, so turning the
    // object tilts it about the foot. The button is tilted to lie flush with the desk instead.
    if (kind == ArcadeMachineType::ZodiacSnake)
        Place(*body, Thing("Stick", {Pill({}, {0, 0.03f, 0}, 0.01f, Palette::kSteel), Ball({0, 0.047f, 0}, glm::vec3(0.05f), 0xFF4D3D)}),
              kControl);
    else
        Place(*body, Thing("Button", {Glowing(Part(Shape::Dome, {0, 0.018f, 0}, {0.11f, 0.05f, 0.11f}, 0xFF5A3C, 0.8f), 0.95f)}), kControl)
            ->SetLocalEuler(kDesk);
    // The dark opening reaches 0.012 above the origin and the steel only 0.01; were it any lower,
    // the plate would hide it.
    const Solids slot{Block({}, {0.085f, 0.02f, 0.06f}, 0.008f, Palette::kSteel, 0.7f),
                      Block({0, 0.009f, 0}, {0.052f, 0.006f, 0.01f}, 0, kDark)};
    Place(*body, Thing("Slot", slot), {0.3f, 1.035f, -0.36f})->SetLocalEuler(kDesk);
    // Lies between the frame and the dark pane at -0.095. A backdrop placed in it, 0.06 further
    // back, comes to -0.155 + 0.025 = -0.13, still in front of that pane.
    body->AddChild("Field")->SetLocalPosition({0, kScreenY, -0.19f});
    return machine;
}
}
