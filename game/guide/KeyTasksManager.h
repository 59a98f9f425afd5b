#pragma once
#include "game/guide/tasks/KeyTask.h"
#include "game/guide/tasks/TaskTab.h"

namespace Marrowby
{
/// The goals that are reached once, and lead the player on after the first day. Reports may come at any time; those that no task is waiting
/// for are ignored.
class KeyTasksManager : public TaskTab<KeyTasksManager, KeyTasksAbTest>
{
public:
    // Reports. A mechanic's task is completed even while it is locked; everything else goes to the first unlocked task with that id.
    void CompleteTask(KeyTaskType taskType, KeyTaskId taskId);
    void UpdateTaskProgress(KeyTaskType taskType, KeyTaskId taskId, int incValue);
    void UnlockMechanicTask(KeyTaskId taskId);
    bool IsTaskUnlocked(KeyTaskType taskType, KeyTaskId taskId) const { return FindUnlocked(taskType, taskId); }

    // For the cloud copy; both work from the first frame on.
    std::string GeKeyTasksData() const;
    void LoadKeyTasksData(const std::string& json);

    std::vector<TaskView> ShownTasks() const override;
    bool ClaimTask(int number) override;
    int WaitingRewards() const override;
    struct Tally { int reached, toGo; };
    Tally CountGoals() const;

    KeyTasksExpType keyTasksExperienceType = KeyTasksExpType::none; ///< until the record has come

protected:
    void OnAwake() override;
    void OnDataFetched(const KeyTasksAbTest& record) override;
    void Review() override;

private:
    template <class Test> const KeyTask* Find(KeyTaskType type, KeyTaskId id, Test fits) const;
    const KeyTask* FindUnlocked(KeyTaskType type, KeyTaskId id) const;
    void TakeProvisionalTasks();
    void CountStoredBox(Engine::Object& box);
    static void Complete(const KeyTask& task);

    Engine::Subscription _copied;
    std::vector<KeyTask> _keyTasks;
    std::vector<Engine::Ref<Engine::Object>> _storedBoxes; // already counted
    std::string _restored; // from the cloud, kept until the final rows are known
};
}
