#pragma once
#include "engine/core/Log.h"
#include "engine/time/Routine.h"
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace Engine
{
/// Work that belongs to no object and waits in real time. It starts at once and continues on the main thread; awaiting something
/// that has finished continues inside the call. After each wait, check what may have gone meanwhile.
///
///     Engine::Task<bool> Upload(std::string path)
///     {
///         co_await Engine::Milliseconds(1000);
///         co_return co_await Cloud::Get().Send(path);
///     }
template <class T = void> class Task;

/// Tasks that wait for a moment; the application advances them.
class TaskScheduler : public Single<TaskScheduler>
{
public:
    ~TaskScheduler(); ///< ends every task that still waits

    void Frame();
    void Wake(std::coroutine_handle<> task, double seconds);

private:
    struct Entry { double due; uint64_t order; std::coroutine_handle<> task; };
    std::vector<Entry> _waiting;
    uint64_t _order = 0;
};

namespace Detail
{
/// Every task that hasn't ended, so that the program can end them.
class LiveTask
{
public:
    LiveTask();
    ~LiveTask();
    LiveTask(const LiveTask&) = delete;
    std::coroutine_handle<> handle;
    static void EndAll();

private:
    LiveTask *_before = nullptr, *_after = nullptr;
};

template <class T> struct TaskState
{
    std::optional<T> value;
    std::exception_ptr error;
    bool done = false, errorTaken = false;
    std::vector<std::coroutine_handle<>> waiting;
};
struct Nothing {};

template <class State> void Finish(const std::shared_ptr<State>& state)
{
    state->done = true;
    for (std::coroutine_handle<> h : std::exchange(state->waiting, {})) h.resume();
}

template <class State> void LogUntaken(State& state)
{
    if (state.error && !state.errorTaken) Guard("A task", [&] { std::rethrow_exception(state.error); });
}

template <class T> struct PromiseBase : LiveTask
{
    using Value = std::conditional_t<std::is_void_v<T>, Nothing, T>;
    std::shared_ptr<TaskState<Value>> state = std::make_shared<TaskState<Value>>();
    struct Final
    {
        bool await_ready() noexcept { return false; }
        template <class P> void await_suspend(std::coroutine_handle<P> ended) noexcept
        {
            const auto state = ended.promise().state;
            ended.destroy();
            Finish(state);
            LogUntaken(*state);
        }
        void await_resume() noexcept {}
    };
    std::suspend_never initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { state->error = std::current_exception(); }
};
template <class T> struct Promise : PromiseBase<T>
{
    Task<T> get_return_object();
    template <class U> void return_value(U&& value) { this->state->value.emplace(std::forward<U>(value)); }
};
template <> struct Promise<void> : PromiseBase<void>
{
    Task<void> get_return_object();
    void return_void() { state->value.emplace(); }
};
}

template <class T> class Task
{
public:
    using promise_type = Detail::Promise<T>;
    using State = Detail::TaskState<typename Detail::PromiseBase<T>::Value>;
    explicit Task(std::shared_ptr<State> state) : _state(std::move(state)) {}

    bool IsDone() const { return _state->done; }

    bool await_ready() const noexcept { return _state->done; }
    void await_suspend(std::coroutine_handle<> waiting) const { _state->waiting.push_back(waiting); }
    /// A routine may end before the task does, so it looks for itself, once a frame.
    void await_suspend(Routine::Handle step) const
    {
        RoutineRunner::Current().WaitFor(step, [](void* state) { return static_cast<State*>(state)->done; }, _state.get());
    }
    T await_resume() const
    {
        if (_state->error)
        {
            _state->errorTaken = true;
            std::rethrow_exception(_state->error);
        }
        if constexpr (!std::is_void_v<T>) return *_state->value;
    }

private:
    std::shared_ptr<State> _state;
};

template <class T> Task<T> Detail::Promise<T>::get_return_object()
{
    this->handle = std::coroutine_handle<Promise>::from_promise(*this);
    return Task<T>(this->state);
}
inline Task<void> Detail::Promise<void>::get_return_object()
{
    handle = std::coroutine_handle<Promise>::from_promise(*this);
    return Task<void>(state);
}

/// A task that somebody else finishes: an answer from a service, a panel that closes. Finish it on the main thread; only the first
/// time counts.
template <class T = Detail::Nothing> class TaskSource
{
public:
    Task<T> Get() const { return Task<T>(_state); }
    void Finish(T value = {}) const
    {
        if (_state->done) return;
        _state->value.emplace(std::move(value));
        Detail::Finish(_state);
    }

private:
    std::shared_ptr<Detail::TaskState<T>> _state = std::make_shared<Detail::TaskState<T>>();
};

/// Waits in real time, at least to the next frame.
struct Milliseconds
{
    double count;
    explicit Milliseconds(double count) : count(count) {}
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> task) const { TaskScheduler::Current().Wake(task, count / 1000); }
    void await_resume() const noexcept {}
};

/// The one way back to the main thread, for workers and for the callbacks of services. Runs at the beginning of the next frame,
/// even while the application is paused.
namespace MainThread
{
void Post(std::function<void()> call); ///< from any thread
void Run();
void Clear();
}

namespace Workers
{
/// Runs the work on another thread, or between two frames when tests ask for it.
void Run(std::function<void()> work);
void SetImmediate(bool immediate);
void Finish(); ///< waits for all
}

/// Works out a value on another thread and continues with it on the main thread, in a later frame.
template <class F> auto OnWorker(F work) -> Task<std::invoke_result_t<F>>
{
    using T = std::invoke_result_t<F>;
    struct Outcome { std::optional<T> value; std::exception_ptr error; };
    TaskSource<std::shared_ptr<Outcome>> source;
    Workers::Run([work = std::move(work), source] {
        auto outcome = std::make_shared<Outcome>();
        try { outcome->value.emplace(work()); }
        catch (...) { outcome->error = std::current_exception(); }
        MainThread::Post([source, outcome] { source.Finish(outcome); });
    });
    const std::shared_ptr<Outcome> outcome = co_await source.Get();
    if (outcome->error) std::rethrow_exception(outcome->error);
    co_return std::move(*outcome->value);
}
}
