/*
 * Keeps Bullet bodies in line with the game's objects and writes the poses of falling bodies back.
 * Enter, Leave and Change queue building work and Scene carries it out, so whoever asks for the
 * scene gets it up to date. Solid colliders under a rigid body share one simulated body, while
 * triggers and colliders without a rigid body get their own. Step gives moved bodies a speed, runs
 * the simulation, stores the results and then tells of contacts; ShowPoses blends between the last
 * two steps.
 */
#include "engine/physics/PhysicsWorld.h"
#include "engine/core/Assert.h"
#include "engine/objects/World.h"
#include "engine/physics/CharacterMover.h"
#include "engine/physics/RigidBody.h"
#include "engine/time/Time.h"

namespace Engine
{
namespace
{
constexpr float kLostBelow = -500;    // what fell out of the scene rests there
constexpr float kFastestCarried = 20; // m/s; what is faster was put somewhere else and hits nothing on its way
constexpr float kSupportReach = 0.1f; // around what moves or goes away, for the boxes that lay on it
}

// Grows with room to spare, so slot 300 makes 556 places. Growing moves the places, so a reference
// from here must not be kept across a call that may ask for another object.
PhysicsWorld::Place& PhysicsWorld::PlaceOf(const Object& object)
{
    if (object.Slot() >= _places.size()) _places.resize(object.Slot() + 256);
    return _places[object.Slot()];
}

RigidBody* PhysicsWorld::RigidAbove(const Object& object)
{
    for (const Object* o = &object; o; o = o->Parent()) if (RigidBody* rigid = PlaceOf(*o).rigid) return rigid;
    return nullptr;
}

void PhysicsWorld::ChangeBelow(const Object& object)
{
    for (Collider* c = PlaceOf(object).colliders; c; c = c->_next) Change(*c);
    for (const Object* child : object.Children()) ChangeBelow(*child);
}

// What the game changes

void PhysicsWorld::Enter(Collider& collider)
{
    collider._next = std::exchange(PlaceOf(*collider.Owner()).colliders, &collider);
    collider.Owner()->Follow(Object::kPhysics);
    Change(collider);
}

void PhysicsWorld::Leave(Collider& collider)
{
    Collider** link = &PlaceOf(*collider.Owner()).colliders;
    while (*link != &collider) link = &(*link)->_next;
    *link = collider._next;
    Detach(collider);
    _contacts.Leave(collider); // last, because whoever hears of it may destroy the collider
}

void PhysicsWorld::Change(Collider& collider)
{
    if (!std::exchange(collider._changed, true)) _changedColliders.push_back(&collider);
}

void PhysicsWorld::Enter(RigidBody& rigid)
{
    Place& place = PlaceOf(*rigid.Owner());
    ENGINE_ASSERT(!place.rigid, "\"{}\" has two rigid bodies", rigid.Owner()->name);
    place.rigid = &rigid;
    rigid.Owner()->Follow(Object::kPhysics);
    ChangeBelow(*rigid.Owner());
}

void PhysicsWorld::Leave(RigidBody& rigid)
{
    PlaceOf(*rigid.Owner()).rigid = nullptr;
    while (!rigid._colliders.empty())
    {
        // Detach takes it out of the list, which is what ends the loop, so it has to be queued
        // first.
        Change(*rigid._colliders.back());
        Detach(*rigid._colliders.back());
    }
    Remove(rigid._body);
}

void PhysicsWorld::Change(RigidBody& rigid)
{
    if (!std::exchange(rigid._changed, true)) _changedRigids.push_back(&rigid);
}

/// Takes the collider off its rigid body, or out of the simulation when it stands there alone.
void PhysicsWorld::Detach(Collider& collider)
{
    RigidBody* rigid = std::exchange(collider._rigid, nullptr);
    // A trigger has its own body even below a rigid body and takes it along; a solid leaves a
    // shared one, which is then rebuilt without it.
    const bool alone = !rigid || collider._body != rigid->_body;
    if (rigid)
    {
        std::erase(rigid->_colliders, &collider);
        if (!alone) Change(*rigid);
    }
    if (alone) Remove(collider._body);
    collider._body = nullptr;
}

// Taking it over

BulletScene& PhysicsWorld::Scene()
{
    // The order matters: following a moved object may queue colliders, and building those may
    // queue rigid bodies. Refs whose target was destroyed meanwhile are skipped.
    for (const Ref<Object>& moved : World::Current().TakeMoved(Object::kPhysics)) if (moved) Follow(*moved);
    for (const Ref<Collider>& changed : std::exchange(_changedColliders, {})) if (changed) Build(*changed);
    for (const Ref<RigidBody>& changed : std::exchange(_changedRigids, {})) if (changed) Build(*changed);
    return _scene;
}

void PhysicsWorld::Follow(Object& object)
{
    const btTransform pose = PoseOf(object); // always read: a pose that nobody reads reports no further change
    const Place place = PlaceOf(object);
    if (place.rigid && place.rigid->_body) Move(*place.rigid->_body, pose);
    if (!place.colliders) return;
    RigidBody* rigid = RigidAbove(object);
    for (Collider* c = place.colliders; c; c = c->_next)
    {
        if (c->_changed) continue;
        // Scale and layer are built into the body, so a change of either needs a new one, as does
        // another rigid body above.
        if (c->_rigid != rigid || c->_builtScale != object.Scale() || c->_builtLayer != object.Layer()) Change(*c);
        else if (!rigid || c->_body != rigid->_body) Move(*c->_body, pose);
        else if (rigid != place.rigid)
        {
            const Body::Part& part = *std::ranges::find(c->_body->parts, c, &Body::Part::collider);
            // A collider on a child has merely gone along if its place relative to the rigid body
            // is the same; otherwise the shared body is out of date.
            if (!AreAlike(c->_body->offset * part.inBody, PlaceFrom(*rigid->Owner(), *c))) Change(*rigid);
        }
    }
}

void PhysicsWorld::Move(Body& body, const btTransform& objectPose)
{
    body.stirred = _contacts.Step(); // may have a new listener
    if (AreAlike(objectPose, body.seen)) return;
    const float distance = objectPose.getOrigin().distance(body.seen.getOrigin());
    // What rests on a solid body loses its support when that jumps by more than 0.05 m; a still
    // body counts as leaving at any move. The old surroundings have to be woken before the new
    // pose is set, because the bounds are taken from the current pose.
    const bool leaves = !body.trigger && (body.motion == Motion::Still || distance > kSupportReach * 0.5f);
    if (leaves) WakeAround(*body.bullet);
    body.seen = objectPose;
    const btTransform pose = objectPose * body.offset;
    body.bullet->setWorldTransform(pose);
    body.bullet->setInterpolationWorldTransform(pose);
    _scene.Moved(body);
    switch (body.motion)
    {
    case Motion::Still:
        if (leaves) WakeAround(*body.bullet);
        break;
    case Motion::Follows: case Motion::Frozen:
        // body.now keeps the pose of the last step, from which Step works out the speed.
        if (!std::exchange(body.carried, true)) _carried.push_back(&body);
        break;
    case Motion::Falls:
        // Both ends of the blend jump along, or the body would be seen sliding over from its old
        // place.
        body.before = body.now = pose;
        body.bullet->activate(true);
        break;
    }
}

void PhysicsWorld::Build(Collider& collider)
{
    collider._changed = false;
    Detach(collider);
    if (!collider.IsActiveAndEnabled()) return;
    Object& owner = *collider.Owner();
    collider._builtScale = owner.Scale();
    collider._builtLayer = owner.Layer();
    collider._rigid = RigidAbove(owner);
    if (collider._rigid) collider._rigid->_colliders.push_back(&collider);
    if (collider._rigid && !collider._trigger) return Change(*collider._rigid);

    const bool carried = collider._rigid || dynamic_cast<CharacterMover*>(&collider);
    Collider* const alone[] = {&collider};
    collider._body = Insert(std::make_unique<Body>(owner, collider._rigid, carried ? Motion::Follows : Motion::Still, alone));
}

void PhysicsWorld::Build(RigidBody& rigid)
{
    rigid._changed = false;
    std::vector<Collider*> solids;
    std::ranges::copy_if(rigid._colliders, std::back_inserter(solids), [](const Collider* c) { return !c->_trigger; });
    std::unique_ptr<Body> body;
    if (!solids.empty())
    {
        const Motion motion = rigid._kinematic ? Motion::Follows : rigid._frozen ? Motion::Frozen : Motion::Falls;
        body = std::make_unique<Body>(*rigid.Owner(), &rigid, motion, solids);
        btRigidBody& bullet = *body->bullet;
        if (motion == Motion::Falls)
        {
            if (const Body* fell = rigid._body; fell && fell->motion == Motion::Falls) // goes on as it did
            {
                rigid._velocity = FromBullet(fell->bullet->getLinearVelocity());
                rigid._spin = FromBullet(fell->bullet->getAngularVelocity());
                // The stored poses are those of the body, not of the object. Undoing the old
                // offset and applying the new one keeps the object in place: if the offset of an
                // upright body goes from 0 to 1 m up, before and now rise by 1 m as well.
                const btTransform shift = fell->offset.inverse() * body->offset;
                body->before = fell->before * shift;
                body->now = fell->now * shift;
                body->seen = fell->seen;
                bullet.setWorldTransform(body->now);
                bullet.setInterpolationWorldTransform(body->now);
            }
            // Used up here, as from now on the speed lives in the Bullet body.
            bullet.setLinearVelocity(ToBullet(std::exchange(rigid._velocity, {})));
            bullet.setAngularVelocity(ToBullet(std::exchange(rigid._spin, {})));
            bullet.setRestitution(rigid._bounce);
        }
    }
    Remove(rigid._body);
    if (body) rigid._body = Insert(std::move(body));
    for (Collider* c : solids) c->_body = rigid._body;
}

Body* PhysicsWorld::Insert(std::unique_ptr<Body> body)
{
    body->stirred = _contacts.Step();
    _scene.Insert(*body);
    if (body->motion == Motion::Still) WakeAround(*body->bullet);
    // The pointer in the collider or rigid body owns it from here on, until Remove takes it back.
    return body.release();
}

void PhysicsWorld::Remove(Body*& body)
{
    const std::unique_ptr<Body> gone(std::exchange(body, nullptr));
    if (!gone) return;
    _scene.Remove(*gone);
    if (!gone->trigger) WakeAround(*gone->bullet);
    // Step walks _carried, where the pointer would otherwise dangle.
    if (gone->carried) std::erase(_carried, gone.get());
}

void PhysicsWorld::WakeAround(const btRigidBody& bullet)
{
    btVector3 low, high;
    bullet.getAabb(low, high);
    const btVector3 reach(kSupportReach, kSupportReach, kSupportReach);
    _scene.ForEachIn(low - reach, high + reach, [&](Body& near) {
        near.stirred = _contacts.Step();
        if (near.motion == Motion::Falls) near.bullet->activate(true);
        return true; });
}

// The frame

void PhysicsWorld::Step()
{
    Scene();
    // A slow frame's steps come all at once, after the whole way.
    const float onTheWay = std::max(Time::kFixedDelta, float(Time::Now() - std::exchange(_steppedAt, Time::Now())));
    for (Body* body : _carried)
    {
        btRigidBody& bullet = *body->bullet;
        btVector3 velocity, spin;
        btTransformUtil::calculateVelocity(body->now, bullet.getWorldTransform(), onTheWay, velocity, spin);
        // A move of 3 m in 0.1 s makes 30 m/s, over the limit of 20, so it passes on no speed.
        if (velocity.length2() > kFastestCarried * kFastestCarried) velocity = spin = btVector3(0, 0, 0);
        bullet.setLinearVelocity(velocity);
        bullet.setAngularVelocity(spin);
        bullet.setActivationState(ACTIVE_TAG);
    }

    _scene.Step(Time::kFixedDelta);

    for (Body* body : _carried)
    {
        btRigidBody& bullet = *body->bullet;
        body->carried = false;
        body->now = bullet.getWorldTransform();
        // The speed lasts for one step; a body that then stays where it is isn't queued again and
        // would otherwise go on pushing.
        bullet.setLinearVelocity({0, 0, 0});
        bullet.setAngularVelocity({0, 0, 0});
        bullet.setActivationState(ISLAND_SLEEPING);
    }
    _carried.clear();
    const auto& falling = _scene.Falling();
    for (int i = 0; i < falling.size(); ++i)
    {
        Body& body = BodyOf(*falling[i]);
        // A body that has just come to rest passes once more, so that before catches up with now.
        if (!falling[i]->isActive() && !body.showing) continue;
        body.before = std::exchange(body.now, falling[i]->getWorldTransform());
        body.showing = true;
        Show(body, body.now);
        if (body.now.getOrigin().y() > kLostBelow) continue;
        falling[i]->setLinearVelocity({0, 0, 0});
        falling[i]->setActivationState(ISLAND_SLEEPING);
    }
    // Last, because a listener may destroy bodies, which the loops above would still be walking.
    _contacts.Tell();
}

void PhysicsWorld::ShowPoses(float part)
{
    const auto& falling = Scene().Falling(); // even in a frame without a step, or what was moved by hand would be put back
    for (int i = 0; i < falling.size(); ++i)
    {
        Body& body = BodyOf(*falling[i]);
        if (!body.showing) continue;
        // At part 0.25, a fall from 2 m to 1 m is shown at 1.75 m.
        const btQuaternion turn = body.before.getRotation().slerp(body.now.getRotation(), part);
        Show(body, btTransform(turn, body.before.getOrigin().lerp(body.now.getOrigin(), part)));
        // Cleared only once the resting pose has been shown, after which the object is left alone.
        if (!falling[i]->isActive() && body.before == body.now) body.showing = false;
    }
}

void PhysicsWorld::Show(Body& body, const btTransform& pose)
{
    // Move compares with seen, so the pose written here isn't taken for a move by the game.
    body.seen = pose * body.offset.inverse();
    body.object->SetPose(FromBullet(body.seen.getOrigin()), FromBullet(body.seen.getRotation()), Object::kPhysics);
    // Triggers on the same object aren't told, as we wrote the pose ourselves.
    for (Collider* c = PlaceOf(*body.object).colliders; c; c = c->_next) if (c->_body && c->_body != &body) Move(*c->_body, body.seen);
}
}
