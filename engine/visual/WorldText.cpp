/*
 * Draws words, and a plate if one is set, into a `Picture`, and takes part in the current `Stage`
 * while enabled. Changed words or a new plate run `Draw`, which replaces `_picture`.
 * `FollowPainted` then passes it on to `_shown`, at once if that is empty, else when it is
 * painted.
 */
#include "engine/visual/WorldText.h"
#include "engine/text/Texts.h"
#include "engine/visual/PictureStore.h"
#include "engine/visual/Stage.h"

namespace Engine
{
WorldText::WorldText(std::string text, float height, Colour colour) : _text(std::move(text)), _height(height), _colour(colour) { Draw(); }

void WorldText::SetText(std::string text)
{
    if (_text == text) return;
    _text = std::move(text);
    Draw();
}

void WorldText::SetPlate(Colour colour)
{
    _plate = colour;
    Draw();
}

void WorldText::ShowPicture(Picture picture) { _picture = std::move(picture); }

void WorldText::OnEnable() { if (Stage* stage = Stage::Current()) stage->Enter(*this); }

void WorldText::OnDisable()
{
    // Otherwise words from before could show again after enabling, until the new ones are painted.
    _shown = {};
    if (Stage* stage = Stage::Current()) stage->Leave(*this);
}

void WorldText::FollowPainted()
{
    if (!_shown || PictureStore::IsPainted(_picture)) _shown = _picture;
}

void WorldText::Draw()
{
    const std::string read = Worded(_text); // a term is written longer than it reads
    // Leaves out the continuation bytes of UTF-8: a two-byte é counts as one letter.
    const auto letters = std::ranges::count_if(read, [](char c) { return (c & 0xC0) != 0x80; });
    // Eight letters get a width of 6, or 4 on a plate.
    const float width = std::max(1.0f, (_plate ? 0.5f : 0.75f) * float(letters)); // room enough: the letters take what they need of it
    Picture::Face face{.ground = {0xFFFFFF, 0.0f}, .width = width, .sharpness = letters > 6 ? 3 : letters > 2 ? 2 : 1};
    if (_plate) face.marks.emplace_back(Picture::Box{.size = {0.98f, 0.96f}, .colour = *_plate, .rounding = 0.48f});
    const glm::vec2 room = _plate ? glm::vec2(0.8f, 0.76f) : glm::vec2(0.98f, 0.9f);
    face.marks.emplace_back(Picture::Text{.text = _text, .size = room, .colour = _colour});
    _picture = _text.empty() ? Picture() : Picture(std::move(face));
}
}
