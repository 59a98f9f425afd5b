/*
 * Builds controls around a reference to a variable, so the same variable serves for showing and
 * for writing. Each factory only returns a function; the widgets come into being when the panel
 * calls it with a name and an operation. Values go to the screen through FormatTyped and typed
 * text comes back through ParseTyped, which both typed controls share along with LineFor.
 * Callbacks write the variable first and call `updated` afterwards, so the operation reads the new
 * value.
 */
#include "game/scene/dev/DevFields.h"
#include "engine/core/Numbers.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// Two numbers of eight nines add up to 199,999,998, far below the int limit of 2,147,483,647.
constexpr int kMostDigits = 8; // an amount and a balance together still fit an int
constexpr float kNumberWidth = 230;

// An empty result means that the text is not a number of type T. A string is taken as it stands,
// so it cannot fail.
template <class T> std::optional<T> ParseTyped(const std::string& text)
{
    if constexpr (std::is_same_v<T, int>) return ParseInt(text);
    else if constexpr (std::is_same_v<T, float>) return ParseFloat(text);
    else return text;
}

std::string FormatTyped(int value) { return std::to_string(value); }
std::string FormatTyped(float value) { return NumberText::Fixed(value); }
std::string FormatTyped(const std::string& value) { return value; }

// Fills the Ref behind `as` before it returns, and both callers rely on that. The suffix keeps the
// line's name apart from that of the button or slider beside it: "Add Cash value" next to "Add
// Cash".
template <class T> Node LineFor(const T& value, const std::string& name, Ref<InputField>* as)
{
    constexpr bool kIsNumber = std::is_arithmetic_v<T>;
    return Entry{.hint = "", .value = FormatTyped(value), .limit = kIsNumber ? kMostDigits : 0,
                 .width = kIsNumber ? kNumberWidth : 2 * kNumberWidth, .name = name + " value", .as = as};
}
}

DevField ToggleField(bool& value)
{
    return [&value](const std::string& name, Action updated) -> Node {
        const auto changed = [&value, updated](bool on) {
            value = on;
            updated(); };
        return Switch{.name = name, .changed = changed, .on = value}; };
}

template <class T> DevField ValueInputField(T& value)
{
    return [&value](const std::string& name, Action updated) {
        Ref<InputField> input;
        Node line = LineFor(value, name, &input);
        const Action submit = [&value, input, updated] {
            const std::optional<T> typed = ParseTyped<T>(input->Value());
            // Text that cannot be parsed changes nothing: the variable keeps its value and the
            // operation does not run.
            if (!typed) return Log::Warning("Dev Panel: Invalid Input Parse!");
            value = *typed;
            input->SetValue(FormatTyped(value));
            updated(); };
        // Pressing the button also ends the typing, which must not submit twice.
        input->Bind({}, [submit](const std::string&) { if (Input::Current().WentDown(Key::Enter)) submit(); });
        return Row{.gap = 14}(std::move(line), PushButton{.term = "Enter", .press = submit, .height = Theme::kTouch, .name = name}); };
}

template <class T> DevField RangeField(T& value, T min, T max)
{
    return [&value, min, max](const std::string& name, Action updated) {
        Ref<Slider> slider;
        Ref<InputField> input;
        // The slider gets no callback yet, because `set` needs both widgets and they exist only
        // once this row is built.
        Node row = Row{.gap = 14}(SlideBar{.changed = {}, .from = float(min), .to = float(max), .value = float(value),
                                           .whole = std::is_integral_v<T>, .width = 280, .name = name, .as = &slider},
                                  LineFor(value, name, &input));
        // The one path for slider and line. If the variable is 5 and "abc" is typed, `next` is
        // empty, value_or keeps 5, both widgets go back to 5 and the operation is not called.
        const auto set = [&value, slider, input, updated](std::optional<T> next) {
            value = next.value_or(value);
            slider->SetValueQuietly(float(value));
            input->SetValue(FormatTyped(value));
            if (next) updated(); };
        slider->Bind([set](float slid) { set(T(slid)); });
        input->Bind({}, [set](const std::string& text) { set(ParseTyped<T>(text)); });
        return row; };
}

// The template bodies are in this source file, so other sources can link only the types
// instantiated here.
template DevField ValueInputField(int&);
template DevField ValueInputField(float&);
template DevField ValueInputField(std::string&);
template DevField RangeField(int&, int, int);
template DevField RangeField(float&, float, float);
}
