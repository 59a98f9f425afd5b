/*
 * Checks what the game tells analytics, attribution and ad measurement, and what it saves, by
 * reading the lines that the local services log. Tests on ReportsTest play an advertisement or
 * feed the reports directly, while those on TestWorld run the whole game. The log is shared state:
 * TakeLines empties it, so checks on the full log stand before the call that takes from it. The
 * last tests cover the balance of the offerwall and the rewards of playables.
 */
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/JsonABTestType.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/Places.h"
#include "game/kit/ads/AdRevenueReport.h"
#include "game/kit/ads/OfferwallManager.h"
#include "game/kit/ads/PlayableAdsProvider.h"
#include "game/kit/ads/SmartConfigService.h"
#include "tests/kit/ads/AdsWorld.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
namespace
{
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

/// The lines with that text since the last call.
std::vector<std::string> TakeLines(std::string_view text)
{
    // The exchange takes the whole log, so lines without the text are lost too and can't be asked
    // for later.
    std::vector<std::string> lines = std::exchange(Engine::LocalServices::Current().events.lines, {});
    std::erase_if(lines, [&](const std::string& line) { return line.find(text) == std::string::npos; });
    return lines;
}

class ReportsTest : public testing::Test, public AdsWorld
{
protected:
    ReportsTest() { settings.showBannerOnLoad = false; }

    // Reports paid impressions without showing anything, with Count before Tell for each one in
    // turn.
    static void Earn(AdType type, double revenue, int times = 1)
    {
        const PaidImpression paid{.revenue = revenue, .currency = "USD", .type = type, .platform = "p", .network = "n", .unit = "u", .format = "f"};
        for (int i = 0; i < times; ++i)
        {
            AdRevenueReport::Count(paid);
            AdRevenueReport::Tell(paid, AdCallLocation::FreeCash);
        }
    }
};
}

TEST_F(ReportsTest, AWatchedAdvertisementIsToldToEverybodyOnce)
{
    Begin();
    // Drops what the start reported, since the checks below ask for exactly one of each line.
    sent.clear();
    ads->PlayRewardedAd(AdCallLocation::FreeCash, [](bool) {});
    app.Advance(7);
    EXPECT_THAT(sent, Contains("CloudAnalytics: ad_impression (ad_source: invented, value: 0.015, currency: USD)").Times(1));
    EXPECT_THAT(sent, Contains(HasSubstr("unit: REWARDED_mediation-rewarded, ad_format: REWARDED, ad_unit_id: mediation-rewarded, "
                                         "location: freeCash, type: rewarded")).Times(1));
    EXPECT_THAT(sent, Contains(HasSubstr("CloudAnalytics: ad_impression_completed (shop_level: 5, day_Count: 1,")).Times(1));
    EXPECT_THAT(sent, Contains(HasSubstr("AdMeasurement: mediation_rewarded")).Times(1));
    EXPECT_FLOAT_EQ(Prefs::GetDayBaseStatsFloat(DayBasedStatsType::AdRevenue), 0.015f);
}

TEST_F(ReportsTest, EveryTenthFullScreenAdvertisementIsAMilestone)
{
    Begin();
    // Banners and app-open advertisements count towards neither milestone: twenty of them and nine
    // interstitials bring no line.
    Earn(AdType::Banner, 0, 10);
    Earn(AdType::AppOpen, 0, 10);
    Earn(AdType::Interstitial, 0.5, 9);
    EXPECT_THAT(TakeLines("_10_"), IsEmpty());
    Earn(AdType::Interstitial, 0.5);
    EXPECT_THAT(TakeLines("_10_"), ElementsAre("CloudAnalytics: first_10_Inters_Imp (cumulative_ad_revenue: 5)",
                                               "CloudAnalytics: ads_10_impressions (cumulative_ad_revenue: 5)"));
    // That makes nineteen full-screen ones, so nothing is due. The next interstitial is the
    // twentieth of all but only the eleventh of its kind, so just the general milestone comes,
    // still named after ten.
    Earn(AdType::Rewarded, 0, 9);
    EXPECT_THAT(TakeLines("_10_"), IsEmpty());
    Earn(AdType::Interstitial, 0);
    EXPECT_THAT(TakeLines("_10_"), ElementsAre(HasSubstr("ads_10_impressions")));
}

TEST_F(ReportsTest, SmallAmountsAreToldAsSumsAndAnUnknownFormatStaysFromTheHub)
{
    Begin();
    // A sixteenth is exact in binary, so two of them print as 0.125 without rounding. Three are
    // earned by banners in this test, yet the sum that is told holds two.
    Earn(AdType::Banner, 0.0625);
    EXPECT_THAT(TakeLines("totalAmount"), IsEmpty());
    SmartConfigService::Get().canLogBannerRevenueEvent = true;
    Earn(AdType::Banner, 0.0625, 2);
    EXPECT_THAT(sent, Contains("CloudAnalytics: custom_ad_impression (value: 0.125, currency: USD)").Times(1));
    EXPECT_THAT(TakeLines("totalAmount"), ElementsAre(HasSubstr("totalAmount: 0.125")));

    Earn(AdType::Undefined, 0.01);
    EXPECT_THAT(sent, Contains(HasSubstr("Attribution: ad_revenue")));
    EXPECT_THAT(TakeLines("ad_impression_completed"), IsEmpty());
}

TEST_F(ReportsTest, ADayIsSummedUpInNineEventsAndALevelInSeven)
{
    Begin();
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::OrdersPlaced, 2);
    Prefs::AddDayBaseStatsFloat(DayBasedStatsType::TotalOrderValue, 2.25f);
    Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::VipSpawned, 3);
    sent.clear();
    events->LogDayCompletedEvents();
    // 2.25 over 2 orders is 1.125, told with two decimals as 1.13.
    EXPECT_THAT(sent, Contains(HasSubstr("ordering_day_summary (shop_level: 5, day_count: 1, orders_placed: 2, avg_order_value: 1.13,")));
    EXPECT_THAT(TakeLines("CloudAnalytics"), SizeIs(9));
    // The first call used up the day's figures. With no orders the average is told as 0 instead of
    // dividing by zero.
    events->LogDayCompletedEvents();
    EXPECT_THAT(TakeLines("orders_placed"), Contains(HasSubstr("orders_placed: 0, avg_order_value: 0,")));

    events->TrackCurrentLevelProgressionStarted(5);
    EXPECT_THAT(sent, Contains(HasSubstr("vip_level_summary (shop_level: 5, day_count: 1, vip_spawned: 3,")));
    EXPECT_THAT(TakeLines("CloudAnalytics"), SizeIs(7));
    // Starting a level reports the one before it: 2, 6 and 11 give level_1, level_5 and level_10,
    // while 3 gives no such line. The space at the end of each text keeps level_1 from matching
    // level_10.
    for (const int level : {2, 3, 6, 11}) events->TrackCurrentLevelProgressionStarted(level);
    EXPECT_THAT(sent, Contains("Attribution: a token").Times(2));
    EXPECT_THAT(TakeLines(": level_"), ElementsAre(HasSubstr("level_1 "), HasSubstr("level_5 "), HasSubstr("level_10 ")));

    settings.buildType = BuildType::Production;
    // In a production build a suspicious install silences all but one line of what this level
    // start reports.
    Prefs::SetUserInstallSource(UserInstallSourceType::suspicious);
    events->TrackCurrentLevelProgressionStarted(6);
    EXPECT_THAT(sent, ElementsAre(HasSubstr("level_5 ")));
}

TEST(ReportsInStoreTest, TheFirstLaunchIsToldOnceAndTheCountryAtEach)
{
    Engine::Services::ThisDevice().installer = "com.android.vending";
    TestWorld world;
    world.WaitForSplash();
    EXPECT_THAT(TakeLines("CloudAnalytics: "), testing::IsSupersetOf({"CloudAnalytics: user_properties (install_source: mainStore)",
                                                                      "CloudAnalytics: first_open"}));
    Engine::LocalServices::Current().place.country = "BR";
    world.Restart();
    world.WaitForSplash();
    // The earlier take emptied the log, so these are lines of the second launch alone.
    const std::vector<std::string> second = TakeLines("CloudAnalytics: ");
    EXPECT_THAT(second, Contains("CloudAnalytics: the player's country_tier is US"));
    EXPECT_THAT(second, testing::Not(Contains("CloudAnalytics: first_open")));
}

TEST(ReportsInStoreTest, ABoardInTheStreetEarnsOnceAMinuteWhileItIsLookedAt)
{
    TestWorld world;
    world.WaitForSplash();
    // Lets time pass and counts the payments of boards in that time only, as each call empties the
    // log.
    const auto earnings = [&](double seconds) {
        world.Advance(seconds);
        return TakeLines("AdMeasurement: boards").size(); };
    ASSERT_TRUE(world.WalkTo({-7, 0, 4}));
    world.LookAt(Places::kTill);
    EXPECT_EQ(earnings(5), 0u);
    world.LookAt(Places::kAdBoards[0] + glm::vec3(0, 2, 0));
    EXPECT_EQ(earnings(10), 1u);
    EXPECT_EQ(Prefs::GetCumulativeAdRev(), 0);
    world.LookAt(Places::kTill);
    // Looking away earns nothing, but the minute runs out meanwhile. So in the next step only what
    // M opened holds the payment back, and it comes within 5 seconds of closing.
    EXPECT_EQ(earnings(60), 0u);
    world.LookAt(Places::kAdBoards[0] + glm::vec3(0, 2, 0));
    world.Strike(Engine::Key::M);
    EXPECT_EQ(earnings(5), 0u);
    Engine::Tap("Close");
    EXPECT_EQ(earnings(5), 1u);
}

TEST_F(ReportsTest, OnlyAOneTellsAttributionThatThePlayerAgreed)
{
    Monetization::UpdateAttributionConsentOptions("1", '1', 'y');
    // Only the character 1 counts as agreement; y is passed on as 0.
    EXPECT_THAT(TakeLines("sharing_options"), ElementsAre(HasSubstr("eea: 1, ad_personalization: 1, ad_user_data: 0")));
}

TEST(MonetizationTest, NamesAndPlacesOfValues)
{
    EXPECT_EQ(Monetization::FirstLetterCapital("appOpen"), "AppOpen");
    EXPECT_EQ(Monetization::FirstLetterCapital("3D"), "3D");
    // The index is the position among the declared values, not the number. A number that no value
    // has gives -1.
    EXPECT_EQ(Monetization::EnumIndex(JsonABTestType::SecondCashCounter), 10); // its number is 12
    EXPECT_EQ(Monetization::EnumIndex(JsonABTestType(11)), -1);
}

TEST(ReportsInStoreTest, TheWallsOwnBalanceIsNeverOverdrawnAndIsNoEnergy)
{
    TestWorld world;
    world.WaitForSplash();
    OfferwallManager& wall = OfferwallManager::Get();
    wall.AwardCurrency(30);
    wall.SpendCurrency(12);
    // 18 are left after the first two calls, so 19 is one too many: it is refused whole and the 18
    // stay.
    wall.SpendCurrency(19);
    world.Advance(1);
    EXPECT_TRUE(world.log.Contains("SpendCurrency failed"));
    world.log.Clear();
    wall.GetCurrency();
    world.Advance(1);
    EXPECT_TRUE(world.log.Contains("balance: 18"));
    EXPECT_EQ(Prefs::UserEnergy(), 100);
}

TEST(ReportsInStoreTest, PlayablesEarnedOfflineArePaidWhenTheNetworkHasHeardOfThem)
{
    Engine::LocalServices::Current().ads.closedAfter = 6;
    TestWorld world;
    world.WaitForSplash();
    PlayableAdsProvider& playables = PlayableAdsProvider::Get();
    playables.ObserveNetwork(false);
    for (const AdCallLocation location : {AdCallLocation::FreeCash, AdCallLocation::FreeEnergy})
    {
        playables.ShowRewardedAd(location);
        world.Advance(8);
    }
    playables.ShowInterstitial(); // earns nothing
    world.Advance(8);
    EXPECT_EQ(Engine::LocalServices::Current().ads.opened, 3);
    EXPECT_EQ(Prefs::UserCash(), 40);
    // Two rewards are waiting, 10 cash and 10 energy, so the third name pays nothing.
    playables.OnUserClaimedRewards(std::vector<std::string>{"a", "b", "c"});
    EXPECT_EQ(Prefs::UserCash(), 50);
    EXPECT_EQ(Prefs::UserEnergy(), 110);
}
}
