#include "engine/audio/Sound.h"
#include "engine/audio/Synth.h"

namespace Engine
{
float Sound::Seconds() const { return SecondsOf(recipe); }

void Sound::Make(int semitones)
{
    if (Made(0, semitones)) return;
    std::vector<Samples> variants;
    for (int v = 0; v < recipe.variants; ++v) variants.push_back(MakeSamples(recipe, semitones, uint32_t(v)));
    const std::scoped_lock lock(_lock); // not while it is made: the sound device's thread looks here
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
