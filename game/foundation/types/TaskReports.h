#pragma once
#include "engine/core/Event.h"
#include "game/foundation/types/TaskTypes.h"
#include <optional>

namespace Engine
{
class Object;
}

namespace Marrowby
{
/// What the player has done, for the tasks that wait for it. Tell it where it happens; whether a task cares is the tasks' affair.
struct TaskReports
{
    static void CompleteTask(KeyTaskType type, KeyTaskId id) { onCompleted.Raise(type, id); }
    static void UpdateTaskProgress(KeyTaskType type, KeyTaskId id, int amount) { onProgress.Raise(type, id, amount); }
    static void UnlockMechanicTask(KeyTaskId id) { onMechanicMet.Raise(id); }
    /// `subject`: the product or kind of rack, where tasks are about a certain one.
    static void UpdateTaskProgress(DailyTaskId id, float amount, std::optional<int> subject = {}) { onToday.Raise(id, amount, subject); }

    static inline Engine::Event<KeyTaskType, KeyTaskId> onCompleted;
    static inline Engine::Event<KeyTaskType, KeyTaskId, int> onProgress;
    static inline Engine::Event<KeyTaskId> onMechanicMet;
    static inline Engine::Event<Engine::Object&> onBoxStored; ///< of products, on a shelf of the storage room
    static inline Engine::Event<DailyTaskId, float, std::optional<int>> onToday;
};
}
