#pragma once
#include "game/foundation/AbstractSingleton.h"
#include <map>
#include <string>

namespace Marrowby
{
/// Runs routines by key: at most one per key, and a new one replaces the old one.
class RoutinesManager : public AbstractSingleton<RoutinesManager>
{
public:
    void StartManagedRoutine(const std::string& key, Engine::Routine routine);
    void StopManagedRoutine(const std::string& key);
    void StopAllManagedRoutines();

protected:
    void OnAwake() override {}

private:
    std::map<std::string, Engine::RoutineHandle> _runningRoutines; // including some that have ended
};
}
