#pragma once
#include "engine/ui/Widget.h"
#include <optional>

namespace Engine
{
struct ShapedText;
struct TextSetting;

/// Words on the screen: a term in the player's language, or a text as it stands except for its live terms (Texts.h).
///
/// Both may hold <color=#RRGGBB>, <size=75%>, <s>, <u>, <b> and <sprite index="1"> (0 energy, 1 cash, 2 an arrow between two
/// amounts, 3 greyed cash, 4 experience). What is too long for its place is set smaller, down to 60 %.
class Text : public Widget
{
public:
    explicit Text(TextRole role = TextRole::Body) : _role(role) {}

    void SetText(std::string text);
    void SetTerm(std::string_view term);                         ///< follows the language; keeps the parameters
    void SetParameter(std::string_view name, std::string value); ///< {VALUE} in the term's text
    void SetParameterTerm(std::string_view name, std::string_view term);
    const std::string& Shown() const;                            ///< what stands there, with its marks
    const std::string& TermName() const { return _term; }        ///< empty: a text as it stands

    TextRole Role() const { return _role; }
    void SetTint(Tint tint);
    Engine::Colour Colour() const;
    void SetColour(const Engine::Colour& colour) { _colour = colour; }

    void SetAlign(Align align);          ///< of the lines: Start, Center or End
    void SetWrapped(bool wrapped);       ///< if not, it is one line
    void SetShortForm(std::string sign); ///< replaces a text that would have to shrink below three quarters of its size
    bool ShowsShortForm() const;
    void SetLiteral(bool literal);       ///< marks are shown as they are: for what somebody typed

    /// Its setting on the screen, in pixels.
    TextSetting Setting(float scale = 1) const;
    Rect Letters() const;    ///< where they stand on the screen, without the room above and below the lines
    bool BreaksWord() const; ///< one is wider than its lines even at the smallest size

protected:
    glm::vec2 Measure(float room) override;
    void Arrange(const glm::vec2& size) override;
    void Draw(DrawList& list) const override;

private:
    struct Parameter { std::string name, value; bool isTerm; };
    void Set(std::string_view name, std::string value, bool isTerm);
    std::shared_ptr<const ShapedText> FittedInto(int width, float height) const;
    Rect Lines() const;

    TextRole _role;
    Tint _tint = Tint::Default;
    Align _align = Align::Center;
    bool _isWrapped = false, _isLiteral = false;
    std::optional<Engine::Colour> _colour;
    std::string _term, _shortForm;
    std::vector<Parameter> _parameters;
    std::string _text; // as it stands
    mutable std::string _shown;
    mutable int _language = 0; // Texts::Version() that `_shown` comes from
    std::shared_ptr<const ShapedText> _shaped;
};
}
