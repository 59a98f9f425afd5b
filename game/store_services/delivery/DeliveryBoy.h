#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/Prefs.h"
#include "game/player/Interactable.h"
#include "game/player/InteractionSystem.h"
#include "game/store_services/delivery/DeliveryBag.h"

namespace Marrowby
{
/// The courier on his bike.
class DeliveryBoy : public Interactable
{
public:
    DeliveryBoy() : Interactable(InteractionType::DeliveryPerson) {}

    void PlaceItem(DeliveryBag* deliveryBag) { NOT_BUILT("the courier"); } ///< it flies onto the bike and is destroyed
    void BagPicked() { NOT_BUILT("the courier"); }                         ///< it has left the bike

    ActionVerb Verb() const override { return Prefs::OnlineDeliveryReward() > 0 ? ActionVerb::Claim : ActionVerb::None; }
    /// While his bag is in the store, he only cares for that.
    bool CanBeAimedAt(float distance) const override { return hasBag; }

    bool hasBag = false;

protected:
    LocalizationType Hint() const override
    {
        if (dynamic_cast<DeliveryBag*>(InteractionSystem::Get().interactionPicked.Get())) return LocalizationType::DeliveryBoyWithBag;
        return Prefs::OnlineDeliveryReward() != 0 ? LocalizationType::DeliveryBoy : LocalizationType::None;
    }
};
}
