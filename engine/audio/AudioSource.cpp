/*
 * Turns the settings of a source into changes for the mixer. Play() takes a new voice number from
 * Audio, and later calls reach the voice by it. Whether it still plays is reckoned from unscaled
 * time and the sound's length, so this works without a mixer too. Sources with a range are also
 * listed in Audio, which asks for Heard() in each frame.
 */
#include "engine/audio/AudioSource.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Mixer.h"
#include "engine/core/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Task.h"
#include "engine/time/Time.h"
#include "engine/visual/Camera.h"
#include <set>

namespace Engine
{
void AudioSource::SetSound(std::string_view name)
{
    _sound = SoundLibrary::Game().Find(name);
    static std::set<std::string, std::less<>> missing;
    if (!_sound && missing.emplace(name).second) Log::Error("There is no sound \"{}\"", name);
}

void AudioSource::SetVolume(float volume)
{
    if (_volume == volume) return;
    _volume = volume;
    if (Mixer* mixer = Audio::Current()._mixer.get(); mixer && IsPlaying()) mixer->SetHeard(_voice, Heard());
}

void AudioSource::SetCalm(bool calm)
{
    if (_calm == calm) return;
    _calm = calm;
    if (Mixer* mixer = Audio::Current()._mixer.get(); mixer && IsPlaying()) mixer->SetCalm(_voice, calm);
}

void AudioSource::Play()
{
    Stop();
    if (!_sound || !IsActiveAndEnabled()) return;
    Audio& audio = Audio::Current();
    _voice = ++audio._lastVoice;
    // Pitch shortens the sound: 3 seconds at pitch 2 end after 1.5. An endless one gets an end
    // that is never reached.
    _end = _sound->IsEndless() ? 1e300 : Time::UnscaledNow() + _sound->Seconds() / _pitch;
    if (_range > 0) audio._placed.push_back(this);
    if (Mixer* mixer = audio._mixer.get())
    {
        if (!_sound->IsMade()) Workers::Run([sound = _sound] { SoundLibrary::Game().Make(*sound); });
        mixer->Play(_voice, *_sound, Heard(), _pitch);
        if (_calm) mixer->SetCalm(_voice, true);
    }
    audio.onPlayed.Raise(*_sound, _volume);
}

void AudioSource::Stop()
{
    if (Mixer* mixer = Audio::Current()._mixer.get(); mixer && IsPlaying()) mixer->Stop(_voice);
    _voice = 0;
}

bool AudioSource::IsPlaying() const { return _voice != 0 && Time::UnscaledNow() < _end; }

glm::vec2 AudioSource::Heard() const
{
    const float volume = _volume * _sound->volume;
    const Camera* ear = _range > 0 ? Camera::Live() : nullptr;
    if (!ear) return glm::vec2(_range > 0 ? 0 : volume);
    const glm::vec3 way = ear->Owner()->ToLocal(Owner()->Position());
    const float distance = glm::length(way);
    // At 3 m of a range of 6, near is 0.5 and its square leaves a quarter of the volume. Straight
    // to the right, side is 0.6, so the left ear gets 0.4 of that and the right ear all of it.
    const float near = std::max(0.0f, 1 - distance / _range);
    const float side = distance > 0.1f ? 0.6f * way.x / distance : 0; // each ear also hears the other side
    return volume * near * near * glm::vec2(std::min(1.0f, 1 - side), std::min(1.0f, 1 + side));
}
}
