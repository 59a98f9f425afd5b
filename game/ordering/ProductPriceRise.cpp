/*
 * Builds two wells side by side and fills them with a product's price and profit at two
 * neighbouring levels. Layout stores the text handles in _lower and _higher, and Show writes
 * through them, so Layout has to run first.
 */
#include "game/ordering/ProductPriceRise.h"
#include "game/economy/Item.h"
#include "game/ordering/Pricing.h"

namespace Marrowby
{
using namespace Engine;

Node ProductPriceRise::Layout()
{
    const auto well = [](Side& side, Tint tint) {
        return Column{.look = Surface::Well, .width = kFill, .padX = 16, .padY = 18}(
            Label{.term = "", .role = TextRole::Label, .as = &side.title},
            Label{.term = "", .role = TextRole::FigureBig, .tint = tint, .as = &side.price},
            Label{.term = "ProfitEach", .role = TextRole::Label, .tint = tint, .as = &side.profit}); };
    return Row{.gap = 16}(well(_lower, Tint::Default), Label{.term = "→", .role = TextRole::Figure, .tint = Tint::Accent},
                          well(_higher, Tint::Good));
}

void ProductPriceRise::Show(const Item& item)
{
    // Level 1 sells at the market price; salePriceLevels begins with level 2, so level 3 reads
    // index 1.
    const auto show = [&](const Side& side, const char* title, int level) {
        const float price = level == 1 ? item.MarketPrice() : item.salePriceLevels.at(size_t(level - 2));
        side.title->SetTerm(title);
        side.price->SetText(PriceText(price));
        side.profit->SetParameter("VALUE", PriceText(price - item.UnitPrice())); };
    const bool isAtTop = item.ProductLevel() >= kTopProductLevel;
    // Stopping one below the top keeps lower + 1 a real level: at the top the pair is the last
    // rise, already made.
    const int lower = std::clamp(item.ProductLevel(), 1, kTopProductLevel - 1);
    show(_lower, isAtTop ? "PriceBefore" : "PriceNow", lower);
    show(_higher, isAtTop ? "PriceNow" : "PriceNextLevel", lower + 1);
}

void ShowProductLevel(Text& text, int level)
{
    text.SetTerm(level >= kTopProductLevel ? "ProductLevelMax" : "ProductLevel");
    text.SetParameter("VALUE", std::to_string(level));
}
}
