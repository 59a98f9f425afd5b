/*
 * Offers energy and cash for watching an ad, and cash in exchange for energy. Layout creates the
 * cards and binds their amount texts; OpenShopPanel then works out the amounts and writes them, so
 * the layout has to exist before the tab opens. Payment goes through UIManager, and each success
 * ends in Celebrate, which plays a sound and a burst at the amount concerned.
 */
#include "game/store_computer/ShopIAPPanel.h"
#include "engine/core/Numbers.h"
#include "game/ads_analytics/AdsManager.h"
#include "game/game_ui/Burst.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/SoundManager.h"
#include "game/game_ui/UIManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// A row's index also finds its text in _cashAmountTexts and is what the button passes on to the
// purchase.
struct ExchangeRate { int energy; const char* icon; };

// From 10 on, because cash is rounded to tens: less energy would bring none.
constexpr ExchangeRate kExchangeRates[] = {{10, "🪙"}, {25, "💵"}, {50, "💰"}, {100, "🏦"}};
constexpr float kFreeAmount = 10;

// A multiplier of 1.5 gives 15; zero or a negative one counts as not set and gives the plain 10.
int FreeAmount(float multiplier) { return Truncate(multiplier > 0 ? kFreeAmount * multiplier : kFreeAmount); }
// Used both for the figure on the card and for the payment, so the two follow the same rounding.
int CashFor(const ExchangeRate& rate) { return UIManager::Get().ConvertCashFromEnergy(rate.energy, 10, false); }

// The label starts empty and is bound to amount, through which OpenShopPanel later fills it in.
Node FreeCard(const char* icon, const char* term, Ref<Text>* amount, Action press)
{
    return Row{.look = Surface::Offer, .width = kFill, .gap = 16, .padX = 24}(
        Overlay{.width = 210, .height = 210}(
            Rays(320, 0xFFFFFF), Column{.look = Surface::Knob, .width = 190, .height = 190}, Floating(Icon{.icon = icon, .size = 136})),
        Column{.gap = 10}(
            Label{.term = term, .role = TextRole::Heading}, Label{.term = "", .role = TextRole::FigureBig, .as = amount},
            PushButton{.term = "WatchForFree", .press = std::move(press), .icon = "🎬", .width = 260, .name = term}));
}
}

Node ShopIAPPanel::Layout()
{
    auto burst = std::make_unique<Burst>();
    // The plain pointer is taken before ownership moves into the tree. Moving the unique_ptr
    // leaves the Burst where it is, so the pointer holds as long as the tree keeps it.
    _burst = burst.get();
    // Sized before any card is made, because each card takes the address of its element and a
    // later resize could move them all.
    _cashAmountTexts.resize(std::size(kExchangeRates));
    return Overlay{.width = kFill, .height = kFill}(
        Column{.width = kFill, .height = kFill, .gap = 22, .align = Align::Stretch}(
            Row{.height = kFill, .gap = 22, .align = Align::Stretch}(
                FreeCard("⚡", "TopUpEnergy", &_freeEnergyText, {this, &ShopIAPPanel::FreeEnergyFromAd}),
                FreeCard("💵", "TopUpCash", &_freeCashText, {this, &ShopIAPPanel::FreeCashFromAd})),
            Label{.term = "CashForEnergy", .role = TextRole::Heading, .align = Align::Start},
            Row{.height = kFill, .gap = 22, .align = Align::Stretch}(
                Each(kExchangeRates, [this](const ExchangeRate&, int index) { return ExchangeCard(index); }))),
        std::move(burst));
}

Node ShopIAPPanel::ExchangeCard(int index)
{
    const ExchangeRate& rate = kExchangeRates[index];
    return Column{.look = Surface::Well, .width = kFill, .gap = 14}(
        Icon{.icon = rate.icon, .size = 140},
        Label{.term = "", .role = TextRole::Figure, .tint = Tint::Good, .as = &_cashAmountTexts[size_t(index)]},
        PushButton{.term = std::to_string(rate.energy), .press = {this, &ShopIAPPanel::PurchaseCashFromEnergy, index},
                   .look = Surface::Energy, .icon = "⚡", .width = 210, .height = 96, .name = "Exchange"});
}

void ShopIAPPanel::OpenShopPanel(bool skipAnimation)
{
    const RewardedAdsConfig& config = AdsManager::Get().RewardedAdsConfig;
    // Both free amounts are kept in fields, so that the ad pays what the card showed even if the
    // configuration changes meanwhile.
    _freeEnergyAmount = FreeAmount(config.baseValueMultiplierEnergy);
    _freeCashAmount = FreeAmount(config.baseValueMultiplierCash);
    _freeEnergyText->SetText(fmt::format("<sprite index=\"0\">+{}", _freeEnergyAmount));
    _freeCashText->SetText(fmt::format("<sprite index=\"1\">+{}", _freeCashAmount));
    // Written anew at each opening, since the rate from energy to cash can differ from the last
    // time.
    for (size_t i = 0; i < _cashAmountTexts.size(); ++i)
        _cashAmountTexts[i]->SetText(fmt::format("<sprite index=\"1\">+{}", CashFor(kExchangeRates[i])));
    Log::Info("Multiplier Updated and the value for cash is {}", UIManager::Get().EnergyToCashFactor());
    ShopSubPanelAnimation::OpenShopPanel(skipAnimation);
}

void ShopIAPPanel::FreeEnergyFromAd()
{
    UIManager::Get().PlayTapSound();
    // The answer arrives when the ad is over, and by then the panel may be gone. The Ref shows
    // that, and then nothing is paid, just as when the ad wasn't watched.
    AdsManager::Get().PlayRewardedAd(AdCallLocation::FreeEnergy, [self = Ref(this)](bool watched) {
        if (!self || !watched) return;
        UIManager::Get().AddEnergy(self->_freeEnergyAmount, EnergySourceType::ExtraEnergy);
        self->Celebrate(*self->_freeEnergyText, {"⚡", "✨"}); });
}

void ShopIAPPanel::FreeCashFromAd()
{
    UIManager::Get().PlayTapSound();
    AdsManager::Get().PlayRewardedAd(AdCallLocation::FreeCash, [self = Ref(this)](bool watched) {
        if (!self || !watched) return;
        UIManager::Get().AddCash(float(self->_freeCashAmount), CashSourceType::FreeCash);
        self->Celebrate(*self->_freeCashText, {"💵", "🪙"}); });
}

void ShopIAPPanel::PurchaseCashFromEnergy(int index)
{
    const ExchangeRate& rate = kExchangeRates[index];
    UIManager& hub = UIManager::Get();
    hub.PlayTapSound();
    // Checked before anything is taken, so a refused exchange changes neither balance.
    if (!ShopManager::Get().HasEnoughEnergy(rate.energy, true)) return;
    hub.DeductEnergy(rate.energy, EnergySinkType::PurchaseCash);
    // Index 1, for example, takes 25 energy, pays CashFor that row and lets the burst start at the
    // second card's figure.
    hub.AddCash(float(CashFor(rate)), CashSourceType::PurchasedFromEnergy);
    Celebrate(*_cashAmountTexts[size_t(index)], {"💵", "🪙"});
}

void ShopIAPPanel::Celebrate(const Widget& amount, std::vector<std::string> pictures)
{
    SoundManager::Get().PlaySound(SoundType::Claim_Tip);
    _burst->Play(amount.Centre(), std::move(pictures));
}
}
