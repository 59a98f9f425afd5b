#pragma once
#include "engine/audio/Recipe.h"
#include <cstdint>

namespace Engine
{
/// Makes the samples of a sound, as loud as any other sound. The same seed gives the same samples.
std::vector<float> MakeSamples(const SoundRecipe& recipe, int semitones, uint32_t seed);

/// How long it sounds; of a loop, until it begins again.
float SecondsOf(const SoundRecipe& recipe);

/// How loud the loudest eighth of a second is to the ear: 1 for a full square wave of 1 kHz.
float LoudnessOf(const std::vector<float>& samples);
}
