/*
 * Lets a whole day of customers dirty the enlarged store and measures how long a player needs to
 * clear it with each level of tools. LetADayPass makes the dirt, CollectLitter and MopUp walk to
 * the nearest piece or spill and act with pauses for aiming, and EmptyTheTool visits the green bin
 * whenever the tool is full or the floor is clear. The day's dirt is recorded once and laid out
 * again for each later level, so the rounds compare. A second test sends customers into a store
 * just below and just at the amount of dirt they complain about.
 */
#include "engine/input/Input.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/models/people/ReactionBubble.h"
#include "game/play/DayClock.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashFileData.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "tests/customers/BusyStore.h"
#include "tests/services/cleaning/DirtyStore.h"

namespace Marrowby
{
namespace
{
/// A store with all its expansions and racks up to both ends, in which nobody cleans.
class DirtyDayTest : public DirtyStoreTest
{
protected:
    static constexpr double kAiming = 0.5; // seconds that a player needs for each thing

    DirtyDayTest()
    {
        Prefs::SetUserLevel(30);
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(29));
        Prefs::SetCustomerProcessXp(0); // no panel of a new level
        for (int step = 0; step < Places::kShopExpansions; ++step) ShopDataManager::Get().ShopExpansionPurchased(step);
        ShopManager::Get().ExpandShopArea(Places::kShopExpansions);
        world.Advance(4); // the walls sink
        for (const float x : {-14.0f, -9.0f, 15.0f})
        {
            PutRack(RackType::DryRack, {x, 0, 13}, 0);
            PutRack(RackType::Fridge, {x, 0, 17.4f}, 0);
        }
        FurnishBusyStore();
        LetCashiersServe();
        Customers().enableInteractions = false; // nobody is there to rouse a sleeper
    }

    void LetADayPass()
    {
        FillTheStreet();
        SetGate(true);
        const auto isOver = [] { return Engine::World::Current().Find<DayClock>()->IsDayEndButtonShown(); };
        // Up to 30 spells of 30 seconds, 900 in all, with the shelves filled between them. Once
        // the day is over the condition ends the loop before another refill.
        for (int refill = 0; refill < 30 && !world.AdvanceUntil(isOver, 30); ++refill) StockTheShelves();
        EXPECT_TRUE(isOver());
    }

    void CollectLitter()
    {
        while (const Engine::Ref litter = Litters().GetNearestLitter(world.At()))
        {
            const int before = Litters().litterCount();
            world.LookAt(world.At() + glm::vec3(0, 1.7f, 1)); // otherwise the vacuum takes it on the way
            world.WalkUpTo(*litter->Owner());
            world.Advance(kAiming);
            // The vacuum may have taken the piece while the player aimed, so E is struck only when
            // the count has not fallen.
            if (Litters().litterCount() == before) world.Strike(Engine::Key::E);
            world.Advance(kAiming);
            // Each turn has to remove a piece, or the loop might never end.
            ASSERT_LT(Litters().litterCount(), before);
            if (Litters().NoLitters() || !CleaningToolManager::Get().IsSpaceInLitterBag()) EmptyTheTool();
        }
    }
    void EmptyTheTool()
    {
        world.WalkUpTo(*Cleaning().recycleBin->Owner());
        world.Advance(kAiming);
        world.Strike(Engine::Key::E);
        ASSERT_TRUE(world.AdvanceUntil([] { return !Hub().interactionPicked; }, 3));
    }
    void MopUp()
    {
        const auto distance = [this](const Engine::Ref<Spillage>& spill) { return glm::distance(spill->Owner()->Position(), world.At()); };
        while (!Spills().NoSpillage())
        {
            const int before = Spills().spillCount();
            // min needs a range that is not empty, which the loop condition ensures.
            world.WalkUpTo(*std::ranges::min(Spills().All(), {}, distance)->Owner());
            world.Advance(kAiming);
            // One held press takes the mop if needed and wipes. It is released before walking to
            // the next spill.
            Engine::Input::Current().Press(Engine::Key::E);
            ASSERT_TRUE(world.AdvanceUntil([before] { return Spills().spillCount() < before; }, 10));
            Engine::Input::Current().Release(Engine::Key::E);
            world.Advance(0.1);
        }
        // Frees the hand for the litter tool of the next round.
        world.Strike(Engine::Key::X);
    }
};

TEST_F(DirtyDayTest, EachSetOfToolsClearsADaysDirtInTwoMinutes)
{
    LetADayPass();
    const std::vector<LitterFileData> litter = Litters().SaveLitters();
    const std::vector<SpillageFileData> spills = Spills().SaveSpillage();
    EXPECT_FALSE(litter.empty());

    for (int level = 0; level < kToolLevels; ++level)
    {
        SCOPED_TRACE(level);
        if (level > 0)
        {
            for (const ServicesType tool : {ServicesType::LitterUpgrade, ServicesType::SpillUpgrade}) Upgrade(tool, 1);
            Litters().PopulateLitters(litter);
            Spills().PopulateSpillages(spills);
        }
        StandAt(Places::kShopEntryPoint);
        const double begin = Engine::Time::Now();
        // An ASSERT in a helper leaves only that helper, so this macro is needed to stop the test.
        ASSERT_NO_FATAL_FAILURE(CollectLitter());
        ASSERT_NO_FATAL_FAILURE(MopUp());
        EXPECT_LT(Engine::Time::Now() - begin, 120);
        world.Advance(2); // the racks are free again
    }
}

TEST_F(DirtyDayTest, WhoComesInToTenPiecesOfLitterAndASpillSaysSo)
{
    const auto somebodyComplains = [this] {
        const auto isComplaint = [](const ReactionBubble* bubble) { return bubble->Icon() == "🤢" && !bubble->Remark().empty(); };
        // If half keep quiet, twelve silent visitors in a row come up once in 4096 times.
        for (int visitor = 0; visitor < 12; ++visitor) // every other one keeps quiet
        {
            NormalCustomer& customer = LetOneIn();
            Reaches(customer, CustomerStateType::Browsing);
            if (world.AdvanceUntil([&] { return isComplaint(customer.Owner()->GetInChildren<ReactionBubble>()); }, 6)) return true;
            customer.DisableCustomer();
        }
        return false; };
    // Keeps the customers from adding pieces, since the nine below must stay nine until the tenth
    // is dropped.
    Rules().litterSpawnProbability = 0;
    Spills().GenerateSpill(*RackOf(RackType::Fridge));
    for (int piece = 0; piece < 9; ++piece) Drop(0.2f * float(piece), -1);
    EXPECT_FALSE(somebodyComplains());
    Drop(0, -2);
    EXPECT_TRUE(somebodyComplains());
}
}
}
