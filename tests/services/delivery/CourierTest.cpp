/*
 * Plays online deliveries from the courier's arrival to his departure and checks the money, the
 * limits, the messages and what survives a night or a restart. CourierTest supplies the steps of a
 * delivery; the fixture here adds closing and opening the store, restarting, and calling the next
 * courier early. The daily count, the unpaid reward and the order are saved values, so tests set
 * them directly to reach a situation quickly. Couriers are called either through the game's own
 * events and timers or by CallCourier with a known order.
 */
#include "engine/services/Services.h"
#include "engine/ui/Interface.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/Places.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/people/InFrontOfPeople.h"
#include "game/play/Gate.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/services/delivery/DeliveryTutorial.h"
#include "game/services/delivery/OnlineDeliveryTimerHandler.h"
#include "game/services/delivery/courier/DeliveryWaypointHandler.h"
#include "game/services/delivery/panels/DeliveryOrderUI.h"
#include "tests/services/delivery/Courier.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using Engine::Key;
using Engine::ShownTexts;
using Engine::Tap;
using testing::Contains;
using testing::IsEmpty;
using testing::IsSupersetOf;

namespace
{
struct OnlineOrderTest : CourierTest
{
    static bool IsRecallRunning() { return Service().onlineDeliveryTimerHandler->IsRunning(); }
    static std::vector<std::string> OrderCard() { return ShownTexts(&DeliveryOrderUI::Get()); }
    static int UnitsOnShelves() { return Layout().GetItemCountOnProductionRacks(); }

    void CloseTheStore()
    {
        // The day's clock is started first, so that there is a running day for the skipped hours
        // to end.
        UIManager::Get().StartDayTimer();
        UIManager::Get().SkipShopHours(12);
        ASSERT_TRUE(world.AdvanceUntil([] { return UIManager::Get().dayEnded; }, 2));
    }
    /// With empty hands.
    void OpenNextMorning()
    {
        // Expects a day that has ended: the day is closed by its button, the panel is left, and
        // the press at the gate opens the store.
        world.Advance(0.5);
        Tap("EndTheDay");
        world.Advance(3);
        world.LeavePanel();
        world.WalkUpTo<Gate>();
        Press();
    }
    void Restart()
    {
        world.Restart();
        world.WaitForSplash();
        world.Advance(2);
    }
    /// Later couriers ask for anything that has a licence; this store has no fridge.
    static void KeepOrderToDryGoods()
    {
        // Only the types change; the quantities stay as they were drawn. The front is written
        // last, so an order with a single line becomes bread. Without a saved record, value()
        // throws.
        DeliveryData record = DeliveryDataManager::DeliveryData().value();
        record.deliveryOrder.back().type = ItemType::Sugar;
        record.deliveryOrder.front().type = ItemType::Bread;
        DeliveryDataManager::SetDeliveryData(record);
    }
    void CallNow(std::string_view button)
    {
        world.Advance(1);
        // The K key brings up the card with the button that calls the courier, either for energy
        // or for an advertisement.
        PressForKey(Key::K);
        Tap(button);
    }
};
}

TEST_F(OnlineOrderTest, FiveOrdersAreFilledOneOverTheNightAndOneOverARestart)
{
    // The fixture has already bought the service. Here it is taken back, so that the purchase in
    // the shop and its 30 energy are part of the run.
    Prefs::SetOnlineDeliveryServicePurchased(false);
    UIManager::Get().shopExperienceManager->GetShopExperience().OpenShopPanel(ShopPanelType::Services);
    world.Advance(0.5);
    Tap("Buy OnlineDelivery");
    world.Strike(Key::Escape, 1);

    float earned = 0;
    for (int order = 1; order <= 5; ++order)
    {
        SCOPED_TRACE(order);
        // The first courier comes by himself after the purchase, the later ones after being
        // called.
        ASSERT_NO_FATAL_FAILURE(AwaitCourier(200));
        if (order > 1) KeepOrderToDryGoods();
        StockTheShelves();
        // The bag may be in the hands already: during order 3 the player picks up the one for
        // order 4.
        if (!Hub().IsBoxInHold()) Take(*Bag());
        Pack(Order()[0].type, 1);
        // Taken after one unit is packed, so the comparison further down also covers progress and
        // not only what was ordered.
        const std::vector<DeliveryOrder> begun = Order();
        if (order == 2)
        {
            // The second order is left half filled overnight: the bag is set down, its courier
            // leaves, and the one in the morning must still want the same.
            world.WalkTo(kOpenPlace);
            PressForKey(Key::Q);
            CloseTheStore();
            AwaitDeparture();
            OpenNextMorning();
            PressForKey(Key::E); // shut again: customers would buy what is ordered
            ASSERT_NO_FATAL_FAILURE(AwaitCourier());
            // Far longer than the wait for a claim; a courier whose order is still open has to
            // stay.
            world.Advance(30);
            StockTheShelves();
        }
        if (order == 4)
        {
            world.WalkTo(kOpenPlace);
            // Compared after the restart, to show that packed units neither return to the shelves
            // nor are taken twice.
            const int onShelves = UnitsOnShelves();
            Restart();
            ASSERT_TRUE(Service().IsPlayerInFrontOfShop());
            ASSERT_EQ(UnitsOnShelves(), onShelves);
        }
        ASSERT_EQ(Order(), begun);
        if (!Hub().IsBoxInHold()) Take(*Bag());
        PackTheRest();

        float value = 0;
        // Counts the full quantities, including the unit that was packed before.
        for (const DeliveryOrder& line : begun) value += float(line.quantity) * ShopDataManager::Get().GetCurrentSalePrice(line.type);
        const float cash = Prefs::UserCash();
        PressCourier();
        Claim();
        // The bonus of 100 percent doubles the value, and 20 is the least that is paid. Goods
        // worth 6 would make 12 and be raised to 20; goods worth 15 bring 30.
        EXPECT_NEAR(Prefs::UserCash() - cash, std::max(value * 2, 20.0f), 0.011f);
        earned += Prefs::UserCash() - cash;
        EXPECT_EQ(Courier()->State(), DeliveryState::ExitShop);
        world.Advance(2.5);
        if (order == 3) Take(*Bag()); // the next one's bag means nothing to the one who leaves
        AwaitDeparture();
        ASSERT_TRUE(IsRecallRunning());
        if (order > 1) CallNow("CourierCallNow");
    }
    // The first order was finished on the day before, so only the other four count for today,
    // while the figures of the level include all five.
    EXPECT_EQ(Prefs::TotalDeliveryBoyInADay(), 4);
    EXPECT_EQ(Prefs::GetLevelBaseStatInt(LevelBasedStatsType::DeliveryOrdersCompleted), 5);
    EXPECT_NEAR(Prefs::GetLevelBaseStatFloat(LevelBasedStatsType::DeliveryBonusCashTotal), earned, 0.05f);
    EXPECT_EQ(Prefs::GetLevelBaseStatInt(LevelBasedStatsType::DeliveryRecallsEnergy), 4);
    // The service cost 30, and each of the four calls after orders 2 to 5 cost 1.
    EXPECT_EQ(Prefs::UserEnergy(), 100 - 30 - 4);
}

TEST_F(OnlineOrderTest, ACourierComesOnlyToAStoreThatHasTheServiceTheLevelAndSomethingToSell)
{
    using enum OnlineDeliveryExpType;
    // The daily limit is 6: with a count of 6 a courier still comes, with 7 he doesn't, unless a
    // reward is owed. With the progression type the service needn't be bought.
    const struct { OnlineDeliveryExpType experience; bool isBought; int level, today; float owed; bool comes; } rows[] = {
        {none, true, 9, 0, 0, false},    {license, false, 9, 0, 0, false}, {progression, false, 9, 0, 0, true},
        {license, true, 8, 0, 0, false}, {license, true, 9, 6, 0, true},   {license, true, 9, 7, 0, false},
        {license, true, 9, 7, 20, true}};
    for (const auto& row : rows)
    {
        RemoteRecord<OnlineDeliveryAbTest>().experienceType = row.experience;
        Prefs::SetOnlineDeliveryServicePurchased(row.isBought);
        Prefs::SetUserLevel(row.level);
        Prefs::SetTotalDeliveryBoyInADay(row.today);
        Prefs::SetOnlineDeliveryReward(row.owed);
        LevelUpPanelHandler::PlayerLevelUp.Raise();
        EXPECT_EQ(bool(Courier()), row.comes) << &row - rows;
        // Removed at once, or the next row would find this courier and take him for its own.
        if (Courier()) Courier()->Owner()->DestroyImmediate();
    }
    // The settings of the last row still hold, so only the empty shelves can keep him away now.
    for (const auto& shelf : RackOf(RackType::DryRack)->GetShelves()) shelf->ClearAllItems();
    LevelUpPanelHandler::PlayerLevelUp.Raise();
    world.Advance(12);
    EXPECT_FALSE(Courier());
    StockTheShelves();
    // No event is raised after the shelves are filled; the service has to notice the goods by
    // itself.
    EXPECT_TRUE(world.AdvanceUntil([] { return Courier(); }, 6)) << "without another call";
}

TEST_F(OnlineOrderTest, TheBagTakesOnlyWhatIsMissingAndTheCourierOnlyAFullBag)
{
    ShelfOf(RackType::DryRack, 3).SetData(4, ItemType::Flour, 0, 0);
    CallCourier();
    const int onShelves = UnitsOnShelves();
    Take(*Bag());
    PressCourier();
    EXPECT_EQ(ToastText(), "EmptyDeliveryBag"_text);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None) << "nothing to give yet";
    Pack(ItemType::Flour, 1);
    EXPECT_EQ(ToastText(), "DeliveryBagWrongShelf"_text);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None) << "nobody ordered flour";
    // One press more than the two that are wanted, so the last one has to be refused.
    Pack(ItemType::Sugar, 3);
    EXPECT_EQ(ToastText(), "DeliveryBagRightItemFull"_text);
    Pack(ItemType::Bread, 2);
    // Two of three loaves are packed, and the number that falls short is shown in red. The
    // finished line with 2/2 is plain.
    EXPECT_THAT(OrderCard(), IsSupersetOf({"Bread"_text, "<color=#FF5858>2</color>/3", "Honey"_text, "2/2"}));
    PressCourier();
    EXPECT_EQ(ToastText(), "InCompleteDeliveryBox"_text);

    StandBeforeShelfWith(ItemType::Bread);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Pack);
    // Closing the rack must take the verb away without the player moving, and opening it must
    // bring it back.
    RackOf(RackType::DryRack)->isAccessible = false;
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None) << "a spill is in the way";
    RackOf(RackType::DryRack)->isAccessible = true;
    world.Strike(Key::E, 2);
    EXPECT_FALSE(Bag()->IsOpen());
    // Three loaves and two bags of sugar are gone. The refused presses, for flour and for a third
    // bag of sugar, took nothing.
    EXPECT_EQ(UnitsOnShelves(), onShelves - 5);
    world.Strike(Key::E); // one too many
    EXPECT_EQ(ToastText(), "DeliveryBoyWithBag"_text);
    PressCourier();
    EXPECT_FALSE(Bag());
    EXPECT_FALSE(Hub().IsBoxInHold());
    EXPECT_THAT(OrderCard(), IsEmpty());
}

TEST_F(OnlineOrderTest, AFingerOnTheCourierInViewHandsOverTheFilledBag)
{
    CallCourier();
    Take(*Bag());
    PackTheRest();
    world.Player()->SetPosition({2.4f, 0, -1.4f});
    world.Advance(0.1);
    AimAt(*Courier()->Owner());
    ASSERT_EQ(Hub().CurrentVerb(), ActionVerb::Give);
    // Touches the point where the courier is, instead of pressing the key that Press would stand
    // for; the verb was checked before, so a failure here lies in the touch.
    world.Touch(Courier()->Owner()->GetInChildren<Engine::Collider>()->WorldBounds().Centre());
    EXPECT_FALSE(Hub().IsBoxInHold());
}

TEST_F(OnlineOrderTest, AWavingCourierAsksForHisBagAndPointsToIt)
{
    // Taken before the courier comes, so that the same arrow is watched from its rest to its use
    // and back.
    const Engine::Ref<ScreenArrowHandler> arrow = DeliveryOrderUI::Get().bagArrow;
    CallCourier();
    EXPECT_FALSE(arrow->HasTarget());
    PressCourier();
    EXPECT_TRUE(Courier()->Get<Engine::Outline>()->IsEnabled());
    EXPECT_EQ(ToastText(), "DeliveryBag"_text);
    EXPECT_TRUE(arrow->HasTarget());
    Take(*Bag());
    world.Advance(0.1);
    EXPECT_FALSE(arrow->HasTarget());

    PackTheRest();
    // Sets the filled bag down, so that the player can walk up to it as to any other bag.
    world.Strike(Key::Q, 1);
    world.WalkUpTo<DeliveryBag>();
    world.Advance(0.1);
    EXPECT_EQ(ToastText(), "DeliveryBoyWithBag"_text) << "it is filled already";
    // The same text is expected once more below; without clearing it, the old toast would satisfy
    // that check.
    Toasts::CancelToast();
    PressCourier();
    EXPECT_EQ(ToastText(), "DeliveryBoyWithBag"_text);
}

TEST_F(OnlineOrderTest, TheAwaitedBagHasOnePinWhereverThePlayerLooks)
{
    // Goes through every canvas, because a pin in the world and an arrow at the edge of the screen
    // may belong to different ones. The table in CourierTest gives this picture to the step of
    // fetching the bag.
    const auto countPins = [] {
        int pins = 0;
        for (const Engine::Ref<Engine::Canvas>& canvas : Engine::Interface::Current().Canvases())
            canvas->VisitShown([&pins](const Engine::Widget& part) {
                const auto* image = dynamic_cast<const Engine::Image*>(&part);
                pins += image && image->PictureName() == "🛍️" && IsSeen(part); });
        return pins; };
    AlertSystem::Get().EnableAssistant(false); // his words have the same icon
    CallCourier();
    PressCourier();
    const glm::vec3 bag = Bag()->Owner()->Position();
    world.Player()->SetPosition(bag + glm::vec3(0, 0, -1.1f));
    for (const bool isFirstOrder : {true, false})
    {
        // The second round runs after the first hand-over has been reported, so there must be one
        // pin with the beginner's guidance and one without it.
        if (!isFirstOrder) DeliveryTutorial::BagHandedOver();
        for (const float height : {0.0f, 0.3f, 0.6f, 0.7f, 0.8f, 0.9f, 1.0f, 1.2f, 1.6f}) // from the bag at the feet to straight ahead
        {
            world.LookAt(bag + glm::vec3(0.9f, height, 0));
            world.Advance(0.5);
            EXPECT_EQ(countPins(), 1) << isFirstOrder << " " << height;
        }
    }
}

TEST_F(OnlineOrderTest, TheFullestShelfIsMarkedUntilItIsEmpty)
{
    ShelfOf(RackType::DryRack, 1).ClearAllItems();
    ShelfOf(RackType::DryRack, 1).SetData(2, ItemType::Bread, 0, 0);
    // Shelf 3 has 6 loaves against 2 on shelf 1, so it gets the mark.
    ProductShelf &full = ShelfOf(RackType::DryRack, 3), &other = ShelfOf(RackType::DryRack, 0);
    full.SetData(6, ItemType::Bread, 0, 0);
    CallCourier();
    Take(*Bag());
    EXPECT_TRUE(full.Owner()->FindChild("Wanted"));
    // With 8 loaves this shelf is now the fuller one, yet the mark must stay, or it would jump
    // about while the player is packing.
    other.SetData(8, ItemType::Bread, 0, 0);
    world.Advance(1);
    EXPECT_TRUE(full.Owner()->FindChild("Wanted"));
    EXPECT_FALSE(other.Owner()->FindChild("Wanted"));
}

TEST_F(OnlineOrderTest, AtNightNobodyComesAndNobodyCanBeCalled)
{
    // A countdown is already running when the store closes, and closing has to stop it.
    Service().onlineDeliveryTimerHandler->StartTimer(75);
    CloseTheStore();
    EXPECT_FALSE(IsRecallRunning());
    Service().SpawnDeliveryPerson(); // as when the level rises
    world.Advance(6);
    EXPECT_FALSE(Courier());
    OpenNextMorning();
    // He is there as soon as the gate opens, without waiting for a countdown.
    EXPECT_TRUE(Courier());
}

TEST_F(OnlineOrderTest, TheCardFollowsTheBagAndSaysWhatTheShelvesLack)
{
    Engine::Preferences::SetInt("FirstTimeBoxOpen", 1); // after opening one, a player may set boxes down
    Boxes().SpawnDeliveryBox();
    world.Advance(3);
    Take(*Bag());
    world.WalkTo(kOpenPlace);
    EXPECT_THAT(OrderCard(), IsEmpty());
    EXPECT_FALSE(Bag()->IsOnlineOrderDemandCompleted()); // although nothing is missing

    // Neither item is on a shelf: the apples are out of stock, and the milk lacks a licence. The
    // card has to give the reason that fits each.
    DeliveryDataManager::SetDeliveryData(DeliveryData{.hasCourier = true, .deliveryOrder = {{ItemType::Apple, 2}, {ItemType::Milk, 2}}});
    EXPECT_THAT(OrderCard(), IsSupersetOf({"CourierNotInStock"_text, "CourierNeedsLicence"_text}));
    // Now apples are in the store, but in a box, so the advice changes from buying to shelving.
    Boxes().SpawnProductBox(ItemType::Apple);
    world.Advance(0.6);
    EXPECT_THAT(OrderCard(), Contains("CourierNotOnShelf"_text));
    Layout().FillRackProduction(ItemType::Apple, true);
    // The card isn't redrawn at the moment the stock changes; it needs this time to catch up.
    world.Advance(0.6);
    EXPECT_THAT(OrderCard(), testing::Not(Contains("CourierNotInStock"_text)));
    // R begins to set the bag down and hides the card, X breaks that off and brings it back, and a
    // second R followed by E puts the bag down for good.
    for (const auto& [key, isShown] : {std::pair{Key::R, false}, {Key::X, true}, {Key::R, false}, {Key::E, false}})
    {
        PressForKey(key); // set it down with care, think better of it, and do it after all
        world.Advance(1);
        EXPECT_EQ(!OrderCard().empty(), isShown) << int(key);
        // The holder's right edge lies left of the screen while the card is shown, so the icons
        // have moved out of its way.
        EXPECT_EQ(HUDButtonHolder::Instance()->gridVerticalHolder->Area().high.x < 0, isShown) << "the icons that it would lie on";
    }
    EXPECT_FALSE(Hub().IsBoxInHold());
}

TEST_F(OnlineOrderTest, HeWaits10SecondsForTheClaimAndTheNextCourierPaysWhatIsLeft)
{
    CallCourier();
    Deliver();
    const float first = Prefs::OnlineDeliveryReward();
    // Deliver has already used 1.5 seconds after the hand-over, so this is 9.5 seconds in, and two
    // more pass the 10.
    world.Advance(8);
    EXPECT_TRUE(Service().IsPlayerInFrontOfShop());
    world.Advance(2);
    EXPECT_FALSE(Service().IsPlayerInFrontOfShop());
    AwaitDeparture();

    CallCourier();
    EXPECT_FALSE(Bag()); // it comes with the claim
    Boxes().SpawnDeliveryBox();
    world.Advance(3);
    Deliver();
    // Both orders are the same, so the unpaid reward of the first courier and that of the second
    // add up to twice the amount.
    EXPECT_FLOAT_EQ(Prefs::OnlineDeliveryReward(), 2 * first);

    // The unpaid sum also has to outlast a restart before it is claimed.
    Restart();
    CallNow("CourierCallNow");
    AwaitCourier();
    const float cash = Prefs::UserCash();
    Claim();
    EXPECT_NEAR(Prefs::UserCash() - cash, 2 * first, 0.01f);
    // Longer than the 10 seconds that a courier waits after a hand-over, so his staying shows that
    // he has come to be served.
    world.Advance(15);
    EXPECT_TRUE(Service().IsPlayerInFrontOfShop()); // for an order of his own
    EXPECT_TRUE(Bag());
}

TEST_F(OnlineOrderTest, ARewardIsPaidOnceAndDoubledOnlyFor10EnergyOrAWholeAdvertisement)
{
    // The reward is 12.5. Ten energy or an advertisement watched for 6 seconds doubles it to 25;
    // with 9 energy, or after one second of the advertisement, nothing is paid and the reward
    // stays owed.
    const struct { const char* button; int energy; double watched; float paid; int energyThen; } rows[] = {
        {"Claim", 10, 0, 12.5f, 10}, {"SpendEnergy", 10, 0, 25, 0}, {"WatchAd", 0, 6, 25, 0},
        {"WatchAd", 0, 1, 0, 0}, {"SpendEnergy", 9, 0, 0, 9}};
    CallCourier();
    for (const auto& row : rows)
    {
        SCOPED_TRACE(&row - rows);
        Prefs::SetUserCash(0);
        Prefs::SetUserEnergy(row.energy);
        Prefs::SetOnlineDeliveryReward(12.5f);
        Engine::LocalServices::Current().ads.closedAfter = row.watched;
        Service().OpenDeliveryCompleteUIPanel();
        world.Advance(0.5);
        Tap(row.button);
        // Long enough for the advertisement to end and for a second payment to show itself, if
        // there were one.
        world.Advance(10);
        EXPECT_EQ(Prefs::UserCash(), row.paid);
        EXPECT_EQ(Prefs::UserEnergy(), row.energyThen);
        EXPECT_EQ(Prefs::OnlineDeliveryReward(), row.paid > 0 ? 0 : 12.5f);
    }
}

TEST_F(OnlineOrderTest, WhenNoAdvertisementCanBeHadTheRewardCanStillBeClaimed)
{
    // The network is cut before the restart, so the game starts without an advertisement at hand.
    Engine::LocalServices::Current().ads.network.works = false;
    Restart();
    Prefs::SetOnlineDeliveryReward(12.5f);
    Service().OpenDeliveryCompleteUIPanel();
    // The failed advertisement must leave the panel usable, so that the second tap still reaches
    // its button.
    for (const char* button : {"WatchAd", "Claim"})
    {
        world.Advance(1);
        Tap(button);
    }
    // The 40 from the start and the plain reward, not doubled.
    EXPECT_EQ(Prefs::UserCash(), 40 + 12.5f);
}

TEST_F(OnlineOrderTest, TheIconCountsDownAndAWatchedAdvertisementCallsHimAtOnce)
{
    // 75 seconds are shown as one minute and 15 seconds.
    Service().onlineDeliveryTimerHandler->StartTimer(75);
    EXPECT_THAT(ShownTexts(), Contains("01:15"));
    // Closed after one second, the advertisement doesn't count. The next tap goes straight to the
    // same button, so the card must still be open.
    Engine::LocalServices::Current().ads.closedAfter = 1;
    CallNow("CourierCallFree");
    world.Advance(10);
    EXPECT_FALSE(Courier());
    Engine::LocalServices::Current().ads.closedAfter = 6;
    Tap("CourierCallFree");
    world.Advance(8);
    EXPECT_TRUE(Courier());
    // Only the advertisement that was watched to its end is counted.
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::DeliveryRecallsRv), 1);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    EXPECT_EQ(Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), "NextCourier"), "not shown");
}

TEST_F(OnlineOrderTest, AtTheDaysLimitTheClaimBringsNoBagAndBeyondItNoCourierFollows)
{
    // With a limit of 6, the courier in the first round is the sixth and still starts the
    // countdown for another. The second round goes beyond the limit, and no countdown may follow.
    Prefs::SetTotalDeliveryBoyInADay(5);
    for (const bool isRecalled : {true, false})
    {
        CallCourier();
        Deliver();
        Claim();
        AwaitDeparture();
        EXPECT_FALSE(Bag());
        EXPECT_EQ(IsRecallRunning(), isRecalled);
    }
}

TEST_F(OnlineOrderTest, YesterdaysLimitDoesNotKeepTheMorningsCourierAway)
{
    ASSERT_FALSE(Courier());
    // Seven is over the limit of 6 and would keep a courier away during the same day; opening the
    // gate after the day's end has to clear it.
    Prefs::SetTotalDeliveryBoyInADay(7);
    Prefs::SetShopDayEnd(true);
    world.WalkUpTo<Gate>();
    world.Strike(Engine::Key::E);
    EXPECT_TRUE(Courier());
}

TEST_F(OnlineOrderTest, AHalfFilledOrderOutlastsARestartAtNight)
{
    CallCourier();
    Take(*Bag());
    Pack(ItemType::Bread, 2);
    world.WalkTo(kOpenPlace);
    // Taken with two of three loaves packed, so the comparison in the morning would notice lost
    // progress.
    const std::vector<DeliveryOrder> begun = Order();
    CloseTheStore();
    // Closing with an unfinished order tells the player that he can go on the next day.
    EXPECT_EQ(ToastText(), "DeliveryBagTomorrow"_text);
    Restart();
    EXPECT_FALSE(Courier());
    OpenNextMorning();
    AwaitCourier();
    EXPECT_EQ(Order(), begun);
}

TEST_F(OnlineOrderTest, AGameWithoutTheServiceForgetsTheSavedBagAndItsOrder)
{
    CallCourier();
    Prefs::SetOnlineDeliveryServicePurchased(false);
    // The bag and the order were saved while the service was still owned, so loading has to drop
    // both.
    Restart();
    EXPECT_FALSE(Bag());
    EXPECT_THAT(Order(), testing::IsEmpty());
}

TEST_F(OnlineOrderTest, WhoIsSentAwayWhileRidingInPassesByAndTheMorningsCourierFollowsHim)
{
    Service().SpawnDeliveryPerson();
    const Engine::Ref<DeliveryBoyHandler> first = Courier();
    CloseTheStore();
    OpenNextMorning();
    // Still the same courier: the new morning neither replaces him nor turns him round.
    ASSERT_EQ(Courier(), first.Get());
    // Followed frame by frame until he is gone. He must not stop for the player, and a step of 0.2
    // or more in one frame would mean that he was moved instead of riding.
    for (glm::vec3 was = first->Owner()->Position(); first; world.Frame())
    {
        ASSERT_FALSE(Service().IsPlayerInFrontOfShop());
        ASSERT_LT(glm::distance(std::exchange(was, first->Owner()->Position()), first->Owner()->Position()), 0.2f);
    }
    // No further call is made; the next courier has to follow by himself.
    AwaitCourier();
}

TEST_F(OnlineOrderTest, HisWayIsClearOfCarsKerbsAndTheZebraCrossing)
{
    // The bicycle is tested as two spheres, one at each end, 0.55 before and behind its middle.
    // With a radius of 0.35 and the crossing ending at 1.1, a wheel's x has to stay above 1.45.
    constexpr float kHalfWidth = 0.35f, kHalfLength = 0.55f, kCrossingEnds = 1.1f;
    for (const bool isPathBased : {true, false})
    {
        Engine::World::Current().Find<DeliveryWaypointHandler>()->isPathBased = isPathBased;
        Service().SpawnDeliveryPerson();
        // His own collider surrounds the spheres and has to be left out, or each test would hit
        // it.
        const auto isInTheWay = [](const Engine::Collider& other) { return other.Owner() != Courier()->Owner(); };
        bool hasStopped = false;
        const auto rideOn = [&] {
            if (!Courier()) return true;
            if (Courier()->Owner()->Position().x > Places::kStreetRight - 1) return false; // the wall there is for the player
            for (const float along : {-kHalfLength, kHalfLength})
            {
                const glm::vec3 wheel = Courier()->Owner()->ToWorld({0, 0.6f, along});
                EXPECT_FALSE(Engine::Physics::AnyInSphere(wheel, kHalfWidth, isInTheWay)) << wheel.x << ", " << wheel.z;
                EXPECT_TRUE(wheel.x - kHalfWidth > kCrossingEnds && wheel.z + kHalfWidth < Places::kKerb) << wheel.x << ", " << wheel.z;
            }
            // He is sent away as soon as he has stopped, so that the same run also covers his way
            // out.
            if (Service().IsPlayerInFrontOfShop()) hasStopped = true, Service().SendCourierAway();
            // Ends the ride at the first failure, which would otherwise be reported again in each
            // frame.
            return HasFailure(); };
        EXPECT_TRUE(world.AdvanceUntil(rideOn, isPathBased ? 25 : 50));
        EXPECT_TRUE(hasStopped);
    }
}

TEST_F(OnlineOrderTest, WhoStandsWhereHeStopsCanWalkAway)
{
    // The player is there before the courier comes, so the two have to share the place.
    world.Player()->SetPosition(Places::kCourierStop);
    CallCourier();
    EXPECT_LT(world.WalkStraight({2, 0, 0}), 0.5f);
}

TEST_F(OnlineOrderTest, TheFirstDeliveryIsTaughtStepByStepAlsoOverARestart)
{
    using enum AlertName;
    // Each step is remembered under its own name in the preferences. Deleting the three entries
    // makes the lessons start anew.
    for (const AlertName step : {OnlineDeliveryPickBox, OnlineDeliveryFillBox, OnlineDeliveryHandoverBox})
        Engine::Preferences::Delete(Engine::NameOf(step));
    const auto isTaught = [this](const char* advice) {
        UIManager::Get().StartDayTimer(); // the reminder to open the store would come first
        // Looks for the advice inside longer texts, for up to 10 seconds, since it may appear with
        // a delay.
        return world.AdvanceUntil([advice] { return testing::Value(ShownTexts(), Contains(testing::HasSubstr(advice))); }, 10); };
    CallCourier();
    EXPECT_TRUE(isTaught("Fetch the courier's bag"));
    Take(*Bag());
    EXPECT_TRUE(isTaught("Pack what's on the list"));
    // The bag isn't filled yet, so the lesson has to resume at packing and not at fetching,
    // although the bag is taken again below.
    Restart();
    EXPECT_TRUE(isTaught("Pack what's on the list"));
    Take(*Bag());
    PackTheRest();
    EXPECT_TRUE(isTaught("Give the bag to the courier"));
    EXPECT_TRUE(AlertSystem::Get().screenArrowHandler->HasTarget());
    world.Advance(3); // the guide turns the view to its pin
    PressCourier();
    EXPECT_TRUE(AlertSystem::Get().IsOnlineDeliveryAlertsCompleted());
    EXPECT_FALSE(AlertSystem::Get().screenArrowHandler->HasTarget());
}
