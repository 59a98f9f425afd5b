#pragma once
#include "game/customers/AIManager.h"
#include "game/foundation/types/ItemType.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/Rack.h"

namespace Marrowby
{
/// Sets a rack down as if the player had. With a yaw of 0 customers stand on its side towards the door.
inline Rack* PutRack(RackType type, const glm::vec3& place, float yaw)
{
    ShopAssetManager& layout = ShopAssetManager::Get();
    Rack* rack = layout.CreateRack(type, VariationType::Single, DesignType::Default);
    rack->MainTransform()->SetPose(place, Engine::FromEuler({0, yaw, 0}));
    layout.AddRackData(rack->MainTransform());
    AIManager::Get().ScanPath();
    return rack;
}

/// Turns a new store into one with aisles, and fills all shelves.
inline void FurnishBusyStore()
{
    for (const float x : {0.75f, 2.25f}) PutRack(RackType::Fridge, {x, 0, 17.4f}, 0);
    for (const float x : {-2.25f, -0.75f}) PutRack(RackType::DryRack, {x, 0, 17.5f}, 0);
    for (const float z : {12.0f, 13.5f})
    {
        PutRack(RackType::DryRack, {5.6f, 0, z}, 90);
        PutRack(RackType::DryRack, {6.4f, 0, z}, 270);
        PutRack(RackType::VegetableRack, {9.7f, 0, z}, 90);
    }
    ShopAssetManager::Get().FillRackProduction(ItemType::None, false);
}
}
