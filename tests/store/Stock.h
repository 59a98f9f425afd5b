#pragma once
#include "engine/text/Texts.h"
#include "engine/ui/Text.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/ToastPanel.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "tests/world/OwnTables.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// A new store behind its splash, and the few moves that most tests of stocking begin with.
class StockTest : OwnBoxes, public testing::Test
{
protected:
    StockTest() { world.WaitForSplash(); }

    static InteractionSystem& Hub() { return InteractionSystem::Get(); }
    static ShopAssetManager& Layout() { return ShopAssetManager::Get(); }
    static BoxDataManager& Boxes() { return BoxDataManager::Get(); }

    /// The oldest of that type; none when there isn't any.
    template <class T = ProductRack> static T* RackOf(RackType type)
    {
        for (const auto& rack : Layout().AllRacks()) if (rack->GetRackType() == type) return dynamic_cast<T*>(rack.Get());
        return nullptr;
    }

    /// How many different ones are in the catalogue, which designers may extend.
    static int KindsSold(OrderType kind)
    {
        const ShopData& shop = ShopDataManager::Get().mainShopDataSo.shop;
        const auto isRack = [](const Furniture& rack) { return !rack.name.empty() && FilmTypeOf(rack.designType) == FilmType::None; };
        switch (kind)
        {
        case OrderType::Product: return Engine::kCountOf<ItemType> - 1 - int(ItemSO::kSeasonItems);
        case OrderType::Furniture: return int(std::ranges::count_if(shop.furnitures, isRack));
        case OrderType::Film: return int(shop.rackFilms.size());
        case OrderType::Decor: return int(shop.decors.size());
        default: throw std::invalid_argument("not counted yet");
        }
    }

    /// A full one on the floor.
    static ProductBox* BoxAt(ItemType type, const glm::vec3& place)
    {
        ProductBox* box = Boxes().SpawnProductBox(type);
        box->Owner()->SetPosition(place);
        return box;
    }

    /// Walks there and takes it with the action button.
    void Take(Box& box)
    {
        world.WalkUpTo(*box.Owner());
        world.Strike(Engine::Key::E);
        world.Advance(1);
    }

    /// What the toast says once it has had time to pop in; empty without one.
    std::string Toast()
    {
        world.Advance(0.85);
        return ToastLabel().Parent()->LocalScale().x > 0.5f ? ToastText() : "";
    }
    static std::string ToastText() { return Engine::Texts::Get(ToastLabel().TermName()); } ///< shown or not
    static const Engine::Text& ToastLabel() { return *Engine::World::Current().Find<ToastPanel>()->ToastText; }

    TestWorld world;
};
}
