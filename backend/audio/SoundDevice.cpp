#include "backend/audio/SoundDevice.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Mixer.h"
#include "engine/core/Log.h"
#include <SDL2/SDL.h>

namespace Backend
{
SoundDevice::SoundDevice()
{
    // Ask first: some drivers print pages when told to open a device that isn't there. Those that can't tell answer -1.
    const bool isThereOne = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0;
    if (isThereOne)
    {
        constexpr int kFrames = 1024; // 21 ms: soon enough for a tap, and long enough for a busy machine
        SDL_AudioSpec wanted{};
        wanted.freq = Engine::Sound::kRate;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = kFrames;
        wanted.userdata = &Engine::Audio::Current().Open();
        wanted.callback = [](void* mixer, uint8_t* bytes, int count) {
            static_cast<Engine::Mixer*>(mixer)->Mix({reinterpret_cast<float*>(bytes), size_t(count) / sizeof(float)}); };
        _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    }
    if (_device == 0)
    {
        Engine::Log::Warning("The game stays silent: {}", isThereOne ? SDL_GetError() : "no sound device was found");
        Engine::Audio::Current().Close();
    }
    else SDL_PauseAudioDevice(_device, 0);
}

SoundDevice::~SoundDevice()
{
    if (_device != 0) SDL_CloseAudioDevice(_device); // waits for its thread
    Engine::Audio::Current().Close();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}
}
