#pragma once
#include "engine/core/Event.h"

struct _SDL_Haptic;

namespace Backend
{
/// Lets the device, or the first gamepad, buzz when the game asks for it. Most desktops can't, and nothing happens.
class VibrationMotor
{
public:
    VibrationMotor();
    ~VibrationMotor();
    VibrationMotor(const VibrationMotor&) = delete;

private:
    _SDL_Haptic* _motor = nullptr;
    Engine::Subscription _asked;
};
}
