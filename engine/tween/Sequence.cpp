#include "engine/tween/Sequence.h"
#include "engine/core/Assert.h"
#include "engine/tween/TweenRun.h"

namespace Engine
{
Sequence& Sequence::Then(Tween tween) { return Place(tween, _end); }
Sequence& Sequence::Then(std::function<void()> call) { return Then(Tween::Value(_owner.Get(), 0, 0, 0, {}).Then(std::move(call))); }
Sequence& Sequence::With(Tween tween) { return Place(tween, _begin); }

Sequence& Sequence::Wait(float seconds)
{
    _begin = _end += seconds;
    return *this;
}

Sequence& Sequence::Place(Tween tween, float at)
{
    if (!tween.IsRunning()) return *this; // its target is gone
    TweenRun& run = *tween._run;
    ENGINE_ASSERT(run.repeat != TweenSettings::kForever, "nothing can follow an endless tween");
    const float delay = float(run.start - run.Clock());
    run.start += at;
    run.readsLate = at > 0;
    _begin = at;
    _end = std::max(_end, at + delay + run.seconds * float(run.repeat));
    _parts.push_back(tween);
    return *this;
}

bool Sequence::IsRunning() const { return std::ranges::any_of(_parts, &Tween::IsRunning); }

void Sequence::Stop()
{
    for (const Tween& part : _parts) part.Stop();
    _parts.clear();
}
}
