#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The player's hand: the same white glove with an orange cuff that points at buttons. It is open with its palm up, or closed around
/// something that runs along z; then the cuff is behind it or, for a pole, to its right.
enum class Grip : uint8_t { Open, Ahead, Aside };
/// `sleeve` is its length in metres, straight back from the cuff; 0 where the player isn't present.
Engine::Tree BuildGlove(Grip grip, float sleeve = 0.45f);
Engine::Tree BuildSleeve(float length); ///< by itself, along z
}
