/*
 * Runs through samples at any speed and adds them to the plain and the room sum of a Blend.
 * Positions between two samples are read from a curve, whole ones at normal speed directly.
 */
#include "engine/audio/Playback.h"

namespace Engine
{
namespace
{
/// A smooth curve through the four nearest samples.
float Between(const Sound::Samples& samples, double at, bool loop)
{
    const auto count = ptrdiff_t(samples.size());
    const auto index = ptrdiff_t(at);
    // A loop wraps round, so its seam is as smooth as the rest: of 100 samples, -1 reads 99 and
    // 101 reads 1.
    const auto sample = [&](ptrdiff_t i) {
        if (i >= 0 && i < count) return samples[size_t(i)];
        return loop ? samples[size_t((i + count) % count)] : 0.0f; };
    const float t = float(at - double(index));
    const float a = sample(index - 1), b = sample(index), c = sample(index + 1), d = sample(index + 2);
    return b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
}
}

bool Playback::AddTo(const Blend& blend, glm::vec2 from, glm::vec2 to, float room)
{
    const size_t frames = blend.Frames();
    const double length = double(samples->size());
    const glm::vec2 change = (to - from) / float(frames);
    for (size_t i = 0; i < frames; ++i, at += step, from += change)
    {
        // Only the position and the volume move on here: from -100 at step 1, it sounds from frame
        // 100 on.
        if (at < 0) continue;
        if (at >= length)
        {
            if (!loop) return false;
            at -= length;
        }
        const float sample = step == 1 && at == std::floor(at) ? (*samples)[size_t(at)] : Between(*samples, at, loop);
        const glm::vec2 both = sample * from;
        blend.plain[2 * i] += both.x;
        blend.plain[2 * i + 1] += both.y;
        blend.room[2 * i] += both.x * room;
        blend.room[2 * i + 1] += both.y * room;
    }
    return true;
}
}
