/*
 * Decides which services are offered, prices them and carries out their purchase, along with a
 * clean-up and batteries paid in energy. An index into the economy's table of services links the
 * steps: OfferedServices yields the indexes, OfferOfService turns one into a price with locks, and
 * PurchaseService builds that offer again before taking payment. Once paid, the economy records
 * the purchase and StartService applies the effects, some at once and some as flags in the visit.
 * Whether SecondTillRules returns rules changes the price, locks, sink and effects of the till
 * services.
 */
#include "game/computer/ServiceRules.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/StaffKind.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/staff/EMS.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopManager.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"

namespace Marrowby
{
namespace
{
constexpr int kReportedDeliveryEnergy = 50; // in the statistics, whatever the service cost

struct ServicePrice
{
    PurchaseType currency;
    float amount;
};

// The first matching rule wins: the two cleaning tools, then the till services if there are second
// till rules, then the plain energy price from the table.
ServicePrice PriceOfService(int index)
{
    using enum ServicesType;
    ShopDataManager& economy = ShopDataManager::Get();
    const Service& service = economy.GetService(index);
    if (service.service == LitterUpgrade || service.service == SpillUpgrade)
    {
        const bool isEnergy = economy.UpdateServicesRequiredCurrency(index);
        const std::optional<CleaningGameplayAbTest>& test = TrashManager::Get().cleaningGameplayAbTest;
        // Without a test the multiplier is 1. The product stays unrounded: a table price of 25
        // times 1.5 gives 37.5, which is charged as it is in cash but as 38 in energy.
        const float multiplier = !test ? 1 : isEnergy ? test->toolEnergyMultiplier : test->toolCashMultiplier;
        return {isEnergy ? PurchaseType::Energy : PurchaseType::Cash, float(service.energy) * multiplier};
    }
    const NewCashCounterExperience* tills = SecondTillRules();
    if (tills && service.service == NewCashCounter) return {PurchaseType::Energy, float(tills->GetSecondCashCounterLicenseGemValue())};
    if (tills && service.service == CashCounter)
    {
        // Rounded up here already, so the rounding in PurchaseService leaves it unchanged.
        const float energy = tills->GetStoreCapacityLicenseGemMultiplier() * float(tills->GetStoreCapacityLicenseGemValue());
        return {PurchaseType::Energy, std::ceil(energy)};
    }
    return {PurchaseType::Energy, float(service.energy)};
}

/// How many expansions of the sales floor must be bought before a service.
int ExpansionsBefore(ServicesType type)
{
    const NewCashCounterExperience* tills = SecondTillRules();
    // Without second till rules CashCounter still waits for one expansion, while NewCashCounter
    // drops to 0, which means no lock.
    if (type == ServicesType::CashCounter) return tills ? tills->GetShopExpansionRequiredForStoreCapacityLicense() : 1;
    return type == ServicesType::NewCashCounter && tills ? tills->GetShopExpansionRequiredForSecondCashCounterLicense() : 0;
}

// Names the sink under which PurchaseService books spent energy; cash for a tool gets its sink in
// PayCashForTool. A type without a case logs an error and is booked as None, so a new service
// needs an entry here.
EnergySinkType SinkOfService(ServicesType type)
{
    using Sink = EnergySinkType;
    using enum ServicesType;
    switch (type)
    {
    case Storage: return Sink::StorageLicense;
    case CashCounter: return SecondTillRules() ? Sink::StoreCapacity : Sink::CashCounterLicense;
    case Customization: return Sink::CustomizationLicense;
    case RackVariation: return Sink::RackVariation;
    case Trolley: return Sink::Trolley;
    case NewCashCounter: return Sink::NewCashCounterLicense;
    case SelfCheckout: return Sink::SelfCheckoutLicense;
    case LitterUpgrade: return Sink::LitterUpgradeService;
    case SpillUpgrade: return Sink::SpillUpgradeService;
    case OnlineDelivery: return Sink::OnlineDelivery;
    case HiringEmployeeOrCashier: case ShopShelver: case StorageShelver: case Cleaner:
        // KindHiredBy must find a staff kind for each of these four types, because its result is
        // dereferenced at once. The same holds in StartService.
        return KindHiredBy(type)->sink;
    case None: break;
    }
    Engine::Log::Error("Energy Sink Type wasn't defined");
    return Sink::None;
}

bool PayEnergy(int energy, EnergySinkType sink)
{
    // The check comes before the deduction, so a refusal leaves the purse as it was.
    if (!Purse::HasEnoughEnergy(energy, true)) return false;
    Purse::DeductEnergy(energy, sink);
    return true;
}

bool PayCashForTool(float cash, ServicesType tool)
{
    if (!Purse::HasEnoughCash(cash, true)) return false;
    // Whatever isn't LitterUpgrade is booked as the spill upgrade, so only the two tools may be
    // passed in.
    const bool isLitter = tool == ServicesType::LitterUpgrade;
    Prefs::AddNonProductPurchased(cash);
    Purse::DeductCash(cash, isLitter ? CashSinkType::LitterUpgradeService : CashSinkType::SpillUpgradeService);
    return true;
}

/// Does what a service brings at once, and notes the rest for the moment when the player leaves the computer.
void StartService(ServicesType type, int energy, ShopExperienceManager::Visit& visit)
{
    const auto complete = [](KeyTaskId task) { TaskReports::CompleteTask(KeyTaskType::Mechanic, task); };
    const auto count = [](DayBasedStatsType ofDay, LevelBasedStatsType ofLevel, int amount)
    {
        Prefs::AddDayBaseStatsInt(ofDay, amount);
        Prefs::AddLevelBaseStatsInt(ofLevel, amount);
    };
    using enum ServicesType;
    switch (type)
    {
    case HiringEmployeeOrCashier: case ShopShelver: case StorageShelver: case Cleaner:
        // Without central hiring the purchase completes a goal here, and the candidates come when
        // the player leaves the computer. With it, the tutorial starts at once, and the flag for
        // the welcome card is set only in the slider variant.
        if (!EMS::Get().HiresCentrally()) return complete(KindHiredBy(type)->goal);
        visit.emsCenteralSliderServicePurchased = EMS::Get().experienceType == EMSExperienceType::CentralWithSlider;
        return AlertSystem::Get().ActivateEmsTutorial();
    case Storage:
        visit.storageServicePurchased = true;
        ShopManager::Get().ShopStorageRoomAreaUnlock();
        return complete(KeyTaskId::StorageLicense);
    case CashCounter:
        // Under the second till rules this service is a licence for store capacity. The visit's
        // flag then stays unset, so leaving the computer queues no card about counter upgrades.
        if (SecondTillRules())
        {
            count(DayBasedStatsType::StoreCapacityLicenseEnergy, LevelBasedStatsType::StoreCapacityLicenseEnergy, energy);
            return complete(KeyTaskId::StoreCapacityLicense);
        }
        visit.cashCounterUpgradeServicePurchased = true;
        return complete(KeyTaskId::CashCounterLicense);
    case NewCashCounter:
        count(DayBasedStatsType::SecondCashCounterLicenseEnergy, LevelBasedStatsType::SecondCashCounterLicenseEnergy, energy);
        return complete(KeyTaskId::SecondCashCounterLicense);
    case OnlineDelivery:
        Prefs::SetOnlineDeliveryServicePurchased(true);
        OnlineDeliveryManager::Get().SpawnDeliveryPerson();
        return count(DayBasedStatsType::DeliveryLicenseEnergy, LevelBasedStatsType::DeliveryLicenseEnergy, kReportedDeliveryEnergy);
    case SelfCheckout: return complete(KeyTaskId::SelfCheckout);
    case Customization: visit.customizationServicePurchased = true; return;
    case RackVariation: visit.newRackServicesPurchased = true; return;
    case Trolley: case LitterUpgrade: case SpillUpgrade: return; // the economy does it all
    case None: return Engine::Log::Error("Type Fetching Error: energySinkType None, purchasableItemType None ");
    }
}
}

bool IsServiceOffered(ServicesType type)
{
    using enum ServicesType;
    const EMS& staff = EMS::Get();
    const StaffKind* kind = KindHiredBy(type);
    // A cashier falls past this test to the checks by type below, so central hiring doesn't take
    // that service away. The other kinds need work in this store and a visible entry in the staff
    // UI.
    if (kind && kind->type != EmployeeType::Cashier)
        return !staff.HiresCentrally() && staff.HasWorkFor(kind->type) && staff.uiManager->GetEmployeeUIData(kind->type).showOnUI;
    if (type == LitterUpgrade) return TrashManager::Get().isCleaningServiceActive();
    if (type == SpillUpgrade) return TrashManager::Get().isSpillServiceActive();
    // Offered exactly when the pointer to the rules isn't null.
    if (type == NewCashCounter) return SecondTillRules();
    if (type == SelfCheckout) return ABTestData::SelfCheckOutAbTest();
    // Types without a rule of their own are offered. Online delivery needs a fetched test in the
    // licence variant, so it stays hidden while no test has been fetched.
    if (type != OnlineDelivery) return true;
    const auto* test = JsonABTestManager::Get().GetFetchedTest<OnlineDeliveryAbTest>();
    return test && test->experienceType == OnlineDeliveryExpType::license;
}

std::vector<int> OfferedServices()
{
    const std::vector<Service>& services = ShopDataManager::Get().mainShopDataSo.shop.services;
    std::vector<int> offered;
    for (size_t i = 0; i < services.size(); ++i) if (IsServiceOffered(services[i].service)) offered.push_back(int(i));
    // Sorts the indexes and not the services, so each still points into the economy's table. Equal
    // levels keep the table's order: levels 5, 2, 5 at indexes 0, 1, 2 give 1, 0, 2.
    std::ranges::stable_sort(offered, {}, [&](int index) { return services[size_t(index)].level; });
    return offered;
}

PurchaseOffer OfferOfService(int index)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const Service& service = economy.GetService(index);
    const ServicePrice price = PriceOfService(index);
    PurchaseOffer offer = OfferFromLevel(service.level, service.purchased, price.currency, price.amount);
    offer.stage = service.upgradeLevel;

    const int expansions = ExpansionsBefore(service.service);
    // Expansions are counted from 1 but indexed from 0: a need of 3 asks for the one at index 2. A
    // need of 0 passes at the first test, which also keeps -1 from being looked up.
    offer.LockUnless(expansions < 1 || economy.IsShopExpansionPurchased(expansions - 1), "UnlockExpansions", expansions);
    // Kinds without a workplace term skip this lock.
    if (const StaffKind* kind = KindHiredBy(service.service); kind && kind->workplaceTerm)
        offer.LockUnless(economy.HasWorkplaceFor(kind->type), kind->workplaceTerm);
    if (service.service == ServicesType::HiringEmployeeOrCashier && EMS::Get().HiresCentrally())
        offer.LockUnless(AlertSystem::Get().IsAllStepCompleted_FTUE(), kAfterLessons);
    return offer;
}

bool PurchaseService(int index, ShopExperienceManager& computer)
{
    ShopDataManager& economy = ShopDataManager::Get();
    const ServicesType type = economy.GetService(index).service;
    // Computed afresh and not taken from the card, so a price or lock that changed since the card
    // was drawn counts.
    const PurchaseOffer offer = OfferOfService(index);
    if (!offer.IsAvailable()) return false;

    // Only the tools can cost cash, and StartService does nothing with this number for them, so
    // the rounding matters for energy alone.
    const int energy = int(std::ceil(offer.price));
    // Payment is the last step that can refuse. Recording the purchase or starting the service
    // earlier would give it away to a player who can't pay.
    if (!(offer.currency == PurchaseType::Cash ? PayCashForTool(offer.price, type) : PayEnergy(energy, SinkOfService(type)))) return false;
    economy.ServicesLicensePurchased(index);
    StartService(type, energy, computer.visit);
    computer.CheckSideButtons();
    return true;
}

CleanUp CleanUpOfStore()
{
    const TrashManager& cleaning = TrashManager::Get();
    // The flag is read only while the service is active, which has to imply that the optional test
    // holds a value.
    const bool takesTrash = cleaning.isCleaningServiceActive() && cleaning.cleaningGameplayAbTest->cleaningServiceEnabled;
    // An absent value, unlike 0, tells the card to speak of boxes only.
    return {.emptyBoxes = BoxDataManager::Get().GetEmptyBoxesCount(),
            .trash = takesTrash ? std::optional(cleaning.GetTotalLitterAndSpill()) : std::nullopt};
}

bool DeleteEmptyBoxes()
{
    // Counted again at the press, so the price fits what is there now and not what the card last
    // showed.
    const CleanUp work = CleanUpOfStore();
    // The price is 0 only when there is nothing to remove, as a single box already costs (1 + 1) /
    // 2 = 1.
    if (work.Energy() == 0 || !PayEnergy(work.Energy(), EnergySinkType::CleaningSupplies)) return false;
    BoxDataManager::Get().ClearEmptyBoxes();
    // Litter and spills go only if they were part of the price.
    if (work.trash) TrashManager::Get().DiscardAllLitterAndSpill();
    return true;
}

bool OrderBatteries()
{
    if (!PayEnergy(kCostPerBattery, EnergySinkType::BatterySupplies)) return false;
    TrolleyBatteryTutorial::Get().BatteryOrderVisualCompleted(); // first, because its next step points at the arriving box
    BoxDataManager::Get().SpawnBatteryBox(1, -1);
    return true;
}
}
