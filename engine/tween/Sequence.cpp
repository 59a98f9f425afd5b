/*
 * Lines tweens up by pushing the start of each back by the length of what was added before it.
 */
#include "engine/tween/Sequence.h"
#include "engine/core/Assert.h"
#include "engine/tween/TweenRun.h"

namespace Engine
{
Sequence& Sequence::Then(Tween tween)
{
    if (!tween.IsRunning()) return *this; // its target is gone
    TweenRun& run = *tween._run;
    ENGINE_ASSERT(run.repeat != TweenSettings::kForever, "nothing can follow an endless tween");
    // With _end at 0.5, a tween with a delay of 0.1 and two passes of 0.3 starts 0.6 from now, and
    // _end becomes 1.2.
    const float delay = float(run.start - run.Clock());
    run.start += _end;
    run.readsLate = _end > 0;
    return Wait(delay + run.seconds * float(run.repeat));
}

Sequence& Sequence::Then(std::function<void()> call) { return Then(Tween::Value(_owner.Get(), 0, 0, 0, {}).Then(std::move(call))); }

Sequence& Sequence::Wait(float seconds)
{
    _end += seconds;
    return *this;
}
}
