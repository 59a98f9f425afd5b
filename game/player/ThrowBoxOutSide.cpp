/*
 * Lifts a box that enters the trigger to a fixed point above the pavement and stops it, provided
 * it has no parent, lies on one of two layers and no ball is held.
 */
#include "game/player/ThrowBoxOutSide.h"
#include "engine/physics/Physics.h"
#include "game/player/InteractionSystem.h"
#include "game/store_world/boxes/Box.h"

namespace Marrowby
{
void ThrowBoxOutSide::OnTriggerEnter(Engine::Collider& other)
{
    constexpr glm::vec3 kAbovePavement{0, 10, 3};
    Engine::Object& thing = *other.Owner();
    const bool isLoose = (thing.Layer() == Engine::kLayerPlaced || thing.Layer() == Engine::kLayerProductBox) && !thing.Parent();
    if (!isLoose || !thing.Get<Box>() || InteractionSystem::Get().isBallInHold) return;
    thing.SetPose(kAbovePavement, {1, 0, 0, 0});
    if (Engine::RigidBody* body = other.GetBody()) body->SetVelocity({0, 0, 0}); // or it flies off again
}
}
