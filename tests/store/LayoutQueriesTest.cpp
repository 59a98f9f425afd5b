/*
 * Asks the store layout what customers, staff and online orders want to know, and pins down which
 * rack, shelf, box or sum it answers with. The fixture takes the racks of a new store and adds a
 * second dry one. A test then stocks shelves directly through SetData, changes the state, for
 * instance by lifting a rack or buying a licence, and asks again. The order of these steps
 * matters, since several answers depend on what was stocked first or which boxes are already
 * taken.
 */
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/store/Stock.h"

using namespace Marrowby;
using testing::AllOf, testing::Each, testing::ElementsAre, testing::FieldsAre, testing::IsEmpty;
using testing::Not, testing::Optional, testing::Pair, testing::SizeIs;

namespace
{
/// The racks of a new store, and a second dry one.
struct LayoutQueriesTest : StockTest
{
    using enum ItemType;

    // The rack is moved before AddData, so that it already stands in its final place when its data
    // is added.
    static Rack* Build(RackType type, VariationType variation, const glm::vec3& place, DesignType design = DesignType::Default)
    {
        Rack* rack = Layout().CreateRack(type, variation, design);
        rack->MainTransform()->SetPosition(place);
        rack->AddData();
        return rack;
    }
    static ProductShelf* ShelfOf(const ProductRack* rack, size_t index) { return rack->GetShelves()[index].Get(); }
    static void Store(StorageShelf& shelf, ItemType type, const std::vector<int>& boxes) { shelf.SetData(type, boxes); }
    static ShopDataManager& Economy() { return ShopDataManager::Get(); }

    // Lifts the rack the way a player does, by walking up and pressing the button. A failed ASSERT
    // leaves just this helper, not the test that called it.
    void Lift(Rack& rack)
    {
        world.WalkUpTo(*rack.Owner());
        Hub().PickUpClicked();
        ASSERT_TRUE(rack.IsHeld());
    }

    // Members are initialised in this order, so the first dry rack is looked up before the second
    // one is built.
    ProductRack *crates = RackOf(RackType::VegetableRack), *first = RackOf(RackType::DryRack);
    ProductRack* second = static_cast<ProductRack*>(Build(RackType::DryRack, VariationType::Single, {5, 0, 14}));
    StorageRack* storage = RackOf<StorageRack>(RackType::Storage);
};
}

TEST_F(LayoutQueriesTest, CustomersFindRacksInTheOrderInWhichTheyWereStockedAndNoEmptyOnes)
{
    EXPECT_TRUE(Layout().IsShopEmpty());
    // Stocked in another order than the members above, so that the answers can't come from the
    // order of building. The 2 + 1 + 3 units make 6, and bread is named once although two racks
    // hold it.
    ShelfOf(second, 1)->SetData(2, Bread, 0, 0);
    ShelfOf(crates, 0)->SetData(1, Apple, 0, 0);
    ShelfOf(first, 0)->SetData(3, Bread, 0, 0);
    EXPECT_THAT(Layout().GetNonEmptyRacks(), ElementsAre(second, crates, first));
    EXPECT_THAT(Layout().GetItemTypeStockedOnProductionRacks(), ElementsAre(Bread, Apple));
    EXPECT_EQ(Layout().GetItemCountOnProductionRacks(), 6);
    EXPECT_EQ(Layout().FindRackContainingItem(Bread), second);

    // The only apple goes, which empties the crates. The lifted rack keeps its bread and stays in
    // the list of non-empty racks, but a search for bread passes it over and finds the first one.
    ShelfOf(crates, 0)->GetItem()->Destroy();
    Lift(*second);
    EXPECT_EQ(Layout().FindRackContainingItem(Bread), first);
    EXPECT_EQ(Layout().FindRackContainingItem(Apple), nullptr);
    EXPECT_FALSE(Layout().ItemAvailableInShop(RackType::VegetableRack, Apple));
    EXPECT_THAT(Layout().GetNonEmptyRacks(), ElementsAre(second, first));
}

TEST_F(LayoutQueriesTest, TheStaffFillTheFirstEmptyShelfThatIsNotMeantForAnotherProductOnARackThatTheyCanReach)
{
    ShelfOf(first, 0)->SetData(1, Sugar, 0, 0);
    ShelfOf(first, 0)->GetItem()->Destroy(); // its tag stays
    ShelfOf(first, 1)->SetData(1, Bread, 0, 0);
    EXPECT_THAT(Layout().GetProductRackAndShelf(Sugar), Pair(first, ShelfOf(first, 0)));
    // Shelf 0 is kept for sugar by its tag and shelf 1 isn't empty, which leaves shelf 2 for
    // bread.
    EXPECT_THAT(Layout().GetProductRackAndShelf(Bread), Pair(first, ShelfOf(first, 2)));
    EXPECT_THAT(Layout().GetProductRackAndShelf(Milk), Pair(nullptr, nullptr));
    EXPECT_THAT(Layout().FindEmptyShelves(true), ElementsAre(Pair(first, ShelfOf(first, 0))));

    first->isAccessible = false;
    EXPECT_THAT(Layout().GetProductRackAndShelf(Sugar), Pair(second, ShelfOf(second, 0)));
    Lift(*second);
    EXPECT_THAT(Layout().GetProductRackAndShelf(Sugar), Pair(nullptr, nullptr));
    // Both dry racks are out now, one not accessible and one in the player's hands. Each would
    // also accept an empty list, hence the check that there is something in it.
    EXPECT_THAT(Layout().FindEmptyShelves(false), AllOf(Not(IsEmpty()), Each(testing::Key(crates))));
}

TEST_F(LayoutQueriesTest, StoredBoxesAreHandedOutOnlyWithTheServiceAndStoredWhereTheirKindHasRoom)
{
    const auto& shelves = storage->GetShelves();
    shelves[0]->SetData(std::vector{4}); // batteries
    Store(*shelves[1], Bread, {5});
    // Bread joins the box that is already there, while sugar needs shelf 2, as batteries and bread
    // have begun the first two.
    EXPECT_THAT(Layout().GetStorageRackAndShelf(Bread), Pair(storage, shelves[1].Get()));
    EXPECT_THAT(Layout().GetStorageRackAndShelf(Sugar), Pair(storage, shelves[2].Get()));
    // SetData adds a box to the one with 5 units instead of replacing it, so the shelf now has its
    // two.
    Store(*shelves[1], Bread, {3}); // now it is full
    EXPECT_THAT(Layout().GetStorageRackAndShelf(Bread), Pair(storage, shelves[2].Get()));
    EXPECT_THAT(Layout().FindBoxForRackFromStorage(Bread), Pair(nullptr, nullptr));

    Economy().SetServiceLicensePurchased(ServicesType::Storage, true);
    ProductBox* taken = Layout().FindBoxForRackFromStorage(Bread).second;
    ASSERT_EQ(taken, shelves[1]->ProdBoxes()[0].Get());
    // A box with an owner is skipped when the next one is sought for a rack, so the second box
    // comes up. GetStorageRackAndBox doesn't look at the owner and still returns the first.
    taken->hasOwner = true;
    EXPECT_EQ(Layout().FindBoxForRackFromStorage(RackType::DryRack).second, shelves[1]->ProdBoxes()[1].Get());
    EXPECT_EQ(Layout().GetStorageRackAndBox(Bread).second, taken);
    EXPECT_EQ(Layout().FindBoxForRackFromStorage(RackType::Fridge).second, nullptr);
    EXPECT_THAT(Layout().ItemChosenToPopulate(),
                Optional(FieldsAre(shelves[1]->ProdBoxes()[1].Get(), Pair(first, ShelfOf(first, 0)), storage)));

    // After this no shelf has room for bread, neither one begun with it nor an empty one.
    Layout().FillRackStorage(Bread);
    EXPECT_THAT(Layout().GetStorageRackAndShelf(Bread), Pair(nullptr, nullptr));
}

TEST_F(LayoutQueriesTest, OnlyABoxOnTheSalesFloorOrInTheDoorIsOneToStore)
{
    // The places lie on both sides of the borders: at z 7 a box counts at x 0 but not at x 2, and
    // at x 5 it counts at z 11 but not at z 10 or 13. Height doesn't rule a box out, as the one at
    // y 9 shows.
    const struct { glm::vec3 place; bool isInside; } rows[] = {
        {{0, 0, 7}, true}, {{2, 0, 7}, false}, {{-17, 0, 9}, true}, {{2, 0, 11}, false}, {{5, 0, 11}, true},
        {{5, 0, 10}, false}, {{5, 0, 13}, false}, {{2, 9, 18}, true}, {{2, 0, 19}, false}};
    ProductBox* box = BoxAt(Bread, {});
    for (const auto& row : rows)
    {
        box->Owner()->SetPosition(row.place);
        EXPECT_EQ(Layout().BoxToStore() == box, row.isInside) << row.place.x << ", " << row.place.z;
    }
}

TEST_F(LayoutQueriesTest, TheSeasonsGoodsArePaidOutOnceWithTheRefillsThatWereNotUsed)
{
    const Item& season = Economy().GetItem(Season_Item_1);
    Economy().ChangeItemPrice(Season_Item_1, 2.5f);
    ProductShelf* shelf = ShelfOf(static_cast<ProductRack*>(Build(season.rackType, VariationType::Single, {5, 0, 10})), 0);
    // At 2.50 each, the 4 units and 3 refills come to 7 * 2.5 = 17.5.
    shelf->SetData(4, Season_Item_1, 1, 3);
    Store(*storage->GetShelves()[0], Season_Item_1, {2, 1});
    ShelfOf(first, 0)->SetData(3, Bread, 0, 0);
    ASSERT_EQ(Economy().GetCurrentSalePrice(Season_Item_1), 2.5f);

    EXPECT_EQ(Layout().GetAndClearDeprecatedItemsAmount(true), 0);
    // With false the sum is only read, so the next call finds the same goods. With true the stored
    // boxes are added, two times unitCount although they hold 2 and 1, and everything is cleared.
    EXPECT_EQ(Layout().GetAndClearSeasonPassItemsAmount(false), 17.5f);
    EXPECT_EQ(Layout().GetAndClearSeasonPassItemsAmount(true), 17.5f + 2.5f * 2 * season.unitCount);
    EXPECT_FALSE(shelf->GetPriceTag()->Owner()->IsActive());
    world.Advance(10);
    EXPECT_EQ(Layout().GetAndClearSeasonPassItemsAmount(true), 0);
    // The 3 loaves are left: clearing takes the season's goods and nothing else.
    EXPECT_EQ(Layout().GetItemCountOnProductionRacks(), 3);
    EXPECT_THAT(Boxes().boxesWeHave(), IsEmpty());
}

TEST_F(LayoutQueriesTest, TheFirstOnlineOrderAsksForWhatTheShelvesHoldLaterOnesForTwoOrThreeProductsOfBoughtLicences)
{
    ShelfOf(first, 0)->SetData(4, Bread, 0, 0);
    ShelfOf(second, 0)->SetData(6, Bread, 0, 0);
    ShelfOf(crates, 0)->SetData(2, Apple, 0, 0);
    // Bread is summed over both racks, 4 + 6 = 10.
    EXPECT_THAT(Layout().FindOrderMenu(), ElementsAre(Pair(Apple, 2), Pair(Bread, 10)));

    Prefs::SetHasOnlineDeliveryTutorialPlayed(true);
    Prefs::SetUserLevel(20); // unlocks many licences, and buys none
    Economy().ProductLicensePurchased(2);
    std::set<size_t> lengths;
    std::set<int> quantities;
    // The menus are random. Fifty of them with at least two products give 100 quantities or more,
    // enough for every value from 2 to 6 to turn up. The sets sort them and drop duplicates, so
    // the whole range can be compared.
    for (int i = 0; i < 50; ++i)
    {
        const auto menu = Layout().FindOrderMenu();
        lengths.insert(menu.size());
        for (const auto& [product, quantity] : menu)
        {
            quantities.insert(quantity);
            EXPECT_THAT(Economy().GetPurchasedLicenses(), testing::Contains(Economy().GetItem(product).oldLicense)) << Engine::NameOf(product);
        }
    }
    EXPECT_THAT(lengths, ElementsAre(2, 3));
    EXPECT_THAT(quantities, ElementsAre(2, 3, 4, 5, 6));
}

TEST_F(LayoutQueriesTest, ACompoundRackIsOwnedOnceAFilmedOneCountsAsPlainAndSellingTellsOnce)
{
    const Rack* twoSided = Build(RackType::DryRack, VariationType::Double, {5, 0, 10});
    Build(RackType::DryRack, VariationType::Single, {8, 0, 10}, DesignType::Xmas);
    // The two-sided rack counts as two here: with the filmed one and the four of the fixture that
    // makes 7, and 5 once it is deleted. As furniture it counts once.
    EXPECT_EQ(Layout().GetRackCount(), 7);
    // Done twice, so that a recount that adds to the old numbers instead of starting afresh would
    // show.
    for (int recount = 0; recount < 2; ++recount)
    {
        Layout().ResetRacksList();
        Layout().UpdateAllRacksPrices();
    }
    EXPECT_EQ(Layout().GetFurnitureCount(RackType::DryRack, VariationType::Double, DesignType::Default), 1);
    // The first, the second and the filmed one, which is counted under the default design.
    EXPECT_EQ(Layout().GetFurnitureCount(RackType::DryRack, VariationType::Single, DesignType::Default), 3);

    int told = 0;
    // The subscription is kept in a variable, so that it lasts until the rack has been deleted.
    const Engine::Subscription listening = Layout().OnRackDeleted.Add([&] { ++told; });
    Layout().FillRackProduction(Bread, false);
    Layout().DeleteRackData(twoSided->MainTransform());
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Layout().GetRackCount(), 5);
    EXPECT_THAT(Layout().GetNonEmptyRacks(), SizeIs(3));
}
