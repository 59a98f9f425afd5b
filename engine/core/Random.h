#pragma once
#include <cstdint>

namespace Engine
{
/// The one source of chance: the same seed plays the same day. It starts from a seed of its own at each start of the program.
namespace Random
{
void Seed(uint32_t seed);

int Int(int low, int high);         ///< low to high - 1; low when there is nothing between them
float Float(float low, float high); ///< between both
}
}
