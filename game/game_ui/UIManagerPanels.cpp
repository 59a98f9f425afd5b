/*
 * Keeps the stack of known panels and derives from it whether one is active. That answer decides
 * when full screen may end, and full screen together with an occupied counter decides whether the
 * banner may show. Panels join the stack as they open or through a search of the world.
 */
#include "engine/services/Services.h"
#include "game/ads_analytics/AdsManager.h"
#include "game/ads_analytics/MonetizationExtensions.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/game_ui/UIManager.h"
#include "game/game_ui/UIPanelBaseHandler.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
void UIManager::SetFullScreen(bool isVisible, FullScreenType type)
{
    // An active panel holds full screen open, unless the type is None, which passes regardless.
    if (!isVisible && type != FullScreenType::None && IsAnyPanelActive()) return;
    _fullScreenVisible = isVisible;
    _fullScreenType = type;
    // The state is stored first, so listeners that ask the hub during the event get the new
    // answer.
    PanelOverlaysStatusChange.Raise(isVisible, type);
    if (!isVisible) InteractionSystem::Get().canInteract = true;
    KeepBannerOffWhatIsPressed();
}

void UIManager::KeepBannerOffWhatIsPressed()
{
    AdsManager& ads = AdsManager::Get();
    if (_fullScreenVisible || CashCounterManager::anyCounterActivatedByUser) ads.HideAndBlockBanner();
    else ads.ShowAndAllowBanner();
}

void UIManager::LeaveFullScreen()
{
    const bool isKept = std::ranges::any_of(_uiPanelsStack, [](const Engine::Ref<UIPanelBaseHandler>& panel) {
        return panel && panel->HasFullScreen() && !panel->IgnoreActiveStatus; });
    // With an ordinary panel still active, AllUIDisable would be turned away by the guard in
    // SetFullScreen; None gets through.
    if (!isKept) SetFullScreen(false, IsAnyPanelActive() ? FullScreenType::None : FullScreenType::AllUIDisable);
}

void UIManager::CheckAndShowBanner()
{
    AdsManager& ads = AdsManager::Get();
    if (Engine::Services::ThisDevice().isTablet) ads.HideBanner();
    else if (!Monetization::InEditor()) ads.ShowBanner(AdCallLocation::Banner);
}

bool UIManager::IsAnyPanelActive() const
{
    // A destroyed panel leaves a null entry until the next AddToPanelsStack, hence the null test.
    return std::ranges::any_of(_uiPanelsStack, [](const Engine::Ref<UIPanelBaseHandler>& panel) {
        return panel && panel->IsPanelActive() && !panel->IgnoreActiveStatus && panel->Owner()->IsActiveInHierarchy(); });
}

void UIManager::AddToPanelsStack(UIPanelBaseHandler* panel)
{
    std::erase(_uiPanelsStack, nullptr); // some are made and destroyed again and again
    // A panel that opens again keeps its single entry.
    if (std::ranges::find(_uiPanelsStack, panel) == _uiPanelsStack.end()) _uiPanelsStack.push_back(panel);
}

void UIManager::GetAutoPanelBaseRefs()
{
    for (UIPanelBaseHandler* panel : Engine::World::Current().FindAll<UIPanelBaseHandler>(true)) AddToPanelsStack(panel);
}
}
