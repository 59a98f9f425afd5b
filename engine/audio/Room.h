#pragma once
#include <array>
#include <span>
#include <vector>

namespace Engine
{
/// The answer of a shop-sized room: echoes that go round in four delays of uneven length, each time a little duller.
class Room
{
public:
    Room();
    /// Adds the answer to `sent`. Both have left and right in turn.
    void AddTo(std::span<float> frames, std::span<const float> sent);

private:
    struct Delay { std::vector<float> line; size_t at = 0; float dull = 0; };
    std::array<Delay, 4> _delays;
    size_t _quiet = kTail;                              // frames since something was sent
    static constexpr size_t kTail = 48'000;
};
}
