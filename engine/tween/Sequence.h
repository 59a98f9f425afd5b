#pragma once
#include "engine/tween/Tween.h"
#include <vector>

namespace Engine
{
/// Tweens that follow each other. Each begins when those before have ended, and reads its start value then. Build it in one go.
///
///     _stars = Sequence(this)
///         .Then(Tween::Scale(star, 1.3f, 0.2f))
///         .Then(Tween::Scale(star, 0, 0.4f)).With(Tween::Turn(star, {0, 0, 360}, 0.4f)) // both at a time
///         .Wait(0.5f).Then([this] { ShowNextStar(); });
///
/// The waits and calls belong to the owner: they end with it, or when its tweens are stopped.
class Sequence
{
public:
    Sequence() = default;
    explicit Sequence(Tracked* owner) : _owner(owner) {}

    Sequence& Then(Tween tween);
    Sequence& Then(std::function<void()> call);
    Sequence& With(Tween tween); ///< together with the last one
    Sequence& Wait(float seconds);

    bool IsRunning() const;
    void Stop();

private:
    Sequence& Place(Tween tween, float at);

    Ref<Tracked> _owner;
    std::vector<Tween> _parts;
    float _begin = 0, _end = 0; // of the last part, of all; seconds from now
};
}
