#include "game/guide/StoreFacts.h"
#include "game/computer/ComputerCase.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/foundation/SceneRef.h"
#include "game/kit/hands/Hands.h"
#include "game/ordering/OrderSystem.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby::StoreFacts
{
namespace
{
template <class Kind, class Test> Kind* FirstBox(Test isWanted)
{
    for (const Engine::Ref<Box>& listed : BoxDataManager::Get().boxesWeHave())
        if (auto* box = dynamic_cast<Kind*>(listed.Get()); box && isWanted(*box)) return box;
    return nullptr;
}

template <class Test> ProductShelf* FirstShelf(Test isWanted)
{
    for (const ProductRack* rack : ShopAssetManager::Get().GetProductionRacks())
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves())
            if (isWanted(*shelf)) return shelf.Get();
    return nullptr;
}

bool Matches(ItemType wanted, ItemType product) { return wanted == ItemType::None || wanted == product; }
}

ProductBox* HeldProductBox() { return dynamic_cast<ProductBox*>(Hands::Get().interactionPicked.Get()); }

ProductBox* BoxWithGoods(ItemType product)
{
    return FirstBox<ProductBox>([product](const ProductBox& box) { return box.ItemsAvailable() && Matches(product, box.GetItemType()); });
}

ProductBox* EmptyBox()
{
    return FirstBox<ProductBox>([](const ProductBox& box) { return !box.ItemsAvailable(); });
}

Box* BoxWithRack(RackType type)
{
    return FirstBox<RackBox>([type](const RackBox& box) { return box.rackType == type; });
}

ProductShelf* StockedShelf() { return FirstShelf(std::mem_fn(&ProductShelf::HaveItems)); }

ProductRack* RackWithRoomFor(ItemType product)
{
    const ProductShelf* shelf = FirstShelf([product](const ProductShelf& one) {
        return one.CanPlace(product, ShelfProdPlacingType::ByPlayer) == PlacementResult::Success; });
    return shelf ? shelf->ParentRack() : nullptr;
}

int UnitsOnShelves(ItemType product)
{
    int units = 0;
    for (const ProductRack* rack : ShopAssetManager::Get().GetProductionRacks())
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves())
            if (rack->isAccessible && Matches(product, shelf->itemType)) units += shelf->ItemCount();
    return units;
}

bool IsAnythingOnOrder() { return OrderSystem::Get().Head(); }

bool IsComputerOpen()
{
    const auto& computer = SceneRef<ShopExperienceManager>();
    return computer && computer->Get<ComputerCase>()->IsPanelActive();
}
}
