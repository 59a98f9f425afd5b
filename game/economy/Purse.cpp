/*
 * Checks, changes and counts the player's cash, energy and experience. The balances live in Prefs;
 * this code holds none itself. Adding and deducting go through ChangeCash or ChangeEnergy, which
 * store the new balance and the unsaved change before raising the event, and then the amount is
 * booked in the statistics of the day and the level. Exchange rates come from ShopDataManager.
 */
#include "game/economy/Purse.h"
#include "engine/core/Numbers.h"
#include "game/economy/MoneyRules.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/LocalizationType.h"

namespace Marrowby
{
namespace
{
void Count(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel, int value)
{
    Prefs::AddDayBaseStatsInt(ofDay, value);
    Prefs::AddLevelBaseStatsInt(ofLevel, value);
}
}

// Rounding both sides keeps float errors from refusing a price that equals the balance to the
// cent.
bool Purse::CanAfford(float cost) { return RoundOff(cost, 2) <= RoundOff(Prefs::UserCash(), 2); }

bool Purse::CanAfford(float cost, PurchaseType currency)
{
    // Energy comes in whole units, so a cost of 4.9 counts as 4. Other currencies than energy are
    // checked against the cash.
    return currency == PurchaseType::Energy ? Engine::Truncate(cost) <= Prefs::UserEnergy() : CanAfford(cost);
}

bool Purse::HasEnoughCash(float cost, bool showToast)
{
    if (CanAfford(cost)) return true;
    if (showToast) onRefused.Raise(LocalizationType::NotEnoughCash);
    return false;
}

bool Purse::HasEnoughEnergy(int cost, bool showToast)
{
    if (Prefs::UserEnergy() >= cost) return true;
    // Depends on the test alone, not on `showToast`: even a silent check can raise this event.
    if (ABTestData::GetABTestBoolValue(ABTestType::OutOfResourcePanel)) onEnergyMissing.Raise(cost);
    if (showToast) onRefused.Raise(LocalizationType::NotEnoughEnergy);
    return false;
}

bool Purse::HasEnoughDynamicCurrency(float dynamicCost, PurchaseType purchaseSourceType)
{
    switch (purchaseSourceType)
    {
    case PurchaseType::Cash: return HasEnoughCash(dynamicCost, true);
    case PurchaseType::Energy: return HasEnoughEnergy(Engine::Truncate(dynamicCost), true);
    case PurchaseType::Vip:
    case PurchaseType::SeasonPass: break;
    }
    // Reached for the VIP and season pass types, which have no balance here: the purchase is
    // refused without a toast.
    Engine::Log::Error("Dynamic Currency Source was not defined properly");
    return false;
}

void Purse::ChangeCash(float change, bool playAnimation)
{
    Prefs::SetUserCash(std::max(0.0f, RoundOff(Prefs::UserCash() + change, 2))); // otherwise fractions of a cent add up
    Prefs::SetUserUnSavedCash(Prefs::UserUnSavedCash() + change); // the full amount, even if the balance stops at 0
    onCashChanged.Raise(change, playAnimation);
}

void Purse::ChangeEnergy(int change)
{
    Prefs::SetUserEnergy(std::max(0, Prefs::UserEnergy() + change));
    Prefs::SetUserUnSavedEnergy(Prefs::UserUnSavedEnergy() + change);
    onEnergyChanged.Raise(change);
}

void Purse::AddCash(float value, CashSourceType, bool, bool playAnimation)
{
    ChangeCash(value, playAnimation);
    // The statistics hold whole numbers: 12.75 counts as 12.
    if (value != 0) Count(DayBasedStatsType::CashEarned, LevelBasedStatsType::CashEarned, Engine::Truncate(value));
}

void Purse::DeductCash(float value, CashSinkType, bool playDeductionAnimation)
{
    ChangeCash(-value, playDeductionAnimation);
    if (value != 0) Count(DayBasedStatsType::CashSpent, LevelBasedStatsType::CashSpent, Engine::Truncate(value));
}

void Purse::AddEnergy(int value, EnergySourceType)
{
    ChangeEnergy(value);
    if (value != 0) Count(DayBasedStatsType::GemsEarned, LevelBasedStatsType::GemsEarned, value);
}

void Purse::DeductEnergy(int value, EnergySinkType energySinkType)
{
    ChangeEnergy(-value);
    if (value == 0) return;
    const SpentEnergyStats stats = StatsOf(energySinkType);
    // Spending 50 on PurchaseCash is booked three times under different names: as
    // GemsToCashConvertedAmount, as GemsSpent and as GemsToCash.
    Count(stats.ofDay, stats.ofLevel, value);
    Count(DayBasedStatsType::GemsSpent, LevelBasedStatsType::GemsSpent, value);
    if (energySinkType == EnergySinkType::PurchaseCash) // the summaries read it under this name
        Count(DayBasedStatsType::GemsToCash, LevelBasedStatsType::GemsToCash, value);
}

void Purse::AddUpdate_UserXp(int count, bool playSound, bool playStarsAnimation)
{
    // Stored first, so that TakeLevel and the listeners find the new total. A negative count also
    // updates the level, but plays neither sound nor stars.
    Prefs::SetUserXp(Prefs::UserXp() + count);
    if (count != 0) StoreLevel::TakeLevel(); // 0 comes while the game is still loading
    onXpGained.Raise(count, playSound && count > 0, playStarsAnimation && count > 0);
}

void Purse::AddUpdate_CustomerProcessCount(int count) { Prefs::SetCustomerProcessed(Prefs::CustomerProcessed() + count); }

int Purse::EnergyCalculations(float salePriceTemp, float marketPrice)
{
    const auto test = ShopDataManager::Get().productPriceSystemABTestValues;
    // Without test values the defaults of the record apply. Unlike EnergyTierOf, this can use
    // configurable amounts, so its result is a cost and not a tier.
    return EnergyForMarkup(salePriceTemp, marketPrice, test ? *test : ProductPriceSystemAbTest{});
}

int Purse::CalculateEnegy(float salePriceTemp, float salePricePrevious, float marketPrice)
{
    // Only the difference is charged: going from a price that costs 1 to one that costs 4 takes 3.
    // Lowering a price costs nothing and gives nothing back.
    return std::max(0, EnergyCalculations(salePriceTemp, marketPrice) - EnergyCalculations(salePricePrevious, marketPrice));
}

float Purse::EnergyToCashFactor()
{
    // Doubling before rounding and halving after it gives steps of 0.5: 20.3 becomes 20.5.
    return float(Engine::RoundHalfAwayFromZero(ShopDataManager::Get().GetEnergyToCashMultiplier() * 2) / 2);
}

float Purse::PresentAtThisLevel(float cashAtFirst)
{
    constexpr float kEnergyOfFirstLevels = 20; // dollars each
    const float growth = EnergyToCashFactor() / kEnergyOfFirstLevels;
    // Rounds to tens: at a factor of 30, 50 grows by 1.5 to 75 and becomes 80. The maximum keeps
    // rounding from shrinking a small present: at 20.5, 14 would drop to 10 but stays 14.
    return growth > 1 ? std::max(std::round(cashAtFirst * growth / 10) * 10, cashAtFirst) : cashAtFirst;
}

int Purse::ConvertCashFromEnergy(int energyToConvert, int roundOffValue, bool considerCurrentEnergy)
{
    if (considerCurrentEnergy && !HasEnoughEnergy(energyToConvert, false)) return 0;
    // At a factor of 20.5, 7 energy is worth 143.5, which a `roundOffValue` of 10 turns into 140.
    return Engine::Truncate(RoundBasedOnUnits(EnergyToCashFactor() * float(energyToConvert), roundOffValue));
}

// Compares with the unrounded worth, and an equal sum isn't enough: at a factor of 20, 100 cash
// isn't worth 5 energy.
bool Purse::IsWorthEnergy(float cash, int energy) { return cash > EnergyToCashFactor() * float(energy); }
}
