/*
 * Builds the tab that gives energy or cash for watching an ad and sells cash for energy in fixed
 * steps. Layout creates the widgets and fills the references to the amount texts; OpenShopPanel
 * computes the free amounts and writes the texts, so it has to run after Layout and before an ad
 * pays out. Each payout changes the purse first and then celebrates at the number it belongs to.
 */
#include "game/computer/ShopIAPPanel.h"
#include "engine/core/Numbers.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/Burst.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/rewards/passes/DailyEnergyRewardsManager.h"
#include "game/rewards/presents/PresentRules.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
struct ExchangeRate { int energy; const char* icon; };

// Starts at 10, because cash is rounded to tens: less energy would bring none.
constexpr ExchangeRate kExchangeRates[] = {{10, "🪙"}, {25, "💵"}, {50, "💰"}, {100, "🏦"}};
constexpr float kFreeAmount = 10;

// A multiplier of 0 or less falls back to the plain 10; one of 1.55 gives 15.5, cut to 15.
int FreeAmount(float multiplier) { return Truncate(multiplier > 0 ? kFreeAmount * multiplier : kFreeAmount); }
// Label and payout both go through here, so they follow the same conversion and rounding.
int CashFor(const ExchangeRate& rate) { return Purse::ConvertCashFromEnergy(rate.energy, 10, false); }

Node FreeEnergyCard(Ref<Text>* amount, Action press)
{
    return Row{.look = Surface::Offer, .width = kFill, .height = kFill, .gap = 70}(
        Overlay{.width = 320, .height = 320}(
            Rays(480, 0xFFFFFF), Column{.look = Surface::Knob, .width = 290, .height = 290}, Floating(Icon{.icon = "⚡", .size = 200})),
        Column{.gap = 10}(
            Label{.term = "TopUpEnergy", .role = TextRole::Heading}, Label{.term = "", .role = TextRole::FigureBig, .as = amount},
            RewardedAdButton{.term = "WatchForFree", .press = std::move(press), .width = 260, .name = "TopUpEnergy"}));
}

Node CashCard(Surface look, const char* icon, Ref<Text>* amount, Node button)
{
    return Column{.look = look, .width = kFill, .gap = 4, .padX = 14, .padY = 14}(
        Icon{.icon = icon, .size = 76}, Label{.term = "", .role = TextRole::Heading, .tint = Tint::Good, .as = amount}, std::move(button));
}
}

Node ShopIAPPanel::Layout()
{
    auto burst = std::make_unique<Burst>();
    // Kept before the burst is moved into the tree, because the local pointer is empty afterwards.
    _burst = burst.get();
    // Sized before the cards are built: ExchangeCard hands out the address of an element, and
    // growing the vector later could move it.
    _cashAmountTexts.resize(std::size(kExchangeRates));
    Node energy = Made<DailyEnergyRewardsManager>(FreeEnergyCard(&_freeEnergyText, {this, &ShopIAPPanel::FreeEnergyFromAd}));
    energy->SetSize({kFill, kFill});
    return Overlay{.width = kFill, .height = kFill}(
        Column{.width = kFill, .height = kFill, .gap = 14, .align = Align::Stretch}(
            std::move(energy),
            Label{.term = "CashForEnergy", .role = TextRole::Heading, .align = Align::Start},
            Row{.gap = 16, .align = Align::Stretch}(
                Each(kExchangeRates, [this](const ExchangeRate&, int index) { return ExchangeCard(index); }),
                CashCard(Surface::Offer, "🎁", &_freeCashText,
                         RewardedAdButton{.term = "WatchForFree", .press = {this, &ShopIAPPanel::FreeCashFromAd}, .width = kFill,
                                          .height = Theme::kTouch, .name = "TopUpCash"}))),
        std::move(burst));
}

Node ShopIAPPanel::ExchangeCard(int index)
{
    // The same index picks the rate, the amount text and the argument of the press, so index 2
    // means 50 energy in all three.
    const ExchangeRate& rate = kExchangeRates[index];
    return CashCard(Surface::Well, rate.icon, &_cashAmountTexts[size_t(index)],
                    PriceCheck::On(PushButton{.term = std::to_string(rate.energy),
                                              .press = {this, &ShopIAPPanel::PurchaseCashFromEnergy, index}, .look = Surface::Energy,
                                              .icon = "⚡", .width = kFill, .height = Theme::kTouch, .name = "Exchange"},
                                   {.energy = rate.energy}));
}

void ShopIAPPanel::OpenShopPanel(bool skipAnimation)
{
    const RewardedAdsConfig& config = AdsManager::Get().RewardedAdsConfig;
    // Both free amounts are kept in members, so an ad pays the sum that was last written on its
    // card.
    _freeEnergyAmount = FreeAmount(config.baseValueMultiplierEnergy);
    // Free cash is never less than the presents' free energy would convert to: if the multiplier
    // gives 20 and the conversion 40, the player gets 40.
    _freeCashAmount = std::max(FreeAmount(config.baseValueMultiplierCash),
                               Purse::ConvertCashFromEnergy(PresentRules::Get().freeEnergy, 10, false));
    _freeEnergyText->SetText(fmt::format("<sprite index=\"0\">+{}", _freeEnergyAmount));
    _freeCashText->SetText("<sprite index=\"1\">+" + Amount(float(_freeCashAmount)));
    // Written at each opening, so a changed conversion factor shows up on the cards.
    for (size_t i = 0; i < _cashAmountTexts.size(); ++i)
        _cashAmountTexts[i]->SetText("<sprite index=\"1\">+" + Amount(float(CashFor(kExchangeRates[i]))));
    Log::Info("Multiplier Updated and the value for cash is {}", Purse::EnergyToCashFactor());
    ShopSubPanelAnimation::OpenShopPanel(skipAnimation);
}

void ShopIAPPanel::FreeEnergyFromAd()
{
    // The callback may run after the panel is gone, so it holds a Ref and tests it before use.
    // Without a panel or a watched ad nothing is paid.
    AdsManager::Get().PlayRewardedAd(AdCallLocation::FreeEnergy, [self = Ref(this)](bool watched) {
        if (!self || !watched) return;
        Purse::AddEnergy(self->_freeEnergyAmount, EnergySourceType::ExtraEnergy);
        self->Celebrate(*self->_freeEnergyText, {"⚡", "✨"}); });
}

void ShopIAPPanel::FreeCashFromAd()
{
    AdsManager::Get().PlayRewardedAd(AdCallLocation::FreeCash, [self = Ref(this)](bool watched) {
        if (!self || !watched) return;
        // The amount is read when the ad has ended, so reopening the tab in between would pay the
        // newly computed sum.
        Purse::AddCash(float(self->_freeCashAmount), CashSourceType::FreeCash);
        self->Celebrate(*self->_freeCashText, {"💵", "🪙"}); });
}

void ShopIAPPanel::PurchaseCashFromEnergy(int index)
{
    const ExchangeRate& rate = kExchangeRates[index];
    // Leaves before either currency is touched. Otherwise index 1, for example, takes 25 energy
    // and adds what CashFor gives for 25.
    if (!Purse::HasEnoughEnergy(rate.energy, true)) return;
    Purse::DeductEnergy(rate.energy, EnergySinkType::PurchaseCash);
    Purse::AddCash(float(CashFor(rate)), CashSourceType::PurchasedFromEnergy);
    Celebrate(*_cashAmountTexts[size_t(index)], {"💵", "🪙"});
}

void ShopIAPPanel::Celebrate(const Widget& amount, std::vector<std::string> pictures)
{
    SoundManager::Get().PlaySound(SoundType::Claim_Tip);
    // Starts at the centre of the given text, so the pictures come from the number that was just
    // paid out.
    _burst->Play(amount.Centre(), std::move(pictures));
}
}
