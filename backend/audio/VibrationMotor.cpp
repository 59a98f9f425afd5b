/*
 * Opens the first haptic device and, if it can rumble, announces this to the game and plays each
 * vibration it asks for.
 */
#include "backend/audio/VibrationMotor.h"
#include "engine/audio/Audio.h"
#include <SDL2/SDL.h>

namespace Backend
{
VibrationMotor::VibrationMotor()
{
    if (SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0 || SDL_NumHaptics() == 0) return;
    _motor = SDL_HapticOpen(0);
    // A device that opens but can't rumble stays silent, and is closed by the destructor.
    if (!_motor || SDL_HapticRumbleInit(_motor) != 0) return;
    Engine::Audio::Current().canVibrate = true;
    constexpr float kStrength = 0.6f;
    _asked = Engine::Audio::Current().onVibrated.Add([this](int64_t milliseconds) {
        SDL_HapticRumblePlay(_motor, kStrength, uint32_t(milliseconds)); });
}

VibrationMotor::~VibrationMotor()
{
    if (_motor) SDL_HapticClose(_motor);
    SDL_QuitSubSystem(SDL_INIT_HAPTIC);
}
}
