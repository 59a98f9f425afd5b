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

/// The boxes of the goods that tests carry about: 12 apples or oranges, 8 bags of flour or jars of honey, 10 cartons of milk.
struct OwnBoxes
{
    const OwnTables tables{
        {"economy/products.json", "Apple", {{"box", "FR_4x3x1_B1_4x3x1"}, {"size", {0.148, 0.14, 0.148}}}},
        {"economy/products.json", "Orange", {{"box", "FR_4x3x1_B1_4x3x1"}, {"size", {0.148, 0.14, 0.148}}}},
        {"economy/products.json", "Flour", {{"box", "SH_4x2x1_B2_4x2x1"}, {"size", {0.2, 0.26, 0.13}}}},
        {"economy/products.json", "Sugar", {{"box", "SH_4x2x1_B2_4x2x1"}, {"size", {0.15, 0.19, 0.15}}}},
        {"economy/products.json", "Milk", {{"box", "FG_5x2x1_B1_5x2x1"}, {"size", {0.14, 0.33, 0.14}}}}};
};

/// Each takes 640 experience, more than a day brings, so that no panel of a new one comes by itself.
struct WideLevels
{
    const OwnTables tables{{"economy/levels.json", "begins", Begins()}};

private:
    static std::vector<int> Begins();
};
}
