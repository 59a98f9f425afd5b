/*
 * Adds up what the player owns, once from the living scene and once from the save files, so that a
 * test can compare the two. InWorld walks over racks, boxes, shelves and baskets; InFiles decodes
 * the files and goes through the same kinds of things as records. Both end in the same Count and
 * CentsFor helpers, so a difference comes from the sources and not from the arithmetic. InWorld
 * has to finish its racks first, because the set of counted racks decides which shelves and stored
 * boxes count.
 */
#include "tests/store/Belongings.h"
#include "engine/objects/World.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerData.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/saves/BoxFile.h"
#include "game/foundation/saves/RackFile.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include <numeric>
#include <set>

namespace Marrowby
{
namespace
{
template <class T> std::vector<T*> Every() { return Engine::World::Current().FindAll<T>(true); }

int CentsForRack(RackType type, VariationType variation, DesignType design)
{
    return Belongings::CentsFor(ShopDataManager::Get().GetRack(type, variation, design));
}

void Count(Belongings& belongings, ItemType type, int units)
{
    // operator[] would create an entry even for zero units, and a map that holds Flour with 0
    // isn't equal to one without Flour.
    if (units != 0) belongings.units[type] += units;
}

void Count(Belongings& belongings, const std::vector<PurchasedItem>& basket)
{
    for (const PurchasedItem& unit : basket) Count(belongings, unit.itemType, 1);
}
}

// 40 percent of the price, in cents: 12.34 gives 493.6, rounded to 494. Rounding per rack keeps
// the sums whole numbers that can be compared exactly.
int Belongings::CentsFor(const Furniture& rack) { return int(std::lround(40 * rack.unitPrice)); }

Belongings Belongings::InWorld()
{
    Belongings all;
    std::set<const Engine::Object*> racks;
    for (const Rack* rack : Every<Rack>())
    {
        // One that was sold or packed is still seen for a moment.
        const auto* held = dynamic_cast<const ShopAsset*>(InteractionSystem::Get().interactionPicked.Get());
        // A lifted rack counts through the hand that holds it, even if the list doesn't have it.
        const bool isOwned = std::ranges::count(ShopAssetManager::Get().AllRacks(), rack, &Engine::Ref<Rack>::Get) > 0 ||
                             (held && held->MainTransform() == rack->MainTransform());
        // Racks that share a main transform are one purchase, so just the first one inserted adds
        // its price.
        if (isOwned && racks.insert(rack->MainTransform()).second)
            all.rackCents += CentsForRack(rack->GetRackType(), rack->GetVariationType(), rack->GetDesignType());
    }
    for (const RackBox* box : Every<RackBox>())
        if (!box->isDumping) all.rackCents += CentsForRack(box->rackType, box->variation, box->designType);
    for (const ProductShelf* shelf : Every<ProductShelf>())
        if (racks.contains(shelf->GetRack()->MainTransform())) Count(all, shelf->itemType, shelf->ItemCount());
    for (const ProductBox* box : Every<ProductBox>())
    {
        if (!box->IsEnabled()) continue; // for show, on the stand of free goods
        const Rack* rack = box->Owner()->GetInParents<Rack>();
        // A box inside a rack counts if that rack does; one without a rack above it counts by
        // itself.
        if (!box->isDumping && (!rack || racks.contains(rack->MainTransform()))) Count(all, box->GetItemType(), box->ItemsCount());
    }
    for (const CustomerBase* customer : Every<CustomerBase>()) Count(all, customer->ShoppingData().purchasedItems);
    return all;
}

Belongings Belongings::InFiles()
{
    Belongings all;
    // A missing or unreadable file throws here, so it can't pass for a store without racks.
    const RackData layout = ReadRackFile(Engine::SaveFile::Read("rack.json").value()).value();
    for (const ObjectData& rack : layout.objectDatas)
    {
        all.rackCents += CentsForRack(rack.rackType, rack.variationType, rack.designType);
        for (const auto* side : {&rack.leftShelves, &rack.rightShelves, &rack.frontShelves, &rack.backShelves})
        {
            for (const ShelfData& shelf : *side)
            {
                const int inBoxes = std::reduce(shelf.boxesQuantities.begin(), shelf.boxesQuantities.end());
                // A storage rack keeps its units in boxes: quantities of 8 and 3 make 11. Without
                // boxes the sum is 0.
                const int units = rack.rackType == RackType::Storage ? inBoxes : shelf.quantity;
                if (shelf.itemType != 0) Count(all, ItemType(shelf.itemType), units);
            }
        }
    }
    const std::vector<BoxData> boxes = ReadBoxFile(Engine::SaveFile::Read("box.dat").value()).value();
    for (const BoxData& box : boxes)
    {
        if (box.orderType == OrderType::Product) Count(all, ItemType(box.itemIndex), box.quantity);
        // The index means a rack here, but an ItemType for products.
        if (box.orderType == OrderType::Furniture && box.subCategoryIndex == 0)
            all.rackCents += CentsFor(ShopDataManager::Get().GetRack(box.itemIndex));
    }
    // Unlike the other two files this one may be missing, which counts as no customers.
    const CustomerData customers = DecodeCustomerData(Engine::SaveFile::Read(kCustomersFile).value_or("{}")).value();
    for (const CustomerStateData& customer : customers.customerStateDatas) Count(all, customer.purchasedItems);
    return all;
}

int Belongings::UnitCount() const
{
    int count = 0;
    for (const auto& [_, ofAKind] : units) count += ofAKind;
    return count;
}

std::ostream& operator<<(std::ostream& out, const Belongings& belongings)
{
    for (const auto& [type, count] : belongings.units) out << count << " " << Engine::NameOf(type) << ", ";
    return out << "racks for " << belongings.rackCents << " cents";
}
}
