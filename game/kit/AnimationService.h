#pragma once
#include "game/kit/AnimationData.h"
#include <functional>

namespace Marrowby
{
namespace AnimationService
{
/// Starts all of them together and calls back once, when the last has ended, or at once if there are none. If one of them is stopped early,
/// nothing is called. Skipped ones take no time, but still wait for their delay.
void PlayAnimations(const AnimationList& animations, std::function<void()> onAllComplete, bool skipAnimations);
}
}
