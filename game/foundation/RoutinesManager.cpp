#include "game/foundation/RoutinesManager.h"

namespace Marrowby
{
void RoutinesManager::StartManagedRoutine(const std::string& key, Engine::Routine routine)
{
    StopManagedRoutine(key);
    runningRoutines[key] = StartRoutine(std::move(routine));
}

void RoutinesManager::StopManagedRoutine(const std::string& key)
{
    const auto found = runningRoutines.find(key);
    if (found == runningRoutines.end()) return;
    Engine::RoutineHandle run = found->second;
    runningRoutines.erase(found);
    run.Stop();
}

void RoutinesManager::StopAllManagedRoutines()
{
    for (auto& [key, run] : std::exchange(runningRoutines, {})) run.Stop();
}

bool RoutinesManager::IsRunning(const std::string& key) const
{
    const auto found = runningRoutines.find(key);
    return found != runningRoutines.end() && found->second.IsRunning();
}
}
