/*
 * Shows the game in a window while it plays and measures what each frame costs. BeginFrame takes
 * the starting values, and EndFrame splits the time since then into game, picture and other
 * threads, then posts the next BeginFrame. The frames pile up until PrintLongest sums them up at
 * the end.
 */
#include "bench/shopkeeper/Spectator.h"
#include "engine/time/Task.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include <fmt/format.h>
#include <thread>

namespace Marrowby
{
namespace
{
constexpr size_t kTold = 25;
constexpr double kLongestWanted = 33; // milliseconds
}

Spectator::Spectator()
{
    _window.SetTurnsPerFrame(0);
    Engine::Screen::SetSize(_window.Pixels());
    BeginFrame();
}

void Spectator::BeginFrame()
{
    // The lap itself is dropped: it only starts the measuring anew.
    _watch.Lap();
    _processTime = ProcessTime();
    _texts = Engine::Interface::Current().Texts().ShapedCount();
}

void Spectator::EndFrame(std::string_view doing)
{
    const double played = _watch.Lap();
    if (_painter.Draw(_window.Pixels())) _window.Show();
    _painter.GetReady(_window.Pixels());
    const double drawn = _watch.Lap();
    // Comes after both laps, so this sleep counts for neither the game nor the picture.
    if (Engine::Interface::Current().HidesStore()) std::this_thread::sleep_for(std::chrono::milliseconds(12)); // as long as the game's is
    // The other threads get what is left of the process time: 30 ms, less 12 for the game and 8
    // for the picture, leaves 10.
    _frames.push_back({.game = played,
                       .picture = drawn,
                       .others = ProcessTime() - _processTime - played - drawn,
                       .at = TimeOn(CLOCK_MONOTONIC) / 1000,
                       .texts = Engine::Interface::Current().Texts().ShapedCount() - _texts,
                       .doing = std::string(doing)});
    Engine::MainThread::Post([this] { BeginFrame(); }); // so that his thinking between two frames doesn't count
}

void Spectator::PrintLongest() const
{
    fmt::print("{:.0f} MB in memory\n", MegabytesResident()); // before those frames are there twice
    std::vector<Frame> frames = _frames;
    std::ranges::sort(frames, std::greater(), &Frame::All);
    // The middle of the sorted frames, so at least one must have ended. The game's share printed
    // below is that of this same frame, not a median of its own.
    const double median = frames[frames.size() / 2].All();
    fmt::print("{} frames of {:.1f} ms, {:.1f} of them without the picture; {} took more than {:.0f} ms\n", frames.size(), median,
               frames[frames.size() / 2].game,
               std::ranges::count_if(frames, [](const Frame& f) { return f.All() > kLongestWanted; }), kLongestWanted);
    frames.resize(std::min(frames.size(), kTold));
    for (const Frame& f : frames)
        fmt::print("{:7.1f} ms, {:4.1f} times that: the game {:.1f}, the picture {:.1f}, other threads {:.1f}; {} new texts; {} (until {:.3f})\n",
                   f.All(), f.All() / median, f.game, f.picture, f.others, f.texts, f.doing, f.at);
}
}
