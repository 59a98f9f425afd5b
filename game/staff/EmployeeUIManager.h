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

/// How the staff is presented, and the way to its cards and to the panels in the street.
class EmployeeUIManager : public Engine::Component
{
public:
    EmployeeUIManager();

    // An entry that is missing is logged; the answer is an empty one.
    const EmployeeUIData& GetEmployeeUIData(const EmployeePlayerData& data) const;
    const EmployeeUIData& GetEmployeeUIData(EmployeeType type) const;
    bool HasCard(const EmployeePlayerData& data) const;
    /// Face, rank and mood by the record, for the model and its portraits.
    EmployeeLook LookOf(const EmployeePlayerData& data) const;

    void GenerateEmployeeCards(); ///< once, when the roster is complete
    void ShowEmployeePanel(const std::shared_ptr<EmployeePlayerData>& data); ///< opens the computer at that one's card
    void OpenStreetHiringPanel(const std::shared_ptr<EmployeePlayerData>& data);
    void OpenStreetFiringPanel(const std::shared_ptr<EmployeePlayerData>& data);
    void CloseStreetHiringPanel();
    void GameClockOneSecondPassed(); ///< a minute of the contracts

    const std::vector<EmployeeUIData> employeesUIData;
    Engine::Ref<Engine::Widget> hud; ///< takes the signs above the heads

private:
    const EmployeeUIData* Find(const EmployeePlayerData& data) const;

    SceneRef<EmployeeManagementPanel> _employeeManagementPanel;
    SceneRef<EmployeeHiringPanel> _employeeHiringPanel;
    SceneRef<EmployeeFiringPanel> _employeeFiringPanel;
};
}
