#pragma once
#include "game/customers/CustomerBase.h"

namespace Marrowby
{
class VipCustomerInteraction;
struct VipCustomerStateData;

/// The customer who waits to be welcomed, and then pays more than the goods cost. It lives for one visit.
class VipCustomer : public CustomerBase
{
public:
    void Initialize(CustomerStateType stateType, const VipCustomerStateData& stateData);

    VipCustomerInteraction& Interaction() const { return *_interaction; }
    bool IsDemandCompleted() const; ///< it has bought something, so its bill is raised; also noted in the preferences
    void OnReachedFront() override;

    bool isCheckoutCompleted = false;
    bool isVipCustomerInShop = false; ///< from the first step towards the door until the first step back to it

private:
    VipCustomerInteraction* _interaction = nullptr; // on a child
};
}
