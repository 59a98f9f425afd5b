/*
 * Opens a furnished, stocked store to a street full of customers and compares what left the
 * shelves with what reached the till. WatchUntil lets the world run and has Watch note distances
 * and the length of visits whenever the condition is asked; the first test reads the worst values
 * at the end. Goods in a customer's hands are missing from both sides, so shelf value and cash are
 * taken before the gate opens and compared only after the customers have had time to pay and
 * leave.
 */
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/play/DayClock.h"
#include "game/play/UIManager.h"
#include "tests/customers/BusyStore.h"
#include "tests/customers/Shoppers.h"

using namespace Marrowby;
using enum CustomerStateType;

namespace
{
/// Stands in the store and notes what a player would frown at.
class StoreDayTest : public ShoppersTest
{
protected:
    StoreDayTest()
    {
        Prefs::SetCustomerProcessXp(0); // a new level would bring money of its own
        FurnishBusyStore();
        FillTheStreet();
        LetCashiersServe();
    }

    bool WatchUntil(const std::function<bool()>& condition, double longest)
    {
        return world.AdvanceUntil([&] { return Watch(), condition(); }, longest);
    }

    static bool MayEndTheDay() { return Engine::World::Current().Find<DayClock>()->IsDayEndButtonShown(); }

    static double ValueOnShelves()
    {
        double value = 0;
        for (const ProductRack* rack : Layout().GetProductionRacks())
            for (const auto& shelf : rack->GetShelves())
                value += shelf->ItemCount() * double(ShopDataManager::Get().GetCurrentSalePrice(shelf->itemType));
        return value;
    }

    // Both start above the limits that are checked, and Watch only lowers them.
    float nearestToEachOther = 9, nearestToThePlayer = 9; // metres, inside the store and at its door
    double longestVisit = 0;

private:
    void Watch()
    {
        std::vector<glm::vec2> places;
        for (const auto& customer : Customers().Customers())
        {
            const glm::vec3& at = customer->Owner()->Position();
            // Renewed while the customer roams, so that the difference is the time since it left
            // the street. It is taken before the check of the place below, so the walk to the door
            // counts too.
            if (customer->StateType() == Roaming) _lastOnTheStreet[customer.Get()] = Engine::Time::Now();
            else longestVisit = std::max(longestVisit, Engine::Time::Now() - _lastOnTheStreet[customer.Get()]);
            if (at.z < Places::kShopFront.z) continue;
            for (const glm::vec2& other : places) nearestToEachOther = std::min(nearestToEachOther, glm::distance(other, Engine::Flat(at)));
            // Added after the comparison, so that nobody is measured against itself and each pair
            // is looked at once.
            places.push_back(Engine::Flat(at));
            nearestToThePlayer = std::min(nearestToThePlayer, glm::distance(Engine::Flat(_player->Position()), places.back()));
        }
    }

    const Engine::Object* _player = world.Player();
    std::map<const CustomerBase*, double> _lastOnTheStreet;
};
}

TEST_F(StoreDayTest, AStockedStoreSellsAllDayAndWhatLeftTheShelvesIsInTheTill)
{
    const double stock = ValueOnShelves(), cash = Prefs::UserCash();
    world.Player()->SetPosition({-0.3f, 0, 9}); // in everybody's way
    SetGate(true);

    ASSERT_TRUE(WatchUntil([] { return UIManager::Get().dayEnded; }, 430));
    // Closing time finds people still inside, and the button has to wait for them.
    EXPECT_TRUE(Customers().HaveCustomersInShop());
    EXPECT_FALSE(MayEndTheDay());
    ASSERT_TRUE(WatchUntil(MayEndTheDay, 150));

    const double sold = stock - ValueOnShelves();
    EXPECT_GE(Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersProcessed), 20);
    // Day income and cash must both agree with the shelves to within half a cent. An item carried
    // off unpaid would leave sold above them.
    EXPECT_NEAR(Prefs::InDayCustomerIncome(), sold, 0.005);
    EXPECT_NEAR(Prefs::UserCash() - cash, sold, 0.005);
    EXPECT_GT(nearestToEachOther, 0.3f); // shoulders may brush
    EXPECT_GT(nearestToThePlayer, 0.55f);
    EXPECT_LT(longestVisit, 150);
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

TEST_F(StoreDayTest, WhereverRacksAreSetDownAmongThePeopleAllGetOutAndPayForWhatTheyTook)
{
    Prefs::SetDayCount(2); // some wait for what isn't there
    for (int step = 0; step < 2; ++step) ShopDataManager::Get().CashCounterUpgradePurchased(step); // room for six
    const double stock = ValueOnShelves(), cash = Prefs::UserCash();
    SetGate(true);
    ASSERT_TRUE(WatchUntil([] { return Customers().CustomersInShop().size() >= 5; }, 90));
    for (const float z : {10.0f, 15.5f}) // two walls across the store, a rack every two seconds
    {
        // From -4.6 in steps of 1.2 the last rack stands at 9.8, which makes 13 in each wall and
        // 52 seconds for both.
        for (float x = -4.6f; x < 10.4f; x += 1.2f)
        {
            PutRack(RackType::DryRack, {x, 0, z}, 0);
            world.Advance(2);
        }
    }
    SetGate(false);

    const auto isOnTheStreet = [](const auto& customer) { return customer->StateType() == Roaming; };
    ASSERT_TRUE(WatchUntil([&] { return std::ranges::all_of(Customers().Customers(), isOnTheStreet); }, 240));
    // Without a sale the balance below would hold as 0 = 0.
    EXPECT_GT(Prefs::UserCash(), cash);
    EXPECT_NEAR(Prefs::UserCash() - cash, stock - ValueOnShelves(), 0.005);
}
