/*
 * Checks how employees of different kinds come, stand, strike and leave, and how the cards and
 * hints above them share the screen. The first tests change an employee's status through EMS, let
 * time run and look at the state, the place and what is held. Those on cards put the player at a
 * measured distance, turn the view and read opacity or overlapping areas once fading has had time
 * to finish. The last two cover candidates who wait in the street and the areas from which boxes
 * are fetched.
 */
#include "engine/visual/Stage.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/ToastPanel.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/people/InFrontOfPeople.h"
#include "game/models/people/ReactionBubble.h"
#include "game/play/UIManager.h"
#include "game/staff/EmployeeInteraction.h"
#include "tests/staff/agents/AtWork.h"

namespace Marrowby
{
namespace
{
using EmployeeStayTest = AtWorkTest;
using Stay = EmployeeStateType;

bool CanBeTapped(const EmployeeBase& employee) { return employee.Owner()->GetInChildren<EmployeeInteraction>()->InteractionStatus(); }
// The prop is looked for below the animated figure, not below the employee's own object.
bool Holds(const EmployeeBase& employee, std::string_view prop)
{
    return employee.Owner()->GetInChildren<EmployeeAnimationHandler>()->Owner()->FindChild(prop);
}

TEST_F(EmployeeStayTest, StrikersStandSideBySideWithBannersAndComeBackWhenItIsOver)
{
    std::vector<EmployeeBase*> staff;
    for (const EmployeeType type : {EmployeeType::Cashier, EmployeeType::Cleaner, EmployeeType::ShopAssistant})
        staff.push_back(&Working(type));
    // Three strikes of three people make nine strikers, so the places 0, 1 and 2 must be free
    // again after each strike.
    for (int strike = 0; strike < 3; ++strike) // more strikers in all than there are spots
    {
        for (EmployeeBase* employee : staff) EMS::Get().InitiateEmployeeStrike(employee->Data(), true);
        world.Advance(12);
        std::vector<long> places; // in steps from the door
        for (EmployeeBase* employee : staff)
        {
            EXPECT_TRUE(Holds(*employee, "Strike banner") && CanBeTapped(*employee));
            // Turns the position into a number: x 1.9 gives 0, 2.95 gives 1 and 4.0 gives 2.
            // Rounding forgives small deviations, and no time passes in this loop, so ending one
            // strike does not move the others yet.
            places.push_back(std::lround((employee->Owner()->Position().x - 1.9f) / 1.05f));
            EMS::Get().InitiateEmployeeStrike(employee->Data(), false);
        }
        EXPECT_THAT(places, testing::UnorderedElementsAre(0, 1, 2));
        world.Advance(12);
        for (EmployeeBase* employee : staff)
        {
            EXPECT_FALSE(Holds(*employee, "Strike banner"));
            EXPECT_EQ(employee->Data()->employeeCommonState, EmployeeCommonState::Working);
        }
    }
}

TEST_F(EmployeeStayTest, WhoIsFiredAtAnyMomentIsGoneWithin30SecondsUnlessHiredAgainOnTheWay)
{
    for (const Stay moment : {Stay::GoingToWork, Stay::AtWork, Stay::GoingOnStrike, Stay::OnStrike})
        for (const bool isHiredAgain : {true, false})
        {
            SCOPED_TRACE(fmt::format("{} {}", Engine::NameOf(moment), isHiredAgain));
            // The reference turns empty when the employee is destroyed, which is how the test sees
            // below that he is gone.
            const Engine::Ref cashier(&Hire(EmployeeType::Cashier));
            // Relies on the order of the states: both that belong to a strike come after AtWork.
            if (moment > Stay::AtWork) EMS::Get().InitiateEmployeeStrike(cashier->Data(), true);
            ASSERT_TRUE(world.AdvanceUntil([&] { return cashier->State() == moment; }, 30));
            EMS::Get().FireEmployee(cashier->Data());
            if (isHiredAgain)
            {
                ASSERT_TRUE(world.AdvanceUntil([&] { return cashier->State() == Stay::Fire; }, 20));
                // Whoever is hired again on the way out must be the same object turned round, not
                // a second cashier beside the first.
                EXPECT_EQ(&Working(EmployeeType::Cashier), cashier.Get());
                EMS::Get().FireEmployee(cashier->Data());
            }
            ASSERT_TRUE(world.AdvanceUntil([&] { return !cashier; }, 32));
            EXPECT_THAT(EMS::Get().GetAllEmployees(), testing::IsEmpty());
            EXPECT_TRUE(Till().CanInteract());
        }
}

TEST_F(EmployeeStayTest, ARackOnTheIdleSpotAndOneAcrossTheWayAreWalkedAround)
{
    const glm::vec3 spot = EmployeePathHandler::IdlePoint(EmployeeType::ShopAssistant).place;
    // Stands there before the assistant is hired, so his very first walk has to end beside the
    // spot.
    PutRack(RackType::DryRack, spot, 0);
    const EmployeeBase& assistant = Hire(EmployeeType::ShopAssistant);
    ASSERT_TRUE(world.AdvanceUntil([&] { return assistant.State() == Stay::AtWork; }, 20));
    PutRack(RackType::DryRack, {4.4f, 0, 9}, 90);
    // Looks at every single frame, because a short cut through a rack would be over before a check
    // at the end.
    for (int frame = 0; frame < 8 * 60; ++frame, world.Frame())
        ASSERT_TRUE(Engine::WalkingGround::Current()->IsWalkable(assistant.Owner()->Position(), 0.1f));
    EXPECT_LT(Between(assistant, spot), 1.2f);
}

TEST_F(EmployeeStayTest, TheAssistantStandsAtASelfCheckoutOnFreeGroundAndOutOfTheLine)
{
    auto* counter = static_cast<SelfCashCounter*>(Layout().CreateCashCounter(CashCounterType::Self));
    counter->AddData();
    counter->stuckChance = 0;
    // With no room in the line of the ordinary till, the self-checkout is the one that gets both
    // customers.
    Till().Queue().UpdateMaxCustomerCapacity(0); // all come here
    const struct { glm::vec3 place; float yaw; } rows[] = {
        {{7, 0, 12}, 0}, {{7, 0, 15}, 270}, {{7, 0, 17.2f}, 180}}; // the last has the back wall where he would stand
    for (const auto& [place, yaw] : rows)
    {
        SCOPED_TRACE(yaw);
        counter->Owner()->SetPose(place, Engine::FromEuler({0, yaw, 0}));
        // The counter has just been moved, so the ground is scanned again before anyone looks for
        // a way.
        AIManager::Get().ScanPath();
        const EmployeeBase& assistant = Working(EmployeeType::ShopAssistant);
        const NormalCustomer* line[] = {&OneWhoCarries({{ItemType::Milk, 1}}), &OneWhoCarries({{ItemType::Milk, 1}})};
        ASSERT_TRUE(world.AdvanceUntil([&] { return counter->HasItems(); }, 20));
        world.Advance(3);
        // Near enough to help, on ground that can be walked on, and not on top of either customer.
        EXPECT_LT(Between(assistant, place), 1.6f);
        EXPECT_TRUE(Engine::WalkingGround::Current()->IsWalkable(assistant.Owner()->Position(), 0.2f));
        for (const NormalCustomer* customer : line) EXPECT_GT(Between(assistant, customer->Owner()->Position()), 0.45f);
        // The line has to be empty before the next row moves the counter, and the assistant goes
        // at once so that the next row starts with a new one.
        ASSERT_TRUE(world.AdvanceUntil([&] { return !counter->FirstCustomer() && !counter->HasWaitingCustomersInQueue(); }, 120));
        EMS::Get().DismissAtOnce(assistant.Data());
    }
}

TEST_F(EmployeeStayTest, TheHintGivesWayWhereItWouldCoverTheCardAboveTheHead)
{
    const glm::vec3 feet = Working(EmployeeType::Cleaner).Owner()->Position();
    world.Player()->SetPosition(feet + glm::vec3(-2, 0, 0));
    for (const auto& [height, isHinted] : {std::pair{1.6f, true}, {0.95f, false}})
    {
        world.LookAt(feet + glm::vec3(0, height, 0));
        world.Advance(1.2);
        // Holds for both heights, so a missing hint cannot come from looking past the employee.
        ASSERT_TRUE(dynamic_cast<EmployeeInteraction*>(Hub().interactionInView.Get()));
        EXPECT_EQ(Engine::World::Current().Find<ToastPanel>()->ToastText->Area().Size().y > 0, isHinted) << height;
    }
}

/// Of the only employee's card, found by its button.
float CardsOpacity()
{
    // Opacity is multiplied up through the parents, because a card can be faded by any widget
    // around it: 0.5 inside 0.5 gives 0.25. Without a shown button the result is 0, the same as
    // for a card that is fully faded.
    const Engine::Widget* button = nullptr;
    EMS::Get().uiManager->hud->VisitShown([&](Engine::Widget& part) { if (part.name == "UpgradeEmployee") button = &part; });
    float opacity = button ? 1 : 0;
    for (const Engine::Widget* part = button; part; part = part->ParentWidget()) opacity *= part->Alpha();
    return opacity;
}

TEST_F(EmployeeStayTest, TheCashiersCardGivesWayToTheAmountInTheTipJarBeforeIt)
{
    const glm::vec3 cashier = Working(EmployeeType::Cashier).Owner()->Position();
    Prefs::SetUserCash(1'000'000);
    Prefs::Write("InteractTipJar", 1);
    TipJarManager::Get().UnlockTipJars(50);
    TipJar& jar = *CashCounterManager::Get().GetCashCounter()->tipJar;
    jar.CollectTip(42, 1, false);
    // The height is taken out of the direction, so that the player's distance from the jar is
    // measured along the floor. He stands on the far side of the jar, with the jar between him and
    // the cashier.
    const glm::vec3 at = jar.Owner()->Position(), way = (at - cashier) * glm::vec3(1, 0, 1);
    for (const float away : {0.7f, 1.1f}) // metres
    {
        world.Player()->SetPosition(glm::vec3(at.x, 0, at.z) + away * glm::normalize(way));
        world.LookAt(cashier + glm::vec3(0, 1.5f, 0));
        world.Advance(1);
        // Compared exactly, so the fade must be finished after a second, both on the way in and on
        // the way out.
        EXPECT_EQ(CardsOpacity(), 1) << away;
        world.LookAt(at + glm::vec3(0, 0.1f, 0));
        world.Advance(1);
        ASSERT_TRUE(jar.ShownAmount());
        EXPECT_EQ(CardsOpacity(), 0) << away;
    }
}

TEST_F(EmployeeStayTest, ARemarkKeepsClearOfTheCardOfWhoeverStandsBeforeIt)
{
    const Engine::Stage stage;
    AlertSystem::Get().EnableAssistant(false);
    const glm::vec3 feet = Working(EmployeeType::Cleaner).Owner()->Position();
    world.Player()->SetPosition(feet + glm::vec3(-2.5f, 0, 0));
    auto* bubble = Engine::World::Current().Create("Customer")->AddChild("Bubble")->Add<ReactionBubble>();
    // The bubble hangs a metre behind the cleaner as the player sees it and a little to the side,
    // so that its remark would come close to the card.
    bubble->Owner()->SetPosition(feet + glm::vec3(1, 1.87f, 0.75f));
    bubble->Open("😠", Colour(), 30);
    bubble->ShowRemark("Hey!");
    world.LookAt(feet + glm::vec3(0, 1.2f, 0));
    world.Advance(1);
    const std::vector<Engine::Rect> inFront = InFrontOfPeople::Areas();
    ASSERT_EQ(inFront.size(), 1u);
    ASSERT_TRUE(bubble->RemarkArea());
    EXPECT_FALSE(inFront[0].Overlaps(*bubble->RemarkArea()));
    // Moves the upper corner by 20 in both directions. That the areas then overlap proves that the
    // remark was just kept clear of the card, and not far from it by chance.
    EXPECT_TRUE(inFront[0].Overlaps({bubble->RemarkArea()->low, bubble->RemarkArea()->high + 20.0f})) << "it was never in the way";
}

TEST_F(EmployeeStayTest, TheCardAboveTheHeadHidesWhereTheAssistantWouldCoverIt)
{
    const glm::vec3 feet = Working(EmployeeType::Cleaner).Owner()->Position();
    Prefs::SetUserCash(1'000'000);
    world.Player()->SetPosition(feet + glm::vec3(-2.5f, 0, 0));
    world.Advance(1);
    // He stands at the upper right.
    const struct { float aside; bool speaks; float opacity; } rows[] = {
        {-1.5f, true, 1}, {1.5f, false, 1}, {1.5f, true, 0}, {-1.5f, true, 1}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} {}", row.aside, row.speaks));
        if (row.speaks) AlertSystem::Get().ShowUrgentZadozAlert(LocalizationType::Onboarding34);
        else AlertSystem::Get().HideZadozAlert();
        world.LookAt(feet + glm::vec3(0, 1.2f, row.aside));
        world.Advance(2);
        EXPECT_EQ(CardsOpacity(), row.opacity);
    }
}

TEST(CandidateTest, WaitsWithAResumeUntilHiredOrUntilTheDayEnds)
{
    Staff staff(EMSExperienceType::StreetHiring);
    // Both candidates exist as soon as the licences are given, but they still have to walk up, so
    // they cannot be tapped yet.
    for (const EmployeeType type : {EmployeeType::Cashier, EmployeeType::Cleaner}) EMS::Get().SetEmployeeLicenseStatus(type, true, true);
    const Engine::Ref cashier(EmployeeOf(EmployeeType::Cashier)), cleaner(EmployeeOf(EmployeeType::Cleaner));
    EXPECT_FALSE(CanBeTapped(*cashier));
    staff.world.Advance(20);
    EXPECT_TRUE(CanBeTapped(*cashier) && Holds(*cashier, "Resume"));

    Hire(EmployeeType::Cashier);
    EXPECT_FALSE(CashCounterManager::Get().GetCashCounter()->CanInteract());
    // Ends the day for the one who is still waiting: the cleaner leaves and his record says so,
    // while the cashier, hired just before, puts the resume away and works.
    UIManager::Get().dayEnded = true;
    staff.world.Advance(20);
    EXPECT_FALSE(Holds(*cashier, "Resume"));
    EXPECT_EQ(cashier->Data()->employeeCommonState, EmployeeCommonState::Working);
    EXPECT_FALSE(cleaner);
    EXPECT_FALSE(RecordOf(EmployeeType::Cleaner)->isSpawned);
}

TEST(EmployeePathHandlerTest, BoxesAreFetchedFromTheDeliveriesAndWhereverTheyRollInTheStreetButNotFromTheSalesFloor)
{
    // The result is an optional number, so 0 is a find as well: 0 for the delivery points, 1 for
    // the street, and nothing at all for the sales floor.
    for (const glm::vec3& point : Places::kDeliveryPoints) EXPECT_EQ(EmployeePathHandler::IsBoxInPickupAreaBounds(point), 0);
    for (const glm::vec3& point : {glm::vec3(5, 0, 4), {0.6f, 0, -0.3f}, {5.6f, 0, -4.5f}})
        EXPECT_EQ(EmployeePathHandler::IsBoxInPickupAreaBounds(point), 1);
    EXPECT_EQ(EmployeePathHandler::IsBoxInPickupAreaBounds({5, 0, 9}), std::nullopt);
}
}
}
