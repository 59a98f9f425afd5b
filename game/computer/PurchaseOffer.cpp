#include "game/computer/PurchaseOffer.h"
#include "game/foundation/prefs/PlayerPrefs.h"

namespace Marrowby
{
PurchaseOffer OfferFromLevel(int level, bool purchased, PurchaseType currency, float price)
{
    constexpr float kHighestPrice = 1e9f; // prices may come from the network, and energy is paid as an int
    PurchaseOffer offer{.state = purchased ? LicenseUnlockType::Purchased : LicenseUnlockType::Available,
                        .currency = currency,
                        .price = std::clamp(price, 0.0f, kHighestPrice)};
    offer.LockUnless(Prefs::UserLevel() >= level, "ShopLvl", level);
    return offer;
}
}
