/*
 * Keeps a queue in which one line at a time counts down and is then turned into boxes. OrderItems
 * appends lines with their timers; Update delivers the head when its time is up, and
 * InstantlyDeliverOrder delivers a waiting line before that. Only the head has a deadline,
 * _maxOrderTime in game time, so code that changes the head must set or shift it and then announce
 * the countdown. A line passes through two flags: deliveryInitiated ends its wait, and delivered,
 * set by BoxIsAvailable, lets the regular clean-up drop it.
 */
#include "game/ordering/OrderSystem.h"
#include "engine/storage/Storage.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/NotificationManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/SoundManager.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/TutorialSequence.h"
#include "game/ordering/DeliveryRules.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
namespace
{
constexpr int kTutorialDeliverySeconds = 10;
constexpr int kLastLevelOfQuickDeliveries = 2;
constexpr float kSecondsBetweenCleanUps = 60;

bool IsWaiting(const OrderItemAsync& line) { return !line.deliveryInitiated; }

bool TutorialAwaitsDelivery()
{
    const AlertSystem& tutorial = AlertSystem::Get();
    return tutorial.IsActive(AlertName::DeliveryWaiting) || tutorial.IsActive(AlertName::DeliveryWaiting2);
}

/// Of the last line with that product.
int BoxesOrderedOf(ItemType product, std::span<const OrderItem> orders)
{
    int boxes = 0;
    for (const OrderItem& order : orders)
        if (order.orderType == OrderType::Product && order.index == int32_t(product)) boxes = order.quantity;
    return boxes;
}

void TellTutorialAndTasksOfOrder(std::span<const OrderItem> orders)
{
    if (AlertSystem& tutorial = AlertSystem::Get(); tutorial.IsActive(AlertName::Order3Product))
    {
        const bool asksForBread = ShopDataManager::Get().economyExperience == EconomyExperience::Experience_v1130;
        tutorial.UpdateAlertProgress(float(BoxesOrderedOf(asksForBread ? ItemType::Bread : ItemType::Cereal_Fruit_Loops, orders)), false);
    }
    for (const OrderItem& order : orders)
        if (order.orderType == OrderType::Product)
            TaskReports::UpdateTaskProgress(DailyTaskId::DailyOrderProduct, float(order.quantity), order.index);
}

void TellTutorialOfArrival()
{
    // An arrival completes the waiting step that is active. Otherwise it marks one in advance: the
    // first, or the second if the first is already completed.
    AlertSystem& tutorial = AlertSystem::Get();
    if (TutorialAwaitsDelivery()) tutorial.OnAlertStepCompleted();
    else if (!tutorial.IsStepCompleted(AlertName::DeliveryWaiting))
    {
        tutorial.TrackTutorialStep(TutorialStepType::orderDelivered);
        tutorial.MarkCompleted(AlertName::DeliveryWaiting);
    }
    else if (!tutorial.IsStepCompleted(AlertName::DeliveryWaiting2)) tutorial.MarkCompleted(AlertName::DeliveryWaiting2);
}

void LogCatchingUp()
{
    const std::optional<AlertName> step = AlertSystem::Get().activeAlert;
    Engine::Log::Info("LOG STEP :: {} :: {}", step ? Engine::NameOf(*step) : "", step == AlertName::DeliveryWaiting ? "True" : "False");
    Engine::Log::Info("Delivery Initiated 2");
}

void TellPlayerOfArrival(const OrderItemAsync& line, bool cameWithOthers)
{
    SoundManager::Get().PlaySound(SoundType::OrderArrival);
    Toasts::SetToastParameter("GOODS", OrderName(line.type, line.index));
    Toasts::ShowNews(cameWithOthers ? LocalizationType::OrdersArrived : LocalizationType::OrderArrived);
}
}

void OrderSystem::OnAwake()
{
    CloudFileStorageHandler::onPrefsWanted.Add(this, &OrderSystem::SaveData);
    BoxDataManager::onOrderArrived.Add(this, &OrderSystem::BoxIsAvailable);
}

void OrderSystem::UpdateDeliverySystemConfig(DeliverySystemConfig config) { deliverySystemConfig = WithinLimits(std::move(config)); }

// Ordering

/// `reducedCount`: how many lines have had a new player's shorter time; afterwards including this one.
int OrderSystem::CalculateTimer(int orderQuantity, int pending, int& reducedCount) const
{
    // Comes before the counting, so a tutorial delivery doesn't use up one of the shortened ones.
    if (TutorialAwaitsDelivery()) return kTutorialDeliverySeconds;
    const DeliverySystemConfig& config = deliverySystemConfig;
    const int seconds = DeliverySeconds(config, orderQuantity, pending);
    const bool isNewPlayer = Prefs::UserLevel() <= kLastLevelOfQuickDeliveries && reducedCount < config.instantDeliveriesCount;
    // A multiplier of 0 or less turns the shortening off, and the line isn't counted. Otherwise
    // the product is cut to whole seconds: 0.5 times 45 gives 22.
    if (!isNewPlayer || config.instantDeliveriesMultiplier <= 0) return seconds;
    ++reducedCount;
    return int(config.instantDeliveriesMultiplier * float(seconds));
}

int OrderSystem::WaitingTimeFor(std::span<const OrderItem> orders) const
{
    // Both counts are local and raised here as OrderItems would raise them, so the forecast
    // matches the timers it would set. The times are added up because the lines run one after the
    // other.
    int seconds = 0, pending = PendingCount(), reducedCount = Prefs::InstantDeliveriesCount();
    for (const OrderItemAsync& line : Lines())
        if (IsWaiting(line)) seconds += SecondsLeft(line);
    for (const OrderItem& order : orders) seconds += CalculateTimer(order.quantity, pending++, reducedCount);
    return seconds;
}

void OrderSystem::OrderItems(std::span<const OrderItem> orders)
{
    if (orders.empty()) return;
    TellTutorialAndTasksOfOrder(orders);
    // Asked before the lines are added, since afterwards there is a head in any case.
    const bool wasIdle = !Head();
    int reducedCount = Prefs::InstantDeliveriesCount();
    for (const OrderItem& order : orders)
    {
        // PendingCount is asked anew for each line, so those just added count too: with two
        // waiting, the next two lines get 2 and 3.
        const int timer = CalculateTimer(order.quantity, PendingCount(), reducedCount);
        _orderData.orderedItems.push_back(
            {.index = order.index, .quantity = order.quantity, .type = order.orderType, .timer = timer, .id = ++_lastId});
    }
    Prefs::SetInstantDeliveriesCount(reducedCount);
    // ProcessQueue would give a running head its whole timer again, so it is only for a queue that
    // was idle.
    if (wasIdle) ProcessQueue();
    else AnnounceCountdown();
    SaveData();
    Engine::Storage::Flush();
}

void OrderSystem::OrderDecor(DecorType type, int orderQuantity) { BoxDataManager::Get().SpawnDecorBox(type, orderQuantity); }

// Waiting

void OrderSystem::Update()
{
    using Engine::Time;
    if (!firstLoaded && StaticDataManager::AllDataLoaded() && !SplashScreenManager::isLoading) LoadData();

    // Not when the pause ends: only a frame knows the time of day. What the game's clock has counted since isn't counted again.
    if (const std::optional<Absence> absence = std::exchange(_absence, std::nullopt))
        TimeCalculation(std::chrono::duration<double>(Time::Utc() - absence->since).count() - (Time::Now() - absence->gameTime));
    else if (const OrderItemAsync* head = Head(); head && SecondsLeft(*head) == 0) InstantlyDeliverOrder(head->id);

    _deletionTime += Time::Delta();
    if (_deletionTime >= kSecondsBetweenCleanUps) DropDeliveredLines();
}

void OrderSystem::OnApplicationPause(bool paused)
{
    if (!paused || !firstLoaded) return;
    // Both clocks are noted because the game's may have counted part of the absence: of 100
    // seconds by the time of day, 3 counted by the game leave 97 to make up. A second pause before
    // the next Update keeps the first moment, so nothing in between is lost.
    if (!_absence) _absence = Absence{Engine::Time::Utc(), Engine::Time::Now()};
    SaveData();
    // Rounded up to whole minutes: 60 seconds give 1, 61 give 2, and an empty queue gives 0 and no
    // notification.
    if (const int minutes = (WaitingTimeFor({}) + 59) / 60; minutes > 0) NotificationManager::SetDeliveryNotification(minutes);
}

/// Begins the head's countdown.
void OrderSystem::ProcessQueue()
{
    if (const OrderItemAsync* head = Head()) _maxOrderTime = Engine::Time::Now() + head->timer;
    AnnounceCountdown();
}

void OrderSystem::AnnounceCountdown()
{
    if (!Head()) return OnEndDeliveryProcess.Raise();
    // WayLeft is measured against this, so an announcement starts it afresh, even one made only
    // because lines were added.
    _totalDeliveryTime = float(_maxOrderTime - Engine::Time::Now());
    OnStartDeliveryProcess.Raise(_totalDeliveryTime, PendingCount() - 1, Lines());
}

/// Delivers what would have arrived in the meantime; the rest of the time is taken off the next line.
void OrderSystem::TimeCalculation(double secondsAway)
{
    if (!Head()) return;
    // Shifting the deadline carries the surplus over. With 30 seconds left, 60 for the next line
    // and 50 away, it lies 20 in the past: the head arrives, and adding the next line's 60 leaves
    // 40.
    _maxOrderTime -= std::max(secondsAway, 0.0); // turning back the clock doesn't delay a box
    std::vector<OrderItemAsync> arrived;
    while (Head() && SecondsLeft(*Head()) == 0)
    {
        LogCatchingUp();
        arrived.push_back(*Head());
        // Makes the next waiting line the head, so the loop ends when the queue is empty or a line
        // has time left.
        Deliver(GetCurrentOrderIndex());
        if (Head()) _maxOrderTime += Head()->timer;
    }
    if (!arrived.empty())
    {
        TellPlayerOfArrival(arrived.front(), arrived.size() > 1);
        AnnounceCountdown();
    }
    SaveData();
}

// Arriving

bool OrderSystem::InstantlyDeliverOrder(int id)
{
    const OrderItemAsync* line = WaitingLine(id);
    if (!line) return false;
    Engine::Log::Info("Delivery Initiated {}", SecondsLeft(*line) > 0 ? 1 : 3);
    // Head() isn't null, as this line is itself waiting. It is asked before Deliver, after which
    // the head may be another line.
    const bool countsAsHead = line->timer == Head()->timer; // also a later line with the same time: the countdown restarts
    TellPlayerOfArrival(*line, false);
    Deliver(size_t(line - Lines().data()));
    // When a line further back was delivered, the head keeps its deadline and only the shorter
    // queue is announced.
    if (countsAsHead) ProcessQueue();
    else AnnounceCountdown();
    SaveData();
    return true;
}

/// A line whose boxes can't be made stays undelivered, and is tried again after the next start.
void OrderSystem::Deliver(size_t place)
{
    OrderItemAsync& line = _orderData.orderedItems[place];
    // Set before the boxes are made and whether or not that succeeds: the line stops being the
    // head, so it isn't delivered again in every frame. That the boxes exist is noted separately,
    // in BoxIsAvailable.
    line.deliveryInitiated = true;
    BoxDataManager& boxes = BoxDataManager::Get();
    if (line.type == OrderType::Product) boxes.SpawnProductBox(ItemType(line.index), line.quantity, int(place));
    else if (line.type == OrderType::Furniture) boxes.SpawnRackBox(line.index, line.quantity, int(place));
    else if (line.type == OrderType::CashCounter) boxes.SpawnCashCounterBox(CashCounterType(line.index), line.quantity, int(place));
    TellTutorialOfArrival();
}

void OrderSystem::BoxIsAvailable(int prefSavingIndex)
{
    // A negative place becomes a huge size_t and fails this check, so it changes nothing.
    if (size_t(prefSavingIndex) < Lines().size()) _orderData.orderedItems[size_t(prefSavingIndex)].delivered = true;
}

void OrderSystem::DropDeliveredLines()
{
    _deletionTime = 0;
    // Later lines move forward here, so places in the queue and pointers from Head or WaitingLine
    // don't outlast it; ids do.
    if (std::erase_if(_orderData.orderedItems, std::mem_fn(&OrderItemAsync::delivered)) > 0) SaveData();
}

// Queries

size_t OrderSystem::GetCurrentOrderIndex() const { return size_t(std::ranges::find_if(Lines(), IsWaiting) - Lines().begin()); }
int OrderSystem::PendingCount() const { return int(std::ranges::count_if(Lines(), IsWaiting)); }

const OrderItemAsync* OrderSystem::Head() const
{
    const size_t place = GetCurrentOrderIndex();
    return place < Lines().size() ? &Lines()[place] : nullptr;
}

const OrderItemAsync* OrderSystem::WaitingLine(int id) const
{
    const auto line = std::ranges::find(Lines(), id, &OrderItemAsync::id);
    return line != Lines().end() && IsWaiting(*line) ? &*line : nullptr;
}

int OrderSystem::SecondsLeft(const OrderItemAsync& line) const
{
    // Compared by address, so the argument must be the element in the queue: a copy of the head
    // would give its stored timer instead of the time left.
    if (&line != Head()) return line.timer;
    // Rounded up and kept from going below 0, so 0 means that the time is over, within the slack.
    // Update and TimeCalculation deliver on exactly that value.
    return int(std::ceil(std::max(_maxOrderTime - Engine::Time::Now() - Engine::Time::kSlack, 0.0)));
}

float OrderSystem::WayLeft() const
{
    // The total is 0 until something has been announced; the check avoids dividing by it.
    return _totalDeliveryTime > 0 ? std::clamp(float(_maxOrderTime - Engine::Time::Now()) / _totalDeliveryTime, 0.0f, 1.0f) : 0;
}

int OrderSystem::GetEnergyCost(const OrderItemAsync& line) const { return SpeedUpPrice(deliverySystemConfig, SecondsLeft(line)); }

int OrderSystem::GetOrderCountOfType(int index, OrderType type) const
{
    int boxes = 0;
    // Goes by delivered and not by the countdown, so a line whose time is up but whose boxes don't
    // exist yet still counts.
    for (const OrderItemAsync& line : Lines())
        if (line.index == index && line.type == type && !line.delivered) boxes += line.quantity;
    return boxes;
}

bool OrderSystem::IsOrderPlacedOfType(OrderType type, int index) const
{
    return std::ranges::any_of(Lines(), [&](const OrderItemAsync& line) { return line.index == index && line.type == type; });
}

void OrderSystem::GetAllFurnitureBoxesCount()
{
    for (const OrderItemAsync& line : Lines())
    {
        // The type is checked before GetRack, since the index of other lines isn't a place in the
        // catalogue.
        if (line.type != OrderType::Furniture || line.delivered) continue;
        const Furniture& rack = ShopDataManager::Get().GetRack(line.index);
        ShopAssetManager::Get().UpdateRacksList(rack.rackType, rack.variationType, rack.designType, line.quantity);
    }
}
}
