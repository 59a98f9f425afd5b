/*
 * Watches people on the street in front of the store and how they are let in. The tests count who
 * appears, follow walkers frame by frame past a closed store, and then look at how many buyers are
 * wanted, who is sent in and what they do at bare shelves. Day, level, gate and stock decide this,
 * so the tests set them first. Where an answer is drawn by chance, it is asked for many times
 * over.
 */
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "tests/customers/BusyStore.h"
#include "tests/customers/Shoppers.h"
#include <numeric>

using namespace Marrowby;
using enum CustomerStateType;

namespace
{
using StreetTest = ShoppersTest;

// More than a metre beyond what is seen on either side, so that coming and going isn't noticed.
bool IsInAPark(const glm::vec3& place) { return place.x < Places::kSeenLeft - 1 || place.x > Places::kSeenRight + 1; }
}

TEST(StreetPopulationTest, TwentyFourDifferentPeopleComeThreeSecondsApartAndThenNoMore)
{
    TestWorld world;
    const auto& people = CustomerAIManager::Get().Customers();
    ASSERT_TRUE(world.AdvanceUntil([&] { return people.size() == 1; }, 10));
    // Thirteen seconds after the first, four more have come, at 3, 6, 9 and 12 seconds; the odd
    // second keeps clear of the boundary.
    world.Advance(3 * 4 + 1);
    EXPECT_EQ(people.size(), 5u);
    // The 24th is due 69 seconds after the first. By now 83 have passed, time enough for four more
    // if there were no limit.
    world.Advance(70);
    std::set<int> skins;
    for (const auto& person : people) skins.insert(person->skinDataIndex);
    EXPECT_EQ(people.size(), 24u);
    EXPECT_EQ(skins.size(), 24u);
}

TEST_F(StreetTest, PeoplePassAClosedStoreClearOfAllThingsAndComeAndGoOnlyInTheParksOneEveryFiveSeconds)
{
    for (const float x : {-2.0f, 2.0f, -8.0f, 12.0f}) PutRack(RackType::DryRack, {x, 0, 2.4f}, 90); // for decorations on the pavement
    const size_t before = Customers().Customers().size();
    struct Seen { glm::vec3 at; bool isThere = true; bool cameFromNorth = false; };
    std::map<const CustomerBase*, Seen> seen;
    std::vector<double> returns;
    // 130 seconds of 60 frames. HasFailure ends the run at the first failing frame, which could
    // otherwise be followed by thousands alike.
    for (int frame = 0; frame < 130 * 60 && !HasFailure(); ++frame, world.Frame())
    {
        if (frame % (3 * 60) == 0 && seen.size() < 18) FillTheStreet(1);
        for (const auto& person : std::span(Customers().Customers()).subspan(before))
        {
            const glm::vec3 at = person->Owner()->Position();
            // A newcomer is entered with its present place and as being there, so its first frame
            // is neither a jump nor a return.
            Seen& last = seen.try_emplace(person.Get(), Seen{at}).first->second;
            const bool isThere = person->Owner()->IsActive();
            const bool isNorth = person->roamingDirection <= RoamingDirectionType::NorthWest;
            // More than 0.2 metres in one frame is a jump, over 12 metres per second, and both its
            // ends must be out of sight.
            if (isThere != last.isThere || glm::distance(at, last.at) > 0.2f) EXPECT_TRUE(IsInAPark(at) && IsInAPark(last.at)) << at.x;
            if (isThere && !last.isThere) returns.push_back(Engine::Time::Now());
            // The side is noted on the way towards the shop and must be the other one on the way
            // away from it, so people walk through and don't turn round.
            if (person->roamingType == RoamingType::TowardsShop) last.cameFromNorth = isNorth;
            else EXPECT_NE(isNorth, last.cameFromNorth);
            constexpr uint32_t kThings = Engine::LayerMask(Engine::kLayerObstacle, Engine::kLayerPlaced, Engine::kLayerWall);
            if (frame % 6 == 0 && at.x > Places::kStreetLeft + 0.5f && at.x < Places::kStreetRight - 0.5f)
                EXPECT_FALSE(Engine::Physics::CheckSphere(at + glm::vec3(0, 0.5f, 0), 0.1f, kThings)) << at.x << " " << at.z;
            EXPECT_FALSE(Places::kDeliveryPlace.Contains(at));
            last.at = at;
            last.isThere = isThere;
        }
        EXPECT_FALSE(Customers().HaveCustomersInShop());
    }
    ASSERT_GE(returns.size(), 6u);
    // Works in place: the first element stays a time and the others become gaps, so the minimum is
    // taken from the second on.
    std::adjacent_difference(returns.begin(), returns.end(), returns.begin());
    EXPECT_NEAR(*std::min_element(returns.begin() + 1, returns.end()), 5, 0.05);
}

TEST_F(StreetTest, AnOpenStoreTakesAsManyAsItHasRoomForAndAQuarterOfThemWhileItsShelvesAreBare)
{
    const int capacity = CashCounterManager::Get().MaxCustomerCapacity();
    const auto letIn = [] {
        while (Customers().NeedBuyers()) LetOneIn();
        return int(Customers().CustomersInShop().size()); };
    // Below 4 the integer quarter would be 0, and a bare store would look like a closed one.
    ASSERT_GE(capacity, 4);
    EXPECT_EQ(letIn(), 0);
    SetGate(true);
    EXPECT_EQ(letIn(), capacity / 4);
    StockTheShelves();
    EXPECT_EQ(letIn(), capacity);
}

TEST_F(StreetTest, WhoFindsBareShelvesLooksRoundOnTheFirstDayAndLooksForSomethingFromTheSecond)
{
    const CustomerBase& first = LetOneIn();
    float farthest = 0; // from the entrance
    ASSERT_TRUE(world.AdvanceUntil([&] {
        // Counts only beyond the entry point, so that the walk up to the door isn't taken for
        // looking round.
        if (first.Owner()->Position().z > Places::kShopEntryPoint.z)
            farthest = std::max(farthest, glm::distance(first.Owner()->Position(), Places::kShopEntryPoint));
        return first.StateType() != EnteringShop; }, 40));
    EXPECT_GT(farthest, 1);
    EXPECT_EQ(first.StateType(), ExitingShop);
    EXPECT_FALSE(Customers().HaveCustomersInShop());
    EXPECT_TRUE(Reaches(first, Roaming, 20));

    const CustomerBase& second = LetOneIn();
    world.Advance(3);
    StockTheShelves(); // before it has seen the whole store
    EXPECT_TRUE(Reaches(second, Browsing, 40));

    Layout().ClearAllRacksItem();
    Prefs::SetDayCount(2);
    EXPECT_TRUE(Reaches(LetOneIn(), WaitingForProduct, 30));
}

TEST_F(StreetTest, SomebodyIsSentInAtOnceAlsoWhenOnTheWayHome)
{
    StockTheShelves();
    Customers().SendCustomerImmediately(); // nobody is about
    const CustomerBase* passer = Customers().SpawnRoamingCustomer();
    ASSERT_TRUE(world.AdvanceUntil([&] { return passer->roamingType == RoamingType::AwayFromShop; }, 60));
    SetGate(true);
    Customers().SendCustomerImmediately();
    EXPECT_TRUE(Reaches(*passer, Browsing, 0.5));
}

TEST_F(StreetTest, CallsAndNapsComeWithTheirLevelsOrElseOnTheFourthDay)
{
    // A level of 0 means that none is set. With both at 0 the fourth day decides. Otherwise a kind
    // needs its own level, and having been taught opens it early only if the other kind has none:
    // at level 7, {8, 0} with the lesson gives calls, but {8, 12} with it gives nothing.
    const struct { int callsFrom, napsFrom, level, day; bool wasTaught; std::set<CustomerStateType> kinds; } rows[] = {
        {0, 0, 9, 3, false, {}},         {0, 0, 1, 4, false, {Calling, Sleeping}},
        {8, 12, 7, 9, true, {}},         {8, 12, 8, 1, false, {Calling}},
        {8, 4, 7, 1, false, {Sleeping}}, {8, 12, 12, 1, false, {Calling, Sleeping}},
        {8, 0, 7, 9, false, {}},         {8, 0, 7, 1, true, {Calling}},
        {0, 8, 7, 1, true, {Sleeping}},  {0, 8, 8, 1, false, {Sleeping}}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(&row - rows);
        for (MechanicsWrapper& mechanic : ShopDataManager::Get().mainShopDataSo.shop.mechanics)
        {
            if (mechanic.mechanicType == MechanicsType::CustomerInteractionPhone) mechanic.level = row.callsFrom;
            if (mechanic.mechanicType == MechanicsType::CustomerInteractionSleeping) mechanic.level = row.napsFrom;
        }
        Prefs::SetUserLevel(row.level);
        Prefs::SetDayCount(row.day);
        Prefs::SetCustomerCallingInteractionTutorial(row.wasTaught);
        Prefs::SetCustomerSleepingInteractionTutorial(row.wasTaught);
        std::multiset<CustomerStateType> drawn;
        // One draw in ten should bring something, whichever kinds are open. 2000 draws give about
        // 200 with a standard deviation of 13, so 60 leaves ample room for chance.
        for (int i = 0; i < 2000; ++i)
            if (const auto kind = Customers().CanShowInteractions()) drawn.insert(*kind);
        EXPECT_EQ(std::set(drawn.begin(), drawn.end()), row.kinds);
        if (!drawn.empty()) EXPECT_NEAR(double(drawn.size()), 200, 60);
    }
}

TEST_F(StreetTest, NoMoreThanThreeTenthsOfAFullStoreLookForAMissingProduct)
{
    const auto anyMay = [] {
        for (int i = 0; i < 100; ++i)
            if (Customers().CanCustomerReact()) return true;
        return false; };
    int looking = 0;
    for (; anyMay() && looking < 20; ++looking) LetOneIn().ShoppingData().itemToFound = ItemType::Sushi;
    // Multiplied before the division, as 3 / 10 alone is 0; room for 4 gives 1.
    EXPECT_EQ(looking, CashCounterManager::Get().MaxCustomerCapacity() * 3 / 10);
}
