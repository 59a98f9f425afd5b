#pragma once
#include "game/foundation/Prefs.h"

/// Orders and deliveries.
namespace Marrowby::Prefs
{
PREF_AS("ORDERED_DATA_KEY", std::string, OrderData, "")
std::string OrderTime(); ///< of the last save: "2026-03-01 12:30:05"; now if there is none
void SetOrderTime(const std::string& value);
PREF(int, InstantDeliveriesCount, 0)
PREF(int, DiscountVoucherStatus, 0)
PREF(int, DiscountVoucherTimer, 0)
PREF_AS("ADResetTime", std::string, ProductADResetTime, "") ///< as Engine::UtcText writes it
PREF_AS("UsesRemaining", int, ProductUpgradeADCount, 0)
OPTIONAL_PREF(CourierServiceData)
PREF(int, TotalDeliveryBoyInADay, 0)
PREF(bool, HasOnlineDeliveryTutorialPlayed, false)
PREF(bool, OnlineDeliveryServicePurchased, false)
PREF(float, OnlineDeliveryReward, 0)
PREF(float, CalculatedDeliveryReward, 0)
}
