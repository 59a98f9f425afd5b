#pragma once
#include <cstdint>
#include <string_view>

namespace Engine
{
/// Random numbers. The same seed plays the same day; each start of the program begins with a new one.
///
/// Every source file that draws has a stream of its own, so a feature that begins to draw more often doesn't change what the others get.
/// A header that draws on behalf of its callers passes their `source` on.
namespace Random
{
void Seed(uint32_t seed); ///< all streams begin anew

int Int(int low, int high, std::string_view source = __builtin_FILE());         ///< low to high - 1; low if that range is empty
float Float(float low, float high, std::string_view source = __builtin_FILE()); ///< between the two
}
}
