#pragma once
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/guide/DailyTasksManager.h"
#include "game/guide/KeyTasksManager.h"
#include "tests/world/OwnTables.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
inline KeyTasksManager& Goals() { return KeyTasksManager::Get(); }
inline DailyTasksManager& Daily() { return DailyTasksManager::Get(); }

/// A row for a test's own table of goals; see OwnTables.
inline Engine::Json Goal(const char* type, const char* id, int level, int target = 1, int energy = 5)
{
    return {{"taskID", id}, {"taskType", type}, {"unlockCondition", level}, {"taskTarget", target}, {"energyRewards", energy},
            {"taskState", "ACTIVE"}};
}

/// Without the level's panel. Afterwards the tasks have noticed it.
inline void ReachLevel(TestWorld& world, int level)
{
    Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseXp(level).min);
    Prefs::SetUserLevel(level);
    world.Advance(4);
}

/// A line for each card: "LitterEngagement 3/10", "Checkout done", "Earn taken".
inline std::vector<std::string> CardsOf(const ITaskPanel& tab)
{
    std::vector<std::string> lines;
    for (const TaskView& task : tab.ShownTasks())
        lines.push_back(task.name.substr(task.name.find('_') + 1) + " " +
                        (task.state == TaskState::InProgress ? fmt::format("{}/{}", task.progress, task.progressMaxValue)
                         : task.state == TaskState::Completed ? "done"
                                                              : "taken"));
    return lines;
}

/// The ItemType or RackType that today's task is about; none without such a task.
template <class Subject> std::optional<Subject> SubjectOf(DailyTaskId id)
{
    const DailyTask* task = Daily().GetTask(id);
    return task ? std::optional(Subject(task->subject)) : std::nullopt;
}

/// Including what a claim completes in turn.
inline void ClaimAll(ITaskPanel& tab)
{
    for (bool isClaimed = true; std::exchange(isClaimed, false);)
        for (const TaskView& task : tab.ShownTasks()) isClaimed |= tab.ClaimTask(task.number);
}

inline void CompleteDailyTasks()
{
    for (const DailyTaskId id : Engine::ValuesOf<DailyTaskId>()) Daily().UpdateTaskProgress(id, 1e6f);
}

inline void OpenTasks(TestWorld& world, const char* tab = nullptr)
{
    world.Strike(Engine::Key::L);
    world.Advance(0.4);
    if (tab) Engine::Tap(tab);
    world.Advance(0.1);
}
}
