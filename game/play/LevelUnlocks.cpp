/*
 * Collects what one level of the store brings, as entries of icon and term for the level-up panel.
 * UnlocksOf asks the shop's tables, the tip jar and the level's prizes one after another, and the
 * order of these steps is the order of the result. Two experiments decide whether cleaning tools
 * and online delivery are mentioned; without a fetched record of its test, neither is. ServiceName
 * supplies the terms for services and tools.
 */
#include "game/play/LevelUnlocks.h"
#include "game/computer/ServiceRules.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/types/StaffKind.h"
#include "game/rewards/passes/LevelUpRewardSO.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
namespace
{
template <class Record> const Record* FindTest() { return JsonABTestManager::Get().GetFetchedTest<Record>(); }

/// Litter, spills and all that is done about them.
bool HasCleaning()
{
    const auto* test = FindTest<CleaningGameplayAbTest>();
    return test && test->experienceType == CleaningGameplayExpType::newGameplay;
}

// Online delivery is announced in any fetched variant but none; the other services follow
// IsServiceOffered.
bool IsAnnounced(ServicesType type)
{
    if (type == ServicesType::LitterUpgrade || type == ServicesType::SpillUpgrade) return false; // their stages have levels of their own
    if (type != ServicesType::OnlineDelivery) return IsServiceOffered(type);
    const auto* test = FindTest<OnlineDeliveryAbTest>(); // in some variants couriers come without being bought
    return test && test->experienceType != OnlineDeliveryExpType::none;
}
}

std::string_view ServiceName(ServicesType type)
{
    using enum ServicesType;
    switch (type)
    {
    case None: return {};
    case HiringEmployeeOrCashier: case ShopShelver: case StorageShelver: case Cleaner:
        // These four share one term when hiring is central; otherwise each takes the term of the
        // kind of staff it hires.
        return EMS::Get().HiresCentrally() ? "EmployeeLicenseLevelUp" : KindHiredBy(type)->levelUpTerm;
    case Storage: return "StorageLicenseLevelUp";
    case CashCounter: return "StoreCapacityUpgradeLicenseLevelUp";
    case Customization: return "CustomizationLicenseLevelUp";
    case RackVariation: return "RackColorLicenseLevelUp";
    case Trolley: return "TrolleyLicenseLevelUp";
    case NewCashCounter: return "NewCashCounterLicenseLevelUp";
    case SelfCheckout: return "SelfCheckOutLevelUp";
    case LitterUpgrade: return "LitterLT";
    case SpillUpgrade: return "SpillLT";
    case OnlineDelivery: return "OnlineDelivery";
    }
    // Reached only by a value outside the cases above, which gets an empty name like None.
    return {};
}

std::vector<LevelUnlock> UnlocksOf(int level)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    std::vector<LevelUnlock> unlocks;
    const auto add = [&](const std::string& icon, std::string_view term) { unlocks.push_back({icon, std::string(term)}); };

    // Licences alone are marked as products. The panel relies on this to caption a list of nothing
    // else as new goods.
    for (const ProductLicense& licence : economy.GetLicensePurchased(level)) unlocks.push_back({licence.icon, licence.name, true});
    for (const Service& service : economy.GetServicesPurchased(level))
    {
        // An upgrade level beyond the pictures takes the last one: with three icons, level 5 gives
        // stage 2.
        const int stage = std::clamp(service.upgradeLevel, 0, int(service.icon.size()) - 1);
        if (IsAnnounced(service.service) && stage >= 0) add(service.icon[size_t(stage)], ServiceName(service.service));
    }
    if (HasCleaning())
    {
        const auto addTools = [&](ServicesType tool) {
            for (const std::string& icon : economy.GetToolsPurchased(tool, level)) add(icon, ServiceName(tool)); };
        addTools(ServicesType::LitterUpgrade);
        // The record can be read without a check, because HasCleaning has just found it.
        if (FindTest<CleaningGameplayAbTest>()->spillGameplayEnabled) addTools(ServicesType::SpillUpgrade);
    }
    if (const auto icon = economy.GetShopExpansionPurchased(level)) add(*icon, "StoreExpansionLevelUp");
    if (const auto icon = economy.GetStorageExpansionPurchased(level)) add(*icon, "StorageExpansionLevelUp");
    if (const auto upgrade = economy.GetCashCounterUpgradePurchased(level)) add(upgrade->icon, "StoreCapacityLevelUp");
    const TipJarManager& jars = TipJarManager::Get();
    // The jar is listed at exactly its own level, not at later ones.
    if (jars.tipJarUnlockAtLevel == level) add(jars.tipJarIcon, "TipJarLevelUp");
    for (const Prize& prize : LevelUpRewardSO::Get().GetLevelUpReward(level))
        add(prize.Picture(), prize.IsThing() ? prize.Name() : prize.Amount());
    return unlocks;
}
}
