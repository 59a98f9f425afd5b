/*
 * Plays the managers pass and the rewards for rising a level. Cards are pressed in the panel or
 * claimed through the manager, and the balances, boxes and claims are compared with small tables
 * laid before the game starts. RiseTo earns experience the way the game does, so the panel of a
 * new level comes up, while BeginAtLevel just writes the level. Claims are also followed through a
 * restart and through a copy of the saved files. The last test needs no game: it compares the
 * shipped tables with each other.
 */
#include "engine/storage/Json.h"
#include "engine/storage/Storage.h"
#include "game/economy/EconomyContent.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/Panels.h"
#include "game/play/UIManager.h"
#include "game/rewards/passes/DailyChainRewardsSO.h"
#include "game/rewards/passes/LevelUpRewardSO.h"
#include "game/rewards/passes/MSPManager.h"
#include "game/rewards/passes/MSPPanel.h"
#include "tests/rewards/passes/Passes.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"
#include <set>

namespace Marrowby
{
namespace
{
using enum MSPSubType;
using testing::Contains;
using testing::HasSubstr;
using testing::Pair;

struct ManagersPassTest : OwnTables, testing::Test, Passes
{
    // Rows count from 0 and levels from 1: row 3 holds the prizes of level 4, row 6 those of level
    // 7.
    ManagersPassTest()
        : OwnTables{{"json_tests/MSP.json", "introLevel", 2},
                    {"json_tests/MSP.json", "rewardsDataJson/2/Free_Energy", 2}, // of level 3
                    {"json_tests/MSP.json", "rewardsDataJson/3", {{"Elite_Cash", 55}, {"Elite_Energy", 3}}},
                    {"json_tests/MSP.json", "rewardsDataJson/6", {{"Elite_Cash", 190}, {"Elite_Energy", 3}}}}
    {
    }

    // Level and experience are written together, as RiseTo works out from the experience how much
    // is missing.
    void BeginAtLevel(int level)
    {
        Begin();
        Prefs::SetUserLevel(level);
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseXp(level).min);
    }
    // Adds what is missing to one point above the level's minimum. It waits for quiet first, since
    // it takes the next active panel for that of the new level. A failed ASSERT leaves just this
    // helper, and the calling test goes on.
    void RiseTo(int level)
    {
        world->AdvanceUntil([] { return Panels::IsLeftInPeace(); }, 61);
        UIManager::Get().AddUpdate_UserXp(ShopDataManager::Get().GetShopLevelWiseXp(level).min + 1 - Prefs::UserXp());
        ASSERT_TRUE(world->AdvanceUntil([] { return UIManager::Get().IsAnyPanelActive(); }, 10));
        world->Advance(1);
        Press("NoThanks");
    }
    static bool IsOpen() { return Engine::World::Current().Find<MSPPanel>(true)->IsPanelActive(); }
    static bool HasDot() { return std::ranges::count(Engine::ShownTexts(), "P") > 0; } // its key stands beside it
};
}

TEST_F(ManagersPassTest, ACardPaysOnceAndOnlyWhenItsLevelIsReached)
{
    BeginAtLevel(7);
    // Counted from 0, so this is the seventh level.
    Press("Level", 6);
    // In turn: a prize, the same card again, a level not yet reached, a lower level still open,
    // and two cards that bring a box. The order matters for the second row, which relies on the
    // first.
    const struct { const char* card; float cash; int energy; std::optional<OrderType> box; } rows[] = {
        {"Elite 7", 190, 3, {}}, {"Elite 7", 0, 0, {}}, {"Free 8", 0, 0, {}}, {"Free 3", 0, 2, {}},
        {"Pro 4", 0, 0, OrderType::Decor}, {"Pro 7", 0, 0, OrderType::ArcadeMachine}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.card);
        // Balances are emptied and boxes counted anew for each row, so the checks see what this
        // card alone paid.
        EmptyPockets();
        const size_t boxes = BoxDataManager::Get().boxesWeHave().size();
        Press(row.card);
        EXPECT_THAT(Balances(), Pair(row.cash, row.energy));
        EXPECT_EQ(BoxDataManager::Get().boxesWeHave().size(), boxes + row.box.has_value());
        if (!row.box) continue;
        EXPECT_EQ(BoxesOf(*row.box), 1);
        // The key closes the thing on show and must leave the pass behind it open.
        world->Strike(Engine::Key::Escape); // the thing that was shown large
        EXPECT_TRUE(IsOpen());
    }
    const std::vector<std::string>& sent = Engine::LocalServices::Current().events.lines;
    EXPECT_THAT(sent, Contains(testing::AllOf(HasSubstr("managers_pass"), HasSubstr("action: claim, tier: Elite"))));
}

TEST_F(ManagersPassTest, AClaimIsSavedWithWhatItPaid)
{
    const TestFolder folder;
    const std::filesystem::path played = folder.path / "played", killed = folder.path / "killed";
    Engine::Storage::Open(played);
    BeginAtLevel(4);
    MSPManager::Get().ClaimReward(4, Elite);
    MSPManager::Get().ClaimReward(4, Pro);
    // Gives the game time to save by itself. The copy is then taken while it is still running, as
    // if it had been killed at that moment: nothing that is written on closing gets into it.
    world->Advance(2);
    std::filesystem::copy(played, killed, std::filesystem::copy_options::recursive);
    // Closed before the other folder is opened, so that its last writes go to the folder it was
    // played in.
    world.reset();

    Engine::Storage::Open(killed);
    world.emplace();
    world->WaitForSplash();
    // The claims must be refused and their pay must be there: 55 cash, 3 energy and one box.
    // Either without the other would mean a prize lost or a prize paid twice.
    EXPECT_FALSE(MSPManager::Get().ClaimReward(4, Elite));
    EXPECT_FALSE(MSPManager::Get().ClaimReward(4, Pro));
    EXPECT_THAT(Balances(), Pair(55, 3));
    EXPECT_EQ(BoxesOf(OrderType::Decor), 1);
    EXPECT_TRUE(MSPManager::Get().CanClaim(4, Free));
}

TEST_F(ManagersPassTest, ClaimsOfAPassWithFewerRowsKeepTheirPlaces)
{
    BeginAtLevel(50);
    // Saved marks for two levels, of which the second is taken. Mark 0 belongs to level 1; levels
    // beyond the list count as unclaimed and must not shift the others.
    ShopDataManager::Get().SaveMSPData(std::make_shared<MSPPlayerData>(MSPPlayerData{.freeClaimed = {false, true}}));
    RestartOnDay(0);
    const MSPManager& pass = MSPManager::Get();
    EXPECT_TRUE(pass.CanClaim(1, Free) && pass.CanClaim(3, Free) && pass.CanClaim(50, Elite));
    // Level 2 is taken, 0 is no level, and 51 is above the one reached.
    EXPECT_FALSE(pass.CanClaim(2, Free) || pass.CanClaim(0, Pro) || pass.CanClaim(51, Pro));
}

TEST_F(ManagersPassTest, TheDotShowsFromLevel2WhileSomethingWaits)
{
    Begin();
    world->Strike(Engine::Key::P);
    EXPECT_FALSE(IsOpen() || HasDot());

    RiseTo(2);
    EXPECT_TRUE(HasDot());
    world->Strike(Engine::Key::P, 1);
    ASSERT_TRUE(IsOpen());
    // Five of the six cards of levels 1 and 2. Elite 2 is left out on purpose, and that one prize
    // has to keep the dot alight.
    for (const char* card : {"Free 1", "Pro 1", "Elite 1", "Free 2", "Pro 2"}) Press(card);
    Press("Close");
    EXPECT_TRUE(HasDot());

    Press("Level");
    Press("Elite 2");
    Press("Close");
    EXPECT_FALSE(HasDot());
}

TEST_F(ManagersPassTest, APassThatWasOffAtTheStartStaysOffAndLeavesRoomForSeasons)
{
    // Set before Begin, because the pass decides at the start whether it takes part.
    Engine::LocalServices::Current().remote.values.emplace()["json_MSP"] = R"({"testVariant": "off", "experienceType": "deactivated"})";
    Begin();
    EXPECT_TRUE(MSPManager::Get().CanShowOtherPasses());
    // The record is switched on during play. The pass stays shut, but the answer about other
    // passes follows the record as it is now and turns from true to false.
    RemoteRecord<MSPAbTest>().experienceType = MSPExpType::activated;
    RemoteRecord<MSPAbTest>().showLovePass = false;
    RiseTo(2);
    Press("Level");
    EXPECT_FALSE(IsOpen() || HasDot());
    EXPECT_FALSE(MSPManager::Get().CanShowOtherPasses());
}

TEST_F(ManagersPassTest, EachLevelThatAPanelStoodForPaysItsGroupOnce)
{
    // Laid before Begin and kept until the end of the test. Level 2 has no group.
    const OwnTables levels{{"rewards/level_up.json", "", Engine::Json::parse(R"([
        {"levelNo": 3, "levelReward": [{"levelUpRewardType": "Energy", "amount": 10},
                                       {"levelUpRewardType": "Products", "itemType": "Flour", "amount": 1}]},
        {"levelNo": 4, "levelReward": [{"levelUpRewardType": "Energy", "amount": 10},
                                       {"levelUpRewardType": "Products", "itemType": "Orange", "amount": 1}]},
        {"levelNo": 5, "levelReward": [{"levelUpRewardType": "Energy", "amount": 10},
                                       {"levelUpRewardType": "Decors", "decorType": "Poster1", "amount": 1}]},
        {"levelNo": 6, "levelReward": [{"levelUpRewardType": "Energy", "amount": 10},
                                       {"levelUpRewardType": "Cash", "amount": 150}]}])")}};
    // The rows build on each other. Rising from 2 to 4 pays levels 3 and 4: 10 + 10 energy and two
    // boxes. Rising from 4 to 6 pays 5 and 6, where the variant makes 50 of each 10: 100 energy,
    // the 150 cash and one box.
    const struct { const char* variant; int level; float cash; int energy, boxes; } rows[] = {
        {"control_level_up_reward_0", 2, 0, 0, 0}, {"test_level_up_reward_10", 4, 0, 20, 2}, {"test_level_up_reward_50", 6, 150, 100, 1}};
    Begin();
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.variant);
        ABTestData::SetVariant(ABTestType::LevelUpRewards, row.variant);
        EmptyPockets();
        const size_t boxes = BoxDataManager::Get().boxesWeHave().size();
        RiseTo(row.level);
        // Comes after the panel has been left; the sums below leave no room for a group paid
        // twice.
        LevelUpRewardSO::Get().ClaimLevelReward(row.level);
        EXPECT_THAT(Balances(), Pair(row.cash, row.energy));
        EXPECT_EQ(BoxDataManager::Get().boxesWeHave().size(), boxes + size_t(row.boxes));
        // Panels still open would be taken by the next RiseTo for that of its level.
        world->Advance(3);
        while (UIManager::Get().IsAnyPanelActive()) world->LeavePanel(); // what a level brings up
    }
}

TEST(LevelUpTablesTest, EachLevelsDecorationIsFinerThanTheLastOneAndComesNeitherDailyNorWithTheManagersPass)
{
    // Starts with the decorations of both daily lists and takes in those of the levels one by one,
    // so a failed insert means either a daily one or one from an earlier level.
    std::set<DecorType> others;
    const auto chain = Engine::LoadContent<DailyChainRewardsSO>("rewards/daily_chain.json");
    for (const MiniPassPrizes* prizes : {&chain.poor, &chain.rich})
        others.insert(prizes->MiniPassDecorRewards.begin(), prizes->MiniPassDecorRewards.end());
    const std::vector<Decor> decorations = EconomyContent::Load().shop.decors;
    float worth = 0;
    for (const LevelWiseLevUpRew& level : Engine::LoadContent<std::vector<LevelWiseLevUpRew>>("rewards/level_up.json"))
        for (const RewardDatum& reward : level.levelReward)
        {
            if (reward.levelUpRewardType != LevelUpRewardType::Decors) continue;
            SCOPED_TRACE(fmt::format("level {}: {}", level.levelNo, reward.decorType));
            EXPECT_TRUE(others.insert(reward.decorType).second) << "it comes twice";
            EXPECT_FALSE(Engine::NameOf(reward.decorType).starts_with("MSP_"));
            const auto decoration = std::ranges::find(decorations, reward.decorType, &Decor::decorType);
            // Ends the test here if the decoration isn't for sale in the shop, because the next
            // lines read its price.
            ASSERT_NE(decoration, decorations.end());
            // An equal price passes, a lower one doesn't.
            EXPECT_GE(decoration->unitPrice, worth);
            worth = decoration->unitPrice;
        }
    // Without a priced decoration in the table the loop would have compared nothing.
    EXPECT_GT(worth, 0);
}
}
