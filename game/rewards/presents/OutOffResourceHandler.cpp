/*
 * Compares the player's balance with a price and offers ways to close the gap. One class serves
 * both currencies: _isCash, fixed at construction, picks the balance, the free amount, the wording
 * and the advertisement. ShowPanel stores the cost, and RefreshPanel works out the figures from it
 * and the current balance. After an advertisement the panel closes if the balance now covers the
 * cost; otherwise it shows what is still missing.
 */
#include "game/rewards/presents/OutOffResourceHandler.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/IShopExperience.h"
#include "game/kit/ads/AdsManager.h"
#include "game/rewards/presents/PresentParts.h"

namespace Marrowby
{
using namespace Engine;

Node OutOffResourceHandler::Layout()
{
    using Self = OutOffResourceHandler;
    WidgetOf(this)->SetLook(Surface::Shade); // otherwise the buttons of the panel below seem to be its own
    const Gift gift = _isCash ? Gift::Cash : Gift::Energy;
    Answer forAd = ForAd({this, &Self::FreeResource});
    // The usual caption gives way to what the player gets: 50 of cash reads "+$50".
    forAd.term = "+" + TextOf(float(FreeAmount()));
    return Ask{.title = _isCash ? "ShortOfCash" : "ShortOfEnergy", .icon = LookOf(gift).icon, .no = {"NoThanks", {this, &Self::Decline}},
               .yes = {{"MoreOffers", {this, &Self::ShowMoreOffer}, "💰", Surface::Energy}, forAd}, .titleAs = &_resourceRequiredInfo}(
        Row{.look = Surface::Well, .height = 210, .gap = 30, .padX = 36}(
            Icon{.icon = GiftIcon(gift), .size = 170},
            Column{.width = kFill, .gap = 16, .align = Align::Stretch}(
                Row{.width = kFill}(Label{.term = "", .role = TextRole::Figure, .as = &_balanceText}, Column{.width = kFill},
                                    Label{.term = "", .role = TextRole::Figure, .tint = Tint::Soft, .as = &_costText}),
                Bar{.width = kFill, .track = Surface::TrackLight, .height = 44, .as = &_covered})));
}

float OutOffResourceHandler::Balance() const { return _isCash ? Prefs::UserCash() : float(Prefs::UserEnergy()); }
int OutOffResourceHandler::FreeAmount() const { return _isCash ? PresentRules::Get().freeCash : PresentRules::Get().freeEnergy; }

std::string OutOffResourceHandler::TextOf(float amount) const
{
    // Energy is shown without its fraction, cut and not rounded: 7.9 becomes 7.
    return _isCash ? Money(amount) : Amount(std::trunc(amount));
}

void OutOffResourceHandler::ShowPanel(float cost)
{
    _cost = cost;
    // Reads _cost, so that has to be set first. If the panel is open already, only its figures
    // change.
    RefreshPanel();
    if (!IsPanelActive()) OpenPanel();
}

// With a cost of 200 and a balance of 50, 150 are missing and the bar is a quarter full.
void OutOffResourceHandler::RefreshPanel()
{
    _resourceRequiredInfo->SetParameter("VALUE", TextOf(_cost - Balance()));
    _balanceText->SetText(TextOf(Balance()));
    _costText->SetText(TextOf(_cost));
    // A balance of 0 or less leaves the bar empty instead of giving it a negative share.
    _covered->SetFill(Balance() > 0 ? Balance() / _cost : 0);
}

void OutOffResourceHandler::Decline() { ClosePanel(); }

void OutOffResourceHandler::FreeResource()
{
    AdsManager::Get().PlayRewardedAd(_isCash ? AdCallLocation::ResourceOfferCash : AdCallLocation::ResourceOfferEnergy,
                                     {this, &OutOffResourceHandler::OnAdWatched});
}

void OutOffResourceHandler::OnAdWatched(bool success)
{
    // Nothing here asks whether the panel is still open: the currency is added even if the player
    // has declined in the meantime.
    if (!success) return;
    if (_isCash) Purse::AddCash(float(FreeAmount()), CashSourceType::ResourceOfferCash);
    else Purse::AddEnergy(FreeAmount(), EnergySourceType::ResourceOfferEnergy);
    // Balance reads the sum after the gain. With a cost of 200, going from 50 to 100 keeps the
    // offer up for another advertisement.
    if (Balance() < _cost) RefreshPanel();
    else if (IsPanelActive()) ClosePanel();
}

void OutOffResourceHandler::ShowMoreOffer()
{
    ClosePanel();
    IShopExperience::Instance()->OpenShopPanel(ShopPanelType::Shop);
}
}
