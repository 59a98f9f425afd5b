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

/// The remotely tuned rules of one feature.
class SmartConfig
{
public:
    virtual ~SmartConfig() = default;
    /// Hands the values to the feature; false, with nothing changed, if they make no sense.
    virtual bool InitializeSettings() = 0;
    virtual std::string LogSettings() const { return fmt::format("key:{}", _key); }
    SmartConfigKeys Key() const { return _key; }
    void SetKey(SmartConfigKeys key) { _key = key; }

protected:
    SmartConfigKeys _key = SmartConfigKeys::None;
};

struct SmartConfigKind
{
    SmartConfigKeys key;     ///< a single one
    std::string_view member; ///< the part of the service's answer that holds it
    /// Throws a JsonError if it is authored and anything is wrong, or if it isn't a record at all.
    std::unique_ptr<SmartConfig> (*read)(const Engine::Json&, std::string_view source, Engine::Origin origin);
};
}
