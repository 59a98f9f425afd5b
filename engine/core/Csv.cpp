/*
 * Reads the text in one pass, adding characters to the last cell of the current row. The quoted
 * flag decides whether commas and line breaks divide cells or belong to them. A row is stored at a
 * line break or at the end of the text.
 */
#include "engine/core/Csv.h"

namespace Engine
{
std::vector<CsvRow> ParseCsv(std::string_view text)
{
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3); // spreadsheets mark UTF-8 this way
    std::vector<CsvRow> rows;
    int line = 1;
    CsvRow row{line, {""}};
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i)
    {
        const char c = text[i];
        // Counted inside quotes too, so rows after a cell with line breaks keep their true line.
        if (c == '\n') ++line;
        if (quoted)
        {
            if (c != '"') row.cells.back() += c;
            else if (i + 1 < text.size() && text[i + 1] == '"') row.cells.back() += text[++i];
            else quoted = false;
        }
        else if (c == '"' && row.cells.back().empty()) quoted = true;
        else if (c == ',') row.cells.emplace_back();
        else if (c == '\n')
        {
            if (row.cells.size() > 1 || !row.cells[0].empty()) rows.push_back(std::move(row));
            row = {line, {""}};
        }
        else if (c != '\r') row.cells.back() += c;
    }
    if (row.cells.size() > 1 || !row.cells[0].empty()) rows.push_back(std::move(row));
    return rows;
}
}
