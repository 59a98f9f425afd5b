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
/// Tells the tasks what the player has done. Report everything where it happens; the tasks decide whether it counts.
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
    static inline Engine::Event<Engine::Object&> onBoxStored; ///< a box of products, on a shelf of the storage room
    static inline Engine::Event<DailyTaskId, float, std::optional<int>> onToday;
};
}
