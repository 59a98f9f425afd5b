/*
 * Drives the shopkeeper by priority: each step offers the turn to the chores in table order until
 * one accepts it, then lets the world run on. A chore that finishes or stumbles gets a time before
 * which it isn't asked again, kept by its place in the table. Time and money are booked under the
 * chore's name, so chores that share a name share one entry.
 */
#include "bench/shopkeeper/Agenda.h"
#include "engine/core/Random.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/play/LevelUpPanelHandler.h"

namespace Marrowby
{
namespace
{
constexpr double kLookAround = 0.5, kRestAfterStumble = 5, kForgottenFor = 60; // seconds
}

void Agenda::Step()
{
    const double began = Engine::Time::UnscaledNow();
    const float cash = Prefs::UserCash(), takings = Prefs::InDayCustomerIncome();
    size_t place = 0;
    while (place < std::size(kChores) && !Attend(place)) ++place;
    const bool isIdle = place == std::size(kChores);
    if (isIdle) _doing = "idle";
    _keeper.world.Advance(isIdle ? kLookAround : TestWorld::kFrame);
    Entry& entry = _timesheet[isIdle ? "idle" : kChores[place].name];
    entry.seconds += Engine::Time::UnscaledNow() - began;
    // Customers pay while he works, so their money is taken out. If he spends 410 while the tills
    // take 12, the balance changes by -398 and the entry by -410.
    entry.cash += Prefs::UserCash() - cash - std::max(Prefs::InDayCustomerIncome() - takings, 0.0f); // a new day's takings begin at 0
}

// False passes the turn to the next chore. A stumble counts as a turn too and returns true, so he
// starts again from the top in the next step.
bool Agenda::Attend(size_t place)
{
    const Chore& chore = kChores[place];
    const auto rest = [&](double seconds) { _restsUntil[place] = Engine::Time::UnscaledNow() + seconds; };
    if (Engine::Time::UnscaledNow() < _restsUntil[place] || (chore.when == Chore::EmptyHands && Keeper::InHands())) return false;
    _doing = chore.name;
    try
    {
        if (!chore.attend(_keeper)) return false;
        // Only chores for empty hands can be forgotten, so he never leaves a box or a mop in his
        // hands for a minute.
        const bool isForgotten = chore.when == Chore::EmptyHands && Engine::Random::Float(0, 1) < _keeper.habit.forgetfulness;
        rest(isForgotten ? kForgottenFor : chore.pause);
    }
    catch (const std::runtime_error& error)
    {
        _lastStumble = fmt::format("{}: {}", chore.name, error.what());
        if (_isVerbose && !Engine::World::Current().Find<LevelUpPanelHandler>(true)->IsPanelActive()) // that only interrupted him
            fmt::print("    {}; on the screen: {}\n", _lastStumble, fmt::join(Engine::ShownTexts(), ", "));
        rest(kRestAfterStumble);
    }
    return true;
}

std::string Agenda::TakeTimesheet()
{
    std::vector<std::string> entries;
    // The exchange empties the sheet, so the next call starts from zero.
    for (const auto& [name, entry] : std::exchange(_timesheet, {}))
    {
        const std::string cash = std::abs(entry.cash) < 1 ? "" : fmt::format(" ${:+.0f}", entry.cash);
        entries.push_back(fmt::format("{} {:.0f} s{}", name, entry.seconds, cash));
    }
    return fmt::format("{}", fmt::join(entries, ", "));
}
}
