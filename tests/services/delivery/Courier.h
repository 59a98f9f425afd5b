/*
 * Provides a store that is ready for online orders and turns a delivery into short steps. The
 * usual path is CallCourier, Take the bag, PackTheRest, PressCourier and Claim; Deliver joins the
 * three in the middle. The packing and courier steps put the player where he has to be, so they
 * can follow one another from anywhere. The order lives in DeliveryDataManager, and Order reads it
 * afresh at each call.
 */
#pragma once
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/models/goods/RackPlan.h"
#include "game/play/UIManager.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "tests/play/hands/HandsWorld.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
/// A store of level 9 that has bought the online orders, with bread and sugar on its shelves. No courier has been called yet.
class CourierTest : OwnTables, public HandsWorld
{
protected:
    CourierTest()
        : OwnTables{{"json_tests/OnlineDelivery.json", "",
                     {{"introLevel", 9}, {"bonusPercentage", 100}, {"dailyLimit", 6}, {"timeToReturn", 90}, {"energyCostPerDelivery", 1},
                      {"minRewardValue", 20}}},
                    {"economy/services.json", "OnlineDelivery/energy", 30},
                    {"tutorial.json", "sideFlows/OnlineDelivery/OnlineDeliveryPickBox/icon", "🛍️"}}
    {
        Prefs::SetUserLevel(9);
        // The level's least XP is looked up with an index one below the level: 8 for level 9.
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(8));
        Prefs::SetOnlineDeliveryServicePurchased(true);
        StockTheShelves();
    }

    static void StockTheShelves()
    {
        // Clears the whole rack first, so a repeated call brings back the same 8 loaves and 8 bags
        // of sugar, whatever was packed or added.
        for (const auto& shelf : RackOf(RackType::DryRack)->GetShelves()) shelf->ClearAllItems();
        ShelfOf(RackType::DryRack, 1).SetData(8, ItemType::Bread, 0, 0);
        ShelfOf(RackType::DryRack, 2).SetData(8, ItemType::Sugar, 0, 0);
    }

    static OnlineDeliveryManager& Service() { return OnlineDeliveryManager::Get(); }
    static DeliveryBoyHandler* Courier() { return Service().deliveryBoyHandler.Get(); }
    static DeliveryBag* Bag() { return Engine::World::Current().Find<DeliveryBag>(); }
    static std::vector<DeliveryOrder> Order() { return DeliveryDataManager::Order(); }

    /// Until he stands at the kerb and his bag has landed.
    void AwaitCourier(double longest = 20)
    {
        // A failed ASSERT leaves only this helper; a test that must stop as well wraps the call in
        // ASSERT_NO_FATAL_FAILURE.
        ASSERT_TRUE(world.AdvanceUntil([] { return Service().IsPlayerInFrontOfShop(); }, longest));
        world.Advance(3);
    }
    // The courier is remembered at the call, so one who follows him doesn't prolong the wait.
    void AwaitDeparture() { ASSERT_TRUE(world.AdvanceUntil([gone = Engine::Ref(Courier())] { return !gone; }, 45)); }
    /// One who wants three loaves and two bags of sugar.
    void CallCourier()
    {
        const std::vector<DeliveryOrder> order{{ItemType::Bread, 3}, {ItemType::Sugar, 2}};
        // The order is stored before the courier is spawned, so that he comes for this one.
        DeliveryDataManager::SetDeliveryData(DeliveryData{.hasCourier = true, .deliveryOrder = order});
        Service().SpawnDeliveryPerson();
        AwaitCourier();
    }
    static ProductShelf& ShelfWith(ItemType type)
    {
        // Takes the first shelf that has the type in stock, which needn't be the fullest.
        for (const ProductRack* rack : Layout().GetProductionRacks())
            for (const auto& shelf : rack->GetShelves()) if (shelf->itemType == type && shelf->HaveItems()) return *shelf;
        throw std::runtime_error(fmt::format("No shelf has {}", Engine::NameOf(type)));
    }
    /// From above, the middle of a low shelf is hidden by the next one.
    void StandBeforeShelfWith(ItemType type)
    {
        const ProductShelf& shelf = ShelfWith(type);
        StandBefore(shelf);
        world.LookAt(shelf.Owner()->ToWorld(shelf.Room().edge + glm::vec3(0, 0.1f, 0)));
        world.Advance(0.1);
    }
    void Pack(ItemType type, int units)
    {
        // The shelf is chosen once, before the presses, so it must hold all the units. With 0
        // units the player still goes there, and a type that is on no shelf throws.
        StandBeforeShelfWith(type);
        for (int i = 0; i < units; ++i) PressForKey(Engine::Key::E);
    }
    void PackTheRest()
    {
        // Runs over a copy of the order, so packing can't change the list under the loop. With 3
        // wanted and 2 packed, one press follows.
        for (const DeliveryOrder& line : Order()) Pack(line.type, line.quantity - line.purchased);
    }
    /// With the bag that is a hand-over, without it a claim.
    void PressCourier()
    {
        world.Player()->SetPosition({2.4f, 0, -1.4f});
        world.Advance(0.1);
        // Needs a courier who is there; Courier gives null when there is none.
        AimAt(*Courier()->Owner());
        Press();
        world.Advance(1.5);
    }
    void Deliver()
    {
        Take(*Bag());
        PackTheRest();
        PressCourier();
    }
    void Claim(std::string_view button = "Claim")
    {
        PressCourier();
        Engine::Tap(button);
        world.Advance(0.5);
    }
};
}
