#pragma once
#include "game/customers/AIManager.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "tests/customers/Shoppers.h"

namespace Marrowby
{
/// A store whose first customers have come and gone, and what a player does to its racks.
class AislesTest : public ShoppersTest
{
protected:
    using State = CustomerStateType;

    AislesTest() { Prefs::SetConstantPickedCount(3); }

    static ProductRack& Vegetables() { return *RackOf(RackType::VegetableRack); }
    static ProductRack& Pantry() { return *RackOf(RackType::DryRack); }
    static CashCounterBase& Till() { return *CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed); }
    static void Stock(ProductRack& rack, size_t shelf, ItemType type, int units) { rack.GetShelves()[shelf]->SetData(units, type, 0, 0); }
    static int Today(DayBasedStatsType type) { return Prefs::GetDayBaseStatsInt(type); }

    static ProductRack& PutRack(RackType type, const glm::vec3& place, float yaw, VariationType variation = VariationType::Single)
    {
        Rack& rack = *Layout().CreateRack(type, variation, DesignType::Default);
        SetDown(rack, place, yaw);
        rack.AddData();
        return dynamic_cast<ProductRack&>(rack);
    }
    static void SetDown(Rack& rack, const glm::vec3& place, float yaw)
    {
        rack.MainTransform()->SetPose(place, Engine::FromEuler({0, yaw, 0}));
        if (rack.IsHeld()) rack.PlaceAsset();
        AIManager::Get().ScanPath();
    }
    static void Sell(Rack& rack)
    {
        Layout().DeleteRackData(rack.MainTransform());
        rack.MainTransform()->Destroy();
    }

    /// Nobody holds a place in front of it, or counts as taking from it.
    static bool IsFree(ProductRack& rack)
    {
        bool firstWaits = false, secondWaits = false; // the second would, if a single point of either kind were taken
        const StandPoint first = rack.GetStandPoint(firstWaits), second = rack.GetStandPoint(secondWaits);
        rack.ReturnStandPoint(first);
        rack.ReturnStandPoint(second);
        return !firstWaits && !secondWaits && rack.customersOnRack == 0;
    }

    /// Somebody who has just come in and is on the way to the first rack.
    NormalCustomer& OneWhoWants(int units)
    {
        NormalCustomer& customer = LetOneIn();
        EXPECT_TRUE(Reaches(customer, State::Browsing));
        customer.ShoppingData().itemCountToBuy = units;
        return customer;
    }
};
}
