/*
 * Sets up a VIP from a state record, new or saved, and notes whether it has bought anything.
 * Initialize has to run before Interaction is used, because it creates the object that one
 * returns.
 */
#include "game/customers/vip/VipCustomer.h"
#include "engine/visual/Outline.h"
#include "game/customers/CustomerData.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/CustomerSkin.h"
#include "game/customers/vip/VipCustomerInteraction.h"
#include "game/foundation/prefs/RewardPrefs.h"

namespace Marrowby
{
void VipCustomer::Initialize(CustomerStateType stateType, const VipCustomerStateData& stateData)
{
    const int skinIndex = stateData.skinIndex < std::ssize(VipSkins()) ? stateData.skinIndex : 0; // a file may contain any number
    CustomerBase::Initialize(stateType, VipSkins()[size_t(skinIndex)], {stateData.purchasedItems, skinIndex, stateData.itemTypesPurchased});
    _interaction = Owner()->AddChild("Welcome")->Add<VipCustomerInteraction>(*Owner()->GetInChildren<Engine::Outline>());
}

bool VipCustomer::IsDemandCompleted() const
{
    // Each call also writes the answer to the preferences, although the method is const.
    Prefs::SetVipCustomerFulfilled(ShoppingData().AnyProductPurchased());
    return Prefs::VipCustomerFulfilled();
}

void VipCustomer::OnReachedFront()
{
    // Reaching the front again doesn't restart a checkout that is already under way.
    if (StateType() != CustomerStateType::VipCheckOut) ChangeState(CustomerStateType::VipCheckOut);
}
}
