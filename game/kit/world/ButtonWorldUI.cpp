/*
 * Raises onClick as soon as the pointer goes down, provided the button is interactable.
 */
#include "game/kit/world/ButtonWorldUI.h"
#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"

namespace Marrowby
{
void ButtonWorldUI::SetInteractable(bool interactable)
{
    _interactable = interactable;
    // Expects to find a Collider.
    Get<Engine::Collider>()->SetEnabled(interactable);
}

void ButtonWorldUI::OnPointerDown(const Engine::Pointer&)
{
    if (_interactable) onClick.Raise();
}
}
