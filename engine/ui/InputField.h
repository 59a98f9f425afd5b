#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "engine/ui/Text.h"

namespace Engine
{
/// One line that the player types, in any language. While it has the focus the keyboard writes into it.
class InputField : public Widget
{
public:
    Event<const std::string&> onChanged;
    Event<const std::string&> onEnded; ///< Enter, or a press elsewhere

    const std::string& Value() const { return _value; }
    void SetValue(std::string value); ///< reports nothing
    void SetLimit(int characters) { _limit = characters; } ///< 0: none
    void Bind(Call<const std::string&> ended) { _ended = std::move(ended); }

    void Focus();
    void Unfocus(); ///< ends the typing
    bool HasFocus() const;

protected:
    void DrawAbove(DrawList& list) const override;
    void Touched(Touch touch, const Pointer& pointer) override;
    bool CanBePressed() const override { return true; }
    bool Animate(float seconds) override;
    void OnActiveChanged() override;

private:
    friend class Interface;
    friend struct Entry;

    void Strike(const Input::Stroke& stroke);
    void Insert(std::string_view text);
    void Replace(size_t from, size_t to, std::string_view text);
    void Show();

    Call<const std::string&> _ended;
    std::string _value, _hint;
    int _limit = 0;
    size_t _cursor = 0; // a byte of the value, always between two characters as a reader sees them
    float _blink = 0;
    Ref<Text> _text;
};
}
