/*
 * Checks the panels and hints that several parts of the game share: the build panel, the held
 * item's line, the teaching hands, the offers for advertisements and the developers' panel. Tests
 * set the state through preferences or test variants, call hub as the game would and read which
 * buttons can be tapped, which texts are shown or what was paid. Begin comes first in the plain
 * tests, while the group with advertisements prepares its preferences and then starts in its own
 * SetUp. An empty answer from WhyNotTap stands for a button that can be tapped.
 */
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "engine/ui/Tap.h"
#include "engine/ui/WorldPin.h"
#include "engine/visual/Camera.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/kit/ads/AdsManager.h"
#include "game/play/BuildPanel.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "tests/kit/GameUi.h"
#include "tests/scene/dev/Developer.h"
#include "tests/store/Stock.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using Engine::ShownTexts;
using testing::Contains;
using testing::Not;

namespace
{
struct SharedPanelsTest : testing::Test, GameUi
{
};
}

TEST_F(SharedPanelsTest, TheBuildPanelHasTheButtonsForWhatIsPlaced)
{
    Begin();
    // In these rows only the cash counter heeds the sellable flag. A rack has Sell even without
    // it, a box and ground decor lack it even with it, and wall decor cannot be turned.
    const struct { BuildPanelType type; bool sellable; const char* shown; } rows[] = {
        {BuildPanelType::Box, true, "TurnLeft TurnRight PlaceHere Cancel "},
        {BuildPanelType::Rack, false, "Sell TurnLeft TurnRight PlaceHere Cancel "},
        {BuildPanelType::CashCounter, false, "TurnLeft TurnRight PlaceHere Cancel "},
        {BuildPanelType::CashCounter, true, "Sell TurnLeft TurnRight PlaceHere Cancel "},
        {BuildPanelType::WallDecor, true, "Sell PlaceHere Cancel "},
        {BuildPanelType::GroundDecor, true, "TurnLeft TurnRight PlaceHere Cancel "}};
    for (const auto& row : rows)
    {
        hub->ShowStoreBuildPanel(row.type, row.sellable);
        app.Advance(0.3);
        std::string shown;
        // Builds one string from the buttons that can be tapped, each followed by a space, which
        // is why the expected texts end with one.
        for (const char* name : {"Sell", "TurnLeft", "TurnRight", "PlaceHere", "Cancel"})
            if (Engine::WhyNotTap(hub->buildPanel.Get(), name).empty()) shown += name + std::string(" ");
        EXPECT_EQ(shown, row.shown) << Engine::NameOf(row.type);
        EXPECT_TRUE(CanInteract()); // the store stays in reach
    }
    hub->CloseStoreBuildPanel(true);
    app.Advance(0.3);
    EXPECT_FALSE(hub->buildPanel->Owner()->IsActive());
}

TEST_F(SharedPanelsTest, WhatIsHeldIsNamedUntilItIsPutAway)
{
    Begin();
    hub->ShowItemInBoxText("Milk", "🥛", 12);
    hub->ShowItemInBoxText("Sugar");
    app.Advance(0.5);
    // The second call does not replace the first: both items and the count given for the first are
    // in view together.
    EXPECT_THAT(ShownTexts(canvases.hud), testing::IsSupersetOf(std::vector<std::string>{"Milk"_text, "Count: 12", "Sugar"}));
    hub->HideIteminBoxText();
    app.Advance(0.2);
    EXPECT_THAT(ShownTexts(canvases.hud), Not(Contains("Milk"_text)));
}

TEST_F(SharedPanelsTest, HandsTeachTheFirstCheckoutOnceAndOnlyToNewPlayers)
{
    Begin();
    CashCounterManager::anyCounterActivatedByUser = true;
    // A single point of experience is enough for the player no longer to count as new.
    Prefs::SetUserXp(1);
    hub->ShowCheckOutTutorial(true);
    EXPECT_FALSE(hub->itemPickHand->IsActive());
    Prefs::SetUserXp(0);
    hub->ShowCheckOutTutorial(true);
    EXPECT_TRUE(hub->itemPickHand->IsActive());
    // Completing one item silences its own hand for good, while the hand for the cash has an item
    // of its own and is still shown below.
    hub->CompleteTutorialItem("SelectItems");
    hub->ShowCheckOutTutorial(true);
    EXPECT_FALSE(hub->itemPickHand->IsActive());
    hub->ShowCheckOutTutorial(false);
    EXPECT_TRUE(hub->cashPickHand->IsActive());
    hub->CompleteTutorialItem("SelectCash");
    hub->ShowCheckOutTutorial(false);
    EXPECT_FALSE(hub->cashPickHand->IsActive());
}

TEST_F(SharedPanelsTest, TheTestOfImprovedHiringGivesTheCashiersLicenceAtItsLevel)
{
    Begin();
    // Held as a reference on purpose: the purchase made by the call further down is read through
    // it.
    const Service& hiring = ShopDataManager::Get().GetService(ServicesType::HiringEmployeeOrCashier);
    // The order matters, since a purchase is not taken back between the rows. The one row that
    // gives the licence has to be the last.
    const struct { const char* variant; int levelsMissing; bool given; } rows[] = {
        {"control_improved_hiring_false", 0, false}, {"test_improved_hiring_true", 1, false}, {"test_improved_hiring_true", 0, true}};
    for (const auto& row : rows)
    {
        ABTestData::SetVariant(ABTestType::ImprovedCashierHiring, row.variant);
        Prefs::SetUserLevel(hiring.level - row.levelsMissing);
        hub->CheckImprovedCashierHiringServices();
        EXPECT_EQ(hiring.purchased, row.given) << row.variant << row.levelsMissing;
    }
}

TEST_F(StockTest, RecountingTheFurnitureAddsRacksInBoxesToThoseThatStandAndNeverDoubles)
{
    const RackType dry = RackType::DryRack;
    Boxes().SpawnRackBox(ShopDataManager::Get().GetItemIndex(dry, VariationType::Single, DesignType::Default), 2, -1);
    // The second recount would raise the number if the boxed racks were added to the previous
    // total instead of to those that stand.
    for (int i = 0; i < 2; ++i) UIManager::Get().UpdateFurnitureUI();
    EXPECT_EQ(Layout().GetFurnitureCount(dry, VariationType::Single, DesignType::Default), 3);
}

TEST_F(SharedPanelsTest, AHandShowsACustomerWhoIsNearAndInFront)
{
    Begin();
    Engine::Object* player = Engine::World::Current().Create();
    player->Add<PlayerInteractionController>();
    player->Add<Engine::Camera>()->GoLive();
    Engine::Object* customer = Engine::World::Current().Create();
    // The player stays where it was created and looks along the positive axis, so 3 is near and in
    // front, -3 is near but behind and 5 is in front but too far.
    const struct { float ahead; bool shown; } rows[] = {{3, true}, {-3, false}, {5, false}};
    for (const auto& row : rows)
    {
        customer->SetPosition({0, 0, row.ahead});
        hub->ShowCustomerInteractionTutorial(true, customer);
        hub->CustomerInteractionTutorial();
        EXPECT_EQ(hub->customerInteractionHand->IsActive(), row.shown) << row.ahead;
    }
}

// With advertisements

namespace
{
struct OffersTest : SharedPanelsTest
{
    // The preferences are set before Begin so that the game already starts with level 5 and 50
    // energy. Advertisements run for 6 seconds here, which the tests count as watched to the end.
    void SetUp() override
    {
        Engine::LocalServices::Current().ads.closedAfter = 6;
        Prefs::SetUserLevel(5);
        Prefs::SetUserEnergy(50);
        Begin(3);
    }
    // Plays for the given time, then hides the app and shows it again. The frame in between lets
    // the game live through the hidden state, and the last second lets an offer appear.
    void ComeBackAfter(double seconds)
    {
        app.Advance(seconds);
        app.SetPaused(Engine::Application::kHidden, true);
        app.Frame(0.1);
        app.SetPaused(Engine::Application::kHidden, false);
        app.Advance(1);
    }
    // Any text among the messages counts as an offer, so a test using this must not cause other
    // messages.
    bool IsOffered() const { return !Engine::ShownTexts(canvases.messages).empty(); }
};
}

TEST_F(OffersTest, WhoComesBackIsOfferedEnergyForAnAdvertisementAtMostEvery30Seconds)
{
    ComeBackAfter(60);
    EXPECT_FALSE(IsOffered()); // this player's test gives nothing
    ABTestData::SetVariant(ABTestType::InterstitialAppOpen, "test_inter_app_open_reward_5");
    ComeBackAfter(1);
    EXPECT_THAT(ShownTexts(canvases.messages), Contains("+5"));
    // The offer is announced before it is earned: the energy is still 50 and becomes 55 once the
    // advertisement has run its 6 seconds.
    EXPECT_EQ(Prefs::UserEnergy(), 50);
    app.Advance(10);
    EXPECT_EQ(Prefs::UserEnergy(), 55);
    EXPECT_FALSE(IsOffered());
    // About 21 seconds have passed since the offer, which is too soon. The next return comes after
    // about 42 and is offered energy again.
    ComeBackAfter(10);
    EXPECT_FALSE(IsOffered());
    ComeBackAfter(20);
    EXPECT_TRUE(IsOffered());
}

TEST_F(OffersTest, TheBannerComesAfterLoadingButNotOnATablet)
{
    Prefs::SetUserLevel(3);
    app.Advance(6);
    EXPECT_TRUE(AdsManager::BannerIsVisible);
    Engine::Services::ThisDevice().isTablet = true;
    // The banner is already visible here, so the check has to remove it and not merely refrain
    // from showing it.
    hub->CheckAndShowBanner();
    EXPECT_FALSE(AdsManager::BannerIsVisible);
}

TEST_F(OffersTest, TheDaysExtraIncomeIsPaidForWatchingToTheEnd)
{
    // Closed after 2 seconds, the advertisement pays nothing and the day stays 1. Watched for 6,
    // it brings the cash from 40 to 260 and the next day begins.
    const struct { double closedAfter; float cash; int day; } rows[] = {{2, 40, 1}, {6, 260, 2}};
    for (const auto& row : rows)
    {
        Engine::LocalServices::Current().ads.closedAfter = row.closedAfter;
        Prefs::SetInDayCustomerIncome(200);
        // The row without payment leaves the panel open, and the next row goes on with it instead
        // of completing the day twice.
        if (!hub->FullScreenVisible()) hub->dayEndPanelHandlerBasic->DayCompleted();
        app.Advance(0.5);
        Engine::Tap("WatchAd");
        app.Advance(8);
        EXPECT_EQ(Prefs::UserCash(), row.cash);
        EXPECT_EQ(Prefs::DayCount(), row.day);
    }
}

TEST_F(SharedPanelsTest, ElevenQuickTapsAndThePasswordOpenTheDevelopersPanel)
{
    const Developer::UsesTestBuild tools;
    Engine::Settings::Set("developerPassword", "sesame");
    Begin();
    // Taps the clock at an even pace; the time between the taps decides whether they count as one
    // series.
    const auto tap = [&](int times, double apart) {
        for (int i = 0; i < times; ++i)
        {
            Engine::Tap("Clock");
            app.Advance(apart);
        } };
    tap(10, 0.5);
    EXPECT_EQ(Engine::WhyNotTap(canvases.hud, "OpenTools"), "not shown");
    tap(1, 0.5);
    EXPECT_EQ(Engine::WhyNotTap(canvases.hud, "OpenTools"), "");
    Engine::Tap("Password");
    // The first part alone is refused and the field keeps it, so the second part completes the
    // word. That is why the button must still be there at the beginning of each round.
    for (const char* part : {"sesa", "me"})
    {
        EXPECT_EQ(Engine::WhyNotTap(canvases.hud, "OpenTools"), "");
        Engine::Input::Current().Type(part);
        // One frame lets the field take in the typed letters before the button reads them.
        app.Frame(0.02);
        Engine::Tap("OpenTools");
    }
    EXPECT_EQ(Engine::WhyNotTap(canvases.hud, "OpenTools"), "not shown");
    app.Advance(0.3);
    EXPECT_EQ(Engine::WhyNotTap(canvases.panels, "Add Cash"), "");
    Engine::Tap("Close");
    app.Advance(0.3);
    tap(12, 1.1); // too slow
    EXPECT_EQ(Engine::WhyNotTap(canvases.hud, "OpenTools"), "not shown");
}
