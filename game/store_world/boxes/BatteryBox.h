#pragma once
#include "game/store_world/boxes/UnitBox.h"

namespace Marrowby
{
/// A box of batteries for the trolley.
class BatteryBox : public UnitBox
{
};
}
