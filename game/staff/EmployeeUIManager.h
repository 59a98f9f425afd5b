#pragma once
#include "engine/objects/Component.h"
#include "game/foundation/SceneRef.h"
#include "game/staff/EmployeeUIData.h"

namespace Engine
{
class Widget;
}

namespace Marrowby
{
class EmployeeFiringPanel;
class EmployeeHiringPanel;
class EmployeeManagementPanel;
struct EmployeeLook;
struct EmployeePlayerData;

/// Knows how the staff are presented, and opens their cards and the panels in the street.
class EmployeeUIManager : public Engine::Component
{
public:
    EmployeeUIManager();

    // A missing entry is logged, and an empty one returned.
    const EmployeeUIData& GetEmployeeUIData(const EmployeePlayerData& data) const;
    const EmployeeUIData& GetEmployeeUIData(EmployeeType type) const;
    bool HasCard(const EmployeePlayerData& data) const;
    /// Face, rank and mood as recorded, for the model and its portraits.
    EmployeeLook LookOf(const EmployeePlayerData& data) const;

    void GenerateEmployeeCards(); ///< once, when the roster is complete
    void ShowEmployeePanel(const std::shared_ptr<EmployeePlayerData>& data); ///< opens the computer at that employee's card
    void OpenStreetHiringPanel(const std::shared_ptr<EmployeePlayerData>& data);
    void OpenStreetFiringPanel(const std::shared_ptr<EmployeePlayerData>& data);
    void CloseStreetHiringPanel();
    void GameClockOneSecondPassed(); ///< a contract minute has passed

    const std::vector<EmployeeUIData> employeesUIData;
    Engine::Ref<Engine::Widget> hud; ///< holds the signs above the heads

private:
    const EmployeeUIData* Find(const EmployeePlayerData& data) const;

    SceneRef<EmployeeManagementPanel> _employeeManagementPanel;
    SceneRef<EmployeeHiringPanel> _employeeHiringPanel;
    SceneRef<EmployeeFiringPanel> _employeeFiringPanel;
};
}
