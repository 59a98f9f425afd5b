#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// The player's hand: the white glove with an orange cuff that points at buttons, too. It is open with its palm up, or closed around
/// what runs along z; then the cuff is behind it or, for a pole, at its right.
enum class Grip : uint8_t { Open, Ahead, Aside };
Engine::Tree BuildGlove(Grip grip);
}
