#pragma once
#include "engine/core/Event.h"
#include "engine/core/Single.h"
#include "engine/objects/ComponentIndex.h"
#include "engine/objects/Object.h"
#include "engine/time/Delayed.h"

namespace Engine
{
using Tree = std::unique_ptr<Object>;

/// The scene: a tree of objects whose hooks it calls. One is live at a time.
class World : public Single<World>
{
public:
    World();
    ~World();

    /// Puts a built tree at the top of the scene: every `Awake` in hierarchy order, then every `OnEnable`.
    template <class T> T* Attach(std::unique_ptr<T> tree) { return _scene->Attach(std::move(tree)); }
    Object* Create(std::string name = {}) { return _scene->AddChild(std::move(name)); }
    Object& Top() { return *_scene; }

    /// First component of a kind, in hierarchy order; survivors of reloads last.
    template <class T> T* Find(bool inactiveToo = false) const
    {
        return dynamic_cast<T*>(_index.First(ComponentIndex::Is<T>, inactiveToo));
    }
    template <class T> std::vector<T*> FindAll(bool inactiveToo = false) const
    {
        std::vector<T*> found;
        for (Component* c : _index.All(ComponentIndex::Is<T>, inactiveToo)) found.push_back(dynamic_cast<T*>(c));
        return found;
    }
    /// Changes whenever a component is added: until then, a search that found none needn't be repeated.
    uint32_t Arrivals() const { return _arrivals; }

    /// The one scene of the game. Reloading it, at the end of the frame, destroys all but the survivors and builds it again.
    void LoadScene(std::function<Tree()> build);
    void ReloadScene() { _reload = true; }
    void KeepAcrossReloads(Object* object) { object->SetParent(_survivors.get()); } ///< moves it to the top
    bool IsClearing() const { return _clearing; } ///< the whole scene is being destroyed
    Event<> onSceneLoaded;

    // The frame, in this order; the application calls them.
    void RunStarts();
    void RunFixedUpdates() { Run(Component::kFixedUpdate); }
    void RunUpdates() { Run(Component::kUpdate); }
    void RunLateUpdates() { Run(Component::kLateUpdate); }
    void EndFrame(); ///< what was destroyed goes, then the scene is reloaded if wanted
    void Pause(bool paused);

    /// Objects whose pose changed since the last call. The list is valid until the next one.
    const std::vector<Ref<Object>>& TakeMoved(Object::Follower follower);

    DelayedCalls delayed;

    /// Calls a hook of a component, which may destroy itself: an error ends only that call and is logged with the object's name.
    template <class F> static void CallHook(std::string_view hook, const Component& component, F&& call)
    {
        const Ref<Object> owner(component.Owner());
        try { call(); }
        catch (const std::exception& error) { LogHook(hook, owner.Get(), error); }
    }

private:
    friend class Object;
    friend class Component;
    struct HookList { std::vector<Component*> items; bool gaps = false; };
    class Nothing;

    static bool IsGoing(const Object* object); // itself or something above it
    static std::vector<Ref<Component>> ComponentsIn(const Object& top, bool inactiveToo);
    void Wake(Object& top);
    void WakeOne(Component& component);
    void CallAwake(Component& component);
    void Sleep(Object& top);
    void Enable(Component& component);
    void Disable(Component& component);
    void JoinFrame(Component& component); // its hooks of the frame are called from now on
    void EnterList(Component& component, Component::Hook hook);
    void LeaveList(Component& component, Component::Hook hook);
    void Run(Component::Hook hook);
    void Remove(Component& component); // its last hooks
    void Bury(Object* object);
    void Clear(Object& top);
    static void LogHook(std::string_view hook, const Object* owner, const std::exception& error);

    ComponentIndex _index;
    std::unique_ptr<Object> _scene, _survivors;
    std::unique_ptr<Nothing> _nothing; // stands in a list where a component left while the list runs
    HookList _lists[Component::kHookCount];
    std::vector<Ref<Component>> _starting;
    std::vector<Ref<Object>> _dyingObjects;
    std::vector<Ref<Object>> _moved[Object::kFollowerCount], _taken[Object::kFollowerCount];
    std::function<Tree()> _build;
    bool _reload = false, _clearing = false;
    uint32_t _arrivals = 0;
};
}
