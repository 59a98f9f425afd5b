#pragma once
#include "game/customers/counters/QueueManager.h"
#include "game/foundation/types/FixtureTypes.h"
#include <span>

namespace Engine
{
class WalkingGround;
}

namespace Marrowby
{
/// A counter's line when there is room all around.
QueueManager::Points StraightLine(Engine::Object& counter, CashCounterType type);

/// The same, bent around walls, furniture, the entrance and the places that other lines have `taken`. Each point can be reached from
/// the entrance, and in a straight line from the one behind it. If there isn't enough room, the last ones share a point.
QueueManager::Points FitLine(const QueueManager::Points& straight, const Engine::WalkingGround& ground, std::span<const glm::vec3> taken);
}
