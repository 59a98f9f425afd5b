#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/EMSExperienceType.h"
#include "game/foundation/types/EconomyTypes.h"
#include "game/staff/EmployeePathHandler.h"
#include "game/staff/EmployeeUIManager.h"
#include <bitset>

namespace Marrowby
{
class EmployeeBase;

/// The staff: hires and fires, counts down contracts, charges salaries and keeps track of the people in the scene. Their records are in
/// EMSDataManager. Callers charge the price of a change first, so that both are saved together.
class EMS : public AbstractSingleton<EMS>
{
public:
    using Record = std::shared_ptr<EmployeePlayerData>;

    bool HiresCentrally() const { return experienceType != EMSExperienceType::StreetHiring; }

    void HireNewEmployee(const Record& data);
    void FireEmployee(const Record& data);  ///< he walks home
    void DismissAtOnce(const Record& data); ///< he vanishes
    void InitiateEmployeeStrike(const Record& data, bool status);
    void StatsUpgraded(const Record& data);

    bool IsEmployeeHired(EmployeeType type) const; ///< and not on strike, as with the next
    bool IsAnyEmployeeHired() const;
    bool HasWorkFor(EmployeeType type) const; ///< false for cleaners while nothing gets dirty
    bool IsAnyEmployeeOnStrike() const;
    bool CanUpgradeAnEmployee() const;
    std::string GetEmployeesLevelsForAnalytics() const; ///< "[1:2][2:-1]": a cashier of level 2 and no shop shelver

    // The people in the scene, in order of arrival; each follows his record (EMSSpawning.cpp)
    const std::vector<Engine::Ref<EmployeeBase>>& GetAllEmployees() const { return _employees; }
    EmployeeBase* GetEmployee(const Record& data) const;
    void RemoveEmployee(const Record& data); ///< when he is destroyed

    // Hiring in the street
    void SetEmployeeLicenseStatus(EmployeeType type, bool purchased, bool checkNewSpawning);
    bool GetEmployeeLicenseStatus(EmployeeType type) const { return _licensesStatuses[size_t(type)]; }
    void CheckStreetHiringEmployeeSpawning(); ///< sends a candidate for each vacancy; after closing time, once the next day has begun

    EMSExperienceType experienceType = EMSExperienceType::StreetHiring; ///< follows the remote test from the end of the splash
    EmployeePathHandler employeePathHandler;
    Engine::Ref<EmployeeUIManager> uiManager;

    Engine::Event<> onRosterChanged; ///< somebody was hired, fired or upgraded, or a strike began or ended

protected:
    void OnAwake() override;
    void Start() override;

private:
    void OnDataInitialized();
    void OnRosterChanged();
    void CountContractsDown();
    void DeductDailySalaries();
    Engine::Routine TellOfSalaries(float paid, int newStrikers);

    void SpawnSavedEmployees();
    void SpawnEmployee(const Record& data);

    std::vector<Engine::Ref<EmployeeBase>> _employees;
    std::bitset<Engine::kCountOf<EmployeeType>> _licensesStatuses;
    Engine::Subscription _levelsAsked;
};
}
