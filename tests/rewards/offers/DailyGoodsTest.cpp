/*
 * Checks the daily free goods: the draw of six products over a round of seven days, the text in
 * which the state is stored, and the way from the button and an advertisement to boxes in the
 * world. The fixture begins at level 3, Switch turns the offer on or off, and Watch plays an
 * advertisement for a set time. Stored text is put in place before StartAt, so that the start
 * finds it.
 */
#include "engine/storage/Json.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/types/ABTestData.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/rewards/offers/DailyGoods.h"
#include "tests/rewards/offers/Offers.h"
#include "tests/store/Belongings.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"
#include <set>

namespace Marrowby
{
namespace
{
class DailyGoodsTest : OwnBoxes, public OffersTest
{
protected:
    DailyGoodsTest() { SetLevel(3); }
    static void Switch(bool on) { ABTestData::SetVariant(ABTestType::FreeGoods, on ? "test_free_goods_true" : "control_free_goods_false"); }
    void Watch(int cell, double seconds)
    {
        services.ads.closedAfter = seconds;
        Press("WatchAd", cell);
        world.Advance(seconds);
    }
};

TEST(DailyGoodsDrawTest, EveryDayOfTheRoundHasSixDifferentProducts)
{
    const auto tables = Engine::LoadContent<DailyGoodsTables>("daily_goods.json");
    const auto premium = std::ranges::find(tables.productPool, ProductCategory::Premium, &DailyGoodsTables::Pool::grade);
    const size_t cell = size_t(std::ranges::find(tables.rewardTable[0], ProductCategory::Premium) - tables.rewardTable[0].begin());
    DailyGoods goods;
    std::set<int> boxesOfPremium;
    // 700 days are 100 rounds, so day 0 comes up 100 times, enough to expect each number of boxes
    // in the range at least once. Each state goes through text and back, as between two starts.
    for (int day = 0; day < 700; ++day)
    {
        goods = DailyGoods::FromText(goods.Next("2026-06-01", tables).ToText());
        ASSERT_EQ(goods.dayIndex, day % 7);
        std::set<ItemType> products;
        for (const DailyGoods::RewardItem& reward : goods.rewards) products.insert(reward.product);
        ASSERT_EQ(products.size(), 6u);
        if (goods.dayIndex == 0) boxesOfPremium.insert(goods.rewards.at(cell).quantity);
    }
    EXPECT_EQ(boxesOfPremium.size(), size_t(premium->mostBoxes - premium->fewestBoxes + 1));
    EXPECT_EQ(std::pair(*boxesOfPremium.begin(), *boxesOfPremium.rbegin()), std::pair(premium->fewestBoxes, premium->mostBoxes));
}

TEST(DailyGoodsDrawTest, OfADamagedTextWhatCanBeReadIsKept)
{
    // A product takes three fields, so Milk|4 without its third is dropped, while sushi is read
    // whatever its case. A day that is no number becomes -1.
    const std::pair<const char*, const char*> cases[] = {
        {"", "#DayIndex:-1#"},
        {"d#DayIndex:x", "d#DayIndex:-1#"},
        {"d##DayIndex:2#sushi|2|1|Milk|4", "d#DayIndex:2#Sushi|2|1"},
        {"d#DayIndex:2#Sushi|x|0|Caviar|1|0|Oil|999999|0|Milk|4|0", "d#DayIndex:2#Milk|4|0"},
    };
    for (const auto& [stored, kept] : cases) EXPECT_EQ(DailyGoods::FromText(stored).ToText(), kept);
}

TEST_F(DailyGoodsTest, AWatchedAdvertisementBringsTheBoxesOnceADay)
{
    Switch(true);
    // Sushi is marked 1, already taken, so the first button, cell 0, belongs to Milk, whose 4
    // boxes bring 40 units.
    Engine::Preferences::SetText("Data", "2026-06-01#DayIndex:2#Sushi|2|1|Milk|4|0");
    StartAt("2026-06-01 22:30");
    Belongings expected = Belongings::InWorld();
    EXPECT_FALSE(Shows("01:29"));
    Press("DailyGoods");
    Watch(0, 2);
    EXPECT_EQ(Belongings::InWorld(), expected);
    Watch(0, 6);
    expected.units[ItemType::Milk] += 40;
    EXPECT_EQ(Belongings::InWorld(), expected);

    StartAt("2026-06-01 23:00");
    EXPECT_TRUE(Shows("00:59")); // the icon counts the last hour
    EXPECT_EQ(Belongings::InWorld(), expected);
    Press("DailyGoods");
    EXPECT_TRUE(Shows("Day 3") && !CanPress("WatchAd"));
    for (const char* time : {"2026-05-31 23:00", "2026-06-01 23:00"}) // the clock is set back and forward
    {
        JumpTo(time);
        EXPECT_FALSE(CanPress("WatchAd"));
    }
    // Three days have passed, yet the round goes on by one, from index 2 to 3, shown as Day 4.
    JumpTo("2026-06-04 00:01");
    EXPECT_TRUE(Shows("Day 4") && CanPress("WatchAd"));
    EXPECT_THAT(Engine::Preferences::GetText("Data", ""), testing::StartsWith("2026-06-04#DayIndex:3#"));
}

TEST_F(DailyGoodsTest, AClockThatIsPutRightWhileTheGameRunsHoldsUpNoNewOnes)
{
    Switch(true);
    Engine::Preferences::SetText("Data", "2026-06-09#DayIndex:2#Milk|4|1");
    StartAt("2026-06-09 10:00");
    Press("DailyGoods");
    JumpTo("2026-06-01 23:00");
    EXPECT_FALSE(CanPress("WatchAd"));
    // The stored date, 2026-06-09, still lies ahead, but the first midnight on the corrected clock
    // brings new goods.
    JumpTo("2026-06-02 00:01");
    EXPECT_TRUE(CanPress("WatchAd"));
}

TEST_F(DailyGoodsTest, TheyAreOffAsShippedAndOtherwiseComeWithLevel3)
{
    StartAt("2026-06-01 10:00");
    EXPECT_FALSE(CanPress("DailyGoods"));
    Switch(true);
    for (const int level : {2, 3})
    {
        SetLevel(level);
        LevelUpPanelHandler::PlayerLevelUp.Raise();
        world.Advance(1);
        EXPECT_EQ(CanPress("DailyGoods"), level == 3);
    }
    Press("DailyGoods");
    Switch(false);
    // The offer is switched off while its panel is open, so both the panel and the button have to
    // go.
    RemoteServicesManager::Get().onAbTestFetched.Raise();
    world.Advance(1);
    EXPECT_FALSE(Shows("DailyGoodsTitle"_text) || CanPress("DailyGoods"));
}
}
}
