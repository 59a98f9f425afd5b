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

protected:
    void OnAwake() override {}
};
}
