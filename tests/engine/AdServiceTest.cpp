/*
 * Drives advertisements through a running Application with simulated time: a unit is loaded and
 * shown, its buttons are tapped, and the order of the reports is compared. The fixture subscribes
 * once and gathers the reports, and Show brings a format onto the screen. Where a test sets the
 * AdScript, the script decides how the showing ends and no taps are needed.
 */
#include "engine/Application.h"
#include "engine/services/Services.h"
#include "engine/ui/Tap.h"

using namespace Engine;
using enum AdReport::What;
using testing::ElementsAre;

namespace
{
struct AdServiceTest : testing::Test
{
    // Stands first, so the services below are looked up while it exists and it is destroyed last.
    Application app;
    AdScript& script = LocalServices::Current().ads;
    AdService& ads = Services::DirectAds();
    std::vector<AdReport::What> reports;
    // Paid is left out, so the expected lists needn't name it. The subscription is declared after
    // reports and therefore ends before the list it writes to.
    Subscription _reports = ads.onReport.Add([this](const AdReport& report) {
        if (report.what != AdReport::What::Paid) reports.push_back(report.what); });

    void Show(AdFormat format)
    {
        ads.Load(format, "unit");
        app.Advance(0.3);
        ads.Show(format, "unit");
        EXPECT_FALSE(app.IsPaused()); // the caller's frame ends first
        app.Advance(0.1);
    }
};
}

TEST_F(AdServiceTest, ARewardIsEarnedByWatchingAndTheGameStandsStillUntilThePlayerCloses)
{
    Show(AdFormat::Rewarded);
    EXPECT_TRUE(app.IsPaused());
    const double before = Time::Now();
    Tap("CloseAd");
    app.Advance(60); // the question holds the advertisement up
    Tap("AdKeepWatching");
    // 0.1 s from Show, about 0.5 s before the press and 4.3 s here make 4.9 s watched. The next
    // 0.4 s bring it to 5.3 s, and the reward falls in between.
    app.Advance(4.3); // with the half second before the cross took a press
    EXPECT_THAT(reports, ElementsAre(Loaded));
    app.Advance(0.4);
    EXPECT_THAT(reports, ElementsAre(Loaded, Earned));
    EXPECT_EQ(Time::Now(), before);
    Tap("CloseAd");
    app.Advance(0.1);
    EXPECT_FALSE(app.IsPaused());
    EXPECT_THAT(reports, ElementsAre(Loaded, Earned, Closed));
    EXPECT_THAT(ShownTexts(), ElementsAre());
}

TEST_F(AdServiceTest, LeavingEarlyEarnsNothing)
{
    Show(AdFormat::Rewarded);
    Tap("CloseAd");
    Tap("AdLeave");
    app.Advance(10);
    EXPECT_THAT(reports, ElementsAre(Loaded, Closed));
    EXPECT_FALSE(app.IsPaused());
}

TEST_F(AdServiceTest, WithoutARewardItCanBeClosedAfter5Seconds)
{
    Show(AdFormat::Interstitial);
    EXPECT_EQ(WhyNotTap(static_cast<Widget*>(nullptr), "CloseAd"), "not shown");
    app.Advance(5);
    Tap("CloseAd");
    app.Advance(0.1);
    EXPECT_THAT(reports, ElementsAre(Loaded, Closed));
}

TEST_F(AdServiceTest, TestsDecideWhatIsLoadedAndHowLongSomebodyWatches)
{
    // Show and Advance let 7.1 s pass, longer than either closedAfter, so the script has closed
    // the advertisement by then. 6 s earn the reward, 2 s don't.
    const struct { const char* name; double closedAfter; bool opens; std::vector<AdReport::What> reports; } rows[] = {
        {"watched", 6, true, {Loaded, Earned, Closed}},
        {"closed early", 2, true, {Loaded, Closed}},
        {"can't open", 2, false, {Loaded, NotShown}},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.name);
        reports.clear();
        script.closedAfter = row.closedAfter;
        script.opens = row.opens;
        Show(AdFormat::Rewarded);
        app.Advance(7);
        EXPECT_EQ(reports, row.reports);
        EXPECT_FALSE(app.IsPaused());
    }
    reports.clear();
    script.emptyUnits = {"unit"};
    ads.Load(AdFormat::Rewarded, "unit");
    app.Advance(1);
    EXPECT_THAT(reports, ElementsAre(NotLoaded));
}

TEST_F(AdServiceTest, ABannerThatIsAskedForAppearsOnceItIsLoadedAndStaysWhenTheSceneIsReloaded)
{
    World::Current().LoadScene([] { return std::make_unique<Object>("Scene"); });
    ads.Load(AdFormat::Banner, "unit");
    // Asked for before loading is done: nothing is visible after 0.1 s, but the banner is there
    // after 0.3 s without a second call.
    ads.Show(AdFormat::Banner, "unit");
    app.Advance(0.1);
    EXPECT_TRUE(ShownTexts().empty());
    app.Advance(0.2);
    EXPECT_FALSE(ShownTexts().empty());
    World::Current().ReloadScene();
    app.Advance(0.1);
    EXPECT_FALSE(ShownTexts().empty());
    EXPECT_FALSE(app.IsPaused());
    ads.Hide(AdFormat::Banner, "unit");
    EXPECT_TRUE(ShownTexts().empty());
}
