#pragma once
#include "engine/core/NotBuilt.h"
#include "game/customers/CustomerData.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// The customer who buys a lot and wants to be served first.
class VipCustomerManager : public AbstractSingleton<VipCustomerManager>
{
public:
    bool IsVipCustomerInShop() const { NOT_BUILT("the VIP customer"); return false; }
    void OnInteract() { NOT_BUILT("the VIP customer"); } ///< the player has pressed him
    /// Once, when all data is loaded: what the customers' file held, or the empty record.
    void FetchSavedData(const VipCustomerStateData& saved) { NOT_BUILT("the VIP customer"); }
    /// For the customers' file: the visit that is going on, or the saved one that is about to go on, or the empty record.
    VipCustomerStateData DataToSave() const { NOT_BUILT("the VIP customer"); return {}; }
    const VIP& VipCustomerAbTest() const { return _remoteAbTestData; } ///< the rules in force

protected:
    void OnAwake() override {}

private:
    VIP _remoteAbTestData;
};
}
