#pragma once
#include <cstdint>

namespace Engine
{
/// Plays on the machine's loudspeakers what the game sounds like, as long as this lives. Without any, one line says so and the game
/// goes on in silence.
class SoundDevice
{
public:
    SoundDevice();
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;

private:
    uint32_t _device = 0;
};
}
