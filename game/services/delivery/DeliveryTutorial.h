#pragma once

/// Tells the guided tutorial how the first delivery is going. It never ends a step about something else.
namespace Marrowby::DeliveryTutorial
{
void CourierArrived();
void BagPicked();
void BagFilled();
void BagHandedOver();
bool HasPin(); ///< at the bag that is to be fetched, or at the courier
}
