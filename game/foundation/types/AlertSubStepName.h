#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The presses within a step of the guided tutorial; a hand points at each.
ENGINE_ENUM(AlertSubStepName,
            None, ProductLvlUpgradeBtn, ProductLvlCloseBtn, ShopBtn, SelectProduct, CartBuyBtn, ShopCloseBtn, SpeedUpDeliveryBtn, Menu1,
            Menu2, Menu3, Menu4, Menu5, Menu6, Menu7, Menu8, Menu9, Market_Tab1, Market_Tab2, Tab3, Select, Close, SelectLicense,
            Select_Furniture1, SelectExpansion, SelectLicenseCategory_Essentials, SelectLicenseCategory_Dairy, Expansion_Tab1,
            Expansion_Tab2, MainMenu, EmployeeHire, EmployeeUpgrade, PriceChangeSlider, SelectLicense_2, Select_Furniture2, QuestBtn);
}
