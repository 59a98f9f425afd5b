/*
 * Draws a day's tasks from the fetched catalogue, follows their progress and pays for them.
 * Initialize resumes the stored set or has a new one drawn; reports arrive through Hear and go on
 * to UpdateTaskProgress. Changes to the set or its rewards end in Save, which stores the whole
 * set, recounts the finished tasks for BonusState and notifies TasksManager. The catalogue must
 * have been fetched before a set can be restored or drawn.
 */
#include "game/guide/DailyTasksManager.h"
#include "engine/core/Log.h"
#include "game/economy/Purse.h"
#include "game/economy/UnlockingManager.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/guide/tasks/TasksManager.h"
#include "game/guide/tasks/TasksTutorial.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
namespace
{
constexpr size_t _maxDailyTasksCount = 5;

/// Notes today's date, and tells whether a later day has begun.
bool TurnCalendar()
{
    // Asking also stores the date, so a new day is reported only once: whoever gets true has to
    // draw the new set.
    std::string day = Prefs::LastDateDailyTask();
    const bool isNew = CalendarDay::Turn(day, CalendarDay::kShortPattern);
    Prefs::SetLastDateDailyTask(day);
    return isNew;
}

bool IsReached(const DailyTask& task)
{
    // The tolerance is relative: a target of 100 is reached from about 99.9999.
    constexpr float kTolerance = 1e-6f; // bills don't add up exactly
    return task.Progress() >= task.target * (1 - kTolerance);
}
}

// The day's set

void DailyTasksManager::OnAwake()
{
    TaskReports::onToday.Add(this, &DailyTasksManager::Hear);
    _copied = CloudFileStorageHandler::onSnapshotTaken.Add([this](PrefsSnapshotData& data) { data.DailyTasksData = GetDailyTasksData(); });
}

void DailyTasksManager::OnDataFetched(const DailyTasksAbTest& record)
{
    _dailyTasksExperienceType = record.experienceType;
    // A negative bonus counts as 0, so that claiming it can't take energy away.
    _completionBonusEnergy = std::max(record.completionBonusEnergy, 0);
    _dailyTasks = DailyTasksOf(record);
    Initialize();
}

void DailyTasksManager::Review()
{
    // While the panel is off, the player may since have reached its level, so everything is tried
    // again. Once it is on, only a new day matters.
    if (!isPanelEnabled) Initialize();
    else if (TurnCalendar()) RefreshTasks();
}

/// Resumes the saved set if it is today's.
void DailyTasksManager::Initialize()
{
    _activeTasks.clear();
    isPanelEnabled = _dailyTasksExperienceType != DailyTasksExpType::none &&
                     Prefs::UserLevel() >= UnlockingManager::Get().GetMechanicUnlockLevel(MechanicsType::Quests);
    // This comes before TurnCalendar; otherwise the new day would be used up without a set being
    // drawn for it.
    if (!isPanelEnabled) return TasksManager::Get().OnTasksChanged();
    AlertSystem::Get().ActivateDailyTasksTutorial();
    if (TurnCalendar()) return RefreshTasks();

    if (const std::string text = GetDailyTasksData(); !text.empty())
    {
        const std::vector<DailyTaskData> saved = DecodeTasks<DailyTaskData>(text);
        // Restore picks the best row of the catalogue, which needs at least one row.
        if (saved.empty() || _dailyTasks.empty()) Engine::Log::Warning("No Daily TaskData found in JSON.");
        else for (const DailyTaskData& entry : saved) Restore(entry);
    }
    // The bonus flag stays as it is here, unlike in RefreshTasks: a set drawn again on the same
    // day brings no second bonus.
    if (_activeTasks.empty()) DecideDailyTasksList();
    Save();
}

void DailyTasksManager::RefreshTasks()
{
    if (!isPanelEnabled) return;
    // Cleared before Save, which copies the flag into every entry.
    Prefs::SetDailyTaskBonusClaimed(false);
    DecideDailyTasksList();
    Save();
}

void DailyTasksManager::DecideDailyTasksList()
{
    _activeTasks.clear();
    Prefs::SetLastDailyTaskUserLevel(Prefs::UserLevel());
    std::vector<DailyTask> rows = _dailyTasks; // at most one of each category is for this level
    for (const DailyTask& row : Shuffle(rows))
    {
        // Rows may share an id, but the set may not: progress and claims find their task by id
        // alone.
        if (_activeTasks.size() == _maxDailyTasksCount || row.category == DailyTaskCategory::None || GetTask(row.id)) continue;
        const std::optional<DailyTask> task = row.Offer();
        if (!task) continue;
        task->SetProgress(0);
        task->SetStatus(DailyTaskStatus::Unlocked);
        _activeTasks.push_back(*task);
    }
    // Sorting by category hides the order of the shuffle.
    std::ranges::sort(_activeTasks, {}, &DailyTask::category);
}

/// The reward isn't saved: it is that of the row from which the task most likely came.
void DailyTasksManager::Restore(const DailyTaskData& saved)
{
    // Tuples compare from left to right, so the id outweighs the target, and the target outweighs
    // the level. If the saved target is 20, a row with the same id and 20 beats one with 10, even
    // if only the latter suits the level.
    const auto likeness = [&](const DailyTask& row) {
        return std::tuple(row.id == saved.id, row.target == saved.target, row.IsLevelInRange()); };
    DailyTask task = std::ranges::max(_dailyTasks, {}, likeness);
    task.target = saved.target;
    task.subject = saved.index;
    // If no row has the saved id, the best one is still a stranger, hence the test of the id.
    // Duplicates and a sixth task are turned away too.
    if (task.id != saved.id || !task.IsSubjectSound() || GetTask(task.id) || _activeTasks.size() == _maxDailyTasksCount)
        return Engine::Log::Warning("Saved Task not found: {0} - {1} - {2}", saved.category, saved.id, saved.target);

    // A lower status is raised to Unlocked, because UpdateTaskProgress would ignore the task for
    // good.
    task.SetStatus(std::max(saved.status, DailyTaskStatus::Unlocked));
    task.SetProgress(saved.status == DailyTaskStatus::Completed ? task.target : saved.progressValue);
    if (saved.status == DailyTaskStatus::Completed) AlertSystem::Get().ActivateDailyTasksClaimTutorial();
    _activeTasks.push_back(task);
}

void DailyTasksManager::Save()
{
    std::vector<DailyTaskData> entries;
    for (const DailyTask& task : _activeTasks)
        entries.push_back({task.category, task.id, task.target, task.subject, task.Status(), task.Progress(),
                           Prefs::LastDateDailyTask(), Prefs::DailyTaskBonusClaimed()});
    // Initialize takes an empty text to mean that nothing is saved.
    Prefs::SetDailyTasksData(entries.empty() ? "" : EncodeTasks(entries));
    // Claimed tasks count as well, so claiming one doesn't lock the bonus: three claimed and two
    // completed make 5.
    Prefs::SetDailyTaskBonusCount(
        int(std::ranges::count_if(entries, [](const DailyTaskData& entry) { return entry.status >= DailyTaskStatus::Completed; })));
    TasksManager::Get().OnTasksChanged();
}

std::string DailyTasksManager::GetDailyTasksData() const { return Prefs::DailyTasksData().value_or(""); }

void DailyTasksManager::LoadDailyTasksData(const std::string& json)
{
    Prefs::SetDailyTasksData(json);
    // Save writes the same day and flag into every entry, so the first one speaks for all. They
    // are stored before Initialize, whose TurnCalendar would otherwise judge the loaded set by the
    // old date.
    if (const std::vector<DailyTaskData> set = DecodeTasks<DailyTaskData>(json); !set.empty() && !set.front().day.empty())
    {
        Prefs::SetLastDateDailyTask(set.front().day);
        Prefs::SetDailyTaskBonusClaimed(set.front().isBonusClaimed);
    }
    // Before the catalogue is there, storing is enough: OnDataFetched calls Initialize later.
    if (IsDataFetched()) Initialize();
}

// Progress and rewards

const DailyTask* DailyTasksManager::GetTask(DailyTaskId taskId) const
{
    const auto task = std::ranges::find(_activeTasks, taskId, &DailyTask::id);
    return task == _activeTasks.end() ? nullptr : &*task;
}

void DailyTasksManager::UpdateTaskProgress(DailyTaskId taskId, float incValue)
{
    const DailyTask* task = GetTask(taskId);
    // With a target of 0, the first report would complete the task, whatever its amount.
    if (!task || task->Status() != DailyTaskStatus::Unlocked || task->target == 0) return;
    task->SetProgress(task->Progress() + incValue);
    if (IsReached(*task))
    {
        // Leaving Unlocked shuts out further reports, so the statistics count the task once.
        task->SetStatus(DailyTaskStatus::Completed);
        AlertSystem::Get().ActivateDailyTasksClaimTutorial();
        Prefs::AddDayBaseStatsInt(DayBasedStatsType::DailyTasksCompleted, 1);
    }
    Save();
}

std::vector<TaskView> DailyTasksManager::ShownTasks() const
{
    std::vector<TaskView> views;
    for (const DailyTask& task : _activeTasks) views.push_back(task.View(int(task.id)));
    // A stable sort keeps the order by category among tasks in the same state.
    std::ranges::stable_sort(views, {}, &TaskView::state);
    return views;
}

bool DailyTasksManager::ClaimTask(int number)
{
    const DailyTask* task = GetTask(DailyTaskId(number));
    if (!task || task->Status() != DailyTaskStatus::Completed) return false;
    // The status changes before the payment, so a repeated call finds nothing to claim.
    task->SetStatus(DailyTaskStatus::Claimed);
    task->reward.Pay(DayBasedStatsType::DailyTasksRewardsCashTotal, DayBasedStatsType::DailyTasksRewardsEnergyTotal);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::DailyTasksRewardsClaimedCount, 1);
    TasksTutorial::OnDailyTaskClaimed();
    Save();
    return true;
}

int DailyTasksManager::WaitingRewards() const
{
    const auto tasks = std::ranges::count(_activeTasks, DailyTaskStatus::Completed, &DailyTask::Status);
    return int(tasks) + (BonusState() == BonusRewardBtnState::Unlocked ? 1 : 0);
}

BonusRewardBtnState DailyTasksManager::BonusState() const
{
    using enum BonusRewardBtnState;
    if (Prefs::DailyTaskBonusClaimed()) return Claimed;
    // With the panel off the set is empty, and a count of 0 would be enough for it; isPanelEnabled
    // keeps the bonus locked then.
    return isPanelEnabled && Prefs::DailyTaskBonusCount() >= int(_activeTasks.size()) ? Unlocked : Locked;
}

bool DailyTasksManager::ClaimBonus()
{
    if (BonusState() != BonusRewardBtnState::Unlocked) return false;
    Prefs::SetDailyTaskBonusClaimed(true);
    Purse::AddEnergy(_completionBonusEnergy, EnergySourceType::None);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::DailyBonusClaimed, 1);
    Save();
    return true;
}
}
