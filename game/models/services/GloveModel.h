#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The player's hand: the white glove with an orange cuff that points at buttons, too. It is open with its palm up, or closed around
/// what runs along z; then the cuff is behind it or, for a pole, at its right.
enum class Grip : uint8_t { Open, Ahead, Aside };
/// The sleeve leads straight back from the cuff, so many metres; none where the player isn't there.
Engine::Tree BuildGlove(Grip grip, float sleeve = 0.45f);
Engine::Tree BuildSleeve(float length); ///< by itself, along z
}
