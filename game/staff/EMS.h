#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/staff/EMSExperienceType.h"
#include "game/staff/EmployeePathHandler.h"

namespace Marrowby
{
/// The staff.
class EMS : public AbstractSingleton<EMS>
{
public:
    EMSExperienceType experienceType = EMSExperienceType::StreetHiring;
    bool HiresCentrally() const { return experienceType != EMSExperienceType::StreetHiring; }
    EmployeePathHandler employeePathHandler;

protected:
    void OnAwake() override {}
};
}
