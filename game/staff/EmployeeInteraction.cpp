/*
 * Makes an employee something the player can aim at and tap. The trigger collider doubles as the
 * on/off state: whether it is enabled is what InteractionStatus reports and what AllowInteraction
 * compares against. Initialize has to run first, since the other methods use the collider and the
 * outline without checking them.
 */
#include "game/staff/EmployeeInteraction.h"
#include "engine/core/Layers.h"
#include "engine/physics/Collider.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/StaffKind.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
void EmployeeInteraction::Initialize(Engine::Object& figure)
{
    constexpr float kRadius = 0.32f, kHeight = 1.7f;
    _outline = figure.Add<Engine::Outline>();
    _outline->SetEnabled(false);
    Owner()->SetLayer(Engine::kLayerInteraction);
    // Raised by half the height, to 0.85, because a capsule is placed by its centre and the
    // owner's origin is at the feet.
    _collider = Owner()->Add<Engine::CapsuleCollider>(kRadius, kHeight, glm::vec3(0, kHeight / 2, 0));
    _collider->SetTrigger(true); // nobody is pushed or fenced in by the staff
    _collider->SetEnabled(false);
}

bool EmployeeInteraction::InteractionStatus() const { return _collider->IsEnabled(); }

void EmployeeInteraction::AllowInteraction(bool enable)
{
    // A repeated call changes nothing, so an outline that is showing isn't disturbed.
    if (enable == InteractionStatus()) return;
    _collider->SetEnabled(enable);
    if (!enable && _outline->IsEnabled()) DeInteract(); // otherwise the hint belongs to something else
}

void EmployeeInteraction::WithdrawHint() const
{
    if (IsAimedAt()) Toasts::HideHint();
}

void EmployeeInteraction::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) Hands::Get().Tapped(*this);
}

LocalizationType EmployeeInteraction::Hint() const
{
    // With central hiring, and for anyone on strike, the hint is neutral; otherwise it offers
    // firing to those hired and hiring to the rest.
    if (EMS::Get().HiresCentrally() || data->employeeCommonState == EmployeeCommonState::OnStrike) return LocalizationType::Employee;
    const StaffKind& kind = KindOf(data->employeeType);
    return data->IsHiredOrWorking() ? kind.fireHint : kind.hireHint;
}
}
