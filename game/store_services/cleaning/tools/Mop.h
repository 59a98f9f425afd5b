#pragma once
#include "engine/core/NotBuilt.h"
#include "game/player/Interactable.h"

namespace Marrowby
{
/// Wipes spills away while the player holds it and keeps the button down.
class Mop : public Interactable
{
public:
    Mop() : Interactable(InteractionType::Mop) {}

    void OnMopEquipped() { NOT_BUILT("the mop"); }          ///< it hangs below the hand already
    void CleanMop(bool status) { NOT_BUILT("the mop"); }    ///< its motion; the end switches the collider off, too
    void SetCollider(bool status) { NOT_BUILT("the mop"); } ///< the one that scrubs

    float cameraBottomClampValue = 65, cameraTopClampValue = 65; ///< degrees of pitch while it is held, and while it scrubs

protected:
    LocalizationType Hint() const override { return LocalizationType::TapToClean; }
};
}
