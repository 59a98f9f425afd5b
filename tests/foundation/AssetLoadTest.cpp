/*
 * A template is registered or requested by key, fetched through a task that needs a frame to
 * finish, and then copied into the world. The application has to exist first, because its Frame
 * call drives the loading.
 */
#include "engine/Application.h"
#include "engine/core/Log.h"
#include "game/foundation/AssetLoadManager.h"

using namespace Marrowby;

namespace
{
struct Watcher : Engine::Component
{
    std::string name;
    void Awake() override { name = "awake"; }
};
}

TEST(AssetLoadTest, ATemplateComesInALaterFrameAndItsCopiesWakeInsideTheCall)
{
    Engine::Application app;
    AssetLoadManager* assets = Engine::World::Current().Create()->Add<AssetLoadManager>();
    Engine::Template::Add("Crate", [] {
        auto crate = std::make_unique<Engine::Object>("Crate");
        crate->SetLocalPosition({1, 2, 3});
        crate->Add<Watcher>();
        return crate; });
    const Engine::Task<Engine::Template> loading = assets->FetchAsync("Crate");
    EXPECT_FALSE(loading.IsDone());
    app.Frame(0.01);
    // The result is taken outside a coroutine, so the test must stop here if the task isn't
    // finished.
    ASSERT_TRUE(loading.IsDone());

    Engine::Object* shelf = Engine::World::Current().Create();
    Engine::Object* crate = loading.await_resume().Copy(shelf);
    // No frame runs between the copy and this check, so Awake has to happen inside Copy.
    EXPECT_EQ(crate->Get<Watcher>()->name, "awake");
    EXPECT_EQ(crate->LocalPosition().y, 2);
    EXPECT_EQ(crate->Parent(), shelf);
}

TEST(AssetLoadTest, AKeyOfNothingGivesNoneAndIsReported)
{
    Engine::Application app;
    AssetLoadManager* assets = Engine::World::Current().Create()->Add<AssetLoadManager>();
    const auto missing = assets->FetchAsync("Unicorn");
    Engine::LogCapture log;
    app.Frame(0.01);
    EXPECT_FALSE(missing.await_resume());
    EXPECT_EQ(log.Count(Engine::LogLevel::Error), 1);
    EXPECT_TRUE(log.Contains("Failed to Load Unicorn"));
}
