#pragma once
#include "engine/objects/Component.h"
#include "game/customers/CustomerTypes.h"

namespace Marrowby
{
/// The bubble over a customer's head: a face, the time that is left, the missing product and a remark. It stands on the customer's
/// object.
class CustomerPopupHandler : public Engine::Component
{
public:
    /// A complaint, which leaves the customer unsatisfied. False when it has reacted in this visit already; callers set `isReacted`.
    bool ShowPopUp(CustomerPopupType popupType, float timer, bool ignorePrevReact = false, bool keepCustomerSatisfied = false);
    /// The same, and it goes when its time is up, whatever the customer does by then.
    bool ShowAndHidePopup(CustomerPopupType popupType, float timer, bool ignorePrevReact = false, bool keepCustomerSatisfied = false);
    void ShowSimplePopup(CustomerPopupType popupType); ///< only a face
    void HidePopup();
};
}
