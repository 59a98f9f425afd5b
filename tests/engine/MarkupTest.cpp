/*
 * Checks that markup is split into plain text, marked spans and sprites, and that sprites, other
 * scripts and a smaller size don't change the height of a shaped line.
 */
#include "engine/text/Markup.h"
#include "engine/text/TextCache.h"

using namespace Engine;

namespace
{
std::string Describe(const Markup& markup)
{
    std::string out = markup.plain;
    for (const Markup::Span& s : markup.spans) out += fmt::format(" {}:{}-{}:{:06X}:{}", int(s.mark), s.begin, s.end, s.colour, s.size);
    for (const Markup::Sprite& s : markup.sprites) out += fmt::format(" sprite {} at {}", s.index, s.at);
    return out;
}
}

TEST(MarkupTest, MarksAreTakenOutAndEverythingElseIsText)
{
    // Offsets count bytes: a sprite leaves U+FFFC, three bytes long, so with "5 " after it the
    // next one stands at 5. A mark left open runs to the end, a malformed colour stays as text, a
    // closing mark without an opening one vanishes, and 9e9% is cut to a size of 3.
    const std::pair<const char*, const char*> cases[] = {
        {"plain", "plain"},
        {"a<b>b</b>c", "abc 2:1-2:000000:1"},
        {"<color=#FF0000><s><size=75%>$5</size></s></color> $4", "$5 $4 0:0-2:FF0000:1 3:0-2:000000:1 1:0-2:000000:0.75"},
        {"<sprite index=\"1\">5 <sprite index=0>", "\uFFFC5 \uFFFC sprite 1 at 0 sprite 0 at 5"},
        {"<color=red>all of it", "all of it 0:0-9:FF0000:1"},
        {"5 < 6 > 4 <3 <color=#12345G> </b> <size=9e9%>x", "5 < 6 > 4 <3 <color=#12345G>  x 1:30-31:000000:3"},
        {"", ""}};
    for (const auto& [text, expected] : cases) EXPECT_EQ(Describe(ReadMarkup(text)), expected) << text;
}

TEST(MarkupTest, SpritesAndForeignLettersKeepTheLineHeight)
{
    TextCache texts;
    const float height = texts.Shape("Day 5", {.size = 40})->height;
    for (const char* text : {"<sprite index=1>", "5 <sprite index=0>", "สวัสดี", "你好", "مرحبا", "🍎", "<size=75%>5</size>", ""})
        EXPECT_EQ(texts.Shape(text, {.size = 40})->height, height) << text;
    EXPECT_EQ(texts.Shape("one\ntwo", {.size = 40})->height, 2 * height);
}
