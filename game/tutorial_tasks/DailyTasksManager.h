#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/economy/ItemType.h"
#include "game/store_world/FixtureTypes.h"
#include "game/tutorial_tasks/TaskTypes.h"
#include <optional>

namespace Marrowby
{
struct DailyTasksAbTest;

/// Tasks that are new every day.
class DailyTasksManager : public AbstractSingleton<DailyTasksManager>
{
public:
    void OnABTestFetched(const DailyTasksAbTest& test) { NOT_BUILT("the table of daily tasks"); }
    std::string GetDailyTasksData() const { NOT_BUILT("the daily tasks for the cloud"); return {}; }
    void LoadDailyTasksData(const std::string& json) { NOT_BUILT("restoring the daily tasks"); }
    /// What today's task of stocking asks for; none without such a task.
    std::optional<RackType> RackTypeToStock() const { NOT_BUILT("the daily task of stocking"); return std::nullopt; }
    /// What today's task of ordering asks for; none without such a task.
    std::optional<ItemType> ProductToOrder() const { NOT_BUILT("the daily task of ordering"); return std::nullopt; }
    void UpdateTaskProgress(DailyTaskId taskId, float incValue) { NOT_BUILT("the progress of daily tasks"); }
    std::optional<ItemType> ProductToUpgrade() const { NOT_BUILT("the daily task of upgrading"); return std::nullopt; }

protected:
    void OnAwake() override {}
};
}
