/*
 * Drives the heads-up display and its neighbours (icon columns, star flights, fades, messages at
 * the lower edge) and reads the outcome from shown texts, alpha values, areas and stored balances.
 * The fixture starts the game's UI with Begin before each test and only then takes the HUD from
 * hub, so nothing may use the pointer earlier. Tests trigger a change, step time with app.Advance
 * and look between the steps, because much of what they check is an animation halfway or just
 * finished. The waits are therefore part of the expectation: a longer animation breaks a check
 * even if its end state is right.
 */
#include "engine/core/Log.h"
#include "engine/services/Services.h"
#include "engine/ui/Tap.h"
#include "game/economy/MoneyRules.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/CurrencyCollector.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/ads/AdBreakPrompt.h"
#include "game/play/DayClock.h"
#include "game/play/HUDPanelManager.h"
#include "tests/kit/GameUi.h"

using namespace Marrowby;
using Engine::ShownTexts;
using testing::Contains;
using testing::Not;

namespace
{
struct HudTest : testing::Test, GameUi
{
    HUDPanelManager* hud = nullptr;

    void SetUp() override
    {
        Begin();
        hud = hub->HUDPanelManager.Get();
    }
    std::vector<std::string> Shown() const { return ShownTexts(hud); }
};
}

// The stored balance is clamped while the shown and the unsaved change are not: 30 with a change
// of -50 is stored as 0, yet the text says -$50 and the unsaved cash holds -50.
TEST_F(HudTest, ABalanceNeverFallsBelowZeroAndTheChangeIsShownInFull)
{
    // A null change_ means that no floating text may appear, which is the case for a change
    // without animation and for a change of zero.
    const struct { float before, change; bool animated; const char *balance, *change_; float after; } rows[] = {
        {30, -50, true, "$0", "-$50", 0}, {1200, 34.5f, true, "$1,234.50", "+$34.50", 1234.5f}, {40, 10, false, "$50", nullptr, 50},
        {40, 0, true, "$40", nullptr, 40}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.change);
        Prefs::SetUserCash(row.before);
        // The unsaved cash adds up changes, so it starts from 0 here to equal this row's change
        // alone.
        Prefs::SetUserUnSavedCash(0);
        // Counted before the change, so that the same number two seconds later proves that the
        // floating text is gone.
        const size_t texts = Shown().size();
        hud->AddUpdate_CashCount(row.change, row.animated);
        EXPECT_EQ(Prefs::UserCash(), row.after);
        EXPECT_EQ(Prefs::UserUnSavedCash(), row.change);
        EXPECT_THAT(Shown(), Contains(row.balance));
        if (row.change_) EXPECT_THAT(Shown(), Contains(row.change_));
        else EXPECT_EQ(Shown().size(), texts);
        app.Advance(2);
        EXPECT_EQ(Shown().size(), texts); // it goes by itself
    }
    // Energy follows the same rule: 3 less 5 is stored as 0, while the text still says -5.
    Prefs::SetUserEnergy(3);
    hud->AddUpdate_UserEnergy(-5);
    EXPECT_EQ(Prefs::UserEnergy(), 0);
    EXPECT_THAT(Shown(), Contains("-5"));
}

TEST_F(HudTest, AChangeOfTheBalanceLeavesTheDeliveryOnItsWayInSight)
{
    // Returns the left end of the floating gain 0.3 seconds after it was triggered, while it is
    // still on screen. Without a matching text it returns 0.
    const auto leftEndOfGain = [this](float gain, std::string_view shown) {
        hud->AddUpdate_CashCount(gain, true);
        app.Advance(0.3);
        float left = 0;
        Engine::WidgetOf(hud)->VisitShown([&](Engine::Widget& widget) {
            if (const auto* text = dynamic_cast<const Engine::Text*>(&widget); text && text->Shown() == shown) left = text->Area().low.x; });
        return left;
    };
    // Without room made above the grid, the gain starts left of the right end of the balances.
    // Afterwards it must start at or beyond that end, for the short text as well as for the longer
    // one with thousands and cents.
    EXPECT_LT(leftEndOfGain(5, "+$5"), hud->BalancesArea().high.x);
    HUDButtonHolder::Instance()->MakeRoomAboveVerticalGrid(true); // it stands below the balances
    EXPECT_GE(leftEndOfGain(5, "+$5"), hud->BalancesArea().high.x);
    EXPECT_GE(leftEndOfGain(1234.5f, "+$1,234.50"), hud->BalancesArea().high.x);
}

TEST_F(HudTest, AGainOfExperienceSendsStars)
{
    // The rows stand in pairs on both sides of a step, such as 19 for one star and 20 for two, and
    // the last shows that a huge gain still sends only 20.
    const struct { int xp, stars; } rows[] = {{4, 0}, {5, 1}, {19, 1}, {20, 2}, {49, 2}, {50, 3}, {499, 3}, {500, 4}, {1000, 5}, {16000000, 20}};
    for (const auto& row : rows) EXPECT_EQ(StarsFor(row.xp), row.stars) << row.xp;

    // 60 lies between 50 and 499, so three stars fly, and the text may not come before they
    // arrive: absent after one second, there after three.
    hub->AddUpdate_UserXp(60);
    app.Advance(1);
    EXPECT_THAT(Shown(), Not(Contains("+60")));
    app.Advance(2);
    EXPECT_THAT(Shown(), Contains("+60")); // when they have landed
    // Fewer than 5 points send no star, so there is no landing to wait for and the text is there
    // without any time passing.
    hub->AddUpdate_UserXp(4);
    EXPECT_THAT(Shown(), Contains("+4"));

    Engine::LogCapture log;
    hud->PlayXpAddAnimation(-1);
    EXPECT_TRUE(log.Contains("UserXp unexpectedly negative"));
}

TEST_F(HudTest, EachFlightCallsBackWhenItsOwnStarsHaveLanded)
{
    int landed = 0;
    std::vector<std::string> ended;
    CurrencyCollector& stars = *CurrencyCollector::Instance();
    const Engine::Subscription counting = stars.onOneCurrencyMoved.Add([&](int) { ++landed; });
    // With no stars to wait for, the callback runs inside the call itself.
    stars.Collect(0, [&] { ended.push_back("none"); });
    EXPECT_THAT(ended, testing::ElementsAre("none"));
    stars.Collect(25, [&] { ended.push_back("many"); }); // more than there are
    app.Advance(1);
    stars.Collect(2, [&] { ended.push_back("two"); });
    // The flight of 25 is now 2.95 seconds old and must have ended, the flight of two only 1.95.
    // Contains leaves open whether the later one is over too.
    app.Advance(1.95);
    EXPECT_THAT(ended, Contains("many"));
    app.Advance(1);
    EXPECT_THAT(ended, testing::UnorderedElementsAre("none", "many", "two"));
    // 25 and 2 make 27: stars beyond the available ones are still reported one by one.
    EXPECT_EQ(landed, 27);
}

TEST_F(HudTest, APanelHidesWhatItsKindCovers)
{
    // The last two columns are the expected alpha of the HUD and of the icons. The button that
    // ends the day goes with the icons, not with the HUD.
    const struct { FullScreenType type; float hud, icons; } rows[] = {
        {FullScreenType::AllUIDisable, 0, 0}, {FullScreenType::HudUIDisable, 0, 1}, {FullScreenType::ControlsUIDisable, 1, 0}};
    DayClock& clock = *Engine::World::Current().Find<DayClock>();
    clock.ShowDayEndButton(true);
    for (const auto& row : rows)
    {
        hub->SetFullScreen(true, row.type);
        app.Advance(0.35);
        EXPECT_EQ(Engine::WidgetOf(hud)->Alpha(), row.hud);
        EXPECT_EQ(Engine::WidgetOf(HUDButtonHolder::Instance())->Alpha(), row.icons);
        EXPECT_EQ(clock.DayEndButton()->Alpha(), row.icons);
        // Each row needs the panel of the previous one taken back, otherwise its alpha values
        // would mix with the new ones.
        hub->SetFullScreen(false, FullScreenType::None);
        app.Advance(0.35);
        EXPECT_EQ(Engine::WidgetOf(hud)->Alpha(), 1);
    }
}

TEST_F(HudTest, TheScreenFadesAndComesBack)
{
    int dark = 0;
    hud->FadePanel(1, [&] { ++dark; });
    // Darkness falls in the middle of the fade: just past half of the one second the callback has
    // run once, and just past the whole second the cover is inactive.
    app.Advance(0.55);
    EXPECT_EQ(dark, 1);
    EXPECT_GT(hud->GetFade()->Colour().a, 0.8f);
    app.Advance(0.55);
    EXPECT_FALSE(hud->GetFade()->IsActive());

    hud->FadePanel(1, [&] { ++dark; });
    // 0.2 seconds is before the dark, so the second callback is still pending when the fade out
    // takes over.
    app.Advance(0.2);
    hud->FadePanelOut(); // takes over, but what waits for the dark still happens: the splash goes then
    app.Advance(2);
    EXPECT_EQ(dark, 2);
    EXPECT_FALSE(hud->GetFade()->IsActive());
}

TEST_F(HudTest, FourIconsLowerTheColumnAndTakingOneOutRaisesIt)
{
    HUDButtonHolder& icons = *HUDButtonHolder::Instance();
    std::vector<Engine::Widget*> offers;
    for (int i = 0; i < 5; ++i)
    {
        offers.push_back(Engine::World::Current().Attach(std::make_unique<Engine::Widget>()));
        icons.AddButtonToVerticalGrid(offers.back());
        icons.AddButtonToVerticalGrid(offers.back()); // once is enough
        // Three icons leave the column at 0 and the fourth lowers it by 30. A doubled add must not
        // count, or the second icon would already lower it.
        EXPECT_EQ(icons.gridVerticalHolder->Offset().y, i < 3 ? 0 : -30) << i;
    }
    EXPECT_EQ(icons.gridVerticalHolder->ChildCount(), 5u);
    icons.RemoveButtonFromVerticalGrid(offers[0]);
    // Removal does not go by the same count as adding: four of the five icons are left, yet the
    // column is back at 0 at once.
    EXPECT_EQ(icons.gridVerticalHolder->Offset().y, 0);
    EXPECT_FALSE(icons.IsButtonInVeriticalGrid(offers[0]));
    // The holder gives the icon up immediately, but the widget itself only becomes inactive after
    // a short while.
    app.Advance(0.2);
    EXPECT_FALSE(offers[0]->IsActive());

    icons.MoveVerticalHolderInsideCanvas(false);
    icons.MoveHorizontalHolderInsideCanvas(false);
    app.Advance(0.4);
    EXPECT_LT(icons.gridVerticalHolder->Area().high.x, 0);
    EXPECT_GT(icons.gridHorizontalHolder2->Area().low.x, 1920);
}

TEST_F(HudTest, WhatStandsAtTheLowerEdgeYieldsUpwardsAndComesBack)
{
    // Finds a message by the beginning of its text and returns the area of the text's parent, so
    // that the background counts as well. An area left at its default means that nothing matched.
    const auto areaOf = [this](std::string_view words) {
        Engine::Rect area;
        for (Engine::Canvas* canvas : {canvases.hud, canvases.messages})
            canvas->VisitShown([&](const Engine::Widget& part) {
                const auto* text = dynamic_cast<const Engine::Text*>(&part);
                if (text && text->Shown().starts_with(words)) area = text->ParentWidget()->Area(); });
        return area; };
    DayClock& clock = *Engine::World::Current().Find<DayClock>();
    hub->ShowItemInBoxText("Held things", "🍎");
    app.Advance(1);
    const Engine::Rect alone = areaOf("Held things");

    clock.ShowDayEndButton(true);
    Engine::World::Current().Find<AdBreakPrompt>()->Show(5, 5, "");
    Engine::Services::ThisDevice().ShowToast("From the device");
    app.Advance(1);
    float free = 100; // above the banner
    // The words are listed from the bottom upwards. Each part must start at or above the upper end
    // of the one before, which then becomes the new limit.
    for (const char* words : {"End the day", "Held things", "Let's take", "From the device"})
    {
        EXPECT_GE(areaOf(words).low.y, free) << words;
        free = areaOf(words).high.y;
    }

    // The held line stands directly above this button, so withdrawing the button is enough to
    // bring it back to exactly where it was alone.
    clock.ShowDayEndButton(false);
    app.Advance(1);
    EXPECT_EQ(areaOf("Held things"), alone);
}
