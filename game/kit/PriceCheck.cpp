#include "game/kit/PriceCheck.h"
#include "engine/ui/Widget.h"
#include "game/economy/Purse.h"

namespace Marrowby
{
void PriceCheck::SetPrice(float price, PurchaseType currency)
{
    _price = price;
    _currency = currency;
}

void PriceCheck::LateUpdate() { WidgetOf(this)->SetAlpha(Purse::CanAfford(_price, _currency) ? 1 : 0.6f); }
}
