#pragma once
#include "engine/particles/ParticleLayer.h"

namespace Marrowby
{
/// Coloured paper that falls over the whole area of its parent.
class Confetti : public Engine::ParticleLayer
{
public:
    Confetti()
        : ParticleLayer({.colours = {0xFF6B5E, 0xFFC23D, 0x7ED957, 0x5CC3FF, 0xB48CF2, 0xFF9AC1}, .count = 90, .over = 0.7f,
                         .life = {2.7f, 2.7f}, .size = {22, 26}, .fade = 0.2f, .from = {0, 0.53f}, .area = {1, 0}, .direction = 270,
                         .fan = 0, .speed = {420, 760}, .sway = 40, .spin = 290})
    {
    }
};
}
