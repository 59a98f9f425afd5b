#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What toasts and the assistant say. A value's name is its term in content/texts.
ENGINE_ENUM(LocalizationType,
            None,
            // Balances
            NotEnoughCash, NotEnoughEnergy,
            // The store's gate
            OpenStore, CloseStore, ShopUncleand, UseLaptop,
            // Furniture for sale
            SellFurniture, SellCashCounter, SellSelfCheckout, SellDecor,
            // The assistant about the day
            Onboarding30, Onboarding31, Onboarding34, ShopeUncleand2);
}
