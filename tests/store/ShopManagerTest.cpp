/*
 * Checks how the store building follows the progress of the game: walls that open, storage blocks,
 * the camera's field of view, the house across the street and the panel at the end of a season.
 * Start builds the scene, keeps its StoreParts and lets the game run for a moment; the tests then
 * call the shop directly and look at which objects are active as time is advanced.
 */
#include "engine/physics/Collider.h"
#include "engine/ui/Tap.h"
#include "game/foundation/types/ABTestData.h"
#include "game/models/street/StoreParts.h"
#include "game/play/NewShopBuildingSwitch.h"
#include "game/scene/StoreScene.h"
#include "tests/kit/GameUi.h"

using namespace Marrowby;
using testing::Contains;

namespace
{
struct ShopManagerTest : testing::Test, GameUi
{
    StoreParts* parts = nullptr;

    void Start(double seconds)
    {
        parts = Engine::World::Current().Attach(BuildStoreScene())->Get<StoreParts>();
        Begin(seconds);
    }
    // An empty list counts as not shown, as all_of alone would be true for it. One inactive thing
    // is enough for false.
    static bool Shows(const std::vector<Engine::Ref<Engine::Object>>& things)
    {
        return !things.empty() && std::ranges::all_of(things, [](const auto& thing) { return thing->IsActive(); });
    }
};
}

TEST_F(ShopManagerTest, OpenedWallsAreGoneAtOnceWhileTheGameLoadsAndSinkLater)
{
    Start(0.1);
    // The argument is the number of open blocks, so 2 opens blocks 0 and 1, and block 2 is the
    // first with walls.
    shop->ExpandShopArea(2);
    EXPECT_FALSE(Shows(parts->shopBlocks[0].walls));
    EXPECT_FALSE(Shows(parts->shopBlocks[1].walls));
    EXPECT_TRUE(Shows(parts->shopBlocks[2].walls));
    EXPECT_TRUE(Shows(parts->shopBlocks[2].wallDecorsCollide));
    EXPECT_FALSE(Shows(parts->shopBlocks[1].wallDecorsCollide));

    app.Advance(3);
    shop->ExpandShopArea(3);
    Engine::Object* wall = parts->shopBlocks[2].walls[0].Get();
    // The way is free at once, although the wall stays visible while it sinks for about 4 seconds:
    // still active after 3.9, gone after 4.1.
    for (const Engine::Collider* collider : wall->GetAllInChildren<Engine::Collider>(true)) EXPECT_FALSE(collider->IsEnabled());
    app.Advance(3.9);
    EXPECT_TRUE(wall->IsActive());
    EXPECT_LT(wall->Position().y, -9);
    app.Advance(0.2);
    EXPECT_FALSE(wall->IsActive());
}

TEST_F(ShopManagerTest, TheLastBlockShowsWhatIsSeenOfAFinishedArea)
{
    Start(0.1);
    const int all = int(parts->storageBlocks.size());
    // A fresh object that starts inactive, so it can only be shown because the last block was
    // opened.
    parts->finalStorage = {Engine::World::Current().Create()};
    parts->finalStorage[0]->SetActive(false);
    shop->ExpandShopStorageArea(0);
    EXPECT_TRUE(Shows(parts->storageLocked));
    EXPECT_TRUE(Shows(parts->storageBlocks[0].wallDecorsCollide));
    shop->ExpandShopStorageArea(all);
    EXPECT_FALSE(Shows(parts->storageLocked));
    EXPECT_TRUE(Shows(parts->storageUnlocked));
    EXPECT_TRUE(Shows(parts->finalStorage));
    EXPECT_FALSE(Shows(parts->storageBlocks[size_t(all) - 1].wallDecorsCollide));
    // The count exceeds the number of blocks; the call has to cope with that without reaching past
    // the end of the list.
    shop->ExpandShopStorageArea(all + 5); // a save from a larger store
}

// The width seen is the tangent of half the vertical angle times the aspect. The reference gives
// tan(25°) × 2.167939 ≈ 1.011, and 16:9 needs 59.25 degrees for the same: 0.5686 × 1.778 ≈ 1.011.
TEST_F(ShopManagerTest, EveryScreenShowsTheSameWidthOfTheStore)
{
    const struct { float aspect, degrees; } rows[] = {{16 / 9.0f, 59.25f}, {19.5f / 9, 50.03f}, {4 / 3.0f, 74.34f}, {2400 / 1080.0f, 48.92f}};
    for (const auto& row : rows) EXPECT_NEAR(FieldOfViewFor(row.aspect, 2.167939f, 50), row.degrees, 0.01f) << row.aspect;
}

TEST_F(ShopManagerTest, AnotherHouseStandsAcrossTheStreetForSomePlayers)
{
    ABTestData::SetVariant(ABTestType::NewShopAcrossTheStreet, "test_new_shop_true");
    Start(0.1);
    EXPECT_TRUE(parts->acrossTheStreet.clothingShop->IsActive());
    EXPECT_FALSE(parts->acrossTheStreet.oldArcade->IsActive());
    // Changing the variant in a running game needs the call below to take effect here; the first
    // variant was set before the scene was built.
    ABTestData::SetVariant(ABTestType::NewShopAcrossTheStreet, "control_new_shop_false");
    Engine::World::Current().Find<NewShopBuildingSwitch>()->UpdateNewShopBuilding();
    EXPECT_FALSE(parts->acrossTheStreet.clothingShop->IsActive());
}

TEST_F(ShopManagerTest, WhatASeasonsLastGoodsBroughtIsToldWhenTheSplashHasGone)
{
    Start(0.1);
    // Asked for while the splash is still up, so the panel has to wait: none at 0.9 seconds, but
    // shown by 3.9.
    shop->ShowSeasonEndPanel(1234.5f);
    app.Advance(0.8);
    EXPECT_FALSE(hub->IsAnyPanelActive());
    app.Advance(3);
    EXPECT_THAT(Engine::ShownTexts(canvases.panels), Contains("$1,234.50"));
    Engine::Tap("Great");
    app.Advance(1);
    EXPECT_FALSE(hub->FullScreenVisible());
    EXPECT_EQ(Engine::WhyNotTap(canvases.panels, "Great"), "not shown");
}
