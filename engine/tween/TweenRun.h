#pragma once
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include <vector>

namespace Engine
{
/// One tween while it runs; used again for others afterwards.
struct TweenRun
{
    double start = 0; // of the first pass, on the tween's clock
    Tracked* target = nullptr;
    uint32_t slot = 0, targetGeneration = 0;
    const Tween::Property* property = nullptr; // none for a plain value
    EaseFunction ease = nullptr;
    float seconds = 0; // of a pass
    int repeat = 1;
    float halfSwings = 0;
    Tween::Course course = Tween::Course::Ease;
    bool realTime = false, backAndForth = false, fallOff = false;
    bool begun = false;
    bool readsLate = false; // a later part of a sequence
    float from[4]{}, to[4]{};

    uint32_t generation = 1;
    size_t place = 0;                             // in the list of all
    TweenRun *before = nullptr, *after = nullptr; // of the same target

    std::function<void(float)> set;
    std::function<void()> then;
    std::vector<std::coroutine_handle<>> tasks; // waiting for the end

    glm::vec3 At(float t) const; ///< how far each axis is
    double Clock() const { return realTime ? Time::UnscaledNow() : Time::Now(); }
    bool IsTargetAlive() const { return Tracked::IsAlive(slot, targetGeneration); }
};
}
