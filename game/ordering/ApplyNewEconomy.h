#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Builds the cards of the products on the market.
class ApplyNewEconomy : public Engine::Component
{
public:
    void AddProductsInCanvas() { NOT_BUILT("the cards of the market's products"); }
};
}
