/*
 * Shows the daily chain on the HUD as a button with a bar of one patch per reward. Nothing happens
 * until the tutorial steps are completed; from then on each change of the chain redraws the bar,
 * the badge and the picture from the manager's state, so that no progress is stored here. The
 * button joins the HUD's row while the chain runs and leaves it afterwards.
 */
#include "game/live_ops/passes/DailyRewardsBarHandler.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/KeyShortcut.h"
#include "game/live_ops/passes/DailyChainRewardsManager.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
using namespace Engine;

Node DailyRewardsBarHandler::Layout()
{
    Node button = RoundButton{.name = "DailyChain", .icon = "🎀", .press = _press, .as = &_button, .badge = &_badge};
    button->Add<KeyShortcut>(Key::U, "U", At{kTopLeft, {-12, 6}});
    return Overlay{.width = 132, .height = 136, .shown = false, .as = &_progressBarButton}(
        At{kTop}(std::move(button)),
        At{kBottom}(Row{.look = Surface::Pill, .width = kFill, .height = 32, .gap = 2, .padX = 12, .as = &_bar}));
}

void DailyRewardsBarHandler::Start() { StartRoutine(AwaitFirstDay()); }

Routine DailyRewardsBarHandler::AwaitFirstDay()
{
    co_await Until([] { return AlertSystem::Get().IsAllStepCompleted_FTUE(); });
    DailyChainRewardsManager::Get().onChanged.Add(this, &DailyRewardsBarHandler::SetBarsAndImage);
    // The event reports later changes only, so the present state is drawn once by hand.
    SetBarsAndImage();
}

void DailyRewardsBarHandler::SetBarsAndImage()
{
    const DailyChainRewardsManager& chain = DailyChainRewardsManager::Get();
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    // Acts only when the two differ, so that repeated changes don't add the button to the row
    // twice.
    if (chain.IsRunning() != _progressBarButton->IsActive())
    {
        if (chain.IsRunning()) holder.AddButtonToHorizontalGrid(_progressBarButton.Get(), HudRowPlace::DailyChain);
        else holder.RemoveButtonFromHorizontalGrid(_progressBarButton.Get());
    }
    if (!chain.IsRunning()) return;

    const int count = int(chain.Rewards().size());
    bool isWaiting = false;
    _bar->Clear();
    for (int index = 0; index < count; ++index)
    {
        const Colour colour = index < chain.UnlockedCount() ? Colour(0x8BE063) : Colour(0xFFFFFF, 0.3f);
        _bar->Put(Patch{.look = Surface::Gift, .colour = colour, .height = 14});
        // One reward that can be collected is enough to light the badge.
        isWaiting |= chain.CanCollect(index);
    }
    _badge->SetActive(isWaiting);
    // Shows the next reward to unlock: with 2 of 5 unlocked the third, and with all 5 the last,
    // where the index would otherwise pass the end. A running chain must have at least one reward.
    _button->Icon()->SetPicture(chain.Rewards()[size_t(std::min(chain.UnlockedCount(), count - 1))].Picture());
}
}
