/*
 * Plays whole sales at the player's till, from goods on the belt to booked money, and compares
 * cash, screen texts, moods and tips with amounts worked out by hand. The fixture fixes the
 * chances in the customer manager, so a test knows how the next customer pays. Its helpers build
 * on one another: goods are laid down, then scanned, then payment is taken, and the takings are
 * measured after the change is given but before the money is booked. Cash, experience and level
 * live in the preferences and carry over between the sales of one test, so loops compare
 * differences or reset them.
 */
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/visual/Screen.h"
#include "game/customers/AIManager.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/till/ChangeTray.h"
#include "game/customers/till/CheckoutPanel.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/goods/MoneyModel.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "tests/customers/Shoppers.h"
#include "tests/customers/till/Server.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using Engine::Key;
using Engine::ShownTexts;
using testing::Contains, testing::ElementsAre, testing::IsSupersetOf, testing::Not;

namespace
{
using Drawer = CurrencyPanelButtonType;
// The chance belongs to the first case in a field's name: 100 on `cashToCardPaymentProbability`
// gives cash, 0 gives a card.
const BinomialProbability kAlways(100), kNever(0);

/// The player has $40 and stands behind the till. Customers pay in cash, and not the exact amount, until a test says otherwise.
class TillTest : public ShoppersTest
{
protected:
    TillTest()
    {
        // Interactions could hold a customer up in the line, so they stay off except where a test
        // is about them.
        Customers().enableInteractions = false;
        Customers().exceededToExactCashProbability = kAlways;
        PayBy(PaymentMethods::Cash);
        server.StepBehindTheTill();
    }

    static PlayerCashCounter& Till() { return Server::Till(); }
    static const CheckoutPanel& Panel() { return *Engine::World::Current().Find<CheckoutPanel>(); }
    // Cash is a float, so it is rounded to whole cents; sums such as 30.1 + 7.5 then compare
    // exactly.
    static int Cents() { return int(std::lround(Prefs::UserCash() * 100)); }
    static void PayBy(PaymentMethods method)
    {
        // A coupon leaves this on cash, so a customer whose coupon is rejected pays in cash unless
        // the test changes it.
        Customers().cashToCardPaymentProbability = method == PaymentMethods::CreditCard ? kNever : kAlways;
        Customers().normalToCouponPaymentProbability = method == PaymentMethods::Coupon ? kNever : kAlways;
        // Without this a player at level 1 would never meet a coupon.
        Customers().couponUnlockLev = 1;
    }

    /// Its goods lie on the belt.
    NormalCustomer& OneWhoBuys(std::vector<float> prices)
    {
        std::vector<PurchasedItem> goods;
        // The size is read before the new item goes in, so the first is an apple, the second milk,
        // and so on in turn.
        for (const float price : prices) goods.push_back({.itemType = goods.size() % 2 ? ItemType::Milk : ItemType::Apple, .price = price});
        NormalCustomer& customer = OneWhoCarries(goods);
        // This has to be an EXPECT: an ASSERT returns without a value, which a function with a
        // result can't do.
        EXPECT_TRUE(server.WaitForGoods());
        return customer;
    }
    /// With a bill of $37.60; cash is a fifty.
    NormalCustomer& OneWhoPays(PaymentMethods method)
    {
        PayBy(method);
        NormalCustomer& customer = OneWhoBuys({30.1f, 7.5f});
        // Everything must be scanned before payment: 30.10 + 7.50 makes the bill of 37.60.
        server.ScanAll();
        EXPECT_EQ(server.TakePayment(), method);
        return customer;
    }
    /// What the sale brings, once the customer has gone.
    int Takings()
    {
        // Read on entry, so call this after the last press but before the money is booked. With
        // 4000 before and 7760 after, it returns 3760.
        const int before = Cents();
        // Waits for an empty till, so it suits a line of one; with a second customer waiting the
        // first place would soon be taken again.
        EXPECT_TRUE(world.AdvanceUntil([] { return !Till().FirstCustomer(); }, 1.6));
        world.Advance(0.5);
        // A level-up panel left open would take the input meant for the next sale.
        if (Engine::World::Current().Find<LevelUpPanelHandler>(true)->IsPanelActive()) world.LeavePanel();
        Prefs::SetUserXp(1); // no new level comes between
        return Cents() - before;
    }

    // Built after the base class, whose world it uses, and before the constructor's body, which
    // already steps behind the till with it.
    Server server{world};
};
}

TEST_F(TillTest, KeysMouseAndThumbEachServeAFullBeltInEveryWayToPayOnEveryScreen)
{
    const struct { PlaysBy hands; glm::ivec2 screen; } rows[] = {
        {PlaysBy::Keys, {1280, 720}}, {PlaysBy::Mouse, {1280, 720}}, {PlaysBy::Thumb, {2340, 1080}}, {PlaysBy::Thumb, {1024, 768}}};
    // Every coupon is valid here, so accepting it earns the bonus.
    Customers().validToInvalidCouponProbability = kAlways;
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} at {}", row.hands, row.screen.x));
        server.hands = row.hands;
        // Each row steps out and in again, so that entering the till is also done with that row's
        // hands.
        server.Leave();
        ASSERT_FALSE(Till().IsActivatedByUser());
        server.StepBehindTheTill();
        // The size changes when the player already stands at the till, so the open view has to
        // follow it.
        Engine::Screen::SetSize(row.screen);
        for (const PaymentMethods method : Engine::ValuesOf<PaymentMethods>())
        {
            PayBy(method);
            // Twelve sales in a row would otherwise reach a new level, and its panel would come
            // between them.
            Prefs::SetUserXp(1);
            OneWhoBuys(std::vector(TillPlaces::kItemPoints, 1.1f));
            const int before = Cents();
            EXPECT_EQ(server.Serve().method, method);
            // The full belt holds twelve goods at $1.10, which is $13.20; a valid coupon adds 30
            // percent, 13.20 * 1.3 = 17.16.
            EXPECT_EQ(Cents() - before, method == PaymentMethods::Coupon ? 1716 : 1320);
        }
    }
    // The size is set through a static call and is put back for whatever runs next.
    Engine::Screen::SetSize({1280, 720});
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

TEST_F(TillTest, ATillThatWasMovedAndTurnedIsServedByThumbAsBefore)
{
    server.hands = PlaysBy::Thumb;
    server.Leave();
    Till().Owner()->SetPose({5, 0, 12.5f}, Engine::FromEuler({0, 90, 0}));
    // The paths have to be scanned again after the counter has moved and before anyone walks to
    // it.
    AIManager::Get().ScanPath();
    server.StepBehindTheTill();
    OneWhoBuys({1, 2, 4});
    EXPECT_EQ(server.Serve().cents, 700);
    server.Leave();
    // 0.99 allows about eight degrees of deviation from the z axis, to which the turn by 90
    // degrees has brought the counter.
    EXPECT_GT(world.Player()->Forward().z, 0.99f); // across the counter
}

TEST_F(TillTest, WrongChangeIsRefusedWithItsReasonAndCanBeTakenBack)
{
    const NormalCustomer& customer = OneWhoPays(PaymentMethods::Cash);
    // Three labels are joined to compare them at once: 50.00 - 37.60 = 12.40.
    EXPECT_EQ(Server::OnScreen("Received") + Server::OnScreen("Total") + Server::OnScreen("Change"), "$50.00$37.60$12.40");
    // Forty cents short. The refusal keeps the $12.00 in the dish, so the next press adds to it.
    server.CountOut(1200);
    server.Press(Drawer::Enter);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"NotEnoughChange"_text, "ChangeStillDue"_text, "$0.40"}));
    EXPECT_EQ(customer.Figure().Mood(), PersonLook::Mood::Angry);

    // 12 + 20 = 32 in the dish, which is 19.60 more than the 12.40 due.
    server.Press(Drawer::Dollar20);
    server.Press(Drawer::Enter);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"ChangeTooHigh"_text, "ChangeTooMuch"_text, "$19.60"}));
    // Takes back just the last note, the twenty, and leaves the earlier $12.00.
    server.Press(Drawer::Undo);
    EXPECT_EQ(Server::OnScreen("Given"), "$12.00");
    server.Press(Drawer::Clear);
    server.Press(Drawer::Dollar50); // while the dish is being cleared
    world.Advance(3);
    EXPECT_EQ(Server::OnScreen("Given"), "$0.00");
    // Neither refusal has booked anything; the player still has the $40 of the start.
    EXPECT_EQ(Cents(), 4000);

    server.CountOut(1240);
    EXPECT_THAT(ShownTexts(), Contains("ChangeExact"_text));
    server.Press(Drawer::Enter);
    EXPECT_EQ(Takings(), 3760);
    // The notes and coins laid out must be gone with the sale, or they would lie in the next
    // customer's dish.
    EXPECT_EQ(Till().Change().GetThrownCurrencyPropsCount(), 0);
}

TEST_F(TillTest, GenerousChangeIsThePlayersLossOnceHoweverOftenGiveIsPressed)
{
    OneWhoPays(PaymentMethods::Cash);
    // The second customer gets time to reach the line, so that the end can show that the line
    // moves up by one.
    const NormalCustomer& next = OneWhoCarries({{.itemType = ItemType::Apple, .price = 2}});
    world.Advance(20);
    // Ten cents above the 12.40 due: little enough to be let through at the player's cost, unlike
    // the 19.60 too much that is refused elsewhere.
    server.CountOut(1250);
    // The first press ends the payment. The three others and the fifty after them must neither
    // book again nor add to the loss.
    for (int i = 0; i < 4; ++i) server.Press(Drawer::Enter);
    server.Press(Drawer::Dollar50);
    EXPECT_THAT(ShownTexts(), Contains("You Gave $0.10 extra change!"));
    world.Advance(6);
    // 40.00 + 37.60 - 0.10 = 77.50. Cash is read directly, because with a second customer the till
    // doesn't become empty.
    EXPECT_EQ(Cents(), 4000 + 3760 - 10);
    EXPECT_FLOAT_EQ(Prefs::NonProductPurchased(), 0.1f);
    EXPECT_EQ(Till().FirstCustomer(), &next);
}

TEST_F(TillTest, WhereNothingIsDueThePressThatTakesTheMoneyEndsThePayment)
{
    Customers().exceededToExactCashProbability = kNever;
    TipJarManager& jars = TipJarManager::Get();
    jars.tipJarUnlockAtLevel = 1;
    jars.UnlockTipJars(1);
    for (const PlaysBy hands : Engine::ValuesOf<PlaysBy>())
    {
        SCOPED_TRACE(Engine::NameOf(hands));
        server.hands = hands;
        // Emptied for each way of playing, so the amount at the end comes from this sale alone.
        jars.EmptyTipJars();
        const NormalCustomer& customer = OneWhoPays(PaymentMethods::Cash);
        // With exact cash no change panel opens, and nothing more is pressed before the takings
        // are measured.
        EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
        EXPECT_EQ(Server::OnScreen("ChangeNone"_text), "ScreenThanks"_text);
        EXPECT_EQ(customer.Figure().Mood(), PersonLook::Mood::Happy);
        // The tip goes into the jar and not into the cash, so the takings are still exactly the
        // bill.
        EXPECT_EQ(Takings(), 3760);
        EXPECT_GT(jars.CollectedAmount(), 0);
    }
}

TEST_F(TillTest, TheFirstCustomersTeachToGiveChange)
{
    Customers().exceededToExactCashProbability = kNever;
    // While this alert is active the customer brings too much cash although the chance set above
    // says exact, so there is change to practise with.
    AlertSystem::Get().activeAlert = AlertName::Complete2Checkouts;
    Engine::Preferences::SetInt(Engine::NameOf(AlertName::Complete2Checkouts), 0);
    OneWhoPays(PaymentMethods::Cash);
    EXPECT_EQ(Server::OnScreen("Change"), "$12.40");
}

TEST_F(TillTest, OneCashCustomerInFourPaysExactlyAndOneInSixBringsACoupon)
{
    // A fresh manager with its default chances, since the fixture has changed those of the running
    // one.
    const CustomerAIManager usual;
    int exact = 0, coupons = 0;
    for (int i = 0; i < 6000; ++i)
    {
        exact += usual.IsExactReceivingCashValueType();
        coupons += usual.normalToCouponPaymentProbability.IsSecondCaseTrue();
    }
    // The tolerance is more than four standard deviations, about 33 for a quarter and 29 for a
    // sixth of 6000 draws, so chance alone hardly ever fails this.
    EXPECT_NEAR(exact, 1500, 150);
    EXPECT_NEAR(coupons, 1000, 150);
}

TEST_F(TillTest, TheHandHoldsOutWhatTheScreenThenShowsAsReceived)
{
    // Half and half, so that exact and excess cash can both turn up among the prices.
    Customers().exceededToExactCashProbability = BinomialProbability(50);
    for (const float price : {0.35f, 3.2f, 12.5f, 37.6f, 41.99f, 118.74f, 260.0f, 12.5f, 3.2f, 0.35f})
    {
        const NormalCustomer& customer = OneWhoBuys({price});
        server.ScanAll();
        const Engine::Object& cash = *customer.paymentMethodWiseProps.at(size_t(PaymentMethods::Cash))->Owner()->Child(0);
        // Counted while the customer still holds the money out, before the payment is taken.
        const size_t pieces = cash.Get<Engine::Model>()->Solids().size() + cash.ChildCount(); // notes and coins
        server.TakePayment();
        const bool isExact = !UIManager::Get().IsAnyPanelActive();
        // The hand must hold as many pieces as the amount splits into: the price itself if paid
        // exactly, else the sum received. That sum is read in cents, hence the division.
        EXPECT_EQ(pieces, PiecesOf(isExact ? price : float(Server::CentsOnScreen("Received")) / 100).size()) << price;
        if (!isExact)
        {
            server.CountOut(Server::CentsOnScreen("Change"));
            world.Strike(Key::Enter);
        }
        EXPECT_EQ(Takings(), std::lround(price * 100));
    }
}

TEST_F(TillTest, OnlyASaleWithoutAnyCorrectionEarnsATip)
{
    using enum PaymentMethods;
    // Each row strikes some keys first and then finishes the sale correctly. Only what came before
    // can cost the tip: a key that had nothing to take back is harmless, while a refused amount or
    // a removed digit or note counts as a correction.
    const struct { const char* name; PaymentMethods method; std::vector<Key> before; bool earnsTip; } rows[] = {
        {"cash", Cash, {}, true},
        {"an empty dish cleared", Cash, {Key::Delete}, true},
        {"a note taken back", Cash, {Key::Digit1, Key::Backspace}, false},
        {"too little", Cash, {Key::Enter}, false},
        {"a cent too much", Cash, {Key::Digit6}, false},
        {"card", CreditCard, {}, true},
        {"nothing taken back", CreditCard, {Key::Backspace}, true},
        {"a digit taken back", CreditCard, {Key::Digit9, Key::Backspace}, false},
        {"cleared", CreditCard, {Key::Digit9, Key::Delete}, false},
        {"a wrong amount", CreditCard, {Key::Enter}, false},
        {"cash after a coupon", Coupon, {Key::Backspace}, false}};
    TipJarManager& jars = TipJarManager::Get();
    jars.tipJarUnlockAtLevel = 1;
    jars.UnlockTipJars(1);
    for (const auto& row : rows)
    {
        jars.EmptyTipJars();
        OneWhoPays(row.method);
        for (const Key key : row.before) world.Strike(key);
        // The Backspace has turned the coupon down, so the customer now holds out cash, which has
        // to be taken separately.
        if (row.method == Coupon) server.TakePayment();
        // The change is read from the screen because the total depends on whether the coupon was
        // valid. After the early cent this lays down one cent more than is due.
        if (row.method == CreditCard) server.Type("37.60");
        else server.CountOut(Server::CentsOnScreen("Change"));
        world.Strike(Key::Enter);
        // Just above zero, since the bonus and the extra cent make the exact sum differ between
        // rows.
        EXPECT_GT(Takings(), 0) << row.name;
        EXPECT_EQ(jars.CollectedAmount() > 0, row.earnsTip) << row.name;
    }
}

TEST_F(TillTest, AWrongAmountStaysOnTheReaderUntilItIsMended)
{
    OneWhoPays(PaymentMethods::CreditCard);
    server.Type("37.61");
    server.Press(PosKeyType::Enter);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"WrongPaymentValue"_text, "$37.61"}));
    // The message goes away after a while, but the typed amount stays, which is what the
    // correction below relies on.
    world.Advance(3);
    EXPECT_THAT(ShownTexts(), Not(Contains("WrongPaymentValue"_text)));
    EXPECT_EQ(Cents(), 4000);
    // Removes the last digit, so 37.61 becomes 37.6, which the reader takes as 37.60.
    server.Press(PosKeyType::BackSpace);
    server.Press(PosKeyType::Enter);
    EXPECT_EQ(Takings(), 3760);
}

TEST_F(TillTest, ACouponThatIsJudgedRightlyBrings30PercentMore)
{
    using enum PaymentMethods;
    // Judging rightly brings the bonus either way, also when an invalid coupon is turned down:
    // 37.60 + 11.28 = 48.88. Turning down a valid one brings the plain bill, and accepting an
    // invalid one brings nothing.
    const struct { bool isValid, accepts; PaymentMethods then; const char* prompt; int cents; } rows[] = {
        {true, true, Coupon, nullptr, 4888},
        {false, false, Cash, nullptr, 4888},
        {false, false, CreditCard, nullptr, 4888},
        {true, false, CreditCard, "RejectedValidCoupon"_text, 3760},
        {false, true, Coupon, "AcceptedInvalidCoupon"_text, 0}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("valid {}, then {}", row.isValid, row.then));
        Customers().validToInvalidCouponProbability = row.isValid ? kAlways : kNever;
        const int served = Prefs::CustomerProcessed();
        OneWhoPays(Coupon);
        EXPECT_EQ(Server::LooksValid(), row.isValid);
        server.Judge(row.accepts);
        // The opposite answer follows at once and must not change the first.
        server.Judge(!row.accepts); // too late
        if (row.prompt) EXPECT_THAT(ShownTexts(), Contains(row.prompt));
        else EXPECT_THAT(ShownTexts(), Not(Contains(testing::StartsWith("You "))));
        // Set after the judgement, because a rejected customer picks the second way to pay only
        // then.
        Customers().cashToCardPaymentProbability = row.then == Cash ? kAlways : kNever;
        if (!row.accepts) ASSERT_EQ(server.TakePayment(), row.then);
        EXPECT_EQ(Server::OnScreen("Bonus 30%"), row.prompt ? "" : "$37.60+$11.28");
        // The fifty less the raised bill: 50.00 - 48.88 = 1.12.
        if (row.then == Cash) server.CountOut(112);
        if (row.then == CreditCard) server.Type(row.prompt ? "37.6" : "48.88");
        // An accepted coupon ends the payment by itself; the other ways still need the confirming
        // key.
        if (!row.accepts) world.Strike(Key::Enter);
        EXPECT_EQ(Takings(), row.cents);
        // The customer counts as served even where the sale brought nothing.
        EXPECT_EQ(Prefs::CustomerProcessed(), served + 1);
    }
}

TEST_F(TillTest, CouponsComeFromLevel4)
{
    // The fixture has lowered this level to 1, so the default is taken from a fresh manager.
    Customers().couponUnlockLev = CustomerAIManager().couponUnlockLev;
    Customers().normalToCouponPaymentProbability = kNever;
    Prefs::SetUserLevel(3);
    EXPECT_EQ(Customers().PickPaymentMethod(true), PaymentMethods::Cash);
    Prefs::SetUserLevel(4);
    EXPECT_EQ(Customers().PickPaymentMethod(true), PaymentMethods::Coupon);
}

TEST_F(TillTest, WhoHesitatesIsShownEachPressUntilTheChangeIsRight)
{
    OneWhoPays(PaymentMethods::Cash);
    world.Advance(2.5);
    // No hint after 2.5 seconds, but one after 3.5: the wait lies between the two.
    EXPECT_EQ(Panel().GuidedButton(), nullptr);
    world.Advance(1);
    // Taps whatever button is being pointed at. The limit of ten stops the loop if the hint never
    // moves on.
    std::vector<std::string> pressed;
    while (Panel().GuidedButton() && pressed.size() < 10) Engine::Tap(pressed.emplace_back(Panel().GuidedButton()->name));
    // 10 + 1 + 1 + 0.25 + 0.10 + 0.05 = 12.40, and then the button that gives it.
    EXPECT_THAT(pressed, ElementsAre("Dollar10", "Dollar1", "Dollar1", "Cent25", "Cent10", "Cent5", "TillGive"));
    EXPECT_EQ(Takings(), 3760);
}

TEST_F(TillTest, TheFirstCardIsExplainedAlsoWhenManyHavePaidCashBefore)
{
    // Twenty customers served must not count as experience with cards; the first card gets its
    // hint and the second none.
    Prefs::SetCustomerProcessed(20);
    for (const bool isFirst : {true, false})
    {
        OneWhoPays(PaymentMethods::CreditCard);
        world.Advance(3.5);
        EXPECT_EQ(Panel().GuidedButton() != nullptr, isFirst);
        server.Type("37.6");
        world.Strike(Key::Enter);
    }
}

TEST_F(TillTest, ThePlayerMayLeaveBeforeTheFirstScanAndAfterTheSaleOnly)
{
    // Nothing is scanned yet, so leaving is still allowed although the goods lie on the belt.
    OneWhoBuys({1, 2});
    server.Leave();
    EXPECT_FALSE(Till().IsActivatedByUser());
    EXPECT_LT(glm::distance(world.At(), Till().Owner()->ToWorld(TillPlaces::kCashier)), 0.1f);
    EXPECT_EQ(Engine::Screen::RenderFrameInterval(), 1);

    Till().Activate();
    server.ScanOne(); // while the view is still on its way
    world.Advance(1.5);
    const glm::vec3 place = world.At();
    // After the first scan neither keys nor the direct call below may end the stay or move the
    // player; the place is compared exactly.
    for (const Key key : {Key::Escape, Key::W, Key::T, Key::S, Key::Space}) world.Strike(key, 0.3);
    Till().LeaveCounter();
    ASSERT_TRUE(Till().IsActivatedByUser());
    EXPECT_EQ(world.At(), place);

    EXPECT_EQ(server.Serve().cents, 300);
    world.Advance(0.1);
    server.Leave();
    EXPECT_TRUE(world.WalkTo(Places::kShopFront));
}

TEST_F(TillTest, PanelsAPauseAndClosingTimeInTheMiddleOfASaleChangeNothing)
{
    SetGate(true);
    // Opens a panel, sends it keys that would scan or lay down money at the till, closes it, then
    // hides and shows the application. Total and given change must read as before.
    const auto disturb = [&](Key opener) {
        SCOPED_TRACE(int(opener));
        const std::string before = Server::OnScreen("Total") + Server::OnScreen("Given");
        world.Strike(opener, 0.6);
        ASSERT_TRUE(UIManager::Get().IsAnyPanelActive());
        for (const Key key : {Key::E, Key::Digit1, Key::Escape}) world.Strike(key, 0.3);
        world.App().SetPaused(Engine::Application::kHidden, true);
        world.Advance(1);
        world.App().SetPaused(Engine::Application::kHidden, false);
        world.Advance(0.5);
        EXPECT_EQ(Server::OnScreen("Total") + Server::OnScreen("Given"), before); };
    OneWhoBuys({30.1f, 7.5f});
    server.ScanOne();
    disturb(Key::M);
    // The level is gained in the middle of the sale, and its panel must not cover the till.
    world.EarnNextLevel(); // whose panel waits
    ASSERT_FALSE(UIManager::Get().IsAnyPanelActive());
    server.ScanOne();
    disturb(Key::Tab);
    ASSERT_EQ(server.TakePayment(), PaymentMethods::Cash);
    // Ten of the 12.40 are counted before the interruptions and 2.40 after closing time, so the
    // dish has to keep its content throughout.
    server.CountOut(1000);
    disturb(Key::M);
    disturb(Key::Tab);
    // Skipping leaves the day a last minute, which then runs out within the three seconds allowed
    // below.
    UIManager::Get().SkipShopHours(12);
    ASSERT_TRUE(world.AdvanceUntil([] { return UIManager::Get().dayEnded; }, 3));
    server.CountOut(240);
    server.Press(Drawer::Enter);
    EXPECT_EQ(Takings(), 3760);
    EXPECT_EQ(Prefs::InDayCustomerIncome(), 37.6f);
    EXPECT_TRUE(Hub().CanInteract());
}

TEST_F(TillTest, ASaleThatIsCutShortAtAnyMomentIsBookedOnce)
{
    // Seconds between giving the change and the restart; -1 restarts with the change counted but
    // not given.
    for (const double afterGive : {-1.0, 0.1, 1.4, 1.6})
    {
        SCOPED_TRACE(afterGive);
        const int before = Cents();
        // Runs once before the restart and perhaps again after it, so it sets the chances itself
        // each time.
        const auto pay = [&](double seconds) {
            Customers().exceededToExactCashProbability = kAlways;
            PayBy(PaymentMethods::Cash);
            server.ScanAll();
            server.TakePayment();
            // One dollar more than the 12.40 due, which shows whether the loss, too, is booked
            // once.
            server.CountOut(1340);
            if (seconds > 0) world.Strike(Key::Enter, seconds); };
        Prefs::SetUserXp(1);
        OneWhoBuys({30.1f, 7.5f});
        pay(afterGive);
        world.Restart();
        EmptyTheStreet();
        world.WaitForSplash();
        server.StepBehindTheTill();
        // If the sale wasn't booked before the restart, its goods come back and it is played
        // again; otherwise no goods come and the cash must already be right.
        if (server.WaitForGoods(30)) pay(2);
        // 37.60 less the dollar given away, whichever moment the restart hit.
        EXPECT_EQ(Cents() - before, 3760 - 100);
    }
}

TEST_F(TillTest, TheKeyThatScansAlsoEndsANapInTheLine)
{
    Customers().enableInteractions = true;
    Customers().interactionsProbability = 100;
    Prefs::SetDayCount(9);
    Prefs::SetUserLevel(9);
    OneWhoBuys({1});
    const NormalCustomer& second = OneWhoCarries({{.itemType = ItemType::Apple, .price = 2}});
    ASSERT_TRUE(world.AdvanceUntil([&] { return second.IsCustomerInInteractionState(); }, 30));
    server.Serve();
    world.Advance(3);
    // The second customer is now first but hasn't laid anything down, so the key has nothing to
    // scan and wakes the sleeper instead.
    ASSERT_FALSE(Till().HasItems());
    world.Strike(Key::E);
    EXPECT_TRUE(server.WaitForGoods(5));
}

TEST_F(TillTest, ACashierServesAloneAndThePlayerGoesOnWithTheBillThatOneLeavesBehind)
{
    server.Leave();
    std::vector<float> jobs;
    // Declared after the list it writes to, so it is destroyed first and never calls into a dead
    // vector.
    const Engine::Subscription listening = Till().cashierJobStarted.Add([&](float seconds) { jobs.push_back(seconds); });
    Till().SetCashier(CashierSkills{.scanningDuration = 2, .tipsPercentage = 5});
    OneWhoBuys({1, 2, 4});
    world.Advance(10);
    // A cashier holds the place, even one who isn't working yet, so the player can't step in.
    Till().Activate();
    EXPECT_FALSE(Till().IsActivatedByUser());
    Till().SetCashierWorking(true);
    // Three goods at two seconds each and one second more make seven: nothing is booked at 6.9,
    // and the whole bill is at 7.2.
    world.Advance(6.9);
    EXPECT_EQ(Cents(), 4000);
    world.Advance(0.3);
    EXPECT_EQ(Cents(), 4700);
    EXPECT_THAT(jobs, ElementsAre(7));
    EXPECT_TRUE(Prefs::CashierCustomerProcessed());

    OneWhoBuys({1, 2, 4});
    ASSERT_TRUE(world.AdvanceUntil([] { return Till().IsSaleUnderWay(); }, 5));
    // Taken away in the middle of the bill. The player then finishes it and gets the full 700,
    // with no part lost or booked twice.
    Till().SetCashier(std::nullopt);
    world.Advance(10);
    server.StepBehindTheTill();
    EXPECT_EQ(server.Serve().cents, 700);
}

TEST_F(TillTest, ANewLevelCountsAtOnceButItsPanelWaitsUntilTheLineIsServed)
{
    const auto isCelebrated = [] { return Engine::World::Current().Find<LevelUpPanelHandler>(true)->IsPanelActive(); };
    // One point short of the next level, so the first sale is enough to reach it.
    Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMaxXp(0) - 1);
    OneWhoBuys({2});
    OneWhoCarries({{ItemType::Milk, 3}});
    // Both must stand in line before the first is served, or the line would be empty and the panel
    // could come at once.
    ASSERT_TRUE(world.AdvanceUntil([] { return Till().CustomersCount() == 2; }, 20));
    server.Serve();
    EXPECT_FALSE(world.AdvanceUntil(isCelebrated, 5));
    EXPECT_EQ(Prefs::UserLevel(), 2);
    server.Serve();
    EXPECT_TRUE(world.AdvanceUntil(isCelebrated, 1));
}
