/*
 * Turns a strength into a vibration length and passes it to the device, unless the last buzz was
 * too recent.
 */
#include "game/kit/HapticsManager.h"
#include "engine/audio/Audio.h"
#include "engine/objects/World.h"

namespace Marrowby
{
namespace
{
int64_t MillisecondsOf(hapticForce force)
{
    switch (force)
    {
    case hapticForce::Light: return 30;
    case hapticForce::Medium: return 50;
    case hapticForce::Heavy: return 70;
    }
    return 30;
}
}

void HapticsManager::OnAwake() { Engine::World::Current().KeepAcrossReloads(Owner()); }

void HapticsManager::PlayHaptics(hapticForce force) { PlayHaptics(MillisecondsOf(force)); }

void HapticsManager::PlayHaptics(int64_t milliseconds)
{
    // A dropped request doesn't restart the wait, so a steady stream of them still buzzes once per
    // delay.
    if (!_hapticsDelayed || !isEnabled) return;
    _hapticsDelayed = false;
    Delay("DelayHaptics", continuesHapticsDelay, [this] { _hapticsDelayed = true; });
    Engine::Audio::Current().Vibrate(milliseconds);
}
}
