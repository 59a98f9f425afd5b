// Licences, expansions and services.
#include "bench/shopkeeper/Chores.h"
#include "bench/shopkeeper/Auditor.h"
#include "bench/shopkeeper/Spots.h"
#include "bench/shopkeeper/Survey.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/store_computer/ServiceRules.h"
#include "game/store_computer/UpgradeRules.h"

namespace Marrowby::Chores
{
namespace
{
struct UpgradeList
{
    UpgradeKind kind;
    const char *header, *card;
    ServicesType needs;
};

constexpr UpgradeList kUpgradeLists[] = {
    {.kind = UpgradeKind::License, .header = "UpgradesProducts", .card = "License", .needs = ServicesType::None},
    {.kind = UpgradeKind::Expansion, .header = "UpgradesStore", .card = "StoreStep", .needs = ServicesType::None},
    {.kind = UpgradeKind::CashCounter, .header = "StoreCapacity", .card = "CapacityStep", .needs = ServicesType::CashCounter},
    {.kind = UpgradeKind::StorageExpansion, .header = "UpgradesStorage", .card = "StorageStep", .needs = ServicesType::Storage},
};

constexpr ServicesType kWantedServices[] = {
    ServicesType::Storage,     ServicesType::HiringEmployeeOrCashier, ServicesType::LitterUpgrade, ServicesType::SpillUpgrade,
    ServicesType::CashCounter, ServicesType::OnlineDelivery,          ServicesType::NewCashCounter, ServicesType::SelfCheckout};

/// Of the tools, the first stage.
std::vector<int> MissingServices()
{
    std::vector<int> places = OfferedServices();
    std::erase_if(places, [](int place) {
        const Service& service = ShopDataManager::Get().GetService(place);
        return service.purchased || OfferOfService(place).stage > 0 || std::ranges::count(kWantedServices, service.service) == 0; });
    return places;
}

bool CanPayFor(const PurchaseOffer& offer, const Keeper& keeper)
{
    return offer.currency == PurchaseType::Cash ? keeper.CanSpare(offer.price) : offer.price <= float(Prefs::UserEnergy());
}

/// A new licence is of no use while the products of the last have no shelves.
bool LacksShelves()
{
    using enum RackType;
    return std::ranges::any_of(std::array{VegetableRack, DryRack, Fridge, Freezer, Deli}, [](RackType type) {
        return Survey::SpareShelves(type) < -2; });
}
}

bool BuyUpgrade(Keeper& keeper)
{
    if (!keeper.CanSpare(0)) return false;
    for (const UpgradeList& list : kUpgradeLists)
    {
        if (list.needs != ServicesType::None && !ShopDataManager::Get().SerivcesPurcashed(list.needs)) continue;
        const Upgrade next = UpgradesOf(list.kind).front();
        const PurchaseOffer offer = OfferOf(next);
        if (!offer.IsAvailable() || !keeper.CanSpare(offer.price)) continue;
        if (LacksShelves() && (list.kind != UpgradeKind::Expansion || !Spots::ForRack(RackType::DryRack).empty())) continue;

        keeper.OpenComputer(ShopPanelType::Upgrades);
        keeper.Tap(list.header);
        keeper.Pay(fmt::format("{} {}", list.card, next.index + (list.kind != UpgradeKind::License)), offer.price);
        if (OfferOf(next).state != LicenseUnlockType::Purchased) keeper.auditor.ReportMissing(list.card);
        keeper.CloseComputer();
        return true;
    }
    return false;
}

bool BuyService(Keeper& keeper)
{
    if (!Keeper::MayShop()) return false;
    for (const int place : MissingServices())
    {
        const PurchaseOffer offer = OfferOfService(place);
        if (!offer.IsAvailable() || !CanPayFor(offer, keeper)) continue;
        const Service& service = ShopDataManager::Get().GetService(place);
        keeper.OpenComputer(ShopPanelType::Services);
        keeper.Tap(fmt::format("Buy {}", service.service));
        if (OfferOfService(place) == offer) keeper.auditor.ReportMissing(Engine::NameOf(service.service));
        keeper.CloseComputer();
        return true;
    }
    return false;
}

int SpareEnergy()
{
    int spare = Prefs::UserEnergy();
    for (const int place : MissingServices()) spare -= int(OfferOfService(place).price);
    return spare;
}
}
