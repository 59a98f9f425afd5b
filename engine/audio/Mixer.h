#pragma once
#include "engine/audio/Room.h"
#include "engine/audio/ScorePlayer.h"
#include <atomic>
#include <functional>
#include <span>

namespace Engine
{
/// Adds up all that sounds. The thread of the sound device calls Mix(); the rest may be called from any thread and hardly waits.
class Mixer
{
public:
    explicit Mixer(SoundLibrary& sounds) : _sounds(sounds) {}

    /// `heard` is the volume on the left and on the right. A sound that isn't made yet begins as soon as it is.
    void Play(uint32_t voice, const Sound& sound, glm::vec2 heard, float pitch = 1);
    void SetHeard(uint32_t voice, glm::vec2 heard);
    void SetCalm(uint32_t voice, bool calm);
    void Stop(uint32_t voice);
    void SetPaused(bool paused) { _paused = paused; } ///< everything holds, and goes on from there

    /// The next frames: left and right in turn, between -1 and 1.
    void Mix(std::span<float> frames);

private:
    struct Voice
    {
        uint32_t id;
        const Sound* sound;
        glm::vec2 heard, wanted;
        float pitch;
        bool ends = false, calm = false;
        Playback playback;
        std::unique_ptr<ScorePlayer> score;
    };

    void Tell(std::function<void()> change);
    Voice* Find(uint32_t id);
    bool AddTo(const Blend& blend, Voice& voice);
    void Limit(std::span<float> frames);

    SoundLibrary& _sounds;
    std::mutex _lock;
    std::vector<std::function<void()>> _changes; // since the last frames
    std::atomic<bool> _paused = false;

    // Of the device's thread
    std::vector<Voice> _voices;
    std::vector<float> _sent;
    Room _room;
    uint32_t _turn = 0;
    float _level = 1, _open = 1; // of the limiter; 0 while paused
};
}
