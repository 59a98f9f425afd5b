/*
 * Shows the computer as a page of tiles from which a single tab is opened over them. Both ways in,
 * OpenShopPanel and a press on a tile, end in OpenTab, which acts only while
 * _currentShopSubPanelAnimation is null. A switch therefore passes through ShowTiles, which closes
 * the old tab first. Leaving clears the same field, so the next visit starts without a tab.
 */
#include "game/computer/ShopMainMenu.h"
#include "game/computer/ComputerTutorial.h"
#include "game/computer/CustomizationPanel.h"
#include "game/computer/ExpansionPanel.h"
#include "game/computer/LicensesPanel.h"
#include "game/computer/ServicePanel.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/ShopIAPPanel.h"
#include "game/computer/ShopMarketPanel.h"
#include "game/computer/TabTitle.h"
#include "game/computer/UnlockAbleIcon.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/TutorialOverlay.h"
#include "game/staff/panels/EmployeeManagementPanel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
struct Unlockers { ShopPanelType type; int level; };

/// All others can be opened from the start.
constexpr Unlockers kLaterTiles[] = {{ShopPanelType::Services, 2}, {ShopPanelType::Expansion, 3}, {ShopPanelType::Customize, 4}};

// A type that isn't in the table gets level 1, so Expansion gives 3 and Market gives 1.
int LevelOf(ShopPanelType type)
{
    const auto later = std::ranges::find(kLaterTiles, type, &Unlockers::type);
    return later == std::end(kLaterTiles) ? 1 : later->level;
}
}

Node ShopMainMenu::Layout()
{
    Node page = PageWith<ShopMarketPanel, LicensesPanel, ExpansionPanel, ServicePanel, EmployeeManagementPanel, CustomizationPanel,
                         ShopIAPPanel>();
    page->Put(Grid{.columns = 4, .gap = 24, .as = &_mainContentPanel}(Each(TabsOfPage(), [this](ShopPanelType type) {
        Node node = Made<UnlockAbleIcon>(type, LevelOf(type), Call<ShopPanelType>(this, &ShopMainMenu::OpenShopSubPanel));
        _unlockers.emplace_back(node->Get<UnlockAbleIcon>());
        return node; })));
    const TabTitle menu = TitleOf(ShopPanelType::MainMenu);
    // The press asks the open tab to close, not this menu, so a tab with its own CloseShopSubPanel
    // decides where that leads. The field is read at the press; OpenTab shows the button and
    // CloseTab hides it, so a tab is set by then.
    Node back = PushButton{.term = menu.term, .press = [this] { _currentShopSubPanelAnimation->CloseShopSubPanel(); },
                           .look = Surface::Chip, .role = TextRole::Chip, .icon = menu.icon, .height = 84, .shown = false,
                           .as = &_backButton};
    MarkForTutorial(*back, AlertSubStepName::MainMenu);
    return Monitor(std::move(back), nullptr, std::move(page), {this, &ShopMainMenu::CloseShopPanel, true});
}

void ShopMainMenu::OpenShopPanel(ShopPanelType type, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnyAnimations)
{
    Hands::Get().RackCancelPlaceClicked();
    Owner()->MoveToFront(); // it may be open already, below the panel that leads here
    ComputerTutorial::Opened();
    if (_currentShopSubPanelAnimation && _currentShopSubPanelAnimation->shopPanelType == type) return;
    if (!IsPanelActive())
    {
        onCoversCalendar.Raise(true);
        OpenPanel({}, queuedUIPanelBaseHandler, type != ShopPanelType::MainMenu);
    }
    // This must come before OpenTab, which returns while another tab is still set. If the page has
    // no tab of that type, the tiles simply stay.
    ShowTiles();
    OpenTab(type, skipAnyAnimations);
}

void ShopMainMenu::OpenTab(ShopPanelType type, bool skipAnimation)
{
    ShopSubPanelAnimation* tab = GetShopSubPanel(type);
    if (_currentShopSubPanelAnimation || !tab) return;
    ComputerTutorial::TabChosen(type);
    _currentShopSubPanelAnimation = tab;
    _mainContentPanel->SetActive(false);
    _backButton->SetActive(true);
    tab->Owner()->SetActive(true); // it wakes before it is filled
    tab->OpenShopPanel(skipAnimation);
}

void ShopMainMenu::CloseTab()
{
    // The field is emptied before ClosePanel runs, so whatever that sets off already finds no tab
    // open.
    if (ShopSubPanelAnimation* tab = std::exchange(_currentShopSubPanelAnimation, nullptr).Get()) tab->ClosePanel();
    _backButton->SetActive(false);
}

void ShopMainMenu::ShowTiles()
{
    CloseTab();
    _mainContentPanel->SetActive(true);
    for (const Ref<UnlockAbleIcon>& tile : _unlockers) tile->Setup();
}

void ShopMainMenu::CloseShopSubPanel()
{
    if (!_currentShopSubPanelAnimation) return;
    ComputerTutorial::Opened();
    ShowTiles();
}

void ShopMainMenu::CloseShopPanel(bool fromExitButton)
{
    // A second call ends here, so the calendar event and the end of the visit aren't repeated.
    if (!IsPanelActive()) return;
    CloseTab();
    ClosePanel();
    onCoversCalendar.Raise(false);
    ComputerTutorial::MainMenuClosed(); // may queue a card, which opens at the end of the visit
    Computer().EndVisit(fromExitButton);
}
}
