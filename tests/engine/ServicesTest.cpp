/*
 * Checks the local versions of the cloud, the remote values, the event log and the device, reached
 * through the same Services that the program calls. Requests are coroutines that go on while the
 * app advances, so a test starts one, lets time pass and looks at what it left. LocalServices
 * holds the settings with which tests delay, break or cut off an answer.
 */
#include "engine/services/Services.h"
#include "engine/Application.h"
#include "engine/storage/Files.h"
#include "tests/world/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace
{
struct ServicesTest : testing::Test
{
    Application app;
    LocalServices& services = LocalServices::Current();
};

// The string must outlive the coroutine, which adds to it after each of its three waits. The last
// request asks for a file that nobody uploaded.
Task<> CopyInTheCloud(std::string* heard)
{
    const CloudFiles::Reply sent = co_await Services::Cloud().Upload({{"users/a/shop.dat", "milk"}});
    *heard += sent.succeeded ? "sent " : sent.error;
    const CloudFiles::Reply got = co_await Services::Cloud().Download("users/a/shop.dat");
    *heard += got.succeeded ? got.content : got.error;
    const CloudFiles::Reply missing = co_await Services::Cloud().Download("users/b/shop.dat");
    *heard += missing.succeeded ? missing.content : ", " + missing.error;
}

Task<> FetchAndActivate(std::vector<RemoteConfig::Status>* statuses)
{
    // The status is kept before the activation, so a test sees the result of the fetch even when
    // it failed.
    co_await Services::Remote().Fetch();
    statuses->push_back(Services::Remote().LastFetchStatus());
    co_await Services::Remote().Activate();
}
}

TEST_F(ServicesTest, AnAnswerTakesItsTimeAlsoWhileTheGameIsPaused)
{
    std::string heard;
    CopyInTheCloud(&heard);
    EXPECT_EQ(heard, "");
    app.Advance(0.1);
    EXPECT_EQ(heard, "");
    app.SetPaused(Application::kAdvertisement, true);
    app.Advance(0.7);
    EXPECT_EQ(heard, "sent milk, there is no such file");

    heard.clear();
    services.cloud.script = {.seconds = 0, .works = false};
    CopyInTheCloud(&heard);
    app.Advance(0.1);
    EXPECT_THAT(heard, testing::HasSubstr("can't be reached"));
    heard.clear();
    // Unlike a failure, a missing answer leaves the coroutine waiting at its first request, so the
    // text is still empty after a minute.
    services.cloud.script.answers = false;
    CopyInTheCloud(&heard);
    app.Advance(60);
    EXPECT_EQ(heard, "");
}

TEST_F(ServicesTest, TwoWhoFetchTogetherGetTheSameValuesOnceActivated)
{
    services.remote.values = LocalRemoteConfig::Values{{"autoRefill", "test"}, {"json_TipJar", "{}"}};
    std::vector<RemoteConfig::Status> statuses;
    EXPECT_EQ(Services::Remote().LastFetchStatus(), RemoteConfig::Status::Pending);
    FetchAndActivate(&statuses);
    FetchAndActivate(&statuses);
    EXPECT_TRUE(Services::Remote().Keys().empty());
    app.Advance(0.3);
    EXPECT_THAT(statuses, ElementsAre(RemoteConfig::Status::Success, RemoteConfig::Status::Success));
    EXPECT_THAT(Services::Remote().Keys(), ElementsAre("autoRefill", "json_TipJar"));
    EXPECT_THAT(Services::Remote().Keys("json"), ElementsAre("json_TipJar"));
    EXPECT_EQ(Services::Remote().Text("autoRefill"), "test");

    services.remote.script.works = false;
    FetchAndActivate(&statuses);
    app.Advance(0.3);
    EXPECT_EQ(statuses.back(), RemoteConfig::Status::Failure);
    // Activating after a failed fetch keeps the values of the last good one.
    EXPECT_EQ(Services::Remote().Text("autoRefill"), "test");
}

TEST_F(ServicesTest, FilesReachTheCloudsFolderAllOrNoneAndStayInIt)
{
    const Marrowby::TestFolder folder;
    services.cloud.folder = folder.path / "cloud";
    // Asks the task directly for its result, so the transfer must have finished within the 0.3 s.
    const auto answer = [this](Task<CloudFiles::Reply> transfer) { app.Advance(0.3); return transfer.await_resume(); };
    const auto both = [&] { return answer(Services::Cloud().Download("u/a")).content + answer(Services::Cloud().Download("u/b")).content; };
    EXPECT_TRUE(answer(Services::Cloud().Upload({{"u/a", "1"}, {"u/b", "1"}})).succeeded);

    services.cloud.filesUntilCut = 1;
    EXPECT_FALSE(answer(Services::Cloud().Upload({{"u/a", "2"}, {"u/b", "2"}})).succeeded);
    EXPECT_FALSE(answer(Services::Cloud().Download("u/a")).isMissing);
    services.cloud.filesUntilCut.reset();
    EXPECT_EQ(both(), "11");

    // What a kill leaves while they arrive, and while they take their places.
    WriteFile(folder.path / "cloud/.arriving/u/a", "3", Safety::Kill);
    EXPECT_EQ(both(), "11");
    // Here u/b waits in .arrived, so the upload had come in whole and is completed to "44". What
    // lies in .arriving, as above, does not count.
    WriteFile(folder.path / "cloud/u/a", "4", Safety::Kill);
    WriteFile(folder.path / "cloud/.arrived/u/b", "4", Safety::Kill);
    EXPECT_EQ(both(), "44");
    EXPECT_TRUE(answer(Services::Cloud().Upload({{"u/b", "5"}})).succeeded);
    EXPECT_EQ(both(), "45");

    // The path climbs out of the cloud's folder and would end beside it.
    EXPECT_FALSE(answer(Services::Cloud().Upload({{"u/../../out", "6"}})).succeeded);
    EXPECT_FALSE(std::filesystem::exists(folder.path / "out"));
}

TEST_F(ServicesTest, EventsBecomeReadableLines)
{
    const EventData data = {{"shop_level", 3}, {"cash_amount", 0.1f}, {"action", "open"}, {"country", {}}};
    Services::Events().LogEvent("cloud", "tip_jar", data);
    Services::Events().LogEvent("cloud", "start");
    EXPECT_THAT(services.events.lines, ElementsAre("cloud: tip_jar (shop_level: 3, cash_amount: 0.1, action: open, country: )", "cloud: start"));
    // The empty value prints as nothing in the line above but becomes the word null here.
    EXPECT_EQ(ToStringDictionary(data), (EventData{{"shop_level", "3"}, {"cash_amount", "0.1"}, {"action", "open"}, {"country", "null"}}));
}

TEST_F(ServicesTest, OnlyWebAddressesAreOpened)
{
    std::vector<std::string> opened;
    services.device.browser = [&](const std::string& url) { opened.push_back(url); };
    for (const char* url : {"https://a.example/x", "file:///etc/passwd", "", "javascript:x"}) Services::ThisDevice().OpenUrl(url);
    EXPECT_THAT(opened, ElementsAre("https://a.example/x"));
}
