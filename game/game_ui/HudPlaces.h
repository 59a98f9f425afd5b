#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// The banner yields to nobody: the parts at the middle of the lower edge stand above its place, whether it shows or not.
constexpr glm::vec2 kAboveBanner{0, 100};

/// What stands at the middle of the lower edge, from the banner upwards. Each yields to those before it by moving up while they are
/// shown, so buttons stay where the finger expects them. Hints and the assistant keep to the upper edge.
enum class BottomMessage { BuildButtons, DayEndButton, HeldItem, AdBreak, DeviceToast, Count };

/// Places a part of a HUD there; its offset is looked after from then on.
Engine::Node AtBottomCentre(BottomMessage message, Engine::Node part);
}
