/*
 * Checks what is kept of customers across a restart. The first test compares the saved file with
 * the expected JSON, the second restarts the store at awkward moments and follows the cash, and
 * the last feeds damaged text straight to the decoder. Saving takes place while the world runs, so
 * the tests let a frame pass between spawning customers and reading the file or restarting.
 */
#include "engine/storage/Json.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "tests/customers/Shoppers.h"

using namespace Marrowby;
using testing::ElementsAre;
using testing::Field;

namespace
{
using SavedCustomersTest = ShoppersTest;

std::string SavedText() { return Engine::SaveFile::Read(kCustomersFile).value(); }
}

TEST_F(SavedCustomersTest, TheFileHoldsThoseWhoCarryGoodsAndTheEmptyVisitOfTheVip)
{
    // This one has no goods yet and must not appear in the file.
    LetOneIn();
    Customers().SpawnSavedCustomer(
        {.purchasedItems = {{ItemType::Orange, 2.5f}}, .skinIndex = 4, .itemTypesPurchased = {ItemType::Orange}});
    world.Frame();
    // Both sides are parsed first, so that spaces and line breaks make no difference.
    EXPECT_EQ(Engine::ParseJson(SavedText(), "saved"), Engine::ParseJson(R"({
        "customerStateDatas": [{"purchasedItems": [{"itemType": 2, "price": 2.5}], "skinIndex": 4, "itemTypesPurchased": [2]}],
        "vipCustomerStateData": {"skinIndex": -1, "itemsToBuy": 0, "purchasedItems": [], "itemTypesPurchased": [], "abTestData": {
            "_key": 0, "testName": "vip_customer_abtest", "testVariant": "control", "experienceType": "none", "vipSpawnLimit": 0,
            "vipTime": 0, "maxProducts": 0, "vipRewardMultiplier": 0.0}}})", "expected"));
}

TEST_F(SavedCustomersTest, AfterARestartTheyPayTheirOldPricesOnceAlsoBehindAClosedGate)
{
    Prefs::SetCustomerProcessXp(0);
    const float cash = Prefs::UserCash();
    // Each basket is worth 7.25 + 0.75 = 8, so the five together bring the 40 that is expected
    // below. A repeated or odd skin number must not keep anybody from paying.
    for (const int skin : {3, 7, 7, 999, -5})
        Customers().SpawnSavedCustomer({.purchasedItems = {{ItemType::Apple, 7.25f}, {ItemType::Bread, 0.75f}}, .skinIndex = skin});
    world.Frame();
    world.Restart();
    world.Restart(); // before anybody is back
    ASSERT_TRUE(world.AdvanceUntil([] { return Customers().HaveCustomersInShop(); }, 5));
    EXPECT_EQ(Customers().CustomersInShop().front()->skinDataIndex, 3);
    LetCashiersServe();
    // Waits only for the first payment, so that the next restart falls between those who have paid
    // and those who have not. If the file still held somebody who had paid, the cash would end
    // above 40.
    ASSERT_TRUE(world.AdvanceUntil([&] { return Prefs::UserCash() > cash; }, 60));

    world.Restart();
    world.WaitForSplash();
    LetCashiersServe();
    ASSERT_TRUE(world.AdvanceUntil([] { return !Customers().HaveCustomersInShop(); }, 120));
    EXPECT_EQ(Prefs::UserCash(), cash + 40);

    // Everybody has paid, so this restart must bring back nobody and add no cash.
    world.Restart();
    world.WaitForSplash();
    EXPECT_FALSE(Customers().HaveCustomersInShop());
    EXPECT_EQ(Prefs::UserCash(), cash + 40);
}

TEST(CustomerDataTest, ADamagedEntryCostsOnlyItself)
{
    // The number is how many units of the damaged entry survive. With 0 the whole entry is
    // dropped. In the second row, for instance, one of four units remains.
    const struct { const char* entry; size_t units; } rows[] = {
        {R"({"purchasedItems": [{"itemType": 1, "price": 2, "tempTransform": {"instanceID": -4}}], "skinIndex": 1})", 1},
        {R"({"purchasedItems": [{"itemType": 999, "price": 2}, {"itemType": 0, "price": 2}, 7, {"itemType": 1, "price": 2}]})", 1},
        {R"({"purchasedItems": [{"itemType": 1, "price": -2}, {"itemType": 1, "price": 1e30}, {"itemType": 1, "price": 0}]})", 1},
        {R"({"purchasedItems": [{"itemType": 1, "price": 2}], "itemTypesPurchased": [999, "x"]})", 1},
        {R"({"purchasedItems": [{"itemType": 1, "price": 2}], "skinIndex": []})", 0},
        {R"({"purchasedItems": {}})", 0},
        {"null", 0}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.entry);
        // The doubled braces are plain braces to the formatter. A sound entry with sugar follows
        // the damaged one and must survive in each row, and the 3 in place of the VIP's data must
        // give the default visit with skin -1.
        const auto data = DecodeCustomerData(fmt::format(
            R"({{"customerStateDatas": [{}, {{"purchasedItems": [{{"itemType": 5, "price": 3}}]}}], "vipCustomerStateData": 3}})",
            row.entry));
        ASSERT_EQ(data.value().customerStateDatas.size(), row.units > 0 ? 2u : 1u);
        if (row.units > 0) EXPECT_EQ(data->customerStateDatas.front().purchasedItems.size(), row.units);
        EXPECT_THAT(data->customerStateDatas.back().purchasedItems, ElementsAre(Field(&PurchasedItem::itemType, ItemType::Sugar)));
        EXPECT_EQ(data->vipCustomerStateData.skinIndex, -1);
    }
    // Here the text as a whole is no usable object, so there is no result at all, not an empty
    // one.
    for (const char* text : {"", "[]", R"({"customerStateDatas": [{"purch)"}) EXPECT_FALSE(DecodeCustomerData(text)) << text;
}
