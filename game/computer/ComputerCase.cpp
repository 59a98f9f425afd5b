/*
 * Builds the monitor that frames the store's computer and keeps the list of tabs on its page.
 * PageWith passes each tab to AddTab, and the lookups by type then search that list. Choices of a
 * header and departures from a tab are handed on to ComputerTutorial.
 */
#include "game/computer/ComputerCase.h"
#include "game/computer/BalancePill.h"
#include "game/computer/ComputerTutorial.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/foundation/types/StoreName.h"
#include "game/kit/ShopSubPanelAnimation.h"
#include "game/kit/tutorial/TutorialOverlay.h"

namespace Marrowby
{
using namespace Engine;

Node ComputerCase::Monitor(Node back, Node side, Node page, Action exit)
{
    Node name = Label{.term = "", .role = TextRole::Hud, .align = Align::Start, .as = &_storeName};
    // The widget pointer is filled in when the label above is built, so it can be used from here
    // on. The text is the store's own name and not a term to translate.
    _storeName->SetLiteral(true);
    Node close = PushButton{.term = "", .press = std::move(exit), .look = Surface::Danger, .icon = "cross", .width = 92, .height = 84,
                            .name = "Close", .leaves = true, .as = &_closeButton};
    // Has to happen before the button is moved into the layout below, which leaves `close` empty.
    MarkForTutorial(*close, AlertSubStepName::ShopCloseBtn);
    return Overlay{.width = kFill, .height = kFill, .padX = -16, .padY = -22}( // closer to the edges than a card: the page needs the room
        Column{.look = Surface::Monitor, .width = kFill, .height = kFill, .gap = 12, .padX = 20, .padY = 20}(
            Row{.width = kFill, .height = 78, .gap = 16}(
                std::move(back), Space{4}, Icon{.icon = "🛒", .size = 56},
                Column{.width = kFill, .align = Align::Start}(std::move(name)),
                Made<BalancePill>(BalancePill::Of::Cash), Made<BalancePill>(BalancePill::Of::Energy), std::move(close)),
            Row{.width = kFill, .height = kFill, .gap = 16, .align = Align::Stretch}(std::move(side), std::move(page)),
            Space{2}),
        At{kBottom, {0, 21}}(Column{.look = Surface::FillGood, .width = 56, .height = 8})); // the monitor's power light
}

void ComputerCase::AddTab(Widget& page, Node tab)
{
    tab->SetSize({kFill, kFill});
    tab->SetActive(false);
    // The order of these calls is the order that TabsOfPage reports. Each tab needs a
    // ShopSubPanelAnimation, since the lookups read its type without checking.
    _shopPanels.emplace_back(tab->Get<ShopSubPanelAnimation>());
    page.Attach(std::move(tab));
}

std::vector<ShopPanelType> ComputerCase::TabsOfPage() const
{
    std::vector<ShopPanelType> types;
    for (const auto& tab : _shopPanels) types.push_back(tab->shopPanelType);
    return types;
}

ShopSubPanelAnimation* ComputerCase::GetShopSubPanel(ShopPanelType type) const
{
    const auto found = std::ranges::find_if(_shopPanels, [type](const auto& tab) { return tab->shopPanelType == type; });
    // Null when this computer has no tab of that type, so callers must be ready for it.
    return found == _shopPanels.end() ? nullptr : found->Get();
}

ShopSubHeaderSelection* ComputerCase::GetShopSubHeaderSelection(ShopPanelType type) const
{
    // Null both when the tab is absent and when it is of another class, as a cast of null gives
    // null.
    return dynamic_cast<ShopSubHeaderSelection*>(GetShopSubPanel(type));
}

void ComputerCase::HeaderChosen() { ComputerTutorial::HeaderChosen(); }
void ComputerCase::TabLeft() { ComputerTutorial::EMSTutorialOnPanelClose(); }

ShopExperienceManager& ComputerCase::Computer() const { return *Owner()->Get<ShopExperienceManager>(); }

// Set anew at each update, so a store renamed meanwhile shows its new name.
void ComputerCase::Update() { _storeName->SetText(StoreName()); }
}
