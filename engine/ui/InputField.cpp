/*
 * Edits one line of text by keyboard and pointer, and keeps cursor, shown text and scrolling in
 * step with the value. Strokes arrive through Strike, and typed changes end in Replace, which
 * updates everything before it reports; SetValue updates without a report. The text cache's stops
 * link a byte of the value to its place along the text, so both editing and pressing go by them.
 * The Interface holds the focus, so one field at a time receives strokes.
 */
#include "engine/ui/InputField.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr float kBlinkSeconds = 1, kCursorWidth = 4;
constexpr float kNarrowest = 320; // where no width is given

/// Where a cursor may stand in the value.
std::vector<TextCache::Stop> StopsOf(const std::string& value, const Text* text)
{
    return Interface::Current().Texts().CursorStops(value, text ? text->Setting() : TextSetting{});
}
}

void InputField::Bind(Call<const std::string&> changed, Call<const std::string&> ended)
{
    _changed = std::move(changed);
    _ended = std::move(ended);
}

void InputField::SetValue(std::string value)
{
    if (value != _value) MoveCursor(value.size()); // handing back what was typed leaves the cursor where it is
    _value = std::move(value);
    Show();
}

void InputField::Show()
{
    if (!_text) return;
    _text->SetLiteral(!_value.empty());
    _text->SetTint(_value.empty() ? Tint::Soft : Tint::Default);
    if (_value.empty()) _text->SetTerm(_hint);
    else _text->SetText(_value);
}

void InputField::MoveCursor(size_t to)
{
    _cursor = to;
    _blink = 0;
    Changed();
}

bool InputField::HasFocus() const { return Interface::Current().Focus() == this; }

void InputField::Focus()
{
    if (HasFocus()) return;
    // Before the focus moves on: Unfocus does nothing in a field that has already lost it, and the
    // ending would go unreported.
    if (InputField* other = Interface::Current().Focus()) other->Unfocus();
    Interface::Current().SetFocus(this);
    MoveCursor(_value.size());
    StartMotion();
}

void InputField::Unfocus()
{
    if (!HasFocus()) return;
    Interface::Current().SetFocus(nullptr);
    MoveCursor(0); // the beginning comes into sight
    // A listener may destroy the field or set another value; the copy gives both listeners the
    // same text.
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
    if (!stroke.text.empty()) return Insert(stroke.text);
    const std::vector<TextCache::Stop> stops = StopsOf(_value, _text.Get());
    const auto before = [&] { // characters, not bytes: a letter goes with its accents
        // With stops at bytes 0, 1 and 3 and the cursor at 3 this gives 1, so Backspace removes
        // two bytes. At the start it gives 0 and Replace does nothing.
        int best = 0;
        for (const auto& stop : stops) if (stop.byte < int(_cursor)) best = std::max(best, stop.byte);
        return size_t(best); };
    const auto after = [&] {
        int best = int(_value.size());
        for (const auto& stop : stops) if (stop.byte > int(_cursor)) best = std::min(best, stop.byte);
        return size_t(best); };
    const auto beside = [&](int step) { // as they are seen: some languages run from right to left
        // The clamp keeps the cursor in place at either end: of five stops, a step right from
        // index 4 leads to 4 again.
        const auto here = std::ranges::find(stops, int(_cursor), &TextCache::Stop::byte) - stops.begin();
        return size_t(stops[size_t(std::clamp(here + step, ptrdiff_t(0), ptrdiff_t(stops.size()) - 1))].byte); };
    switch (stroke.key)
    {
    case Key::Backspace: Replace(before(), _cursor, {}); break;
    case Key::Delete: Replace(_cursor, after(), {}); break;
    case Key::Left: MoveCursor(beside(-1)); break;
    case Key::Right: MoveCursor(beside(1)); break;
    case Key::Home: MoveCursor(0); break;
    case Key::End: MoveCursor(_value.size()); break;
    case Key::Enter: case Key::Escape: Unfocus(); break;
    default: break;
    }
}

void InputField::Insert(std::string_view text)
{
    std::string clean;
    // Drops control characters such as tabs and line breaks. The cast keeps bytes from 0x80 up,
    // which a signed char would make negative.
    for (const char c : text) if (uint8_t(c) >= 0x20 && c != 0x7F) clean += c;
    if (clean.empty()) return;
    if (_limit > 0)
    {
        // Counted on the joined string, as an accent may merge with the letter before it. There is
        // one stop more than characters: with a limit of 3, a result of five stops is refused
        // whole, not cut short.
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
    MoveCursor(from + text.size());
    Show();
    const Ref<InputField> still(this);
    const std::string value = _value;
    _changed(value);
    if (still) onChanged.Raise(value);
}

void InputField::Touched(Touch touch, const Pointer& pointer)
{
    if (touch != Touch::Down || !IsInteractableInHierarchy()) return;
    if (!_text) return Focus();
    // Stops are measured in pixels from the left end, the local position in units from the middle.
    const float x = (_text->ToLocal(pointer.position).x + _text->PlacedSize().x / 2) * Screen::PixelsPerUnit(); // before it scrolls
    Focus();
    const std::vector<TextCache::Stop> stops = StopsOf(_value, _text.Get());
    const auto nearest = std::ranges::min_element(stops, {}, [&](const TextCache::Stop& stop) { return std::abs(stop.x - x); });
    MoveCursor(size_t(nearest->byte));
}

bool InputField::Animate(float seconds)
{
    _blink = std::fmod(_blink + seconds, kBlinkSeconds);
    return HasFocus();
}

/// What is typed never widens the field.
glm::vec2 InputField::Measure(float room) { return {kNarrowest, _text ? NeedOf(*_text, room).y : 0}; }

void InputField::Arrange(const glm::vec2& size)
{
    if (!_text) return;
    const float pad = GetArrangement().padX, inner = std::max(0.f, size.x - 2 * pad);
    glm::vec2 need = NeedOf(*_text, inner);
    if (_value.empty()) need.x = inner; // a long hint is set smaller
    PlaceChild(*_text, {pad, (size.y - need.y) / 2}, need);

    const int byte = HasFocus() ? int(_cursor) : 0;
    for (const auto& stop : StopsOf(_value, _text.Get())) if (stop.byte == byte) _cursorX = stop.x / Screen::PixelsPerUnit();
    // The smallest shift that brings the cursor into view, then limited so that no gap opens at
    // the right. With inner 200, a text of 300 and the cursor at 260, an offset of 0 becomes -60;
    // if the text then shrinks to 220 with the cursor at its end, it goes back to -20.
    const float withCursor = std::clamp(_childOffset.x, -_cursorX, inner - _cursorX);
    _childOffset.x = std::clamp(withCursor, std::min(0.f, inner - need.x), 0.f);
}

void InputField::CutOffChildren(DrawList& list) const
{
    const float edge = GetArrangement().padX / 2;
    list.CutOff({{edge, 0}, PlacedSize() - glm::vec2(edge, 0)}, {edge, 0, edge, 0});
}

void InputField::DrawAbove(DrawList& list) const
{
    if (!_text || !HasFocus() || _blink > kBlinkSeconds / 2) return;
    const glm::vec2 size = PlacedSize();
    // `high` is half the cursor's height: a size of 30 gives 18 up and 18 down.
    const float left = GetArrangement().padX + _childOffset.x + _cursorX, high = Theme::Of(_text->Role()).size * 0.6f;
    const Colour colour = Theme::Of(Tint::Accent, _text->Role());
    list.Box({{left, size.y / 2 - high}, {left + kCursorWidth, size.y / 2 + high}}, colour, colour, kCursorWidth / 2);
}
}
