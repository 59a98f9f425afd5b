#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// Stars that fly up from there and vanish within a second: the answer to every piece picked up, every part cleaned, every sale of rubbish.
/// Yellow for litter, light blue while mopping, green for money; they are half white.
void Sparkle(Engine::Object& top, const glm::vec3& at, Colour colour, float size = 1);
}
