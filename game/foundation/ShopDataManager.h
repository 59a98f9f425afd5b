#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
class ShopDataManager : public AbstractSingleton<ShopDataManager>
{
public:
    /// The price in energy of the service at that place, in all economy data sets.
    void UpdateServiceBuyEnergyRequired(int serviceIndex, int energy);

protected:
    void OnAwake() override {}
};
}
