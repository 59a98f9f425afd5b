/*
 * Turns its object to the camera after each frame's updates, once a delayed search has found one.
 */
#include "game/game_ui/world/LookAtAssigner.h"
#include "engine/core/Random.h"
#include "engine/objects/World.h"

namespace Marrowby
{
void LookAtAssigner::Awake()
{
    Delay("Assign", Engine::Random::Float(0.1f, 0.5f), [this] { _camera = Engine::World::Current().FindTagged("MainCamera"); });
}

void LookAtAssigner::LateUpdate()
{
    if (!_camera) return;
    const glm::vec3 way = _camera->Position() - Owner()->Position();
    const float level = glm::length(glm::vec2(way.x, way.z));
    // With the camera straight above, level is 0 and atan2 still gives 90, so the pitch is -90.
    if (way != glm::vec3(0)) Owner()->SetEuler({-glm::degrees(std::atan2(way.y, level)), glm::degrees(std::atan2(way.x, way.z)), 0});
}
}
