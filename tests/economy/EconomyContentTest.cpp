/*
 * Checks that EconomyContent::Load accepts the game's own economy tables and turns down altered
 * ones with a message that leads to the mistake. The failing cases hand Load a reader that fetches
 * a real table, changes one spot in the copy and returns it, so the mistake under test is the only
 * one added. The remaining tests look at the tables as they are, or at the figures that Load works
 * out from them. Expected messages name rows by index, so moving rows in the JSON files can break
 * these tests without any change to the code.
 */
#include "engine/text/Texts.h"
#include "game/economy/EconomyContent.h"
#include "game/foundation/types/StorageType.h"

using namespace Marrowby;
using Engine::Json;
using testing::HasSubstr;

TEST(EconomyContentTest, AMistakeInATableIsNamedByFileEntryAndField)
{
    // The place is a JSON pointer into the file and the message is the part of the error text that
    // must turn up. The two can name different spots: giving racks[1] the type Freezer is reported
    // at racks[6], because the later of two equal racks is the one named, and a changed service in
    // row 9 is reported at its icon.
    struct Case { const char *file, *place; Json value; const char* message; };
    const Case cases[] = {
        {"economy/products.json", "/1/product", "Apple", "economy/products.json: [1].product stands there twice"},
        {"economy/products.json", "/1/licence", 2, "economy/products.json: [2].licence is wrong"},
        {"economy/seasons.json", "/2/season", "Xmas24", "economy/seasons.json: [2].season is missing or stands there twice"},
        {"economy/seasons.json", "/1/products/3/product", "Apple", "economy/seasons.json: [1].products[3].product must be Season_Item_4"},
        {"economy/products.json", "/9/cost", 100, "economy/products.json: [9].cost must be above 0 and below the price"},
        {"economy/products.json", "/9/colour", "red", "economy/products.json: [9].colour is \"red\""},
        {"economy/products.json", "/9/box", "Bag", "economy/products.json: [9].box is \"Bag\""},
        {"economy/licences.json", "/12/level", 13, "economy/licences.json: [12].level must be 12"},
        {"economy/levels.json", "/begins/4", 5, "economy/levels.json: begins[3]"},
        {"economy/expansions.json", "/storage/2/price", 0, "economy/expansions.json: storage[2].price"},
        {"economy/services.json", "/9/service", "Cleaner", "economy/services.json: [9].icon needs 1"},
        {"economy/fixtures.json", "/racks/2/unitPrice", 0, "economy/fixtures.json: racks[2].unitPrice"},
        {"economy/fixtures.json", "/racks/1/rackType", "Freezer", "economy/fixtures.json: racks[6] is the same rack as an earlier one"},
        {"economy/unlocks.json", "/racks/Cupboard", 3, "economy/unlocks.json: racks.Cupboard is unknown"},
        {"economy/looks.json", "/logos/0/cost", 5, "economy/looks.json: logos[0]"},
    };
    for (const Case& c : cases)
    {
        const auto read = [&](std::string_view name) {
            Json json = Engine::LoadContentJson(name);
            // Writing through a pointer adds a member that isn't there yet, which is how a key
            // that no table has, such as Cupboard, gets in. Tables other than the one in the case
            // pass through unchanged.
            if (name == c.file) json[Json::json_pointer(c.place)] = c.value;
            return json; };
        try
        {
            EconomyContent::Load(read);
            // Reached only when Load accepts the mistake. The test then goes on with the next
            // case, so one run shows all the mistakes that slip through.
            ADD_FAILURE() << c.message;
        }
        catch (const Engine::JsonError& e) { EXPECT_THAT(e.what(), HasSubstr(c.message)); }
    }
}

TEST(EconomyContentTest, RowsThatSavesKnowByTheirPlaceCantMove)
{
    // An empty list means that the rows are the root of the file. Places count from 0: once rows 1
    // and 2 are swapped, the row with place 2 stands at index 1, and that first wrong row is the
    // one the message names. For tip jars the skin type is compared instead of a place.
    const struct { const char *file, *list, *message; } lists[] = {
        {"economy/licences.json", "", "economy/licences.json: [1] has place 2"},
        {"economy/services.json", "", "economy/services.json: [1] has place 2"},
        {"economy/expansions.json", "/storage", "economy/expansions.json: storage[1] has place 2"},
        {"economy/looks.json", "/logos", "economy/looks.json: logos[1] has place 2"},
        {"economy/looks.json", "/interiorWalls", "economy/looks.json: interiorWalls[1] has place 2"},
        {"economy/looks.json", "/tipJars", "economy/looks.json: tipJars[1].skinType must be TipJar_Xmas_1"},
        {"economy/fixtures.json", "/racks", "economy/fixtures.json: racks[1] has place 2"},
        {"economy/fixtures.json", "/films", "economy/fixtures.json: films[1] has place 2"},
    };
    for (const auto& list : lists)
    {
        const auto read = [&](std::string_view name) {
            Json json = Engine::LoadContentJson(name);
            if (name == list.file) std::swap(json[Json::json_pointer(list.list)][1], json[Json::json_pointer(list.list)][2]);
            return json; };
        // ThrowsMessage calls what it is given, so Load is wrapped in a lambda. Called directly,
        // it would throw before the matcher could look at the error.
        EXPECT_THAT([&] { EconomyContent::Load(read); }, testing::ThrowsMessage<Engine::JsonError>(HasSubstr(list.message)));
    }
}

TEST(EconomyContentTest, NoTwoProductsShareAnIconBecauseCustomersAskByIt)
{
    // Maps an icon to the first product that has it. The map is shared by the ordinary products
    // and those of all seasons, so a season's product can't borrow an ordinary icon either. When
    // the icon is taken, emplace changes nothing and returns the earlier entry, from which the
    // failure names the owner.
    std::map<std::string, std::string> owners;
    const auto add = [&](const Json& products) {
        for (const Json& row : products)
        {
            const auto [owner, isNew] = owners.emplace(row.at("icon"), row.at("product"));
            EXPECT_TRUE(isNew) << row << " has the icon of " << owner->second;
        } };
    add(Engine::LoadContentJson("economy/products.json"));
    for (const Json& season : Engine::LoadContentJson("economy/seasons.json")) add(season.at("products"));
}

// The count is the product of the three sizes in the name: 4 x 3 x 1 gives 12 and 2 x 2 x 6 gives
// 24. The number after the B is no factor, as the kind with B10 still holds 4 x 2 x 1 = 8.
TEST(EconomyContentTest, ABoxHoldsTheUnitsThatItsKindNames)
{
    EXPECT_EQ(UnitsIn(StorageType::FR_4x3x1_B1_4x3x1), 12);
    EXPECT_EQ(UnitsIn(StorageType::SH_4x2x1_B10_4x2x1_L25), 8);
    EXPECT_EQ(UnitsIn(StorageType::IC_2x2x6_B1_2x2x6), 24);
}

TEST(EconomyContentTest, EverythingThatIsSoldHasAText)
{
    const EconomyContent content = EconomyContent::Load();
    const auto expect = [](const std::string& term) { EXPECT_TRUE(Engine::Texts::Has(term)) << term; };
    for (const Item& item : content.items.items) expect(item.name);
    // Furniture may come without a name and is then left out, while an empty name in the other
    // lists would be looked up like any other term.
    for (const Furniture& rack : content.shop.furnitures) if (!rack.name.empty()) expect(rack.name);
    for (const CashCounterData& counter : content.shop.cashCounters) expect(counter.name);
    for (const ArcadeMachine& machine : content.shop.arcadeMachines) expect(machine.name);
    for (const Film& film : content.shop.rackFilms) expect(film.name);
    for (const Decor& decor : content.shop.decors) expect(decor.name);
    for (const Service& service : content.shop.services) expect(service.keyTitle), expect(service.keyDescription);
}

TEST(EconomyContentTest, LevelPricesAreRoundedDownToCents)
{
    const EconomyContent content = EconomyContent::Load([](std::string_view name) {
        Json json = Engine::LoadContentJson(name);
        if (name == "economy/rules.json") json["productLevels"]["priceOverMarket"] = {1, 1.1, 1.2, 1.25, 1.3, 1.35, 1.4, 1.45, 1.5, 1.6};
        // Only cost and price are replaced and the rest of the row stays. The cost is set along
        // with the price because Load insists that it is above 0 and below the price.
        if (name == "economy/products.json") json[0].update({{"cost", 1}, {"price", 3.49}}), json[1].update({{"cost", 1}, {"price", 7}});
        return json; });
    // Level 1 sells at the market price and has no entry, so the list begins with level 2, and the
    // factor 1 at the front of priceOverMarket doesn't show up in it. Rows 0 and 1 of
    // products.json are found at items 6 and 7, since six other items come before them.
    const auto levelsTwoToFive = [&](size_t product) { return std::span(content.items.items[product].salePriceLevels).first(4); };
    // 3.49 x 1.1 is 3.839 and becomes 3.83, and 3.49 x 1.3 is 4.537 and becomes 4.53. Rounding to
    // the nearest cent would give 3.84 and 4.54.
    EXPECT_THAT(levelsTwoToFive(6), testing::ElementsAre(3.83f, 4.18f, 4.36f, 4.53f));
    EXPECT_THAT(levelsTwoToFive(7), testing::ElementsAre(7.70f, 8.40f, 8.75f, 9.10f)); // whole cents lose nothing
}
