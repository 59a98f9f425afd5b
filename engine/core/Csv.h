#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
struct CsvRow
{
    int line; ///< where it begins, from 1
    std::vector<std::string> cells;
};

/// Rows of cells between commas. A cell in double quotes may hold commas, line breaks and doubled quotes. Empty lines are left out.
std::vector<CsvRow> ParseCsv(std::string_view text);
}
