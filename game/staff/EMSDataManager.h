#pragma once
#include "game/economy/EmployeeStats.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/saves/ShopSaveData.h"

namespace Marrowby
{
/// Keeps the roster, one record per staff position, and gives access to the positions' tables.
///
///     const float seconds = EMSDataManager::Get().GetEmployeeData<CashierStats>(data.indexId).GetScanningDuration(data.statsLevel);
class EMSDataManager : public AbstractSingleton<EMSDataManager>
{
public:
    /// Calls back once, when the saved roster is there and the remote test has decided how staff are managed.
    void Initialize(std::function<void()> onDataInitialized);

    /// Takes the saved roster, shared from now on, and the staff saved by older versions of the game.
    void FetchSavedEmployees(const std::vector<std::shared_ptr<EmployeePlayerData>>& employeesData,
                             const std::vector<CashierData>& cashiersData, const std::vector<ShelverData>& shelversData);
    /// Call it in the frame that changes a record, so that the change is saved together with its price.
    void SaveRoster() const;

    std::shared_ptr<EmployeePlayerData> GetEmployeePlayerData(EmployeeType type, int indexId) const; ///< none, and an error, if missing
    const EmployeeStats& GetStats(int indexId, EmployeeType type) const;
    const EmployeeBasicStats& GetBasicStats(int indexId, EmployeeType type) const { return GetStats(indexId, type).basicStats; }
    template <class Stats> Stats GetEmployeeData(int indexId) const { return {GetStats(indexId, Stats::kType)}; }

    std::vector<std::shared_ptr<EmployeePlayerData>> employeesPlayerData;
    const EmployeeManagementAbTest* emsAbTest = nullptr; ///< none until the tests are initialised

protected:
    void OnAwake() override;
    void OnApplicationPause(bool paused) override;

private:
    void FetchRoster();
    void GetUpdatedTestValues();
    void OnABTestFetched();
    Engine::Routine AwaitData(std::function<void()> onDataInitialized);
    void CompleteRoster();
    void ConvertOlderStaff();
    void CheckExperienceSwitchingRegression();
    void SwitchToStreetHiring();
    void SwitchToCentralHiring();

    bool _fileDataFetched = false, _remoteDataFetched = false, _isReady = false;
    bool _previouslyCashierHired = false, _previouslyShelverHired = false; // by an older version of the game
};
}
