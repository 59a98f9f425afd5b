/*
 * Keeps a sound's rendered variants by semitones, scaled to 16 bits by their own peak, behind a
 * lock so that one thread can make them while another looks them up.
 */
#include "engine/audio/Sound.h"
#include "engine/audio/Synth.h"
#include <algorithm>
#include <cmath>

namespace Engine
{
Sound::Samples::Samples(const std::vector<float>& exact) : _steps(exact.size())
{
    constexpr float kSteps = 32767, kSilence = 1e-6f;
    // The floor keeps silent samples from being divided by 0.
    float loudest = kSilence;
    for (const float sample : exact) loudest = std::max(loudest, std::abs(sample));
    _step = loudest / kSteps;
    std::ranges::transform(exact, _steps.begin(), [this](float sample) { return int16_t(std::lround(sample / _step)); });
}

float Sound::Seconds() const { return SecondsOf(recipe); }

void Sound::Make(int semitones)
{
    if (Made(0, semitones)) return;
    std::vector<Samples> variants;
    for (int v = 0; v < recipe.variants; ++v) variants.emplace_back(MakeSamples(recipe, semitones, uint32_t(v)));
    const std::scoped_lock lock(_lock); // not held while making them: the sound device's thread looks here
    // Two threads may make the same pitch at once. The first result stays, so pointers that Made
    // gave out remain valid.
    _variants.try_emplace(semitones, std::move(variants));
    _isMade = true;
}

const Sound::Samples* Sound::Made(int turn, int semitones) const
{
    const std::scoped_lock lock(_lock);
    const auto found = _variants.find(semitones);
    return found == _variants.end() ? nullptr : &found->second[size_t(turn) % found->second.size()];
}
}
