#include "engine/services/Analytics.h"
#include "engine/core/Dates.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Storage.h"
#include "engine/time/Time.h"

namespace Engine
{
std::string ValueText(const EventValue& value)
{
    struct Writer
    {
        std::string operator()(std::monostate) const { return {}; }
        std::string operator()(int32_t number) const { return std::to_string(number); }
        std::string operator()(float number) const { return NumberText::Exact(number); }
        std::string operator()(double number) const { return NumberText::Exact(number); }
        std::string operator()(const std::string& text) const { return text; }
    };
    return std::visit(Writer(), value);
}

void LocalAnalytics::LogEvent(std::string_view taker, std::string_view event, const EventData& data)
{
    std::string line = fmt::format("{}: {}", taker, event);
    const char* before = " (";
    for (const auto& [name, value] : data)
    {
        line += fmt::format("{}{}: {}", before, name, ValueText(value));
        before = ", ";
    }
    if (!data.empty()) line += ")";
    Write(std::move(line));
}

void LocalAnalytics::SetUserProperty(std::string_view taker, std::string_view name, std::string_view value)
{
    Write(fmt::format("{}: the player's {} is {}", taker, name, value));
}

void LocalAnalytics::Write(std::string line)
{
    if (!Storage::IsOnDisk())
    {
        lines.push_back(std::move(line));
        return;
    }
    if (!_file.is_open()) _file.open(Storage::Folder() / "analytics.log");
    _file << DateText(Time::Local(), "%H:%M:%S ") << line << std::endl; // whole after a crash, too
}
}
