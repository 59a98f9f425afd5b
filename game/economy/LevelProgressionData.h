#pragma once
#include "engine/storage/Json.h"
#include "game/economy/ShopData.h"

namespace Marrowby
{
// A remote table that tunes how the store grows: what levels require, what they unlock, and what that costs.

struct LevelData
{
    int Shop_Level = 0;
    int Experience_Cost = 0; ///< the total needed to reach the level
    std::string Unlock_ID_1, Unlock_ID_2, Unlock_ID_3, Unlock_ID_4, Unlock_ID_5;
    std::string Character_Unlocks; ///< names of CustomersType, comma-separated
    ENGINE_FIELDS(Shop_Level, Experience_Cost, Unlock_ID_1, Unlock_ID_2, Unlock_ID_3, Unlock_ID_4, Unlock_ID_5, Character_Unlocks)
};

struct UpgradeDataJson
{
    std::string Unlock_ID;
    int Cost = 0, XP = 0;
    ENGINE_FIELDS(Unlock_ID, Cost, XP)
};

struct FurnitureData
{
    std::string name; ///< only for people reading the table
    RackType rackType{};
    VariationType variationType{};
    DesignType designType{};
    int unitPrice = 0, refundPrice = 0, xp = 0;
    ENGINE_FIELDS(name, rackType, variationType, designType, unitPrice, refundPrice, xp)
};

struct LevelManagementData
{
    std::vector<LevelData> levelsData;
    ENGINE_FIELDS(levelsData)
};

struct UpgradesData
{
    std::vector<UpgradeDataJson> upgradesShopDataJsons;
    std::vector<std::string> leftOut; ///< identifiers of bad rows: they keep their price, while one without a row becomes free
    ENGINE_FIELDS(upgradesShopDataJsons)
};

struct FurnitureManagementData
{
    std::vector<FurnitureData> furnituresData;
    ENGINE_FIELDS(furnituresData)
};

/// A missing part leaves what it would tune unchanged.
struct LevelProgressionData
{
    std::optional<LevelManagementData> levelManagementData;
    std::optional<UpgradesData> upgradesData;
    std::optional<FurnitureManagementData> furnitureManagementData;
    ENGINE_FIELDS(levelManagementData, upgradesData, furnitureManagementData)
};

/// Rows that can't be read or make no sense are logged and left out. Throws a JsonError if the overall shape is wrong.
LevelProgressionData ReadLevelProgression(const Engine::Json& json);
void ApplyLevelProgression(const LevelProgressionData& data, ShopData& shop);
}
