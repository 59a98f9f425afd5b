/*
 * Plays one burst of seven particles; `size` scales their size, speed and drift together, while
 * their life and drag stay the same for a burst of any size.
 */
#include "game/models/services/Sparkles.h"
#include "engine/particles/Particles.h"

namespace Marrowby
{
void Sparkle(Engine::Object& top, const glm::vec3& at, Colour colour, float size)
{
    Engine::Particles::PlayOnce(top, at,
                                {.colours = {colour, 0xFFFFFF}, .count = 7, .life = {0.55f, 0.75f}, .size = {0.09f * size, 0.16f * size},
                                 .grow = 0.25f, .fade = 0.55f, .speed = {0.9f * size, 1.5f * size}, .drag = 4,
                                 .drift = {0, 0.2f * size, 0}});
}
}
