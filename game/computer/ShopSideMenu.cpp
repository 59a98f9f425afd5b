/*
 * Shows the computer with a column of side buttons, each of which leads to its tab or, while a
 * service it needs hasn't been bought, to a shared page that says so. Select is the one place that
 * switches: it keeps _currentTab, the active page and the pressed button in agreement, and a null
 * _currentTab means that the locked page has taken the tab's place. OpenShopSubPanel selects a tab
 * before filling it. CheckSideButtons then redraws locks and marks from the current state.
 */
#include "game/computer/ShopSideMenu.h"
#include "game/computer/ComputerTutorial.h"
#include "game/computer/CustomizationPanel.h"
#include "game/computer/LockedTabPage.h"
#include "game/computer/ServicePanel.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/ShopIAPPanel.h"
#include "game/computer/ShopMarketPanel.h"
#include "game/computer/TabTitle.h"
#include "game/computer/UpgradePanel.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/hands/Hands.h"
#include "game/staff/EMS.h"
#include "game/staff/StaffParts.h"
#include "game/staff/panels/EmployeeManagementPanel.h"
#include "game/store/trolley/BatteryHand.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// None when the tab can be used.
const Service* MissingService(ShopPanelType type)
{
    // Only these two tabs depend on a service; the others are never locked.
    if (type != ShopPanelType::Employee && type != ShopPanelType::Customize) return nullptr;
    const ServicesType needed = type == ShopPanelType::Employee ? ServicesType::HiringEmployeeOrCashier : ServicesType::Customization;
    const Service& service = ShopDataManager::Get().GetService(needed);
    return service.purchased ? nullptr : &service;
}
}

Node ShopSideMenu::Layout()
{
    Node page = PageWith<ShopMarketPanel, UpgradePanel, ServicePanel, EmployeeManagementPanel, CustomizationPanel, ShopIAPPanel>();
    Node side = Tabs{.flow = Flow::Column, .width = 168, .gap = 10}(
        Each(TabsOfPage(), [this](ShopPanelType type) { return SideButton(type); }));
    const Action toServices(this, &ShopSideMenu::OpenShopSubPanel, ShopPanelType::Services);
    _lockedPage = page->Put(Made<LockedTabPage>(toServices))->Get<LockedTabPage>();
    // Hidden until Select is called without a tab.
    _lockedPage->Owner()->SetActive(false);
    StoreLevel::onLevelReached.Add(this, &ShopSideMenu::LevelReached);
    return Monitor(nullptr, std::move(side), std::move(page), {this, &ShopSideMenu::Exit});
}

Node ShopSideMenu::SideButton(ShopPanelType type)
{
    // The reference and the addresses taken from it below hold only until the next button is
    // added, which may move the vector. Nothing else is added during this call.
    SideButtons& side = _sideButtons.emplace_back(SideButtons{type});
    const TabTitle title = TitleOf(type);
    Node marks = Overlay{.width = kFill, .height = kFill}(
        At{kTopRight, {8, 6}}(Row{.look = Surface::Pill, .height = 40, .padX = 12, .shown = false, .as = &side.lock}(
            Label{.term = "", .role = TextRole::HudSmall, .as = &side.lockText})));
    if (type == ShopPanelType::Employee)
    {
        marks->Put(At{kTopLeft, {-6, 6}}(Badge{.text = "!", .shown = false, .whole = &_employeeUpgradeButton}));
        marks->Put(At{kTopRight, {6, 6}}(Icon{.icon = StrikeBannerIcon(), .size = 64, .as = &_strikeBanner}));
    }
    if (type == ShopPanelType::Services) marks->Put(BatteryHand(TrolleyBatteryTutStep::ServiceTab, {0, 15}));
    // The marks lie over the whole tab and would otherwise catch the presses meant for it.
    marks->SetTakesTouches(false);
    Node tab = SideTab{.term = title.term, .icon = title.icon, .changed = {this, &ShopSideMenu::SideButtonPressed, type},
                       .as = &side.button};
    ComputerTutorial::MarkTab(*tab, type);
    return Overlay{.width = kFill, .as = &side.whole}(std::move(tab), std::move(marks));
}

void ShopSideMenu::CheckSideButtons()
{
    for (const SideButtons& side : _sideButtons)
    {
        const Service* missing = MissingService(side.panelType);
        side.whole->SetActive(side.panelType != ShopPanelType::Employee || EMS::Get().HiresCentrally());
        // A locked tab is dimmed to half, but not while it is the chosen one.
        side.button->SetAlpha(missing && !side.button->IsOn() ? 0.5f : 1);
        side.lock->SetActive(missing);
        if (!missing) continue;
        // The lock names what is missing next. If the service needs level 5, a player at level 3
        // reads the level, and one at level 5 sees the icon of the services tab, where it is
        // bought.
        side.lockText->SetTerm(Prefs::UserLevel() < missing->level ? "LevelShort" : TitleOf(ShopPanelType::Services).icon);
        side.lockText->SetParameter("VALUE", std::to_string(missing->level));
    }
    ShowUpgradeIcon();
}

void ShopSideMenu::ShowUpgradeIcon()
{
    const EMS& staff = EMS::Get();
    _employeeUpgradeButton->SetActive(staff.experienceType == EMSExperienceType::CentralWithUpgrades && staff.CanUpgradeAnEmployee());
    _strikeBanner->SetActive(staff.IsAnyEmployeeOnStrike());
}

void ShopSideMenu::OpenShopPanel(ShopPanelType type, UIPanelBaseHandler*, bool)
{
    // A type without a tab here falls back to the market, which is part of the page, so `tab`
    // below isn't null.
    if (!GetShopSubPanel(type)) type = ShopPanelType::Market;
    Owner()->MoveToFront(); // it may be open already, below the panel that leads here
    // On an open computer only the tab changes; the opening steps aren't repeated.
    if (IsPanelActive()) return OpenShopSubPanel(type);
    ComputerTutorial::Opened();
    Hands::Get().RackCancelPlaceClicked();
    ShopSubPanelAnimation* tab = GetShopSubPanel(type);
    OpenPanel({tab, &ShopSubPanelAnimation::SetScrollReact, true}); // first, so that the tab wakes before it is filled
    tab->SetContentToTop();
    OpenShopSubPanel(type);
    // OpenShopSubPanel has just switched this on, so it is switched off last; the action given to
    // OpenPanel is what turns it on again.
    tab->SetScrollReact(false);
}

void ShopSideMenu::OpenShopSubPanel(ShopPanelType type)
{
    ShopSubPanelAnimation* tab = GetShopSubPanel(type);
    if (!tab) return;
    ComputerTutorial::TabChosen(type);
    // Selecting activates the tab, which has to happen before OpenShopPanel fills it.
    Select(type, tab);
    tab->SetScrollReact(true);
    tab->OpenShopPanel(true);
}

void ShopSideMenu::SideButtonPressed(ShopPanelType type, bool on)
{
    // The button that is being switched off reports too, and must not open its tab.
    if (!on) return;
    const Service* missing = MissingService(type);
    if (!missing) return OpenShopSubPanel(type);
    // Without a tab, Select hides the current one and activates the locked page, which is then
    // filled for this type.
    Select(type, nullptr);
    _lockedPage->Show(type, *missing);
}

void ShopSideMenu::Select(ShopPanelType type, ShopSubPanelAnimation* tab)
{
    // Choosing the open tab again leaves it active, so it isn't put to sleep and woken, and the
    // tutorial isn't told that it closed.
    if (_currentTab && _currentTab.Get() != tab)
    {
        if (_currentTab->shopPanelType == ShopPanelType::Employee) ComputerTutorial::EMSTutorialOnPanelClose();
        _currentTab->Owner()->SetActive(false);
    }
    _currentTab = tab;
    if (tab) tab->Owner()->SetActive(true);
    _lockedPage->Owner()->SetActive(!tab);
    // Set quietly: a reported change would reach SideButtonPressed, which leads back into this
    // method.
    for (const SideButtons& side : _sideButtons) side.button->SetOnQuietly(side.panelType == type);
    // After the buttons are set, because the dimming depends on which one is on.
    CheckSideButtons();
}

// An open tab closes by its own CloseShopSubPanel. The locked page isn't a tab, so there the
// computer is closed directly.
void ShopSideMenu::Exit()
{
    if (_currentTab) _currentTab->CloseShopSubPanel();
    else CloseShopPanel(true);
}

void ShopSideMenu::CloseShopPanel(bool fromExitButton)
{
    // Keeps the end of the visit from being reported twice. _currentTab is left as it is, and
    // Select replaces it on the next visit.
    if (!IsPanelActive()) return;
    ClosePanel();
    Computer().EndVisit(fromExitButton);
    AdsCaller::Get().ActionFinished();
}
}
