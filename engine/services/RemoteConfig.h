#pragma once
#include "engine/services/Answer.h"
#include "engine/time/Time.h"
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
/// Values that the makers of the game change after it was installed. Fetched values count once they are activated.
class RemoteConfig
{
public:
    enum class Status : uint8_t { Success, Failure, Pending }; ///< before the first fetch: Pending

    virtual ~RemoteConfig() = default;
    /// Also ends when it fails: see LastFetchStatus. Values that were fetched less than `cacheSeconds` ago aren't fetched again.
    virtual Task<> Fetch(double cacheSeconds = 0) = 0;
    virtual Status LastFetchStatus() const = 0;
    virtual Time::Moment FetchTime() const = 0; ///< of the last success
    virtual Task<> Activate() = 0;
    virtual std::vector<std::string> Keys(std::string_view prefix = {}) const = 0;
    virtual std::string Text(std::string_view key) const = 0; ///< empty for an unknown key
};

/// Reads them from `remote.json` in the folder `content`, or takes those that a test gives it.
///
/// Besides texts, a value may be a record, whose JSON is the text, or follow the calendar:
/// `{"calendar": {"from": "05/01/2026", "activeDays": 42, "pauseDays": 7}}` is the day on which the present turn ends, and "inactive"
/// in the pause after it.
class LocalRemoteConfig : public RemoteConfig
{
public:
    using Values = std::map<std::string, std::string, std::less<>>;

    Script script;
    std::optional<Values> values; ///< in place of the file
    bool followsCalendars = true; ///< off: all of them pause, whatever the date

    /// What the file says today. Throws a JsonError if a calendar is wrong.
    static Values Shipped(bool followsCalendars = true);

    Task<> Fetch(double cacheSeconds = 0) override;
    Status LastFetchStatus() const override { return _status; }
    Time::Moment FetchTime() const override { return _fetchTime; }
    Task<> Activate() override;
    std::vector<std::string> Keys(std::string_view prefix = {}) const override;
    std::string Text(std::string_view key) const override;

private:
    void EndFetch();

    std::optional<TaskSource<>> _running; // those who ask meanwhile wait for the same fetch
    Status _status = Status::Pending;
    Time::Moment _fetchTime;
    Values _fetched, _active;
};
}
