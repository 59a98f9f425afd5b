/*
 * Drops sample boxes onto the pavement for developers. Products, racks and films come from
 * routines that pause before each box, in columns whose x follows from the licence, rack type or
 * film index. The bulk method spawns its boxes in one call, without pauses.
 */
#include "game/economy/ShopDataManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/ProductBox.h"

namespace Marrowby
{
namespace
{
// Columns of samples stand in a row along the pavement, starting at these x.
constexpr float kFirstSampleColumn = -9.5f, kFirstFilmColumn = -4.5f;
constexpr float kRackRow = -1.25f, kRackDropHeight = 5;
constexpr float kSampleDropHeight = 10;
constexpr double kSmallPause = 0.025, kRackPause = 0.1; // seconds between two boxes

Engine::Routine DropEachProduct(BoxDataManager* registry)
{
    // Licence 0, the season's products, is left out. Licence 1 lands at x -9.5, licence 3 at -7.5.
    for (int licence = 1; licence < ShopDataManager::Get().GetItemLicenseCount(); ++licence)
    {
        for (const ItemType type : ShopDataManager::Get().GetItemLicenseItemTypes(licence))
        {
            co_await Engine::RealSeconds(kSmallPause);
            if (Box* box = registry->SpawnProductBox(type)) registry->DropAt(*box, {kFirstSampleColumn + float(licence - 1), 0});
        }
    }
}
}

void BoxDataManager::SpawnEachProductBox() { StartRoutine(DropEachProduct(this)); }
void BoxDataManager::SpawnEachRackBox() { StartRoutine(DropEachRack()); }
void BoxDataManager::SpawnEachRackFilmBox() { StartRoutine(DropEachFilm()); }

Engine::Routine BoxDataManager::DropEachRack()
{
    for (const RackType type : Engine::ValuesOf<RackType>())
    {
        for (const int index : ShopDataManager::Get().GetIndexesOfRackType(type))
        {
            if (FilmTypeOf(ShopDataManager::Get().GetRack(index).designType) != FilmType::None) continue;
            co_await Engine::RealSeconds(kRackPause);
            // Rack types stand 2 apart: the type with value 3 lands at x -3.5. The -1 means that
            // no line of the order queue is told.
            Deliver({.itemIndex = index, .orderType = OrderType::Furniture}, 1, -1, {kFirstSampleColumn + 2 * float(type), kRackRow},
                    kRackDropHeight);
        }
    }
}

Engine::Routine BoxDataManager::DropEachFilm()
{
    for (int index = 0; index < ShopDataManager::Get().GetRackFilmCount(); ++index)
    {
        co_await Engine::RealSeconds(kSmallPause);
        const FilmType type = FilmTypeOf(ShopDataManager::Get().GetRackFilm(index).designType);
        Deliver({.itemIndex = index, .orderType = OrderType::Film, .quantity = kFullBox, .subCategoryIndex = int32_t(type)}, 1, -1,
                {kFirstFilmColumn + float(index), 0}, kSampleDropHeight);
    }
}

void BoxDataManager::BulkProductBoxes()
{
    constexpr int kBoxes = 100, kProducts = 34;
    // The remainder runs from 0 to 33, so adding 1 gives item types 1 to 34 in turn. Of the 100
    // boxes, types 1 to 32 get three each, 33 and 34 two.
    for (int i = 0; i < kBoxes; ++i) SpawnProductBox(ItemType(i % kProducts + 1), 1, -1);
}
}
