/*
 * Checks the plain rules behind the till without a world: what customers hand over, how change is
 * judged, which hint the drawer and the card reader give, and how coupons are drawn. Most tests
 * are tables of input and expected result, with the rows set close to the limits. Where the rules
 * draw at random, many draws are collected and the set or the counts of the outcomes compared.
 */
#include "game/customers/till/CouponData.h"
#include "game/customers/till/TillRules.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/models/goods/MoneyModel.h"
#include <map>
#include <set>

using namespace Marrowby;
using testing::AllOf, testing::ElementsAre, testing::Gt, testing::Lt, testing::Pair;

namespace
{
/// C clears, < takes back.
std::string DisplayAfterTyping(std::string_view keys)
{
    // Begins as the empty reader does and feeds each display back in with the next key, so the
    // string plays a whole sequence of presses.
    std::string display = "0";
    for (const char key : keys)
        display = DisplayAfter(display, key == '.' ? PosKeyType::Point : key == 'C' ? PosKeyType::Clear
                                      : key == '<' ? PosKeyType::BackSpace : PosKeyType(key - '0'));
    return display;
}

// Gathers the distinct results of 500 draws. An outcome that is very rare could be missed, so it
// suits draws with few, fairly likely results.
template <class F> auto AllThatComesOf(F draw)
{
    std::set<decltype(draw())> seen;
    for (int i = 0; i < 500; ++i) seen.insert(draw());
    return seen;
}
}

TEST(TillRulesTest, WhoDoesNotCountItOutGivesFiftiesAndOnePieceThatIsMoreThanTheRest)
{
    // For 50.5 one fifty is laid down, and the piece for the remaining 0.5 may be 1, 5, 10, 20 or
    // 50. Multiples of fifty are paid exactly, while a bill of 10 gets a 20 or a 50.
    const struct { float bill; std::set<float> cash; } rows[] = {
        {37.4f, {50}}, {120, {150}}, {100, {100}}, {50, {50}}, {10, {20, 50}}, {7.6f, {10, 20, 50}}, {50.5f, {51, 55, 60, 70, 100}}};
    for (const auto& row : rows) EXPECT_EQ(AllThatComesOf([&] { return RoundedUpCash(row.bill); }), row.cash) << row.bill;
}

TEST(TillRulesTest, ASumIsMadeUpOfTheFewestPieces)
{
    const auto values = [](float sum) {
        std::vector<float> pieces;
        for (const int kind : PiecesOf(sum)) pieces.push_back(kMoneyValues[kind]);
        return pieces; };
    EXPECT_THAT(values(150), ElementsAre(50, 50, 50));
    // Once the half dollar is taken 0.19 is left, so no quarter fits. The four single cents show
    // that none gets lost to float rounding.
    EXPECT_THAT(values(37.69f), ElementsAre(20, 10, 5, 1, 1, 0.5f, 0.1f, 0.05f, 0.01f, 0.01f, 0.01f, 0.01f));
}

TEST(TillRulesTest, ChangeIsTakenFromWhatIsDueUpToAFifthAndTenDollarsMore)
{
    using enum ChangeVerdict;
    // With 2.40 due, a fifth is 0.48, so the limit lies at 2.40 + 0.48 + 10 = 12.88, which still
    // passes; one cent more is too much.
    const struct { float given; ChangeVerdict verdict; } rows[] = {
        {0, TooLittle}, {2.39f, TooLittle}, {2.4f, Exact}, {2.41f, Generous}, {12.88f, Generous}, {12.89f, TooMuch}};
    for (const auto& row : rows) EXPECT_EQ(JudgeChange(row.given, 10 - 7.6f), row.verdict) << row.given;
}

TEST(TillRulesTest, TheDrawersHintIsTheLargestPieceThatFitsOrTheWayBack)
{
    using enum CurrencyPanelButtonType;
    // Less than half a cent counts as done. Having given too much is answered by taking back one
    // piece, and from ten dollars on by clearing the whole drawer.
    const struct { float missing; CurrencyPanelButtonType button; } rows[] = {
        {0.004f, Enter}, {0.006f, Cent1}, {0.05f, Cent5}, {0.24f, Cent10}, {0.25f, Cent25}, {0.99f, Cent50}, {4.99f, Dollar1}, {5, Dollar5},
        {19.99f, Dollar10}, {20, Dollar20}, {170, Dollar50}, {-0.3f, Undo}, {-9.99f, Undo}, {-10, Clear}};
    for (const auto& row : rows) EXPECT_EQ(NextBestMove(row.missing), row.button) << row.missing;
}

TEST(TillRulesTest, TheReaderTakesOnePointTwoDecimalsAndSevenDigits)
{
    // Leading zeros, a second point and a third decimal are dropped. Taking back goes character by
    // character, so "12.<<" loses the point and then the 2, and an emptied display shows 0 again.
    const struct { const char *keys, *display; } rows[] = {
        {".", "0."}, {"007", "7"}, {"12.345", "12.34"}, {"1..5.", "1.5"}, {"5<", "0"}, {"<<3", "3"}, {"12.<<", "1"}, {"12.5C", "0"},
        {"12345.67", "12345.67"}, {"1234567", "12345.00"}};
    for (const auto& row : rows) EXPECT_EQ(DisplayAfterTyping(row.keys), row.display) << row.keys;
}

TEST(TillRulesTest, TheReadersHintGoesOnWithTheBillOrTakesBackWhatIsWrong)
{
    using enum PosKeyType;
    // "12." is complete for a bill of 12 although no decimals follow, while "12.0" is still on the
    // way to 12.05 and gets the 5.
    const struct { const char* display; float bill; PosKeyType key; } rows[] = {
        {"0", 12.5f, Num1}, {"0", 0.75f, Point}, {"12", 12.5f, Point}, {"12.5", 12.5f, Enter}, {"12.", 12, Enter}, {"12.0", 12.05f, Num5},
        {"19", 12.5f, BackSpace}, {"95", 12.5f, Clear}, {"92", 12.5f, BackSpace}, {"12345.6", 12.5f, BackSpace}};
    for (const auto& row : rows) EXPECT_EQ(NextKey(row.display, row.bill), row.key) << row.display;
}

TEST(TillRulesTest, FollowingTheReadersHintsEndsAtEveryBillWhateverWasTypedBefore)
{
    // Bills from 0.01 up to just under 300, in steps that hit many different cents, each from four
    // displays of which some have to be taken back first.
    for (int cents = 1; cents < 30000; cents += 37)
        for (std::string display : {"0", "99.9", "0.0", "1000"})
        {
            const float bill = float(cents) / 100;
            for (int presses = 0; NextKey(display, bill) != PosKeyType::Enter; ++presses)
            {
                // Ends the loop if two hints should undo each other for ever.
                ASSERT_LT(presses, 12) << bill << " from " << display;
                display = DisplayAfter(display, NextKey(display, bill));
            }
            ASSERT_EQ(std::lround(std::stod(display) * 100), cents);
        }
}

TEST(TillRulesTest, HintsAreForTheFirstThreeCustomersOrForAllAfterADelay)
{
    using enum CheckoutGuideExpType;
    // The count is of customers already served, so 2 means the third is at the till. The record's
    // delay of 5 s applies only to allCustomers and only from the fourth on; the other type waits
    // 3 s for the first three and then gives no hint.
    const struct { CheckoutGuideExpType type; int served; std::optional<float> delay; } rows[] = {
        {inactive, 0, {}}, {firstThreeCustomers, 2, 3}, {firstThreeCustomers, 3, {}}, {allCustomers, 2, 0}, {allCustomers, 3, 5}};
    for (const auto& row : rows)
    {
        CheckoutGuideAbTest test;
        test.experienceType = row.type;
        test.guideDelay = 5;
        EXPECT_EQ(GuideDelay(test, row.served), row.delay) << int(row.type) << " " << row.served;
    }
}

TEST(CouponDataTest, EachFaultCanBeSeenAndNothingElseIsWrong)
{
    using enum CouponStatus;
    const CustomerSkinData owner = CustomerSkins()[3];
    // Drawn for a bill of 10 on day 5: good coupons run from that day to ten days later, expired
    // ones end between ten days and one day before. The balance exceeds the bill unless the value
    // is the fault.
    const struct { CouponStatus status; bool isOwn; int firstDay, lastDay, least, most; } rows[] = {
        {valid, true, 5, 15, 15, 50},           {dateMismatched, true, -5, 4, 15, 50},          {photoMismatched, false, 5, 15, 15, 50},
        {valueMismatched, true, 5, 15, 0, 5},   {dateAndPhotoMismatched, false, -5, 4, 15, 50}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(int(row.status));
        const auto draw = [&] { return DrawCoupon(row.status, owner, 10, 5); };
        const std::set days = AllThatComesOf([&] { return draw().expirationDay; });
        const std::set balances = AllThatComesOf([&] { return draw().balance; });
        // Sets are sorted, so their first and last elements are the earliest and latest day that
        // came up.
        EXPECT_THAT(std::pair(*days.begin(), *days.rbegin()), Pair(row.firstDay, row.lastDay));
        EXPECT_THAT(std::pair(*balances.begin(), *balances.rbegin()), Pair(row.least, row.most));
        // A single element means that all draws agree: the picture either always fits the owner or
        // never does.
        EXPECT_THAT(AllThatComesOf([&] { return draw().customerPicture.skinType == owner.skinType; }), ElementsAre(row.isOwn));
        EXPECT_EQ(draw().isValid, row.status == valid);
    }
    // For a bill under a dollar the balance is still at least 5, and no more than 10.
    EXPECT_THAT(AllThatComesOf([&] { return DrawCoupon(valid, owner, 0.4f, 5).balance; }), ElementsAre(5, 10));
}

TEST(CouponDataTest, MostFaultsAreTheDayOrThePhotoButOnTheFirstDayNoneHasOnlyExpired)
{
    using enum CouponStatus;
    std::map<CouponStatus, int> drawn;
    for (int i = 0; i < 2000; ++i) ++drawn[DrawCouponFault(2)];
    // Shares of 40, 40, 10 and 10 percent of 2000 draws. The margin of 100 is more than four
    // standard deviations, so chance will hardly ever break the test.
    const auto about = [](int count) { return AllOf(Gt(count - 100), Lt(count + 100)); };
    // The map is sorted by the value of the status, so the pairs have to stand in the order of the
    // enum.
    EXPECT_THAT(drawn, ElementsAre(Pair(dateMismatched, about(800)), Pair(photoMismatched, about(800)),
                                   Pair(dateAndPhotoMismatched, about(200)), Pair(valueMismatched, about(200))));
    // On day 1 expiry alone isn't drawn, though it may still come together with a wrong photo.
    EXPECT_THAT(AllThatComesOf([] { return DrawCouponFault(1); }), ElementsAre(photoMismatched, dateAndPhotoMismatched, valueMismatched));
}
