#pragma once
#include "engine/tween/Tween.h"

namespace Engine
{
/// Tweens that follow each other. Each begins when those before have ended, and reads its start value then. Build it in one go.
///
///     Sequence(this)
///         .Then(Tween::Scale(star, 1.3f, 0.2f))
///         .Then(Tween::Scale(star, 0, 0.4f))
///         .Wait(0.5f).Then([this] { ShowNextStar(); });
///
/// The waits and calls belong to the owner: they end with it, or when its tweens are stopped.
class Sequence
{
public:
    explicit Sequence(Tracked* owner) : _owner(owner) {}

    Sequence& Then(Tween tween);
    Sequence& Then(std::function<void()> call);
    Sequence& Wait(float seconds);

private:
    Ref<Tracked> _owner;
    float _end = 0; // seconds from now
};
}
