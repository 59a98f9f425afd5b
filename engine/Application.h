#pragma once
#include "engine/audio/Audio.h"
#include "engine/core/Single.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/time/Routine.h"
#include "engine/time/Task.h"
#include "engine/tween/TweenRunner.h"
#include "engine/ui/Interface.h"

namespace Engine
{
class PhysicsWorld;

/// Everything that runs while the program does, and the order in which a frame calls it.
class Application : public Single<Application>
{
public:
    Application();
    ~Application();

    /// Runs one frame of that length. While the application is paused, no game frame runs and scaled time stands still.
    void Frame(double realSeconds);
    /// Runs many frames of normal length.
    void Advance(double seconds, double frame = 1 / 60.0);

    /// Why the game stands still; it goes on when no reason is left.
    enum PauseReason : uint8_t { kHidden = 1, kAdvertisement = 2, kQuitting = 4 };
    void SetPaused(PauseReason reason, bool paused);
    bool IsPaused() const { return _pauseReasons != 0; }
    bool IsPausedFor(PauseReason reason) const { return _pauseReasons & reason; }

    /// Asks the game to save and the loop to end.
    void Quit();
    bool HasQuit() const { return _pauseReasons & kQuitting; }

private:
    void GameFrame();

    struct LastCommit { ~LastCommit(); } _lastCommit; // after all others, because objects save when they are destroyed
    Input _input;
    Interface _interface;
    TaskScheduler _tasks;
    TweenRunner _tweens;
    Audio _audio;
    RoutineRunner _routines;
    std::unique_ptr<PhysicsWorld> _physics;
    World _world;
    uint8_t _pauseReasons = 0;
    double _fixedTime = 0; // not yet stepped
    bool _inFrame = false;
};
}
