#include "game/kit/ads/MrecLoadingScreen.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/AdsManager.h"
#include "game/play/UIManager.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
TEST(MrecLoadingScreenTest, OnlyAReloadShowsTheRectangleAndOnlyUntilTheBarIsFull)
{
    TestWorld world{[] {
        MonetizationSettings::Instance()->showMrecOnLoadingScreen = true;
        return BuildGameScene(); }};
    world.Advance(0.1);
    EXPECT_FALSE(MrecLoadingScreen::IsLoading() || AdsManager::MrecIsVisible);

    world.WaitForSplash();
    UIManager::Get().SceneReload();
    world.Advance(6.4);
    EXPECT_TRUE(MrecLoadingScreen::IsLoading() && AdsManager::MrecIsVisible);
    world.Advance(0.5);
    EXPECT_FALSE(MrecLoadingScreen::IsLoading() || AdsManager::MrecIsVisible);
}
}
