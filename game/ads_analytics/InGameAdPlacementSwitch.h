#pragma once
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
/// Switches the advertisements that hang in the street on and off.
class InGameAdPlacementSwitch
{
public:
    static void SetShown(bool shown) { NOT_BUILT("advertisements in the street"); }
    static void SetPlayerOutside(bool isOutside) { NOT_BUILT("advertisements in the street"); }
};
}
