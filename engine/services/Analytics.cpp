/*
 * Turns events into readable text and plays the part of the analytics services by writing a line
 * for each call. Start marks a taker as ready if the script lets it; the logging calls don't look
 * at that mark, they format their line and pass it to Write. Write alone decides between the file
 * and the list in memory.
 */
#include "engine/services/Analytics.h"
#include "engine/core/Dates.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Storage.h"
#include "engine/time/Time.h"

namespace Engine
{
std::string ValueText(const EventValue& value, const char* whenMissing)
{
    struct Writer
    {
        const char* whenMissing;
        std::string operator()(std::monostate) const { return whenMissing; }
        std::string operator()(int32_t number) const { return std::to_string(number); }
        std::string operator()(float number) const { return NumberText::Exact(number); }
        std::string operator()(double number) const { return NumberText::Exact(number); }
        std::string operator()(const std::string& text) const { return text; }
    };
    // The type held by the variant picks the operator, so a type added to EventValue should get
    // one of its own above.
    return std::visit(Writer{whenMissing}, value);
}

std::string ToSingleString(const EventData& data)
{
    std::string text;
    // A missing value leaves its name with nothing behind it: level 3 and a missing source give
    // "level: 3, source: ".
    for (const auto& [name, value] : data) text += fmt::format("{}{}: {}", text.empty() ? "" : ", ", name, ValueText(value));
    return text;
}

EventData ToStringDictionary(const EventData& data)
{
    EventData texts;
    for (const auto& [name, value] : data) texts.emplace_back(name, ValueText(value, "null"));
    return texts;
}

Task<bool> LocalAnalytics::Start(std::string taker)
{
    return Answer<bool>(script, [this, taker = std::move(taker), works = script.works] {
        // Runs when the answer is due, so this object must still exist then. A failed start leaves
        // the taker unready.
        if (works) _started.insert(taker);
        return works; });
}

void LocalAnalytics::LogEvent(std::string_view taker, std::string_view event, const EventData& data)
{
    Write(data.empty() ? fmt::format("{}: {}", taker, event) : fmt::format("{}: {} ({})", taker, event, ToSingleString(data)));
}

void LocalAnalytics::LogToken(std::string_view taker, std::string_view, const EventData& data)
{
    // The token is left out; an event without data still gets a line, so that it can be counted.
    Write(fmt::format("{}: {}", taker, data.empty() ? "a token" : ToSingleString(data)));
}

void LocalAnalytics::SetUserProperty(std::string_view taker, std::string_view name, std::string_view value)
{
    Write(fmt::format("{}: the player's {} is {}", taker, name, value));
}

Task<std::optional<Attribution>> LocalAnalytics::GetAttribution()
{
    // Copies what is known at the call; a later change to the attribution doesn't reach an answer
    // already on its way.
    return Answer<std::optional<Attribution>>(script, [known = attribution] { return known; });
}

void LocalAnalytics::Write(std::string line)
{
    if (!Storage::IsOnDisk())
    {
        lines.push_back(std::move(line));
        return;
    }
    // Opened at the first line and then kept open, since opening it again this way would empty it.
    if (!_file.is_open()) _file.open(Storage::Folder() / "analytics.log");
    _file << DateText(Time::Local(), "%H:%M:%S ") << line << std::endl; // complete even after a crash
}
}
