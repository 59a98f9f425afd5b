#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
class EMSDataManager : public AbstractSingleton<EMSDataManager>
{
public:
    /// The store levels from which each kind of staff may be hired.
    void UpdateEmployeesUnlockLevel(int cashierUnlockLevel, int shelverUnlockLevel, int cleanerUnlockLevel);

protected:
    void OnAwake() override {}
};
}
