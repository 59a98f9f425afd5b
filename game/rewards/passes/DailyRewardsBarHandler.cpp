/*
 * Keeps an icon on the HUD in step with the daily chain. The icon stays hidden until the guided
 * first day is over; after that each change of the chain adds it to the row of buttons, removes it
 * or redraws it.
 */
#include "game/rewards/passes/DailyRewardsBarHandler.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudIcon.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/rewards/passes/DailyChainRewardsManager.h"

namespace Marrowby
{
using namespace Engine;

Node DailyRewardsBarHandler::Layout()
{
    Node icon = Made<HudIcon>(HudIcon::Setup{"DailyChain", "🎀", _press, Key::U, "U"});
    icon->SetActive(false);
    _icon = icon->Get<HudIcon>();
    return icon;
}

void DailyRewardsBarHandler::Start() { StartRoutine(AwaitFirstDay()); }

Routine DailyRewardsBarHandler::AwaitFirstDay()
{
    co_await Until([] { return AlertSystem::Get().IsAllStepCompleted_FTUE(); });
    DailyChainRewardsManager::Get().onChanged.Add(this, &DailyRewardsBarHandler::SetBarsAndImage);
    // Changes from before the subscription were missed, so the present state is drawn once
    // directly.
    SetBarsAndImage();
}

void DailyRewardsBarHandler::SetBarsAndImage()
{
    const DailyChainRewardsManager& chain = DailyChainRewardsManager::Get();
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    Widget* icon = WidgetOf(_icon.Get());
    if (chain.IsRunning() != icon->IsActive())
    {
        if (chain.IsRunning()) holder.AddButtonToHorizontalGrid(icon, HudRowPlace::DailyChain);
        else holder.RemoveButtonFromHorizontalGrid(icon);
    }
    // A running chain has at least one reward, which the division and the index below rely on.
    if (!chain.IsRunning()) return;

    const int count = int(chain.Rewards().size());
    bool isWaiting = false;
    for (int index = 0; index < count; ++index) isWaiting |= chain.CanCollect(index);
    _icon->SetNews(isWaiting ? "!" : "");
    _icon->SetProgress(float(chain.UnlockedCount()) / float(count));
    // With all unlocked the count is one past the end, so the last picture stays: 9 of 9 shows
    // index 8.
    _icon->Picture().SetPicture(chain.Rewards()[size_t(std::min(chain.UnlockedCount(), count - 1))].Picture());
}
}
