/*
 * Follows customers from the door through browsing, taking goods and waiting for missing products
 * until they go to pay or leave. The tests stock single shelves with known amounts, let a customer
 * in, and advance the world until it reaches a state. They then compare its basket, the units left
 * on the racks, the day's statistics and the free places at the racks. MeddlingTest at the end
 * combines six changes to a rack with three moments of a visit.
 */
#include "engine/walking/WalkingGround.h"
#include "game/customers/CustomerFigure.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/play/UIManager.h"
#include "tests/customers/Aisles.h"
#include <set>

using namespace Marrowby;
using namespace testing;

namespace
{
class ShoppingTest : public AislesTest
{
protected:
    // With 2 throughout, a customer takes two units of a product if it wants that many and the
    // shelf has them. Without this the baskets below could not be predicted.
    ShoppingTest() { Customers().sameItemSetsWithProb.fill(2); }

    // The customer starts with an ordinary wish, which is then replaced. The missing product must
    // be set before Browsing is entered again, so that the new search is for it. The tests stock
    // some shelf before they call this.
    NormalCustomer& OneWhoMisses(ItemType type)
    {
        NormalCustomer& customer = OneWhoWants(1);
        customer.ShoppingData().itemToFound = type;
        customer.ChangeState(State::Browsing);
        return customer;
    }
    // Lets the world run for up to 60 seconds, so several calls in a row add up in time.
    bool Complains(const CustomerBase& customer) { return world.AdvanceUntil([&] { return customer.ShoppingData().isReacted; }, 60); }

    static std::vector<ItemType> Basket(const CustomerBase& customer)
    {
        std::vector<ItemType> types;
        for (const PurchasedItem& item : customer.ShoppingData().purchasedItems) types.push_back(item.itemType);
        return types;
    }
    static bool IsAllInTheBasket(const CustomerBase& customer)
    {
        // An empty basket passes too, so tests that expect goods have to check the contents
        // separately.
        return std::ranges::all_of(customer.ShoppingData().purchasedItems, [&](const PurchasedItem& item) {
            return item.tempTransform && item.tempTransform->Parent() == customer.Figure().cartArt.Get(); });
    }
};

TEST_F(ShoppingTest, WithThreeProductsOnSaleOneWantsOneToFourUnitsAndMissesNothingOnTheFirstDay)
{
    Stock(Vegetables(), 0, ItemType::Apple, 3);
    Stock(Vegetables(), 1, ItemType::Apple, 3);
    Stock(Vegetables(), 2, ItemType::Orange, 3);
    Stock(Pantry(), 0, ItemType::Sugar, 3);
    // At 100 everybody would miss something, so the check below shows that the first day overrules
    // it.
    Customers().productNotFoundProbability = 100;
    CustomerShoppingData& data = LetOneIn().ShoppingData();
    std::set<int> wanted;
    // The amount is drawn anew on each visit. A hundred draws are enough for all of 1 to 4 to turn
    // up, and the set keeps them sorted for the comparison.
    for (int visit = 0; visit < 100; ++visit)
    {
        data.ResetData();
        ASSERT_TRUE(data.SetupDataAccordingToShop());
        ASSERT_FALSE(data.IsLookingForMissingProduct());
        wanted.insert(data.itemCountToBuy);
    }
    EXPECT_THAT(wanted, ElementsAre(1, 2, 3, 4));
}

TEST_F(ShoppingTest, FromTheSecondDayOneMissesOnlyWhatTheStoreMaySellAndLacks)
{
    Stock(Vegetables(), 0, ItemType::Apple, 3);
    Prefs::SetDayCount(2);
    Customers().productNotFoundProbability = 100;
    CustomerShoppingData& data = LetOneIn().ShoppingData();
    std::set<ItemType> missed;
    for (int visit = 0; visit < 100; ++visit)
    {
        data.ResetData();
        data.SetupDataAccordingToShop();
        missed.insert(data.itemToFound);
    }
    EXPECT_THAT(missed, Contains(ItemType::Orange));
    // Apples are on the shelf and so not missing, and sushi is nothing that this store may sell
    // yet.
    EXPECT_THAT(missed, Not(Contains(AnyOf(ItemType::None, ItemType::Apple, ItemType::Sushi))));
}

TEST_F(ShoppingTest, TheFirstThreeCustomersOfANewGameTakeFourOfOneProduct)
{
    // Sets the count of such customers back, so that the next ones are treated as the first of a
    // new game.
    Prefs::SetConstantPickedCount(0);
    Layout().FillRackProduction(ItemType::Apple, true);
    Stock(Vegetables(), 3, ItemType::Apple, 8);
    std::vector<size_t> baskets;
    for (int i = 0; i < 4; ++i)
    {
        NormalCustomer& customer = LetOneIn();
        ASSERT_TRUE(Reaches(customer, State::Shopping));
        // The basket is complete as soon as Shopping begins, even though the hand is still busy,
        // so its size can be read here.
        baskets.push_back(Basket(customer).size());
        // The next one comes in only when this one is done at the rack, which keeps the order of
        // the four certain.
        ASSERT_TRUE(world.AdvanceUntil([&] { return customer.StateType() != State::Shopping; }, 20));
    }
    EXPECT_THAT(baskets, ElementsAre(4, 4, 4, Le(2)));
}

TEST_F(ShoppingTest, OneTakesEachProductFromOneShelfOnlyAndGivesUpAfterTwoRounds)
{
    Stock(Vegetables(), 0, ItemType::Apple, 5);
    Stock(Vegetables(), 1, ItemType::Apple, 5);
    Stock(Vegetables(), 2, ItemType::Orange, 1);
    Stock(Pantry(), 3, ItemType::Sugar, 5);
    // It wants 10 but gets 5: two apples from one shelf, the single orange and two sugars. The
    // second shelf of apples stays untouched, and of 16 units 11 remain.
    NormalCustomer& customer = OneWhoWants(10);
    ASSERT_TRUE(Reaches(customer, State::GoingToCashCounter, 90));

    using enum ItemType;
    EXPECT_THAT(Basket(customer), UnorderedElementsAre(Apple, Apple, Orange, Sugar, Sugar));
    EXPECT_EQ(Layout().GetItemCountOnProductionRacks(), 11);
    EXPECT_TRUE(IsAllInTheBasket(customer));
    EXPECT_TRUE(IsFree(Vegetables()) && IsFree(Pantry()));
}

TEST_F(ShoppingTest, TheBillKeepsThePriceOfTheMomentOfChoosing)
{
    Stock(Vegetables(), 0, ItemType::Apple, 5);
    ShopDataManager& economy = ShopDataManager::Get();
    const auto raisePrice = [&] {
        economy.UpgradeItemLevel(ItemType::Apple);
        economy.ChangeItemPrice(ItemType::Apple, economy.GetCurrentSalePrice(ItemType::Apple) + 1);
        return economy.GetCurrentSalePrice(ItemType::Apple);
    };
    NormalCustomer& customer = OneWhoWants(1);
    // This rise comes while the customer is still on its way, so it counts.
    const float whenChosen = raisePrice();
    ASSERT_TRUE(Reaches(customer, State::Shopping));
    // The second rise comes after the choice and must not reach the bill. The check makes sure
    // that the price really went up, or the comparison at the end would prove nothing.
    ASSERT_GT(raisePrice(), whenChosen);
    ASSERT_TRUE(Reaches(customer, State::GoingToCashCounter));
    EXPECT_THAT(customer.ShoppingData().purchasedItems, ElementsAre(Field(&PurchasedItem::price, whenChosen)));
}

TEST_F(ShoppingTest, UnitsThatTheHandHasNotTakenYetAreInTheBasketAfterARestartAndNotOnTheShelf)
{
    Stock(Vegetables(), 0, ItemType::Apple, 5);
    Stock(Vegetables(), 1, ItemType::Orange, 5);
    // The restart comes right when Shopping begins. Two apples and two oranges are chosen by then,
    // so 10 - 4 = 6 units may be on the shelves afterwards.
    ASSERT_TRUE(Reaches(OneWhoWants(4), State::Shopping));
    world.Restart();
    ASSERT_TRUE(world.AdvanceUntil([] { return Customers().HaveCustomersInShop(); }, 20));

    using enum ItemType;
    EXPECT_THAT(Basket(*Customers().CustomersInShop().front()), UnorderedElementsAre(Apple, Apple, Orange, Orange));
    EXPECT_EQ(Layout().GetItemCountOnProductionRacks(), 6);
}

TEST_F(ShoppingTest, FiveAtOneRackTakeTurnsAtItsTwoPlaces)
{
    Stock(Vegetables(), 0, ItemType::Apple, 10);
    std::vector<NormalCustomer*> crowd;
    for (int i = 0; i < 5; ++i)
    {
        crowd.push_back(&LetOneIn());
        // Half a second between arrivals keeps them from coming in all at once, yet close enough
        // to crowd the rack.
        world.Advance(0.5);
    }
    std::set<const CustomerBase*> waited, served;
    int mostAtOnce = 0;
    EXPECT_TRUE(world.AdvanceUntil([&] {
        for (const NormalCustomer* customer : crowd)
        {
            if (customer->StateType() == State::WaitingOnRack) waited.insert(customer);
            if (customer->ShoppingData().AnyProductPurchased()) served.insert(customer);
        }
        mostAtOnce = std::max(mostAtOnce, Vegetables().customersOnRack);
        // Being served is not enough: the last one must also have given its place back. The limit
        // of two is checked through the highest number seen on the way.
        return served.size() == 5 && IsFree(Vegetables());
    }, 60));
    EXPECT_EQ(mostAtOnce, 2);
    EXPECT_THAT(waited, Not(IsEmpty()));
}

TEST_F(ShoppingTest, OneWaitsBesideAShelverWhoPutsUpTheMissingProduct)
{
    Stock(Pantry(), 0, ItemType::Sugar, 5);
    NormalCustomer& customer = OneWhoMisses(ItemType::Sugar);
    Pantry().isShelverPlacing = true;
    ASSERT_TRUE(Reaches(customer, State::Shopping));
    // The shelver is done 11 seconds after the customer's arrival, but the sugar is not taken at
    // once. Nothing is in the basket at 11 + 3.5 = 14.5 seconds, and it must be there at 15.5.
    world.Advance(11);
    Pantry().isShelverPlacing = false;
    world.Advance(3.5);
    EXPECT_THAT(Basket(customer), IsEmpty());
    world.Advance(1);
    EXPECT_THAT(Basket(customer), ElementsAre(ItemType::Sugar));
    EXPECT_TRUE(customer.ShoppingData().isSatisfied);
}

TEST_F(ShoppingTest, WhoWasPushedAsideAtARackStillTakesFromIt)
{
    Stock(Pantry(), 0, ItemType::Sugar, 5);
    NormalCustomer& customer = OneWhoMisses(ItemType::Sugar);
    // The shelver keeps the customer from taking the sugar before it has been pushed.
    Pantry().isShelverPlacing = true;
    ASSERT_TRUE(Reaches(customer, State::Shopping));
    customer.Owner()->SetPosition(customer.Owner()->Position() + 1.01f * glm::normalize(world.At() - customer.Owner()->Position()));
    // Makes the place to which it was pushed count as its arrival. Browsing then starts again from
    // there, and the rack must still be within reach.
    customer.StayBesideDestination();
    Pantry().isShelverPlacing = false;
    customer.ChangeState(State::Browsing);
    EXPECT_TRUE(Reaches(customer, State::GoingToCashCounter));
}

TEST_F(ShoppingTest, WhoGetsTheMissingProductInTimeSmilesAndCountsOnceAsSatisfied)
{
    LetCashiersServe();
    Stock(Vegetables(), 0, ItemType::Apple, 5);
    NormalCustomer& customer = OneWhoMisses(ItemType::Sugar);
    ASSERT_TRUE(Complains(customer));
    // Whoever waits for a product must not block a place at the rack, or nobody could use it
    // meanwhile.
    EXPECT_TRUE(IsFree(Pantry()));
    world.Advance(25);
    Stock(Pantry(), 0, ItemType::Sugar, 5);
    // The sugar arrives after 25 seconds, well within the 90 that a customer waits, and has to be
    // noticed within 5.5 more.
    EXPECT_TRUE(Reaches(customer, State::Browsing, 5.5));
    EXPECT_EQ(customer.Figure().Mood(), PersonLook::Mood::Happy);
    ASSERT_TRUE(Reaches(customer, State::GoingToCashCounter));
    EXPECT_THAT(Basket(customer), ElementsAre(ItemType::Sugar));
    EXPECT_TRUE(customer.ShoppingData().isSatisfied); // otherwise there is no tip
    ASSERT_TRUE(Reaches(customer, State::ExitingShop));
    // The count is read only once the customer has paid and is leaving, so a second mark made on
    // the way would show here.
    EXPECT_EQ(Today(DayBasedStatsType::CustomersSatisfied), 1);
    EXPECT_EQ(Today(DayBasedStatsType::CustomersUnsatisfied), 0);
}

TEST_F(ShoppingTest, WhoWaits90SecondsInVainLeavesAndCountsOnce)
{
    Prefs::SetDayCount(2);
    Stock(Vegetables(), 0, ItemType::Apple, 5);
    for (const ItemType missing : {ItemType::Sugar, ItemType::Milk}) // there is a rack for the one, and none for the other
    {
        // The statistics of the day add up over both rounds, so each round compares with its own
        // start.
        const int before = Today(DayBasedStatsType::CustomersUnsatisfied);
        NormalCustomer& customer = OneWhoMisses(missing);
        ASSERT_TRUE(Complains(customer));
        // Still waiting after 89 seconds, and gone within 20 more: together these two checks place
        // the end of its patience.
        world.Advance(89);
        EXPECT_EQ(customer.StateType(), State::WaitingForProduct);
        EXPECT_TRUE(Reaches(customer, State::ExitingShop, 20));
        EXPECT_EQ(Today(DayBasedStatsType::CustomersUnsatisfied), before + 1);
    }
}

TEST_F(ShoppingTest, WhoWaitsForAProductStepsOutOfARackThatIsSetDownThereAndWaitsOn)
{
    Stock(Vegetables(), 0, ItemType::Apple, 5);
    NormalCustomer& customer = OneWhoMisses(ItemType::Sugar);
    ASSERT_TRUE(Complains(customer));
    world.Advance(2);
    const glm::vec3 spot = customer.Owner()->Position();
    // The rack is set down right on the customer, who has to step onto free floor but stay within
    // 1.2 of its spot.
    PutRack(RackType::DryRack, spot, 0);
    world.Advance(3);
    EXPECT_TRUE(Engine::WalkingGround::Current()->IsWalkable(customer.Owner()->Position(), 0.1f));
    EXPECT_LT(glm::distance(customer.Owner()->Position(), spot), 1.2f);
    // Together 2 + 3 + 80 = 85 seconds since the complaint, so stepping aside must not have ended
    // the wait early.
    world.Advance(80);
    EXPECT_EQ(customer.StateType(), State::WaitingForProduct);
    EXPECT_TRUE(Reaches(customer, State::ExitingShop, 20));
}

TEST_F(ShoppingTest, TheEndOfTheDayEndsTheWaitAndWhoHasGoodsPays)
{
    Stock(Vegetables(), 0, ItemType::Apple, 5);
    NormalCustomer &laden = OneWhoWants(5), &emptyHanded = OneWhoMisses(ItemType::Milk);
    ASSERT_TRUE(world.AdvanceUntil([&] { return laden.ShoppingData().AnyProductPurchased(); }, 20));
    // It has goods by now, and the new wish makes it wait with them in its basket. That gives one
    // waiting customer with goods and one without.
    laden.ShoppingData().itemToFound = ItemType::Milk;
    ASSERT_TRUE(Complains(laden) && Complains(emptyHanded));
    Prefs::SetDayCount(2);
    UIManager::Get().StartDayTimer();
    // Skipping 24 hours brings the running day to its end at once. The timer has to be started
    // before.
    UIManager::Get().SkipShopHours(24);
    EXPECT_TRUE(Reaches(laden, State::GoingToCashCounter, 15));
    EXPECT_TRUE(laden.ShoppingData().isSatisfied); // neither has waited for long
    EXPECT_TRUE(world.AdvanceUntil([] { return Today(DayBasedStatsType::CustomersSatisfied) == 1; }, 12));
    EXPECT_NE(emptyHanded.StateType(), State::WaitingForProduct);
    // A wait that is cut short by closing time is not held against the store.
    EXPECT_EQ(Today(DayBasedStatsType::CustomersUnsatisfied), 0);
}

TEST_F(ShoppingTest, AtClosingTimeWhoHasGoodsBeginsNoFurtherRackAndWhoHasNoneStillDoes)
{
    Stock(Vegetables(), 0, ItemType::Apple, 5);
    Stock(Pantry(), 0, ItemType::Sugar, 5);
    NormalCustomer& atRack = OneWhoWants(5);
    ASSERT_TRUE(Reaches(atRack, State::Shopping));
    NormalCustomer& atDoor = OneWhoWants(5);
    // Set directly, so that closing time falls while one is at a rack and the other has only just
    // come in. Both should end up with a single kind of product: the first stops after this rack,
    // the second may still visit its first one.
    UIManager::Get().dayEnded = true;
    for (const NormalCustomer* customer : {&atRack, &atDoor})
    {
        ASSERT_TRUE(Reaches(*customer, State::GoingToCashCounter));
        EXPECT_EQ(customer->ShoppingData().itemTypesPurchased.size(), 1u);
    }
}

TEST_F(ShoppingTest, WhoFindsTheShelvesBareLeavesUnsatisfiedButOnTheFirstDayWithoutAMark)
{
    for (const int day : {1, 2})
    {
        Stock(Vegetables(), 0, ItemType::Apple, 5);
        Prefs::SetDayCount(1); // it misses nothing
        NormalCustomer& customer = OneWhoWants(1);
        Prefs::SetDayCount(day);
        // The shelves are cleared only after the customer has come in with its wish, so it walks
        // to goods that are gone.
        Layout().ClearAllRacksItem();
        ASSERT_TRUE(Reaches(customer, State::ExitingShop, 20));
        EXPECT_EQ(customer.ShoppingData().isSatisfied, day == 1);
        EXPECT_EQ(Today(DayBasedStatsType::CustomersSatisfied), 0);
        // 0 on the first day and 1 on the second. On the first day the customer counts as
        // satisfied itself, but the statistics get no mark of either kind.
        EXPECT_EQ(Today(DayBasedStatsType::CustomersUnsatisfied), day - 1);
    }
}

TEST_F(ShoppingTest, AMissingProductBehindAWallOfRacksIsGivenUp)
{
    ProductRack& far = PutRack(RackType::DryRack, {-4.4f, 0, 17.5f}, 0);
    // Three racks close the side at x -2.6 and two more the front at z 14.6, so the sugar is in
    // the store but cannot be walked to.
    for (const float z : {17.4f, 16.2f, 15.0f}) PutRack(RackType::DryRack, {-2.6f, 0, z}, 270);
    for (const float x : {-4.6f, -3.4f}) PutRack(RackType::DryRack, {x, 0, 14.6f}, 0);
    Stock(far, 0, ItemType::Sugar, 5);
    NormalCustomer& customer = OneWhoMisses(ItemType::Sugar);
    EXPECT_TRUE(Reaches(customer, State::ExitingShop, 60));
    EXPECT_EQ(Layout().GetItemCountOnProductionRacks(), 5);
    // Giving up must also return the place that was reserved at the rack.
    EXPECT_TRUE(IsFree(far));
}

enum class Deed { Lift, Move, Sell, Film, Empty, Spill };
class MeddlingTest : public ShoppingTest, public WithParamInterface<std::tuple<Deed, CustomerStateType>> {};

// Changes the rack 0.2 seconds after the customer has reached the given state and follows it to
// the end of the visit. If it has chosen its goods already, it keeps and pays for them. If not, it
// leaves without any, unless the rack was exchanged for an equal one.
TEST_P(MeddlingTest, WhateverHappensToTheRackOneGoesOnAndKeepsWhatWasChosen)
{
    const auto [deed, moment] = GetParam();
    ProductRack& rack = Vegetables();
    Stock(rack, 0, ItemType::Apple, 5);
    Stock(rack, 1, ItemType::Orange, 5);
    std::vector<StandPoint> ofOthers;
    // Taking both places at the rack forces the customer to wait for one.
    if (moment == State::WaitingOnRack) ofOthers = {*rack.GetFrontStandPoint(), *rack.GetFrontStandPoint()};
    NormalCustomer& customer = OneWhoWants(4);
    ASSERT_TRUE(Reaches(customer, moment));
    world.Advance(0.2);
    // These places must be given back before the deed. Otherwise they would still be taken at the
    // end, where all racks have to be free.
    for (const StandPoint& point : ofOthers) rack.ReturnStandPoint(point);

    switch (deed)
    {
    case Deed::Lift: rack.PickAsset(); break;
    case Deed::Move: SetDown(rack, {7, 0, 14}, 90); break;
    case Deed::Sell: Sell(rack); break;
    case Deed::Film: ASSERT_TRUE(Layout().ReplaceRack(rack, RackType::VegetableRack, VariationType::Single, DesignType::Default)); break;
    case Deed::Empty: Layout().ClearAllRacksItem(); break;
    case Deed::Spill: rack.isAccessible = false; break;
    }
    // Counted after the deed, so goods that went with the rack are already left out. From here on
    // units may only move from shelf to basket. In the exchange while browsing, for example, 10 +
    // 0 must become 6 + 4.
    const int inTheStore = Layout().GetItemCountOnProductionRacks() + int(Basket(customer).size());

    const bool buys = moment == State::Shopping || deed == Deed::Film;
    ASSERT_TRUE(Reaches(customer, buys ? State::GoingToCashCounter : State::ExitingShop, 25)) << int(customer.StateType());
    EXPECT_THAT(Basket(customer), SizeIs(buys ? 4 : 0));
    EXPECT_TRUE(IsAllInTheBasket(customer));
    EXPECT_EQ(Layout().GetItemCountOnProductionRacks() + int(Basket(customer).size()), inTheStore);
    // Asks the layout for the racks that stand now, since the one from the beginning may have been
    // sold or replaced.
    for (ProductRack* standing : Layout().GetProductionRacks()) EXPECT_TRUE(IsFree(*standing));
}

// Six deeds at three moments give 18 runs.
INSTANTIATE_TEST_SUITE_P(Racks, MeddlingTest,
                         Combine(Values(Deed::Lift, Deed::Move, Deed::Sell, Deed::Film, Deed::Empty, Deed::Spill),
                                 Values(CustomerStateType::Browsing, CustomerStateType::WaitingOnRack, CustomerStateType::Shopping)));
}
