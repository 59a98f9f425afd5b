#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Lists the courier's order while the player carries the bag.
class DeliveryOrderUI : public AbstractSingleton<DeliveryOrderUI>
{
public:
    /// With `initializeUI` its rows are made anew when it is shown next.
    void ActivateUI(bool status, bool initializeUI) { NOT_BUILT("the list of the courier's order"); }

protected:
    void OnAwake() override {}
};
}
