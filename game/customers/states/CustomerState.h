#pragma once
#include "game/foundation/types/CustomerTypes.h"
#include <memory>

namespace Marrowby
{
class CustomerBase;

/// What a customer does in one state. Each customer keeps one object for each state that it has been in, so a state may switch to
/// another and run on; whatever `Enter` doesn't set is left over from last time.
class CustomerState
{
public:
    explicit CustomerState(CustomerBase& customer) : customer(customer) {}
    virtual ~CustomerState() = default;

    virtual void Enter() = 0;
    virtual void Exit() {}     ///< the customer has arrived, despite the name; only `ChangeState` leaves a state
    virtual void Interact() {} ///< the player has tapped the customer
    virtual void PickNextProducts() {} ///< a moment after the last pick went into the basket
    /// The path ends `distance` metres short of the destination. True when the state has found something else to do; if not, the
    /// customer keeps trying for some seconds and then goes there whatever is in the way.
    virtual bool OnUnreachable(float distance) { return false; }

protected:
    CustomerBase& customer;
};

/// Sends out a customer who has found nothing, with a long face, and counts it for the day's summary; paying ones are counted at their
/// counter. On the first day none of them counts, and closing time is no reason for a long face.
void LeaveEmptyHanded(CustomerBase& customer);

// Each creates the states of its part of a visit, and returns none for the others.
std::unique_ptr<CustomerState> MakeStreetState(CustomerStateType type, CustomerBase& customer);
std::unique_ptr<CustomerState> MakeShoppingState(CustomerStateType type, CustomerBase& customer);
std::unique_ptr<CustomerState> MakeCounterState(CustomerStateType type, CustomerBase& customer);
std::unique_ptr<CustomerState> MakeVipState(CustomerStateType type, CustomerBase& customer);
}
