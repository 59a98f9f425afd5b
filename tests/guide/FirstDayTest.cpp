// The guided first day, played from a new save by somebody who only follows what is shown.
#include "engine/core/Random.h"
#include "engine/services/Services.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/tips/TipJar.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/Places.h"
#include "game/guide/Advice.h"
#include "game/guide/Assistant.h"
#include "game/guide/FirstDay.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/Gate.h"
#include "game/play/UIManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/ShopLaptop.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "tests/guide/Pupil.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
using Engine::Key;

namespace
{
// Plays the guide in a world that starts with a new save. The tables are a base so that they are
// in place before the world member is built. A Pupil does what the guide shows, and tests
// interfere through its beforeEachDeed, which holds one callback at a time; setting it replaces
// the earlier one.
class FirstDayTest : OwnTables, public testing::Test
{
protected:
    using enum AlertName;

    // Fixes how much each counting step asks for. Expected texts and analytics names rest on these
    // numbers, such as "1 / 3" for the cereal order, checkoutsCompleted_10 or waterSold_8, so they
    // have to be changed together.
    FirstDayTest()
        : OwnTables{{"tutorial.json", "shopAlerts/Complete2Checkouts/progressTargetValue", 3},
                    {"tutorial.json", "shopAlerts/Complete5Checkouts/progressTargetValue", 5},
                    {"tutorial.json", "shopAlerts/Order3Product/progressTargetValue", 3},
                    {"tutorial.json", "shopAlerts/Complete10Checkouts/progressTargetValue", 10},
                    {"tutorial.json", "shopAlerts/Earn200/progressTargetValue", 200},
                    {"tutorial.json", "shopAlerts/SellProducts/progressTargetValue", 8}}
    {
    }
    // The screen size is shared by all tests and one of them sets a wide phone screen, so it is
    // put back here even when a test fails half-way.
    ~FirstDayTest() override { Engine::Screen::SetSize({1280, 720}); }

    // Empty when no step is active, which is also how the end of the guide looks. An empty
    // optional compares as less than any step.
    static std::optional<AlertName> Step() { return AlertSystem::Get().activeAlert; }

    /// What analytics has heard of the tutorial, in its order.
    static std::string Funnel()
    {
        constexpr std::string_view kBefore = "step_name: ";
        std::vector<std::string> names;
        for (const std::string& line : Engine::LocalServices::Current().events.lines)
        {
            const size_t at = line.find(kBefore);
            if (at == std::string::npos) continue;
            // Takes what lies between "step_name: " and the next comma. Without a comma, find
            // returns npos, the length becomes huge, and substr stops at the end of the line.
            const std::string name = line.substr(at + kBefore.size(), line.find(',', at) - at - kBefore.size());
            // Merges neighbours only. A step that is reported again after a different one appears
            // twice, so a wrong order or a repeated step shows in the result.
            if (names.empty() || names.back() != name) names.push_back(name); // each taker gets a line
        }
        return fmt::format("{}", fmt::join(names, " "));
    }

    /// Once in each step, when the assistant has asked for it.
    void AtEachStep(Pupil& pupil, std::function<void()> deed)
    {
        // The order of the conditions matters. *Step() needs a value, and the step is put into
        // _met only once something has been said, so a step that is still silent gets its deed
        // later. The deed is captured by value because the callback outlives this call.
        pupil.beforeEachDeed = [this, deed] {
            if (Step() && !Pupil::Said().empty() && _met.insert(*Step()).second) deed(); };
    }

    /// The steps that only count take most of an hour.
    static void ShortenLongCounts()
    {
        // Does nothing in other steps, so it can run before each deed. The progress of 600 exceeds
        // both targets, 10 checkouts and 200 earned, while cash and experience are added by hand
        // because the customers who would have brought them are skipped.
        if (Step() == Complete10Checkouts || Step() == Earn200)
        {
            UIManager::Get().AddCash(300, CashSourceType::Customers);
            UIManager::Get().AddUpdate_UserXp(100);
            AlertSystem::Get().UpdateAlertProgress(600, false);
        }
    }

    // Plays until the given step, or to the end of the guide for std::nullopt, within the given
    // number of seconds. It returns an AssertionResult so that a failure tells the step, the cash
    // and the texts on screen where the pupil got stuck.
    testing::AssertionResult Reaches(Pupil& pupil, std::optional<AlertName> step, double longest = 900)
    {
        if (pupil.PlayUntil(step, longest)) return testing::AssertionSuccess();
        return testing::AssertionFailure() << "stuck in " << (Step() ? Engine::NameOf(*Step()) : "no step") << " with $"
                                           << Prefs::UserCash() << ": " << fmt::format("{}", fmt::join(Engine::ShownTexts(), ", "));
    }

    TestWorld world{TestWorld::NewPlayer{}};

private:
    // The steps that AtEachStep has already dealt with. It lives as long as the fixture, so a
    // second AtEachStep in one test would skip them too.
    std::set<AlertName> _met;
};
}

TEST_F(FirstDayTest, WhoFollowsPinAndHandSellsWithin3MinutesHasADeliveryWithin6AndComesToTheEnd)
{
    Pupil pupil(world, PlaysBy::Keys);
    // The two limits add up: 180 seconds to the first step at the computer and 180 more to the
    // delivery make the 6 minutes in the name.
    ASSERT_TRUE(Reaches(pupil, LaptopInteractToOpenShop, 180));
    ASSERT_TRUE(Reaches(pupil, PickUpDelivery, 180));
    ASSERT_TRUE(Reaches(pupil, NewLicence2Purchase, 1800));
    // Set only now, so the pace up to this point is that of real play and the time limits above
    // mean something.
    pupil.beforeEachDeed = ShortenLongCounts;
    ASSERT_TRUE(Reaches(pupil, std::nullopt, 1800));
    // The names have to follow each other without a gap, since they are compared as one piece of
    // text. More names may come before or after it.
    EXPECT_THAT(Funnel(), testing::HasSubstr(
        "storyViewed lookAround moveAround itemsCollected applesStocked boxDiscarded clickPriceTag priceAdjusted dayStarted enterCheckout "
        "checkoutCompleted_1 checkoutCompleted_2 checkoutCompleted_3 leaveCheckout openShop cartUpdated orderQueued orderDelivered "
        "itemsStocked checkoutsCompleted_5 unlockedLicense2 orderedFruityBites checkoutsCompleted_10 cashEarned_200 unlockedLicense3 "
        "boughtFridge fridgePlaced waterSold_8"));
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

TEST_F(FirstDayTest, WhoPlaysByThumbIsNeverToldOfKeys)
{
    Engine::Screen::SetSize({2340, 1080});
    Pupil pupil(world, PlaysBy::Thumb);
    std::set<std::string> heard;
    pupil.beforeEachDeed = [&] { heard.insert(Pupil::Said()); };
    ASSERT_TRUE(Reaches(pupil, Order3Product));
    // Makes sure that instructions were collected at all; the check below would also pass on an
    // empty set.
    EXPECT_THAT(heard, testing::IsSupersetOf({"StepMoveAround"_text, "StepBoxPick"_text}));
    // Finds the key E as a word of its own, the names of other keys and of the mouse, and W
    // followed by A with no capital between them, as in "W, A".
    EXPECT_THAT(heard, testing::Each(testing::Not(testing::ContainsRegex("( E[ .]|Tab|Esc|mouse|Click|W[^A-Z]+A)"))));
}

TEST_F(FirstDayTest, ARestartInAnyStepGoesOnWithThatStepAndItsCount)
{
    Pupil pupil(world, PlaysBy::Keys);
    std::set<AlertName> met;
    pupil.beforeEachDeed = [&] {
        const std::optional<AlertName> step = Step();
        // The restart happens once for each step, at the first deed in it. On later deeds the long
        // counts are shortened, so that the rest of the guide fits into the time.
        if (!step || !met.insert(*step).second) return ShortenLongCounts();
        // Puts two of the five checkouts on record just before the restart, so that the check
        // below can tell a kept count from one that began again at 0.
        if (step == Complete5Checkouts) AlertSystem::Get().UpdateAlertProgress(2, false);
        world.Restart();
        ASSERT_TRUE(world.AdvanceUntil([] { return Step().has_value(); }, 20)) << Engine::NameOf(*step);
        // Steps are compared by their place in the enum. From EmsTutorialHire on, the guide need
        // not resume at the very same step, only at some step.
        if (step < EmsTutorialHire && step != DeliveryWaiting) EXPECT_EQ(Step(), step); // the order may have come meanwhile
        if (step == Complete5Checkouts) EXPECT_EQ(Prefs::ActiveAlertTaskProgressValue(), 2); };
    ASSERT_TRUE(Reaches(pupil, std::nullopt, 4000));
    EXPECT_GE(met.size(), 25);
    // The count stands at 1 for the first crate and rises with each further one, so restarts that
    // handed out a crate anew would push it past 2.
    EXPECT_EQ(Prefs::Read("FirstOrangeBox", 0), 2);
}

TEST_F(FirstDayTest, AnExpansionBoughtEarlyDoesNotEndTheGuideAtTheNextStart)
{
    for (const char* tasks : {"taskSystem", "none"})
    {
        SCOPED_TRACE(tasks);
        // The namespace has to be written out: the fixture inherits OwnTables privately, so the
        // bare name would find the base's own name, which isn't accessible here. The tables last
        // for one round of the loop.
        const Marrowby::OwnTables tables{{"json_tests/KeyTasks.json", "experienceType", tasks}};
        // Ends the whole guide and then opens three steps again, which gives the state of a player
        // who still has the fridge before him. After the restart the first of the three has to be
        // the active one.
        AlertSystem::Get().SkipAlerts();
        for (const AlertName pending : {PlaceFridge, SellProducts, TasksTut}) Prefs::Write(Engine::NameOf(pending), 0);
        world.Restart();
        ASSERT_TRUE(world.AdvanceUntil([] { return Step().has_value(); }, 20));
        EXPECT_EQ(Step(), PlaceFridge);
        EXPECT_FALSE(AlertSystem::Get().IsStepCompleted(SellProducts));
    }
}

TEST_F(FirstDayTest, WhoDropsEverythingAndWalksOffInEachStepIsLedBack)
{
    Pupil pupil(world, PlaysBy::Keys);
    AtEachStep(pupil, [&] {
        world.Advance(1);
        world.Strike(Key::Escape, 1.5); // out of the computer, the price or the till
        world.Strike(Key::Q, 1);
        world.WalkTo({-12, 0, 1});
        world.Advance(3);
        // In these steps a player without anything in view needs a pin. Complete2Checkouts is
        // exempt, and so is somebody who is at a counter. With no step active the first comparison
        // is false and nothing is checked.
        if (Step() >= BoxPick && Step() < Complete5Checkouts)
            EXPECT_TRUE(Pupil::Pin() || Step() == Complete2Checkouts || Hands::anyCounterActivatedByUser) << Pupil::Said(); });
    EXPECT_TRUE(Reaches(pupil, Complete10Checkouts, 1800));
}

TEST_F(FirstDayTest, WhoPressesEverythingStillGetsThrough)
{
    // E stands here twice and is therefore struck twice as often as any other key, about one press
    // in six.
    constexpr Key kKeys[] = {Key::E, Key::E, Key::Q, Key::F, Key::G, Key::W, Key::A, Key::S, Key::D, Key::Space, Key::Tab, Key::Enter};
    Engine::LocalServices::Current().ads.closedAfter = 1;
    Pupil pupil(world, PlaysBy::Keys);
    AtEachStep(pupil, [&] {
        // Up to 40 presses, with a new direction to look in before every eighth, so what the keys
        // act on changes five times.
        for (int press = 0; press < 40 && !CashCounterManager::anyCounterActivatedByUser; ++press) // the till's own tests fumble there
        {
            if (press % 8 == 0) world.LookAt(world.At() + glm::vec3(Engine::Random::Int(-3, 4), 0.8f, Engine::Random::Int(1, 4)));
            world.Strike(kKeys[Engine::Random::Int(0, int(std::size(kKeys)))], 0.15);
        }
        world.Advance(1);
        for (const Key key : {Key::S, Key::A, Key::D, Key::W}) // the pupil knows no way down from what he has jumped onto
            if (world.At().y > 0.2f) world.Strike(key, 1); });
    EXPECT_TRUE(Reaches(pupil, Complete10Checkouts, 1800));
}

TEST_F(FirstDayTest, GateAndComputerWaitForTheirStepsButAPriceThatIsSetEarlyCounts)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, DumpEmptyBox));
    // Frees the hands first, so that the gate and the computer refuse because of the step and not
    // because of the box.
    world.Strike(Key::Q, 1);
    const Gate* gate = world.WalkUpTo<Gate>();
    pupil.PressAction();
    EXPECT_FALSE(gate->IsOpen());
    world.WalkUpTo<ShopLaptop>();
    pupil.PressAction();
    world.Strike(Key::Tab);
    EXPECT_FALSE(StoreFacts::IsComputerOpen());

    // Opens the panel directly, ahead of the step that teaches it, and confirms without touching
    // the price.
    UIManager::Get().ShowPriceChangePanelImproved(ItemType::Apple);
    world.Advance(1);
    Engine::Tap("SetPrice");
    const Item& apples = ShopDataManager::Get().GetItem(ItemType::Apple);
    EXPECT_EQ(apples.salePrice, apples.MarketPrice()); // the button alone brings a profit
    // From here on no instruction may speak of costs or prices, as that lesson is already done.
    pupil.beforeEachDeed = [] { EXPECT_FALSE(Pupil::Says("cost") || Pupil::Says("price")); };
    EXPECT_TRUE(Reaches(pupil, StartCheckOut, 60));
}

TEST_F(FirstDayTest, WhoHasNothingToSellAndCannotOrderGetsAnotherCrate)
{
    Pupil pupil(world, PlaysBy::Keys);
    // The number that the save should hold, raised together with each crate that is expected.
    int crates = 1;
    for (const AlertName step : {BoxPick, PriceAdjust, Complete2Checkouts, AddProductToCart})
    {
        SCOPED_TRACE(Engine::NameOf(step));
        ASSERT_TRUE(Reaches(pupil, step));
        // Here a player with cash could order, so the cash is taken away as well. The count is
        // read again because the play since the last round may have raised it.
        if (step == AddProductToCart)
        {
            Prefs::SetUserCash(0);
            crates = Prefs::Read("FirstOrangeBox", 0);
        }
        // Goods can be in boxes or on racks; both have to be emptied, or there would still be
        // something to sell.
        BoxDataManager::Get().ClearBoxes();
        ShopAssetManager::Get().ClearAllRacksItem();
        // Stops at the first change of the count. The limit of 200 deeds keeps a missing crate
        // from hanging the test.
        for (int deeds = 0; deeds < 200 && Prefs::Read("FirstOrangeBox", 0) == crates; ++deeds) pupil.Act();
        EXPECT_EQ(Prefs::Read("FirstOrangeBox", 0), ++crates);
    }
    EXPECT_TRUE(Reaches(pupil, Complete5Checkouts));
}

TEST_F(FirstDayTest, WhoIsBrokeGetsTheCrateAlthoughPeopleStillLookForGoods)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, AddProductToCart));
    BoxDataManager::Get().ClearBoxes();
    ShopAssetManager::Get().ClearAllRacksItem();
    EXPECT_FALSE(FirstDay::NeedsAnotherCrate()); // there is cash for an order
    auto* till = Engine::World::Current().Find<PlayerCashCounter>(); // for those who have found something
    // With a cashier at work the queue empties without the player, which leaves only customers who
    // are still looking.
    till->SetCashier(CashierSkills{.scanningDuration = 0.5f, .tipsPercentage = 1});
    till->SetCashierWorking(true);
    // Somebody is in the store but nobody waits to pay, so no money is about to come in.
    const auto isSomebodyLooking = [] {
        return CustomerAIManager::Get().HaveCustomersInShop() && !CashCounterManager::Get().AnyCustomerInAnyCounterQueue(); };
    ASSERT_TRUE(isSomebodyLooking() || world.AdvanceUntil(isSomebodyLooking, 60));
    // The cash is the one thing that changes between the two answers; boxes and racks stay as
    // empty as before.
    Prefs::SetUserCash(0);
    EXPECT_TRUE(FirstDay::NeedsAnotherCrate());
}

TEST_F(FirstDayTest, WhoHasSpentHisCashAtTheComputerIsShownTheWayOutToTheGoods)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, Order3Product));
    Prefs::SetUserCash(0);
    ShopAssetManager::Get().ClearAllRacksItem();
    BoxDataManager::Get().SpawnProductBox(ItemType::Apple);
    // The step may be reached with the computer open or closed, so the key is pressed only when it
    // is closed.
    if (!StoreFacts::IsComputerOpen()) world.Strike(Key::Tab);
    world.Advance(2);
    ASSERT_TRUE(StoreFacts::IsComputerOpen());
    ASSERT_TRUE(Pupil::Hand());
    // There are apples in a box but no cash, so the way on leads out of the computer and not to
    // the shop's buttons.
    EXPECT_EQ(Pupil::Hand()->name, "Close");
}

TEST_F(FirstDayTest, WhoHasToSaveUpForMoreCerealSeesThatOneBoxOfThreeIsOrdered)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, Order3Product));
    for (int deeds = 0; deeds < 200 && Prefs::ActiveAlertTaskProgressValue() < 1; ++deeds) pupil.Act();
    // Takes the cash away before each deed, so that after the first box the second can't be paid
    // for and the count stays at 1 of 3.
    pupil.beforeEachDeed = [] { Prefs::SetUserCash(0); };
    for (int deeds = 0; deeds < 200 && !Pupil::Says("We're saving up for: Fruit cereal."); ++deeds) pupil.Act();
    EXPECT_THAT(Engine::ShownTexts(), testing::IsSupersetOf({"Keep selling! We're saving up for: Fruit cereal.", "1 / 3"}));
}

TEST_F(FirstDayTest, WhoPutsMoreIntoTheCartThanHeCanPayForIsToldToEmptyIt)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, BuyProduct));
    const auto isSaid = [](const std::string& words) { return std::ranges::count(Engine::ShownTexts(), words) > 0; };
    EXPECT_TRUE(isSaid("Now buy it. I'd add tuna, but fine."));
    // 30 in cash covers less than the cart holds after one more item, which makes the sum
    // unpayable while the cart is still open.
    Prefs::SetUserCash(30);
    Engine::Tap("Add");
    world.Advance(1);
    EXPECT_EQ(Pupil::Hand()->name, "Clear");
    EXPECT_TRUE(isSaid("We can't pay for all that! Empty the cart."));
}

TEST_F(FirstDayTest, WhoHasBoughtTheDrinksLicenceNeedNotEarnForItAnyMore)
{
    // The order of the rounds matters: the purchase in the second isn't undone, so the state
    // without a licence has to be checked first. Both steps have to change together, because
    // earning has no purpose once the licence is there.
    for (const bool isBought : {false, true})
    {
        if (isBought) ShopDataManager::Get().ProductLicensePurchased(3);
        for (const AlertName step : {Earn200, NewLicencePurchase}) EXPECT_EQ(FirstDay::IsWorkDone(step), isBought) << Engine::NameOf(step);
    }
}

TEST_F(FirstDayTest, TheComputersKeyComesWithItAndIsAsGoodAsWalkingThere)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, LaptopInteractToOpenShop));
    // The step can begin while the player is still behind the till, which he has to leave before
    // the key is tried.
    if (Hands::anyCounterActivatedByUser) world.Strike(Key::Escape, 1.5);
    world.Strike(Key::Tab);
    world.Advance(1);
    EXPECT_TRUE(StoreFacts::IsComputerOpen());
    EXPECT_EQ(Step(), AddProductToCart);
    EXPECT_TRUE(Reaches(pupil, BuyProduct, 60));
}

TEST_F(FirstDayTest, WhoIsAStepTooFarFromWhatThePinIsAtIsToldToComeCloser)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, BoxPick));
    world.AdvanceUntil([] { return Pupil::Pin().has_value(); }, 5);
    const auto* crate = Engine::World::Current().Find<ProductBox>();
    const glm::vec3 at = crate->Collider()->WorldBounds().Centre();
    // At 7 the crate is too far for any hint, at 5 the player is told to come closer, and at 2 he
    // can reach it and needs no telling. The outline follows a different limit, so it is on at
    // both 5 and 2.
    for (const auto& [distance, isTold] : {std::pair(7.0f, false), {5.0f, true}, {2.0f, false}})
    {
        world.Player()->SetPosition({at.x - distance, 0, at.z});
        world.Frame();
        world.LookAt(at);
        world.Advance(0.2);
        // Value turns the matcher into a bool, so one line checks that the hint is there at 5 and
        // missing at 7 and 2.
        EXPECT_EQ(testing::Value(Engine::ShownTexts(), testing::Contains("ActionCloser"_text)), isTold) << distance;
        EXPECT_EQ(crate->Get<Engine::Outline>()->IsEnabled(), distance < 6) << distance;
    }
}

TEST_F(FirstDayTest, NobodyIsToldToComeCloserToARackThatCannotBeMovedYet)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, StartCheckOut));
    const Engine::Object& rack = *StoreFacts::StockedShelf()->GetRack()->Owner();
    // At 5 a crate would bring the hint and at 2 it would be in reach. The rack must stay silent
    // at both, even when the key is pressed.
    for (const float distance : {5.0f, 2.0f})
    {
        world.Player()->SetPosition(rack.Position() + glm::vec3(-distance, 0, 0));
        world.Frame();
        world.LookAt(rack.Position() + glm::vec3(0, 0.3f, 0));
        world.Strike(Key::E);
        world.Advance(0.3);
        EXPECT_THAT(Engine::ShownTexts(), testing::Not(testing::Contains("ActionCloser"_text))) << distance;
    }
}

TEST_F(FirstDayTest, ThePinIsAboveTheMiddleOfACrateThatLandedOnItsSide)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, BoxPick));
    const auto* crate = Engine::World::Current().Find<ProductBox>();
    // Lifts the crate, moves it aside and turns it by 90 degrees, then gives it two seconds to
    // fall and settle.
    crate->Owner()->SetPose(crate->Owner()->Position() + glm::vec3(0, 0.5f, -1), Engine::FromEuler({0, 0, 90}));
    world.Advance(2);
    const glm::vec3 middle = crate->Collider()->WorldBounds().Centre(), pin = Pupil::Pin().value_or(glm::vec3(0));
    // Guards the test itself: only when the crate's own position is clearly away from its middle
    // can the next line tell which of the two the pin follows.
    ASSERT_GT(glm::distance(crate->Owner()->Position(), middle), 0.1f);
    EXPECT_LT(glm::length(glm::vec2(pin.x - middle.x, pin.z - middle.z)), 0.02f);
}

TEST_F(FirstDayTest, ZadozNeverStandsBeforeWhatThePinIsAt)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, BoxPick));
    world.AdvanceUntil([] { return Pupil::Pin().has_value(); }, 5);
    const glm::vec3 crate = Engine::World::Current().Find<ProductBox>()->Owner()->Position() + glm::vec3(0, 0.15f, 0);
    const auto& zadoz = *Engine::World::Current().Find<Assistant>();
    world.Player()->SetPosition({crate.x, 0, crate.z - 2.5f});
    // Moves the aim sideways in eight steps and from 1 above the crate to nearly 1 below it, which
    // carries the crate across the view while the player stays 2.5 away.
    for (float left = 0; left < 2; left += 0.25f)
        for (float down = -1; down < 1; down += 0.1f)
        {
            world.LookAt(crate - glm::vec3(left, down, 0));
            world.Advance(2); // he stands for a while
            const glm::vec2 seen = Engine::Camera::Live()->WorldToScreen(crate);
            // Compares on the screen, not in the world: a square of 20 by 20 pixels around the
            // crate has to stay free of him.
            EXPECT_FALSE(zadoz.Covers({seen - 10.0f, seen + 10.0f})) << left << " " << down;
        }
}

TEST_F(FirstDayTest, WhoPressesAboveWhatThePinIsAtHasItInViewThenUnlessItIsFarAway)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, BoxPick));
    world.AdvanceUntil([] { return Pupil::Pin().has_value(); }, 5);
    const auto* crate = Engine::World::Current().Find<ProductBox>();
    const glm::vec3 at = crate->Owner()->Position();
    for (const auto& [distance, isTurned] : {std::pair(7.0f, false), {1.5f, true}})
    {
        world.Player()->SetPosition({at.x, 0, at.z - distance});
        world.Frame();
        world.LookAt({at.x, 1.7f, at.z}); // straight on
        world.Advance(0.2);
        // The test means something only if nothing is in view before the key is struck; otherwise
        // the press would act on that thing.
        ASSERT_FALSE(Hands::Get().interactionInView);
        world.Strike(Key::E);
        world.Advance(2);
        EXPECT_EQ(Hands::Get().interactionInView.Get() == crate, isTurned) << distance;
    }

    ASSERT_TRUE(Reaches(pupil, PriceAdjust)); // the rack below the tag can't be moved yet
    const Engine::Object& rack = *StoreFacts::StockedShelf()->GetRack()->Owner();
    world.WalkUpTo(rack);
    world.LookAt(rack.Position() + glm::vec3(0, 0.2f, 0));
    world.Strike(Key::E);
    world.Advance(2);
    EXPECT_TRUE(dynamic_cast<PriceTag*>(Hands::Get().interactionInView.Get()));

    ASSERT_TRUE(Reaches(pupil, Complete2Checkouts));
    ShopAssetManager::Get().ClearAllRacksItem();
    const ProductBox* box = BoxDataManager::Get().SpawnProductBox(ItemType::Apple);
    // Leaving the till may take more than one press, since the first can go to something else that
    // is open.
    for (int tries = 0; tries < 3 && Hands::anyCounterActivatedByUser; ++tries) world.Strike(Key::Escape, 3);
    // Multiplying by (1, 0, 1) drops the height, so the player stands on the floor, 1.5 from the
    // box.
    world.Player()->SetPosition(box->Owner()->Position() * glm::vec3(1, 0, 1) + glm::vec3(0, 0, 1.5f));
    world.Frame();
    world.LookAt(box->Owner()->Position() + glm::vec3(0, 1.7f, 0));
    // With no step shown, the pin comes from the advice to refill the racks. The two asserts below
    // confirm this case before the key is struck.
    AlertSystem::Get().ShowUrgentZadozAlert(LocalizationType::Onboarding30); // for a while no step is shown
    world.Advance(0.5);
    ASSERT_FALSE(AlertSystem::Get().ShownStep());
    ASSERT_EQ(Pupil::Said(), "AdviceRefill"_text);
    world.Strike(Key::E);
    world.Advance(2);
    EXPECT_EQ(Hands::Get().interactionInView.Get(), box);
}

TEST_F(FirstDayTest, WhoPressesOnSomethingAStepTooFarIsToldSoAndNotTurnedToWhatThePinIsAt)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, BoxPick));
    world.AdvanceUntil([] { return Pupil::Pin().has_value(); }, 5);
    const glm::vec3 crate = Engine::World::Current().Find<ProductBox>()->Owner()->Position();
    ProductBox* other = BoxDataManager::Get().SpawnProductBox(ItemType::Flour);
    // The player stands 5 from this box, where the hint to come closer is due, and about 1.8 from
    // the crate, near enough for the view to be turned to it by mistake.
    other->Owner()->SetPosition({crate.x + 4, 0.2f, crate.z - 1.5f});
    world.Player()->SetPosition({crate.x - 1, 0, crate.z - 1.5f});
    world.Advance(1);
    world.LookAt(other->Collider()->WorldBounds().Centre());
    const glm::vec3 ahead = Engine::Camera::Live()->Owner()->Forward();
    world.Strike(Key::E, 0.5);
    EXPECT_THAT(Engine::ShownTexts(), testing::Contains("ActionCloser"_text));
    world.Advance(1.5);
    // The dot product of two unit vectors is the cosine of the angle between them, so 0.99 allows
    // the view to drift by about 8 degrees.
    EXPECT_GT(glm::dot(Engine::Camera::Live()->Owner()->Forward(), ahead), 0.99f);
}

TEST_F(FirstDayTest, WhoHoldsTheKeyWhileTheViewTurnsToTheRackFillsOneShelfOnly)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, ProductPlace));
    world.Advance(3);
    const ProductRack& rack = *StoreFacts::RackWithRoomFor(ItemType::Apple);
    // In the rack's own coordinates: 1.5 to its side. The aim below keeps the same sideways offset
    // and so runs past the rack.
    const glm::vec3 beside = rack.Owner()->ToWorld({1.5f, 0, 0.3f});
    world.Player()->SetPosition({beside.x, 0, beside.z});
    world.Frame();
    world.LookAt(rack.Owner()->ToWorld({1.5f, 1.6f, -3})); // past it
    world.Advance(0.2);
    ASSERT_FALSE(Hands::Get().interactionInView);
    // Held for 4 seconds, well beyond the turn. The press that turned the view may fill one shelf,
    // but holding on must not go on to the next.
    world.Strike(Key::E, 4);
    EXPECT_EQ(std::ranges::count_if(rack.GetShelves(), [](const auto& shelf) { return shelf->HaveItems(); }), 1);
}

TEST_F(FirstDayTest, WhoStandsAnywhereInTheGatesRingAndLooksAnywhereHasItInViewAfterOnePress)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, StoreOpen));
    world.Advance(2);
    const Gate* gate = Engine::World::Current().Find<Gate>();
    // The pin floats above the ring, so its height is set to 0 to get the middle of the ring on
    // the floor.
    const glm::vec3 ring = *Pupil::Pin() * glm::vec3(1, 0, 1);
    const auto turnsTo = [&](const glm::vec2& place, const glm::vec3& way) {
        world.Player()->SetPosition(ring + glm::vec3(place.x, 0, place.y));
        world.LookAt(world.At() + glm::vec3(0, 1.68f, 0) + way);
        // Presses once, and only if the gate isn't aimed at already, since a press on the gate
        // itself would open it.
        if (!gate->IsAimedAt()) pupil.PressAction();
        world.Advance(1.5);
        return gate->IsAimedAt(); };
    // Seven places in the ring times four directions, among them straight away from the gate and
    // down at the floor, make 28 cases.
    for (const glm::vec2& place : {glm::vec2(0), {0, 0.7f}, {0, 0.15f}, {0.1f, -0.1f}, {0, -0.3f}, {0.5f, -0.6f}, {-0.7f, 0.1f}})
        for (const glm::vec3& way : {glm::vec3(0, 0, 1), {0, 0, -1}, {1, 0, 0}, {0, -1, -1}})
            EXPECT_TRUE(turnsTo(place, way)) << place.x << " " << place.y << " to " << way.x << " " << way.y << " " << way.z;
    // The last case left the gate in view, so this press acts on the gate instead of turning the
    // view.
    pupil.PressAction();
    EXPECT_TRUE(gate->IsOpen());
}

TEST_F(FirstDayTest, AFingerOnThePointOfTheGatesPinTurnsToTheGate)
{
    Pupil pupil(world, PlaysBy::Thumb);
    ASSERT_TRUE(Reaches(pupil, StoreOpen));
    world.Advance(2);
    const Gate* gate = Engine::World::Current().Find<Gate>();
    const glm::vec3 pin = *Pupil::Pin();
    for (const float distance : {0.9f, 1.5f, 2.5f, 3.2f})
    {
        world.Player()->SetPosition({pin.x + 0.1f, 0, pin.z - distance});
        // The aim drops by 0.4 for each unit of distance, 0.36 at 0.9 and 1.28 at 3.2, so the gate
        // is out of aim from near and from far alike.
        world.LookAt(pin - glm::vec3(0, 0.4f * distance, 0)); // below the shutter
        world.Advance(0.2);
        ASSERT_FALSE(gate->IsAimedAt()) << distance;
        world.Touch(pin);
        world.Advance(1);
        EXPECT_TRUE(gate->IsAimedAt()) << distance;
    }
}

TEST_F(FirstDayTest, WhoStaysBehindTheTillWhileABoxWaitsIsShownTheWayOut)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, Complete2Checkouts));
    // With empty racks and a box at hand the work is no longer at the till, though the step still
    // counts checkouts.
    ShopAssetManager::Get().ClearAllRacksItem();
    BoxDataManager::Get().SpawnProductBox(ItemType::Apple);
    world.Advance(2);
    ASSERT_EQ(Pupil::Said(), "The shelves are hungry. Bring them that box.");
    ASSERT_TRUE(Pupil::Hand());
    EXPECT_EQ(Pupil::Hand()->name, "TillLeave");
}

TEST_F(FirstDayTest, WhoSavesForALicenceAndWalksOffHearsThatSomebodyWantsToPay)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, NewLicencePurchase));
    Prefs::SetUserCash(0);
    world.Advance(1);
    EXPECT_EQ(Pupil::Said(), "Keep selling! We're saving up for: Bread and spreads.");
    // While he is at the till the advice to go there would make no sense, so he has to be away
    // before it is expected.
    for (int tries = 0; tries < 3 && Hands::anyCounterActivatedByUser; ++tries) world.Strike(Key::Escape, 3);
    ASSERT_FALSE(Hands::anyCounterActivatedByUser);
    const auto isAwaited = [] { return CashCounterManager::Get().AnyCustomerInAnyCounterQueue(); };
    // Checked first without waiting, because a customer may already be in the queue.
    ASSERT_TRUE(isAwaited() || world.AdvanceUntil(isAwaited, 60));
    world.Advance(1);
    EXPECT_EQ(Pupil::Said(), "AdviceTill"_text);
}

TEST_F(FirstDayTest, WhoComesToTheTillsPinFromAnywhereServesAndDoesNotFindTheTipJar)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, StartCheckOut));
    world.Advance(1);
    // Puts the jar on the counter, so that it competes with the till for what the player is
    // looking at.
    Engine::World::Current().Find<TipJar>(true)->Owner()->SetActive(true);
    const glm::vec3 pin = *Pupil::Pin();
    for (const glm::vec3& from : {Places::kDoorway.Centre(), Places::kBin, Places::kLaptopTable, glm::vec3(-0.75f, 0, 13), glm::vec3(-2, 0, 13.2f)})
    {
        // A flat direction of length 1 from the pin towards the starting point; 2.1 times that is
        // where the player stops, on the side he comes from.
        const glm::vec3 way = glm::normalize(glm::vec3(from.x - pin.x, 0, from.z - pin.z));
        ASSERT_TRUE(world.WalkTo(glm::vec3(pin.x, 0, pin.z) + 2.1f * way));
        world.LookAt({pin.x, 1, pin.z});
        EXPECT_TRUE(dynamic_cast<PlayerCashCounter*>(Hands::Get().interactionInView.Get())) << "from " << from.x << ", " << from.z;
    }
}

TEST_F(FirstDayTest, WhoIsTaughtToCleanWithABoxInHisHandsIsToldToFreeThemFirst)
{
    Pupil pupil(world, PlaysBy::Keys);
    // In this step the emptied box is still in his hands, which is the condition for the advice.
    ASSERT_TRUE(Reaches(pupil, DumpEmptyBox));
    // The steps are made by hand and given to AdviceFor directly, which spares playing on to the
    // point where cleaning is taught.
    for (const AlertStep& step : {AlertStep{.name = LitterPick}, {.name = Spillage_spill}, {.name = Spillage_clean, .target = GuideTarget::Spill}})
    {
        AlertSystem::Get().ChangeLookTransformForAlert(step.name, {0, 0, 12});
        EXPECT_EQ(AdviceFor(step).term, "AdviceFreeHands") << Engine::NameOf(step.name);
    }
}

TEST_F(FirstDayTest, WithUpgradesInPlaceOfPricesTheFirstUpgradeIsTaught)
{
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(Reaches(pupil, Instruction));
    // Changes the record while the game is running, so the guide has to be told by the call below
    // before the price step is reached.
    RemoteRecord<ProductPriceSystemAbTest>().experienceType = ProductPricingExpType::productUpgrade;
    AlertSystem::Get().UpdatePriceUpgradeFtue();
    ASSERT_TRUE(Reaches(pupil, SliderPriceChange));
    world.Advance(1.5);
    EXPECT_TRUE(Pupil::Says("Make your apples better"));
    EXPECT_TRUE(Reaches(pupil, LaptopInteractToOpenShop));
    EXPECT_EQ(Prefs::UserEnergy(), 100);
}

// Doesn't use the fixture, because this world needs a scene that is changed before it starts. The
// lambda builds the usual scene and sets the economy in it, so the game begins with that value and
// never runs with another.
TEST(FirstDayInTheNewerEconomyTest, TheSecondRackIsGivenAndBuilt)
{
    TestWorld world(TestWorld::NewPlayer{}, [] {
        Engine::Tree scene = BuildGameScene();
        scene->GetInChildren<ShopDataManager>()->economyExperience = EconomyExperience::Experience_v1130;
        return scene; });
    Pupil pupil(world, PlaysBy::Keys);
    ASSERT_TRUE(pupil.PlayUntil(AlertName::NewFurniturePlace)) << Pupil::Said();
    ASSERT_TRUE(pupil.PlayUntil(AlertName::Order3Product, 120)) << Pupil::Said();
    EXPECT_TRUE(ShopAssetManager::Get().GetRack(RackType::DryRack));
}
}
