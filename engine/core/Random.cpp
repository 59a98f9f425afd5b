#include "engine/core/Random.h"
#include <random>

namespace Engine
{
namespace
{
std::mt19937 s_generator(std::random_device{}());
}

void Random::Seed(uint32_t seed) { s_generator.seed(seed); }

// The standard distributions may differ between libraries; these don't.

int Random::Int(int low, int high)
{
    if (high <= low) return low;
    const uint64_t span = uint64_t(int64_t(high) - low);
    return int(low + int64_t(s_generator() * span >> 32));
}

float Random::Float(float low, float high)
{
    constexpr double kUnit = 1.0 / (std::mt19937::max)();
    return float(low + (double(high) - low) * (s_generator() * kUnit));
}
}
