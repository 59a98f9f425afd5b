#include "engine/Application.h"
#include "engine/time/Time.h"

namespace Engine
{
namespace
{
Application* s_current = nullptr;
}

Application::Application()
{
    s_current = this;
    Time::Reset();
}
Application::~Application() { s_current = nullptr; }
Application& Application::Current() { return *s_current; }

void Application::Frame(double realSeconds)
{
    Time::Advance(realSeconds, IsPaused());
    MainThread::Run();
    if (IsPaused()) return;

    _tasks.Frame(Time::UnscaledNow());
    _world.RunStarts();
    for (_fixedTime += Time::Delta(); _fixedTime >= Time::kFixedDelta; _fixedTime -= Time::kFixedDelta)
    {
        _world.RunFixedUpdates();
    }
    _world.RunUpdates();
    _world.delayed.Frame(Time::Now());
    _routines.Frame(Time::Now(), Time::UnscaledNow());
    _tweens.Frame();
    _world.RunLateUpdates();
    _world.EndFrame();
}

void Application::Advance(double seconds, double frame)
{
    const long frames = std::lround(seconds / frame);
    for (long i = 0; i < frames; ++i) Frame(frame);
}

void Application::SetPaused(PauseReason reason, bool paused)
{
    const bool before = IsPaused();
    _pauseReasons = uint8_t(paused ? _pauseReasons | reason : _pauseReasons & ~reason);
    if (IsPaused() != before) _world.Pause(IsPaused());
}

void Application::Quit() { SetPaused(kQuitting, true); }
}
