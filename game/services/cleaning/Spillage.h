#pragma once
#include "game/foundation/types/DirtTypes.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
class MopInteraction;
class ProductRack;
class WallPosterAnim;

/// A puddle in front of a rack, which nobody can use until it is mopped up. Its object's scale is its size.
class Spillage : public Interactable
{
public:
    explicit Spillage(SpillageType spillageType) : Interactable(InteractionType::Spillage), spillageType(spillageType) {}

    void SpreadFrom(const glm::vec3& pivotPosition); ///< a new one runs out of its rack
    void LinkSpillToRack(ProductRack& rack);         ///< closes off all sides of it
    ProductRack* RackWithSpill() const;              ///< none when that is gone
    float GetRadius() const;

    void Wipe(const glm::vec3& point, float radius, float seconds); ///< the player's mop rubs there for that long
    void WipeUpTo(float share);                                     ///< a cleaner has got this far, 0 to 1: zone after zone
    bool SpillRemaining() const;
    float SpillRemainingTime() const;       ///< how much is wiped, 0 to 1
    void SetCleanSignAnimation(bool status); ///< false: the sign gets out of the mop's way

    void CleanTheSpillage(bool isCleaner); ///< it leaves its emitter's list, and a second later its rack is free; only once
    void DestroyTheSpillage();             ///< for one that is no longer listed

    bool IsClaimed() const { return isBeingCleaned; }
    ActionVerb Verb() const override;
    bool CanBeAimedAt(float distance) const override { return distance <= spillageCleaningDistance; }

    static constexpr float spillageCleaningDistance = 2.6f; ///< metres from the eyes: two along the floor
    static constexpr float kWidth = 1.7f;                   ///< metres, at a scale of 1
    const SpillageType spillageType;
    bool isBeingCleaned = false; ///< by a cleaner

protected:
    void Awake() override;
    void OnPointerClick(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

private:
    Engine::Ref<Engine::Object> _art, _cleanUpSign;
    Engine::Ref<Engine::Collider> _collider, _signCollider;
    std::vector<Engine::Ref<MopInteraction>> _mopInteractions;
    Engine::Ref<ProductRack> _rackWithSpill;
    std::vector<Engine::Ref<WallPosterAnim>> _banners;
    bool _isCleaned = false;
};
}
