/*
 * Runs the Bullet world for bodies that enter it in two ways: falling ones through the library,
 * others as a bare proxy in the broadphase. Overlapping pairs that pass the filter reach Near,
 * which lets Bullet work out contacts where something can be pushed and hands each pair to
 * Contacts. Contacts are updated once the library's pass is over.
 */
#include "engine/physics/BulletScene.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/RigidBody.h"

namespace Engine
{
namespace
{
btDefaultCollisionConstructionInfo SmallPools()
{
    btDefaultCollisionConstructionInfo info; // what doesn't fit comes from the heap
    info.m_defaultMaxPersistentManifoldPoolSize = info.m_defaultMaxCollisionAlgorithmPoolSize = 512;
    return info;
}

void Near(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info)
{
    const Body &a = BodyOf(*pair.m_pProxy0), &b = BodyOf(*pair.m_pProxy1);
    // Triggers and pairs in which nothing falls get no contact points from Bullet, but are still
    // considered below.
    const bool push = !a.trigger && !b.trigger && (a.motion == Motion::Falls || b.motion == Motion::Falls);
    if (push) btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
    static_cast<Detail::Dispatcher&>(dispatcher).contacts.Consider(a, b);
}
}

Detail::BulletParts::BulletParts(Contacts& contacts) : configuration(SmallPools()), dispatcher(&configuration, contacts) {}

bool Detail::OnlyThoseWhoMeet::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const
{
    return Contacts::CanMeet(BodyOf(*a), BodyOf(*b));
}

// BulletParts is the first base, so the dispatcher, broadphase and solver exist before the world
// takes their addresses and outlive it.
BulletScene::BulletScene(Contacts& contacts)
    : BulletParts(contacts), btDiscreteDynamicsWorld(&dispatcher, &broadphase, &solver, &configuration)
{
    setGravity({0, -RigidBody::kGravity, 0});
    // Bounds of sleeping bodies are not refreshed in each step; whoever moves a body by hand has
    // to call Moved.
    setForceUpdateAllAabbs(false);
    setApplySpeculativeContactRestitution(true); // else fast balls hardly bounce
    dispatcher.setNearCallback(Near);
    broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
}

void BulletScene::Insert(Body& body)
{
    btRigidBody& bullet = *body.bullet;
    if (body.motion == Motion::Falls) return addRigidBody(&bullet);
    const bool carried = body.motion != Motion::Still;
    bullet.setCollisionFlags(carried ? btCollisionObject::CF_KINEMATIC_OBJECT : btCollisionObject::CF_STATIC_OBJECT);
    bullet.setActivationState(ISLAND_SLEEPING);
    btVector3 low, high;
    bullet.getAabb(low, high);
    // The group and mask of 1 don't decide on pairs, because the overlap filter replaces that
    // test.
    bullet.setBroadphaseHandle(broadphase.createProxy(low, high, bullet.getCollisionShape()->getShapeType(), &bullet, 1, 1, &dispatcher));
}

void BulletScene::Remove(Body& body)
{
    btRigidBody& bullet = *body.bullet;
    if (body.motion == Motion::Falls) return removeRigidBody(&bullet);
    // Pairs go first, while the proxy they refer to still exists.
    broadphase.getOverlappingPairCache()->cleanProxyFromPairs(bullet.getBroadphaseHandle(), &dispatcher);
    broadphase.destroyProxy(bullet.getBroadphaseHandle(), &dispatcher);
    bullet.setBroadphaseHandle(nullptr);
}

/// Contacts are those before the impact: a ball that bounces has already left at the end of the step.
void BulletScene::performDiscreteCollisionDetection()
{
    btDiscreteDynamicsWorld::performDiscreteCollisionDetection();
    dispatcher.contacts.Update();
}
}
