/*
 * Lists the product licences by group and stage. The first stages precede the second and third;
 * Condiments and Frozen have only a first, and None stands for no licence.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
ENGINE_ENUM(LicenseType,
            None, Essentials_License_1, Fruits_License_1, Dairy_License_1, Condiments_License_1, Drinks_License_1, Snacks_License_1,
            Household_License_1, Vegetables_License_1, Frozen_License_1, Specialty_License_1, Deli_License_1, Essentials_License_2,
            Fruits_License_2, Dairy_License_2, Drinks_License_2, Snacks_License_2, Household_License_2, Vegetables_License_2,
            Specialty_License_2, Deli_License_2, Essentials_License_3, Fruits_License_3, Snacks_License_3);
}
