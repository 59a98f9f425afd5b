/*
 * Lets the player split a wage between cash and energy with one slider from 0 to 1. Layout builds
 * the slider and fills the references to texts and icons, which Show then writes to, so Layout
 * must come before Awake. Each change of the bar runs through Show, which updates both amounts and
 * then tells the listeners.
 */
#include "game/staff/SalarySlider.h"

namespace Marrowby
{
using namespace Engine;

Node SalarySlider::Amount(const char* icon, Tint tint, Ref<Text>* text, Ref<Image>* image) const
{
    const bool isCard = _shape == Shape::Card;
    const float size = isCard ? 62 : 84;
    return Row{.height = size, .gap = 6}(
        Overlay{.width = size, .height = size}(Icon{.icon = icon, .size = size, .as = image}),
        Label{.term = "", .role = isCard ? TextRole::Price : TextRole::Figure, .tint = tint, .as = text});
}

Node SalarySlider::Layout()
{
    const float touch = _shape == Shape::Card ? 62 : Theme::kTouch;
    const auto step = [&](const char* sign, float by) {
        // Reads the slider when pressed, not when laid out, as the bar is created further down.
        // Each press moves it by a hundredth.
        return PushButton{.term = sign, .press = [this, by] { _slider->SetValue(_slider->Value() + by); }, .look = Surface::Chip,
                          .role = TextRole::Heading, .width = touch, .height = touch, .repeats = true}; };
    // Built once and moved into whichever shape is chosen, since a node has a single owner.
    Node energy = Amount("⚡", Tint::Ink, &_energyText, &_energyIcon), cash = Amount("💵", Tint::Good, &_cashText, &_cashIcon);
    Node bar = SlideBar{.changed = {this, &SalarySlider::Show}, .value = _value, .as = &_slider};
    switch (_shape)
    {
    case Shape::OneLine:
        return Row{.width = kFill, .gap = 18}(
            Column{.width = 150}(std::move(energy)), step("−", -0.01f), std::move(bar), step("+", 0.01f),
            Column{.width = 300}(std::move(cash)));
    case Shape::Card:
        return Column{.width = kFill, .gap = 4, .align = Align::Stretch}(
            Row{}(std::move(energy), Column{.width = kFill}(Label{.term = "a day", .role = TextRole::Small}), std::move(cash)),
            Row{.gap = 10}(step("−", -0.01f), std::move(bar), step("+", 0.01f)));
    }
    return {};
}

// Shows the starting value before anything is moved; this also raises onChanged once.
void SalarySlider::Awake() { Show(_value); }

void SalarySlider::Show(float value)
{
    constexpr float kSmall = 0.6f, kGrowth = 0.55f;
    const auto within = [](const Range& range, float share) { return range.least + (range.most - range.least) * share; };
    const float cash = within(_cash, value);
    // Energy runs against cash and loses its fraction: for a range of 0 to 5 and a slider at 0.5,
    // 2.5 becomes 2.
    const int energy = int(within(_energy, 1 - value));
    _cashText->SetText(_shape == Shape::Card ? fmt::format("{:.0f}", cash) : fmt::format("${:.2f}", cash));
    _energyText->SetText(std::to_string(energy));
    _cashIcon->SetLocalScale(kSmall + kGrowth * value);
    // The scale runs from 1.15 at the energy end down to 0.6, and drops to 0.4 once the whole
    // number shown is 0.
    _energyIcon->SetLocalScale(energy ? kSmall + kGrowth * (1 - value) : 0.4f);
    // Raised last, so listeners find the texts already up to date.
    onChanged.Raise(value);
}
}
