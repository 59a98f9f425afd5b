#pragma once
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/agents/EmployeeBase.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// What staff can do, earns and costs to train in these tests, and from which level it comes.
struct StaffTables : OwnTables
{
    StaffTables()
        : OwnTables{{"staff/stats.csv", "Cashier_Lv_0", ",,1.8,5,0,18,9,24,3,0"},
                    {"staff/stats.csv", "Cashier_Lv_1", ",,1.5,6,50,21,,,,"},
                    {"staff/stats.csv", "Cashier_Lv_2", ",,1.29,7,80,26,,,,"},
                    {"staff/stats.csv", "Cashier_Lv_10", ",,0.6,15,28000,200,,,,"},
                    {"staff/stats.csv", "Shop_Shelver_Lv_0", ",,2,5,0,24,12,32,3,0"},
                    {"staff/stats.csv", "Shop_Shelver_Lv_1", ",,2.25,4.17,90,28,,,,"},
                    {"staff/stats.csv", "Shop_Shelver_Lv_10", ",,4.5,1.67,32000,220,,,,"},
                    {"staff/stats.csv", "Storage_Shelver_Lv_0", "10,,1.5,1,0,36,18,49,3,0"},
                    {"staff/stats.csv", "Storage_Shelver_Lv_4", "10,,2.1,3,2400,65,,,,"},
                    {"staff/stats.csv", "Storage_Shelver_Lv_10", "10,,3,6,35000,200,,,,"},
                    {"staff/stats.csv", "Cleaner_Lv_0", ",,6,3,0,26,13,35,3,0"},
                    {"staff/people.json", "Cashier/salaryInGems", 3},
                    {"economy/rules.json", "wages", {{"minPerHour", 4}, {"maxPerHour", 9}, {"growth", 1.08}, {"minEnergy", 1}, {"maxEnergy", 6}}},
                    {"json_tests/EmployeeManagementNew.json", "", {{"employeesUnlockLevels", "[1:5,2:7,3:9]"}, {"emsLicenseCost", 20},
                                                                   {"upgradesGems", 10}, {"activateRvThresholdGems", 30}, {"cashToRV", 250},
                                                                   {"rewardedCap", 5}, {"salaryMultiplier", 1}, {"upCostMultiplier", 1},
                                                                   {"hiringGemsMultiplier", 1}}}}
    {
    }
};

inline EMS::Record RecordOf(EmployeeType type) { return EMSDataManager::Get().GetEmployeePlayerData(type, 0); }
inline EmployeeBase* EmployeeOf(EmployeeType type) { return EMS::Get().GetEmployee(RecordOf(type)); } ///< none while nobody is there

/// For nothing, in any store behind its splash; he comes from home. A contract lasts for 12 hours.
EmployeeBase& Hire(EmployeeType type, int level = 0);

/// Answers the remote test with one way of hiring, whatever the files say.
class ChosenHiring : public Engine::Component
{
public:
    explicit ChosenHiring(EMSExperienceType hiring) : _hiring(hiring) {}

protected:
    void Start() override { JsonABTestManager::Get().onValuesAssigned.Add(this, &ChosenHiring::Choose); }

private:
    void Choose(JsonABTestType)
    {
        using enum EmployeeManagementExpType;
        if (!JsonABTestManager::Get().GetFetchedTest<EmployeeManagementAbTest>()) return;
        RemoteRecord<EmployeeManagementAbTest>().experienceType = _hiring == EMSExperienceType::StreetHiring        ? streetHiring
                                                                  : _hiring == EMSExperienceType::CentralWithSlider ? centralWithSlider
                                                                                                                    : centralWithUpgrades;
    }
    const EMSExperienceType _hiring;
};

/// A new store behind its splash that hires in the chosen way. A fixture with a world of its own hires centrally, with upgrades.
///
///     Staff staff(EMSExperienceType::StreetHiring);
///     EmployeeBase& cashier = Hire(EmployeeType::Cashier, 10);
///     EXPECT_TRUE(staff.Reaches(cashier, EmployeeStateType::AtWork));
struct Staff : StaffTables
{
    explicit Staff(EMSExperienceType first = EMSExperienceType::CentralWithUpgrades)
        : hiring(first), world([this] {
              Engine::Tree scene = BuildGameScene();
              scene->Add<ChosenHiring>(hiring);
              return scene; })
    {
        world.WaitForSplash();
    }

    void Restart()
    {
        world.Restart();
        world.WaitForSplash();
    }

    bool Reaches(const EmployeeBase& employee, EmployeeStateType state, double seconds = 60)
    {
        return world.AdvanceUntil([&] { return employee.State() == state; }, seconds);
    }

    EMSExperienceType hiring; ///< of the next start
    TestWorld world;
};
}
