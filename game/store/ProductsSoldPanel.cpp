/*
 * Builds the panel's card with a blank figure, which UpdateProductsSoldData later fills with the
 * price; Layout has to run first, because it binds the label that the update writes to.
 */
#include "game/store/ProductsSoldPanel.h"
#include "game/foundation/Amounts.h"
#include "game/kit/HudPlaces.h"

namespace Marrowby
{
using namespace Engine;

Node ProductsSoldPanel::Layout()
{
    return kBelowBalances(Card{.title = "ProductsSold", .icon = "📦", .width = 900}(
        Label{.term = "ProductsSoldWhy", .wrap = true},
        Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_productsSoldPriceText},
        PushButton{.term = "Great", .press = {this, &ProductsSoldPanel::CloseProductsSoldPanel}, .leaves = true}));
}

void ProductsSoldPanel::UpdateProductsSoldData(float soldPrice) { _productsSoldPriceText->SetText(MoneyWithCents(soldPrice)); }
}
