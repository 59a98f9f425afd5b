// Licences, expansions and services.
#include "bench/shopkeeper/Auditor.h"
#include "bench/shopkeeper/Chores.h"
#include "game/computer/ServiceRules.h"
#include "game/computer/UpgradeRules.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/play/DayEndPanelHandler.h"
#include "tests/store/Spots.h"
#include "tests/store/Survey.h"

namespace Marrowby::Chores
{
namespace
{
// Ties a kind of upgrade to what has to be tapped for it: the header of its section and the first
// word of its card. The service in `needs` must have been bought before; None sets no condition.
struct UpgradeList
{
    UpgradeKind kind;
    const char *header, *card;
    ServicesType needs;
};

// The order is the priority: BuyUpgrade goes down the list and stops at the first step that it can
// buy.
constexpr UpgradeList kUpgradeLists[] = {
    {.kind = UpgradeKind::License, .header = "UpgradesProducts", .card = "License", .needs = ServicesType::None},
    {.kind = UpgradeKind::Expansion, .header = "UpgradesStore", .card = "StoreStep", .needs = ServicesType::None},
    {.kind = UpgradeKind::CashCounter, .header = "StoreCapacity", .card = "CapacityStep", .needs = ServicesType::CashCounter},
    {.kind = UpgradeKind::StorageExpansion, .header = "UpgradesStorage", .card = "StorageStep", .needs = ServicesType::Storage},
};

/// The next step of that list, if it is on offer.
std::optional<Upgrade> NextOf(const UpgradeList& list)
{
    if (list.needs != ServicesType::None && !ShopDataManager::Get().SerivcesPurcashed(list.needs)) return std::nullopt;
    // Only the front entry is looked at. If that one isn't on offer, the list has no next step,
    // whatever follows.
    const Upgrade next = UpgradesOf(list.kind).front();
    return OfferOf(next).IsAvailable() ? std::optional(next) : std::nullopt;
}

/// He saves for a service shortly before it is offered. One that only makes his work more pleasant has to wait.
bool IsDue(int place)
{
    using enum ServicesType;
    // A service of level 10 is due from level 9 on, but from level 26 if it is a comfort. Any
    // service with an upgrade level above zero counts as a comfort too.
    constexpr int kLevelsAhead = 1, kLevelsOfWaiting = 16;
    const Service& service = ShopDataManager::Get().GetService(place);
    const bool isComfort = service.service == RackVariation || service.service == Trolley || service.upgradeLevel > 0;
    return !service.purchased && Prefs::UserLevel() >= service.level + (isComfort ? kLevelsOfWaiting : -kLevelsAhead);
}

bool CanPayFor(const PurchaseOffer& offer, const Keeper& keeper)
{
    // Cash has to pass CanSpare, whereas energy may be spent down to zero.
    return offer.currency == PurchaseType::Cash ? keeper.CanSpare(offer.price) : offer.price <= float(Prefs::UserEnergy());
}

/// A new licence is of no use while the products of the last one have no shelves.
bool LacksShelves()
{
    using enum RackType;
    // One or two missing shelves are tolerated: -2 passes, -3 holds up the purchases.
    return std::ranges::any_of(std::array{VegetableRack, DryRack, Fridge, Freezer, Deli}, [](RackType type) {
        return Survey::SpareShelves(type) < -2; });
}
}

bool BuyUpgrade(Keeper& keeper)
{
    if (!keeper.CanSpare(0)) return false;
    for (const UpgradeList& list : kUpgradeLists)
    {
        const std::optional<Upgrade> next = NextOf(list);
        if (!next || !keeper.CanSpare(OfferOf(*next).price)) continue;
        // While shelves are lacking, only an expansion gets through, and only if there is no spot
        // left for a dry rack. As long as there is one, racks come first.
        if (LacksShelves() && (list.kind != UpgradeKind::Expansion || !Spots::ForRack(RackType::DryRack).empty())) continue;

        keeper.OpenComputer(ShopPanelType::Upgrades);
        keeper.Tap(list.header);
        // Licence cards carry the index itself, the others count from one: index 2 gives "License
        // 2" but "StoreStep 3".
        const std::string card = fmt::format("{} {}", list.card, next->index + (list.kind != UpgradeKind::License));
        keeper.Pay(card, OfferOf(*next).price);
        // The offer is asked for again, because its state must be the one after the payment.
        if (OfferOf(*next).state != LicenseUnlockType::Purchased) keeper.auditor.ReportMissing(card);
        keeper.auditor.NotePurchase(card);
        keeper.CloseComputer();
        return true;
    }
    return false;
}

bool BuyService(Keeper& keeper)
{
    if (!Keeper::MayShop()) return false;
    for (const int place : OfferedServices())
    {
        const PurchaseOffer offer = OfferOfService(place);
        // A service that isn't due yet is bought all the same if the idle energy reaches its
        // price: at a price of 20, an idle 25 is enough.
        if (!offer.IsAvailable() || !CanPayFor(offer, keeper) || (!IsDue(place) && IdleEnergy(keeper) < int(offer.price))) continue;
        const Service& service = ShopDataManager::Get().GetService(place);
        keeper.OpenComputer(ShopPanelType::Services);
        keeper.Tap(fmt::format("Buy {}", service.service));
        // `offer` was copied before the tap. If the service still has the same offer afterwards,
        // the purchase had no effect.
        if (OfferOfService(place) == offer) keeper.auditor.ReportMissing(Engine::NameOf(service.service));
        keeper.auditor.NotePurchase(Engine::NameOf(service.service));
        keeper.CloseComputer();
        return true;
    }
    return false;
}

// What is left once the price of every due service on offer is set aside: 50 energy with two due
// at 20 and 15 leaves 15. The result is negative while he is still saving, so callers compare it
// with a price.
int SpareEnergy()
{
    int spare = Prefs::UserEnergy();
    for (const int place : OfferedServices())
        if (IsDue(place)) spare -= int(OfferOfService(place).price);
    return spare;
}

// Someone who takes offers but watches no advertisements also keeps back the energy for two days'
// extra income. If that cost 5 a day, a spare 30 would leave 20 idle.
int IdleEnergy(const Keeper& keeper)
{
    constexpr int kDaysAhead = 2;
    return SpareEnergy() - (keeper.takesOffers && !keeper.AsksForAds() ? kDaysAhead * DayEndPanelHandler::kEnergyPrice : 0);
}

// The price is held against the next step of every list, so the cheapest goal decides: one of 1000
// allows a treat of up to 350. Lists without a next step set no limit.
bool CanTreatHimself(const Keeper& keeper, float price)
{
    constexpr float kShareOfGoal = 0.35f; // spending this much doesn't delay it for long
    return keeper.CanSpare(price) && std::ranges::none_of(kUpgradeLists, [price](const UpgradeList& list) {
        const std::optional<Upgrade> goal = NextOf(list);
        return goal && price > kShareOfGoal * OfferOf(*goal).price; });
}
}
