/*
 * Asks the player how to pay for an active offer and passes the claim on. OpenRVPanel remembers
 * the offer and builds the question anew each time; its buttons lead to ClaimByAD, ClaimByGem or a
 * plain close. A successful payment ends in the offer's Claim, by way of CloseRVPanel(true) if the
 * panel is still open for that offer.
 */
#include "game/rewards/presents/RVPanel.h"
#include "game/economy/Purse.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/Toasts.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/presents/PresentParts.h"
#include "game/rewards/presents/RVsOfferDatum.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
Node ShowcaseOf(const RVsOfferDatum& offer)
{
    const PresentRules& rules = PresentRules::Get();
    const Gift gift = LookOf(offer.Type()).gift;
    const Showcase showcase{.picture = GiftIcon(gift)};
    const std::string amount = AmountText(offer.Type(), offer.Amount());
    const Gain duration{"⏳", amount, "BoosterMinutes"};
    switch (offer.Type())
    {
    // These two have no effect or duration to explain, so they drop to the plain picture and
    // amount below the switch.
    case RVsOfferType::Cash:
    case RVsOfferType::Energy: break;
    case RVsOfferType::Sneakers:
        return showcase(Gain{"🏃", fmt::format("+{}%", rules.speedMultiplier), "BoosterFaster"},
                        Gain{"up", fmt::format("+{}%", rules.jumpMultiplier), "BoosterHigher"}, duration);
    case RVsOfferType::MultipleBoxes: return showcase(Gain{"📦", std::to_string(rules.boxCapacity), "BoosterBoxes"}, duration);
    }
    return showcase(Gain{LookOf(gift).icon, amount});
}
}

Node RVPanel::Layout() { return kBelowBalances(Column{.as = &_content}); }

void RVPanel::OpenRVPanel(RVsOfferDatum& offer)
{
    // A second press must not swap _rVsOffer under the buttons already on display, and an offer
    // that is waiting or already in use has nothing to claim.
    if (IsPanelActive() || offer.State() != RVsState::Active) return;
    Hands::Get().RackCancelPlaceClicked();
    _rVsOffer = &offer;

    Ask ask{.title = LookOf(offer.Type()).title, .icon = "🎁", .no = {"NoThanks", {this, &RVPanel::CloseRVPanel, false}}};
    // An energy offer has a price of 0, so it can't be paid for with the very thing it gives.
    if (offer.EnergyPrice() > 0) ask.yes.push_back(ForEnergy(offer.EnergyPrice(), {this, &RVPanel::ClaimByGem}));
    ask.yes.push_back(ForAd({this, &RVPanel::ClaimByAD}));
    _content->Clear();
    _content->Put(ask(ShowcaseOf(offer)));
    OpenPanel();
}

bool RVPanel::IsOpenFor(const RVsOfferDatum& offer) const { return IsPanelActive() && _rVsOffer.Get() == &offer; }

void RVPanel::CloseRVPanel(bool isRewardClaimed)
{
    // _rVsOffer isn't cleared on closing, so without this check a late call could claim the offer
    // of an earlier opening.
    if (!IsPanelActive()) return;
    ClosePanel();
    if (isRewardClaimed) _rVsOffer->Claim();
}

void RVPanel::ClaimByAD()
{
    if (!IsPanelActive()) return;
    // The offer travels with the callback, because _rVsOffer may point to another one by the time
    // the advertisement ends.
    AdsManager::Get().PlayRewardedAd(LookOf(_rVsOffer->Type()).placement, {this, &RVPanel::OnAdWatched, _rVsOffer});
}

/// The panel may have been left while the advertisement was on its way.
void RVPanel::OnAdWatched(Ref<RVsOfferDatum> offer, bool success)
{
    if (!success) return;
    // If the panel has since been opened for a different offer, it stays open, and only the offer
    // that was paid for is claimed.
    if (IsOpenFor(*offer)) CloseRVPanel(true);
    else offer->Claim();
}

void RVPanel::ClaimByGem()
{
    if (!IsPanelActive()) return;
    // The balance is read at the press, so energy gained or spent since the panel opened counts.
    // After the toast the panel stays open for another choice.
    if (Prefs::UserEnergy() < _rVsOffer->EnergyPrice()) return Toasts::ShowToast(LocalizationType::NotEnoughEnergy, false);
    // The offer's countdown stands still while the panel is open for it, so it can't run out
    // between the opening and this payment.
    Purse::DeductEnergy(_rVsOffer->EnergyPrice(), EnergySinkType::LocationedReward);
    CloseRVPanel(true);
}
}
