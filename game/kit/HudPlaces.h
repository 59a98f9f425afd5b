#pragma once
#include "engine/ui/Parts.h"

namespace Marrowby
{
/// The banner never moves: the parts at the middle of the lower edge stand above its place, whether it shows or not.
constexpr glm::vec2 kAboveBanner{0, 100};

/// What stands at the middle of the lower edge, from the banner upwards. Each yields to those before it by moving up while they are
/// shown, so buttons stay where the finger expects them. Hints and the assistant keep to the upper edge.
enum class BottomMessage { BuildButtons, DayEndButton, HeldItem, AdBreak, DeviceToast, Count };

/// Places a part of a HUD there, and looks after its offset from then on.
Engine::Node AtBottomCentre(BottomMessage message, Engine::Node part);

/// For a card that leaves the HUD visible: its ribbon stays below the balances, even on a narrow screen where they reach the middle.
constexpr Engine::At kBelowBalances{Engine::kTop, {0, -208}};

/// Where the pills, pictures, buttons and cards of a HUD can be seen now. Things pinned to the store move about and aren't included.
std::vector<Engine::Rect> TakenPlaces(const Engine::Widget& hud, const Engine::Widget* except = nullptr);

/// The point in `room` nearest to the wanted one that keeps that distance from everything taken; the wanted one if there is none.
glm::vec2 NearestFreePlace(const glm::vec2& wanted, float distance, const Engine::Rect& room, std::vector<Engine::Rect> taken);
}
