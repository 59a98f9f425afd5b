/*
 * Sorts the device into one of three tiers when the manager awakes, saves the tier in the
 * preferences and applies its shadows, resolution scale and frame rate from one table. A forced
 * tier skips the detection. Separately, a component listens for the device's low-memory signal and
 * passes it to analytics with a running count.
 */
#include "game/play/DevicePerformanceManager.h"
#include "engine/services/Services.h"
#include "engine/visual/Screen.h"
#include "engine/visual/Sky.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/ads/EventsTracker.h"

namespace Marrowby
{
namespace
{
struct TierRule { const char* name; bool hasShadows; float resolutionScale; int frameRate; };
// The tier's number is the index, so the rows must stay in the order of the enum, and a new tier
// needs a row here.
constexpr TierRule kTierRules[] = { // by tier
    {.name = "LOW", .hasShadows = false, .resolutionScale = 0.75f, .frameRate = 30},
    {.name = "MID", .hasShadows = false, .resolutionScale = 1, .frameRate = 60},
    {.name = "HIGH", .hasShadows = true, .resolutionScale = 1, .frameRate = 60}};
}

DeviceTier DevicePerformanceManager::DetectDeviceTier(const Engine::Device& device)
{
    // One weak figure is enough for Low: 8192 MB with 6 cores ends here, while 4096 MB with 8
    // cores and 1024 MB of graphics memory goes on and becomes Mid.
    if (device.memoryMegabytes <= 2048 || device.graphicsMegabytes <= 512 || device.cores < 8) return DeviceTier::Low;
    return device.memoryMegabytes <= 4096 ? DeviceTier::Mid : DeviceTier::High;
}

bool DevicePerformanceManager::AllowsShadows(DeviceTier tier) { return kTierRules[size_t(tier)].hasShadows; }

void DevicePerformanceManager::ApplySettings(DeviceTier tier)
{
    const TierRule& rule = kTierRules[size_t(tier)];
    // Without a live sun only the shadows are skipped; the screen settings still apply.
    if (Engine::Sun* sun = Engine::Sun::Live()) sun->shadows = rule.hasShadows;
    Engine::Screen::SetResolutionScale(rule.resolutionScale);
    Engine::Screen::SetFrameRate(rule.frameRate);
    Engine::Log::Info("Applied {} settings.", rule.name);
}

void DevicePerformanceManager::OnAwake()
{
    const DeviceTier tier = _forcedTier.value_or(DetectDeviceTier(Engine::Services::ThisDevice()));
    Prefs::SetDeviceTier(tier);
    ApplySettings(tier);
}

void MemoryAlert::Start() { Engine::Services::ThisDevice().onLowMemory.Add(this, &MemoryAlert::OnLowMemory); }

void MemoryAlert::OnLowMemory()
{
    EventsTracker& events = EventsTracker::Get();
    // The count is raised before it is sent, so the first alert reports 1.
    events.TrackEvent("dev_logs_memAlert",
                      {{"alretCount", ++_sessionLowAlertCount}, {"playtime", events.totalPlayTime}, {"memory", Monetization::RamSize()},
                       {"deviceName", Engine::Services::ThisDevice().name}},
                      SDKType::GameAnalytics, true);
}
}
