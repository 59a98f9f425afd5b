#pragma once
#include <cstdint>
#include <span>
#include <vector>

namespace Backend
{
/// Packs red, green, blue and opacity into a quarter of their memory, in the format GL_COMPRESSED_RGBA_S3TC_DXT5_EXT: each block of 4 x 4
/// pixels has two colours and what lies between them, and the same for opacity.
std::vector<uint8_t> Compress(std::span<const uint8_t> pixels, int width, int height);
}
