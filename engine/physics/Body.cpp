/*
 * Turns a group of colliders into one Bullet body. Each form becomes a convex shape placed
 * relative to the object; a lone shape is used as it is, several go into a compound around their
 * common centre. The offset to that centre links the object's pose with the body's. The group must
 * not be empty, as the first collider decides whether the body is a trigger.
 */
#include "engine/physics/Body.h"
#include "engine/core/Layers.h"
#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

namespace Engine
{
namespace
{
constexpr float kThinnest = 0.001f; // metres of half a side: what is scaled to nothing keeps a shape

std::unique_ptr<btConvexShape> MakeShape(const Form& form, const glm::vec3& scale)
{
    const glm::vec3 core = glm::abs(form.core * scale);
    if (form.radius <= 0) return std::make_unique<btBoxShape>(ToBullet(glm::max(core, kThinnest)));
    const float radius = std::max(form.radius * std::max(std::abs(scale.x), std::abs(scale.z)), kThinnest);
    if (core.y <= 0) return std::make_unique<btSphereShape>(radius);
    return std::make_unique<btCapsuleShape>(radius, core.y * 2);
}

btVector3 HalfSize(const btCollisionShape& shape)
{
    btVector3 low, high;
    shape.getAabb(btTransform::getIdentity(), low, high);
    return (high - low) * 0.5f;
}

// Weighs each part by its bounding box, not its true volume. Boxes of volume 1 at x = 0 and 3 at x
// = 4 balance at x = 3; the half sizes scale all weights alike, which cancels out.
btVector3 CentreOfMass(std::span<const Body::Part> parts)
{
    btVector3 sum(0, 0, 0);
    float total = 0;
    for (const Body::Part& part : parts)
    {
        const btVector3 half = HalfSize(*part.shape);
        const float volume = half.x() * half.y() * half.z();
        sum += part.inBody.getOrigin() * volume;
        total += volume;
    }
    return sum / total;
}
}

btTransform PoseOf(const Object& object) { return btTransform(ToBullet(object.Rotation()), ToBullet(object.Position())); }

bool AreAlike(const btTransform& a, const btTransform& b)
{
    // Within 0.1 mm and about 0.16 degrees. The sign of the dot product is dropped because a
    // quaternion and its negative are the same rotation.
    return a.getOrigin().distance2(b.getOrigin()) < 1e-8f && std::abs(a.getRotation().dot(b.getRotation())) > 1 - 1e-6f;
}

btTransform PlaceFrom(const Object& object, const Collider& collider)
{
    const Object& owner = *collider.Owner();
    const btTransform centre(btQuaternion::getIdentity(), ToBullet(owner.Scale() * collider.GetForm().centre));
    return &owner == &object ? centre : PoseOf(object).inverse() * PoseOf(owner) * centre;
}

Body::Body(Object& object, RigidBody* rigid, Motion motion, std::span<Collider* const> colliders)
    : object(&object), rigid(rigid), motion(motion), trigger(colliders[0]->IsTrigger())
{
    for (Collider* c : colliders)
    {
        parts.push_back({c, MakeShape(c->GetForm(), c->Owner()->Scale()), PlaceFrom(object, *c)});
        layers |= Bit(c->Owner()->Layer());
        meets |= LayersMetBy(c->Owner()->Layer());
    }
    btCollisionShape* shape = parts[0].shape.get();
    if (parts.size() == 1)
    {
        // The part's whole place, turn included, moves into the offset, so the shape sits at the
        // body's origin.
        offset = std::exchange(parts[0].inBody, btTransform::getIdentity());
    }
    else
    {
        offset = btTransform(btQuaternion::getIdentity(), CentreOfMass(parts));
        compound = std::make_unique<btCompoundShape>();
        for (Part& part : parts)
        {
            // Must come before addChildShape, which copies the transform.
            part.inBody.getOrigin() -= offset.getOrigin();
            compound->addChildShape(part.inBody, part.shape.get());
        }
        shape = compound.get();
    }
    seen = PoseOf(object);
    before = now = seen * offset;

    // Bullet takes zero mass as immovable. The rigid body is read only for falling ones, since a
    // still body has none.
    const float mass = motion == Motion::Falls ? rigid->Mass() : 0;
    btVector3 inertia(0, 0, 0);
    if (mass > 0) shape->calculateLocalInertia(mass, inertia);
    btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, shape, inertia);
    info.m_startWorldTransform = now;
    info.m_friction = 0.6f;
    bullet = std::make_unique<btRigidBody>(info);
    bullet->setUserPointer(this);
    if (motion != Motion::Falls)
    {
        // Bullet multiplies the restitution of both bodies, so 1 leaves the other's value as it
        // is.
        bullet->setRestitution(1); // what falls on it decides
        return;
    }
    // Else small and fast things pass through thin ones.
    const btVector3 half = HalfSize(*shape);
    const float smallest = half[half.minAxis()];
    bullet->setCcdMotionThreshold(smallest);
    bullet->setCcdSweptSphereRadius(smallest * 0.8f);
    if (shape->getShapeType() == SPHERE_SHAPE_PROXYTYPE) bullet->setRollingFriction(0.01f); // so that it comes to rest
}
}
