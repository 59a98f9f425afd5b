/*
 * Owns the mixer between Open() and Close(), while a worker makes the sounds that have no score.
 * Once a frame it drops the placed sources that have ended and tells the mixer how loud the others
 * are now.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/time/Task.h"

namespace Engine
{
Audio::Audio() = default;
Audio::~Audio() { Close(); }

Mixer& Audio::Open()
{
    SoundLibrary& sounds = SoundLibrary::Game();
    _mixer = std::make_unique<Mixer>(sounds);
    _isOpen = std::make_shared<std::atomic<bool>>(true);
    Workers::Run([isOpen = _isOpen, &sounds] {
        for (const auto& [name, sound] : sounds.All())
        {
            // Close() clears this flag, so the worker stops before its next sound; one being made
            // is finished.
            if (!*isOpen) return;
            if (!sound.score) sounds.Find(name)->Make();
        } });
    return *_mixer;
}

void Audio::Close()
{
    if (_isOpen) *_isOpen = false;
    _mixer.reset();
}

void Audio::SetPaused(bool paused)
{
    if (_mixer) _mixer->SetPaused(paused);
}

void Audio::Frame()
{
    std::erase_if(_placed, [](const Ref<AudioSource>& source) { return !source || !source->IsPlaying(); });
    if (_mixer) for (const Ref<AudioSource>& source : _placed) _mixer->SetHeard(source->_voice, source->Heard());
}
}
