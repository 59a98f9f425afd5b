#pragma once
#include "engine/core/Ref.h"
#include <string_view>

namespace Engine
{
class Object;
class WorldPin;
}

namespace Marrowby
{
/// Hands that teach a new player to serve, and one for a customer who is asleep or on the phone.
struct ServingLesson
{
    static void ShowCheckOutTutorial(bool forItems);
    static void CompleteTutorialItem(std::string_view tag); ///< "SelectItems" or "SelectCash" was tapped
    static void ShowCustomerInteractionTutorial(bool enable, Engine::Object* target);
    // Call every frame: the hands follow what they point at.
    static void CheckoutTutorial();
    static void CustomerInteractionTutorial();

    static bool CanShowCustomerInteractionHand() { return _canShowCustomerInteractionHand; } ///< it points at somebody
    static void PointAtItem();    ///< at the first one on the player's counter
    static void PointAtPayment(); ///< at what the first customer pays with
    static void ForgetLesson()    ///< when a scene begins
    {
        _canShowItemHand = _canShowCashCardHand = _canShowCustomerInteractionHand = false;
    }

    static inline Engine::Ref<Engine::WorldPin> itemPickHand, cashPickHand, customerInteractionHand;

private:
    static inline Engine::Ref<Engine::Object> _customerInteractionHandTarget;
    static inline bool _canShowItemHand = false, _canShowCashCardHand = false, _canShowCustomerInteractionHand = false;
};
}
