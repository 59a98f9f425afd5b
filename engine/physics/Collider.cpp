/*
 * Reports changes of active colliders to the physics world and works out where their shapes stand.
 * A form is a box-like core with a radius around it, so boxes, balls and capsules share the same
 * sums.
 */
#include "engine/physics/Collider.h"
#include "engine/objects/Object.h"
#include "engine/physics/PhysicsWorld.h"

namespace Engine
{
void Collider::OnEnable() { PhysicsWorld::Current().Enter(*this); }
void Collider::OnDisable() { PhysicsWorld::Current().Leave(*this); }

void Collider::SetTrigger(bool trigger)
{
    // An inactive collider only stores the value; it enters the world when enabled.
    if (std::exchange(_trigger, trigger) != trigger && IsActiveAndEnabled()) PhysicsWorld::Current().Change(*this);
}

void Collider::SetForm(const Form& form)
{
    _form = form;
    if (IsActiveAndEnabled()) PhysicsWorld::Current().Change(*this);
}

PlacedForm Collider::Placed() const
{
    const Object& owner = *Owner();
    const glm::vec3 scale = glm::abs(owner.Scale());
    // Mirrored scales must not give negative half sizes. The radius follows the larger of x and z,
    // as in MakeShape.
    return {owner.ToWorld(_form.centre), glm::mat3_cast(owner.Rotation()), _form.core * scale, _form.radius * std::max(scale.x, scale.z)};
}

Bounds Collider::WorldBounds() const { return Placed().WorldBounds(); }

glm::vec3 Collider::ClosestPoint(const glm::vec3& point) const
{
    const PlacedForm form = Placed();
    const glm::vec3 nearest = form.NearestOfCore(point), away = point - nearest;
    const float distance = glm::length(away);
    // Past this test the distance is above zero, so the division holds.
    return distance <= form.radius ? point : nearest + away * (form.radius / distance);
}

Bounds PlacedForm::WorldBounds() const
{
    const glm::vec3 half = glm::abs(turn[0]) * core.x + glm::abs(turn[1]) * core.y + glm::abs(turn[2]) * core.z + radius;
    return {centre - half, centre + half};
}
}
