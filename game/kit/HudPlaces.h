#pragma once
#include "engine/ui/Parts.h"

namespace Marrowby
{
/// The banner yields to nobody: the parts at the middle of the lower edge stand above its place, whether it shows or not.
constexpr glm::vec2 kAboveBanner{0, 100};

/// What stands at the middle of the lower edge, from the banner upwards. Each yields to those before it by moving up while they are
/// shown, so buttons stay where the finger expects them. Hints and the assistant keep to the upper edge.
enum class BottomMessage { BuildButtons, DayEndButton, HeldItem, AdBreak, DeviceToast, Count };

/// Places a part of a HUD there; its offset is looked after from then on.
Engine::Node AtBottomCentre(BottomMessage message, Engine::Node part);

/// Of a card that leaves the HUD standing: its ribbon stays below the balances, also where a narrow screen has them reach the middle.
constexpr Engine::At kBelowBalances{Engine::kTop, {0, -208}};

/// Where the pills, pictures, buttons and cards of a HUD are seen now. What is pinned to the store wanders and isn't among them.
std::vector<Engine::Rect> TakenPlaces(const Engine::Widget& hud, const Engine::Widget* except = nullptr);

/// The point in `room` nearest to the wanted one that keeps that distance from all that is taken; the wanted one when there is none.
glm::vec2 NearestFreePlace(const glm::vec2& wanted, float distance, const Engine::Rect& room, std::vector<Engine::Rect> taken);
}
