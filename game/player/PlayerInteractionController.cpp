/*
 * Casts a ray from the live camera each frame and keeps one interactable highlighted: the one
 * found on the collider or its parents. A change of target switches the old one off, then the new
 * one on, and tells the interaction hub. While the hub, the tutorial or a missing camera forbids
 * it, the last target stays as it was.
 */
#include "game/player/PlayerInteractionController.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/visual/Camera.h"
#include "game/player/Interactable.h"
#include "game/player/InteractionSystem.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
void PlayerInteractionController::Update()
{
    InteractionSystem& hub = InteractionSystem::Get();
    const Engine::Camera* camera = Engine::Camera::Live();
    if (!hub.canInteract || !camera || !AlertSystem::Get().CanStartInteractions()) return;

    const Engine::Object* eye = camera->Owner();
    const Engine::Hit hit = Engine::Physics::Raycast(eye->Position(), eye->Forward(), rayDistance, Engine::kAllLayers);
    // The same collider as last time needs no new search through its parents, whether or not it
    // led to a target.
    if (hit && hit.collider == _hitCollider) return;
    Interactable* target = hit ? hit.collider->Owner()->GetInParents<Interactable>() : nullptr;
    if (!target)
    {
        ClearInteraction();
        // This must follow `ClearInteraction`, which resets the remembered collider.
        _hitCollider = hit.collider;
        return;
    }
    if (_interactionInView) _interactionInView->BaseInteract(false);
    _hitCollider = hit.collider;
    _interactionInView = target;
    target->BaseInteract(true);
    hub.TriggerInteractionInView(target);
}

void PlayerInteractionController::ClearInteraction()
{
    _hitCollider = nullptr;
    // The hub hears of a lost view once, not on every frame that aims at nothing.
    if (!_interactionInView) return;
    _interactionInView->BaseInteract(false);
    _interactionInView = nullptr;
    InteractionSystem::Get().TriggerInteractionOutView();
}
}
