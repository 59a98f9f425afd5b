/*
 * Keeps one handle per key in a map that starting and stopping both go through.
 */
#include "game/foundation/RoutinesManager.h"

namespace Marrowby
{
void RoutinesManager::StartManagedRoutine(const std::string& key, Engine::Routine routine)
{
    StopManagedRoutine(key);
    _runningRoutines[key] = StartRoutine(std::move(routine));
}

void RoutinesManager::StopManagedRoutine(const std::string& key)
{
    const auto found = _runningRoutines.find(key);
    if (found == _runningRoutines.end()) return;
    Engine::RoutineHandle run = found->second;
    // Erased before Stop, so the map is already up to date if stopping leads back here.
    _runningRoutines.erase(found);
    run.Stop();
}

void RoutinesManager::StopAllManagedRoutines()
{
    // The exchange empties the map first, so the loop walks a detached copy.
    for (auto& [key, run] : std::exchange(_runningRoutines, {})) run.Stop();
}
}
