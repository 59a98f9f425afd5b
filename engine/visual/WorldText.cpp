#include "engine/visual/WorldText.h"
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

void WorldText::SetColour(Colour colour)
{
    _colour = colour;
    Draw();
}

void WorldText::OnEnable() { if (Stage* stage = Stage::Current()) stage->Enter(*this); }
void WorldText::OnDisable() { if (Stage* stage = Stage::Current()) stage->Leave(*this); }

void WorldText::Draw() { _picture = _text.empty() ? Picture() : Picture({.ground = Colour(0xFFFFFF, 0.0f), .marks = {Picture::Text{.text = _text, .colour = _colour}}}); }
}
