/*
 * Creates tweens and looks after their handles. The named functions choose a getter and a setter
 * and come down to Start, which borrows a run from the TweenRunner, fills it in and reads the
 * start value; from then on the runner's frames do the writing. Values travel as up to four plain
 * floats, and a Property knows how to turn them back into the real type. A handle is a pointer to
 * a run plus the generation it was given out with, so it goes stale by itself when the run ends
 * and serves another tween.
 */
#include "engine/tween/Tween.h"
#include "engine/core/Assert.h"
#include "engine/objects/Object.h"
#include "engine/time/Task.h"
#include "engine/tween/TweenRun.h"
#include "engine/tween/TweenRunner.h"

namespace Engine
{
namespace
{
// The cast settles on one signature, since an `auto` template argument can't choose between
// overloads.
constexpr auto kSetScale = static_cast<void (Object::*)(const glm::vec3&)>(&Object::SetLocalScale);

template <auto Get, auto Set, int axis> struct Part
{
    static float Read(const Object* o) { return (o->*Get)()[axis]; }
    static void Write(Object* o, float value)
    {
        // The whole vector is read anew for each write, so tweens of the other axes can run at the
        // same time without undoing one another.
        glm::vec3 whole = (o->*Get)();
        whole[axis] = value;
        (o->*Set)(whole);
    }
};

template <auto Get, auto Set> Tween OfAxis(Object* target, Axis axis, float to, float seconds, const TweenSettings& settings)
{
    switch (axis)
    {
    case Axis::X: return Tween::Of<&Part<Get, Set, 0>::Read, &Part<Get, Set, 0>::Write>(target, to, seconds, settings);
    case Axis::Y: return Tween::Of<&Part<Get, Set, 1>::Read, &Part<Get, Set, 1>::Write>(target, to, seconds, settings);
    case Axis::Z: return Tween::Of<&Part<Get, Set, 2>::Read, &Part<Get, Set, 2>::Write>(target, to, seconds, settings);
    }
    // Reached only with a value outside the enum; the empty handle counts as not running.
    return {};
}

glm::vec3 Moved(const glm::vec3& from, const glm::vec3& by) { return from + by; }
// Multiplied from the right, the turn is about the object's own axes.
glm::quat Moved(const glm::quat& from, const glm::vec3& by) { return from * FromEuler(by); }

template <class F> void Append(std::function<void()>& calls, F&& call)
{
    // Each further call wraps the ones before, which keeps them in the order of adding.
    if (!calls) calls = std::forward<F>(call);
    else calls = [first = std::move(calls), second = std::forward<F>(call)] { first(); second(); };
}
}

// Here `to` holds a difference, of which the share t is added to the start. At t = 0 this writes
// the start value itself, which is how a stopped swing is put back. Angles are scaled before they
// become a quaternion: 360 degrees at t = 0.5 is half a turn, whereas a quaternion made from 360
// would show no turn.
template <auto Get, auto Set>
constexpr Tween::Property Tween::kBy{
    [](const Tracked* target, float* value) { Detail::StoreValue(value, (static_cast<const Object*>(target)->*Get)()); },
    [](Tracked* target, const float* from, const float* by, const glm::vec3& t) {
        using T = std::remove_cvref_t<std::invoke_result_t<decltype(Get), const Object*>>;
        (static_cast<Object*>(target)->*Set)(Moved(Detail::LoadValue<T>(from), Detail::LoadValue<glm::vec3>(by) * t)); }};

Tween Tween::Start(Tracked* target, const Property* property, const float (&to)[4], float seconds, const TweenSettings& settings)
{
    if (!target) return {};
    // The runner divides by the duration in every pass but the last, and an endless tween has no
    // last one.
    ENGINE_ASSERT(settings.repeat != TweenSettings::kForever || seconds > 0, "an endless tween needs a duration");
    TweenRun& run = TweenRunner::Current().Begin(target);
    run.property = property;
    run.ease = settings.ease;
    run.seconds = std::max(seconds, 0.0f);
    run.repeat = settings.repeat;
    run.realTime = settings.realTime;
    run.backAndForth = settings.backAndForth;
    // Clock() depends on realTime, so that has to be set before this.
    run.start = run.Clock() + settings.delay;
    std::ranges::copy(to, run.to);
    // A plain value has no property; Value fills in its start itself.
    if (property) property->read(target, run.from);
    return Tween(&run, run.generation);
}

Tween Tween::Swing(Course course, Object* target, const Property& property, const glm::vec3& strength, float seconds,
                   const SwingSettings& settings)
{
    // Looked up before Start, which puts the new run at the head of the same list. Runs with the
    // Ease course are passed over because Turn shares its property with PunchRotation, but its
    // start is no place to come to rest.
    const TweenRun* during = TweenRunner::Current().FirstOf(target); // what swings already: both come to rest where that began
    while (during && (during->property != &property || during->course == Course::Ease)) during = during->after;
    const Tween tween = Start(target, &property, {strength.x, strength.y, strength.z, 0}, seconds,
                              {.delay = settings.delay, .repeat = settings.repeat, .realTime = settings.realTime});
    if (!tween._run) return tween;
    tween._run->course = course;
    // A swing there and back is two halves: 10 a second for 0.3 s give 6.
    tween._run->halfSwings = 2 * settings.frequency * seconds;
    tween._run->fallOff = settings.fallOff;
    // A scale of 1 that a punch has just brought to 1.2 is thus punched around 1 again, not around
    // 1.2. The new run carries that value on to the next.
    if (during) std::ranges::copy(during->from, tween._run->from);
    return tween;
}

Tween Tween::Position(Object* target, const glm::vec3& to, float seconds, const TweenSettings& settings)
{
    return Of<&Object::Position, &Object::SetPosition>(target, to, seconds, settings);
}
Tween Tween::Position(Object* target, Axis axis, float to, float seconds, const TweenSettings& settings)
{
    return OfAxis<&Object::Position, &Object::SetPosition>(target, axis, to, seconds, settings);
}
Tween Tween::LocalPosition(Object* target, const glm::vec3& to, float seconds, const TweenSettings& settings)
{
    return Of<&Object::LocalPosition, &Object::SetLocalPosition>(target, to, seconds, settings);
}
Tween Tween::LocalPosition(Object* target, Axis axis, float to, float seconds, const TweenSettings& settings)
{
    return OfAxis<&Object::LocalPosition, &Object::SetLocalPosition>(target, axis, to, seconds, settings);
}
Tween Tween::Scale(Object* target, float to, float seconds, const TweenSettings& settings)
{
    return Scale(target, glm::vec3(to), seconds, settings);
}
Tween Tween::Scale(Object* target, const glm::vec3& to, float seconds, const TweenSettings& settings)
{
    return Of<&Object::LocalScale, kSetScale>(target, to, seconds, settings);
}
Tween Tween::Scale(Object* target, Axis axis, float to, float seconds, const TweenSettings& settings)
{
    return OfAxis<&Object::LocalScale, kSetScale>(target, axis, to, seconds, settings);
}
Tween Tween::Rotation(Object* target, const glm::quat& to, float seconds, const TweenSettings& settings)
{
    return Of<&Object::Rotation, &Object::SetRotation>(target, to, seconds, settings);
}
// Whole turns are lost in the quaternion, so 360 degrees leads nowhere; Turn keeps them.
Tween Tween::Rotation(Object* target, const glm::vec3& toDegrees, float seconds, const TweenSettings& settings)
{
    return Rotation(target, FromEuler(toDegrees), seconds, settings);
}
Tween Tween::LocalRotation(Object* target, const glm::quat& to, float seconds, const TweenSettings& settings)
{
    return Of<&Object::LocalRotation, &Object::SetLocalRotation>(target, to, seconds, settings);
}
Tween Tween::LocalRotation(Object* target, const glm::vec3& toDegrees, float seconds, const TweenSettings& settings)
{
    return LocalRotation(target, FromEuler(toDegrees), seconds, settings);
}
Tween Tween::Turn(Object* target, const glm::vec3& byDegrees, float seconds, const TweenSettings& settings)
{
    return Start(target, &kBy<&Object::LocalRotation, &Object::SetLocalRotation>, {byDegrees.x, byDegrees.y, byDegrees.z, 0}, seconds, settings);
}

Tween Tween::PunchScale(Object* target, const glm::vec3& strength, float seconds, const SwingSettings& settings)
{
    return Swing(Course::Punch, target, kBy<&Object::LocalScale, kSetScale>, strength, seconds, settings);
}
Tween Tween::PunchRotation(Object* target, const glm::vec3& degrees, float seconds, const SwingSettings& settings)
{
    return Swing(Course::Punch, target, kBy<&Object::LocalRotation, &Object::SetLocalRotation>, degrees, seconds, settings);
}
Tween Tween::ShakePosition(Object* target, const glm::vec3& strength, float seconds, const SwingSettings& settings)
{
    return Swing(Course::Shake, target, kBy<&Object::LocalPosition, &Object::SetLocalPosition>, strength, seconds, settings);
}

// Start gets no property and so reads nothing; the start value and the setter are put in
// afterwards, before the runner can step the run. The setter may be empty: the tween then just
// takes its time and makes its calls, as Sequence uses it.
Tween Tween::Value(Tracked* owner, float from, float to, float seconds, std::function<void(float)> set, const TweenSettings& settings)
{
    const Tween tween = Start(owner, nullptr, {to, 0, 0, 0}, seconds, settings);
    if (!tween._run) return tween;
    tween._run->from[0] = from;
    tween._run->set = std::move(set);
    return tween;
}

// Stopping a run unlinks it from the target's list, so the next one moves to the front until none
// is left. Calls added with Then are not made.
void Tween::StopAll(const Tracked* target)
{
    while (TweenRun* run = TweenRunner::Current().FirstOf(target)) TweenRunner::Current().Stop(*run);
}

Tween Tween::Then(std::function<void()> call) const
{
    // On a tween that has ended or was stopped, the call is dropped, not made at once.
    if (IsRunning()) Append(_run->then, std::move(call));
    return *this;
}

// The generation is compared first, as a run in use by another tween has another target too.
bool Tween::IsRunning() const { return _run && _run->generation == _generation && _run->IsTargetAlive(); }
void Tween::Stop() const { if (IsRunning()) TweenRunner::Current().Stop(*_run); }
TweenWaiter Tween::operator co_await() const { return {*this}; }

// The runner is handed `this` along with the question to ask, so the waiter must stay in place
// until the wait is over. It does, as part of the suspended coroutine.
void TweenWaiter::await_suspend(Routine::Handle step)
{
    RoutineRunner::Current().WaitFor(step, [](void* self) { return static_cast<TweenWaiter*>(self)->await_ready(); }, this);
}

// Comes straight after await_ready said no, so the run is still this tween's. Its end wakes the
// task, whether it finished, was stopped or lost its target.
void TweenWaiter::await_suspend(std::coroutine_handle<> task) const { tween._run->tasks.push_back(task); }
}
