#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Messages that reach the player while the game isn't running; players who return in time get none. Survives reloads of the scene.
class NotificationManager : public AbstractSingleton<NotificationManager>
{
public:
    static void SetDeliveryNotification(int afterMinutes);
    static void ScheduleNotification(std::string title, std::string text, int minutesFromNow); ///< does nothing at 0 or less

protected:
    void OnAwake() override;
    void Start() override;
    void OnApplicationPause(bool paused) override;
};
}
