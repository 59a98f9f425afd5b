// New players of all kinds, each of whom follows the guide again after whatever he has done.
#include "engine/core/Random.h"
#include "engine/time/Time.h"
#include "engine/ui/Tap.h"
#include "game/customers/CustomerAIManager.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/OrderSystem.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"
#include "tests/guide/Pupil.h"

namespace Marrowby
{
namespace
{
// The order matters: the test holds every kind up to ReadsSlowly to stricter results, so a kind
// that misbehaves belongs after these two. The value names also end up in the names of the tests.
ENGINE_ENUM(PupilKind, FollowsAtOnce, ReadsSlowly, OrdersTooMuch, FillsTheStoreWithRacks, SpendsAll, FiddlesWithFilters, QuitsInEachStep,
            IgnoresADay, CleansFirst, SellsHisFurniture);

// The test body hooks into the pupil's deeds and calls Misbehave once for each step in which the
// assistant has spoken. Progress then tells whether the pupil still gets on after that.
class PupilsTest : public testing::TestWithParam<PupilKind>
{
protected:
    using enum AlertName;

    /// What he does in a step before he listens.
    void Misbehave()
    {
        using enum PupilKind;
        // Needs an active step, since the optional is read unchecked; the caller tests it first.
        const AlertName step = *AlertSystem::Get().activeAlert;
        const bool canShop = AlertSystem::Get().CanUseLaptop();
        switch (GetParam())
        {
        case FollowsAtOnce: case ReadsSlowly: break;
        case OrdersTooMuch: // what no rack takes comes first
            // Up to three boxes of each, in this order, until the cash runs out, so the later
            // goods may get fewer or none.
            for (const ItemType goods : {ItemType::Bottled_Water, ItemType::Cereal_Fruit_Loops, ItemType::Apple})
                if (canShop) Buy({int(goods), 1, OrderType::Product}, 3);
            break;
        case FillsTheStoreWithRacks:
            if (canShop) Buy({2, 1, OrderType::Furniture}, 4);
            break;
        case SpendsAll:
            if (canShop) Prefs::SetUserCash(float(Engine::Random::Int(0, 20)));
            break;
        case FiddlesWithFilters:
            if (canShop && !Hands::anyCounterActivatedByUser) ChooseFilter();
            break;
        // The step may not be active right after a restart, so up to 20 s pass until the guide has
        // one again.
        case QuitsInEachStep:
            world.Restart();
            world.AdvanceUntil([] { return AlertSystem::Get().activeAlert.has_value(); }, 20);
            break;
        // In that one step he lets the rest of the day go by and 30 s more, so the guide has to
        // cope with a day that ended without the licence.
        case IgnoresADay:
            if (step == NewLicencePurchase) world.Advance(StoreDay::RemainingDayRealTime() + 30);
            break;
        case CleansFirst:
            TrashManager::Get().DiscardAllLitterAndSpill();
            break;
        case SellsHisFurniture:
            if (step == Complete10Checkouts || step == SellProducts)
                for (ProductRack* rack : ShopAssetManager::Get().GetProductionRacks()) pupil.Sell(*rack);
            break;
        }
    }

    // Pays for one box at a time and checks again before the next, so he stops at the first box
    // that he can't afford. With cash for two and a half boxes and boxes = 3, two are ordered.
    // Goods that aren't for sale cost nothing and bring nothing.
    void Buy(OrderItem goods, int boxes)
    {
        for (; boxes > 0 && IsForSale(goods) && Purse::CanAfford(PriceOf(goods)); --boxes)
        {
            Purse::DeductCash(PriceOf(goods), CashSinkType::Stock);
            OrderSystem::Get().OrderItems(std::span(&goods, 1));
        }
    }

    void ChooseFilter()
    {
        world.Strike(Engine::Key::Tab, 1.5);
        for (const char* control : {"TabMarket", "MarketProducts", "Filter", "FilterFreezer", "Close"})
        {
            // An empty answer means that nothing hinders the tap. A control that can't be tapped
            // now is passed over, so the round still comes to Close and doesn't leave him in the
            // menu. The cast picks the overload that takes a widget, with no particular one given.
            if (Engine::WhyNotTap(static_cast<const Engine::Widget*>(nullptr), control).empty()) Engine::Tap(control);
            world.Advance(0.5);
        }
    }

    /// Changes whenever he makes progress, or a delivery gets closer.
    static std::string Progress()
    {
        // Null when no order is on its way; the text then has 0 for the seconds.
        const OrderItemAsync* awaited = OrderSystem::Get().Head();
        const std::optional<AlertName> step = AlertSystem::Get().activeAlert;
        // The remaining seconds are part of the text so that waiting for a delivery counts as
        // getting on: the text changes as they run down. Without an order, a step, the cash, the
        // shelves, the boxes, the day or the presence of customers has to change.
        return fmt::format("{} {} {} {} {} {} {}", awaited ? OrderSystem::Get().SecondsLeft(*awaited) : 0,
                           step ? Engine::NameOf(*step) : "none", Prefs::UserCash(), StoreFacts::UnitsOnShelves(),
                           BoxDataManager::Get().boxesWeHave().size(), Prefs::DayCount(),
                           CustomerAIManager::Get().HaveCustomersInShop());
    }

    // Declared before the pupil, who keeps a reference to it: members are built in this order and
    // destroyed in reverse.
    TestWorld world{TestWorld::NewPlayer{}};
    Pupil pupil{world, PlaysBy::Keys};
};
}

TEST_P(PupilsTest, WhoeverFollowsTheGuideAlwaysGetsOnAndIsThroughByLevel5)
{
    const bool isSlow = GetParam() == PupilKind::ReadsSlowly;
    std::set<AlertName> met;
    std::string heard, before, stuck;
    double since = 0, longest = 0;
    int satisfied = 0, unsatisfied = 0; // on the first day
    pupil.beforeEachDeed = [&] {
        // Compares with what he heard at the last deed, so reading time passes just when the words
        // are new. It counts towards the time without progress too.
        if (Pupil::Said() != heard) world.Advance(isSlow ? 6 : 2); // he reads
        heard = Pupil::Said();
        // The insert succeeds once per step, so he misbehaves a single time in it, and not before
        // the assistant has said something.
        if (AlertSystem::Get().activeAlert && !heard.empty() && met.insert(*AlertSystem::Get().activeAlert).second)
        {
            Misbehave();
            // Progress is never empty, so the next comparison is bound to differ and the clock
            // starts anew. Otherwise a day that he let pass would count as being stuck.
            before.clear();
        }
        // Copied at each deed while the first day lasts, so the last values of that day remain
        // when the counter goes to 2.
        if (Prefs::DayCount() == 1)
        {
            satisfied = Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied);
            unsatisfied = Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersUnsatisfied);
        }
        // The exchange returns the old text, while the right side refers to the variable and is
        // read after the assignment: old is compared with new. If the text last changed at 100 s
        // and it is now 130 s, he has been still for 30 s.
        if (std::exchange(before, Progress()) != before) since = Engine::Time::UnscaledNow();
        if (const double still = Engine::Time::UnscaledNow() - since; still > longest)
        {
            longest = still;
            // Describes the longest standstill so far, for the message if it reaches 60 s.
            stuck = fmt::format("{}; says \"{}\", hand on {}; {}", before, heard, Pupil::Hand() ? Pupil::Hand()->name : "nothing",
                                fmt::join(Engine::ShownTexts(), ", "));
        } };
    // Without a step to wait for, he plays until the guide has none left; 4000 s is the limit for
    // the whole run.
    EXPECT_TRUE(pupil.PlayUntil(std::nullopt, 4000)) << Progress() << "; " << fmt::format("{}", fmt::join(Engine::ShownTexts(), ", "));
    EXPECT_LT(longest, 60) << stuck;
    // Just the two who do as they are told must also please two customers for each one they
    // disappoint, and finish at level 5 or below.
    if (GetParam() <= PupilKind::ReadsSlowly)
    {
        EXPECT_GE(satisfied, 2 * unsatisfied);
        EXPECT_LE(Prefs::UserLevel(), 5);
    }
}

// One test per value of the enum, so a new kind is covered as soon as it is listed there.
INSTANTIATE_TEST_SUITE_P(Kinds, PupilsTest, testing::ValuesIn(Engine::ValuesOf<PupilKind>()),
                         [](const auto& info) { return std::string(Engine::NameOf(info.param)); });
}
