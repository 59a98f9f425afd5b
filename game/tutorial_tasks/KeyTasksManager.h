/*
 * Gives one-time tasks a single access point, where a task is addressed by its id and mostly by
 * its type too. Each operation names its subject to NOT_BUILT; those with a result then return an
 * empty string or false.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/tutorial_tasks/TaskTypes.h"

namespace Marrowby
{
struct KeyTasksAbTest;

/// Tasks that are done once.
class KeyTasksManager : public AbstractSingleton<KeyTasksManager>
{
public:
    void OnABTestFetched(const KeyTasksAbTest& test) { NOT_BUILT("the table of key tasks"); }
    std::string GeKeyTasksData() const { NOT_BUILT("the key tasks for the cloud"); return {}; }
    void LoadKeyTasksData(const std::string& json) { NOT_BUILT("restoring the key tasks"); }
    // The answer is false for every pair of type and id, so callers find no task unlocked.
    bool IsTaskUnlocked(KeyTaskType taskType, KeyTaskId taskId) const { NOT_BUILT("the states of key tasks"); return false; }
    void UnlockMechanicTask(KeyTaskId taskId) { NOT_BUILT("the states of key tasks"); }
    void CompleteTask(KeyTaskType taskType, KeyTaskId taskId) { NOT_BUILT("the progress of key tasks"); }
    void UpdateTaskProgress(KeyTaskType taskType, KeyTaskId taskId, int incValue) { NOT_BUILT("the progress of key tasks"); }

protected:
    void OnAwake() override {}
};
}
