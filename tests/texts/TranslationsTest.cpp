/*
 * Holds each translation against the English texts, once for each language. The fixture reads the
 * tables of its language into a map from term to text, and ReadTable reports malformed rows and
 * repeated terms as it goes. One test compares terms, parameters and marks with the English map;
 * the other shapes each text and expects no character unknown to the fonts.
 */
#include "engine/core/Content.h"
#include "engine/core/Csv.h"
#include "engine/storage/Files.h"
#include "engine/text/Scripts.h"
#include "engine/text/TextCache.h"
#include "engine/text/Texts.h"
#include "game/foundation/types/SettingsTypes.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
using TextsByTerm = std::map<std::string, std::string>;

void ReadTable(const std::filesystem::path& file, std::string_view language, TextsByTerm& texts)
{
    const std::vector<CsvRow> rows = ParseCsv(ReadFile(file).value_or(""));
    ASSERT_FALSE(rows.empty()) << file;
    EXPECT_THAT(rows[0].cells, testing::ElementsAre("Term", language)) << file;
    for (const CsvRow& row : std::span(rows).subspan(1))
    {
        ASSERT_THAT(row.cells, testing::ElementsAre(testing::_, testing::Ne(""))) << file << ", line " << row.line;
        EXPECT_TRUE(texts.emplace(row.cells[0], row.cells[1]).second) << row.cells[0] << " appears twice: " << file;
    }
}

TextsByTerm TextsInFiles(std::string_view language)
{
    TextsByTerm texts;
    // English is spread over the .csv files directly in texts, and they all go into one map, so a
    // term repeated in a second file is noticed too. The iterator doesn't descend, which keeps
    // translations/ out of it.
    if (language != "English") ReadTable(ContentPath(fmt::format("texts/translations/{}.csv", language)), language, texts);
    else
        for (const auto& file : std::filesystem::directory_iterator(ContentPath("texts")))
            if (file.path().extension() == ".csv") ReadTable(file, language, texts);
    return texts;
}

/// Its {PARAMETERS}, <marks> and line breaks, in any order.
std::multiset<std::string> MarksOf(const std::string& text)
{
    std::multiset<std::string> marks;
    // The search goes on one character after each opening. "{N} <b>x</b>" gives "{N}", "<b>" and
    // "</b>"; a multiset also notices a mark that is used once instead of twice.
    for (size_t at = 0; (at = text.find_first_of("{<\n", at)) != text.npos; ++at)
        marks.insert(text[at] == '\n' ? "\n" : text.substr(at, text.find_first_of("}>", at) - at + 1));
    return marks;
}

class TranslationsTest : public testing::TestWithParam<LanguageType>
{
protected:
    const std::string language{NameOf(GetParam())};
    // Initialised from language, which therefore has to be declared first. A fatal failure while
    // reading keeps the test body from running.
    const TextsByTerm texts = TextsInFiles(language);
};
}

TEST_P(TranslationsTest, EveryTermHasOneTextWithTheParametersAndMarksOfTheEnglishOne)
{
    const TextsByTerm english = TextsInFiles("English");
    for (const auto& [term, text] : texts) EXPECT_TRUE(english.contains(term)) << term << " isn't a term";
    for (const auto& [term, text] : english)
    {
        if (!texts.contains(term)) ADD_FAILURE() << term << " is missing";
        else EXPECT_EQ(MarksOf(texts.at(term)), MarksOf(text)) << term;
    }
}

TEST_P(TranslationsTest, TheFontsHaveEveryCharacter)
{
    ASSERT_TRUE(Texts::SetLanguage(language));
    EXPECT_EQ(NamesOfLanguage(language).english, language) << "Scripts.h doesn't know it";
    TextCache cache;
    // Shows that unknown characters are counted at all; without it the zeros below would prove
    // little.
    ASSERT_EQ(cache.Shape("\U00013000", {})->unknown, 1); // a hieroglyph
    for (const auto& [term, text] : texts) EXPECT_EQ(cache.Shape(text, {})->unknown, 0) << term << ": " << text;
}

INSTANTIATE_TEST_SUITE_P(All, TranslationsTest, testing::ValuesIn(ValuesOf<LanguageType>()),
                         [](const auto& info) { return std::string(NameOf(info.param)); });
}
