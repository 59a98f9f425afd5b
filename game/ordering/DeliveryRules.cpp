/*
 * Plain arithmetic on a DeliverySystemConfig, with no state and no access to the game.
 * DeliverySeconds and SpeedUpPrice take the numbers as they are, so a configuration from outside
 * should pass through WithinLimits first.
 */
#include "game/ordering/DeliveryRules.h"
#include <algorithm>
#include <cmath>
#include <spdlog/fmt/fmt.h>

namespace Marrowby
{
namespace
{
constexpr int kCrowdedQueue = 2; // lines; from here on, each makes the next one slower
constexpr int kMostSpeedUpEnergy = 10'000;
constexpr float kLargestDeliveryFactor = 100;
}

int DeliverySeconds(const DeliverySystemConfig& config, int boxes, int pending)
{
    float seconds = config.baseTime * std::pow(config.growthFactor, float(boxes - 1));
    // With the default values three boxes take 55 * 1.2509² = 86.06, rounded up to 87 seconds.
    // Behind one line that stays the same; behind two it is multiplied by 0.35 * 2 + 1 = 1.7 and
    // becomes 147.
    if (pending >= kCrowdedQueue) seconds *= config.queuePositionTime * float(pending) + 1;
    // fmin ignores a NaN, so a broken result becomes the maximum time.
    return int(std::ceil(std::fmin(seconds, float(config.maxTime))));
}

int SpeedUpPrice(const DeliverySystemConfig& config, int seconds)
{
    // The flat price is returned before the cap is looked at, so the cap doesn't limit it.
    if (config.energyPerMinute == 0) return config.energyPerOrder;
    // At 2 energy a minute, 87 seconds cost 4. Exactly 60 seconds already count as two minutes,
    // and 0 seconds still cost one.
    const int price = config.energyPerMinute * (seconds / 60 + 1);
    return config.energyCostCap == 0 ? price : std::min(price, config.energyCostCap);
}

DeliverySystemConfig WithinLimits(DeliverySystemConfig config)
{
    using Config = DeliverySystemConfig;
    const auto limit = [&]<class T>(T Config::*field, std::type_identity_t<T> lowest, std::type_identity_t<T> highest) {
        // clamp would let a NaN through, so such a field falls back to its default. The
        // type_identity_t parameters let T follow from the field alone, so that a plain 0 also
        // fits the float fields.
        config.*field = std::isnan(config.*field) ? Config().*field : std::clamp(config.*field, lowest, highest); };
    limit(&Config::energyPerMinute, 0, kMostSpeedUpEnergy);
    limit(&Config::energyPerOrder, 0, kMostSpeedUpEnergy);
    limit(&Config::energyCostCap, 0, kMostSpeedUpEnergy);
    limit(&Config::maxOrderQuantity, 1, kMostBoxesInALine);
    limit(&Config::maxTime, 0, kLongestDelivery);
    limit(&Config::baseTime, 0, kLongestDelivery);
    limit(&Config::instantDeliveriesMultiplier, 0, 1);
    limit(&Config::growthFactor, 0, kLargestDeliveryFactor);
    limit(&Config::queuePositionTime, 0, kLargestDeliveryFactor);
    return config;
}

std::string MinutesAndSeconds(int seconds) { return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60); }
}
