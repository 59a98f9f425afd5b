/*
 * Plays the computer's market as a player would, by tapping its buttons, then checks the cart,
 * cash, orders and stock behind it. A typical test calls Open, then Add for some goods, then taps
 * BuyNow in the cart, and compares Prefs, OrderSystem and the shown texts with sums that follow
 * from the fixture's own tables. Panels and managers are shared singletons, so a test that changes
 * the level, a licence or a season opens the market again before it reads the cards. LockOfRack
 * and EnergyForCash are checked directly, without the fixture.
 */
#include "engine/services/Services.h"
#include "engine/visual/Model.h"
#include "game/computer/MarketItem.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/ShopMarketCart.h"
#include "game/computer/ShopMarketPanel.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/CartDiscount.h"
#include "game/ordering/NotEnoughCashPanel.h"
#include "game/ordering/OrderSystem.h"
#include "game/ordering/ProductUpgradePanel.h"
#include "game/play/UIManager.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/store/ShopManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "tests/store/Stock.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using namespace testing;
using Engine::ShownTexts;
using Engine::Tap;

namespace
{
/// A box of apples costs $21, one of oranges $24 and one of flour $18.
class MarketTest : OwnTables, public StockTest
{
protected:
    // OwnTables is the first base, so it is constructed before StockTest. Costs are per unit: 12
    // apples at 1.75 make the $21 box, and 8 units of flour at 2.25 the $18 one. The sums, levels
    // and limits expected below follow from these values, so a change here has to be carried into
    // the tests.
    MarketTest()
        : OwnTables{{"economy/products.json", "Apple", {{"cost", 1.75}, {"price", 3.5}}},
                    {"economy/products.json", "Orange", {{"cost", 2}, {"price", 4}}},
                    {"economy/products.json", "Flour", {{"cost", 2.25}, {"price", 4.5}}},
                    {"economy/unlocks.json", "racks", {{"VegetableRack", 1}, {"DryRack", 1}, {"Fridge", 3}, {"Freezer", 11}}},
                    {"economy/fixtures.json", "counters/SelfCheckout/maxLimit", 3},
                    {"economy/services.json", "RackVariation/level", 6},
                    {"economy/services.json", "Storage/level", 4},
                    {"json_tests/CartDiscountVoucher.json", "", {{"discountPercentage", 20}, {"cooldown", 600}, {"cartLimit", 10}}},
                    {"smart_configs.json", "delivery_system_abtest/maxOrderQuantity", 10}}
    {
    }

    static ShopDataManager& Economy() { return ShopDataManager::Get(); }
    static ShopMarketPanel* Market() { return UIManager::Get().shopMarketPanel.Get(); }
    static ShopMarketCart* Cart() { return UIManager::Get().shopMarketCart.Get(); }

    // The half second lets the panel open before its header is tapped.
    void Open(const char* header = "MarketProducts")
    {
        UIManager::Get().shopExperienceManager->GetShopExperience().OpenShopPanel(ShopPanelType::Market);
        world.Advance(0.5);
        Tap(Market(), header);
    }

    /// Of the cards in the list, in its order.
    static std::vector<std::string> Names()
    {
        std::vector<std::string> names;
        for (const MarketItem* card : Cards()) names.push_back(NameOn(card));
        return names;
    }
    // Throws instead of returning null, so callers use the card unchecked and a missing one fails
    // the test with its name.
    static MarketItem* Card(std::string_view name)
    {
        for (MarketItem* card : Cards()) if (NameOn(card) == name) return card;
        throw std::runtime_error(fmt::format("no card of {} is shown", name));
    }
    // The taps needed are counted once, from the card's present quantity: at 1, a call for 6 makes
    // five on Plus; at 5, a call for 3 makes two on Minus. A tap that the game ignores is not
    // repeated, so less than asked may reach the cart, as at the limit of self checkouts.
    static void Add(std::string_view name, int boxes = 1)
    {
        MarketItem* card = Card(name);
        for (int more = boxes - card->Selection().quantity; more != 0; more += more > 0 ? -1 : 1) Tap(card, more > 0 ? "Plus" : "Minus");
        Tap(card, "Add");
    }

    // The advertisement is closed after 6 seconds and the world runs for 8, so its result is in
    // when this returns. Whether 6 seconds earn the voucher depends on ads.length, which the
    // caller may set first.
    void EarnVoucher()
    {
        Engine::LocalServices::Current().ads.closedAfter = 6;
        Tap(Cart(), "Voucher");
        world.Advance(8);
    }

private:
    // Relies on the name being the first text a card shows, and on there being at least one, since
    // front() of an empty vector is undefined.
    static std::string NameOn(const MarketItem* card) { return ShownTexts(card).front(); }
    static std::vector<MarketItem*> Cards()
    {
        std::vector<MarketItem*> cards;
        Engine::WidgetOf(Market())->VisitShown([&](Engine::Widget& widget) {
            if (auto* card = widget.Get<MarketItem>()) cards.push_back(card); });
        return cards;
    }
};
}

TEST_F(MarketTest, ANewStoreOrdersApplesWithIts40DollarsAndTheBoxComesWhenTheCartSaid)
{
    world.Advance(10);
    const int apples = CountStock()[size_t(ItemType::Apple)];
    Open();
    Add("Apple"_text);
    // The delivery time is asked for the same one-box selection and not written down here. It has
    // to stay under a minute, as the expected text has 00 for the minutes.
    const int seconds = OrderSystem::Get().WaitingTimeFor(std::array{Card("Apple"_text)->Selection()});
    EXPECT_THAT(ShownTexts(Cart()), IsSupersetOf<std::string>({"Apple"_text, "$21", fmt::format("00:{:02}", seconds)}));
    Tap(Cart(), "BuyNow");

    EXPECT_EQ(Prefs::UserCash(), 19);
    EXPECT_EQ(Prefs::ProductPurchased(), 21);
    EXPECT_EQ(Cart()->GetCartCount(), 0);
    EXPECT_THAT(ShownTexts(Card("Apple"_text)), Contains("StockComing"_text));
    world.Advance(seconds + 3);
    EXPECT_THAT(ShownTexts(Card("Apple"_text)), Contains(fmt::format("{} in store", apples + 12)));
}

TEST_F(MarketTest, AnEmptyCartAndMissingCashSayWhyAndChangeNothing)
{
    Open();
    Tap(Cart(), "BuyNow");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("cart is empty")));
    // Two boxes cost $42 against the $40 of a new store, so the purchase is $2 short; the cart
    // keeps both and no order is made.
    Add("Apple"_text, 2);
    Tap(Cart(), "BuyNow");
    EXPECT_THAT(ShownTexts(), Contains("NotEnoughCash"_text));
    EXPECT_EQ(Prefs::UserCash(), 40);
    EXPECT_EQ(Cart()->GetCartCount(), 2);
    EXPECT_EQ(OrderSystem::Get().GetOrderCountOfType(int(ItemType::Apple), OrderType::Product), 0);
}

TEST_F(MarketTest, ACardNamesThePriceAndTheUnitsOfAllItsBoxes)
{
    Open();
    EXPECT_THAT(ShownTexts(Card("Apple"_text)), IsSupersetOf({"$21", "×12"}));
    Tap(Card("Apple"_text), "Plus");
    EXPECT_THAT(ShownTexts(Card("Apple"_text)), IsSupersetOf({"$42", "×24"}));
}

TEST_F(MarketTest, TheSameGoodsMakeOneLineOfAtMost10AndItsLastBoxTakesItAway)
{
    Open();
    Add("Orange"_text);
    Add("Apple"_text, 6);
    Add("Apple"_text, 6);
    Add("Flour"_text);
    // One box of oranges, apples held at 10 though 6 and 6 were added, and one of flour. The 10 is
    // maxOrderQuantity from the fixture's tables and limits a line; the cart as a whole holds more
    // at this level.
    EXPECT_EQ(Cart()->GetCartCount(), 12);
    Tap(Cart(), "Minus");
    Tap(Cart(), "Plus", 1); // flour has moved up
    EXPECT_THAT(ShownTexts(Cart()), AllOf(Not(Contains("Orange"_text)), IsSupersetOf({"$210", "$36", "$246"})));
    Tap(Cart(), "Clear");
    EXPECT_EQ(Cart()->GetCartCount(), 0);
}

TEST_F(MarketTest, ALineStopsAt255WhateverTheRemoteCapSays)
{
    OrderSystem::Get().deliverySystemConfig.maxOrderQuantity = 1000;
    Open();
    // Calls the cart directly, without hundreds of taps on a card. The two calls ask for 400 in
    // one line, which stops at 255, and Plus adds no more.
    for (int i = 0; i < 2; ++i) Cart()->AddToCart({.index = int(ItemType::Apple), .quantity = 200, .orderType = OrderType::Product}, {});
    Tap(Cart(), "Plus");
    EXPECT_EQ(Cart()->GetCartCount(), 255);
}

TEST_F(MarketTest, FromLevel3TheCartHolds10Boxes)
{
    Prefs::SetUserLevel(3);
    Open();
    Add("Orange"_text, 2);
    Add("Apple"_text, 7);
    // Nine boxes are in the cart, and two more would make 11, over the cartLimit of 10. The whole
    // addition is refused, not cut down to the one box that would fit, so the count stays at
    // 09/10.
    Add("Orange"_text, 2);
    EXPECT_THAT(ShownTexts(), IsSupersetOf<std::string>({"09/10", Engine::Term("CartLimitReached", {{"VALUE", "10"}})}));
    Tap(Cart(), "Plus");
    Tap(Cart(), "Plus");
    EXPECT_THAT(ShownTexts(Cart()), Contains("10/10"));
}

TEST_F(MarketTest, CardsCountUnitsOnShelvesAndInBoxes)
{
    // Racks and boxes are emptied first, so that the count is just the 3 units put on the shelf
    // and the 8 in the box, and apples are sold out.
    Layout().ClearAllRacksItem();
    Boxes().ClearBoxes();
    RackOf(RackType::DryRack)->GetShelves()[0]->SetData(3, ItemType::Flour, 1, 3);
    BoxAt(ItemType::Flour, world.At() + glm::vec3(1, 0.3f, 1));
    Open();
    EXPECT_THAT(ShownTexts(Card("Flour"_text)), Contains("11 in store"));
    EXPECT_THAT(ShownTexts(Card("Apple"_text)), Contains("StockSoldOut"_text));
}

TEST_F(MarketTest, TheFilterShowsLicensedGoodsOfOneRackAndOutlastsItsRow)
{
    Economy().ProductLicensePurchased(5);
    Open();
    Tap(Market(), "Filter");
    world.Advance(0.3);
    Tap(Market(), "FilterVegetableRack");
    // Opening again folds the row of filters, so FilterFreezer can't be tapped, while the chosen
    // rack still filters the list.
    Open();
    EXPECT_EQ(Engine::WhyNotTap(Market(), "FilterFreezer"), "not shown");
    EXPECT_THAT(Names(), IsSupersetOf({"Apple"_text, "Orange"_text, "Kiwi"_text}));
    EXPECT_THAT(Names(), Not(Contains(AnyOf("Flour"_text, "VineTomatoes"_text)))); // another rack's, and another licence's

    Tap(Market(), "Filter");
    world.Advance(0.3);
    Tap(Market(), "FilterFreezer");
    EXPECT_THAT(Names(), IsEmpty());
    EXPECT_THAT(ShownTexts(Market()), Contains("🔒 Level 11"));
}

TEST_F(MarketTest, LockedFurnitureShowsOnceForEachReasonUntilItIsMet)
{
    Open("MarketFurniture");
    EXPECT_THAT(Names(), SizeIs(4));
    // Level 3 is the Fridge's and level 6 the RackVariation service's in the fixture's tables.
    // Times(1) checks that cards with the same reason share one notice.
    EXPECT_THAT(ShownTexts(Market()),
                AllOf(Contains("🔒 Level 3").Times(1), Contains("RackVariationLT"_text).Times(1), Contains("🔒 Level 6")));

    Prefs::SetUserLevel(6);
    Open("MarketFurniture");
    EXPECT_THAT(Names(), SizeIs(6)); // fridges
    Tap(Market(), "MarketUnlock");
    EXPECT_FALSE(Market()->Owner()->IsActive()); // it has led to the services

    Economy().SetServiceLicensePurchased(ServicesType::Storage, true);
    Open("MarketFurniture");
    EXPECT_THAT(Names(), SizeIs(8));
}

TEST(MarketLock, ARackWaitsForItsKindsLevelOrForAService)
{
    using enum RackType;
    // An empty level means that there is none to wait for. Level 1 gives no lock by level either,
    // so the corner and wooden racks wait for RackVariation alone. Without a level the deli has no
    // lock at all, while Storage still waits for its service.
    const struct { RackType rack; VariationType variation; DesignType design; std::optional<int> level; MarketLock lock; } cases[] = {
        {Fridge, VariationType::Double, DesignType::Default, 3, {.level = 3}},
        {VegetableRack, VariationType::Corner, DesignType::Default, 1, {.service = ServicesType::RackVariation}},
        {DryRack, VariationType::Single, DesignType::Wood, 1, {.service = ServicesType::RackVariation}},
        {Storage, VariationType::Single, DesignType::Steel, {}, {.service = ServicesType::Storage}},
        {Deli, VariationType::DisplaySingle, DesignType::Default, 23, {.level = 23}},
        {Deli, VariationType::DisplaySingle, DesignType::Default, {}, {}}};
    for (const auto& c : cases)
        EXPECT_EQ(LockOfRack({.rackType = c.rack, .variationType = c.variation, .designType = c.design}, c.level), c.lock) << int(c.rack);
}

TEST_F(MarketTest, TheLimitOf3SelfCheckoutsCountsThoseOnOrderInBoxesAndInTheHands)
{
    Economy().SetServiceLicensePurchased(ServicesType::SelfCheckout, true);
    Prefs::SetUserCash(5000);
    for (int i = 0; i < 2; ++i)
    {
        // The first till is unpacked and its box removed, which leaves it in the hands; the second
        // stays in its box. That takes two of the three allowed, so one can still be ordered.
        Box* box = Boxes().CreateAndReturnImmediateBox(CashCounterType::Self, world.At() + glm::vec3(2, 1, i), {});
        if (i == 1) continue;
        Boxes().SetUnpacked(static_cast<FixtureBox*>(box));
        Boxes().RemoveBox(box);
    }
    Open("MarketFurniture");
    const float price = Economy().GetCashCounter(CashCounterType::Self).unitPrice;
    Prefs::SetUserCash(price + 500);
    Add("SelfCheckout"_text, 3);
    EXPECT_EQ(Cart()->GetCartCount(), 1);
    Tap(Cart(), "Plus");
    Tap(Cart(), "BuyNow");

    EXPECT_EQ(Prefs::UserCash(), 500);
    EXPECT_EQ(Prefs::NonProductPurchased(), price);
    EXPECT_EQ(Prefs::SecondCashCounterCost(), 0); // that would be paid back with a second till
    EXPECT_THAT(ShownTexts(Card("SelfCheckout"_text)), Contains("Maxed"_text));
    EXPECT_EQ(Engine::WhyNotTap(Card("SelfCheckout"_text), "Add"), "switched off");
}

TEST_F(MarketTest, TheTutorialGivesOneShelfAwayAndNothingElse)
{
    Open();
    Add("Apple"_text);
    const float cash = Economy().GetRackPrice(2) - 1;
    Prefs::SetUserCash(cash);
    AlertSystem::Get().activeAlert = AlertName::NewFurniturePurchase;
    Tap(Market(), "MarketFurniture");
    EXPECT_THAT(ShownTexts(Card("SingleShelf"_text)), Contains("FreeGift"_text));
    Add("SingleShelf"_text);
    Tap(Cart(), "Plus");
    Tap(Cart(), "BuyNow"); // the second costs a dollar more than there is
    // Both are shelves: the apples added before the alert are no longer in the cart, or there
    // would be three boxes. The unchanged cash at the end shows it too.
    EXPECT_EQ(Cart()->GetCartCount(), 2);
    Tap(Cart(), "Minus");
    Tap(Cart(), "BuyNow");
    EXPECT_EQ(OrderSystem::Get().GetOrderCountOfType(2, OrderType::Furniture), 1);
    EXPECT_EQ(Prefs::UserCash(), cash);
}

TEST_F(MarketTest, WhereLevelsSetPricesACardShowsItsLevelAndOpensItsPanel)
{
    Open();
    EXPECT_EQ(Engine::WhyNotTap(Card("Apple"_text), "ProductLevel"), "not shown");
    const MarketItem* apples = Card("Apple"_text);

    // Static because the economy is handed its address and may still hold it when the test body
    // ends. It copies the current values and changes just the kind of pricing.
    static ProductPriceSystemAbTest byLevel = *Economy().productPriceSystemABTestValues;
    byLevel.experienceType = ProductPricingExpType::productUpgrade;
    Economy().productPriceSystemABTestValues = &byLevel;
    Open();
    EXPECT_THAT(ShownTexts(apples), Contains(StartsWith("Lvl 1")));
    Tap(apples, "ProductLevel");
    world.Advance(0.5);
    EXPECT_TRUE(UIManager::Get().productUpgradePanel->IsPanelActive());
    EXPECT_EQ(Engine::WhyNotTap(Cart(), "BuyNow"), "covered");
}

TEST_F(MarketTest, TheSaleOfWithdrawnProductsIsToldWithItsAmount)
{
    ShopManager::Get().SellDeprecatedItems(12.5f);
    world.Advance(0.5);
    EXPECT_THAT(ShownTexts(), Contains("$12.50"));
    Tap("Great");
    world.Advance(0.5);
    EXPECT_FALSE(UIManager::Get().FullScreenVisible());
}

// The voucher

TEST_F(MarketTest, AVoucherTakes20PercentOffOnePurchaseAndRests10Minutes)
{
    Prefs::SetUserLevel(3);
    Open();
    EXPECT_EQ(Engine::WhyNotTap(Cart(), "Voucher"), "switched off");
    Add("Orange"_text, 2);
    EarnVoucher();
    EXPECT_THAT(ShownTexts(Cart()), IsSupersetOf({"<s>$48</s>", "$38.40"}));
    Tap(Cart(), "BuyNow");
    EXPECT_NEAR(Prefs::UserCash(), 1.6, 0.001);
    EXPECT_FLOAT_EQ(Prefs::GetDayBaseStatsFloat(DayBasedStatsType::TotalOrderValue), 38.4f);

    Add("Orange"_text, 2);
    // The 600 seconds of rest began with the purchase, so about 597.5 are left, shown as 09:58.
    // The full $48 is due again, as the voucher was spent on the first purchase.
    world.Advance(2.5);
    EXPECT_THAT(ShownTexts(Cart()), AllOf(Contains("09:58"), Not(Contains("$38.40"))));
}

TEST_F(MarketTest, AnAdvertisementThatIsClosedEarlyEarnsNoVoucher)
{
    Prefs::SetUserLevel(3);
    Open();
    Add("Orange"_text);
    // Longer than the 6 seconds after which EarnVoucher has it closed. The check of ads.opened
    // proves that it did start, so the missing voucher isn't due to a tap without effect.
    Engine::LocalServices::Current().ads.length = 30;
    EarnVoucher();
    EXPECT_EQ(Engine::LocalServices::Current().ads.opened, 1);
    EXPECT_EQ(CartDiscount::Get().Status(), DiscountVoucherStatus::NotActive);
}

TEST_F(MarketTest, AVoucherOutlastsARestartWhereItApplies)
{
    using enum DiscountVoucherStatus;
    // Each row saves a status, restarts and reads it back. With 0 xp a saved 1 isn't honoured;
    // with 5000 it is Active. A rest of 15 seconds is over after the 20 waited, and the unknown
    // status 7 is taken as NotActive. The rows share one world, and the one without xp comes
    // first.
    const struct { int xp, saved, seconds; DiscountVoucherStatus atFirst, after20Seconds; } cases[] = {
        {0, 1, 0, NotActive, NotActive}, {5000, 1, 0, Active, Active},
        {5000, 2, 15, CoolDown, NotActive}, {5000, 7, 0, NotActive, NotActive}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.saved);
        UIManager::Get().AddUpdate_UserXp(c.xp, false, false);
        Prefs::SetDiscountVoucherStatus(c.saved);
        Prefs::SetDiscountVoucherTimer(c.seconds);
        world.Restart();
        world.WaitForSplash();
        EXPECT_EQ(Prefs::DiscountVoucherStatus(), int(c.atFirst));
        world.Advance(20);
        EXPECT_EQ(CartDiscount::Get().Status(), c.after20Seconds);
    }
}

// Seasons

TEST_F(MarketTest, ASeasonsGoodsHeadTheListWhileItRunsAndLeaveTheCartWhenItEnds)
{
    Prefs::SetUserLevel(3);
    SeasonPassManager::Get().currentSeasonPassName = SeasonNameType::Love2025;
    SeasonPassManager::onSeasonStatusChanged.Raise(true);
    Open();
    EXPECT_THAT(Names(), Contains("Pralines"_text));
    EXPECT_EQ(Names().front(), "CandyHearts"_text);
    Add("CandyHearts"_text);
    Add("Apple"_text);

    SeasonPassManager::onSeasonStatusChanged.Raise(false);
    Open();
    EXPECT_EQ(Names().front(), "Apple"_text);
    EXPECT_THAT(ShownTexts(Cart()), AllOf(Contains("Apple"_text), Not(Contains("CandyHearts"_text))));
}

TEST_F(MarketTest, StockOfASeasonIsThatSeasonsGoodsAfterARestart)
{
    Engine::LocalServices::Current().remote.values.emplace()["lovePassStatus"] = "01/01/2199";
    Prefs::SetUserXp(180);
    Prefs::SetUserLevel(3);
    world.Restart();
    world.WaitForSplash();
    RackOf(RackType::DryRack)->GetShelves()[0]->SetData(3, ItemType::Season_Item_2, 1, 3);
    BoxAt(ItemType::Season_Item_2, world.At() + glm::vec3(1, 0.3f, 1));
    Layout().SaveRack();
    world.Advance(1);
    world.Restart();
    world.WaitForSplash();

    std::vector<std::string> units;
    for (const Engine::Model* model : Engine::World::Current().FindAll<Engine::Model>(true)) units.push_back(model->Owner()->name);
    // At least the three units on the shelf must be Cupcakes again after the restart. The 11
    // counted below are those 3 and the 8 in the box.
    EXPECT_THAT(units, AllOf(Contains("Cupcakes").Times(Ge(3)), Not(Contains("Gingerbread"))));
    EXPECT_EQ(CountStock()[size_t(ItemType::Season_Item_2)], 11);
}

// Missing cash

TEST(EnergyForCash, IsRoundedUpAndRefusedAtARateThatBuysNothing)
{
    // 25 at 10 is 2.5, which becomes 3 energy, while 30 comes out at 3 exactly. A rate of zero or
    // less gives an empty result.
    const struct { float cash, rate; std::optional<int> energy; } cases[] = {
        {25, 10, 3}, {30, 10, 3}, {0.4f, 0.1f, 1}, {5, 0, {}}, {5, -1, {}}};
    for (const auto& c : cases) EXPECT_EQ(EnergyForCash(c.cash, c.rate), c.energy) << c.cash << " at " << c.rate;
}

TEST_F(MarketTest, EnergyBuysJustTheCashThatAnOrderLacks)
{
    ABTestData::SetVariant(ABTestType::OutOfResourcePanel, ABTestData::GetStringDefaultValue(ABTestType::OutOfResourcePanel));
    Prefs::SetUserEnergy(5);
    Open();
    // $42 against $40 leaves $2 missing, for which Convert takes 2 of the 5 energy. That alone
    // doesn't place the order: BuyNow is tapped again and brings the cash to 0.
    Add("Apple"_text, 2);
    Tap(Cart(), "BuyNow");
    world.Advance(0.5);
    Tap("Convert");
    world.Advance(0.5);
    Tap(Cart(), "BuyNow");
    EXPECT_EQ(Prefs::UserEnergy(), 3);
    EXPECT_EQ(Prefs::UserCash(), 0);
    EXPECT_EQ(Cart()->GetCartCount(), 0);
}
