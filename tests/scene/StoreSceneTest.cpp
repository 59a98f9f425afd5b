/*
 * Tests the built store and its street as a space to move in: what can be walked through, what is
 * closed off, and whether there is room for everything that a player of a given level may own. The
 * fixture builds the scene without the rest of the game and adds a bare walker. Tests then move
 * the walker, or send rays and boxes through the physics world, often after taking away the walls
 * of expansions. Changes to the scene that depend on updates need app.Frame before they can be
 * checked.
 */
#include "game/scene/StoreScene.h"
#include "engine/Application.h"
#include "engine/core/Random.h"
#include "engine/physics/Physics.h"
#include "game/economy/EconomyContent.h"
#include "game/foundation/types/Places.h"
#include "game/models/goods/RackModel.h"
#include "game/models/street/DefaultWallDecors.h"
#include "game/models/street/StoreParts.h"
#include <span>

namespace Marrowby
{
using namespace Engine;

namespace
{
// Notes the door's trigger events in the order in which they come.
struct DoorEar : Component
{
    std::vector<std::string> heard;
    void OnTriggerEnter(Collider&) override { heard.push_back("enter"); }
    void OnTriggerExit(Collider&) override { heard.push_back("exit"); }
};

/// Places in which nothing fixed stands, side by side and row behind row, from the back wall on.
int FreePlacesIn(const Places::Area& room, const glm::vec2& place)
{
    // Each place is tried with a slab of its size, swept from a metre below the floor to two
    // metres above it. One hit on an obstacle or a wall makes the place count as taken.
    constexpr float kToWalls = 0.05f;
    int count = 0;
    for (float z = room.back - kToWalls - place.y / 2; z - place.y / 2 > room.front; z -= place.y)
        for (float x = room.left + kToWalls + place.x / 2; x + place.x / 2 < room.right; x += place.x)
            count += !Physics::BoxCast({x, -1, z}, {place.x / 2, 0.1f, place.y / 2}, {1, 0, 0, 0}, {0, 1, 0}, 3,
                                       LayerMask(kLayerObstacle, kLayerWall));
    return count;
}

// Opens all steps up to the level. The steps must be sorted by level, because the loop stops at
// the first that is too high, and strips and blocks must have the same order. Repeating earlier
// steps does no harm: walls stay off and the room can only grow.
void OpenSteps(int level, const std::vector<License>& steps, std::span<const Places::Strip> strips, std::vector<ExpansionBlock>& blocks,
               Places::Area& room)
{
    for (size_t i = 0; i < steps.size() && steps[i].level <= level; ++i)
    {
        for (auto& wall : blocks[i].walls) wall->SetActive(false);
        // A strip's end lies on one side of the room, so one of the two lines widens it and the
        // other leaves it as it is.
        room.left = std::min(room.left, strips[i].end);
        room.right = std::max(room.right, strips[i].end);
    }
}

struct StoreSceneTest : testing::Test
{
    StoreSceneTest()
    {
        parts = world.Attach(BuildStoreScene())->Get<StoreParts>();
        walker = world.Create("Player")->Add<CharacterMover>();
        walker->Owner()->SetLayer(kLayerPlayer);
        walker->Owner()->SetPosition(Places::kPlayerStart);
        // Gives the new scene a first update before a test looks at it.
        app.Frame(1 / 60.0);
    }

    const glm::vec3& At() const { return walker->Owner()->Position(); }

    /// Walks straight for some metres, as far as it goes.
    void Walk(const glm::vec3& direction, float metres)
    {
        // The direction must have length 1 for the metres to be right. The way is rounded up to
        // whole steps, so 0.15 metres become 0.2. The small pull down in each step keeps the
        // walker on the ground where it gets lower.
        constexpr float kStep = 0.1f;
        for (float way = 0; way < metres; way += kStep) walker->Move(direction * kStep + glm::vec3(0, -0.08f, 0));
    }

    void Open(std::vector<ExpansionBlock>& blocks)
    {
        for (ExpansionBlock& block : blocks)
            for (auto& wall : block.walls) wall->SetActive(false);
    }
    // Two sets of parts stand for the same entrance, so one must go when the other appears.
    void UnlockStorage()
    {
        for (auto& part : parts->storageLocked) part->SetActive(false);
        for (auto& part : parts->storageUnlocked) part->SetActive(true);
    }

    // Has to stay above world: members are set up in the order of their declaration, and the
    // current world is asked for once the application exists.
    Application app;
    World& world = World::Current();
    StoreParts* parts;
    CharacterMover* walker;
};
}

TEST_F(StoreSceneTest, ThePlayerWalksThroughTheDoorAndIsNoticed)
{
    auto* ear = parts->door->Add<DoorEar>();
    for (int i = 0; i < 60; ++i)
    {
        // Each round is two steps of 0.1 metres, followed by a frame in which the door can react,
        // so the walker covers up to 12 metres.
        Walk({0, 0, 1}, 0.15f);
        app.Frame(1 / 60.0);
    }
    EXPECT_GT(At().z, 9);
    EXPECT_NEAR(At().y, 0, 0.03f);
    // Exactly one of each; a walker who jitters at the edge of the trigger would be heard more
    // often.
    EXPECT_THAT(ear->heard, testing::ElementsAre("enter", "exit"));
    EXPECT_GT(parts->door->Forward().z, 0.99f);
}

TEST_F(StoreSceneTest, NobodyWalksThroughThePotsBesideTheDoor)
{
    for (const float x : {Places::kDoorway.left - 0.44f, Places::kDoorway.right + 0.44f})
    {
        // Three metres on would be z = 6, so an end short of 5.1 means that something stopped the
        // walker.
        walker->Owner()->SetPosition({x, 0, 3});
        Walk({0, 0, 1}, 3);
        EXPECT_LT(At().z, 5.1f) << x;
    }
}

TEST_F(StoreSceneTest, ClosedPartsOfTheStoreOpenWithTheirWalls)
{
    const glm::vec3 left(-16.5f, 0, 12), storage(12, 0, 22);
    const auto isFree = [&](const glm::vec3& to, const glm::vec3& from) {
        return !Physics::Raycast(from + glm::vec3(0, 2.3f, 0), glm::normalize(to - from), glm::distance(to, from),
                                 LayerMask(kLayerWall)); };
    const glm::vec3 inside(0, 0, 12), behindTheDoor(5, 0, 22);
    EXPECT_FALSE(isFree(left, inside));
    EXPECT_FALSE(isFree(behindTheDoor, {5, 0, 16}));
    // The storage room needs both: its blocks hold the walls between its parts, while
    // UnlockStorage clears the entrance.
    Open(parts->shopBlocks);
    Open(parts->storageBlocks);
    UnlockStorage();
    EXPECT_TRUE(isFree(left, inside));
    EXPECT_TRUE(isFree(behindTheDoor, {5, 0, 16}));
    EXPECT_TRUE(isFree(storage, behindTheDoor));
}

TEST_F(StoreSceneTest, TheWallBehindShowsAsSoonAsTheOneBeforeItSinks)
{
    // A hidden wall keeps its object and merely has no model, so the model is what is looked for.
    const auto isShown = [](const Object* wall) { return wall->GetInChildren<Model>() != nullptr; };
    Object *first = parts->shopBlocks[0].walls.back().Get(), *behind = parts->shopBlocks[2].walls.back().Get(); // both on the right
    ASSERT_LT(first->Position().x, behind->Position().x);
    app.Frame(1 / 60.0);
    EXPECT_TRUE(isShown(first));
    EXPECT_FALSE(isShown(behind));
    // A sinking of 0.1 metres is enough; the wall behind must not wait until the first is gone.
    first->SetPosition(first->Position() - glm::vec3(0, 0.1f, 0));
    app.Frame(1 / 60.0);
    EXPECT_TRUE(isShown(behind));
}

TEST_F(StoreSceneTest, AtEachLevelUpTo50ThereIsRoomForTwoShelvesAndTwoBoxesOfEveryProductWithAisles)
{
    constexpr float kAisle = 1.2f;
    // Every place includes its aisle: a rack takes 1.65 by 0.95 + 1.2 = 2.15 metres.
    constexpr glm::vec2 kRackPlace{1.65f, 0.95f + kAisle}, kStoragePlace{1.45f, 0.62f + kAisle}; // for the widest and deepest rack
    constexpr int kBoxesInRack = 6, kPlacesOfTill = 4, kPlacesOfSelfCheckout = 2, kPlacesOfLane = 4, kLevelWithAllEquipment = 10;
    const EconomyContent content = EconomyContent::Load();
    const ShopData& shop = content.shop;
    // Both areas are declared outside the loop and grow from level to level, just as the walls
    // stay open.
    Places::Area floor = Places::kFirstSalesFloor, storage = Places::kFirstStorageRoom;
    UnlockStorage();
    for (int level = 1; level <= 50; ++level)
    {
        SCOPED_TRACE(level);
        OpenSteps(level, shop.expansions, Places::kShopStrips, parts->shopBlocks, floor);
        OpenSteps(level, shop.storage, Places::kStorageStrips, parts->storageBlocks, storage);
        std::map<RackType, int> shelves;
        int boxes = 0;
        for (const Item& item : content.items.items)
            if (shop.oldLicenses[item.oldLicense].level <= level) shelves[item.rackType] += 2, boxes += 2;
        const int equipment = kPlacesOfTill + 3 * kPlacesOfSelfCheckout + int(shop.electronicStand.size() + shop.arcadeMachines.size());
        // One till is always counted. From level 10 the equipment is added, which includes another
        // till.
        int needed = kPlacesOfTill + (level >= kLevelWithAllEquipment ? equipment : 0);
        // Racks are counted for each type and rounded up: 7 shelves on racks of 3 need 3 racks.
        for (const auto& [type, count] : shelves) needed += int(std::ceil(float(count) / float(PlanOf(type).shelves.size())));
        EXPECT_GE(FreePlacesIn(floor, kRackPlace), needed);
        // The storage room counts from the level of its first step. Places for a lane are taken
        // off before the rest is filled: 10 free places give (10 - 4) * 6 = 36 boxes.
        if (level >= shop.storage[0].level) EXPECT_GE((FreePlacesIn(storage, kStoragePlace) - kPlacesOfLane) * kBoxesInRack, boxes);
    }
}

TEST_F(StoreSceneTest, NothingFixedStandsOnTheFloorBehindTheStagesEdge)
{
    Open(parts->shopBlocks);
    const Places::Area& floor = Places::kSalesFloor;
    // Sweeps a box as wide as the whole floor, from 0.1 to 1.9 metres high, from behind the back
    // edge towards the street. The first obstacle that it meets must lie before z = 8.5.
    const Hit hit = Physics::BoxCast({floor.Centre().x, 1, floor.back + 0.2f}, {floor.Width() / 2, 0.9f, 0.1f}, {1, 0, 0, 0}, {0, 0, -1},
                                     Physics::kFar, LayerMask(kLayerObstacle));
    ASSERT_TRUE(hit);
    EXPECT_LT(hit.point.z, 8.5f) << hit.collider->Owner()->name;
}

TEST_F(StoreSceneTest, APlantMakesWayForTheLowestRackAndComesBackWhenThatLeaves)
{
    // Half a second in ten frames, as the plant need not react at once.
    const auto wait = [&] { for (int i = 0; i < 10; ++i) app.Frame(0.05); };
    Object* place = parts->Owner()->FindChild("Furniture")->FindChild("Place of a plant");
    // At 0.8 metres the rack is in the plant's way; at 2 metres, further down, it no longer is.
    Object* rack = Place(*parts->Owner(), BuildRack(RackType::Freezer), place->Position() + glm::vec3(0.8f, 0, 0));
    wait();
    EXPECT_EQ(place->GetInChildren<Model>(), nullptr);
    rack->SetPosition(place->Position() + glm::vec3(2, 0, 0));
    wait();
    EXPECT_NE(place->GetInChildren<Model>(), nullptr);
}

TEST_F(StoreSceneTest, ThePostersOfANewStoreHangFlatOnWallsThatTakeDecorations)
{
    for (const DefaultWallDecor& decor : kDefaultWallDecors)
        for (const glm::vec3& corner : {glm::vec3(-0.45f, -0.6f, -1), glm::vec3(0.45f, 0.6f, -1)})
        {
            SCOPED_TRACE(NameOf(decor.decorType));
            const glm::quat turn = FromEuler(decor.rotation);
            const Hit wall = Physics::Raycast(decor.position + turn * corner, turn * glm::vec3(0, 0, 1), 2, LayerMask(kLayerWall));
            ASSERT_TRUE(wall);
            EXPECT_NEAR(wall.distance, 1.02f, 0.005f);
            EXPECT_EQ(wall.collider->Owner()->tag, "");
        }
}

TEST_F(StoreSceneTest, TheHousesLeaveNoSlitOnEitherSideOfTheStreet)
{
    // Rays 7 centimetres apart cannot miss a gap wider than that; they start in the street and
    // look to both sides.
    for (float x = -50; x < 50; x += 0.07f)
        for (const float towards : {-1.0f, 1.0f})
            ASSERT_TRUE(Physics::Raycast({x, 3, -4}, {0, 0, towards}, 10.5f, LayerMask(kLayerWall))) << x << " " << towards;
}

TEST_F(StoreSceneTest, WhoeverWandersAboutNeitherFallsNorLeavesNorSticks)
{
    Open(parts->shopBlocks);
    Open(parts->storageBlocks);
    UnlockStorage();
    const auto turn = [&] { return FromEuler({0, Random::Float(0.0f, 360.0f), 0}) * glm::vec3(0, 0, 1); };
    for (const glm::vec3& from : {Places::kPlayerStart, glm::vec3(0, 0, 9), glm::vec3(5, 0, 20), glm::vec3(-10, 0, -12)})
    {
        walker->Owner()->SetPosition(from);
        // Long random walks from the street, the shop and the storage room, checked after each
        // walk, so that a failure names the place where it happened.
        for (int i = 0; i < 250; ++i)
        {
            Walk(turn(), Random::Float(1.0f, 9.0f));
            ASSERT_GT(At().y, Places::kRoadHeight - 0.05f);
            ASSERT_TRUE(At().x > Places::kStreetLeft && At().x < Places::kStreetRight && At().z > Places::kHouseFronts - 1 &&
                        At().z < Places::kStorageRoom.back)
                << At().x << " " << At().z;
            const glm::vec3 here = At();
            float furthest = 0;
            // Tries eight directions from the same spot, half a metre each. One that leads further
            // than 0.3 metres is enough, since walls may block the others.
            for (int k = 0; k < 8; ++k)
            {
                walker->Owner()->SetPosition(here);
                Walk(FromEuler({0, 45.0f * float(k), 0}) * glm::vec3(0, 0, 1), 0.5f);
                furthest = std::max(furthest, glm::distance(At(), here));
            }
            ASSERT_GT(furthest, 0.3f) << "stuck at " << here.x << " " << here.z;
            // Undoes the last trial, so that the next walk starts from where the former one ended.
            walker->Owner()->SetPosition(here);
        }
    }
}
}
