#pragma once
#include "engine/core/Fields.h"
#include <string>

namespace Marrowby
{
/// How long deliveries take, and what it costs to hurry them.
struct DeliverySystemConfig
{
    std::string testName, testVariant;
    int32_t energyPerMinute = 2; ///< for each minute begun; 0: `energyPerOrder` applies
    int32_t energyPerOrder = 0;
    int32_t maxTime = 900;         ///< seconds
    int32_t maxOrderQuantity = 10; ///< boxes in a line
    int32_t energyCostCap = 0;     ///< 0: none
    bool skipAnyDelivery = false;  ///< otherwise only the line that is counting down can be hurried
    int32_t instantDeliveriesCount = 5; ///< a new player's lines that arrive sooner
    float instantDeliveriesMultiplier = 0.5f;
    float growthFactor = 1.2509f;    ///< of the time, for each additional box
    float queuePositionTime = 0.35f; ///< for each waiting line
    float baseTime = 55;             ///< seconds, for one box
    ENGINE_FIELDS(testName, testVariant, energyPerMinute, energyPerOrder, maxTime, maxOrderQuantity, energyCostCap, skipAnyDelivery,
                  instantDeliveriesCount, instantDeliveriesMultiplier, growthFactor, queuePositionTime, baseTime)
};
}
