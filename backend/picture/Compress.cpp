/*
 * Cuts a picture into blocks of 4 x 4 pixels, row by row, and packs each into 16 bytes with
 * stb_dxt.
 */
#include "backend/picture/Compress.h"
#include <algorithm>
#include <cstring>
#define STB_DXT_IMPLEMENTATION
#include <stb/stb_dxt.h>

namespace Backend
{
std::vector<uint8_t> Compress(std::span<const uint8_t> pixels, int width, int height)
{
    constexpr int kBlock = 4, kPixelBytes = 4, kBlockBytes = 16;
    // Rounds up, so a width of 10 needs 3 blocks.
    const int across = (width + kBlock - 1) / kBlock, down = (height + kBlock - 1) / kBlock;
    std::vector<uint8_t> blocks(size_t(across) * size_t(down) * kBlockBytes);
    uint8_t *to = blocks.data(), before[kBlock][kBlock][kPixelBytes] = {};
    for (int top = 0; top < height; top += kBlock)
        for (int left = 0; left < width; left += kBlock, to += kBlockBytes)
        {
            // Beyond the edge the last row and column are repeated: a width of 2 reads columns 0,
            // 1, 1, 1.
            uint8_t block[kBlock][kBlock][kPixelBytes];
            for (int y = 0; y < kBlock; ++y)
                for (int x = 0; x < kBlock; ++x) // the smallest pictures are smaller than a block
                    std::memcpy(block[y][x],
                                &pixels[size_t(std::min(top + y, height - 1) * width + std::min(left + x, width - 1)) * kPixelBytes],
                                kPixelBytes);
            // The first block has none before it to copy, though it may equal the zeros that
            // "before" starts with.
            const bool isLikeBefore = to != blocks.data() && std::memcmp(block, before, sizeof block) == 0; // much of a picture is flat
            if (isLikeBefore) std::copy_n(to - kBlockBytes, kBlockBytes, to);
            else stb_compress_dxt_block(to, block[0][0], true, STB_DXT_NORMAL);
            std::memcpy(before, block, sizeof block);
        }
    return blocks;
}
}
