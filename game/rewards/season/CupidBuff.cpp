/*
 * Doubles the customers' experience for a limited time and reports it through two events. The end
 * is kept as text in the preferences: Start resumes from it, ClaimBuff moves it further out, and
 * both go through RunUntil, whose countdown finishes in ReleaseBuff.
 */
#include "game/rewards/season/CupidBuff.h"
#include "engine/core/Dates.h"
#include "game/economy/Season.h"
#include "game/foundation/prefs/RewardPrefs.h"

namespace Marrowby
{
using Engine::Time;

namespace
{
constexpr int kXpFactor = 2;
constexpr const char* kBuffTimePattern = "%Y-%m-%d %H:%M:%S";

std::optional<Time::Moment> BuffMoment(std::string_view text)
{
    const std::optional<std::tm> parts = Engine::ParseDate(text, kBuffTimePattern);
    return parts ? std::optional(Time::FromLocal(*parts)) : std::nullopt;
}
}

void CupidBuff::Start()
{
    const std::optional<Time::Moment> start = BuffMoment(Prefs::BuffStartTime()), end = BuffMoment(Prefs::BuffEndTime());
    if (start && end && *start <= Time::Utc() && *end > Time::Utc()) RunUntil(*end); // a clock that was set back ends it
    else ReleaseBuff();
}

void CupidBuff::ClaimBuff(std::chrono::seconds time)
{
    // With 100 seconds left, a claim of 60 ends the buff 160 seconds from now.
    const Time::Moment end = Time::Utc() + std::chrono::seconds(_remainingSeconds) + time;
    if (Prefs::BuffStartTime().empty()) Prefs::SetBuffStartTime(Engine::DateText(Time::Local(), kBuffTimePattern));
    Prefs::SetBuffEndTime(Engine::DateText(Time::Local(end), kBuffTimePattern));
    RunUntil(end);
}

void CupidBuff::RunUntil(Time::Moment end)
{
    // Rounded up, so a last fraction of a second still counts as 1 and the countdown doesn't end
    // before it begins.
    _remainingSeconds = std::chrono::ceil<std::chrono::seconds>(end - Time::Utc()).count();
    Season::customerXpFactor = kXpFactor;
    ShowCupidBuffUI.Raise(true);
    // A claim can arrive while a countdown runs; two at once would take off two seconds every
    // second.
    _countdown.Stop();
    _countdown = StartRoutine(BuffCountdown());
}

Engine::Routine CupidBuff::BuffCountdown()
{
    for (; BuffActive(); --_remainingSeconds)
    {
        CupidBuffTimeUI.Raise(GetFormattedBuffTime());
        co_await Engine::Seconds(1);
    }
    ReleaseBuff();
}

void CupidBuff::ReleaseBuff()
{
    Prefs::SetBuffStartTime("");
    Prefs::SetBuffEndTime("");
    Season::customerXpFactor = 1;
    ShowCupidBuffUI.Raise(false);
}

std::string CupidBuff::GetFormattedBuffTime() const { return fmt::format("{:02} : {:02}", _remainingSeconds / 60, _remainingSeconds % 60); }
}
