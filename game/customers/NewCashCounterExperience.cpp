/*
 * Turns the fetched A/B test for a second till into the rules and prices of this component. Each
 * getter reads the test anew and nothing is stored here, so an answer can change once a test has
 * been fetched. SecondTillRules is the way in for callers who want the rules only while they
 * apply.
 */
#include "game/customers/NewCashCounterExperience.h"
#include "engine/objects/World.h"
#include "game/remote_config/JsonABTestManager.h"

namespace Marrowby
{
namespace
{
// Never gives null: without a fetched test the getters read a default one. That one is static
// because a reference to it is returned.
const SecondCashCounterAbTest& TillsTest()
{
    static const SecondCashCounterAbTest kNone{};
    const auto* test = JsonABTestManager::Get().GetFetchedTest<SecondCashCounterAbTest>();
    return test ? *test : kNone;
}

// A multiplier that is zero or negative counts as not set.
float FactorOr1(float multiplier) { return multiplier > 0 ? multiplier : 1; }
}

bool NewCashCounterExperience::IsSecondCashCounterExperience() const
{
    return TillsTest().experienceType == SecondCashCounterExpType::secondCashCounter;
}

int NewCashCounterExperience::GetShopExpansionRequiredForSecondCashCounterLicense() const { return TillsTest().counterExpansionReq; }
int NewCashCounterExperience::GetSecondCashCounterLicenseGemValue() const { return TillsTest().counterLicenseCost; }
int NewCashCounterExperience::GetMaxSecondCashCounterOrderLimit() const { return TillsTest().counterAmount; }
float NewCashCounterExperience::GetSecondCashCounterPurchaseCost() const
{
    // A cost of 500 with a multiplier of 1.5 gives 750; with a multiplier of 0 it stays 500
    // instead of becoming free.
    return float(TillsTest().counterCost) * FactorOr1(TillsTest().counterCostMultiplier);
}

int NewCashCounterExperience::GetShopExpansionRequiredForStoreCapacityLicense() const { return TillsTest().capacityExpansionReq; }
int NewCashCounterExperience::GetStoreCapacityLicenseGemValue() const { return TillsTest().upgradeLicenseCost; }
float NewCashCounterExperience::GetStoreCapacityLicenseGemMultiplier() const { return FactorOr1(TillsTest().upgradeCostMultiplier); }
// At least one, so that a step never adds nobody.
int NewCashCounterExperience::GetCustomerUpgradeValue() const { return std::max(TillsTest().capacityUpgradeCount, 1); }

const NewCashCounterExperience* SecondTillRules()
{
    const auto* tills = Engine::World::Current().Find<NewCashCounterExperience>();
    return tills && tills->IsSecondCashCounterExperience() ? tills : nullptr;
}
}
