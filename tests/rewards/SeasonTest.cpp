/*
 * Plays the season pass through whole seasons on simulated devices with a set clock, and checks
 * the tables and stored records behind it. SeasonTest lays its own levels, calendars and points
 * over the content; Launch then starts the game on a device at a date and ReachLevel3 opens the
 * season. From there the tests earn points, take rewards, press buttons and launch again on the
 * same device, whose saved state carries over. The tests without that fixture look at the shipped
 * tables and at records read from text.
 */
#include "engine/core/Dates.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Json.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/computer/CustomizationApplyPanel.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/counters/SaleCredit.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/models/goods/DecorModel.h"
#include "game/play/UIManager.h"
#include "game/rewards/season/CupidBuff.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/rewards/season/SeasonPassPanelHandler.h"
#include "game/rewards/season/SeasonPassSO.h"
#include "tests/foundation/saves/Devices.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
using testing::AllOf;
using testing::Contains;
using testing::Not;

namespace
{
/// 30 that begin at 50, 250, 550, 950... points.
Engine::Json OwnLevels()
{
    Engine::Json levels = Engine::LoadContentJson("economy/season_passes.json")["levels"];
    levels.get_ref<Engine::Json::array_t&>().resize(30);
    // The comma comes last, so a level gets its points from its own row before row goes up: row 1
    // gives 50 + 50 * 1 * 4 = 250 and row 29 gives 46450, where level 30 begins.
    for (int row = 0; Engine::Json& level : levels) level["xp"] = 50 + 50 * row * (row + 3), ++row;
    return levels;
}

/// Seasons of six weeks with one between, in which a customer brings 40 points.
class SeasonTest : OwnTables, public testing::Test
{
protected:
    // The tables are a base class, so they are in place before devices is built. Each calendar
    // repeats after 42 + 105 = 147 days, three times 49, so the seasons take turns: the first ends
    // on 16/02/2026, the second begins a week later and comes round again on 20/07/2026 and
    // 14/12/2026.
    SeasonTest()
        : OwnTables{{"economy/season_passes.json", "levels", OwnLevels()},
                    {"economy/season_passes.json", "seasons/Xmas24/seasonXPMultiplier", 1},
                    {"economy/season_passes.json", "seasons/Love2025/seasonXPMultiplier", 4},
                    {"economy/rules.json", "customerProcessXp", 10},
                    {"json_tests/TipJar.json", "unlockLevel", 2}, // no jar stands in the way of the hand
                    {"remote.json", "lovePassStatus/calendar", {{"from", "05/01/2026"}, {"activeDays", 42}, {"pauseDays", 105}}},
                    {"remote.json", "xmasSeasonPass/calendar", {{"from", "23/02/2026"}, {"activeDays", 42}, {"pauseDays", 105}}},
                    {"remote.json", "chinesePassStatus/calendar", {{"from", "13/04/2026"}, {"activeDays", 42}, {"pauseDays", 105}}}}
    {
    }

    static constexpr auto kFree = SeasonRewardCategory::Free, kPremium = SeasonRewardCategory::Premium;
    static constexpr const char *kInLoveSeason = "10/01/2026 12:00:00", *kInWinterSeason = "20/12/2026 12:00:00";

    static Engine::LocalServices& Services() { return Engine::LocalServices::Current(); }
    static SeasonPassManager& Season() { return SeasonPassManager::Get(); }
    static SeasonPassPanelHandler& Panel() { return *Engine::World::Current().Find<SeasonPassPanelHandler>(true); }
    static Engine::Time::Moment Date(const char* text) { return Engine::Time::FromLocal(*Engine::ParseDate(text, "%d/%m/%Y %H:%M:%S")); }
    static int Boxes(OrderType type)
    {
        return int(std::ranges::count(BoxDataManager::Get().GetBoxDataArrayToSave(false), type, &BoxData::orderType));
    }

    /// How much of these kinds the rewards of the first levels give.
    static int Given(std::initializer_list<SeasonRewardType> types, int levels)
    {
        // An amount is in the unit of its kind, such as cash or boxes, so kinds asked for together
        // should share one.
        int sum = 0;
        for (int row = 0; row < levels; ++row)
            for (const SeasonRewardCategory track : {kFree, kPremium})
            {
                const SeasonReward& reward = Season().Pass().Reward(track, row);
                if (std::ranges::count(types, reward.type) > 0) sum += reward.amount;
            }
        return sum;
    }
    /// What the boxes in the store cost, and bring when the season ends.
    static float WorthOfGoods()
    {
        float worth = 0;
        for (const BoxData& box : BoxDataManager::Get().GetBoxDataArrayToSave(false))
            if (box.orderType == OrderType::Product)
                worth += float(box.quantity) * ShopDataManager::Get().GetItem(ItemType(box.itemIndex)).UnitPrice();
        return worth;
    }

    // The same device name goes on from what that device saved; another name gives a device of its
    // own. The services are set first, so that the start already finds them.
    void Launch(const char* date, const char* device = "phone")
    {
        Services().remote.followsCalendars = true;
        Services().ads.closedAfter = 6;
        world = &devices.Use(device, Date(date));
        world->Advance(1);
    }
    // Writes points and level straight into the preferences, which plays no level-up, so the
    // season has to be told through CheckForStartSeason.
    void ReachLevel3()
    {
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(2));
        Prefs::SetUserLevel(3);
        Season().CheckForStartSeason();
        world->Advance(0.1);
    }
    void Begin(const char* date = kInLoveSeason)
    {
        Launch(date);
        ReachLevel3();
    }
    void Press(std::string_view button, double seconds = 0.5)
    {
        Engine::Tap(button);
        world->Advance(seconds);
    }
    void Serve(int customers)
    {
        // The 10 is customerProcessXp from the constructor's tables and has to change with it; a
        // customer comes to 40 points in the end.
        const int xp = 10 * SeasonXpFactor(Season().currentSeasonPassName, Season().SeasonXPMultiplier());
        while (customers--) Season().GrantSeasonPassXP(xp);
    }
    void ClaimAll()
    {
        for (int row = 0; row < Season().Level(); ++row)
            for (const SeasonRewardCategory track : {kFree, kPremium})
            {
                Season().ClaimRewardAtIndex(track, row);
                // A reward behind an advertisement is claimed once that was watched, so the state
                // is waited for. A failed assertion leaves ClaimAll, not the test that called it.
                ASSERT_TRUE(world->AdvanceUntil([=] { return Season().StateOf(track, row) == SeasonRewardState::Claimed; }, 20)) << row;
                if (Season().Pass().Reward(track, row).needsAd) world->Advance(10); // until the next one is loaded
            }
    }

    Devices devices;
    TestWorld* world = nullptr;
};
}

TEST_F(SeasonTest, ASeasonRunsFromItsFirstDayToItsEndOverTwoRestartsAndANewYearsEve)
{
    Launch("14/12/2026 00:30:00");
    EXPECT_EQ(Engine::WhyNotTap(static_cast<const Engine::Widget*>(nullptr), "Season"), "not shown"); // before level 3
    // These customers count for nothing, since the season does not begin before level 3; the 0/200
    // below shows it.
    Serve(20);
    ReachLevel3();
    // Half an hour of the first day is gone from the 42 days, which leaves 41 days and 23 whole
    // hours.
    EXPECT_EQ(Season().RemainingTime(), std::chrono::hours(41 * 24 + 23));
    EXPECT_EQ(Season().GetSeasonPassXp(), "0/200");
    EXPECT_EQ(ShopDataManager::Get().GetItemName(ItemType::Season_Item_1), "CandyCanes");
    // 145 customers bring 5800 points, 5850 with the 50 at the start. Level 10 begins at 5450 and
    // level 11 at 6550, hence the 400/1100 after the restart.
    Serve(145);
    EXPECT_EQ(Season().Level(), 10);
    ClaimAll();
    const float cash = Prefs::UserCash();
    world->Advance(1.1);
    devices.Kill();

    Launch("31/12/2026 23:59:45");
    EXPECT_EQ(Season().GetSeasonPassXp(), "400/1100");
    EXPECT_FALSE(Season().IsAnyRewardUnclaimed());
    EXPECT_EQ(Prefs::UserCash(), cash);
    EXPECT_EQ(Boxes(OrderType::Decor), Given({SeasonRewardType::FloorDecor, SeasonRewardType::WallDecor}, 10));
    // Launch lets a second pass, so 24 days and 14 seconds remain until 25/01/2027. The next 15
    // seconds cross midnight and leave one second less than 24 days.
    EXPECT_EQ(Season().RemainingTime(), std::chrono::hours(24 * 24));
    world->Advance(15);
    EXPECT_EQ(Season().RemainingTime(), std::chrono::hours(23 * 24 + 23));
    // 145 + 1014 customers make 46410 points, 40 short of the 46450 where level 30 begins, so one
    // more completes the season.
    Serve(1014);
    EXPECT_FALSE(Season().IsComplete());
    Serve(1);
    ClaimAll();
    Press("Season", 1);
    EXPECT_THAT(Engine::ShownTexts(&Panel()), AllOf(Contains("SeasonComplete"_text), Contains("SantaFlight"_text)));

    Launch("24/01/2027 23:59:45");
    const ShopDataManager& economy = ShopDataManager::Get();
    Press("Season");
    EXPECT_EQ(Boxes(OrderType::ArcadeMachine), 1);
    EXPECT_EQ(Boxes(OrderType::Product), Given({SeasonRewardType::SeasonalGoods}, 30));
    EXPECT_TRUE(economy.IsProductLicensePurchased(0));
    // Taken before midnight, because the boxes turn into cash at the end of the season and could
    // not be valued afterwards.
    const float before = Prefs::UserCash(), goods = WorthOfGoods();
    ASSERT_GT(goods, 0);
    world->Advance(15);
    EXPECT_EQ(Prefs::UserCash() - before, goods);
    EXPECT_THAT(Engine::ShownTexts(),
                AllOf(Contains("SeasonOver"_text), Contains("$" + Engine::NumberText::Amount(goods)), Not(Contains("SeasonComplete"_text))));
    Press("Great");
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("0D 0H")));
    EXPECT_FALSE(economy.IsProductLicensePurchased(0));
    devices.Kill();

    Launch("01/02/2027 09:00:00");
    // The next season has begun at level 1. Cash is still up by the goods just once, so this start
    // paid nothing again, and the look won last season stays owned.
    EXPECT_EQ(Prefs::UserCash() - before, goods);
    EXPECT_EQ(Season().Level(), 1);
    EXPECT_EQ(Season().StateOf(kFree, 0), SeasonRewardState::Claimable);
    EXPECT_EQ(ShopDataManager::Get().GetItemName(ItemType::Season_Item_1), "FortuneCookies");
    EXPECT_TRUE(LookOptions(CustomizationType::ExteriorWall)[5].purchased);
}

TEST_F(SeasonTest, WhatAStartFindsDependsOnTheDateAndTheNetwork)
{
    using enum SeasonNameType;
    // The season ends as 16/02/2026 begins: an hour earlier it is still there at level 1 + 3 = 4,
    // at midnight it is gone, even offline. By 01/03/2026 the next one, begun on 23/02/2026, is
    // running.
    const struct { const char* date; bool isOnline; SeasonNameType season; int level; } kCases[] = {
        {"15/02/2026 23:00:00", false, Love2025, 4},
        {"16/02/2026 00:00:00", false, None, 1},
        {"17/02/2026 12:00:00", true, None, 1},
        {"01/03/2026 12:00:00", true, Xmas24, 1}, // the end was missed
    };
    for (const auto& row : kCases)
    {
        SCOPED_TRACE(row.date);
        // The index of the row names a device of its own, so no row meets what another one saved.
        const std::string device = fmt::format("phone {}", &row - kCases);
        Services().remote.script.works = true;
        Launch(kInLoveSeason, device.c_str());
        ReachLevel3();
        Season().LevelUp(3);
        Season().ClaimRewardAtIndex(kFree, 2);
        const float cash = Prefs::UserCash(), goods = WorthOfGoods(), rewards = float(Given({SeasonRewardType::Cash}, 4)); // not taken yet
        ASSERT_TRUE(goods > 0 && rewards > 0);

        Services().remote.script.works = row.isOnline;
        Launch(row.date, device.c_str());
        EXPECT_EQ(Season().currentSeasonPassName, row.season);
        EXPECT_EQ(Season().Level(), row.level);
        // While the season lasts the cash stays as it was. Once it is over, the goods and the cash
        // rewards of the four reached levels are paid, though the game was closed at the end.
        EXPECT_EQ(Prefs::UserCash() - cash, row.season == Love2025 ? 0 : goods + rewards);
        EXPECT_EQ(Boxes(OrderType::Product) > 0, row.season == Love2025);
    }
}

TEST_F(SeasonTest, ARecordBelongsToOneSeasonsEndWhateverTheClockShowedMeanwhile)
{
    Begin(kInWinterSeason);
    Season().LevelUp(14);
    // These launches share one device. Level 15 must come back whenever the clock returns to
    // 20/12/2026, so the starts at other dates may not overwrite that record.
    const struct { const char* date; int level; } rows[] = {
        {"07/02/2027 12:00:00", 1}, // seven weeks ahead, in another season
        {kInWinterSeason, 15}, {"20/12/2025 12:00:00", 1}, {kInWinterSeason, 15}, {"20/12/2027 12:00:00", 1}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.date);
        Launch(row.date);
        EXPECT_EQ(Season().Level(), row.level);
    }
}

TEST_F(SeasonTest, WhatWasReachedButNotTakenIsPaidAndToldAsTheSeasonEnds)
{
    Begin("24/01/2027 23:59:45");
    Season().LevelUp(4);
    Season().ClaimRewardAtIndex(kPremium, 0);
    const auto isPaid = [](SeasonRewardCategory track, int row) {
        return SeasonSaveData::FromText(Prefs::SeasonData())->IsClaimed(track, row); };
    const float cash = Prefs::UserCash();
    const int energy = Prefs::UserEnergy();
    // About 14 seconds are left until 25/01/2027, so the season ends within this step. LevelUp(4)
    // led from level 1 to 5, so rows 0 to 4 are paid and row 5 is not.
    world->Advance(15);
    EXPECT_GT(Prefs::UserCash(), cash);
    EXPECT_GT(Prefs::UserEnergy(), energy);
    for (int row = 0; row < 5; ++row) EXPECT_TRUE(isPaid(kPremium, row)) << row;
    EXPECT_FALSE(isPaid(kPremium, 5));
    EXPECT_FALSE(isPaid(kFree, 4)); // it waits for an advertisement
    EXPECT_THAT(Engine::ShownTexts(), Contains("SeasonRewardsPaid"_text));
    const float paid = Prefs::UserCash();
    Launch("26/01/2027 12:00:00");
    EXPECT_EQ(Prefs::UserCash(), paid);
}

TEST_F(SeasonTest, TheMachineThatComesAsTheSeasonEndsIsToldWithoutAnAmount)
{
    Begin("24/01/2027 23:59:45");
    // Level 30 is reached and nothing taken, so the machine is among what the end hands over.
    Season().LevelUp(29);
    world->Advance(15);
    EXPECT_THAT(Engine::ShownTexts(), AllOf(Contains("SantaFlight"_text), Not(Contains("+$0"))));
}

TEST_F(SeasonTest, ALevelOfTheStoreBeforeTheDateIsKnownDoesNotEndTheSeason)
{
    Begin();
    world->Restart();
    // The season is checked with no Advance after the restart, as an early level-up would do it.
    // The stored end must stay at 05/01/2026 + 42 days = 16/02/2026.
    Engine::Time::SetUtc(Date(kInLoveSeason));
    Season().CheckForStartSeason();
    EXPECT_EQ(Prefs::SeasonEndDate(), "16/02/2026");
}

TEST_F(SeasonTest, ASecondDeviceGoesOnWithTheSeasonOfTheCloudCopy)
{
    Begin();
    Season().LevelUp(4);
    ClaimAll();
    const float cash = Prefs::UserCash();
    // The phone's state goes to the cloud here; the tablet fetches it below through the same two
    // calls.
    devices.OpenCloudPanel();
    devices.WaitForCloud();

    Launch(kInLoveSeason, "tablet");
    devices.OpenCloudPanel();
    devices.WaitForCloud();
    world->Advance(2);
    EXPECT_EQ(Season().Level(), 5);
    EXPECT_TRUE(Prefs::SeasonPassActive());
    EXPECT_FALSE(Season().IsAnyRewardUnclaimed());
    EXPECT_EQ(Prefs::UserCash(), cash);
    EXPECT_EQ(Boxes(OrderType::Product), Given({SeasonRewardType::SeasonalGoods}, 5));
    EXPECT_EQ(ShopDataManager::Get().GetItemName(ItemType::Season_Item_1), "CandyHearts");
    EXPECT_TRUE(LookOptions(CustomizationType::InteriorWall)[7].purchased);
}

TEST_F(SeasonTest, AnotherDeviceGetsNoSecondArcadeMachineWhetherTheFirstIsInItsBoxOrBuilt)
{
    Begin(kInWinterSeason);
    Season().CompleteSeason();
    ASSERT_TRUE(Season().DeliverArcade());
    devices.OpenCloudPanel();
    devices.WaitForCloud();

    Launch(kInWinterSeason, "tablet");
    devices.OpenCloudPanel();
    devices.WaitForCloud();
    world->Advance(2);
    ASSERT_TRUE(Season().IsComplete());
    // The tablet knows the completed season from the cloud copy, so opening the panel could
    // deliver another machine; the count must stay at 1.
    Press("Season", 4);
    EXPECT_EQ(Boxes(OrderType::ArcadeMachine), 1);

    // The box is gone, the machine is built and the mark of delivery is wiped, so the built
    // machine alone has to make DeliverArcade refuse.
    BoxDataManager::Get().ClearBoxes();
    ShopAssetManager::Get().CreateArcadeMachine(ArcadeMachineType::SantaFlight)->AddData();
    Engine::Preferences::SetInt("ArcadeXmasDelivered", 0); // as on yet another device
    EXPECT_FALSE(Season().DeliverArcade());
}

TEST_F(SeasonTest, AFreeRewardBehindAnAdvertisementWaitsUntilThatWasWatched)
{
    Begin();
    Season().LevelUp(5);
    // Level 6 is reached. Free row 4 is left out because of its advertisement, so the call for
    // free row 5 is refused, while the premium track goes on to row 5 regardless.
    for (int row = 0; row < 6; ++row)
    {
        Season().ClaimRewardAtIndex(kPremium, row);
        if (row != 4) Season().ClaimRewardAtIndex(kFree, row);
    }
    EXPECT_EQ(Season().StateOf(kPremium, 5), SeasonRewardState::Claimed);
    Press("Season", 8);
    Press("Free 6", 0.2);
    EXPECT_THAT(Engine::ShownTexts(), Contains("previousReward"_text));

    const int energy = Prefs::UserEnergy();
    // Closed after 1 second, the advertisement brings nothing; after 6 it does. The last press of
    // Free 5 finds the reward claimed and adds no second amount.
    Services().ads.closedAfter = 1;
    Press("Free 5", 8);
    EXPECT_EQ(Prefs::UserEnergy(), energy);
    Services().ads.closedAfter = 6;
    Press("Free 5", 8);
    Press("Free 5", 0.2);
    EXPECT_EQ(Prefs::UserEnergy(), energy + Season().Pass().Reward(kFree, 4).amount);
    EXPECT_THAT(Engine::ShownTexts(), Contains("RewardClaimed"_text));
    const float cash = Prefs::UserCash();
    // Buttons count from 1, so this is row 5, open now that row 4 is claimed. Free 7 lies above
    // level 6 and adds nothing to the cash.
    Press("Free 6");
    Press("Free 7");
    EXPECT_EQ(Prefs::UserCash(), cash + float(Season().Pass().Reward(kFree, 5).amount));
}

TEST_F(SeasonTest, TakingARewardLeavesItsNeighboursInViewThoughAnEarlierOneWaits)
{
    Begin("20/12/2026 09:00:00");
    Season().LevelUp(28);
    Press("Season", 8);
    Engine::ScrollView* view = nullptr;
    Engine::WidgetOf(&Panel())->VisitShown([&](Engine::Widget& part) {
        if (auto* rows = dynamic_cast<Engine::ScrollView*>(&part)) view = rows; });
    view->SetPosition(1);
    const float end = view->Distance();
    // Level 29 makes rows up to 28 claimable. The distance is compared at the start of each round
    // and so judges the claim before; the check after the loop covers row 25.
    for (const int row : {27, 28, 25})
    {
        EXPECT_EQ(view->Distance(), end) << row;
        Season().ClaimRewardAtIndex(kPremium, row);
        world->Advance(3);
    }
    EXPECT_EQ(view->Distance(), end); // the jar still waits there
}

TEST_F(SeasonTest, ALookOfTheSeasonLeadsFromTheComputerToItsRewardAndFromThereOntoTheStore)
{
    Begin();
    IShopExperience& computer = UIManager::Get().shopExperienceManager->GetShopExperience();
    computer.OpenShopPanel(ShopPanelType::Customize);
    world->Advance(0.5);
    UIManager::Get().customizationApplyPanel->ShowPanel(7, CustomizationType::ExteriorWall, true);
    world->Advance(1.5);
    // Level 25 is reached, so look 7, opened above before it was won, can be taken with Premium 25
    // and applied.
    Season().LevelUp(24);
    world->Advance(6);
    Press("Premium 25", 3);
    Press("LookApply", 2);
    EXPECT_EQ(SelectedLook(CustomizationType::ExteriorWall), 7);
    EXPECT_TRUE(Panel().IsPanelActive());

    Press("Premium 7", 1.5);
    EXPECT_FALSE(Panel().IsPanelActive());
    EXPECT_THAT(Engine::ShownTexts(UIManager::Get().tipJarPanel.Get()), Contains("TipJar1Love25"_text));
}

TEST_F(SeasonTest, AJarOfTheSeasonLeadsToItsRewardAndBackAndItsPanelCoversNoLookMeanwhile)
{
    Begin();
    Season().LevelUp(24);
    const TipJarPanel& jars = *UIManager::Get().tipJarPanel;
    TipJarManager::Get().OpenSkins();
    world->Advance(0.5);
    Press("TipJar2Love25");
    // The jar is not won yet, so applying it leads to the season's panel. The jar panel must stay
    // hidden while the look is shown and return after Close.
    Press("LookApply", 1.5);
    Press("Premium 25", 3);
    EXPECT_FALSE(jars.IsPanelActive());
    Press("LookApply", 2);
    EXPECT_EQ(SelectedLook(CustomizationType::ExteriorWall), 7);
    Press("Close");
    EXPECT_FALSE(Panel().IsPanelActive());
    EXPECT_THAT(Engine::ShownTexts(&jars), Contains("TipJar1Love25"_text));
}

TEST_F(SeasonTest, TheNoticeOfTheEndWaitsUntilThePlayerLeavesTheTill)
{
    Begin();
    BoxDataManager::Get().SpawnSeasonProductBox(ItemType::Season_Item_1);
    const float goods = WorthOfGoods();
    world->WalkUpTo<PlayerCashCounter>();
    world->Strike(Engine::Key::E);
    ASSERT_TRUE(CashCounterManager::anyCounterActivatedByUser);
    // Moves the end back by 42 days, from 16/02/2026 to 05/01/2026. The clock shows 10/01/2026, so
    // the season is over while the player stands at the till.
    Season().RemoveDayFromEndDate(-42);
    world->Advance(3);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    world->Strike(Engine::Key::Escape);
    world->Advance(2);
    EXPECT_THAT(Engine::ShownTexts(), Contains("$" + Engine::NumberText::Amount(goods)));
}

TEST_F(SeasonTest, BoostsDoubleExperienceAddUpAndRunOutAlsoWhileTheGameIsClosed)
{
    Begin();
    CupidBuff::Get().ClaimBuff(std::chrono::minutes(60));
    world->Advance(5.5);
    CupidBuff::Get().ClaimBuff(std::chrono::seconds(130));
    // 5.5 of 3600 seconds are used and 130 added, which leaves 3724.5, shown rounded up.
    EXPECT_THAT(Engine::ShownTexts(), Contains("62 : 05"));
    // The sale's 40 season points and 10 store points are both doubled, to 80 and 20.
    CreditSale(5, {}, true);
    EXPECT_EQ(Season().GetSeasonPassXp(), "80/200");
    EXPECT_EQ(Prefs::UserXp(), ShopDataManager::Get().GetShopLevelWiseMinXp(2) + 20);

    // The boost was claimed just after 12:00:01 and lasts 3730 seconds, until just after 13:02:11.
    // Launch leads to 13:02:01, and 20 seconds more pass that end.
    Launch("10/01/2026 13:02:00");
    EXPECT_TRUE(CupidBuff::Get().BuffActive());
    world->Advance(20);
    EXPECT_FALSE(CupidBuff::Get().BuffActive());
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("x2")));

    CupidBuff::Get().ClaimBuff(std::chrono::minutes(5));
    // With the clock two hours back, a boost of 5 minutes would last for more than 2 hours, so it
    // is dropped.
    Launch("10/01/2026 11:00:00"); // the clock was set back
    EXPECT_FALSE(CupidBuff::Get().BuffActive());
    EXPECT_EQ(Prefs::BuffEndTime(), "");
}

TEST(SeasonXpTest, EachSeasonMultipliesItsExperienceInItsOwnWay)
{
    // The same multiplier 3 comes out as 4, 6 and 3, so seasons can be compared by their factor
    // but not by the multiplier in their tables.
    EXPECT_EQ(SeasonXpFactor(SeasonNameType::Xmas24, 3), 4);
    EXPECT_EQ(SeasonXpFactor(SeasonNameType::ChineseNewYear25, 3), 6);
    EXPECT_EQ(SeasonXpFactor(SeasonNameType::Love2025, 3), 3);
}

TEST(SeasonPassTablesTest, EveryLookJarAndDecorationOfASeasonIsAmongItsRewardsAndAllSeasonsTakeEquallyLong)
{
    TestWorld world;
    world.WaitForSplash();
    // One set serves the three seasons, so a decoration that comes up in several counts once in
    // the total of 48.
    std::set<DecorType> decorations;
    for (const SeasonNameType season : {SeasonNameType::Xmas24, SeasonNameType::ChineseNewYear25, SeasonNameType::Love2025})
    {
        SCOPED_TRACE(Engine::NameOf(season));
        const SeasonPassSO& pass = SeasonPassSO::Of(season);
        EXPECT_EQ(SeasonXpFactor(season, pass.seasonXPMultiplier), 4) << "every season takes equally long to complete";
        std::set<std::pair<CustomizationType, int>> looks;
        std::set<TipJarSkinType> jars;
        for (const SeasonPassSO::Level& level : pass.levels)
            for (const SeasonReward& reward : {level.free, level.premium})
            {
                if (reward.IsLook()) looks.emplace(reward.look, reward.index);
                if (reward.type == SeasonRewardType::TipJar) jars.insert(reward.skin);
                if (reward.type != SeasonRewardType::FloorDecor && reward.type != SeasonRewardType::WallDecor) continue;
                decorations.insert(reward.decor);
                EXPECT_EQ(PlaceOf(reward.decor) == DecorPlace::Wall, reward.type == SeasonRewardType::WallDecor);
            }
        // The equality works in both directions: a look of this season must be among the rewards,
        // and a look of another season or of none must not be.
        for (const CustomizationType type : Engine::ValuesOf<CustomizationType>())
            for (const LookOption& look : LookOptions(type)) EXPECT_EQ(looks.contains({type, look.index}), look.season == season);
        for (const TipJarData& jar : ShopDataManager::Get().GetCustomizations().tipJarSkinsData)
            EXPECT_EQ(jars.contains(jar.skinType), jar.season == season);
    }
    EXPECT_EQ(decorations.size(), 21u + 19 + 8);
}

TEST(SeasonRecordTest, AStoredRecordIsFittedToItsSeason)
{
    const OwnTables tables{{"economy/season_passes.json", "levels", OwnLevels()}};
    // Level 2 runs from 250 to 550, so 300 stays. At level 30 the points are cut to its start,
    // 46450. Level 99 is read as 30 but keeps its points, as a record from a longer pass would.
    // Too low values rise to level 1 and 50 points.
    const struct { const char* text; int level, xp; } kCases[] = {
        {R"({"SeasonPassName":3,"SeasonCurrentLevel":2,"SeasonCurrentXP":300,"FreeTierRewardsClaimed":[true]})", 2, 300},
        {R"({"SeasonPassName":3,"SeasonCurrentLevel":30,"SeasonCurrentXP":999999,"FreeTierRewardsClaimed":[true]})", 30, 46450},
        {R"({"SeasonPassName":3,"SeasonCurrentLevel":99,"SeasonCurrentXP":999999,"FreeTierRewardsClaimed":[true]})", 30, 999999},
        {R"({"SeasonPassName":3,"SeasonCurrentLevel":-4,"SeasonCurrentXP":-1,"FreeTierRewardsClaimed":[true]})", 1, 50},
    };
    for (const auto& row : kCases)
    {
        const SeasonSaveData record = SeasonSaveData::FromText(row.text).value();
        EXPECT_EQ(std::pair(record.Level(), record.SeasonCurrentXP), std::pair(row.level, row.xp));
        EXPECT_TRUE(record.IsClaimed(SeasonRewardCategory::Free, 0));
        EXPECT_FALSE(record.IsClaimed(SeasonRewardCategory::Premium, 29));
    }
    EXPECT_FALSE(SeasonSaveData::FromText(R"({"SeasonPassName":7})"));
}

TEST(SeasonRecordTest, AChangedPassTakesBackNeitherLevelNorProgressNorAClaim)
{
    const OwnTables tables{{"economy/season_passes.json", "levels", OwnLevels()}};
    // Fills the pass up with copies of its last row, each 3000 points further on, and then scales
    // the points. Scaling last stretches the gaps too, from 3000 to 3900 at 1.3.
    const auto with = [](double factor, int levels) {
        Engine::Json table = Engine::LoadContentJson("economy/season_passes.json"), &rows = table["levels"];
        while (int(rows.size()) < levels) // an update may add some
        {
            Engine::Json row = rows.back();
            row.update({{"place", rows.size()}, {"xp", row["xp"].get<int>() + 3000}});
            rows.push_back(row);
        }
        for (Engine::Json& row : rows) row["xp"] = int(row["xp"].get<double>() * factor);
        for (Engine::Json& season : table["seasons"]) season["rewards"] = Engine::Json::array(); // some are of the last levels
        return table; };
    constexpr int kLevel = 38;
    // Halfway through a level of 3000 points is 1500 in, at 1.3 it is 1950. The pass is read at
    // each call, so the value fits the table of the current row.
    const auto halfway = [] {
        const SeasonPassSO& pass = SeasonPassSO::Of(SeasonNameType::Love2025);
        return (pass.XpOf(kLevel) + pass.XpOf(kLevel + 1)) / 2; };

    // Carried from row to row and written anew after each read, so level 38 has to survive the
    // pass of 30 levels as well.
    std::string stored;
    const struct { double factor; int levels, shownLevel; } rows[] = {
        {1, 40, kLevel}, {1.3, 40, kLevel}, {0.6, 40, kLevel}, {1, 30, 30}, {1, 40, kLevel}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} levels x {}", row.levels, row.factor));
        const OwnTables changed{{"economy/season_passes.json", "", with(row.factor, row.levels)}};
        ResetStatics(); // the table is read again
        if (stored.empty())
        {
            SeasonSaveData record = SeasonSaveData::Fresh(SeasonNameType::Love2025);
            record.SeasonCurrentLevel = kLevel;
            record.SeasonCurrentXP = halfway();
            record.SetClaimed(SeasonRewardCategory::Free, kLevel - 1);
            stored = record.ToText();
        }
        const SeasonSaveData read = SeasonSaveData::FromText(stored).value();
        EXPECT_EQ(read.Level(), row.shownLevel);
        stored = read.ToText();
        EXPECT_TRUE(read.IsClaimed(SeasonRewardCategory::Free, kLevel - 1));
        // The pass of 30 levels has no level 38 to measure by, so it is left out. The 2 allows for
        // rounding in the repeated conversions.
        if (row.shownLevel == kLevel) EXPECT_NEAR(read.SeasonCurrentXP, halfway(), 2);
    }
}
}
