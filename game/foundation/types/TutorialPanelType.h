#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What a card explains once it is available. "EMS" is the staff at the store's computer.
ENGINE_ENUM(TutorialPanelType,
            RackCustomization, CheckoutCounterUpgrades, StorageUnlocked, TipJarUnlocked, CashierUnlocked, ShelverUnlocked,
            StoreCustomizationUnlocked, EMS, EMSIntro, StorageShelverUnlocked, EMSIntro_Slider, Cleaning, CleaningSimple,
            CleanerUnlocked);
}
