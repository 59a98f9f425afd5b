#include "game/customers/vip/VipCustomer.h"
#include "engine/core/NotBuilt.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/states/CustomerState.h"
#include "game/foundation/Prefs.h"

namespace Marrowby
{
bool VipCustomer::IsDemandCompleted() const
{
    Prefs::SetVipCustomerFulfilled(ShoppingData().AnyProductPurchased());
    return Prefs::VipCustomerFulfilled();
}

void VipCustomer::OnReachedFront()
{
    if (StateType() != CustomerStateType::VipCheckOut) ChangeState(CustomerStateType::VipCheckOut);
}

std::unique_ptr<CustomerState> MakeVipState(CustomerStateType type, CustomerBase& customer)
{
    NOT_BUILT("the VIP customer");
    return nullptr;
}
}
