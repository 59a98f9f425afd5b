#include "engine/audio/Room.h"
#include <algorithm>
#include <cmath>

namespace Engine
{
namespace
{
constexpr size_t kLengths[] = {1153, 1361, 1657, 1999}; // frames, 24 to 42 ms: without common factors, so that no tone stands out
constexpr float kKept = 0.74f;                          // what is left after each round: gone after half a second
constexpr float kDull = 0.35f;                          // how fast the high tones go
constexpr float kSilence = 1e-5f;
}

Room::Room()
{
    for (size_t i = 0; i < _delays.size(); ++i) _delays[i].line.resize(kLengths[i]);
}

void Room::AddTo(std::span<float> frames, std::span<const float> sent)
{
    if (std::ranges::any_of(sent, [](float s) { return std::abs(s) > kSilence; })) _quiet = 0;
    if (_quiet >= kTail) return;
    _quiet += sent.size() / 2;
    for (size_t i = 0; i < frames.size(); i += 2)
    {
        std::array<float, 4> out;
        for (size_t d = 0; d < 4; ++d)
        {
            Delay& delay = _delays[d];
            delay.dull += (1 - kDull) * (delay.line[delay.at] - delay.dull);
            out[d] = delay.dull;
        }
        const float half = (out[0] + out[1] + out[2] + out[3]) / 2; // mixes all four without gain
        for (size_t d = 0; d < 4; ++d)
        {
            Delay& delay = _delays[d];
            delay.line[delay.at] = sent[i + d % 2] + kKept * (half - out[d]);
            if (++delay.at == delay.line.size()) delay.at = 0;
        }
        frames[i] += (out[0] + out[2]) / 2;
        frames[i + 1] += (out[1] + out[3]) / 2;
    }
}
}
