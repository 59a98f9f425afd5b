#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"
#include "game/staff/EmployeePlayerData.h"

namespace Marrowby
{
/// How a kind of employee is presented.
struct EmployeeUIData
{
    bool showOnUI = true;
};

/// The staff's page of the store's computer.
class EmployeeUIManager : public Engine::Component
{
public:
    void ShowEmployeePanel(std::shared_ptr<EmployeePlayerData> data) { NOT_BUILT("the staff's page"); } ///< at that one's card
    EmployeeUIData GetEmployeeUIData(EmployeeType type) const { NOT_BUILT("the staff's page"); return {}; }
};
}
