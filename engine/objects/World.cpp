/*
 * Carries components through their life: waking, the frame and the end. Wake runs Awake across a
 * whole tree and then Enable; the next RunStarts calls Start and lets a component join the lists
 * that Run walks. Destroyed objects are buried in EndFrame, which may then rebuild the scene and
 * last closes the gaps in the lists. Hooks may destroy or switch off what is being worked on, so
 * the walks over trees hold Ref handles and test them again after a call.
 */
#include "engine/objects/World.h"
#include "engine/storage/Storage.h"

namespace Engine
{
// Overrides no hook, so Run can call it in place of a component that left, without a test in its
// loops.
class World::Nothing : public Component
{
};

void World::LogHook(std::string_view hook, const Object* owner, const std::exception& error)
{
    LogFailure(fmt::format("{} of \"{}\"", hook, owner ? owner->name : "a destroyed object"), error);
}

World::World()
    : _scene(std::make_unique<Object>("Scene")), _survivors(std::make_unique<Object>("Survivors")), _nothing(std::make_unique<Nothing>())
{
    // Nothing attaches the two tops, so they are marked by hand: _inScene lets them count as
    // active, and _isTop makes GetInParents stop before them.
    _scene->_isTop = _survivors->_isTop = _scene->_inScene = _survivors->_inScene = true;
    _survivors->_rank = 1; // after the scene
}

World::~World()
{
    // Done in the body because the members, such as the hook lists and the index, are still alive
    // here and Bury needs them.
    Clear(*_scene);
    Clear(*_survivors);
}

void World::LoadScene(std::function<Tree()> build)
{
    _build = std::move(build);
    Attach(_build());
    onSceneLoaded.Raise();
}

const std::vector<Ref<Object>>& World::TakeMoved(Object::Follower follower)
{
    std::vector<Ref<Object>>& taken = _taken[follower];
    taken.clear();
    taken.swap(_moved[follower]); // both keep their memory
    // Clears the bit of this follower alone: for kPhysics the mask is 0xFD, which leaves the
    // picture's bit as it was.
    for (const Ref<Object>& o : taken) if (o) o->_told &= uint8_t(~(1 << follower));
    return taken;
}

/// References, because the hooks that are called with them may destroy any of them.
std::vector<Ref<Component>> World::ComponentsIn(const Object& top, bool inactiveToo)
{
    std::vector<Ref<Component>> components;
    top.Visit(inactiveToo, [&](const Object& o) {
        for (const auto& c : o._components) components.push_back(c.get());
        return false; });
    return components;
}

bool World::IsGoing(const Object* object)
{
    for (; object; object = object->_parent) if (object->_buried) return true;
    return false;
}

void World::Wake(Object& top)
{
    const std::vector<Ref<Component>> components = ComponentsIn(top, false);
    for (const Ref<Component>& c : components)
    {
        // An Awake earlier in this loop may have destroyed, woken or switched off a component
        // further on.
        if (!c || c->_awake || !c->_owner->IsActiveInHierarchy()) continue;
        CallAwake(*c);
    }
    for (const Ref<Component>& c : components) if (c) Enable(*c);
}

void World::WakeOne(Component& c)
{
    const Ref<Component> still(&c);
    CallAwake(c);
    if (still) Enable(c);
}

void World::CallAwake(Component& c)
{
    if (IsGoing(c._owner)) return; // added by one of its last hooks
    // Set before the hook, so that a nested Wake doesn't call Awake twice and a component buried
    // inside its own Awake still gets OnDestroy.
    c._awake = true;
    // This list is left only in Remove, so a component that is switched off still hears of a
    // pause.
    if (c._hooks >> Component::kPause & 1) EnterList(c, Component::kPause);
    CallHook("Awake", c, [&] { c.Awake(); });
}

void World::Sleep(Object& top)
{
    // Inactive objects are included, since they are the ones to put to sleep; Visit would
    // otherwise turn back at them.
    for (const Ref<Component>& c : ComponentsIn(top, true))
    {
        if (!c || c->_owner->IsActiveInHierarchy()) continue;
        Disable(*c);
        if (c) c->_routines.StopAll();
    }
}

void World::Enable(Component& c)
{
    if (c._live || !c._awake || !c._enabled || !c._owner->IsActiveInHierarchy() || IsGoing(c._owner)) return;
    c._live = true;
    // One that has started before rejoins the frame at once; a new one waits for RunStarts.
    if (c._started) JoinFrame(c);
    else _starting.push_back(&c);
    CallHook("OnEnable", c, [&] { c.OnEnable(); });
}

void World::JoinFrame(Component& c)
{
    for (int hook = Component::kFixedUpdate; hook <= Component::kLateUpdate; ++hook)
        if (c._hooks >> hook & 1) EnterList(c, Component::Hook(hook));
}

void World::Disable(Component& c)
{
    if (!c._live) return;
    c._live = false;
    for (int hook = Component::kFixedUpdate; hook <= Component::kLateUpdate; ++hook) LeaveList(c, Component::Hook(hook));
    CallHook("OnDisable", c, [&] { c.OnDisable(); });
}

void World::EnterList(Component& c, Component::Hook hook)
{
    c._place[hook] = uint32_t(_lists[hook].items.size());
    _lists[hook].items.push_back(&c);
}

void World::LeaveList(Component& c, Component::Hook hook)
{
    if (c._place[hook] == Component::kNowhere) return;
    // Overwritten, not erased: erasing would shift the later components under the index that Run
    // is holding, and one would be skipped.
    _lists[hook].items[c._place[hook]] = _nothing.get();
    _lists[hook].gaps = true;
    c._place[hook] = Component::kNowhere;
}

void World::Run(Component::Hook hook)
{
    const std::vector<Component*>& items = _lists[hook].items; // may grow meanwhile: those that join wait for the next frame
    const size_t count = items.size();
    // Both loops share i. If item 3 throws, the catch logs it, the outer ++i makes it 4 and the
    // switch resumes there.
    for (size_t i = 0; i < count; ++i)
    {
        try // around the whole loop, which goes on after a component that threw: this costs nothing until one does
        {
            switch (hook)
            {
            case Component::kFixedUpdate: for (; i < count; ++i) items[i]->FixedUpdate(); break;
            case Component::kUpdate: for (; i < count; ++i) items[i]->Update(); break;
            case Component::kLateUpdate: for (; i < count; ++i) items[i]->LateUpdate(); break;
            case Component::kPause: case Component::kHookCount: return;
            }
        }
        catch (const std::exception& error) { LogHook("A frame hook", items[i]->_owner, error); }
    }
}

void World::RunStarts()
{
    while (!_starting.empty()) // one that begins in another's Start also starts before this frame
    {
        // The batch is moved out first, because a Start may enable others and so add to _starting
        // during the loop.
        for (const Ref<Component>& c : std::exchange(_starting, {}))
        {
            // A component switched off and on again before its Start is queued twice; _started
            // stops the second. One that is off now is dropped, and Enable queues it again.
            if (!c || c->_started || !c->_live || c->_owner->_dying) continue;
            c->_started = true;
            // Comes before Start, so that a Start which switches its own component off takes it
            // out of the lists again.
            JoinFrame(*c);
            CallHook("Start", *c, [&] { c->Start(); });
        }
    }
}

void World::Pause(bool paused)
{
    const std::vector<Component*>& items = _lists[Component::kPause].items;
    for (size_t i = 0; i < items.size(); ++i)
    {
        if (items[i] == _nothing.get()) continue;
        CallHook("OnApplicationPause", *items[i], [&, c = items[i]] { c->OnApplicationPause(paused); });
    }
}

void World::EndFrame()
{
    // The size is read each round, so objects that last hooks add to the list still go in this
    // frame. An entry is empty if its object went with a parent.
    for (size_t i = 0; i < _dyingObjects.size(); ++i) if (Object* o = _dyingObjects[i].Get()) Bury(o);
    _dyingObjects.clear();

    // While CollectFiles returns false, _reload stays set and the next EndFrame asks again.
    if (_reload && Storage::CollectFiles()) // the new scene reads what the old one has saved
    {
        _reload = false;
        Clear(*_scene);
        Attach(_build());
        onSceneLoaded.Raise();
    }

    for (int hook = 0; hook < Component::kHookCount; ++hook)
    {
        HookList& list = _lists[hook];
        if (!std::exchange(list.gaps, false)) continue;
        // Moves the rest down in order and renews their places, which LeaveList relies on: A, gap,
        // C becomes A at 0 and C at 1.
        size_t kept = 0;
        for (Component* c : list.items)
        {
            if (c == _nothing.get()) continue;
            c->_place[hook] = uint32_t(kept);
            list.items[kept++] = c;
        }
        list.items.resize(kept);
    }
}

void World::Remove(Component& c)
{
    const Ref<Component> still(&c);
    const bool wasAwake = std::exchange(c._awake, false); // first, so that nothing switches it on again
    LeaveList(c, Component::kPause);
    Disable(c);
    if (still) c._routines.StopAll();
    if (still && wasAwake) CallHook("OnDestroy", c, [&] { c.OnDestroy(); });
}

void World::Bury(Object* object)
{
    if (IsGoing(object)) return; // asked by one of its own last hooks
    object->_dying = object->_buried = true;
    const Ref<Object> still(object); // else it went with its parent
    for (bool again = true; std::exchange(again, false);) // the last hooks may add others
    {
        for (const Ref<Component>& c : ComponentsIn(*object, true))
        {
            // A hook may have moved an object out of this tree; its components then live on. The
            // passes end because Remove clears _awake and CallAwake refuses anything below a
            // buried object.
            if (!c || !c->_awake || !c->_owner->IsIn(object)) continue;
            Remove(*c);
            if (!still) return;
            again = true;
        }
    }
    object->Visit(true, [this](const Object& o) {
        if (o._inScene) for (const auto& c : o._components) _index.Remove(*c);
        return false; });
    object->Detach();
    delete object;
}

void World::Clear(Object& top)
{
    // Bury detaches each child, which shrinks the list; a child that a last hook adds here is
    // buried in turn.
    _clearing = true;
    while (!top._children.empty()) Bury(top._children.back());
    _clearing = false;
}
}
