#include "engine/core/Csv.h"
#include "engine/core/Log.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/Texts.h"

using namespace Engine;

TEST(GlyphAtlasTest, APictureBlanksALineAroundItselfSoThatNoOlderOneShowsAtItsEdge)
{
    GlyphAtlas atlas(1);
    const uint8_t pixels[] = {1, 2, 99, 3, 4, 99};
    AtlasRect place;
    ASSERT_TRUE(atlas.Add(2, 2, pixels, 3, place));
    const GlyphAtlas::Upload upload = atlas.TakeUploads().at(0);
    EXPECT_THAT(upload.pixels, testing::ElementsAre(0, 0, 0, 0, 0, 1, 2, 0, 0, 3, 4, 0, 0, 0, 0, 0));
    EXPECT_EQ(std::pair(place.x - upload.place.x, place.y - upload.place.y), std::pair(1, 1));
}

TEST(TextsTest, CellsMayHoldCommasQuotesAndLineBreaks)
{
    const auto rows = ParseCsv("\xEF\xBB\xBF"
                               "a,\"b, \"\"c\"\"\",\r\n\n\"two\nlines\",5\" wide\nlast");
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_THAT(rows[0].cells, testing::ElementsAre("a", "b, \"c\"", ""));
    EXPECT_THAT(rows[1].cells, testing::ElementsAre("two\nlines", "5\" wide"));
    EXPECT_EQ(rows[2].line, 5);
}

TEST(TextsTest, ABadLineIsReportedAndTheRestIsKept)
{
    LogCapture log;
    Texts::Load("Term,English\nBad,Hello, world\nGood,Hello\n", "greetings.csv");
    EXPECT_TRUE(log.Contains("greetings.csv, line 2"));
    EXPECT_FALSE(Texts::Has("Bad"));
    EXPECT_EQ(Texts::Get("Good"), "Hello");
    Texts::Load("Name,English\nGood,Bye\n", "farewells.csv");
    EXPECT_TRUE(log.Contains("farewells.csv"));
    EXPECT_EQ(Texts::Get("Good"), "Hello");
    Texts::Reload();
}
