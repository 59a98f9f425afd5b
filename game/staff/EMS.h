#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/staff/EMSExperienceType.h"
#include "game/staff/EmployeePathHandler.h"
#include "game/staff/EmployeeUIManager.h"

namespace Marrowby
{
/// The staff.
class EMS : public AbstractSingleton<EMS>
{
public:
    EMSExperienceType experienceType = EMSExperienceType::StreetHiring;
    bool HiresCentrally() const { return experienceType != EMSExperienceType::StreetHiring; }
    EmployeePathHandler employeePathHandler;
    SceneRef<EmployeeUIManager> uiManager;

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
