#pragma once
#include "engine/time/Time.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/DecorType.h"
#include "game/kit/hands/EventTypes.h"
#include "game/ordering/DeliverySystemConfig.h"
#include "game/ordering/OrderData.h"
#include <optional>
#include <span>

namespace Marrowby
{
/// The queue of ordered goods: one line after the other counts down and arrives in boxes. The first one waiting is the head.
///
/// Every change is written to the preferences in the frame in which the money goes or the boxes appear, so all three belong to the
/// same saved moment. Time for which the game is closed or paused is made up for afterwards.
class OrderSystem : public AbstractSingleton<OrderSystem>
{
public:
    void OrderItems(std::span<const OrderItem> orders); ///< paid in this frame
    /// Seconds from now until the last of them would arrive; changes nothing.
    int WaitingTimeFor(std::span<const OrderItem> orders) const;
    void OrderDecor(DecorType type, int orderQuantity); ///< arrives at once, bypassing the queue

    bool InstantlyDeliverOrder(int id);       ///< false when that line is no longer waiting
    void BoxIsAvailable(int prefSavingIndex); ///< the boxes of the line at that place have arrived

    const std::vector<OrderItemAsync>& Lines() const { return _orderData.orderedItems; } ///< delivered ones stay for up to a minute
    const OrderItemAsync* Head() const;              ///< none while nothing waits
    const OrderItemAsync* WaitingLine(int id) const; ///< none once it has arrived
    int SecondsLeft(const OrderItemAsync& line) const; ///< behind the head: the line's own time, which hasn't begun
    float WayLeft() const;                             ///< of the last countdown announced, from 1 to 0
    int GetEnergyCost(const OrderItemAsync& line) const;
    int GetOrderCountOfType(int index, OrderType type) const;  ///< boxes that haven't arrived yet
    bool IsOrderPlacedOfType(OrderType type, int index) const; ///< even if it has just arrived
    void GetAllFurnitureBoxesCount();                          ///< adds the racks on order to the layout's counts

    // OrderSystemSave.cpp
    void SaveData();      ///< with the time of day; cheap. Nothing happens before the saved queue is loaded
    void LoadOrderData(); ///< the preferences were replaced: their queue replaces this one

    void UpdateDeliverySystemConfig(DeliverySystemConfig config); ///< from outside: values out of range are corrected
    DeliverySystemConfig deliverySystemConfig;
    bool firstLoaded = false; ///< from the end of the splash on

    Marrowby::OnStartDeliveryProcess OnStartDeliveryProcess; ///< a countdown began, or the lines behind it changed
    Marrowby::OnEndDeliveryProcess OnEndDeliveryProcess;     ///< nothing is waiting any more

protected:
    void OnAwake() override;
    void Update() override;
    void OnApplicationPause(bool paused) override;

private:
    /// When the game stopped, by both clocks.
    struct Absence { Engine::Time::Moment since; double gameTime; };

    int CalculateTimer(int orderQuantity, int pending, int& reducedCount) const;
    size_t GetCurrentOrderIndex() const; // the head's place; the number of lines without one
    int PendingCount() const;
    void ProcessQueue();
    void AnnounceCountdown();
    void TimeCalculation(double secondsAway);
    void Deliver(size_t place);
    void DropDeliveredLines();

    // OrderSystemSave.cpp
    void LoadData();
    void NoteTimeLeft();

    OrderData _orderData;
    std::vector<OrderItemAsync> _ofLaterVersions; // saved again as they were found
    int _lastId = 0;
    double _maxOrderTime = 0;     // game time at which the head arrives
    float _totalDeliveryTime = 0; // seconds that were left at the last announcement
    float _deletionTime = 0;      // seconds since the last clean-up
    std::optional<Absence> _absence; // until it has been made up for
};
}
