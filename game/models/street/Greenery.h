#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// A street tree in its bed; the seed varies the crown.
Solids StreetTree(int seed, float height = 4.6f);
/// A box of flowers below a window or on the pavement.
Solids FlowerBox(int seed, float length, float depth = 0.32f, float height = 0.3f);
/// A clipped hedge.
Solids Hedge(int seed, float length, float height = 0.9f, float depth = 0.6f);
enum class PottedPlant : uint8_t { Leafy, Ball, Palm, Cactus };
Solids PlantInPot(PottedPlant kind, int seed, Colour pot, float height = 1.1f);
}
