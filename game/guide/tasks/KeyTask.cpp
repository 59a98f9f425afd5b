/*
 * Turns rows of the remote record into goals, and keeps their status and progress in the player's
 * preferences. KeyTasksOf joins each active row to the rules that KindOfKeyTask finds for its id;
 * the task then asks those rules whether it is offered and what status is due. DueStatus doesn't
 * store the status it works out, so a caller has to pass it to SetStatus. CheckWords reads the
 * same rows strictly: it throws where KeyTasksOf would skip a row or fall back to a default.
 */
#include "game/guide/tasks/KeyTask.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/guide/tasks/KeyTaskKinds.h"

namespace Marrowby
{
namespace
{
/// Numbered tasks share the entry for their progress, but each has its own for its status.
std::string StatusEntryOf(const KeyTask& task, int target)
{
    // The licence task with target 3 has its own entry, the id followed by 3, so claiming it
    // leaves target 4 alone. Other kinds use the bare id whatever their target is.
    return task.kind->target == KeyTaskKind::Target::Numbers ? fmt::format("{}{}", task.id, target) : std::string(Engine::NameOf(task.id));
}

KeyTaskType ParseKeyTaskType(const std::string& text)
{
    const std::optional<KeyTaskType> type = Engine::ParseEnum<KeyTaskType>(text);
    if (!type) Engine::Log::Info("Key task type {} could not be parsed!", text);
    // A row with an unknown type is kept as a mechanic, and so is sorted and stored among those.
    return type.value_or(KeyTaskType::Mechanic);
}

TaskReward RewardOfRow(const KeyTaskDataJson& row)
{
    using enum TaskReward::Currency;
    // Cash wins: a row with 50 cash and 2 energy pays only the cash. Amounts of zero or less count
    // as absent.
    if (row.cashRewards > 0) return {Cash, row.cashRewards};
    return row.energyRewards > 0 ? TaskReward{Energy, row.energyRewards} : TaskReward{};
}
}

bool KeyTask::IsOffered() const { return kind->isOffered(); }
// The stored entry isn't touched while the task isn't offered, so it counts again once the task is
// offered again.
KeyTaskStatus KeyTask::Status() const { return IsOffered() ? StoredStatus() : KeyTaskStatus::Locked; }
KeyTaskStatus KeyTask::StoredStatus() const { return Prefs::GetKeyTaskEnum(type, StatusEntryOf(*this, target)); }

void KeyTask::SetStatus(KeyTaskStatus status) const
{
    Prefs::SetKeyTaskEnum(type, StatusEntryOf(*this, target), status);
    // The steps of a kind share one progress entry, so a step that unlocks would otherwise start
    // with what the last one left.
    if (status == KeyTaskStatus::Unlocked && kind->target == KeyTaskKind::Target::Numbers) SetProgress(0);
}

KeyTaskStatus KeyTask::DueStatus() const
{
    const KeyTaskStatus status = Status();
    // From Completed on, the rule isn't asked any more, so a later change in the store can't take
    // a finished task back. IsOffered is tested as well because Status gives Locked for a task
    // that isn't offered, and Locked alone would go on to the rule.
    if (!IsOffered() || status >= KeyTaskStatus::Completed) return status;
    return Prefs::UserLevel() < unlockLvl ? KeyTaskStatus::Locked : kind->rule(*this);
}

int KeyTask::Progress() const { return Prefs::GetKeyTaskProgressInt(type, Engine::NameOf(id)); }
// A target that names a step isn't an amount: licence 7 is one purchase, so its bar runs to 1.
int KeyTask::ProgressMaxValue() const { return kind->target == KeyTaskKind::Target::Counts ? target : 1; }

void KeyTask::SetProgress(int value) const
{
    // With a target of 5, a value of 8 is stored as 5 and -4 as 0. The upper bound must not be
    // negative, which KeyTasksOf ensures by raising negative targets to 0.
    Prefs::SetKeyTaskProgressInt(type, std::clamp(value, 0, ProgressMaxValue()), Engine::NameOf(id));
}

bool KeyTask::IsMechanicClaimed(KeyTaskId mechanic)
{
    // This looks under the Mechanic type and the bare id, so it suits neither numbered tasks nor
    // rows of another type.
    return Prefs::GetKeyTaskEnum(KeyTaskType::Mechanic, Engine::NameOf(mechanic)) == KeyTaskStatus::Claimed;
}

// Target 3 reads the entry of target 2. This only works for numbered kinds; for others the entry
// ignores the target and the task would read its own status.
bool KeyTask::IsPreviousClaimed() const { return Prefs::GetKeyTaskEnum(type, StatusEntryOf(*this, target - 1)) == KeyTaskStatus::Claimed; }

TaskView KeyTask::View(int number) const
{
    // The first expansion has an id of its own but shares its texts with the later ones.
    const std::string_view words = Engine::NameOf(id == KeyTaskId::PurchaseExpansion1 ? KeyTaskId::PurchaseExpansion : id);
    return {.number = number, .icon = kind->icon, .name = fmt::format("TN_{}", words), .description = fmt::format("TD_{}", words),
            .target = float(target), .progress = float(Progress()), .progressMaxValue = float(ProgressMaxValue()), .reward = reward,
            .state = Status() == KeyTaskStatus::Completed ? TaskState::Completed : TaskState::InProgress,
            .isMechanic = type == KeyTaskType::Mechanic};
}

void CheckWords(std::span<const KeyTaskDataJson> rows, std::string_view source)
{
    for (size_t i = 0; i < rows.size(); ++i)
    {
        const KeyTaskDataJson& row = rows[i];
        const auto check = [&](bool isKnown, std::string_view field, std::string_view text) {
            if (!isKnown) throw Engine::JsonError(fmt::format("{}[{}].{} is \"{}\", not one of the known values", source, i, field, text)); };
        // A misspelt id becomes None, which has no kind, so both fail the same check.
        check(KindOfKeyTask(Engine::ParseEnum<KeyTaskId>(row.taskID).value_or(KeyTaskId::None)), "taskID", row.taskID);
        check(Engine::ParseEnum<KeyTaskType>(row.taskType).has_value(), "taskType", row.taskType);
        check(row.taskState == "ACTIVE" || row.taskState == "INACTIVE", "taskState", row.taskState);
        check(BigFlag<PurchaseRequirementId>::Knows(row.purchaseCondition), "purchaseCondition", row.purchaseCondition);
        check(BigFlag<TaskRequirementId>::Knows(row.taskRequirement), "taskRequirement", row.taskRequirement);
    }
}

std::vector<KeyTask> KeyTasksOf(std::span<const KeyTaskDataJson> rows)
{
    std::vector<KeyTask> tasks;
    for (const KeyTaskDataJson& row : rows)
    {
        const KeyTaskKind* kind = KindOfKeyTask(Engine::ParseEnum<KeyTaskId>(row.taskID).value_or(KeyTaskId::None));
        if (row.taskState != "ACTIVE" || !kind) continue;
        tasks.push_back({.kind = kind, .id = kind->id, .type = ParseKeyTaskType(row.taskType), .unlockLvl = row.unlockCondition,
                         .target = std::max(row.taskTarget, 0), .reward = RewardOfRow(row),
                         .conditions = {BigFlag<PurchaseRequirementId>::ParseFlags(row.purchaseCondition),
                                        BigFlag<TaskRequirementId>::ParseFlags(row.taskRequirement)}});
    }
    // The sort must be stable to keep the order of the rows within a type.
    std::ranges::stable_sort(tasks, {}, &KeyTask::type);
    return tasks;
}
}
