/*
 * Makes the pieces of a decorative band for walls and strings them into a row. Signs and
 * landscapes are picked from fixed tables by a number that wraps around, so rising numbers run
 * through a table and start again. Landscapes and banners share one frame and one size, which lets
 * them replace each other in a row. The row adds its own round signs between the pictures it is
 * given and centres the whole on x = 0.
 */
#include "game/models/street/Frieze.h"
#include "game/models/street/Greenery.h"

namespace Marrowby::Frieze
{
namespace
{
constexpr glm::vec2 kPictureSize{2.28f, 0.68f};
constexpr float kPictureShape = kPictureSize.x / kPictureSize.y;
constexpr float kPaintGlow = 0.96f; // paint is equally bright on every wall, wherever the sun stands

Solids Framed(Picture picture, Colour frame)
{
    constexpr float kRim = 0.06f;
    // The rim is added on both sides, which makes the frame 2.4 by 0.8 m. The picture's front is
    // at z 0.05 and the frame's at 0.045, so the frame can't cover the picture.
    return WithoutShadow({Glowing(Block({0, 0, 0.02f}, {kPictureSize + 2 * kRim, 0.05f}, 0.02f, frame), kPaintGlow),
                          {.position = {0, 0, 0.03f}, .size = {kPictureSize, 0.04f}, .rounding = 0, .colour = frame, .glow = kPaintGlow,
                           .picture = std::move(picture)}});
}
}

Solids RoundSign(int number)
{
    constexpr struct { const char* emoji; Colour colour; } kSigns[] = {
        {"🍎", 0xE8564A}, {"🥛", 0x5AA9E0}, {"🥐", 0xF2A63B}, {"🍇", 0x9A6FD0},
        {"🥕", 0x6CB25A}, {"🧀", 0xF7C531}, {"🐟", 0x3BA99C}, {"🍪", 0xE8668B}};
    const auto& sign = kSigns[size_t(number) % std::size(kSigns)];
    return WithoutShadow({Glowing(Disc({0, 0, 0.025f}, 0.8f, 0.05f, sign.colour), kPaintGlow),
                          Glowing(Sticker({0, 0, 0.05f}, glm::vec2(0.64f), Engine::Emblem(sign.emoji)), kPaintGlow)});
}

Solids Flowers(int number)
{
    Solids flowers;
    Append(flowers, FlowerBox(number, 1.1f, 0.24f, 0.2f), {0, -0.3f, 0.13f});
    return WithoutShadow(std::move(flowers));
}

Solids Landscape(int number)
{
    struct Scene { const char* things[5]; Colour sky, far, near; };
    constexpr Scene kScenes[] = {{{"🌳", "🏡", "🚜", "🌻", "🌻"}, 0x7CC6F4, 0xB5DE86, 0x7CC05A},
                                 {{"🌾", "🐄", "🌳", "🐑", "🐓"}, 0x7CC6F4, 0xB5DE86, 0x7CC05A},
                                 {{"🌲", "🍄", "🐇", "🌷", "🌳"}, 0x7CC6F4, 0xB5DE86, 0x7CC05A},
                                 {{"🌴", "⛵", "🐬", "🦀", "🐚"}, 0x8ED3F5, 0x4FB3D9, 0xF6DFA4},
                                 {{"🍇", "🏰", "🍇", "🦊", "🍂"}, 0xF7B98A, 0xE0B25A, 0xC98A45},
                                 {{"🐝", "🌷", "🦋", "🌷", "🐞"}, 0xA9DCF7, 0xF7B6C8, 0x8CCB6B}};
    // One place for each of a scene's five things, in the same order: the first thing in a scene
    // stands at the far left and is the largest.
    constexpr struct { float x, y, height; } kPlaces[] = {
        {0.1f, 0.56f, 0.56f}, {0.3f, 0.6f, 0.48f}, {0.53f, 0.64f, 0.44f}, {0.74f, 0.68f, 0.4f}, {0.89f, 0.66f, 0.44f}};
    const Scene& scene = kScenes[size_t(number) % std::size(kScenes)];
    // The marks run from back to front: sun and cloud, far land, near land, and after them the
    // things that stand on it.
    Picture::Face face{.ground = scene.sky, .below = 0xF6F0DC, .width = kPictureShape, .sharpness = 3, .marks = {
        Picture::Disc{.at = {0.8f, 0.24f}, .radius = 0.14f, .colour = 0xFFE066},
        Picture::Box{.at = {0.44f, 0.22f}, .size = {0.13f, 0.12f}, .colour = 0xFFFFFF, .rounding = 0.06f},
        Picture::Disc{.at = {0.43f, 0.17f}, .radius = 0.08f, .colour = 0xFFFFFF},
        Picture::Wave{.y = 0.58f, .height = 0.1f, .colour = scene.far},
        Picture::Wave{.y = 0.78f, .height = -0.06f, .colour = scene.near}}};
    for (size_t i = 0; i < std::size(kPlaces); ++i)
        face.marks.push_back(
            Picture::Text{.text = scene.things[i], .at = {kPlaces[i].x, kPlaces[i].y}, .size = {0.2f, kPlaces[i].height}});
    return Framed(Picture(std::move(face)), 0xC98F55);
}

Solids Banner(std::string text, std::string emoji, Colour colour)
{
    return Framed(Engine::Sign(std::move(text), std::move(emoji), colour, kPictureShape), Palette::kPaper);
}

Solids Row(float length, int firstSign, const std::vector<Solids>& pictures)
{
    constexpr float kToCorner = 0.62f;
    // With a length of 11.44 and three pictures, first is -5.1 and apart is 3.4: signs at -5.1,
    // -1.7, 1.7 and 5.1, pictures at -3.4, 0 and 3.4. It divides by the number of pictures, so
    // there must be at least one.
    const float first = kToCorner - length / 2, apart = (length - 2 * kToCorner) / float(pictures.size());
    Solids row;
    // One round more than there are pictures, for the sign at the right end; the check below skips
    // the picture in that round.
    for (size_t i = 0; i <= pictures.size(); ++i)
    {
        const float x = first + apart * float(i);
        Append(row, RoundSign(firstSign + int(i)), {x, 0, 0});
        if (i < pictures.size()) Append(row, pictures[i], {x + apart / 2, 0, 0});
    }
    return row;
}
}
