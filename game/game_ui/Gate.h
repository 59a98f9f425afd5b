#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The store's entrance. Opening it starts the day's clock and lets customers in.
class Gate : public Engine::Component
{
public:
    void ShopOpenClose(bool open, bool disableOutline) { NOT_BUILT("the gate"); }
};
}
