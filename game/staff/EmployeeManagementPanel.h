/*
 * Shows the computer's staff tab as a column that fills the height, a large icon above a heading,
 * and hands the Employee panel type to its base class.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "game/store_computer/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The staff's tab on the store's computer.
class EmployeeManagementPanel : public ShopSubHeaderSelection
{
public:
    EmployeeManagementPanel() : ShopSubHeaderSelection(ShopPanelType::Employee) {}

    Engine::Node Layout()
    {
        NOT_BUILT("hiring and training at the computer");
        return Engine::Column{.height = Engine::kFill, .gap = 24}(
            Engine::Icon{.icon = "🧑‍💼", .size = 200}, Engine::Label{.term = "NoApplicantsYet", .role = Engine::TextRole::Heading});
    }
};
}
