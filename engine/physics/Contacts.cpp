/*
 * Keeps the list of collider pairs that touch and turns changes in it into enter, stay and exit
 * calls on components. Consider collects pairs of bodies, Update checks the old touches and then
 * looks for new ones among those pairs, and Tell delivers the news that Update queued. A body
 * stamped with the current step counts as stirred; where neither body is, the distance test is
 * skipped. Leave works outside this rhythm and tells the other side at once.
 */
#include "engine/physics/Contacts.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

namespace Engine
{
namespace
{
// A trigger notices what reaches into it; solid things touch when they lie on each other, which leaves a narrow gap.
constexpr float kTriggerGap = -0.001f, kSolidGap = 0.01f;

bool IsStirred(const Body& body, uint64_t step)
{
    // The stamp holds until Tell counts on, so a body moved between two steps is looked at in the
    // next Update. A falling body needs no stamp while Bullet keeps it active.
    return body.stirred >= step || (body.motion == Motion::Falls && body.bullet->isActive());
}

const Body::Part& PartOf(const Collider& collider, const Body& body)
{
    return *std::ranges::find(body.parts, &collider, &Body::Part::collider);
}

bool AreWithin(float gap, const Body& a, const Body::Part& partA, const Body& b, const Body::Part& partB)
{
    const btTransform placeA = a.bullet->getWorldTransform() * partA.inBody, placeB = b.bullet->getWorldTransform() * partB.inBody;
    const btVector3 guess = placeB.getOrigin() - placeA.getOrigin();
    btGjkEpaSolver2::sResults found;
    if (!btGjkEpaSolver2::Distance(partA.shape.get(), placeA, partB.shape.get(), placeB, guess, found)) return true;
    // Bullet measures between the shapes without their margins, so both come off: at 0.085 apart
    // with margins of 0.04 the surfaces are 0.005 apart, a touch for solids (up to 0.01) but not
    // for a trigger, which needs an overlap of 0.001.
    return found.distance - partA.shape->getMargin() - partB.shape->getMargin() <= gap;
}
}

bool Contacts::CanMeet(const Body& a, const Body& b)
{
    if ((a.rigid && a.rigid == b.rigid) || !(a.meets & b.layers)) return false;
    if (a.trigger || b.trigger) return a.motion != Motion::Still || b.motion != Motion::Still;
    return std::max(a.motion, b.motion) >= Motion::Frozen;
}

/// The contact hooks that have a listener.
int Contacts::Heard(const Collider& a, const Collider& b)
{
    int hooks = a.Owner()->_hooks | b.Owner()->_hooks;
    if (a._rigid) hooks |= a._rigid->Owner()->_hooks;
    if (b._rigid) hooks |= b._rigid->Owner()->_hooks;
    return hooks;
}

void Contacts::Consider(const Body& a, const Body& b)
{
    if (IsStirred(a, _step) || IsStirred(b, _step)) _near.push_back({&a, &b});
}

void Contacts::Update()
{
    const auto order = [](const Touch& t) { return std::pair(t.a->Slot(), t.b->Slot()); };

    // Old touches go first, or a pair found below would be told enter and stay in the same step.
    // Erasing keeps the rest sorted, which the search below needs.
    std::erase_if(_touches, [&](const Touch& t) {
        const Body &a = *t.a->_body, &b = *t.b->_body;
        if (!IsStirred(a, _step) && !IsStirred(b, _step))
        {
            // Nothing moved, so the touch stands without a test; resting solids get no stay call.
            if (t.trigger) Note(t, Change::Stay);
            return false;
        }
        // The bodies are read anew from the colliders, so a touch outlives the rebuilding of a
        // body. A collider that became a trigger, or ceased to be one, ends the touch under its
        // old kind.
        const bool lasts = t.trigger == (a.trigger || b.trigger) && CanMeet(a, b) &&
                           AreWithin(t.trigger ? kTriggerGap : kSolidGap, a, PartOf(*t.a, a), b, PartOf(*t.b, b));
        Note(t, lasts ? Change::Stay : Change::Exit);
        return !lasts; });

    for (const auto& [a, b] : _near)
    {
        const bool trigger = a->trigger || b->trigger;
        const int hooks = 0b111 << (trigger ? Component::kTriggerEnter : Component::kCollisionEnter);
        for (const Body::Part& partA : a->parts) for (const Body::Part& partB : b->parts)
        {
            if (!(Heard(*partA.collider, *partB.collider) & hooks)) continue;
            Touch touch{partA.collider, partB.collider, trigger};
            // Slots 7 and 3 become 3 and 7, so a pair reported either way round has one key.
            if (touch.a->Slot() > touch.b->Slot()) std::swap(touch.a, touch.b);
            const auto place = std::ranges::lower_bound(_touches, order(touch), {}, order);
            if (place != _touches.end() && order(*place) == order(touch)) continue;
            if (!AreWithin(trigger ? kTriggerGap : kSolidGap, *a, partA, *b, partB)) continue;
            _touches.insert(place, touch);
            Note(touch, Change::Enter);
        }
    }
    _near.clear();
}

void Contacts::Note(const Touch& touch, Change change)
{
    const int contact = (touch.trigger ? Component::kTriggerEnter : Component::kCollisionEnter) + int(change);
    if (!(Heard(*touch.a, *touch.b) >> contact & 1)) return;
    const bool swapped = touch.trigger && !touch.a->IsTrigger(); // the trigger hears first
    _news.push_back({swapped ? touch.b : touch.a, swapped ? touch.a : touch.b, Component::Contact(contact)});
}

void Contacts::Tell()
{
    // Counts on before anyone is told, so what a listener moves is stamped for the next step.
    ++_step;
    std::swap(_news, _told); // a listener may cause more
    for (const News& news : _told)
    {
        if (news.a && news.b) TellCollider(*news.a, *news.b, news.contact);
        if (news.a && news.b) TellCollider(*news.b, *news.a, news.contact);
    }
    _told.clear();
}

void Contacts::Leave(Collider& gone)
{
    std::vector<News> left;
    // The touches are taken out before anyone is told, as a listener may switch off another
    // collider and come back into this method.
    std::erase_if(_touches, [&](const Touch& t) {
        if (t.a != &gone && t.b != &gone) return false;
        left.push_back({t.a == &gone ? t.b : t.a, &gone, t.trigger ? Component::kTriggerExit : Component::kCollisionExit});
        return true; });
    if (World::Current().IsClearing()) return;
    for (const News& news : left) if (news.a && news.b) TellCollider(*news.a, *news.b, news.contact);
}

void Contacts::TellCollider(const Collider& hearing, Collider& other, Component::Contact contact)
{
    const Ref<Collider> otherStands(&other);
    const Ref<RigidBody> rigid(hearing._rigid);
    Object& object = *hearing.Owner();
    TellObject(object, other, contact);
    if (rigid && rigid->Owner() != &object && otherStands) TellObject(*rigid->Owner(), other, contact);
}

void Contacts::TellObject(Object& object, Collider& other, Component::Contact contact)
{
    if (!(object._hooks >> contact & 1)) return;
    const Ref<Object> stands(&object);
    const Ref<Collider> otherStands(&other);
    // A hook may add or remove components, so the size is read anew each round, and the walk ends
    // once either side is gone.
    for (size_t i = 0; stands && otherStands && i < object.Components().size(); ++i)
    {
        Component& c = *object.Components()[i];
        if (!(c._hooks >> contact & 1) || !c._awake) continue;
        World::CallHook("A contact", c, [&] {
            switch (contact)
            {
            case Component::kCollisionEnter: c.OnCollisionEnter(other); break;
            case Component::kCollisionStay: c.OnCollisionStay(other); break;
            case Component::kCollisionExit: c.OnCollisionExit(other); break;
            case Component::kTriggerEnter: c.OnTriggerEnter(other); break;
            case Component::kTriggerStay: c.OnTriggerStay(other); break;
            case Component::kTriggerExit: c.OnTriggerExit(other); break;
            } });
    }
}
}
