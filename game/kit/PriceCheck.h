#pragma once
#include "engine/ui/PressGuard.h"
#include "engine/ui/Widget.h"

namespace Marrowby
{
enum class PurchaseType : int32_t;

/// What a button asks for: cash, energy, or both.
struct ButtonPrice
{
    float cash = 0;
    int energy = 0;
};

/// For every button with a price: it is pale while the player can't afford it. When pressed, it still says what is missing.
///
///     PriceCheck::Set(*_buyButton, {.cash = 50});                                // whenever the price changes
///     PriceCheck::On(PushButton{.term = "10", .press = ..., .icon = "⚡"}, {.energy = 10})
class PriceCheck : public Engine::Costs
{
public:
    static void Set(Engine::Widget& button, const ButtonPrice& price);
    static void Set(Engine::Widget& button, float price, PurchaseType currency);
    static Engine::Node On(Engine::Node button, const ButtonPrice& price);

protected:
    void LateUpdate() override;

private:
    ButtonPrice _price;
    bool _isPale = false;
};
}
