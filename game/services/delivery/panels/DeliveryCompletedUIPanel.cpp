/*
 * Shows the reward that is owed and pays it once or twice over. Prepare fills in the figures
 * before the panel opens. The claim button, the advertisement and the energy button all end in
 * Pay, which empties the stored reward, books the cash, closes the panel and tells the manager.
 * The amount lives in Prefs, not in the panel.
 */
#include "game/services/delivery/panels/DeliveryCompletedUIPanel.h"
#include "game/economy/Purse.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/models/services/CourierModel.h"
#include "game/services/delivery/DeliveryOrderRules.h"
#include "game/services/delivery/OnlineDeliveryManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kEnergyToDoubleDelivery = 10;
}

Node DeliveryCompletedUIPanel::Layout()
{
    using Self = DeliveryCompletedUIPanel;
    // The two figures start blank because Prepare writes them at each opening. Both offers call
    // ClaimDoubleReward, and the flag tells an advertisement from energy.
    return kBelowBalances(Card{.title = "CourierDelivered", .icon = "🛵", .width = kWidth}(
        Row{.gap = 30}(Icon{.icon = PictureOf(CourierPose::ThumbsUp), .size = 236},
                       Column{.look = Surface::Well, .width = kFill, .gap = 6, .padX = 30, .padY = 34}(
                           Label{.term = "CourierYourReward", .role = TextRole::Label},
                           Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_rewardAmountText})),
        Row{.look = Surface::Offer, .gap = 22, .padX = 30, .padY = 22}(
            Icon{.icon = "🎁", .size = 84},
            Column{.width = kFill, .align = Align::Start}(Label{.term = "CourierDouble", .role = TextRole::Label, .tint = Tint::Ink},
                                                          Label{.term = "", .role = TextRole::Figure, .as = &_doubleAmountText}),
            RewardedAdButton{.term = "WatchAd", .press = {this, &Self::ClaimDoubleReward, true}, .look = Surface::Plain,
                             .role = TextRole::Heading},
            PriceCheck::On(PushButton{.term = std::to_string(kEnergyToDoubleDelivery), .press = {this, &Self::ClaimDoubleReward, false},
                                      .look = Surface::Energy, .icon = "⚡", .name = "SpendEnergy", .as = &_energyButton},
                           {.energy = kEnergyToDoubleDelivery})),
        PushButton{.term = "Claim", .press = {this, &Self::ClaimReward}, .icon = "💵", .height = kButtonHeight, .forfeits = true}));
}

void DeliveryCompletedUIPanel::Prepare()
{
    _rewardAmountText->SetText(DeliveryRewardText(Prefs::OnlineDeliveryReward()));
    _doubleAmountText->SetText(DeliveryRewardText(2 * Prefs::OnlineDeliveryReward()));
    // The single reward is weighed against the energy, since that is what doubling adds: a reward
    // of 30 pays 60, which is 30 more than a plain claim.
    _energyButton->SetActive(Purse::IsWorthEnergy(Prefs::OnlineDeliveryReward(), kEnergyToDoubleDelivery));
}

void DeliveryCompletedUIPanel::ClaimReward()
{
    // A press that arrives after the panel has closed would otherwise report a second claim to the
    // manager.
    if (IsPanelActive()) Pay(1, CashSourceType::DeliveryPerson);
}

void DeliveryCompletedUIPanel::ClaimDoubleReward(bool watchAd)
{
    if (!IsPanelActive()) return;
    const auto payDouble = [this] { Pay(2, CashSourceType::DoubleDeliveryBonus); };
    // The panel stays open during the advertisement. A plain claim in the meantime closes it and
    // drops the pending action, so the reward isn't paid a second time.
    if (watchAd) PlayAd(payDouble);
    else if (PayEnergy(kEnergyToDoubleDelivery)) payDouble();
}

void DeliveryCompletedUIPanel::Pay(int times, CashSourceType source)
{
    // The amount must be read before the next line clears it. With 40 owed and times at 2, 80 is
    // booked, all of it under the one source.
    const float rewardAmount = float(times) * Prefs::OnlineDeliveryReward();
    // A stored reward that isn't zero keeps a waiting courier from spawning his box, so it is
    // cleared before the manager hears of the claim.
    Prefs::SetOnlineDeliveryReward(0);
    Purse::AddCash(rewardAmount, source);
    Prefs::AddDayBaseStatsFloat(DayBasedStatsType::DeliveryBonusCashTotal, rewardAmount);
    Prefs::AddLevelBaseStatsFloat(LevelBasedStatsType::DeliveryBonusCashTotal, rewardAmount);
    CallClosePanel();
    OnlineDeliveryManager::Get().OnRewardClaimed();
}
}
