#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Unveils the present for completing all tasks of a day, over the tasks' panel.
class DailyTasksBonusPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void Show(Engine::Action onClaimClicked); ///< it is called as the panel begins to close, and pays

private:
    void ClaimClicked();

    Engine::Action _onClaimClicked;
    Engine::Ref<Engine::Text> _rewardTxt;
    Engine::Ref<Engine::Widget> _present;
};
}
