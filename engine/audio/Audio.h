#pragma once
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/Single.h"
#include <atomic>
#include <glm/glm.hpp>
#include <memory>
#include <vector>

namespace Engine
{
class AudioSource;
class Mixer;
class Sound;

/// What the player hears and feels. Without a sound device everything goes on as with one, but no sound is made.
class Audio : public Single<Audio>
{
public:
    Audio();
    ~Audio();

    Event<const Sound&, float> onPlayed; ///< each time a sound begins, with its volume
    Event<int64_t> onVibrated;           ///< milliseconds; the device listens

    /// A short buzz. It doesn't cut off one that is still running.
    void Vibrate(int64_t milliseconds) { onVibrated.Raise(milliseconds); }
    bool canVibrate = false; ///< the device has a motor for it

    /// For the sound device, whose thread takes all sound from this mixer until Close(). Starts making the sounds.
    Mixer& Open();
    void Close();

    // Called by the application
    void SetPaused(bool paused);
    void Frame();

private:
    friend class AudioSource;

    std::unique_ptr<Mixer> _mixer;                 // none without a device
    std::shared_ptr<std::atomic<bool>> _isOpen;    // outlives this in the worker
    std::vector<Ref<AudioSource>> _placed;         // playing ones with a range
    uint32_t _lastVoice = 0;
};
}
