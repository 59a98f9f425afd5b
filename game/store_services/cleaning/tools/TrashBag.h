#pragma once
#include "engine/core/NotBuilt.h"
#include "game/player/Interactable.h"
#include "game/store_services/cleaning/DirtTypes.h"

namespace Marrowby
{
/// What the player collects litter with: by the level of its upgrade the bare hand, a bag, a claw or a vacuum.
class TrashBag : public Interactable
{
public:
    static constexpr int kBagLevel = 1, kVacuumLevel = 3;

    TrashBag() : Interactable(InteractionType::LitterBag) {}

    bool CanPickTrash() const { NOT_BUILT("the litter tool"); return false; } ///< it has room for a piece
    bool PickTrash() { NOT_BUILT("the litter tool"); return false; }          ///< counts one; true when that fills it
    Engine::Object* GetTrashReference(LitterType litterType) const { NOT_BUILT("the litter tool"); return nullptr; }
    bool CanDumpDirectly() const { NOT_BUILT("the litter tool"); return false; } ///< else it has to turn into the bag first
    void ShowFullBag() { NOT_BUILT("the litter tool"); }
    void OnTrashBagPicked() { NOT_BUILT("the litter tool"); } ///< it hangs below the hand already

    bool IsTrashFilled = false;
};
}
