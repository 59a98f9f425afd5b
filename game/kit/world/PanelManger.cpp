/*
 * Pops elements up in turn and shrinks them away from last to first, by giving each one's pair of
 * scale tweens a longer delay than the one before. Open and Close schedule everything at once, and
 * the end of the last second tween counts as the end of the whole movement.
 */
#include "game/kit/world/PanelManger.h"
#include "engine/objects/Object.h"
#include "engine/tween/Sequence.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
constexpr float kShort = 0.2f, kLong = 0.8f; // parts of an element's time: around its largest scale, and between that and nothing

/// Scales twice in a row; returns the second tween.
Tween ScaleTwice(Engine::Object* element, float delay, float first, float firstSeconds, float second, float secondSeconds)
{
    // Comes before the new tweens are made, so that it ends only what an earlier Open or Close
    // left running.
    Tween::StopAll(element);
    const Tween end = Tween::Scale(element, second, secondSeconds, {.realTime = true});
    Engine::Sequence(element).Then(Tween::Scale(element, first, firstSeconds, {.delay = delay, .realTime = true})).Then(end);
    return end;
}
}

void PanelManger::ResetAll()
{
    for (const auto& element : _elements) element->SetLocalScale(0);
}

void PanelManger::Open(std::function<void()> onComplete, bool isParent)
{
    if (_elements.empty()) return;
    if (isParent) Whole()->SetActive(true);
    const float seconds = _openDurationPerElement;
    float delay = _startDelay;
    Tween last;
    for (const auto& element : _elements)
    {
        element->SetActive(true);
        // The delay grows before it is used: by default the first element starts at 0.2 s, reaches
        // 1.15 at 0.36 s and settles at 1 at 0.4 s, when the second starts.
        last = ScaleTwice(element.Get(), delay += seconds, _openScaleEffect, kLong * seconds, 1, kShort * seconds);
    }
    if (onComplete) last.Then(std::move(onComplete));
}

void PanelManger::Close(std::function<void()> onComplete, bool isParent)
{
    if (_elements.empty()) return;
    const float seconds = _closeDurationPerElement;
    float delay = _startDelay;
    Tween last;
    for (size_t i = _elements.size(); i-- > 0;)
    {
        last = ScaleTwice(_elements[i].Get(), delay += seconds, _closeScaleEffect, kShort * seconds, 0, kLong * seconds);
        last.Then([element = _elements[i]] { element->SetActive(false); });
    }
    // The callback runs while the whole screen is still active.
    last.Then([this, onComplete = std::move(onComplete), isParent] {
        if (onComplete) onComplete();
        if (isParent) Whole()->SetActive(false); });
}
}
