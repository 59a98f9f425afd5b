#pragma once
#include "engine/core/Random.h"

namespace Marrowby
{
struct Range
{
    float min = 0, max = 0;
    float RandomInRange() const { return Engine::Random::Float(min, max); }
};
}
