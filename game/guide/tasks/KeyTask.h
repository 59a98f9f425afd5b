#pragma once
#include "game/foundation/types/TaskTypes.h"
#include "game/guide/tasks/TaskConditions.h"
#include "game/guide/tasks/TaskView.h"
#include <span>

namespace Marrowby
{
struct KeyTaskDataJson;
struct KeyTaskKind;

/// One goal: a row of the remote record and the rules of its kind. Its status and progress are kept in the preferences and nowhere else.
struct KeyTask
{
    const KeyTaskKind* kind;
    KeyTaskId id;
    KeyTaskType type;
    int unlockLvl, target;
    TaskReward reward;
    TaskConditions conditions;

    bool IsOffered() const;       ///< it exists in this player's game
    KeyTaskStatus Status() const; ///< Locked while it isn't offered, otherwise the stored one
    KeyTaskStatus StoredStatus() const;
    void SetStatus(KeyTaskStatus status) const;
    KeyTaskStatus DueStatus() const; ///< by the level and the store as they are now

    int Progress() const;
    void SetProgress(int value) const;
    int ProgressMaxValue() const;

    static bool IsMechanicClaimed(KeyTaskId mechanic);
    bool IsPreviousClaimed() const; ///< the one of the same kind with the previous target
    TaskView View(int number) const;
};

/// The tasks of the active rows: first those about mechanics, last those about growth, otherwise in the order of the rows.
std::vector<KeyTask> KeyTasksOf(std::span<const KeyTaskDataJson> rows);
/// Throws a JsonError at the first word that means nothing. From outside, such rows are left out.
void CheckWords(std::span<const KeyTaskDataJson> rows, std::string_view source);
}
