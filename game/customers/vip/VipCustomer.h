#pragma once
#include "game/customers/CustomerBase.h"

namespace Marrowby
{
/// The customer who waits to be welcomed, then buys a lot and pays more for it.
class VipCustomer : public CustomerBase
{
public:
    bool IsDemandCompleted() const; ///< the bill is raised; the answer is kept in the preferences too
    void OnReachedFront() override;

    bool isCheckoutCompleted = false;
};
}
