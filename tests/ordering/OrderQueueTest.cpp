/*
 * Tests the delivery queue, from the plain rules for time and price up to the HUD, the queue panel
 * and the save. Orders go in through PlaceOrder, world.Advance or Pause lets time pass, and the
 * results are read as the seconds left, the boxes that came and the texts on the screen. The
 * waiting lines count down one after the other, so a later line keeps its full time until its
 * turn. The fixture first sets energy, tuning and the allowance of quick deliveries, as the
 * expected numbers rest on them. The last test restarts the game from copies of its save folder.
 */
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/saves/BoxFile.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/DeliveryParts.h"
#include "game/ordering/DeliveryQueuePanelHandler.h"
#include "game/ordering/DeliveryRules.h"
#include "game/ordering/NextDeliveryPopUp.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/UIManager.h"
#include "tests/customers/till/Server.h"
#include "tests/store/Stock.h"
#include "tests/texts/Words.h"
#include "tests/world/RemoteRecord.h"

using namespace Marrowby;
using namespace std::chrono_literals;
using Engine::ShownTexts;
using Engine::Tap;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
OrderSystem& Orders() { return OrderSystem::Get(); }
OrderItem BoxesOf(ItemType type, uint8_t boxes = 1) { return {int32_t(type), boxes, OrderType::Product}; }
void PlaceOrder(std::vector<OrderItem> lines) { Orders().OrderItems(lines); }

/// The time left for each waiting line.
std::vector<int> WaitingTimes()
{
    // A line whose delivery has begun can stay in the queue for a while, so it has to be left out
    // here.
    std::vector<int> times;
    for (const OrderItemAsync& line : Orders().Lines())
        if (!line.deliveryInitiated) times.push_back(Orders().SecondsLeft(line));
    return times;
}

// Counts boxes and not lines: an order for 3 gives 3. Kind and index are both needed, since the
// kinds share numbers: 2 is a rack and also the product Orange.
int BoxesThatCame(OrderType kind, int index)
{
    return int(std::ranges::count_if(BoxDataManager::Get().GetBoxDataArrayToSave(false),
                                     [&](const BoxData& box) { return box.orderType == kind && box.itemIndex == index; }));
}
int BoxesThatCame(ItemType type) { return BoxesThatCame(OrderType::Product, int(type)); }

struct OrderQueueTest : StockTest
{
    OrderQueueTest()
    {
        world.Frame();
        // With all five used up, no line gets the shorter time of a new player.
        Prefs::SetInstantDeliveriesCount(5);
        // The tests subtract what they pay from this amount, such as 10 - 2 = 8.
        Prefs::SetUserEnergy(10);
        Engine::LocalServices::Current().tuning.configs = "{}"; // otherwise its answer replaces the tuning of a test
        Orders().deliverySystemConfig = {};                     // the built-in times, whatever the game is tuned to
    }

    void Pause(std::chrono::seconds away)
    {
        world.App().SetPaused(Engine::Application::kHidden, true);
        world.App().SetPaused(Engine::Application::kHidden, false);
        Engine::Time::SetUtc(Engine::Time::Utc() + away); // the next frame is the first to learn it
        world.Frame();
    }

    /// As a start finds them, or a cloud copy brings them.
    void Load(const std::string& lines, const std::string& savedAt = "2026-03-01 12:00:00")
    {
        // This is 45 seconds after the default savedAt. tm_mon counts from 0, so 2 is March, and
        // tm_year counts from 1900.
        Engine::Time::SetUtc(Engine::Time::FromLocal({.tm_sec = 45, .tm_hour = 12, .tm_mday = 1, .tm_mon = 2, .tm_year = 126}));
        Prefs::SetOrderData(R"({"orderedItems":[)" + lines + "]}");
        Prefs::SetOrderTime(savedAt);
        Orders().LoadOrderData();
        world.Frame();
    }

    static NextDeliveryPopUp* PopUp() { return Engine::World::Current().Find<NextDeliveryPopUp>(); }
    static DeliveryQueuePanelHandler* Queue() { return UIManager::Get().deliveryQueuePanelHandler.Get(); }

    // The countdown runs on during the two waits, so a test that checks times afterwards must take
    // off another 0.9 seconds.
    void OpenQueue()
    {
        world.Advance(0.5);
        world.Strike(Engine::Key::B);
        world.Advance(0.4);
    }
};
}

TEST(DeliveryRulesTest, TheTimeGrowsWithTheBoxesAndFromTheThirdLineOnUpTo900Seconds)
{
    // pending is the number of lines already ahead. One box takes 55 seconds with none or one
    // ahead, 94 with two and 113 with three. Many boxes or a long queue both end at 900.
    const struct { int boxes, pending, seconds; } kCases[] = {{1, 0, 55}, {1, 1, 55},  {3, 0, 87},   {10, 0, 413},
                                                              {1, 2, 94}, {1, 3, 113}, {10, 5, 900}, {255, 0, 900}};
    for (const auto& c : kCases) EXPECT_EQ(DeliverySeconds({}, c.boxes, c.pending), c.seconds) << c.boxes << " behind " << c.pending;
}

TEST(DeliveryRulesTest, HurryingCostsEnergyForEachMinuteThatHasBegun)
{
    // The built-in price is 2 for each minute begun: 59 seconds are one minute, 60 open the
    // second, and 900 open the sixteenth, so 16 * 2 = 32. The cap cuts that to 5 and leaves a
    // price of 4 alone. It does not cut the price per order, which stays 7.
    const struct { DeliverySystemConfig config; int seconds, energy; } kCases[] = {
        {{}, 59, 2}, {{}, 60, 4}, {{}, 900, 32}, {{.energyCostCap = 5}, 900, 5}, {{.energyCostCap = 5}, 87, 4},
        {{.energyPerMinute = 0, .energyPerOrder = 7, .energyCostCap = 5}, 900, 7}};
    for (const auto& c : kCases) EXPECT_EQ(SpeedUpPrice(c.config, c.seconds), c.energy) << c.seconds;
}

TEST(DeliveryRulesTest, NoTuningPaysEnergyOutOrMakesATimeNegative)
{
    // Negative prices end up as 0. A negative time per position takes nothing off, so one box
    // behind four lines needs 55 seconds, and NAN gives way to a usable base time. The quantity
    // stops at 255, the most that the uint8_t in BoxesOf can hold.
    const DeliverySystemConfig config =
        WithinLimits({.energyPerMinute = -2, .energyPerOrder = -1, .maxOrderQuantity = 1000, .queuePositionTime = -9, .baseTime = NAN});
    EXPECT_EQ(SpeedUpPrice(config, 100), 0);
    EXPECT_EQ(DeliverySeconds(config, 1, 4), 55);
    EXPECT_EQ(config.maxOrderQuantity, 255);
}

TEST_F(OrderQueueTest, LinesArriveOneAfterTheOtherAndAPurchaseDoesNotRestartTheCountdown)
{
    PlaceOrder({BoxesOf(ItemType::Flour), {2, 1, OrderType::Furniture}});
    world.Advance(20);
    const std::vector more{BoxesOf(ItemType::Sugar)};
    // The answer runs to the arrival of the last new line: 35 left of the first, 55 for the second
    // and 94 for a line with two ahead, together 184.
    EXPECT_EQ(Orders().WaitingTimeFor(more), 184);
    PlaceOrder(more);
    EXPECT_THAT(WaitingTimes(), ElementsAre(35, 55, 94));

    // Stops at 54.9 of the 55 seconds and then steps just past the end.
    world.Advance(34.9);
    EXPECT_EQ(BoxesThatCame(ItemType::Flour), 0);
    world.Advance(1.1);
    EXPECT_EQ(BoxesThatCame(ItemType::Flour), 1);
    EXPECT_THAT(ShownTexts(), Contains(Engine::Term("OrderArrived", {{"GOODS", "Flour"_text}})));
    EXPECT_EQ(Orders().GetOrderCountOfType(int(ItemType::Flour), OrderType::Product), 0);
    EXPECT_EQ(Orders().GetOrderCountOfType(2, OrderType::Furniture), 1);
    // A line that has come no longer counts as on order, but it is still known as placed until the
    // clean-up removes it.
    EXPECT_TRUE(Orders().IsOrderPlacedOfType(OrderType::Product, int(ItemType::Flour)));

    world.Advance(55); // over a clean-up, which moves the lines
    EXPECT_FALSE(Orders().IsOrderPlacedOfType(OrderType::Product, int(ItemType::Flour)));
    // 111 seconds have passed since the first purchase. The furniture was due at 55 + 55 = 110,
    // the Sugar is due at 204.
    EXPECT_EQ(BoxesThatCame(OrderType::Furniture, 2), 1);
    EXPECT_EQ(BoxesThatCame(ItemType::Sugar), 0);
    EXPECT_EQ(Orders().GetOrderCountOfType(int(ItemType::Sugar), OrderType::Product), 1);
}

TEST_F(OrderQueueTest, ANewPlayersFirstFiveLinesTakeHalfTheTimeAndTheTutorialsTenSeconds)
{
    // Three of the five are used, so two more lines may take half the time: 55 / 2, rounded down
    // to 27.
    Prefs::SetInstantDeliveriesCount(3);
    const std::vector cart(3, BoxesOf(ItemType::Flour));
    Prefs::SetUserLevel(3);
    // At level 3 the allowance no longer helps, although two are left: 55 + 55 + 94 = 204.
    EXPECT_EQ(Orders().WaitingTimeFor(cart), 204);
    Prefs::SetUserLevel(2);
    AlertSystem::Get().activeAlert = AlertName::DeliveryWaiting2;
    // While this alert is active each line takes 10 seconds, whatever its place in the queue.
    EXPECT_EQ(Orders().WaitingTimeFor(cart), 30);
    AlertSystem::Get().activeAlert.reset();
    // Two halved lines and one in full: 27 + 27 + 94 = 148. The halved lines still count as lines
    // ahead of the third.
    EXPECT_EQ(Orders().WaitingTimeFor(cart), 148);
    PlaceOrder(cart);
    PlaceOrder({BoxesOf(ItemType::Flour)});
    // The first purchase used up the allowance, so the fourth line gets its full 113 seconds.
    EXPECT_THAT(WaitingTimes(), ElementsAre(27, 27, 94, 113));
}

TEST_F(OrderQueueTest, TheTimeAwayCountsOnceAndRunsOnIntoTheNextLines)
{
    PlaceOrder({BoxesOf(ItemType::Flour), BoxesOf(ItemType::Sugar, 3), BoxesOf(ItemType::Oil)});
    world.Advance(5);
    Pause(60s);
    // 65 seconds have passed. 55 of them finish the first line and the other 10 come off the 87 of
    // the second, which leaves 77.
    EXPECT_THAT(WaitingTimes(), ElementsAre(77, 94));
    // Coming back again at the same time must not take the 60 seconds off once more.
    Pause(0s);
    EXPECT_THAT(WaitingTimes(), ElementsAre(77, 94));
    // A clock that was set back counts as no time away; it must not make the wait longer.
    Pause(-1h); // as summer time ends
    EXPECT_THAT(WaitingTimes(), ElementsAre(77, 94));
    // Longer than the whole queue, so the remaining lines arrive together.
    Pause(24h);
    EXPECT_THAT(WaitingTimes(), IsEmpty());
    EXPECT_EQ(BoxesThatCame(ItemType::Flour), 1);
    EXPECT_EQ(BoxesThatCame(ItemType::Sugar), 3);
    EXPECT_THAT(ShownTexts(), Contains("OrdersArrived"_text));
}

TEST_F(OrderQueueTest, TheSavedQueueHasTheHeadsTimeAlsoBehindALineThatHasCome)
{
    PlaceOrder({BoxesOf(ItemType::Flour), {2, 3, OrderType::Furniture}});
    // The delivered line stays at the front of the list, so the running time has to be saved with
    // the line behind it. After 6.5 of its 87 seconds that line is saved with 80.
    Orders().InstantlyDeliverOrder(Orders().Head()->id);
    world.Advance(6.5);
    Boxes().SaveData();
    EXPECT_EQ(Prefs::OrderData(),
              R"({"orderedItems":[{"index":8,"quantity":1,"type":0,"delivered":true,"timer":55,"deliveryInitiated":true},)"
              R"({"index":2,"quantity":3,"type":1,"delivered":false,"timer":80,"deliveryInitiated":false}]})");
}

TEST_F(OrderQueueTest, ALoadCatchesUp45SecondsAndKeepsWhatIsSoundOfADamagedQueue)
{
    const std::string flour = R"({"index":8,"quantity":2,"timer":30})", sugar = R"({"index":5,"quantity":1,"timer":60})";
    struct Case { const char* what; std::string lines, savedAt = "2026-03-01 12:00:00"; int flourBoxes; std::vector<int> waiting; };
    // The 45 seconds away go to the lines in order. In the first row the Flour takes 30 of them
    // and the other 15 come off the Sugar's 60, which leaves 45. A savedAt in the future, or one
    // that is no date, counts as no time away. A line that had begun still brings its boxes, while
    // one marked as delivered brings none and uses up no time.
    const Case kCases[] = {
        {.what = "the first has come", .lines = flour + "," + sugar, .flourBoxes = 2, .waiting = {45}},
        {.what = "clock set back", .lines = flour, .savedAt = "2026-03-01 12:02:25", .flourBoxes = 0, .waiting = {30}},
        {.what = "no date", .lines = flour, .savedAt = "yesterday", .flourBoxes = 0, .waiting = {30}},
        {.what = "begun", .lines = R"({"index":8,"quantity":2,"deliveryInitiated":true})", .flourBoxes = 2, .waiting = {}},
        {.what = "came before", .lines = R"({"index":8,"quantity":2,"delivered":true,"timer":30},)" + sugar,
         .flourBoxes = 0, .waiting = {15}},
        {.what = "no JSON", .lines = flour + "{", .flourBoxes = 0, .waiting = {}},
        {.what = "bad lines",
         .lines = R"({"index":999,"quantity":1,"timer":99},{"index":-1,"quantity":1,"type":1,"timer":99},{"index":8,"quantity":2000000},)"
                  R"({"index":8,"quantity":1,"type":4,"timer":99},{"index":"x"},{"index":8,"quantity":1,"timer":-500},)" + sugar,
         .flourBoxes = 1, .waiting = {15}}};
    for (const auto& c : kCases)
    {
        SCOPED_TRACE(c.what);
        // The rows share one world, so the boxes of the row before would be counted again.
        Boxes().ClearBoxes();
        Load(c.lines, c.savedAt);
        // In the last row a bad index, type or quantity costs only the line it stands in. The
        // timer of -500 makes its one box come at once, but must not count as 500 seconds gained:
        // the Sugar still loses just 45 of its 60.
        EXPECT_EQ(BoxesThatCame(ItemType::Flour), c.flourBoxes);
        EXPECT_EQ(WaitingTimes(), c.waiting);
    }
}

TEST_F(OrderQueueTest, AStoreWithOneTillDropsASecondOneButGetsItsSelfCheckout)
{
    AllowSecondTill(false);
    // The 45 seconds cover the 20 of the first line but not the 99 of the second. That no line is
    // waiting afterwards shows that the second was dropped and is not merely late.
    Load(R"({"index":2,"quantity":1,"type":8,"timer":20},{"index":1,"quantity":1,"type":8,"timer":99})");
    EXPECT_EQ(BoxesThatCame(OrderType::CashCounter, int(CashCounterType::Self)), 1);
    EXPECT_EQ(BoxesThatCame(OrderType::CashCounter, int(CashCounterType::Moveable)), 0);
    EXPECT_THAT(WaitingTimes(), IsEmpty());
}

TEST_F(OrderQueueTest, RacksOnOrderCountAsOwnedOnceBeforeAndAfterTheyHaveCome)
{
    const auto owned = [] {
        UIManager::Get().UpdateFurnitureUI();
        const Furniture& rack = ShopDataManager::Get().GetRack(2);
        return Layout().GetFurnitureCount(rack.rackType, rack.variationType, rack.designType); };
    const int before = owned();
    PlaceOrder({{2, 3, OrderType::Furniture}, BoxesOf(ItemType::Orange)}); // the product has the rack's number
    EXPECT_EQ(owned(), before + 3);
    Orders().InstantlyDeliverOrder(Orders().Head()->id);
    // On arrival the 3 racks pass from the queue to the store. Counted in both places they would
    // give before + 6, counted in neither just before.
    EXPECT_EQ(owned(), before + 3);
}

TEST_F(OrderQueueTest, AnOrderBeforeTheLoadStandsBehindTheSavedOnesAndDoesNotOverwriteThem)
{
    PlaceOrder({BoxesOf(ItemType::Flour, 3)});
    Orders().LoadOrderData();
    PlaceOrder({BoxesOf(ItemType::Sugar)});
    world.Frame();
    // There must be exactly two lines: the load may neither double the Flour nor lose it. The
    // limits allow one second for the frames, below 87 for three boxes and 55 for one.
    EXPECT_THAT(WaitingTimes(), ElementsAre(testing::Ge(86), testing::Ge(54)));
}

TEST_F(OrderQueueTest, TheHudShowsTimeAndPriceAndEnergyBringsTheGoodsForWhatItShows)
{
    EXPECT_THAT(ShownTexts(PopUp()), IsEmpty());
    PlaceOrder({BoxesOf(ItemType::Flour, 3), BoxesOf(ItemType::Sugar, 10)});
    world.Advance(2.5);
    // 84.5 seconds are left and are shown rounded up, as 01:25. Two minutes have begun, hence the
    // price of 4; the 2 is the number of lines.
    EXPECT_THAT(ShownTexts(PopUp()), testing::IsSupersetOf({"01:25", "×3", "4", "2"}));
    world.Advance(26);
    // Below one minute the price falls from 4 to 2, which is what the press then takes.
    EXPECT_THAT(ShownTexts(PopUp()), Contains("00:59"));
    Tap(PopUp(), "SpeedUp");
    EXPECT_EQ(Prefs::UserEnergy(), 8);
    EXPECT_EQ(BoxesThatCame(ItemType::Flour), 3);

    for (int frame = 0; frame < 5; ++frame)
    {
        world.Frame();
        EXPECT_THAT(ShownTexts(PopUp()), testing::Not(Contains("0"))) << "the next line's price in frame " << frame;
    }
    world.Advance(1.5);
    // Seven minutes have begun, so the price is 7 * 2 = 14. Only 8 energy is left, so the next
    // press may neither take energy nor bring goods.
    EXPECT_THAT(ShownTexts(PopUp()), testing::IsSupersetOf({"06:52", "×10", "14", "1"}));
    Tap(PopUp(), "SpeedUp");
    EXPECT_THAT(ShownTexts(), Contains("NotEnoughEnergy"_text));
    EXPECT_EQ(Prefs::UserEnergy(), 8);
    EXPECT_EQ(BoxesThatCame(ItemType::Sugar), 0);

    Tap(PopUp(), "Fold");
    world.Advance(0.5);
    EXPECT_EQ(Engine::WhyNotTap(PopUp(), "SpeedUp"), "not shown");
    // An hour is longer than the 412 seconds left, so the queue runs out while the pop-up is
    // folded.
    Pause(1h);
    world.Advance(0.5);
    EXPECT_THAT(ShownTexts(PopUp()), IsEmpty());
}

TEST_F(OrderQueueTest, ThePopUpStaysFoldedAtTheTillWhoseTotalItWouldCover)
{
    Server server(world);
    // Ten boxes take 413 seconds, so the line outlasts the test and the button cannot be gone just
    // because the goods have come.
    PlaceOrder({BoxesOf(ItemType::Flour, 10)});
    world.Advance(2.5);
    server.StepBehindTheTill();
    world.Advance(1);
    EXPECT_EQ(Engine::WhyNotTap(PopUp(), "SpeedUp"), "not shown");
    // A new purchase at the till must not unfold the pop-up either.
    PlaceOrder({BoxesOf(ItemType::Sugar, 1)});
    world.Advance(2.5);
    EXPECT_EQ(Engine::WhyNotTap(PopUp(), "SpeedUp"), "not shown");
    server.Leave();
    world.Advance(1);
    EXPECT_EQ(Engine::WhyNotTap(PopUp(), "SpeedUp"), "");
}

TEST_F(OrderQueueTest, AnAdvertisementBringsOnlyTheLineThatItWasWatchedForAndItsTimeCountsOnce)
{
    Engine::AdScript& ads = Engine::LocalServices::Current().ads;
    PlaceOrder({BoxesOf(ItemType::Flour), BoxesOf(ItemType::Sugar, 3)});
    world.Advance(5);
    ads.closedAfter = 2; // too early
    Tap(PopUp(), "DeliveryFree");
    world.Advance(10.5);
    // 5 + 10.5 seconds leave 39.5 of 55, shown as 40. The seconds of the advertisement are not
    // taken off a second time, and closing it early earns nothing.
    EXPECT_THAT(WaitingTimes(), ElementsAre(40, 87));

    ads.closedAfter = 50; // longer than the line has left
    Tap(PopUp(), "DeliveryFree");
    // The Flour comes by itself during the advertisement. The reward at its end must not pass to
    // the Sugar, which is the first line by then.
    world.Advance(52);
    EXPECT_EQ(BoxesThatCame(ItemType::Flour), 1);
    EXPECT_EQ(BoxesThatCame(ItemType::Sugar), 0);

    const int hurried = Prefs::GetDayBaseStatsInt(DayBasedStatsType::OrderSpeedupsRv);
    world.Advance(5);
    ads.closedAfter = 6;
    Tap(PopUp(), "DeliveryFree");
    world.Advance(7);
    EXPECT_EQ(ads.opened, 3);
    // By the clock the Sugar is due after 55 + 87 = 142 seconds. Only about 80 have passed, so it
    // is the advertisement that brings it.
    EXPECT_EQ(BoxesThatCame(ItemType::Sugar), 3);
    // hurried was read after the first two advertisements, so the one added here belongs to the
    // third.
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::OrderSpeedupsRv), hurried + 1);
    EXPECT_EQ(Prefs::UserEnergy(), 10);
}

TEST_F(OrderQueueTest, AKeyOpensTheQueueWhereOnlyTheFirstCanBeHurriedAndWhichClosesAfterTheLast)
{
    PlaceOrder({BoxesOf(ItemType::Flour), BoxesOf(ItemType::Sugar, 3)});
    OpenQueue();
    EXPECT_THAT(ShownTexts(Queue()), testing::IsSupersetOf({"Flour"_text, "×1", "2", "Honey"_text, "×3", "WaitingForDelivery"_text, "01:27"}));
    EXPECT_EQ(Engine::WhyNotTap(Queue(), "SpeedUp", 1), "not shown");
    const auto placeOfButton = [] { return Engine::WidgetOf(Queue()->Owner()->GetInChildren<SpeedUpButtons>())->Area().Centre(); };
    const glm::vec2 before = placeOfButton();
    Tap(Queue(), "SpeedUp");
    world.Advance(0.1);
    EXPECT_NE(Engine::WhyNotTap(Queue(), "SpeedUp"), "") << "a second press would pay for the next line";

    world.Advance(2);
    EXPECT_THAT(ShownTexts(Queue()), testing::Not(Contains("Flour"_text)));
    EXPECT_LT(glm::distance(placeOfButton(), before), 1) << "it would move away from the pointer";
    Tap(Queue(), "SpeedUp");
    world.Advance(2);
    // The Flour had less than a minute left and cost 2, the Sugar had more and cost 4: 10 - 2 - 4
    // = 4.
    EXPECT_EQ(Prefs::UserEnergy(), 4);
    EXPECT_EQ(BoxesThatCame(ItemType::Sugar), 3);
    EXPECT_FALSE(Queue()->IsPanelActive());
    EXPECT_TRUE(Hub().CanInteract());
}

TEST_F(OrderQueueTest, WhereAnyLineCanBeHurriedALaterOneLeavesTheCountdownAlone)
{
    Orders().UpdateDeliverySystemConfig({.skipAnyDelivery = true});
    PlaceOrder({BoxesOf(ItemType::Flour), BoxesOf(ItemType::Sugar, 3), BoxesOf(ItemType::Oil)});
    world.Advance(9.5);
    OpenQueue();
    // The 1 picks the second line. Its 87 seconds have not begun to run, so it costs 4 and leaves
    // 6 energy.
    Tap(Queue(), "SpeedUp", 1);
    EXPECT_EQ(Prefs::UserEnergy(), 6);
    EXPECT_EQ(BoxesThatCame(ItemType::Sugar), 3);
    // About 10.4 seconds have passed with those of OpenQueue, so 44.6 of 55 are left, shown as 45.
    // The Oil keeps the 94 it was given when ordered, although one line less is ahead of it now.
    EXPECT_THAT(WaitingTimes(), ElementsAre(45, 94));
}

TEST_F(OrderQueueTest, TheColumnOfIconsStaysBelowTheDelivery)
{
    PlaceOrder({BoxesOf(ItemType::Flour)});
    HUDButtonHolder& icons = *HUDButtonHolder::Instance();
    for (int count = 1; count <= 4; ++count)
    {
        icons.AddButtonToVerticalGrid(icons.gridVerticalHolder->Put(Engine::RoundButton{.name = "Gift", .icon = "🎁", .press = [] {}}));
        world.Advance(2);
        const auto* delivery = static_cast<const Engine::Widget*>(PopUp()->Owner()->Child(0));
        // y grows upwards, so the top of the column has to stay under the lower edge of the
        // delivery. The next check keeps its lower end on the screen.
        EXPECT_LE(icons.gridVerticalHolder->Area().high.y, delivery->Area().low.y) << count;
        EXPECT_GE(icons.gridVerticalHolder->Area().low.y, 0) << count;
    }
}

TEST(OrdersAreNotLostTest, WhicheverFrameWasSavedLastAPaidOrderArrivesExactlyOnce)
{
    namespace fs = std::filesystem;
    struct Moment { fs::path folder; Engine::Time::Moment at; };
    const TestFolder folder;
    const fs::path live = folder.path / "live";
    std::vector<Moment> moments;
    {
        Engine::Storage::Open(live);
        TestWorld world;
        world.WaitForSplash();
        Prefs::SetUserCash(40);
        Prefs::SetUserEnergy(10);
        // With at most 2 seconds for each line, the three need no more than 6, which fits into the
        // 10 that each restart gets below.
        Orders().UpdateDeliverySystemConfig({.maxTime = 2, .instantDeliveriesCount = 0});
        std::string lastSaved;
        // Saves every frame. Frames that leave the same on the disk need one start only.
        const auto play = [&](int frames) {
            for (; frames > 0; --frames)
            {
                world.Frame();
                Engine::Storage::Commit();
                const auto boxes = ReadBoxFile(*Engine::SaveFile::Read("box.dat"));
                const std::string saved = fmt::format("{} {} {} {} {}", Prefs::UserCash(), Prefs::UserEnergy(), Prefs::OrderData(),
                                                      Prefs::OrderTime(), boxes ? boxes->size() : 0);
                // exchange stores the new state and returns the one before it, so a frame that
                // saved nothing new makes no copy.
                if (std::exchange(lastSaved, saved) == saved) continue;
                // The clock is kept with the copy, so that the restart begins at that very moment
                // and adds no time away.
                moments.push_back({folder.path / std::to_string(moments.size()), Engine::Time::Utc()});
                fs::copy(live, moments.back().folder, fs::copy_options::recursive);
            } };
        play(1);
        // The payment and the order fall between the same two frames, so a copy should hold both
        // or neither. Whether the cash is 10 or 40 later tells which.
        Prefs::SetUserCash(10);
        PlaceOrder({BoxesOf(ItemType::Flour, 2), BoxesOf(ItemType::Sugar, 3), {2, 1, OrderType::Furniture}});
        play(80);
        Tap("SpeedUp");
        play(70);
        BoxDataManager::Get().SaveData();
        play(200);
        ASSERT_THAT(WaitingTimes(), IsEmpty());
    }
    // The first world ended with its scope above, so each restart has the storage to itself.
    for (const Moment& moment : moments)
    {
        SCOPED_TRACE(moment.folder.filename().string());
        Engine::Storage::Open(moment.folder);
        TestWorld world;
        Engine::Time::SetUtc(moment.at);
        world.WaitForSplash();
        const int paid = Prefs::UserCash() == 10 ? 1 : 0;
        // Where the energy is already spent, the goods must be in the same copy. This has to be
        // checked before time runs on, since the line would come later in any case.
        if (Prefs::UserEnergy() < 10) EXPECT_EQ(BoxesThatCame(ItemType::Flour), 2);
        EXPECT_TRUE(world.AdvanceUntil([] { return Orders().firstLoaded && !Orders().Head(); }, 10));
        // A paid order brings 2 Flour, 3 Sugar and 1 rack, an unpaid one nothing. A line lost in a
        // restart would give 0 Flour, one delivered twice would give 4.
        EXPECT_EQ(BoxesThatCame(ItemType::Flour), 2 * paid);
        EXPECT_EQ(BoxesThatCame(ItemType::Sugar), 3 * paid);
        EXPECT_EQ(BoxesThatCame(OrderType::Furniture, 2), paid);
        EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
    }
    // Lets go of the last copy before the folder goes out of scope, and leaves no files open for
    // the tests that follow.
    Engine::Storage::OpenInMemory();
}
