// Starts the game as a player does and says where the time goes until its first picture, and how evenly the splash moves after it.
#include "backend/Memory.h"
#include "backend/Painter.h"
#include "backend/Window.h"
#include "backend/audio/SoundDevice.h"
#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/storage/Storage.h"
#include "engine/visual/Screen.h"
#include "game/scene/GameScene.h"
#include <algorithm>
#include <cstdio>
#include <ctime>
#include <epoxy/gl.h>

namespace
{
/// Processor time in milliseconds, because others may use the machine.
double Now()
{
    timespec time;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    // 2 s and 500,000,000 ns give 2500 ms.
    return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1e6;
}

void Step(const char* what)
{
    // Starts at zero like the clock of the process itself, so the first step also holds what ran
    // before main, such as the loading of libraries.
    static double last = 0;
    const double now = Now();
    std::printf("%-12s %6.1f ms\n", what, now - last);
    last = now;
}
}

int main()
{
    Backend::SetUpMemory();
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Step("libraries");
    Engine::Storage::Open(Engine::Storage::UserFolder());
    Step("storage");
    Engine::Application app;
    Backend::Window window({1280, 720});
    Engine::Screen::SetSize(window.Pixels());
    Step("window");
    Backend::Painter painter;
    Step("shaders");
    Backend::SoundDevice sound;
    Step("sound");
    Engine::World::Current().LoadScene(Marrowby::BuildGameScene);
    Step("scene");
    const auto draw = [&] {
        app.Frame(1 / 60.0);
        painter.Draw(window.Pixels());
        // Waits until OpenGL has completed the commands so far, so that a picture's drawing isn't
        // left over for the next measurement.
        glFinish();
        window.Show(); };
    draw();
    Step("picture");
    // Counted from the start of the process, not from the last step, so this is the sum of what
    // the steps above report, and a little for printing.
    std::printf("the first picture took %.0f ms (wanted: at most 700)\n", Now());

    double longest = 0, all = 0;
    constexpr int kFrames = 300;
    for (int i = 0; i < kFrames; ++i)
    {
        const double before = Now();
        // The first picture above was drawn without this call; from here on its time counts as
        // part of each frame.
        painter.GetReady(window.Pixels());
        draw();
        longest = std::max(longest, Now() - before);
        all += Now() - before;
    }
    std::printf("a frame of the splash takes %.1f ms, the longest %.0f ms\n", all / kFrames, longest);
}
