/*
 * Spins its object around an axis and moves it on a sine around the height it had at Start.
 */
#include "game/kit/world/ArrowAnimateObject.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"

using Engine::Time;

namespace Marrowby
{
void ArrowAnimateObject::Start() { _initialPosition = Owner()->Position().y; }

void ArrowAnimateObject::Update()
{
    const float angle = glm::radians(rotationSpeed * Time::Delta());
    Owner()->SetLocalRotation(Owner()->LocalRotation() * glm::angleAxis(angle, glm::normalize(rotationAxis)));
    const glm::vec3& place = Owner()->Position();
    // Computed from the starting height each time, so errors don't add up.
    Owner()->SetPosition({place.x, _initialPosition + yoyoAmplitude * float(std::sin(Time::Now() * yoyoFrequency)), place.z});
}
}
