#pragma once

/// Tells the guided tutorial how the first delivery goes. A step about something else is never ended by it.
namespace Marrowby::DeliveryTutorial
{
void CourierArrived();
void BagPicked();
void BagFilled();
void BagHandedOver();
bool PointsAtCourier();
}
