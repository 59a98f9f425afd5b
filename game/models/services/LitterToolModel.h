#pragma once
#include "game/foundation/types/DirtTypes.h"
#include "game/models/street/Solids.h"
#include <span>

namespace Marrowby
{
/// What the player picks up litter with, in the order of its upgrades.
enum class LitterTool : uint8_t { Glove, Bag, Claw, Vacuum };

/// Attach it to the camera: it hangs in view.
Engine::Tree BuildLitterTool(LitterTool type);
Engine::Pose MouthOf(LitterTool type); ///< for a piece as it goes in, relative to the tool

/// The bag grows, and the load shows in its mouth or in the vacuum's glass. When full it says so and the bag is tied; `isTied` ties it
/// earlier. `kinds` are those of the first pieces, as far as they are known.
void FillLitterTool(Engine::Object& tool, LitterTool type, std::span<const LitterType> kinds, int count, int capacity, bool isTied);

/// Folds around a mouth that stays open, flat when empty and round when full. Once tied, it has two ears.
Solids BagFoil(float full, bool isTied);

void OpenClaw(Engine::Object& claw, float share); ///< 0 is shut, 1 wide open
void ShowDraught(Engine::Object& vacuum, bool shown);
void HideHands(Engine::Object& tool, LitterTool type); ///< so that they don't fly into the bin with it
}
