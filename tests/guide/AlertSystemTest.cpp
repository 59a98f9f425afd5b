/*
 * Plays the shop's tutorial in a test world and checks which step is active, what the assistant
 * says and when a flow counts as completed. Many tests write 0 under a step's name in Prefs, let
 * AlertSystem choose the active step anew, then advance the world or let a Pupil act, and read the
 * words on show. The tests at the end need no world: they check the order of steps in AlertList,
 * the messages for mistakes in tutorial.json and the numbers in its texts.
 */
#include "engine/services/Services.h"
#include "engine/text/Texts.h"
#include "game/customers/counters/SaleCredit.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/tutorial/AlertList.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/Gate.h"
#include "game/play/UIManager.h"
#include "game/staff/EMS.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/ShopManager.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/ProductRack.h"
#include "tests/guide/Pupil.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
namespace
{
/// The first day is over and the store is open.
class AlertSystemTest : public testing::Test
{
protected:
    using enum AlertName;

    AlertSystemTest()
    {
        world.WaitForSplash();
        ShopManager::Get().shopGate->ShopOpenClose(true, true);
    }

    static AlertSystem& Tutorial() { return AlertSystem::Get(); }
    static void Reopen(std::initializer_list<AlertName> steps)
    {
        // Opens all the named steps before the system chooses, so the choice is made with the
        // whole set in place. Steps that are not named keep what Prefs hold for them.
        for (const AlertName step : steps) Prefs::Write(Engine::NameOf(step), 0);
        Tutorial().ResumeActiveAlert();
    }
    static void BeAtLevel(int level)
    {
        // The table of least experience is asked with level - 1, so level 5 reads entry 4.
        // Experience and level are set together because a level alone would not fit the points
        // that belong to it.
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(level - 1));
        Prefs::SetUserLevel(level);
    }
    /// How many customers or dollars a step asks for.
    static float TargetOf(AlertName name)
    {
        // The name must stand in shopAlerts: the result of the search is dereferenced without a
        // comparison with the end. Steps that exist only in side flows or variants cannot be asked
        // for here.
        return std::ranges::find(TutorialContent::OfGame().shopAlerts, name, &AlertStep::name)->progressTargetValue;
    }
    std::string SaidSoon()
    {
        // New words need some time to appear. Each call therefore moves the whole world on by 2.5
        // seconds, and everything else in it goes on too.
        world.Advance(2.5);
        return Pupil::Said();
    }

    // Stands before pupil, which is built from it. Members are destroyed in reverse order, so the
    // pupil goes first.
    TestWorld world;
    Pupil pupil{world, PlaysBy::Keys};
};
}

TEST_F(AlertSystemTest, ASideFlowFollowsTheActiveStepOnceAndTheVipComesLast)
{
    Reopen({Complete10Checkouts, Earn200});
    // The VIP flow is activated first and yet expected last, and litter is activated twice but may
    // appear once.
    Tutorial().ActivateVipTutorial();
    for (int twice = 0; twice < 2; ++twice) Tutorial().ActivateLitterTutorial();
    std::vector<AlertName> order;
    // Completing the step is the loop's increment, so each pass records the active step before the
    // next one is chosen. The loop ends when none is left.
    for (; Tutorial().activeAlert; Tutorial().OnAlertStepCompleted())
    {
        order.push_back(*Tutorial().activeAlert);
        // The main list counts as completed once Earn200 is done, although the VIP's step is still
        // active. So the answer is false for the first four steps and true at InteractVip.
        EXPECT_EQ(Tutorial().IsAllStepCompleted_FTUE(), order.back() == InteractVip);
    }
    EXPECT_THAT(order, testing::ElementsAre(Complete10Checkouts, LitterPick, LitterDump, Earn200, InteractVip));
    EXPECT_TRUE(Tutorial().CanStartMoveRacks());
}

TEST_F(AlertSystemTest, AnUrgentMessageHoldsTheStepsAndWhatWasEarnedMeanwhileIsNotCountedTwice)
{
    ShopAssetManager::Get().FillRackProduction(ItemType::Apple, false); // otherwise he talks about that
    Reopen({Complete10Checkouts, Earn200});
    EXPECT_THAT(SaidSoon(), testing::StartsWith("Serve 10"));
    Tutorial().ShowUrgentZadozAlert(LocalizationType::Onboarding34);
    // With a target of 10 the calls report 8, 3 and 2 customers. The second one passes the target,
    // but the urgent message keeps the step active, and the third arrives when enough were served
    // already.
    for (const float customers : {TargetOf(Complete10Checkouts) - 2, 3.0f, 2.0f}) Tutorial().UpdateAlertProgress(customers, false);
    EXPECT_EQ(SaidSoon(), "Onboarding34"_text); // serve them first
    EXPECT_EQ(Tutorial().activeAlert, Complete10Checkouts);

    Tutorial().HideZadozAlert();
    EXPECT_THAT(SaidSoon(), testing::StartsWith("Earn 200"));
    // The surplus customers must not be carried into the dollars of the next step. The target is a
    // float, which fmt prints without decimals, so the text looked for is \"0 / 200\".
    EXPECT_THAT(Engine::ShownTexts(), testing::Contains(fmt::format("0 / {}", TargetOf(Earn200))));
    Tutorial().EnableAssistant(false);
    EXPECT_EQ(SaidSoon(), "");
    Tutorial().EnableAssistant(true);
    EXPECT_THAT(SaidSoon(), testing::StartsWith("Earn 200"));
}

TEST_F(AlertSystemTest, TheReminderToOpenWaitsForALessonButNotForAMainStep)
{
    ShopAssetManager::Get().FillRackProduction(ItemType::Apple, false); // otherwise there is more to do first
    Reopen({Earn200});
    Tutorial().ShowUrgentZadozAlert(LocalizationType::Onboarding30);
    Tutorial().ActivateSpillageTutorial();
    EXPECT_EQ(SaidSoon(), "Onboarding30"_text); // open the gate
    // The first completion ends Earn200, and the two steps of the puddle lesson push the reminder
    // aside. The third ends the lesson, and with nothing left to teach the words about the closed
    // store are on show.
    for (const char* words : {"A puddle!", "Mop until", "We're closed!"})
    {
        Tutorial().OnAlertStepCompleted();
        EXPECT_THAT(SaidSoon(), testing::StartsWith(words));
    }
}

TEST_F(AlertSystemTest, WithKeyTasksTheListEndsAtTheirButton)
{
    Reopen({Earn200, NewShopSectionPurchase, TasksTut});
    Tutorial().UpdateKeyTaskFtue();
    // One completion is enough to arrive at TasksTut, although NewShopSectionPurchase was opened
    // as well.
    Tutorial().OnAlertStepCompleted();
    EXPECT_EQ(SaidSoon(), "StepTasksTut"_text);
    EXPECT_TRUE(Tutorial().IsAllStepCompleted_FTUE()); // otherwise their button would never come
}

TEST(EarningStepTest, EachStepThatAsksForDollarsCountsWhatCustomersPay)
{
    const std::pair<AlertName, const char*> rows[] = {
        {AlertName::Earn200, "cashEarned_200"}, {AlertName::Earn250, "cashEarned_250"}, {AlertName::Earn600, "cashEarned_600"}};
    for (const auto& [step, reported] : rows)
    {
        // Gives the row of Earn200 the name of the step under test and a target of 30, so all
        // three names run with the same numbers. The tables are made before the world, which has
        // to start with them, and go after it.
        const OwnTables tables{{"tutorial.json", "shopAlerts/Earn200",
                                {{"name", Engine::NameOf(step)}, {"localization", "StepEarn200"}, {"progressTargetValue", 30}}}};
        TestWorld world;
        world.WaitForSplash();
        Prefs::Write(Engine::NameOf(step), 0);
        AlertSystem::Get().ResumeActiveAlert();
        // Three sales of 10 against a target of 30: before them 0, 10 and 20 are counted and the
        // step is open, after the last it is 30 and done. Reaching the target is enough.
        for (int sales = 0; sales < 3; ++sales)
        {
            EXPECT_FALSE(AlertSystem::Get().IsStepCompleted(step));
            CreditSale(10, {}, true);
        }
        EXPECT_TRUE(AlertSystem::Get().IsStepCompleted(step));
        EXPECT_THAT(Engine::LocalServices::Current().events.lines, testing::Contains(testing::HasSubstr(reported)));
    }
}

TEST_F(AlertSystemTest, ThePinFollowsTheFirstVipAndGoesWithHim)
{
    BeAtLevel(5);
    UIManager::Get().SkipShopHours(7);
    // Has to stop the test if no pin comes, since the optional is dereferenced below.
    ASSERT_TRUE(world.AdvanceUntil([] { return Pupil::Pin().has_value(); }, 60));
    // Gives him time to walk, so that a pin left at the place where he was first seen would be
    // noticed.
    world.Advance(10);
    EXPECT_NEAR(Pupil::Pin()->x, VipCustomerManager::Get().vipCustomer->Owner()->Position().x, 0.1);
    VipCustomerManager::Get().Despawn();
    EXPECT_TRUE(world.AdvanceUntil([] { return !Pupil::Pin() && Pupil::Said().empty(); }, 30));
    EXPECT_FALSE(Tutorial().IsVipAlertsCompleted()); // the next one is introduced again
}

TEST_F(AlertSystemTest, AHalfFullTipJarIsPointedAtUntilItWasLookedInto)
{
    // Only marks the step as open. ResumeActiveAlert is not called, so unlocking and filling the
    // jars must bring the step up by themselves.
    Prefs::Write("InteractTipJar", 0);
    TipJarManager::Get().UnlockTipJars(20);
    TipJarManager::Get().FillTipJars();
    EXPECT_EQ(SaidSoon(), "StepInteractTipJar"_text);
    // The limit of ten deeds turns a lesson that never ends into a failed check instead of an
    // endless loop.
    for (int deeds = 0; deeds < 10 && Tutorial().activeAlert; ++deeds) pupil.Act();
    EXPECT_TRUE(Tutorial().IsTipJarAlertsCompleted());
    EXPECT_EQ(SaidSoon(), "");
}

TEST_F(AlertSystemTest, TheHandHiresACashierAndTrainsHimOnceHeHasServed)
{
    // Keeps the VIP's lesson from coming in between at this level.
    Tutorial().MarkCompleted(InteractVip);
    BeAtLevel(12);
    Prefs::SetUserCash(500);
    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::HiringEmployeeOrCashier, true);
    Tutorial().ActivateEmsTutorial();
    ASSERT_TRUE(pupil.PlayUntil(EmsTutorialUpgrade, 30)) << Pupil::Said();
    EXPECT_TRUE(EMS::Get().IsAnyEmployeeHired());
    for (int deeds = 0; deeds < 3; ++deeds) pupil.Act(); // a card tells about staff
    EXPECT_EQ(SaidSoon(), "");

    // Until a cashier has served somebody the assistant stays silent about training, as the check
    // above shows. This flag stands in for that first customer.
    Prefs::SetCashierCustomerProcessed(true);
    // Taken after the hiring, so the comparison at the end covers the training alone: it must cost
    // the player nothing.
    const float cash = Prefs::UserCash();
    EXPECT_THAT(SaidSoon(), testing::StartsWith("Train your cashier"));
    for (int deeds = 0; deeds < 15 && Tutorial().activeAlert; ++deeds) pupil.Act();
    EXPECT_TRUE(Tutorial().IsEMSAlertsCompleted());
    EXPECT_EQ(Tutorial().activeAlert, std::nullopt);
    EXPECT_EQ(Prefs::UserCash(), cash);
}

TEST_F(AlertSystemTest, ASaveThatStandsInAnEarningStepOfAnOlderListGoesOnWithTheNextWhoseCountBeginsAnew)
{
    // Puts the save into the state of the older list: two earning steps are open, and 240 dollars
    // of progress belong to one of them. If that count were kept, SellProducts would begin with
    // 240 instead of 0.
    for (const AlertName gone : {Earn250, Earn600}) Prefs::Write(Engine::NameOf(gone), 0);
    Prefs::SetActiveAlertTaskProgressValue(240);
    Reopen({PlaceFridge, SellProducts});
    EXPECT_EQ(Tutorial().activeAlert, PlaceFridge);
    Tutorial().OnAlertStepCompleted();
    EXPECT_EQ(Tutorial().activeAlert, SellProducts);
    EXPECT_EQ(Prefs::ActiveAlertTaskProgressValue(), 0);
    Tutorial().OnAlertStepCompleted();
    EXPECT_TRUE(Tutorial().IsAllStepCompleted_FTUE());
}

TEST_F(AlertSystemTest, WithAFullFloorTheFridgeWaitsUntilARackIsSold)
{
    BoxDataManager::Get().SpawnRackBox(ShopDataManager::Get().GetRackIndex(RackType::Fridge, VariationType::Single), 1, -1);
    Reopen({PlaceFridge});
    EXPECT_EQ(SaidSoon(), "AdviceFetchFixture"_text);
    const Places::Area floor = FloorPlan::SalesFloor();
    // Sets a rack on every point of a grid of 1.6 by 0.9 across the sales floor, which leaves no
    // gap for the fridge. The advice must then change from fetching the box to selling a rack.
    for (float x = floor.left; x <= floor.right; x += 1.6f)
        for (float z = floor.front; z <= floor.back; z += 0.9f)
        {
            Rack* rack = ShopAssetManager::Get().CreateRack(RackType::DryRack, VariationType::Single, DesignType::Default);
            rack->MainTransform()->SetPosition({x, 0, z});
        }
    EXPECT_EQ(SaidSoon(), "No room for a new rack! Hold E at this one, then sell it with V.");
}

TEST_F(AlertSystemTest, WhoHasNeitherGoodsNorMoneyIsShownEnergyForCashAndWithoutThatARackToSell)
{
    // Goods can be on racks or in boxes, so both are emptied before the money is taken away.
    ShopAssetManager::Get().ClearAllRacksItem();
    BoxDataManager::Get().ClearBoxes();
    Prefs::SetUserCash(0);
    EXPECT_EQ(SaidSoon(), "AdviceGetCash"_text);
    // Takes away the ways to get cash that the first advice relies on, energy and the network, so
    // that selling a rack is what remains.
    Prefs::SetUserEnergy(0);
    Engine::Services::ThisDevice().isNetworkReachable = false;
    EXPECT_EQ(SaidSoon(), "No money for goods! Hold E at this rack, then sell it with V.");
    Engine::Services::ThisDevice().isNetworkReachable = true;
    // Energy is still 0 here: money for goods is enough to end the advice.
    Prefs::SetUserCash(100);
    EXPECT_EQ(SaidSoon(), "");
}

TEST(AlertListTest, AStepThatOneVariantLeftOutReturnsWithTheOtherAndFlowsKeepTheirPlace)
{
    AlertList list(TutorialContent::OfGame());
    list.Add(SideFlow::Litter, AlertName::SellProducts);
    // The flow was put in behind SellProducts, so its last step leads on to what follows
    // SellProducts in the main list.
    EXPECT_EQ(list.After(AlertName::LitterDump)->name, AlertName::NewShopSectionPurchase);
    list.Choose(VariantSet::Pricing, true);
    list.Choose(VariantSet::Cleaning, true);
    // The variants are chosen after the flow was added. Another step now comes next, but
    // LitterDump must still be found in the list and keep its target.
    EXPECT_EQ(list.After(AlertName::LitterDump)->name, AlertName::Upgrade3Products);
    EXPECT_EQ(list.Find(AlertName::LitterDump)->target, GuideTarget::Bin);
}

TEST(TutorialContentTest, AMistakeIsNamedWithItsPlace)
{
    const struct { const char *at, *value, *message; } rows[] = {
        {"/shopAlerts/4/traget", "Crate", "shopAlerts[4]"},
        {"/shopAlerts/4/target", "Sofa", "Sofa"},
        {"/shopAlerts/4/name", "LookAround", "LookAround stands twice"},
        {"/shopAlerts/4/icon", "", "icon is missing"},
        {"/sideFlows/Vip/0/localization", "StepNobody", "no text StepNobody"},
        {"/variants/Ems/0/name", "PrivacyPolicy", "stands in no list"},
        {"/variants/KeyTasks/0/groups/1/step/subSteps/0", "Quest", "Quest"}};
    for (const auto& row : rows)
    {
        // Loaded anew for each row, so that one mistake does not hide the next.
        Engine::Json json = Engine::LoadContentJson("tutorial.json");
        // Writing through a JSON pointer adds a key that is not there yet. The first row thus
        // gives the fifth step an unknown key \"traget\" beside its proper ones, and the message
        // must name shopAlerts[4].
        json[Engine::Json::json_pointer(row.at)] = row.value;
        EXPECT_THAT([&] { TutorialContent::Read(json, "tutorial.json"); },
                    testing::ThrowsMessage<Engine::JsonError>(testing::HasSubstr(row.message))) << row.at;
    }
}

TEST(TutorialTablesTest, WhereAStepsTextNamesANumberItIsTheOneThatTheStepCountsTo)
{
    const auto check = [](const AlertStep& step) {
        const std::string text = Engine::Texts::Get(step.localization);
        const size_t digit = text.find_first_of("0123456789");
        // Steps that count nothing, and texts that name no number, have nothing to compare.
        if (!step.IsProgressTask() || digit == text.npos) return;
        // Only the first number of a text is compared. In \"Serve 10 customers\" the first digit
        // is at index 6, and stof reads 10 and stops at the space.
        EXPECT_EQ(std::stof(text.substr(digit)), step.progressTargetValue)
            << "tutorial.json: " << Engine::NameOf(step.name) << " counts to another number than its text names: " << text; };
    const TutorialContent& content = TutorialContent::OfGame();
    // Walks a copy of the list, so that switching the language inside the loop cannot disturb it.
    for (const std::string& language : std::vector(Engine::Texts::Languages()))
    {
        Engine::Texts::SetLanguage(language);
        for (const AlertStep& step : content.shopAlerts) check(step);
        for (const auto& set : content.variants)
            for (const ABTestAlertStep& row : set)
                for (const AlertStepGroup& group : row.groups) if (group.step) check(*group.step);
    }
    // The language outlasts this test, and other tests compare with English words.
    Engine::Texts::SetLanguage("English");
}
}
