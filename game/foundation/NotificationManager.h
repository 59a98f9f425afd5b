#pragma once
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
/// Messages that reach the player while the game isn't running.
class NotificationManager
{
public:
    static void SetDeliveryNotification(int afterMinutes) { NOT_BUILT("the notification of a delivery"); }
};
}
