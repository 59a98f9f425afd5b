#include "game/player/InteractionSystem.h"
#include "engine/core/NotBuilt.h"
#include "game/game_ui/UIManager.h"
#include "game/player/Interactable.h"
#include "game/player/UIVirtualActionButton.h"
#include "game/store_world/BuildPanel.h"

namespace Marrowby
{
void InteractionSystem::TriggerInteractionInView(Interactable* interaction)
{
    interactionInView = interaction;
    onInteractionChange.Raise({.canHighlight = interaction->canHighlight, .hasInteraction = true, .isHolding = bool(interactionPicked),
                               .interactionType = interaction->interactionType});
}

void InteractionSystem::TriggerInteractionOutView()
{
    interactionInView = nullptr;
    onInteractionChange.Raise({.isHolding = bool(interactionPicked),
                               .interactionType = interactionPicked ? interactionPicked->interactionType : InteractionType::Empty});
}

ActionVerb InteractionSystem::CurrentVerb() const { return canInteract && interactionInView ? interactionInView->Verb() : ActionVerb::None; }

void InteractionSystem::ActionClicked()
{
    Interactable* inView = interactionInView.Get();
    if (!canInteract || !inView) return;
    struct Tap { InteractionType type; void (InteractionSystem::*press)(Interactable* pressed, bool checkUI); };
    constexpr Tap kTaps[] = {{InteractionType::ShopGate, &InteractionSystem::ShopOpenCloseClicked},
                             {InteractionType::Store, &InteractionSystem::StoreLaptopClicked},
                             {InteractionType::Kitten, &InteractionSystem::KittenClicked}};
    const auto* tap = std::ranges::find(kTaps, inView->interactionType, &Tap::type);
    if (tap != std::end(kTaps)) (this->*tap->press)(inView, false);
    else NOT_BUILT("what the action button does with other things");
}

void InteractionSystem::ActionClickedUp(float timer) { NOT_BUILT("the action button's release"); }

void InteractionSystem::RackCancelPlaceClicked()
{
    const UIManager& hub = UIManager::Get();
    const bool isPlacing = hub.buildPanel && hub.buildPanel->IsPanelActive();
    if (isPlacing) NOT_BUILT("placing furniture"); // else what is held stays in the hands
}

void InteractionSystem::RackPlaceClicked() { NOT_BUILT("placing furniture"); }
void InteractionSystem::BoxCancelPlaceClicked() { NOT_BUILT("setting boxes down"); }
void InteractionSystem::RotateLeftClicked() { NOT_BUILT("placing furniture"); }
void InteractionSystem::RotateRightClicked() { NOT_BUILT("placing furniture"); }
void InteractionSystem::DeleteRackShowPanelClicked() { NOT_BUILT("selling furniture"); }
void InteractionSystem::OnRackInteractionDeleteClicked() { NOT_BUILT("selling furniture"); }
void InteractionSystem::ShowHandIconAccordingToItem() { NOT_BUILT("items on the counter"); }
void InteractionSystem::ShowHandIconAccordingToCash() { NOT_BUILT("payments at the counter"); }
void InteractionSystem::PlaceBackClicked() { NOT_BUILT("taking items back"); }
void InteractionSystem::BoxPlaceClicked() { NOT_BUILT("setting boxes down"); }
void InteractionSystem::DropClicked() { NOT_BUILT("throwing"); }
void InteractionSystem::OpenClicked() { NOT_BUILT("opening boxes"); }
void InteractionSystem::CloseClicked() { NOT_BUILT("opening boxes"); }
void InteractionSystem::ExitTrolley() { NOT_BUILT("the trolley"); }
void InteractionSystem::LeaveMop() { NOT_BUILT("the mop"); }
void InteractionSystem::LeaveLitter() { NOT_BUILT("picking litter"); }

bool InteractionSystem::IsProductBoxPicked() const
{
    NOT_BUILT("telling boxes of products from others");
    return interactionPicked && interactionPicked->interactionType == InteractionType::Box;
}
}
