#pragma once
#include "engine/objects/Template.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/foundation/types/SeasonNameType.h"
#include <string>
#include <vector>

namespace Marrowby
{
enum class ItemType : int32_t;
enum class StorageType : int32_t;

constexpr int kTopProductLevel = 5; ///< the highest that the player can reach

/// One product of the catalogue.
///
/// Prices and licences exist twice, for the old and the new economy; read them through `UnitPrice`, `MarketPrice` and `License`.
struct Item
{
    std::string icon;       ///< a picture
    std::string name;       ///< a text term
    Engine::Template model; ///< one unit
    ItemType itemType{};
    RackType rackType = RackType::VegetableRack;
    StorageType storageType{};
    float unitPrice = 0;   ///< what the store pays for a unit
    float salePrice = 0;   ///< what the player set for the shelf; 0: not set yet
    float marketPrice = 0; ///< what customers find fair
    float oldUnitPrice = 0, oldMarketPrice = 0;
    uint8_t unitCount = 0; ///< in a box
    uint8_t license = 0;   ///< index of the licence that unlocks it; 0 for the season's products
    uint8_t oldLicense = 0;
    bool deactivated = false; ///< withdrawn: sold off at the next start

    // By product level
    std::vector<float> profitLevels; ///< its length is the highest level that is loaded
    std::vector<float> costLevels;
    std::vector<int> sellCriteriaLevels; ///< units sold or store level, depending on the upgrade variant
    std::vector<float> salePriceLevels;  ///< the first is that of level 2
    std::vector<int> gemSellCriteriaLevels;
    int productLevel = 0; ///< as stored: 0 none, 1 the lowest
    int unitSold = 0;

    float UnitPrice() const;
    float MarketPrice() const;
    uint8_t License() const;
    void SetLicense(uint8_t index);
    int ProductLevel() const; ///< 1 to 5 where levels decide prices in the old economy
    void SetProductLevel(int level) { productLevel = level; }
};

/// What the trolley runs on.
struct Battery
{
    std::string icon, name;
    Engine::Template model;
};

/// The products that take the first places in the catalogue during a season.
struct SeasonProductData
{
    SeasonNameType season = SeasonNameType::None;
    std::vector<Item> items;
};

/// The catalogue. Its first six entries are the products of the season.
struct ItemSO
{
    static constexpr size_t kSeasonItems = 6;

    std::vector<Item> items;
    std::vector<SeasonProductData> seasons;
    Battery battery;

    void ClearCurrentSeasonItemSalePriceData();
};
}
