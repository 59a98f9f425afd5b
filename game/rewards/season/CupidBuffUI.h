#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The season's boost in the HUD's column, with the time that is left.
class CupidBuffUI : public Engine::Component
{
public:
    Engine::Node Layout();
    void TurnOffCupidBuffUI(bool turnOff); ///< while the action buttons are hidden

protected:
    void Awake() override;

private:
    void ShowCupidBuffUI(bool show);
    void ShowCupidBuffPanel(bool show);
    void UpdateCupidTimeText(const std::string& time) { _cupidTimeText->SetText(time); }

    Engine::Ref<Engine::Widget> _cupidMainUI;
    Engine::Ref<Engine::Text> _cupidTimeText;
    bool _isActive = false;
};
}
