#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// How shelf prices come about: the player sets them freely, or they follow the level of the product.
ENGINE_ENUM(ProductPricingExpType, slider, productUpgrade);

struct ProductPriceSystemAbTest
{
    ProductPricingExpType experienceType = ProductPricingExpType::slider;
    int gemsLevel1 = 0, gemsLevel2 = 0, gemsLevel3 = 0, gemsLevel4 = 0; ///< energy for the upgrade of a product of that level
    bool rewardedEnabled = false;
    int rewardedLimitSession = 0, rewardedCooldown = 0;
};
}
