/*
 * Calls from other threads only queue changes; Mix() runs them first, so the voices are touched by
 * the device's thread alone. It then adds up the voices, lets the room answer what they sent,
 * limits the sum and fades it when a pause begins or ends. A voice is dropped as soon as AddTo()
 * returns false.
 */
#include "engine/audio/Mixer.h"

namespace Engine
{
namespace
{
constexpr float kLoudest = 0.97f;
constexpr float kGain = 2.4f; // about as loud as other programs, at the volumes that players begin with
constexpr float kRelease = 1.0f / (0.25f * Sound::kRate); // the limiter lets the gain rise by 1 in a quarter of a second
}

void Mixer::Tell(std::function<void()> change)
{
    const std::scoped_lock lock(_lock);
    _changes.push_back(std::move(change));
}

Mixer::Voice* Mixer::Find(uint32_t id)
{
    const auto found = std::ranges::find(_voices, id, &Voice::id);
    return found == _voices.end() ? nullptr : &*found;
}

void Mixer::Play(uint32_t voice, const Sound& sound, glm::vec2 heard, float pitch)
{
    const glm::vec2 first = sound.recipe.loop > 0 ? glm::vec2(0) : heard; // a loop begins in the middle of its wave
    // The sound is held by reference, so it must outlive the voice.
    Tell([this, voice, &sound, first, heard, pitch] {
        _voices.push_back({.id = voice, .sound = &sound, .heard = first, .wanted = heard, .pitch = pitch}); });
}

void Mixer::SetHeard(uint32_t voice, glm::vec2 heard)
{
    Tell([this, voice, heard] { if (Voice* v = Find(voice)) v->wanted = heard; });
}

void Mixer::SetCalm(uint32_t voice, bool calm)
{
    Tell([this, voice, calm] {
        Voice* v = Find(voice);
        if (!v) return;
        v->calm = calm;
        if (v->score) v->score->SetCalm(calm); });
}

void Mixer::Stop(uint32_t voice)
{
    Tell([this, voice] { if (Voice* v = Find(voice)) v->ends = true; });
}

void Mixer::Mix(std::span<float> frames)
{
    std::vector<std::function<void()>> changes;
    {
        // The lock covers just this swap, so callers don't wait while the changes run or the sound
        // is mixed.
        const std::scoped_lock lock(_lock);
        changes.swap(_changes);
    }
    for (const auto& change : changes) change();

    std::ranges::fill(frames, 0.0f);
    const float open = _paused ? 0.0f : 1.0f;
    // The block in which a pause begins is still mixed and fades to 0. Later ones return here
    // before any voice moves on, but their changes have been taken.
    if (open == 0 && _open == 0) return;
    _sent.assign(frames.size(), 0);
    std::erase_if(_voices, [&](Voice& v) { return !AddTo({frames, _sent}, v); });
    _room.AddTo(frames, _sent);
    Limit(frames);
    for (size_t i = 0; i < frames.size(); ++i) frames[i] *= std::lerp(_open, open, float(i) / float(frames.size()));
    _open = open;
}

bool Mixer::AddTo(const Blend& blend, Voice& v)
{
    // The volume glides over one block to its new value. A stopped voice glides to 0 and goes
    // after that block, which avoids a click.
    const glm::vec2 from = std::exchange(v.heard, v.ends ? glm::vec2(0) : v.wanted);
    if (v.sound->score)
    {
        if (!v.score)
        {
            if (!v.sound->IsMade()) return !v.ends;
            v.score = std::make_unique<ScorePlayer>(*v.sound->score, _sounds, _turn++, v.pitch);
            v.score->SetCalm(v.calm);
        }
        v.score->AddTo(blend, from, v.heard);
        return !v.ends;
    }
    if (!v.playback.samples)
    {
        const Sound::Samples* samples = v.sound->Made(int(_turn++));
        if (!samples) return !v.ends;
        v.playback = {.samples = samples, .step = v.pitch, .loop = v.sound->recipe.loop > 0};
    }
    return v.playback.AddTo(blend, from, v.heard, v.sound->room) && !v.ends;
}

/// Turns everything down at once when it would be too loud, then slowly up again.
void Mixer::Limit(std::span<float> frames)
{
    for (size_t i = 0; i < frames.size(); i += 2)
    {
        const float peak = std::max(std::abs(frames[i]), std::abs(frames[i + 1]));
        // A peak of 0.2 allows the full gain of 2.4. At 0.5 that would give 1.2, so the gain drops
        // at once to 0.97 / 0.5 = 1.94 and then climbs by at most kRelease a frame. Both sides
        // share it, which keeps their balance.
        _level = std::min(_level + kRelease, peak * kGain > kLoudest ? kLoudest / peak : kGain);
        frames[i] *= _level;
        frames[i + 1] *= _level;
    }
}
}
