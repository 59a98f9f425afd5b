/*
 * Lays out the slider that divides a wage and reports where the player puts it. Dragging and the
 * two step buttons both end in SalarySliderChanged(), which passes the value to the owner. The
 * owner answers with Show(), which writes the amounts and sets the handle quietly, so the answer
 * doesn't set off another change. Layout() has to come before Show(), as it fills the refs used
 * there.
 */
#include "game/staff/panels/SalarySlider.h"
#include "game/foundation/Amounts.h"
#include "game/kit/SoundManager.h"

namespace Marrowby
{
using namespace Engine;

Node SalarySlider::Amount(const char* icon, Tint tint, Ref<Text>* text, Ref<Image>* image) const
{
    const bool isCard = _shape == Shape::Card;
    const float size = isCard ? 56 : 84;
    // The square round the icon has a fixed size; Show() scales just the icon within it.
    return Row{.height = size, .gap = 6}(
        Overlay{.width = size, .height = size}(Icon{.icon = icon, .size = size, .as = image}),
        Label{.term = "", .role = isCard ? TextRole::Price : TextRole::Figure, .tint = tint, .as = text});
}

Node SalarySlider::Layout()
{
    const float touch = _shape == Shape::Card ? 62 : Theme::kTouch;
    const auto step = [&](const char* sign, const char* name, int direction) {
        return PushButton{.term = sign, .press = {this, &SalarySlider::SalarySliderClicked, direction}, .look = Surface::Chip,
                          .role = TextRole::Heading, .width = touch, .height = touch, .name = name, .repeats = true}; };
    // Made once for either shape; the switch then moves them into place.
    Node less = step("−", "Minus", -1), more = step("+", "Plus", 1);
    Node energy = Amount("⚡", Tint::Ink, &_energyText, &_energyIcon), cash = Amount("💵", Tint::Good, &_cashText, &_cashIcon);
    Node bar = SlideBar{.changed = {this, &SalarySlider::SalarySliderChanged}, .name = "Salary", .as = &_slider};
    switch (_shape)
    {
    case Shape::OneLine:
        return Row{.width = kFill, .gap = 18}(Column{.width = 150}(std::move(energy)), std::move(less), std::move(bar), std::move(more),
                                              Column{.width = 300}(std::move(cash)));
    case Shape::Card:
        return Column{.width = kFill, .gap = 4, .align = Align::Stretch}(
            Row{}(std::move(energy), Column{.width = kFill}(Label{.term = "+", .role = TextRole::Label}), std::move(cash)),
            Row{.gap = 10}(std::move(less), std::move(bar), std::move(more)));
    }
    // Both shapes return above; this gives the function a result on every path.
    return {};
}

void SalarySlider::Show(float value, const Wage& wage)
{
    constexpr float kSmall = 0.6f, kGrowth = 0.55f;
    _slider->SetValueQuietly(value);
    _cashText->SetText(MoneyWithCents(wage.cash));
    _energyText->SetText(std::to_string(wage.energy));
    // At value 1 the cash icon has scale 1.15 and the energy icon 0.6; at 0.5 both have 0.875. A
    // wage without energy drops its icon to 0.4, below that range.
    _cashIcon->SetLocalScale(kSmall + kGrowth * value);
    _energyIcon->SetLocalScale(wage.energy ? kSmall + kGrowth * (1 - value) : 0.4f);
}

void SalarySlider::SalarySliderChanged(float value)
{
    constexpr int kChangesPerSound = 3;
    // Sounds on the first change, the fourth, the seventh and so on, because a drag sends many in
    // a row.
    if (_valueChangeCount++ % kChangesPerSound == 0) SoundManager::Get().PlaySound(SoundType::PriceSliderAdjustment, hapticForce::Light);
    _changed(value);
}

// A step is a hundredth of the range and repeats while the button is held. It uses SetValue(), not
// the quiet one, so that the owner hears of it.
void SalarySlider::SalarySliderClicked(int direction) { _slider->SetValue(_slider->Value() + 0.01f * float(direction)); }
}
