#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The features that remote JSON tunes. The names are part of preference keys.
ENGINE_ENUM(JsonABTestType,
            EmployeeManagementNew, ProductPriceSystem, LocationBasedRVs, CartDiscountVoucher, NPS, MSP, CleaningGameplay, KeyTasks,
            DailyTasks, TipJar, SecondCashCounter = 12, OnlineDelivery, FreeGoods, RollingOffers = 16, CheckoutGuide);
}
