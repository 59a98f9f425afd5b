/*
 * These widgets hold no delivery state of their own: each frame they ask OrderSystem again and
 * redraw. SpeedUpButtons knows its line by id and looks it up before each use, because the line
 * can arrive by itself at any moment. Both ways of hurrying end in InstantlyDeliverOrder; energy
 * is paid just before it, whereas an advertisement delivers from its callback.
 */
#include "game/ordering/DeliveryParts.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Purse.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/ordering/OrderSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kRoadStore = 54, kRoadTruck = 58; // sizes
constexpr Colour kFurnitureDisc = 0xD9B48C;
}

Node GoodsOfLine(const OrderItemAsync& line, float size)
{
    // Products are told apart by item type; all other goods share one disc colour and differ by
    // icon.
    if (line.type == OrderType::Product) return OnDisc(ItemType(line.index), size);
    return OnDisc(OrderIcon(line.type, line.index), kFurnitureDisc, size);
}

std::string BoxesOfLine(const OrderItemAsync& line) { return fmt::format("×{}", line.quantity); }

Node DeliveryRoad::Layout()
{
    return Overlay{.width = _width, .height = 64}(
        At{kRight, {0, -12}}(Bar{.width = _width - kRoadStore, .look = Surface::FillGood, .track = _track, .height = 24, .as = &_fill}),
        At{kLeft, {-4, 2}}(Icon{.icon = "🏪", .size = kRoadStore}),
        At{kLeft}(Icon{.icon = "🚚", .size = kRoadTruck, .as = &_truck}));
}

void DeliveryRoad::LateUpdate()
{
    constexpr float kAbove = 8, kBump = 1.2f, kBumpSpeed = 11;
    // For a width of 420 the way is 366 and the truck can travel 366 - 58 = 308. Halfway, left is
    // 154, so the bar is (154 + 29) / 366 = 0.5 full and the truck stands at 54 + 154 = 208. At
    // the end it stops at 54, beside the store instead of on top of it.
    const float way = _width - kRoadStore, left = OrderSystem::Get().WayLeft() * (way - kRoadTruck);
    _fill->SetFill((left + kRoadTruck / 2) / way); // ends below the truck's middle
    _truck->SetOffset({kRoadStore + left, kAbove + kBump * float(std::sin(Time::Now() * kBumpSpeed))});
}

Node SpeedUpButtons::Layout()
{
    return Row{.width = kFill, .gap = 12}(
        RewardedAdButton{.term = "DeliveryFree", .press = {this, &SpeedUpButtons::WatchAdClicked}, .width = 3 * kFill, .height = _height},
        PushButton{.term = "0", .press = {this, &SpeedUpButtons::SpendEnergyClicked}, .look = Surface::Energy, .icon = "⚡",
                   .width = 2 * kFill, .height = _height, .name = "SpeedUp", .as = &_gemsButton});
}

void SpeedUpButtons::LateUpdate()
{
    const OrderSystem& orders = OrderSystem::Get();
    const OrderItemAsync* line = orders.WaitingLine(_lineId);
    // Once the line has gone, the last price stays on the button and only the clicks are blocked
    // below.
    if (line)
    {
        const int price = orders.GetEnergyCost(*line);
        // Label and price check use the same number, so the button can't show one price and be
        // judged by another.
        _gemsButton->Caption()->SetText(std::to_string(price));
        PriceCheck::Set(*_gemsButton, {.energy = price});
    }
    WidgetOf(this)->SetInteractable(line);
}

void SpeedUpButtons::WatchAdClicked()
{
    // The line may have arrived since the last LateUpdate; then no advertisement should be played
    // for nothing.
    if (!OrderSystem::Get().WaitingLine(_lineId)) return;
    // The buttons may be gone when it ends, and the line may have arrived by itself.
    AdsManager::Get().PlayRewardedAd(AdCallLocation::InstantDelivery, [orders = Ref(&OrderSystem::Get()), id = _lineId](bool watched) {
        // The statistics count only advertisements that really delivered something, so they come
        // after the delivery has succeeded.
        if (!watched || !orders || !orders->InstantlyDeliverOrder(id)) return;
        Prefs::AddDayBaseStatsInt(DayBasedStatsType::OrderSpeedupsRv, 1);
        Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::OrderSpeedupsRv, 1); });
}

void SpeedUpButtons::SpendEnergyClicked()
{
    OrderSystem& orders = OrderSystem::Get();
    const OrderItemAsync* line = orders.WaitingLine(_lineId);
    if (!line) return;
    // The price is read once, so the amount checked is the amount deducted. From here on the line
    // is named by id, not by the pointer.
    const int price = orders.GetEnergyCost(*line);
    if (!Purse::HasEnoughEnergy(price, true)) return;
    Purse::DeductEnergy(price, EnergySinkType::InstantDelivery);
    orders.InstantlyDeliverOrder(_lineId);
}
}
