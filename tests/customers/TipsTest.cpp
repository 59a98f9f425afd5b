/*
 * Fills the tip jars on the counters through CollectTip and checks what they hold, how they show
 * it and what a claim pays. The jars share one amount, kept in Prefs, and their manager says which
 * panel belongs to them: the improved one, unless BeClassic comes first. OpenWith adds to what is
 * in the jars before it opens the panel. Buttons are tapped by name, and Press and Watch let time
 * pass afterwards. The player starts with $100, so a claim can be read off the cash.
 */
#include "engine/services/Services.h"
#include "engine/text/Texts.h"
#include "engine/visual/Model.h"
#include "engine/visual/WorldText.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/customers/tips/TipJarPanelImproved.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/customers/tips/TipRules.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/guide/TutorialPanel.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "tests/customers/Shoppers.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
/// A store of level 3, whose jars hold $85, and a player with $100 who has read about them. Energy is cheap.
struct TipsTest : OwnTables, ShoppersTest
{
    // The cap is baseMaxTip plus tipPerLevel for each level: 55 + 3 * 10 = 85 at level 3, and 95
    // at level 4.
    TipsTest()
        : OwnTables{{"json_tests/TipJar.json", "", {{"unlockLevel", 2}, {"tipPerCustomer", 0.2}, {"baseMaxTip", 55}, {"tipPerLevel", 10},
                                                    {"cashToRV", 20}, {"rewardedCap", 5}}}} // even these jars take several advertisements
    {
        ReachLevel(3);
        Prefs::SetUserCash(100);
        Prefs::Write("InteractTipJar", 1);
        ShopDataManager::Get().mainShopDataSo.shop.energyToCash = 0.5f;
    }

    static TipJarManager& Jars() { return TipJarManager::Get(); }
    static TipJar& Jar() { return *CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed)->tipJar; }
    static TipJarPanelBase* Panel() { return Jars().Panel(); }
    // The level is stored before the jars are unlocked and the event goes out, so that whoever
    // reads it then finds the new one.
    static void ReachLevel(int level)
    {
        Prefs::SetUserLevel(level);
        Jars().UnlockTipJars(level);
        LevelUpPanelHandler::OnLevelUp.Raise(ShopDataManager::Get().GetItem(ItemType(1)));
    }
    static void BeClassic() { Jars().tipJarAbTest.experienceType = TipJarExpType::current; }

    static Engine::Object& PartOf(const TipJar& jar, const char* name) { return *jar.Owner()->FindChild("Body")->FindChild(name); }
    static size_t CoinsIn(const TipJar& jar) { return PartOf(jar, "Coins").Get<Engine::Model>()->Solids().size(); }
    static std::string SkinOf(const TipJar& jar) { return PartOf(jar, "Skin").Child(0)->name; }
    /// Without the sparkles of a full jar, which are also drawn as text.
    static std::vector<std::string> WordsAboveJar()
    {
        std::vector<std::string> words;
        for (const auto* text : Jar().Owner()->GetAllInChildren<Engine::WorldText>())
            if (!text->Text().empty() && text->Text() != "✨") words.push_back(Engine::Worded(text->Text()));
        return words;
    }
    // An empty reason means that the icon can be tapped, which is more than being there.
    static bool HasHudIcon() { return Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), "TipJar").empty(); }

    int BlinksIn(double seconds)
    {
        const auto* outline = Jar().Owner()->GetInChildren<Engine::Outline>();
        int blinks = 0;
        for (double time = 0; time < seconds; time += TestWorld::kFrame)
        {
            // Read before the frame, so that going out is what counts: an outline still lit at the
            // end is no blink yet.
            const bool wasLit = outline->IsEnabled();
            world.Frame();
            blinks += wasLit && !outline->IsEnabled();
        }
        return blinks;
    }
    // With a share of 1 the whole bill goes into the jars, on top of what they hold and as far as
    // the cap allows. OpenWith(0) just opens the panel.
    void OpenWith(float tips)
    {
        Jar().CollectTip(tips, 1, false);
        Panel()->OpenPanel();
        world.Advance(1);
    }
    void Press(const char* button, double thenSeconds = 1)
    {
        Engine::Tap(button);
        world.Advance(thenSeconds);
    }
    // Has the advertisement closed after so many seconds. Six count as watched, two don't, and the
    // 12 seconds of waiting outlast both.
    void Watch(const char* button, double seconds = 6)
    {
        Engine::LocalServices::Current().ads.closedAfter = seconds;
        Press(button, 12);
    }
};
}

TEST(TipRulesTest, AFullClaimTakesAnAdvertisementForEach20DollarsWithTiesToEven)
{
    // 70 / 20 = 3.5 goes to 4, but 50 / 20 = 2.5 goes to 2, and so does 30 / 20 = 1.5. The result
    // is at least 1, also for $3, a cashToRV of 0 or a cap of 0, and $400 stops at the cap of 5.
    const struct { float tips; int cashToRV, cap, ads; } rows[] = {
        {70, 20, 5, 4}, {50, 20, 5, 2}, {30, 20, 5, 2}, {29, 20, 5, 1}, {3, 20, 5, 1}, {400, 20, 5, 5}, {70, 0, 5, 1}, {70, 20, 0, 1}};
    for (const auto& row : rows) EXPECT_EQ(AdsForTips(row.tips, row.cashToRV, row.cap), row.ads) << row.tips << " " << row.cashToRV;
}

TEST_F(TipsTest, ATipIsAShareOfTheBillAsFarAsTheJarsHaveRoom)
{
    // A share of 0 stands for the usual 0.2 of the bill, so 100 brings 20. A share of 0.05 brings
    // 5 in its place, and a helped customer's $4 bring $40. From 80 only 5 more fit below the cap
    // of 85; an amount already above it is neither raised nor cut.
    const struct { const char* name; float before, bill, share; bool isAssisted; float after; } rows[] = {
        {"the usual fifth", 0, 100, 0, false, 20},
        {"a cashier's share", 10, 100, 0.05f, false, 15},
        {"a customer who was helped", 0, 4, 0, true, 40},
        {"the last one", 80, 100, 0, false, 85},
        {"full", 85, 100, 0, false, 85},
        {"above a cap that was lowered", 120, 100, 0, false, 120},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.name);
        Prefs::SetTipJarCollectedAmount(row.before);
        Jar().CollectTip(row.bill, row.share, row.isAssisted);
        EXPECT_FLOAT_EQ(Prefs::TipJarCollectedAmount(), row.after);
        world.Advance(1);
        if (row.after == row.before) EXPECT_THAT(WordsAboveJar(), IsEmpty());
        else if (row.share != 0) EXPECT_THAT(WordsAboveJar(), ElementsAre("+$5.00"));
        world.Advance(2);
    }
}

TEST_F(TipsTest, BelowLevel2TheJarsAreHiddenAndTakeNothing)
{
    ReachLevel(1);
    Jar().CollectTip(100, 0, false);
    EXPECT_FALSE(Jar().Owner()->IsActive());
    EXPECT_EQ(Jars().CollectedAmount(), 0);
    ReachLevel(2);
    EXPECT_TRUE(Jar().Owner()->IsActive());
}

TEST_F(TipsTest, AllJarsShowTheSameHeap)
{
    const TipJar& other = *Layout().CreateCashCounter(CashCounterType::Self)->tipJar;
    CashCounterManager::Get().AddCashCounter(other.Owner()->GetInParents<CashCounterBase>());
    EXPECT_EQ(CoinsIn(other), 0);
    // A fifth of $0.05 is one cent, and even that shows a coin.
    Jar().CollectTip(0.05f, 0, false);
    EXPECT_EQ(CoinsIn(other), 1);
    // A fifth of 127.5 is 25.5 of the 85 that fit. That comes to 14.4 coins, rounded up.
    Jar().CollectTip(127.5f, 0, false);
    EXPECT_EQ(CoinsIn(Jar()), 15); // 30 % of 48
    EXPECT_EQ(CoinsIn(other), 15);
    Jars().EmptyTipJars();
    EXPECT_EQ(CoinsIn(other), 0);
}

TEST_F(TipsTest, AFullJarBlinksUntilANewLevelMakesRoom)
{
    Jar().CollectTip(84, 1, false);
    EXPECT_EQ(BlinksIn(2.2), 0);
    Jar().CollectTip(1, 1, false);
    EXPECT_EQ(BlinksIn(2.2), 2);
    // The cap rises to 95, so $85 no longer fill the jar.
    ReachLevel(4);
    EXPECT_FALSE(Jar().Owner()->GetInChildren<Engine::Outline>()->IsEnabled());
    EXPECT_EQ(BlinksIn(2.2), 0);
}

TEST_F(TipsTest, WhoLooksAtAJarReadsItsAmountAndOpensItByTheActionButton)
{
    world.WalkUpTo(*Jar().Owner());
    Jar().CollectTip(100, 0, false);
    world.Advance(3);
    EXPECT_THAT(WordsAboveJar(), ElementsAre("$20.00"));
    world.Strike(Engine::Key::E);
    world.Advance(1);
    EXPECT_THAT(WordsAboveJar(), IsEmpty());
    EXPECT_THAT(Engine::ShownTexts(Panel()), Contains("$20.00"));
}

TEST_F(TipsTest, AnEmptyJarIsNotInTheWayOfWhoWantsToServe)
{
    world.WalkUpTo(*Jar().Owner());
    world.Strike(Engine::Key::E);
    world.Advance(1);
    // With nothing to collect, the jar leaves the key to the counter behind it.
    EXPECT_TRUE(Hands::anyCounterActivatedByUser);
    EXPECT_FALSE(Panel()->IsPanelActive());
}

TEST_F(TipsTest, TheHudShowsTheJarFromHalfTheCapUntilItIsEmptied)
{
    Jar().CollectTip(42, 1, false);
    world.Advance(1);
    EXPECT_FALSE(HasHudIcon());
    for (int round = 0; round < 2; ++round) // it was taken out of the column in between
    {
        // Fills up to 42.5, half of 85, from whatever is there: by 0.5 in the first round and 42.5
        // in the second. Each free claim pays half, 21.25, which makes the 142.5 below.
        Jar().CollectTip(42.5f - Jars().CollectedAmount(), 1, false);
        world.Advance(1);
        Press("TipJar");
        Press("TipsForFree");
        EXPECT_FALSE(HasHudIcon());
    }
    EXPECT_EQ(Prefs::UserCash(), 142.5f);
}

TEST_F(TipsTest, AClaimPaysAndEmptiesTheJarsInOneFrame)
{
    // The free claim pays half and energy pays all; $70 cost 40 energy here. The row that fails
    // comes last, because its tips stay in the jars and another OpenWith would add to them.
    const struct { const char* name; float tips; const char* button; int energy; float paid; int energyLeft; } rows[] = {
        {"half for free", 80, "TipsForFree", 0, 40, 0},
        {"all for energy", 70, "TipsForEnergy", 40, 70, 0},
        {"too little energy", 70, "TipsForEnergy", 39, 0, 39},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.name);
        Prefs::SetUserCash(100);
        Prefs::SetUserEnergy(row.energy);
        OpenWith(row.tips);
        // Tapped without letting a frame pass, so payment, emptying and closing have to be done
        // within the tap.
        Engine::Tap(row.button);
        EXPECT_EQ(Prefs::UserCash(), 100 + row.paid);
        EXPECT_EQ(Prefs::UserEnergy(), row.energyLeft);
        EXPECT_EQ(Prefs::TipJarCollectedAmount(), row.paid > 0 ? 0 : row.tips);
        EXPECT_EQ(Panel()->IsPanelActive(), row.paid == 0);
        world.Advance(1);
    }
}

TEST_F(TipsTest, AllTipsCanBeClaimedOnlyFromHalfTheCapOn)
{
    OpenWith(0);
    // The two reasons differ: with empty jars the free claim isn't there at all, while below half
    // the cap the other buttons are shown but don't react.
    EXPECT_EQ(Engine::WhyNotTap(Panel(), "TipsForFree"), "not shown");
    Jar().CollectTip(40, 1, false); // a cashier works on while the panel is open
    EXPECT_EQ(Engine::WhyNotTap(Panel(), "TipsForFree"), "");
    for (const char* button : {"Claim", "TipsForEnergy"}) EXPECT_EQ(Engine::WhyNotTap(Panel(), button), "switched off");
    Jar().CollectTip(2.5f, 1, false);
    for (const char* button : {"Claim", "TipsForEnergy"}) EXPECT_EQ(Engine::WhyNotTap(Panel(), button), "");
    // At $2 each, 20 energy are worth $40, while $43.50 in the jars give only $21.75 more than the
    // free half. The next tip makes the open panel reckon anew.
    ShopDataManager::Get().mainShopDataSo.shop.energyToCash = 2; // 20 energy for $22 more would lose now
    Jar().CollectTip(1, 1, false);
    EXPECT_EQ(Engine::WhyNotTap(Panel(), "TipsForEnergy"), "not shown");
}

TEST_F(TipsTest, FourWatchedAdvertisementsClaim70AndTheNextClaimBeginsAnew)
{
    OpenWith(70);
    // Closed too early, so it is still 0 of the 4 that $70 take.
    Watch("Claim", 2);
    EXPECT_THAT(Engine::ShownTexts(Panel()), Contains("Claim 0/4"));
    for (int ad = 0; ad < 3; ++ad) Watch("Claim");
    // Closing the panel keeps the three that were watched; the money comes only with the fourth.
    Press("Close");
    OpenWith(0);
    EXPECT_THAT(Engine::ShownTexts(Panel()), Contains("Claim 3/4"));
    EXPECT_EQ(Prefs::UserCash(), 100);
    Watch("Claim");
    EXPECT_EQ(Prefs::UserCash(), 170);
    OpenWith(50);
    EXPECT_THAT(Engine::ShownTexts(Panel()), Contains("Claim 0/2"));
}

TEST_F(TipsTest, ACardExplainsTheJarWhenItsPanelFirstOpensAndOneEnterClosesOnlyThat)
{
    const auto hasCard = [] { return Engine::World::Current().Find<TutorialPanel>() != nullptr; };
    Prefs::Write("InteractTipJar", 0);
    OpenWith(10);
    world.Advance(0.5);
    ASSERT_TRUE(hasCard());
    EXPECT_THAT(Engine::ShownTexts(), testing::Contains("Press E at the jar on the till to collect the tips."));
    // Enter must reach the card alone, or the panel behind it would close or claim as well.
    world.Strike(Engine::Key::Enter, 1);
    EXPECT_FALSE(hasCard());
    EXPECT_TRUE(Panel()->IsPanelActive());
    EXPECT_EQ(Prefs::TipJarCollectedAmount(), 10);
    Press("Close");
    OpenWith(10);
    EXPECT_FALSE(hasCard());
}

TEST_F(TipsTest, TheClassicJarPaysOnceForFreeOnceForAnAdvertisementAndThenAfterMidnight)
{
    BeClassic();
    std::tm evening = Engine::Time::Local();
    evening.tm_hour = 23, evening.tm_min = 58, evening.tm_sec = 0;
    // Two minutes before local midnight. About 28 seconds pass up to the countdown check, which
    // leaves some 1:32, and the 100 seconds after it lead past midnight.
    Engine::Time::SetUtc(Engine::Time::FromLocal(evening));
    OpenWith(37.5f);
    Press("Claim");
    EXPECT_EQ(Prefs::UserCash(), 137.5f);
    OpenWith(60);
    Watch("Claim", 2);
    EXPECT_EQ(Prefs::UserCash(), 137.5f);
    Watch("Claim");
    EXPECT_EQ(Prefs::UserCash(), 197.5f);

    OpenWith(50);
    EXPECT_EQ(Engine::WhyNotTap(Panel(), "Claim"), "not shown");
    EXPECT_THAT(Engine::ShownTexts(Panel()), Contains(testing::StartsWith("00:01:")));
    world.Advance(100);
    Press("Claim");
    EXPECT_EQ(Prefs::UserCash(), 247.5f);
}

TEST_F(TipsTest, TheClaimsOfADayComeBackOnlyOnALaterOne)
{
    std::tm noon{};
    // Years count from 1900 and months from 0, so this is the day written 26-03-01 in the rows.
    noon.tm_year = 126, noon.tm_mon = 2, noon.tm_mday = 1, noon.tm_hour = 12;
    Engine::Time::SetUtc(Engine::Time::FromLocal(noon));
    // An earlier or unreadable day gives the claims back. Today keeps them, and so does tomorrow,
    // so setting the clock back by a day gains nothing. A day far ahead is replaced by today with
    // the claims still used up, so the player needn't wait for it to come.
    const struct { const char *saved, *after; int claims; } rows[] = {
        {"26-02-28", "26-03-01", 0}, {"26-03-01", "26-03-01", 2}, {"26-03-02", "26-03-02", 2}, {"soon", "26-03-01", 0},
        {"40-01-01", "26-03-01", 2}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.saved);
        Prefs::SetLastDateFreeTipOffered(row.saved);
        Prefs::SetTipClaimCountToday(2);
        RenewDailyTipClaims();
        EXPECT_EQ(Prefs::TipClaimCountToday(), row.claims);
        EXPECT_EQ(Prefs::LastDateFreeTipOffered(), row.after);
    }
}

TEST_F(TipsTest, OnlyAnOwnedSkinIsAppliedAndItStaysWithTheTipsOverARestart)
{
    EXPECT_EQ(SkinOf(Jar()), "TipJar_Improved");
    PurchaseTipJarSkin(2);
    SeasonPassManager::Get().currentSeasonPassName = SeasonNameType::Love2025;
    EXPECT_THAT(OfferedTipJarSkins(), ElementsAre(0, 2, 6, 7));
    OpenWith(60);
    Press("TipJarChange");
    // Offered but not owned, so applying it changes nothing.
    Press("TipJar2Love25");
    Press("LookApply");
    EXPECT_EQ(SkinOf(Jar()), "TipJar_Improved");
    Press("TipJar_Xmas_2");
    Press("LookApply");
    EXPECT_EQ(SkinOf(Jar()), "TipJar_Xmas_2");
    EXPECT_TRUE(UIManager::Get().tipJarPanelImproved->IsPanelActive());
    EXPECT_FALSE(UIManager::Get().tipJarPanel->IsPanelActive());
    EXPECT_FALSE(Hub().CanInteract());

    PurchaseTipJarSkin(7); // a present doesn't replace it
    Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(2));
    // Objects found before the restart may be gone, so the checks below ask for Jar() anew.
    world.Restart();
    world.WaitForSplash();
    world.Advance(1);
    EXPECT_EQ(SkinOf(Jar()), "TipJar_Xmas_2");
    EXPECT_GT(CoinsIn(Jar()), 0);
}
