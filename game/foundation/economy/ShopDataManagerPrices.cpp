#include "game/foundation/economy/ShopDataManager.h"

namespace Marrowby
{
ProductPricingExpType ShopDataManager::PricingExperience() const
{
    // A remote value that nobody knows must not take away all prices.
    const bool byLevel = productPriceSystemABTestValues && productPriceSystemABTestValues->experienceType == ProductPricingExpType::productUpgrade;
    return byLevel ? ProductPricingExpType::productUpgrade : ProductPricingExpType::slider;
}
}
