/*
 * Checks number texts, parsing, rounding and seeded random draws against expected values. Texts
 * and parsing have to agree, since an exact text must read back as the same value. The random
 * tests show that a seed fixes the draws and that a named source has a sequence of its own.
 */
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include <cfenv>

using namespace Engine;

TEST(NumbersTest, TextsAreTheSameInEveryLanguage)
{
    // Rounding goes by the shortest decimal text of the float: 1234567.9f is stored as
    // 1234567.875, yet gives .90 and not .88. Halves go away from zero, as 0.125 to 0.13, and a
    // result of zero loses its minus sign.
    const struct { float value; const char *fixed, *shortened, *grouped; } cases[] = {
        {0, "0.00", "0", "0"},
        {12.5f, "12.50", "12.5", "12.5"},
        {-0.001f, "0.00", "0", "0"},
        {-3.456f, "-3.46", "-3.46", "-3.46"},
        {2.675f, "2.68", "2.68", "2.68"}, // stored a little below
        {0.125f, "0.13", "0.13", "0.13"},
        {0.0049f, "0.00", "0", "0"},
        {0.005f, "0.01", "0.01", "0.01"},
        {999.999f, "1000.00", "1000", "1,000"},
        {1234567.9f, "1234567.90", "1234567.9", "1,234,567.9"},
        {-100000, "-100000.00", "-100000", "-100,000"},
        {1e10f, "10000000000.00", "10000000000", "10,000,000,000"},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(NumberText::Fixed(c.value), c.fixed);
        EXPECT_EQ(NumberText::Short(c.value), c.shortened);
        EXPECT_EQ(NumberText::Grouped(c.value), c.grouped);
    }
    EXPECT_EQ(NumberText::Short(0.96f, 1), "1");
    EXPECT_EQ(NumberText::Fixed(9.5f, 0), "10");
    EXPECT_EQ(NumberText::Padded(7), "07");
    EXPECT_EQ(NumberText::Padded(123), "123");
}

TEST(NumbersTest, AnExactTextReadsBackAsTheSameValue)
{
    // 1e-45f becomes the smallest float above zero and 3.4e38f lies just below the largest, so
    // both ends of the range are covered.
    for (const float value : {0.1f, 1 / 3.0f, 16777216.0f, 3.4e38f, 1e-45f, -7.25f}) EXPECT_EQ(ParseFloat(NumberText::Exact(value)), value);
    EXPECT_EQ(NumberText::Exact(0.1f), "0.1");
    EXPECT_EQ(NumberText::Exact(40.0f), "40");
    EXPECT_EQ(ParseDouble(NumberText::Exact(0.1 + 0.2)), 0.1 + 0.2);
}

TEST(NumbersTest, ParsingGivesTheNearestFloatOrNothing)
{
    // The long text lies just under the midpoint between two floats. A double would round it onto
    // the midpoint, and the tie would then go up to 1.0000002.
    const struct { const char* text; std::optional<float> value; } cases[] = {
        {" +1.5e1 ", 15.0f}, {"-.5", -0.5f}, {"7", 7.0f}, {"1,5", {}}, {"", {}}, {"abc", {}}, {"1.5x", {}}, {"1e99", {}}, {"nan", {}}, {"+-1", {}},
        {"1.00000017881393432617187499", 1.0000001f}, // by way of a double it would become the next float
    };
    for (const auto& c : cases) EXPECT_EQ(ParseFloat(c.text), c.value) << c.text;
    EXPECT_EQ(ParseInt(" +60"), 60);
    EXPECT_EQ(ParseInt("2147483648"), std::nullopt);
    EXPECT_EQ(ParseInt("60.5"), std::nullopt);
}

TEST(NumbersTest, EachRoundingTreatsHalvesInItsOwnWay)
{
    // 1e300 is far beyond an int, so Truncate stops at the largest one.
    const struct { double value; double away, even; int truncated; } cases[] = {
        {2.5, 3, 2, 2}, {3.5, 4, 4, 3}, {-2.5, -3, -2, -2}, {2.4, 2, 2, 2}, {-0.9, -1, -1, 0}, {1e300, 1e300, 1e300, 2147483647},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(RoundHalfAwayFromZero(c.value), c.away);
        EXPECT_EQ(RoundHalfToEven(c.value), c.even);
        EXPECT_EQ(Truncate(c.value), c.truncated);
    }
    // 1.25 is stored exactly, so this is a true half and the two ways must differ.
    EXPECT_EQ(RoundHalfAwayFromZero(1.25, 1), 1.3);
    EXPECT_EQ(RoundHalfToEven(1.25, 1), 1.2);
    EXPECT_EQ(Truncate(NAN), 0);
}

TEST(RandomTest, TheSameSeedDrawsTheSameNumbersWithinTheirBounds)
{
    const auto draw = [](uint32_t seed) {
        Random::Seed(seed);
        std::vector<float> drawn;
        for (int i = 0; i < 1000; ++i)
        {
            // Int leaves out its upper bound, while Float takes its bounds in either order.
            const int n = Random::Int(-2, 3);
            const float f = Random::Float(5, 1);
            EXPECT_TRUE(n >= -2 && n < 3 && f >= 1 && f <= 5);
            drawn.insert(drawn.end(), {float(n), f});
        }
        return drawn; };
    const std::vector<float> day = draw(7);
    EXPECT_EQ(day, draw(7));
    EXPECT_NE(day, draw(8));
    for (const float n : {-2, -1, 0, 1, 2}) EXPECT_THAT(day, testing::Contains(n));
    EXPECT_EQ(Random::Int(4, 4), 4);
    // The width of this range doesn't fit in an int, though both ends do.
    EXPECT_GE(Random::Int(-2147483647, 2147483647), -2147483647);
}

TEST(RandomTest, AnotherSourcesDrawsDontChangeTheLuckOfThisOne)
{
    const auto draw = [](int drawnElsewhere) {
        Random::Seed(7);
        std::vector<int> drawn;
        for (int i = 0; i < 10; ++i)
        {
            // In the second run thirty draws from the other source fall between these ten and must
            // not shift them.
            for (int k = 0; k < drawnElsewhere; ++k) Random::Int(0, 1000, "game/Elsewhere.cpp");
            drawn.push_back(Random::Int(0, 1000));
        }
        return drawn; };
    EXPECT_EQ(draw(0), draw(3));
    Random::Seed(7);
    EXPECT_NE(Random::Float(0, 1), Random::Float(0, 1, "game/Elsewhere.cpp"));
}
