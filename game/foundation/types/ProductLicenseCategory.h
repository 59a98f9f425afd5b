/*
 * Groups licences without their stages. The order differs from LicenseType's, so never convert by
 * number.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
ENGINE_ENUM(ProductLicenseCategory,
            Fruits_License, Essentials_License, Dairy_License, Condiments_License, Drinks_License, Snacks_License,
            Household_License, Vegetables_License, Frozen_License, Specialty_License, Deli_License);
}
