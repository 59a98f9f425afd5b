/*
 * Runs coroutines in steps, each from one wait to the next. A wait stores the innermost coroutine
 * as the run's leaf and puts the run with its generation in a list; Frame gathers what is due and
 * steps it. BeginFrame must come before Frame, or those waiting for the next frame are not among
 * the due. Stopping a run only raises its generation, and its old entries are skipped when their
 * turn comes.
 */
#include "engine/time/Routine.h"
#include "engine/core/Log.h"
#include "engine/time/Time.h"
#include <algorithm>

namespace Engine
{
// Runs are reused and deleted only with the runner, so an old handle or list entry can still read
// the generation and see that it is stale.
struct RoutineRun
{
    Routine root;
    std::coroutine_handle<> leaf; // the innermost nested routine, which waits
    std::coroutine_handle<> next; // to resume in this same step: a nested routine that begins, or its parent
    RoutineOwner* owner = nullptr; // none once it was stopped
    size_t place = 0;              // in the owner's list
    uint32_t generation = 1;
    bool stepping = false, finished = false;
};

// The ended coroutine stays suspended here and isn't destroyed, so that its parent can still fetch
// the error from its promise.
void Routine::FinalStep::await_suspend(Handle finished) noexcept
{
    promise_type& p = finished.promise();
    if (p.parent) p.run->next = p.parent;
    else p.run->finished = true;
}

// The child takes over the run, so that a wait at any depth finds it through its own promise.
void Routine::Nested::await_suspend(Handle parent) noexcept
{
    promise_type& p = child.promise();
    p.run = parent.promise().run;
    p.parent = parent;
    p.run->next = child;
}

bool RoutineHandle::IsRunning() const { return _run && _run->generation == _generation; }

void RoutineHandle::Stop()
{
    if (IsRunning()) RoutineRunner::Current().Stop(*_run);
}

void RoutineOwner::StopAll()
{
    while (!_runs.empty()) RoutineRunner::Current().Stop(*_runs.back());
}

// All runs are stopped before any is deleted: this empties the owners' lists, and locals that are
// destroyed meanwhile may still hold handles to other runs.
RoutineRunner::~RoutineRunner()
{
    for (RoutineRun* run : _all) if (run->owner) Stop(*run);
    for (RoutineRun* run : _all) delete run;
}

// The first step runs inside this call, so the routine may already have ended when the handle is
// returned.
RoutineHandle RoutineRunner::Start(RoutineOwner& owner, Routine routine)
{
    if (_free.empty())
    {
        _all.push_back(new RoutineRun);
        _free.push_back(_all.back());
    }
    RoutineRun& run = *_free.back();
    _free.pop_back();
    run.owner = &owner;
    run.place = owner._runs.size();
    owner._runs.push_back(&run);
    run.root = std::move(routine);
    run.leaf = run.root.Get();
    run.root.Get().promise().run = &run;
    run.finished = false;
    // Taken before the step. A run that starts at generation 1 and ends at once is left at 3, the
    // number its next user gets; a handle made afterwards would refer to that one.
    const RoutineHandle handle(&run, run.generation);
    Step(run);
    return handle;
}

void RoutineRunner::Step(RoutineRun& run)
{
    run.stepping = true;
    // A loop in place of direct transfer between the coroutines: a million nested calls in one step need no deep stack.
    do
    {
        run.next = nullptr;
        run.leaf.resume();
        if (run.next) run.leaf = run.next;
    } while (run.next);
    run.stepping = false;
    if (run.finished)
    {
        // A nested routine's error is rethrown in its parent, so only the root's arrives here. It
        // must be read before Free destroys the frame.
        if (const std::exception_ptr error = std::exchange(run.root.Get().promise().error, nullptr))
            Guard("A routine", [&] { std::rethrow_exception(error); });
    }
    if (run.finished && run.owner) LeaveOwner(run);
    if (!run.owner) Free(run);
}

/// At once, because the owner may be destroyed by the routine's own step. The step then ends the run.
void RoutineRunner::Stop(RoutineRun& run)
{
    LeaveOwner(run);
    // A coroutine can't be destroyed while it is executing, so in that case Step frees the run
    // once it suspends.
    if (!run.stepping) Free(run);
}

// The last run fills the gap: taking A out of A, B, C leaves C, B. Its place must change with it.
void RoutineRunner::LeaveOwner(RoutineRun& run)
{
    ++run.generation;
    std::vector<RoutineRun*>& runs = std::exchange(run.owner, nullptr)->_runs;
    runs[run.place] = runs.back();
    runs[run.place]->place = run.place;
    runs.pop_back();
}

void RoutineRunner::Free(RoutineRun& run)
{
    ++run.generation; // it may have begun another wait since it was stopped
    run.leaf = nullptr;
    // A destructor among these locals may start a routine that takes this very run, so nothing may
    // touch the run afterwards.
    const Routine ending = std::move(run.root); // its locals go when the run is off every list
    _free.push_back(&run);
}

void RoutineRunner::WaitFrame(Routine::Handle step)
{
    RoutineRun* run = step.promise().run;
    run->leaf = step;
    _nextFrame.push_back({run, run->generation});
}

void RoutineRunner::WaitSeconds(Routine::Handle step, double seconds, bool isScaled)
{
    // Even a wait of zero seconds gives way until the next frame.
    if (seconds <= 0) return WaitFrame(step);
    RoutineRun* run = step.promise().run;
    run->leaf = step;
    std::vector<Timed>& heap = isScaled ? _scaled : _real;
    heap.push_back({(isScaled ? Time::Now() : Time::UnscaledNow()) + seconds, _order++, {run, run->generation}});
    // Timed's operator< is reversed, which puts the earliest at the front of the heap.
    std::push_heap(heap.begin(), heap.end());
}

void RoutineRunner::WaitFor(Routine::Handle step, Test test, void* self)
{
    RoutineRun* run = step.promise().run;
    run->leaf = step;
    _conditions.push_back({{run, run->generation}, test, self});
}

void RoutineRunner::TakeDue(std::vector<Timed>& heap, double now)
{
    while (!heap.empty() && heap.front().due <= now + Time::kSlack)
    {
        std::pop_heap(heap.begin(), heap.end());
        _due.push_back(heap.back().entry);
        heap.pop_back();
    }
}

void RoutineRunner::BeginFrame()
{
    _due.insert(_due.end(), _nextFrame.begin(), _nextFrame.end());
    _nextFrame.clear();
}

void RoutineRunner::Frame()
{
    TakeDue(_scaled, Time::Now());
    TakeDue(_real, Time::UnscaledNow());

    size_t kept = 0;
    const size_t count = _conditions.size();
    for (size_t i = 0; i < count; ++i)
    {
        const Condition c = _conditions[i];
        // Must come before the test: self points at something the coroutine kept alive, which may
        // be gone once the run was stopped.
        if (c.entry.run->generation != c.entry.generation) continue;
        bool met = false;
        try { met = c.test(c.self); }
        catch (const std::exception& error)
        {
            LogFailure("A routine's condition", error);
            Stop(*c.entry.run);
            continue;
        }
        if (c.entry.run->generation != c.entry.generation) continue; // stopped by its own condition
        if (met) _due.push_back(c.entry);
        else _conditions[kept++] = c;
    }
    // A test may start routines that add conditions behind count, so only the gap goes. With count
    // 5, kept 3 and one added, places 3 and 4 are erased and the new one moves to 3.
    _conditions.erase(_conditions.begin() + ptrdiff_t(kept), _conditions.begin() + ptrdiff_t(count));

    for (size_t i = 0; i < _due.size(); ++i)
    {
        const Entry e = _due[i];
        // An earlier step in this loop may have stopped this run.
        if (e.run->generation == e.generation) Step(*e.run);
    }
    _due.clear();
}
}
