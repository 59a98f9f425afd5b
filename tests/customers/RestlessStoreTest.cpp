/*
 * Runs a busy store for minutes while racks are sold, exchanged, emptied and set down at the
 * customers' feet. Watch advances the world frame by frame and compares the units on the racks and
 * in the baskets with the running total _unsold. Restocking corrects that total when the test
 * itself adds or removes goods, and Follow does so when a customer has paid. Follow also limits
 * how long a customer may remain in one state, which is how somebody who is stuck gets noticed.
 */
#include "engine/core/Random.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "tests/customers/Aisles.h"
#include <map>

using namespace Marrowby;
using namespace testing;

namespace
{
/// A full store whose owner can't leave anything alone. The test keeps count of all units, and checks that nobody gets stuck.
class RestlessStoreTest : public AislesTest, public WithParamInterface<int>
{
protected:
    /// Three rows along z on the free half of the floor, with two aisles that are open at the front.
    void BuildAisles()
    {
        // The racks stand at z 15, 16.2 and 17.4. The rows at x 3.2 and 5.6 enclose one aisle,
        // those at -4.9 and -2.5 the other.
        for (const float z : {13.2f, 14.4f, 15.6f})
        {
            PutRack(RackType::DryRack, {3.2f, 0, z + 1.8f}, 270);
            PutRack(RackType::DryRack, {5.6f, 0, z + 1.8f}, 90);
            PutRack(RackType::DryRack, {-4.9f, 0, z + 1.8f}, 270);
            PutRack(RackType::DryRack, {-2.5f, 0, z + 1.8f}, 90);
        }
        PutRack(RackType::Fridge, {9.9f, 0, 11}, 90);
        PutRack(RackType::Freezer, {7, 0, 11}, 0);
        Restocking(StockTheShelves);
    }
    static void CloseAisles()
    {
        // Two racks per aisle, each 0.6 in from a row, for example 3.8 and 5.0 between 3.2 and
        // 5.6. They stand at z 14.1, before the first racks at 15.
        for (const float x : {3.8f, 5.0f, -4.3f, -3.1f}) PutRack(RackType::DryRack, {x, 0, 14.1f}, 0);
    }

    void Meddle()
    {
        ProductRack& rack = *GetRandomElement(Layout().GetProductionRacks());
        // A rack in use is left alone this time. The test for an empty shop must come before the
        // next line, which picks one of the customers.
        if (rack.IsCustomerOnRack() || Customers().CustomersInShop().empty()) return;
        const glm::vec3 feet = GetRandomElement(Customers().CustomersInShop())->Owner()->Position();
        // The feet serve as a place only well inside the sales floor and more than 3 from the
        // till. Otherwise the rack returns to where it was, perhaps turned.
        const bool fits = Places::kFirstSalesFloor.Grown(-0.8f, -1.5f).Contains(feet) && glm::distance(feet, Places::kTill) > 3;
        switch (Engine::Random::Int(0, 8))
        {
        case 0: return Restocking([&] { Sell(rack); });
        // This is not wrapped in Restocking on purpose: the exchange must keep all units, or the
        // next Watch fails.
        case 1: Layout().ReplaceRack(rack, rack.GetRackType(), rack.GetVariationType(), rack.GetDesignType()); return;
        case 2: return Restocking([&] { for (const auto& shelf : rack.GetShelves()) shelf->ClearAllItems(); });
        default:
            rack.PickAsset();
            // Customers go on while the rack is in the air, and the count has to hold then too.
            Watch(Engine::Random::Float(0.1f, 1));
            SetDown(rack, fits ? feet : rack.MainTransform()->Position(), 90 * float(Engine::Random::Int(0, 4)));
        }
    }

    // Books the difference that the change makes, which is negative for a sale or a clearing. The
    // change must not let frames run: units that customers took meanwhile would be booked as gone
    // although they are still unsold.
    void Restocking(const std::function<void()>& change)
    {
        const int before = Layout().GetItemCountOnProductionRacks();
        change();
        _unsold += Layout().GetItemCountOnProductionRacks() - before;
    }

    void Watch(double seconds)
    {
        for (; seconds > 0 && !HasFailure(); seconds -= TestWorld::kFrame)
        {
            world.Frame();
            int carried = 0;
            // Follow has to see everybody before the comparison, because it takes the units of
            // those who have just paid off _unsold.
            for (const auto& customer : Customers().Customers()) carried += Follow(*customer);
            ASSERT_EQ(Layout().GetItemCountOnProductionRacks() + carried, _unsold);
        }
    }

    int sales = 0;

private:
    struct Seen { State state; double seconds; int units; };

    /// Returns the units that it carries.
    int Follow(const CustomerBase& customer)
    {
        Seen& seen = _seen[&customer];
        if (seen.state != customer.StateType())
        {
            // Leaving the checkout counts as the sale. The units are those of the frame before, as
            // the basket is expected to be empty now. With 10 on the racks and 3 in the basket,
            // _unsold falls from 13 to 10. This must happen before the next line resets the
            // record.
            if (seen.state == State::Checkout) _unsold -= seen.units, ++sales;
            seen = {.state = customer.StateType()};
        }
        seen.seconds += TestWorld::kFrame;
        const glm::vec3 at = customer.Owner()->Position();
        EXPECT_LT(seen.seconds, PatienceIn(seen.state)) << fmt::format("{} at {}, {}", seen.state, at.x, at.z);
        return seen.units = int(customer.ShoppingData().purchasedItems.size());
    }

    static double PatienceIn(State state)
    {
        if (state == State::Roaming) return 1e9;
        if (state == State::Shopping || state == State::Checkout || state == State::WaitingOnRack) return 40;
        const bool isOneWalk = state == State::EnteringShop || state == State::GoingToCashCounter || state == State::ExitingShop;
        // The longer limit also covers waiting for a missing product, which alone may take 90
        // seconds.
        return isOneWalk ? 60 : 130; // several who are walled in squeeze out one after the other
    }

    std::map<const CustomerBase*, Seen> _seen;
    int _unsold = 0;
};

TEST_P(RestlessStoreTest, NobodyGetsStuckAndNoUnitIsLostOrDoubled)
{
    Prefs::SetDayCount(3);
    BuildAisles();
    SetGate(true);
    FillTheStreet();
    LetCashiersServe();
    Watch(50);

    CloseAisles();
    Restocking([] {
        for (const ProductRack* rack : Layout().GetProductionRacks())
            for (const auto& shelf : rack->GetShelves()) if (Engine::Random::Int(0, 2) == 0) shelf->ClearAllItems();
    });
    ShopDataManager::Get().UpdateLevelsForActiveItems();
    for (int deed = 0; deed < 25; ++deed)
    {
        Watch(3);
        Meddle();
    }

    SetGate(false);
    // Stops as soon as the shop is empty. After a failure Watch returns at once, so the remaining
    // rounds cost nothing.
    for (int second = 0; second < 240 && Customers().HaveCustomersInShop(); ++second) Watch(1);
    EXPECT_FALSE(Customers().HaveCustomersInShop());
    // Without some sales the run would say little about the count.
    EXPECT_GE(sales, 3);
    EXPECT_EQ(Till().GoingToCashCounterCustomersCount() + Till().CustomersCount(), 0);
    for (ProductRack* rack : Layout().GetProductionRacks()) EXPECT_TRUE(IsFree(*rack));
}

// The end of the range is excluded, so there are four runs, 1 to 4.
INSTANTIATE_TEST_SUITE_P(Days, RestlessStoreTest, Range(1, 5));
}
