/*
 * Checks how checkout counters bill goods, keep their lines and share out customers. CountersTest
 * places counters, fills their lines with bystanders and asks CashCounterManager where the next
 * customer should go. SaleTest puts a passive counter in the first till's place, so that scanning
 * and payment happen only when a test calls for them. A sale there keeps a fixed order:
 * OneWhoCarries sends a customer, AwaitGoods waits for the basket to be unpacked, ScanAll bills it
 * and ProcessCustomer takes the money and lets the next one move up.
 */
#include "engine/text/Texts.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/AIManager.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/IntractableCheckoutItem.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/play/UIManager.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "tests/customers/Shoppers.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
namespace
{
using testing::ElementsAre;
using testing::Field;
using testing::ResultOf;

// Takes up a place in a line and ignores every call, so line lengths stay as a test has set them.
struct Bystander : IQueueable
{
    bool CanMove() const override { return true; }
    void MoveTo(const Destination&) override {}
    void OnQueuePositionUpdated() override {}
    void OnReachedFront() override {}
};

class CountersTest : public ShoppersTest
{
protected:
    static CashCounterManager& Counters() { return CashCounterManager::Get(); }
    static CashCounterBase& FirstTill() { return *Counters().GetCashCounter(CashCounterType::Fixed); }

    // A moved counter blocks other ground and takes its queue points along, so the paths are
    // scanned again before anyone walks. Yaw is in degrees.
    void Move(CashCounterBase& counter, const glm::vec3& place, float yaw = 0)
    {
        counter.Owner()->SetPose(place, Engine::FromEuler({0, yaw, 0}));
        AIManager::Get().ScanPath();
        world.Frame();
    }
    CashCounterBase& Build(CashCounterType type, const glm::vec3& place, float yaw = 0)
    {
        CashCounterBase* counter = Layout().CreateCashCounter(type);
        counter->AddData();
        Move(*counter, place, yaw);
        return *counter;
    }
    // Empties the line first, so length is the total and not an addition: 3 followed by 1 leaves
    // one. It may be at most 4, the number of bystanders. The same ones may stand in two lines at
    // once, since they keep no state.
    void SetLine(CashCounterBase& counter, int length)
    {
        while (counter.HasWaitingCustomersInQueue()) counter.Queue().Dequeue();
        for (int i = 0; i < length; ++i) counter.Queue().Enqueue(&_bystanders[i], false);
    }

private:
    Bystander _bystanders[4];
};

/// A counter that does nothing by itself takes the place of the first till.
class SaleTest : public CountersTest
{
protected:
    SaleTest()
    {
        // Destroyed at once, so that the old till is gone before its successor is registered and
        // placed on the same spot.
        FirstTill().Owner()->DestroyImmediate();
        Engine::Tree tree = BuildCashCounter(CashCounterType::Fixed);
        // The tree owns the counter until Attach moves it into the world. The plain pointer is
        // taken before that, as the tree can't be used afterwards.
        counter = tree->Add<CashCounterBase>(CashCounterType::Fixed);
        AssetInteractArea::AddTo(*tree, AssetInteractAreaTypes::Shop);
        Engine::World::Current().Attach(std::move(tree));
        Counters().AddCashCounter(counter);
        Move(*counter, Places::kTill);
    }
    static IntractableCheckoutItem* ItemOf(Engine::Object* good) { return good->Get<IntractableCheckoutItem>(); }
    void AwaitGoods()
    {
        ASSERT_TRUE(world.AdvanceUntil([&] { return counter->HasItems(); }, 60));
        // This counter doesn't switch its screen by itself, so the panel that lists scanned goods
        // is chosen here for the tests that read it.
        counter->ActivatePanel(CheckoutMonitorPanelType::ScannedDetails);
        world.Advance(1.5);
    }
    // A scanned item no longer counts as waiting, which is what ends the loop. If a scan is
    // refused, the ASSERT leaves the helper instead of trying the same item for ever.
    void ScanAll() { while (counter->HasItems()) ASSERT_TRUE(counter->ScanItem(ItemOf(counter->FirstItem()), false)); }

    CashCounterBase* counter;
};
}

TEST_F(SaleTest, GoodsLieOnTheBeltAndEachIsBilledOnceToTheCent)
{
    // Each price is rounded to the cent before it is added: 2.499 counts as 2.50, and with 0.10
    // and 0.20 the bill is exactly 2.80. The unrounded sum would be 2.799.
    OneWhoCarries({{ItemType::Apple, 2.499f}, {ItemType::Bottled_Water, 0.1f}, {ItemType::Bottled_Water, 0.2f}});
    AwaitGoods();
    Engine::Object* apple = counter->FirstItem();
    EXPECT_LT(glm::distance(apple->Position(), Places::kTill + TillPlaces::ItemPoint(0)), 0.001f);
    EXPECT_FALSE(counter->ScanItem(ItemOf(apple), true)) << "the player isn't there";
    EXPECT_TRUE(counter->ScanItem(ItemOf(apple), false));
    // The second scan of the same apple is refused, so it can't be billed twice.
    EXPECT_FALSE(counter->ScanItem(ItemOf(apple), false));
    EXPECT_THAT(counter->DescribeScreen().above, ElementsAre(Field(&ScreenValue::value, ResultOf(Engine::Worded, "$2.50"))));

    ScanAll();
    world.Advance(1);
    EXPECT_EQ(counter->TotalBillAmount(), 2.8f);
    EXPECT_THAT(counter->DescribeScreen().below, ElementsAre(Field(&ScreenValue::value, ResultOf(Engine::Worded, "$2.80"))));
    // A scanned item shrinks to nothing but still exists until its customer has been processed, so
    // the pointer may be read here.
    EXPECT_EQ(apple->Scale().x, 0);
}

TEST(CounterLayoutTest, LargeItemsMayReachIntoEachOtherButHaveNoSidesInOnePlane)
{
    // Sides of two items in the same plane would flicker when drawn. Each pair of points must
    // therefore differ by more than half a millimetre both across and in height.
    constexpr float kLeast = 0.0005f; // metres
    for (const auto point : {TillPlaces::ItemPoint, SelfCheckoutPlaces::ItemPoint})
        for (int one = 0; one < TillPlaces::kItemPoints; ++one)
            for (int other = 0; other < one; ++other)
            {
                const glm::vec3 apart = glm::abs(point(one) - point(other));
                EXPECT_GT(std::min(apart.x, apart.y), kLeast) << other << ", " << one;
            }
}

TEST_F(SaleTest, TheDayAddsUpWhatWentOverTheCounterAndTheLineMovesOn)
{
    Prefs::SetCustomerProcessXp(5);
    // Each customer carries two of one price: 0.20 + 0.40 + 24.70 = 25.30. Added to the 40 the
    // player starts with, that makes 65.30. Two of the prices are below 1, hence two satisfied
    // customers.
    for (const float price : {0.1f, 0.2f, 12.35f})
    {
        OneWhoCarries({{ItemType::Apple, price}, {ItemType::Apple, price}}).ShoppingData().isSatisfied = price < 1;
        world.Advance(1);
    }
    for (int served = 0; served < 3; ++served)
    {
        AwaitGoods();
        const CustomerBase& customer = *counter->FirstCustomer();
        EXPECT_LT(glm::distance(customer.Owner()->Position(), Places::kTill + TillPlaces::kCustomer), 0.2f);
        // A Ref turns false once its object is destroyed, which a plain pointer could not show.
        // The frame after payment gives the destruction time to happen.
        const Engine::Ref good = counter->FirstItem();
        ScanAll();
        counter->ProcessCustomer();
        EXPECT_EQ(customer.StateType(), CustomerStateType::ExitingShop);
        world.Frame();
        EXPECT_FALSE(good);
    }
    // One call too many, with the line empty: it is logged, and the totals below must still be
    // those of three customers.
    counter->ProcessCustomer();
    EXPECT_TRUE(world.log.Contains("No Customer To Process"));
    EXPECT_EQ(Prefs::InDayCustomerIncome(), 25.3f);
    EXPECT_FLOAT_EQ(Prefs::UserCash(), 65.3f);
    EXPECT_EQ(Prefs::UserXp(), 15);
    EXPECT_EQ(Prefs::CustomerProcessed(), 3);
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied), 2);
}

TEST_F(SaleTest, ABasketIsBackAfterARestartUnlessItWasPaid)
{
    OneWhoCarries({{ItemType::Apple, 3}});
    AwaitGoods();
    OneWhoCarries({{ItemType::Bottled_Water, 7}});
    ScanAll();
    counter->ProcessCustomer();
    AwaitGoods();
    // Scanned but not paid. After the restart the cash is 40 + 3 = 43, and only the basket worth 7
    // comes back with its customer.
    ScanAll();

    world.Restart();
    world.WaitForSplash();
    EXPECT_EQ(Prefs::UserCash(), 43);
    ASSERT_EQ(Customers().CustomersInShop().size(), 1);
    EXPECT_THAT(Customers().CustomersInShop()[0]->ShoppingData().purchasedItems, ElementsAre(Field(&PurchasedItem::price, 7)));
}

TEST_F(SaleTest, WhoHasNotUnpackedYetIsNotSentAway)
{
    OneWhoCarries({{ItemType::Apple, 3}});
    AwaitGoods();
    const CustomerBase& next = OneWhoCarries({{ItemType::Apple, 7}});
    ASSERT_TRUE(Reaches(next, CustomerStateType::WaitingInQueue));
    ScanAll();
    // The first call takes the 3 of the customer in front. The second meets one who has moved up
    // but has nothing on the belt yet, and must neither charge nor dismiss them: cash stays at 43,
    // not 50.
    for (int twice = 0; twice < 2; ++twice) counter->ProcessCustomer();
    EXPECT_EQ(Prefs::UserCash(), 43);
    EXPECT_EQ(counter->FirstCustomer(), &next);
}

TEST_F(CountersTest, ACustomerTakesTheShortestLineThatHasRoom)
{
    CashCounterBase &first = FirstTill(), &second = Build(CashCounterType::Moveable, {6, 0, 11.5f});
    // Three are the most a line takes. Those still walking to the first till count towards its
    // room but not its length: with 0 there and 2 on the way it beats a line of 1, with 3 on the
    // way it is full. Equal lines go to the first till.
    const struct { bool mayHaveTwo; int atFirst, goingToFirst, atSecond; const CashCounterBase* chosen; } rows[] = {
        {true, 2, 0, 1, &second}, {true, 2, 0, 2, &first},  {true, 0, 2, 1, &first},  {true, 0, 3, 2, &second},
        {true, 3, 0, 3, nullptr}, {false, 2, 0, 0, &first}, {false, 3, 0, 0, nullptr}};
    for (const auto& row : rows)
    {
        AllowSecondTill(row.mayHaveTwo);
        SetLine(first, row.atFirst);
        SetLine(second, row.atSecond);
        first.SetGoingToCashCounterCustomersCount(row.goingToFirst);
        EXPECT_EQ(Counters().GetCashCounterForNextCustomer(), row.chosen) << &row - rows;
    }
}

TEST_F(CountersTest, OnlyWhileThreeWaitAtTheCashiersTillDoesTheNextOneWaitForThePlayer)
{
    CashCounterBase &first = FirstTill(), &second = Build(CashCounterType::Moveable, {6, 0, 11.5f});
    AllowSecondTill(true);
    dynamic_cast<PlayerCashCounter&>(second).SetCashier(CashierSkills{.scanningDuration = 2, .tipsPercentage = 5});
    // A cashier's till is preferred even when the other line is shorter: with 0 and 2 waiting, the
    // customer still goes to the cashier. Only a third person there makes the first till the
    // choice.
    const struct { int atFirst, atSecond; const CashCounterBase* chosen; } rows[] = {
        {0, 0, &second}, {0, 2, &second}, {0, 3, &first}, {2, 3, &first}, {3, 3, nullptr}};
    for (const auto& row : rows)
    {
        SetLine(first, row.atFirst);
        SetLine(second, row.atSecond);
        EXPECT_EQ(Counters().GetCashCounterForNextCustomer(), row.chosen) << &row - rows;
    }
}

TEST_F(CountersTest, FourOfTenLookForASelfCheckoutAndEachCounterAndUpgradeAdmitsMore)
{
    EXPECT_EQ(Counters().MaxCustomerCapacity(), 4);
    CashCounterBase& self = Build(CashCounterType::Self, {8, 0, 11});
    int chosen = 0;
    // The choice is drawn at random. With a chance of 0.4 the expected count is 400 and the
    // standard deviation about 15.5, so a margin of 60 is nearly four deviations wide.
    for (int i = 0; i < 1000; ++i) chosen += Counters().GetCashCounterForNextCustomer() == &self;
    EXPECT_NEAR(chosen, 400, 60);

    // Nobody goes where more people wait than at the till, and after closing time nobody goes at all.
    const struct { int atTill, atSelf; bool isClosed, mayChoose; } rows[] = {
        {0, 1, false, false}, {1, 1, false, false}, {2, 1, false, true}, {0, 0, true, false}, {2, 0, true, false}};
    for (const auto& row : rows)
    {
        SetLine(FirstTill(), row.atTill);
        SetLine(self, row.atSelf);
        UIManager::Get().dayEnded = row.isClosed;
        bool isChosen = false;
        // One draw proves little, as even an allowed self-checkout is passed over six times in
        // ten. Fifty misses in a row have a chance of about 1 in 10^11, so never chosen can be
        // read as not allowed.
        for (int i = 0; i < 50; ++i) isChosen = isChosen || Counters().GetCashCounterForNextCustomer() == &self;
        EXPECT_EQ(isChosen, row.mayChoose) << &row - rows;
    }

    // The three upgrades raise the capacity from 4 to 7, and the self-checkout adds another 3.
    for (int step = 0; step < 3; ++step) ShopDataManager::Get().CashCounterUpgradePurchased(step);
    EXPECT_EQ(Counters().MaxCustomerCapacity(), 10);
    // The reference self must not be used after this line, because its object no longer exists.
    self.Owner()->DestroyImmediate(); // as when it is packed
    EXPECT_EQ(Counters().MaxCustomerCapacity(), 7);
}

TEST_F(CountersTest, ACashierGoesWhereThePlayerIsNot)
{
    Build(CashCounterType::Self, {8, 0, 14});
    CashCounterBase &first = FirstTill(), &second = Build(CashCounterType::Moveable, {6, 0, 11.5f});
    EXPECT_EQ(Counters().GetCashCounter(), &first);
    // The second till has nobody waiting, so there is no reason to go there. One person in its
    // line changes the answer.
    EXPECT_EQ(Counters().IsAnyOtherCashCounterAvailable(&first), nullptr);
    SetLine(second, 1);
    EXPECT_EQ(Counters().IsAnyOtherCashCounterAvailable(&first), &second);
    first.SetIsActivatedByUser(true);
    EXPECT_EQ(Counters().GetCashCounter(), &second);
}

TEST_F(CountersTest, LinesCanBeWalkedWhereverTheCountersStand)
{
    const struct { const char* what; glm::vec3 till; float tillYaw; glm::vec3 self; float selfYaw; } rows[] = {
        {"in the open", Places::kTill, 0, {8, 0, 11}, 0},
        {"towards the window", {6.5f, 0, 10}, 180, {-2, 0, 10.5f}, -90},
        {"towards the entrance", {-0.6f, 0, 11}, 180, {-3, 0, 12}, 0},
        {"with the customers' side at a wall", {-4.75f, 0, 11}, 0, {10, 0, 11}, 180},
        {"across each other's line", Places::kTill, 0, {3, 0, 13.9f}, 0}};
    CashCounterBase& self = Build(CashCounterType::Self, rows[0].self);
    const Engine::WalkingGround& ground = *Engine::WalkingGround::Current();
    for (const auto& row : rows)
    {
        Move(self, row.self, row.selfYaw);
        Move(FirstTill(), row.till, row.tillYaw);
        // Shared by both counters of a row, so that points of different lines are also checked
        // against each other.
        std::vector<glm::vec3> taken;
        for (const CashCounterBase* counter : Counters().CashCounters())
            for (int i = 0; i < counter->MaxCustomerCapacity(); ++i)
            {
                SCOPED_TRACE(fmt::format("{}: point {} of {}", row.what, i, counter->cashCounterType));
                const glm::vec3 point = counter->Queue().QueuePoint(i).Position();
                EXPECT_TRUE(ground.IsWalkable(point, 0.05f) && ground.FindPath(Places::kShopEntryPoint, point).complete);
                // The first point of a line has no predecessor: i == 0 keeps back() off an empty
                // vector and stops one counter's line from being joined to the end of another's.
                EXPECT_TRUE(i == 0 || ground.IsClear(point, taken.back()));
                // More than 0.6 metres apart, also across lines, so that two waiting customers
                // don't stand in each other.
                EXPECT_TRUE(std::ranges::all_of(taken, [&](const glm::vec3& other) { return glm::distance(point, other) > 0.6f; }));
                EXPECT_GT(glm::distance(point, Places::kShopEntryPoint), 1);
                taken.push_back(point);
            }
    }
}
}
