#pragma once
#include "engine/physics/Form.h"
#include <btBulletDynamicsCommon.h>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <span>
#include <vector>

namespace Engine
{
class Collider;
class Object;
class RigidBody;

inline btVector3 ToBullet(const glm::vec3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
inline glm::vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline glm::quat FromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }
btTransform PoseOf(const Object& object);
bool AreAlike(const btTransform& a, const btTransform& b);

/// How a body gets its pose, and what it notices.
enum class Motion : uint8_t
{
    Still,   ///< no rigid body; moved by hand now and then
    Follows, ///< its object
    Frozen,  ///< the same, but it also notices what doesn't fall
    Falls
};

/// What stands in the simulation for one trigger, for one still collider or for all solid colliders of a rigid body.
struct Body
{
    struct Part
    {
        Collider* collider;
        std::unique_ptr<btConvexShape> shape;
        btTransform inBody;
    };

    /// Its pose is that of the object. Not yet part of the simulation.
    Body(Object& object, RigidBody* rigid, Motion motion, std::span<Collider* const> colliders);

    Object* object;
    RigidBody* rigid;
    Motion motion;
    bool trigger;
    std::vector<Part> parts;
    std::unique_ptr<btCompoundShape> compound; // of several parts
    std::unique_ptr<btRigidBody> bullet;
    btTransform offset;              // from the object to the centre of mass
    btTransform seen;                // the object's pose, as last taken or given
    btTransform before, now;         // the body's at the last two steps
    uint32_t layers = 0, meets = 0;  // of all parts
    uint64_t stirred = 0;            // until this step its contacts are looked at anew, even if nothing moves
    bool carried = false;            // moved by its object since the last step
    bool showing = false;            // its object has yet to reach the last pose
};

/// Where a collider's shape stands, seen from an object.
btTransform PlaceFrom(const Object& object, const Collider& collider);
}
