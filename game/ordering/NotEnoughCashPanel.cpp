/*
 * Prices an amount of missing cash in energy and makes the exchange. ShowPanel fixes both amounts,
 * and PurchaseCashFromEnergy later trades exactly these, so a rate that changes while the panel is
 * open doesn't alter the offer.
 */
#include "game/ordering/NotEnoughCashPanel.h"
#include "engine/core/Numbers.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/PriceCheck.h"

namespace Marrowby
{
using namespace Engine;

std::optional<int> EnergyForCash(float cash, float energyToCash)
{
    // Written as a negation so that NaN is refused along with 0 and negative rates.
    if (!(energyToCash > 0)) return std::nullopt;
    // Cash under 1, zero included, costs 1 energy. From 1 on the quotient is rounded up: 25 at a
    // rate of 10 gives 2.5, so 3.
    return cash < 1 ? 1 : Truncate(std::ceil(cash / energyToCash));
}

Node NotEnoughCashPanel::Layout()
{
    return Card{.title = "NotEnoughCash", .icon = "💵", .close = {this, &NotEnoughCashPanel::CloseNotEnoughCashPanel}, .width = 900}(
        Label{.term = "CashForEnergyOffer", .wrap = true},
        Row{.look = Surface::Well, .padY = 30}(Label{.term = "", .role = TextRole::Figure, .as = &_conversionText}),
        PushButton{.term = "", .press = {this, &NotEnoughCashPanel::PurchaseCashFromEnergy}, .look = Surface::Energy, .name = "Convert",
                   .as = &_convertEnergyButton});
}

bool NotEnoughCashPanel::ShowPanel(float cashDifference)
{
    // Rounded before it is priced, so that the price, the text and the payout share one amount.
    _cashValueToReward = RoundOff(cashDifference, 2);
    const std::optional<int> energy = EnergyForCash(_cashValueToReward, ShopDataManager::Get().GetEnergyToCashMultiplier());
    if (!energy) return false;
    _energyCost = *energy;
    OpenPanel();

    const bool hasEnergy = Purse::HasEnoughEnergy(_energyCost, false);
    _conversionText->SetText(fmt::format(R"(<sprite index="0">{}     <sprite index="2">     <sprite index="1">{})", _energyCost,
                                         Amount(_cashValueToReward)));
    _convertEnergyButton->Caption()->SetText(fmt::format(R"(<sprite index="0">{})", _energyCost));
    _convertEnergyButton->SetInteractable(hasEnergy);
    PriceCheck::Set(*_convertEnergyButton, {.energy = _energyCost});
    return hasEnergy;
}

void NotEnoughCashPanel::PurchaseCashFromEnergy()
{
    // Asked again, as the energy may have changed since the button was set.
    if (!Purse::HasEnoughEnergy(_energyCost, false)) return;
    Purse::DeductEnergy(_energyCost, EnergySinkType::PurchaseCash);
    Purse::AddCash(_cashValueToReward, CashSourceType::PurchasedFromEnergy);
    ClosePanel();
}
}
