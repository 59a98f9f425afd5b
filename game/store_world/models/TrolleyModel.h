#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// A flat trolley with a low platform: boxes stand before the one who pushes, and one looks over them. The handle is at -z, it rolls
/// towards +z. Boxes stand on the object "Boxes". The charge is a share.
Engine::Tree BuildTrolley(float charge);
}
