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
/// The line of a counter that has room all around.
QueueManager::Points StraightLine(Engine::Object& counter, CashCounterType type);

/// The same, bent around walls, furniture, the entrance and the places that other lines have `taken`. Each point can be walked to from
/// the entrance, and in a straight line from the one behind it. Where the room is used up, the last ones share a point.
QueueManager::Points FitLine(const QueueManager::Points& straight, const Engine::WalkingGround& ground, std::span<const glm::vec3> taken);
}
