#pragma once
#include <cstdint>

namespace Engine
{
/// The one source of chance: the same seed plays the same day. Each start of the program begins with a new seed.
namespace Random
{
void Seed(uint32_t seed);

int Int(int low, int high);         ///< low to high - 1; low when there is nothing between them
float Float(float low, float high); ///< between the two
}
}
