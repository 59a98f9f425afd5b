// Presses on things that belong to other parts of the game.
#include "engine/physics/Collider.h"
#include "engine/text/Texts.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Model.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/IntractableCheckoutItem.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/models/goods/CounterModel.h"
#include "game/play/Gate.h"
#include "game/play/UIManager.h"
#include "game/services/cleaning/Litter.h"
#include "game/services/cleaning/Spillage.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/EMS.h"
#include "game/staff/EmployeeInteraction.h"
#include "game/store/ShopLaptop.h"
#include "game/store/ShopManager.h"
#include "game/store/racks/AutoRefillPanelHandler.h"
#include "game/store/racks/PriceTag.h"
#include "tests/store/Stock.h"

using namespace Marrowby;
using Engine::Key;
using testing::Contains;

namespace
{
struct TapsTest : StockTest
{
    // Starts from the variant without refills, in which a press on an empty shelf's tag takes the
    // tag away. The test that wants refills sets the other variant itself.
    TapsTest() { ABTestData::SetVariant(ABTestType::AutoRefill, "control_auto_refill_false"); }

    /// On the pavement in front of the player, who looks at it.
    template <class T, class... A> T* Before(float distance, A... arguments)
    {
        // The part is added while the object is still held here, and the world owns both
        // afterwards, so the returned pointer lasts only as long as the object does. The tenth of
        // a second after the look lets the aim catch up before a test presses a key.
        auto thing = std::make_unique<Engine::Object>("Thing");
        thing->SetLocalPosition(world.At() + glm::vec3(0, 0.25f, distance));
        thing->SetLayer(Engine::kLayerInteraction);
        thing->Add<Engine::BoxCollider>(glm::vec3(0.5f))->SetTrigger(true);
        T* part = thing->Add<T>(arguments...);
        world.LookAt(Engine::World::Current().Attach(std::move(thing))->Position());
        world.Advance(0.1);
        return part;
    }
    bool Says(LocalizationType toast)
    {
        // Waits a second first, so a toast caused by the step just before has time to appear. The
        // result is a plain bool and records no failure, which leaves the verdict to the caller.
        world.Advance(1);
        return testing::Value(Engine::ShownTexts(), Contains(Engine::Texts::Get(Engine::NameOf(toast))));
    }
    /// Of a shelf for bread with that many units left.
    Marrowby::PriceTag& TagOver(int units)
    {
        // Fills the shelf with one unit more than asked and takes that one out again. With 0 units
        // the shelf is set to one loaf and loses it, which leaves an empty shelf whose tag still
        // names bread. Setting it to zero units directly would skip that state. Every call uses
        // the same first shelf, so a tag from an earlier call is changed by the next one.
        ProductShelf& shelf = *RackOf(RackType::DryRack)->GetShelves()[0];
        shelf.ClearAllItems();
        shelf.SetData(units + 1, ItemType::Bread, 0, 0);
        shelf.GetItem()->Destroy();
        return *shelf.GetPriceTag();
    }
};

// Each row is one obstacle, tried with four presses: on the counter with and without the check for
// UI, and on a price tag unforced and forced. A finger on a button stops only the press that
// checks for UI. A wrong or missing aim, the settings or an extra panel stop all but the forced
// one, and blocked interaction stops that too.
TEST_F(TapsTest, APressCountsOnlyForWhatIsInViewAndAForcedOneOnlyNeedsTheStoreInReach)
{
    CashCounterBase* counter = Engine::World::Current().Find<CashCounterBase>();
    Engine::Object* extraPanel = Engine::World::Current().Attach(std::make_unique<Engine::Object>("Card"));
    Hub().extraPanels.push_back(extraPanel);
    enum Obstacle { Nothing, FingerOnButton, OtherInView, NothingInView, Settings, ExtraPanel, OutOfReach };
    const struct { Obstacle obstacle; bool byFinger, byButton, forced; } cases[] = {
        {Nothing, true, true, true},    {FingerOnButton, false, true, true}, {OtherInView, false, false, true},
        {NothingInView, false, false, true}, {Settings, false, false, true}, {ExtraPanel, false, false, true},
        {OutOfReach, false, false, false}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.obstacle);
        Hub().isMouseOverButton = c.obstacle == FingerOnButton;
        // The subscription holds the block for one pass of the loop and ends with it, so a row
        // after it would start unblocked. In the other rows it is empty.
        const Engine::Subscription block = c.obstacle == OutOfReach ? Hub().BlockInteraction() : Engine::Subscription();
        UIManager::Get().hasSettingsOpened = c.obstacle == Settings;
        extraPanel->SetActive(c.obstacle == ExtraPanel);
        // Puts into view what the row asks for: the gate in place of the thing, nothing at all, or
        // the thing itself. It returns that choice so that the caller can check that it is still
        // in view after the press.
        const auto aimAt = [&](Interactable* thing) {
            if (c.obstacle == OtherInView) thing = ShopManager::Get().shopGate.Get();
            return Hub().interactionInView = c.obstacle == NothingInView ? nullptr : thing; };
        // The first press on a counter that was just set down only ends that.
        const auto reachesCounter = [&](bool checkUI) {
            // The flag serves as a probe. It is set again before every press, and finding it
            // cleared afterwards means that the click got through to the counter.
            counter->isMachineBuilding = true;
            aimAt(counter);
            Hub().CashCounterClicked(counter, checkUI);
            return !counter->isMachineBuilding; };
        const auto freesShelf = [&](bool forceOpen) {
            // An empty shelf is used because a press that gets through then gives up the tag's
            // item type, which is easy to tell from bread. A shelf with units would keep its type
            // either way.
            Marrowby::PriceTag& tag = TagOver(0);
            const auto aim = aimAt(&tag);
            Hub().PriceTagClicked(&tag, forceOpen);
            EXPECT_EQ(Hub().interactionInView, aim);
            return tag.itemType == ItemType::None; };
        EXPECT_EQ(reachesCounter(true), c.byFinger);
        EXPECT_EQ(reachesCounter(false), c.byButton);
        EXPECT_EQ(freesShelf(false), c.byButton);
        EXPECT_EQ(freesShelf(true), c.forced);
    }
}

// A press that did two things at once would set the box down and start serving, so the same key is
// struck twice from the same spot. After the first strike no box is held and no counter is in use;
// only the second one serves.
TEST_F(TapsTest, ThePressThatSetsABoxDownBeforeATillDoesNotAlsoServeThere)
{
    const CashCounterBase& till = *Engine::World::Current().Find<CashCounterBase>();
    world.WalkUpTo(*till.Owner());
    Take(*BoxAt(ItemType::Bread, world.At() + glm::vec3(0, 0, 1)));
    world.LookAt(till.Owner()->ToWorld({0, 0.9f, 0}));
    Hub().BoxPlaceClicked();
    world.Advance(0.6);
    for (const bool isServing : {false, true})
    {
        world.Strike(Key::E, 0.1);
        world.Advance(0.6);
        EXPECT_FALSE(Hub().IsBoxInHold());
        EXPECT_EQ(Hands::anyCounterActivatedByUser, isServing);
    }
}

TEST_F(TapsTest, ATagStaysWhileItsShelfHasUnitsOrIsBlockedAndOffersRefillsWhereThereAreAny)
{
    // The press is forced, so it needs no aim at the tag. The tag is returned by reference, and
    // its state is read straight after the press.
    const auto pressed = [&](int units) -> Marrowby::PriceTag& {
        Marrowby::PriceTag& tag = TagOver(units);
        Hub().PriceTagClicked(&tag, true);
        return tag; };
    const auto& refills = UIManager::Get().autoRefillPanelHandler;
    EXPECT_EQ(pressed(1).itemType, ItemType::Bread);
    // A tag over a shelf with units opens the price panel, which has to be closed again before the
    // next press. The pauses give it time to open and to close.
    world.Advance(0.3);
    Engine::Tap("Close"); // the price panel
    world.Advance(0.3);
    EXPECT_FALSE(pressed(0).Owner()->IsActive());
    EXPECT_FALSE(refills->IsPanelActive());

    // On a blocked rack even an empty shelf keeps its tag, and a tag over a unit offers no action.
    // The toast checked last stems from the press, since merely asking for the verb presses
    // nothing.
    RackOf(RackType::DryRack)->isAccessible = false;
    EXPECT_EQ(pressed(0).itemType, ItemType::Bread);
    EXPECT_EQ(TagOver(1).Verb(), ActionVerb::None);
    EXPECT_TRUE(Says(LocalizationType::FridgeBlock));

    RackOf(RackType::DryRack)->isAccessible = true;
    // With refills on offer the same empty shelf keeps its tag, which now reads as a refill and
    // opens the refill panel instead of vanishing.
    ABTestData::SetVariant(ABTestType::AutoRefill, "test_auto_refill_true");
    EXPECT_EQ(pressed(0).Text(), "ReFill");
    EXPECT_TRUE(refills->IsPanelActive());
    EXPECT_EQ(UIManager::Get().FullScreenMode(), FullScreenType::ControlsUIDisable);
}

TEST_F(TapsTest, TheFirstPressOnTheGateAfterADayTellsOfItsEndOnceAndForgetsThatTheStoreWasDirty)
{
    int told = 0;
    // Declared after the counter that its handler refers to, so it is destroyed first and the
    // handler is not left with a dead reference.
    const Engine::Subscription listening = InteractionSystem::shopDayEnd.Add([&] { ++told; });
    Prefs::SetShopDayEnd(true);
    Prefs::SetShopUnCleanForOpen(1);
    Prefs::SetTotalDeliveryBoyInADay(3);
    world.WalkUpTo<Gate>();
    world.Strike(Key::E);
    EXPECT_TRUE(Prefs::ShopIsOpened());
    EXPECT_EQ(Prefs::ShopUnCleanForOpen(), 0);
    EXPECT_EQ(Prefs::TotalDeliveryBoyInADay(), 0);

    // A count other than zero is put back, so that the second press can show that it leaves the
    // count alone. The first one turned 3 into 0, while this 1 has to survive the closing of the
    // store.
    Prefs::SetTotalDeliveryBoyInADay(1);
    world.WalkUpTo<Gate>();
    world.Strike(Key::E);
    EXPECT_FALSE(Prefs::ShopIsOpened());
    EXPECT_EQ(Prefs::TotalDeliveryBoyInADay(), 1);
    EXPECT_EQ(told, 1);
}

TEST_F(TapsTest, AnEmployeesHintFollowsKindStateAndTheWayOfHiring)
{
    using enum EmployeeCommonState;
    using enum EMSExperienceType;
    using Hint = LocalizationType;
    // With street hiring, a fired employee can be hired, and one hired before or at work can be
    // fired. One on strike gets only the general hint, as does even a fired cashier under the
    // other way of hiring.
    const struct { EMSExperienceType hiring; EmployeeType kind; EmployeeCommonState state; Hint hint; } cases[] = {
        {StreetHiring, EmployeeType::Cashier, Fired, Hint::HireACashier},
        {StreetHiring, EmployeeType::Cleaner, HiredPrev, Hint::TapToFireCleaner},
        {StreetHiring, EmployeeType::StorageShelver, Working, Hint::TapToFireStorageShelver},
        {StreetHiring, EmployeeType::ShopShelver, OnStrike, Hint::Employee},
        {CentralWithSlider, EmployeeType::Cashier, Fired, Hint::Employee}};
    for (const auto& c : cases)
    {
        EMS::Get().experienceType = c.hiring;
        auto* employee = Before<EmployeeInteraction>(
            2, std::make_shared<EmployeePlayerData>(EmployeePlayerData{.employeeCommonState = c.state, .employeeType = c.kind}));
        EXPECT_TRUE(Says(c.hint)) << Engine::NameOf(c.hint);
        // The next employee is put at the same distance, so this one has to be gone at once or it
        // would stand in the same place.
        employee->Owner()->DestroyImmediate();
    }
}

// There are no trash bags, so the hands are the only means. The same piece of litter is pressed
// twice, first marked as being picked and then not, which leaves that mark as the only difference.
// Once taken, the litter hangs below the player in the object tree.
TEST_F(TapsTest, WithoutAToolLitterIsTakenByHandUnlessACleanerHasComeForIt)
{
    Prefs::SetTrashBags(0);
    Litter* litter = Before<Litter>(1.5f, LitterType::CanLitter);
    litter->isBeingPicked = true;
    world.Strike(Key::E);
    EXPECT_FALSE(Hub().interactionPicked);

    litter->isBeingPicked = false;
    world.Strike(Key::E);
    EXPECT_EQ(Hub().interactionPicked, litter);
    EXPECT_TRUE(Hub().IsLitterInHold() && litter->Owner()->IsIn(world.Player()));
}

TEST_F(TapsTest, ASpillIsOnlyAimedAtFromNearAndAsksForAMop)
{
    Prefs::SetMop(0);
    // The first spill is too far away to be aimed at. It stays in the world while the second is
    // put down at 1.5, from where the press gets as far as asking for the mop.
    Before<Spillage>(3.6f, SpillageType::Spillage01);
    EXPECT_FALSE(Hub().interactionInView);
    Before<Spillage>(1.5f, SpillageType::Spillage01);
    world.Strike(Key::E);
    EXPECT_TRUE(Says(LocalizationType::BuyMop));
}

TEST_F(TapsTest, WhoLooksAtAScreenOrALidMeansWhatItBelongsTo)
{
    const Engine::World& scene = Engine::World::Current();
    // Each row gives a point in the thing's own coordinates and the place in the world to look
    // from. The aim has to end at the thing itself, though the look goes to a screen or a lid.
    const struct { Interactable* thing; glm::vec3 part, from; } rows[] = {
        {scene.Find<ShopLaptop>(), {0, 1, -0.13f}, {2.5f, 0, 9.9f}},
        {CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed), TillPlaces::kScreen, {0, 0, 10}},
        {TrashManager::Get().recycleBin.Get(), {0, 0.9f, 0}, {-2.3f, 0, 9.9f}}};
    for (const auto& row : rows)
    {
        // The bin is looked at with a box in the hands. It is the last row, so the box does not
        // get in the way of the other two.
        if (row.thing->interactionType == InteractionType::TrashBin) Take(*BoxAt(ItemType::Flour, {0, 0, 11}));
        world.Player()->SetPosition(row.from);
        world.Advance(0.1);
        world.LookAt(row.thing->Owner()->ToWorld(row.part));
        EXPECT_EQ(Hub().interactionInView, row.thing) << row.thing->Owner()->name;
    }
}

TEST_F(TapsTest, WhoLooksAtTheGoodsOnATillMayServeThere)
{
    CashCounterBase& till = *CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed);
    Engine::Object* good = Engine::World::Current().Create("Good");
    good->Add<Engine::Model>(std::vector<Engine::Solid>{{.size = glm::vec3(0.2f)}});
    good->Add<IntractableCheckoutItem>()->Initialize(0, {0, 1.15f, 0.5f}, 1, &till);
    // The good gets two seconds before its position is read, because the look goes to where it is
    // by then and not to the place passed in above.
    world.Advance(2);
    world.Player()->SetPosition({0, 0, 10});
    world.Advance(0.1);
    world.LookAt(good->Position());
    EXPECT_EQ(Hub().interactionInView, &till);
}
}
