/*
 * Puts AdsManager through rewarded advertisements, interstitials, the banner, the rectangle, its
 * start and its reports. Whatever the networks should meet while loading is set in the script or
 * the settings before Begin, which loads the scene and gives them time. After that a test asks for
 * an advertisement, advances the application and looks at the answers, the screen or the number
 * opened. Callbacks that must stay silent fail the test when they are called.
 */
#include "engine/time/Time.h"
#include "engine/ui/Tap.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/kit/ads/MediationAdNetwork.h"
#include "tests/kit/ads/AdsWorld.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
struct AdsManagerTest : testing::Test, AdsWorld
{
    std::vector<bool> answers;
    // Collects answers in order, so a missing or a doubled one shows as well as a wrong one.
    RewardCallback Answer() { return [this](bool watched) { answers.push_back(watched); }; }
    // Takes any text on the screen for the banner, so it tells the truth only while nothing else
    // is showing text.
    static bool IsBannerShown() { return !Engine::ShownTexts().empty(); }
};
}

// Rewarded advertisements

TEST_F(AdsManagerTest, ARewardIsPaidOnceForWatchingAndNotForClosingEarly)
{
    Begin();
    // Staying long enough counts as watching even if the advertisement isn't over: of 60 s, 10 are
    // too few and 26 are enough.
    const struct { const char* name; double length, closedAfter; bool paid; } rows[] = {
        {"watched", 5, 6, true}, {"closed early", 5, 2, false}, {"open for 10 s", 60, 10, false}, {"open for 26 s", 60, 26, true}};
    int watched = 0;
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.name);
        answers.clear();
        script.length = row.length;
        script.closedAfter = row.closedAfter;
        ads->PlayRewardedAd(AdCallLocation::FreeCash, Answer());
        // Outlasts the longest row, which closes after 26 s.
        app.Advance(30);
        EXPECT_THAT(answers, ElementsAre(row.paid));
        // The expected count grows inside the comparison: 1, 1, 1, 2.
        EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::RewardedAdsCount), watched += row.paid);
    }
}

TEST_F(AdsManagerTest, WithNothingToShowTheCallerIsNotAnsweredAndTheNextOneTakesItsPlace)
{
    // Empties the units of both networks, so that none can step in for another.
    script.emptyUnits = {"direct-rewarded-1", "direct-rewarded-2", "mediation-rewarded"};
    Begin();
    // Must stay silent to the end of the test, also when something can be shown again: this caller
    // has been dropped.
    ads->PlayRewardedAd(AdCallLocation::FreeCash, [](bool) { ADD_FAILURE(); });
    app.Advance(60);
    EXPECT_FALSE(ads->RewardedAdAvailable());
    script.emptyUnits.clear();
    // Answers false but sends a request, which is why one is there a second later.
    EXPECT_FALSE(ads->RewardedAdAvailableIfNotDoRequest());
    app.Advance(1);
    ads->PlayRewardedAd(AdCallLocation::FreeCash, Answer());
    app.Advance(10);
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(AdsManagerTest, AnAdvertisementThatCantOpenPaysNothing)
{
    Begin();
    // Set after Begin, so the advertisement has loaded and fails only on opening. Unlike a caller
    // for whom nothing was loaded, this one is answered with false.
    script.opens = false;
    ads->PlayRewardedAd(AdCallLocation::FreeCash, Answer());
    app.Advance(1);
    EXPECT_THAT(answers, ElementsAre(false));
}

TEST_F(AdsManagerTest, AUnitWithoutAnythingHandsOverToTheNextAndOneNetworkToTheOther)
{
    // Leaves just direct-rewarded-2 to serve, so an answer proves both the change of network and
    // the change of unit.
    script.emptyUnits = {"mediation-rewarded", "direct-rewarded-1"};
    Begin();
    ads->PlayRewardedAd(AdCallLocation::FreeCash, Answer());
    app.Advance(10);
    EXPECT_THAT(answers, ElementsAre(true));
}

// Interstitials

TEST_F(AdsManagerTest, OneInterstitialComesEach4MinutesExceptOnComingBack)
{
    // Must exist before Begin, so that the manager starts with 240 s, and stay until the test
    // ends.
    const OwnTables tables{{"smart_configs.json", "interstitials_abtest/timeIntervalPassive", 240}};
    Begin();
    // Times add up from row to row. The first comes between 63 and 121 s after the start. The one
    // on coming back ignores the gap but starts it anew: 180 s after it closed is too soon, and
    // 180 + 61 = 241 s is enough.
    const struct { double after; AdCallLocation location; bool plays; } rows[] = {
        {60, AdCallLocation::Auto, false}, {58, AdCallLocation::Auto, true}, {60, AdCallLocation::AppUnpause, true}, // the first comes sooner
        {180, AdCallLocation::CustomerProcessed, false}, {61, AdCallLocation::CustomerProcessed, true}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(Engine::NameOf(row.location));
        app.Advance(row.after);
        // Set back to 0, so that the count can be compared with the yes or no of the row.
        script.opened = 0;
        ads->PlayInterstitialAd(row.location);
        app.Advance(0.1);
        EXPECT_EQ(script.opened, row.plays);
        if (row.plays) app.Advance(6);
    }
    ads->InterstitialAdsConfig.enabled = false;
    ads->BypassAdsGapTimer();
    ads->PlayInterstitialAd(AdCallLocation::Auto);
    app.Advance(0.1);
    // Still the 1 of the last row: when switched off, nothing opens even with the gap bypassed.
    EXPECT_EQ(script.opened, 1);
}

TEST_F(AdsManagerTest, TheGapEndsAlsoWhenFramesAreLongerThanASecond)
{
    Begin();
    Engine::Time::SetScale(100); // 1.7 s a frame
    // One second here is 100 s of game time, too short for the first gap; the next one brings it
    // to about 200 s.
    app.Advance(1);
    EXPECT_FALSE(ads->adsGapOver);
    app.Advance(1);
    EXPECT_TRUE(ads->adsGapOver);
}

TEST_F(AdsManagerTest, AnInterstitialAskedForAsARewardPaysAfter5SecondsWithTheUsualSettings)
{
    Begin();
    // This variant blocks interstitials, so the first request is refused without any answer.
    ABTestData::SetVariant(ABTestType::NoInterstitials, "test_block_inters_true");
    ads->PlayRewardedInterstitialAd(AdCallLocation::AppUnpause, [](bool) { ADD_FAILURE(); }); // refused
    app.Advance(10);
    for (const double seconds : {4, 6})
    {
        script.closedAfter = seconds;
        // With this set, the request gets through in spite of the variant.
        ads->isRewardedInterstitial = true;
        ads->PlayRewardedInterstitialAd(AdCallLocation::MiniPassReward, Answer());
        app.Advance(10);
        // The vector is empty for 4 s and holds one true for 6 s: closing early brings no answer
        // at all, not a false one.
        EXPECT_EQ(answers, std::vector<bool>(seconds > 5, true));
    }
    EXPECT_EQ(ads->GetLastCallLocation(AdType::Interstitial), AdCallLocation::MiniPassReward);
}

TEST_F(AdsManagerTest, OfSeveralAdvertisementsAskedForInOneFrameOnlyTheFirstOpensAndPays)
{
    Begin();
    // No time passes between the four requests, so the first hasn't opened yet when the others
    // come and must already keep them out.
    ads->PlayRewardedAd(AdCallLocation::FreeCash, Answer());
    ads->PlayRewardedAd(AdCallLocation::FreeCash, [](bool) { ADD_FAILURE(); });
    ads->PlayRewardedInterstitialAd(AdCallLocation::MiniPassReward, [](bool) { ADD_FAILURE(); });
    ads->PlayInterstitialAd(AdCallLocation::AppUnpause);
    app.Advance(10);
    EXPECT_EQ(script.opened, 1);
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(AdsManagerTest, InterstitialsCanTakeThePlaceOfRewardedOnes)
{
    Begin();
    ads->ResetRewardedValues({.interstitialAdFormat = true});
    ads->PlayRewardedAd(AdCallLocation::FreeCash, Answer());
    app.Advance(10);
    EXPECT_THAT(answers, ElementsAre(true));
    // Counted by what was really shown, an interstitial, though a rewarded one was asked for.
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::InterstitialAdsCount), 1);
}

// The banner

TEST_F(AdsManagerTest, TheBannerShowsFromLevel3OnWhileNoPanelIsOpen)
{
    Begin();
    EXPECT_TRUE(IsBannerShown());
    ads->HideAndBlockBanner();
    // A plain request doesn't lift the block; ShowAndAllowBanner does.
    ads->ShowBanner(AdCallLocation::Banner);
    EXPECT_FALSE(IsBannerShown());
    ads->ShowAndAllowBanner();
    EXPECT_TRUE(IsBannerShown());
    Prefs::SetUserLevel(2);
    // A change of level isn't noticed at once but at the next of the repeated requests, which
    // comes within 31 s.
    app.Advance(31); // it is asked for again and again
    EXPECT_FALSE(IsBannerShown());
    Prefs::SetUserLevel(3);
    app.Advance(31);
    EXPECT_TRUE(IsBannerShown());
}

TEST_F(AdsManagerTest, APanelThatClosesDoesntBringTheBannerBackWhileTheDailyChainRuns)
{
    Begin();
    // The chain's block and the panel's are separate, and the banner returns only when both are
    // lifted, then without any time passing.
    ads->BlockBannerForDailyChainRewards(true);
    ads->HideAndBlockBanner();
    ads->ShowAndAllowBanner();
    EXPECT_FALSE(IsBannerShown());
    ads->BlockBannerForDailyChainRewards(false);
    EXPECT_TRUE(IsBannerShown());
}

TEST_F(AdsManagerTest, TheDirectNetworksRectangleGoesWhenItGetsAnotherPlace)
{
    // Without the banner, the rectangle alone can put text on the screen, which the checks below
    // rely on.
    settings.showBannerOnLoad = false;
    settings.mrecAdSdkType = AdSdkType::Direct;
    Begin();
    ads->ShowMrec(AdCallLocation::LoadingScreen);
    app.Advance(2);
    // The place it already has: the rectangle stays. Only a different one takes it away.
    ads->RepositionMrec(settings.directMrecPos);
    EXPECT_THAT(Engine::ShownTexts(), testing::Not(testing::IsEmpty()));
    ads->RepositionMrec(Engine::AdPosition::Top);
    EXPECT_THAT(Engine::ShownTexts(), testing::IsEmpty());
    EXPECT_EQ(settings.directMrecPos, Engine::AdPosition::Top);
}

TEST_F(AdsManagerTest, TheRectangleTakesTheBannersPlaceForAWhile)
{
    Begin();
    const std::vector<std::string> banner = Engine::ShownTexts();
    ads->ShowMrec(AdCallLocation::LoadingScreen);
    EXPECT_NE(Engine::ShownTexts(), banner);
    // Asking for the banner while the rectangle is up changes nothing on the screen.
    ads->ShowBanner(AdCallLocation::Banner);
    EXPECT_NE(Engine::ShownTexts(), banner);
    ads->HideMrec();
    EXPECT_EQ(Engine::ShownTexts(), banner);
}

// Starting

TEST_F(AdsManagerTest, TheNetworksStartOnceTheDeviceIsOnline)
{
    Engine::Services::ThisDevice().isNetworkReachable = false;
    Begin(20);
    EXPECT_FALSE(ads->RewardedAdAvailable());
    Engine::Services::ThisDevice().isNetworkReachable = true;
    // The networks must notice the connection by themselves, start and load within these 5 s.
    app.Advance(5);
    EXPECT_TRUE(ads->RewardedAdAvailable());
}

TEST_F(AdsManagerTest, ADeviceWithLittleMemoryUsesOnlyTheDirectNetwork)
{
    Engine::Services::ThisDevice().memoryMegabytes = 1024;
    Begin(11);
    // The manager overwrites the four choices in the settings, so that nothing is asked of the
    // network it leaves out.
    for (const AdSdkType type : {settings.bannerAdSdkType, settings.mrecAdSdkType, settings.rewardedAdPriority, settings.appOpenSdkType})
        EXPECT_EQ(type, AdSdkType::Direct);
    EXPECT_FALSE(ads->Owner()->Get<MediationAdNetwork>()->isInitialized);
    EXPECT_TRUE(IsBannerShown());
    ads->PlayRewardedAd(AdCallLocation::FreeCash, Answer());
    app.Advance(10);
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(AdsManagerTest, AdvertisementsGoOnWhenTheSceneWasReloaded)
{
    Begin();
    Engine::World::Current().ReloadScene();
    app.Advance(1);
    // The manager must survive the reload as the same object; the pointer taken in Begin is used
    // again below.
    EXPECT_EQ(AdsManager::Instance(), ads);
    ads->PlayRewardedAd(AdCallLocation::FreeCash, Answer());
    app.Advance(10);
    EXPECT_THAT(answers, ElementsAre(true));
}

TEST_F(AdsManagerTest, AnalyticsHearsOfEachRequest)
{
    Begin();
    Prefs::SetUserCash(12.5f);
    Prefs::SetUserEnergy(7);
    events->totalPlayTime = 90;
    // Loading has already sent reports, among them one for the banner. That is why the rewarded
    // one below is number 2 in all and 1 of its type, and the next banner number 3 and 2.
    sent.clear();
    ads->PlayRewardedAd(AdCallLocation::ClaimTip, {});
    ads->ShowBanner(AdCallLocation::Banner);
    // Cash of 12.5 is reported as 12, and the banner's location as auto, whatever the caller
    // passed.
    EXPECT_THAT(sent, ElementsAre(
        "GameAnalytics: adImpressionExpected (level: 5, currencyBalanceCash: 12, currencyBalanceEnerty: 7, playtime: 90, "
        "location: claimTip, adCount: 2, adTypeCount: 1, type: rewarded)",
        HasSubstr("location: auto, adCount: 3, adTypeCount: 2, type: banner")));
}
