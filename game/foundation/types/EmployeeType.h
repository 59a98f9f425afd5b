/*
 * Lists the jobs of the staff; GraphNameOf names the type, whatever the value.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
ENGINE_ENUM(EmployeeType, Cashier, ShopShelver, StorageShelver, Cleaner, ShopAssistant);
constexpr std::string_view GraphNameOf(EmployeeType) { return "Marrowby.AI.EMS.EmployeeType"; }
}
