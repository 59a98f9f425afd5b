/*
 * Turns a reward's currency and amount into a payment, an icon and a text. Pay credits the purse
 * and, for cash and energy, adds the same amount to the total that the caller names; Xp has no
 * total and None pays nothing.
 */
#include "game/guide/tasks/TaskView.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"

namespace Marrowby
{
void TaskReward::Pay(DayBasedStatsType cashTotal, DayBasedStatsType energyTotal) const
{
    switch (currency)
    {
    case Currency::None: return;
    case Currency::Cash: Purse::AddCash(float(amount), CashSourceType::None); return Prefs::AddDayBaseStatsInt(cashTotal, amount);
    case Currency::Energy: Purse::AddEnergy(amount, EnergySourceType::None); return Prefs::AddDayBaseStatsInt(energyTotal, amount);
    case Currency::Xp: return Purse::AddUpdate_UserXp(amount);
    }
}

const char* TaskReward::Icon() const
{
    switch (currency)
    {
    case Currency::Cash: return "💵";
    case Currency::Energy: return "⚡";
    case Currency::Xp: return "⭐";
    case Currency::None: break;
    }
    return "";
}

std::string TaskReward::Text() const
{
    // The card takes an empty text to mean that there is no reward to show.
    if (currency == Currency::None) return {};
    return currency == Currency::Cash ? Money(float(amount)) : Amount(float(amount));
}
}
