/*
 * Holds the settings and speed of a rigid body and passes changes to PhysicsWorld. A changed
 * setting is stored and the body queued for rebuilding, while a speed goes straight to the Bullet
 * body if it falls, or waits in this component until such a body is built.
 */
#include "engine/physics/RigidBody.h"
#include "engine/physics/PhysicsWorld.h"

namespace Engine
{
void RigidBody::OnEnable() { PhysicsWorld::Current().Enter(*this); }
void RigidBody::OnDisable() { PhysicsWorld::Current().Leave(*this); }

void RigidBody::Change()
{
    if (IsActiveAndEnabled()) PhysicsWorld::Current().Change(*this);
}

void RigidBody::SetKinematic(bool kinematic) { if (std::exchange(_kinematic, kinematic) != kinematic) Change(); }
void RigidBody::SetFrozen(bool frozen) { if (std::exchange(_frozen, frozen) != frozen) Change(); }
void RigidBody::SetBounce(float part) { if (std::exchange(_bounce, part) != part) Change(); }

/// Its body while it falls, with all that the game has changed.
btRigidBody* RigidBody::Falling() const
{
    if (!IsActiveAndEnabled()) return nullptr;
    // Comes before _body is read, since waiting changes may replace or remove that body.
    PhysicsWorld::Current().Scene();
    return _body && _body->motion == Motion::Falls ? _body->bullet.get() : nullptr;
}

glm::vec3 RigidBody::Velocity() const
{
    const btRigidBody* falling = Falling();
    return falling ? FromBullet(falling->getLinearVelocity()) : _velocity;
}

void RigidBody::SetSpeed(glm::vec3& atStart, void (btRigidBody::*set)(const btVector3&), const glm::vec3& speed)
{
    // A body that isn't free drops the speed rather than keeping it for later.
    if (!IsFree()) return;
    btRigidBody* falling = Falling();
    if (!falling)
    {
        atStart = speed;
        return;
    }
    (falling->*set)(ToBullet(speed));
    // Bullet wouldn't move a sleeping body.
    falling->activate();
}

void RigidBody::SetVelocity(const glm::vec3& velocity) { SetSpeed(_velocity, &btRigidBody::setLinearVelocity, velocity); }
void RigidBody::SetAngularVelocity(const glm::vec3& velocity) { SetSpeed(_spin, &btRigidBody::setAngularVelocity, velocity); }
// 6 newton seconds on 2 kg add 3 m/s.
void RigidBody::AddImpulse(const glm::vec3& impulse) { SetVelocity(Velocity() + impulse / _mass); }
}
