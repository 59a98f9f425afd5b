#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Tasks that are new every day.
class DailyTasksManager : public AbstractSingleton<DailyTasksManager>
{
public:
    void LoadDailyTasksData(const std::string& json) { NOT_BUILT("restoring the daily tasks"); }

protected:
    void OnAwake() override {}
};
}
