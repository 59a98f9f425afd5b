/*
 * Checks when the handler tells its listeners that the game may go on: once by itself after the
 * start, and again on request.
 */
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "engine/Application.h"

using namespace Marrowby;

TEST(CloudFileStorageHandlerTest, TheStartSignalComesOnceHalfASecondAfterTheStartAndAgainWhenAskedFor)
{
    Engine::Application app;
    auto* cloud = Engine::World::Current().Create()->Add<CloudFileStorageHandler>();
    int signals = 0;
    const Engine::Subscription listening = cloud->OnCloudConnectionStatusUpdated.Add([&] { ++signals; });
    app.Advance(0.45);
    EXPECT_EQ(signals, 0);
    app.Advance(0.1);
    EXPECT_EQ(signals, 1);
    app.Advance(5);
    EXPECT_EQ(signals, 1);
    cloud->ProceedToMainApp();
    app.Advance(0.05);
    EXPECT_EQ(signals, 2);

    // The request is still pending when its owner is destroyed, so the following second must pass
    // without a call into the destroyed handler.
    cloud->ProceedToMainApp();
    cloud->Owner()->DestroyImmediate(); // nobody is told any more
    app.Advance(1);
}
