#pragma once
#include "engine/core/Enum.h"
#include "game/foundation/types/ShopCustomizationSO.h"

namespace Marrowby
{
/// `PreviousLock`: the level is reached, but the previous step isn't bought.
ENGINE_ENUM(LicenseUnlockType, Locked, PreviousLock, Available, Purchased);

/// What the store's computer asks for a licence, an expansion or a service, or why it can't be had yet.
struct PurchaseOffer
{
    LicenseUnlockType state = LicenseUnlockType::Available;
    PurchaseType currency = PurchaseType::Cash;
    float price = 0;
    std::string_view lockTerm = {}; ///< the reason, while it is locked
    int lockValue = 0;              ///< replaces {VALUE} in it
    int stage = 0;                  ///< how often it was bought, where that is possible more than once

    bool IsAvailable() const { return state == LicenseUnlockType::Available; }
    bool IsLocked() const { return state == LicenseUnlockType::Locked || state == LicenseUnlockType::PreviousLock; }
    /// Locks only what could be bought otherwise, so the first reason counts.
    void LockUnless(bool condition, std::string_view term, int value = 0, LicenseUnlockType as = LicenseUnlockType::Locked)
    {
        if (condition || !IsAvailable()) return;
        state = as;
        lockTerm = term;
        lockValue = value;
    }
    bool operator==(const PurchaseOffer&) const = default;
};

/// Owned, locked by the store's level, or available.
PurchaseOffer OfferFromLevel(int level, bool purchased, PurchaseType currency, float price);
}
