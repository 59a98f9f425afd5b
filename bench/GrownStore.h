#pragma once
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/RackFile.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/store/ShopManager.h"

/// The largest store that is measured: level 50 with every expansion, 300 racks and 5,000 units.
namespace Marrowby::GrownStore
{
constexpr size_t kRacks = 300, kUnits = 5000;

/// Racks back to back, from the front to the rear of both rooms, with aisles just wide enough for one.
inline RackData Layout()
{
    constexpr float kAislePitch = 1.94f, kHalfDepth = 0.265f, kRackWidth = 1.21f, kFrontAisle = 1.3f; // metres
    constexpr float kOfAQuarterTurn = 0.70710678f; // in a quaternion
    constexpr Places::Area kAroundTill{-1.4f, 2.9f, 8, 16};
    RackData layout;
    for (const Places::Area& room : {Places::kSalesFloor, Places::kStorageRoom})
        for (float x = room.left + 1.45f; x < room.right - 0.5f; x += kAislePitch)
            for (float z = room.front + kFrontAisle + kRackWidth / 2; z < room.back - kRackWidth / 2; z += kRackWidth)
                for (const float side : {-1.0f, 1.0f})
                    if (!kAroundTill.Contains({x, 0, z}) && layout.objectDatas.size() < kRacks)
                        layout.objectDatas.push_back({.position = {x + side * kHalfDepth, 0, z},
                                                      .rotation = {0, -side * kOfAQuarterTurn, 0, kOfAQuarterTurn},
                                                      .rackType = RackType::DryRack});

    constexpr ItemType kGoods[] = {ItemType::Bread, ItemType::Sugar, ItemType::Flour, ItemType::Tea_Black, ItemType::Oil};
    constexpr size_t kShelves = 3 * kRacks;
    for (size_t shelf = 0; shelf < kShelves; ++shelf)
        layout.objectDatas.at(shelf / 3).leftShelves.push_back(
            {.itemType = int32_t(kGoods[shelf % std::size(kGoods)]),
             .quantity = int32_t(kUnits * (shelf + 1) / kShelves - kUnits * shelf / kShelves)});
    return layout;
}

/// For a running game that has already loaded the layout.
inline void OpenAllRooms()
{
    constexpr int kLevel = 50;
    ShopDataManager& economy = ShopDataManager::Get();
    Prefs::SetUserLevel(kLevel);
    Prefs::SetUserXp(economy.GetShopLevelWiseXp(kLevel).min);
    for (int step = 0; step < Places::kShopExpansions; ++step) economy.ShopExpansionPurchased(step);
    for (int step = 0; step < Places::kStorageExpansions; ++step) economy.StorageExpansionPurchased(step);
    ShopManager::Get().ExpandShopArea();
    ShopManager::Get().ExpandShopStorageArea();
}
}
