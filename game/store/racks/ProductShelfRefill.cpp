/*
 * Lets a shelf fill itself up again a bought number of times. Switching it on uses the first
 * refill; after that, each time the last unit goes, `RefillOrEnd` either starts another or
 * switches it off. All units are added at once at size zero and then grow one by one, so they
 * count as stock and are saved before they can be seen.
 */
#include "engine/tween/Tween.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ItemType.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
namespace
{
constexpr float kUnitGrowSeconds = 0.2f; // one after the other
}

void ProductShelf::SetAutoFill(bool isAutoFill, uint8_t totalAutoFillAmount)
{
    if (isAutoFill == isAutoRefill) return;
    isAutoRefill = isAutoFill;
    totalAutoRefillAmount = totalAutoFillAmount;
    currentAutoRefillAmount = 0;
    _priceTag->Redraw();
    ShopAssetManager::Get().SaveDataToLocal();
    if (isAutoFill) RefillShelf();
}

void ProductShelf::RefillOrEnd()
{
    // With 3 bought, switching on uses the first, the next two sell-outs use the others, and the
    // third sell-out ends it.
    if (currentAutoRefillAmount < totalAutoRefillAmount) return RefillShelf();
    SetAutoFill(false, 0);
    _priceTag->ShowSoldOut();
}

void ProductShelf::RefillShelf()
{
    if (IsRefilling() || itemType == ItemType::None) return;
    const Item& item = ShopDataManager::Get().GetItem(itemType);
    const glm::quat turn = TurnOf(item);
    const size_t first = _units.size(); // a shelver may have been quicker than the purchase
    while (_units.size() < CapacityFor(item)) AddUnit(item, turn)->SetLocalScale(0);
    if (currentAutoRefillAmount < totalAutoRefillAmount) ++currentAutoRefillAmount;
    _priceTag->Redraw();
    ShopAssetManager::Get().SaveDataToLocal();
    _refilling = StartRoutine(RefillItemsOnShelf(first));
}

Engine::Routine ProductShelf::RefillItemsOnShelf(size_t first)
{
    // The size is read anew each round, as it may shrink during the wait. Growing 12 units takes
    // 2.4 seconds.
    for (size_t i = first; i < _units.size(); ++i) // customers take from the other end meanwhile
    {
        Engine::Tween::Scale(_units[i].Get(), 1.0f, kUnitGrowSeconds, {.ease = Engine::Ease::OutBack});
        co_await Engine::Seconds(kUnitGrowSeconds);
    }
}
}
