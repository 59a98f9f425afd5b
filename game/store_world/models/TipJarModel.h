#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// A glass with tips, filled that far (0 to 1), its label towards +x.
Engine::Tree BuildTipJar(float fill);
}
