/*
 * Builds the economy's content from authored JSON files and refuses it at the first mistake. Load
 * reads the rules first, since the products' levels and the wages are computed from them, and the
 * licences before the products, which refer to them by index. The readers parse their files
 * through a Table, check the rows and turn them into the game's own types. A failed check throws
 * with the file and the entry in its message, so no half-filled content comes back. Numbers that
 * belong to a feature's own record in json_tests are fetched through RulesOf.
 */
#include "game/economy/EconomyContent.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Json.h"
#include "engine/text/Texts.h"
#include "game/economy/ToolStages.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LicenseType.h"
#include "game/foundation/types/Places.h"
#include "game/foundation/types/StorageType.h"
#include "game/models/goods/ProductModel.h"
#include <charconv>

namespace Marrowby
{
namespace
{
using ReadFile = EconomyContent::ReadFile;

// The number of player levels: levels.json must have exactly as many, Wages makes one entry for
// each, and licences and expansions can't ask for a higher one.
constexpr int kLevels = 50;
constexpr float kLargestXp = 16'777'216; // a float counts in steps of 1 up to here

/// A table that says where something in it is wrong.
class Table
{
public:
    Table(const ReadFile& read, const std::string& file) : _read(read), _file("economy/" + file) {}

    template <class... A> void Check(bool right, std::string_view entry, fmt::format_string<A...> reason, A&&... values) const
    {
        // The entry and the reason are joined without a space, so a reason begins with its own "."
        // or space: "[3]" and ".cost must be above 0" become "[3].cost must be above 0". The text
        // is put together only on failure, but the arguments are evaluated at each call, so they
        // must be valid even when the check holds.
        if (!right) throw Engine::JsonError(fmt::format("{}: {}{}", _file, entry, fmt::format(reason, std::forward<A>(values)...)));
    }
    template <class... A> void Check(bool right, size_t entry, fmt::format_string<A...> reason, A&&... values) const
    {
        // The index becomes text only if the check fails, which spares a string for each good row.
        if (!right) Check(false, fmt::format("[{}]", entry), reason, std::forward<A>(values)...);
    }

    Colour Rgb(const std::string& text, const auto& entry, std::string_view field) const
    {
        uint32_t rgb = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), rgb, 16);
        // Parsing stops at the first character that isn't a hexadecimal digit, so the end is
        // compared too: "F57Z2C" has six characters but stops after three. An empty text fails as
        // well, which makes a colour compulsory wherever this is called.
        Check(text.size() == 6 && error == std::errc() && end == text.data() + text.size(), entry,
              ".{} is \"{}\", not a colour like \"F5712C\"", field, text);
        return rgb;
    }

    /// Saves know these rows only by their order, so each row states its place. `sold` counts those that players may own already.
    template <class Row> void CheckPlaces(std::string_view list, const std::vector<Row>& rows, size_t sold) const
    {
        // Catches rows that were removed from the end, which the comparison of places below can't
        // notice.
        Check(rows.size() >= sold, list, " has only {} rows, but saves count on {}", rows.size(), sold);
        // A row that states no place keeps its default of -1 and fails here too.
        for (size_t i = 0; i < rows.size(); ++i)
            Check(rows[i].place == int(i), fmt::format("{}[{}]", list, i),
                  " has place {}: saves count places, so no row ever moves; add new ones at the end", rows[i].place);
    }

    template <class T> T Read() const { return Engine::FromAuthored<T>(_read(_file), _file); }

private:
    // Only a reference: the reader must outlive the table. The tables here are locals of functions
    // that are given the reader.
    const ReadFile& _read;
    std::string _file;
};

/// The rules of a feature. If they name a level or a price, the tables here must leave it out, or the two numbers would drift apart.
template <class Record> Record RulesOf(const ReadFile& read)
{
    const std::string file = fmt::format("json_tests/{}.json", Record::kType);
    // The first variant supplies the rules; the others play no part in the content built here.
    return Engine::FromAuthored<Record>(read(file)["testVariants"][0], file);
}

// Products

struct ProductRow
{
    ItemType product = ItemType::None;
    std::string name; // a term; by default the product's own
    std::string icon;
    // 0 stands for the season's licence: rows in seasons.json must have it, and rows in
    // products.json mustn't.
    int licence = 0;
    // Both are for a single unit; FillLevels multiplies the cost by the units in a box where it
    // needs the cost of boxes.
    float cost = 0, price = 0;
    StorageType box = StorageType::None;
    ProductForm form = ProductForm::Box;
    // Zeros by default, so that ProductOf can tell a size that was left out.
    std::array<float, 3> size{};
    std::string colour, second;
    ENGINE_FIELDS(product, name, icon, licence, cost, price, box, form, size, colour, second)
};

struct SeasonRow
{
    SeasonNameType season = SeasonNameType::None;
    std::vector<ProductRow> products;
    ENGINE_FIELDS(season, products)
};

struct ProductLevelRules
{
    // The index is the product's level, from 0 to 9. The first list holds factors on the market
    // price, the second the cost of a level counted in boxes of the product.
    std::array<float, 10> priceOverMarket{}, costInBoxes{};
    std::array<int, 10> storeLevel{}, storeLevelForEnergy{};
    ENGINE_FIELDS(priceOverMarket, costInBoxes, storeLevel, storeLevelForEnergy)
};

// To the nearest cent, for profits and costs; sale prices go through DownToCents instead.
float ToCents(float price) { return float(Engine::RoundHalfAwayFromZero(price, 2)); }

/// Rounds down: a cent more could lift a price into the next tier of energy. 7 times 1.3 is a hair below 9.10, but mustn't lose a cent.
float DownToCents(float price) { return float(std::floor(Engine::RoundHalfAwayFromZero(price * 100.0, 2)) / 100); }

// Expects the unit price, the market price and the units in a box to be set already, since the
// levels are computed from them.
void FillLevels(Item& item, const ProductLevelRules& rules)
{
    for (size_t i = 0; i < rules.priceOverMarket.size(); ++i)
    {
        const float price = DownToCents(item.marketPrice * rules.priceOverMarket[i]);
        // Level 0 is left out because its factor is 1, as ReadRules makes sure, and its price is
        // the market price. The price of level i therefore stands at index i - 1, while its profit
        // and cost stand at index i.
        if (i > 0) item.salePriceLevels.push_back(price);
        // A unit that costs 4 and has a market price of 7 sells for 9.10 at a factor of 1.3, a
        // profit of 5.10.
        item.profitLevels.push_back(ToCents(price - item.unitPrice));
        // With 10 units in a box, a unit cost of 4 and a factor of 2, the level costs 80.
        item.costLevels.push_back(ToCents(item.unitPrice * float(item.unitCount) * rules.costInBoxes[i]));
    }
    item.sellCriteriaLevels.assign(rules.storeLevel.begin(), rules.storeLevel.end());
    item.gemSellCriteriaLevels.assign(rules.storeLevelForEnergy.begin(), rules.storeLevelForEnergy.end());
}

Engine::Template ProductTemplate(const ProductRow& row, const std::string& term, Colour colour, Colour second)
{
    const ProductLook look{.name = Engine::LiveTerm(term),
                           .emoji = row.icon,
                           .form = row.form,
                           .size = {row.size[0], row.size[1], row.size[2]},
                           .colour = colour,
                           .second = second};
    // The function keeps its own copies of the term and the look, so it doesn't depend on the row,
    // which is gone once the file has been read.
    return Engine::Template(term, [term, look] { return Thing(term, ProductSolids(look)); });
}

Item ProductOf(const ProductRow& row, const ProductLevelRules& levels, const Table& table, const std::string& entry)
{
    // Batteries aren't products: they come from fixtures.json, and UnitsIn would find no number of
    // units in the name of their box.
    table.Check(row.box != StorageType::None && row.box != StorageType::B1_1X1X1_Battery, entry, ".box is missing");
    // A cost below the price leaves a profit at the market price already, and higher levels never
    // sell for less.
    table.Check(row.cost > 0 && row.cost < row.price, entry, ".cost must be above 0 and below the price");
    table.Check(std::ranges::all_of(row.size, [](float s) { return s > 0; }), entry, ".size is missing");

    // The term serves both as the item's name and as the name of its template.
    const std::string term = row.name.empty() ? std::string(Engine::NameOf(row.product)) : row.name;
    // The old prices and the old licence start equal to the present ones. The rack and the number
    // of units aren't authored: both are derived from the name of the box, so a new kind of box
    // must follow the naming that RackFor and UnitsIn read.
    Item item{.icon = row.icon,
              .name = term,
              .model = ProductTemplate(row, term, table.Rgb(row.colour, entry, "colour"), table.Rgb(row.second, entry, "second")),
              .itemType = row.product,
              .rackType = RackFor(row.box),
              .storageType = row.box,
              .unitPrice = row.cost,
              .marketPrice = row.price,
              .oldUnitPrice = row.cost,
              .oldMarketPrice = row.price,
              .unitCount = uint8_t(UnitsIn(row.box)),
              .license = uint8_t(row.licence),
              .oldLicense = uint8_t(row.licence)};
    FillLevels(item, levels);
    return item;
}

// The seasons keep the order of the file, and the first one matters: Load puts its items in front
// of the ordinary products.
std::vector<SeasonProductData> ReadSeasons(const ReadFile& read, const ProductLevelRules& levels)
{
    const Table table(read, "seasons.json");
    std::vector<SeasonProductData> seasons;
    for (const SeasonRow& set : table.Read<std::vector<SeasonRow>>())
    {
        const size_t at = seasons.size();
        table.Check(set.season != SeasonNameType::None && std::ranges::count(seasons, set.season, &SeasonProductData::season) == 0, at,
                    ".season is missing or stands there twice");
        // The number is fixed because ReadProducts subtracts it to find a product's index in its
        // own file.
        table.Check(set.products.size() == ItemSO::kSeasonItems, at, ".products must be {}", ItemSO::kSeasonItems);
        // The season is added before its products are read, and the reference points into the
        // list. It holds because no other season is added until the inner loop is done.
        std::vector<Item>& items = seasons.emplace_back(SeasonProductData{.season = set.season}).items;
        for (const ProductRow& row : set.products)
        {
            const std::string entry = fmt::format("[{}].products[{}]", at, items.size());
            // The products of a season take consecutive types: products[2] must have the type two
            // after Season_Item_1. Different seasons thus use the same types for their goods.
            const auto place = ItemType(size_t(ItemType::Season_Item_1) + items.size());
            table.Check(row.product == place, entry, ".product must be {}", place);
            table.Check(row.licence == 0, entry, ".licence is wrong: the season itself unlocks it");
            items.push_back(ProductOf(row, levels, table, entry));
        }
    }
    // The loop above refuses duplicates, so here it's enough to look for each season once.
    for (const SeasonNameType season : Engine::ValuesOf<SeasonNameType>())
        table.Check(season == SeasonNameType::None || std::ranges::count(seasons, season, &SeasonProductData::season) > 0, "",
                    "{} is missing: while it runs, its goods would be another season's", season);
    return seasons;
}

/// Appended to those of a season.
std::vector<Item> ReadProducts(const ReadFile& read, const ProductLevelRules& levels, size_t licences, std::vector<Item> items)
{
    const Table table(read, "products.json");
    // Indexed by licence, with an entry for the season's licence 0 as well.
    std::vector<bool> closed(licences); // licences whose products are complete
    for (const ProductRow& row : table.Read<std::vector<ProductRow>>())
    {
        // The list begins with the season's items, which aren't in this file, so they are taken
        // off to name the row as its author counts it.
        const std::string entry = fmt::format("[{}]", items.size() - ItemSO::kSeasonItems);
        const auto check = [&](bool right, std::string_view reason) { table.Check(right, entry, "{}", reason); };
        check(row.product != ItemType::None, ".product is missing");
        check(std::ranges::none_of(items, [&](const Item& i) { return i.itemType == row.product; }), ".product stands there twice");
        // Must come before the lines below, which use the licence as an index into `closed`.
        check(row.licence > 0 && size_t(row.licence) < licences, ".licence is the season's or has no entry in licences.json");
        // A change of licence completes the one before. With licences 1, 1, 2, 1 the third row
        // closes 1, so the fourth is refused. The list is never empty here, because the season's
        // items came first.
        if (items.back().license != row.licence) closed[items.back().license] = true;
        check(!closed[size_t(row.licence)], ".licence is wrong: products of one licence stand next to each other");
        items.push_back(ProductOf(row, levels, table, entry));
    }
    // One is taken off for None. As no type stands there twice, the right number also proves that
    // none is missing.
    table.Check(items.size() == size_t(Engine::kCountOf<ItemType> - 1), "", "with a season's it has {} products, not {}", items.size(),
                Engine::kCountOf<ItemType> - 1);
    return items;
}

// Licences, steps, levels

struct LicenceRow
{
    int place = -1; // in saves, and in products.json
    LicenseType type = LicenseType::None;
    std::string icon;
    int level = 0;
    float price = 0;
    int xp = 0;
    ENGINE_FIELDS(place, type, icon, level, price, xp)
};

std::vector<ProductLicense> ReadLicences(const ReadFile& read)
{
    const Table table(read, "licences.json");
    const auto rows = table.Read<std::vector<LicenceRow>>();
    // Players may own the first 24 already, so the file can grow but never get shorter than that.
    table.CheckPlaces("", rows, 24);
    std::vector<ProductLicense> licences;
    for (const LicenceRow& row : rows)
    {
        const size_t at = licences.size();
        // Levels may repeat but not fall from row to row. Unlike an expansion, a licence may have
        // level 0.
        table.Check(row.level >= 0 && row.level <= kLevels && (at == 0 || row.level >= licences.back().level), at,
                    ".level is lower than the one before or no level");
        // Up to kFirstLateLicence the row's index is its level: licence 5 opens at level 5.
        table.Check(at >= ShopData::kFirstLateLicence || row.level == int(at), at,
                    ".level must be {}: the tutorial and the tasks count on it", at);
        const std::string_view name = Engine::NameOf(row.type);
        // Only the last character counts, so the name of a licence type must end with a single
        // digit: a tier 12 would be read as 2.
        const uint8_t tier = row.type == LicenseType::None ? 0 : uint8_t(name.back() - '0'); // Fruits_License_2
        // Only licence 1 is owned from the start. Licence 0, the season's, isn't marked as
        // purchased.
        licences.push_back({.icon = row.icon,
                            .name = fmt::format("ProductLicense{}", at),
                            .level = uint8_t(row.level),
                            .purchased = at == 1,
                            .price = row.price,
                            .xp = row.xp,
                            .licenseTier = tier,
                            .licenseType = row.type});
    }
    return licences;
}

struct StepRow
{
    int place = -1;
    int level = 0;
    float price = 0;
    int xp = 0;
    ENGINE_FIELDS(place, level, price, xp)
};

struct ExpansionRows
{
    std::vector<StepRow> shop, storage, counters;
    ENGINE_FIELDS(shop, storage, counters)
};

// Makes the steps of the shop, the storage or the counters, which have the same rules. The list's
// name is for messages; `name` begins the names of the steps.
std::vector<License> Steps(const Table& table, std::string_view list, const std::vector<StepRow>& rows, size_t sold, std::string_view name,
                           const std::string& icon)
{
    table.CheckPlaces(list, rows, sold);
    std::vector<License> steps;
    for (const StepRow& row : rows)
    {
        const std::string entry = fmt::format("{}[{}]", list, steps.size());
        // Level 0, the default of a row that states none, is refused. Several steps may share a
        // level.
        table.Check(row.level > 0 && row.level <= kLevels && (steps.empty() || row.level >= steps.back().level), entry,
                    ".level is lower than the one before or no level");
        table.Check(row.price > 0, entry, ".price must be above 0");
        // Names count from 1, places from 0: the shop's row with place 0 becomes "ShopSection1".
        steps.push_back(
            {.icon = icon, .name = fmt::format("{}{}", name, steps.size() + 1), .level = row.level, .price = row.price, .xp = row.xp});
    }
    return steps;
}

struct LevelRows
{
    // The experience at which each level begins, counted from the start of the game; `end` is
    // where the last level ends.
    std::vector<float> begins;
    float end = 0;
    ENGINE_FIELDS(begins, end)
};

std::vector<Level> ReadLevels(const ReadFile& read)
{
    const Table table(read, "levels.json");
    LevelRows rows = table.Read<LevelRows>();
    table.Check(rows.begins.size() == size_t(kLevels) && rows.begins[0] == 0, "begins", " must have {} levels, the first at 0", kLevels);
    // The end is added as if one more level began there, so the loop can give the last level its
    // upper limit like the others.
    rows.begins.push_back(rows.end);
    std::vector<Level> levels;
    // 51 limits make 50 levels. Beginnings of 0, 100 and 250 give a first level from 0 to 100 and
    // a second from 100 to 250.
    for (size_t i = 0; i + 1 < rows.begins.size(); ++i)
    {
        // Strictly rising, so no level is empty; the upper limit also covers `end`.
        table.Check(rows.begins[i] < rows.begins[i + 1] && rows.begins[i + 1] < kLargestXp, fmt::format("begins[{}]", i),
                    " isn't below the next level, or too large");
        levels.push_back({.xps = {rows.begins[i], rows.begins[i + 1]}});
    }
    return levels;
}

// Services

struct ServiceRow
{
    int place = -1;
    ServicesType service = ServicesType::None;
    std::string text; // the terms are text + "LT" and text + "LD"
    std::vector<std::string> icon;
    // Optional, so that a number that was left out differs from an authored 0. ReadServices needs
    // this to tell where the number comes from.
    std::optional<int> level, energy;
    ENGINE_FIELDS(place, service, text, icon, level, energy)
};

/// A number of a service that is defined elsewhere.
struct NumberElsewhere
{
    ServicesType service;
    // Says which number of the service is meant, its level or its energy, so one list can hold
    // both kinds.
    int32_t Service::* number;
    int value;
    std::string_view file;
};

// Lists the levels and prices that services.json must leave out. A number that moves to a
// feature's own record needs an entry here and must disappear from the services' file, or
// ReadServices throws.
std::vector<NumberElsewhere> NumbersElsewhere(const ReadFile& read)
{
    constexpr std::string_view kStaff = "json_tests/EmployeeManagementNew.json", kTills = "json_tests/SecondCashCounter.json",
                               kCourier = "json_tests/OnlineDelivery.json", kTools = "ToolStages.h";
    auto staff = RulesOf<EmployeeManagementAbTest>(read);
    // Comes before the unlock level is read below, so that the level taken is the one after the
    // update.
    staff.UpdateEmployeeUnlockLevels();
    const auto tills = RulesOf<SecondCashCounterAbTest>(read);
    using enum ServicesType;
    return {{HiringEmployeeOrCashier, &Service::level, staff.cashierUnlockLevel, kStaff},
            {HiringEmployeeOrCashier, &Service::energy, staff.emsLicenseCost, kStaff},
            {CashCounter, &Service::energy, tills.upgradeLicenseCost, kTills},
            {NewCashCounter, &Service::energy, tills.counterLicenseCost, kTills},
            {OnlineDelivery, &Service::level, RulesOf<OnlineDeliveryAbTest>(read).introLevel, kCourier},
            {LitterUpgrade, &Service::level, kToolLevels[1], kTools},
            {LitterUpgrade, &Service::energy, kToolEnergy[1], kTools},
            {SpillUpgrade, &Service::level, kToolLevels[1], kTools},
            {SpillUpgrade, &Service::energy, kToolEnergy[1], kTools}};
}

std::vector<Service> ReadServices(const ReadFile& read)
{
    const Table table(read, "services.json");
    const std::vector<NumberElsewhere> elsewhere = NumbersElsewhere(read);
    const auto rows = table.Read<std::vector<ServiceRow>>();
    // Saves count on the first 14 services, so new ones go to the end.
    table.CheckPlaces("", rows, 14);
    std::vector<Service> services;
    for (const ServiceRow& row : rows)
    {
        const size_t at = services.size();
        const bool hasStages = row.service == ServicesType::LitterUpgrade || row.service == ServicesType::SpillUpgrade;
        table.Check(row.service != ServicesType::None, at, ".service is missing");
        // The two upgrades of the cleaning tools have an icon for each of four stages, the other
        // services a single one.
        table.Check(row.icon.size() == (hasStages ? 4 : 1), at, ".icon needs {} icons", hasStages ? 4 : 1);
        // Finds the one source of a number and throws if there are none or two. The level of
        // OnlineDelivery comes from its own record, so its row mustn't have one; its energy isn't
        // listed there, so the row must.
        const auto number = [&](std::string_view field, const std::optional<int>& own, int32_t Service::* member) {
            const auto other = std::ranges::find_if(
                elsewhere, [&](const NumberElsewhere& e) { return e.service == row.service && e.number == member; });
            if (other == elsewhere.end()) table.Check(own.has_value(), at, ".{} is missing", field);
            else table.Check(!own, at, ".{} has no effect: {} has it", field, other->file);
            // If the row has no number, the first check has proved that the other source exists.
            return own ? *own : other->value; };
        services.push_back({.icon = row.icon,
                            .service = row.service,
                            .keyTitle = row.text + "LT",
                            .keyDescription = row.text + "LD",
                            .level = number("level", row.level, &Service::level),
                            .energy = number("energy", row.energy, &Service::energy)});
    }
    // Unknown to CheckPlaces, which compares numbers only: a service could still be missing or
    // stand in two rows.
    for (const ServicesType type : Engine::ValuesOf<ServicesType>())
    {
        const auto count = std::ranges::count(services, type, &Service::service);
        table.Check(type == ServicesType::None || count == 1, "", "the service {} must be there exactly once", type);
    }
    // Beyond being there once, some services are looked up by a fixed index and must stand exactly
    // there.
    for (const ServicePlace& place : kServicePlaces)
    {
        table.Check(services[place.index].service == place.service, place.index, ".service must be {}: rules and saves count on its place",
                    place.service);
    }
    return services;
}

// Fixtures and decorations

struct NamedIcon
{
    std::string name, icon;
    ENGINE_FIELDS(name, icon)
};

// Adds only the place to the game's own type, so the rows can be copied into the shop without it.
struct RackRow : Furniture
{
    int place = -1;
    ENGINE_FIELDS(place, icon, name, rackType, variationType, designType, unitPrice, xp)
};

struct FilmRow : Film
{
    int place = -1;
    ENGINE_FIELDS(place, icon, name, supportedRackType, supportedRackVariationsType, designType)
};

struct FixtureRows
{
    std::vector<RackRow> racks;
    std::vector<CashCounterData> counters;
    std::vector<ElectronicStandFurniture> stands;
    std::vector<ArcadeMachine> arcadeMachines;
    std::vector<FilmRow> films;
    NamedIcon battery, deliveryBag;
    ENGINE_FIELDS(racks, counters, stands, arcadeMachines, films, battery, deliveryBag)
};

void ReadFixtures(const ReadFile& read, ShopData& shop, Battery& battery)
{
    const Table table(read, "fixtures.json");
    FixtureRows rows = table.Read<FixtureRows>();
    table.CheckPlaces("racks", rows.racks, 47);
    table.CheckPlaces("films", rows.films, 3);
    for (size_t i = 0; i < rows.racks.size(); ++i)
    {
        const Furniture& rack = rows.racks[i];
        const bool isFreezer = rack.rackType == RackType::Freezer; // the rules know only one freezer per design
        // Searches from the start, so it finds the row itself unless an earlier one is alike. Two
        // freezers with the same design but different variations count as alike, because the
        // variation is ignored for them.
        const auto same = std::ranges::find_if(rows.racks, [&](const Furniture& f) {
            const bool isAlike = isFreezer || f.variationType == rack.variationType;
            return isAlike && f.rackType == rack.rackType && f.designType == rack.designType; });
        const std::string entry = fmt::format("racks[{}]", i);
        table.Check(same == rows.racks.begin() + std::ptrdiff_t(i), entry, " is the same rack as an earlier one{}",
                    isFreezer ? ": freezers differ only in their design" : "");
        table.Check(rack.unitPrice > 0, entry, ".unitPrice must be above 0");
    }
    const auto isRack = [&](size_t at, RackType type) { return rows.racks.size() > at && rows.racks[at].rackType == type; };
    // The tutorial refers to this rack by its index, so its kind, variation and design are fixed,
    // not just its place.
    table.Check(isRack(2, RackType::DryRack) && rows.racks[2].variationType == VariationType::Single &&
                    rows.racks[2].designType == DesignType::Default,
                "racks[2]", " must be the single default DryRack: the tutorial gives it away");
    table.Check(isRack(4, RackType::Fridge) && isRack(5, RackType::Fridge), "racks[4]",
                " and the next must be fridges: the tutorial asks for one");

    for (size_t i = 0; i < rows.counters.size(); ++i)
    {
        // The position must equal the value of the type, because the list is indexed by type
        // below. Together with the count after the loop, this proves that each kind is there once.
        table.Check(rows.counters[i].cashCounterType == CashCounterType(i), fmt::format("counters[{}]", i), ".cashCounterType must be {}",
                    CashCounterType(i));
        // Models aren't authored. They are looked up by a name made from the type, as for the
        // stands and films below, so a renamed enumerator asks for a template of the new name.
        rows.counters[i].model = Engine::Template::Named(fmt::format("CashCounter_{}", CashCounterType(i)));
    }
    table.Check(rows.counters.size() == size_t(Engine::kCountOf<CashCounterType>), "counters", " must have one of each kind");
    table.Check(rows.stands.size() == size_t(Engine::kCountOf<ElectronicEquipmentType>), "stands", " must have one of each kind");
    table.Check(rows.arcadeMachines.size() == size_t(Engine::kCountOf<ArcadeMachineType>), "arcadeMachines", " must have one of each kind");
    CashCounterData& secondTill = rows.counters[size_t(CashCounterType::Moveable)];
    // 0 is what a row without these fields holds. The check must come before the two assignments
    // below, which fill them from the feature's record.
    table.Check(secondTill.unitPrice == 0 && secondTill.maxLimit == 0, "counters[1]",
                ".unitPrice and .maxLimit have no effect: json_tests/SecondCashCounter.json has them");
    const auto tills = RulesOf<SecondCashCounterAbTest>(read);
    secondTill.unitPrice = float(tills.counterCost);
    secondTill.maxLimit = tills.counterAmount;
    for (ElectronicStandFurniture& stand : rows.stands)
        stand.electronicStandModel = Engine::Template::Named(fmt::format("ElectronicStand_{}", stand.electronicEquipmentType));
    for (ArcadeMachine& machine : rows.arcadeMachines) machine.reference = fmt::format("ArcadeMachine_{}", machine.arcadeMachineType);
    for (Film& film : rows.films) film.model = Engine::Template::Named(fmt::format("RackFilm_{}", film.designType));

    // Copies only the Furniture part of each row; the place is dropped, as it now equals the
    // index.
    shop.furnitures.assign(rows.racks.begin(), rows.racks.end());
    shop.cashCounters = std::move(rows.counters);
    shop.electronicStand = std::move(rows.stands);
    shop.arcadeMachines = std::move(rows.arcadeMachines);
    shop.rackFilms.assign(rows.films.begin(), rows.films.end());
    shop.deliveryBagses = {.bagReference = "DeliveryBag", .icon = rows.deliveryBag.icon, .name = rows.deliveryBag.name};
    battery = {.icon = rows.battery.icon, .name = rows.battery.name, .model = Engine::Template::Named("Battery")};
}

struct DecorRow
{
    DecorType type = DecorType::None;
    std::string icon;
    DecorBoxType box = DecorBoxType::NormalWallDecorBox;
    float sellsFor = 0;
    ENGINE_FIELDS(type, icon, box, sellsFor)
};

std::vector<Decor> ReadDecorations(const ReadFile& read)
{
    const Table table(read, "decorations.json");
    std::vector<Decor> decors;
    for (const DecorRow& row : table.Read<std::vector<DecorRow>>())
    {
        // The number of decorations made so far is also the index of the row being checked.
        table.Check(row.type != DecorType::None && std::ranges::find(decors, row.type, &Decor::decorType) == decors.end(), decors.size(),
                    ".type is missing or stands there twice");
        // The price also decides whether the decoration can be sold: a row without `sellsFor` has
        // 0 and isn't sellable.
        decors.push_back({.decorType = row.type, .decorBoxType = row.box, .icon = row.icon, .name = std::string(Engine::NameOf(row.type)),
                          .isSellable = row.sellsFor > 0, .unitPrice = row.sellsFor});
    }
    // No type stands there twice and None is refused, so the right number means that each
    // decoration is there.
    table.Check(decors.size() == size_t(Engine::kCountOf<DecorType> - 1), "", "it has {} decorations, not {}", decors.size(),
                Engine::kCountOf<DecorType> - 1);
    return decors;
}

// The look of the store

ENGINE_ENUM(Pattern, Plain, Tiles, Planks, Bricks, Stripes);

struct LookRow
{
    int place = -1;
    // `joint` is needed only for a pattern, and an empty `panel` falls back to the colour. Both
    // are used by the coverings of walls, floors and exterior tops, not by logos or banners.
    std::string icon, colour, joint, panel;
    Pattern pattern = Pattern::Plain;
    // If left out, the list's usual way of paying applies: energy for logos and banners, cash for
    // coverings.
    std::optional<PurchaseType> purchase;
    SeasonNameType season = SeasonNameType::None;
    float cost = 0;
    ENGINE_FIELDS(place, icon, colour, joint, panel, pattern, purchase, season, cost)
};

struct LookRows
{
    std::vector<LookRow> logos, banners, exteriorTops, exteriorWalls, interiorFloors, interiorWalls;
    std::vector<TipJarData> tipJars;
    ENGINE_FIELDS(logos, banners, exteriorTops, exteriorWalls, interiorFloors, interiorWalls, tipJars)
};

// Makes the material of a wall, a floor or an exterior top. The patterns are drawn as marks in the
// joint's colour on a ground of the main colour, and the material repeats the picture.
Material Covering(Colour colour, Colour joint, Pattern pattern)
{
    // Takes the tiles by value, since it adds the joint's colour to them before they go into the
    // picture.
    const auto covered = [&](Picture::Tiles tiles, float repeat) {
        tiles.joint = joint;
        return Material{.colour = colour, .picture = Picture({.ground = colour, .marks = {tiles}}), .repeat = repeat}; };
    switch (pattern)
    {
    // Leaves the switch for the last line, which gives a material without a picture.
    case Pattern::Plain: break;
    case Pattern::Tiles: return covered({.columns = 4, .rows = 4}, 2);
    case Pattern::Planks: return covered({.columns = 2, .rows = 8, .shift = 0.5f}, 2);
    case Pattern::Bricks: return covered({.columns = 4, .rows = 10, .jointWidth = 0.012f, .shift = 0.5f}, 1.2f);
    case Pattern::Stripes: // tiles would have joints across them as well
    {
        // Two in each picture, because one solid repeats it at most 62 times and the store's front is as long as 94 stripes.
        const auto stripe = [&](float x) { return Picture::Box{.at = {x, 0.5f}, .size = {0.2f, 1.1f}, .colour = joint}; };
        // The stripes stand at a quarter and three quarters, so the distance between them is half
        // a picture inside it and across the repeat alike: from 0.75 to 1.25 is 0.5 again.
        return {.colour = colour, .picture = Picture({.ground = colour, .marks = {stripe(0.25f), stripe(0.75f)}}), .repeat = 0.8f};
    }
    }
    return {.colour = colour};
}

ShopCustomizationSO ReadLooks(const ReadFile& read)
{
    const Table table(read, "looks.json");
    const LookRows rows = table.Read<LookRows>();
    ShopCustomizationSO looks;
    const auto purchase = [](const LookRow& row, PurchaseType usual) { return row.purchase.value_or(usual); };
    const auto checkList = [&](std::string_view list, const std::vector<LookRow>& options, size_t sold) {
        // The test for an empty list comes first, as the others read its first entry. A way of
        // paying is refused there as well, since nobody pays for that look.
        table.Check(!options.empty() && options[0].cost == 0 && !options[0].purchase, list,
                    "[0] is the look of a new store: it must be free");
        table.CheckPlaces(list, options, sold);
    };

    checkList("logos", rows.logos, 6);
    for (const LookRow& row : rows.logos)
    {
        // `purchased` is worked out before the logo is added, so the list is still empty for the
        // first one and only that one is owned from the start. The banners and coverings follow
        // the same rule.
        looks.logos.push_back({.icon = row.icon,
                               .purchaseType = purchase(row, PurchaseType::Energy),
                               .cost = row.cost,
                               .purchased = looks.logos.empty()});
    }
    checkList("banners", rows.banners, 6);
    for (const LookRow& row : rows.banners)
    {
        const size_t at = looks.banners.size();
        // A banner always needs a colour: Rgb throws if the row has none.
        looks.banners.push_back({.icon = row.icon,
                                 .purchaseType = purchase(row, PurchaseType::Energy),
                                 .cost = row.cost,
                                 .purchased = at == 0,
                                 .bannerColor = table.Rgb(row.colour, at, "colour")});
    }
    const auto coverings = [&](std::string_view list, const std::vector<LookRow>& options) {
        // The four lists of coverings share the same 13 rows that players may own already.
        checkList(list, options, 13);
        std::vector<CustomizationMaterialData> made;
        for (const LookRow& row : options)
        {
            const Colour colour = table.Rgb(row.colour, made.size(), "colour");
            // A plain covering takes its own colour instead, so whatever its row says about a
            // joint isn't even read.
            const Colour joint = row.pattern == Pattern::Plain ? colour : table.Rgb(row.joint, made.size(), "joint");
            Material material = Covering(colour, joint, row.pattern);
            // Without a panel the second colour equals the first, so the material keeps a single
            // colour.
            material.second = row.panel.empty() ? colour : table.Rgb(row.panel, made.size(), "panel");
            made.push_back({.icon = row.icon,
                            .purchaseType = purchase(row, PurchaseType::Cash),
                            .SeasonNameType = row.season,
                            .cost = row.cost,
                            .purchased = made.empty(),
                            .material = std::move(material)});
        }
        return made; };
    looks.exteriorTop = coverings("exteriorTops", rows.exteriorTops);
    looks.exteriorWalls = coverings("exteriorWalls", rows.exteriorWalls);
    looks.interiorFloors = coverings("interiorFloors", rows.interiorFloors);
    looks.interiorWalls = coverings("interiorWalls", rows.interiorWalls);
    looks.tipJarSkinsData = rows.tipJars;
    // The count and the order checked in the loop together give one jar for each skin, at the
    // index of its value.
    table.Check(looks.tipJarSkinsData.size() == size_t(Engine::kCountOf<TipJarSkinType>), "tipJars", " must have one of each kind");
    for (size_t i = 0; i < looks.tipJarSkinsData.size(); ++i)
    {
        TipJarData& jar = looks.tipJarSkinsData[i];
        table.Check(jar.skinType == TipJarSkinType(i), fmt::format("tipJars[{}]", i), ".skinType must be {}: saves count places",
                    TipJarSkinType(i));
        // The reference is always the name of the skin, whatever the file holds for it.
        jar.reference = Engine::NameOf(jar.skinType);
    }
    return looks;
}

// Rules and unlock levels

struct WageRules
{
    // The wages are those of level 1. The default growth of 1 keeps them the same for all levels.
    float minPerHour = 0, maxPerHour = 0, growth = 1; // from level to level
    int minEnergy = 0, maxEnergy = 0;
    ENGINE_FIELDS(minPerHour, maxPerHour, growth, minEnergy, maxEnergy)
};

struct LevelUpIcons
{
    std::string shop, storage, counters;
    ENGINE_FIELDS(shop, storage, counters)
};

struct Rules
{
    int customerProcessXp = 0, sleepingCustomerXp = 0, callingCustomerXp = 0;
    float inflationParameter = 0, lateInflationParameter = 0;
    ProductLevelRules productLevels;
    WageRules wages;
    LevelUpIcons levelUpIcons;
    ENGINE_FIELDS(customerProcessXp, sleepingCustomerXp, callingCustomerXp, inflationParameter, lateInflationParameter, productLevels,
                  wages, levelUpIcons)
};

Rules ReadRules(const ReadFile& read)
{
    const Table table(read, "rules.json");
    const Rules rules = table.Read<Rules>();
    // The defaults of this field and the two below are 0, so these checks also catch a number that
    // was left out.
    table.Check(rules.customerProcessXp > 0, "customerProcessXp", " must be above 0");
    table.Check(rules.inflationParameter >= 1, "inflationParameter", " must be at least 1");
    table.Check(rules.lateInflationParameter >= 1, "lateInflationParameter", " must be at least 1");
    // FillLevels relies on the 1: it stores no sale price for level 0, as that is the market
    // price. A factor may repeat, which keeps the price for another level.
    table.Check(std::ranges::is_sorted(rules.productLevels.priceOverMarket) && rules.productLevels.priceOverMarket[0] == 1,
                "productLevels.priceOverMarket", " must begin with 1 and never fall");
    return rules;
}

std::vector<WorkersWageDatum> Wages(const WageRules& rules)
{
    std::vector<WorkersWageDatum> wages;
    float growth = 1;
    // The growth itself is never rounded, only the wages made from it, so errors of a cent don't
    // add up. At 10 an hour and a growth of 1.1, the first three levels pay 10, 11 and 12.10. The
    // energy stays the same throughout.
    for (int level = 1; level <= kLevels; ++level, growth *= rules.growth)
    {
        wages.push_back({.minPerHourWage = ToCents(rules.minPerHour * growth), .maxPerHourWage = ToCents(rules.maxPerHour * growth),
                         .minEnergy = rules.minEnergy, .maxEnergy = rules.maxEnergy});
    }
    return wages;
}

struct UnlockRows
{
    // From the name of an enumerator to the player level that unlocks it; Unlocks turns the names
    // into values.
    std::map<std::string, int> mechanics, racks;
    ENGINE_FIELDS(mechanics, racks)
};

/// One entry for each value of the enumeration, whatever the order in the file. Rules ask only for the level of some.
template <class Entry, class E>
std::vector<Entry> Unlocks(const Table& table, std::string_view list, const std::map<std::string, int>& levels, std::span<const E> asked)
{
    const auto isAsked = [&](E value) { return std::ranges::find(asked, value) != asked.end(); };
    for (const auto& [name, level] : levels)
    {
        // An unknown name must throw before the next check, which reads the value.
        const std::optional<E> value = Engine::ParseEnum<E>(name);
        table.Check(value.has_value(), list, ".{} is unknown", name);
        table.Check(isAsked(*value), list, ".{} has no effect: no rule asks for it", name);
    }
    std::vector<Entry> entries;
    // Walks through the enumeration rather than the file, so the entries come out in the order of
    // its values and None is left out.
    for (const E value : Engine::ValuesOf<E>())
    {
        const std::string_view name = Engine::NameOf(value);
        if (name == "None") continue;
        const auto found = levels.find(std::string(name));
        table.Check(found != levels.end() || !isAsked(value), list, ".{} is missing", value);
        // A value that no rule asks for can't be in the file, so it gets level 0 here.
        entries.push_back({value, found == levels.end() ? 0 : found->second});
    }
    return entries;
}
}

// Multiplies the last three numbers of the box's name: SH_4x2x1_B10_4x2x1 holds 4 * 2 * 1 = 8
// units.
int UnitsIn(StorageType storageType)
{
    const std::string_view name = Engine::NameOf(storageType); // SH_4x2x1_B10_4x2x1: the numbers after the box
    int units = 1;
    int factors = 0;
    // Starts at "_B" to pass over the size in front of it. Without "_B" the search gives a
    // position beyond the name, the loop never runs and the answer is 0.
    for (size_t i = name.find("_B"); i < name.size() && factors < 3; ++i)
    {
        // Only a digit next to an "x" is a factor, so the 1 and the 0 of "B10" don't count.
        // Factors are single digits: of a "12x" only the 2 would be taken.
        const bool isFactor = std::isdigit(name[i]) && (name[i + 1] == 'x' || name[i - 1] == 'x');
        if (!isFactor) continue;
        units *= name[i] - '0';
        ++factors;
    }
    // Fewer than three factors mean that the name has no such part, and the answer is 0 rather
    // than a product of what was found.
    return factors == 3 ? units : 0;
}

// Goes by the first two letters of the box's name. Any other beginning, such as SH, means a dry
// rack, so a box for a new kind of rack needs a line here.
RackType RackFor(StorageType storageType)
{
    const std::string_view name = Engine::NameOf(storageType);
    if (name.starts_with("FR")) return RackType::VegetableRack;
    if (name.starts_with("FG")) return RackType::Fridge;
    if (name.starts_with("IC")) return RackType::Freezer;
    if (name.starts_with("DL")) return RackType::Deli;
    return RackType::DryRack;
}

EconomyContent EconomyContent::Load(const ReadFile& read)
{
    EconomyContent content;
    ShopData& shop = content.shop;
    const Rules rules = ReadRules(read);

    shop.oldLicenses = ReadLicences(read);
    // Both lists start the same; the present licences are a copy that can change while the old
    // ones stay.
    shop.licenses = shop.oldLicenses;
    content.items.seasons = ReadSeasons(read, rules.productLevels);
    // Needs the number of licences to check the products against, and gets a copy of the first
    // season's items to add to. ReadSeasons has made sure that there is a season to take.
    content.items.items = ReadProducts(read, rules.productLevels, shop.oldLicenses.size(), content.items.seasons.front().items);
    ReadFixtures(read, shop, content.items.battery);
    shop.levels = ReadLevels(read);
    const Table expansions(read, "expansions.json");
    const ExpansionRows steps = expansions.Read<ExpansionRows>();
    // Steps only checks that there are enough rows. The upper limits depend on the building, so
    // they are checked here; the counters have none.
    expansions.Check(steps.shop.size() <= Places::kShopExpansions, "shop", " has {} rows, but the building ends after {}",
                     steps.shop.size(), Places::kShopExpansions);
    expansions.Check(steps.storage.size() <= Places::kStorageExpansions, "storage", " has {} rows, but the building ends after {}",
                     steps.storage.size(), Places::kStorageExpansions);
    // 12, 6 and 8 are the rows that players may own already, so none of the lists may become
    // shorter.
    shop.expansions = Steps(expansions, "shop", steps.shop, 12, "ShopSection", rules.levelUpIcons.shop);
    shop.storage = Steps(expansions, "storage", steps.storage, 6, "StorageSection", rules.levelUpIcons.storage);
    shop.cashCounter = Steps(expansions, "counters", steps.counters, 8, "CounterLevel", rules.levelUpIcons.counters);
    shop.services = ReadServices(read);
    shop.decors = ReadDecorations(read);

    const Table unlocks(read, "unlocks.json");
    const UnlockRows levels = unlocks.Read<UnlockRows>();
    using enum MechanicsType;
    // Only these three may and must have a level in the file; the other mechanics get 0.
    constexpr MechanicsType kAsked[] = {Quests, CustomerInteractionSleeping, CustomerInteractionPhone};
    shop.mechanics = Unlocks<MechanicsWrapper, MechanicsType>(unlocks, "mechanics", levels.mechanics, kAsked);
    // Rules ask for every kind of rack, so each one except None must be in the file.
    shop.furnituresBase = Unlocks<FurnitureWrapper, RackType>(unlocks, "racks", levels.racks, Engine::ValuesOf<RackType>());
    // Nothing is authored for customers: with no levels and none asked for, each type gets an
    // entry with level 0.
    shop.customers = Unlocks<CustomersWrapper, CustomersType>(unlocks, "customers", {}, {});

    shop.customerProcessXp = rules.customerProcessXp;
    shop.sleepingCustomerXp = rules.sleepingCustomerXp;
    shop.callingCustomerXp = rules.callingCustomerXp;
    // The experience for cleaning belongs to the record of that feature, so rules.json has no
    // field for it.
    const auto cleaning = RulesOf<CleaningGameplayAbTest>(read);
    shop.cleanLitterXp = cleaning.xpPerLitter;
    shop.cleanSplillageXp = cleaning.xpPerSpill;
    shop.inflationParameter = rules.inflationParameter;
    shop.lateInflationParameter = rules.lateInflationParameter;
    shop.energyToCash = 1; // until the licences are loaded
    shop.shopexpansionUnlockLevelUpIcon = rules.levelUpIcons.shop;
    shop.storageexpansionUnlockLevelUpIcon = rules.levelUpIcons.storage;
    shop.cashCountertUpgradeLevelUpIcon = rules.levelUpIcons.counters;

    content.looks = ReadLooks(read);
    // One entry for each player level, so level 1 stands at index 0.
    content.wages.workersData = Wages(rules.wages);
    return content;
}
}
