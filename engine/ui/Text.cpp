#include "engine/ui/Text.h"
#include "engine/text/Texts.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr float kSmallest = 0.6f, kStep = 0.08f; // of the role's size, for long translations
}

void Text::SetText(std::string text)
{
    if (_term.empty() && text == _text) return;
    _term.clear();
    _text = std::move(text);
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
    if (found == _parameters.end()) found = _parameters.insert(found, {std::string(name), {}, isTerm});
    else if (found->value == value && found->isTerm == isTerm) return;
    found->value = std::move(value);
    found->isTerm = isTerm;
    _language = 0;
    Changed();
}

const std::string& Text::Shown() const
{
    if (_term.empty() || _language == Texts::Version()) return _text;
    _language = Texts::Version();
    _text = Texts::Get(_term);
    for (const Parameter& p : _parameters) FillIn(_text, p.name, p.isTerm ? Texts::Get(p.value) : p.value);
    return _text;
}

void Text::SetRole(TextRole role)
{
    if (role == _role) return;
    _role = role;
    Changed();
}

void Text::SetTint(Tint tint)
{
    _tint = tint;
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

glm::vec2 Text::Measure(float room)
{
    const float unit = Screen::PixelsPerUnit();
    TextSetting setting = Setting();
    if (_isWrapped) setting.width = std::max(1, int(room * unit));
    const auto shaped = Interface::Current().Texts().Shape(Shown(), setting);
    return {std::ceil(shaped->width / unit) + 1, shaped->height / unit};
}

void Text::Arrange(const glm::vec2& size)
{
    const float unit = Screen::PixelsPerUnit();
    TextCache& texts = Interface::Current().Texts();
    TextSetting setting = Setting();
    if (_isWrapped) setting.width = std::max(1, int(std::ceil(size.x * unit))); // rounded down, what just fitted would break
    _shaped = texts.Shape(Shown(), setting);
    for (float scale = 1 - kStep; !_isWrapped && _shaped->width > size.x * unit + 1 && scale >= kSmallest; scale -= kStep)
        _shaped = texts.Shape(Shown(), Setting(scale));
}

void Text::Draw(DrawList& list) const
{
    Widget::Draw(list);
    if (!_shaped) return;
    const TextStyle& style = Theme::Of(_role);
    const float unit = Screen::PixelsPerUnit();
    const glm::vec2 size = PlacedSize(), need = glm::vec2(_shaped->width, _shaped->height) / unit;
    const float free = size.x - need.x;
    const glm::vec2 place(_align == Align::Center ? free / 2 : _align == Align::End ? free : 0, (size.y + need.y) / 2);
    if (style.drop > 0) list.PrintShade(*_shaped, place - glm::vec2(0, style.drop), style.shadow, style.outlineWidth);
    if (style.outlineWidth > 0) list.PrintShade(*_shaped, place, style.outline, style.outlineWidth);
    list.Print(*_shaped, place, Colour());
}
}
