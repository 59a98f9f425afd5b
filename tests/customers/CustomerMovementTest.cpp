/*
 * Checks how customers walk through the simulated store: how they arrive and stop, squeeze out
 * between racks, get round the player, share the door, choose places to wait and run delayed
 * steps. Several tests spawn a customer that is already leaving, so that its change from
 * ExitingShop to Roaming marks the arrival. A test sets up the floor, lets the world's clock run
 * and then reads state and position. Nothing moves between two calls that advance the world, so
 * the order of orders, frames and checks matters.
 */
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "game/customers/WaitingPoints.h"
#include "tests/customers/BusyStore.h"
#include "tests/customers/Shoppers.h"

using namespace Marrowby;
using enum CustomerStateType;

namespace
{
class CustomerMovementTest : public ShoppersTest
{
protected:
    /// It turns to the street as soon as it arrives, wherever that is.
    static CustomerBase& Leaver(const glm::vec3& from) { return Customers().SpawnCustomer(ExitingShop, {.skinIndex = 1}, from); }
    static float Distance(const CustomerBase& customer, const glm::vec3& place)
    {
        return glm::distance(Engine::Flat(customer.Owner()->Position()), Engine::Flat(place));
    }
    // Racks stand 1.3 from the place at steps of 60 degrees, turned by the same angle. Six close
    // the ring. Five leave out the one at 5 * 60 = 300 degrees, which becomes the only gap.
    static void FenceIn(const glm::vec3& place, int sides = 6)
    {
        for (int side = 0; side < sides; ++side)
            PutRack(RackType::DryRack, place + Engine::FromEuler({0, 60 * side, 0}) * glm::vec3(0, 0, 1.3f), float(60 * side));
    }

    static constexpr glm::vec3 kFreeFloor{6, 0, 13};
};
}

TEST_F(CustomerMovementTest, ThePresentDestinationIsReachedInsideTheCallAndAStopInTheNextFrame)
{
    CustomerBase &sentAgain = Leaver(kFreeFloor), &stopped = Leaver(kFreeFloor + glm::vec3(2, 0, 0));
    world.Advance(1);
    // Being sent again to the place it already heads for counts as arriving, so the state has
    // changed when the call returns. The stop of the other one shows only after the next frame.
    sentAgain.ChangeDestination(sentAgain.GetCurrentDestination().value());
    stopped.SetMovementStatus(false);
    EXPECT_EQ(sentAgain.StateType(), Roaming);
    EXPECT_EQ(stopped.StateType(), ExitingShop);
    world.Frame();
    EXPECT_EQ(stopped.StateType(), Roaming);
}

TEST_F(CustomerMovementTest, WhoIsFencedInWaitsSomeSecondsAndThenSqueezesOutWithoutAJump)
{
    FenceIn(kFreeFloor);
    const CustomerBase& customer = Leaver(kFreeFloor);
    world.Advance(3);
    // The ring stands at 1.3, so anything under 1 means that it is still inside.
    EXPECT_LT(Distance(customer, kFreeFloor), 1);
    EXPECT_TRUE(world.log.Contains("Customer Target Destination Unreachable!"));

    glm::vec3 last = customer.Owner()->Position();
    ASSERT_TRUE(world.AdvanceUntil([&] {
        // The exchange hands back the previous position while it stores the new one, so this
        // measures the step since the condition was last asked. A jump over the racks would exceed
        // 0.05.
        EXPECT_LT(Distance(customer, std::exchange(last, customer.Owner()->Position())), 0.05f);
        return customer.StateType() == Roaming; }, 20));
    EXPECT_LT(Distance(customer, Places::kShopExitPoint), 0.3f);
}

TEST_F(CustomerMovementTest, NobodyDithersForLongBeforeThePlayerInTheOnlyWayOut)
{
    FenceIn(kFreeFloor, 5);
    // The offsets are given as if the gap lay straight ahead along z, and the turn by 300 degrees
    // brings them there. At 0.9 the player stands inside the ring of 1.3, at 1.2 almost in the gap
    // itself.
    for (const glm::vec3 player : {glm::vec3(-0.3f, 0, 1.2f), {-0.15f, 0, 0.9f}, {0, 0, 0.9f}, {0, 0, 1.2f}, {0.15f, 0, 0.9f}})
    {
        world.Player()->SetPosition(kFreeFloor + Engine::FromEuler({0, 300, 0}) * player);
        const CustomerBase& customer = Leaver(kFreeFloor);
        EXPECT_TRUE(world.AdvanceUntil([&] { return customer.StateType() == Roaming; }, 16)) << player.x << " " << player.z;
    }
}

TEST_F(CustomerMovementTest, ASpotOnWhichThePlayerStandsIsReachedBesideHim)
{
    world.Player()->SetPosition(Places::kShopExitPoint);
    const CustomerBase& customer = Leaver({0, 0, 9});
    ASSERT_TRUE(Reaches(customer, Roaming, 5));
    EXPECT_GT(Distance(customer, Places::kShopExitPoint), 0.6f);
}

TEST_F(CustomerMovementTest, WhoTakesGoodsBesideThePlayerStandsStillWhenHeGoes)
{
    StockTheShelves();
    const CustomerBase& customer = LetOneIn();
    ASSERT_TRUE(Reaches(customer, Browsing));
    const glm::vec3 place = customer.GetCurrentDestination().value().Position();
    // The player takes the very spot after the customer has chosen it, so the customer has to shop
    // from beside it.
    world.Player()->SetPosition(place);
    ASSERT_TRUE(Reaches(customer, Shopping));
    const glm::vec3 beside = customer.Owner()->Position();
    EXPECT_GT(Distance(customer, place), 0.5f);
    world.Player()->SetPosition(kFreeFloor);
    world.Advance(1);
    EXPECT_EQ(customer.StateType(), Shopping);
    // The spot is free again by now, but a customer who is already taking goods must not shift
    // over to it.
    EXPECT_LT(Distance(customer, beside), 0.1f);
}

TEST_F(CustomerMovementTest, TwelveWhoGoOutAndTwelveWhoComeInPassTheDoorWithinFifteenSeconds)
{
    StockTheShelves();
    std::vector<CustomerBase*> leaving, coming;
    for (int i = 0; i < 12; ++i)
    {
        // Four columns and three rows, 0.7 apart: x runs from -1.8 to 0.3 and z from 0 to 1.4. The
        // leavers thus start at z 9 to 10.4 and the comers at 3 to 4.4, and the two blocks have to
        // pass through each other.
        const glm::vec3 offset(0.7f * float(i % 4) - 1.8f, 0, 0.7f * float(i / 4));
        leaving.push_back(&Leaver(glm::vec3(0, 0, 9) + offset));
        coming.push_back(&Customers().SpawnCustomer(EnteringShop, {.skinIndex = 2}, glm::vec3(0, 0, 3) + offset));
    }
    world.Advance(15);
    for (const CustomerBase* customer : leaving) EXPECT_EQ(customer->StateType(), Roaming);
    for (const CustomerBase* customer : coming) EXPECT_NE(customer->StateType(), EnteringShop);
}

TEST_F(CustomerMovementTest, ASpotToWaitAtCanBeWalkedToAndIsInNobodysWay)
{
    FenceIn(kFreeFloor);
    constexpr glm::vec3 kTaken{8.5f, 0, 10};
    // The roaming point of another customer counts as taken, so spots must keep clear of it.
    LetOneIn().roamingPoint = Destination{.place = kTaken};
    const CustomerBase& customer = LetOneIn();
    int found = 0;
    for (int i = 0; i < 1000; ++i)
    {
        const std::optional<glm::vec3> spot = TryRandomPointInShop(customer);
        if (!spot) continue;
        ++found;
        // The racks stand 1.3 from the centre, so this also rules out the enclosed floor, which
        // nobody could walk to.
        ASSERT_GT(glm::distance(*spot, kFreeFloor), 1.5f);
        ASSERT_GT(glm::distance(*spot, kTaken), 0.8f);
        ASSERT_GT(glm::distance(*spot, Places::kShopEntryPoint), 1);
        ASSERT_GT(glm::distance(*spot, Places::kTill), 1);
        ASSERT_GT(glm::distance(*spot, Places::kLaptopTable), 0.9f);
    }
    // An attempt may find no spot, but enough must succeed for the checks in the loop to mean
    // something.
    EXPECT_GT(found, 400);
}

TEST_F(CustomerMovementTest, OnlyRegisteredStepsEndWithTheirState)
{
    CustomerBase& customer = Leaver(kFreeFloor);
    int registered = 0, free = 0, leaving = 0;
    customer.AddDelayedStep(customer.ExecuteActionWithDelay([&] { ++registered; }, 1, true, false));
    customer.ExecuteActionWithDelay([&] { ++free; }, 3);
    world.Advance(2.5);
    // The registered step counts at 1, 2 and 3 seconds. This one comes at 2.5 + 1 = 3.5 and
    // changes the state, which cuts off the fourth count and also its own repetition.
    customer.AddDelayedStep(customer.ExecuteActionWithDelay([&] { ++leaving, customer.ChangeState(Roaming); }, 1, true, false));
    world.Advance(5);
    EXPECT_EQ(registered, 3);
    EXPECT_EQ(free, 1);
    EXPECT_EQ(leaving, 1);
}
