/*
 * Turns a table of posters into wall decorations, one for each row. A row gives the colours, the
 * emoji and the kind of mount, and from it a picture, a caption below and a frame or scroll around
 * them are put together. The sheet's size depends on the mount and is passed on to it, so
 * everything fits together. The solids are made only when a look's function is called with an
 * object, and that function reads the row in the table again.
 */
#include "engine/text/Texts.h"
#include "game/models/decor/DecorParts.h"

namespace Marrowby::Decors
{
namespace
{
// Decides the sheet's proportions as well as what surrounds it.
enum class Mount : uint8_t
{
    Wooden,
    Festive,
    White,
    Scroll
};

struct Poster
{
    // Its name is also the first part of the keys for the poster's texts.
    DecorType type;
    Mount mount;
    const char *motif, *around; ///< emoji: the large one, and the small one scattered around it
    // The picture's background, and the waves at its foot together with the caption.
    Colour sky, land;
    const char* characters = nullptr; ///< on a scroll, the same in every language, in place of its slogan
};

using enum DecorType;
// Must outlive the looks, which keep references to its rows.
constexpr Poster kPosters[] = {{Poster1, Mount::Wooden, "🍓", "🍋", 0xFFD3C9, 0xE8503F},
                               {Poster2, Mount::Wooden, "🥐", "🌾", 0xBFE4F5, 0xC9772B},
                               {Poster3, Mount::Wooden, "🧀", "🍇", 0xCDEBC0, 0x7B4FA8},
                               {Poster4, Mount::Wooden, "☕", "🍪", 0xF7C98B, 0x6B4630},
                               {Poster5, Mount::Wooden, "🐟", "🐚", 0xB5EDE6, 0x1F6FA8},
                               {Poster6, Mount::Wooden, "🌻", "🐝", 0x9FD8F7, 0x4C9F3F},
                               {Poster7, Mount::Wooden, "🐱", "🐾", 0xE2D2F7, 0xE8668B},
                               {Poster8, Mount::Wooden, "🏔️", "🌲", 0xFFD9A8, 0x2E7D6B},
                               {Poster9, Mount::Wooden, "🌊", "⛵", 0xFFE9A8, 0x2B7FD0},
                               {Poster1_Xmas, Mount::Festive, "🦌", "❄️", 0xBFE0F7, kPine},
                               {Poster2_Xmas, Mount::Festive, "🎅", "🎁", 0x9FDDB0, kRed},
                               {Poster3_Xmas, Mount::Festive, "❄️", "⛄", 0x27407F, 0x3F86D0},
                               {Poster4_Xmas, Mount::Festive, "🔔", "🎶", 0xF58A7C, 0x1F6E45},
                               {Poster5_Xmas, Mount::Festive, "🌟", "✨", 0x3A2F78, kWine},
                               {Poster1_CNY, Mount::Scroll, "🎏", "🌸", 0xFFD9A0, kRed, "年年有余"},
                               {Poster2_CNY, Mount::Scroll, "🍵", "🍃", 0xF7C98B, 0x2E8B66, "平安喜乐"},
                               {Poster3_CNY, Mount::Scroll, "🎍", "🍃", 0xFFD9C0, kWine, "节节高升"},
                               {Poster4_CNY, Mount::Scroll, "🕊️", "☁️", 0x3F8FD0, kRed, "福寿安康"},
                               {Poster5_CNY, Mount::Scroll, "🌕", "🏮", 0x2B3670, kWine, "花好月圆"},
                               {Poster1Love25, Mount::White, "💋", "💕", 0xFFD6E2, 0xD92B5A},
                               {Poster2Love25, Mount::White, "💌", "🌹", 0xFFB3C8, 0x9C3F9E}};

Solids Framed(const glm::vec2& sheet, Colour colour)
{
    constexpr float kBar = 0.045f;
    // The middle line of the bars. For a sheet 0.76 wide it is 0.4025, and half a bar less is
    // 0.38, so the frame begins exactly at the sheet's edge.
    const glm::vec2 half = (sheet + kBar) / 2.0f;
    // The uprights cover the corners and the crossbars end in the middle of them. The crossbars
    // are 0.001 less deep, so the overlapping fronts don't flicker.
    return Join({Mirrored({Block({half.x, 0, 0.02f}, {kBar, sheet.y + 2 * kBar, 0.04f}, 0.012f, colour, 0.4f)}),
                 Fanned(2, {0, 0, 180}, {Block({0, half.y, 0.02f}, {sheet.x + kBar, kBar, 0.039f}, 0.012f, colour, 0.4f)})});
}

Solids MountOf(Mount mount, const glm::vec2& sheet)
{
    switch (mount)
    {
    case Mount::Wooden: return Framed(sheet, kWood);
    case Mount::Festive: return Join({Framed(sheet, kGold), At(Bow(kRed), {0, sheet.y / 2 + 0.02f, 0.055f}, {}, 0.24f)});
    case Mount::White: return Join({Framed(sheet, kSnow), At(PlumpHeart(kRose), {0, sheet.y / 2 + 0.02f, 0.05f}, {}, 0.13f)});
    // Leaves the switch for the code below. A new mount without a case of its own would end up as
    // a scroll too.
    case Mount::Scroll: break;
    }
    // The upper right knob, from which the rest is derived: the rods run from it to its mirror
    // image, and the backing is twice its height, so it reaches from rod to rod.
    const glm::vec3 end(sheet.x / 2 + 0.07f, sheet.y / 2 + 0.09f, 0.03f);
    return Join(
        {{Block({0, 0, 0.005f}, {sheet.x + 0.09f, 2 * end.y, 0.01f}, 0, 0xE8B04A, 0.4f)},
         Fanned(2, {0, 0, 180}, Join({{Pill(end, {-end.x, end.y, end.z}, 0.02f, kWine)}, Mirrored({Orb(end, 0.06f, kGold, kShiny)})})),
         Mirrored(At(Tassel(0.26f), end + glm::vec3(0.01f, 0, 0)))});
}

Solids PosterSolids(const Poster& poster)
{
    constexpr float kCaption = 0.26f; // metres at the foot of the sheet
    const glm::vec2 sheet = poster.mount == Mount::Scroll ? glm::vec2(0.56f, 1.08f) : glm::vec2(0.76f, 1.04f);
    // The part above the caption: 0.76 by 0.78 in a frame, 0.56 by 0.82 on a scroll.
    const glm::vec2 view(sheet.x, sheet.y - kCaption);
    const float flat = view.x / view.y; // turns a share of the width into one of the height

    // Disc radii are shares of the height, hence the factor. Dividing 0.48 by both sides keeps the
    // motif 0.48 metres square on either sheet. The front wave has the caption's colour, so the
    // land runs on into it.
    Picture::Face face{.ground = poster.sky,
                       .below = Mix(poster.sky, kSnow, 0.35f),
                       .marks = {Picture::Disc{.at = {0.5f, 0.5f}, .radius = 0.45f * flat, .colour = kSnow.WithAlpha(0.22f)},
                                 Picture::Disc{.at = {0.5f, 0.5f}, .radius = 0.36f * flat, .colour = kSnow.WithAlpha(0.3f)},
                                 Picture::Wave{.y = 0.83f, .height = -0.08f, .colour = poster.land.WithAlpha(0.4f)},
                                 Picture::Wave{.y = 0.92f, .colour = poster.land},
                                 Picture::Text{.text = poster.motif, .at = {0.5f, 0.52f}, .size = {0.48f / view.x, 0.48f / view.y}}}};
    // Position, then size as a share of the width; these spots keep to the corners, clear of the
    // motif.
    constexpr glm::vec3 kStrewn[] = {{0.14f, 0.14f, 0.17f}, {0.85f, 0.17f, 0.14f}, {0.11f, 0.76f, 0.13f}, {0.88f, 0.8f, 0.16f}};
    for (const glm::vec3& spot : kStrewn)
        face.marks.push_back(Picture::Text{.text = poster.around, .at = glm::vec2(spot), .size = {spot.z, spot.z * flat}});
    // The key is the type's name followed by the kind, so each poster needs a "Motto" term, and a
    // "Slogan" term as well unless it has characters.
    const auto line = [&](const char* kind) { return Engine::LiveTerm(fmt::format("{}{}", Engine::NameOf(poster.type), kind)); };
    const std::string slogan = poster.characters ? poster.characters : line("Slogan");
    const Picture::Face caption{
        .ground = poster.land,
        .marks = {Picture::Text{.text = slogan, .at = {0.5f, 0.3f}, .size = {0.86f, 0.4f}, .colour = kSnow},
                  Picture::Text{.text = line("Motto"), .at = {0.5f, 0.72f}, .size = {0.8f, 0.22f}, .colour = 0xFFE9A0}}};
    // The two prints meet without a gap: on a sheet 1.04 high the view is centred at 0.13 and ends
    // at -0.26, where the caption begins. At z 0.012 they lie just in front of the scroll's
    // backing, which ends at 0.01.
    return Join(
        {MountOf(poster.mount, sheet),
         {Printed({0, kCaption / 2, 0.012f}, view, std::move(face)), Printed({0, -view.y / 2, 0.012f}, {sheet.x, kCaption}, caption)}});
}
}

Looks Posters()
{
    Looks looks;
    // The lambda holds a reference to the row itself, which stays valid because kPosters lasts as
    // long as the program. Looping over a local copy would leave it dangling.
    for (const Poster& poster : kPosters)
        looks.push_back({poster.type, Wall, [&poster](Object& body) { Show(body, PosterSolids(poster)); }});
    return looks;
}
}
