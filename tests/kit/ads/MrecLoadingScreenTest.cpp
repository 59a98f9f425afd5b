/*
 * Plays a first start and then a reload: the rectangle and the loading screen appear together with
 * the reload alone and go together once its bar is full.
 */
#include "game/kit/ads/MrecLoadingScreen.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/AdsManager.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
TEST(MrecLoadingScreenTest, OnlyAReloadShowsTheRectangleAndOnlyUntilTheBarIsFull)
{
    // The setting is made inside the builder, so it holds before the scene exists.
    TestWorld world{[] {
        MonetizationSettings::Instance()->showMrecOnLoadingScreen = true;
        return BuildGameScene(); }};
    world.Advance(0.1);
    EXPECT_FALSE(MrecLoadingScreen::IsLoading() || AdsManager::MrecIsVisible);

    world.WaitForSplash();
    StaticDataManager::ReloadScene();
    world.Advance(6.4);
    EXPECT_TRUE(MrecLoadingScreen::IsLoading() && AdsManager::MrecIsVisible);
    world.Advance(0.5);
    EXPECT_FALSE(MrecLoadingScreen::IsLoading() || AdsManager::MrecIsVisible);
}
}
