#pragma once
#include "engine/core/Ref.h"
#include "engine/time/Routine.h"
#include <functional>
#include <string_view>
#include <type_traits>

namespace Engine
{
class Collider;
class Object;
class World;
struct Pointer;

/// A piece of behaviour on an object. Override the hooks you need; only those that a class overrides are called.
///
/// A class that overrides a hook of the frame or of contacts must not be final, must not overload the name and must not make the
/// hook private: the engine looks at the class to find out what it overrides.
class Component : public Tracked
{
public:
    virtual ~Component() = default;

    Object* Owner() const { return _owner; }
    /// First component of a kind on the same object.
    template <class T> T* Get() const;

    /// The component's own switch. For it to work, its object must be active in the hierarchy as well.
    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return _live; }

    /// Runs the routine up to its first wait at once. It ends when it is stopped or when the object is deactivated or destroyed.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines();

    /// Calls something after this many scaled seconds. The call still comes if the object is deactivated meanwhile, but not once the
    /// component is destroyed. Several calls may wait under one name.
    void Delay(std::string_view name, double seconds, std::function<void()> call);
    /// The same again and again, `every` seconds apart, at most once a frame.
    void Repeat(std::string_view name, double first, double every, std::function<void()> call);
    void CancelDelayed(std::string_view name);
    void CancelAllDelayed();
    bool IsDelayed(std::string_view name) const;

protected:
    Component() = default;

    virtual void Awake() {}       ///< once, when the object is first active; all components of its tree exist
    virtual void OnEnable() {}    ///< after every Awake of the tree, and each time it is switched on again
    virtual void Start() {}       ///< once, before the first frame
    virtual void FixedUpdate() {} ///< before each physics step
    virtual void Update() {}      ///< every frame
    virtual void LateUpdate() {}  ///< every frame, after every Update, routine and tween
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnApplicationPause(bool paused) {} ///< true is the moment to save: nothing is called on quitting

    // Contacts and fingers also reach disabled components. The objects of both colliders hear of a contact, and so do those of their
    // bodies.
    virtual void OnCollisionEnter(Collider& other) {}
    virtual void OnCollisionStay(Collider& other) {} ///< each physics step in which one of them moves
    virtual void OnCollisionExit(Collider& other) {}
    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerStay(Collider& other) {} ///< each physics step
    virtual void OnTriggerExit(Collider& other) {}
    virtual void OnPointerDown(const Pointer& pointer) {}
    virtual void OnPointerUp(const Pointer& pointer) {}    ///< wherever the finger is lifted
    virtual void OnPointerClick(const Pointer& pointer) {} ///< lifted over the object that was pressed

private:
    friend class Object;
    friend class World;
    friend class ComponentIndex;
    friend class Contacts;
    friend class WorldPointer;
    template <class T> friend struct HookProbe;

    enum Hook : uint8_t { kFixedUpdate, kUpdate, kLateUpdate, kPause, kHookCount };
    enum Contact : uint8_t { kCollisionEnter = kHookCount, kCollisionStay, kCollisionExit, kTriggerEnter, kTriggerStay, kTriggerExit };
    static constexpr uint32_t kNowhere = ~0u;

    Object* _owner = nullptr;
    uint32_t _place[kHookCount] = {kNowhere, kNowhere, kNowhere, kNowhere}; // in the world's lists
    uint32_t _placeInIndex = kNowhere;                                      // while it stands in the scene
    uint16_t _hooks = 0;                                                    // a bit for each overridden hook
    bool _enabled = true, _awake = false, _live = false, _started = false;
    RoutineOwner _routines;
};

/// Finds out at compile time which hooks a class overrides: a class derived from it may name its protected members.
template <class T> struct HookProbe : T
{
    template <class C, class... A> static constexpr int Overrides(void (C::*)(A...)) { return !std::is_same_v<C, Component>; }

    static constexpr auto kOverridden = uint16_t(
        Overrides(&HookProbe::FixedUpdate) << Component::kFixedUpdate |
        Overrides(&HookProbe::Update) << Component::kUpdate |
        Overrides(&HookProbe::LateUpdate) << Component::kLateUpdate |
        Overrides(&HookProbe::OnApplicationPause) << Component::kPause |
        Overrides(&HookProbe::OnCollisionEnter) << Component::kCollisionEnter |
        Overrides(&HookProbe::OnCollisionStay) << Component::kCollisionStay |
        Overrides(&HookProbe::OnCollisionExit) << Component::kCollisionExit |
        Overrides(&HookProbe::OnTriggerEnter) << Component::kTriggerEnter |
        Overrides(&HookProbe::OnTriggerStay) << Component::kTriggerStay |
        Overrides(&HookProbe::OnTriggerExit) << Component::kTriggerExit);
};
}
