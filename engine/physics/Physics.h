#pragma once
#include "engine/core/Event.h"
#include "engine/core/Layers.h"
#include "engine/objects/Component.h"
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <vector>

namespace Engine
{
class Collider;

struct Hit
{
    Ref<Collider> collider;
    glm::vec3 point{0}, normal{0};
    float distance = 0;
    explicit operator bool() const { return bool(collider); }
};

enum class Triggers : uint8_t { Ignore, Include };

/// The solid side of the scene: colliders, falling bodies, contacts. Layers are given as masks (Layers.h).
namespace Physics
{
Hit Raycast(const glm::vec3& from, const glm::vec3& direction, float length, uint32_t layers = kAllLayers, Triggers triggers = Triggers::Include);
Hit BoxCast(const glm::vec3& centre, const glm::vec3& halfSize, const glm::quat& rotation, const glm::vec3& direction, float length,
            uint32_t layers = kAllLayers, Triggers triggers = Triggers::Ignore);
std::vector<Collider*> OverlapSphere(const glm::vec3& centre, float radius, uint32_t layers = kAllLayers, Triggers triggers = Triggers::Ignore);
bool CheckSphere(const glm::vec3& centre, float radius, uint32_t layers = kAllLayers, Triggers triggers = Triggers::Ignore);
}

struct Bounds
{
    glm::vec3 low{0}, high{0};
    glm::vec3 Centre() const { return (low + high) * 0.5f; }
    glm::vec3 Size() const { return high - low; }
};

/// A shape that others bump into, or a trigger that only notices them. Without a body on the object or above it, it stands still.
class Collider : public Component
{
public:
    bool IsTrigger() const { return _trigger; }
    void SetTrigger(bool trigger);
    Bounds WorldBounds() const;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void Changed(); ///< the shape has other measures

private:
    bool _trigger = false;
};

class BoxCollider : public Collider
{
public:
    explicit BoxCollider(const glm::vec3& size = glm::vec3(1), const glm::vec3& centre = glm::vec3(0)) : _size(size), _centre(centre) {}
    const glm::vec3& Size() const { return _size; }
    const glm::vec3& Centre() const { return _centre; }
    void SetBox(const glm::vec3& size, const glm::vec3& centre);

private:
    glm::vec3 _size, _centre;
};

class SphereCollider : public Collider
{
public:
    explicit SphereCollider(float radius = 0.5f, const glm::vec3& centre = glm::vec3(0)) : _radius(radius), _centre(centre) {}

private:
    float _radius;
    glm::vec3 _centre;
};

/// Upright, its height with both caps.
class CapsuleCollider : public Collider
{
public:
    explicit CapsuleCollider(float radius = 0.3f, float height = 1.7f, const glm::vec3& centre = glm::vec3(0)) : _radius(radius), _height(height), _centre(centre) {}

private:
    float _radius, _height;
    glm::vec3 _centre;
};

/// Lets the object and the colliders on it and below it fall, be pushed and be carried.
class RigidBody : public Component
{
public:
    explicit RigidBody(float mass = 1) : _mass(mass) {}
    bool IsKinematic() const { return _kinematic; }
    void SetKinematic(bool kinematic); ///< follows the object's pose, also below a parent that moves
    bool IsFrozen() const { return _frozen; }
    void SetFrozen(bool frozen);       ///< all axes; follows the pose like a kinematic one, but touches still things, too
    void SetGravity(bool gravity);
    glm::vec3 Velocity() const;
    void SetVelocity(const glm::vec3& velocity);
    glm::vec3 AngularVelocity() const;
    void SetAngularVelocity(const glm::vec3& velocity);
    void AddImpulse(const glm::vec3& impulse);

private:
    float _mass;
    bool _kinematic = false, _frozen = false, _gravity = true;
};

/// Moves an upright capsule through the scene, sliding along what it meets.
class CharacterMover : public Component
{
public:
    float radius = 0.3f, height = 1.7f, stepHeight = 0.3f;
    glm::vec3 centre{0, 0.85f, 0};
    uint32_t collidesWith = kAllLayers;
    float push = 1; ///< impulse on loose bodies in the way

    void Move(const glm::vec3& delta);
    const glm::vec3& Velocity() const { return _velocity; } ///< as measured in the last move

    Event<const Hit&> onHit;

private:
    glm::vec3 _velocity{0};
};
}
