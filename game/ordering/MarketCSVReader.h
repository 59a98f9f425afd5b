#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Builds the cards of the furniture on the market.
class MarketCSVReader : public Engine::Component
{
public:
    void AddFurnitureInCanvas() { NOT_BUILT("the cards of the market's furniture"); }
    void UpdateShopRackContainer() { NOT_BUILT("the cards of the market's furniture"); } ///< their prices
};
}
