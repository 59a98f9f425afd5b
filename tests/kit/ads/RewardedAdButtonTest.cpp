/*
 * Checks when the icon of a rewarded advertisement's button spins: not before anything was asked
 * for, but from a press that finds no advertisement until one has loaded.
 */
#include "game/kit/ads/RewardedAdButton.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Tap.h"
#include "tests/kit/ads/AdsWorld.h"

using namespace Marrowby;

namespace
{
struct RewardedAdButtonTest : testing::Test, AdsWorld
{
    Engine::Ref<Engine::Button> button;

    void PutButton()
    {
        auto canvas = std::make_unique<Engine::Canvas>();
        const auto watch = [this] { ads->PlayRewardedAd(AdCallLocation::FreeCash, {}); };
        canvas->Put(RewardedAdButton{.term = "Watch", .press = watch, .as = &button});
        Engine::World::Current().Attach(std::move(canvas));
    }

    bool Spins()
    {
        int shown = 0;
        // More than one visible widget counts as spinning, as the icon alone is one.
        button->Icon()->VisitShown([&](Engine::Widget&) { ++shown; });
        return shown > 1;
    }
};
}

TEST_F(RewardedAdButtonTest, ItSpinsFromAPressThatFindsNoAdvertisementUntilOneIsReady)
{
    // All three units are empty, so the first press can find nothing.
    script.emptyUnits = {"direct-rewarded-1", "direct-rewarded-2", "mediation-rewarded"};
    Begin();
    PutButton();
    app.Advance(6);
    EXPECT_FALSE(Spins());

    Engine::Tap("Watch");
    app.Advance(6);
    EXPECT_TRUE(Spins());

    script.emptyUnits.clear();
    Engine::Tap("Watch"); // asks for another
    app.Advance(10);
    EXPECT_FALSE(Spins());

    Engine::Tap("Watch");
    EXPECT_FALSE(Spins()) << "while the advertisement opens";
}
