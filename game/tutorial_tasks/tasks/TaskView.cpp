/*
 * Pays out a task's reward and gives the icon and text to show for it, all chosen by its currency.
 */
#include "game/tutorial_tasks/tasks/TaskView.h"
#include "engine/core/Numbers.h"
#include "game/foundation/Prefs.h"
#include "game/game_ui/UIManager.h"

namespace Marrowby
{
// The caller picks the day's totals that cash and energy are added to, so different kinds of tasks
// can keep separate sums. Xp has no such total and leaves both arguments unused.
void TaskReward::Pay(DayBasedStatsType cashTotal, DayBasedStatsType energyTotal) const
{
    UIManager& hub = UIManager::Get();
    switch (currency)
    {
    case Currency::None: return;
    case Currency::Cash: hub.AddCash(float(amount), CashSourceType::None); return Prefs::AddDayBaseStatsInt(cashTotal, amount);
    case Currency::Energy: hub.AddEnergy(amount, EnergySourceType::None); return Prefs::AddDayBaseStatsInt(energyTotal, amount);
    case Currency::Xp: return hub.AddUpdate_UserXp(amount);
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
    if (currency == Currency::None) return {};
    // Only cash has a sign: 50 becomes "$50" as cash and "50" as energy.
    return (currency == Currency::Cash ? "$" : "") + Engine::NumberText::Grouped(double(amount));
}
}
