#pragma once
#include "engine/audio/Sound.h"
#include <glm/glm.hpp>
#include <span>

namespace Engine
{
/// Where sounds are added up, left and right in turn: once plain, and once for the room to answer.
struct Blend
{
    std::span<float> plain, room;
    size_t Frames() const { return plain.size() / 2; }
};

/// One run through the samples of a sound.
struct Playback
{
    const Sound::Samples* samples = nullptr;
    double at = 0;    // in samples; below 0 it hasn't begun
    double step = 1;  // samples per frame
    bool loop = false;

    /// Adds it, with a volume that glides from one pair to the other. False when it has ended.
    bool AddTo(const Blend& blend, glm::vec2 from, glm::vec2 to, float room);
};
}
