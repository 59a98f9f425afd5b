/*
 * Compares the lines that reach the analytics services with what EventsTracker was told to report.
 * Begin loads the scene, which sends events of its own, so tests that look at the whole list clear
 * it first, while others read the newest cloud line. Later tests cover the session count, the play
 * time and the helpers in Monetization.
 */
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "tests/kit/ads/AdsWorld.h"

using namespace Marrowby;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace
{
struct EventsTrackerTest : testing::Test, AdsWorld
{
    /// What the cloud got, because it gets values as they are.
    std::string Last() const
    {
        // Searches from the newest line backwards. At least one cloud line must have been sent
        // before.
        return *std::ranges::find_if(sent.rbegin(), sent.rend(), [](const std::string& line) { return line.starts_with("Cloud"); });
    }
};
}

TEST_F(EventsTrackerTest, AnEventGoesToThoseWhomTheCallerAndTheSettingsName)
{
    Begin();
    // An event reaches the services that the settings and the caller have in common; in the last
    // row there are none.
    const struct { SDKType settings, caller; std::vector<std::string> sent; } rows[] = {
        {SDKType::All, SDKType::All, {"GameAnalytics: recycled (boxes: 3)", "CloudAnalytics: recycled (boxes: 3)",
                                      "Attribution: event_name: recycled, boxes: 3"}},
        {SDKType::All, SDKType::CloudAnalytics, {"CloudAnalytics: recycled (boxes: 3)"}},
        {SDKType::GameAnalytics, SDKType::All, {"GameAnalytics: recycled (boxes: 3)"}},
        {SDKType::GameAnalytics, SDKType::CloudAnalytics, {}},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} {}", row.settings, row.caller));
        sent.clear();
        events->SetSettings(row.settings, false, false, false);
        events->TrackEvent("recycled", {{"boxes", 3}}, row.caller, false);
        EXPECT_EQ(sent, row.sent);
    }
}

TEST_F(EventsTrackerTest, AServiceThatIsntReadyIsLeftOut)
{
    // Set before Begin, because the services start there. GameAnalytics and the cloud drop out,
    // and Attribution still gets its line.
    Engine::LocalServices::Current().events.script.works = false;
    Begin();
    sent.clear();
    events->TrackEvent("start", SDKType::All, false);
    EXPECT_THAT(sent, ElementsAre("Attribution: event_name: start"));
}

TEST_F(EventsTrackerTest, FromASuspiciousInstallationComesOnlyWhatMustCome)
{
    Begin();
    Prefs::SetUserInstallSource(UserInstallSourceType::suspicious);
    sent.clear();
    // The build type decides: a test build sends everything, while production sends only what is
    // marked true in the last argument, so "b" is missing.
    settings.buildType = BuildType::Test;
    events->TrackEvent("a", SDKType::CloudAnalytics, false);
    settings.buildType = BuildType::Production;
    events->TrackEvent("b", SDKType::CloudAnalytics, false);
    events->TrackEvent("c", SDKType::CloudAnalytics, true);
    EXPECT_THAT(sent, ElementsAre("CloudAnalytics: a", "CloudAnalytics: c"));
}

TEST_F(EventsTrackerTest, IdentifiersAreInNoLog)
{
    settings.showLogsOnDevice = settings.showMonetizationLogs = true;
    settings.attributionGameDataToken = settings.mediationSdkKey = "secret";
    settings.mediationRewardedId = "the-unit"; // services hear which unit has earned something
    // Captures from before the start, when the services are given their keys.
    Engine::LogCapture log;
    Begin();
    events->TrackEvent("start", SDKType::All, false);
    ads->PlayRewardedAd(AdCallLocation::FreeCash, {});
    app.Advance(10);
    // Proves that logging was on; otherwise the absence of the secrets would mean nothing.
    EXPECT_TRUE(log.Contains("EventLogged(Attribution):start"));
    EXPECT_FALSE(log.Contains("secret"));
    EXPECT_FALSE(log.Contains("the-unit"));
    EXPECT_THAT(sent, Not(Contains(HasSubstr("secret"))));
}

TEST_F(EventsTrackerTest, TheCatalogueOfEvents)
{
    Begin();
    Prefs::SetDayCount(4);
    // Set by hand, so that the lines below have a fixed playtime.
    events->totalPlayTime = 90;
    events->TrackTutorialStepStatus(TutorialStepType::storyViewed);
    // Compared as a whole, so a renamed, missing or moved parameter fails here.
    EXPECT_EQ(Last(), "CloudAnalytics: tutorial_in_progress (shop_level: 5, day_count: 4, currency_balance_cash: 40, "
                      "currency_balance_energy: 100, playtime: 90, step_id: 3, step_name: storyViewed, test_name: Unassigned, "
                      "test_bucket: Unassigned, test_start_date: Unassigned, country_tier: US)");
    // This step isn't in the sequence and gets 999. Once it has replaced priceAdjusted, it takes
    // over that step's number, 10.
    events->TrackTutorialStepStatus(TutorialStepType::itemUpgraded);
    EXPECT_THAT(Last(), HasSubstr("step_id: 999"));
    events->ReplaceTutorialSequenceStep(TutorialStepType::priceAdjusted, TutorialStepType::itemUpgraded);
    events->TrackTutorialStepStatus(TutorialStepType::itemUpgraded);
    EXPECT_THAT(Last(), HasSubstr("step_id: 10"));

    events->TrackTipJarEvents(false, TipClaimType::RV, 12.5f, 40);
    EXPECT_THAT(Last(), HasSubstr("tip_jar (shop_level: 5, day_count: 4, action: claim, claim_type: rv, cash_amount: 12.5, "
                                  "jar_fill_pct: 40)"));

    events->TrackNpsSubmission({});
    EXPECT_THAT(Last(), HasSubstr("nps_survey (shop_level: 5, day_count: 4, responses: {})"));
    // The second number of each pair is reported, under the number of its question. The result is
    // ordered by question, not by the order given here: 1 comes before 5.
    const std::vector<NpsPlayerQuestionInfo> answers = {
        {NpsQuestionId::CameraControls, {{2, 1}}}, {NpsQuestionId::StockingTasks, {{0, 3}}}};
    events->TrackNpsSubmission(answers);
    EXPECT_THAT(Last(), HasSubstr("responses: {\"1\": 3,\"5\": 1}"));

    // The kind of step is left out on opening and added on claiming.
    events->TrackRollingOffersEvent("open", RollingOffersType::Free, 2, 12, "Cash");
    EXPECT_EQ(Last(), "CloudAnalytics: rolling_offer (shop_level: 5, action: open, offer_id: Free, step_index: 2, steps_total: 12)");
    events->TrackRollingOffersEvent("claim", RollingOffersType::Free, 2, 12, "Cash");
    EXPECT_THAT(Last(), HasSubstr("steps_total: 12, step_type: Cash)"));

    events->SeasonPassRewClaimed(SeasonNameType::Xmas24, 3, SeasonRewardCategory::Premium, SeasonRewardType::Tile, 8);
    EXPECT_EQ(Last(), "CloudAnalytics: season_pass (event_name: Xmas24, playtime: 90, tier_unlocked: 3, rewards_claimed_id: 8, "
                      "rewards_claimed_type: Tile, rewards_claimed_rarity: Premium)");
}

TEST_F(EventsTrackerTest, TheManagersPassNamesWhatWasClaimed)
{
    Begin();
    // A single cash reward is named plainly; further ones are joined with colons. Decor has no
    // amount, so energy with the cat gives two names but just the 5. The cat has a name of its
    // own, and the fish tank is simply decor.
    const struct { int cash, energy; DecorType decor; const char* expected; } rows[] = {
        {0, 0, DecorType::None, "item_claimed: none, reward_amount: 0)"},
        {50, 0, DecorType::None, "item_claimed: cash, reward_amount: 50)"},
        {50, 5, DecorType::None, "item_claimed: :cash:energy, reward_amount: :50:5)"},
        {0, 5, DecorType::MSP_Cat_Companion, "item_claimed: :energy:cat, reward_amount: 5)"},
        {0, 0, DecorType::MSP_Fish_Tank, "item_claimed: decor, reward_amount: 0)"},
    };
    for (const auto& row : rows)
    {
        events->TrackMSPEvent("claim", "Free", row.cash, row.energy, row.decor);
        EXPECT_THAT(Last(), HasSubstr(row.expected));
    }
}

TEST_F(EventsTrackerTest, PerformanceIsReportedAfterEach5MinutesOfPlay)
{
    Begin();
    sent.clear();
    // With the 3 s of Begin this makes 298, just short of 300; the next 10 s pass the mark.
    app.Advance(295);
    EXPECT_THAT(sent, Not(Contains(HasSubstr("performance_stats"))));
    app.Advance(10);
    // Matches the beginning of the number, so 60 fits as well as 61.5.
    EXPECT_THAT(sent, Contains(AllOf(HasSubstr("performance_stats"), HasSubstr("average_fps: 6"))));
}

TEST_F(EventsTrackerTest, OnlyANewStartCountsAsASession)
{
    Begin(10);
    EXPECT_EQ(events->sessionCount, 1);
    EXPECT_NEAR(events->totalPlayTime, 10, 1);
    Engine::World::Current().ReloadScene();
    app.Advance(1);
    // Asked for anew after the reload; the session must go on instead of being counted again.
    EXPECT_EQ(EventsTracker::Get().sessionCount, 1);
    // Hiding the application is the moment at which the count and the play time must be in the
    // preferences: 10 s before the reload and 1 s after it.
    app.SetPaused(Engine::Application::kHidden, true);
    EXPECT_EQ(Prefs::SessionCountPrefs(), 1);
    EXPECT_NEAR(Prefs::TotalPlayTime(), 11, 1);
}

TEST(MonetizationTest, MemoryIsRoundedUpToATenthOfAGigabyte)
{
    // 3800 / 1024 is about 3.71 and becomes 3.8; 2049 is just over 2 and becomes 2.1, while 2048
    // stays exactly 2.
    const struct { int megabytes; float gigabytes; } rows[] = {{4096, 4}, {3800, 3.8f}, {2048, 2}, {2049, 2.1f}};
    for (const auto& row : rows)
    {
        Engine::Services::ThisDevice().memoryMegabytes = row.megabytes;
        EXPECT_EQ(Monetization::RamSize(), row.gigabytes);
    }
}

TEST(MonetizationTest, TheFirstLaunchIsRemembered)
{
    // The question changes its own answer: the first call returns false and remembers the launch,
    // so the second returns true.
    EXPECT_FALSE(Monetization::ShowAppOpenAfterwards());
    EXPECT_TRUE(Monetization::ShowAppOpenAfterwards());
    EXPECT_EQ(Monetization::TimeSpanFromInstall().count(), 0);
    // Moves only the clock; the moment from which the span is counted stays, so it grows by
    // exactly these 48 hours.
    Engine::Time::SetUtc(Engine::Time::Utc() + std::chrono::hours(48));
    EXPECT_EQ(Monetization::TimeSpanFromInstall(), std::chrono::hours(48));
}
