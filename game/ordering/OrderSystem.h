#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/ordering/DeliverySystemConfig.h"
#include "game/ordering/OrderData.h"
#include <span>

namespace Marrowby
{
/// The queue of ordered goods: one line after the other counts down and arrives in boxes.
class OrderSystem : public AbstractSingleton<OrderSystem>
{
public:
    void OrderItems(std::span<const OrderItem> orders) { NOT_BUILT("the queue of orders"); } ///< paid in this frame
    /// Seconds from now until the last of them would arrive; changes nothing.
    int WaitingTimeFor(std::span<const OrderItem> orders) const { NOT_BUILT("the queue of orders"); return 0; }
    int GetOrderCountOfType(int index, OrderType type) const { NOT_BUILT("the queue of orders"); return 0; } ///< boxes that haven't come yet
    void GetAllFurnitureBoxesCount() { NOT_BUILT("the queue of orders"); }                         ///< adds the racks on order to the layout's counts
    void BoxIsAvailable(int prefSavingIndex) { NOT_BUILT("the queue of orders"); }                 ///< the boxes of that line have come

    void LoadOrderData() { NOT_BUILT("the queue of orders"); }
    void SaveData(bool time) { NOT_BUILT("the queue of orders"); }

    void UpdateDeliverySystemConfig(DeliverySystemConfig config) { NOT_BUILT("the queue of orders"); } ///< from outside: what is out of range is put right
    DeliverySystemConfig deliverySystemConfig;

protected:
    void OnAwake() override {}
};
}
