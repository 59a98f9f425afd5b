#pragma once
#include "game/guide/tasks/BigFlag.h"
#include "game/guide/tasks/SavedTasks.h"
#include "game/guide/tasks/TaskView.h"

namespace Marrowby
{
struct DailyTaskDataJson;
struct DailyTasksAbTest;

/// What must be there for a task to be offered.
ENGINE_ENUM(DailyTaskCheck,
            None, ProductLicense = 1, ProductType = 2, RacksAvailable = 4, SpillsUnlocked = 8, LitterUnlocked = 16, ProductInStock = 32);

/// A row of the remote record; a task of the day is a copy of one, with its subject. Status and progress are kept in the preferences.
///
/// A new kind needs
/// - an id and a category, at the end of DailyTaskId (game/foundation/types/TaskTypes.h) and DailyTaskCategory (SavedTasks.h);
/// - an icon in kDailyKinds (DailyTask.cpp);
/// - its rows in content/json_tests/DailyTasks.json, and texts like DTN_Earn and DTD_Earn in content/texts/tasks.csv;
/// - a report where the player does it: `TaskReports::UpdateTaskProgress(DailyTaskId::DailyEarn, bill)`.
struct DailyTask
{
    DailyTaskId id;
    DailyTaskCategory category;
    int minLevel, maxLevel; ///< of the store
    BigFlag<DailyTaskCheck> check;
    float target;
    TaskReward reward;
    int subject = 0; ///< the ItemType or RackType that it is about

    bool IsLevelInRange() const; ///< the level at which the day's tasks were drawn
    /// A copy with a subject from the store as it is now; none when the store isn't ready for it.
    std::optional<DailyTask> Offer() const;
    bool IsSubjectSound() const;

    DailyTaskStatus Status() const;
    void SetStatus(DailyTaskStatus status) const;
    float Progress() const;
    void SetProgress(float value) const;

    TaskView View(int number) const;
};

/// Of the active rows. Those of one category follow each other as bands of levels.
std::vector<DailyTask> DailyTasksOf(const DailyTasksAbTest& record);
/// Throws a JsonError at the first word that means nothing.
void CheckWords(std::span<const DailyTaskDataJson> rows, std::string_view source);
}
