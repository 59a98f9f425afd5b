#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
struct VIP;

/// The customer who buys a lot and wants to be served first.
class VipCustomerManager : public AbstractSingleton<VipCustomerManager>
{
public:
    bool IsVipCustomerInShop() const { NOT_BUILT("the VIP customer"); return false; }
    void OnInteract() { NOT_BUILT("the VIP customer"); } ///< the player has pressed him
    void OnSmartConfigFetched(const VIP& config) { NOT_BUILT("the VIP customer"); } ///< only the first counts

protected:
    void OnAwake() override {}
};
}
