/*
 * Chooses between a product's old and new prices and licences by asking ShopDataManager at each
 * call, so results follow a change of experience at once.
 */
#include "game/economy/Item.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestRecords.h"

namespace Marrowby
{
namespace
{
bool IsNewEconomy() { return ShopDataManager::Get().economyExperience == EconomyExperience::Experience_v1130; }

/// New prices also need the test that decides how they are set.
bool HasNewPrices() { return IsNewEconomy() && ShopDataManager::Get().productPriceSystemABTestValues; }
}

float Item::UnitPrice() const { return HasNewPrices() ? unitPrice : oldUnitPrice; }
float Item::MarketPrice() const { return HasNewPrices() ? marketPrice : oldMarketPrice; }
uint8_t Item::License() const { return IsNewEconomy() ? license : oldLicense; }
// Writes the field that License reads at that moment; the other economy's licence stays as it was.
void Item::SetLicense(uint8_t index) { (IsNewEconomy() ? license : oldLicense) = index; }

int Item::ProductLevel() const
{
    const bool fiveLevels = ShopDataManager::Get().PricingExperience() == ProductPricingExpType::productUpgrade && !IsNewEconomy();
    if (!fiveLevels) return productLevel;
    // A stored 0 counts as 1, and a stored 7 gives 5.
    return productLevel == 0 ? 1 : std::min(productLevel, kTopProductLevel);
}

void ItemSO::ClearCurrentSeasonItemSalePriceData()
{
    // The smaller bound keeps a catalogue with fewer than six entries from being overrun.
    for (size_t i = 0; i < std::min(kSeasonItems, items.size()); ++i) items[i].salePrice = 0;
}
}
