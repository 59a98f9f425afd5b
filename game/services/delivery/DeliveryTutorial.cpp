/*
 * Translates the events of a delivery into the three tutorial steps of fetching, filling and
 * handing over the bag. An event also completes the steps before its own, so a player who runs
 * ahead isn't sent back to them.
 */
#include "game/services/delivery/DeliveryTutorial.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
namespace
{
/// Including the steps before it: a player who has done this no longer needs them.
void CompleteDeliveryStepsUpTo(AlertName last)
{
    using enum AlertName;
    AlertSystem& tutorial = AlertSystem::Get();
    for (const AlertName step : {OnlineDeliveryPickBox, OnlineDeliveryFillBox, OnlineDeliveryHandoverBox})
    {
        // A step that isn't active is just marked, which leaves the alert that is showing alone.
        if (!tutorial.CompleteIfActive(step)) tutorial.MarkCompleted(step);
        if (step == last) break;
    }
}
}

void DeliveryTutorial::CourierArrived()
{
    // OnlineDeliveryManager::CompleteDelivery sets this flag, so the alert can start again for
    // later couriers until one delivery is completed.
    if (!Prefs::HasOnlineDeliveryTutorialPlayed()) AlertSystem::Get().StartOnlineDeliveryAlert();
}

void DeliveryTutorial::BagPicked() { CompleteDeliveryStepsUpTo(AlertName::OnlineDeliveryPickBox); }
void DeliveryTutorial::BagFilled() { CompleteDeliveryStepsUpTo(AlertName::OnlineDeliveryFillBox); }
void DeliveryTutorial::BagHandedOver() { CompleteDeliveryStepsUpTo(AlertName::OnlineDeliveryHandoverBox); }

bool DeliveryTutorial::HasPin()
{
    const AlertSystem& tutorial = AlertSystem::Get();
    return tutorial.IsActiveAndNotCompleted(AlertName::OnlineDeliveryPickBox) ||
           tutorial.IsActiveAndNotCompleted(AlertName::OnlineDeliveryHandoverBox);
}
}
