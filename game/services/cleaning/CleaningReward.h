#pragma once
#include <glm/glm.hpp>

namespace Marrowby
{
/// Stars where the player has cleaned, and the experience for it, which floats up from there.
void ShowCleaningReward(const glm::vec3& place, int xp, float size = 1);

// For the key tasks and the daily ones.
void CountLitterForTasks(int count);
void CountSpillsForTasks(int count);
}
