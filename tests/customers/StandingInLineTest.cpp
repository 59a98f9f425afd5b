/*
 * Plays customers with apples who queue at the till, and checks what holds them up and what sets
 * them going again: a full line, a lifted counter, a nap or a phone call. The fixture's tables fix
 * the levels and the reward that the tests count on, and the cashiers serve throughout.
 * SecondInLine brings a customer to the place behind another, where a nap or call starts by itself
 * or is forced with ChangeState. Time then passes in the world, and the tests compare states,
 * counters and sounds.
 */
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerOutline.h"
#include "game/customers/counters/QueueManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/SoundManager.h"
#include "game/play/UIManager.h"
#include "tests/customers/Aisles.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using namespace testing;

namespace
{
// OwnTables comes first because bases are built in this order, so its tables are there before
// AislesTest sets anything up.
class StandingInLineTest : OwnTables, public AislesTest
{
protected:
    StandingInLineTest()
        : OwnTables{{"economy/unlocks.json", "mechanics", {{"CustomerInteractionSleeping", 4}, {"CustomerInteractionPhone", 5}}},
                    {"economy/rules.json", "sleepingCustomerXp", 2}}
    {
        Customers().interactionsProbability = 100;
        LetCashiersServe();
    }

    static NormalCustomer& OneWithApples(size_t count) { return OneWhoCarries({count, {.itemType = ItemType::Apple, .price = 1}}); }

    /// The second of two, once it has reached its place behind the first.
    NormalCustomer& SecondInLine()
    {
        // Ten apples keep the first customer busy at the till while the other walks up, and the
        // pause before it settles their order.
        OneWithApples(10);
        world.Advance(1);
        NormalCustomer& second = OneWithApples(1);
        const glm::vec3 place = Till().Queue().QueuePoint(1).Position();
        // EXPECT, since a failing ASSERT returns without a value and can't be used in a function
        // that returns a reference. The test goes on after a miss.
        EXPECT_TRUE(world.AdvanceUntil([&] { return glm::distance(second.Owner()->Position(), place) < 0.05f; }, 20));
        return second;
    }
    static bool IsHeard(ContinuesSoundType track) { return !SoundManager::Get().GetContinuesSoundDatum(track).IsMuted(); }
};

TEST_F(StandingInLineTest, WhoFindsTheLineFullWandersAndKeepsItsMoodUntilThereIsRoom)
{
    // Only the counter says that the line is full, so putting it back to 0 is enough to make room.
    Till().SetGoingToCashCounterCustomersCount(Till().MaxCustomerCapacity());
    NormalCustomer& customer = OneWithApples(1);
    float walked = 0;
    for (int second = 0; second < 30; ++second)
    {
        // Straight lines between positions a second apart can't be longer than the way walked.
        // More than 15 metres in 30 seconds means over half a metre per second on average.
        const glm::vec3 before = customer.Owner()->Position();
        world.Advance(1);
        walked += glm::distance(before, customer.Owner()->Position());
        ASSERT_EQ(customer.StateType(), State::WaitingForCashCounter);
    }
    EXPECT_GT(walked, 15);
    EXPECT_TRUE(customer.ShoppingData().isSatisfied);

    Till().SetGoingToCashCounterCustomersCount(0);
    EXPECT_TRUE(Reaches(customer, State::GoingToCashCounter, 0.2));
    EXPECT_TRUE(Reaches(customer, State::Checkout, 20));
    // The place taken on the way must be given back at the till, or the counter would climb to its
    // limit and shut everybody out.
    EXPECT_EQ(Till().GoingToCashCounterCustomersCount(), 0);
}

TEST_F(StandingInLineTest, ACounterThatIsLiftedLetsGoOfWhoWalksToIt)
{
    NormalCustomer& customer = OneWithApples(1);
    ASSERT_EQ(Till().GoingToCashCounterCustomersCount(), 1);
    Till().PickAsset();
    EXPECT_TRUE(Reaches(customer, State::WaitingForCashCounter, 0.2));
    EXPECT_EQ(Till().GoingToCashCounterCustomersCount(), 0);
    Till().PlaceAsset();
    EXPECT_TRUE(world.AdvanceUntil([] { return Till().HasItems(); }, 20));
}

TEST_F(StandingInLineTest, NobodySleepsBeforeLevel4)
{
    Prefs::SetUserLevel(3);
    EXPECT_FALSE(SecondInLine().IsCustomerInInteractionState());
}

TEST_F(StandingInLineTest, TheFirstSleeperHoldsUpTheLineUntilThePlayerWakesIt)
{
    Prefs::SetUserLevel(4);
    NormalCustomer& sleeper = SecondInLine();
    NormalCustomer& third = OneWithApples(1);
    world.Advance(60);
    ASSERT_EQ(sleeper.StateType(), State::Sleeping);
    EXPECT_EQ(Customers().InteractiveCustomerBase(), &sleeper);
    EXPECT_EQ(third.StateType(), State::WaitingInQueue);
    EXPECT_TRUE(IsHeard(ContinuesSoundType::Customer_Sleeping));
    EXPECT_TRUE(UIManager::Get().CanShowCustomerInteractionHand());

    // At probability 100 somebody could fall asleep again as soon as this one wakes, which would
    // spoil the checks of sound and hand below.
    Customers().enableInteractions = false;
    const int xp = Prefs::UserXp();
    world.WalkUpTo(*sleeper.Figure().Outline().Owner());
    EXPECT_THAT(Engine::ShownTexts(), Contains("ActionWake"_text));
    world.Strike(Engine::Key::E);
    EXPECT_EQ(sleeper.StateType(), State::WaitingInQueue);
    EXPECT_EQ(Prefs::UserXp(), xp + 2);
    EXPECT_EQ(Today(DayBasedStatsType::TotalWokenCustomer), 1);
    EXPECT_FALSE(IsHeard(ContinuesSoundType::Customer_Sleeping));
    EXPECT_FALSE(UIManager::Get().CanShowCustomerInteractionHand());
    EXPECT_TRUE(Prefs::CustomerSleepingInteractionTutorial() && Prefs::CustomerCallingInteractionTutorial());
    EXPECT_TRUE(Reaches(sleeper, State::Checkout, 1.2));
    EXPECT_TRUE(world.AdvanceUntil([] { return Till().HasItems(); }, 10));
}

TEST_F(StandingInLineTest, OnceThePlayerHasLearntItACallEndsByItselfAndBringsNothing)
{
    Prefs::SetCustomerCallingInteractionTutorial(true);
    NormalCustomer& caller = SecondInLine();
    // Forced, so the call doesn't wait for a level. It ends between 24.9 and 24.9 + 19.3 = 44.2
    // seconds later.
    caller.ChangeState(State::Calling);
    caller.Figure().Outline().CustomerClicked(); // the phone isn't out yet
    world.Advance(24.9);
    EXPECT_EQ(caller.StateType(), State::Calling);
    const int xp = Prefs::UserXp();
    ASSERT_TRUE(Reaches(caller, State::WaitingInQueue, 19.3));
    EXPECT_EQ(Prefs::UserXp(), xp);
    EXPECT_EQ(Today(DayBasedStatsType::TotalCallsCustomerSpawned), 1);
    EXPECT_EQ(Today(DayBasedStatsType::TotalAlertedCustomer), 0);
    EXPECT_FALSE(IsHeard(ContinuesSoundType::Customer_Calling_Male) || IsHeard(ContinuesSoundType::Customer_Calling_Female));
    EXPECT_TRUE(world.AdvanceUntil([] { return Till().HasItems(); }, 10));
}

TEST_F(StandingInLineTest, ClosingTimeEndsANap)
{
    Prefs::SetCustomerSleepingInteractionTutorial(true);
    NormalCustomer& sleeper = SecondInLine();
    sleeper.ChangeState(State::Sleeping);
    // Ten seconds show that the nap goes on, so that the quick end below comes from closing time.
    world.Advance(10);
    EXPECT_EQ(sleeper.StateType(), State::Sleeping);
    UIManager::Get().dayEnded = true;
    EXPECT_TRUE(Reaches(sleeper, State::WaitingInQueue, 0.1));
}
}
