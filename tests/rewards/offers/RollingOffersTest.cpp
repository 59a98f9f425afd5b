/*
 * Serves a chain of gifts as a remote record, then plays it through the panel and compares what
 * the player owns before and after. The fixture prepares a level 4 player but starts no game with
 * a chain of its own; Serve does that, with two starts, since fetched values take effect at the
 * next one. Other tests move the clock to see a chain end, return and choose its moment to open.
 * The shipped chain is weighed against a day's profit, and the loader is given faulty rows without
 * a game.
 */
#include "engine/storage/Json.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/rewards/offers/RollingOffersManager.h"
#include "tests/customers/till/Server.h"
#include "tests/rewards/offers/Offers.h"
#include "tests/store/Belongings.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
namespace
{
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using ChainRow = RollingOfferRewardDataJsonWrapper;

// The spelling of rewards and offer types differs in case from row to row, and chains built from
// these rows are expected to load all the same.
ChainRow CashRow(int cash) { return {1, "cash", cash, "", 0, "", "Free"}; }
ChainRow ProductRow(std::string products, int boxes) { return {1, "Product", 0, std::move(products), boxes, "", "free"}; }
ChainRow RackRow(std::string rack) { return {1, "Rack", 0, "", 0, std::move(rack), "bonus"}; }

// OwnTables is built before the world in OffersTest, so the game already starts with this chat
// prompt. The level set here is taken up by the next start.
class RollingOffersTest : OwnTables, public OffersTest
{
protected:
    RollingOffersTest() : OwnTables{{"prompts.json", "chatServer", {{"startingFromDay", 6}, {"afterEveryNDay", 5}}}} { SetLevel(4); }


    /// From level 4, for 24 hours, and again 48 hours later.
    void Serve(const std::vector<ChainRow>& rows, const Engine::Json& more = Engine::Json::object())
    {
        Engine::Json record = {{"testVariant", "a"}, {"experienceType", "active"}, {"introLevel", 4},
                               {"offerDuration", 24}, {"offerRespawn", 48},        {"offerContentJson", Engine::ToJson(rows)}};
        // Fields in more replace those of the same name: {"introLevel", 5} would win over the 4
        // above.
        record.update(more);
        services.remote.values = {{"json_RollingOffers", record.dump()}, {"json_NPS", R"({"experienceType": "none"})"}};
        StartAt("2026-06-01 10:00"); // fetched values count from the next start
        // The first start may have stored the times of a chain of its own. Emptied, they let the
        // second start begin the served one.
        Prefs::SetRollingOfferExpiryTime("");
        Prefs::SetRollingOfferRespawnTime("");
        StartAt("2026-06-01 10:00");
    }
    // Writing the preferences tells nobody, so the event is raised by hand. The wait comes first
    // because a panel opened within the last minute would hold the offer back.
    void ReachLevel(int level)
    {
        AwaitPeace();
        SetLevel(level);
        LevelUpPanelHandler::PlayerLevelUp.Raise();
        world.Advance(1);
    }
    static bool IsOpen() { return Shows("GiftPath"_text); }
};

TEST_F(RollingOffersTest, TheShippedChainIsWorthHalfADayAndNamesOnlyGoodsOfItsLevel)
{
    const std::map<int, float> profitOfADay{{2, 120}, {3, 190}, {4, 260}, {5, 430}, {6, 600}, {7, 750}, {8, 900}}; // as in its README
    StartAt("2026-06-01 10:00");
    const int level = RemoteRecord<RollingOffersAbTest>().introLevel;
    // Set after the start, so that prices and the value of energy are asked for at the level the
    // chain is meant for.
    SetLevel(level);
    const ShopDataManager& economy = ShopDataManager::Get();
    float worth = 0;
    for (const RollingOffersRewardDatum& step : RollingOffersManager::Get().Rewards())
    {
        using enum RollingOffersRewardType;
        const float amount = float(step.rewardValue);
        if (step.rewardType == Cash) worth += amount;
        if (step.rewardType == Energy) worth += amount * economy.CalculateEnergyToCashValue();
        if (step.rewardType == Rack) worth += economy.GetRackPrice(step.RackIndex());
        // A step with several products counts the full amount for each of them.
        for (const ItemType product : step.itemTypes)
        {
            worth += amount * economy.GetItemPrice(product);
            EXPECT_THAT(economy.GetProductLicense(economy.GetProductLicenseIndex(product)).level, AllOf(testing::Ge(1), testing::Le(level)))
                << economy.GetItemName(product) << " can't be sold yet by the player who gets it";
        }
    }
    // At level 4, with a profit of 260, the gifts may be worth from 104 to 156. A level outside 2
    // to 8 has no entry, and at() throws.
    EXPECT_NEAR(worth / profitOfADay.at(level), 0.5, 0.1) << "together the gifts are worth about half a day's profit";
}

TEST_F(RollingOffersTest, InAGrownStoreItsCashIsWorthTakingToo)
{
    Serve({CashRow(15), CashRow(1)});
    // The store grows after the chain was served, and the panel still follows: 15 × 130 / 20 =
    // 97.5, shown as a round $100. What is paid must equal what was shown.
    ShopDataManager::Get().mainShopDataSo.shop.energyToCash = 130; // at level 18; at first one energy brings 20
    const float cash = Prefs::UserCash();
    Press("GiftPath");
    EXPECT_TRUE(Shows("$100"));
    Press("TakeGift");
    EXPECT_EQ(Prefs::UserCash(), cash + 100);
}

TEST_F(RollingOffersTest, EachStepPaysOnceThroughRollsAndRestarts)
{
    const Marrowby::OwnTables tables{{"economy/rules.json", "inflationParameter", 1.5}}; // at level 4 the cash hasn't grown
    // Eight steps, one of them with an empty name between two commas, which is passed over. Two
    // boxes give 20 milk and 16 bread, hence ×20 and ×16 below. The $30 of the last step is not in
    // view at first.
    Serve({CashRow(7), ProductRow("milk, ,Bread", 2), {3, "Energy", 5, "", 0, "", "free"}, RackRow("Dry freezer"), RackRow("Freezer"),
           CashRow(1), CashRow(1), CashRow(30)});
    const float cash = Prefs::UserCash();
    const int energy = Prefs::UserEnergy();
    Belongings expected = Belongings::InWorld();
    Press("GiftPath");
    EXPECT_TRUE(Shows("×20") && Shows("×16") && !Shows("$30"));

    Engine::Tap("TakeGift");
    world.Frame();
    // One frame after the first tap the cards are still moving, so this tap must not take step 2.
    // Closing the panel 0.4 seconds later must not lose or repeat step 1 either: it reopens at
    // 1/8.
    Engine::Tap("TakeGift"); // the cards roll
    world.Advance(0.4);
    Press("Later");
    Press("GiftPath");
    EXPECT_TRUE(Shows("1/8") && !Shows("$7"));
    Press("TakeGift");
    EXPECT_TRUE(Shows("$30"));

    // An hour later the same chain is still running, with two steps taken. Six presses of E
    // therefore cover steps 3 to 8.
    StartAt("2026-06-01 11:00");
    world.Strike(Engine::Key::O, 1);
    for (int step = 3; step <= 8; ++step) world.Strike(Engine::Key::E);
    EXPECT_TRUE(Shows("8/8") && !CanPress("TakeGift"));
    // 7 + 1 + 1 + 30 = 39: the four cash steps, once each.
    EXPECT_FLOAT_EQ(Prefs::UserCash(), cash + 39);
    EXPECT_EQ(Prefs::UserEnergy(), energy + 5);
    expected.units[ItemType::Milk] += 20;
    expected.units[ItemType::Bread] += 16;
    const ShopDataManager& economy = ShopDataManager::Get();
    for (const RackType rack : {RackType::DryRack, RackType::Freezer}) // the double shelf; of the freezer there is only a single one
        expected.rackCents += Belongings::CentsFor(economy.GetRack(rack, VariationType::Double, DesignType::Default));
    EXPECT_EQ(Belongings::InWorld(), expected);
    // Events count steps from 0, so the freezer in the fifth place has index 4 and the last of the
    // eight steps index 7.
    EXPECT_THAT(services.events.lines, Contains(HasSubstr("action: claim, offer_id: Bonus, step_index: 4, steps_total: 8")));
    EXPECT_THAT(services.events.lines, Contains(HasSubstr("action: complete, offer_id: Free, step_index: 7")));
}

TEST_F(RollingOffersTest, AChainEndsAfter24HoursAndTheNextBeginsAtAStart48HoursLater)
{
    Serve({CashRow(1), CashRow(2)});
    EXPECT_FALSE(Shows("23H 59M")); // the icon is silent until the last hour
    const int64_t expiry = std::stoll(Prefs::RollingOfferExpiryTime());
    // The times are ticks, ten million to a second. The tolerance of 5.1e11 is a little over 14
    // hours, enough for the offset of any time zone. The 48 hours below are 172,800 seconds, or
    // 1,728,000,000,000 ticks.
    EXPECT_NEAR(double(expiry), 6.39159912e17, 5.1e11); // 2 June 2026, 10:00, in whichever zone
    EXPECT_EQ(std::stoll(Prefs::RollingOfferRespawnTime()) - expiry, 1'728'000'000'000);
    Press("GiftPath");
    Press("TakeGift");
    // The panel stays open over both jumps: the last hour counts down in it, and the end has to
    // close it and take its icon away.
    JumpTo("2026-06-02 09:58");
    EXPECT_TRUE(Shows("1/2") && Shows("0H 1M"));
    JumpTo("2026-06-02 10:01");
    EXPECT_FALSE(IsOpen() || CanPress("GiftPath"));

    // The chain ended on 2 June at 10:00, so the next is due on 4 June at 10:00: two minutes
    // earlier nothing is there, a minute later one begins with no step taken.
    StartAt("2026-06-04 09:58");
    EXPECT_FALSE(CanPress("GiftPath"));
    StartAt("2026-06-04 10:01");
    Press("GiftPath");
    EXPECT_TRUE(Shows("0/2"));
}

TEST_F(RollingOffersTest, AStartWithAWrongClockDoesNotKeepTheNextChainAwayForYears)
{
    Serve({CashRow(1), CashRow(2)});
    // This start finds the served chain long over and begins one that ends in 2040. Back in 2026
    // that end lies years ahead; 0/2 shows that a fresh chain replaced it, as the old one would
    // show 1/2.
    StartAt("2040-01-01 10:00");
    Press("GiftPath");
    Press("TakeGift");
    StartAt("2026-06-05 10:00");
    Press("GiftPath");
    EXPECT_TRUE(Shows("0/2"));
}

TEST_F(RollingOffersTest, ItSpeaksUpAtItsMomentsOnlyWhileThereIsSomethingToTake)
{
    // One level below the intro level. Day 3 suits the interval of 3 days, so the silence after it
    // is due to the level.
    SetLevel(3);
    Serve({CashRow(1)}, {{"sessionInterval", 5}, {"dayInterval", 3}, {"levelInterval", 3}});
    BeginDay(3);
    EXPECT_FALSE(IsOpen() || CanPress("GiftPath"));
    // Closes the panel after looking, so that the next moment is judged by itself.
    const auto spoke = [&] {
        const bool wasOpen = IsOpen();
        if (wasOpen) Press("Later");
        return wasOpen; };
    // Levels count from the intro level: 4 and 4 + 3 = 7 speak, those between don't. Of the days
    // below, 9 is a multiple of 3 and 10 isn't.
    for (const auto& [level, speaks] : {std::pair{4, true}, {5, false}, {6, false}, {7, true}})
    {
        ReachLevel(level);
        EXPECT_EQ(spoke(), speaks) << level;
    }
    for (const auto& [day, speaks] : {std::pair{9, true}, {10, false}})
    {
        BeginDay(day);
        EXPECT_EQ(spoke(), speaks) << day;
    }
    StartAt("2026-06-01 11:00");
    Press("TakeGift");
    Press("Later");
    // Day 12 is a multiple of 3 again, but the only gift has been taken.
    BeginDay(12);
    EXPECT_FALSE(IsOpen());
}

TEST_F(RollingOffersTest, ItWaitsForThePlayerToLeaveTheTillAndForAMinuteAfterAPrompt)
{
    // Both the chat prompt and the offer are due on day 6; the prompt goes first.
    Serve({CashRow(1)}, {{"dayInterval", 6}, {"levelInterval", 1}});
    BeginDay(6);
    EXPECT_TRUE(Shows("ChatPromptTitle"_text) && !IsOpen());
    Press("NoThanks");
    // Press has already let 2 seconds pass: after 57 the offer still waits, after 62 the minute is
    // over and Later can be pressed.
    world.Advance(55);
    EXPECT_FALSE(IsOpen());
    world.Advance(5);
    Press("Later");

    Server server(world);
    server.StepBehindTheTill();
    // Day 18 is due, being 3 × 6, but the player stands at the till. BeginDay(19) waits out a
    // quiet minute first, and day 19 isn't due itself; so what opens after leaving is the offer
    // kept from day 18.
    BeginDay(18);
    BeginDay(19);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    server.Leave();
    world.Advance(2);
    EXPECT_TRUE(IsOpen());
}

TEST(RollingOffersDataTest, OneWrongStepRejectsTheWholeChain)
{
    // Five products are too many for one step, and so are two billion boxes: at 10 milk each they
    // would be 20 billion units, beyond a 32-bit int.
    const std::pair<ChainRow, const char*> cases[] = {
        {{2, "Gold", 1, "", 0, "", "free"}, "Unknown Reward_Type: Gold"},
        {{2, "Cash", 1, "", 0, "", "paid"}, "Unknown Offer_Type: paid"},
        {ProductRow("Milk, Caviar", 1), "Caviar"},
        {ProductRow("", 1), "can't be given"},
        {ProductRow("None", 1), "can't be given"},
        {ProductRow("Milk,Milk,Milk,Milk,Milk", 1), "can't be given"},
        {ProductRow("Milk", 2'000'000'000), "can't be given"},
        {CashRow(-5), "can't be given"},
    };
    for (const auto& [row, reason] : cases)
    {
        // Made anew for each row, so that the reason logged for an earlier row can't satisfy this
        // one. The good rows on both sides must be dropped too.
        const Engine::LogCapture log;
        EXPECT_THAT(LoadRewardsFromJson(std::array{CashRow(1), row, CashRow(1)}), testing::IsEmpty()) << reason;
        EXPECT_TRUE(log.Contains(reason)) << reason;
    }
}
}
}
