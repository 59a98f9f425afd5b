/*
 * Works out which boxes still fit on the storage racks. The constructor counts the free places and
 * takes off those for boxes on their way in shelvers' arms; FirstToStore then goes through the
 * boxes until one gets a place. The count is made anew for each question, so taking a place in it
 * reserves nothing on the racks.
 */
#include "game/staff/shelvers/StorageRoom.h"
#include "game/staff/EMS.h"
#include "game/staff/shelvers/Shelver.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include <ranges>

namespace Marrowby
{
namespace
{
/// The places on the storage racks. Boxes can take them before they get there.
class StorageRoom
{
public:
    StorageRoom()
    {
        for (const Engine::Ref<Rack>& listed : ShopAssetManager::Get().AllRacks())
        {
            const auto* rack = dynamic_cast<const StorageRack*>(listed.Get());
            if (!rack || !rack->IsOpenToStaff()) continue;
            for (const Engine::Ref<StorageShelf>& shelf : rack->GetShelves())
            {
                // Such a shelf offers no place at all, neither as an empty one nor for more of its
                // product.
                if (shelf->IsAimedAt()) continue;
                if (shelf->HaveItems()) _placesFor[shelf->itemType] += int(kBoxesOnShelf) - shelf->ItemCount();
                else ++_emptyShelves;
            }
        }
        // This has to follow the count of the racks, or there would be no places to take.
        for (const auto& employee : EMS::Get().GetAllEmployees())
            if (const auto* shelver = dynamic_cast<const Shelver*>(employee.Get()))
                for (const ProductBox* carried : shelver->BoxesForStorage()) TakePlaceFor(carried->GetItemType());
    }

    /// False when there is none left for such a box.
    bool TakePlaceFor(ItemType type)
    {
        // A product without a shelf starts at zero. It then claims a whole empty shelf: if that
        // holds four boxes, this one leaves three places for the same product and none for others.
        int& places = _placesFor[type];
        if (places == 0 && _emptyShelves > 0)
        {
            --_emptyShelves;
            places = int(kBoxesOnShelf);
        }
        if (places == 0) return false;
        --places;
        return true;
    }

private:
    std::map<ItemType, int> _placesFor; // on shelves that already hold the product
    int _emptyShelves = 0;
};

ProductBox* FirstToStore(std::ranges::range auto&& boxes)
{
    StorageRoom room;
    for (const Engine::Ref<Box>& listed : boxes)
    {
        auto* box = dynamic_cast<ProductBox*>(listed.Get());
        // TakePlaceFor stands last because it changes the count. When it fails, the search goes
        // on, as a box of another product may still fit.
        if (box && box->IsFreeForStaff() && FloorPlan::PickupAreaAt(box->Owner()->Position()) && room.TakePlaceFor(box->GetItemType()))
            return box;
    }
    return nullptr;
}
}

ProductBox* OldestBoxToStore() { return FirstToStore(BoxDataManager::Get().boxesWeHave()); }
ProductBox* NewestBoxToStore() { return FirstToStore(std::views::reverse(BoxDataManager::Get().boxesWeHave())); }
bool HasPlaceInStorage(const ProductBox& box) { return StorageRoom().TakePlaceFor(box.GetItemType()); }
}
