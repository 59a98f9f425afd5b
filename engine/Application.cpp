#include "engine/Application.h"
#include "engine/camera/CameraBrain.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/storage/Storage.h"
#include "engine/time/Time.h"

namespace Engine
{
Application::Application() : _physics(std::make_unique<PhysicsWorld>()) { Time::Reset(); }

Application::~Application()
{
    // The owners of files go with the scene. If one of them holds its file back, the last whole moment is the better one to keep.
    if (!Storage::CollectFiles()) Storage::StopSaving();
}

Application::LastCommit::~LastCommit() { Storage::CommitAndTidy(); }

void Application::Frame(double realSeconds)
{
    _inFrame = true;
    const bool wasPaused = IsPaused();
    Time::Advance(realSeconds, IsPaused());
    _input.BeginFrame();
    _routines.BeginFrame();
    if (!IsPaused()) _tasks.Frame(); // first, because whoever begins to wait now waits at least for the next frame
    MainThread::Run();
    _interface.Frame(float(realSeconds), IsPaused());
    if (!IsPaused()) GameFrame();
    if (IsPaused()) Storage::Flush(); // the program may be ended any time now
    if (IsPaused() && !wasPaused) Storage::CommitAndTidy();
    else Storage::EndFrame();
    _inFrame = false;
}

void Application::GameFrame()
{
    _world.RunStarts();
    for (_fixedTime += Time::Delta(); _fixedTime >= Time::kFixedDelta; _fixedTime -= Time::kFixedDelta)
    {
        _world.RunFixedUpdates();
        _physics->Step();
    }
    _physics->ShowPoses(float(_fixedTime / Time::kFixedDelta));
    _world.RunUpdates();
    _world.delayed.Frame();
    _routines.Frame();
    _tweens.Frame();
    _world.RunLateUpdates();
    if (CameraBrain* brain = CameraBrain::Current()) brain->Follow();
    _audio.Frame();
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
    if (paused && !before) _interface.LetGo();
    _pauseReasons = uint8_t(paused ? _pauseReasons | reason : _pauseReasons & ~reason);
    if (IsPaused() == before) return;
    _world.Pause(IsPaused());
    _audio.SetPaused(IsPaused());
    // Within a frame, its end saves: the changes of a frame belong together.
    if (IsPaused() && !_inFrame) Storage::CommitAndTidy();
}

void Application::Quit() { SetPaused(kQuitting, true); }
}
