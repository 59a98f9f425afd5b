/*
 * Starts the managers once with a working cloud client and once without, and notes from their
 * status messages who fetches and in which order.
 */
#include "engine/Application.h"
#include "engine/services/Services.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/kit/ads/CloudServicesManager.h"
#include "tests/world/Managers.h"

using namespace Marrowby;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(CloudServicesTest, TheRemoteValuesAreFetchedBeforeTheRecordsAndNothingWithoutTheCloudsClient)
{
    for (const bool works : {true, false})
    {
        Engine::Application app;
        // Both rounds run in one process, so the second must not find managers or flags of the
        // first.
        ResetStatics();
        Engine::LocalServices::Current().events.script.works = works;
        Engine::World::Current().LoadScene(BuildManagers); // the advertisements start the cloud
        RemoteServicesManager& values = RemoteServicesManager::Get();
        JsonABTestManager& records = JsonABTestManager::Get();
        std::vector<std::string> fetches;
        const auto listenFor = [&](const char* who) {
            // Recognises a fetch by words in the status, so the managers' wording is part of what
            // the test depends on.
            return [&fetches, who](const std::string& status) { if (status.find("now Fetching") != std::string::npos) fetches.push_back(who); }; };
        // Subscribed after loading but before any time passes, so no fetch is missed. The names
        // keep the subscriptions alive until the round ends.
        const Engine::Subscription first = values.onStatusChanged.Add(listenFor("values")), second = records.onStatusChanged.Add(listenFor("records"));

        EXPECT_FALSE(CloudServicesManager::IsInitialized());
        app.Advance(1);
        EXPECT_EQ(CloudServicesManager::IsInitialized(), works);
        if (works) EXPECT_THAT(fetches, ElementsAre("values", "records"));
        else EXPECT_THAT(fetches, IsEmpty());
    }
}
