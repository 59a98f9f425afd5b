/*
 * Turns the members of a JSON file into texts and serves them in two steps. Fetch fills
 * `_fetched`, from the test's values if there are any, and Activate copies it to `_active`, the
 * only one that Keys and Text read. A fetch therefore changes nothing for readers until Activate
 * is called. Callers that arrive during a fetch share it through `_running`.
 */
#include "engine/services/RemoteConfig.h"
#include "engine/core/Dates.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"

namespace Engine
{
namespace
{
struct Calendar
{
    std::string from;
    int activeDays = 0, pauseDays = 0;
    ENGINE_FIELDS(from, activeDays, pauseDays)
};

constexpr const char* kDay = "%d/%m/%Y";
constexpr const char* kPause = "inactive";

/// The end of the present turn, or "inactive" between two.
std::string Today(const Calendar& calendar)
{
    const std::optional<std::tm> from = ParseDate(calendar.from, kDay);
    const int turn = calendar.activeDays + calendar.pauseDays;
    // Also keeps the remainder below from dividing by zero.
    if (!from || turn <= 0) throw JsonError("remote.json: a calendar needs a first day as dd/mm/yyyy and a length");
    // timegm reads the parts as UTC, where each day has 86400 seconds, so a change to summer time
    // can't shift the count.
    const auto dayNumber = [](std::tm parts) { return int(timegm(&parts) / 86400); };
    std::tm today = Time::Local();
    today.tm_hour = today.tm_min = today.tm_sec = 0;
    const int passed = dayNumber(today) - dayNumber(*from);
    // The second remainder keeps days before the start in range, so the turns also run backwards:
    // with 42 + 7 days, 10 days before gives -10, then 39, which is active; 3 days before gives
    // 46, a pause.
    const int inTurn = (passed % turn + turn) % turn;
    if (inTurn >= calendar.activeDays) return kPause;
    // The result is the first day of the pause. From 05/01/2026 with 42 active days, 10/01 is day
    // 5 of the turn; 10 + 37 is "January 47", which becomes 16/02/2026.
    today.tm_mday += calendar.activeDays - inTurn;
    timegm(&today); // puts the day into its month
    return DateText(today, kDay);
}

// Strings are taken as they are, since dump would put quotes around them. With calendars off, a
// calendar isn't even parsed, so a wrong one can't throw.
std::string ValueText(const std::string& key, const Json& value, bool followsCalendars)
{
    if (value.is_string()) return value.get<std::string>();
    if (value.is_object() && value.contains("calendar"))
        return followsCalendars ? Today(FromAuthored<Calendar>(value["calendar"], fmt::format("remote.json: {}.calendar", key))) : kPause;
    return value.dump();
}
}

LocalRemoteConfig::Values LocalRemoteConfig::Shipped(bool followsCalendars)
{
    Values shipped;
    const Json file = LoadContentJson("remote.json");
    for (const auto& member : file.items()) shipped[member.key()] = ValueText(member.key(), member.value(), followsCalendars);
    return shipped;
}

Task<> LocalRemoteConfig::Fetch(double cacheSeconds)
{
    const double age = std::chrono::duration<double>(Time::Utc() - _fetchTime).count();
    // With `cacheSeconds` at 0 nothing is fresh, and after a failure the next call tries again.
    const bool fresh = _status == Status::Success && age >= 0 && age < cacheSeconds; // below 0 when the clock was set back
    if (!_running && !fresh)
    {
        _running.emplace();
        // A silent script leaves `_running` set, so this caller and later ones go on waiting.
        if (script.answers) CallLater(script.seconds, [this] { EndFetch(); });
    }
    if (_running) co_await _running->Get();
}

void LocalRemoteConfig::EndFetch()
{
    // Holds unless everything is read. One bad calendar fails the whole fetch and leaves the
    // earlier values and their time in place.
    _status = Status::Failure;
    if (script.works)
    {
        try
        {
            _fetched = values ? *values : Shipped(followsCalendars);
            _status = Status::Success;
            _fetchTime = Time::Utc();
        }
        catch (const std::exception& e) { Log::Error("The remote values can't be read: {}", e.what()); }
    }
    // Cleared before the waiting callers are told, so that one of them can start a new fetch
    // without joining or erasing the finished one.
    const TaskSource<> ended = *_running;
    _running.reset();
    ended.Finish();
}

Task<> LocalRemoteConfig::Activate()
{
    _active = _fetched;
    co_return;
}

std::vector<std::string> LocalRemoteConfig::Keys(std::string_view prefix) const
{
    // The map is ordered, so the keys come out sorted; an empty prefix matches all of them.
    std::vector<std::string> keys;
    for (const auto& [key, _] : _active) if (key.starts_with(prefix)) keys.push_back(key);
    return keys;
}

std::string LocalRemoteConfig::Text(std::string_view key) const
{
    const auto found = _active.find(key);
    return found == _active.end() ? std::string() : found->second;
}
}
