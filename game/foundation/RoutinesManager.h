#pragma once
#include "game/foundation/AbstractSingleton.h"
#include <map>
#include <string>

namespace Marrowby
{
/// Runs routines under keys: at most one a key, a new one replaces it.
class RoutinesManager : public AbstractSingleton<RoutinesManager>
{
public:
    void StartManagedRoutine(const std::string& key, Engine::Routine routine);
    void StopManagedRoutine(const std::string& key);
    void StopAllManagedRoutines();

protected:
    void OnAwake() override {}

private:
    std::map<std::string, Engine::RoutineHandle> _runningRoutines; // also some that have ended
};
}
