#pragma once
#include "engine/core/Enum.h"
#include "game/foundation/types/ShopCustomizationSO.h"

namespace Marrowby
{
/// `PreviousLock`: the level is reached, but the step before it isn't bought.
ENGINE_ENUM(LicenseUnlockType, Locked, PreviousLock, Available, Purchased);

/// What the store's computer asks for a licence, an expansion or a service, or why it can't be had yet.
struct PurchaseOffer
{
    LicenseUnlockType state = LicenseUnlockType::Available;
    PurchaseType currency = PurchaseType::Cash;
    float price = 0;
    std::string_view lockTerm = {}; ///< the reason, while it is locked
    int lockValue = 0;              ///< stands for {VALUE} in it
    int stage = 0;                  ///< of what is bought several times: how often it was

    bool IsAvailable() const { return state == LicenseUnlockType::Available; }
    bool IsLocked() const { return state == LicenseUnlockType::Locked || state == LicenseUnlockType::PreviousLock; }
    /// Only what could be bought gets locked, so the first reason counts.
    void LockUnless(bool condition, std::string_view term, int value = 0, LicenseUnlockType as = LicenseUnlockType::Locked)
    {
        if (condition || !IsAvailable()) return;
        state = as;
        lockTerm = term;
        lockValue = value;
    }
    bool operator==(const PurchaseOffer&) const = default;
};

/// Owned, locked by the store's level or to be had.
PurchaseOffer OfferFromLevel(int level, bool purchased, PurchaseType currency, float price);
}
