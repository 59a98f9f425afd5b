/*
 * Checks the floor plan's answers: why a fixture may not stand somewhere, which area a point
 * belongs to, and how far a fixture shifts to stand flush. The first two depend on what the store
 * has bought, so those tests use the stock fixture; snapping is tested on its arguments alone.
 */
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/store/fixtures/FloorPlan.h"
#include "tests/store/Stock.h"

namespace Marrowby
{
namespace
{
using FloorPlanTest = StockTest;

/// 2 m wide, 1 m deep.
Engine::Bounds FootprintAt(float x, float z) { return {{x - 1, 0, z - 0.5f}, {x + 1, 2, z + 0.5f}}; }

TEST_F(FloorPlanTest, ARefusalNamesItsReason)
{
    using enum AssetInteractAreaTypes;
    using enum LocalizationType;
    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, true);
    // x and z are the centre of a footprint 2 m wide, and its edges decide: at z 9.4 a centre at
    // 1.9 reaches to x 0.9 and is in the doorway, one at 2.1 reaches to 1.1 and is not.
    const struct { float x, z; AssetInteractAreaTypes allowed; LocalizationType refusal; } kCases[] = {
        {7, 12, Shop, None},
        {7, 3, Shop, PlaceInStore},
        {14, 12, Shop, PlaceInStore}, // not bought
        {5, 22, Shop, PlaceOnSalesFloor},
        {5, 22, Storage, None},
        {7, 12, Storage, PlaceInStorage},
        {7, 3, Shop | ShopOutside, None},
        {7, -6, Shop | ShopOutside, PlaceNearStore},
        {5, -0.2f, Shop | ShopOutside, PlaceOnDeliveries},
        {0, 4.6f, Shop | ShopOutside, PlaceInDoorway},
        {0, 7, Shop | ShopOutside, PlaceInDoorway}, // on the doormat
        {1.9f, 9.4f, Shop, PlaceInDoorway},
        {2.1f, 9.4f, Shop, None},
        {5, 17, Shop, PlaceInDoorway},
        {5, 19.5f, Storage, PlaceInDoorway},
        {7, 12, AssetInteractAreaTypes(), CannotPlace}};
    for (const auto& c : kCases) EXPECT_EQ(FloorPlan::Judge(FootprintAt(c.x, c.z), c.allowed), c.refusal) << c.x << ", " << c.z;
}

TEST_F(FloorPlanTest, TheRoomsAreAsLargeAsWhatWasBoughtAndTheirBordersAreOutside)
{
    // Height plays no part: a point 50 m up still counts as inside.
    EXPECT_TRUE(Hub().IsPointWithinShop({10.3f, 50, 12}));
    EXPECT_FALSE(Hub().IsPointWithinShop({0, 0, 18}));
    EXPECT_FALSE(Hub().IsPointWithinShop({11, 0, 12}));
    EXPECT_NE(FloorPlan::AreaAt({5, 0, 22}), AssetInteractAreaTypes::Storage);
    for (int i = 0; i < 50; ++i) EXPECT_TRUE(Hub().IsPointWithinShop(Hub().GetRandomPoint(0)));

    ShopDataManager::Get().ShopExpansionPurchased(0);
    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, true);
    EXPECT_TRUE(Hub().IsPointWithinShop({11, 0, 12}));
    EXPECT_FALSE(Hub().IsPointWithinShop({-6, 0, 12}));
    EXPECT_EQ(FloorPlan::AreaAt({5, 0, 22}), AssetInteractAreaTypes::Storage);
    EXPECT_NE(FloorPlan::AreaAt({9, 0, 22}), AssetInteractAreaTypes::Storage);
}

TEST(FloorPlanSnapTest, WallsAndNeighboursWithin30CentimetresDrawAFixtureFlush)
{
    constexpr Places::Area kRoom{0, 20, 0, 10};
    const std::vector neighbours{FootprintAt(10, 5), FootprintAt(10, 9.43f)};
    // The gap kept is 7 cm to a wall and 5 mm to a neighbour. From x 1.3 the left edge is at 0.3,
    // near enough, so the centre goes to 1.07; from 1.4 it stays. A fixture through a wall is
    // brought back by more than 30 cm: 19.9 becomes 20 - 1 - 0.07 = 18.93. An overlap of 0.2 m
    // with a neighbour is undone, one of 1.8 m is left.
    const struct { const char* what; glm::vec2 from, to; } kCases[] = {
        {"in the open", {5, 5}, {5, 5}},
        {"near a wall", {1.3f, 5}, {1.07f, 5}},
        {"too far from it", {1.4f, 5}, {1.4f, 5}},
        {"through a corner", {19.9f, 0.1f}, {18.93f, 0.57f}},
        {"beside one, a little out of line", {12.2f, 5.2f}, {12.005f, 5}},
        {"a little into it", {8.2f, 4.9f}, {7.995f, 5}},
        {"back to back", {10.1f, 6.2f}, {10, 6.005f}},
        {"along the wall", {12.2f, 9.9f}, {12.005f, 9.43f}},
        {"deep in it", {10.8f, 5.1f}, {10.8f, 5.1f}}};
    for (const auto& c : kCases)
    {
        // Snap returns a shift, not a place, and y in the table is z in the world.
        const glm::vec3 shift = FloorPlan::Snap(FootprintAt(c.from.x, c.from.y), kRoom, neighbours);
        EXPECT_NEAR(c.from.x + shift.x, c.to.x, 1e-4f) << c.what;
        EXPECT_NEAR(c.from.y + shift.z, c.to.y, 1e-4f) << c.what;
    }
}
}
}
