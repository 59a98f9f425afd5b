/*
 * Follows customers through a self checkout in simulated time: unpacking, scanning, paying by
 * card, getting stuck and being helped. The fixture sets up one such counter and shuts the line of
 * the first till, so that whoever is sent comes here. Tests start from the moment goods lie on the
 * counter and measure from there, with stuckChance deciding whether a jam comes. Cash is compared
 * with what was there before the first customer, and the tests on closing time open the till's
 * line again.
 */
#include "engine/animation/AnimationLibrary.h"
#include "engine/time/Time.h"
#include "game/customers/AIManager.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/guide/Advice.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "tests/customers/Shoppers.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
// The counter belongs to the world, so its pointer may not be used after a restart.
class SelfCheckoutTest : public ShoppersTest
{
protected:
    SelfCheckoutTest()
    {
        counter = static_cast<SelfCashCounter*>(Layout().CreateCashCounter(CashCounterType::Self));
        counter->AddData();
        counter->Owner()->SetPosition({7, 0, 12});
        // Keeps jams out, so that the times are firm; tests that want a jam set it to 100.
        counter->stuckChance = 0;
        CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed)->Queue().UpdateMaxCustomerCapacity(0); // all come here
        // Has to come after the counter is put in its place, so that the paths are scanned with it
        // standing there.
        AIManager::Get().ScanPath();
        world.Frame();
    }

    /// With three goods for $7.25.
    static NormalCustomer& SendOne()
    {
        // These prices are exact in binary, so sums such as 7.25 can be compared without a
        // tolerance. The water is last in the list and is the first to be scanned.
        return OneWhoCarries({{ItemType::Milk, 1.5f}, {ItemType::Milk, 1.5f}, {ItemType::Bottled_Water, 4.25f}});
    }
    NormalCustomer& OneWhoHasUnpacked()
    {
        NormalCustomer& customer = SendOne();
        // Only EXPECT can be used here, as a fatal assertion needs a function that returns
        // nothing. A test goes on with the customer even if this fails.
        EXPECT_TRUE(world.AdvanceUntil([&] { return counter->HasItems(); }, 20));
        return customer;
    }
    // Runs the world until the customer leaves and gives the simulated seconds this took, counted
    // from the call.
    double SecondsUntilGone(const CustomerBase& customer)
    {
        const double begin = Engine::Time::Now();
        EXPECT_TRUE(Reaches(customer, CustomerStateType::ExitingShop, 120));
        return Engine::Time::Now() - begin;
    }
    // The 16 s are enough only when counted from the goods lying there, so it follows
    // OneWhoHasUnpacked.
    void AwaitJam() { ASSERT_TRUE(world.AdvanceUntil([&] { return counter->CanAssist(); }, 16)); }
    void FaceCounter()
    {
        // Two metres in front of the counter, which stands at z = 12, with the look on a point one
        // metre above its foot.
        world.Player()->SetPosition({7, 0, 10});
        world.LookAt(Middle());
        world.Advance(0.2);
    }
    glm::vec3 Middle() const { return counter->Owner()->Position() + glm::vec3(0, 1, 0); }
    bool IsAlarmOn() const { return counter->Owner()->FindChild("Alarm")->IsActive(); }

    SelfCashCounter* counter;
    // Read after the base has set up the world and before the constructor's body runs, so it holds
    // the cash from before any sale.
    const float cashBefore = Prefs::UserCash();
};

TEST_F(SelfCheckoutTest, AfterFifteenSecondsEachGoodGoesThroughTheHandAndOverTheScannerIntoTheBag)
{
    NormalCustomer& customer = OneWhoHasUnpacked();
    const Engine::Object* good = customer.ShoppingData().purchasedItems.back().tempTransform.Get();
    world.Advance(15);
    EXPECT_EQ(good->Parent(), nullptr);
    ASSERT_TRUE(world.AdvanceUntil([&] { return good->Parent() == customer.Figure().leftHandPoint.Get(); }, 2));
    EXPECT_EQ(counter->TotalBillAmount(), 0);
    // The bill rises while the good is still in the hand, so the scan comes before the bag. 4.25
    // is the water alone.
    ASSERT_TRUE(world.AdvanceUntil([&] { return counter->TotalBillAmount() == 4.25f; }, 2));
    EXPECT_EQ(good->Parent(), customer.Figure().leftHandPoint.Get());
    EXPECT_TRUE(world.AdvanceUntil([&] { return good->Parent()->name == "Bag"; }, 2));
    EXPECT_EQ(Prefs::UserCash(), cashBefore);
}

TEST_F(SelfCheckoutTest, TheTipComesInTheFrameOfTheSaleSoThatNoRestartPaysItTwice)
{
    TipJarManager::Get().UnlockTipJars(9);
    SendOne();
    // Stops in the first frame that has a tip. If the sale were booked later, the cash would still
    // be the old amount here.
    ASSERT_TRUE(world.AdvanceUntil([] { return TipJarManager::Get().CollectedAmount() > 0; }, 60));
    EXPECT_EQ(Prefs::UserCash(), cashBefore + 7.25f);
}

TEST_F(SelfCheckoutTest, TwoInALineEachTake5SecondsAGoodAndPayTheirOwnBillByCard)
{
    NormalCustomer& first = OneWhoHasUnpacked();
    NormalCustomer& second = SendOne();
    // 15 s before the first scan, 3 * 5 s for the goods and 2 s to pay and turn away make 32 s.
    EXPECT_NEAR(SecondsUntilGone(first), 15 + 3 * 5 + 2, 0.3);
    EXPECT_EQ(first.ShoppingData().paymentMethod, PaymentMethods::CreditCard);
    EXPECT_EQ(Prefs::UserCash(), cashBefore + 7.25f);
    // Counted from the moment the first one leaves, so the time spent waiting in line doesn't
    // shorten the second one's own 32 s.
    EXPECT_GT(SecondsUntilGone(second), 32);
    EXPECT_EQ(Prefs::UserCash(), cashBefore + 14.5f);
    EXPECT_FALSE(world.log.Contains("Current Picking Item is null"));
}

TEST_F(SelfCheckoutTest, WhoIsStuckAndLeftAloneGoesOnAfter60SecondsAndIsNoQuicker)
{
    counter->stuckChance = 100;
    NormalCustomer& customer = OneWhoHasUnpacked();
    EXPECT_FALSE(IsAlarmOn());
    AwaitJam();
    // Half a second before the minute is over the alarm still runs, and half a second after it has
    // stopped.
    world.Advance(59.5);
    EXPECT_TRUE(IsAlarmOn());
    world.Advance(1);
    EXPECT_FALSE(IsAlarmOn());
    // The goods still take 5 s each. Of the usual 2 s at the end, half a second has already passed
    // since the jam ended, which leaves 16.5 s.
    EXPECT_NEAR(SecondsUntilGone(customer), 3 * 5 + 1.5, 0.5);
    EXPECT_FALSE(customer.ShoppingData().isReceivedAssistance);
}

TEST_F(SelfCheckoutTest, ClosingTimeEndsAJam)
{
    counter->stuckChance = 100;
    OneWhoHasUnpacked();
    AwaitJam();
    UIManager::Get().dayEnded = true;
    world.Advance(0.1);
    EXPECT_FALSE(counter->CanAssist());
}

TEST_F(SelfCheckoutTest, HoldingFor1Point25SecondsHelpsAndThenAGoodTakesHalfASecond)
{
    counter->stuckChance = 100;
    // Both ways of holding run through the same steps, one customer after the other; the second is
    // sent only when the first has left.
    const std::pair<const char*, std::function<void(double)>> kWays[] = {
        {"key", [&](double seconds) { world.Strike(Engine::Key::E, seconds); }},
        {"finger", [&](double seconds) { world.Touch(Middle(), seconds); }}};
    for (const auto& [way, hold] : kWays)
    {
        SCOPED_TRACE(way);
        NormalCustomer& customer = OneWhoHasUnpacked();
        FaceCounter();
        EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None);
        AwaitJam();
        EXPECT_EQ(Toast(), "InteractSelfCheckoutToAssist"_text);
        // Just short of the 1.25 s needed, so the jam must still be there; the 1.35 s below are
        // just enough.
        hold(1.2);
        world.Advance(0.5);
        ASSERT_TRUE(counter->CanAssist());
        hold(1.35);
        ASSERT_FALSE(counter->CanAssist());
        EXPECT_TRUE(customer.ShoppingData().isReceivedAssistance);
        EXPECT_FALSE(Hub().interactionPicked);
        // Three goods at half a second make 1.5 s. The length of the card clip is read from the
        // library, so a changed clip doesn't break the test.
        EXPECT_NEAR(SecondsUntilGone(customer), 3 * 0.5 + Engine::AnimationLibrary::Game().FindClip("ScanCard")->seconds + 1, 0.3);
    }
    EXPECT_EQ(Prefs::UserCash(), cashBefore + 14.5f);
}

TEST_F(SelfCheckoutTest, AFingerThatWasDownBeforeTheJamHelpsToo)
{
    counter->stuckChance = 100;
    NormalCustomer& customer = OneWhoHasUnpacked();
    FaceCounter();
    // Leaves the finger to go down before the 15 s are over, and the 2.5 s of touch reach past
    // them.
    world.Advance(13);
    world.Touch(Middle(), 2.5);
    EXPECT_TRUE(customer.ShoppingData().isReceivedAssistance);
}

TEST_F(SelfCheckoutTest, ClipsThatNeverGetToTheirEventsNeitherHoldUpTheLineNorGiveGoodsAway)
{
    NormalCustomer& customer = OneWhoHasUnpacked();
    // Without the animator no clip gets to its events, so the customer has to go on by time alone
    // and still pay for all goods.
    customer.Animation().ToggleAnimator(false);
    SecondsUntilGone(customer);
    EXPECT_EQ(Prefs::UserCash(), cashBefore + 7.25f);
}

TEST_F(SelfCheckoutTest, AfterClosingTimeAllButItsFirstCustomerGoToTheTillAndThePlayerIsCalledOnlyWhereHeCanHelp)
{
    for (int i = 0; i < 3; ++i) SendOne();
    ASSERT_TRUE(world.AdvanceUntil([&] { return counter->CustomersCount() == 3; }, 30));
    CashCounterBase& till = *CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed);
    // Opened only when all three stand at the self checkout, so that none of them has gone to the
    // till from the start.
    till.Queue().UpdateMaxCustomerCapacity(4);
    const auto isCalled = [] { return AlertSystem::Get().UrgentMessage() == LocalizationType::Onboarding34; };
    UIManager::Get().dayEnded = true;
    world.Frame();
    EXPECT_FALSE(isCalled());

    // The two who were waiting change over, while the one being served stays. The player is called
    // once there are goods on the till.
    ASSERT_TRUE(world.AdvanceUntil([&] { return till.HasItems() && till.CustomersCount() == 2; }, 15));
    EXPECT_EQ(counter->CustomersCount(), 1);
    EXPECT_TRUE(isCalled());
    const std::optional<GuideMark> where = AdviceFor(LocalizationType::Onboarding34)->mark;
    ASSERT_TRUE(where) << "there are two counters to look at";
    // The mark must lie at the till, where the player can serve, and not at the self checkout.
    EXPECT_LT(glm::distance(where->ground, till.Owner()->Position()), 1);
    LetCashiersServe();
    world.Frame();
    EXPECT_FALSE(isCalled());
    EXPECT_TRUE(world.AdvanceUntil([] { return !Customers().HaveCustomersInShop(); }, 45));
    EXPECT_EQ(Prefs::UserCash(), cashBefore + 3 * 7.25f);
}

TEST_F(SelfCheckoutTest, AfterClosingTimeTheSecondInLineGoesToATillEvenWhenMoreWaitThere)
{
    for (int i = 0; i < 2; ++i) SendOne();
    ASSERT_TRUE(world.AdvanceUntil([&] { return counter->CustomersCount() == 2; }, 30));
    CashCounterBase& till = *CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed);
    till.Queue().UpdateMaxCustomerCapacity(4);
    // These two find room at the till, so its line is longer than the self checkout's when the day
    // ends, and the second one there still changes over.
    for (int i = 0; i < 2; ++i) SendOne();
    ASSERT_TRUE(world.AdvanceUntil([&] { return till.CustomersCount() == 2; }, 30));
    UIManager::Get().dayEnded = true;
    EXPECT_TRUE(world.AdvanceUntil([&] { return till.CustomersCount() == 3; }, 15));
    EXPECT_EQ(counter->CustomersCount(), 1);
}

TEST_F(SelfCheckoutTest, WhoWasHalfwayThroughAtARestartStillHasAllGoodsAndHasPaidNothing)
{
    OneWhoHasUnpacked();
    // Two of three goods are scanned, so a bill is open when the world restarts. It must neither
    // be paid nor cost the customer a good.
    ASSERT_TRUE(world.AdvanceUntil([&] { return counter->currentCustomerScannedItemsCount == 2; }, 30));
    world.Restart();
    world.WaitForSplash();
    EXPECT_EQ(Prefs::UserCash(), cashBefore);
    ASSERT_EQ(Customers().CustomersInShop().size(), 1u);
    EXPECT_EQ(Customers().CustomersInShop().front()->ShoppingData().purchasedItems.size(), 3u);
}
}
}
