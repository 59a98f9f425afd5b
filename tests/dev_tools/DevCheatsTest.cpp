/*
 * Presses three cheat keys in a test build and in a production build and compares cash, experience
 * and day time.
 */
#include "engine/input/Input.h"
#include "game/ads_analytics/MonetizationSettings.h"
#include "game/foundation/Prefs.h"
#include "tests/game_ui/GameUi.h"

using namespace Marrowby;
using Engine::Key;

TEST(DevCheatsTest, TheirKeysWorkInTestBuildsOnly)
{
    // Both rows start from $40, no experience and 720 minutes. The keys add $10000 and 100 points
    // and skip 60 minutes; in production all three values stay.
    const struct { BuildType build; float cash; int xp, minutes; } rows[] = {
        {BuildType::Test, 10040, 100, 660}, {BuildType::Production, 40, 0, 720}};
    for (const auto& row : rows)
    {
        MonetizationSettings::Instance()->buildType = row.build;
        Prefs::SetUserCash(40);
        Prefs::SetUserXp(0);
        Prefs::SetRemainingDayTime(720);
        GameUi game;
        game.Begin();
        for (const Key key : {Key::F1, Key::F2, Key::F4})
        {
            Engine::Input::Current().Press(key);
            game.app.Frame(0.02);
        }
        EXPECT_EQ(Prefs::UserCash(), row.cash);
        EXPECT_EQ(Prefs::UserXp(), row.xp);
        EXPECT_EQ(game.hub->RemainingDayTime(), row.minutes);
    }
}
