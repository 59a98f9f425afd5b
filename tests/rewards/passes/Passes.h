/*
 * Runs the whole game scene for a test, with a local clock that can be moved on by days. Begin has
 * to come first, because it creates the world that the restarts and button presses work on; from
 * then on the world, the advertisement service and the saved balances carry the state between
 * calls.
 */
#pragma once
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/Box.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// A store whose player has neither cash nor energy and watches every advertisement. It is noon on the 29th of December 2025.
struct Passes
{
    std::optional<TestWorld> world;
    Engine::AdScript& ads = Engine::LocalServices::Current().ads;

    static void SetClock(int daysLater, int hour = 12, int minute = 0, int second = 0)
    {
        Engine::Time::SetUtc(Engine::Time::FromLocal({.tm_sec = second, .tm_min = minute, .tm_hour = hour, .tm_mday = 29 + daysLater,
                                                      .tm_mon = 11, .tm_year = 125, .tm_isdst = -1}));
    }

    void Begin()
    {
        // The lambda reads _day when it runs, not when it is handed over, and sets the clock
        // before the scene is built, so the scene starts on the chosen day.
        world.emplace([this] {
            SetClock(_day);
            return BuildGameScene(); });
        ads.emptyUnits.clear();
        ads.closedAfter = 6;
        world->WaitForSplash();
        EmptyPockets();
    }

    void RestartOnDay(int day)
    {
        // Has to precede Restart, or a rebuilt scene would still find the earlier day.
        _day = day;
        world->Restart();
        world->WaitForSplash();
    }

    static void EmptyPockets()
    {
        Prefs::SetUserCash(0);
        Prefs::SetUserEnergy(0);
    }

    void Press(std::string_view button, double seconds = 0.5)
    {
        Engine::Tap(button);
        world->Advance(seconds);
    }
    void Watch(std::string_view button) { Press(button, 12); } ///< and the next is loaded

    // An empty answer means that the button can be tapped.
    static std::string_view WhyNot(std::string_view button) { return Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), button); }
    static std::pair<float, int> Balances() { return {Prefs::UserCash(), Prefs::UserEnergy()}; }
    static int BoxesOf(OrderType type)
    {
        return int(std::ranges::count_if(BoxDataManager::Get().boxesWeHave(), [type](const Engine::Ref<Box>& box) {
            BoxData contents;
            box->Describe(contents);
            return contents.orderType == type; }));
    }

private:
    int _day = 0;
};
}
