#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Every loose box.
class BoxDataManager : public AbstractSingleton<BoxDataManager>
{
public:
    /// What products of the season in loose boxes are worth; the boxes vanish when they are cleared.
    float GetAndClearSeasonPassItemsAmount(bool clearSeasonPassItems) { NOT_BUILT("the value of the season's products"); return 0; }
    float GetAndClearDeprecatedItemsAmount(bool clearDeprecatedItems) { NOT_BUILT("the value of withdrawn products"); return 0; }

    /// Boxes that were loaded stay where they are until this lets them go, 1 s later.
    void RestoreAllBoxes() { NOT_BUILT("boxes that were saved"); }

protected:
    void OnAwake() override;

private:
    void OnCloudConnectionStatusUpdated();
};
}
