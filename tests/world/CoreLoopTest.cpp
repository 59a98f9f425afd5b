// The whole path of a new player: order, stock, price, open, sell.
#include "engine/core/Numbers.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/Gate.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "tests/customers/till/Server.h"
#include "tests/store/Stock.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using Engine::Key;
using Engine::ShownTexts;
using Engine::Tap;

namespace
{
// Bases are constructed in the order written: the changed tables are in place before StockTest is
// set up. Putting StockTest first would let it start with the usual prices.
class CoreLoopTest : OwnTables, public StockTest
{
protected:
    CoreLoopTest()
        : OwnTables{{"economy/products.json", "Apple", {{"cost", 1.75}, {"price", 3.5}}},
                    {"json_tests/NPS.json", "introLevel", 7}} // nobody is asked while he orders
    {
    }

    // 12 times the cost of 1.75 set above is 21.00, or 2100 cents. Change both together.
    static constexpr int kBoxCents = 2100; // twelve apples

    static bool Shows(std::string_view text) { return std::ranges::count(ShownTexts(), text) > 0; }
    // Rounds instead of cutting off, since cash is a floating-point number: 114.999 has to become
    // 115, not 114. All sums in this test are compared as whole cents.
    static int Cents() { return int(std::lround(Prefs::UserCash() * 100)); }

    // Does nothing while no such panel is up, so it can follow any step that may bring a new
    // level.
    void DeclineLevelUp()
    {
        if (!Engine::World::Current().Find<LevelUpPanelHandler>(true)->IsPanelActive()) return;
        world.Advance(0.5);
        world.LeavePanel();
    }

    void OrderAndStockApples(const ProductShelf& shelf)
    {
        world.Strike(Key::Tab, 0.8);
        Tap("Add");
        Tap("BuyNow");
        world.Advance(1);
        world.Strike(Key::Escape, 1);
        ASSERT_TRUE(world.AdvanceUntil([] { return NewBox(); }, 120));
        world.Advance(3); // it falls
        DeclineLevelUp(); // its card may have waited until nothing else happened
        Take(*NewBox());

        const Engine::Object& rack = *shelf.GetRack()->Owner();
        // He stands 1.5 in front of the rack, on the side its Forward points away from, and then
        // looks at the middle of this one shelf, so that E fills it and not a neighbour.
        ASSERT_TRUE(world.WalkTo(rack.Position() - 1.5f * rack.Forward()));
        world.LookAt(shelf.Get<Engine::Collider>()->WorldBounds().Centre());
        world.Advance(0.5);
        world.Strike(Key::E, 3);
        ASSERT_EQ(shelf.ItemCount(), 12);
        if (UIManager::Get().priceChangePanel->IsPanelActive())
        {
            // Raises the price step by step until the screen shows the 3.5 from the table; the
            // limit of 99 ends the loop if it never does.
            for (int steps = 0; steps < 99 && !Shows("$3.50"); ++steps) world.Strike(Key::Right, 0.05);
            world.Strike(Key::Enter, 1);
        }
        ASSERT_TRUE(world.WalkTo({3, 0, 14})); // the empty box goes to the back wall
        world.LookAt({3, 1, 18});
        world.Advance(0.5);
        world.Strike(Key::Q, 1);
        DeclineLevelUp();
    }

    /// Serves whoever comes until the day can be ended; returns what went over the counter.
    int RunTheStore()
    {
        world.WalkUpTo<Gate>();
        world.Strike(Key::E);
        server.StepBehindTheTill();
        int cents = 0;
        // Ends when the button for ending the day appears, or after 900 rounds. A round with a
        // sale takes longer than the one second it waits for goods.
        for (int seconds = 0; seconds < 900 && !Shows("EndTheDay"_text); ++seconds)
        {
            if (Server::Till().NextDeed() == TillDeed::Rouse) world.Strike(Key::E);
            if (server.WaitForGoods(1))
            {
                // The balance is read directly before and after the sale, and a level panel is
                // only dealt with later, so nothing else should get into the difference.
                const int before = Cents();
                cents += sales.emplace_back(server.Serve()).cents;
                EXPECT_EQ(Cents() - before, sales.back().cents);
                world.Advance(4); // a new level may be on its way
            }
            DeclineLevelUp();
        }
        return cents;
    }

    void PlayADay()
    {
        SCOPED_TRACE(fmt::format("day {}, {}", Prefs::DayCount(), server.hands));
        int spent = 0;
        for (const auto& shelf : RackOf(RackType::VegetableRack)->GetShelves())
        {
            // Only empty shelves get a box, and only if 10 cents would be left over. With 4200
            // cents the first shelf is filled; the remaining 2100 are less than 2110, so the next
            // one stays empty.
            if (shelf->HaveItems() || Cents() < kBoxCents + 10) continue;
            // An ASSERT inside a helper leaves only that helper, so its failure has to be passed
            // on here and in the test itself.
            ASSERT_NO_FATAL_FAILURE(OrderAndStockApples(*shelf));
            spent += kBoxCents;
        }
        const int taken = RunTheStore();

        Tap("EndTheDay"); // from behind the till
        world.Advance(3);
        const auto cash = [](int cents, const char* sign = "") {
            return fmt::format(R"(<sprite index="1"> {}{})", sign, Engine::NumberText::Amount(std::abs(cents) / 100.0)); };
        // The sign is written apart from the amount, hence the abs: 1050 taken and 2100 spent
        // expects "-" before the amount for 1050 cents. A difference of zero gets "+".
        EXPECT_THAT(ShownTexts(UIManager::Get().dayEndPanelHandlerBasic.Get()),
                    testing::IsSupersetOf({cash(taken), cash(spent), cash(taken - spent, taken < spent ? "-" : "+")}));
        world.LeavePanel();
        server.Leave();
        ASSERT_FALSE(Server::Till().IsActivatedByUser());
        // The next day is served in the next way of playing, and after the last one it begins
        // again with the first.
        server.hands = PlaysBy((int(server.hands) + 1) % int(Engine::kCountOf<PlaysBy>));
    }

    bool HasSold(PaymentMethods method, bool hadCoupon) const
    {
        return std::ranges::any_of(sales, [&](const Server::Sale& sale) { return sale.method == method && sale.hadCoupon == hadCoupon; });
    }

    Server server{world};
    std::vector<Server::Sale> sales;

private:
    static ProductBox* NewBox()
    {
        // Boxes without goods and those already emptied are passed over, so an old box doesn't
        // pass for the delivery.
        for (const auto& box : Boxes().boxesWeHave())
            if (auto* goods = dynamic_cast<ProductBox*>(box.Get()); goods && goods->ItemsAvailable()) return goods;
        return nullptr;
    }
};
}

TEST_F(CoreLoopTest, ANewPlayerOrdersStocksPricesAndSellsForDaysAndEachSummaryAgreesToTheCent)
{
    // Goes on until there are 20 sales and the third day has come; reaching day 8 first is a
    // failure, which also keeps the loop from running forever.
    while (sales.size() < 20 || Prefs::DayCount() < 3)
    {
        ASSERT_LT(Prefs::DayCount(), 8);
        ASSERT_NO_FATAL_FAILURE(PlayADay());
    }
    EXPECT_TRUE(HasSold(PaymentMethods::Cash, false) && HasSold(PaymentMethods::CreditCard, false));
    EXPECT_GT(Prefs::UserCash(), 40);

    // Coupons are only expected from level 4, so the levels are granted here and one more day is
    // played. HasSold looks through the sales of all days.
    while (Prefs::UserLevel() < 4)
    {
        world.EarnNextLevel();
        DeclineLevelUp();
    }
    ASSERT_NO_FATAL_FAILURE(PlayADay());
    EXPECT_TRUE(HasSold(PaymentMethods::Coupon, true));
    EXPECT_TRUE(HasSold(PaymentMethods::Cash, true) || HasSold(PaymentMethods::CreditCard, true));
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}
