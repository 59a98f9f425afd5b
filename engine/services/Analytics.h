#pragma once
#include "engine/services/Answer.h"
#include <cstdint>
#include <fstream>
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

std::string ToSingleString(const EventData& data); ///< "level: 3, action: open"
/// All values as texts, for takers that know no others; a missing one is "null".
std::vector<std::pair<std::string, std::string>> ToStringDictionary(const EventData& data);

/// Where counted things go. Several takers, told apart by name.
class Analytics
{
public:
    virtual ~Analytics() = default;
    /// Checks what the cloud's client needs on this machine and begins to count; false when something is missing.
    virtual Task<bool> Start() = 0;
    virtual bool IsReady(std::string_view taker) const = 0;
    virtual void LogEvent(std::string_view taker, std::string_view event, const EventData& data = {}) = 0;
    virtual void SetUserProperty(std::string_view taker, std::string_view name, std::string_view value) = 0;
};

/// Writes a readable line for each event to "analytics.log" beside the saves, anew at each start; in memory it keeps the lines.
class LocalAnalytics : public Analytics
{
public:
    Script script;
    bool ready = true;
    std::vector<std::string> lines;

    Task<bool> Start() override { return Answer<bool>(script, [this] { return script.works; }); }
    bool IsReady(std::string_view) const override { return ready; }
    void LogEvent(std::string_view taker, std::string_view event, const EventData& data = {}) override;
    void SetUserProperty(std::string_view taker, std::string_view name, std::string_view value) override;

private:
    void Write(std::string line);
    std::ofstream _file;
};
}
