/*
 * Checks the game clock, from the plain rules for its text and the sunset to whole days in a
 * running game. The fixture counts the minutes and new days that the hub reports, while the tests
 * move time on by frames. The remaining time is kept in the preferences: it is set before a start
 * and outlives the scene, which lets tests destroy the game and begin again as a player who quits
 * and returns.
 */
#include "engine/time/Time.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Sky.h"
#include "game/economy/DayRules.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "tests/kit/GameUi.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using testing::Contains;
using testing::Not;

namespace
{
struct DayTest : testing::Test, GameUi
{
    int minutes = 0, days = 0;
    Engine::Subscription _minutes, _days;

    // The counters aren't reset, so after a second start they go on from the first.
    void Start(double seconds = 2.1)
    {
        Begin(seconds);
        _minutes = hub->onGameClockOneSecondPassed.Add([this] { ++minutes; });
        _days = hub->onNewDayStart.Add([this] { ++days; });
    }
    std::vector<std::string> Shown() const { return Engine::ShownTexts(canvases.hud); }
};
// A day of 720 game minutes thus lasts 420 real seconds.
constexpr double kMinute = 7 / 12.0; // real seconds of a game minute
}

TEST_F(DayTest, TheClockShowsTwelveHours)
{
    const struct { int minute; const char* text; } rows[] = {
        {0, "12:00 AM"}, {61, "01:01 AM"}, {540, "09:00 AM"}, {719, "11:59 AM"}, {720, "12:00 PM"}, {780, "01:00 PM"}, {1260, "09:00 PM"}};
    for (const auto& row : rows) EXPECT_EQ(ClockText(row.minute), row.text);
}

TEST_F(DayTest, TheSunSetsBetween180And90MinutesBeforeClosing)
{
    // The share grows evenly over the 90 minutes: (180 - 135) / 90 = 0.5. The sun loses half its
    // strength at most, so that share gives 1 - 0.25 = 0.75.
    const struct { int left; float share, sun; } rows[] = {{181, 0, 1}, {180, 0, 1}, {135, 0.5f, 0.75f}, {90, 1, 0.5f}, {0, 1, 0.5f}};
    for (const auto& row : rows)
    {
        EXPECT_FLOAT_EQ(SunsetShare(row.left, 180), row.share);
        EXPECT_FLOAT_EQ(SunIntensity(SunsetShare(row.left, 180)), row.sun);
    }
    EXPECT_EQ(SunsetShare(720, 60), 0); // a sunset in the last hour leaves the morning bright
}

TEST_F(DayTest, ADayHas720MinutesAndEndsWithTheStoreClosed)
{
    Start();
    Engine::Sky* sky = Engine::World::Current().Create()->Add<Engine::Sky>();
    EXPECT_THAT(Shown(), Contains("09:00 AM"));
    app.Advance(10);
    EXPECT_EQ(minutes, 0); // the gate is closed
    hub->StartDayTimer();
    // The small extra keeps rounding in the summed frames from leaving the sixtieth minute just
    // short.
    app.Advance(60 * kMinute + 0.05);
    EXPECT_THAT(Shown(), Contains("10:00 AM"));
    EXPECT_EQ(hub->RemainingDayTime(), 660);
    EXPECT_EQ(Prefs::RemainingDayTime(), 660); // a kill doesn't give the hour back
    // 660 * 7 / 12 = 385 real seconds.
    EXPECT_EQ(hub->RemainingDayRealTime(), 385);
    // 60 + 659 = 719 minutes, so the day is one minute from its end.
    app.Advance(659 * kMinute);
    EXPECT_FALSE(hub->dayEnded);
    EXPECT_EQ(sky->sunsetShare, 1);
    app.Advance(kMinute);
    EXPECT_EQ(minutes, 720);
    EXPECT_TRUE(hub->dayEnded);
    EXPECT_FALSE(hub->hasShopOpened);
    EXPECT_THAT(Shown(), Contains("09:00 PM"));
    EXPECT_THAT(Shown(), Contains("EndTheDay"_text));
    app.Advance(10);
    EXPECT_EQ(minutes, 720);

    Prefs::SetInDayCustomerIncome(50);
    Engine::Tap("EndTheDay");
    hub->ResetNewDayProperties(); // the summary does this and the next
    EXPECT_EQ(Prefs::InDayCustomerIncome(), 0);
    hub->StartNewDay();
    EXPECT_EQ(days, 1);
    EXPECT_EQ(Prefs::DayCount(), 2);
    EXPECT_FALSE(hub->dayEnded);
    EXPECT_EQ(sky->sunsetShare, 0);
    // Minutes since midnight: 9 * 60 is nine in the morning.
    EXPECT_EQ(hub->spendTimeOfTheDay, 540);
    EXPECT_THAT(Shown(), Contains("Day 2"));
    EXPECT_THAT(Shown(), Contains("09:00 AM"));
    EXPECT_THAT(Shown(), Not(Contains("EndTheDay"_text)));
    app.Advance(10);
    EXPECT_EQ(minutes, 720); // until the gate opens
}

TEST_F(DayTest, ALateFrameBringsOneMinuteAndTheNextFramesCatchUp)
{
    Start();
    hub->StartDayTimer();
    Engine::Time::SetScale(20); // a frame of 2 s
    app.Frame(0.1);
    // Two seconds hold three whole minutes of 7/12 s, but one frame reports just one; the short
    // frames below bring the other two.
    EXPECT_EQ(minutes, 1);
    Engine::Time::SetScale(1);
    for (int i = 0; i < 10; ++i) app.Frame(0.001);
    EXPECT_EQ(minutes, 3);
}

TEST_F(DayTest, SkippedHoursLeaveAMinuteSoThatTheDayStillEnds)
{
    // 200 - 120 leaves 80. The other rows would reach zero or less and stop at 1, since the
    // running clock has to end the day.
    const struct { int left, hours, then; } rows[] = {{200, 2, 80}, {100, 3, 1}, {60, 1, 1}, {1, 1, 1}};
    for (const auto& row : rows)
    {
        Prefs::SetRemainingDayTime(row.left);
        Start();
        hub->SkipShopHours(row.hours);
        EXPECT_EQ(hub->RemainingDayTime(), row.then) << row.left;
        hub->Owner()->Parent()->DestroyImmediate();
    }
}

TEST_F(DayTest, QuittingWhileTheGameLoadsLosesNothingOfTheDayAndItsClockWaitsForTheStoreToBeSeen)
{
    Prefs::SetRemainingDayTime(300);
    Prefs::SetShopIsOpened(true);
    // The hub must not overwrite the stored time with a value it holds before loading.
    Start(0.2); // before the saved progress is there
    hub->StartDayTimer(); // the gate was saved open
    app.Advance(0.2);
    Engine::World::Current().Pause(true);
    hub->Owner()->Parent()->DestroyImmediate();
    EXPECT_EQ(Prefs::RemainingDayTime(), 300);
    EXPECT_EQ(minutes, 0);

    Start(0.55);
    EXPECT_TRUE(hub->hasShopOpened);
    // 720 - 300 = 420 minutes have passed since nine, which makes 16:00.
    EXPECT_EQ(hub->clockHours, 16);
    // A longer splash screen: the clock has to stand still until it is gone, although the gate is
    // open.
    SplashScreenManager::Instance()->splashTime = 6;
    while (SplashScreenManager::isLoading) app.Frame(1 / 60.0);
    EXPECT_EQ(minutes, 0);
    app.Advance(2 * kMinute + 0.05);
    EXPECT_EQ(minutes, 2);
    hub->Owner()->Parent()->DestroyImmediate();
    EXPECT_EQ(Prefs::RemainingDayTime(), 298);
}

TEST_F(DayTest, AStoredTimeOutOfRangeIsReportedAndTheGameGoesOn)
{
    // Values are held within 0 and 720; with nothing left the day counts as ended from the start.
    const struct { int stored; float then; bool ended; } rows[] = {{-5, 0, true}, {0, 0, true}, {100000, 720, false}};
    for (const auto& row : rows)
    {
        Prefs::SetRemainingDayTime(row.stored);
        Start();
        EXPECT_EQ(hub->RemainingDayTime(), row.then);
        EXPECT_EQ(hub->dayEnded, row.ended);
        hub->Owner()->Parent()->DestroyImmediate();
    }
}
