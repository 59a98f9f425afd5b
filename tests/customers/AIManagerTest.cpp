/*
 * Checks which places the walking ground reaches: from the first frame, after each part of the
 * store opens, and where a rack stands. A place counts as reached only if a complete path leads
 * there from the player's start. The ground is scanned when the splash ends, and after that on
 * request.
 */
#include "game/customers/AIManager.h"
#include "engine/physics/Collider.h"
#include "engine/walking/WalkingGround.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/types/Places.h"
#include "game/store/ShopManager.h"
#include "tests/world/TestWorld.h"

using namespace Marrowby;

namespace
{
bool LeadsTo(const glm::vec3& place) { return Engine::WalkingGround::Current()->FindPath(Places::kPlayerStart, place).complete; }
}

TEST(AIManagerTest, TheGroundIsThereFromTheFirstFrameAndGrowsWithTheStore)
{
    TestWorld world;
    EXPECT_TRUE(LeadsTo({0, 0, 9}));
    EXPECT_TRUE(LeadsTo({-20, 0, -12}));
    world.WaitForSplash();

    ShopManager& shop = ShopManager::Get();
    const struct { std::function<void()> open; glm::vec3 place; } rows[] = {
        {[&] { shop.ExpandShopArea(1); }, {11.2f, 0, 14.5f}},
        {[&] { shop.ExpandShopArea(Places::kShopExpansions); }, {-17.4f, 0, 17.4f}},
        {[&] { shop.ShopStorageRoomAreaUnlock(); }, {5, 0, 25}},
        {[&] { shop.ExpandShopStorageArea(Places::kStorageExpansions); }, {12.8f, 0, 25.4f}}};
    for (const auto& row : rows)
    {
        // Looked at before its own step as well, so a place that an earlier row had already opened
        // would fail here.
        EXPECT_FALSE(LeadsTo(row.place)) << &row - rows;
        row.open();
        EXPECT_TRUE(LeadsTo(row.place)) << &row - rows;
    }
    EXPECT_FALSE(LeadsTo({16, 0, 22})); // behind the store
}

TEST(AIManagerTest, WhatWasLoadedIsScannedWhenTheSplashHasEndedAndLaterChangesOnRequest)
{
    const glm::vec3 place(-0.25f, 0, 3);
    TestWorld world;
    world.AdvanceUntil([] { return StaticDataManager::AllDataLoaded(); }, 20);
    Engine::Object* rack = Engine::World::Current().Create("Rack");
    rack->SetLayer(Engine::kLayerPlaced);
    rack->Add<Engine::BoxCollider>(glm::vec3(1), place);
    // The rack is there, but the ground has not been scanned since, so the path still runs through
    // it.
    EXPECT_TRUE(LeadsTo(place));
    world.WaitForSplash();
    EXPECT_FALSE(LeadsTo(place));

    rack->DestroyImmediate();
    AIManager::Get().ScanPath();
    EXPECT_TRUE(LeadsTo(place));
}
