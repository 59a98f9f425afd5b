#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/staff/EMSExperienceType.h"
#include "game/staff/EmployeePathHandler.h"
#include "game/staff/EmployeeType.h"
#include "game/staff/EmployeeUIManager.h"

namespace Marrowby
{
/// The staff.
class EMS : public AbstractSingleton<EMS>
{
public:
    EMSExperienceType experienceType = EMSExperienceType::StreetHiring;
    bool HiresCentrally() const { return experienceType != EMSExperienceType::StreetHiring; }
    float customerProcessingTimeForCashier = 5; ///< seconds that an automatic scan spends on one customer
    /// As `HiresCentrally()`, once `experienceType` follows the remote test.
    bool HasComputerTab() const { NOT_BUILT("choosing how staff is managed"); return true; }
    EmployeePathHandler employeePathHandler;
    SceneRef<EmployeeUIManager> uiManager;

    void SetEmployeeLicenseStatus(EmployeeType type, bool status, bool save) { NOT_BUILT("the kinds of staff that can be hired"); }
    bool CanUpgradeAnEmployee() const { NOT_BUILT("training the staff"); return false; } ///< and pay for it

    void OpenStreetHiringPanel(std::shared_ptr<EmployeePlayerData> data, Engine::Object* interviewCamPoint)
    {
        NOT_BUILT("hiring in the street");
    }
    void OpenStreetFiringPanel(std::shared_ptr<EmployeePlayerData> data, Engine::Object* interviewCamPoint)
    {
        NOT_BUILT("firing in the street");
    }

protected:
    void OnAwake() override {}
};
}
