/*
 * Holds a tab back until a record from its chosen source and the static data are both there, then
 * hands the record to the manager and lets it review the store about once a second. Records from
 * either source meet in Take, which filters and stores them; Run is the coroutine that waits,
 * delivers the first one and keeps the reviews going. A record accepted after that start reaches
 * the manager straight from Take.
 */
#include "game/guide/tasks/TaskTab.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/StaticDataManager.h"
#include "game/guide/DailyTasksManager.h"
#include "game/guide/KeyTasksManager.h"
#include "game/kit/SplashScreenManager.h"

namespace Marrowby
{
template <class Manager, class Record> void TaskTab<Manager, Record>::Start()
{
    JsonABTestManager::Get().onJsonAbTestFetched.Add(this, &TaskTab::TakeJsonTest);
    if (const SceneRef<SplashScreenManager> splash; splash) splash->onSplashScreenLoadingCompleted.Add(this, &TaskTab::OnSplashScreenEnded);
    this->StartRoutine(Run());
}

template <class Manager, class Record> void TaskTab<Manager, Record>::TakeJsonTest()
{
    Take(ABTestDataSource::JsonTests, JsonABTestManager::Get().template GetFetchedTest<Record>());
}

template <class Manager, class Record> void TaskTab<Manager, Record>::OnSplashScreenEnded()
{
    if (!_record) TakeJsonTest();
}

template <class Manager, class Record> void TaskTab<Manager, Record>::Take(ABTestDataSource source, const Record* record)
{
    // With overrideDataEnable off, the first record accepted stays for good.
    if (!record || source != dataSource || (_record && !overrideDataEnable)) return;
    _record = *record;
    if (_dataFetched) OnDataFetched(*_record);
}

template <class Manager, class Record> Engine::Routine TaskTab<Manager, Record>::Run()
{
    constexpr double kBeforeBuilding = 3, kBetweenReviews = 1; // seconds
    co_await Engine::Seconds(kBeforeBuilding);
    while (!_record || !StaticDataManager::AllDataLoaded())
    {
        co_await Engine::NextFrame();
        if (!SplashScreenManager::isLoading) OnSplashScreenEnded(); // a restored store may open before the records are fetched again
    }
    _dataFetched = true;
    OnDataFetched(*_record);
    for (;;)
    {
        co_await Engine::Seconds(kBetweenReviews);
        if (StaticDataManager::AllDataLoaded()) Review();
    }
}

// The member bodies live in this file, so a further tab needs its own line here or it won't link.
template class TaskTab<KeyTasksManager, KeyTasksAbTest>;
template class TaskTab<DailyTasksManager, DailyTasksAbTest>;
}
