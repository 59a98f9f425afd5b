#pragma once
#include "engine/objects/Component.h"
#include "game/economy/remote/JsonABTestRecords.h"

namespace Marrowby
{
class Box;

/// Whether the store may have more than one till, and what that costs. Until the tests are initialised it may not; what they say then
/// holds until the game is restarted.
///
/// Once the progress is loaded, it either makes the first till movable or takes back a second one that was bought earlier.
class NewCashCounterExperience : public Engine::Component
{
public:
    bool IsSecondCashCounterExperience() const;

    int GetCashCounterCustomerQueueLimit() const; ///< customers in one line
    int GetAdditionalCustomerQueueLimit() const;  ///< customers that the store admits beyond its lines

    // The service that allows a second till, and the till itself
    int GetShopExpansionRequiredForSecondCashCounterLicense() const;
    int GetSecondCashCounterLicenseGemValue() const; ///< energy
    int GetMaxSecondCashCounterOrderLimit() const;
    float GetSecondCashCounterPurchaseCost() const;
    void ForgetSoldTill() const; ///< one that has been sold isn't refunded as well

    // The service that makes room for more customers, and its steps
    int GetShopExpansionRequiredForStoreCapacityLicense() const;
    int GetStoreCapacityLicenseGemValue() const; ///< energy, before the multiplier
    float GetStoreCapacityLicenseGemMultiplier() const;
    int GetCustomerUpgradeValue() const; ///< customers that a step adds

protected:
    void Start() override;

private:
    void ReadTest();
    void OnBoxSold(const Box& box);
    Engine::Routine ReleaseCashCounter();

    SecondCashCounterAbTest _test{}; // a copy: a fetch writes into the manager's record
    bool _initialized = false;
};

/// The scene's instance while the store may have a second till, else none.
const NewCashCounterExperience* SecondTillRules();
}
