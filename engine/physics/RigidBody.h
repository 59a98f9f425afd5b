#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>
#include <vector>

class btRigidBody;
class btVector3;

namespace Engine
{
struct Body;
class Collider;

/// Lets the object fall, be pushed and be carried, with the colliders on it and below it.
///
/// A free body that is moved by hand, or whose parent moves, goes on from there.
class RigidBody : public Component
{
public:
    static constexpr float kGravity = 9.81f; ///< metres a second, gained in each second of falling

    explicit RigidBody(float mass = 1) : _mass(mass) {}
    float Mass() const { return _mass; }

    /// A kinematic body follows its object's pose, even below a parent that moves. It pushes free bodies and notices only them.
    bool IsKinematic() const { return _kinematic; }
    void SetKinematic(bool kinematic);
    /// A frozen one also follows the pose, but notices whatever it touches: a box in the hand feels the wall.
    bool IsFrozen() const { return _frozen; }
    void SetFrozen(bool frozen);
    bool IsFree() const { return !_kinematic && !_frozen; } ///< falls and can be pushed
    void SetBounce(float part); ///< the share of its speed that is left after hitting something that stands still, 0 to 1

    // Of a free body: the others have no speed of their own and take no push. Metres and radians per second.
    glm::vec3 Velocity() const;
    void SetVelocity(const glm::vec3& velocity);
    void SetAngularVelocity(const glm::vec3& velocity);
    void AddImpulse(const glm::vec3& impulse); ///< newton seconds: a push of 1 gives 1 kg a speed of 1 m/s

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class PhysicsWorld;
    void Change();
    btRigidBody* Falling() const;
    void SetSpeed(glm::vec3& atStart, void (btRigidBody::*set)(const btVector3&), const glm::vec3& speed);

    float _mass, _bounce = 0;
    bool _kinematic = false, _frozen = false, _changed = false;
    glm::vec3 _velocity{0}, _spin{0}; // to start with
    Body* _body = nullptr;
    std::vector<Collider*> _colliders; // including triggers
};
}
