#pragma once
#include "engine/storage/Json.h"
#include <memory>

namespace Marrowby
{
/// A set of bits, one for each kind of smart configuration.
ENGINE_ENUM(SmartConfigKeys,
            None, AdDisplayInterval = 1, BannerAd = 2, InterstitialAd = 4, AppOpen = 8, RewardedAd = 16, VIP = 32,
            LevelProgressionData = 64, KeyTasks = 128, DeliverySystem = 256, StartingCurrencies = 512, DailyTasks = 1024);
constexpr SmartConfigKeys kAllSmartConfigKeys{2047};

/// Begins the log lines of smart configurations.
constexpr std::string_view kSmartConfigTag = "[SmartConfig]";

/// Rules of one feature that are tuned from outside.
class SmartConfig
{
public:
    virtual ~SmartConfig() = default;
    /// Hands the values to the feature; false when they make no sense, and then nothing has changed.
    virtual bool InitializeSettings() = 0;
    virtual std::string LogSettings() const { return fmt::format("key:{}", _key); }
    SmartConfigKeys Key() const { return _key; }
    void SetKey(SmartConfigKeys key) { _key = key; }

protected:
    SmartConfigKeys _key = SmartConfigKeys::None;
};

/// The member of the service's answer that holds it; empty for what is no single key.
std::string_view JsonMemberOf(SmartConfigKeys key);
/// Changes nothing in the game. What the JSON doesn't name has its default, and bad rows of a table are left out. Throws a JsonError
/// when it can't be read; none for what is no single key.
std::unique_ptr<SmartConfig> ReadSmartConfig(SmartConfigKeys key, const Engine::Json& json);
}
