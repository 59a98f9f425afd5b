#pragma once
#include "engine/core/NotBuilt.h"
#include "game/player/Interactable.h"
#include "game/store_services/cleaning/DirtTypes.h"

namespace Marrowby
{
/// Something that a customer has dropped.
class Litter : public Interactable
{
public:
    explicit Litter(LitterType litterType) : Interactable(InteractionType::Litter), litterType(litterType) { isPickable = true; }

    /// It flies to that place in the player's tool; without one it gets ready for the hand.
    void BinTheLitter(Engine::Object* trashReferenceInBag, bool isBagFull) { NOT_BUILT("picking litter"); }
    void OnLitterPicked() { NOT_BUILT("picking litter"); } ///< it hangs below the hand already
    void SetCollider(bool enable) { NOT_BUILT("picking litter"); }

    const LitterType litterType;
    bool isBeingPicked = false; ///< by a cleaner

protected:
    LocalizationType Hint() const override { return LocalizationType::PickTrash; }
};
}
