#pragma once
#include "engine/core/Dates.h"
#include "engine/services/Services.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/Panels.h"
#include "game/play/UIManager.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// A store in which offers speak up, on a calendar of its own.
class OffersTest : public testing::Test
{
protected:
    OffersTest() { world.WaitForSplash(); }

    /// Also sets the experience, from which a start works out the level.
    static void SetLevel(int level)
    {
        Prefs::SetUserLevel(level);
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(level - 1));
    }
    /// The game starts at that local time.
    void StartAt(const char* time)
    {
        world.Restart(Moment(time));
        TestWorld::LetOffersSpeakUp();
        world.WaitForSplash();
    }
    void JumpTo(const char* time)
    {
        Engine::Time::SetUtc(Moment(time));
        world.Advance(1.5);
    }
    void BeginDay(int day)
    {
        AwaitPeace();
        Prefs::SetDayCount(day);
        UIManager::Get().StartNewDay();
        world.Advance(2);
    }
    /// Until a minute after the last panel that has opened by itself.
    void AwaitPeace() { world.AdvanceUntil([] { return Panels::IsLeftInPeace(); }, 61); }
    void Press(std::string_view button, int nth = 0)
    {
        Engine::Tap(button, nth);
        world.Advance(2);
    }
    static bool CanPress(std::string_view button) { return Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), button).empty(); }
    static bool Shows(const std::string& text) { return std::ranges::count(Engine::ShownTexts(), text) > 0; }

    TestWorld world;
    Engine::LocalServices& services = Engine::LocalServices::Current();

private:
    static Engine::Time::Moment Moment(const char* time) { return Engine::Time::FromLocal(*Engine::ParseDate(time, "%Y-%m-%d %H:%M")); }
};
}
