/*
 * Makes a button pale while the player lacks the cash or the energy for it, by comparing its price
 * with the purse every frame.
 */
#include "game/kit/PriceCheck.h"
#include "engine/ui/Panel.h"
#include "game/economy/Purse.h"
#include "game/foundation/types/ShopCustomizationSO.h"

namespace Marrowby
{
void PriceCheck::Set(Engine::Widget& button, const ButtonPrice& price)
{
    auto* check = button.Get<PriceCheck>();
    // A button keeps a single check, whose price is replaced. Two would both set the alpha each
    // frame.
    if (!check) check = button.Add<PriceCheck>();
    check->_price = price;
}

void PriceCheck::Set(Engine::Widget& button, float price, PurchaseType currency)
{
    // Energy is whole, so a fraction is cut off: 9.9 becomes 9.
    Set(button, currency == PurchaseType::Energy ? ButtonPrice{.energy = int(price)} : ButtonPrice{.cash = price});
}

Engine::Node PriceCheck::On(Engine::Node button, const ButtonPrice& price)
{
    Set(*button, price);
    return button;
}

void PriceCheck::LateUpdate()
{
    const bool isPale = !Purse::CanAfford(_price.cash) || !Purse::CanAfford(float(_price.energy), PurchaseType::Energy);
    WidgetOf(this)->SetAlpha(isPale ? 0.6f : 1);
    // The alpha is set every frame, but the caption's tint only when the state flips, as exchange
    // returns the state of the frame before.
    if (std::exchange(_isPale, isPale) == isPale) return;
    const auto* button = dynamic_cast<const Engine::Button*>(Owner());
    if (button && button->Caption()) button->Caption()->SetTint(isPale ? Engine::Tint::Ink : Engine::Tint::Default); // white would be lost
}
}
