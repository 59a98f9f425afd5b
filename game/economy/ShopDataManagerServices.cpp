/*
 * Looks up, sells, upgrades and restores the shop's services, which are records in mainShopDataSo.
 * A purchase goes through ServicesLicensePurchased, which either moves a tool on by one stage,
 * with a new price and unlock level, or marks the service as purchased. Values from remote tests
 * are written into the same records. RestoreServices matches saved flags and stages to services by
 * position, so their order matters.
 */
#include "game/economy/EmployeeStats.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/ToolStages.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/types/StaffKind.h"
#include "game/foundation/types/TableEntry.h"

namespace Marrowby
{
namespace
{
// This limit comes from kToolEnergy but also indexes kToolCash and kToolLevels, so the three
// tables need equal lengths. A tool at stage 0 waits for kToolLevels[1], level 6; one at stage 3
// stays at level 10.
constexpr int kLastStage = int(kToolEnergy.size()) - 1;

/// Each stage after the first that was bought waits for a level of its own.
void UnlockNextStageLater(Service& tool) { tool.level = kToolLevels[size_t(std::min(tool.upgradeLevel + 1, kLastStage))]; }

constexpr int kImprovedCashierLevel = 5;

// Points into the vector itself, so callers can change the record; null if no service has the
// type.
template <class Services> auto FirstOf(Services& services, ServicesType type)
{
    const auto found = std::ranges::find(services, type, &Service::service);
    return found == services.end() ? nullptr : &*found;
}
}

const Service& ShopDataManager::GetService(ServicesType servicesType) const
{
    // A type without a record yields the first service instead of a failure, so the result doesn't
    // tell whether the type exists.
    const Service* service = FirstOf(mainShopDataSo.shop.services, servicesType);
    return service ? *service : GetService(0);
}

const Service& ShopDataManager::GetService(int index) const { return EntryOf(mainShopDataSo.shop.services, index, "service"); }

int ShopDataManager::GetServiceUpgradeLevel(ServicesType servicesType) const
{
    const Service* service = FirstOf(mainShopDataSo.shop.services, servicesType);
    return service ? service->upgradeLevel : 0;
}

bool ShopDataManager::SerivcesPurcashed(ServicesType servicesType) const
{
    const Service* service = FirstOf(mainShopDataSo.shop.services, servicesType);
    return service && service->purchased;
}

bool ShopDataManager::HasWorkplaceFor(EmployeeType type) const
{
    const ServicesType workplace = KindOf(type).workplace;
    return workplace == ServicesType::None || SerivcesPurcashed(workplace);
}

void ShopDataManager::SetServiceLicensePurchased(ServicesType servicesType, bool purchase)
{
    for (Service& service : mainShopDataSo.shop.services) if (service.service == servicesType) service.purchased = purchase;
    SaveData();
}

void ShopDataManager::ServicesLicensePurchased(int index)
{
    Service& service = EntryOf(mainShopDataSo.shop.services, index, "service");
    // Tools are recognised by their position. Other services pass None on, so the upgrade calls
    // below don't raise their stage.
    const bool isTool = size_t(index) == kLitterPlace.index || size_t(index) == kSpillPlace.index;
    const ServicesType tool = isTool ? service.service : ServicesType::None;
    const int stages = int(service.icon.size());
    // With four icons, purchases at stages 0 and 1 only raise the stage, to 1 and 2. The next one
    // takes the other branch, which marks the tool purchased and raises it to 3, the last icon.
    if (stages >= 2 && service.upgradeLevel < stages - 2)
    {
        // The stage must rise first, since the next two calls read it: after going from 0 to 1,
        // the price becomes kToolEnergy[2], 10, and the level kToolLevels[2], 8.
        UpgradeServiceUpgradeLevel(tool);
        UpdateServicesRequiredCurrency(index);
        UnlockNextStageLater(service);
    }
    else
    {
        // The exchange returns the old flag, so a repeated purchase raises no second event, and
        // listeners already find the service purchased.
        if (!std::exchange(service.purchased, true)) onServicePurchased.Raise(service.service);
        if (service.upgradeLevel >= 2) UpgradeServiceUpgradeLevel(tool);
    }
    SaveData();
}

void ShopDataManager::UpgradeServiceUpgradeLevel(ServicesType servicesType)
{
    // There is no upper limit here; callers have to stop at the last stage. The event is raised
    // even if no service matched.
    for (Service& service : mainShopDataSo.shop.services) if (service.service == servicesType) ++service.upgradeLevel;
    onServiceUpgraded.Raise(servicesType);
    SaveData();
}

bool ShopDataManager::UpdateServicesRequiredCurrency(int index)
{
    Service& service = EntryOf(mainShopDataSo.shop.services, index, "service");
    // Prices the stage after the present one: at stage 0 that is 5 energy or 50 cash, and from
    // stage 2 on the last entry. The field holds cash too, so the result tells which currency it
    // is.
    service.energy = (toolsCostEnergy ? kToolEnergy : kToolCash)[size_t(std::clamp(service.upgradeLevel + 1, 0, kLastStage))];
    return toolsCostEnergy;
}

bool ShopDataManager::IsServiceAvailableAndNotPurchased(ServicesType servicesType) const
{
    const bool isThere =
        std::ranges::any_of(mainShopDataSo.shop.services, [&](const Service& s) { return s.service == servicesType && !s.purchased; });
    if (!isThere) return false;
    if (const StaffKind* kind = KindHiredBy(servicesType)) return HasWorkplaceFor(kind->type);
    if (servicesType == ServicesType::CashCounter) return IsShopExpansionPurchased(0);
    return true;
}

void ShopDataManager::UpdateServiceStatus()
{
    if (SerivcesPurcashed(ServicesType::OnlineDelivery)) Prefs::SetOnlineDeliveryServicePurchased(true);
}

void ShopDataManager::UpdateServiceUnlockLevel(int serviceIndex, int unlockLevel)
{
    EntryOf(mainShopDataSo.shop.services, serviceIndex, "service").level = unlockLevel;
    // The sets of the collection get the same value at the same position, so they agree with the
    // main data on it.
    for (const auto& set : _shopDataSoABCollection) EntryOf(set->services, serviceIndex, "service").level = unlockLevel;
}

void ShopDataManager::UpdateServiceBuyEnergyRequired(int serviceIndex, int energy)
{
    EntryOf(mainShopDataSo.shop.services, serviceIndex, "service").energy = energy;
    for (const auto& set : _shopDataSoABCollection) EntryOf(set->services, serviceIndex, "service").energy = energy;
}

void ShopDataManager::UpdateEmployeesUnlockLevel(int cashierUnlockLevel, int shelverUnlockLevel, int cleanerUnlockLevel)
{
    const auto unlock = [this](EmployeeType type, int level) { GetTheCurrentStaffSO(type).at(0).basicStats.unlockUserLevel = level; };
    unlock(EmployeeType::Cashier, cashierUnlockLevel);
    unlock(EmployeeType::ShopShelver, shelverUnlockLevel);
    unlock(EmployeeType::Cleaner, cleanerUnlockLevel);
    // The cashier's level is also that of the hiring service, so both are set together.
    UpdateServiceUnlockLevel(int(kHiringPlace.index), cashierUnlockLevel);
}

void ShopDataManager::UpdateEMSData()
{
    const auto* test = JsonABTestManager::Get().GetFetchedTest<EmployeeManagementAbTest>();
    if (!test) return;
    UpdateServiceUnlockLevel(int(kHiringPlace.index), test->cashierUnlockLevel);
    UpdateServiceBuyEnergyRequired(int(kHiringPlace.index), test->emsLicenseCost);
}

void ShopDataManager::UpdateSOForCashierImprovement()
{
    if (Service* hiring = FirstOf(mainShopDataSo.shop.services, ServicesType::HiringEmployeeOrCashier))
        hiring->level = kImprovedCashierLevel;
}

void ShopDataManager::UpdateOnlineDeliveryIntroLevel()
{
    if (const auto* test = JsonABTestManager::Get().GetFetchedTest<OnlineDeliveryAbTest>())
    {
        for (Service& service : mainShopDataSo.shop.services)
            if (service.service == ServicesType::OnlineDelivery) service.level = test->introLevel;
    }
    SaveData();
}

void ShopDataManager::RestoreServices(const ShopSaveData& saved)
{
    std::vector<Service>& services = mainShopDataSo.shop.services;
    // Services beyond the end of a shorter save keep the values they have.
    for (size_t i = 0; i < std::min(saved.services.size(), services.size()); ++i)
    {
        Service& service = services[i];
        const bool isGiven = i == kCustomizationPlace.index && service.purchased; // by a season that began before the save was read
        service.purchased = saved.services[i] || isGiven;
        if (i < saved.serviceUpgradeLevels.size())
            service.upgradeLevel = std::clamp(saved.serviceUpgradeLevels[i], 0, int(service.icon.size()) - 1);
        // The unlock level follows from the stage, so it is worked out again here. At stage 0 the
        // present level stays.
        if (service.upgradeLevel > 0) UnlockNextStageLater(service);
    }
    if (!saved.cashierHire) return;
    // A hired cashier implies the hiring service, whatever its own saved flag says.
    for (Service& service : services) if (service.service == ServicesType::HiringEmployeeOrCashier) service.purchased = true;
}

std::vector<std::string> ShopDataManager::GetToolsPurchased(ServicesType tool, int level) const
{
    const Service* service = FirstOf(mainShopDataSo.shop.services, tool);
    std::vector<std::string> icons;
    // A stage counts only if it has both a level and an icon. Level 8 gives the icon of stage 2; a
    // level that opens no stage gives an empty list.
    for (size_t stage = 0; service && stage < std::min(kToolLevels.size(), service->icon.size()); ++stage)
        if (kToolLevels[stage] == level) icons.push_back(service->icon[stage]);
    return icons;
}
}
