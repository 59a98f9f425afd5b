#pragma once
#include "engine/core/Single.h"
#include <coroutine>
#include <cstdint>
#include <exception>
#include <utility>
#include <vector>

namespace Engine
{
struct RoutineRun;

/// A rule that takes its time: a coroutine that belongs to a component (Component::StartRoutine).
///
///     Engine::Routine Kiln::FirePot(PotType type)
///     {
///         co_await Engine::Seconds(20);                       // scaled; also RealSeconds, NextFrame, Until, another routine
///         onPotFinished.Raise(type);
///     }
///
/// Arguments go by value, and no capturing lambda may be a routine: references and captures are dead after the first wait.
class [[nodiscard]] Routine
{
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct FinalStep
    {
        bool await_ready() noexcept { return false; }
        void await_suspend(Handle finished) noexcept;
        void await_resume() noexcept {}
    };
    struct promise_type
    {
        RoutineRun* run = nullptr;
        std::coroutine_handle<> parent;
        std::exception_ptr error;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        FinalStep final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };
    struct Nested
    {
        Handle child;
        bool await_ready() const noexcept { return false; }
        void await_suspend(Handle parent) noexcept;
        void await_resume() { if (child.promise().error) std::rethrow_exception(std::exchange(child.promise().error, nullptr)); }
    };

    Routine() = default;
    explicit Routine(Handle handle) : _handle(handle) {}
    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(_handle, other._handle);
        return *this;
    }
    ~Routine() { if (_handle) _handle.destroy(); }

    Handle Get() const { return _handle; }
    Nested operator co_await() && noexcept { return {_handle}; }
    Nested operator co_await() & noexcept { return {_handle}; }

private:
    Handle _handle;
};

/// Refers to one run of a routine; harmless when the run has ended.
class RoutineHandle
{
public:
    RoutineHandle() = default;
    RoutineHandle(RoutineRun* run, uint32_t generation) : _run(run), _generation(generation) {}
    bool IsRunning() const;
    explicit operator bool() const { return IsRunning(); }
    /// When called from inside the routine's own step, that step still runs to its next wait, but never resumes.
    void Stop();
    friend bool operator==(const RoutineHandle&, const RoutineHandle&) = default;

private:
    RoutineRun* _run = nullptr;
    uint32_t _generation = 0;
};

/// The runs that end together.
class RoutineOwner
{
public:
    RoutineOwner() = default;
    RoutineOwner(const RoutineOwner&) = delete;
    ~RoutineOwner() { StopAll(); }
    void StopAll();

private:
    friend class RoutineRunner;
    std::vector<RoutineRun*> _runs;
};

/// Steps all routines once a frame. Those that sleep cost nothing.
class RoutineRunner : public Single<RoutineRunner>
{
public:
    ~RoutineRunner();

    RoutineHandle Start(RoutineOwner& owner, Routine routine);
    void BeginFrame(); ///< from now on, waiting for the next frame means the one after this
    void Frame();

    // For the waits.
    using Test = bool (*)(void* self);
    void WaitFrame(Routine::Handle step);
    void WaitSeconds(Routine::Handle step, double seconds, bool isScaled);
    void WaitFor(Routine::Handle step, Test test, void* self);

private:
    friend class RoutineHandle;
    friend class RoutineOwner;
    struct Entry { RoutineRun* run; uint32_t generation; };
    struct Timed
    {
        double due;
        uint64_t order;
        Entry entry;
        bool operator<(const Timed& other) const { return due != other.due ? due > other.due : order > other.order; }
    };
    struct Condition { Entry entry; Test test; void* self; };

    void Step(RoutineRun& run);
    void Stop(RoutineRun& run);
    static void LeaveOwner(RoutineRun& run);
    void Free(RoutineRun& run);
    void TakeDue(std::vector<Timed>& heap, double now);

    std::vector<Entry> _nextFrame, _due;
    std::vector<Timed> _scaled, _real;
    std::vector<Condition> _conditions;
    std::vector<RoutineRun*> _all, _free;
    uint64_t _order = 0;
};

struct NextFrame
{
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle step) const { RoutineRunner::Current().WaitFrame(step); }
    void await_resume() const noexcept {}
};

namespace Detail
{
template <bool isScaled> struct Sleep
{
    double seconds;
    explicit Sleep(double seconds) : seconds(seconds) {}
    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle step) const { RoutineRunner::Current().WaitSeconds(step, seconds, isScaled); }
    void await_resume() const noexcept {}
};
}
using Seconds = Detail::Sleep<true>;
using RealSeconds = Detail::Sleep<false>;

/// Tested at once, then every frame.
template <class F> struct Until
{
    F test;
    explicit Until(F test) : test(std::move(test)) {}
    bool await_ready() { return test(); }
    void await_suspend(Routine::Handle step)
    {
        RoutineRunner::Current().WaitFor(step, [](void* self) { return bool(static_cast<Until*>(self)->test()); }, this);
    }
    void await_resume() const noexcept {}
};
}
