#pragma once
#include "game/store/fixtures/ElectronicStand.h"

namespace Marrowby
{
class Trolley;

/// Where the trolley is parked. A new one comes with a trolley that has a full battery. In build mode the trolley goes along only while it
/// is parked.
class TrolleyStand : public ElectronicStand
{
public:
    TrolleyStand() : ElectronicStand(ElectronicEquipmentType::Trolley) {}

    Engine::Ref<Engine::Object> bay;         ///< the parked trolley stands on it
    Engine::Ref<Engine::Object> parkingRoom; ///< the air above that: aimed at like the stand, while its trolley is pushed

    Trolley* GetTrolley() const; ///< wherever it is

    using ElectronicStand::BaseInteract;
    void BaseInteract(bool status) override;
    void ApplyHoldingLayer(int layer) override;

protected:
    void Awake() override;
    LocalizationType Hint() const override;

private:
    Engine::Ref<Trolley> _trolley;
};
}
