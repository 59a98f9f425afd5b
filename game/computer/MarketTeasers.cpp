/*
 * Makes the cards that stand among the goods without being goods for sale. The two for locked
 * goods pair a head of faded pictures with an offer, and `TeaserCard` turns that offer into the
 * foot: the reason while it is locked, otherwise a button to the tab that sells the unlock.
 * `NextLicenceCard` and `SeasonCard` return an empty node when they have nothing to tell, so
 * callers must allow for that.
 */
#include "game/computer/MarketTeasers.h"
#include "game/computer/MarketItem.h"
#include "game/computer/ServiceRules.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/kit/IShopExperience.h"
#include "game/rewards/season/SeasonPassManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr size_t kTeasedProducts = 4; // fit on a card

Node TeasedPictures(Node pictures)
{
    pictures->SetAlpha(0.5f);
    return pictures;
}

// Just the level counts here: with nothing purchased, the offer is either locked or available. The
// price of 0 isn't shown on a teaser.
PurchaseOffer OfferFrom(int level) { return OfferFromLevel(level, false, PurchaseType::Cash, 0); }

/// Its foot says what the offer that unlocks the goods still requires, or leads to the tab with that offer.
Node TeaserCard(Node head, const PurchaseOffer& offer, ShopPanelType tab)
{
    // `tab` is captured by value because the button calls this long after `TeaserCard` has
    // returned. The panel is looked up on the press, and Licenses opens if the computer has none
    // for `tab`.
    const auto go = [tab] {
        IShopExperience& computer = *IShopExperience::Instance();
        computer.OpenShopSubPanel(computer.GetShopSubPanel(tab) ? tab : ShopPanelType::Licenses); };
    // `Make()` turns the button into a node, so that both branches have one type. Both are as high
    // as a goods card's buttons.
    Node foot = offer.IsLocked()
                    ? Row{.height = MarketItem::kButtonHeight}(
                          Label{.term = std::string(offer.lockTerm), .value = std::to_string(offer.lockValue)})
                    : PushButton{.term = "MarketUnlock", .press = go, .look = Surface::Plain, .role = TextRole::Chip,
                                 .icon = tab == ShopPanelType::Services ? "🛎️" : "🚀", .height = MarketItem::kButtonHeight}.Make();
    return Column{.look = Surface::Inset, .width = MarketItem::kWidth, .gap = 10, .padX = 14, .padY = 14, .align = Align::Stretch}(
        std::move(head), std::move(foot));
}
}

Node NextLicenceCard(std::optional<RackType> filter)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    // Starts at 1 because licence 0 is the season's, which has its own card. If 1 is owned and 2
    // has nothing for the chosen rack, 3 is teased.
    for (int licence = 1; licence < economy.GetItemLicenseCount(); ++licence)
    {
        if (economy.GetItemLicensePurchased(licence)) continue;
        std::vector<ItemType> goods = economy.GetAllItemsFromLicense(licence);
        std::erase_if(goods, [&](ItemType type) { return filter && economy.GetItemRackType(type) != *filter; });
        if (goods.empty()) continue;
        // The minimum keeps `resize` from growing the list with made-up items: 7 goods become 4,
        // but 2 stay 2.
        goods.resize(std::min(goods.size(), kTeasedProducts));
        // 34 + 10 + 120 = 164, the name, gap and picture of a product's card, so that the feet of
        // both line up.
        return TeaserCard(Column{.height = MarketItem::kProductName + 10 + MarketItem::kPicture, .gap = 4}(
                              TeasedPictures(Row{}(Each(goods, [](ItemType type) { return Icon{.icon = UnitIcon(type), .size = 72}; }))),
                              Label{.term = "MoreProducts", .role = TextRole::Label}),
                          OfferFrom(economy.GetProductLicense(licence).level), ShopPanelType::Upgrades);
    }
    return nullptr;
}

Node LockedFixtureCard(const OrderItem& fixture, const MarketLock& lock)
{
    const std::vector<Service>& services = ShopDataManager::Get().mainShopDataSo.shop.services;
    const auto service = std::ranges::find(services, lock.service, &Service::service);
    // A lock that matches no service depends on the level alone. `service` may be dereferenced, or
    // turned into an index, only when this is true.
    const bool needsService = service != services.end();
    return TeaserCard(
        Column{.gap = 10}(
            Row{.height = MarketItem::kFixtureName}(
                Label{.term = needsService ? service->keyTitle : OrderName(fixture.orderType, fixture.index), .wrap = true}),
            TeasedPictures(Icon{.icon = OrderIcon(fixture.orderType, fixture.index), .size = MarketItem::kPicture})),
        needsService ? OfferOfService(int(service - services.begin())) : OfferFrom(lock.level), ShopPanelType::Services);
}

Node SeasonCard()
{
    const SeasonPassManager& season = SeasonPassManager::Get();
    if (!season.IsInSeasonPassLevel() || !Prefs::SeasonPassActive()) return nullptr;
    return Column{.look = Surface::Offer, .width = MarketItem::kWidth, .gap = 6, .padX = 14, .padY = 14}(
        Icon{.icon = ShopDataManager::Get().GetItemIcon(ItemType::Season_Item_6), .size = 100},
        Label{.term = ShopDataManager::Get().GetProductLicense(0).name},
        Label{.term = season.RemainingTimeText(), .role = TextRole::Label, .tint = Tint::Ink});
}
}
