/*
 * Applies the test that decides whether the store may have a second till. ReadTest copies the
 * record and passes its line limit to the counters. ReleaseCashCounter waits for that and for the
 * first loading of the orders, then either makes the default till movable or withdraws and refunds
 * a second one. The getters turn the record into usable numbers, with defaults where zero or less
 * would make no sense. The amount paid for second tills is kept in Prefs, so it outlasts a session
 * and has to be corrected when one is sold.
 */
#include "game/customers/counters/NewCashCounterExperience.h"
#include "engine/objects/World.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/ordering/OrderSystem.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/FixtureBoxes.h"

namespace Marrowby
{
namespace
{
constexpr int kLineLimit = 4, kAdditionalCustomers = 2; // unless the test says otherwise

// A multiplier that is missing or not positive leaves the price as it is.
float FactorOr1(float multiplier) { return multiplier > 0 ? multiplier : 1; }

/// Whether placed or still in its box. One on order is dropped by the order system, but also refunded here.
void WithdrawSecondTills()
{
    constexpr CashCounterType kSecondTill = CashCounterType::Moveable;
    BoxDataManager& boxes = BoxDataManager::Get();
    // Walks over a copy, since RemoveBox changes the list. The copied Ref also keeps the box
    // within reach for the Destroy that follows.
    for (const Engine::Ref<Box>& box : std::vector(boxes.boxesWeHave()))
    {
        const auto* packed = dynamic_cast<CashCounterBox*>(box.Get());
        if (!packed || packed->cashCounterType != kSecondTill) continue;
        boxes.RemoveBox(box.Get());
        box->Owner()->Destroy();
    }
    for (CashCounterBase* till : ShopAssetManager::Get().GetAllCashCounters(kSecondTill))
    {
        // The data is found by the till's transform, so it has to go before the transform is
        // destroyed.
        ShopAssetManager::Get().DeleteCashCounterData(till->MainTransform());
        CashCounterManager::Get().RemoveCashCounter(till);
        // Immediate, so that the till no longer stands in the way when the ground is scanned on
        // the next line.
        till->MainTransform()->DestroyImmediate();
        Engine::WalkingGround::Current()->Rescan();
    }
    const float paid = Prefs::SecondCashCounterCost();
    if (paid <= 0) return;
    Purse::AddCash(paid, CashSourceType::FurnitureSold, false, false);
    // Without this the same amount would be paid out again at the next start.
    Prefs::SetSecondCashCounterCost(0);
}
}

void NewCashCounterExperience::Start()
{
    JsonABTestManager::Get().onDefaultJsonInitialized.Add(this, &NewCashCounterExperience::ReadTest);
    TrashBin::onSold.Add(this, &NewCashCounterExperience::OnBoxSold);
    StartRoutine(ReleaseCashCounter());
}

// Takes one till's price off what a withdrawal would refund. With 900 recorded and a price of 500,
// 400 remain; with 300 recorded the result is 0, not -200.
void NewCashCounterExperience::ForgetSoldTill() const
{
    if (IsSecondCashCounterExperience())
        Prefs::SetSecondCashCounterCost(std::max(Prefs::SecondCashCounterCost() - GetSecondCashCounterPurchaseCost(), 0.0f));
}

void NewCashCounterExperience::OnBoxSold(const Box& box)
{
    const auto* till = dynamic_cast<const CashCounterBox*>(&box);
    if (till && till->cashCounterType == CashCounterType::Moveable) ForgetSoldTill();
}

void NewCashCounterExperience::ReadTest()
{
    _test = *JsonABTestManager::Get().GetFetchedTest<SecondCashCounterAbTest>();
    // Set after the copy, because ReleaseCashCounter acts on _test as soon as it sees this flag.
    _initialized = true;
    ShopDataManager::Get().mayHaveSecondTill = IsSecondCashCounterExperience();
    for (CashCounterBase* counter : CashCounterManager::Get().CashCounters())
        counter->Queue().UpdateMaxCustomerCapacity(GetCashCounterCustomerQueueLimit());
}

Engine::Routine NewCashCounterExperience::ReleaseCashCounter()
{
    // The orders load when the splash has ended, even after a cloud copy has reloaded the scene.
    co_await Engine::Until([this] { return _initialized && OrderSystem::Get().firstLoaded; });
    if (IsSecondCashCounterExperience()) CashCounterManager::Get().ActivatreDefaultCashCounterToPickable();
    else WithdrawSecondTills();
}

bool NewCashCounterExperience::IsSecondCashCounterExperience() const
{
    return _test.experienceType == SecondCashCounterExpType::secondCashCounter;
}

int NewCashCounterExperience::GetCashCounterCustomerQueueLimit() const
{
    return _test.lineLimit > 0 ? _test.lineLimit : kLineLimit;
}

int NewCashCounterExperience::GetAdditionalCustomerQueueLimit() const
{
    const int additional = _test.additionalCustomer > 0 ? _test.additionalCustomer : kAdditionalCustomers;
    // With 2 additional customers, 3 upgrades bought and 2 customers a step, the store admits 2 +
    // 3 * 2 = 8 beyond its lines.
    return additional + ShopDataManager::Get().GetTotalCashCounterUpgradePurchased() * GetCustomerUpgradeValue();
}

int NewCashCounterExperience::GetShopExpansionRequiredForSecondCashCounterLicense() const { return _test.counterExpansionReq; }
int NewCashCounterExperience::GetSecondCashCounterLicenseGemValue() const { return _test.counterLicenseCost; }
int NewCashCounterExperience::GetMaxSecondCashCounterOrderLimit() const { return _test.counterAmount; }
float NewCashCounterExperience::GetSecondCashCounterPurchaseCost() const
{
    // A cost of 400 with a multiplier of 1.5 gives 600; with a multiplier of 0 it stays 400.
    return float(_test.counterCost) * FactorOr1(_test.counterCostMultiplier);
}

int NewCashCounterExperience::GetShopExpansionRequiredForStoreCapacityLicense() const { return _test.capacityExpansionReq; }
int NewCashCounterExperience::GetStoreCapacityLicenseGemValue() const { return _test.upgradeLicenseCost; }
float NewCashCounterExperience::GetStoreCapacityLicenseGemMultiplier() const { return FactorOr1(_test.upgradeCostMultiplier); }
// At least 1, so that an upgrade that was bought always makes room for somebody.
int NewCashCounterExperience::GetCustomerUpgradeValue() const { return std::max(_test.capacityUpgradeCount, 1); }

const NewCashCounterExperience* SecondTillRules()
{
    const auto* tills = Engine::World::Current().Find<NewCashCounterExperience>();
    return tills && tills->IsSecondCashCounterExperience() ? tills : nullptr;
}
}
