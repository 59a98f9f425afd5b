/*
 * Opens the shop and its storage room block by block, by sinking walls and switching parts of the
 * scene on or off. Both areas share one helper, which takes the total number of expansions and not
 * the number just added, so the same count can be applied again. A smaller count doesn't bring
 * walls back. Each change to an area ends with a rescan of the walking ground, and nothing happens
 * to the areas while the store's parts aren't set.
 */
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/SplashScreenManager.h"
#include "game/models/street/StoreParts.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
namespace
{
using Parts = std::vector<Engine::Ref<Engine::Object>>;

void Show(const Parts& parts, bool shown)
{
    for (const auto& part : parts) if (part) part->SetActive(shown);
}

void SwitchColliders(Engine::Object& thing, bool on)
{
    for (Engine::Collider* collider : thing.GetAllInChildren<Engine::Collider>(true)) collider->SetEnabled(on);
}

/// Sinks it into the ground; while the game is loading, it is gone at once.
void TakeAway(Engine::Object* wall)
{
    constexpr float kDepth = -10, kSeconds = 4;
    // The colliders go first, so the way is open while the wall is still sinking.
    SwitchColliders(*wall, false);
    if (SplashScreenManager::isLoading || !wall->IsActiveInHierarchy()) return wall->SetActive(false);
    Engine::Tween::Position(wall, Engine::Axis::Y, kDepth, kSeconds, {.ease = Engine::Ease::InOutSine}) // slowly while it is seen
        .Then([wall = Engine::Ref(wall)] { wall->SetActive(false); });
}

void RescanGround()
{
    if (Engine::WalkingGround* ground = Engine::WalkingGround::Current()) ground->Rescan();
}

void OpenBlocks(const std::vector<ExpansionBlock>& blocks, const Parts& finalParts, int count)
{
    // A negative count opens nothing and one that is too large opens all: with 3 blocks, -1 gives
    // 0 and 5 gives 3.
    const size_t opened = std::min(size_t(std::max(count, 0)), blocks.size());
    for (size_t i = 0; i < opened; ++i)
    {
        for (const auto& wall : blocks[i].walls) if (wall) TakeAway(wall.Get());
        Show(blocks[i].wallDecorsCollide, false);
    }
    // With 3 blocks and a count of 1, block 0 has lost its walls and block 1 shows its decor. Once
    // all are open, there is no next block to index, and the final parts appear instead.
    if (opened == blocks.size()) Show(finalParts, true);
    else Show(blocks[opened].wallDecorsCollide, true);
    RescanGround();
}
}

void ShopManager::ExpandShopArea() { ExpandShopArea(ShopDataManager::Get().GetTotalShopExpansionPurchased()); }

void ShopManager::ExpandShopArea(int unlockedExpansions)
{
    if (_parts) OpenBlocks(_parts->shopBlocks, _parts->finalShop, unlockedExpansions);
}

void ShopManager::ExpandShopStorageArea() { ExpandShopStorageArea(ShopDataManager::Get().GetTotalStorageExpansionPurchased()); }

void ShopManager::ExpandShopStorageArea(int unlockedExpansions)
{
    // The first expansion unlocks the room itself, and every later count unlocks it again, which
    // changes nothing.
    if (unlockedExpansions >= 1) ShopStorageRoomAreaUnlock();
    if (_parts) OpenBlocks(_parts->storageBlocks, _parts->finalStorage, unlockedExpansions);
}

void ShopManager::ShopStorageRoomAreaUnlock()
{
    if (!_parts) return;
    Show(_parts->storageLocked, false);
    Show(_parts->storageUnlocked, true);
    RescanGround();
}

void ShopManager::UpgradeCashAndComputerTable()
{
    // Levels begin at 1: without upgrades the counter has level 1, after two it has level 3.
    CashCounterManager::Get().SetLevel(ShopDataManager::Get().GetTotalCashCounterUpgradePurchased() + 1);
}
}
