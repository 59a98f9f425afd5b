#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/staff/EMSExperienceType.h"

namespace Marrowby
{
/// The staff.
class EMS : public AbstractSingleton<EMS>
{
public:
    EMSExperienceType experienceType = EMSExperienceType::StreetHiring;
    bool HiresCentrally() const { return experienceType != EMSExperienceType::StreetHiring; }

protected:
    void OnAwake() override {}
};
}
