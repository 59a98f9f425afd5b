#pragma once
#include "engine/core/NotBuilt.h"
#include "game/player/Interactable.h"
#include "game/staff/EmployeePlayerData.h"

namespace Marrowby
{
/// What the player aims at to hire an employee, to fire one or to see the card.
class EmployeeInteraction : public Interactable
{
public:
    explicit EmployeeInteraction(std::shared_ptr<EmployeePlayerData> data)
        : Interactable(InteractionType::Employee), data(std::move(data))
    {
    }

    /// From where an interview in the street is seen.
    Engine::Object* GetCamViewPoint() const { NOT_BUILT("interviews in the street"); return nullptr; }
    ActionVerb Verb() const override { return ActionVerb::Talk; }

    const std::shared_ptr<EmployeePlayerData> data;

protected:
    LocalizationType Hint() const override;
};
}
