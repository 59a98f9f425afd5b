#pragma once
#include <algorithm>
#include <chrono>
#include <utility>

namespace Engine
{
/// For long work that is done in parts: runs out in real time, whatever the game's clock does.
class Deadline
{
public:
    Deadline() = default; ///< never
    explicit Deadline(double seconds)
        : _end(Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds))) {}
    bool IsOver() const { return _end != Clock::time_point::max() && Clock::now() >= _end; }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point _end = Clock::time_point::max();
};

/// How long something may take in each frame: a share of the last one, within limits. With a fixed time, a slow machine would need
/// seconds for what another does in a moment.
class FrameShare
{
public:
    FrameShare(double least, double most, double share = 0.3) : _least(least), _most(most), _share(share) {}
    double Next() ///< seconds; once in each frame
    {
        const auto now = std::chrono::steady_clock::now();
        const std::chrono::duration<double> frame = now - std::exchange(_last, now);
        return std::clamp(_share * frame.count(), _least, _most);
    }

private:
    double _least, _most, _share;
    std::chrono::steady_clock::time_point _last = std::chrono::steady_clock::now();
};
}
