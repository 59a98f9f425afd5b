// Presses that come too soon or once too often, in the whole game.
#include "engine/services/Services.h"
#include "game/computer/ShopMarketCart.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/Gate.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "tests/arcade/Arcade.h"
#include "tests/computer/Computer.h"
#include "tests/customers/till/Server.h"
#include "tests/world/Haste.h"

namespace Marrowby
{
namespace
{
using Engine::Key;

// Takes a whole game through its evenings. The tests press faster than the screens change, then
// count days, wages, energy or opened ads to see whether a surplus press got through.
class DoublePressTest : public testing::Test
{
protected:
    DoublePressTest()
    {
        world.WaitForSplash();
        Prefs::SetInDayCustomerIncome(200); // so that the summary offers more
    }
    void WaitForEvening()
    {
        // The gate opens the shop before its hours are skipped, and the two seconds afterwards
        // bring up the button that ends the day.
        Engine::World::Current().Find<Gate>()->ShopOpenClose(true, true);
        UIManager::Get().SkipShopHours(20);
        world.Advance(2);
    }
    void SumUpTheDay()
    {
        WaitForEvening();
        Engine::Tap("EndTheDay");
        world.Advance(1);
    }
    static bool IsSummedUp() { return UIManager::Get().dayEndPanelHandlerBasic->IsPanelActive(); }

    // Has to stay before haste, which is built from it: members are initialized in the order of
    // their declaration.
    TestWorld world;
    const Haste haste{world};
    const Engine::AdScript& ads = Engine::LocalServices::Current().ads;
};

TEST_F(DoublePressTest, WhoHammersOnEndTheDayFindsTheSummaryUnanswered)
{
    // The key and the button are tried in turn within one game, so each round has to leave a fresh
    // day behind.
    for (const bool byKey : {true, false})
    {
        const int day = Prefs::DayCount();
        WaitForEvening();
        if (byKey) haste.Strike(Key::Enter, 3);
        else haste.Tap("EndTheDay", 3);
        world.Advance(1);
        EXPECT_TRUE(IsSummedUp());
        // A surplus press that reached the summary would show up here as a new day, or below as an
        // opened ad.
        EXPECT_EQ(Prefs::DayCount(), day);
        EXPECT_EQ(ads.opened, 0);
        Engine::Tap("NoThanks");
        world.Advance(2);
        // The new day has set the income back to 0, and without income the next summary would have
        // no NoThanks to tap.
        Prefs::SetInDayCustomerIncome(200);
    }
}

TEST_F(DoublePressTest, WhoDeclinesTwiceBeginsOneDayAndSeesIt)
{
    int wages = 0;
    // Wages are counted beside the days, so a day that begins twice is caught even if only one of
    // the two counters moves.
    const Engine::Subscription paying = StoreDay::onWagesDue.Add([&] { ++wages; });
    for (const float income : {200.0f, 0.0f}) // without any there is only a button for the next day, which has a key
    {
        SCOPED_TRACE(income);
        const int day = Prefs::DayCount();
        // The last round's payment must not count towards this one.
        wages = 0;
        Prefs::SetInDayCustomerIncome(income);
        SumUpTheDay();
        if (income > 0) haste.Tap("NoThanks");
        else haste.Strike(Key::Enter);
        world.Advance(3);
        EXPECT_EQ(Prefs::DayCount(), day + 1);
        EXPECT_EQ(wages, 1);
        EXPECT_FALSE(IsSummedUp());
        EXPECT_FALSE(UIManager::Get().FullScreenVisible());
    }
}

TEST_F(DoublePressTest, HoweverOftenEscapeIsPressedAnOfferStandsUntilEnterDeclinesIt)
{
    // The summary and the card of a new level make the same kind of offer, so both go through the
    // same presses.
    for (const bool isSummary : {true, false})
    {
        SCOPED_TRACE(isSummary);
        if (isSummary) SumUpTheDay();
        else world.EarnNextLevel();
        // First in a hurry, then once at leisure: an Escape that is merely too early would pass
        // the first check but not the second.
        haste.Strike(Key::Escape, 3);
        world.Strike(Key::Escape, 1);
        // The cast gives the null its type, as no panel is named here. An empty reason means that
        // the offer can still be taken.
        EXPECT_EQ(Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), "SpendEnergy"), "");
        world.Strike(Key::Enter, 1);
        EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    }
}

TEST_F(DoublePressTest, ADayThatHasBegunCannotBeEndedAndItsButtonGoesAtOnce)
{
    WaitForEvening();
    // Only a button that is not shown counts as gone. One that is visible but blocked for another
    // reason is still offered.
    const auto isOffered = [] { return Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), "EndTheDay") != "not shown"; };
    EXPECT_TRUE(isOffered());
    Engine::Tap("EndTheDay");
    // Checked before a frame has passed, since the button must go with the press itself and not
    // with the animation.
    EXPECT_FALSE(isOffered());
    world.Advance(1);
    EXPECT_FALSE(isOffered());
    Engine::Tap("NoThanks");
    for (int frame = 0; frame < 60; ++frame, world.Frame())
    {
        // Calls the hub directly, past the hidden button, in each of the 60 frames while the
        // summary leaves and the new day starts.
        UIManager::Get().EndTheDay();
        ASSERT_FALSE(IsSummedUp() || isOffered()) << frame;
    }
    // The game begins on day 1, and the one NoThanks above accounts for the only step.
    EXPECT_EQ(Prefs::DayCount(), 2);
}

TEST_F(DoublePressTest, TheSecondPressOnALevelsCardEndsNoDay)
{
    const LevelUpPanelHandler& card = *UIManager::Get().HUDPanelManager->LevelUpHandler();
    for (const bool byKey : {false, true})
    {
        SCOPED_TRACE(byKey);
        // Evening comes before the level, so that the day could be ended while the card is up. A
        // second press that got past the card would then open the summary.
        WaitForEvening();
        world.EarnNextLevel();
        world.Advance(1);
        ASSERT_TRUE(card.IsPanelActive());
        if (byKey) world.Strike(Key::Down); // shows what Enter would press
        if (byKey) haste.Strike(Key::Enter);
        else haste.Tap("NoThanks");
        world.Advance(0.5);
        EXPECT_FALSE(card.IsPanelActive());
        EXPECT_FALSE(IsSummedUp());
        EXPECT_EQ(ads.opened, 0);
    }
}

TEST_F(DoublePressTest, HurryingOneDeliveryDoesNotHurryTheNext)
{
    Prefs::SetInstantDeliveriesCount(5);
    Prefs::SetUserEnergy(1000);
    // Two lines, so that a second delivery is waiting when the first has been hurried.
    std::vector<OrderItem> lines{{int32_t(ItemType::Flour), 1, OrderType::Product}, {int32_t(ItemType::Sugar), 1, OrderType::Product}};
    OrderSystem::Get().OrderItems(lines);
    world.Advance(3);
    // Read before the tap, because afterwards the head is the next order.
    const int price = OrderSystem::Get().GetEnergyCost(*OrderSystem::Get().Head());
    haste.Tap("SpeedUp");
    // Several quick taps cost one price, and the next order is still on its way.
    EXPECT_EQ(Prefs::UserEnergy(), 1000 - price);
    EXPECT_TRUE(OrderSystem::Get().Head());
    world.Advance(0.5);
    // After half a second a single tap counts again, and with it the last order is gone.
    haste.Tap("SpeedUp", 1); // one who means it
    EXPECT_FALSE(OrderSystem::Get().Head());
}

// A plain test without the fixture, since Computer brings a world of its own.
TEST(DoublePressAtComputerTest, EnergyIsExchangedOnceButEachPressOnPlusCounts)
{
    Computer computer;
    computer.Give(0, 1000);
    const Haste haste{computer.world};
    computer.Open(ShopPanelType::Market);
    haste.Tap("Plus", 3);
    Engine::Tap("Add");
    // All three presses on Plus count: the amount goes from 1 to 4.
    EXPECT_EQ(UIManager::Get().shopMarketCart->GetCartCount(), 4);

    computer.Open(ShopPanelType::Shop);
    haste.Tap("Exchange", 1);
    // The single press measures the price, so the test doesn't depend on what an exchange costs.
    const int price = 1000 - Prefs::UserEnergy();
    EXPECT_GT(price, 0);
    computer.world.Advance(1);
    haste.Tap("Exchange");
    // The hurried presses take one more price and no third: 1000 less twice the price.
    EXPECT_EQ(Prefs::UserEnergy(), 1000 - 2 * price);
}

TEST_F(DoublePressTest, WhatHasSlidOffTheScreenAnswersToNoKey)
{
    // Experience and level are set together, so that the points fit level 10.
    Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseXp(10).min);
    Prefs::SetUserLevel(10);
    world.Advance(4);
    Server server(world);
    // At the till none of the keys may open a panel. Away from it they may, and whatever opens is
    // closed again before the next key.
    for (const bool isAtTill : {true, false})
    {
        if (isAtTill) server.StepBehindTheTill();
        else server.Leave();
        for (const Key key : {Key::H, Key::J, Key::L, Key::N, Key::Y})
        {
            world.Strike(key, 0.5);
            if (isAtTill) EXPECT_FALSE(UIManager::Get().IsAnyPanelActive()) << int(key);
            if (UIManager::Get().IsAnyPanelActive()) world.Strike(Key::Escape, 0.7);
        }
    }
    // Shows that L does open a panel away from the till, so its silence there came from the hidden
    // button and not from a dead key.
    world.Strike(Key::L, 0.5);
    EXPECT_TRUE(UIManager::Get().IsAnyPanelActive());
}

TEST_F(DoublePressTest, WhoHammersOnEscapeToCloseAPanelStillLooksAroundWithTheMouse)
{
    Engine::Input& input = Engine::Input::Current();
    input.Press(Key::W);
    world.Advance(0.5);
    input.Release(Key::W);
    world.Strike(Key::L, 1);
    EXPECT_FALSE(input.IsMouseLocked());
    // The first Escape closes the panel. The second must not be taken as the wish to free the
    // mouse, which the single Escape further down does express.
    haste.Strike(Key::Escape, 2);
    world.Advance(1);
    EXPECT_TRUE(input.IsMouseLocked());
    world.Strike(Key::Escape);
    EXPECT_FALSE(input.IsMouseLocked());
}

// Adds nothing to the arcade's fixture but a name that lists its test with the others here.
struct DoublePressAtArcadeTest : ArcadeWorld
{
};

TEST_F(DoublePressAtArcadeTest, WhoHammersOnWhenTheRunIsLostPaysForNoOther)
{
    BeginRun(ArcadeMachineType::FlappyPlane);
    const float cash = Prefs::UserCash();
    // Ends the run by hand, without having to play it badly.
    machine->Game().onDied.Raise(0.2f);
    // Waits for 300 frames at most. If the state never comes, the comparison after the presses
    // fails instead of the loop running on.
    for (int frame = 0; machine->State() != ArcadeState::GameOver && frame < 300; ++frame) world.Frame();
    // Four quick presses straight after the loss must neither start a run nor cost cash.
    Haste{world, 0.1}.Strike(Key::Space, 4);
    EXPECT_EQ(machine->State(), ArcadeState::GameOver);
    EXPECT_EQ(Prefs::UserCash(), cash);
    world.Advance(0.3);
    // A little later one press is enough to pay for another run, so the pause is short and the key
    // isn't dead.
    Haste{world}.Strike(Key::Space, 1);
    EXPECT_LT(Prefs::UserCash(), cash);
}
}
}
