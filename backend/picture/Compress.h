#pragma once
#include <cstdint>
#include <span>
#include <vector>

namespace Backend
{
/// Pixels of red, green, blue and opacity in a quarter of their memory, as GL_COMPRESSED_RGBA_S3TC_DXT5_EXT describes it: each block
/// of 4 x 4 has two colours and what lies between them, and the same for opacity.
std::vector<uint8_t> Compress(std::span<const uint8_t> pixels, int width, int height);
}
