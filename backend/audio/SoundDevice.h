#pragma once
#include <cstdint>

namespace Backend
{
/// Plays the game's sound on the machine's speakers for as long as this lives. Without any, one line says so and the game goes on in
/// silence.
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
