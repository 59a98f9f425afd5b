/*
 * Keeps the goals that are reached once, from their rows to the claimed reward. Provisional rows
 * serve until OnDataFetched brings the final ones, and saved progress from the cloud is applied to
 * whichever rows are there. Reports arrive through TaskReports and change single tasks, while
 * Review compares every task with the status it is due. Changes of rows or status are passed on to
 * TasksManager by the methods that need it shown. Cloud text that arrives early is kept and
 * applied again to the final rows.
 */
#include "game/guide/KeyTasksManager.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include "game/foundation/types/TaskReports.h"
#include "game/guide/tasks/SavedTasks.h"
#include "game/guide/tasks/TasksManager.h"
#include "game/guide/tasks/TasksTutorial.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
void KeyTasksManager::OnAwake()
{
    // Comes before the subscriptions, so that a snapshot finds rows to write.
    TakeProvisionalTasks();
    _copied = CloudFileStorageHandler::onSnapshotTaken.Add([this](PrefsSnapshotData& data) { data.KeyTasksData = GeKeyTasksData(); });
    TaskReports::onCompleted.Add(this, &KeyTasksManager::CompleteTask);
    TaskReports::onProgress.Add(this, &KeyTasksManager::UpdateTaskProgress);
    TaskReports::onMechanicMet.Add(this, &KeyTasksManager::UnlockMechanicTask);
    TaskReports::onBoxStored.Add(this, &KeyTasksManager::CountStoredBox);
    // The shipped rows may change once the default data is initialized, so the provisional rows
    // are taken again then.
    JsonABTestManager::Get().onDefaultJsonInitialized.Add(this, &KeyTasksManager::TakeProvisionalTasks);
    AlertSystem::Get().OnAlertStepCompletedEvent.Add(this, &KeyTasksManager::Review);
}

/// The cloud copy is made and restored before the record is settled. Without any rows it would lose every goal.
void KeyTasksManager::TakeProvisionalTasks()
{
    // Final rows must not be replaced by provisional ones when the event for the default data
    // comes late.
    if (IsDataFetched()) return;
    const JsonABTestManager& tests = JsonABTestManager::Get();
    const std::string& shipped = tests.GetABTestData(KeyTasksAbTest::kType)->DefaultJsonStr();
    // A fetched record is preferred, but only if it has rows. Otherwise the shipped text is
    // decoded.
    const auto* known = tests.GetFetchedTest<KeyTasksAbTest>();
    if (known && !known->tasksJson.empty()) _keyTasks = KeyTasksOf(known->tasksJson);
    else _keyTasks = KeyTasksOf(Engine::FromJsonText<KeyTasksAbTest>(shipped, "KeyTasks.json").tasksJson);
}

void KeyTasksManager::OnDataFetched(const KeyTasksAbTest& record)
{
    keyTasksExperienceType = record.experienceType;
    _keyTasks = KeyTasksOf(record.tasksJson);
    // The new rows have to be in place, as the entries are matched against them. The exchange
    // empties _restored first, so GeKeyTasksData writes the live rows again; LoadKeyTasksData
    // refills it only if the data doesn't count as fetched yet.
    if (!_restored.empty()) LoadKeyTasksData(std::exchange(_restored, {}));
    AlertSystem::Get().UpdateKeyTaskFtue();
    // Review can only switch the panel on, so a new record has to start from off.
    isPanelEnabled = false;
    Review();
}

void KeyTasksManager::Review()
{
    // Once on, the panel stays on through later reviews, whatever the conditions say then.
    isPanelEnabled |= keyTasksExperienceType != KeyTasksExpType::none && TasksTutorial::IsFirstDayOver();
    if (isPanelEnabled)
        for (const KeyTask& task : _keyTasks)
        {
            const KeyTaskStatus due = task.DueStatus();
            if (due == task.Status()) continue;
            // Completion goes through Complete, which also fills the progress and counts the
            // statistic. Other statuses are simply set.
            if (due == KeyTaskStatus::Completed) Complete(task);
            else task.SetStatus(due);
        }
    // Sent even when no status has changed or the panel is off, since callers such as ClaimTask
    // rely on it for their own changes.
    TasksManager::Get().OnTasksChanged();
}

// Reports

template <class Test> const KeyTask* KeyTasksManager::Find(KeyTaskType type, KeyTaskId id, Test fits) const
{
    // The first matching row wins. The pointer leads into _keyTasks and is valid only until the
    // rows are replaced.
    const auto found =
        std::ranges::find_if(_keyTasks, [&](const KeyTask& task) { return task.type == type && task.id == id && fits(task); });
    return found == _keyTasks.end() ? nullptr : &*found;
}

const KeyTask* KeyTasksManager::FindUnlocked(KeyTaskType type, KeyTaskId id) const
{
    return Find(type, id, [](const KeyTask& task) { return task.Status() == KeyTaskStatus::Unlocked; });
}

void KeyTasksManager::Complete(const KeyTask& task)
{
    // SetProgress and SetStatus work on a const task, so the const reference doesn't mean that the
    // task stays unchanged. Telling TasksManager is left to the callers, which lets Review
    // complete several tasks with one message.
    task.SetProgress(task.ProgressMaxValue());
    task.SetStatus(KeyTaskStatus::Completed);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::KeyTasksCompleted, 1);
}

void KeyTasksManager::CompleteTask(KeyTaskType taskType, KeyTaskId taskId)
{
    // A mechanic may be completed while locked, but only if it is offered. The comparison relies
    // on the order of KeyTaskStatus and keeps a repeated report from completing the task again.
    const auto isOpen = [](const KeyTask& task) { return task.IsOffered() && task.Status() < KeyTaskStatus::Completed; };
    const KeyTask* task = taskType == KeyTaskType::Mechanic ? Find(taskType, taskId, isOpen) : FindUnlocked(taskType, taskId);
    if (!task) return;
    Complete(*task);
    TasksManager::Get().OnTasksChanged();
}

void KeyTasksManager::UpdateTaskProgress(KeyTaskType taskType, KeyTaskId taskId, int incValue)
{
    const KeyTask* task = FindUnlocked(taskType, taskId);
    // A maximum of 0 means that there is nothing to count. Such a task is completed through
    // CompleteTask or Review.
    if (!task || task->ProgressMaxValue() == 0) return;
    task->SetProgress(task->Progress() + incValue);
    if (task->Progress() == task->ProgressMaxValue()) Complete(*task);
    TasksManager::Get().OnTasksChanged();
}

void KeyTasksManager::UnlockMechanicTask(KeyTaskId taskId)
{
    const auto isLocked = [](const KeyTask& task) { return task.IsOffered() && task.DueStatus() == KeyTaskStatus::Locked; };
    if (const KeyTask* task = Find(KeyTaskType::Mechanic, taskId, isLocked)) task->SetStatus(KeyTaskStatus::Unlocked);
}

/// A box that is taken out and stored again doesn't count twice.
void KeyTasksManager::CountStoredBox(Engine::Object& box)
{
    // Boxes stored before the task is unlocked aren't remembered, so they can still count when
    // they are stored again later.
    if (!IsTaskUnlocked(KeyTaskType::SubMechanic, KeyTaskId::StorageEngagement)) return;
    if (std::ranges::count(_storedBoxes, &box, &Engine::Ref<Engine::Object>::Get) > 0) return;
    _storedBoxes.emplace_back(&box);
    UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::StorageEngagement, 1);
}

// The tab

std::vector<TaskView> KeyTasksManager::ShownTasks() const
{
    std::vector<TaskView> views;
    for (const KeyTask& task : _keyTasks)
        if (const KeyTaskStatus status = task.Status(); status == KeyTaskStatus::Unlocked || status == KeyTaskStatus::Completed)
            views.push_back(task.View(int(&task - _keyTasks.data())));
    // Mechanics come first, then the order of the states decides, then a mechanic's id. Other
    // tasks all get None as their last key, and the stable sort keeps them in the order of their
    // rows.
    std::ranges::stable_sort(views, {}, [this](const TaskView& view) {
        return std::tuple(!view.isMechanic, view.state, view.isMechanic ? _keyTasks[size_t(view.number)].id : KeyTaskId::None); });
    return views;
}

bool KeyTasksManager::ClaimTask(int number)
{
    // The number is the row's place in _keyTasks, not its place in the sorted tab. One outside the
    // rows makes at() throw.
    const KeyTask& task = _keyTasks.at(size_t(number));
    if (task.Status() != KeyTaskStatus::Completed) return false;
    // Set before the reward is paid, so another claim of the same task fails the test above.
    task.SetStatus(KeyTaskStatus::Claimed);
    task.reward.Pay(DayBasedStatsType::KeyTasksRewardsCashTotal, DayBasedStatsType::KeyTasksRewardsEnergyTotal);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::KeyTasksRewardsClaimedCount, 1);
    // Settles tasks that are now due for another status, and tells TasksManager about the claim.
    Review();
    return true;
}

int KeyTasksManager::WaitingRewards() const { return int(std::ranges::count(_keyTasks, KeyTaskStatus::Completed, &KeyTask::Status)); }

KeyTasksManager::Tally KeyTasksManager::CountGoals() const
{
    // Tasks that aren't offered are in neither number, so the two may add up to less than the
    // number of rows.
    Tally tally{};
    for (const KeyTask& task : _keyTasks)
        if (task.IsOffered()) ++(task.Status() >= KeyTaskStatus::Completed ? tally.reached : tally.toGo);
    return tally;
}

// The cloud copy

std::string KeyTasksManager::GeKeyTasksData() const
{
    // Until the final rows are known, the restored text is handed back unchanged. Encoding the
    // provisional rows would drop entries that have no row among them.
    if (!_restored.empty()) return _restored;
    std::vector<KeyTaskData> entries;
    for (const KeyTask& task : _keyTasks) entries.push_back({task.type, task.id, task.target, task.StoredStatus(), task.Progress()});
    return EncodeTasks(entries);
}

void KeyTasksManager::LoadKeyTasksData(const std::string& json)
{
    const std::vector<KeyTaskData> entries = DecodeTasks<KeyTaskData>(json);
    if (entries.empty() || _keyTasks.empty()) return Engine::Log::Warning("No KeyTaskData found in JSON.");
    // Only text with entries is kept. It is also applied at once below, so the provisional rows
    // already show the saved progress.
    if (!IsDataFetched()) _restored = json;
    for (const KeyTaskData& entry : entries)
    {
        // A mechanic is recognised by type and id alone. Other tasks need the same target too:
        // progress saved for a target of 10 isn't given to a row that now asks for 20.
        const auto isMeant = [&](const KeyTask& task) { return entry.type == KeyTaskType::Mechanic || task.target == entry.target; };
        // The status is set directly and not through Complete, so restoring a finished task
        // doesn't count it in the day's statistics again. An entry without a row is reported only
        // for the final rows, because the provisional ones may lack it.
        if (const KeyTask* task = Find(entry.type, entry.id, isMeant))
        {
            task->SetStatus(entry.status);
            task->SetProgress(entry.progressValue);
        }
        else if (IsDataFetched()) Engine::Log::Warning("Task not found: {0} - {1} - {2}", entry.type, entry.id, entry.target);
    }
}
}
