// What opens by itself comes one after another, and not while the player is busy.
#include "engine/services/Services.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/ads/AdsManager.h"
#include "game/play/Gate.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "tests/texts/Words.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
namespace
{
// Plays the whole game through several openings on their own, with the level card, the survey and
// the advertisement countdown competing for the player's attention.
class InterruptionsTest : public testing::Test
{
protected:
    InterruptionsTest()
    {
        // The member world exists before this body runs, so its first start comes too early for
        // these values. The loop therefore waits through that start, restarts once and waits
        // through the second.
        Engine::LocalServices::Current().remote.values = {{"json_NPS", std::string(R"({"introLevel": 1})")}};
        for (int start = 0; start < 2; ++start) // fetched values count from the next one
        {
            world.WaitForSplash();
            world.Advance(3);
            if (start == 0) world.Restart();
        }
    }
    static void OpenStore() { Engine::World::Current().Find<Gate>()->ShopOpenClose(true, true); }
    static bool IsCelebrated() { return UIManager::Get().HUDPanelManager->LevelUpHandler()->IsPanelActive(); }
    static bool IsSurveyOffered() { return std::ranges::count(Engine::ShownTexts(), "SurveyOfferHeading"_text) > 0; }
    /// Without waiting for anything.
    void ReachNextLevel()
    {
        // The gain is exactly what the current level still lacks: with a maximum of 100 and 40
        // points held, it would be 60.
        const int next = ShopDataManager::Get().GetShopLevelWiseXp(Prefs::UserLevel()).max;
        UIManager::Get().AddUpdate_UserXp(next - Prefs::UserXp(), false, false);
    }

    TestWorld world;
};

TEST_F(InterruptionsTest, TheNextLevelIsCelebratedAMinuteLaterOrInTheEvening)
{
    OpenStore();
    // Both rounds reach a second level right after closing the first card. By day 50 seconds are
    // too few and 65 enough; in the evening the card is already there at 50.
    for (const bool isEvening : {false, true})
    {
        ReachNextLevel();
        ASSERT_TRUE(world.AdvanceUntil(IsCelebrated, 70));
        Engine::Tap("NoThanks");
        ReachNextLevel();
        if (isEvening) UIManager::Get().SkipShopHours(20);
        world.Advance(50);
        EXPECT_EQ(IsCelebrated(), isEvening);
        world.Advance(15);
        EXPECT_TRUE(IsCelebrated());
        Engine::Tap("NoThanks");
    }
}

TEST_F(InterruptionsTest, ALevelReachedByDayBringsTheSurveyInTheMorning)
{
    OpenStore();
    ReachNextLevel();
    ASSERT_TRUE(world.AdvanceUntil(IsCelebrated, 70));
    Engine::Tap("NoThanks");
    world.Advance(90);
    EXPECT_FALSE(IsSurveyOffered());
    UIManager::Get().SkipShopHours(20);
    // An empty reason means that the button can be tapped, so this waits for the moment when the
    // day may be ended.
    const auto isOver = [] { return Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), "EndTheDay").empty(); };
    ASSERT_TRUE(world.AdvanceUntil(isOver, 200));
    // Neither 90 seconds of daytime nor the end of the opening hours brings the survey; the day
    // has to be ended first.
    EXPECT_FALSE(IsSurveyOffered());
    Engine::Tap("EndTheDay");
    world.Advance(1);
    world.Strike(Engine::Key::Escape);
    EXPECT_TRUE(world.AdvanceUntil(IsSurveyOffered, 5));
}

TEST_F(InterruptionsTest, NoAdvertisementIsAnnouncedOverAPanelNorRightAfterALevelsCard)
{
    OpenStore();
    AdsManager& ads = AdsManager::Get();
    // With no unit marked as empty, an advertisement can load, and the wait below makes sure that
    // one is ready. A missing countdown then cannot be blamed on a missing advertisement.
    Engine::LocalServices::Current().ads.emptyUnits.clear();
    Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseXp(10).min);
    // This is an attempt, not just a look: it skips the gap between advertisements and reports a
    // finished action, so only the panel or the recent card can hold the countdown back.
    const auto announces = [] {
        AdsManager::Get().BypassAdsGapTimer();
        AdsCaller::Get().ActionFinished();
        const auto isCountdown = [](const std::string& text) { return text.find("AD break in") != std::string::npos; };
        return std::ranges::any_of(Engine::ShownTexts(), isCountdown); };
    ASSERT_TRUE(world.AdvanceUntil([&] { return ads.InterstitialAdAvailableIfNotDoRequest(); }, 120));
    UIManager::Get().HUDPanelManager->LevelUpHandler()->StartLevelFilling(true);
    ASSERT_TRUE(world.AdvanceUntil(IsCelebrated, 5));
    EXPECT_FALSE(announces());
    Engine::Tap("NoThanks");
    world.Advance(20);
    EXPECT_FALSE(announces());
    // 20 and 42 seconds make 62 since the card was closed, and the countdown is allowed again.
    world.Advance(42);
    EXPECT_TRUE(announces());
}
}
}
