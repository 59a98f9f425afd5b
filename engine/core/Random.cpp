/*
 * Draws numbers from one Mersenne Twister per source file name, built on its first draw from the
 * name's characters and the shared seed. Reseeding just drops the generators, so each is built
 * anew when next asked.
 */
#include "engine/core/Random.h"
#include <map>
#include <random>
#include <string>
#include <vector>

namespace Engine
{
namespace
{
uint32_t s_seed = std::random_device{}();
std::map<std::string, std::mt19937, std::less<>> s_streams;

std::mt19937& StreamOf(std::string_view source)
{
    const std::string_view name = source.substr(source.rfind('/') + 1); // without the folders, which differ between machines
    const auto known = s_streams.find(name);
    if (known != s_streams.end()) return known->second;
    std::vector<uint32_t> parts(name.begin(), name.end());
    parts.push_back(s_seed);
    std::seed_seq sequence(parts.begin(), parts.end());
    return s_streams.emplace(name, sequence).first->second;
}
}

void Random::Seed(uint32_t seed)
{
    s_seed = seed;
    s_streams.clear();
}

// The standard distributions may differ between libraries; these don't.

int Random::Int(int low, int high, std::string_view source)
{
    if (high <= low) return low;
    // In 64 bits, since high - low can overflow an int. The shifted product stays below the span:
    // with a span of 6, a draw of 2^31 gives 3.
    const uint64_t span = uint64_t(int64_t(high) - low);
    return int(low + int64_t(StreamOf(source)() * span >> 32));
}

float Random::Float(float low, float high, std::string_view source)
{
    // Divides by the largest draw, so `high` itself can come out.
    constexpr double kUnit = 1.0 / (std::mt19937::max)();
    return float(low + (double(high) - low) * (StreamOf(source)() * kUnit));
}
}
