#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// How a product's units are arranged in its box and on a shelf. The name says both: kind of rack and its grid, box and its grid (across,
/// deep, high). Each is a bit, so that a shelf can list the ones it takes.
ENGINE_ENUM(StorageType,
            None = 0,
            FR_4x3x1_B1_4x3x1 = 1 << 0,
            SH_4x3x1_B1_4x3x1 = 1 << 1,
            SH_4x2x1_B2_4x2x1 = 1 << 2,
            SH_5x2x2_B3_5x2x2 = 1 << 3,
            SH_4x2x1_B4_4x2x1 = 1 << 4,
            SH_4x3x1_B5_4x3x1 = 1 << 5,
            SH_4x1x1_B3_4x1x1 = 1 << 6,
            SH_3x4x1_B6_1x3x4 = 1 << 7,
            FG_5x2x1_B1_5x2x1 = 1 << 8,
            FG_4x2x1_B2_4x2x1 = 1 << 9,
            FG_3x2x2_B2_3x2x2 = 1 << 10,
            FG_4x2x2_B2_4x2x2 = 1 << 11,
            FG_3x3x1_B3_3x3x1 = 1 << 12,
            IC_2x2x6_B1_2x2x6 = 1 << 13,
            IC_3x3x2_B2_3x3x2 = 1 << 14,
            FR_3x2x1_B2_3x2x1 = 1 << 15,
            DL_4x2x1_B1_2x2x2 = 1 << 16,
            DL_4x2x1_B1_4x1x2 = 1 << 17,
            B1_1X1X1_Battery = 1 << 18,
            SH_4x3x1_B7_4x3x1 = 1 << 19,
            SH_4x2x1_B8_4x2x1 = 1 << 20,
            FG_4x2x1_B3_4x2x1 = 1 << 21,
            IC_2x2x3_B3_2x2x3 = 1 << 22,
            SH_4x3x1_B9_4x3x1 = 1 << 23,
            FR_4x3x1_B3_4x3x1 = 1 << 24,
            SH_4x2x1_B10_4x2x1 = 1 << 25,
            SH_4x3x1_B11_4x3x1 = 1 << 26,
            SH_5x2x2_B12_5x2x2 = 1 << 27,
            FG_5x2x1_B2_5x2x1 = 1 << 28,
            SH_4x2x1_B13_4x2x1 = 1 << 29,
            SH_4x2x1_B10_4x2x1_L25 = 1 << 30);
}
