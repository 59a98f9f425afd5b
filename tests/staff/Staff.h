#pragma once
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/agents/EmployeeBase.h"
#include "tests/world/RemoteRecord.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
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
struct Staff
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
