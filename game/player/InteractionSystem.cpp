/*
 * Keeps what the player aims at and tells listeners about it. A change of aim is stored first and
 * then reported as a fresh set of properties, which combines the thing aimed at with the thing
 * held.
 */
#include "game/player/InteractionSystem.h"
#include "game/player/trolley/Trolley.h"
#include "game/store_services/delivery/DeliveryBag.h"
#include "game/store_world/boxes/FixtureBoxes.h"
#include "game/store_world/boxes/ProductBox.h"

namespace Marrowby
{
void InteractionSystem::TriggerInteractionInView(Interactable* interaction)
{
    interactionInView = interaction;
    ReportInteraction();
}

void InteractionSystem::TriggerInteractionOutView()
{
    // Cleared before the report, which would otherwise still describe the thing left behind.
    interactionInView = nullptr;
    RackMouseUp();
    ReportInteraction();
}

void InteractionSystem::ClearInteractionTrriger() { ClearInteraction.Raise(); }

// Raises its own properties because ReportInteraction() marks a furniture box only as closeable,
// not as open.
void InteractionSystem::OnFurnitureBoxOpen()
{
    interactionInView = nullptr;
    onInteractionChange.Raise({.isHolding = bool(interactionPicked),
                               .isOpen = true,
                               .interactionType = interactionPicked ? interactionPicked->interactionType : InteractionType::Empty});
}

void InteractionSystem::ReportInteraction()
{
    // The buttons are for what is held, wherever the aim wanders.
    const Interactable* subject = interactionPicked ? interactionPicked.Get() : interactionInView.Get();
    // The first two values are about the aim, the type is about the subject. With a box in hand
    // and a shelf in view, hasInteraction is true while the type is that of the box. With neither,
    // the type is Empty.
    InteractionProperties properties{.canHighlight = interactionInView && interactionInView->canHighlight,
                                     .hasInteraction = bool(interactionInView),
                                     .isHolding = bool(interactionPicked),
                                     .isTrolleyInHand = isTrolleyInHold,
                                     .interactionType = subject ? subject->interactionType : InteractionType::Empty};
    // A null subject fails all of these casts, so the values below keep their defaults.
    if (const auto* box = dynamic_cast<const UnitBox*>(subject))
    {
        properties.isOpen = box->IsOpen();
        properties.isCloseable = box->IsClosable();
    }
    else if (const auto* bag = dynamic_cast<const DeliveryBag*>(subject))
    {
        properties.isOpen = bag->IsOpen();
        properties.isCloseable = true;
    }
    else if (dynamic_cast<const FixtureBox*>(subject)) properties.isCloseable = true; // opening unpacks it
    else if (const auto* trolley = dynamic_cast<const Trolley*>(subject)) properties.trolleyHasBoxes = trolley->HasBoxes();
    onInteractionChange.Raise(properties);
}

bool InteractionSystem::IsProductBoxPicked() const { return dynamic_cast<const ProductBox*>(interactionPicked.Get()); }

// Raises an event at each call, even if the side is the same as before. Someone who steps into the
// doorway and back out causes another one, so listeners must bear repeats.
void InteractionSystem::SetIsPlayerInShop(bool isInShop)
{
    _isPlayerInShop = isInShop;
    (isInShop ? onPlayerEnteredShop : onPlayerExitedShop).Raise();
}
}
