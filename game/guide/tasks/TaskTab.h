#pragma once
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/guide/tasks/TaskView.h"

namespace Marrowby
{
/// What the tasks' button and panel ask of the manager of a tab.
class ITaskPanel
{
public:
    virtual std::vector<TaskView> ShownTasks() const = 0; ///< in the order of their cards
    /// Pays and marks the task in one frame. Returns false, and does nothing, unless it is completed.
    virtual bool ClaimTask(int number) = 0;
    virtual int WaitingRewards() const = 0;

    bool isPanelEnabled = false; ///< the tab exists

protected:
    ~ITaskPanel() = default;
};

enum class ABTestDataSource : uint8_t { None, JsonTests, SmartConfig };

/// Base of both tabs' managers: waits for their remote record and for the saved progress, then lets them look at the store every second.
template <class Manager, class Record> class TaskTab : public AbstractSingleton<Manager>, public ITaskPanel
{
public:
    void OnABTestFetched(const Record& abTest) { Take(ABTestDataSource::SmartConfig, &abTest); }

    ABTestDataSource dataSource = ABTestDataSource::JsonTests; ///< records from elsewhere are ignored
    bool overrideDataEnable = false;                           ///< a later record rebuilds the tasks

protected:
    void Start() override;

    virtual void OnDataFetched(const Record& record) = 0;
    virtual void Review() = 0; ///< for changes that aren't reported: a level, a purchase, a new day
    bool IsDataFetched() const { return _dataFetched; }

private:
    void TakeJsonTest();
    void OnSplashScreenEnded();
    void Take(ABTestDataSource source, const Record* record);
    Engine::Routine Run();

    std::optional<Record> _record;
    bool _dataFetched = false;
};
}
