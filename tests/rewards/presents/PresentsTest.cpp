/*
 * Plays the game through its buttons, keys and walks and checks when presents are offered, where
 * they lie, what they cost and how long their effects last. The fixture puts its own tables and
 * rules in force and starts a store; its helpers bring offers about, watch advertisements and
 * measure the pile of boxes and the walking speed. The tests advance simulated time by amounts
 * derived from those rules, so a changed number there shifts waits and expected values further
 * down. Two tests need no store: one draws from a reward table, the other drives a handler on a
 * bare object.
 */
#include "engine/services/Services.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/play/UIManager.h"
#include "game/rewards/presents/DoubleTimedProfitHandler.h"
#include "game/rewards/presents/FreeGoodsManager.h"
#include "game/rewards/presents/FreeGoodsRewardHandler.h"
#include "game/rewards/presents/LocationedRewardPropBase.h"
#include "game/rewards/presents/OutOffResourceHandler.h"
#include "game/rewards/presents/RVLocationData.h"
#include "game/rewards/presents/RVManager.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/ShopManager.h"
#include "game/store/boxes/PlayerBoxHoldingStack.h"
#include "tests/play/hands/HandsWorld.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
namespace
{
using Engine::Key;
using Engine::ShownTexts;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

TEST(PresentRulesTest, ADrawFallsIntoTheRowWhoseSharesReachItAndElseIntoTheFirst)
{
    // The second numbers are the shares; they add up to 30, 80 and 95. A draw of 30 still belongs
    // to row 0 and 31 begins row 1, while 96 lies beyond the total and falls back to row 0.
    const RVRewardProbability rows[] = {{50, 30}, {100, 50}, {200, 15}};
    for (const auto& [draw, row] : {std::pair(30, 0u), {31, 1u}, {80, 1u}, {81, 2u}, {95, 2u}, {96, 0u}})
        EXPECT_EQ(GetRewardProbabilityIndex(rows, draw), row) << draw;
}

/// A store of level 3 whose presents come quickly.
class PresentsTest : OwnTables, public HandsWorld
{
protected:
    using Kind = RVsOfferType;

    // OwnTables is the first base and so is built before HandsWorld, which means that the world
    // already starts with these tables. Changing the order of the bases would change that.
    PresentsTest()
        : OwnTables{{"presents.json", "",
                     {{"maxPlacements", 2}, {"spawnRadiusPlayer", 7}, {"restrictedSpawnRadius", 3}, {"speedMultiplier", 50},
                      {"boxCapacity", 6}, {"carryMoreBoxes", 4}, {"carryMoreSeconds", 180}, {"freeEnergy", 2}}},
                    {"presents.json", "offers/Cash/rewards",
                     {{{"amount", 60}, {"probability", 50}}, {{"amount", 100}, {"probability", 35}},
                      {{"amount", 200}, {"probability", 15}}}},
                    {"presents.json", "offers/Sneakers/rewards", Engine::Json::array({{{"amount", 120}, {"probability", 100}}})},
                    {"presents.json", "offers/MultipleBoxes/rewards", Engine::Json::array({{{"amount", 180}, {"probability", 100}}})},
                    {"json_tests/LocationBasedRVs.json", "", {{"introLevel", 3}, {"gemsRequired", 1}, {"maxUiPlacements", 1}}},
                    {"json_tests/FreeGoods.json", "", {{"introLevel", 10}, {"claimEnergy", 1}}}}
    {
        // Level 3 is the introLevel given above, the lowest at which presents come.
        Prefs::SetUserLevel(3);
        Rules().initialSpawnDelay = 3;
        Rules().visibilityDuration = 20;
        Rules().spawnCooldown = 10;
    }

    // Hands out a reference to the record itself, so a test can change a rule while the world is
    // running.
    static LocationBasedRVsAbTest& Rules() { return RemoteRecord<LocationBasedRVsAbTest>(); }
    static RVsOfferDatum& Datum(Kind type) { return RVManager::Get().GetOfferDatum(type); }
    // Keeps the order of GetActiveOffers, on which the tests with ElementsAre depend.
    static std::vector<Kind> Offered()
    {
        std::vector<Kind> types;
        for (const RVsOfferDatum* offer : RVManager::Get().GetActiveOffers()) types.push_back(offer->Type());
        return types;
    }
    /// In metres of a place that the player looks at.
    void ExpectNoneWithin(float distance, const glm::vec3& place)
    {
        world.Advance(0.1);
        world.LookAt(place);
        int found = 0;
        // Places are drawn at random and a draw may fail, hence the many tries. The count at the
        // end keeps the check from passing just because hardly a place was found.
        for (int i = 0; i < 200; ++i)
        {
            const std::optional<glm::vec3> point = RVLocationData::GetSpawnPosition();
            if (!point) continue;
            ++found;
            EXPECT_GT(glm::distance(*point, place), distance);
        }
        EXPECT_GT(found, 20) << place.x;
    }
    static bool CanTap(std::string_view name) { return Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), name).empty(); }

    void EnterStore()
    {
        // A failed ASSERT leaves this helper alone; the test that called it still goes on.
        ASSERT_TRUE(world.WalkTo({-0.3f, 0, 9}));
        ASSERT_TRUE(world.WalkTo({4.5f, 0, 9.5f}));
        world.LookAt({7, 0, 14});
    }
    void AwaitPresents()
    {
        EnterStore();
        ASSERT_TRUE(world.AdvanceUntil([] { return Offered().size() == 2; }, 15));
        world.Advance(0.6);
    }
    /// All four at once, as icons.
    void OfferAll()
    {
        // The long duration keeps offers that a test has not yet taken from running out while it
        // waits for a booster to end.
        Rules().experienceType = LocationBasedRVsExpType::uiBased;
        Rules().maxUiPlacements = 4;
        Rules().visibilityDuration = 1000;
        world.Advance(1);
    }
    void Tap(std::string_view name)
    {
        Engine::Tap(name);
        world.Advance(0.6);
    }
    void Watch(std::string_view button = "WatchAd", double seconds = 6)
    {
        // The advertisement is closed after the given seconds, and the wait is half a second
        // longer, so it is over on return. Six seconds earn the reward; the tests pass 1 for one
        // that is broken off and earns nothing.
        Engine::LocalServices::Current().ads.closedAfter = seconds;
        Tap(button);
        world.Advance(seconds + 0.5);
    }
    /// Takes boxes from the pavement until one stays there.
    int PileUp()
    {
        world.Player()->SetPosition(kOpenPlace);
        // Takes one box more than fits and clears that one away. With room for 6 and empty hands
        // it takes seven and returns 6; boxes carried before the call count too.
        ProductBox* box = nullptr;
        do box = Hold(ItemType::Flour);
        while (box->hasOwner);
        Clear(*box);
        return Pile().StackCount();
    }
    PlayerBoxHoldingStack& Pile() const { return *world.Player()->Get<PlayerBoxHoldingStack>(); }
    float WalkingSpeed()
    {
        // Faces along x, so the way can be read from one coordinate. The first second brings the
        // player up to speed and the next one is measured, which makes the metres walked equal to
        // metres per second.
        world.Player()->SetPose({-14, 0, 1}, Engine::FromEuler({0, 90, 0}));
        Engine::Input::Current().Press(Key::W);
        world.Advance(1);
        const float from = world.At().x;
        world.Strike(Key::W, 1);
        return world.At().x - from;
    }
};

TEST_F(PresentsTest, TwoComeAfterAWhileInTheStoreOneWithAnIconAndTheNextTwoAfterAPause)
{
    world.Advance(10);
    EXPECT_THAT(Offered(), IsEmpty()); // in the street
    Prefs::SetUserLevel(2);
    EnterStore();
    world.Advance(10);
    Prefs::SetUserLevel(3);
    // Just short of the 3 seconds of initialSpawnDelay. The ten seconds spent in the store at
    // level 2 must not have counted.
    world.Advance(2.8);
    EXPECT_THAT(Offered(), IsEmpty());

    ASSERT_TRUE(world.AdvanceUntil([] { return Offered().size() == 2; }, 8));
    world.Advance(0.5);
    EXPECT_THAT(Offered(), ElementsAre(Kind::Cash, Kind::Sneakers));
    // maxUiPlacements is 1, so the first offer gets the icon and the second has none to tap.
    EXPECT_TRUE(CanTap("FreeCash"));
    EXPECT_FALSE(CanTap("SpeedBooster"));
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());

    ASSERT_TRUE(world.AdvanceUntil([] { return Datum(Kind::Cash).State() == RVsState::Inactive; }, 20));
    // Half a second short of spawnCooldown, which is 10. After the next wait the turn has passed
    // to the other two kinds instead of starting again with cash.
    world.Advance(9.5);
    EXPECT_THAT(Offered(), IsEmpty());
    EXPECT_FALSE(CanTap("FreeCash") || Datum(Kind::Cash).Prop().Owner()->IsActive());
    world.Advance(8);
    EXPECT_THAT(Offered(), ElementsAre(Kind::Energy, Kind::MultipleBoxes));
}

TEST_F(PresentsTest, TheyLieInViewOnFloorThatOneCanWalkToAndNeverAtATill)
{
    // Level 1 is below introLevel, so no present comes by itself while the test asks for places
    // directly.
    Prefs::SetUserLevel(1);
    world.Player()->SetPosition({-0.3f, 0, 8.6f});
    int found = 0;
    // Twelve directions with five draws each make 60 draws. More than 5 of them must give a place,
    // since there may be none in view when the player faces a wall.
    for (int yaw = 0; yaw < 360; yaw += 30)
    {
        world.Player()->SetEuler({0, float(yaw), 0});
        world.Advance(0.1);
        for (int i = 0; i < 5; ++i)
        {
            const std::optional<glm::vec3> point = RVLocationData::GetSpawnPosition();
            if (!point) continue;
            ++found;
            EXPECT_TRUE(InCameraView(*point) && Places::kFirstSalesFloor.Grown(-0.7f, -0.5f).Contains(*point) && world.CanReach(*point) &&
                        !CashCounterManager::Get().IsPointWithinAnySafeArea(*point)) << point->x << ", " << point->z;
        }
    }
    EXPECT_GT(found, 5);
}

TEST_F(PresentsTest, NoneLiesWhereRestingStaffAVipOrTheLineAtATillStand)
{
    Prefs::SetUserLevel(1);
    const glm::vec3 second = CashCounterManager::Get().CashCounters().front()->Queue().QueuePoint(1).Position();
    for (const glm::vec3& spot : {glm::vec3(5.6f, 0, 8.5f), {-1.7f, 0, 9.7f}, second})
    {
        // The player stands three metres off and is then turned towards the spot, so places around
        // it are in view and would be drawn if nothing kept them free.
        world.Player()->SetPosition(spot + glm::vec3(0, 0, 3));
        ExpectNoneWithin(0.9f, spot);
    }
}

TEST_F(PresentsTest, NoneLiesInASpill)
{
    Prefs::SetUserLevel(1);
    const glm::vec3 spot(0.5f, 0, 11);
    Rack* fridge = Layout().CreateRack(RackType::Fridge, VariationType::Single, DesignType::Default);
    fridge->MainTransform()->SetPosition(spot + glm::vec3(0, 0, 1));
    // The spill chooses its own place near the fridge, so its position is read back and the player
    // is placed by that.
    const glm::vec3 spill = TrashManager::Get().spillageEmitter.GenerateSpill(dynamic_cast<ProductRack&>(*fridge)).Owner()->Position();
    fridge->MainTransform()->SetPosition({0, 0, -20}); // only the spill is left
    world.Advance(3);
    world.Player()->SetPosition(spill - glm::vec3(0, 0, 2.5f));
    ExpectNoneWithin(1, spill);
}

TEST_F(PresentsTest, OneWaitsWhileItsPanelIsOpenAndPaysOnceForAWatchedAdvertisement)
{
    // The table pays 60, 100 or 200, which times 1.5 gives the 90, 150 or 300 expected below.
    Rules().rewardMultiplierCash = 1.5f;
    AwaitPresents();
    const float cash = Prefs::UserCash();
    world.WalkUpTo(*Datum(Kind::Cash).Prop().Owner());
    Press();
    // Longer than the visibilityDuration of 20 seconds; the open panel is what keeps the offer
    // alive.
    world.Advance(30);
    // Broken off after a second, so it pays nothing and must leave the offer in place.
    Watch("WatchAd", 1);
    EXPECT_EQ(Prefs::UserCash(), cash);
    Tap("NoThanks");
    EXPECT_THAT(Offered(), Contains(Kind::Cash));

    PressForKey(Key::H);
    // Read before the advertisement, while the panel is still up, to compare the promised sum with
    // the one that is paid.
    const std::vector<std::string> promised = ShownTexts();
    Watch();
    const float gain = Prefs::UserCash() - cash;
    EXPECT_THAT(gain, testing::AnyOf(90, 150, 300));
    EXPECT_THAT(promised, Contains(fmt::format("+${}", gain)));
    EXPECT_THAT(Offered(), Not(Contains(Kind::Cash)));
    EXPECT_TRUE(Hub().CanInteract());
}

TEST_F(PresentsTest, AThrownBoxKnocksOneAwayButNotWhoWalksThroughItWithABox)
{
    AwaitPresents();
    const glm::vec3 place = Datum(Kind::Sneakers).Prop().Owner()->Position();
    world.LookAt(world.At() + glm::vec3(0, 0, 1));
    // Held during the whole walk there and back, to show that a carried box does not count as a
    // thrown one.
    Hold(ItemType::Flour);
    ASSERT_TRUE(world.WalkTo(place));
    ASSERT_TRUE(world.WalkTo({4.5f, 0, 9.5f}));
    EXPECT_THAT(Offered(), Contains(Kind::Sneakers));
    // Dropped from 1.5 metres above the present, with a second to fall.
    BoxAt(ItemType::Bread, place + glm::vec3(0, 1.5f, 0));
    world.Advance(1);
    EXPECT_EQ(Datum(Kind::Sneakers).State(), RVsState::Inactive);
}

TEST_F(PresentsTest, OneEnergyBuysOneButNotTheOneThatBringsEnergy)
{
    OfferAll();
    Tap("FreeGem");
    // Energy cannot be bought with energy, so this panel must leave the watched advertisement as
    // the way to get it.
    EXPECT_FALSE(CanTap("SpendEnergy"));
    PressForKey(Key::Escape);
    Prefs::SetUserEnergy(0);
    Tap("FreeCash");
    // Without energy the tap must change nothing. The panel stays open, so the same button works
    // once there is 1 energy, the price set by gemsRequired.
    Tap("SpendEnergy");
    EXPECT_THAT(Offered(), Contains(Kind::Cash));
    Prefs::SetUserEnergy(1);
    Tap("SpendEnergy");
    EXPECT_EQ(Prefs::UserEnergy(), 0);
    EXPECT_THAT(Offered(), Not(Contains(Kind::Cash)));
}

TEST_F(PresentsTest, SneakersAreHalfAsFastAgainAndKeepTheirTimeOverARestart)
{
    OfferAll();
    Tap("SpeedBooster");
    Watch();
    // speedMultiplier is 50 percent on top of the plain 4 metres per second, which makes 6.
    EXPECT_NEAR(WalkingSpeed(), 6, 0.15f);
    ASSERT_TRUE(world.AdvanceUntil([] { return Prefs::SpeedBoosterTime() < 30; }, 180));
    world.Restart();
    world.WaitForSplash();
    world.Advance(0.1);
    // Just under 30 seconds were left before the restart, and starting up may use a little more,
    // hence two possible readings.
    EXPECT_THAT(ShownTexts(), Contains(testing::AnyOf("00:29", "00:28")));
    EXPECT_NEAR(WalkingSpeed(), 6, 0.15f);
    // Measuring the speed has taken about two seconds already, so these 28 use up the rest.
    world.Advance(28);
    EXPECT_NEAR(WalkingSpeed(), 4, 0.15f);
    EXPECT_FALSE(Prefs::SpeedBoosterInUse());
}

TEST_F(PresentsTest, EachBoosterForCarryingHasItsOwnSizeAndOutlastsTheOther)
{
    OfferAll();
    Tap("BoxBooster");
    Watch();
    EXPECT_EQ(PileUp(), 6);
    // The second booster is started while the first has less than 20 seconds left, so that the
    // first runs out during the second.
    ASSERT_TRUE(world.AdvanceUntil([] { return Prefs::BoxBoosterTimer() < 20; }, 300));
    PressForKey(Key::Y);
    Watch();
    world.Advance(20);
    // Six boxes are carried though there is now room for 4. Each is thrown in another direction,
    // 60 degrees apart, until one is left in the pile.
    for (int left = 5; left > 0; --left) // what was taken stays
    {
        world.Player()->SetEuler({0, 60.0f * float(left), 0});
        PressForKey(Key::Q);
        EXPECT_EQ(Pile().StackCount(), left);
    }
    world.Advance(3);
    // Goes through a copy, so that clearing boxes cannot disturb the loop. Boxes without a parent
    // are those that nobody carries.
    for (const auto& box : std::vector(Boxes().boxesWeHave())) if (!box->Owner()->Parent()) Clear(*box);
    EXPECT_EQ(PileUp(), 4);

    ASSERT_TRUE(world.AdvanceUntil([] { return Datum(Kind::MultipleBoxes).State() == RVsState::Active; }, 20));
    world.Advance(100);
    Tap("BoxBooster");
    Watch();
    // By now the booster for 4 boxes has used up its 180 seconds, while the one for 6, taken about
    // 100 seconds ago, is still running. The larger pile shows that the end of one does not end
    // the other.
    world.Advance(100);
    EXPECT_EQ(PileUp(), 6);
}

TEST_F(PresentsTest, ASecondAdvertisementAddsThreeMinutesOfCarrying)
{
    world.Advance(1);
    Tap("CarryMoreBoxes");
    Watch("WatchAd", 1);
    EXPECT_FALSE(Hub().canCarryMultiplexes);
    Watch();
    world.Advance(60);
    Tap("CarryMoreBoxes");
    Watch();
    // Two advertisements give 2 * 180 = 360 seconds. The waits of 60 and 290 make 350, and taps
    // and watching add a few more, so carrying still works here and has ended ten seconds later,
    // when a single box fits again.
    world.Advance(290);
    EXPECT_TRUE(Hub().canCarryMultiplexes);
    world.Advance(10);
    EXPECT_EQ(PileUp(), 1);
}

TEST_F(PresentsTest, APileThatWasCarriedLiesApartOnTheGroundAfterARestart)
{
    // Set directly, so that six boxes can be carried without any booster.
    Pile().SetMaxStackSize(6);
    PileUp();
    world.Restart();
    world.WaitForSplash();
    world.Advance(3);
    int boxes = 0;
    for (const ProductBox* box : Engine::World::Current().FindAll<ProductBox>())
    {
        const glm::vec3 at = box->Owner()->Position();
        // The store has other boxes too; flour tells those of the pile.
        if (box->GetItemType() != ItemType::Flour) continue;
        ++boxes;
        // A box still stacked on another would lie higher than this.
        EXPECT_NEAR(at.y, 0, 0.1f);
        EXPECT_TRUE(Places::kDeliveryPlace.Contains(at) || glm::distance(at, kOpenPlace) < 1) << at.x << ", " << at.z;
    }
    EXPECT_EQ(boxes, 6);
}

TEST_F(PresentsTest, FromLevel10TheStandGivesTheBoxThatItShowsAndIsBackAfterItsPause)
{
    FreeGoodsRewardHandler& stand = *FreeGoodsManager::Get().freeGoodsRewardHandler;
    RemoteRecord<FreeGoodsAbTest>().refreshTimer = RemoteRecord<FreeGoodsAbTest>().claimRespawnTimer = 30;
    RemoteRecord<FreeGoodsAbTest>().boxCount = 1;
    Prefs::SetUserLevel(9);
    world.Advance(1);
    EXPECT_FALSE(stand.IsActiveAndEnabled());
    Prefs::SetUserLevel(10);
    world.Frame();
    world.WalkUpTo(*stand.Owner());
    const auto shows = [](const char* text) { return [text] { return std::ranges::count(ShownTexts(), text) > 0; }; };
    EXPECT_THAT(ShownTexts(), Contains("/ <sprite index=\"0\">1")); // or an advertisement
    // The goods change every 30 seconds. The countdown turns red for its last ten seconds, and
    // 00:29 shows that it has begun anew with other goods.
    EXPECT_TRUE(world.AdvanceUntil(shows("<color=#EE1E1E>00:09</color>"), 30));
    EXPECT_TRUE(world.AdvanceUntil(shows("00:29"), 11));
    world.Frame();
    // The new box must have replaced the old one instead of joining it.
    EXPECT_EQ(stand.Owner()->GetAllInChildren<ProductBox>().size(), 1u);

    const size_t boxes = Boxes().boxesWeHave().size();
    const ItemType shown = stand.Owner()->GetInChildren<ProductBox>()->GetItemType();
    Prefs::SetUserEnergy(0);
    PressForKey(Key::E);
    Tap("SpendEnergy");
    EXPECT_EQ(Boxes().boxesWeHave().size(), boxes);
    // Brings freeEnergy, which is 2; the box costs claimEnergy, which is 1, so 1 is left at the
    // end.
    Watch("+2");
    EXPECT_FALSE(Hub().CanInteract()); // the stand's panel is still open
    Tap("SpendEnergy");
    EXPECT_EQ(Prefs::UserEnergy(), 1);
    ASSERT_EQ(Boxes().boxesWeHave().size(), boxes + 1);
    // The box just given is the last in the list.
    EXPECT_EQ(static_cast<ProductBox&>(*Boxes().boxesWeHave().back()).GetItemType(), shown);

    // The tap has used 0.6 seconds, so 28.6 of the 30 seconds of claimRespawnTimer are over here
    // and 30.6 after the next wait.
    world.Advance(28);
    EXPECT_FALSE(stand.IsActiveAndEnabled());
    world.Advance(2);
    EXPECT_TRUE(stand.IsActiveAndEnabled());
}

TEST_F(PresentsTest, TheStandGivesOnlyWhatTheStoreHasARackFor)
{
    FreeGoodsRewardHandler& stand = *FreeGoodsManager::Get().freeGoodsRewardHandler;
    Prefs::SetUserLevel(10);
    world.Frame();
    // The goods are chosen anew in each round; many rounds make it likely that an unsuitable
    // choice would show up.
    for (int i = 0; i < 50; ++i)
    {
        stand.Initialize();
        world.Frame();
        const Item& shown = ShopDataManager::Get().GetItem(stand.Owner()->GetInChildren<ProductBox>()->GetItemType());
        EXPECT_TRUE(ShopAssetManager::Get().GetRack(shown.rackType)) << shown.name;
    }
}

TEST_F(PresentsTest, GoodsThatComeWhileTheStandIsLookedAtHaveTheirOwnPriceInEnergyOrNone)
{
    FreeGoodsAbTest& rules = RemoteRecord<FreeGoodsAbTest>();
    rules.refreshTimer = 30;
    Prefs::SetUserLevel(10);
    world.Frame();
    world.WalkUpTo(*FreeGoodsManager::Get().freeGoodsRewardHandler->Owner());
    PressForKey(Key::E);
    ASSERT_TRUE(CanTap("SpendEnergy"));
    // Changed while the panel is open. It must take effect with the next goods, 30 seconds later,
    // and leave the advertisement as the one way to get them.
    rules.claimEnergy = 100'000; // no goods are worth that
    world.Advance(30);
    EXPECT_FALSE(CanTap("SpendEnergy"));
    EXPECT_TRUE(CanTap("WatchAd"));
}

TEST_F(PresentsTest, WhoIsShortOfEnergyIsAskedUntilThePriceIsCoveredOrLedToTheComputer)
{
    Prefs::SetUserEnergy(17);
    // Called for its side effect: it opens the panel. With 17 of 20 energy 3 are missing; an
    // advertisement broken off changes nothing, and whole ones lead to 19 and then 21, where the
    // panel closes by itself.
    ShopManager::Get().HasEnoughEnergy(20, false);
    world.Advance(0.5);
    Watch("+2", 1);
    EXPECT_THAT(ShownTexts(), Contains("3 energy short"));
    Watch("+2");
    EXPECT_THAT(ShownTexts(), Contains("1 energy short"));
    Watch("+2");
    EXPECT_EQ(Prefs::UserEnergy(), 21);
    EXPECT_TRUE(Hub().CanInteract());

    ShopManager::Get().HasEnoughCash(1000, true);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    Prefs::SetUserCash(12.5f);
    // With 12.50 in cash, 20 leaves 7.50 to find and 22.50 leaves 10, which is written without
    // cents.
    for (const auto& [cost, text] : {std::pair(20.0f, "$7.50 short"), {22.5f, "$10 short"}})
    {
        ShopManager::Get().outOfCashPanel->ShowPanel(cost);
        world.Advance(0.5);
        EXPECT_THAT(ShownTexts(), Contains(text));
    }
    Tap("MoreOffers");
    EXPECT_TRUE(CanTap("Exchange"));
}

TEST(DoubleTimedProfitTest, ItStaysIsUsedAndWaitsInTurnAtHalfSpeedWhileOpen)
{
    using enum DoubleTimedProfitHandler::Status;
    Engine::Application app;
    auto* clock = Engine::World::Current().Attach(std::make_unique<Engine::Object>("Clock"))->Add<DoubleTimedProfitHandler>();
    clock->waitTimer = clock->stayTimer = clock->useTimer = 2;
    clock->StartOffer(true);
    // Each state lasts 2 seconds. Three seconds while open count as 1.5, so it still stays; one
    // more while closed makes 2.5 and it is in use with 0.5 gone. Every further 2 seconds move it
    // on by one state.
    const struct { bool isOpen; double seconds; DoubleTimedProfitHandler::Status then; } rows[] = {
        {true, 3, Stay}, {false, 1, InUse}, {false, 2, Wait}, {false, 2, Stay}};
    for (const auto& row : rows)
    {
        clock->isOpen = row.isOpen;
        app.Advance(row.seconds);
        EXPECT_EQ(clock->CurrentStatus(), row.then) << row.seconds;
    }
    clock->StopEverything();
    // Long enough to leave a state of 2 seconds, had the clock not been stopped.
    app.Advance(3);
    EXPECT_EQ(clock->CurrentStatus(), Stay);
}
}
}
