#pragma once
#include "game/store_world/fixtures/ElectronicStand.h"

namespace Marrowby
{
class Trolley;

/// Where the trolley is parked. A new one has its trolley, and that a full battery.
class TrolleyStand : public ElectronicStand
{
public:
    TrolleyStand() : ElectronicStand(ElectronicEquipmentType::Trolley) {}

    Trolley* GetTrolley() const; ///< wherever it is
};
}
