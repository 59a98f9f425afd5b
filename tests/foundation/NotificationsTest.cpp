/*
 * Checks which local notifications are scheduled while the player is away and which are gone after
 * the return. The test hides, shows and restarts a TestWorld, and a helper turns the schedule into
 * pairs of title and minutes.
 */
#include "engine/services/Services.h"
#include "game/foundation/NotificationManager.h"
#include "tests/texts/Words.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
namespace
{
using testing::ElementsAre;
using testing::Pair;

// Rounded to whole minutes from the current clock, so the moments between scheduling and reading
// don't show.
std::vector<std::pair<std::string, long>> MinutesUntilNotifications()
{
    std::vector<std::pair<std::string, long>> due;
    for (const auto& message : Engine::LocalServices::Current().messages.scheduled)
        due.emplace_back(message.title, std::chrono::round<std::chrono::minutes>(message.due - Engine::Time::Utc()).count());
    return due;
}

TEST(NotificationsTest, OnlyWhoStaysAwayIsReminded)
{
    TestWorld world;
    Engine::World::Current().LoadScene(BuildGameScene); // its second manager must not remind the player twice
    world.Advance(0.1);
    world.App().SetPaused(Engine::Application::kHidden, true);
    NotificationManager::SetDeliveryNotification(0);
    NotificationManager::SetDeliveryNotification(3);
    // One reminder after 24 hours, and of the two delivery calls the one with 3; the 0 leaves no
    // entry.
    EXPECT_THAT(MinutesUntilNotifications(), ElementsAre(Pair("ReminderTitle"_text, 1440), Pair("DeliveryNoticeTitle"_text, 3)));
    world.App().SetPaused(Engine::Application::kHidden, false);
    EXPECT_THAT(MinutesUntilNotifications(), ElementsAre());

    Engine::LocalNotifications& messages = Engine::LocalServices::Current().messages;
    world.Restart(); // closing leaves a reminder
    EXPECT_THAT(MinutesUntilNotifications(), ElementsAre());
    EXPECT_EQ(messages.askedForPermission, 0);
    messages.allowed = false;
    world.Restart();
    EXPECT_EQ(messages.askedForPermission, 1);
}
}
}
