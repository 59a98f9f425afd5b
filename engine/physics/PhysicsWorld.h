#pragma once
#include "engine/core/Ref.h"
#include "engine/core/Single.h"
#include "engine/physics/BulletScene.h"
#include "engine/physics/Contacts.h"

namespace Engine
{
/// The simulation behind the colliders and rigid bodies: it takes poses from the objects and gives those of falling bodies back.
class PhysicsWorld : public Single<PhysicsWorld>
{
public:
    // The frame: steps of Time::kFixedDelta, then the poses that are seen, somewhere between the last two steps.
    void Step();
    void ShowPoses(float part);

    /// The scene for questions, with all that the game has changed.
    BulletScene& Scene();

    // Called by colliders and rigid bodies.
    void Enter(Collider& collider);
    void Leave(Collider& collider);
    void Change(Collider& collider);
    void Enter(RigidBody& rigid);
    void Leave(RigidBody& rigid);
    void Change(RigidBody& rigid);

private:
    struct Place // of an object, by its slot
    {
        RigidBody* rigid = nullptr;
        Collider* colliders = nullptr;
    };

    Place& PlaceOf(const Object& object);
    RigidBody* RigidAbove(const Object& object);
    void ChangeBelow(const Object& object);

    void Follow(Object& object);
    void Move(Body& body, const btTransform& objectPose);
    void Build(Collider& collider);
    void Build(RigidBody& rigid);
    Body* Insert(std::unique_ptr<Body> body);
    void Remove(Body*& body);
    void Detach(Collider& collider);
    void WakeAround(const btRigidBody& bullet);
    void Show(Body& body, const btTransform& pose);

    Contacts _contacts;
    BulletScene _scene{_contacts};
    std::vector<Place> _places;
    std::vector<Ref<Collider>> _changedColliders;
    std::vector<Ref<RigidBody>> _changedRigids;
    std::vector<Body*> _carried; // by their objects since the last step
    double _steppedAt = 0;
};
}
