#pragma once
#include "backend/Painter.h"
#include "backend/Window.h"
#include "backend/audio/SoundDevice.h"
#include "bench/Gauges.h"
#include <string>
#include <vector>

namespace Marrowby
{
/// Watches in a window and notes how long each frame takes.
///
/// Times are the main thread's processor time, because others may use the machine. The software renderer fills its pixels in threads of its
/// own, which are counted separately.
class Spectator
{
public:
    Spectator();
    void EndFrame(std::string_view doing); ///< after the game's part of it
    void PrintLongest() const;

private:
    void BeginFrame();

    struct Frame
    {
        double game = 0, picture = 0, others = 0; // milliseconds; the last are those of all other threads
        double at = 0;                            // seconds of the clock that `perf record -k CLOCK_MONOTONIC` notes
        int texts = 0;                            // that were laid out for the first time
        std::string doing;
        double All() const { return game + picture; }
    };

    Backend::Window _window{{1280, 720}};
    Backend::Painter _painter;
    Backend::SoundDevice _sound;
    std::vector<Frame> _frames;
    Stopwatch _watch;
    double _processTime = 0;
    int _texts = 0;
};
}
