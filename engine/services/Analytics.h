#pragma once
#include "engine/services/Answer.h"
#include <fstream>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Engine
{
/// What an event tells, in order; std::monostate is a missing value.
using EventValue = std::variant<std::monostate, int32_t, float, double, std::string>;
using EventData = std::vector<std::pair<std::string, EventValue>>;

std::string ValueText(const EventValue& value, const char* whenMissing = "");
std::string ToSingleString(const EventData& data); ///< "level: 3, action: open"
/// All values as texts, for takers that know no others; a missing one is "null".
EventData ToStringDictionary(const EventData& data);

/// How a player found the game.
struct Attribution
{
    std::string trackerToken, trackerName, network, campaign, adgroup, creative, clickLabel, costType, costCurrency;
    double costAmount = 0;
};

/// Where events go. There are several takers, told apart by name.
class Analytics
{
public:
    virtual ~Analytics() = default;
    virtual Task<bool> Start(std::string taker) = 0;
    virtual bool IsReady(std::string_view taker) const = 0;
    virtual void LogEvent(std::string_view taker, std::string_view event, const EventData& data = {}) = 0;
    /// For a taker that knows its events by tokens of its own.
    virtual void LogToken(std::string_view taker, std::string_view token, const EventData& data = {}) = 0;
    virtual void SetUserProperty(std::string_view taker, std::string_view name, std::string_view value) = 0;
    virtual Task<std::optional<Attribution>> GetAttribution() = 0; ///< none while it isn't known
};

/// Writes a readable line for each event to "analytics.log" beside the saves, anew at each start; in memory it keeps the lines.
class LocalAnalytics : public Analytics
{
public:
    Script script; ///< how starting goes
    std::vector<std::string> lines;
    std::optional<Attribution> attribution;

    Task<bool> Start(std::string taker) override;
    bool IsReady(std::string_view taker) const override { return _started.contains(taker); }
    void LogEvent(std::string_view taker, std::string_view event, const EventData& data = {}) override;
    void LogToken(std::string_view taker, std::string_view token, const EventData& data = {}) override; ///< tokens aren't written
    void SetUserProperty(std::string_view taker, std::string_view name, std::string_view value) override;
    Task<std::optional<Attribution>> GetAttribution() override;

private:
    void Write(std::string line);

    std::set<std::string, std::less<>> _started;
    std::ofstream _file;
};
}
