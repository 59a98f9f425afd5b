#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
/// A text without its marks, and what they said. Marks are <color=#RRGGBB> (or a plain colour's name), <size=75%>, <b>, <s>, <u>, each
/// up to its </...> or the end, and <sprite index="1">. Anything else between < and > is text.
struct Markup
{
    enum class Mark : uint8_t { Colour, Size, Bold, Strike, Underline };
    struct Span
    {
        Mark mark;
        int begin, end;      ///< bytes of the plain text
        uint32_t colour = 0; ///< 0xRRGGBB
        float size = 1;
    };
    struct Sprite { int at, index; };
    static constexpr std::string_view kPlaceholder = "\uFFFC"; ///< stands for a sprite
    static constexpr int kPlaceholderBytes = int(kPlaceholder.size());

    std::string plain;
    std::vector<Span> spans; ///< outer ones first
    std::vector<Sprite> sprites;
};

Markup ReadMarkup(std::string_view text);
}
