/*
 * Runs the computer with a column of tab buttons at its side. OpenShopPanel starts a visit and
 * OpenShopSubPanel switches tabs within it, keeping _currentTab and the buttons in step. Leaving
 * goes from Exit through the current tab to CloseShopPanel, which ends the visit. The tutorial is
 * told of the opening, of each tab chosen and of leaving the staff tab.
 */
#include "game/store_computer/ShopSideMenu.h"
#include "game/ads_analytics/AdsCaller.h"
#include "game/game_ui/UIManager.h"
#include "game/ordering/ShopMarketPanel.h"
#include "game/player/InteractionSystem.h"
#include "game/player/trolley/BatteryHand.h"
#include "game/staff/EmployeeManagementPanel.h"
#include "game/store_computer/ComputerTutorial.h"
#include "game/store_computer/CustomizationPanel.h"
#include "game/store_computer/ServicePanel.h"
#include "game/store_computer/ShopIAPPanel.h"
#include "game/store_computer/UpgradePanel.h"

namespace Marrowby
{
using namespace Engine;

Node ShopSideMenu::Layout()
{
    using enum ShopPanelType;
    return Monitor(
        nullptr,
        Tabs{.flow = Flow::Column, .width = 168, .gap = 10}(
            SideButton(Market, "🛒", "TabMarket"), SideButton(Upgrades, "🚀", "TabUpgrades"), SideButton(Services, "🛎️", "TabServices"),
            SideButton(Employee, "🧑‍💼", "TabStaff"), SideButton(Customize, "🎨", "TabLooks"), SideButton(Shop, "💰", "TabTopUp")),
        PageWith<ShopMarketPanel, UpgradePanel, ServicePanel, EmployeeManagementPanel, CustomizationPanel, ShopIAPPanel>(),
        {this, &ShopSideMenu::Exit});
}

Node ShopSideMenu::SideButton(ShopPanelType type, const char* icon, const char* term)
{
    // The entry is added first, so that the tab made next has a Ref to bind its toggle to.
    _sideButtons.push_back({type, {}});
    Node button = SideTab{.term = term, .icon = icon, .changed = [this, type](bool on) { if (on) OpenShopSubPanel(type); },
                          .as = &_sideButtons.back().button};
    if (type == ShopPanelType::Services) button->Put(BatteryHand(TrolleyBatteryTutStep::ServiceTab, {0, 70}));
    return button;
}

void ShopSideMenu::OpenShopPanel(ShopPanelType type, UIPanelBaseHandler*, bool)
{
    // This computer has no main menu page, so a request for it leads to the market.
    if (type == ShopPanelType::MainMenu) type = ShopPanelType::Market;
    // An open computer only changes tabs: the visit goes on and the tutorial hears of no second
    // opening.
    if (IsPanelActive()) return OpenShopSubPanel(type);
    CheckSideButtons();
    ComputerTutorial::Opened(ShopExperienceType::SideButton);
    InteractionSystem::Get().RackCancelPlaceClicked();
    InteractionSystem::Get().canInteract = false;
    // The callback captures the menu rather than a tab, so it acts on whichever tab is current
    // when it runs.
    OpenPanel([this] { if (_currentTab) _currentTab->SetScrollReact(true); }); // first: a tab wakes before it is filled
    OpenShopSubPanel(type);
    if (_currentTab) _currentTab->SetContentToTop();
}

void ShopSideMenu::OpenShopSubPanel(ShopPanelType type)
{
    ShopSubPanelAnimation* tab = GetShopSubPanel(type);
    // A type without a page here, such as Licenses, is dropped before any sound or tutorial step.
    if (!tab) return;
    UIManager::Get().PlayTapSound();
    ComputerTutorial::TabChosen(ShopExperienceType::SideButton, type);
    // Choosing the current tab again skips this, so it isn't switched off, but it is still filled
    // afresh below.
    if (_currentTab && _currentTab.Get() != tab)
    {
        if (_currentTab->shopPanelType == ShopPanelType::Employee) ComputerTutorial::EMSTutorialOnPanelClose();
        _currentTab->Owner()->SetActive(false);
    }
    _currentTab = tab;
    // Set quietly because a button's changed handler opens its tab and would lead back into this
    // method.
    for (const SideButtons& side : _sideButtons) side.button->SetOnQuietly(side.panelType == type);
    tab->Owner()->SetActive(true);
    tab->OpenShopPanel(true);
}

void ShopSideMenu::Exit()
{
    // The tab gets the first say in closing; without one, the computer closes directly.
    if (_currentTab) _currentTab->CloseShopSubPanel();
    else CloseShopPanel(true);
}

void ShopSideMenu::CloseShopPanel(bool fromExitButton)
{
    // Guards against a second close, which would end the visit twice.
    if (!IsPanelActive()) return;
    ClosePanel();
    UIManager::Get().PlayTapSound();
    Computer().EndVisit(fromExitButton);
    // The ad comes after EndVisit, when purchases have been settled.
    if (AdsCaller& ads = AdsCaller::Get(); ads.PlaysAfterActions()) ads.PlayAutoInterstitial(false);
}

void ShopSideMenu::CheckSideButtons() {}
void ShopSideMenu::ShowUpgradeIcon() {}
}
