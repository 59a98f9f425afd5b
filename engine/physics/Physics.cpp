/*
 * Answers questions about the scene: what a ray or a moved box meets first, and what lies in a
 * sphere or a box. A query fetches the scene through PhysicsWorld::Scene, which first takes in the
 * waiting changes. Whole bodies are sifted by layer and trigger, then their colliders by the layer
 * of their own object. Casts let Bullet find the nearest hit, while overlaps start from a bounding
 * box and then measure the distance to each collider that is left.
 */
#include "engine/physics/Physics.h"
#include "engine/objects/Object.h"
#include "engine/physics/PhysicsWorld.h"
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

namespace Engine
{
namespace
{
// Triggers are judged by body alone, since a trigger gets a body of its own; layers are judged
// twice, since the colliders of one body may sit on objects with different layers.
struct Wanted
{
    uint32_t layers;
    Triggers triggers;
    bool operator()(const Body& body) const { return (body.layers & layers) && (!body.trigger || triggers == Triggers::Include); }
    bool operator()(const Collider& collider) const { return Bit(collider.Owner()->Layer()) & layers; }
};

/// The nearest hit of a ray or of a cast.
template <class Base> struct Nearest : Base
{
    explicit Nearest(const Wanted& wanted) : wanted(wanted) {}
    Wanted wanted;
    Collider* collider = nullptr;
    btVector3 normal{0, 0, 0}, point{0, 0, 0};

    bool needsCollision(btBroadphaseProxy* proxy) const override { return wanted(BodyOf(*proxy)); }

    // Bullet reports only hits nearer than m_closestHitFraction, so the last one taken is the
    // nearest. Returning 1 without touching that field refuses a hit and lets what lies behind it
    // be found.
    btScalar Take(const btCollisionObject& object, const btCollisionWorld::LocalShapeInfo* shape, const btVector3& localNormal,
                  bool inWorld, float fraction)
    {
        const Body& body = BodyOf(object);
        // For a compound shape Bullet gives the child's index as m_triangleIndex; for a single
        // shape the info may be null, so it isn't read.
        Collider* hit = body.parts[body.compound ? size_t(shape->m_triangleIndex) : 0].collider;
        if (!wanted(*hit) || fraction <= 0) return 1; // its own layer counts; one that it starts in isn't met
        collider = hit;
        normal = inWorld ? localNormal : object.getWorldTransform().getBasis() * localNormal;
        return this->m_closestHitFraction = fraction;
    }
};

struct Ray : Nearest<btCollisionWorld::RayResultCallback>
{
    using Nearest::Nearest;
    btScalar addSingleResult(btCollisionWorld::LocalRayResult& hit, bool inWorld) override
    {
        return Take(*hit.m_collisionObject, hit.m_localShapeInfo, hit.m_hitNormalLocal, inWorld, hit.m_hitFraction);
    }
};

struct Cast : Nearest<btCollisionWorld::ConvexResultCallback>
{
    using Nearest::Nearest;
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool inWorld) override
    {
        const btScalar taken = Take(*hit.m_hitCollisionObject, hit.m_localShapeInfo, hit.m_hitNormalLocal, inWorld, hit.m_hitFraction);
        if (taken < 1) point = hit.m_hitPointLocal;
        return taken;
    }
};

glm::vec3 Direction(const glm::vec3& v)
{
    const float length = glm::length(v);
    return length > 1e-5f ? v / length : glm::vec3(0);
}

template <class F> void ForEachInSphere(const glm::vec3& centre, float radius, const Wanted& wanted, F&& visit)
{
    const btVector3 middle = ToBullet(centre), half(radius, radius, radius);
    PhysicsWorld::Current().Scene().ForEachIn(middle - half, middle + half, [&](const Body& body) {
        if (!wanted(body)) return true;
        for (const Body::Part& part : body.parts)
        {
            // The box around the sphere reaches further than the sphere: with radius 2 its corners
            // are 3.46 away, so the distance decides.
            if (!wanted(*part.collider) || glm::distance(part.collider->ClosestPoint(centre), centre) > radius) continue;
            if (!visit(*part.collider)) return false;
        }
        return true; });
}
}

Hit Physics::Raycast(const glm::vec3& from, const glm::vec3& direction, float length, uint32_t layers, Triggers triggers)
{
    const glm::vec3 way = Direction(direction) * length;
    Ray ray({layers, triggers});
    // Bullet normalises the ray's direction, which needs some length; a zero direction or length
    // therefore meets nothing.
    if (way != glm::vec3(0)) PhysicsWorld::Current().Scene().rayTest(ToBullet(from), ToBullet(from + way), ray);
    if (!ray.collider) return {};
    return {ray.collider, from + way * ray.m_closestHitFraction, FromBullet(ray.normal), length * ray.m_closestHitFraction};
}

Hit Physics::BoxCast(const glm::vec3& centre, const glm::vec3& halfSize, const glm::quat& rotation, const glm::vec3& direction, float length,
                     uint32_t layers, Triggers triggers)
{
    const btBoxShape box(ToBullet(halfSize));
    const btTransform from(ToBullet(rotation), ToBullet(centre));
    const btTransform to(ToBullet(rotation), ToBullet(centre + Direction(direction) * length));
    Cast cast({layers, triggers});
    PhysicsWorld::Current().Scene().convexSweepTest(&box, from, to, cast);
    if (!cast.collider) return {};
    return {cast.collider, FromBullet(cast.point), FromBullet(cast.normal), length * cast.m_closestHitFraction};
}

bool Physics::CheckLine(const glm::vec3& from, const glm::vec3& to, uint32_t layers, Triggers triggers)
{
    // A collider around the start doesn't block the line, and two equal points give false.
    return bool(Raycast(from, to - from, glm::distance(from, to), layers, triggers));
}

std::vector<Collider*> Physics::OverlapSphere(const glm::vec3& centre, float radius, uint32_t layers, Triggers triggers)
{
    std::vector<Collider*> found;
    ForEachInSphere(centre, radius, {layers, triggers}, [&](Collider& c) {
        found.push_back(&c);
        return true; });
    return found;
}

std::vector<Collider*> Physics::OverlapBox(const glm::vec3& centre, const glm::vec3& halfSize, const glm::quat& rotation, uint32_t layers,
                                           Triggers triggers)
{
    const Wanted wanted{layers, triggers};
    const PlacedForm box{centre, glm::mat3_cast(rotation), halfSize, 0};
    const auto touches = [&](const PlacedForm& form) {
        // Enough for a sphere, whose core is a point, and for a form whose centre is in the box;
        // others may still reach in with an edge or a corner.
        if (glm::distance(box.NearestOfCore(form.centre), form.centre) <= form.radius + 1e-4f) return true;
        btBoxShape a(ToBullet(box.core)), b(ToBullet(form.core));
        // btBoxShape draws its core in by the margin, and the distance is measured between cores,
        // so without this the boxes would seem smaller and the gap wider.
        a.setMargin(0);
        b.setMargin(0);
        const btTransform atA(ToBullet(rotation), ToBullet(centre)), atB(ToBullet(glm::quat_cast(form.turn)), ToBullet(form.centre));
        btGjkEpaSolver2::sResults gap;
        const bool apart = btGjkEpaSolver2::Distance(&a, atA, &b, atB, {1, 0, 0}, gap);
        // The radius widens the form's core: with 0.5, a gap of 0.3 touches and one of 0.6
        // doesn't.
        return !apart || gap.distance <= form.radius; };

    std::vector<Collider*> found;
    const Bounds around = box.WorldBounds();
    PhysicsWorld::Current().Scene().ForEachIn(ToBullet(around.low), ToBullet(around.high), [&](const Body& body) {
        if (!wanted(body)) return true;
        for (const Body::Part& part : body.parts)
            if (wanted(*part.collider) && touches(part.collider->Placed())) found.push_back(part.collider);
        return true; });
    return found;
}

bool Physics::AnyInSphere(const glm::vec3& centre, float radius, const std::function<bool(const Collider&)>& test,
                          uint32_t layers, Triggers triggers)
{
    bool found = false;
    // A true from the test ends the walk, so found can't be overwritten by a later collider.
    ForEachInSphere(centre, radius, {layers, triggers}, [&](const Collider& c) { return !(found = test(c)); });
    return found;
}

bool Physics::CheckSphere(const glm::vec3& centre, float radius, uint32_t layers, Triggers triggers)
{
    return AnyInSphere(centre, radius, [](const Collider&) { return true; }, layers, triggers);
}
}
