#pragma once
#include "game/ordering/OrderData.h"
#include <span>

namespace Marrowby
{
/// What the market tells the guided tutorial.
namespace MarketTutorial
{
constexpr OrderItem kGift{.index = 2, .quantity = 1, .orderType = OrderType::Furniture}; ///< the shelf that it gives away

bool IsGift(const OrderItem& goods); ///< at this moment: one of them is free
void Added(const OrderItem& line);
void Bought(std::span<const OrderItem> lines);
void ProductsShown();
void FurnitureShown();
}
}
