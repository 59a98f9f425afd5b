/*
 * Lays out the panel that shows the next courier riding to the store and sells his immediate
 * arrival. Prepare sets the price on the energy button, while ShowTime is fed from outside and
 * moves the clock, the road and the bike together. Both buttons lead to CallDeliveryBoy, and both
 * ways of paying end in Recall, which counts the statistics, spawns the courier and closes the
 * panel.
 */
#include "game/services/delivery/panels/SpeedUpDeliveryUIPanel.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/kit/hands/Hands.h"
#include "game/models/services/CourierModel.h"
#include "game/services/delivery/OnlineDeliveryManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// Serves as the bar's width and as the bike's range of travel, so the bike stays at the end of the
// fill.
constexpr float kCourierRoad = 792; // canvas units

// A negative cost in the rules counts as free.
int RecallCost() { return std::max(OnlineDeliveryManager::Get().Rules().energyCostPerDelivery, 0); }
}

Node SpeedUpDeliveryUIPanel::Layout()
{
    using Self = SpeedUpDeliveryUIPanel;
    return kBelowBalances(Card{.title = "CourierNext", .icon = "🛵", .close = [this] { CallClosePanel(); }, .width = kWidth}(
        Row{.look = Surface::Inset, .height = 336}(Overlay{.width = 840, .height = 304}(
            At{kTop, {0, -6}}(Label{.term = "", .role = TextRole::FigureBig, .as = &_uiPanelTimerText}),
            At{kBottom, {0, 26}}(
                Bar{.width = kCourierRoad, .look = Surface::FillGood, .track = Surface::TrackLight, .height = 26, .as = &_road}),
            At{kBottomRight, {10, 34}}(Icon{.icon = "🏪", .size = 130}),
            At{kBottom, {0, 34}}(Column{.as = &_progressBar}(Icon{.icon = PictureOf(CourierPose::Ride), .size = 170})))),
        Row{.gap = 24}(
            PushButton{.term = "CourierCallNow", .press = {this, &Self::CallDeliveryBoy, false}, .look = Surface::Energy, .width = kFill,
                       .height = kButtonHeight, .as = &_energyButton},
            RewardedAdButton{.term = "CourierCallFree", .press = {this, &Self::CallDeliveryBoy, true}, .width = kFill,
                             .height = kButtonHeight})));
}

void SpeedUpDeliveryUIPanel::Prepare()
{
    Hands::Get().RackCancelPlaceClicked();
    _energyButton->Caption()->SetParameter("VALUE", fmt::format("<sprite index=\"0\">{0}", RecallCost()));
    PriceCheck::Set(*_energyButton, {.energy = RecallCost()});
}

void SpeedUpDeliveryUIPanel::ShowTime(const std::string& time, float progress)
{
    _uiPanelTimerText->SetText(time);
    _road->SetFill(progress);
    // The bike is anchored at the middle of the road, hence the half: progress 0 gives -396, 0.25
    // gives -198 and 1 gives 396.
    _progressBar->SetOffset({(progress - 0.5f) * kCourierRoad, _progressBar->Offset().y});
}

void SpeedUpDeliveryUIPanel::CallDeliveryBoy(bool watchAd)
{
    // A press that arrives when the panel is no longer active must not charge or call anybody.
    if (!IsPanelActive()) return;
    const int cost = RecallCost();
    // Recall waits in the advertisement's callback. Its statistic grows by 1 for each call,
    // whereas the energy statistic grows by the energy spent.
    if (watchAd) PlayAd([this] { Recall(DayBasedStatsType::DeliveryRecallsRv, LevelBasedStatsType::DeliveryRecallsRv, 1); });
    else if (PayEnergy(cost)) Recall(DayBasedStatsType::DeliveryRecallsEnergy, LevelBasedStatsType::DeliveryRecallsEnergy, cost);
}

void SpeedUpDeliveryUIPanel::Recall(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel, int amount)
{
    Prefs::AddDayBaseStatsInt(ofDay, amount);
    Prefs::AddLevelBaseStatsInt(ofLevel, amount);
    OnlineDeliveryManager::Get().SpawnDeliveryPerson();
    CallClosePanel();
}
}
