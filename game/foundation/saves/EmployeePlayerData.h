#pragma once
#include "engine/storage/GraphRecord.h"
#include "game/foundation/types/EmployeeType.h"
#include "game/foundation/types/GenderType.h"
#include <string>

namespace Marrowby
{
ENGINE_ENUM(EmployeeCommonState, Fired, HiredNew, HiredPrev, OnStrike, Working);
constexpr std::string_view GraphNameOf(EmployeeCommonState) { return "Marrowby.AI.EMS.EmployeeCommonState"; }

/// A staff position and the person who fills it. Shared by the roster, the employee in the store and the panels; the save keeps copies.
struct EmployeePlayerData
{
    std::string name;
    int32_t indexId = 0;    ///< in the table of its kind
    int32_t statsLevel = 0; ///< counted from 0
    int32_t remainingWorkMins = 0;
    int32_t streetExpWorkingHours = 0;
    float currentStreetExpSalary = 0;
    float currentSliderExpSliderValue = 0.5f;
    bool isPaid = false; ///< the next daily salary is skipped
    bool isSpawned = false;
    bool UnlockedPermanently = false;
    EmployeeCommonState employeeCommonState = EmployeeCommonState::Fired;
    GenderType gender = GenderType::Female;
    EmployeeType employeeType = EmployeeType::Cashier;
    int32_t rvCount = 0, remainingRv = 0; ///< advertisements that the pending upgrade needs

    bool IsHiredOrWorking() const
    {
        return employeeCommonState != EmployeeCommonState::Fired && employeeCommonState != EmployeeCommonState::OnStrike;
    }

    ENGINE_FIELDS(name, indexId, statsLevel, remainingWorkMins, streetExpWorkingHours, currentStreetExpSalary,
                  currentSliderExpSliderValue, isPaid, isSpawned, UnlockedPermanently, employeeCommonState, gender, employeeType, rvCount,
                  remainingRv)
    static constexpr auto kGraph = Engine::ClassRecord("Marrowby.AI.EMS.Data.EmployeePlayerData");
};
}
