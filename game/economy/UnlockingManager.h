#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/EconomyTypes.h"
#include "game/foundation/types/FixtureTypes.h"

namespace Marrowby
{
/// From which level of the store things are there, as the economy's tables say at the moment.
class UnlockingManager : public AbstractSingleton<UnlockingManager>
{
public:
    int GetMechanicUnlockLevel(MechanicsType mechanicsType) const;              ///< 0: the level doesn't decide
    std::optional<int> CanUseFurnitureBaseUnlockLevel(RackType rackType) const; ///< none: the same

protected:
    void OnAwake() override {}
};
}
