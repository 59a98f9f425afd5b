/*
 * Checks how records turn into JSON text and back, and how the ways of reading differ in
 * strictness. FromJsonText converts what is unambiguous and throws at the rest, FromAuthored
 * refuses even unknown members and nulls, and ReadOutside and ReadEntries log what is wrong and go
 * on without it. Offer and Table supply the members that the cases need, and ErrorOf turns an
 * exception into a text to compare.
 */
#include "engine/storage/Json.h"
#include "engine/core/Log.h"
#include <array>
#include <map>

using namespace Engine;
using testing::ElementsAre;

namespace
{
ENGINE_ENUM(Kind, Shelf, Fridge = 4);

struct Offer
{
    int level = 1;
    float price = 2.5f;
    // There is no entry for level, and yet FromAuthored refuses -1 for it below: a number without
    // limits must still be 0 or more there.
    static constexpr Limits kLimits[] = {{"price", 0.1, 60}};
    ENGINE_FIELDS(level, price)
};

struct Table
{
    std::string name = "none";
    Kind kind = Kind::Shelf;
    std::vector<Offer> rows;
    std::map<std::string, int> counts;
    std::array<bool, 2> open{};
    std::optional<glm::vec3> place;
    ENGINE_FIELDS(name, kind, rows, counts, open, place)
};

std::string ErrorOf(std::string_view text)
{
    // A read that succeeds gives an empty text, which no expected error equals, so a case that is
    // wrongly accepted still fails the test.
    try { FromJsonText<Table>(text, "racks.json"); }
    catch (const JsonError& e) { return e.what(); }
    return "";
}
}

TEST(JsonTest, ARecordIsWrittenInOrderAndReadsBack)
{
    const Table table{.name = "cold", .kind = Kind::Fridge, .rows = {{3, 0.1f}}, .counts = {{"b", 2}}, .open = {true, false}, .place = glm::vec3(1, 0, 11.5f)};
    const std::string text = R"({"name":"cold","kind":4,"rows":[{"level":3,"price":0.1}],"counts":{"b":2},"open":[true,false],"place":{"x":1.0,"y":0.0,"z":11.5}})";
    EXPECT_EQ(ToJsonText(table), text);
    EXPECT_EQ(ToJsonText(FromJsonText<Table>(text, "")), text);
}

TEST(JsonTest, ReadingIsLenientWhereTheMeaningIsCertain)
{
    // The comment at the end stops with the text itself, without a line break. "60" and 7.0 count
    // as whole numbers, " 1.5 " loses its spaces, and a null or missing member keeps its default,
    // so the first price stays 2.5.
    const Table table = FromJsonText<Table>(R"({"kind": "Fridge", "new": 1, "name": null, "open": ["true", 0],
        "rows": [{"level": "60"}, {"price": " 1.5 ", "level": 7.0}]} // a comment)", "");
    EXPECT_EQ(table.name, "none");
    EXPECT_EQ(table.kind, Kind::Fridge);
    EXPECT_EQ(table.rows.at(0).level, 60);
    EXPECT_EQ(table.rows.at(0).price, 2.5f);
    EXPECT_EQ(table.rows.at(1).price, 1.5f);
    EXPECT_EQ(table.rows.at(1).level, 7);
    EXPECT_THAT(table.open, ElementsAre(true, false));
    EXPECT_FALSE(table.place);
}

TEST(JsonTest, AnErrorNamesTheFileTheEntryAndTheField)
{
    // 2147483648 is one more than an int holds and gets the same message as 1.5. When the root
    // itself is wrong there is no path to name, so the colon goes too.
    const struct { const char *text, *error; } cases[] = {
        {R"({"rows": [{}, {"price": "abc"}]})", R"(racks.json: rows[1].price is "abc", not a number)"},
        {R"({"rows": [{"level": 1.5}]})", "racks.json: rows[0].level is 1.5, not a whole number"},
        {R"({"rows": [{"level": 2147483648}]})", "racks.json: rows[0].level is 2147483648, not a whole number"},
        {R"({"rows": {"level": 1}})", R"(racks.json: rows is {"level":1}, not a list)"},
        {R"({"kind": 3})", "racks.json: kind is 3, not one of the known values"},
        {R"({"open": [true]})", "racks.json: open is [true], not a list of 2"},
        {R"({"counts": {"milk": []}})", "racks.json: counts.milk is [], not a number"},
        {"[]", "racks.json is [], not a record"},
    };
    for (const auto& c : cases) EXPECT_EQ(ErrorOf(c.text), c.error);
    EXPECT_THAT(ErrorOf("{\n\"name\": }"), testing::StartsWith("racks.json, line 2"));
}

TEST(JsonTest, WhatPeopleWriteMustBeRightToTheLastMember)
{
    const struct { const char *text, *error; } cases[] = {
        {R"({"rows": [{"level": 3}, {"level": 3, "prize": 2}]})", R"(racks.json: rows[1] has no member "prize")"},
        {R"({"rows": [{"price": null}]})", "racks.json: rows[0].price is null, not a value"},
        {R"({"place": {"x": 1, "z": 2, "w": 3}})", R"(racks.json: place has no member "w")"},
        {R"({"kind": "fridge"})", R"(racks.json: kind is "fridge", not one of the known values)"},
        {R"({"counts": {"milk": -1}})", "racks.json: counts.milk is -1, not 0 or more"},
        {R"({"rows": [{"level": -1}]})", "racks.json: rows[0].level is -1, not 0 or more"},
        {R"({"rows": [{"price": 61}]})", "racks.json: rows[0].price is 61, not 0.1 to 60"},
    };
    for (const auto& c : cases)
        EXPECT_THAT([&] { FromAuthored<Table>(ParseJson(c.text, ""), "racks.json"); }, testing::ThrowsMessage<JsonError>(c.error));
}

TEST(JsonTest, WhatIsWrongInATextFromOutsideIsLeftOutAndTheRestRead)
{
    LogCapture log;
    // The row of level 3 is there to be replaced: the text has one good row, and a size of 1
    // afterwards shows that it was not appended.
    Table table{.name = "cold", .rows = {{3}}};
    const char* text = R"({"name": [], "kind": "FRIDGE", "new": 1, "rows": [{"price": 4}, {"price": 61}], "counts": {"milk": 1e6}})";
    ReadOutside(ParseJson(text, ""), table, "remote");
    EXPECT_EQ(table.name, "cold");
    EXPECT_EQ(table.kind, Kind::Fridge);
    EXPECT_EQ(table.rows.size(), 1u);
    EXPECT_EQ(table.counts["milk"], 1'000'000);
    EXPECT_TRUE(log.Contains("remote: rows[1].price is 61, not 0.1 to 60: left out"));
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
    EXPECT_THROW(ReadOutside(ParseJson("[]", ""), table, "remote"), JsonError);
}

TEST(JsonTest, NumbersBeyondRangeAndNestingBeyond64AreErrorsLikeAnyOther)
{
    const auto nested = [](size_t depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    const struct { std::string text; bool isRead; } cases[] = {
        {R"({"price": 1e999})", false},
        {nested(64), true},
        {nested(65), false},
        {R"({"rows": )" + nested(60000) + R"(, "a": 1, "b": 2})", false},
        {R"(["\"", ")" + std::string(100, '[') + R"("])", true}, // in a text
        {R"(["\\", )" + nested(100) + "]", false},
        {"/* " + std::string(100, '[') + " */ []", true},
        {"// \"\n" + nested(100), false},
        {"/*/ \" */" + nested(100), false},
    };
    for (const auto& c : cases)
    {
        if (c.isRead) EXPECT_NO_THROW(ParseJson(c.text, "remote")) << c.text.substr(0, 20);
        else EXPECT_THROW(ParseJson(c.text, "remote"), JsonError) << c.text.substr(0, 20);
    }
}

TEST(JsonTest, ABadEntryIsLeftOutAndAFailedReadChangesNothing)
{
    const Json json = ParseJson(R"([{"level": 2}, {"level": "two"}, 5, {"level": 3}])", "save");
    LogCapture log;
    const std::vector<Offer> rows = ReadEntries<Offer>(json, "save");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[1].level, 3);
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
    // The path counts places in the source list, so the entry with "two" is [1], although rows[1]
    // of the result is the last entry.
    EXPECT_TRUE(log.Contains("save: [1].level"));

    Offer row{.level = 8};
    // level is valid and comes before price, so a reader that wrote straight into the row would
    // leave 9 in it when price fails.
    EXPECT_THROW(ReadJson(ParseJson(R"({"level": 9, "price": true})", ""), row, ""), JsonError);
    EXPECT_EQ(row.level, 8);
}
