/*
 * Keeps a tree of objects in which a parent deletes its children. World poses are computed on
 * demand: a change marks the subtree stale and queues the objects for their followers, and the
 * next read works the pose out from the parents. When the parent or the activity changes, the
 * cached flags of the subtree are settled first, and only then does the world wake it or put it to
 * sleep.
 */
#include "engine/objects/Object.h"
#include "engine/core/Assert.h"
#include "engine/objects/World.h"

namespace Engine
{
namespace
{
/// A scale of 0 counts as 1: so children keep finite poses, and are seen again when their parent is.
glm::vec3 Divide(const glm::vec3& v, const glm::vec3& scale)
{
    // Works for each axis: (4, 4, 4) by (2, 0, 4) gives (2, 4, 1).
    return v / glm::mix(scale, glm::vec3(1), glm::equal(scale, glm::vec3(0)));
}
}

Object::~Object()
{
    for (size_t i = _children.size(); i-- > 0;)
    {
        _children[i]->_parent = nullptr;
        delete _children[i];
    }
}

// Objects without a parent of their own stand below the world's top object, which is hidden from
// callers here.
Object* Object::Parent() const { return _parent && !_parent->_isTop ? _parent : nullptr; }

Object* Object::FindChild(std::string_view childName) const
{
    const auto found = std::ranges::find(_children, childName, &Object::name);
    return found == _children.end() ? nullptr : *found;
}

Object* Object::AddChild(std::string childName) { return Attach(std::make_unique<Object>(std::move(childName))); }

void Object::AttachObject(std::unique_ptr<Object> child)
{
    ENGINE_ASSERT(!child->_parent, "\"{}\" stands somewhere already", child->name);
    Object* attached = child.release();
    Append(attached);
    OnChildrenChanged();
    if (_inScene) ++World::Current()._arrivals;
    if (attached->IsActiveInHierarchy()) World::Current().Wake(*attached);
}

/// Takes the object off its parent's list.
void Object::Detach()
{
    if (!_parent) return;
    // Keeps the order of the siblings, so their ranks still rise, if with gaps. The flags for
    // scene and activity stay as they were until Append settles them.
    std::erase(_parent->_children, this);
    std::exchange(_parent, nullptr)->OnChildrenChanged();
}

void Object::Append(Object* child)
{
    // Not the number of children: after a removal the ranks may be 0 and 2, and the newcomer needs
    // 3.
    child->_rank = _children.empty() ? 0 : _children.back()->_rank + 1;
    _children.push_back(child);
    child->_parent = this;
    // Moved stops at what is stale already, so without this a stale child wouldn't be announced
    // under its new parent.
    child->_stale = false;
    child->Moved();
    child->Settle();
}

/// Updates whether this object and all below it are in the scene, and active there.
void Object::Settle()
{
    const bool inScene = _parent->_inScene, ancestorsActive = _parent->_active && _parent->_ancestorsActive;
    // What lies below derives its flags from these two, so if they stay the same the whole subtree
    // does.
    if (inScene == _inScene && ancestorsActive == _ancestorsActive) return;
    _ancestorsActive = ancestorsActive;
    // The flag changes before Tell, which ignores objects outside the scene: arriving objects are
    // announced, leaving ones aren't.
    if (std::exchange(_inScene, inScene) != inScene)
    {
        ComponentIndex& index = World::Current()._index;
        for (const auto& c : _components) inScene ? index.Add(*c) : index.Remove(*c);
        Tell();
    }
    OnActiveChanged();
    for (Object* c : _children) c->Settle();
}

void Object::SetParent(Object* parent, KeepPose keep)
{
    Object* target = parent ? parent : &World::Current().Top();
    if (target == _parent) return;
    ENGINE_ASSERT(!target->IsIn(this), "\"{}\" can't stand below itself", name);
    // A copy, taken before Detach, because the pose depends on the old parent.
    const Pose pose = WorldPose();
    const bool wasActive = IsActiveInHierarchy();
    Detach();
    target->Append(this);
    target->OnChildrenChanged();
    if (keep == KeepPose::World)
    {
        const Pose& above = target->WorldPose();
        // A world scale of 2 below a parent of scale 4 becomes a local scale of 0.5.
        _scale = Divide(pose.scale, above.scale);
        SetPose(pose.position, pose.rotation);
    }
    // A move between two active parents neither wakes nor puts to sleep anything.
    if (IsActiveInHierarchy() == wasActive) return;
    if (wasActive) World::Current().Sleep(*this);
    else World::Current().Wake(*this);
}

int Object::SiblingIndex() const
{
    return _parent ? int(std::ranges::find(_parent->_children, this) - _parent->_children.begin()) : 0;
}

void Object::SetSiblingIndex(int index)
{
    if (!_parent) return;
    auto& siblings = _parent->_children;
    std::erase(siblings, this);
    // The index counts the siblings without this one: in A, B, C, moving A to 1 gives B, A, C. Too
    // large an index means the end.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    for (uint32_t rank = 0; Object* sibling : siblings) sibling->_rank = rank++;
    _parent->OnChildrenChanged();
}

bool Object::IsIn(const Object* ancestor) const
{
    // Starts with the object itself, so SetParent also refuses to put an object below itself
    // directly.
    for (const Object* o = this; o; o = o->_parent) if (o == ancestor) return true;
    return false;
}

bool Object::ComesBefore(const Object& other) const
{
    const auto depthOf = [](const Object* o) {
        int depth = 0;
        while ((o = o->_parent)) ++depth;
        return depth; };
    const Object *a = this, *b = &other;
    // The deeper one climbs until both are level, then both climb until they share a parent, where
    // the ranks decide.
    const int deeper = depthOf(a) - depthOf(b);
    for (int i = 0; i < deeper; ++i) a = a->_parent;
    for (int i = 0; i > deeper; --i) b = b->_parent;
    // The ancestor comes first. An object compared with itself gives false, as sorting requires.
    if (a == b) return deeper < 0; // one stands below the other
    for (; a->_parent != b->_parent; b = b->_parent) a = a->_parent;
    return a->_rank < b->_rank;
}

void Object::SetActive(bool active)
{
    if (_active == active) return;
    _active = active;
    // The flags below are settled before the world hears of it. Under an inactive ancestor nothing
    // changes for the children, and the world isn't called.
    OnActiveChanged();
    for (Object* c : _children) c->Settle();
    if (!_inScene || !_ancestorsActive) return;
    if (active) World::Current().Wake(*this);
    else World::Current().Sleep(*this);
}

void Object::SetLayer(int layer)
{
    if (std::exchange(_layer, layer) != layer) Tell();
}

void Object::Destroy()
{
    // Only queues the object, and only once, however often it is called.
    if (std::exchange(_dying, true)) return;
    if (World::Exists()) World::Current()._dyingObjects.push_back(this);
}

void Object::DestroyImmediate() { World::Current().Bury(this); }

Component* Object::AddComponent(std::unique_ptr<Component> component, uint16_t hooks)
{
    Component* added = component.get();
    added->_owner = this;
    added->_hooks = hooks;
    _hooks |= hooks;
    _components.push_back(std::move(component));
    Tell(); // contacts may now have a listener
    if (!_inScene) return added;
    World::Current()._index.Add(*added);
    ++World::Current()._arrivals;
    if (IsActiveInHierarchy()) World::Current().WakeOne(*added);
    return added;
}

// Poses

void Object::Moved()
{
    // Below a stale object everything is stale already, since reading a child's pose refreshes its
    // parents first. So repeated moves without a read in between cost one walk.
    if (_stale) return;
    _stale = true;
    Tell();
    for (Object* c : _children) c->Moved();
}

void Object::Tell()
{
    // Followers that want news and haven't had it yet: followed 101 and told 001 in binary leave
    // 100, so only list 2 gets the object. Outside the scene nothing is marked as told, so the
    // news isn't lost.
    const uint8_t news = uint8_t(_followed & ~_told);
    if (!news || !_inScene) return;
    for (int f = 0; f < kFollowerCount; ++f) if (news >> f & 1) World::Current()._moved[f].push_back(this);
    _told |= news;
}

const Pose& Object::WorldPose() const
{
    if (!_stale) return _world;
    _stale = false;
    if (!_parent) _world = {_position, _rotation, _scale};
    else
    {
        const Pose& above = _parent->WorldPose();
        // Scale, then rotation, then position: below an unrotated parent at x = 10 with scale 2, a
        // local x of 1 lies at 12.
        _world = {above.position + above.rotation * (above.scale * _position), above.rotation * _rotation, above.scale * _scale};
    }
    return _world;
}

void Object::SetLocalRotation(const glm::quat& rotation)
{
    // Rounding errors add up: what turns a little each frame would shrink.
    _rotation = std::abs(glm::dot(rotation, rotation) - 1) > 1e-6f ? glm::normalize(rotation) : rotation;
    Moved();
}

glm::vec3 Object::ToLocal(const glm::vec3& world) const
{
    // Undoes the steps of WorldPose in reverse: in the same example, 12 becomes 1 again.
    return Divide(glm::inverse(Rotation()) * (world - Position()), Scale());
}

void Object::SetPosition(const glm::vec3& position) { SetLocalPosition(_parent ? _parent->ToLocal(position) : position); }

void Object::SetRotation(const glm::quat& rotation)
{
    SetLocalRotation(_parent ? glm::inverse(_parent->WorldPose().rotation) * rotation : rotation);
}

void Object::SetPose(const glm::vec3& position, const glm::quat& rotation, Follower writer)
{
    // Marks the writer as told during the change, so it doesn't hear of its own move; children
    // that move along still report to it. The bit is taken back only if it was clear before: an
    // earlier, unread change stays announced.
    const auto before = uint8_t(~_told & 1 << writer);
    _told |= before;
    SetPose(position, rotation);
    WorldPose(); // while it is stale, the next change would tell nobody
    _told &= uint8_t(~before);
}

glm::vec3 Object::LocalEuler() const { return ToEuler(_rotation); }
void Object::SetLocalEuler(const glm::vec3& degrees) { SetLocalRotation(FromEuler(degrees)); }
glm::vec3 Object::Euler() const { return ToEuler(Rotation()); }
void Object::SetEuler(const glm::vec3& degrees) { SetRotation(FromEuler(degrees)); }

glm::quat FromEuler(const glm::vec3& degrees)
{
    // Quaternions hold half angles: 90 degrees about y gives w and y of about 0.707.
    const glm::vec3 half = glm::radians(degrees) * 0.5f;
    const auto turn = [&](int axis) {
        glm::quat q(std::cos(half[axis]), 0, 0, 0);
        q[axis] = std::sin(half[axis]); // glm indexes x, y, z, w
        return q; };
    // The rightmost turn comes first: z, then x, then y. ToEuler relies on this order.
    return turn(1) * turn(0) * turn(2);
}

glm::vec3 ToEuler(const glm::quat& q)
{
    // Of the matrix that turns about z, then x, then y.
    const float sinX = 2 * (q.w * q.x - q.y * q.z);
    glm::vec3 angles;
    // Also keeps asin below from getting a value that rounding pushed past 1, which would give
    // NaN.
    if (std::abs(sinX) > 0.99999f) // straight up or down: y and z turn about the same axis
    {
        // The whole turn is given to y, and z is set to 0.
        angles = {std::copysign(glm::half_pi<float>(), sinX), 2 * std::atan2(q.y, q.w), 0};
    }
    else
    {
        angles.x = std::asin(sinX);
        angles.y = std::atan2(2 * (q.w * q.y + q.x * q.z), 1 - 2 * (q.x * q.x + q.y * q.y));
        angles.z = std::atan2(2 * (q.w * q.z + q.x * q.y), 1 - 2 * (q.x * q.x + q.z * q.z));
    }
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; ++i)
    {
        if (angles[i] < 0) angles[i] += 360;
        // Needed after the line above too: a tiny negative angle plus 360 rounds to exactly 360,
        // which has to become 0.
        if (angles[i] >= 360) angles[i] -= 360;
    }
    return angles;
}
}
