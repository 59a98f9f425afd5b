/*
 * Checks the cashier from hiring to leaving: how fast a sale goes, which till is chosen, when a
 * till is given back, and when the popup above the head shows. Most cases put a cashier to work,
 * send in customers with a bill of 6 and let time run until the cash has risen. The cashier's
 * record is shared with the running game, so a test can change level or state there and watch the
 * employee react. The last cases place people and player by hand and read the names on the screen.
 */
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include "engine/visual/Screen.h"
#include "engine/visual/Stage.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/customers/vip/VipTimerPopup.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/hands/Hands.h"
#include "game/staff/StaffPrices.h"
#include "game/staff/agents/EmployeeInfoPopup.h"
#include "game/staff/agents/JobDurationIndicator.h"
#include "tests/customers/till/Server.h"
#include "tests/staff/agents/AtWork.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
class CashierTest : public AtWorkTest
{
protected:
    static constexpr auto kCashier = EmployeeType::Cashier;

    // The cashier's spot is fixed relative to the till, so it follows a till that is moved or
    // turned.
    static glm::vec3 Behind(const CashCounterBase& till) { return till.Owner()->ToWorld(TillPlaces::kCashier); }
    // Six separate entries, so there are six goods to scan; the tests count on 6 of cash for each
    // such customer.
    static NormalCustomer& OneWhoBuysFor6() { return OneWhoCarries(std::vector<PurchasedItem>(6, {ItemType::Milk, 1})); }
    // The till is placed before the ground is scanned, so that paths are found around it where it
    // really stands.
    static CashCounterBase& BuildSecondTill()
    {
        CashCounterBase* till = Layout().CreateCashCounter(CashCounterType::Moveable);
        till->MainTransform()->SetPosition({7, 0, 12});
        till->AddData();
        AIManager::Get().ScanPath();
        return *till;
    }
    // Counts from the cash at the moment of the call, so earlier sales do not help. A false result
    // means that the time ran out first; tests use that to show that nobody was served.
    bool Earns(float cash, double seconds)
    {
        const float before = Prefs::UserCash();
        return world.AdvanceUntil([&] { return Prefs::UserCash() >= before + cash; }, seconds);
    }
};

TEST_F(CashierTest, SixGoodsTake11SecondsAtFirstAnd4AtTheTopLevel)
{
    const EmployeeBase& cashier = Working(kCashier);
    // The ring marks the start of the sale. At level 0 the goods must still lie there after 10.3
    // seconds and be paid for before 12.3; at level 10 the same window runs from 3.1 to 5.1.
    for (const auto& [level, seconds] : {std::pair(0, 10.8), {10, 3.6}})
    {
        cashier.Data()->statsLevel = level;
        // The new level is written to the record first and then announced, before the next
        // customer comes.
        EMS::Get().StatsUpgraded(cashier.Data());
        OneWhoBuysFor6();
        ASSERT_TRUE(world.AdvanceUntil([&] { return cashier.Get<JobDurationIndicator>()->IsShown(); }, 20));
        world.Advance(seconds - 0.5);
        EXPECT_TRUE(Till().HasItems()) << level;
        EXPECT_TRUE(Earns(6, 2)) << level;
        world.Advance(5);
    }
}

TEST_F(CashierTest, TheHandsOfATrainedOneDrawStreaksInScanningButNotInWalking)
{
    const Engine::Stage stage; // people only move their limbs where they can be seen
    const EmployeeBase& cashier = Hire(kCashier, 10);
    // Gives the width of the widest streak, or 0 if there is none, so a single number tells both
    // whether streaks exist and whether they can be seen.
    const auto thickest = [&] {
        float width = 0;
        for (const Engine::Model* part : cashier.Owner()->GetAllInChildren<Engine::Model>())
            if (part->Owner()->name == "Streak") width = std::max(width, part->Owner()->LocalScale().x);
        return width; };
    world.Advance(1);
    // Hire returns before the cashier has arrived, so these seconds cover the walk.
    EXPECT_FALSE(world.AdvanceUntil([&] { return thickest() > 0; }, 5));
    OneWhoBuysFor6();
    EXPECT_TRUE(world.AdvanceUntil([&] { return thickest() > 0.05f; }, 60));
}

TEST_F(CashierTest, WaitsInTheStreetUntilThePlayerHasLeftTheTill)
{
    Server player(world);
    player.StepBehindTheTill();
    const EmployeeBase& cashier = Hire(kCashier, 10);
    OneWhoBuysFor6();
    // With the player at the till, a whole 45 seconds must pass without a sale, far longer than a
    // cashier of level 10 needs.
    EXPECT_FALSE(Earns(1, 45));
    EXPECT_LT(cashier.Owner()->Position().z, Places::kDoorway.front);

    player.Leave();
    EXPECT_TRUE(Earns(6, 15)); // the player still stands on the cashier's spot
    EXPECT_FALSE(Till().CanInteract());
}

TEST_F(CashierTest, WhoMustLeaveFinishesTheSaleInHandAndThenGivesTheTillBack)
{
    for (const EmployeeCommonState reason : {EmployeeCommonState::Fired, EmployeeCommonState::OnStrike})
    {
        SCOPED_TRACE(Engine::NameOf(reason));
        const EmployeeBase& cashier = Working(kCashier, 10);
        while (Till().CustomersCount() + Till().GoingToCashCounterCustomersCount() < 2) OneWhoBuysFor6(), world.Advance(1);
        ASSERT_TRUE(world.AdvanceUntil([] { return Server::Till().IsSaleUnderWay(); }, 20));
        // Only the record changes here, in the middle of the sale. The first 6 must still come in,
        // and after that not even 1 more in 30 seconds.
        cashier.Data()->employeeCommonState = reason;
        EXPECT_TRUE(Earns(6, 8));
        EXPECT_FALSE(Earns(1, 30));
        EXPECT_TRUE(Till().CanInteract());
        EXPECT_EQ(RecordOf(kCashier)->employeeCommonState, reason);
    }
}

TEST_F(CashierTest, LeavesASleeperForACustomerAtTheOtherTill)
{
    const EmployeeBase& cashier = Working(kCashier, 10);
    CashCounterBase& second = BuildSecondTill();
    NormalCustomer& sleeper = OneWhoBuysFor6();
    ASSERT_TRUE(world.AdvanceUntil([&] { return Till().FirstCustomer() == &sleeper; }, 20));
    // Put to sleep only once he is first in line, so that he blocks the first till and the next
    // customer can be served only at the second.
    sleeper.ChangeState(CustomerStateType::Sleeping);
    OneWhoBuysFor6();
    EXPECT_TRUE(Earns(6, 25));
    EXPECT_TRUE(sleeper.IsCustomerInInteractionState());
    EXPECT_LT(glm::distance(cashier.Owner()->Position(), Behind(second)), 0.3f);
}

TEST_F(CashierTest, ChangesToTheTillAtWhichPeopleWaitOnceItsOwnLineIsEmpty)
{
    const EmployeeBase& cashier = Working(kCashier, 10);
    CashCounterBase* second = &BuildSecondTill();
    float bills = 0;
    // Sends customers until one chooses the second till, and adds up what they owe: if the fourth
    // does, bills is 24. Earns starts counting after the loop, so the steps are short; a bill paid
    // during the loop would be missing from the total.
    for (; second->CustomersCount() + second->GoingToCashCounterCustomersCount() == 0; bills += 6) OneWhoBuysFor6(), world.Advance(0.2);
    EXPECT_TRUE(Earns(bills, 60));
    EXPECT_LT(Between(cashier, Behind(*second)), 0.2f);
    EXPECT_TRUE(Till().CanInteract());
}

TEST_F(CashierTest, AfterAStrikeTakesTheOtherTillWhileThePlayerServesAtTheFirst)
{
    const EmployeeBase& cashier = Working(kCashier, 10);
    const CashCounterBase& second = BuildSecondTill();
    EMS::Get().InitiateEmployeeStrike(cashier.Data(), true);
    // The player can step behind the till only after the striker has given it up.
    ASSERT_TRUE(world.AdvanceUntil([] { return Till().CanInteract(); }, 20));
    Server player(world);
    player.StepBehindTheTill();
    EMS::Get().InitiateEmployeeStrike(cashier.Data(), false);
    EXPECT_TRUE(world.AdvanceUntil([&] { return Between(cashier, Behind(second)) < 0.2f; }, 40));
}

TEST_F(CashierTest, IsBackBehindTheTillWithinSecondsOfARestart)
{
    Working(kCashier);
    world.Restart();
    world.WaitForSplash();
    world.Advance(4);
    // Looked up anew, because a reference to the employee from before the restart must not be used
    // after it.
    EXPECT_LT(Between(*EmployeeOf(kCashier), Behind(Till())), 0.2f);
}

TEST_F(CashierTest, ThePopupOpensNearbyOffersAnUpgradeFromFartherAndGivesWayToTheRing)
{
    const EmployeeBase& cashier = Working(kCashier);
    const auto& popup = *cashier.Get<EmployeeInfoPopup>();
    const EMSDataManager& roster = EMSDataManager::Get();
    const auto price = float(UpgradeCost(roster.GetBasicStats(cashier.Data()->indexId, kCashier), 0, *roster.emsAbTest));
    struct Case { float cash; int level; float metres; bool isOpen, isExpanded; };
    // Within 4.5 metres the popup opens in full, even without cash. At 6 or 7 it opens small, and
    // only if the upgrade can be paid and the top level is not reached: one coin short, or level
    // 10, keeps it closed. At 8 it stays closed.
    for (const Case& c : {Case{price, 0, 8, false, false}, {price, 0, 7, true, false}, {price, 0, 4.5f, true, true},
                          {price, 0, 6, true, false}, {price - 1, 0, 6, false, false}, {price, 10, 6, false, false}, {0, 0, 4.5f, true, true}})
    {
        Prefs::SetUserCash(c.cash);
        cashier.Data()->statsLevel = c.level;
        world.Player()->SetPosition(cashier.Owner()->Position() + glm::vec3(c.metres, 0, 0));
        world.Advance(0.5);
        EXPECT_EQ(popup.IsShown(), c.isOpen) << c.cash << " " << c.metres;
        EXPECT_EQ(popup.IsShown() && popup.IsExpanded(), c.isExpanded) << c.cash << " " << c.metres;
    }
    // The player still stands at 4.5 metres from the last case, so the flag alone decides. The
    // second pass also sets it back to false for what follows.
    for (const bool isServing : {true, false}) // at another till, with customers in front of this one
    {
        Hands::anyCounterActivatedByUser = isServing;
        world.Advance(0.5);
        EXPECT_EQ(popup.IsShown(), !isServing);
    }
    OneWhoBuysFor6();
    ASSERT_TRUE(world.AdvanceUntil([] { return Server::Till().IsSaleUnderWay(); }, 20));
    EXPECT_FALSE(popup.IsShown());
}

TEST_F(CashierTest, TheNearestSignLiesOnTopAVipsTooAndAWallHidesThoseOfTheStaff)
{
    const EmployeeBase &cashier = Working(kCashier), &assistant = Working(EmployeeType::ShopAssistant);
    Engine::Object* vip = Engine::World::Current().Create("Vip");
    vip->SetPosition({-3.5f, 1.7f, 16});
    VipCustomerManager::Get().timerPopup->ShowAt(vip);
    const std::string ruby = "Ruby"_text, tess = "Tess"_text;
    const auto namesSeenFrom = [&](const glm::vec3& place) {
        // Everyone is put back before each look, since the staff may have walked off in the
        // meantime.
        cashier.Owner()->SetPosition({-4, 0, 16});
        assistant.Owner()->SetPosition({-3, 0, 16});
        world.Player()->SetPosition(place);
        world.LookAt({-3.5f, 1.5f, 16});
        world.Advance(0.5);
        std::vector<std::string> names = Engine::ShownTexts();
        std::erase_if(names, [&](const std::string& text) { return text != ruby && text != tess && text != "VIP"; });
        return names; };
    // The order matters: the farthest comes first and the nearest last. From here the cashier is
    // 2.5 metres away, the VIP 2 and the assistant 1.5; from the second place the cashier is
    // nearest.
    EXPECT_THAT(namesSeenFrom({-1.5f, 0, 16}), testing::ElementsAre(ruby, "VIP", tess));
    EXPECT_THAT(namesSeenFrom({-4.7f, 0, 14}), testing::ElementsAre(tess, "VIP", ruby));
    EXPECT_THAT(namesSeenFrom({-6.5f, 0, 16}), testing::ElementsAre("VIP"));
}

TEST_F(CashierTest, AtTheSidesOfTheViewAPopupIsWholeWhileTheHeadIsThereAndLeavesWithIt)
{
    const EmployeeBase& cashier = Working(kCashier);
    const auto nameSeenWith = [&](float yaw) {
        cashier.Owner()->SetPosition({-4, 0, 16});
        world.Player()->SetPosition({-4, 0, 13});
        world.LookAt({-4, 1.5f, 16});
        // Set after LookAt, which would otherwise turn the view straight back to the cashier; at 0
        // he is in the middle.
        world.Player()->SetEuler({0, yaw, 0});
        world.Advance(0.5);
        Engine::Rect name;
        for (const Engine::Ref<Engine::Canvas>& canvas : Engine::Interface::Current().Canvases())
            canvas->VisitShown([&name](Engine::Widget& widget) {
                if (const auto* text = dynamic_cast<Engine::Text*>(&widget); text && text->Shown() == "Ruby"_text) name = text->Letters(); });
        return name; };
    const float right = Engine::Screen::Units().x;
    for (const float yaw : {-60.0f, -45.0f, -30.0f, 0.0f, 30.0f, 45.0f, 60.0f})
    {
        const Engine::Rect name = nameSeenWith(yaw);
        const float head = Engine::Camera::Live()->WorldToScreen(cashier.Owner()->Position() + glm::vec3(0, 1.5f, 0)).x;
        // A name cut by the edge fails in both cases: it must lie between 0 and right while the
        // head does, and wholly beyond one edge once the head has left.
        const bool isHeadSeen = head > 0 && head < right, isWhole = name.low.x > 0 && name.high.x < right;
        const bool isGone = name.high.x <= 0 || name.low.x >= right;
        EXPECT_TRUE(isHeadSeen ? isWhole : isGone) << yaw << ": head " << head << ", name " << name.low.x << " to " << name.high.x;
    }
}
}
}
