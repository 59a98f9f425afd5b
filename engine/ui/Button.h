#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Engine
{
/// Pressed and released over itself, it calls what its panel bound to it, then the listeners that were added since.
class Button : public Widget
{
public:
    explicit Button(Action press = {}) : _press(std::move(press)) {}

    Event<> onClick; ///< after what the panel bound
    void Bind(Action press) { _press = std::move(press); }
    /// Like a player's press, but from code, and even while it is switched off.
    void Click();

    Text* Caption() const { return _caption.Get(); } ///< may be none, and so may the icon
    Image* Icon() const { return _icon.Get(); }
    /// Held down, it is pressed again and again: for plus and minus.
    void SetRepeats(bool repeats) { _repeats = repeats; }
    /// Escape and a phone's back key press it: the way out of its panel.
    void SetLeaves(bool leaves) { _leaves = leaves; }
    /// The same for a way out that ends an offer: they only move the keys' focus to it, and Enter presses it.
    void SetForfeits(bool forfeits) { _forfeits = forfeits; }
    bool Forfeits() const { return _forfeits; }
    /// A key presses it, whenever a finger could.
    void SetKey(Key key) { _key = key; }
    bool AnswersTo(Key key) const { return key == _key || ((_leaves || _forfeits) && key == Key::Escape); }

protected:
    void Draw(DrawList& list) const override { DrawPressable(list); }
    void Touched(Touch touch, const Pointer& pointer) override;
    bool CanBePressed() const override { return true; }
    bool Animate(float seconds) override;
    bool FindPlace(glm::vec2& place, float& scale) const override;

private:
    friend struct PushButton;
    friend struct RoundButton;
    Action _press;
    Ref<Text> _caption;
    Ref<Image> _icon;
    Key _key = Key::None;
    glm::vec2 _finger{0}; // while it is down
    bool _repeats = false, _leaves = false, _forfeits = false, _isDown = false, _hasRepeated = false;
    float _pressed = 0; // 0 to 1, moves within Theme::kPressSeconds
    float _untilRepeat = 0;
};
}
