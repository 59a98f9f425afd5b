#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/EconomyTypes.h"
#include "game/foundation/types/FixtureTypes.h"

namespace Marrowby
{
/// The store level from which things are available, according to the economy's current tables.
class UnlockingManager : public AbstractSingleton<UnlockingManager>
{
public:
    int GetMechanicUnlockLevel(MechanicsType mechanicsType) const;              ///< 0: the level doesn't decide
    std::optional<int> CanUseFurnitureBaseUnlockLevel(RackType rackType) const; ///< none: the same

protected:
    void OnAwake() override {}
};
}
