#pragma once
#include "game/foundation/types/ActionVerb.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
class DeliveryBag;
struct DeliveryData;

/// The courier as the player meets him: he takes the full bag and pays for it. The player can aim at him while he is enabled.
class DeliveryBoy : public Interactable
{
public:
    DeliveryBoy() : Interactable(InteractionType::DeliveryPerson) {}

    void OnSpawn(const DeliveryData& deliveryData);
    void PlaceItem(DeliveryBag& deliveryBag); ///< it flies onto the bike and is destroyed
    bool IsDemandFull() const { return _isDemandFull; } ///< he was given the bag
    bool HasBagOnBike() const;
    bool OffersReward() const;

    void BaseInteract(bool status) override;
    using Interactable::BaseInteract;
    ActionVerb Verb() const override { return OffersReward() ? ActionVerb::Claim : ActionVerb::None; }

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

private:
    void OnOrderChanged();
    Engine::Routine FlyOntoBike(Engine::Ref<Engine::Object> bag);
    void OnBagLanded();

    Engine::Ref<Engine::Object> _bagSpawnPoint; // above the rack
    Engine::Ref<Engine::Object> _bikeBag;       // on it
    bool _isDemandFull = false;
};
}
