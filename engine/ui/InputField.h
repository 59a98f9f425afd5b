#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "engine/ui/Text.h"

namespace Engine
{
/// One line that the player types, in any language. While it has the focus the keyboard writes into it. A text that is
/// longer than the field scrolls with the cursor.
class InputField : public Widget
{
public:
    InputField() { _clips = true; }

    Event<const std::string&> onChanged;
    Event<const std::string&> onEnded; ///< Enter, or a press elsewhere

    const std::string& Value() const { return _value; }
    void SetValue(std::string value); ///< reports nothing
    void SetLimit(int characters) { _limit = characters; } ///< 0: none
    void Bind(Call<const std::string&> changed, Call<const std::string&> ended);

    void Focus();
    void Unfocus(); ///< ends the typing
    bool HasFocus() const;

protected:
    glm::vec2 Measure(float room) override;
    void Arrange(const glm::vec2& size) override;
    void CutOffChildren(DrawList& list) const override;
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
    void MoveCursor(size_t to);

    Call<const std::string&> _changed, _ended;
    std::string _value, _hint;
    int _limit = 0;
    size_t _cursor = 0; // a byte of the value, always between two characters as a reader sees them
    float _cursorX = 0; // from the left end of the text
    float _blink = 0;
    Ref<Text> _text;
};
}
