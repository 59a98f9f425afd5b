#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// "04M 59S"; from an hour on "01H 05M".
std::string VipTimeText(float seconds);

/// The sign over a VIP who is waiting to be welcomed, visible from anywhere. Close up it shows how long a VIP with limited time will stay.
class VipTimerPopup : public Engine::Component
{
public:
    explicit VipTimerPopup(Engine::Widget& hud);
    void ShowAt(Engine::Object* focusPoint); ///< none removes it

protected:
    void LateUpdate() override;

private:
    bool CanShowPopup() const;
    void TogglePopUp(bool enable);
    void UpdateTimer();

    Engine::Ref<Engine::Object> _focusPoint;
    Engine::Ref<Engine::WorldPin> _pin;
    Engine::Ref<Engine::Widget> _popupTrans;
    Engine::Ref<Engine::Image> _timerImg;
    Engine::Ref<Engine::Text> _timerTxt;
    bool _isOpened = false;
};
}
