/*
 * Drives the game: each frame takes in the events, passes a changed full-screen wish to the
 * window, advances the application by the time that has passed, lets the painter draw and then
 * waits for the next turn. Window events don't act on the game directly but change Engine::Screen,
 * Application and the device's services, which the rest of the frame follows. Phone events take a
 * second way, a watch that SDL calls as soon as they are raised. The application has to exist
 * before Run starts.
 */
#include "backend/GameLoop.h"
#include "backend/ui/InputEvents.h"
#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/services/Services.h"
#include "engine/time/Time.h"
#include "engine/visual/Screen.h"
#include <SDL2/SDL.h>
#include <chrono>

namespace Backend
{
using Engine::Application;

namespace
{
// Seconds from an arbitrary start, so only differences mean anything. This clock never jumps when
// somebody sets the time.
double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

/// A phone may end the program right after these events, without waiting for the next frame.
int HearPhone(void*, SDL_Event* event)
{
    Application& app = Application::Current();
    if (event->type == SDL_APP_WILLENTERBACKGROUND) app.SetPaused(Application::kHidden, true);
    if (event->type == SDL_APP_DIDENTERFOREGROUND) app.SetPaused(Application::kHidden, false);
    if (event->type == SDL_APP_TERMINATING) app.Quit();
    // SDL may call a watch from another thread, so the listeners are left to the main thread.
    if (event->type == SDL_APP_LOWMEMORY) Engine::MainThread::Post([] { Engine::Services::ThisDevice().onLowMemory.Raise(); });
    // SDL ignores what a watch returns.
    return 1;
}
}

GameLoop::GameLoop(Settings settings) : _settings(std::move(settings)), _window(_settings.size)
{
    Engine::Screen::SetSize(_window.Pixels());
    ReportKeyCaps();
    SDL_AddEventWatch(HearPhone, nullptr);
}

bool GameLoop::Run()
{
    Application& app = Application::Current();
    const double began = Now();
    double last = began;
    long frames = 0, drawn = 0;
    while (!app.HasQuit())
    {
        const double now = Now();
        HearEvents();
        if (app.HasQuit()) break;
        FollowInputWishes();
        // F11, the game and the desktop all change the same wish in Engine::Screen; the window
        // hears of it only when it differs from what it was last told.
        if (const bool isFull = Engine::Screen::IsFullScreen(); std::exchange(_isFullScreen, isFull) != isFull) _window.SetFullScreen(isFull);
        // The clock runs on while the machine sleeps, and somebody may set it.
        const std::chrono::nanoseconds sinceLast(int64_t((now - last) * 1e9));
        // Gives the moment at which the last frame began, because Frame is handed the seconds
        // since then.
        Engine::Time::SetUtc(std::chrono::system_clock::now() - sinceLast);
        app.Frame(now - last);
        last = now;
        const bool isLast = _settings.seconds > 0 && now - began >= _settings.seconds;
        const bool isHidden = SDL_GetWindowFlags(SDL_GL_GetCurrentWindow()) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
        // Without this, Draw might find nothing new and leave no fresh picture for SavePicture to
        // read.
        if (isLast) _painter.DrawAll();
        const bool isNew = (!isHidden || isLast) && _painter.Draw(_window.Pixels());
        ++frames;
        drawn += isNew;
        if (isLast)
        {
            // Has to come before any Show: once the buffers are swapped, the contents of the back
            // buffer are undefined.
            const bool isWritten = _settings.picture.empty() || _window.SavePicture(_settings.picture);
            Engine::Log::Info("{} frames, {:.1f} ms each; {} were drawn", frames, (Now() - began) * 1000 / double(frames), drawn);
            if (!isWritten) Engine::Log::Error("{} can't be written", _settings.picture);
            app.Quit();
            return isWritten;
        }
        if (isNew) _window.Show();
        // Comes after Show, so that this work ahead doesn't hold up the finished picture.
        _painter.GetReady(_window.Pixels());
        WaitForNextFrame(now);
    }
    return true;
}

void GameLoop::HearEvents()
{
    SDL_Event event;
    while (SDL_PollEvent(&event))
    {
        // SDL also turns a termination signal into this: the game saves before anything is torn down.
        if (event.type == SDL_QUIT) Application::Current().Quit();
        else if (event.type == SDL_WINDOWEVENT) HearWindow(event.window.event);
        else if (event.type == SDL_KEYDOWN && event.key.keysym.scancode == SDL_SCANCODE_F11)
        {
            // A key that is held down repeats, and would switch back and forth.
            if (!event.key.repeat) Engine::Screen::SetFullScreen(!Engine::Screen::IsFullScreen());
        }
        else ReportInput(event);
    }
}

void GameLoop::HearWindow(int event)
{
    _painter.DrawAll(); // whatever happened, the window may have lost its picture
    switch (event)
    {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        Engine::Screen::SetSize(_window.Pixels());
        if (_isFullScreen && !_window.CoversDisplay()) Engine::Screen::SetFullScreen(false); // the desktop has ended it
        break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN: Application::Current().SetPaused(Application::kHidden, true); break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN: Application::Current().SetPaused(Application::kHidden, false); break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        // The release of a held key goes to whichever window has the focus by then, so the key
        // would stay pressed here.
        Engine::Input::Current().ReleaseAll();
        Engine::Services::ThisDevice().onFocusChanged.Raise(false);
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: Engine::Services::ThisDevice().onFocusChanged.Raise(true); break;
    default: break; // SDL's list is long
    }
}

/// Each frame stays for a whole number of screen refreshes, so that motion is even: 60 frames a second become 72 on a 144 Hz screen.
void GameLoop::WaitForNextFrame(double frameBegan)
{
    constexpr int kUsualRate = 60, kHiddenRate = 10;
    SDL_DisplayMode mode{};
    const int display = SDL_GetWindowDisplayIndex(SDL_GL_GetCurrentWindow());
    // SDL answers -1 for an unknown display, which becomes the first one, and a refresh rate of 0
    // when it can't tell; then 60 is assumed.
    const bool known = SDL_GetCurrentDisplayMode(std::max(display, 0), &mode) == 0 && mode.refresh_rate > 0;
    const double turnsPerSecond = known ? mode.refresh_rate : kUsualRate;
    const int wanted = Engine::Screen::FrameRate();
    // At 144 Hz with 60 wanted, 2.4 rounds to 2 refreshes. With 144 wanted on a 60 Hz screen, 0.42
    // rounds to 0 and is raised to 1. The interval multiplies that: 2 refreshes with an interval
    // of 2 make 4.
    const int turns = (wanted > 0 ? std::max(1, int(std::lround(turnsPerSecond / wanted))) : 1) * Engine::Screen::RenderFrameInterval();
    if (std::exchange(_turnsPerFrame, turns) != turns) _window.SetTurnsPerFrame(turns);

    // Where the screen doesn't set the pace, the clock does.
    const bool isHidden = Application::Current().IsPaused() && SDL_GetWindowFlags(SDL_GL_GetCurrentWindow()) & SDL_WINDOW_MINIMIZED;
    // At 60 Hz and one turn a frame may last 16.7 ms: after 5 ms of work 11.7 are left, and the
    // delay is cut to 11. If Show has already waited for the screen, hardly anything is left. A
    // minimized, paused game gets 100 ms.
    const double left = frameBegan + (isHidden ? 1.0 / kHiddenRate : turns / turnsPerSecond) - Now();
    if (left > 0.001) SDL_Delay(uint32_t(left * 1000));
}
}
