/*
 * Checks that the game's shipped tables hold no mistakes and that a damaged table is reported with
 * enough detail to find the spot. Tests that do damage work on a temporary copy which takes
 * precedence over the shipped content for as long as a ContentCopy lives. They change one file,
 * ask for the mistakes in that file and look for expected words in the answers; the table-driven
 * ones then write the former text back before the next case.
 */
#include "game/scene/ContentCheck.h"
#include "engine/core/Content.h"
#include "engine/storage/Files.h"
#include "tests/world/OwnTables.h"
#include <fstream>
#include <regex>
#include <unistd.h>

namespace Marrowby
{
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{
/// All tables of the folder `content`: "economy/products.json".
std::vector<std::string> ShippedTables()
{
    // The names file serves to find the folder; everything below it is then searched.
    const std::filesystem::path content = Engine::ContentPath("names.json").parent_path();
    std::vector<std::string> tables;
    for (const auto& file : std::filesystem::recursive_directory_iterator(content))
        if (file.path().extension() == ".json" || file.path().extension() == ".csv")
            tables.push_back(file.path().lexically_relative(content).string());
    // A directory is listed in no fixed order; sorting gives the tests made from this list a
    // steady one.
    std::ranges::sort(tables);
    return tables;
}

/// A copy of them, in force, that a test may damage.
class ContentCopy
{
public:
    ContentCopy()
    {
        for (const std::string& table : ShippedTables())
        {
            // Tables lie in subfolders, which copy_file does not create. It also fails if the
            // target exists, so two copies cannot be alive at once in a process.
            std::filesystem::create_directories((_folder / table).parent_path());
            std::filesystem::copy_file(Engine::ContentPath(table), _folder / table);
        }
        // Comes last, so that the loop above still finds the shipped tables.
        Engine::PutBeforeContent(_folder);
    }
    ~ContentCopy()
    {
        // The lookup is reset before the files go, so that no table is sought in a folder that is
        // being removed.
        Engine::PutBeforeContent({});
        std::filesystem::remove_all(_folder);
    }
    std::string Read(const std::string& table) const { return Engine::ReadFile(_folder / table).value(); }
    // The stream is a temporary that closes at the end of the statement, so the text is on disk
    // before anything reads the table.
    void Write(const std::string& table, std::string_view text) const { std::ofstream(_folder / table) << text; }

private:
    // The process number keeps test runs that go on side by side out of each other's folders.
    const std::filesystem::path _folder = std::filesystem::temp_directory_path() / fmt::format("marrowby-content-{}", getpid());
};

struct NamesInContentTest : testing::TestWithParam<std::string>
{
    static std::vector<std::string> Files()
    {
        std::vector<std::string> files = ShippedTables();
        std::erase_if(files, [](const std::string& file) { return !file.ends_with(".json"); });
        return files;
    }
    // Test names may hold letters, digits and underscores, so "economy/products.json" becomes
    // "economy_products_json".
    static std::string Title(const testing::TestParamInfo<std::string>& file)
    {
        std::string title = file.param;
        std::ranges::replace_if(title, [](char c) { return !std::isalnum(c); }, '_');
        return title;
    }
};
}

TEST(ContentCheckTest, TheShippedTablesAreRight) { EXPECT_THAT(MistakesInContent(), IsEmpty()); }

/// A new file needs a reader that is as strict.
TEST_P(NamesInContentTest, NoneCanBeMisspelt)
{
    const std::string& file = GetParam();
    // The untouched file must be free of mistakes first; otherwise a finding below might not come
    // from the added letter.
    EXPECT_THAT(MistakesInContent(file), IsEmpty());
    const ContentCopy content;
    const std::string text = content.Read(file);
    // Matches a quoted word followed by a colon, which is a member's name, and captures it without
    // its quotes.
    const std::regex member("\"([^\"\n]+)\"\\s*:");
    std::set<std::string> names;
    for (std::sregex_iterator found(text.begin(), text.end(), member), end; found != end; ++found)
    {
        const std::string name = found->str(1);
        // A name that comes up in many rows is tried once, where it first stands.
        if (!names.insert(name).second) continue;
        // Turns "price" into "pricez" in a fresh copy of the text, so each round holds a single
        // misspelling.
        content.Write(file, std::string(text).insert(size_t(found->position(1)) + name.size(), "z"));
        // For a file outside any folder find gives npos, and substr then yields the whole file
        // name.
        const std::string folder = file.substr(0, file.find('/')); // sounds and movements are told by their folder
        EXPECT_THAT(MistakesInContent(file), Contains(AllOf(HasSubstr(folder), HasSubstr(name)))) << name << "z passes";
    }
    // Without this a file in which the pattern finds no names would pass untested.
    EXPECT_FALSE(names.empty());
}

INSTANTIATE_TEST_SUITE_P(All, NamesInContentTest, testing::ValuesIn(NamesInContentTest::Files()), NamesInContentTest::Title);

TEST(ContentCheckTest, AWrongWordANegativePriceOrAMissingRowIsNamedByFileEntryAndField)
{
    // Not a value to be written but a mark for the loop below: cut the array at this place down to
    // so many rows.
    const auto onlyFirst = [](int rows) { return Engine::Json{{"onlyFirst", rows}}; };
    // The second column is a JSON pointer. Its rows count from 0, as do those in the messages, so
    // "/levels/4" is the fifth; an empty pointer stands for the whole table.
    const struct { const char *file, *place; Engine::Json value; const char* mistake; } cases[] = {
        {"economy/season_passes.json", "/levels/4/free/type", "Cahs", "levels[4].free.type is \"Cahs\""},
        {"economy/season_passes.json", "/levels", onlyFirst(29), "levels must be at least 30"},
        {"economy/season_passes.json", "/levels/4/place", 5, "levels[4] has place 5"},
        {"economy/licences.json", "/5/price", -300, "[5].price is -300, not 0 or more"},
        {"economy/licences.json", "", onlyFirst(23), "saves count on 24"},
        {"economy/expansions.json", "/storage", onlyFirst(5), "storage has only 5 rows"},
        {"economy/expansions.json", "/shop/12", {{"place", 12}, {"level", 50}, {"price", 9000}}, "shop has 13 rows, but the building"},
        {"economy/products.json", "/3/name", "Aple", "[3] is named Aple, which has no text"},
        {"economy/seasons.json", "", onlyFirst(2), "Love2025 is missing"},
        {"economy/fixtures.json", "/racks", onlyFirst(46), "racks has only 46 rows"},
        {"economy/fixtures.json", "/arcadeMachines", onlyFirst(3), "arcadeMachines must have one of each"},
        {"economy/looks.json", "/interiorWalls", onlyFirst(12), "interiorWalls has only 12 rows"},
        {"json_tests/EmployeeManagementNew.json", "/testVariants/0/experienceType", "central", "testVariants[0].experienceType is \"central\""},
        {"json_tests/EmployeeManagementNew.json", "/testVariants/0/employeesUnlockLevels", "[1:5,2:7]", "testVariants[0]: employeesUnlockLevels"},
        {"json_tests/SecondCashCounter.json", "/testVariants/0/counterCost", -1500, "testVariants[0].counterCost is -1500"},
        {"json_tests/KeyTasks.json", "/testVariants/0/tasksJson/3/taskID", "Storage", "tasksJson[3].taskID is \"Storage\""},
        {"json_tests/DailyTasks.json", "/testVariants/0/dailyTasksJson/3/Check", "Litter", "dailyTasksJson[3].Check is \"Litter\""},
        {"json_tests/MSP.json", "/testVariants/0/rewardsDataJson/4/Free_Decor", "Goldfish", "rewardsDataJson[4] gives the decoration \"Goldfish\""},
        {"json_tests/MSP.json", "/testVariants/0/rewardsDataJson/4/place", 5, "rewardsDataJson[4].place must be 4"},
        {"json_tests/MSP.json", "/testVariants/0/rewardsDataJson", onlyFirst(49), "rewardsDataJson has only 49 rows"},
        {"json_tests/RollingOffers.json", "/testVariants/0/offerContentJson/2/Products", "Aple", "step 3. Unknown product: Aple"},
        {"smart_configs.json", "/vip_customer_abtest/experienceType", "vipFullday", "vip_customer_abtest: experienceType is \"vipFullday\""},
        {"remote.json", "/autoRefill", "test_auto_refil_true", "autoRefill is \"test_auto_refil_true\", not one of its variants"},
        {"remote.json", "/xmasSeasonPass", "24-12-2026", "xmasSeasonPass is \"24-12-2026\""},
        {"staff/people.json", "", onlyFirst(4), "there is no ShopAssistant"},
        {"rewards/level_up.json", "/0/levelReward/1/decorType", "Poster33", "[0].levelReward[1].decorType is \"Poster33\""},
    };
    const ContentCopy content;
    for (const auto& c : cases)
    {
        const std::string text = content.Read(c.file);
        Engine::Json json = Engine::ParseJson(text, c.file);
        // Non-const access makes an array longer when the index lies just past its end. That is
        // how "/shop/12" adds a thirteenth row.
        Engine::Json& part = json[Engine::Json::json_pointer(c.place)];
        // The answer of contains is false for anything but an object, so plain words and numbers
        // go to the else branch.
        if (c.value.contains("onlyFirst")) part.get_ref<Engine::Json::array_t&>().resize(c.value["onlyFirst"]);
        else part = c.value;
        content.Write(c.file, json.dump());
        EXPECT_THAT(MistakesInContent(c.file), Contains(AllOf(HasSubstr(c.file), HasSubstr(c.mistake))));
        // Puts the text back, so that the next case on the same file starts without this mistake.
        content.Write(c.file, text);
    }
}

TEST(ContentCheckTest, ASlipInASpreadsheetIsNamedByItsLine)
{
    // The rows try a stray letter in an empty column, an unknown name, a surplus column and a name
    // that is used twice.
    const struct { const char *file, *from, *to, *mistake; } cases[] = {
        {"staff/stats.csv", "Cashier_Lv_3,,,", "Cashier_Lv_3,,,l", "staff/stats.csv, line 5: \"l"},
        {"staff/stats.csv", "Cashier_Lv_3", "Cashier_Lvl_3", "staff/stats.csv, line 5: \"Cashier_Lvl_3\""},
        {"texts/news.csv", "SettingsNews,", "SettingsNews,fresh,", "texts/news.csv: line 2"},
        {"texts/news.csv", "WhatIsNew", "SettingsNews", "texts/news.csv: line 3"},
    };
    const ContentCopy content;
    for (const auto& c : cases)
    {
        const std::string text = content.Read(c.file);
        // Changes the first match alone. If the words to be replaced are no longer in the file,
        // find gives npos and replace throws, so an outdated row cannot pass unnoticed.
        content.Write(c.file, std::string(text).replace(text.find(c.from), std::string_view(c.from).size(), c.to));
        EXPECT_THAT(MistakesInContent(c.file), Contains(HasSubstr(c.mistake)));
        content.Write(c.file, text);
    }
}
}
