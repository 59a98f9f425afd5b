/*
 * Checks how dates and moments are read from text and written back. A text that doesn't fit its
 * format, or names a day that doesn't exist, gives an empty optional.
 */
#include "engine/core/Dates.h"

using namespace Engine;

TEST(DatesTest, ATextIsADayOfTheCalendarOrNothing)
{
    // Spaces around a date are accepted, any other rest is not. 2028 is a leap year and 2026
    // isn't, and April has 30 days.
    const struct { const char* text; bool valid; } cases[] = {
        {"24/12/2025", true}, {" 01/02/2026 ", true}, {"29/02/2028", true}, {"29/02/2026", false}, {"31/04/2026", false},
        {"24.12.2025", false}, {"24/12/2025x", false}, {"inactive", false}, {"", false},
    };
    for (const auto& c : cases)
    {
        const std::optional<std::tm> day = ParseDate(c.text, "%d/%m/%Y");
        EXPECT_EQ(day.has_value(), c.valid) << c.text;
    }
    EXPECT_EQ(DateText(*ParseDate("24/12/2025", "%d/%m/%Y"), "%Y-%m-%d"), "2025-12-24");
}

TEST(DatesTest, AMomentReadsBackToTheMicrosecond)
{
    const auto moment = std::chrono::system_clock::from_time_t(1772368205) + std::chrono::microseconds(123456);
    EXPECT_EQ(UtcText(moment), "2026-03-01T12:30:05.1234560Z");
    const auto back = ParseUtc(UtcText(moment));
    ASSERT_TRUE(back);
    EXPECT_LT(std::chrono::abs(*back - moment), std::chrono::microseconds(1));
    EXPECT_FALSE(ParseUtc("2026-03-01 12:30:05"));
    EXPECT_TRUE(ParseUtc("2026-03-01T12:30:05Z"));
}

TEST(DatesTest, AYearBeyondTheClocksRangeStaysOnItsSideOfToday)
{
    // Years out of range are clamped to the nearer end. A 64-bit count of nanoseconds from 1970
    // ends in 2262, so 2999 could otherwise wrap round into the past.
    EXPECT_EQ(Engine::UtcText(*Engine::ParseUtc("2999-01-01T00:00:00Z")), "2200-01-01T00:00:00.0000000Z");
    EXPECT_EQ(Engine::UtcText(*Engine::ParseUtc("1066-10-14T09:00:00Z")), "1970-01-01T00:00:00.0000000Z");
}
