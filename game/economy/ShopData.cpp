/*
 * Picks the licence list of the economy in force, asking ShopDataManager anew on each call.
 */
#include "game/economy/ShopData.h"
#include "game/economy/ShopDataManager.h"

namespace Marrowby
{
const std::vector<ProductLicense>& ShopData::Licenses() const
{
    return ShopDataManager::Get().economyExperience == EconomyExperience::Experience_v1130 ? licenses : oldLicenses;
}

// Casting const away is allowed here because this overload runs on a non-const object.
std::vector<ProductLicense>& ShopData::Licenses() { return const_cast<std::vector<ProductLicense>&>(std::as_const(*this).Licenses()); }
}
