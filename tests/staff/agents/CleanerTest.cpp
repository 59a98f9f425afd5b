/*
 * Follows a cleaner through his rounds: he mops, gathers litter into a bag and empties it at the
 * bin. Each fixture hires one and waits until he is at work before the test drops any dirt, so the
 * timings start from there. The tests then take his targets away, block them or fire him, and read
 * the bag and what is left on the floor. The last test checks the choice of a standing point by
 * itself, without a store.
 */
#include "game/staff/agents/Cleaner.h"
#include "game/services/cleaning/TrashManager.h"
#include "tests/staff/agents/AtWork.h"

namespace Marrowby
{
namespace
{
class CleanerTest : public AtWorkTest
{
protected:
    static TrashManager& Dirt() { return TrashManager::Get(); }
    static int LitterLeft() { return int(Dirt().litterEmitter.All().size()); }
    static Litter& Drop(float x, float z) { return Dirt().litterEmitter.GenerateLitter({x, 0, z}); }
    // Puts up a new fridge on each call, since a spill needs a rack to come from.
    static Spillage& Spill() { return Dirt().spillageEmitter.GenerateSpill(PutRack(RackType::Fridge, {0.75f, 0, 17.4f}, 0)); }

    Cleaner& cleaner = dynamic_cast<Cleaner&>(Working(EmployeeType::Cleaner));
};

TEST_F(CleanerTest, MopsFirstAndTakesEachBagOf3ToTheBin)
{
    for (const float x : {-3.2f, -3.0f, -2.8f, -2.6f}) Drop(x, 11);
    const Engine::Ref spill(&Spill());
    ASSERT_TRUE(world.AdvanceUntil([&] { return spill->isBeingCleaned; }, 10));
    // Brackets the mopping time: the spill is still there after 5.8 seconds and gone after 6.2.
    // The four pieces of litter must be untouched until then.
    world.Advance(5.8);
    EXPECT_FALSE(Dirt().spillageEmitter.NoSpillage());
    world.Advance(0.4);
    EXPECT_TRUE(Dirt().spillageEmitter.NoSpillage());
    EXPECT_EQ(LitterLeft(), 4);

    // Four pieces make a bag of 3 and a bag of 1. The count has to drop straight to 0, and beside
    // the bin.
    for (const int pieces : {3, 1})
    {
        ASSERT_TRUE(world.AdvanceUntil([&] { return cleaner.LitterPicked() == pieces; }, 30));
        ASSERT_TRUE(world.AdvanceUntil([&] { return cleaner.LitterPicked() != pieces; }, 10));
        EXPECT_EQ(cleaner.LitterPicked(), 0);
        EXPECT_LT(Between(cleaner, Places::kBin), 1.3f);
    }
    EXPECT_TRUE(Dirt().ShopIsCleaned());
}

TEST_F(CleanerTest, GoesOnWhenWhatHeWalksToIsCleanedByThePlayer)
{
    Spillage& spill = Spill();
    Litter& nearer = Drop(4, 14);
    Drop(9, 9.5f);
    world.Advance(2);
    // Each target vanishes while he is on his way, first the spill, then the nearer litter. Only
    // the far piece is left for him, hence 1 in the bag at the end.
    spill.CleanTheSpillage(false);
    world.Advance(1);
    nearer.BinTheLitter(nullptr);
    EXPECT_TRUE(world.AdvanceUntil([] { return Dirt().ShopIsCleaned(); }, 10));
    EXPECT_EQ(cleaner.LitterPicked(), 1);
}

TEST_F(CleanerTest, LitterBelowARackOrFencedInDoesNotHoldHimUp)
{
    // Dropped before the freezer is set on the same spot, so that it ends up underneath.
    Drop(6, 14);
    PutRack(RackType::Freezer, {6, 0, 14}, 0);
    Drop(-10, 12); // behind the wall
    EXPECT_TRUE(world.AdvanceUntil([] { return Dirt().ShopIsCleaned(); }, 30));
}

TEST_F(CleanerTest, FiredInTheMiddleOfARoundHeEmptiesTheBagAndLeavesNothingClaimed)
{
    for (int i = 0; i < 5; ++i) Drop(-3 + 1.5f * float(i), 14);
    ASSERT_TRUE(world.AdvanceUntil([&] { return cleaner.LitterPicked() == 1; }, 10));
    EMS::Get().FireEmployee(cleaner.Data());
    ASSERT_TRUE(world.AdvanceUntil([&] { return cleaner.State() == EmployeeStateType::Fire; }, 30));
    EXPECT_EQ(cleaner.LitterPicked(), 0);
    // He is fired with one piece in the bag but still completes it: 5 less a bag of 3 leaves 2.
    EXPECT_EQ(Dirt().litterEmitter.litterCount(), 2);
}

TEST(StandPointAtSpillTest, IsTheNearestOfThree)
{
    const Engine::Pose rack{{10, 0, 10}, Engine::FromEuler({0, 90, 0})}; // its front looks along -x
    // From z 0 the point at z 9.3 wins, about 9.3 metres away against 10 for the one in front;
    // from z 20 it is the one at z 10.7.
    const std::pair<glm::vec3, glm::vec3> cases[] = {
        {{0, 0, 10}, {8, 0, 10}}, {{9, 0, 0}, {9.1f, 0, 9.3f}}, {{9, 0, 20}, {9.4f, 0, 10.7f}}};
    for (const auto& [from, point] : cases) EXPECT_LT(glm::distance(StandPointAtSpill(from, rack, {9, 0, 10}), point), 0.001f) << from.z;
}
}
}
