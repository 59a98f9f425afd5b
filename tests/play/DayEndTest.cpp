/*
 * Plays the summary at the end of a day: its sums, the counting up of its numbers, and what each
 * button pays before the next day begins. Open writes the day's income and purchases to the
 * preferences, completes the day and stops just before the numbers move. The tests then advance
 * the clock or tap a button, and read the outcome from the shown texts and the same preferences.
 */
#include "engine/ui/Tap.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/play/DayEndPanelHandler.h"
#include "tests/kit/GameUi.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using testing::Contains;
using testing::IsSupersetOf;

namespace
{
struct DayEndTest : testing::Test, GameUi
{
    DayEndPanelHandler* panel = nullptr;

    void Open(float income, float stock = 0, float other = 0)
    {
        // Only the first call starts the interface, so a test that opens the panel in a loop stays
        // in one game and its day count carries on.
        if (!panel) Begin();
        panel = hub->dayEndPanelHandlerBasic.Get();
        Prefs::SetInDayCustomerIncome(income);
        Prefs::SetProductPurchased(stock);
        Prefs::SetNonProductPurchased(other);
        panel->DayCompleted();
        app.Advance(0.25); // the numbers haven't begun to count up
    }
    std::vector<std::string> Shown() const { return Engine::ShownTexts(panel); }
};
// The shown texts are compared with their markup, so an amount is only found with this mark before
// it.
const std::string kCash = "<sprite index=\"1\"> ";
}

TEST_F(DayEndTest, TheDayIsSummedUp)
{
    // Expense is stock plus other, profit is income less expense, and the offer is the income plus
    // a tenth: 80 + 50 = 130, 200 - 130 = 70, 200 * 1.1 = 220.
    const struct { float income, stock, other; const char *expense, *profit, *offer; } rows[] = {
        {200, 80, 50, "130", "+70", "+220"}, {100, 150, 0, "150", "-50", "+110"}, {12.5f, 0, 2.25f, "2.25", "+10.25", "+13.75"}};
    for (const auto& row : rows)
    {
        Open(row.income, row.stock, row.other);
        EXPECT_THAT(Shown(), Contains(kCash + row.offer)); // known from the beginning
        // Exactly three amounts still stand at 0 here, while the offer already has its final
        // value.
        EXPECT_THAT(Shown(), Contains(kCash + "0").Times(3));
        app.Advance(3);
        // Adding an empty std::string makes the first element a string like the others, as the
        // list needs a single type. The day stays 1 in each row because no button is pressed.
        EXPECT_THAT(Shown(), IsSupersetOf({"Day 1 complete!" + std::string(), kCash + row.expense, kCash + row.profit}));
    }
}

TEST_F(DayEndTest, CustomersAreCountedUp)
{
    Begin();
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied, 41);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersUnsatisfied, 7);
    hub->dayEndPanelHandlerBasic->DayCompleted();
    panel = hub->dayEndPanelHandlerBasic.Get();
    app.Advance(0.7);
    // The total of 41 + 7 = 48 must not appear before the counting is done.
    EXPECT_THAT(Shown(), testing::Not(Contains("48")));
    app.Advance(1);
    EXPECT_THAT(Shown(), IsSupersetOf({"48", "41", "7"}));
}

TEST_F(DayEndTest, EachButtonPaysWhatItOffersAndBeginsTheNextDay)
{
    // Spending 5 energy pays the offer on top of the 40 in cash: 40 + 220 = 260, and 40 + 121.275
    // comes to 161.28. The other two buttons leave cash and energy alone.
    const struct { const char* button; float income; int energy; float cash; int energyThen; } rows[] = {
        {"SpendEnergy", 200, 5, 260, 0}, {"SpendEnergy", 110.25f, 5, 161.28f, 0}, // to the cent
        {"NoThanks", 200, 100, 40, 100}, {"NextDay", 0, 100, 40, 100}};
    int day = 1;
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.button);
        Open(row.income);
        Prefs::SetUserCash(40);
        Prefs::SetUserEnergy(row.energy);
        // Gives the reset to 0 that is checked below something to clear.
        Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied, 3);
        Engine::Tap(panel, row.button);
        // All of it in one frame: a quit finds the whole new day.
        EXPECT_EQ(Prefs::DayCount(), ++day);
        EXPECT_EQ(Prefs::RemainingDayTime(), 720);
        EXPECT_EQ(Prefs::InDayCustomerIncome(), 0);
        EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied), 0);
        EXPECT_EQ(Prefs::UserCash(), row.cash);
        EXPECT_NE(Engine::WhyNotTap(panel, row.button), ""); // not a second time
        // The day count is read again after this wait, to see that nothing belated begins another
        // day.
        app.Advance(0.3);
        EXPECT_EQ(Prefs::DayCount(), day);
        EXPECT_EQ(Prefs::UserEnergy(), row.energyThen);
        EXPECT_FALSE(hub->FullScreenVisible());
        EXPECT_FALSE(panel->Owner()->IsActive());
    }
}

TEST_F(DayEndTest, WithTooLittleEnergyTheOfferStaysOpen)
{
    Open(200);
    // One less than the 5 that the offer costs.
    Prefs::SetUserEnergy(4);
    Engine::Tap(panel, "SpendEnergy");
    app.Advance(1);
    EXPECT_THAT(Engine::ShownTexts(canvases.messages), Contains("NotEnoughEnergy"_text));
    EXPECT_EQ(Prefs::UserEnergy(), 4);
    // Relies on the summary still being open after the refusal.
    Engine::Tap(panel, "NoThanks");
}

TEST_F(DayEndTest, WithoutIncomeThereIsNoOffer)
{
    // Purchases alone bring no offer, so neither way of earning more is shown.
    Open(0, 20);
    EXPECT_EQ(Engine::WhyNotTap(panel, "SpendEnergy"), "not shown");
    EXPECT_EQ(Engine::WhyNotTap(panel, "WatchAd"), "not shown");
}
