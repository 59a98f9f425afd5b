/*
 * Links an employee's record to its entry in the content table, and passes requests on to the
 * hiring, firing and management panels. The table is loaded once in the constructor and is const,
 * so the pointers and references handed out stay valid as long as this component lives. Lookups go
 * through Find, which is silent, or through GetEmployeeUIData, which logs a miss and returns a
 * hidden placeholder. How staff are hired, as EMS reports it, decides which face is used and
 * whether cards are made.
 */
#include "game/staff/EmployeeUIManager.h"
#include "engine/storage/Json.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/kit/IShopExperience.h"
#include "game/models/people/EmployeeModel.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/panels/EmployeeFiringPanel.h"
#include "game/staff/panels/EmployeeHiringPanel.h"
#include "game/staff/panels/EmployeeManagementPanel.h"

namespace Marrowby
{
namespace
{
// Static, so that a reference to it can be returned; showOnUI is false so that it never counts as
// having a card.
const EmployeeUIData kNoEntry{.showOnUI = false};
}

EmployeeUIManager::EmployeeUIManager() : employeesUIData(Engine::LoadContent<std::vector<EmployeeUIData>>("staff/people.json")) {}

const EmployeeUIData* EmployeeUIManager::Find(const EmployeePlayerData& data) const
{
    // Type, gender and index must all match. The first match wins if the table holds duplicates.
    const auto found = std::ranges::find_if(employeesUIData, [&](const EmployeeUIData& entry) {
        return entry.employeeType == data.employeeType && entry.genderType == data.gender && entry.dataIndex == data.indexId; });
    return found == employeesUIData.end() ? nullptr : &*found;
}

const EmployeeUIData& EmployeeUIManager::GetEmployeeUIData(const EmployeePlayerData& data) const
{
    if (const EmployeeUIData* entry = Find(data)) return *entry;
    Engine::Log::Error("Couldn't find employee UI data for employee type {} at data index {}", data.employeeType, data.indexId);
    return kNoEntry;
}

// Takes the first entry of the type, whatever its gender or index.
const EmployeeUIData& EmployeeUIManager::GetEmployeeUIData(EmployeeType type) const
{
    const auto found = std::ranges::find(employeesUIData, type, &EmployeeUIData::employeeType);
    if (found != employeesUIData.end()) return *found;
    Engine::Log::Error("Couldn't find employee UI data for employee type {}", type);
    return kNoEntry;
}

bool EmployeeUIManager::HasCard(const EmployeePlayerData& data) const
{
    // Uses Find directly, because having no entry is an ordinary answer here and not worth an
    // error.
    const EmployeeUIData* entry = Find(data);
    return entry && entry->showOnUI;
}

EmployeeLook EmployeeUIManager::LookOf(const EmployeePlayerData& data) const
{
    const EmployeeUIData* own = Find(data);
    // Without an entry of its own the employee borrows the face of the first entry for the type,
    // so a portrait can still be made.
    const EmployeeUIData& entry = own ? *own : GetEmployeeUIData(data.employeeType);
    const bool isCentral = EMS::Get().HiresCentrally();
    const int top = EMSDataManager::Get().GetBasicStats(data.indexId, data.employeeType).TopLevel();
    return {.type = data.employeeType,
            .face = isCentral ? entry.face : entry.streetExpFace,
            .rank = RankOf(std::min(data.statsLevel, top), top),
            .mood = data.employeeCommonState == EmployeeCommonState::OnStrike ? PersonLook::Mood::Angry : PersonLook::Mood::Content,
            .isCandidate = !isCentral && data.employeeCommonState == EmployeeCommonState::Fired};
}

void EmployeeUIManager::GenerateEmployeeCards()
{
    for (const auto& data : EMSDataManager::Get().employeesPlayerData)
    {
        const EmployeeUIData* entry = Find(*data);
        // Logged before the filter below, so a gap in the table also shows up where no cards are
        // made.
        if (!entry) Engine::Log::Error("UI data not found for employee type {}", data->employeeType);
        if (!entry || !entry->showOnUI || !EMS::Get().HiresCentrally()) continue;
        // Replaces the name in the record with the term from the table. This happens even when
        // there is no panel to add a card to.
        data->name = entry->employeeName;
        if (_employeeManagementPanel) _employeeManagementPanel->AddCard(data);
    }
}

void EmployeeUIManager::ShowEmployeePanel(const std::shared_ptr<EmployeePlayerData>& data)
{
    IShopExperience::Instance()->OpenShopPanel(ShopPanelType::Employee);
    // The computer is opened first, then scrolled. Null data opens it without scrolling to anyone.
    if (data) _employeeManagementPanel->ScrollToCard(*data);
}

void EmployeeUIManager::OpenStreetHiringPanel(const std::shared_ptr<EmployeePlayerData>& data)
{
    _employeeHiringPanel->ShowHirePanel(data);
}

void EmployeeUIManager::OpenStreetFiringPanel(const std::shared_ptr<EmployeePlayerData>& data)
{
    _employeeFiringPanel->ShowFirePanel(data);
}

void EmployeeUIManager::CloseStreetHiringPanel()
{
    // May be called at any time: without a panel there is nothing to close.
    if (_employeeHiringPanel) _employeeHiringPanel->ClosePanelClicked();
}

void EmployeeUIManager::GameClockOneSecondPassed()
{
    if (_employeeFiringPanel) _employeeFiringPanel->UpdateTimer();
}
}
