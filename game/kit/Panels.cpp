/*
 * Keeps one static record of the scene's panels and of what covers the store, and passes changes
 * on to listeners and to the advertisement banner. LeaveFullScreen and the checks for
 * interruptions all ask the same list of panels. As that list outlives a scene,
 * GetAutoPanelBaseRefs has to run again for each new one.
 */
#include "game/kit/Panels.h"
#include "engine/time/Time.h"
#include "game/economy/StoreDay.h"
#include "game/kit/UIPanelBaseHandler.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
void Panels::SetFullScreen(bool isVisible, FullScreenType type)
{
    // With a panel open, (false, AllUIDisable) changes nothing, while (false, None) goes through.
    if (!isVisible && type != FullScreenType::None && IsAnyPanelActive()) return;
    _fullScreenVisible = isVisible;
    _fullScreenType = type;
    PanelOverlaysStatusChange.Raise(isVisible, type);
    // Comes after the fields are set, because it reads _fullScreenVisible.
    KeepBannerOffWhatIsPressed();
}

void Panels::KeepBannerOffWhatIsPressed()
{
    AdsManager& ads = AdsManager::Get();
    if (_fullScreenVisible || Hands::anyCounterActivatedByUser) ads.HideAndBlockBanner();
    else ads.ShowAndAllowBanner();
}

void Panels::LeaveFullScreen()
{
    const bool isKept = std::ranges::any_of(_uiPanelsStack, [](const Engine::Ref<UIPanelBaseHandler>& panel) {
        return panel && panel->HasFullScreen() && !panel->IgnoreActiveStatus; });
    // If a panel that hides nothing is still open, None is what gets the request past the check in
    // SetFullScreen. AllUIDisable would be ignored there.
    if (!isKept) SetFullScreen(false, IsAnyPanelActive() ? FullScreenType::None : FullScreenType::AllUIDisable);
}

bool Panels::IsAnyPanelActive()
{
    return std::ranges::any_of(_uiPanelsStack, [](const Engine::Ref<UIPanelBaseHandler>& panel) {
        return panel && panel->IsPanelActive() && !panel->IgnoreActiveStatus && panel->Owner()->IsActiveInHierarchy(); });
}

bool Panels::IsPlayerFree() { return !IsAnyPanelActive() && !Hands::anyCounterActivatedByUser; }

bool Panels::MayInterrupt() { return IsPlayerFree() && (IsLeftInPeace() || StoreDay::dayEnded); }

bool Panels::IsLeftInPeace()
{
    constexpr double kPeace = 60; // seconds
    // No interruption so far counts as peace. If the last one ended at 100, the next may come from
    // 160 on.
    return !_interruptedAt || Engine::Time::Now() >= *_interruptedAt + kPeace;
}

bool Panels::IsMorning() { return !StoreDay::hasShopOpened && !StoreDay::dayEnded; }
void Panels::InterruptionEnded() { _interruptedAt = Engine::Time::Now(); }

void Panels::AddToPanelsStack(UIPanelBaseHandler* panel)
{
    std::erase(_uiPanelsStack, nullptr); // some are made and destroyed repeatedly
    // A panel may register itself and also be found in the scene; it is still listed once.
    if (std::ranges::find(_uiPanelsStack, panel) == _uiPanelsStack.end()) _uiPanelsStack.push_back(panel);
}

void Panels::GetAutoPanelBaseRefs()
{
    _uiPanelsStack.clear();
    _fullScreenVisible = hasSettingsOpened = false;
    _fullScreenType = FullScreenType::None;
    _interruptedAt.reset();
    for (UIPanelBaseHandler* panel : Engine::World::Current().FindAll<UIPanelBaseHandler>(true)) AddToPanelsStack(panel);
}
}
