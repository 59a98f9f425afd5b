#pragma once
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/NormalCustomer.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/play/Gate.h"
#include "game/store/ShopManager.h"
#include "tests/customers/Cashiers.h"
#include "tests/store/Stock.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
/// Three wait at a counter while one more shops.
struct OwnLines
{
    const OwnTables tables{
        {"json_tests/SecondCashCounter.json", "", {{"lineLimit", 3}, {"additionalCustomer", 1}, {"capacityUpgradeCount", 1}}}};
};

/// A new store behind its splash, closed and with bare shelves. The street is empty until a test asks for people.
class ShoppersTest : OwnLines, public StockTest
{
protected:
    ShoppersTest() { EmptyTheStreet(); }

    static CustomerAIManager& Customers() { return CustomerAIManager::Get(); }
    /// Call it again after a restart.
    static void EmptyTheStreet()
    {
        Customers().maxPopulation = 0;
        for (const auto& customer : Customers().Customers())
            if (customer->StateType() == CustomerStateType::Roaming) customer->DisableCustomer();
    }
    static void FillTheStreet(int people = 18) { for (int i = 0; i < people; ++i) Customers().SpawnRoamingCustomer(); }

    static void StockTheShelves() { Layout().FillRackProduction(ItemType::None, false); }
    static void SetGate(bool open) { ShopManager::Get().shopGate->ShopOpenClose(open, true); }

    /// Somebody at the door who comes in, whether the store wants it or not.
    static NormalCustomer& LetOneIn()
    {
        return Customers().SpawnCustomer(CustomerStateType::EnteringShop, {.skinIndex = 0}, Places::kShopFront);
    }
    /// Somebody at the entrance who has these goods and looks for a counter.
    static NormalCustomer& OneWhoCarries(std::vector<PurchasedItem> goods)
    {
        return Customers().SpawnSavedCustomer({.purchasedItems = goods, .itemTypesPurchased = {goods.front().itemType}});
    }

    bool Reaches(const CustomerBase& customer, CustomerStateType state, double seconds = 60)
    {
        return world.AdvanceUntil([&] { return customer.StateType() == state; }, seconds);
    }
};
}
