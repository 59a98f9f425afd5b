#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Messages that reach the player while the game isn't running. Who comes back in time gets none. It goes on when the scene is reloaded.
class NotificationManager : public AbstractSingleton<NotificationManager>
{
public:
    static void SetDeliveryNotification(int afterMinutes);
    static void ScheduleNotification(std::string title, std::string text, int minutesFromNow); ///< nothing at 0 or less

protected:
    void OnAwake() override;
    void Start() override;
    void OnApplicationPause(bool paused) override;
};
}
