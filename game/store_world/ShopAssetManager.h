#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/economy/ItemType.h"
#include <vector>

namespace Marrowby
{
/// Everything that stands in the store.
class ShopAssetManager : public AbstractSingleton<ShopAssetManager>
{
public:
    /// What products of the season are worth, on shelves and in stored boxes; they vanish when they are cleared.
    float GetAndClearSeasonPassItemsAmount(bool clearSeasonPassItems) { NOT_BUILT("the value of the season's products"); return 0; }
    float GetAndClearDeprecatedItemsAmount(bool clearDeprecatedItems) { NOT_BUILT("the value of withdrawn products"); return 0; }

    std::vector<ItemType> GetItemTypeStockedOnProductionRacks() const { NOT_BUILT("the products on the shelves"); return {}; }

protected:
    void OnAwake() override;

private:
    void OnCloudConnectionStatusUpdated();
};
}
