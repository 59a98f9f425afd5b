#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Six steps of the rolling offer on a path. The next one can be taken, then all move up; the last six stay where they are.
class RollingOffersPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void OpenRollingOffersPanel(); ///< for the HUD's button: not over another panel
    void OpenPanel(Engine::Action onOpened = {}, UIPanelBaseHandler* queuedUIPanelBaseHandler = nullptr,
                   bool skipAnimations = false) override;
    void SetRemainingTime(const std::string& text) { _remainingTime->SetText(text); }

private:
    static constexpr int kCards = 6;
    void CloseRollingOffersPanel();
    void Take();
    void RefreshPanel();
    void ShowProgress();
    Engine::Routine RollOffers();

    Engine::Ref<Engine::Widget> _slots[kCards];
    Engine::Ref<Engine::Image> _done, _last; // the second shows what the path leads to
    Engine::Ref<Engine::Text> _count, _remainingTime;
    Engine::Ref<Engine::Button> _leave;
    Engine::RoutineHandle _rolling;
};
}
