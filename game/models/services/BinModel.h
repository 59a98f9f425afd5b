#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
enum class BinKind : uint8_t { Plain, Recycling }; ///< the second pays

/// The lid of the recycling bin slides along x: "Lid" below "Rails", from kLidShut to kLidOpen.
Engine::Tree BuildBin(BinKind kind);
constexpr glm::vec3 kBinSize{0.5f, 0.8f, 0.46f};
constexpr float kLidShut = -0.391f, kLidOpen = 0.03f;
}
