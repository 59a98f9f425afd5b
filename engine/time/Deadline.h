#pragma once
#include <chrono>

namespace Engine
{
/// For long work that is done in parts: runs out in real time, whatever the game's clock does.
class Deadline
{
public:
    Deadline() = default; ///< never
    explicit Deadline(double seconds) : _end(Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds))) {}
    bool IsOver() const { return _end != Clock::time_point::max() && Clock::now() >= _end; }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point _end = Clock::time_point::max();
};
}
