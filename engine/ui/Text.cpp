/*
 * Turns a term or a plain text into shaped lines that fit their place, and draws them. Setters
 * that alter the words reset `_language` and call Changed(); Shown() then builds the words anew
 * when somebody asks, as it does after a change of language. Measure() says how much room they
 * would like, Arrange() shapes them for the room they get and keeps the result in `_shaped`, and
 * Draw() prints that.
 */
#include "engine/ui/Text.h"
#include "engine/text/Texts.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr float kStep = 0.08f;   // of the role's size, for long translations
constexpr int kSteps = 5;        // down to 60 %
constexpr int kStepsToShortForm = 3;
constexpr float kLeading = 0.2f; // ems above and below a line's letters
}

void Text::SetText(std::string text)
{
    // With a term set, even an equal text must go on, because the term has to be removed.
    if (_term.empty() && text == _text) return;
    _term.clear();
    _text = std::move(text);
    // 0 marks `_shown` as out of date, so Texts::Version() must never be 0.
    _language = 0;
    Changed();
}

void Text::SetTerm(std::string_view term)
{
    if (term == _term) return;
    _term = term;
    _language = 0;
    if (_term.empty()) _text.clear();
    Changed();
}

void Text::SetParameter(std::string_view name, std::string value) { Set(name, std::move(value), false); }
void Text::SetParameterTerm(std::string_view name, std::string_view term) { Set(name, std::string(term), true); }

void Text::Set(std::string_view name, std::string value, bool isTerm)
{
    auto found = std::ranges::find(_parameters, name, &Parameter::name);
    // insert() returns the new place, since the vector may have moved. The value follows below.
    if (found == _parameters.end()) found = _parameters.insert(found, {std::string(name), {}, isTerm});
    else if (found->value == value && found->isTerm == isTerm) return;
    found->value = std::move(value);
    found->isTerm = isTerm;
    _language = 0;
    Changed();
}

const std::string& Text::Shown() const
{
    if (_language == Texts::Version()) return _shown;
    _language = Texts::Version();
    if (_term.empty()) return _shown = Worded(_text);
    _shown = Texts::Get(_term);
    for (const Parameter& p : _parameters) FillIn(_shown, p.name, p.isTerm ? Texts::Get(p.value) : p.value);
    // Comes after the parameters, so live terms in their values are worded too.
    return _shown = Worded(std::move(_shown));
}

void Text::SetTint(Tint tint)
{
    _tint = tint;
    // An own colour goes before the tint, so it has to go for the tint to be seen.
    _colour.reset();
}

Engine::Colour Text::Colour() const { return _colour ? *_colour : Theme::Of(_tint, _role); }

void Text::SetAlign(Align align)
{
    _align = align;
    Changed();
}

void Text::SetWrapped(bool wrapped)
{
    _isWrapped = wrapped;
    Changed();
}

void Text::SetShortForm(std::string sign)
{
    if (std::exchange(_shortForm, sign) != sign) Changed();
}

bool Text::ShowsShortForm() const
{
    // Compares pointers, not words: it relies on Shape() returning the same object for the same
    // sign and setting as in FittedInto().
    return !_shortForm.empty() && _shaped == Interface::Current().Texts().Shape(_shortForm, Setting());
}

void Text::SetLiteral(bool literal)
{
    _isLiteral = literal;
    Changed();
}

TextSetting Text::Setting(float scale) const
{
    const TextStyle& style = Theme::Of(_role);
    return {.size = style.size * Screen::PixelsPerUnit() * scale, .weight = style.weight,
            .align = _align == Align::Center ? 1 : _align == Align::End ? 2 : 0, .literal = _isLiteral};
}

/// The text as large as it can be in that many pixels. Wrapped lines are set smaller rather than break a word or outgrow their place.
std::shared_ptr<const ShapedText> Text::FittedInto(int width, float height) const
{
    // The scales are 1, 0.92, 0.84, 0.76, 0.68 and 0.6. The last is taken whether it fits or not.
    // A short form steps in at full size once 0.76 has failed.
    for (int step = 0;; ++step)
    {
        TextSetting setting = Setting(1 - kStep * float(step));
        if (_isWrapped) setting.width = std::max(1, width);
        auto shaped = Interface::Current().Texts().Shape(Shown(), setting);
        // A single line never counts as too tall, however low its place is.
        const bool isOneLine = shaped->height < 2 * setting.size, isTooTall = _isWrapped && !isOneLine && shaped->height > height;
        const bool fits = shaped->width <= float(width) + 1 && !shaped->breaksWord && !isTooTall;
        if (fits || step == kSteps) return shaped;
        if (step == kStepsToShortForm && !_shortForm.empty()) return Interface::Current().Texts().Shape(_shortForm, Setting());
    }
}

glm::vec2 Text::Measure(float room)
{
    const float unit = Screen::PixelsPerUnit();
    // Height is no limit yet, so wrapped text shrinks only for its width. Unwrapped text asks for
    // its full size and is made smaller in Arrange() if it gets less.
    const auto shaped = _isWrapped ? FittedInto(int(room * unit), INFINITY) : Interface::Current().Texts().Shape(Shown(), Setting());
    return {std::ceil(shaped->width / unit) + 1, shaped->height / unit};
}

void Text::Arrange(const glm::vec2& size)
{
    const float unit = Screen::PixelsPerUnit();
    _shaped = FittedInto(int(std::ceil(size.x * unit)), size.y * unit + 1); // rounded down, what just fitted would break
}

/// Within the widget, from its lower left corner.
Rect Text::Lines() const
{
    // Needs `_shaped`, which is empty until the first Arrange().
    const glm::vec2 size = PlacedSize(), need = glm::vec2(_shaped->width, _shaped->height) / Screen::PixelsPerUnit();
    const glm::vec2 low = (size - need) * glm::vec2(_align == Align::Center ? 0.5f : _align == Align::End ? 1 : 0, 0.5f);
    return {low, low + need};
}

Rect Text::Letters() const
{
    // Size() comes first because it brings the layout up to date, and `_shaped` with it.
    // ToScreen() counts from the widget's middle, Lines() from its corner.
    const glm::vec2 middle = Size() / 2.f, leading(0, kLeading * _shaped->baseline / Screen::PixelsPerUnit());
    return {ToScreen(Lines().low + leading - middle), ToScreen(Lines().high - leading - middle)};
}

bool Text::BreaksWord() const { return _shaped && _shaped->breaksWord; }

void Text::Draw(DrawList& list) const
{
    Widget::Draw(list);
    if (!_shaped) return;
    const TextStyle& style = Theme::Of(_role);
    const Rect lines = Lines();
    const glm::vec2 place(lines.low.x, lines.high.y);
    // From back to front: shadow, outline, letters. The shadow is as wide as the outlined letters,
    // so it shows below the outline too.
    if (style.drop > 0) list.PrintShade(*_shaped, place - glm::vec2(0, style.drop), style.shadow, style.outlineWidth);
    if (style.outlineWidth > 0) list.PrintShade(*_shaped, place, style.outline, style.outlineWidth);
    list.Print(*_shaped, place, Colour());
}
}
