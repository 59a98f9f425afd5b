/*
 * Steps the running tweens and manages the runs they live in. Begin takes a run from the free ones
 * and enters it in the list of all and in that of its target; Frame steps each, and End followed
 * by Recycle takes it out and hands it back. Calls made during a step may start or stop tweens,
 * even the one being stepped, so a run that ends leaves a gap in the list, closed after the loop.
 */
#include "engine/tween/TweenRunner.h"
#include "engine/core/Log.h"
#include "engine/time/Task.h"
#include "engine/tween/TweenRun.h"
#include <numbers>

namespace Engine
{
namespace
{
constexpr const char* kCall = "A tween's call";
}

glm::vec3 TweenRun::At(float t) const
{
    if (course == Tween::Course::Ease) return glm::vec3(ease(t));
    // 6.4 half swings become 6, and the sine of a whole number of them is 0 at t = 1. A shake adds
    // 0, 1 and 2 halves, which keeps that true.
    const float whole = std::max(1.0f, std::round(halfSwings)); // so that it ends at rest
    // Too short for half a swing, say 0.4 of one, it still makes a full half but only 0.4 as high.
    const float height = std::min(1.0f, halfSwings) * (fallOff ? 1 - t : 1);
    const glm::vec3 more = course == Tween::Course::Shake ? glm::vec3(0, 1, 2) : glm::vec3(0);
    return height * glm::sin(std::numbers::pi_v<float> * t * (whole + more));
}

TweenRunner::TweenRunner() = default;
TweenRunner::~TweenRunner() = default;

TweenRun& TweenRunner::Begin(Tracked* target)
{
    if (_free.empty()) _free.push_back(_all.emplace_back(std::make_unique<TweenRun>()).get());
    TweenRun& run = *_free.back();
    _free.pop_back();
    run.target = target;
    run.slot = target->Slot();
    run.targetGeneration = Tracked::GenerationOf(run.slot);
    run.place = _active.size();
    _active.push_back(&run);
    if (run.slot >= _ofTarget.size()) _ofTarget.resize(run.slot + 1);
    TweenRun*& first = _ofTarget[run.slot];
    run.after = first;
    if (first) first->before = &run;
    first = &run;
    return run;
}

TweenRun* TweenRunner::FirstOf(const Tracked* target) const
{
    return target && target->Slot() < _ofTarget.size() ? _ofTarget[target->Slot()] : nullptr;
}

void TweenRunner::Stop(TweenRun& run)
{
    if (run.begun && run.course != Tween::Course::Ease && run.IsTargetAlive()) run.property->write(run.target, run.from, run.to, glm::vec3(0));
    End(run);
    // The run being stepped may be stopped by its own setter, which must not be destroyed while it
    // executes; Step recycles it afterwards.
    if (&run != _stepping) Recycle(run);
}

void TweenRunner::End(TweenRun& run)
{
    // Makes every handle to this use of the run stale.
    ++run.generation;
    _active[run.place] = nullptr;
    _gaps = true;
    (run.before ? run.before->after : _ofTarget[run.slot]) = run.after;
    if (run.after) run.after->before = run.before;
    for (std::coroutine_handle<> task : run.tasks) TaskScheduler::Current().Wake(task, 0);
}

void TweenRunner::Recycle(TweenRun& run)
{
    const uint32_t generation = run.generation;
    // The generation survives the reset, or old handles could match again. `ended` dies on return,
    // when the run is already clean and free.
    const TweenRun ended = std::exchange(run, TweenRun{}); // destroying what its calls hold may start other tweens
    run.generation = generation;
    _free.push_back(&run);
}

void TweenRunner::Frame()
{
    const size_t count = _active.size(); // those that begin meanwhile wait for the next frame
    for (size_t i = 0; i < count; ++i) if (TweenRun* run = _active[i]) Step(*run);

    if (!std::exchange(_gaps, false)) return;
    size_t kept = 0;
    for (TweenRun* run : _active)
    {
        if (!run) continue;
        run->place = kept;
        _active[kept++] = run;
    }
    _active.resize(kept);
}

void TweenRunner::Step(TweenRun& run)
{
    if (!run.IsTargetAlive())
    {
        End(run);
        Recycle(run);
        return;
    }
    const double since = run.Clock() - run.start;
    if (since < -Time::kSlack) return;
    if (std::exchange(run.readsLate, false) && run.property) run.property->read(run.target, run.from);

    const bool last = run.repeat != TweenSettings::kForever && since >= double(run.seconds) * run.repeat - Time::kSlack;
    // With passes of 0.5 s, 0.7 s make 1.4 passes: whole is 1 and t 0.4, or 0.6 on the way back. A
    // duration of 0 is always `last`, so it never divides.
    const float passes = last ? float(run.repeat) : std::max(float(since), 0.0f) / run.seconds;
    const int whole = last ? run.repeat - 1 : int(passes);
    const float t = run.backAndForth && whole % 2 ? float(whole + 1) - passes : passes - float(whole);

    const uint32_t generation = run.generation;
    const auto isStopped = [&] { return run.generation != generation; };
    _stepping = &run;
    run.begun = true;
    Guard(kCall, [&] {
        if (run.property) run.property->write(run.target, run.from, run.to, run.At(t));
        else if (run.set) run.set(Detail::Blend(run.from[0], run.to[0], run.At(t).x)); });
    _stepping = nullptr;

    if (isStopped()) return Recycle(run);
    if (!last) return;
    // Taken out before Recycle clears it, and called last, when the tween no longer counts as
    // running.
    const std::function<void()> then = std::move(run.then);
    End(run);
    Recycle(run);
    if (then) Guard(kCall, then);
}
}
