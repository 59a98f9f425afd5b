#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "engine/ui/Widget.h"

namespace Engine
{
/// On a widget: of the toggles in it one is on at a time.
class ToggleGroup : public Component
{
};

/// On or off. Only real changes are reported.
class Toggle : public Widget
{
public:
    Event<bool> onChanged;

    bool IsOn() const { return _on; }
    void SetOn(bool on);
    void SetOnQuietly(bool on); ///< reports nothing
    void Bind(Call<bool> changed) { _changed = std::move(changed); }
    /// The looks of both states.
    void SetLooks(Surface off, Surface on);
    void SetKnob(Widget* knob) { _knob = knob; } ///< slides from one end to the other

protected:
    void Touched(Touch touch, const Pointer& pointer) override;
    bool Animate(float seconds) override;

private:
    void Show();

    Call<bool> _changed;
    Surface _offLook = Surface::SwitchOff, _onLook = Surface::SwitchOn;
    Ref<Widget> _knob;
    float _slid = 0;
    bool _on = false;
};
}
