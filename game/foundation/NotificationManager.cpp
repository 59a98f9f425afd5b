/*
 * Schedules messages when the game is paused or a delivery is due, and withdraws them when the
 * player is back. Start and a resume both cancel everything that is pending, whatever scheduled
 * it.
 */
#include "game/foundation/NotificationManager.h"
#include "engine/objects/World.h"
#include "engine/services/Services.h"
#include "engine/text/Texts.h"

namespace Marrowby
{
using namespace Engine;

// The kept object stays the live instance, so Awake destroys the copy that a reloaded scene brings
// along.
void NotificationManager::OnAwake() { World::Current().KeepAcrossReloads(Owner()); }

void NotificationManager::Start()
{
    Notifications& messages = Services::Messages();
    if (Services::ThisDevice().isAndroid && !messages.IsAllowed()) messages.AskForPermission();
    messages.CancelAll();
}

void NotificationManager::OnApplicationPause(bool paused)
{
    constexpr int kReminderAfter = 1440; // minutes
    // The reminder moves with each pause: it comes a full day after the latest one. The resume
    // below also cancels a pending delivery notice, and nothing here schedules that again.
    if (paused) ScheduleNotification(Term("ReminderTitle"), Term("ReminderText"), kReminderAfter);
    else Services::Messages().CancelAll();
}

void NotificationManager::SetDeliveryNotification(int afterMinutes)
{
    ScheduleNotification(Term("DeliveryNoticeTitle"), Term("DeliveryNoticeText"), afterMinutes);
}

void NotificationManager::ScheduleNotification(std::string title, std::string text, int minutesFromNow)
{
    // A time that has already come needs no message.
    if (minutesFromNow <= 0) return;
    Services::Messages().Schedule({std::move(title), std::move(text), Time::Utc() + std::chrono::minutes(minutesFromNow)});
}
}
