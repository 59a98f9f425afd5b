#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "engine/ui/Text.h"

namespace Engine
{
/// One line that the player types, in any language.
class InputField : public Widget
{
public:
    Event<const std::string&> onChanged;
    Event<const std::string&> onEnded; ///< Enter, or a press elsewhere

    const std::string& Value() const { return _value; }
    void SetValue(std::string value); ///< reports nothing
    void SetLimit(int characters) { _limit = characters; }
    void Bind(Call<const std::string&> ended) { _ended = std::move(ended); }

    void Focus(); ///< the keyboard writes here
    void Unfocus();
    bool HasFocus() const;

protected:
    void DrawAbove(DrawList& list) const override;
    void Touched(Touch touch, const Pointer& pointer) override;
    bool Animate(float seconds) override;
    void OnActiveChanged() override;

private:
    friend class Interface;
    friend struct Entry;
    void Strike(const Input::Stroke& stroke);
    void Insert(std::string_view text);
    void Erase(size_t from, size_t to);
    void Show();
    void Report();

    Call<const std::string&> _ended;
    std::string _value, _hint;
    int _limit = 0; // 0: none
    size_t _cursor = 0; // byte in _value, between two characters as a reader sees them
    float _blink = 0;
    Ref<Text> _text;
};
}
