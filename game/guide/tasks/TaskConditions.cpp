/*
 * Tells whether the store as it is now meets a purchase requirement, and whether it meets a whole
 * set from a row. IsPurchaseConditionMet finds the run in kPurchaseTests that holds the
 * requirement and gives its test the distance from the start of the run. TaskConditions asks this
 * for each of its flags, and rules such as Acquire in KeyTaskKinds.cpp ask it for a single one.
 */
#include "game/guide/tasks/TaskConditions.h"
#include "engine/core/Log.h"
#include "game/computer/ShopMarketCart.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/SceneRef.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
namespace
{
using Purchase = PurchaseRequirementId;

// The unused number is there to fit PurchaseTest::isMet.
template <ServicesType service> bool OwnsService(int) { return ShopDataManager::Get().SerivcesPurcashed(service); }
template <EmployeeType type> bool Employs(int) { return EMS::Get().IsEmployeeHired(type); }

bool OwnsSecondTill(int)
{
    const auto& cart = SceneRef<ShopMarketCart>();
    // Without a cart in the scene the till counts as not owned.
    return cart && cart->CurrentCashCounterCount(int(CashCounterType::Moveable)) > 0;
}

/// A run of requirements; its test is told the place within it.
struct PurchaseTest { Purchase first, last; bool (*isMet)(int index); };

// VacuumCleaner is at place 2 of its run, so it needs a litter upgrade level of at least 3. The
// mop levels ignore their place: level 1 meets all four. Requirements without an entry, such as
// HiringPass, SelfCheckout and the upgrades of employees, are never met.
constexpr PurchaseTest kPurchaseTests[] = {
    {Purchase::NoneRequired, Purchase::NoneRequired, [](int) { return true; }},
    {Purchase::MopLevel1, Purchase::MopLevel4,
     [](int) { return ShopDataManager::Get().GetServiceUpgradeLevel(ServicesType::SpillUpgrade) > 0; }},
    {Purchase::TrashBag, Purchase::VacuumCleaner,
     [](int index) { return ShopDataManager::Get().GetServiceUpgradeLevel(ServicesType::LitterUpgrade) > index; }},
    {Purchase::CashierLicense, Purchase::CashierLicense, OwnsService<ServicesType::HiringEmployeeOrCashier>},
    {Purchase::ShopShelverLicense, Purchase::ShopShelverLicense, OwnsService<ServicesType::ShopShelver>},
    {Purchase::CashCounterLicense, Purchase::CashCounterLicense, OwnsService<ServicesType::CashCounter>},
    {Purchase::StorageLicense, Purchase::StorageLicense, OwnsService<ServicesType::Storage>},
    {Purchase::SecondCashCounterLicense, Purchase::SecondCashCounterLicense, OwnsService<ServicesType::NewCashCounter>},
    {Purchase::SecondCashCounter, Purchase::SecondCashCounter, OwnsSecondTill},
    {Purchase::ShopExpansion1, Purchase::ShopExpansion14, [](int index) { return ShopDataManager::Get().IsShopExpansionPurchased(index); }},
    {Purchase::StorageExpansion1, Purchase::StorageExpansion6,
     [](int index) { return ShopDataManager::Get().IsStorageExpansionPurchased(index); }},
    {Purchase::CounterUpgrade1, Purchase::CounterUpgrade5,
     [](int index) { return ShopDataManager::Get().IsCashCounterUpgradePurchased(index); }},
    {Purchase::ProductLicense1, Purchase::ProductLicense13,
     [](int index) { return ShopDataManager::Get().IsProductLicensePurchased(index); }},
    {Purchase::Cashier, Purchase::Cashier, Employs<EmployeeType::Cashier>},
    {Purchase::Cleaner, Purchase::Cleaner, Employs<EmployeeType::Cleaner>},
    {Purchase::ShopShelver, Purchase::ShopShelver, Employs<EmployeeType::ShopShelver>},
    {Purchase::StorageShelver, Purchase::StorageShelver, Employs<EmployeeType::StorageShelver>},
};

// Each name is followed by a comma and a space, the last one too; no flags give an empty text.
template <class E> std::string Listed(const BigFlag<E>& flags)
{
    std::string names;
    for (const E value : flags.ToFlagList()) names += fmt::format("{}, ", value);
    return names;
}
}

bool IsPurchaseConditionMet(PurchaseRequirementId requirement)
{
    // Both ends belong to the run. ShopExpansion3 lies 2 after ShopExpansion1, so its test gets
    // index 2.
    for (const PurchaseTest& test : kPurchaseTests)
        if (test.first <= requirement && requirement <= test.last) return test.isMet(int(requirement) - int(test.first));
    return false;
}

bool TaskConditions::IsConditionsFulfilled() const
{
    // An empty list counts as met. No test exists for task requirements, so one other than
    // NoneRequired makes the whole answer false.
    return std::ranges::all_of(purchaseCondition.ToFlagList(), IsPurchaseConditionMet) &&
           std::ranges::all_of(taskRequirement.ToFlagList(), [](TaskRequirementId id) { return id == TaskRequirementId::NoneRequired; });
}

void TaskConditions::DebugConditions() const
{
    Engine::Log::Info("Purchase Condition: {}", Listed(purchaseCondition));
    Engine::Log::Info("Task Condition: {}", Listed(taskRequirement));
}
}
