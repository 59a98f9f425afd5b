#include "engine/ui/InputField.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr float kBlinkSeconds = 1, kCursorWidth = 4;

/// Where a cursor may stand in the value.
std::vector<TextCache::Stop> StopsOf(const std::string& value, const Text* text)
{
    return Interface::Current().Texts().CursorStops(value, text ? text->Setting() : TextSetting{});
}
}

void InputField::SetValue(std::string value)
{
    _value = std::move(value);
    _cursor = _value.size();
    Show();
}

void InputField::Show()
{
    if (!_text) return;
    _text->SetLiteral(!_value.empty());
    _text->SetTint(_value.empty() ? Tint::Soft : Tint::Default);
    if (_value.empty()) _text->SetTerm(_hint);
    else _text->SetText(_value);
    _blink = 0;
}

bool InputField::HasFocus() const { return Interface::Current().Focus() == this; }

void InputField::Focus()
{
    if (HasFocus()) return;
    if (InputField* other = Interface::Current().Focus()) other->Unfocus();
    Interface::Current().SetFocus(this);
    _cursor = _value.size();
    _blink = 0;
    StartMotion();
}

void InputField::Unfocus()
{
    if (!HasFocus()) return;
    Interface::Current().SetFocus(nullptr);
    const Ref<InputField> still(this);
    const std::string value = _value;
    _ended(value);
    if (still) onEnded.Raise(value);
}

void InputField::OnActiveChanged()
{
    Widget::OnActiveChanged();
    if (!IsActiveInHierarchy() && HasFocus()) Unfocus();
}

void InputField::Strike(const Input::Stroke& stroke)
{
    _blink = 0;
    if (!stroke.text.empty()) return Insert(stroke.text);
    const std::vector<TextCache::Stop> stops = StopsOf(_value, _text.Get());
    const auto before = [&] { // characters, not bytes: a letter goes with its accents
        int best = 0;
        for (const auto& stop : stops) if (stop.byte < int(_cursor)) best = std::max(best, stop.byte);
        return size_t(best); };
    const auto after = [&] {
        int best = int(_value.size());
        for (const auto& stop : stops) if (stop.byte > int(_cursor)) best = std::min(best, stop.byte);
        return size_t(best); };
    const auto beside = [&](int step) { // as they are seen: some languages run from right to left
        const auto here = std::ranges::find(stops, int(_cursor), &TextCache::Stop::byte) - stops.begin();
        return size_t(stops[size_t(std::clamp(here + step, ptrdiff_t(0), ptrdiff_t(stops.size()) - 1))].byte); };
    switch (stroke.key)
    {
    case Key::Backspace: Replace(before(), _cursor, {}); break;
    case Key::Delete: Replace(_cursor, after(), {}); break;
    case Key::Left: _cursor = beside(-1); break;
    case Key::Right: _cursor = beside(1); break;
    case Key::Home: _cursor = 0; break;
    case Key::End: _cursor = _value.size(); break;
    case Key::Enter: case Key::Escape: Unfocus(); break;
    default: break;
    }
}

void InputField::Insert(std::string_view text)
{
    std::string clean;
    for (const char c : text) if (uint8_t(c) >= 0x20 && c != 0x7F) clean += c;
    if (clean.empty()) return;
    if (_limit > 0)
    {
        std::string longer = _value;
        longer.insert(_cursor, clean);
        if (int(Interface::Current().Texts().CursorStops(longer, {}).size()) - 1 > _limit) return;
    }
    Replace(_cursor, _cursor, clean);
}

void InputField::Replace(size_t from, size_t to, std::string_view text)
{
    if (from == to && text.empty()) return;
    _value.replace(from, to - from, text);
    _cursor = from + text.size();
    Show();
    onChanged.Raise(std::string(_value));
}

void InputField::Touched(Touch touch, const Pointer& pointer)
{
    if (touch != Touch::Down || !IsInteractableInHierarchy()) return;
    Focus();
    if (!_text || _value.empty()) return;
    const float x = (_text->ToLocal(pointer.position).x + _text->PlacedSize().x / 2) * Screen::PixelsPerUnit();
    const std::vector<TextCache::Stop> stops = StopsOf(_value, _text.Get());
    const auto nearest = std::ranges::min_element(stops, {}, [&](const TextCache::Stop& stop) { return std::abs(stop.x - x); });
    _cursor = size_t(nearest->byte);
}

bool InputField::Animate(float seconds)
{
    _blink = std::fmod(_blink + seconds, kBlinkSeconds);
    return HasFocus();
}

void InputField::DrawAbove(DrawList& list) const
{
    if (!_text || !HasFocus() || _blink > kBlinkSeconds / 2) return;
    float x = 0;
    for (const auto& stop : StopsOf(_value, _text.Get())) if (stop.byte == int(_cursor)) x = stop.x / Screen::PixelsPerUnit();
    const glm::vec2 size = PlacedSize();
    const float left = GetArrangement().padX + x, high = Theme::Of(_text->Role()).size * 0.6f;
    const Colour colour(0xF5712C);
    list.Box({{left, size.y / 2 - high}, {left + kCursorWidth, size.y / 2 + high}}, colour, colour, kCursorWidth / 2);
}
}
