/*
 * Keeps the look of the interface in two constant tables, one for surfaces and one for text roles,
 * and hands out entries by their enum value. Both are filled by functions that run while
 * compiling, so nothing has to be set up at start and no order of calls matters. An entry names
 * only what differs from the defaults of its style struct. The tints are a third, smaller choice:
 * they replace the colour of a text and leave the rest of its role alone.
 */
#include "engine/ui/Theme.h"
#include <array>

namespace Engine
{
namespace
{
// Changing one of these doesn't reach every place with the same colour. The value of kAccent, for
// example, is written out again as the bottom of Ribbon, ChipOn and SideTabOn, and that of kInk in
// Pill and Monitor.
constexpr Colour kInk(0x4A2C1A), kSoftInk(0x9A7558), kPaper(0xFFFFFF), kGood(0x3E9E2B), kBad(0xE04A3C), kAccent(0xF5712C);
// kShade carries its own alpha and is used as it is, for shadows. kNight is opaque: most entries
// give it an alpha of their own, such as 0.45 under a Card, but Dim takes it whole.
constexpr Colour kShade(0x5A2E10, 0.28f), kNight(0x2B1608, 1);

// The lambda is called on the spot, and `constexpr` makes the compiler run it. Everything used in
// it must therefore be usable at compile time, and an index outside the array stops the build.
constexpr auto kSurfaces = [] {
    // A surface without a line below keeps the defaults of SurfaceStyle, and nothing reports it,
    // so a new one needs its own set(). Count must stay behind the last surface, as it is the size
    // of the table.
    std::array<SurfaceStyle, size_t(Surface::Count)> all{};
    // Replaces the whole entry: a second set() for the same surface wouldn't add to the first. The
    // fields in the braces must come in the order in which SurfaceStyle declares them, or it won't
    // compile.
    const auto set = [&](Surface surface, const SurfaceStyle& style) { all[size_t(surface)] = style; };

    set(Surface::Card, {.top = 0xFFFBF3, .bottom = 0xFFF0DA, .radius = 52, .edge = kPaper, .edgeWidth = 6,
        .shadow = kNight.WithAlpha(0.45f), .blur = 56, .drop = 22});
    set(Surface::Inset, {.top = 0xF6E2C6, .bottom = 0xF9E8D0, .radius = 34});
    set(Surface::Well, {.top = 0xFFFFFF, .bottom = 0xFFFBF5, .radius = 30, .shadow = {0x8A5A2E, 0.20f}, .blur = 12, .drop = 5});
    set(Surface::Offer, {.top = 0xFFE39A, .bottom = 0xFFD06B, .radius = 38, .edge = 0xFFF3CC, .edgeWidth = 5, .shadow = {0x8A5A2E, 0.25f},
        .blur = 14, .drop = 6});
    set(Surface::Ribbon, {.top = 0xFF9A4D, .bottom = 0xF5712C, .radius = 44, .lip = 0xC94F16, .lipHeight = 10, .shadow = kShade, .blur = 20,
        .drop = 10});

    // The shape shared by the four buttons below. A new radius or lip height here changes them all
    // together; Quiet repeats the radius of 32 and has to be changed by itself.
    const SurfaceStyle button{.radius = 32, .lipHeight = 10, .shadow = kShade, .blur = 14, .drop = 8};
    // Works on a copy, so one button's colours can't leak into the next. Primary gets its three
    // greens and keeps radius 32, lip height 10, blur 14 and drop 8 from `button`.
    const auto setButton = [&](Surface surface, Colour top, Colour bottom, Colour lip) {
        SurfaceStyle style = button;
        style.top = top;
        style.bottom = bottom;
        style.lip = lip;
        set(surface, style); };
    // The colours run from light to dark: top, bottom, lip. The first two greens return in
    // SwitchOn the other way round, and as literals, so they don't follow a change made here.
    setButton(Surface::Primary, 0x7ED957, 0x4FBB3A, 0x35902A);
    // More than a colour: by the notes in PressGuard.h, a button that looks like this counts as
    // one that spends something, even without Costs. A button that is free should look different.
    setButton(Surface::Energy, 0x5CC3FF, 0x2F9BEF, 0x1C72BD);
    setButton(Surface::Danger, 0xFF8A7A, 0xE8503F, 0xB5352A);
    // Almost white, so the letters of TextRole::Button, which are kPaper, would hardly show on it.
    // A dark role such as Quiet can be read.
    setButton(Surface::Plain, 0xFFFDF8, 0xFFEED6, 0xDFBE96);
    set(Surface::Quiet, {.top = {0xFFFFFF, 0}, .bottom = {0xFFFFFF, 0}, .radius = 32});
    set(Surface::Chip, {.top = 0xFFF6E8, .bottom = 0xFFEAD2, .radius = 44, .lip = 0xDFBE96, .lipHeight = 6});
    set(Surface::ChipOn, {.top = 0xFF9A4D, .bottom = 0xF5712C, .radius = 44, .lip = 0xC94F16, .lipHeight = 6});

    set(Surface::Pill, {.top = {0x4A2C1A, 0.88f}, .bottom = {0x3A2010, 0.92f}, .radius = 40, .edge = {0xFFFFFF, 0.22f}, .edgeWidth = 3,
        .shadow = kNight.WithAlpha(0.30f), .blur = 14, .drop = 6});
    set(Surface::KeyCap, {.top = {0xFFFFFF, 0.20f}, .bottom = {0xFFFFFF, 0.12f}, .radius = 10, .edge = {0xFFFFFF, 0.35f}, .edgeWidth = 2});
    set(Surface::Round, {.top = 0xFFFDF8, .bottom = 0xFFEED6, .radius = 200, .lip = 0xD9B48C, .lipHeight = 8,
        .shadow = kNight.WithAlpha(0.35f), .blur = 16, .drop = 8});
    set(Surface::Stick, {.top = {0xFFFFFF, 0.16f}, .bottom = {0xFFFFFF, 0.08f}, .radius = 200, .edge = {0xFFFFFF, 0.30f}, .edgeWidth = 6});
    set(Surface::Toast, {.top = {0x57A845, 0.96f}, .bottom = {0x3F8E31, 0.96f}, .radius = 44, .edge = {0xFFFFFF, 0.35f}, .edgeWidth = 4,
        .shadow = kNight.WithAlpha(0.35f), .blur = 24, .drop = 10});
    set(Surface::ToastBad, {.top = {0xE8604F, 0.96f}, .bottom = {0xC9402F, 0.96f}, .radius = 44, .edge = {0xFFFFFF, 0.35f}, .edgeWidth = 4,
        .shadow = kNight.WithAlpha(0.35f), .blur = 24, .drop = 10});

    set(Surface::Track, {.top = kNight.WithAlpha(0.55f), .bottom = kNight.WithAlpha(0.45f), .radius = 17});
    set(Surface::TrackLight, {.top = 0xE8CDA8, .bottom = 0xF1DDBF, .radius = 17});
    set(Surface::Fill, {.top = 0xFFE066, .bottom = 0xFFB52E, .radius = 20});
    set(Surface::FillGood, {.top = 0x8BE063, .bottom = 0x4FBB3A, .radius = 14});
    set(Surface::Knob, {.top = 0xFFFFFF, .bottom = 0xFFF3E2, .radius = 200, .lip = 0xD9B48C, .lipHeight = 5, .shadow = kShade, .blur = 10,
        .drop = 5});
    set(Surface::SwitchOff, {.top = 0xDCC3A2, .bottom = 0xE8D3B6, .radius = 200});
    set(Surface::SwitchOn, {.top = 0x4FBB3A, .bottom = 0x7ED957, .radius = 200});
    set(Surface::Entry, {.top = 0xFFFFFF, .bottom = 0xFFFFFF, .radius = 26, .edge = 0xE3C8A4, .edgeWidth = 4});
    set(Surface::Badge, {.top = 0xFF6B5E, .bottom = 0xE8443A, .radius = 26, .edge = kPaper, .edgeWidth = 4});
    set(Surface::Divider, {.top = 0xE9CFAE, .bottom = 0xE9CFAE, .radius = 2});
    set(Surface::Reticle, {.top = 0xFFFFFF, .bottom = 0xFFFFFF, .radius = 10, .edge = kNight.WithAlpha(0.55f), .edgeWidth = 3,
        .shadow = kNight.WithAlpha(0.5f), .blur = 8});
    // The radius of a ring is its width.
    set(Surface::Ring, {.top = 0xFFC23D, .bottom = 0xFFC23D, .radius = 14});
    set(Surface::RingTrack, {.top = kNight.WithAlpha(0.3f), .bottom = kNight.WithAlpha(0.3f), .radius = 14});
    set(Surface::Halo, {.top = 0xFFFFFF, .bottom = 0xFFFFFF, .radius = 5});
    set(Surface::Cover, {.top = 0x1E1109, .bottom = 0x120A05});
    set(Surface::Poster, {.top = 0xFFFFFF, .bottom = 0xE8E8E8});
    set(Surface::Glow, {.top = {0xFFFFFF, 0.30f}, .bottom = {0xFFFFFF, 0.22f}, .radius = 1000});
    set(Surface::Shade, {.top = kNight.WithAlpha(0.55f), .bottom = kNight.WithAlpha(0.55f)});
    set(Surface::Scene, {.top = 0xFFD493, .bottom = 0xFFF0D2});
    set(Surface::Dusk, {.top = kNight.WithAlpha(0), .bottom = kNight.WithAlpha(0.5f)});
    set(Surface::Drawer, {.top = 0xDDA468, .bottom = 0xB97C43, .radius = 44, .lip = 0x8C5729, .lipHeight = 12, .edge = 0xF0C48E,
        .edgeWidth = 5, .shadow = kNight.WithAlpha(0.45f), .blur = 40, .drop = 10});
    set(Surface::Slot, {.top = 0x5E3820, .bottom = 0x7D4E2D, .radius = 24, .edge = 0x9C6536, .edgeWidth = 4});
    set(Surface::SlotLit, {.top = 0xFFF0A8, .bottom = 0xFFC93D, .radius = 24, .edge = kPaper, .edgeWidth = 6,
        .shadow = {0xFFE066, 0.9f}, .blur = 30});
    set(Surface::Device, {.top = 0x565A70, .bottom = 0x3B3E50, .radius = 52, .lip = 0x272938, .lipHeight = 14, .edge = 0x767B95,
        .edgeWidth = 5, .shadow = kNight.WithAlpha(0.45f), .blur = 40, .drop = 10});
    set(Surface::Display, {.top = 0xBDE8C0, .bottom = 0xD9F7D4, .radius = 24, .edge = 0x2A2C3B, .edgeWidth = 6});
    set(Surface::Monitor, {.top = 0x6B452C, .bottom = 0x4A2C1A, .radius = 60, .lip = 0x2E190D, .lipHeight = 14, .edge = 0x8A5E3E,
        .edgeWidth = 4, .shadow = kNight.WithAlpha(0.5f), .blur = 50, .drop = 16});
    set(Surface::Page, {.top = 0xFFFBF3, .bottom = 0xFFF0DA, .radius = 44});
    set(Surface::SideTab, {.top = {0xFFFFFF, 0.07f}, .bottom = {0xFFFFFF, 0.05f}, .radius = 34});
    set(Surface::SideTabOn, {.top = 0xFF9A4D, .bottom = 0xF5712C, .radius = 34, .lip = 0xC94F16, .lipHeight = 8});
    set(Surface::Speech, {.top = 0xFFFDF8, .bottom = 0xFFF3E0, .radius = 40, .shadow = kNight.WithAlpha(0.38f), .blur = 26, .drop = 9});
    set(Surface::SpeechUrgent, {.top = 0xF4715F, .bottom = 0xDB4C3A, .radius = 40, .shadow = kNight.WithAlpha(0.38f), .blur = 26,
        .drop = 9});
    set(Surface::Dim, {.top = kNight, .bottom = kNight});
    set(Surface::Film, {.top = 0x2B180C, .bottom = 0x1E1109});
    set(Surface::Guide, {.top = Theme::kGuide, .bottom = Theme::kGuide, .radius = 9});
    set(Surface::Season, {.top = 0xFFF1F0, .bottom = 0xFFCCD8, .radius = 52, .edge = kPaper, .edgeWidth = 6,
        .shadow = kNight.WithAlpha(0.45f), .blur = 56, .drop = 22});
    set(Surface::SeasonRibbon, {.top = 0xFF7F9F, .bottom = 0xEE4A73, .radius = 44, .lip = 0xB92C52, .lipHeight = 10, .shadow = kShade,
        .blur = 20, .drop = 10});
    set(Surface::SeasonFill, {.top = 0xFF8FAE, .bottom = 0xF0476F, .radius = 20});
    set(Surface::Gift, {.top = 0xFFFFFF, .bottom = 0xFFF6EE, .radius = 30, .edge = kPaper, .edgeWidth = 5, .shadow = {0x8A3A2E, 0.20f},
        .blur = 12, .drop = 5});
    set(Surface::GiftReady, {.top = 0xFFF3B8, .bottom = 0xFFCB47, .radius = 30, .edge = kPaper, .edgeWidth = 6,
        .shadow = {0xFFB52E, 0.85f}, .blur = 26});
    set(Surface::GiftTaken, {.top = {0x8A3A2E, 0.07f}, .bottom = {0x8A3A2E, 0.10f}, .radius = 30});
    return all; }();

// Built in the same way as the surfaces. Sizes are canvas units: Text::Setting() multiplies them
// by the pixels per unit, so Button's 42 becomes 84 pixels at 2 pixels a unit. A text too long for
// its place goes down to 60 % of that, here 25.2 units.
constexpr auto kTexts = [] {
    std::array<TextStyle, size_t(TextRole::Count)> all{};
    // Text::Draw() prints a shadow only with a `drop` above 0 and an outline only with an
    // `outlineWidth` above 0, so a colour alone shows nothing. Title has its shadow 4 units below
    // the letters; Floating is the only role here with an outline.
    const auto set = [&](TextRole role, const TextStyle& style) { all[size_t(role)] = style; };
    set(TextRole::Title, {.size = 62, .weight = 900, .colour = kPaper, .shadow = {0x9E3D0E, 0.55f}, .drop = 4});
    set(TextRole::Heading, {.size = 44, .weight = 900, .colour = kInk});
    set(TextRole::Body, {.size = 34, .weight = 700, .colour = kInk});
    set(TextRole::Label, {.size = 31, .weight = 700, .colour = kSoftInk});
    set(TextRole::Small, {.size = 26, .weight = 700, .colour = kSoftInk});
    set(TextRole::Figure, {.size = 56, .weight = 900, .colour = kInk});
    set(TextRole::FigureBig, {.size = 76, .weight = 900, .colour = kInk});
    set(TextRole::Price, {.size = 40, .weight = 900, .colour = kGood});
    set(TextRole::Button, {.size = 42, .weight = 900, .colour = kPaper, .shadow = {0x1E3A10, 0.35f}, .drop = 3});
    set(TextRole::Quiet, {.size = 36, .weight = 700, .colour = kSoftInk});
    set(TextRole::Chip, {.size = 32, .weight = 900, .colour = kInk});
    set(TextRole::Hud, {.size = 44, .weight = 900, .colour = kPaper, .shadow = {0x1E0F05, 0.5f}, .drop = 3});
    set(TextRole::HudSmall, {.size = 30, .weight = 900, .colour = 0xFFF0DA});
    set(TextRole::KeyCap, {.size = 25, .weight = 900, .colour = 0xFFF0DA});
    set(TextRole::Floating, {.size = 52, .weight = 900, .colour = kPaper, .shadow = {0x1E0F05, 0.4f}, .drop = 4, .outline = kInk,
        .outlineWidth = 5});
    set(TextRole::Logo, {.size = 150, .weight = 900, .colour = kPaper, .shadow = {0x9E3D0E, 0.55f}, .drop = 9});
    return all; }();
}

// The index isn't checked, so Count itself must not be passed. The reference points into a
// constant table and stays valid as long as the program runs.
const SurfaceStyle& Theme::Of(Surface surface) { return kSurfaces[size_t(surface)]; }
// Text asks again whenever it shapes or draws, and keeps only the role.
const TextStyle& Theme::Of(TextRole role) { return kTexts[size_t(role)]; }

// The role matters only for Tint::Default. A Title is white by default and green with Tint::Good,
// while a Price is kGood either way. Shadow and outline still come from the role.
Colour Theme::Of(Tint tint, TextRole role)
{
    switch (tint)
    {
    case Tint::Default: return Of(role).colour;
    case Tint::Good: return kGood;
    case Tint::Bad: return kBad;
    case Tint::Accent: return kAccent;
    case Tint::White: return kPaper;
    case Tint::Soft: return kSoftInk;
    case Tint::Ink: return kInk;
    }
    // Reached only by a value without a case above. The switch has no `default`, so compilers can
    // warn when a new tint is forgotten; until it gets a case, its texts are drawn in ink.
    return kInk;
}
}
