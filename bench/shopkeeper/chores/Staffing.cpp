// The staff's page: hiring, training, and ending a strike.
#include "bench/shopkeeper/Auditor.h"
#include "bench/shopkeeper/Chores.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/StaffPrices.h"
#include "game/staff/panels/EmployeeManagementPanel.h"
#include "game/staff/panels/EmployeeUICard.h"

namespace Marrowby::Chores
{
namespace
{
// Finds one wish among the staff's places and presses its button. WishFor turns the state of a
// place into the name of a button, or null: hiring for a vacant place, energy for a strike,
// training for those at work. ManageStaff acts on the first wish that it meets, so the order of
// the records decides who comes first, and each call changes one place at most.
constexpr float kWagesInHand = 3; // days' wages that he needs in cash to hire somebody

const EmployeeBasicStats& StatsOfPlace(const EmployeePlayerData& place)
{
    return EMSDataManager::Get().GetBasicStats(place.indexId, place.employeeType);
}

bool IsOpenForHiring(const EmployeePlayerData& place)
{
    const auto owns = [](ServicesType service) { return ShopDataManager::Get().SerivcesPurcashed(service); };
    // Shop assistants are never hired, and a storage shelver needs the storage service besides the
    // one for hiring.
    return place.employeeCommonState == EmployeeCommonState::Fired && Prefs::UserLevel() >= StatsOfPlace(place).unlockUserLevel &&
           owns(ServicesType::HiringEmployeeOrCashier) && place.employeeType != EmployeeType::ShopAssistant &&
           (place.employeeType != EmployeeType::StorageShelver || owns(ServicesType::Storage));
}

/// Training for advertisements or energy, where that is cheaper.
const char* TradeFor(const EmployeePlayerData& place, int cost, const Keeper& keeper)
{
    if (!keeper.habit.trades) return nullptr;
    const EmployeeManagementAbTest& test = *EMSDataManager::Get().emsAbTest;
    // With rvCount 3, training has begun when 2 remain, but not while all 3 do. Once begun, it
    // goes on by advertisements however much energy he has.
    const bool hasBegun = place.rvCount > 0 && place.remainingRv < place.rvCount;
    if (keeper.AsksForAds() && (hasBegun || Prefs::UserEnergy() < test.activateRvThresholdGems)) return "UpgradeForAds";
    // The energy's worth in cash: 20 at a factor of 5 make 100, so a training for 120 is paid with
    // energy, one for 100 is not.
    const float worth = float(test.upgradesGems) * Purse::EnergyToCashFactor();
    return IdleEnergy(keeper) >= test.upgradesGems && float(cost) > worth ? "UpgradeForEnergy" : nullptr;
}

/// The button on that place's card that he wants to press; none when all is well.
const char* WishFor(const EmployeePlayerData& place, const Keeper& keeper)
{
    if (IsOpenForHiring(place)) return keeper.CanSpare(kWagesInHand * DailyWageOf(place).cash) ? "Hire" : nullptr;
    // Measured against all his energy, not only the idle part that training may use.
    if (place.employeeCommonState == EmployeeCommonState::OnStrike)
        return Prefs::UserEnergy() >= EMS::Get().uiManager->GetEmployeeUIData(place).salaryInGems ? "EndStrikeForEnergy" : nullptr;
    if (!place.IsHiredOrWorking() || place.statsLevel >= StatsOfPlace(place).TopLevel()) return nullptr;
    const int cost = UpgradeCost(StatsOfPlace(place), place.statsLevel, *EMSDataManager::Get().emsAbTest);
    if (const char* trade = TradeFor(place, cost, keeper)) return trade;
    return CanTreatHimself(keeper, float(cost)) ? "UpgradeForCash" : nullptr;
}
}

bool ManageStaff(Keeper& keeper)
{
    for (const EMS::Record& place : EMSDataManager::Get().employeesPlayerData)
    {
        const char* button = WishFor(*place, keeper);
        if (!button) continue;
        keeper.OpenComputer(ShopPanelType::Employee);
        const auto* page = Engine::World::Current().Find<EmployeeManagementPanel>();
        // Noted before the tap, which can end the strike and so change the state.
        const bool isStrike = place->employeeCommonState == EmployeeCommonState::OnStrike;
        keeper.Tap(button, page->GetEmployeeUICard(place->employeeType, place->indexId));
        keeper.world.Advance(button == std::string_view("UpgradeForAds") ? 1.5 : 0);
        // The level is read after the tap, so the auditor gets the one that the purchase led to.
        if (!isStrike) keeper.auditor.NotePurchase(fmt::format("{} {}", place->employeeType, place->statsLevel));
        keeper.CloseComputer();
        return true;
    }
    return false;
}
}
