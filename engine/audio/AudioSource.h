#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>

namespace Engine
{
class Sound;

/// Where a sound comes from. It plays one sound at a time, and none while it is off.
///
///     AudioSource* motor = courier->Add<AudioSource>("Bike");
///     motor->SetRange(6);
///     motor->Play();
class AudioSource : public Component
{
public:
    AudioSource() = default;
    explicit AudioSource(std::string_view sound) { SetSound(sound); }

    /// An unknown name is logged once, and the source stays silent.
    void SetSound(std::string_view name);
    void SetSound(Sound* sound) { _sound = sound; }

    void SetVolume(float volume); ///< multiplied by the sound's own
    void SetPitch(float pitch) { _pitch = pitch; } ///< from the next Play() on; 2 is an octave up and twice as fast
    /// The distance in metres from which nothing is heard any more; 0: it sounds the same everywhere.
    void SetRange(float range) { _range = range; }
    void SetCalm(bool calm); ///< a score plays its quiet version from the next bar on

    void Play(); ///< from the beginning
    void Stop();
    bool IsPlaying() const;

protected:
    void OnDisable() override { Stop(); }

private:
    friend class Audio;
    glm::vec2 Heard() const; // on the left and on the right

    Sound* _sound = nullptr;
    float _volume = 1, _pitch = 1, _range = 0;
    bool _calm = false;
    uint32_t _voice = 0; // the mixer's number of what plays; 0: nothing
    double _end = 0;
};
}
