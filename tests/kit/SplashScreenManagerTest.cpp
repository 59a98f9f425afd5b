/*
 * Checks how long the splash stays and what it announces as it goes. Begin builds a new splash,
 * ties its three events to heard and settles when the progress counts as loaded; WaitForEnd then
 * runs frames of 0.01 s until the static isLoading turns false. Because such flags are static, a
 * test can run Begin several times but has to set them anew. The last test starts a whole
 * TestWorld instead, with services that fail.
 */
#include "game/kit/SplashScreenManager.h"
#include "engine/Application.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/time/Time.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Stage.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/play/DeviceToast.h"
#include "tests/world/Managers.h"
#include "tests/world/TestWorld.h"

using namespace Marrowby;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
// More than the 60 s after which the splash gives up and the 100 s that WaitForEnd allows, so the
// load can't come during a wait.
constexpr double kNever = 1000;

/// No HUD, so that the splash closes without a fade.
struct SplashTest : testing::Test
{
    SplashTest()
    {
        Engine::World::Current().LoadScene(BuildManagers);
        CloudFileStorageHandler::Get().Owner()->DestroyImmediate(); // without its signal, the test says when the progress is loaded
    }

    void Begin(double loadedAfter)
    {
        auto canvas = std::make_unique<Engine::Canvas>();
        splash = canvas->Attach(Engine::Made<SplashScreenManager>())->Get<SplashScreenManager>();
        heard.clear();
        // Tied before the canvas joins the world, so that nothing announced at the start is
        // missed. Each action keeps its own copy of the name.
        for (auto& [event, name] : {std::pair(&splash->onSplashScreenLoadingCompleted, "loaded"), {&splash->onSplashScreenEnded, "ended"},
                                    {&splash->onSplashScreenPanelClosed, "closed"}})
            listening.push_back(event->Add([this, name = std::string(name)] { heard.push_back(name); }));
        StaticDataManager::rackDataLoaded = StaticDataManager::boxDataLoaded = true;
        // An earlier Begin may have left this true, and the splash would then find the progress
        // loaded from its first frame.
        StaticDataManager::shopDatalLoaded = false;
        Engine::World::Current().Attach(std::move(canvas));
        Engine::Application::Current().Frame(0);
        splash->Delay("load", loadedAfter, [] { StaticDataManager::shopDatalLoaded = true; });
    }

    /// Seconds until it has closed.
    double WaitForEnd()
    {
        const double began = Engine::Time::Now();
        while (SplashScreenManager::isLoading && Engine::Time::Now() < began + 100) app.Frame(0.01);
        return Engine::Time::Now() - began;
    }

    Engine::Application app;
    SplashScreenManager* splash = nullptr;
    std::vector<Engine::Subscription> listening;
    std::vector<std::string> heard;
};
}

TEST_F(SplashTest, TheBarWaitsForTheProgressAndHurriesAfterAnAdvertisement)
{
    // Without an advertisement the bar takes 6.65 s even if all is loaded; with one, the splash
    // ends about 1.4 s after the load, as 3 s gives 4.38 s. Progress that comes after 40 s ends it
    // almost at once, and without any it gives up after 60 s.
    const struct { double loadedAfter; bool advertisement; double ends; } rows[] = {
        {0, false, 6.65}, {0, true, 1.42}, {3, true, 4.38}, {6, false, 11.45}, {40, false, 40}, {kNever, false, 60}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.loadedAfter);
        Begin(row.loadedAfter);
        if (row.advertisement) SplashScreenManager::FillImmediately();
        EXPECT_NEAR(WaitForEnd(), row.ends, 0.12);
        EXPECT_EQ(SplashScreenManager::Instance(), nullptr);
        // There is no instance by now, so the call has to cope without one.
        SplashScreenManager::FillImmediately(); // comes too late
    }
}

TEST_F(SplashTest, AStoreWhoseProgressDoesntLoadOpensAndSaysThatItIsntSaved)
{
    auto canvas = std::make_unique<Engine::Canvas>();
    Engine::AddHud<DeviceToast>(*canvas);
    Engine::World::Current().Attach(std::move(canvas));
    const auto isToldSo = [] { return !Engine::ShownTexts().empty() && Engine::ShownTexts()[0].find("Nothing is saved") != std::string::npos; };
    Engine::LogCapture log;
    const TestFolder folder;
    Engine::Storage::Open(folder.path);
    Prefs::SetUserCash(900);
    Prefs::SetPreferServerData(true);
    Begin(kNever);
    WaitForEnd();
    EXPECT_THAT(heard, ElementsAre("loaded", "ended", "closed"));
    app.Advance(5);
    EXPECT_TRUE(isToldSo());
    app.Advance(2);
    EXPECT_FALSE(isToldSo());
    EXPECT_EQ(log.Count(Engine::LogLevel::Error), 1);
    // From here a change lives in memory alone: 5 is read back, but opening the folder again
    // brings back the 900 stored before the failed load.
    Prefs::SetUserCash(5);
    app.Advance(1);
    EXPECT_EQ(Prefs::UserCash(), 5);

    Engine::Storage::Open(folder.path); // the next start
    EXPECT_EQ(Prefs::UserCash(), 900);
    EXPECT_TRUE(Prefs::PreferServerData()); // and tries again

    Begin(0);
    WaitForEnd();
    // A load that succeeds clears the wish, which the failed one had to leave in place.
    EXPECT_FALSE(Prefs::PreferServerData());
}

TEST_F(SplashTest, AReloadedSceneIsSetUpOnlyWhenItAsksForThat)
{
    for (const bool asks : {false, true})
    {
        app.Advance(3.1);
        Begin(0);
        // Set after Begin has run the first frame, so the splash must heed it later, when it ends.
        splash->invokeSplashScreenEndedOnSceneLoad = asks;
        WaitForEnd();
        if (asks) EXPECT_THAT(heard, ElementsAre("loaded", "ended", "closed"));
        else EXPECT_THAT(heard, ElementsAre("closed"));
    }
}

TEST_F(SplashTest, WithAWindowItStaysUntilTheStoreCanBeSeen)
{
    Engine::Stage stage;
    Begin(0);
    // Without a window the splash would be gone after 6.65 s, so at 10 s it is the stage that
    // holds it.
    app.Advance(10);
    EXPECT_TRUE(SplashScreenManager::isLoading);
    stage.isReady = true;
    app.Advance(0.1);
    EXPECT_FALSE(SplashScreenManager::isLoading);

    stage.isReady = false; // for ever: a store with a few blank signs is better than none
    Begin(0);
    EXPECT_NEAR(WaitForEnd(), 60, 0.2);
}

TEST_F(SplashTest, ItsButtonOpensTheChatInTheBrowser)
{
    std::string opened;
    Engine::Services::ThisDevice().browser = [&](const std::string& address) { opened = address; };
    Begin(0);
    Engine::Tap("JoinTheChat");
    EXPECT_EQ(opened, "https://chat.example/marrowby");
}

TEST(StartTest, TheStoreOpensWithin10SecondsWhateverTheCloudDoes)
{
    const struct { const char* what; Engine::Script cloud, remote; } kCases[] = {
        {"all is well", {}, {}}, {"unavailable", {.works = false}, {}}, {"no answer", {}, {.answers = false}}};
    for (const auto& c : kCases)
    {
        Engine::LocalServices::Reset();
        // The scripts have to be in place before the world is built, since its start already uses
        // these services.
        Engine::LocalServices::Current().events.script = c.cloud;
        Engine::LocalServices::Current().remote.script = c.remote;
        TestWorld world;
        EXPECT_TRUE(world.AdvanceUntil([] { return !SplashScreenManager::isLoading; }, 10)) << c.what;
    }
}
