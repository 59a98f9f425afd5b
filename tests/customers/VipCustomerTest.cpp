/*
 * Plays a VIP's visits through in a running store: the gate is opened, the shop clock is skipped
 * ahead and world time advances until the visitor reaches a given state. Panel, shelves, queue,
 * cash and day statistics are then checked. The fixture's helpers build on one another:
 * OpenInTheAfternoon makes one set out, LetTheVipIn brings it inside, Answer taps the panel and
 * Serve plays the payment at the till. Vip() dereferences the manager's current customer, so it
 * may be used only while vipCustomer is set.
 */
#include "engine/services/Services.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/customers/vip/VipCustomerRewardedVideoPanel.h"
#include "game/customers/vip/VipTimerPopup.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "tests/customers/Aisles.h"
#include "tests/customers/till/Server.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
using namespace testing;

namespace
{
/// A store of level 5 whose player has 25 energy.
class VipCustomerTest : OwnTables, public AislesTest
{
protected:
    using enum CustomerStateType;

    // OwnTables stands first among the bases, so its table entries are in place before AislesTest
    // is constructed. Tests that keep the table's rules rely on one visit a day and a basket of at
    // most 8 goods.
    VipCustomerTest() : OwnTables{{"smart_configs.json", "vip_customer_abtest", {{"vipSpawnLimit", 1}, {"maxProducts", 8}}}}
    {
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(4)); // counted from 0
        Prefs::SetUserLevel(5);
        Prefs::SetCustomerProcessXp(0);
        // A welcome costs 10 energy, so 25 is enough and leaves 15, while a visit that ends
        // without one must leave 25.
        Prefs::SetUserEnergy(25);
        AlertSystem::Get().MarkCompleted(AlertName::InteractVip); // the first welcome is free
    }

    static VipCustomerManager& Vips() { return VipCustomerManager::Get(); }
    static VipCustomer& Vip() { return *Vips().vipCustomer; }
    static float PaysTimes() { return Vips().VipCustomerAbTest().vipRewardMultiplier; }
    static UIManager& Clock() { return UIManager::Get(); }
    static bool IsPanelOpen() { return Vips().rewardedVideoPanel->IsPanelActive(); }
    static int UnitsOnShelves() { return Layout().GetItemCountOnProductionRacks(); }

    /// Without `rules`, with those of the table.
    void Restart(const std::optional<VIP>& rules = {})
    {
        // Written before world.Restart(), because the rules are settled when the game starts;
        // rules that arrive later no longer change the day.
        Prefs::SetBaseJson(rules ? Engine::Json{{"vip_customer_abtest", Engine::ToJson(*rules)}}.dump() : "");
        world.Restart();
        EmptyTheStreet();
        world.WaitForSplash();
    }

    /// By four o'clock, any hour that may be drawn has passed.
    void OpenInTheAfternoon()
    {
        // The day begins at 9, so seven skipped hours make it 16. The gate has to be open as well,
        // since the VIP does not set out for a closed store.
        SetGate(true);
        Clock().SkipShopHours(7);
        world.Advance(2);
    }

    void LetTheVipIn()
    {
        // The ASSERTs leave this helper only, not the calling test. The first one stands before
        // Vip() because that dereferences the customer.
        OpenInTheAfternoon();
        ASSERT_TRUE(Vips().vipCustomer);
        ASSERT_TRUE(Reaches(Vip(), VipWalkingAroundShop, 90));
    }

    void EndTheHours()
    {
        // Twelve hours go past closing time from any hour of the day. The extra frame after
        // dayEnded lets customers react, since some tests read the VIP's state straight
        // afterwards.
        Clock().SkipShopHours(12);
        ASSERT_TRUE(world.AdvanceUntil([] { return Clock().dayEnded; }, 2));
        world.Frame();
    }

    void Answer(const char* button)
    {
        // Opens the panel without the player having to walk up. The tap is limited to the panel's
        // own buttons, so a like-named one elsewhere can't be hit.
        Vips().OnInteract();
        world.Advance(0.5);
        Engine::Tap(Vips().rewardedVideoPanel.Get(), button);
    }

    bool IsGoneSoon() { return world.AdvanceUntil([] { return !Vips().vipCustomer; }, 120); }

    /// What the player earns with the VIP's goods, as a multiple of their price.
    float Serve()
    {
        // The price is summed from the basket and compared with the rise in cash: goods worth 10
        // that bring in 20 give 2. Needs a VIP that is on its way to the till or already there
        // with goods.
        Server server(world);
        server.StepBehindTheTill();
        EXPECT_TRUE(server.WaitForGoods());
        float price = 0;
        for (const PurchasedItem& item : Vip().ShoppingData().purchasedItems) price += item.price;
        // Read after the goods have arrived and just before payment, so that the difference holds
        // this sale alone.
        const float cash = Prefs::UserCash();
        EXPECT_EQ(server.Serve().method, PaymentMethods::CreditCard);
        EXPECT_EQ(Vip().StateType(), VipExitShop);
        return (Prefs::UserCash() - cash) / price;
    }
};

// Differs from the table in its basket of 3 instead of 8, so a test can tell which rules a visit
// follows. vipTime is in seconds.
const VIP kOneMinute{.experienceType = "vipLimitedTime", .vipSpawnLimit = 2, .vipTime = 60, .maxProducts = 3, .vipRewardMultiplier = 2};
}

TEST_F(VipCustomerTest, InTheFirstRunItComesIsWelcomedBuys8PaysMoreThanThePriceAndGoesHome)
{
    StockTheShelves();
    const int units = UnitsOnShelves(), places = Till().Queue().MaxStandingCapacity();
    LetTheVipIn();
    EXPECT_TRUE(Vips().offScreenTracker->HasTarget());
    ASSERT_TRUE(Reaches(Vip(), VipWaitingProduct));
    // An unwelcomed VIP takes nothing: it waits, and the shelves stay as they were.
    EXPECT_EQ(UnitsOnShelves(), units);

    world.WalkUpTo(*Vip().Owner());
    EXPECT_THAT(Engine::ShownTexts(), Contains("VipSign"_text));
    world.Strike(Engine::Key::E);
    // Twelve seconds with the panel open show that the VIP stands still for the player and does
    // not walk on. The dot product above 0.9 then means it faces the player to within about 26
    // degrees.
    world.Advance(12);
    EXPECT_EQ(Vip().StateType(), VipInteracted);
    EXPECT_GT(glm::dot(Vip().Owner()->Forward(), glm::normalize(world.At() - Vip().Owner()->Position())), 0.9f);
    // The bonus is the multiplier less one, in percent: 1.5 would read "+50%". The 8 is the size
    // of the basket and the 10 the energy asked for.
    EXPECT_THAT(Engine::ShownTexts(Vips().rewardedVideoPanel.Get()),
                IsSupersetOf<std::string>({fmt::format("+{}%", (PaysTimes() - 1) * 100), "8", "10"}));
    Engine::Tap("SpendEnergy");
    EXPECT_EQ(Prefs::UserEnergy(), 15);
    EXPECT_FALSE(IsPanelOpen());
    EXPECT_FALSE(Vips().offScreenTracker->HasTarget());

    EXPECT_NEAR(Serve(), PaysTimes(), 0.01f);
    EXPECT_EQ(UnitsOnShelves(), units - 8);
    // The VIP may bring a place of its own to the line; once it has paid, the line must be back to
    // its former length.
    EXPECT_EQ(Till().Queue().MaxStandingCapacity(), places);
    EXPECT_FALSE(Customers().HaveCustomersInShop());
    EXPECT_TRUE(IsGoneSoon());
    for (const auto type : {DayBasedStatsType::VipSpawned, DayBasedStatsType::VipActivationEnergy, DayBasedStatsType::VipCheckoutComplete})
        EXPECT_EQ(Today(type), 1) << Engine::NameOf(type);
}

TEST_F(VipCustomerTest, NoneComesBelowLevel5AfterSixOClockOrAgainstTheRules)
{
    // The first row is the one that succeeds, and each later row changes a single field of it.
    // Counted from 9, eight hours gone is 17 and still in time, while nine is 18 and too late.
    const struct { int level, hoursGone; const char* experience; int limit; bool comes; } rows[] = {
        {5, 8, "vipFullDay", 1, true}, {4, 8, "vipFullDay", 1, false}, {5, 9, "vipFullDay", 1, false},
        {5, 8, "vipFullDay", 0, false}, {5, 8, "none", 1, false},      {5, 8, "vipForEver", 1, false}};
    for (const auto& row : rows)
    {
        Restart(VIP{.experienceType = row.experience, .vipSpawnLimit = row.limit, .vipRewardMultiplier = 1});
        // These rules would allow a visit, so the last three rows would fail if they still took
        // effect after the start.
        Vips().OnSmartConfigFetched(kOneMinute); // too late
        Prefs::SetUserLevel(row.level);
        // Puts the clock back to the start of the day, so that hoursGone does not add to the hours
        // of the row before.
        Clock().ResetNewDayProperties();
        Clock().SkipShopHours(row.hoursGone);
        SetGate(true);
        world.Advance(3);
        EXPECT_EQ(bool(Vips().vipCustomer), row.comes) << "row " << &row - rows;
        SetGate(false);
        Clock().ResetNewDayProperties();
    }
}

TEST_F(VipCustomerTest, OneComesADayAndOneWhoIsTurnedDownLeaves)
{
    Vips().isTest = true;
    for (int day = 1; day <= 2; ++day)
    {
        // The second pass shows that a new day allows a new visit, although the limit of the first
        // was used up.
        Clock().ResetNewDayProperties();
        Clock().StartNewDay();
        SetGate(true);
        ASSERT_TRUE(world.AdvanceUntil([] { return Vips().vipCustomer && Vip().StateType() == VipWalkingAroundShop; }, 90));
        // Closing the panel is no refusal: the VIP walks on and can be asked again. Only NoThanks
        // sends it home.
        Answer("Close");
        EXPECT_EQ(Vip().StateType(), VipWalkingAroundShop);
        Answer("NoThanks");
        EXPECT_FALSE(IsPanelOpen());
        ASSERT_TRUE(IsGoneSoon());
        world.Advance(3);
        // One may still come at 17, so before that hour only the used-up limit explains why nobody
        // else does.
        ASSERT_LT(Clock().clockHours, 17);
        EXPECT_FALSE(Vips().vipCustomer);
        EndTheHours();
    }
    EXPECT_EQ(Prefs::UserEnergy(), 25);
}

TEST_F(VipCustomerTest, ARestartBringsNoSecondOneOnTheSameDay)
{
    OpenInTheAfternoon();
    ASSERT_TRUE(Vips().vipCustomer);
    Restart();
    SetGate(true);
    world.Advance(5);
    // The clock has kept 9 + 7 = 16 through the restart, an hour at which a VIP may come, so the
    // day's visit must have been remembered.
    ASSERT_EQ(Clock().clockHours, 16);
    EXPECT_FALSE(Vips().vipCustomer);
}

TEST_F(VipCustomerTest, WhenNoAdvertisementCanBeHadEnergyStillWelcomes)
{
    // Set ahead of Restart, so that the game starts without a working network and has no
    // advertisement in hand.
    Engine::LocalServices::Current().ads.network.works = false;
    Restart();
    LetTheVipIn();
    Answer("WatchAd");
    world.Advance(1);
    Engine::Tap("SpendEnergy");
    EXPECT_TRUE(Vips().IsActivated());
}

TEST_F(VipCustomerTest, TooLittleEnergyOrAnAdvertisementThatIsCutShortWelcomeNobody)
{
    Engine::AdScript& ads = Engine::LocalServices::Current().ads;
    LetTheVipIn();
    // One short of the price of 10, so the tap on SpendEnergy must leave the panel open and the
    // VIP unwelcomed.
    Prefs::SetUserEnergy(9);
    ads.closedAfter = 1;
    Answer("WatchAd");
    world.Advance(8);
    Engine::Tap("SpendEnergy");
    EXPECT_TRUE(IsPanelOpen());
    EXPECT_FALSE(Vips().IsActivated());

    // Now the energy would suffice, so finding 10 left at the end proves that the advertisement
    // alone paid for the welcome.
    Prefs::SetUserEnergy(10);
    ads.closedAfter = 6;
    Vips().rewardedVideoPanel->ActivateByAd();
    Vips().rewardedVideoPanel->ActivateByGems(); // not on top of it
    world.Advance(8);
    EXPECT_TRUE(Vips().IsActivated());
    EXPECT_EQ(Prefs::UserEnergy(), 10);
    EXPECT_EQ(Today(DayBasedStatsType::VipActivationRV), 1);
    EXPECT_EQ(Today(DayBasedStatsType::VipActivationEnergy), 0);
}

TEST_F(VipCustomerTest, WelcomedToBareShelvesItWaitsForGoodsAndTakesWhatThereIs)
{
    LetTheVipIn();
    Vips().OnInteract();
    Vips().rewardedVideoPanel->ActivateFree();
    EXPECT_EQ(Prefs::UserEnergy(), 25);
    EXPECT_EQ(Engine::Preferences::GetInt("InteractVip"), 1);
    ASSERT_TRUE(Reaches(Vip(), VipWaitingProduct));

    // One apple and two loaves make 3 goods where 8 are allowed. The VIP goes to the till with
    // these, and dayEnded is still false, so it was not closing time that sent it.
    Stock(Vegetables(), 0, ItemType::Apple, 1);
    Stock(Pantry(), 1, ItemType::Bread, 2);
    ASSERT_TRUE(Reaches(Vip(), VipGoingToCashCounter));
    EXPECT_FALSE(Clock().dayEnded);
    EXPECT_EQ(Vip().ShoppingData().purchasedItems.size(), 3u);
}

TEST_F(VipCustomerTest, ALimitedStayRunsOutAlsoBehindThePanel)
{
    Restart(kOneMinute);
    LetTheVipIn();
    const double came = Engine::Time::Now();
    // Worked out anew at each call, because the text changes every second: 14.5 seconds after the
    // arrival, 45.5 remain and it reads "00M 45S".
    const auto stay = [came] { return VipTimeText(float(came + 60 - Engine::Time::Now())); };
    ASSERT_TRUE(Reaches(Vip(), VipWaitingProduct));
    EXPECT_THAT(Engine::ShownTexts(), AllOf(Contains("VipSign"_text), Not(Contains(stay())))); // from the street
    world.WalkUpTo(*Vip().Owner());
    world.Advance(0.3);
    EXPECT_THAT(Engine::ShownTexts(), IsSupersetOf({std::string("VipSign"_text), stay()}));

    // The panel is opened and left unanswered. The countdown goes on behind it, and when the 60
    // seconds are over the panel closes too.
    Vips().OnInteract();
    ASSERT_TRUE(Reaches(Vip(), VipExitShop));
    EXPECT_NEAR(Engine::Time::Now() - came, 60, 0.1);
    EXPECT_FALSE(IsPanelOpen());
}

TEST_F(VipCustomerTest, AWelcomeStopsTheCountdownButNotTheEndOfTheDay)
{
    Restart(kOneMinute);
    LetTheVipIn();
    Answer("SpendEnergy");
    // Five seconds more than the stay allows, which an unwelcomed VIP would not outlast.
    world.Advance(65);
    EXPECT_TRUE(Vips().IsVipCustomerInShop());
    EndTheHours();
    EXPECT_TRUE(Reaches(Vip(), VipExitShop, 30));
}

TEST_F(VipCustomerTest, WithoutRacksItStaysAtItsWaitingPointButDoesNotHoldUpTheEndOfTheDay)
{
    Restart(kOneMinute);
    LetTheVipIn();
    Answer("SpendEnergy");
    // Sold only after the welcome, so the VIP already means to shop and then finds no rack to go
    // to.
    for (ProductRack* rack : Layout().GetProductionRacks()) Sell(*rack);
    ASSERT_TRUE(Reaches(Vip(), VipWaitingProduct));
    EXPECT_FALSE(world.AdvanceUntil([] { return Vip().StateType() != VipWaitingProduct; }, 25));
    EndTheHours();
    EXPECT_TRUE(Reaches(Vip(), VipExitShop, 11));
}

TEST(VipTimeTextTest, FromAnHourOnItShowsHoursAndMinutes)
{
    // Negative time shows as zero and fractions are dropped. The format changes at 3600; 7500
    // seconds are 2 hours and 300 seconds, hence "02H 05M".
    const std::pair<float, const char*> rows[] = {
        {-2, "00M 00S"}, {65.9f, "01M 05S"}, {3599, "59M 59S"}, {3600, "01H 00M"}, {7500, "02H 05M"}};
    for (const auto& [seconds, text] : rows) EXPECT_EQ(VipTimeText(seconds), text);
}

TEST_F(VipCustomerTest, ItSetsOutForAnOpenStoreOnlyAndTurnsAwayFromAShutGate)
{
    StockTheShelves();
    SetGate(true);
    SetGate(false); // the clock runs on
    Clock().SkipShopHours(7);
    world.Advance(2);
    EXPECT_FALSE(Vips().vipCustomer);

    SetGate(true);
    world.Advance(2);
    ASSERT_TRUE(Vips().vipCustomer);
    // The loop advances first and then looks whether the VIP still exists, so Vip() is not touched
    // once it has gone. Checking every 0.2 seconds shows that it never gets past the front of the
    // doorway.
    SetGate(false);
    while (world.Advance(0.2), Vips().vipCustomer) ASSERT_LT(Vip().Owner()->Position().z, Places::kDoorway.front);
}

TEST_F(VipCustomerTest, TheEndOfTheDayTurnsItBackAtTheDoor)
{
    OpenInTheAfternoon();
    EndTheHours();
    // Closing time does not turn it round in the street: it keeps walking towards the shop and
    // gives up only on arrival.
    EXPECT_EQ(Vip().StateType(), VipGoingTowardShop);
    ASSERT_TRUE(Reaches(Vip(), VipExitShop, 90));
    EXPECT_FALSE(Vips().offScreenTracker->HasTarget());
    EXPECT_TRUE(IsGoneSoon());
}

TEST_F(VipCustomerTest, TheEndOfTheDaySendsItFromTheRackToTheTillWithWhatItHasChosen)
{
    StockTheShelves();
    LetTheVipIn();
    Answer("SpendEnergy");
    ASSERT_TRUE(Reaches(Vip(), VipShopping));
    EndTheHours();
    EXPECT_EQ(Vip().StateType(), VipGoingToCashCounter);
    // Called away in the middle of shopping, it must give up its place at the rack, or the rack
    // would go on counting a customer who has left.
    for (const ProductRack* rack : Layout().GetProductionRacks()) EXPECT_EQ(rack->customersOnRack, 0);
    EXPECT_TRUE(Customers().HaveCustomersInShop()); // the day can't be ended before it has paid
    EXPECT_NEAR(Serve(), PaysTimes(), 0.01f);
}

TEST_F(VipCustomerTest, ItJoinsAFullLineAndKeepsItsPlaceWhenTheDayEnds)
{
    StockTheShelves();
    LetTheVipIn();
    Answer("SpendEnergy");
    ASSERT_TRUE(Reaches(Vip(), VipShopping));
    struct Statue : IQueueable
    {
        bool CanMove() const override { return true; }
        void MoveTo(const Destination&) override {}
        void OnQueuePositionUpdated() override {}
        void OnReachedFront() override {}
    } statues[QueueManager::kQueuePoints];
    QueueManager& line = Till().Queue();
    const int places = line.MaxCapacity();
    // Enqueued without a place of their own, so the line takes statues until it is full and
    // refuses the rest.
    for (Statue& statue : statues) line.Enqueue(&statue, false);

    EXPECT_TRUE(Reaches(Vip(), VipWaitingOnCashCounter));
    EndTheHours();
    EXPECT_EQ(Vip().StateType(), VipWaitingOnCashCounter);
    // Positions count from 0: the statues hold 0 to places - 1, and the VIP stands behind them on
    // an additional place.
    EXPECT_EQ(line.GetEntityPosition(&Vip()), places);
    // Removes exactly the statues that got in, which brings the VIP to the front and leaves no
    // pointer to a local object in the line.
    for (int i = 0; i < places; ++i) line.Dequeue();
    EXPECT_NEAR(Serve(), PaysTimes(), 0.01f);
    EXPECT_EQ(line.MaxStandingCapacity(), places);
}

TEST_F(VipCustomerTest, AWelcomedVisitOutlastsRestartsWithItsGoodsAndItsRulesUntilItIsPaid)
{
    Restart(kOneMinute);
    StockTheShelves();
    const int units = UnitsOnShelves();
    LetTheVipIn();
    // There is no skin to save before the welcome; an unwelcomed VIP does not come back after a
    // restart.
    EXPECT_EQ(Vips().DataToSave().skinIndex, -1);
    Answer("SpendEnergy");
    const GenderType gender = Vip().genderType;

    Restart(); // with an empty basket, and other rules
    ASSERT_TRUE(Vips().IsVipCustomerInShop());
    ASSERT_TRUE(Reaches(Vip(), VipCheckOut));
    EndTheHours();
    // This run ends before the visit has been restored, so the saved visit must survive a start
    // that never got round to using it.
    world.Restart(); // before it is back
    Restart();
    ASSERT_TRUE(Vips().vipCustomer);
    EXPECT_EQ(Vip().genderType, gender);
    EXPECT_EQ(Vip().ShoppingData().purchasedItems.size(), 3u);
    // Paid at the multiplier of 2 under which it was welcomed, not at the table's. The shelves are
    // 3 units short in all, so the restarts took nothing twice.
    EXPECT_NEAR(Serve(), 2, 0.01f);
    EXPECT_EQ(UnitsOnShelves(), units - 3);

    Restart();
    EXPECT_FALSE(Vips().vipCustomer);
}
}
