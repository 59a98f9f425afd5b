/*
 * Runs three rewards that are earned by watching advertisements: a chain that follows the
 * calendar, a ladder of energy and a tree of five steps. Each fixture lays its tables before Begin
 * starts the game, then presses cards, lets advertisements play or be closed early, and compares
 * balances and boxes. Restarts and clock changes between these steps show what is kept in the
 * preferences, what is paid later and what starts afresh. Tests that depend on a variant set it
 * before the part of the game that reads it.
 */
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/rewards/RewardTreeGift.h"
#include "game/rewards/passes/DailyChainRewardsManager.h"
#include "game/rewards/passes/RewardsTreeManager.h"
#include "tests/rewards/passes/Passes.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
namespace
{
namespace Stored = Engine::Preferences;
using testing::Contains;
using testing::Pair;

struct DailyChainTest : OwnTables, testing::Test, Passes
{
    DailyChainTest()
        : OwnTables{{"rewards/daily_chain.json", "rich", {{"CashPrizes", {15, 25, 40, 70, 150}}, {"EnergyPrizes", {3, 5, 8, 12, 20}}}},
                    {"rewards/daily_chain.json", "rich/MiniPassProductRewards/0/NumberOfBoxes", 1},
                    {"rewards/daily_chain.json", "poor", {{"CashPrizes", {10, 15, 25, 40, 75}}, {"EnergyPrizes", {2, 3, 5, 8, 12}}}},
                    {"smart_configs.json", "interstitials_abtest/timeIntervalPassive", 240}}
    {
    }

    static DailyChainRewardsManager& Chain() { return DailyChainRewardsManager::Get(); }
    static bool HasButton() { return WhyNot("DailyChain").empty(); }
    // Lowers the banner's intro level to 1, so that the player's level is no reason against it and
    // the answer depends on the chain.
    static bool AllowsBanner()
    {
        AdsManager::Get().BannerAdsConfig.introLevel = 1;
        AdsManager::Get().ShowAndAllowBanner();
        return AdsManager::BannerIsVisible;
    }
    // Goes in order from card 1, because an advertisement unlocks just the next reward. It
    // collects nothing and leaves the panel open.
    void Unlock(int count)
    {
        Press("DailyChain");
        for (int i = 1; i <= count; ++i) Watch(fmt::format("Reward {}", i));
    }
};

struct EnergyLadderTest : OwnTables, testing::Test, Passes
{
    EnergyLadderTest()
        : OwnTables{{"rewards/energy_ladder.json", "", {{"VariantAEnergy", {10, 15, 25, 40}}, {"VariantBEnergy", {5, 10, 20, 30}}}}}
    {
    }
};

struct RewardsTreeTest : OwnTables, testing::Test, Passes
{
    RewardsTreeTest()
        : OwnTables{{"rewards/tree.json", "days/0", {{"treeRewardList", {"Cash", "Energy", "Product", "Cash", "Energy"}},
                                                     {"prizeIndexes", {20, 3, 0, 40, 8}}}}}
    {
    }
};
}

// The daily chain

TEST_F(DailyChainTest, AWatchedAdvertisementUnlocksTheNextRewardAndAPressPaysIt)
{
    Begin();
    Press("DailyChain");
    for (int i = 0; i < 2; ++i) world->Strike(Engine::Key::Enter); // the keys' first choice isn't an advertisement
    world->Advance(12);
    // Two attempts that must unlock nothing: the first advertisement is closed after 2 seconds,
    // too early; the second runs long enough, but card 2 isn't next while card 1 is locked.
    ads.closedAfter = 2;
    Watch("Reward 1");
    ads.closedAfter = 6;
    Watch("Reward 2");
    EXPECT_EQ(Chain().UnlockedCount(), 0);

    for (const char* card : {"Reward 1", "Reward 2", "Reward 3"}) Watch(card);
    // Unlocking alone pays nothing; a press on the card does.
    EXPECT_THAT(Balances(), Pair(0, 0));
    const int boxes = BoxesOf(OrderType::Product);
    // Unlocked rewards can be taken in any order, and the second press on card 1 adds nothing: 15
    // cash, 3 energy and one box.
    for (const char* card : {"Reward 2", "Reward 1", "Reward 1", "Reward 3"}) Press(card);
    EXPECT_THAT(Balances(), Pair(15, 3));
    EXPECT_EQ(BoxesOf(OrderType::Product), boxes + 1);
    EXPECT_EQ(Stored::GetText("DailyRewardClaimed"), "1,1,1,0,0,0,0,0,0");
    // Index 3 is the fourth reward, which no advertisement has unlocked.
    EXPECT_FALSE(Chain().GetRewardAtIndex(3));
}

TEST_F(DailyChainTest, ItsCashGrowsWithTheStore)
{
    Begin();
    ShopDataManager::Get().mainShopDataSo.shop.energyToCash = 130; // at first one energy brings 20
    // The list is made anew after the change, so that its cash is worked out with the new value of
    // energy.
    Chain().SkipDayAndRefreshRewards();
    int cash = 0;
    for (const Prize& prize : Chain().Rewards()) cash = std::max(cash, prize.cash);
    // The factor is 130 / 20 = 6.5: 40 becomes 260, 70 becomes 455 and then 460, 150 becomes 975
    // and then 980. Which of the three comes up is left open.
    EXPECT_THAT(cash, testing::AnyOf(260, 460, 980)); // 40, 70 or 150 at first
}

TEST_F(DailyChainTest, WhatWasLeftIsPaidOnALaterDayAndTheChainFollowsTheCalendarToItsEnd)
{
    ABTestData::SetVariant(ABTestType::MiniPassForBannerReplacement, "test_mini_pass_poor_reewards_12_days");
    Begin();
    Unlock(2);
    Press("Reward 1");
    // The player is moved to the control group while the chain is running. It goes on regardless,
    // with the prizes it began with.
    ABTestData::SetVariant(ABTestType::MiniPassForBannerReplacement, "control_mini_pass_disabled");
    RestartOnDay(0);
    // Card 1 paid 2 energy. Card 2, at index 1, is unlocked but untouched, and a restart on the
    // same day neither pays nor loses it.
    EXPECT_THAT(Balances(), Pair(0, 2));
    EXPECT_TRUE(Chain().CanCollect(1));

    RestartOnDay(6); // in the new year
    // The 10 cash of card 2 has now been paid without a press, and the marks are those of a new
    // day. The day is 6 although the game was not started on the days between.
    EXPECT_THAT(Balances(), Pair(10, 2));
    EXPECT_EQ(Chain().Day(), 6);
    EXPECT_EQ(Stored::GetText("DailyRewardClaimed"), "0,0,0,0,0,0,0,0,0,0,0,0,0");
    EXPECT_FALSE(AllowsBanner());
    EXPECT_EQ(AdsManager::Get().AdsGapTime(), 240); // as tuned: the 180 of these days would be shorter

    // One more reward is left lying on the last day. The chain is over on day 7, yet its 2 energy
    // still arrive: 2 + 2 = 4.
    Unlock(1);
    RestartOnDay(7);
    EXPECT_THAT(Balances(), Pair(10, 4));
    EXPECT_FALSE(HasButton() || Stored::Has("ChainStartDate"));
    EXPECT_TRUE(AllowsBanner());
}

TEST_F(DailyChainTest, AnAdvertisementOverMidnightCostsNeitherItsRewardNorTheNewDay)
{
    Begin();
    Press("DailyChain");
    // Two seconds before midnight, so the advertisement begins on one day and ends on the next.
    SetClock(0, 23, 59, 58);
    Watch("Reward 1");
    Press("Close");
    Press("DailyChain");
    // Card 1 was never pressed: its 15 cash come as something left from the day before, and the
    // new day starts with nothing unlocked.
    EXPECT_THAT(Balances(), Pair(15, 0));
    EXPECT_THAT(Engine::ShownTexts(), Contains("Day 2 of 7"));
    EXPECT_EQ(Chain().UnlockedCount(), 0);
}

TEST_F(DailyChainTest, DamagedPreferencesNeitherStopTheGameNorHoldTheChainUp)
{
    Begin();
    // An unreadable start, then an earlier one with empty marks: both chains must run, with counts
    // of 400 and -3 that fit no list. A start in the future leaves no button. Pressing it where it
    // exists makes the panel draw from these values.
    const struct { const char *start, *last, *marks; int count; bool runs; } rows[] = {
        {"yesterday", "2025-12-29", "1,x", 400, true}, {"2025-12-27", "", "", -3, true}, {"2031-01-01", "2031-01-01", "0", 0, false}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.start);
        Stored::SetText("ChainStartDate", row.start);
        Stored::SetText("LastRewardClaimedDate", row.last);
        Stored::SetText("DailyRewardClaimed", row.marks);
        for (const char* key : {"DailyRewardCount", "WeeklyRewardCount", "RemoteOptionSelected"}) Stored::SetInt(key, row.count);
        RestartOnDay(0);
        ASSERT_EQ(HasButton(), row.runs);
        if (row.runs) Press("DailyChain");
    }
    EXPECT_TRUE(world->log.Contains("Fatal Error: Time not parsing correctly."));
}

TEST_F(DailyChainTest, ItsButtonWaitsForTheEndOfTheGuidedFirstDay)
{
    // Begin is not called here, since this test needs a player who has not been through the first
    // day.
    TestWorld first{TestWorld::NewPlayer{}};
    ASSERT_TRUE(first.AdvanceUntil([] { return Chain().IsRunning(); }, 30));
    first.Advance(2);
    EXPECT_EQ(WhyNot("DailyChain"), "not shown");
    AlertSystem::Get().SkipAlerts();
    first.Advance(1);
    // Any other answer will do: what matters is that the button is there, even if something else
    // still keeps it from being pressed.
    EXPECT_NE(WhyNot("DailyChain"), "not shown");
}

// The ladder of energy

TEST_F(EnergyLadderTest, FourStepsADayPayTheTableOfThePlayersTest)
{
    const struct { const char* variant; std::array<int, 4> steps; } rows[] = {
        {"test_energy_tree_10_15_25_40", {10, 15, 25, 40}}, {"test_energy_tree_5_10_20_30", {5, 10, 20, 30}}};
    Begin();
    for (int day = 0; const auto& row : rows)
    {
        SCOPED_TRACE(row.variant);
        ABTestData::SetVariant(ABTestType::EnergyRewardsTree, row.variant);
        // The second table gets a day of its own, as the steps of the first are used up by then.
        // From 22:29:30 to midnight are 1:30:30, shown as 01:30.
        SetClock(day++, 22, 29, 30);
        Press("TopUp");
        EXPECT_THAT(Engine::ShownTexts(), Contains("Starts over in 01:30"));
        for (const int amount : row.steps)
            for (const int seconds : {2, 6})
            {
                // Emptied before each advertisement, so that the balance is what this one paid.
                // Closed after 2 seconds it pays nothing and the same step is tried again; after 6
                // it pays.
                EmptyPockets();
                ads.closedAfter = seconds;
                Watch("LadderStep");
                EXPECT_EQ(Prefs::UserEnergy(), seconds == 6 ? amount : 0);
            }
        EXPECT_EQ(WhyNot("LadderStep"), "not shown");
        Press("Close");
    }
    // Both days have had their four steps, and going back to the first must not renew them.
    for (const int day : {0, 1}) // the clock is set back and forward
    {
        SetClock(day, 23);
        Press("TopUp");
        EXPECT_EQ(WhyNot("LadderStep"), "not shown");
        Press("Close");
    }
}

TEST_F(EnergyLadderTest, TheWallBehindItPaysEachEarningOnceAlsoAfterAReload)
{
    Begin();
    // After a reload a listener left from the old scene would hear the wall too. The 25 below
    // would then arrive twice and make 52 instead of 2 + 25 = 27.
    StaticDataManager::ReloadScene();
    world->Advance(1);
    world->WaitForSplash();
    EmptyPockets();
    // Four steps are noted as taken, so the ladder is used up and the wall behind it can be
    // reached.
    Stored::SetText("ERT_LastRewardDate", "2025-12-29");
    Stored::SetInt("ERT_RewardCount", 4);
    Press("TopUp");
    Press("LadderWall");
    Press("WallAnswer");
    EXPECT_EQ(Prefs::UserEnergy(), 2);
    world->Strike(Engine::Key::Escape, 0.5);

    Engine::Offerwall& wall = Engine::Services::Wall();
    wall.onEarned.Raise({"Energy", 25});
    // Content that is ready for another place must not bring the wall's panel back up.
    wall.onContentReady.Raise("ShopPanel");
    EXPECT_EQ(Prefs::UserEnergy(), 27);
    EXPECT_THAT(Engine::ShownTexts(), testing::Not(Contains("WallTitle"_text)));

    Press("LadderWall");
    EXPECT_EQ(WhyNot("WallAnswer"), "switched off");
}

// The rewards tree

TEST_F(RewardsTreeTest, ItIsHiddenAndOnceBegunPaysFiveStepsOfAListForEachDayPlayed)
{
    // Looks the manager up at each call, because a restart replaces the world and a pointer kept
    // from before would dangle.
    const auto tree = [] { return Engine::World::Current().Find<RewardsTreeManager>(); };
    ABTestData::SetVariant(ABTestType::RewardsTree, "test_rewards_tree_v1_all_rv");
    Begin();
    Prefs::SetUserLevel(3);
    tree()->Initialize();
    // Even in its test group the tree puts no gift into the store; it takes the call to Begin
    // below.
    EXPECT_EQ(Engine::World::Current().Find<RewardTreeGift>(), nullptr);

    tree()->Begin();
    // The table just says "Product", so the game settles on one. It must be the same after a
    // restart and a second Begin.
    const ItemType product = tree()->RewardOf(2).product;
    RestartOnDay(0);
    tree()->Begin();
    EXPECT_EQ(tree()->RewardOf(2).product, product);

    const int boxes = BoxesOf(OrderType::Product);
    Press("RewardsTree");
    for (int step = 1; step <= 5; ++step)
    {
        Watch(fmt::format("Step {}", step));
        // The third step is the product, whose unveiling has to be pressed away before the next
        // card.
        if (step == 3) Press("Unveiled");
    }
    // A sixth advertisement after the fifth step must add nothing: 20 + 40 = 60 cash and 3 + 8 =
    // 11 energy.
    tree()->ShowRewardedAD();
    world->Advance(12);
    EXPECT_THAT(Balances(), Pair(60, 11));
    EXPECT_EQ(BoxesOf(OrderType::Product), boxes + 1);

    // Lists advance by days played, not by the calendar: day 5 follows day 0 and gets list 1.
    // After list 6 comes list 0 again, and each new day starts with no step taken.
    for (const auto& [day, list] : {std::pair(5, 1), {6, 2}, {7, 3}, {8, 4}, {9, 5}, {10, 6}, {11, 0}})
    {
        SetClock(day);
        tree()->CheckAndResetRewards();
        EXPECT_EQ(Stored::GetInt("RT_DayCount"), list);
        EXPECT_EQ(tree()->RewardCount(), 0);
    }
}
}
