/*
 * Answers the mover's hits by shoving free bodies level and away from the walker.
 */
#include "game/kit/hands/CharacterPush.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"

namespace Marrowby
{
void CharacterPush::Awake() { Get<Engine::CharacterMover>()->onHit.Add(this, &CharacterPush::Push); }

void CharacterPush::Push(const Engine::Hit& hit)
{
    Engine::RigidBody* body = hit.collider->GetBody();
    if (!body || !body->IsFree()) return;
    glm::vec3 way = body->Owner()->Position() - Owner()->Position();
    way.y = 0;
    const float length = glm::length(way);
    // Stopped first, so that repeated hits don't add up to ever more speed.
    body->SetAngularVelocity({0, 0, 0});
    body->SetVelocity({0, 0, 0});
    // Dividing by the length makes the strength independent of distance; without a level distance
    // there is no direction to push.
    if (length > 1e-5f) body->AddImpulse(way * (pushStrength / length));
}
}
