/*
 * Plays a list of mixed UI changes as tweens that start together and report back once.
 * PlayAnimations drops the entries without a target, stops what still runs on the others, and then
 * sends each through ApplyTween. The overloads of SetStart and Begin hold what differs between the
 * kinds, so a new kind in AnimationData needs one of each.
 */
#include "game/kit/AnimationService.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
namespace
{
using Engine::Tween;

// For each kind: how to jump to its start value, and how to start its tween.
void SetStart(const CanvasGroupFadeAnimation& a) { a.target->SetAlpha(a.startAlpha); }
void SetStart(const ImageFadeAnimation& a) { a.target->SetColour(a.target->Colour().WithAlpha(a.startAlpha)); }
void SetStart(const MoveAnimation& a) { a.target->SetOffset(a.startPos); }
void SetStart(const RotateAnimation& a) { a.target->SetEuler(a.startRotation); }
void SetStart(const ScaleAnimation& a) { a.target->SetLocalScale(a.startScale); }

using Settings = Engine::TweenSettings;
Tween Begin(const CanvasGroupFadeAnimation& a, float seconds, const Settings& s)
{
    return Tween::Alpha(a.target.Get(), a.endAlpha, seconds, s);
}
Tween Begin(const ImageFadeAnimation& a, float seconds, const Settings& s)
{
    // Only the alpha differs from the image's present colour, which is read here, after SetStart
    // has had its turn.
    return Tween::Tint(a.target.Get(), a.target->Colour().WithAlpha(a.endAlpha), seconds, s);
}
Tween Begin(const MoveAnimation& a, float seconds, const Settings& s) { return Tween::Offset(a.target.Get(), a.endPos, seconds, s); }
Tween Begin(const RotateAnimation& a, float seconds, const Settings& s)
{
    return Tween::Rotation(a.target.Get(), a.endRotation, seconds, s);
}
Tween Begin(const ScaleAnimation& a, float seconds, const Settings& s) { return Tween::Scale(a.target.Get(), a.endScale, seconds, s); }

// The start value is set before the target is switched on, so it doesn't appear in its old state.
// A skipped change leaves it out and runs for 0 seconds: with a delay of 0.2 the target stays as
// it is for 0.2 seconds and then jumps to its end value.
template <class Kind> Tween ApplyTween(const Kind& a, bool skip)
{
    const AnimationTiming& timing = a.timing;
    if (timing.useStartValue && !skip) SetStart(a);
    a.target->SetActive(true);
    return Begin(a, skip ? 0 : timing.duration, {.delay = timing.startDelay, .ease = timing.ease, .realTime = timing.useUnscaledTime});
}
}

void AnimationService::PlayAnimations(const AnimationList& animations, std::function<void()> onAllComplete, bool skipAnimations)
{
    // A copy, since entries without a target are removed and the caller keeps its list for the
    // next time. The count below is taken after that, so a missing target can't hold up the
    // callback.
    AnimationList playing = animations;
    std::erase_if(playing, [](const AnimationData& animation) { return std::visit([](const auto& a) { return !a.target; }, animation); });
    if (playing.empty())
    {
        if (onAllComplete) onAllComplete();
        return;
    }
    // All are stopped before the first begins, because two changes may share a target. Image fades go on.
    for (const AnimationData& animation : playing)
    {
        if (std::holds_alternative<ImageFadeAnimation>(animation)) continue;
        std::visit([](const auto& a) { Tween::StopAll(a.target.Get()); }, animation);
    }
    // Each tween gets its own copy of this function, so the counter is shared through a pointer.
    // With three animations it goes 3, 2, 1, 0, and the copy that reaches 0 calls back.
    const auto completed = [left = std::make_shared<size_t>(playing.size()), onAllComplete = std::move(onAllComplete)] {
        if (--*left == 0 && onAllComplete) onAllComplete(); };
    for (const AnimationData& animation : playing)
    {
        std::visit([&](const auto& a) { ApplyTween(a, skipAnimations).Then(completed); }, animation);
    }
}
}
