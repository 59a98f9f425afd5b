/*
 * Plays through buying, building, moving and losing extra cash counters in a running shop, and
 * checks how the saved record of the experiment steers this. The fixture lays its own tables under
 * the world, and a test then prepares prefs or counters and restarts, because the rules are read
 * at a start. What is bought passes from the computer to a box and from the hand to the floor,
 * each step waiting in simulated time for the one before. Anything fetched from the world before a
 * restart has to be fetched again after it.
 */
#include "game/computer/MarketItem.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/ShopMarketCart.h"
#include "game/computer/ShopMarketPanel.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/play/UIManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "tests/customers/Shoppers.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
namespace
{
// The order of the bases matters: OwnTables is constructed before ShoppersTest, so the replaced
// tables lie ready before the base with the world is set up, and they are destroyed after it.
class SecondTillTest : OwnTables, public ShoppersTest
{
protected:
    SecondTillTest()
        : OwnTables{{"json_tests/SecondCashCounter.json", "",
                     {{"counterExpansionReq", 4}, {"counterCostMultiplier", 1}, {"lineLimit", 3}, {"counterAmount", 1}}},
                    {"json_tests/TipJar.json", "unlockLevel", 2}} // no jar stands in the way of the hand
    {
    }

    static CashCounterManager& Counters() { return CashCounterManager::Get(); }
    // Searches the current world on each call and dereferences the result at once, so it needs a
    // world in which the experience exists.
    static const NewCashCounterExperience& Rules() { return *Engine::World::Current().Find<NewCashCounterExperience>(); }

    void Restart()
    {
        world.Restart();
        world.WaitForSplash();
        EmptyTheStreet();
    }
    // The record has to be saved before the restart, since the start is the moment at which it is
    // taken up.
    void RestartWith(const std::string& record)
    {
        Prefs::SetABTestServerSavedJson(JsonABTestType::SecondCashCounter, record);
        Restart();
    }
    // The 0.8 s let whatever the tap sets off run on before the next step looks for it.
    void Press(const char* button)
    {
        Engine::Tap(button);
        world.Advance(0.8);
    }
    /// When the player looks down by 45 degrees, what is held stands 1.5 m ahead.
    void SetDownAt(float x, float z)
    {
        // For x = 6 the player stands at 4.5 and looks along the x axis, so what he holds comes to
        // stand at 6. The wait before placing lets it follow his look.
        world.Player()->SetPosition({x - 1.5f, 0, z});
        world.LookAt({x, -1, z});
        world.Advance(0.6);
        Press("PlaceHere");
        ASSERT_FALSE(Hub().interactionPicked);
    }
    // Buys the service first and only then the counter itself on the market page. The name is
    // compared with the whole texts shown on a card, so it has to be given in the wording on the
    // screen.
    void BuyAtTheComputer(const char* service, const char* name)
    {
        auto& computer = UIManager::Get().shopExperienceManager->GetShopExperience();
        computer.OpenShopPanel(ShopPanelType::Services);
        world.Advance(1);
        Press(service);
        computer.OpenShopPanel(ShopPanelType::Market);
        world.Advance(1);
        Engine::Tap(UIManager::Get().shopMarketPanel.Get(), "MarketFurniture");
        for (MarketItem* card : Engine::World::Current().FindAll<MarketItem>())
            if (std::ranges::count(Engine::ShownTexts(card), name) > 0) Engine::Tap(card, "Add");
        Press("BuyNow");
        world.Strike(Engine::Key::Escape);
    }
    void BuildWhatComesAt(float x, float z)
    {
        const auto packed = [] { return Engine::World::Current().Find<CashCounterBox>(); };
        // Delivery takes its time, hence up to 300 s. The box is looked up again after the wait,
        // so no pointer is kept while the world runs.
        ASSERT_TRUE(world.AdvanceUntil(packed, 300));
        world.Advance(3);
        Take(*packed());
        // Opening is only needed when taking the box hasn't already put the counter itself into
        // the hand.
        if (!Hub().IsBuildAssetInHold()) Press("Open");
        SetDownAt(x, z);
    }
};

TEST_F(SecondTillTest, ASecondTillAndASelfCheckoutAreBoughtAndBuiltAndTakeCustomersAfterARestart)
{
    ShopDataManager& economy = ShopDataManager::Get();
    Prefs::SetUserLevel(50);
    const auto priceOf = [&](CashCounterType type) { return economy.GetCashCounter(type).unitPrice; };
    // Exactly both prices and 300 more, so the 300 left at the end show that each counter was
    // charged once and nothing else was.
    Prefs::SetUserCash(priceOf(CashCounterType::Moveable) + priceOf(CashCounterType::Self) + 300);
    Prefs::SetUserEnergy(1000);
    // Steps 0 to 3 are four expansions, as many as counterExpansionReq in the fixture's table.
    for (int step = 0; step < 4; ++step) economy.ShopExpansionPurchased(step);
    ASSERT_NO_FATAL_FAILURE(BuyAtTheComputer("Buy NewCashCounter", "SecondTill"_text));
    ASSERT_NO_FATAL_FAILURE(BuildWhatComesAt(6, 12));
    ASSERT_NO_FATAL_FAILURE(BuyAtTheComputer("Buy SelfCheckout", "SelfCheckout"_text));
    ASSERT_NO_FATAL_FAILURE(BuildWhatComesAt(7, 15));
    EXPECT_EQ(Prefs::UserCash(), 300);

    Restart();
    ASSERT_EQ(Counters().CashCounters().size(), 3u);
    EXPECT_EQ(Counters().MaxCustomerCapacity(), 10);
    // Twelve customers against a capacity of ten fill the lines, so that goods should turn up on
    // all three counters.
    for (int i = 0; i < 12; ++i)
    {
        OneWhoCarries({{ItemType::Milk, 2}});
        world.Advance(1);
    }
    for (const CashCounterBase* counter : Counters().CashCounters())
        EXPECT_TRUE(world.AdvanceUntil([&] { return counter->HasItems(); }, 40)) << Engine::NameOf(counter->cashCounterType);
}

TEST_F(SecondTillTest, TheFirstTillCanBeMovedOnlyWhereASecondIsAllowedAndStaysWhereItWasPut)
{
    // Holds the key for 1.4 s in front of the first till and tells whether the till is then in the
    // hand.
    const auto tryToLift = [&] {
        world.WalkUpTo(*Counters().GetCashCounter(CashCounterType::Fixed)->Owner());
        world.Strike(Engine::Key::E, 1.4);
        world.Advance(0.5);
        return Hub().IsBuildAssetInHold(); };
    RestartWith(R"({"experienceType": "current"})");
    EXPECT_FALSE(tryToLift());
    RestartWith("");
    ASSERT_TRUE(tryToLift());
    SetDownAt(7, 12);
    // Copied by value, because the till it is read from doesn't outlive the restart below.
    const glm::vec3 place = Counters().GetCashCounter(CashCounterType::Fixed)->Owner()->Position();
    EXPECT_NEAR(place.x, 7, 0.5f);

    Restart();
    const CashCounterBase& till = *Counters().GetCashCounter(CashCounterType::Fixed);
    EXPECT_LT(glm::distance(till.Owner()->Position(), place), 0.01f);
    OneWhoCarries({{ItemType::Milk, 2}});
    EXPECT_TRUE(world.AdvanceUntil([&] { return till.HasItems(); }, 30));
}

TEST_F(SecondTillTest, ASecondTillThatIsNoLongerAllowedGoesAndIsPaidBackOnceButSelfCheckoutsStay)
{
    // Each type is there twice, once standing in the shop and once in a box, so that both forms
    // are checked after the start.
    for (const CashCounterType type : {CashCounterType::Moveable, CashCounterType::Self})
    {
        CashCounterBase* counter = Layout().CreateCashCounter(type);
        counter->Owner()->SetPosition({7, 0, type == CashCounterType::Self ? 15 : 12});
        counter->AddData();
        Boxes().SpawnCashCounterBox(type, 1, -1);
    }
    Prefs::SetSecondCashCounterCost(1500);
    const float cash = Prefs::UserCash();
    // The second start must find the same cash + 1500, not cash + 3000: the refund isn't paid
    // again. The two counters left are the first till and the self checkout.
    for (int start = 0; start < 2; ++start)
    {
        RestartWith(R"({"experienceType": "current"})");
        EXPECT_EQ(Prefs::UserCash(), cash + 1500);
        EXPECT_EQ(Boxes().GetCashCounterCount(CashCounterType::Moveable), 0);
        EXPECT_EQ(Boxes().GetCashCounterCount(CashCounterType::Self), 1);
        EXPECT_EQ(Counters().CashCounters().size(), 2u);
    }
    RestartWith("");
    EXPECT_FALSE(Counters().GetCashCounter(CashCounterType::Moveable));
    EXPECT_EQ(Boxes().GetCashCounterCount(CashCounterType::Moveable), 0);
}

TEST_F(SecondTillTest, TheRecordOfTheStartSetsLinesAndPriceWhateverIsFetchedLater)
{
    // In the first row 500 * 1.5 gives 750 and 5 + 3 gives room for 8. In the second, zeros and a
    // negative multiplier don't count: the line is 4, the capacity 6 and the price stays 500.
    const struct { const char* record; int line, capacity; float cost; } kCases[] = {
        {R"({"lineLimit": 5, "additionalCustomer": 3, "counterCost": 500, "counterCostMultiplier": 1.5})", 5, 8, 750},
        {R"({"lineLimit": 0, "additionalCustomer": 0, "counterCost": 500, "counterCostMultiplier": -1})", 4, 6, 500}};
    for (const auto& c : kCases)
    {
        SCOPED_TRACE(c.record);
        RestartWith(c.record);
        // Changes the remote record and reports it as fetched while the shop is running. The
        // values expected below are still those of the record saved before the start.
        RemoteRecord<SecondCashCounterAbTest>() = {};
        JsonABTestManager::Get().onJsonAbTestFetched.Raise();
        EXPECT_TRUE(Rules().IsSecondCashCounterExperience());
        EXPECT_EQ(Counters().CashCounters().front()->MaxCustomerCapacity(), c.line);
        EXPECT_EQ(Counters().MaxCustomerCapacity(), c.capacity);
        EXPECT_EQ(Rules().GetSecondCashCounterPurchaseCost(), c.cost);
    }
}
}
}
