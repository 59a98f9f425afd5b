/*
 * Checks that a player's progress survives an update of the game's content tables, and also the
 * return to the older tables. Each test changes copies of the real tables, puts them in force with
 * an OwnTables object and restarts the game on the same progress. The tables count for the
 * restarts within that object's scope; a restart after it runs the older game again. What the
 * player has is then compared as text from Holdings(), or as goods and rack values from
 * Belongings.
 */
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/ordering/OrderSystem.h"
#include "game/rewards/passes/MSPManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "tests/store/Belongings.h"
#include "tests/store/KeptStore.h"
#include "tests/store/Spots.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
namespace
{
using Engine::Json;
using Change = OwnTables::Change;

/// Everything that the player owns, has reached and has set, by name. Prices that follow the market are given as shares of it.
std::map<std::string, std::string> Holdings()
{
    std::map<std::string, std::string> all;
    const auto own = [&](const char* what, const auto& entries) {
        // Writes the indices of what was bought: "0 2 " for the first and the third. A row that an
        // update adds but nobody bought therefore leaves the text unchanged.
        for (size_t i = 0; i < entries.size(); ++i) if (entries[i].purchased) all[what] += fmt::format("{} ", i); };
    const ShopDataManager& economy = ShopDataManager::Get();
    const ShopData& shop = economy.mainShopDataSo.shop;
    own("licences", shop.Licenses());
    own("shop", shop.expansions);
    own("storage", shop.storage);
    own("counters", shop.cashCounter);
    own("services", shop.services);
    const ShopCustomizationSO& looks = economy.GetCustomizations();
    own("logos", looks.logos);
    own("walls", looks.interiorWalls);
    own("tip jars", looks.tipJarSkinsData);
    all["chosen"] = fmt::format("{}, tip jar {}", Prefs::CustomizationDataSelection(), economy.GetSelectedTipJarSkinIndex());
    for (const Item& item : economy.Items())
    {
        // Rounded to two places, because prices are whole cents: 1.3 times a market price of 1.99
        // is set as 2.59, which is a share of 1.3015.
        const float share = std::round(item.salePrice / item.MarketPrice() * 100) / 100;
        // From the market price up the share has to survive, below it the amount. If the market
        // doubles, a price at 0.8 of it stays the same in money while its share falls to 0.4.
        // Products without a sale price are left out.
        if (item.salePrice > 0) all["prices"] += share < 1 ? fmt::format("${} ", item.salePrice) : fmt::format("{} ", share);
    }
    for (const auto& [type, units] : Belongings::InWorld().units) all["goods"] += fmt::format("{} {} ", units, type);
    for (const auto& rack : ShopAssetManager::Get().AllRacks()) all["racks"] += fmt::format("{} ", rack->GetRackType());
    for (const auto& place : economy.mainShopDataSo.employeesPlayerData)
        all["staff"] += fmt::format("{} {} {} ", place->name, place->IsHiredOrWorking(), place->statsLevel);
    const LevelReached level = economy.UpdateShopLevelAndXp();
    // Holds the stored level beside the one worked out from the experience, and the share of the
    // level instead of the points, since an update may move the levels' borders.
    all["level"] = fmt::format("{} {} {:.2f}", Prefs::UserLevel(), level.level, level.Share(Prefs::UserXp()));
    all["money"] = fmt::format("{} {}", Prefs::UserCash(), Prefs::UserEnergy());
    // Asks for steps 1 to 50, so the step 51 that a longer pass brings stays out of the
    // comparison.
    for (const MSPSubType tier : Engine::ValuesOf<MSPSubType>())
        for (int at = 1; at <= 50; ++at) if (MSPManager::Get().IsClaimed(at, tier)) all["claimed"] += fmt::format("{} {} ", tier, at);
    return all;
}

/// A list with its last row once more.
Change OneMore(const std::string& table, const std::string& list = "", Json changed = {})
{
    Json whole = Engine::LoadContentJson(table);
    // A table is a plain list, an object with named lists, or, under json_tests, an object whose
    // lists are in its first variant.
    Json rows = table.starts_with("json_tests") ? whole["testVariants"][0][list] : list.empty() ? whole : whole[list];
    // A copy, so the last row itself stays as it is. The list mustn't be empty.
    Json row = rows.back();
    // Taken before the row is added, so it is the new row's index: in a list of 5 it gets place 5,
    // after 0 to 4.
    row["place"] = rows.size();
    // Comes after the copy and its place, so the given fields win. Null can't be merged, hence the
    // check.
    if (!changed.is_null()) row.update(changed);
    rows.push_back(std::move(row));
    return {table, list, std::move(rows)};
}

Change Scaled(double factor)
{
    Json levels = Engine::LoadContentJson("economy/levels.json");
    // Fractions are cut off: a level that begins at 15 begins at 19 with a factor of 1.3, and at 9
    // with 0.6.
    for (Json& begin : levels["begins"]) begin = int(begin.get<double>() * factor);
    return {"economy/levels.json", "begins", levels["begins"]};
}

template <class F> Change Products(F&& change)
{
    // `change` gets each row by reference and edits this loaded copy. The table is itself the
    // list, so the list's name stays empty.
    Json products = Engine::LoadContentJson("economy/products.json");
    for (Json& row : products) change(row);
    return {"economy/products.json", "", std::move(products)};
}

Change Market(double factor)
{
    // Cost and price move together, so the ratio between them stays.
    return Products([=](Json& row) { for (const char* price : {"cost", "price"}) row[price] = row[price].get<double>() * factor; });
}

struct UpdateTest : testing::Test
{
    KeptStore store{25};

    UpdateTest()
    {
        ShopDataManager& economy = ShopDataManager::Get();
        // A product priced only after the first Holdings() would newly appear there and look like
        // a difference.
        for (const Item& item : economy.Items()) economy.PriceNewProduct(item.itemType); // or the shelvers would, during a visit
    }
    void Restart()
    {
        store.world.Restart();
        store.world.WaitForSplash();
        // The log belongs to the world and lives through its restarts, so an error from an earlier
        // start fails here too.
        EXPECT_EQ(store.world.log.Count(Engine::LogLevel::Error), 0);
    }
    static void PutRack(RackType type, DesignType design, const glm::vec3& spot)
    {
        Rack* rack = ShopAssetManager::Get().CreateRack(type, VariationType::Single, design);
        rack->MainTransform()->SetPosition(spot);
        // Last, once the rack stands on its spot.
        rack->AddData();
    }
    static void HurryOrders()
    {
        while (const OrderItemAsync* line = OrderSystem::Get().Head()) OrderSystem::Get().InstantlyDeliverOrder(line->id);
    }
};
}

TEST_F(UpdateTest, EverythingComesThroughUpdatesAndBack)
{
    ShopDataManager& economy = ShopDataManager::Get();
    const XpRange level = economy.GetShopLevelWiseXp(25);
    // Half way through the level, so that moved borders would show in the share as well as in the
    // level.
    Prefs::SetUserXp((level.min + level.max) / 2);
    economy.LogoPurchased(3);
    economy.InteriorWallPurchased(4);
    economy.SaveTipJarSkins(2, true);
    economy.SaveTipJarSkins(2, false);
    Prefs::SetCustomizationDataSelection("3,0,0,0,0,4");
    // At, above and below the market: Flour is the one that Holdings() writes as an amount.
    const struct { ItemType product; float share; } prices[] = {
        {ItemType::Apple, 1}, {ItemType::Orange, 1.3f}, {ItemType::Flour, 0.8f}, {ItemType::Bread, 1.1f}};
    for (const auto& row : prices)
        economy.ChangeItemPrice(row.product, std::round(economy.GetItem(row.product).MarketPrice() * row.share * 100) / 100);
    for (const MSPSubType tier : Engine::ValuesOf<MSPSubType>()) EXPECT_TRUE(MSPManager::Get().ClaimReward(20, tier));
    // The comparison starts from what was loaded again, not from what the calls above left in
    // memory.
    Restart();

    const struct { const char* what; std::vector<Change> changes; } rows[] = {
        {"more to buy", {OneMore("economy/licences.json"), OneMore("economy/expansions.json", "counters"),
                         OneMore("economy/looks.json", "logos"), OneMore("economy/looks.json", "interiorWalls")}},
        {"dearer levels", {Scaled(1.3)}},
        {"cheaper levels", {Scaled(0.6)}},
        {"a dearer market", {Market(2)}},
        {"a cheaper market", {Market(0.9)}},
        {"smaller boxes", {Products([](Json& row) {
             // Only boxes with this prefix are exchanged, all for the same one; other products
             // keep theirs.
             if (row["box"].get<std::string>().starts_with("SH_")) row["box"] = "SH_4x1x1_B3_4x1x1"; })}},
        {"another rack", {Products([](Json& row) { if (row["product"] == "Bread") row["box"] = "FG_4x2x1_B2_4x2x1"; })}},
        {"a longer pass", {OneMore("json_tests/MSP.json", "rewardsDataJson", {{"Shop_Level", 51}})}}};
    const auto before = Holdings();
    // The rows share one progress that is never reset, so each one also starts from what the
    // earlier updates and returns have left. The expected text is the same both ways.
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        {
            const OwnTables update(row.changes);
            Restart();
            EXPECT_EQ(Holdings(), before);
        }
        Restart(); // with the older game
        EXPECT_EQ(Holdings(), before);
    }
}

TEST_F(UpdateTest, WhatAnUpdateSoldIsThereAgainAfterADayWithTheOlderGame)
{
    const std::vector<Change> more = {OneMore("economy/licences.json"), OneMore("economy/expansions.json", "counters"),
                                      OneMore("economy/looks.json", "logos")};
    const auto before = Holdings();
    std::map<std::string, std::string> withMore;
    // The first visit buys what the update added; the second buys nothing and must find it again
    // after the older game has run in between.
    for (int visit = 0; visit < 2; ++visit)
    {
        {
            const OwnTables update(more);
            Restart();
            ShopDataManager& economy = ShopDataManager::Get();
            if (visit == 0)
            {
                // The added row is the last one, so its index is the count less one: 6 in a list
                // of 7.
                economy.ProductLicensePurchased(economy.GetItemLicenseCount() - 1);
                economy.CashCounterUpgradePurchased(int(economy.mainShopDataSo.shop.cashCounter.size()) - 1);
                economy.LogoPurchased(int(economy.GetCustomizations().logos.size()) - 1);
                withMore = Holdings();
                // If the purchases didn't show in Holdings(), the comparisons below would pass
                // without proving anything.
                EXPECT_NE(withMore, before);
            }
            EXPECT_EQ(Holdings(), withMore);
        }
        Restart();
        EXPECT_EQ(Holdings(), before);
        // The older game saves while it doesn't have the bought rows, and the next visit shows
        // whether they outlived that.
        ShopDataManager::Get().SaveData();
    }
}

// Two racks of a kind that only the update has are put up and two more are ordered. The older game
// runs without them, and a fridge takes the first one's spot. With the update back, everything
// must still be there in goods and value, though just the second rack can stand where it stood.
TEST_F(UpdateTest, ARackThatAnUpdateSoldComesBackWithItsGoodsEvenIfItsPlaceIsTaken)
{
    const std::vector<Change> more = {OneMore("economy/fixtures.json", "racks",
        {{"name", "SingleFreezer"}, {"rackType", "Freezer"}, {"variationType", "Single"}, {"designType", "Wood"}, {"unitPrice", 777}})};
    const std::vector<glm::vec3> spots = Spots::ForRack(RackType::Freezer);
    // Both spots are indexed below, so the test stops here if there are fewer.
    ASSERT_GE(spots.size(), 2u);
    const auto before = Holdings();
    Belongings owned;
    {
        const OwnTables update(more);
        Restart();
        const ShopDataManager& economy = ShopDataManager::Get();
        const int kind = economy.GetItemIndex(RackType::Freezer, VariationType::Single, DesignType::Wood);
        for (int i = 0; i < 2; ++i)
        {
            PutRack(RackType::Freezer, DesignType::Wood, spots[size_t(i)]);
            // Relies on the rack just put up being the last in the list.
            auto* rack = dynamic_cast<ProductRack*>(ShopAssetManager::Get().AllRacks().back().Get());
            rack->GetShelves()[0]->SetData(3, std::ranges::find(economy.Items(), RackType::Freezer, &Item::rackType)->itemType, 0, 0);
        }
        OrderSystem::Get().OrderItems(std::array{OrderItem{kind, 2, OrderType::Furniture}});
        owned = Belongings::InWorld();
        // The ordered racks aren't in the world yet, so their value is added by hand: twice that
        // of one.
        owned.rackCents += 2 * Belongings::CentsFor(economy.GetRack(kind));
    }
    Restart();
    EXPECT_EQ(Holdings(), before);
    PutRack(RackType::Fridge, DesignType::Default, spots[0]);
    // The fridge is bought on top and brings value but no goods, so only the racks' sum grows.
    owned.rackCents += Belongings::CentsFor(ShopDataManager::Get().GetRack(RackType::Fridge, VariationType::Single, DesignType::Default));
    Restart();

    // Stays in force to the end of the test, unlike the one above.
    const OwnTables update(more);
    Restart();
    // What is still on order has to arrive before Belongings can count it.
    HurryOrders();
    EXPECT_EQ(Belongings::InWorld(), owned);
    std::vector<glm::vec3> places;
    for (const auto& rack : ShopAssetManager::Get().AllRacks())
        if (rack->GetDesignType() == DesignType::Wood) places.push_back(rack->MainTransform()->Position());
    // Only the rack whose spot stayed free is standing. The displaced one and the two ordered ones
    // count in the comparison above, but aren't among the racks of the store.
    EXPECT_THAT(places, testing::ElementsAre(spots[1]));
}
}
