#pragma once
#include "game/foundation/types/EmployeeType.h"

namespace Engine
{
class Widget;
}

/// The tutorial's two steps on the staff's page: hire the cashier, and, once he has served somebody, upgrade him for nothing.
namespace Marrowby::StaffTutorial
{
bool AsksForHiring();
bool AsksToLeaveAfterHiring();
bool AsksForUpgrade();
inline bool LeadsThePlayer() { return AsksForHiring() || AsksToLeaveAfterHiring() || AsksForUpgrade(); }

void PageOpened(Engine::Widget* cashiersCard);
void Hired();
void PaidForUpgrade(EmployeeType type); ///< with cash, energy or one of the videos
}
