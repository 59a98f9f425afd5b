#pragma once
#include "engine/animation/AnimationLibrary.h"
#include "engine/objects/Component.h"
#include <glm/gtc/quaternion.hpp>

namespace Engine
{
/// Plays the clips of a controller, chosen by the parameters that it is given. If there is a window, it moves the parts below its object
/// (only now and then while they are out of sight). It always raises the events of its clips, in game time, each once a pass.
///
///     _animator = person->Add<Animator>("Cashier");
///     _animator->On("PickBoxInHand", this, &ShopShelver::PickBox);
///     _animator->Set("IsWorking", true);
///
/// Settings take effect from its next update on. It holds still while disabled, and starts over when its object was switched off.
class Animator : public Component
{
public:
    explicit Animator(std::string_view controller, const AnimationLibrary& library = AnimationLibrary::Game());

    /// Takes numbers, or true and false as 1 and 0. A parameter that was never set is 0, or 1 if it is a speed.
    void Set(std::string_view parameter, float value);
    float Get(std::string_view parameter) const;
    void SetTrigger(std::string_view trigger) { Set(trigger, 1); } ///< stays set until a state takes it
    void ResetTrigger(std::string_view trigger) { Set(trigger, 0); }

    void Play(std::string_view state); ///< begins it as its trigger would
    /// Replaces some clips and poses by others; an empty name brings its own back.
    void SetOverrides(std::string_view set);

    /// Calls an operation at an event of a clip, with the event's value if it takes one.
    template <class T, class U> void On(std::string_view event, T* owner, void (U::*operation)())
    {
        Listen(event, owner, [owner, operation](float) { (owner->*operation)(); });
    }
    template <class T, class U, class V> void On(std::string_view event, T* owner, void (U::*operation)(V))
    {
        Listen(event, owner, [owner, operation](float value) { (owner->*operation)(V(value)); });
    }

    std::string_view State() const { return _state ? std::string_view(_state->name) : std::string_view(); }
    bool HasJustPosed() const { return _unposedFor == 0; } ///< in its last update

protected:
    void Update() override;
    void OnDisable() override;

private:
    struct Parameter { std::string name; float value; };
    struct Listener { std::string event; Ref<Component> owner; std::function<void(float)> call; };
    struct Part
    {
        Ref<Object> object;
        glm::vec3 position;
        glm::quat rotation;
        glm::vec3 scale;         // as built
        PartPose shown, before;  // before: when the clip began
    };

    void Listen(std::string_view event, Component* owner, std::function<void(float)> call);
    float* Find(std::string_view parameter);
    bool Fits(const AnimationState& state) const;
    std::string_view Overridden(std::string_view clipOrPose) const;
    const Clip* ClipOf(const AnimationState& state) const;
    void Choose();
    void Begin(const AnimationState& state);
    void Advance(float seconds);
    void Raise(const ClipMoment& event);
    void FindParts(const Object& below, const std::set<std::string, std::less<>>& names);
    void ReadClip();
    void ShowPose();

    const AnimationLibrary& _library;
    const AnimationController* _controller;
    const std::map<std::string, std::string, std::less<>>* _overrides = nullptr;
    std::vector<Parameter> _parameters;
    std::vector<Listener> _listeners;

    const AnimationState* _state = nullptr;
    const AnimationState* _plain = nullptr; // the one that fitted when a triggered one began
    const AnimationState* _wanted = nullptr; // by Play()
    const Clip* _clip = nullptr;
    float _time = 0, _speed = 1;
    size_t _nextEvent = 0;
    bool _changed = true;

    std::vector<Part> _parts;
    std::vector<std::vector<const PartPose*>> _poses; // of the clip: for each of its moments and each part
    float _fade = 1;
    float _unposedFor = 1; // seconds
};
}
