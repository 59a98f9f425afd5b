#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The season's boost on the HUD, with the time that is left of it.
class CupidBuffUI : public Engine::Component
{
public:
    void TurnOffCupidBuffUI(bool turnOff) { NOT_BUILT("the season's boost on the HUD"); } ///< while the action buttons are hidden
};
}
