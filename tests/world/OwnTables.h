#pragma once
#include "engine/storage/Json.h"
#include <filesystem>

namespace Marrowby
{
/// The numbers that a test relies on, in copies of the shipped tables: designers may change theirs. Whatever starts while they exist uses
/// them, also after a restart.
///
///     struct MarketTest : OwnTables, StockTest // in this order, so that its world begins with them
///     {
///         MarketTest()
///             : OwnTables{{"economy/products.json", "Apple", {{"cost", 1.75}, {"price", 3.5}}},
///                         {"json_tests/TipJar.json", "unlockLevel", 2}} {}
///     };
///
/// A row is found by one of its texts, or by its number from 0. In `json_tests` the change applies to the variant in force. For a
/// spreadsheet, give the whole row: {"staff/stats.csv", "Cashier_Lv_1", ",,1.5,6,50,21,,,,"}.
class OwnTables
{
public:
    struct Change
    {
        std::string table, place; ///< "shop/0/price"; "" is the whole table
        Engine::Json value;       ///< a record changes only the members that it names
    };
    OwnTables(std::initializer_list<Change> changes) : OwnTables(std::vector(changes)) {}
    explicit OwnTables(const std::vector<Change>& changes);
    ~OwnTables();
    OwnTables(const OwnTables&) = delete;

private:
    const std::filesystem::path _before, _folder;
};

/// Each takes 640 experience, more than a day brings, so that no panel of a new one comes by itself.
struct WideLevels
{
    const OwnTables tables{{"economy/levels.json", "begins", Begins()}};

private:
    static std::vector<int> Begins();
};
}
