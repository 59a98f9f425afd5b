/*
 * Changes the balances of cash, energy and experience and keeps the statistics that go with cash
 * and energy. A change goes through the HUD panel when there is one, so that it can be shown, and
 * straight to the balance otherwise. Callers pass positive amounts both to add and to deduct, and
 * the sign is turned here. The const methods at the end work out rewards and exchange amounts and
 * change no balance.
 */
#include "engine/core/Numbers.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/Balances.h"
#include "game/game_ui/HUDPanelManager.h"
#include "game/game_ui/MoneyRules.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/UIManager.h"

namespace Marrowby
{
namespace
{
// Books one amount under the day and under the level together, so that callers can't update one
// and forget the other.
void Count(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel, int value)
{
    Prefs::AddDayBaseStatsInt(ofDay, value);
    Prefs::AddLevelBaseStatsInt(ofLevel, value);
}
}

void UIManager::AddCash(float value, CashSourceType cashSourceType, bool logSourceEvent, bool playAnimation)
{
    if (HUDPanelManager) HUDPanelManager->AddUpdate_CashCount(value, playAnimation);
    else ChangeCashBalance(value);
    // Statistics are whole numbers while the balance keeps the fraction: 2.75 adds 2.75 to the
    // cash but 2 to the count.
    if (value != 0) Count(DayBasedStatsType::CashEarned, LevelBasedStatsType::CashEarned, Engine::Truncate(value));
}

void UIManager::DeductCash(float value, CashSinkType cashSinkType, bool playDeductionAnimation)
{
    if (HUDPanelManager) HUDPanelManager->AddUpdate_CashCount(-value, playDeductionAnimation);
    else ChangeCashBalance(-value);
    if (value != 0) Count(DayBasedStatsType::CashSpent, LevelBasedStatsType::CashSpent, Engine::Truncate(value));
}

void UIManager::AddEnergy(int value, EnergySourceType energySourceType)
{
    if (HUDPanelManager) HUDPanelManager->AddUpdate_UserEnergy(value);
    else ChangeEnergyBalance(value);
    if (value != 0) Count(DayBasedStatsType::GemsEarned, LevelBasedStatsType::GemsEarned, value);
}

void UIManager::DeductEnergy(int value, EnergySinkType energySinkType)
{
    if (HUDPanelManager) HUDPanelManager->AddUpdate_UserEnergy(-value);
    else ChangeEnergyBalance(-value);
    if (value == 0) return;
    // Spent energy is booked twice, once under the stats for its sink and once under the total.
    const SpentEnergyStats stats = StatsOf(energySinkType);
    Count(stats.ofDay, stats.ofLevel, value);
    Count(DayBasedStatsType::GemsSpent, LevelBasedStatsType::GemsSpent, value);
}

void UIManager::AddUpdate_UserXp(int count, bool playSound, bool playStarsAnimation)
{
    // Stored before the HUD is told, so that a HUD reading the preferences finds the new total.
    Prefs::SetUserXp(Prefs::UserXp() + count);
    // A count of zero or less still reaches the HUD, but without sound or stars.
    if (HUDPanelManager) HUDPanelManager->XPsAdded(count, playSound && count > 0, playStarsAnimation && count > 0);
}

void UIManager::AddUpdate_CustomerProcessCount(int count) { Prefs::SetCustomerProcessed(Prefs::CustomerProcessed() + count); }

int UIManager::EnergyCalculations(float salePriceTemp, float marketPrice) const
{
    const auto test = ShopDataManager::Get().productPriceSystemABTestValues;
    // Without test values a default-constructed set is used.
    return EnergyForMarkup(salePriceTemp, marketPrice, test ? *test : ProductPriceSystemAbTest{});
}

int UIManager::CalculateEnegy(float salePriceTemp, float salePricePrevious, float marketPrice) const
{
    // Pays for the improvement over the previous price: if the new price is worth 5 and the old
    // one 3, the result is 2. The other way round it is 0, so lowering a reward never takes energy
    // away.
    return std::max(0, EnergyCalculations(salePriceTemp, marketPrice) - EnergyCalculations(salePricePrevious, marketPrice));
}

float UIManager::EnergyToCashFactor() const
{
    return float(Engine::RoundHalfAwayFromZero(ShopDataManager::Get().GetEnergyToCashMultiplier() * 2) / 2);
}

int UIManager::ConvertCashFromEnergy(int energyToConvert, int roundOffValue, bool considerCurrentEnergy) const
{
    // This checks the balance but deducts nothing. Pass considerCurrentEnergy as false to learn
    // what an amount is worth whether or not the player has it.
    if (considerCurrentEnergy && !ShopManager::Get().HasEnoughEnergy(energyToConvert, false)) return 0;
    return Engine::Truncate(RoundBasedOnUnits(EnergyToCashFactor() * float(energyToConvert), roundOffValue));
}
}
