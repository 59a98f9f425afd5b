#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// The queue of ordered goods.
class OrderSystem : public AbstractSingleton<OrderSystem>
{
public:
    void LoadOrderData() { NOT_BUILT("loading the orders"); }

protected:
    void OnAwake() override {}
};
}
