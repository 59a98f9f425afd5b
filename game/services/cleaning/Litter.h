#pragma once
#include "game/foundation/types/DirtTypes.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
class TrashBag;

/// Something that a customer has dropped. It leaves its emitter's list as soon as it is picked up.
class Litter : public Interactable
{
public:
    explicit Litter(LitterType litterType) : Interactable(InteractionType::Litter), litterType(litterType) { isPickable = true; }

    void Appear(); ///< a new one grows out of nothing

    /// The player takes it: it goes into `tool`, which has already counted it. Without a tool it gets ready for the hand.
    void BinTheLitter(TrashBag* tool);
    void OnLitterPicked(); ///< it is already a child of the hand
    void DestroyLitter();  ///< a cleaner has picked it up

    bool IsClaimed() const { return isBeingPicked; }
    ActionVerb Verb() const override;

    const LitterType litterType;
    bool isBeingPicked = false;       ///< by a cleaner
    bool isBeingPickedByUser = false; ///< it is on its way into the player's tool

protected:
    void Awake() override;
    void OnPointerDown(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

private:
    void LeaveTheFloor();
    Engine::Routine GoInto(Engine::Ref<TrashBag> tool);

    Engine::Ref<Engine::Object> _crumbs;
    Engine::Ref<Engine::Collider> _collider;
};
}
