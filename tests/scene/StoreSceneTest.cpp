#include "game/scene/StoreScene.h"
#include "engine/Application.h"
#include "engine/core/Random.h"
#include "engine/physics/Physics.h"
#include "game/scene/Places.h"
#include "game/scene/StoreParts.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
struct DoorEar : Component
{
    std::vector<std::string> heard;
    void OnTriggerEnter(Collider&) override { heard.push_back("enter"); }
    void OnTriggerExit(Collider&) override { heard.push_back("exit"); }
};

struct StoreSceneTest : testing::Test
{
    StoreSceneTest()
    {
        parts = world.Attach(BuildStoreScene())->Get<StoreParts>();
        walker = world.Create("Player")->Add<CharacterMover>();
        walker->Owner()->SetLayer(kLayerPlayer);
        walker->Owner()->SetPosition(Places::kPlayerStart);
        app.Frame(1 / 60.0);
    }

    const glm::vec3& At() const { return walker->Owner()->Position(); }

    /// Walks straight for some metres, as far as it goes.
    void Walk(const glm::vec3& direction, float metres)
    {
        constexpr float kStep = 0.1f;
        for (float way = 0; way < metres; way += kStep) walker->Move(direction * kStep + glm::vec3(0, -0.08f, 0));
    }

    void Open(std::vector<ExpansionBlock>& blocks)
    {
        for (ExpansionBlock& block : blocks)
            for (auto& wall : block.walls) wall->SetActive(false);
    }
    void UnlockStorage()
    {
        for (auto& part : parts->storageLocked) part->SetActive(false);
        for (auto& part : parts->storageUnlocked) part->SetActive(true);
    }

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
        Walk({0, 0, 1}, 0.15f);
        app.Frame(1 / 60.0);
    }
    EXPECT_GT(At().z, 9);
    EXPECT_NEAR(At().y, 0, 0.03f);
    EXPECT_THAT(ear->heard, testing::ElementsAre("enter", "exit"));
    EXPECT_GT(parts->door->Forward().z, 0.99f);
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
    Open(parts->shopBlocks);
    Open(parts->storageBlocks);
    UnlockStorage();
    EXPECT_TRUE(isFree(left, inside));
    EXPECT_TRUE(isFree(behindTheDoor, {5, 0, 16}));
    EXPECT_TRUE(isFree(storage, behindTheDoor));
}

TEST_F(StoreSceneTest, TheWallBehindShowsAsSoonAsTheOneBeforeItSinks)
{
    const auto isShown = [](const Object* wall) { return wall->GetInChildren<Model>() != nullptr; };
    Object *first = parts->shopBlocks[0].walls.back().Get(), *behind = parts->shopBlocks[2].walls.back().Get(); // both on the right
    ASSERT_LT(first->Position().x, behind->Position().x);
    app.Frame(1 / 60.0);
    EXPECT_TRUE(isShown(first));
    EXPECT_FALSE(isShown(behind));
    first->SetPosition(first->Position() - glm::vec3(0, 0.1f, 0));
    app.Frame(1 / 60.0);
    EXPECT_TRUE(isShown(behind));
}

TEST_F(StoreSceneTest, WhoeverWandersAboutNeitherFallsNorLeavesNorSticks)
{
    Open(parts->shopBlocks);
    Open(parts->storageBlocks);
    UnlockStorage();
    Random::Seed(7);
    const auto turn = [&] { return FromEuler({0, Random::Float(0.0f, 360.0f), 0}) * glm::vec3(0, 0, 1); };
    for (const glm::vec3& from : {Places::kPlayerStart, glm::vec3(0, 0, 9), glm::vec3(5, 0, 20), glm::vec3(-10, 0, -12)})
    {
        walker->Owner()->SetPosition(from);
        for (int i = 0; i < 250; ++i)
        {
            Walk(turn(), Random::Float(1.0f, 9.0f));
            ASSERT_GT(At().y, Places::kRoadHeight - 0.05f);
            ASSERT_TRUE(At().x > Places::kStreetLeft && At().x < Places::kStreetRight && At().z > Places::kHouseFronts - 1 &&
                        At().z < Places::kStorageRoom.back)
                << At().x << " " << At().z;
            const glm::vec3 here = At();
            float furthest = 0;
            for (int k = 0; k < 8; ++k)
            {
                walker->Owner()->SetPosition(here);
                Walk(FromEuler({0, 45.0f * float(k), 0}) * glm::vec3(0, 0, 1), 0.5f);
                furthest = std::max(furthest, glm::distance(At(), here));
            }
            ASSERT_GT(furthest, 0.3f) << "stuck at " << here.x << " " << here.z;
            walker->Owner()->SetPosition(here);
        }
    }
}
}
