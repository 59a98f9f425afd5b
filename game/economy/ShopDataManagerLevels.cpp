/*
 * Answers questions about the shop's level table: XP bounds, the level reached with the player's
 * XP, and what a given level unlocks. Levels count from 1 while the table counts from 0, hence the
 * level - 1 where the two meet. The player's level and XP come from Prefs, and StoreLevelBar
 * writes the derived bar values back there. The unlock queries just compare levels and change
 * nothing.
 */
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/TableEntry.h"

namespace Marrowby
{
namespace
{
const Level& LastAt(const std::vector<Level>& levels, int position)
{
    // With 5 levels, position 7 becomes 4, so a player beyond the last level gets the last one's
    // bounds. The lower end isn't clamped: a negative position, or the -1 that an empty table
    // yields, goes on to EntryOf.
    return EntryOf(levels, std::min(position, int(levels.size()) - 1), "level");
}
}

int ShopDataManager::GetShopLevelWiseMinXp(int position) const { return int(LastAt(mainShopDataSo.shop.levels, position).xps.x); }
int ShopDataManager::GetShopLevelWiseMaxXp(int position) const { return int(LastAt(mainShopDataSo.shop.levels, position).xps.y); }

XpRange ShopDataManager::GetShopLevelWiseXp(int level) const
{
    // Takes a level counted from 1 and, unlike the two methods above, doesn't fall back to the
    // last entry when the level is too high.
    const Level& entry = EntryOf(mainShopDataSo.shop.levels, level - 1, "level");
    return {int(entry.xps.x), int(entry.xps.y)};
}

int ShopDataManager::GetShopMaxLevel() const { return int(mainShopDataSo.shop.levels.size()); }

void ShopDataManager::StoreLevelBar() const
{
    const int level = Prefs::UserLevel();
    const LevelReached present{level, {GetShopLevelWiseMinXp(level - 1), GetShopLevelWiseMaxXp(level - 1)}};
    Prefs::SetLevelBarNormalizeValue(present.Share(Prefs::UserXp()));
    // One string holds the level, then the lower and the upper bound, such as 3,200,450.
    Prefs::SetLevelBounds(fmt::format("{},{},{}", level, present.xp.min, present.xp.max));
}

LevelReached ShopDataManager::UpdateShopLevelAndXp() const
{
    const LevelReached reached = ReachedBy(Prefs::UserXp(), mainShopDataSo.shop.levels);
    // The stored level is compared for the log alone. The level reached is returned to the caller,
    // not written to Prefs here.
    if (reached.level == Prefs::UserLevel())
        Engine::Log::Info("LevelBarUpdate UpdateShopLevelAndXp UserXP: {}, UserLevel: {}", Prefs::UserXp(), reached.level);
    return reached;
}

// What a level unlocks

std::vector<ProductLicense> ShopDataManager::GetLicensePurchased(int level) const
{
    std::vector<ProductLicense> licences;
    // The level must match exactly, and a licence is listed whether or not it has been purchased.
    for (const ProductLicense& licence : mainShopDataSo.shop.Licenses()) if (licence.level == level) licences.push_back(licence);
    return licences;
}

std::optional<std::string> ShopDataManager::GetShopExpansionPurchased(int level) const
{
    const std::vector<License>& steps = mainShopDataSo.shop.expansions;
    const auto isOffered = [&](int index)
    {
        // Steps before kSecondTillStep are offered without a condition. That step itself needs
        // mayHaveSecondTill, and later ones need either that or the purchase of that step.
        return index < kSecondTillStep || mayHaveSecondTill || (index > kSecondTillStep && IsShopExpansionPurchased(kSecondTillStep));
    };
    for (int i = 0; i < int(steps.size()); ++i)
    {
        if (steps[size_t(i)].level == level && isOffered(i)) return mainShopDataSo.shop.shopexpansionUnlockLevelUpIcon;
    }
    return std::nullopt;
}

std::optional<std::string> ShopDataManager::GetStorageExpansionPurchased(int level) const
{
    if (std::ranges::find(mainShopDataSo.shop.storage, level, &License::level) == mainShopDataSo.shop.storage.end()) return std::nullopt;
    return mainShopDataSo.shop.storageexpansionUnlockLevelUpIcon;
}

std::optional<ShopDataManager::CounterUpgrade> ShopDataManager::GetCashCounterUpgradePurchased(int level) const
{
    const std::vector<License>& steps = mainShopDataSo.shop.cashCounter;
    const auto step = std::ranges::find(steps, level, &License::level);
    if (step == steps.end()) return std::nullopt;
    // If several steps share the level, the first one's position goes with the icon.
    return CounterUpgrade{mainShopDataSo.shop.cashCountertUpgradeLevelUpIcon, int(step - steps.begin())};
}

std::vector<Service> ShopDataManager::GetServicesPurchased(int level) const
{
    std::vector<Service> services;
    for (const Service& service : mainShopDataSo.shop.services)
        if (service.level == level && !service.purchased && service.service != ServicesType::Trolley) services.push_back(service);
    return services;
}
}
