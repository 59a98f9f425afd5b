#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// A store that may have more than one till, and what that costs. Until the tests are initialised it may not.
class NewCashCounterExperience : public Engine::Component
{
public:
    bool IsSecondCashCounterExperience() const;

    // The service of a second till, and the till itself
    int GetShopExpansionRequiredForSecondCashCounterLicense() const;
    int GetSecondCashCounterLicenseGemValue() const; ///< energy
    int GetMaxSecondCashCounterOrderLimit() const;
    float GetSecondCashCounterPurchaseCost() const;

    // The service of room for more customers, and its steps
    int GetShopExpansionRequiredForStoreCapacityLicense() const;
    int GetStoreCapacityLicenseGemValue() const; ///< energy, before the multiplier
    float GetStoreCapacityLicenseGemMultiplier() const;
    int GetCustomerUpgradeValue() const; ///< customers that a step adds
};

/// The scene's, while the store may have a second till; else none.
const NewCashCounterExperience* SecondTillRules();
}
