#pragma once
#include "game/foundation/types/ActionVerb.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
struct EmployeePlayerData;

/// What the player aims at to hire an employee, to fire one or to see the card.
class EmployeeInteraction : public Interactable
{
public:
    explicit EmployeeInteraction(std::shared_ptr<EmployeePlayerData> data)
        : Interactable(InteractionType::Employee), data(std::move(data))
    {
    }

    void Initialize(Engine::Object& figure); ///< `figure` gets the outline, its own object the collider
    void AllowInteraction(bool enable);
    bool InteractionStatus() const;
    void WithdrawHint() const; ///< until the employee is aimed at again
    ActionVerb Verb() const override { return ActionVerb::Talk; }

    const std::shared_ptr<EmployeePlayerData> data;

protected:
    LocalizationType Hint() const override;
    void OnPointerClick(const Engine::Pointer& pointer) override;

private:
    Engine::Ref<Engine::Collider> _collider;
};
}
