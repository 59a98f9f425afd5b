#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// The customer who buys a lot and wants to be served first.
class VipCustomerManager : public AbstractSingleton<VipCustomerManager>
{
public:
    bool IsVipCustomerInShop() const { NOT_BUILT("the VIP customer"); return false; }
    void OnInteract() { NOT_BUILT("the VIP customer"); } ///< the player has pressed him

protected:
    void OnAwake() override {}
};
}
