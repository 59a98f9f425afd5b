// What the player does in the store reaches the tasks that count it.
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/ordering/OrderSystem.h"
#include "game/ordering/ProductUpgradePanel.h"
#include "game/play/UIManager.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/customers/Cashiers.h"
#include "tests/guide/Tasks.h"
#include "tests/services/cleaning/DirtyStore.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
namespace
{
using testing::Contains;
using testing::StartsWith;

struct TasksByPlayTest : DirtyStoreTest
{
    // Reaching level 20 can complete goals by itself. Those are claimed here, before a test
    // begins, so that what the tests read afterwards comes from their own deeds.
    TasksByPlayTest()
    {
        Prefs::SetDayCount(5);
        Prefs::SetSpillClean(1);
        ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, true);
        ReachLevel(world, 20);
        ClaimAll(Goals());
    }

    // Loads a table with this one task. The target of 50 is far above what a test does, so the
    // card keeps showing a count such as 1/50 and doesn't turn to "done". The subject is the
    // number of an ItemType or a RackType for the tasks that ask for one. Doubled braces stand for
    // single ones in the format.
    static void GiveDailyTask(const char* id, int subject = 0)
    {
        Daily().LoadDailyTasksData(fmt::format(R"([{{"id": "{}", "target": 50, "index": {}, "status": "Unlocked"}}])", id, subject));
    }
    // Throws if the loaded table gave no card, so a mistyped id fails loudly.
    static std::string DailyCard() { return CardsOf(Daily()).at(0); }
};
}

TEST_F(TasksByPlayTest, LitterAndSpills)
{
    GiveDailyTask("DailyLitter");
    Drop(0, 2);
    world.Advance(0.2);
    Aim(kOpenFloor + glm::vec3(0, 0.1f, 2));
    world.Strike(Engine::Key::E);
    world.Advance(1.3);
    // Checked before he walks to the bin: the litter counts without having been brought there.
    EXPECT_EQ(DailyCard(), "Litter 1/50");
    StandAt(Places::kRecycleBin + glm::vec3(0, 0, 1.6f));
    Aim(Places::kRecycleBin + glm::vec3(0, 0.6f, 0));
    world.Strike(Engine::Key::E);
    world.Advance(1.5);
    StandAt(kOpenFloor);

    GiveDailyTask("DailySpill");
    const Spillage& spill = Spills().GenerateSpill(Build(RackType::Fridge));
    world.Advance(1.6);
    Aim(spill.Owner()->Position() + glm::vec3(0, 0, 0.1f));
    world.Strike(Engine::Key::E, 8);
    EXPECT_EQ(DailyCard(), "Spill 1/50");
    // Just the count is compared, as the targets of these goals come from the game's own table.
    EXPECT_THAT(CardsOf(Goals()), testing::IsSupersetOf({StartsWith("LitterEngagement 1/"), StartsWith("SpillsEngagement 1/")}));
}

TEST_F(TasksByPlayTest, SalesAndACustomerWhoGetsWhatWasMissing)
{
    LetCashiersServe();
    // The same basket of 3 + 4 apples counts in two ways: as 1 for the checkout and as 7 for the
    // earnings. Each task is loaded before its customer comes, so the first sale doesn't show in
    // the second card.
    for (const auto& [task, card] : {std::pair{"DailyCheckout", "Checkout 1/50"}, {"DailyEarn", "Earn 7/50"}})
    {
        GiveDailyTask(task);
        OneWhoCarries({{ItemType::Apple, 3}, {ItemType::Apple, 4}});
        EXPECT_TRUE(world.AdvanceUntil([&] { return DailyCard() == card; }, 60)) << DailyCard();
    }

    RackOf(RackType::VegetableRack)->GetShelves()[0]->SetData(5, ItemType::Apple, 0, 0);
    NormalCustomer& customer = LetOneIn();
    ASSERT_TRUE(Reaches(customer, CustomerStateType::Browsing));
    // Replaces what he was looking for; entering Browsing again makes him start over with the
    // sugar, which is put on a rack further down.
    customer.ShoppingData().itemToFound = ItemType::Sugar;
    customer.ChangeState(CustomerStateType::Browsing);
    ASSERT_TRUE(world.AdvanceUntil([&] { return customer.ShoppingData().isReacted; }, 60));
    // The reaction to the missing product and 25 s of waiting must not count. Stocking the sugar
    // earlier would leave nothing to prove here.
    world.Advance(25);
    EXPECT_THAT(CardsOf(Goals()), Contains("CustomerNeeds 0/1"));
    RackOf(RackType::DryRack)->GetShelves()[0]->SetData(5, ItemType::Sugar, 0, 0);
    world.Advance(6);
    EXPECT_THAT(CardsOf(Goals()), Contains("CustomerNeeds done"));
}

TEST_F(TasksByPlayTest, OnlyTheAskedRackOrProductCountsAndEachStoredBoxOnce)
{
    // The two products go to racks of different types, and the task asks for the dry one. So of
    // two placed items one counts, the sugar.
    GiveDailyTask("DailyStockProduct", int(RackType::DryRack));
    for (const ItemType product : {ItemType::Apple, ItemType::Sugar})
        RackOf(ShopDataManager::Get().GetItemRackType(product))
            ->GetShelves()[0]
            ->PlaceItem(product, ShopDataManager::Get().GetItemTransform(product), ShelfProdPlacingType::ByPlayer);
    EXPECT_EQ(DailyCard(), "Stock 1/50");

    GiveDailyTask("DailyOrderProduct", int(ItemType::Sugar));
    // The boxes of the asked product count, not the lines or the whole order: 3, rather than 1 or
    // 5.
    OrderSystem::Get().OrderItems(
        std::vector<OrderItem>{{int(ItemType::Sugar), 3, OrderType::Product}, {int(ItemType::Apple), 2, OrderType::Product}});
    EXPECT_EQ(DailyCard(), "Order 3/50");

    Rack* rack = Layout().CreateRack(RackType::Storage, VariationType::Single, DesignType::Default);
    StorageShelf& shelf = *dynamic_cast<StorageRack&>(*rack).GetShelves().front();
    ProductBox& box = *BoxAt(ItemType::Apple, kOpenFloor);
    // Putting the same box back must add nothing, so the goal stays at 1 after two placements.
    shelf.PlaceItem(box);
    shelf.RemoveBox(box);
    shelf.PlaceItem(box);
    EXPECT_THAT(CardsOf(Goals()), Contains(StartsWith("StorageEngagement 1/")));
}

TEST_F(TasksByPlayTest, WherePricesFollowLevelsAStockedProductIsToBeUpgradedAsLongAsItCan)
{
    // Set before the tasks are refreshed, since the upgrade task depends on this kind of pricing.
    RemoteRecord<ProductPriceSystemAbTest>().experienceType = ProductPricingExpType::productUpgrade;
    RackOf(RackType::DryRack)->GetShelves()[0]->SetData(5, ItemType::Sugar, 0, 0);
    // Draws the tasks again at every check for up to 2 s and tells whether the sugar came up. A
    // false answer thus means that it was absent from all of these draws, not just from one.
    const auto asksForSugar = [&] {
        return world.AdvanceUntil([] {
            Daily().RefreshTasks();
            return SubjectOf<ItemType>(DailyTaskId::DailyUpgradeProduct) == ItemType::Sugar; }, 2); };
    ASSERT_TRUE(asksForSugar());
    ShopDataManager::Get().UpdateItemUnitSold(ItemType::Sugar, 1000);
    UIManager::Get().ShowPriceChangePanelImproved(ItemType::Sugar);
    world.Advance(0.5);
    UIManager::Get().productUpgradePanel->UpgradeProductLevelWithEnergy();
    // With a target of 1 the card says "done" at once, with a higher one it shows the count; both
    // are right.
    EXPECT_THAT(CardsOf(Daily()), Contains(testing::AnyOf(StartsWith("Upgrade 1/"), "Upgrade done")));
    // One call for each level there is, so the top is reached from wherever the sugar stands after
    // the upgrade above.
    for (int level = 0; level < kTopProductLevel; ++level) ShopDataManager::Get().UpgradeItemLevel(ItemType::Sugar);
    EXPECT_FALSE(asksForSugar());
}
}
