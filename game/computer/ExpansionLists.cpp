/*
 * Lays out three lists of expansions under tab headers and fills them with upgrade cards. A
 * derived tab calls LayoutAfter once, optionally with a header and list of its own, and
 * InitializeExpansions whenever the cards should be current.
 */
#include "game/computer/ExpansionLists.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/UpgradeCard.h"
#include "game/economy/ShopDataManager.h"

namespace Marrowby
{
using namespace Engine;

Node ExpansionLists::LayoutAfter(Node header, Node list)
{
    // Without a header of its own the tab has storage at 1 and capacity at 2; with one they move
    // to 2 and 3. This has to be read before `header` is moved away below.
    _firstHeader = header ? 1 : 0;
    Node page = Column{.width = kFill, .height = kFill, .gap = 18, .align = Align::Stretch};
    Widget* headers = page->Put(Tabs{}(std::move(header)));
    page->Put(std::move(list));
    const auto add = [&](const char* term, const char* icon, PurchaseCards& cards, AlertSubStepName press = AlertSubStepName::None)
    {
        headers->Put(Header(term, icon, press));
        page->Put(UnderHeader(cards.Layout()));
    };
    add("UpgradesStore", "🏪", _shop, AlertSubStepName::Expansion_Tab1);
    add("UpgradesStorage", "📦", _storage);
    add("StoreCapacity", "👥", _capacity);
    return page;
}

void ExpansionLists::InitializeExpansions(bool withLastSteps)
{
    ShowUpgrades(_shop, ShopExpansions(withLastSteps), ShopExperienceManager::OfScene());
    const auto showWith = [&](ServicesType service, int header, PurchaseCards& cards, UpgradeKind kind)
    {
        const bool isOwned = ShopDataManager::Get().SerivcesPurcashed(service);
        SetHeader(header, isOwned);
        // A list whose service isn't bought is left unfilled, as its header is off.
        if (isOwned) ShowUpgrades(cards, UpgradesOf(kind), ShopExperienceManager::OfScene());
    };
    showWith(ServicesType::Storage, _firstHeader + 1, _storage, UpgradeKind::StorageExpansion);
    showWith(ServicesType::CashCounter, _firstHeader + 2, _capacity, UpgradeKind::CashCounter);
}
}
