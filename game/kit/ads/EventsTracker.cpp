/*
 * Counts play time, frames and launches, and passes events and user properties on to the analytics
 * services. SetSettings decides which services can be reached, and until it is called there are
 * none. Start launches a routine that waits for the connection and two of the services before it
 * sends the first reports. Events for a service that isn't ready are dropped with an error in the
 * log, not queued. Update drives the counters and a regular performance report, and the totals are
 * stored on pause and on destruction.
 */
#include "game/kit/ads/EventsTracker.h"
#include "engine/objects/World.h"
#include "engine/services/Services.h"
#include "engine/time/Time.h"
#include "game/economy/StoreDay.h"
#include "game/economy/StoreLevel.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/CloudServicesManager.h"
#include "game/kit/ads/SmartConfigService.h"

namespace Marrowby
{
using Engine::EventData;
using Engine::NameOf;

namespace
{
constexpr int kPerformanceInterval = 300; // seconds

Engine::Analytics& Services() { return Engine::Services::Events(); }
// SDKType is a set of bits, so one value can name several services.
bool Includes(SDKType services, SDKType service) { return (services & service) != SDKType::None; }
}

void EventsTracker::OnAwake()
{
    Engine::World::Current().KeepAcrossReloads(Owner()); // a reload isn't a launch
    // Raised only in memory here; SaveCounters stores it. As the object survives reloads, this
    // runs once per launch.
    sessionCount = Prefs::SessionCountPrefs() + 1;
    totalPlayTime = Prefs::TotalPlayTime();
    StoreDay::onDayCompleted.Add(this, &EventsTracker::LogDayCompletedEvents);
    StoreLevel::onLevelReached.Add(this, &EventsTracker::TrackCurrentLevelProgressionStarted);
}

void EventsTracker::Start()
{
    Services().Start(std::string(NameOf(SDKType::GameAnalytics)));
    StartRoutine(AwaitServices());
}

// Waits in real time, so a changed time scale doesn't slow it down. There is no time limit: while
// one condition fails, the steps after the loops don't run.
Engine::Routine EventsTracker::AwaitServices()
{
    while (!Monetization::InternetAvailable()) co_await Engine::RealSeconds(1);
    while (!CloudServicesManager::IsInitialized()) co_await Engine::RealSeconds(0.5);
    while (!Services().IsReady(NameOf(SDKType::GameAnalytics))) co_await Engine::RealSeconds(0.5);
    // Must come after the loops, since TrackEvent would drop these events for services that aren't
    // ready.
    TrackFirstLaunchEvents();
    SetUserTierProperty();
    SmartConfigService::Get().SetUserUaChannel();
    DebugLog("Events SDKs Initialized");
}

void EventsTracker::SetSettings(SDKType eventsSdkType, bool showLogsOnEditor, bool showLogsOnDevice, bool showLogsOnAndroidToast)
{
    _sdkType = eventsSdkType;
    _showLogsOnEditor = showLogsOnEditor;
    _showLogsOnDevice = showLogsOnDevice;
    _showLogsOnAndroidToast = showLogsOnAndroidToast;
}

// Sending

bool EventsTracker::IsSuspiciousUserInProduction() const
{
    const bool isProduction = MonetizationSettings::Instance()->buildType == BuildType::Production;
    return isProduction && Prefs::UserInstallSource() == UserInstallSourceType::suspicious;
}

void EventsTracker::TrackEvent(std::string_view eventName, const EventData& parameters, SDKType sdkType, bool sendModUserData)
{
    if (!sendModUserData && IsSuspiciousUserInProduction()) return;
    // A service needs both the caller's and the settings' consent: SDKType::All with only
    // CloudAnalytics in the settings leaves CloudAnalytics.
    const SDKType services = sdkType & _sdkType;
    // In the editor events are still checked and logged, but not sent.
    const bool sends = !Monetization::InEditor();

    if (Includes(services, SDKType::GameAnalytics))
    {
        if (!Services().IsReady(NameOf(SDKType::GameAnalytics))) DebugLogError("Game analytics isn't initialized");
        else
        {
            // This service receives all values as text, while cloud analytics below gets them with
            // their types.
            if (sends) Services().LogEvent(NameOf(SDKType::GameAnalytics), eventName, Engine::ToStringDictionary(parameters));
            DebugLogEvent(SDKType::GameAnalytics, eventName, parameters);
        }
    }
    if (Includes(services, SDKType::CloudAnalytics))
    {
        if (!CloudServicesManager::IsInitialized()) DebugLogError("Cloud analytics isn't initialized");
        else
        {
            if (sends) Services().LogEvent(NameOf(SDKType::CloudAnalytics), eventName, parameters);
            DebugLogEvent(SDKType::CloudAnalytics, eventName, parameters);
        }
    }
    if (Includes(services, SDKType::Attribution))
    {
        // All events share one token here, so the event's name has to travel as a parameter.
        EventData texts = {{"event_name", std::string(eventName)}};
        for (const auto& [name, value] : parameters) texts.emplace_back(name, Engine::ValueText(value));
        DebugLogEvent(SDKType::Attribution, eventName, parameters);
        if (sends) Services().LogToken(NameOf(SDKType::Attribution), MonetizationSettings::Instance()->attributionGameDataToken, texts);
    }
}

void EventsTracker::SetUserProperty(std::string_view key, const std::string& value, SDKType sdkType, bool sendModUserData)
{
    if (!sendModUserData && IsSuspiciousUserInProduction()) return;
    // Attribution is left out: a property addressed to it alone goes nowhere.
    for (const SDKType service : {SDKType::GameAnalytics, SDKType::CloudAnalytics})
    {
        if (!Includes(sdkType & _sdkType, service)) continue;
        Services().SetUserProperty(NameOf(service), key, value);
        Print(Engine::LogLevel::Info, fmt::format("EventsTracker: SettingUserProperty({}): {}, {}", service, key, value));
    }
}

// Counters

void EventsTracker::Update()
{
    ++_accumulativeFrames;
    // Tested before the timer is raised below, so the report goes out in the frame after the 300th
    // counted second.
    if (_performanceStatsEventTimer >= kPerformanceInterval)
    {
        _performanceStatsEventTimer = 0;
        FirePerformanceStats();
    }
    _oneSecondTimer -= Engine::Time::Delta();
    if (_oneSecondTimer > 0) return;
    // With 0.01 left, a frame of 0.03 gives -0.02 and then 0.98. A stall of 3.5 from a full second
    // gives -1.5, which is cut to 0, so the next frame counts one more second and the rest is
    // lost.
    _oneSecondTimer = std::max(_oneSecondTimer + 1, 0.0f); // any excess of the frame counts towards the next second
    ++totalPlayTime;
    ++_sessionPlayTime;
    ++_performanceStatsEventTimer;
}

// An average over the whole launch, rounded down: 1799 frames in 30 seconds give 59. Before the
// first counted second it is 0, which avoids a division by zero.
int EventsTracker::GetSessionAverageFPS() const { return _sessionPlayTime > 0 ? int(_accumulativeFrames / _sessionPlayTime) : 0; }

void EventsTracker::OnApplicationPause(bool paused)
{
    // A mobile system may end a paused app without further notice, so OnDestroy alone could lose
    // the counters.
    if (paused) SaveCounters();
}

void EventsTracker::OnDestroy() { SaveCounters(); }

// Writes totals, not differences, so saving repeatedly in one launch doesn't count it twice.
void EventsTracker::SaveCounters() const
{
    Prefs::SetSessionCountPrefs(sessionCount);
    Prefs::SetTotalPlayTime(totalPlayTime);
}

void EventsTracker::FirePerformanceStats()
{
    // Three decimals in binary gigabytes: 1610612736 bytes become "1.500".
    const auto gigabytes = [](int64_t bytes) { return fmt::format("{:.3f}", double(bytes) / (1024.0 * 1024 * 1024)); };
    const Engine::Device::Memory memory = Engine::Device::Used();
    TrackEvent("performance_stats", {
        {"shop_level", Prefs::UserLevel()},
        {"day_count", Prefs::DayCount()},
        {"ram_total", Engine::Services::ThisDevice().memoryMegabytes / 1024},
        {"ram_allocated", gigabytes(memory.allocated)},
        {"ram_reserved", gigabytes(memory.reserved)},
        {"average_fps", GetSessionAverageFPS()}}, SDKType::All, false);
}

// For developers

void EventsTracker::Print(Engine::LogLevel level, const std::string& line, bool onToast) const
{
    // The editor and the device each have their own switch for the log. The toast depends only on
    // its own switch, so it can appear with the log turned off.
    if (Monetization::InEditor() ? _showLogsOnEditor : _showLogsOnDevice) Engine::Log::Write(level, line);
    if (onToast && _showLogsOnAndroidToast) Monetization::ShowAndroidToast(line);
}

void EventsTracker::DebugLog(std::string_view message) const
{
    Print(Engine::LogLevel::Info, fmt::format("EventsTracker: Log: {}", message));
}

void EventsTracker::DebugLogError(std::string_view error) const
{
    Print(Engine::LogLevel::Error, fmt::format("Event Tracker: Error: {}", error));
}

void EventsTracker::DebugLogEvent(SDKType service, std::string_view eventName, const EventData& parameters) const
{
    const std::string line = fmt::format("EventsTracker: EventLogged({}):{}", service, eventName);
    // Events without parameters may also appear as a toast; those with parameters go only to the
    // log.
    if (parameters.empty()) Print(Engine::LogLevel::Info, line);
    else Print(Engine::LogLevel::Info, fmt::format("{} with properties:[{}]", line, Engine::ToSingleString(parameters)), false);
}
}
