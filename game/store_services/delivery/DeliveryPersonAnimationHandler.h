#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
class DeliveryBoy;

/// Moves the courier of the online orders.
class DeliveryPersonAnimationHandler : public Engine::Component
{
public:
    void ExitShop() { NOT_BUILT("the courier's way out"); }

    Engine::Ref<DeliveryBoy> deliveryBoy;
};
}
