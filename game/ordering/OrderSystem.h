#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// The queue of ordered goods.
class OrderSystem : public AbstractSingleton<OrderSystem>
{
public:
    void LoadOrderData() { NOT_BUILT("loading the orders"); }
    void SaveData(bool time) { NOT_BUILT("saving the orders"); }
    void BoxIsAvailable(int prefSavingIndex) { NOT_BUILT("the queue of orders"); } ///< the boxes of that line have come
    void GetAllFurnitureBoxesCount() { NOT_BUILT("the queue of orders"); }        ///< adds the racks on order to the layout's counts

protected:
    void OnAwake() override {}
};
}
