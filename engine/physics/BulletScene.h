#pragma once
#include "engine/physics/Body.h"

namespace Engine
{
class Contacts;

inline Body& BodyOf(const btCollisionObject& object) { return *static_cast<Body*>(object.getUserPointer()); }
inline Body& BodyOf(const btBroadphaseProxy& proxy) { return BodyOf(*static_cast<btCollisionObject*>(proxy.m_clientObject)); }

namespace Detail
{
struct Dispatcher : btCollisionDispatcher
{
    Dispatcher(btCollisionConfiguration* configuration, Contacts& contacts) : btCollisionDispatcher(configuration), contacts(contacts) {}
    Contacts& contacts;
};

struct OnlyThoseWhoMeet : btOverlapFilterCallback
{
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;
};

struct BulletParts
{
    explicit BulletParts(Contacts& contacts);
    btDefaultCollisionConfiguration configuration;
    Dispatcher dispatcher;
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    OnlyThoseWhoMeet filter;
};
}

/// The library's side of the simulation.
///
/// Only falling bodies stand in the library's own lists, which it walks several times a step; all others stand in its search tree
/// alone. A scene at rest thus costs nearly nothing, however large it is.
class BulletScene : private Detail::BulletParts, private btDiscreteDynamicsWorld
{
public:
    explicit BulletScene(Contacts& contacts);

    void Insert(Body& body);
    void Remove(Body& body);
    void Moved(Body& body) { updateSingleAabb(body.bullet.get()); }
    void Step(float seconds) { stepSimulation(seconds, 0); }
    const btAlignedObjectArray<btRigidBody*>& Falling() const { return m_nonStaticRigidBodies; }

    /// Visits the bodies whose bounds touch these, until the answer is false.
    template <class F> void ForEachIn(const btVector3& low, const btVector3& high, F&& visit)
    {
        struct Visitor : btBroadphaseAabbCallback
        {
            explicit Visitor(F& visit) : visit(visit) {}
            F& visit;
            bool going = true;
            bool process(const btBroadphaseProxy* proxy) override { return going = going && visit(BodyOf(*proxy)); }
        } visitor(visit);
        broadphase.aabbTest(low, high, visitor);
    }

    using btDiscreteDynamicsWorld::convexSweepTest;
    using btDiscreteDynamicsWorld::rayTest;

private:
    void performDiscreteCollisionDetection() override;
};
}
