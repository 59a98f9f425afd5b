#include "engine/text/Texts.h"
#include "engine/core/Content.h"
#include "engine/core/Csv.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include <algorithm>
#include <unordered_map>

namespace Engine
{
namespace
{
struct Hash : std::hash<std::string_view>
{
    using is_transparent = void;
};

struct Table
{
    std::vector<std::string> languages{"English"};
    size_t language = 0;
    int version = 1;
    std::unordered_map<std::string, std::vector<std::string>, Hash, std::equal_to<>> texts; // one for each language; may be fewer
    std::vector<std::string> missing;

    void Read(std::string_view csv, std::string_view source);
};

void Table::Read(std::string_view csv, std::string_view source)
{
    const std::vector<CsvRow> rows = ParseCsv(csv);
    if (rows.empty() || rows[0].cells[0] != "Term") return Log::Error("{}: the first line must be \"Term\" and the languages", source);

    std::vector<size_t> columns;
    for (size_t i = 1; i < rows[0].cells.size(); ++i)
    {
        const std::string& name = rows[0].cells[i];
        const auto found = std::ranges::find(languages, name);
        columns.push_back(size_t(found - languages.begin()));
        if (found == languages.end()) languages.push_back(name);
    }
    for (size_t r = 1; r < rows.size(); ++r)
    {
        const CsvRow& row = rows[r];
        if (row.cells.size() > columns.size() + 1)
        {
            Log::Error("{}, line {}: \"{}\" has too many texts: is a comma not in quotes?", source, row.line, row.cells[0]);
            continue;
        }
        std::vector<std::string>& entry = texts[row.cells[0]];
        for (size_t i = 1; i < row.cells.size(); ++i)
        {
            if (row.cells[i].empty()) continue;
            if (entry.size() <= columns[i - 1]) entry.resize(columns[i - 1] + 1);
            entry[columns[i - 1]] = row.cells[i];
        }
    }
    ++version;
}

Table ReadFiles()
{
    Table table;
    std::error_code error;
    std::vector<std::filesystem::path> files;
    for (const auto& file : std::filesystem::directory_iterator(ContentPath("texts"), error))
        if (file.path().extension() == ".csv") files.push_back(file.path());
    if (files.empty()) Log::Error("No texts were found in {}", ContentPath("texts").string());
    std::ranges::sort(files);
    for (const auto& file : files) table.Read(ReadFile(file).value_or(""), file.filename().string());
    return table;
}

Table& Loaded()
{
    static Table table = ReadFiles();
    return table;
}

/// Prices, numbers and signs stand where a term could and aren't missed in the table.
bool LooksLikeName(std::string_view text)
{
    return !text.empty() && std::isalpha(uint8_t(text[0])) &&
        std::ranges::all_of(text, [](uint8_t c) { return std::isalnum(c) || c == '_'; });
}
}

std::string Texts::Get(std::string_view term)
{
    Table& table = Loaded();
    if (const auto found = table.texts.find(term); found != table.texts.end())
    {
        const std::vector<std::string>& texts = found->second;
        if (table.language < texts.size() && !texts[table.language].empty()) return texts[table.language];
        if (!texts.empty() && !texts[0].empty()) return texts[0];
    }
    if (LooksLikeName(term) && std::ranges::find(table.missing, term) == table.missing.end()) table.missing.emplace_back(term);
    return std::string(term);
}

bool Texts::Has(std::string_view term) { return Loaded().texts.contains(term); }
const std::vector<std::string>& Texts::Languages() { return Loaded().languages; }
const std::string& Texts::Language() { return Loaded().languages[Loaded().language]; }
int Texts::Version() { return Loaded().version; }
const std::vector<std::string>& Texts::Missing() { return Loaded().missing; }
void Texts::Load(std::string_view csv, std::string_view source) { Loaded().Read(csv, source); }

void Texts::Reload()
{
    const int version = Loaded().version;
    Loaded() = ReadFiles();
    Loaded().version += version;
}

bool Texts::SetLanguage(std::string_view name)
{
    Table& table = Loaded();
    const auto found = std::ranges::find(table.languages, name);
    if (found == table.languages.end()) return false;
    if (table.language != size_t(found - table.languages.begin())) ++table.version;
    table.language = size_t(found - table.languages.begin());
    return true;
}

void FillIn(std::string& text, std::string_view name, std::string_view value)
{
    const std::string place = "{" + std::string(name) + "}";
    for (size_t at = text.find(place); at != std::string::npos; at = text.find(place, at + value.size()))
        text.replace(at, place.size(), value);
}

std::string Term(std::string_view name, const std::vector<std::pair<std::string_view, std::string_view>>& parameters)
{
    std::string text = Texts::Get(name);
    for (const auto& [parameter, value] : parameters) FillIn(text, parameter, value);
    return text;
}
}
