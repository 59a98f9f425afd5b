/*
 * Follows an interstitial from its cause to its payment: an action or a served customer makes
 * AdsCaller announce it, a countdown runs, and AdsManager opens it through the scripted
 * advertising service. The fixture prepares a store where one is due at once. Tests then trigger
 * AdsCaller directly or by playing, advance the world's time, and compare the texts on the screen
 * with the number of advertisements opened. That number counts rewarded ones too, so tests with
 * several cases set it back to 0.
 */
#include "engine/physics/Collider.h"
#include "engine/services/Services.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/kit/Panels.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/ads/AdsManager.h"
#include "game/play/UIManager.h"
#include "tests/customers/Shoppers.h"
#include "tests/customers/till/Server.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
namespace
{
/// A store of level 3 whose gap between interstitials is over. The player closes each one after 6 s.
class AdsCallerTest : OwnTables, public ShoppersTest
{
protected:
    // OwnTables is the first base, so the changed table is in place before ShoppersTest is
    // constructed. The tests below count with its 40 customers and 240 s.
    AdsCallerTest()
        : OwnTables{{"smart_configs.json", "interstitials_abtest", {{"introCustomersActive", 40}, {"timeIntervalPassive", 240}}}}
    {
        script.emptyUnits.clear();
        script.closedAfter = 6;
        world.Advance(20); // the tuned rules have come
        Prefs::SetUserLevel(3);
        Customers().enableInteractions = false;
        MakeOneDue();
    }

    static AdsManager& Ads() { return AdsManager::Get(); }
    static InterstitialAdsConfig& Rules() { return Ads().InterstitialAdsConfig; }
    // Waits until an interstitial is loaded and no panel disturbs, then ends the gap early. A
    // failed ASSERT_TRUE leaves only this method, so the gap stays and the caller goes on.
    void MakeOneDue()
    {
        const auto mayCome = [] { return Ads().InterstitialAdAvailableIfNotDoRequest() && Panels::IsLeftInPeace(); };
        ASSERT_TRUE(world.AdvanceUntil(mayCome, 120));
        Ads().BypassAdsGapTimer();
    }
    // Looks for a part of a text, so words may be surrounded by markup: ">5<" finds a digit
    // between two tags.
    static bool Shows(const std::string& words)
    {
        return std::ranges::any_of(Engine::ShownTexts(), [&](const std::string& text) { return text.find(words) != std::string::npos; });
    }
    static bool Announces() { return Shows("AD break in"); }
    void BringACustomer()
    {
        // One apple makes one scan enough to empty the till, on which TryToScan relies.
        OneWhoCarries({{.itemType = ItemType::Apple, .price = 1}});
        ASSERT_TRUE(server.WaitForGoods());
    }
    /// False when the scan was refused.
    bool TryToScan()
    {
        world.Strike(Engine::Key::E);
        return !Server::Till().HasItems();
    }

    Engine::AdScript& script = Engine::LocalServices::Current().ads;
    Server server{world};
};
}

TEST_F(AdsCallerTest, AnActionBringsOneAfter5SecondsOfWarningAndThenNoneFor4Minutes)
{
    ShopManager::Get().shopGate->ShopOpenCloseClicked();
    // Looks in the middle of each second, at 0.5, 1.5 and so on up to 4.5 s, where the digit can't
    // be just changing.
    for (const char* left : {">5<", ">4<", ">3<", ">2<", ">1<"})
    {
        world.Advance(0.5);
        EXPECT_TRUE(Shows(left)) << left;
        EXPECT_EQ(script.opened, 0);
        AdsCaller::Get().ActionFinished(); // doesn't start it again
        world.Advance(0.5);
    }
    // Now 12 s have passed: 5 of warning, 6 of advertisement and 1 to spare.
    world.Advance(7);
    EXPECT_EQ(script.opened, 1);
    EXPECT_FALSE(Announces());

    // 242 s after the first action the gap of 240 s is still on, as the advertisement opened at
    // about 5 s. At 254 s it is over, whether counted from the opening (245) or the closing (251).
    world.Advance(230);
    AdsCaller::Get().ActionFinished();
    EXPECT_FALSE(Announces());
    world.Advance(12);
    UIManager::Get().onNewDayStart.Raise();
    EXPECT_TRUE(Announces());
}

TEST_F(AdsCallerTest, NothingIsAnnouncedThatMayNotCome)
{
    // Each hindrance is put on and then lifted, so that the second half proves it was the only
    // thing in the way.
    const struct { const char* why; std::function<void(bool)> hinder; } kCases[] = {
        {"level 2", [](bool on) { Prefs::SetUserLevel(on ? 2 : 3); }},
        {"switched off", [](bool on) { Rules().enabled = !on; }},
        {"blocked", [](bool on) { Ads().SetBlockAllNonOptionalAds(on); }},
        {"by timer only", [](bool on) { Rules().triggerLogicPassive = on ? "timer" : "onAction"; }},
        {"at the till", [&](bool on) { on ? server.StepBehindTheTill() : server.Leave(); }}};
    for (const auto& c : kCases)
        for (const bool isHindered : {true, false})
        {
            c.hinder(isHindered);
            AdsCaller::Get().ActionFinished();
            EXPECT_EQ(Announces(), !isHindered) << c.why;
            // Called off before it opens, because an advertisement that was shown would start a
            // new gap and silence the following cases.
            AdsCaller::Get().CancelInvokedAutoAd();
            world.Advance(11);
        }
}

TEST_F(AdsCallerTest, OpeningAPanelCallsItOffAndClosingItBringsTheNextAfter10Seconds)
{
    ShopManager::Get().shopGate->ShopOpenCloseClicked();
    world.Advance(2);
    Engine::Tap("Settings");
    EXPECT_FALSE(Announces());
    // Longer than the 3 s left of the countdown, which must not survive behind the panel.
    world.Advance(15);
    world.Strike(Engine::Key::Escape);
    // Nothing happens 9 s after closing the panel, and after 11 s the announcement is back without
    // another action.
    world.Advance(9);
    EXPECT_FALSE(Announces());
    world.Advance(2);
    EXPECT_TRUE(Announces());
}

TEST_F(AdsCallerTest, WhoWatchesAnotherMeanwhileOrStepsBehindTheTillHearsNoMoreOfIt)
{
    // The 1 is the rewarded advertisement itself; the interstitial that was counting down must add
    // nothing. The till comes last because the player stays there.
    const struct { std::function<void()> happens; int opened; } kCases[] = {
        {[] { Ads().PlayRewardedAd(AdCallLocation::FreeCash, {}); }, 1}, {[&] { server.StepBehindTheTill(); }, 0}};
    for (const auto& [happens, opened] : kCases)
    {
        // Needed for each case, since an advertisement shown in the case before may have begun a
        // new gap.
        MakeOneDue();
        AdsCaller::Get().ActionFinished();
        ASSERT_TRUE(Announces());
        script.opened = 0;
        happens();
        world.Advance(7.1);
        EXPECT_FALSE(Announces());
        world.Advance(10);
        EXPECT_EQ(script.opened, opened);
    }
}

TEST_F(AdsCallerTest, WhatWasPromisedIsPaidForMoreThan5SecondsOfWatching)
{
    // The promise appears in all three cases, but the last one is closed after 2 s and pays
    // nothing.
    const struct { int cash, energy; double watched; const char* promise; float cashGain; int energyGain; } kCases[] = {
        {50, 7, 6, "<sprite index=\"1\">+ 50", 50, 0}, {0, 7, 6, "<sprite index=\"0\">+ 7", 0, 7}, {50, 0, 2, "+ 50", 0, 0}};
    for (const auto& c : kCases)
    {
        Rules().cashReward = c.cash;
        Rules().gemsReward = c.energy;
        script.closedAfter = c.watched;
        // Balances carry over from case to case, so only the difference is compared.
        const float cash = Prefs::UserCash();
        const int energy = Prefs::UserEnergy();
        MakeOneDue();
        AdsCaller::Get().ActionFinished();
        EXPECT_TRUE(Shows(c.promise)) << c.promise;
        // Covers 5 s of warning and up to 6 s of watching.
        world.Advance(13);
        EXPECT_EQ(Prefs::UserCash() - cash, c.cashGain) << c.promise;
        EXPECT_EQ(Prefs::UserEnergy() - energy, c.energyGain) << c.promise;
    }
}

TEST_F(AdsCallerTest, WhereInterstitialsEarnCashACardSaysSoFirstAndGoesAgain)
{
    // The variant must be set before the reward is read, because the amount belongs to it.
    ABTestData::SetVariant(ABTestType::RewardsForInterstitials, ABTestData::GetABTestVariant(ABTestType::RewardsForInterstitials).back());
    const int reward = ABTestData::GetABTestIntValue(ABTestType::RewardsForInterstitials);
    ShopManager::Get().shopGate->ShopOpenCloseClicked();
    // Without the card the advertisement would have opened after 5 s; here the reward is still
    // being shown and nothing has opened.
    world.Advance(6.5);
    EXPECT_TRUE(Shows(fmt::format("+ {}", reward)));
    EXPECT_EQ(script.opened, 0);
    world.Advance(9);
    EXPECT_EQ(script.opened, 1);
    EXPECT_FALSE(Shows("AdBreak"_text));
    // The player starts with 40 and is paid the reward once.
    EXPECT_EQ(Prefs::UserCash(), float(40 + reward));
}

TEST_F(AdsCallerTest, ItWaitsUntilAHeldRackStandsAndComesOnce)
{
    Rules().cashReward = 50;
    ProductRack& rack = *RackOf(RackType::VegetableRack);
    world.WalkUpTo(*rack.Owner());
    // The countdown starts before the rack is lifted and runs out while it is held, so the
    // advertisement has to wait.
    AdsCaller::Get().ActionFinished();
    world.Strike(Engine::Key::E, 1.4);
    world.Advance(8);
    AdsCaller::Get().CancelInvokedAutoAd();
    AdsCaller::Get().ActionFinished(); // a second countdown ends in the same wait
    world.Player()->SetPosition({7, 0, 10.5f});
    world.LookAt({7, -1, 12});
    world.Advance(8);
    EXPECT_EQ(script.opened, 0);

    Engine::Tap("PlaceHere");
    // Time enough for two advertisements of 6 s, yet the two countdowns together may bring just
    // one.
    world.Advance(20);
    EXPECT_EQ(script.opened, 1);
    EXPECT_NEAR(rack.SavedPose().position.x, 7, 0.3f);
    // 40 at the start and 50 for a single advertisement.
    EXPECT_EQ(Prefs::UserCash(), 90);
}

TEST_F(AdsCallerTest, WhoIsInterruptedWhileStockingKeepsTheBoxAndLosesNoUnit)
{
    ProductBox* box = BoxAt(ItemType::Apple, {0, 0.2f, 11});
    Take(*box);
    const int units = box->ItemsCount();
    ProductShelf& shelf = *RackOf(RackType::VegetableRack)->GetShelves()[2];
    world.WalkUpTo(*shelf.GetRack()->Owner());
    world.LookAt(shelf.Get<Engine::Collider>()->WorldBounds().Centre());
    AdsCaller::Get().ActionFinished();
    // Leaves about 0.6 s of the countdown, so the advertisement opens while E is held and the
    // stocking is under way.
    world.Advance(4.4);
    world.Strike(Engine::Key::E, 2); // let go behind the advertisement
    const int left = box->ItemsCount();
    world.Advance(10);
    EXPECT_EQ(script.opened, 1);
    EXPECT_EQ(Hub().interactionPicked.Get(), box);
    // Some units have gone to the shelf and some are still in the box, which proves that the
    // interruption fell in the middle.
    EXPECT_THAT(left, testing::AllOf(testing::Gt(0), testing::Lt(units)));
    EXPECT_EQ(box->ItemsCount(), left);
    // What left the box must be on the shelf, so no unit is lost or doubled.
    EXPECT_EQ(shelf.ItemCount(), units - left);
}

TEST_F(AdsCallerTest, ByActionOneComesBeforeTheNextScan)
{
    Rules().triggerLogicActive = "onAction";
    Rules().introCustomersActive = 12;
    Ads().SetAdsGapTime(1000); // the very first waits for no gap
    server.StepBehindTheTill();
    // These 11 and the one served by hand make the 12 customers of the introduction.
    for (int served = 0; served < 11; ++served) AdsCaller::Get().CustomerProcessed();
    BringACustomer();
    server.Serve();
    EXPECT_EQ(script.opened, 0);

    BringACustomer();
    // The scan is held back for the advertisement, so the goods stay on the till until it is over.
    EXPECT_FALSE(TryToScan());
    world.Advance(7);
    EXPECT_EQ(script.opened, 1);
    server.Serve();

    // More than 12 customers again, but now the gap of 1000 s holds the next one back and the scan
    // goes through.
    for (int served = 0; served < 20; ++served) AdsCaller::Get().CustomerProcessed();
    BringACustomer();
    EXPECT_TRUE(TryToScan()) << "from now on the gap counts";
}

TEST_F(AdsCallerTest, ANewPlayerServes39CustomersInPeaceAndThenOneComesWhenTheLineIsEmpty)
{
    server.StepBehindTheTill();
    for (int served = 0; served < 38; ++served) AdsCaller::Get().CustomerProcessed();
    // All three come together, so the line is not empty until the last is served.
    for (int customer = 0; customer < 3; ++customer) OneWhoCarries({{.itemType = ItemType::Apple, .price = 1}});
    // The 39th customer is too early. The 40th completes the introduction, but the third is still
    // waiting; after the 41st the line is empty and the advertisement comes.
    for (const int opened : {0, 0, 1})
    {
        ASSERT_TRUE(server.WaitForGoods());
        EXPECT_EQ(script.opened, 0);
        server.Serve();
        world.Advance(0.5);
        EXPECT_EQ(script.opened, opened);
    }
}

TEST_F(AdsCallerTest, NobodyIsKeptAtTheTill)
{
    const struct { const char* what; bool enabled, opens, isPassiveFirst; int opened; } kCases[] = {
        {"a countdown", true, true, false, 1},
        {"a passive one was counting down", true, true, true, 1},
        {"one that doesn't open", true, false, false, 0},
        {"switched off", false, true, false, 0}};
    Rules().triggerLogicActive = "onAction";
    Rules().countdownTimerActive = 3;
    // With both counts at 0 an active one is due without a single customer being served.
    Rules().introCustomersActive = Rules().customerCount = 0;
    for (const auto& c : kCases)
    {
        SCOPED_TRACE(c.what);
        script.opened = 0;
        script.opens = c.opens;
        Rules().enabled = c.enabled;
        MakeOneDue();
        if (c.isPassiveFirst) AdsCaller::Get().ActionFinished();
        server.StepBehindTheTill();
        world.Advance(6);
        // Standing at the till opens nothing by itself, and a passive countdown begun before has
        // been dropped.
        EXPECT_EQ(script.opened, 0);
        world.Strike(Engine::Key::Escape);
        world.Advance(11);
        // With the rules on, the first Escape makes way for the advertisement and the player is
        // still at the till afterwards, even if it couldn't open. With them off the first Escape
        // already leaves.
        EXPECT_EQ(Server::Till().IsActivatedByUser(), c.enabled);
        if (c.enabled) world.Strike(Engine::Key::Escape);
        world.Advance(8);
        EXPECT_FALSE(Server::Till().IsActivatedByUser());
        EXPECT_EQ(script.opened, c.opened);
    }
}
}
