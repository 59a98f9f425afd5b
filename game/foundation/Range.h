/*
 * Draws random floats between two bounds, passing along the calling file's name.
 */
#pragma once
#include "engine/core/Random.h"

namespace Marrowby
{
struct Range
{
    float min = 0, max = 0;
    float RandomInRange(std::string_view source = __builtin_FILE()) const { return Engine::Random::Float(min, max, source); }
};
}
