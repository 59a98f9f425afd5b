#pragma once
#include "game/foundation/types/CustomerTypes.h"
#include <memory>

namespace Marrowby
{
class CustomerBase;

/// What a customer does in one state. Each customer keeps one object for each state that it has been in, so a state may switch to
/// another and run on; what `Enter` doesn't set is left from the last time.
class CustomerState
{
public:
    explicit CustomerState(CustomerBase& customer) : customer(customer) {}
    virtual ~CustomerState() = default;

    virtual void Enter() = 0;
    virtual void Exit() {}     ///< the customer has arrived; a state is left only by `ChangeState`
    virtual void Interact() {} ///< the player has tapped the customer
    virtual void PickNextProducts() {} ///< what the hand took has lain in the basket for a moment
    /// The way ends `distance` metres short of the destination. True when the state has thought of something else; if not, the
    /// customer tries again for some seconds and then goes there whatever is in the way.
    virtual bool OnUnreachable(float distance) { return false; }

protected:
    CustomerBase& customer;
};

/// Sends one who has found nothing out with a long face, and counts it for the day's summary. Those who pay are counted by their counter.
/// On the first day it leaves without a mark, and closing time is no reason for a long face.
void LeaveEmptyHanded(CustomerBase& customer);

// Each makes the states of its part of a visit, and answers none for the others.
std::unique_ptr<CustomerState> MakeStreetState(CustomerStateType type, CustomerBase& customer);
std::unique_ptr<CustomerState> MakeShoppingState(CustomerStateType type, CustomerBase& customer);
std::unique_ptr<CustomerState> MakeCounterState(CustomerStateType type, CustomerBase& customer);
std::unique_ptr<CustomerState> MakeVipState(CustomerStateType type, CustomerBase& customer);
}
