#pragma once
#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "engine/time/Routine.h"
#include "engine/tween/Ease.h"
#include <coroutine>
#include <cstring>
#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <type_traits>

namespace Engine
{
class Image;
class Object;
class Widget;
struct TweenRun;
struct TweenWaiter;

enum class Axis : uint8_t { X, Y, Z };

struct TweenSettings
{
    float delay = 0; ///< seconds; nothing is written until they are over
    EaseFunction ease = Ease::OutQuad;
    int repeat = 1;            ///< how often in all, or kForever
    bool backAndForth = false; ///< every second pass runs backwards
    bool realTime = false;

    static constexpr int kForever = 0;
};

struct SwingSettings
{
    float frequency = 10; ///< swings a second; in less time than half a swing takes, it swings less far
    bool fallOff = true;  ///< dies away towards the end of each pass
    float delay = 0;
    int repeat = 1;
    bool realTime = false;
};

/// A value on its way, and the handle to it, harmless once it has ended.
///
///     Tween::StopAll(panel);
///     Tween::Scale(panel, 1, 0.2f, {.ease = Ease::OutBack}).Then([this] { _state = State::Open; });
///     co_await Tween::LocalPosition(box, {0, 0, 0}, 0.36f); // in a routine or a task; also goes on when it is stopped
///
/// The start value is read when the tween is created, not after its delay. A tween ends without a word when its target is destroyed,
/// and one that is stopped never reports its end. With a duration of 0 it still waits for its delay.
class Tween
{
public:
    // Poses
    static Tween Position(Object* target, const glm::vec3& to, float seconds, const TweenSettings& settings = {});
    static Tween Position(Object* target, Axis axis, float to, float seconds, const TweenSettings& settings = {});
    static Tween LocalPosition(Object* target, const glm::vec3& to, float seconds, const TweenSettings& settings = {});
    static Tween LocalPosition(Object* target, Axis axis, float to, float seconds, const TweenSettings& settings = {});
    static Tween Scale(Object* target, float to, float seconds, const TweenSettings& settings = {}); ///< the local one
    static Tween Scale(Object* target, const glm::vec3& to, float seconds, const TweenSettings& settings = {});
    static Tween Scale(Object* target, Axis axis, float to, float seconds, const TweenSettings& settings = {});
    // The shorter way round
    static Tween Rotation(Object* target, const glm::quat& to, float seconds, const TweenSettings& settings = {});
    static Tween Rotation(Object* target, const glm::vec3& toDegrees, float seconds, const TweenSettings& settings = {});
    static Tween LocalRotation(Object* target, const glm::quat& to, float seconds, const TweenSettings& settings = {});
    static Tween LocalRotation(Object* target, const glm::vec3& toDegrees, float seconds, const TweenSettings& settings = {});
    /// Turns on from where it stands, about its own axes; 360 is a whole turn.
    static Tween Turn(Object* target, const glm::vec3& byDegrees, float seconds, const TweenSettings& settings = {});

    // Swings around the present value. It always comes back to that, even when it is stopped: punches in a row never add up.
    static Tween PunchScale(Object* target, const glm::vec3& strength, float seconds, const SwingSettings& settings = {});
    static Tween PunchRotation(Object* target, const glm::vec3& degrees, float seconds, const SwingSettings& settings = {});
    /// Each axis swings in its own rhythm.
    static Tween ShakePosition(Object* target, const glm::vec3& strength, float seconds, const SwingSettings& settings = {});

    // Widgets
    static Tween Offset(Widget* target, const glm::vec2& to, float seconds, const TweenSettings& settings = {});
    static Tween Offset(Widget* target, Axis axis, float to, float seconds, const TweenSettings& settings = {}); ///< X or Y
    static Tween Size(Widget* target, const glm::vec2& to, float seconds, const TweenSettings& settings = {});
    static Tween Alpha(Widget* target, float to, float seconds, const TweenSettings& settings = {}); ///< with all that is in it
    static Tween Tint(Image* target, const Colour& to, float seconds, const TweenSettings& settings = {});
    static Tween Fill(Image* target, float to, float seconds, const TweenSettings& settings = {});

    /// Any number. It ends with its owner, so what is set should live as long.
    static Tween Value(Tracked* owner, float from, float to, float seconds, std::function<void(float)> set,
                       const TweenSettings& settings = {});
    /// Any property with a getter and a setter: Tween::Of<&Lamp::Power, &Lamp::SetPower>(lamp, 1.5f, 0.3f)
    template <auto Get, auto Set, class Target>
    static Tween Of(Target* target, const std::remove_cvref_t<std::invoke_result_t<decltype(Get), const Target*>>& to, float seconds,
                    const TweenSettings& settings = {});

    static void StopAll(const Tracked* target);

    Tween() = default;
    /// Called at the end; several in the order of adding.
    Tween Then(std::function<void()> call) const;
    /// The same, unless the owner of the operation is dead by then.
    template <class T, class U> Tween Then(T* owner, void (U::*operation)()) const
    {
        return Then([owner = Ref<T>(owner), operation] { if (owner) (owner.Get()->*operation)(); });
    }

    bool IsRunning() const; ///< even while it waits for its delay
    void Stop() const;
    TweenWaiter operator co_await() const;

private:
    friend class Sequence;
    friend class TweenRunner;
    friend struct TweenRun;
    friend struct TweenWaiter;

    /// How a property is read and set. A value is up to four floats.
    struct Property
    {
        void (*read)(const Tracked* target, float* value);
        void (*write)(Tracked* target, const float* from, const float* to, const glm::vec3& t); ///< t for each axis: only a shake's differ
    };
    template <auto Get, auto Set, class Target> static const Property kTo; ///< to a value
    template <auto Get, auto Set> static const Property kBy;               ///< by a difference
    enum class Course : uint8_t { Ease, Punch, Shake };

    static Tween Start(Tracked* target, const Property* property, const float (&to)[4], float seconds, const TweenSettings& settings);
    static Tween Swing(Course course, Object* target, const Property& property, const glm::vec3& strength, float seconds,
                       const SwingSettings& settings);

    Tween(TweenRun* run, uint32_t generation) : _run(run), _generation(generation) {}
    TweenRun* _run = nullptr;
    uint32_t _generation = 0;
};

struct TweenWaiter
{
    Tween tween;
    bool await_ready() const { return !tween.IsRunning(); }
    void await_suspend(Routine::Handle step);
    void await_suspend(std::coroutine_handle<> task) const;
    void await_resume() const {}
};

namespace Detail
{
template <class T> T LoadValue(const float* place)
{
    T value;
    std::memcpy(&value, place, sizeof value);
    return value;
}
template <class T> void StoreValue(float* place, const T& value)
{
    static_assert(std::is_trivially_copyable_v<T> && sizeof value <= 4 * sizeof(float));
    std::memcpy(place, &value, sizeof value);
}
template <class T> T Blend(const T& from, const T& to, float t) { return from * (1 - t) + to * t; } // exactly `to` at 1
inline Colour Blend(const Colour& from, const Colour& to, float t) { return Mix(from, to, t); }
inline glm::quat Blend(const glm::quat& from, const glm::quat& to, float t) { return t == 1 ? to : glm::slerp(from, to, t); }
}

template <auto Get, auto Set, class Target>
constexpr Tween::Property Tween::kTo{
    [](const Tracked* target, float* value) { Detail::StoreValue(value, std::invoke(Get, static_cast<const Target*>(target))); },
    [](Tracked* target, const float* from, const float* to, const glm::vec3& t) {
        using T = std::remove_cvref_t<std::invoke_result_t<decltype(Get), const Target*>>;
        std::invoke(Set, static_cast<Target*>(target), Detail::Blend(Detail::LoadValue<T>(from), Detail::LoadValue<T>(to), t.x)); }};

template <auto Get, auto Set, class Target>
Tween Tween::Of(Target* target, const std::remove_cvref_t<std::invoke_result_t<decltype(Get), const Target*>>& to, float seconds,
                const TweenSettings& settings)
{
    float value[4]{};
    Detail::StoreValue(value, to);
    return Start(target, &kTo<Get, Set, Target>, value, seconds, settings);
}
}
