/*
 * Checks how a text gets from a table to the screen: CSV cells are read, a wording is chosen by
 * term and language, values and key caps are filled in, glyphs are shaped in visual order and
 * signs are painted. A live term stays open inside its string, so Worded follows the language set
 * at that moment, whereas Get returns fixed words. The tables and the language are static and
 * outlast a test, so tests that load their own tables end with Reload.
 */
#include "engine/core/Csv.h"
#include "engine/core/Log.h"
#include "engine/services/Device.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextCache.h"
#include "engine/text/Texts.h"
#include "engine/visual/PictureStore.h"

using namespace Engine;

TEST(GlyphAtlasTest, APictureBlanksALineAroundItselfSoThatNoOlderOneShowsAtItsEdge)
{
    GlyphAtlas atlas(1);
    // Rows lie 3 bytes apart but only 2 belong to the picture, so no 99 may turn up. The upload is
    // 4 by 4, the picture within a ring of zeros, and the place given back is the inner corner.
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
    // The first heading isn't Term, so the table is reported and Good keeps its wording.
    Texts::Load("Name,English\nGood,Bye\n", "farewells.csv");
    EXPECT_TRUE(log.Contains("farewells.csv"));
    EXPECT_EQ(Texts::Get("Good"), "Hello");
    Texts::Reload();
}

TEST(TextsTest, ALiveTermFollowsTheLanguageAmongOtherWordsAndInsideAnother)
{
    Texts::Load("Term,English,French\nSold,{VALUE} sold: {GOODS},{GOODS} : {VALUE} ventes\nPears,pears,poires\n", "test");
    const std::string text = "🍐 " + LiveTerm("Sold", {{"GOODS", LiveTerm("Pears")}, {"VALUE", "3"}}) + LiveTerm("!");
    EXPECT_EQ(Worded(text), "🍐 3 sold: pears!");
    Texts::SetLanguage("French");
    EXPECT_EQ(Worded(text), "🍐 poires : 3 ventes!");
    Texts::Reload();
}

TEST(TextsTest, ANumberInASentenceIsWrittenAsTheLanguageWritesItAndOtherValuesStay)
{
    Texts::Load("Term,English,French\nTaken,Took {VALUE},Pris : {VALUE}\n", "test");
    // The grouping comma becomes a no-break space and the point a comma, but only if the whole
    // value is a number: a time, a second point or a currency sign leaves it as it is.
    const std::pair<const char*, const char*> kCases[] = {
        {"1,234,567.5", "1\u00A0234\u00A0567,5"}, {"0.50", "0,50"}, {"12", "12"}, {"12:30", "12:30"}, {"1.0.2", "1.0.2"}, {"$1,234.5", "$1,234.5"}};
    for (const auto& [value, french] : kCases)
    {
        Texts::SetLanguage("English");
        EXPECT_EQ(Term("Taken", {{"VALUE", value}}), std::string("Took ") + value);
        Texts::SetLanguage("French");
        EXPECT_EQ(Term("Taken", {{"VALUE", value}}), std::string("Pris : ") + french);
    }
    Texts::Reload();
}

TEST(TextsTest, AnotherLanguagePaintsTheSignsWithLiveTermsAgainAndNoOthers)
{
    const Picture live = Sign(LiveTerm("Close"), "", 0x336699, 2), fixed = Sign(Texts::Get("Close"), "", 0x336699, 2);
    const PictureSlot liveSlot = PictureStore::SlotsOf(live)[0], fixedSlot = PictureStore::SlotsOf(fixed)[0];
    const auto paint = [] {
        std::map<PictureSlot, std::vector<uint8_t>> painted;
        PictureStore::PaintNew([&](const PictureSlot& slot, auto pixels) { painted[slot].assign(pixels.begin(), pixels.end()); });
        return painted; };
    const auto english = paint();
    EXPECT_TRUE(english.at(liveSlot) == english.at(fixedSlot));
    Texts::SetLanguage("Russian");
    const auto russian = paint();
    EXPECT_FALSE(russian.at(liveSlot) == english.at(liveSlot));
    EXPECT_FALSE(russian.contains(fixedSlot));
    EXPECT_TRUE(paint().empty());
}

TEST(TextsTest, KeysAreNamedAsOnThePlayersKeyboard)
{
    EXPECT_EQ(Texts::Get("{W}{A}{S}{D}, {Q} {VALUE} {"), "WASD, Q {VALUE} {");
    // The caps stand in the order of A to Z: the first is Q, so {A} reads Q, and the 23rd is Z, so
    // {W} reads Z.
    Texts::SetKeyCaps("QBCDEFGHIJKL,NOPARSTUVZXYW");
    EXPECT_EQ(Texts::Get("{W}{A}{S}{D}, {Q} {VALUE} {"), "ZQSD, A {VALUE} {");
    Texts::SetKeyCaps(Texts::kEnglishCaps);
}

TEST(TextsTest, AmountsReadInAnArabicLineAsTheyDoAlone)
{
    TextCache cache;
    const auto glyphsOf = [&](const std::string& text) {
        std::vector<uint32_t> fromTheLeft;
        for (const ShapedText::Glyph& glyph : cache.Shape(text, {})->glyphs) fromTheLeft.push_back(glyph.glyph);
        return fromTheLeft; };
    for (const std::string amount : {"$1,234.50", "-$5", "+20%", "3/5", "04:59"})
    {
        // The Arabic word makes the line run from right to left, so the amount, last in the text,
        // has the first glyphs from the left.
        const std::vector<uint32_t> alone = glyphsOf(amount), line = glyphsOf("<color=#00FF16>السعر</color> " + amount);
        EXPECT_TRUE(std::equal(alone.begin(), alone.end(), line.begin())) << amount;
    }
    EXPECT_EQ(glyphsOf("VIP زبون").back(), glyphsOf("P")[0]); // its first word is on the right
}

TEST(TextsTest, JapaneseHasItsOwnFormOfAChineseCharacter)
{
    TextCache cache;
    // Both languages ask the same cache for the same string, so a shape kept for one must not
    // answer for the other.
    const auto fontIn = [&](const char* language) {
        Texts::SetLanguage(language);
        return cache.Shape("直", {})->glyphs.at(0).font; };
    EXPECT_NE(fontIn("Japanese"), fontIn("Chinese"));
}

TEST(TextsTest, NoCharacterIsLeftAloneOnTheLastLineInJapanese)
{
    Texts::Reload();
    Texts::SetLanguage("Japanese");
    TextCache cache;
    // Filled to the brim, the first text would break into 4 and 1; it has to give up two more
    // characters to the last line.
    const struct { const char* text; int emsWide, onLastLine; } cases[] = {{"お店レベル", 4, 3}, {"増えます。", 3, 4}, {"水を4か所ふく", 5, 2}};
    for (const auto& [text, emsWide, onLastLine] : cases)
    {
        const auto shaped = cache.Shape(text, {.size = 30, .width = emsWide * 30 + 9});
        EXPECT_EQ(std::ranges::count(shaped->glyphs, shaped->glyphs.back().y, &ShapedText::Glyph::y), onLastLine) << text;
    }
    Texts::SetLanguage("English");
}

TEST(TextsTest, TheDevicesLanguageIsTheFirstOfItsUsersWishesThatTheGameSpeaks)
{
    constexpr const char* kVariables[] = {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"};
    // LANGUAGE is a list and goes first, then LC_ALL, LC_MESSAGES and LANG. In ca:es_ES:en the
    // first entry isn't spoken, so the second wins. LC_ALL=C switches the list off, and kok must
    // not be taken for ko.
    const struct { std::array<const char*, 4> values; const char* language; } kCases[] = {
        {{"", "", "", "pt_BR.UTF-8"}, "Portuguese"}, {{"", "zh_CN.GB18030", "", "fr_FR"}, "Chinese"},
        {{"", "", "nl_BE@euro", "fr_BE"}, "Dutch"},  {{"ca:es_ES:en", "", "", "ca_ES.UTF-8"}, "Spanish"},
        {{"en_GB:fr", "", "", "fr_FR"}, "English"},  {{"fr", "C", "", "fr_FR"}, "English"},
        {{"", "", "", "kok_IN"}, "English"},         {{"", "", "", ""}, "English"}};
    for (const auto& c : kCases)
    {
        for (size_t i = 0; i < c.values.size(); ++i) setenv(kVariables[i], c.values[i], 1);
        EXPECT_EQ(Device().language, c.language) << testing::PrintToString(c.values);
    }
}
