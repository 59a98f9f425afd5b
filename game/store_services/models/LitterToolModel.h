#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// What the player picks litter with, in the order of its upgrades.
enum class LitterTool : uint8_t { Glove, Bag, Claw, Vacuum };

/// Attach it to the camera: it hangs where one sees it. What the claw grips goes below its "Held". "Air" is on while the vacuum draws;
/// turn it by 500 degrees a second.
Engine::Tree BuildLitterTool(LitterTool type);

/// The bag grows, the load shows in its mouth or in the vacuum's glass. Full, it says so, and the bag is tied.
void FillLitterTool(Engine::Object& tool, LitterTool type, int count, int capacity);

void OpenClaw(Engine::Object& claw, float share); ///< 0 is shut, 1 wide open
}
