#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "engine/ui/Text.h"

namespace Engine
{
/// On a widget: one of the toggles in it is on at a time, and pressing that one doesn't switch it off.
class ToggleGroup : public Component
{
};

/// On or off. Only real changes are reported, those of its group first.
class Toggle : public Widget
{
public:
    Event<bool> onChanged;

    bool IsOn() const { return _isOn; }
    void SetOn(bool on);
    void SetOnQuietly(bool on); ///< reports nothing, nor does its group
    void Bind(Call<bool> changed) { _changed = std::move(changed); }

protected:
    void Draw(DrawList& list) const override { DrawPressable(list); }
    void Touched(Touch touch, const Pointer& pointer) override;
    bool CanBePressed() const override { return true; }
    bool Animate(float seconds) override;

private:
    friend struct Switch;
    friend struct Tab;
    friend struct SideTab;
    void Show();
    std::vector<Ref<Toggle>> OthersOfGroup() const;

    Call<bool> _changed;
    Surface _offLook = Surface::SwitchOff, _onLook = Surface::SwitchOn;
    Ref<Widget> _track, _knob; // the knob slides from one end of the track to the other
    Ref<Text> _caption;
    bool _isOn = false, _isIconEnough = false; // if so, only the chosen one shows its caption
    float _slid = 0;
};
}
