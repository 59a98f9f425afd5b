/*
 * Looks up terms in tables of texts read from CSV files, and fills parameters into them. One
 * table, read at its first use, holds the state that all functions share: texts, languages, the
 * current choice and the key caps. A translation is read only when its language is chosen or
 * another table has a column for it. Each change raises the version and then an event, by which
 * others learn that their words are out of date. A live term carries its name and parameters
 * inside a string, so that the words are chosen only when Worded is called.
 */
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
// Control characters, which nobody can type: begin, name, then the name and the value of each parameter behind a divider, end.
constexpr char kLiveBegin = '\x02', kLiveDivider = '\x1F', kLiveEnd = '\x03';

// Together with equal_to<> this lets the map be searched with a string_view, without making a
// string for each lookup.
struct Hash : std::hash<std::string_view>
{
    using is_transparent = void;
};

// A language's index in the list is also that of its text in each entry, so languages may be added
// at the end but not reordered.
struct Table
{
    // English has to stay first, since Find falls back to index 0.
    std::vector<std::string> languages{"English"};
    size_t language = 0;
    int version = 1;
    std::unordered_map<std::string, std::vector<std::string>, Hash, std::equal_to<>> texts; // one for each language; may be fewer
    std::vector<std::filesystem::path> unread;                                              // translations
    // Each term once, in the order in which they were first asked for.
    std::vector<std::string> missing;
    std::string keyCaps{Texts::kEnglishCaps};

    void Read(std::string_view csv, std::string_view source);
    void Read(const std::filesystem::path& file) { Read(ReadFile(file).value_or(""), file.filename().string()); }
    void ReadTranslation(std::string_view name);
    std::string_view Find(std::string_view term);
};

// Adds to what is there: a text replaces an earlier one of the same term and language, and an
// empty cell leaves it alone.
void Table::Read(std::string_view csv, std::string_view source)
{
    const std::vector<CsvRow> rows = ParseCsv(csv);
    if (rows.empty() || rows[0].cells[0] != "Term") return Log::Error("{}: the first line must be \"Term\" and the languages", source);

    std::vector<size_t> columns;
    for (size_t i = 1; i < rows[0].cells.size(); ++i)
    {
        const std::string& name = rows[0].cells[i];
        ReadTranslation(name); // else it would replace these texts later
        const auto found = std::ranges::find(languages, name);
        // For a new name this is the size of the list, which is its index once it is added below.
        // It is computed first because adding may move the list and make the iterator invalid.
        columns.push_back(size_t(found - languages.begin()));
        if (found == languages.end()) languages.push_back(name);
    }
    for (size_t r = 1; r < rows.size(); ++r)
    {
        const CsvRow& row = rows[r];
        // Fewer cells are fine, those languages just have no text here; more would reach beyond
        // the columns.
        if (row.cells.size() > columns.size() + 1)
        {
            Log::Error("{}, line {}: \"{}\" has too many texts: is a comma not in quotes?", source, row.line, row.cells[0]);
            continue;
        }
        std::vector<std::string>& entry = texts[row.cells[0]];
        for (size_t i = 1; i < row.cells.size(); ++i)
        {
            if (row.cells[i].empty()) continue;
            // Grows only as far as needed: a term whose only text is for index 3 gets four places,
            // three of them empty.
            if (entry.size() <= columns[i - 1]) entry.resize(columns[i - 1] + 1);
            entry[columns[i - 1]] = row.cells[i];
        }
    }
}

void Table::ReadTranslation(std::string_view name)
{
    const auto found = std::ranges::find_if(unread, [name](const std::filesystem::path& file) { return file.stem() == name; });
    if (found == unread.end()) return;
    // A copy, because erasing destroys or overwrites the one in the list.
    const std::filesystem::path file = *found;
    // Taken off the list before it is read: its own first line names this language, which leads
    // back here and would otherwise never end.
    unread.erase(found);
    Read(file);
}

/// Prices, numbers and signs may stand where a term could, and aren't reported as missing.
bool LooksLikeName(std::string_view text)
{
    // The first must be a letter, so "Price_1" is a name, but "20" and "+20%" aren't.
    return !text.empty() && std::isalpha(uint8_t(text[0])) &&
        std::ranges::all_of(text, [](uint8_t c) { return std::isalnum(c) || c == '_'; });
}

// Tries the current language, then English, then gives back the term itself. The result points
// into the table or into the caller's term, so it must be copied before either changes.
std::string_view Table::Find(std::string_view term)
{
    if (const auto found = texts.find(term); found != texts.end())
    {
        const std::vector<std::string>& entry = found->second;
        if (language < entry.size() && !entry[language].empty()) return entry[language];
        if (!entry.empty() && !entry[0].empty()) return entry[0];
    }
    if (LooksLikeName(term) && std::ranges::find(missing, term) == missing.end()) missing.emplace_back(term);
    return term;
}

std::vector<std::filesystem::path> TablesIn(std::string_view folder)
{
    // With an error code, a folder that can't be opened gives an empty list instead of an
    // exception.
    std::error_code error;
    std::vector<std::filesystem::path> files;
    for (const auto& file : std::filesystem::directory_iterator(ContentPath(folder), error))
        if (file.path().extension() == ".csv") files.push_back(file.path());
    // A directory has no fixed order, and where two tables have the same text the later one wins.
    std::ranges::sort(files);
    return files;
}

Table ReadFiles()
{
    Table table;
    for (const auto& file : TablesIn("texts")) table.Read(file);
    if (table.texts.empty()) Log::Error("No texts were found in {}", ContentPath("texts").string());
    table.unread = TablesIn("texts/translations");
    // The name of the file is the name of the language, so it can be offered before its texts are
    // read.
    for (const auto& file : table.unread) table.languages.push_back(file.stem().string());
    return table;
}

Table& Loaded()
{
    static Table table = ReadFiles();
    return table;
}

void AnnounceChange()
{
    // Raised before the event, so that listeners already see the new version.
    ++Loaded().version;
    Texts::OnChanged().Raise();
}

/// A number in a sentence is written as the language writes 1,234.5, which the term `NumberSample` shows.
std::string InOwnWriting(std::string_view value)
{
    constexpr std::string_view kSample = "NumberSample";
    const auto isPart = [](uint8_t c) { return std::isdigit(c) || c == ',' || c == '.'; };
    // Digits, commas and at most one point: "1.2.3" is left as it is.
    const bool isNumber = std::ranges::all_of(value, isPart) && std::ranges::count(value, '.') <= 1;
    if (!isNumber || value.find_first_of(",.") == value.npos || !Texts::Has(kSample)) return std::string(value);

    // The sample must have one digit before and one after, as the cuts count on it. With "1.234,5"
    // the 234 begins at 2, so commas become "." and the point becomes ",": "12,345.6" is written
    // "12.345,6".
    const std::string sample = Texts::Get(kSample); // 1 and 234 and 5, with the marks between them
    const size_t grouped = sample.find("234");
    std::string written;
    for (const char c : value)
        if (c == ',') written += sample.substr(1, grouped - 1);
        else if (c == '.') written += sample.substr(grouped + 3, sample.size() - grouped - 4);
        else written += c;
    return written;
}

/// From what stands between the ends of a live term.
std::string WordsOf(std::string_view live)
{
    const auto next = [&live] {
        const std::string_view part = live.substr(0, live.find(kLiveDivider));
        // The last part has no divider behind it, so the step is limited to what is left.
        live.remove_prefix(std::min(part.size() + 1, live.size()));
        return part; };
    std::string text = Texts::Get(next());
    while (!live.empty())
    {
        // Taken before the call below, because the order in which a call's arguments are evaluated
        // isn't fixed.
        const std::string_view name = next();
        FillIn(text, name, next());
    }
    return text;
}
}

std::string Texts::Get(std::string_view term)
{
    Table& table = Loaded();
    std::string text(table.Find(term));
    // Only a single key in braces is replaced, by the cap at the same position in keyCaps; longer
    // names in braces stay for FillIn. The search goes on behind the new cap.
    for (size_t at = text.find('{'); at != text.npos && at + 2 < text.size(); at = text.find('{', at + 1))
        if (const size_t key = kEnglishCaps.find(text[at + 1]); key != text.npos && text[at + 2] == '}')
            text.replace(at, 3, 1, table.keyCaps[key]);
    return text;
}

bool Texts::Has(std::string_view term) { return Loaded().texts.contains(term); }
const std::vector<std::string>& Texts::Languages() { return Loaded().languages; }
const std::string& Texts::Language() { return Loaded().languages[Loaded().language]; }
int Texts::Version() { return Loaded().version; }
const std::vector<std::string>& Texts::Missing() { return Loaded().missing; }

Event<>& Texts::OnChanged()
{
    static Event<> changed;
    return changed;
}

void Texts::Load(std::string_view csv, std::string_view source)
{
    Loaded().Read(csv, source);
    AnnounceChange();
}

void Texts::Reload()
{
    // A freshly read table begins again at 1, which could look like a version that someone has
    // already seen.
    const int version = Loaded().version;
    Loaded() = ReadFiles();
    Loaded().version = version;
    AnnounceChange();
}

bool Texts::SetLanguage(std::string_view name)
{
    Table& table = Loaded();
    const auto language = size_t(std::ranges::find(table.languages, name) - table.languages.begin());
    if (language == table.languages.size()) return false;
    // Before the change is announced, so that listeners find the new texts. It does nothing if
    // they have been read already.
    table.ReadTranslation(name);
    // Choosing the current language again succeeds without an event.
    if (std::exchange(table.language, language) != language) AnnounceChange();
    return true;
}

void Texts::SetKeyCaps(std::string_view caps)
{
    // Caps are matched by position, so there must be as many as in kEnglishCaps.
    if (caps.size() != kEnglishCaps.size() || caps == Loaded().keyCaps) return;
    Loaded().keyCaps = caps;
    AnnounceChange();
}

void FillIn(std::string& text, std::string_view name, std::string_view value)
{
    const std::string place = "{" + std::string(name) + "}";
    // Spares the work of writing the value when the text has no place for it.
    if (text.find(place) == std::string::npos) return;
    const std::string written = InOwnWriting(value);
    // Goes on behind the inserted value, so one that contains the same place in braces can't be
    // filled in without end.
    for (size_t at = text.find(place); at != std::string::npos; at = text.find(place, at + written.size()))
        text.replace(at, place.size(), written);
}

std::string Term(std::string_view name, const TermParameters& parameters)
{
    std::string text = Texts::Get(name);
    for (const auto& [parameter, value] : parameters) FillIn(text, parameter, value);
    return text;
}

// Nothing is looked up here, so the same string gets other words after a change of language.
std::string LiveTerm(std::string_view name, const TermParameters& parameters)
{
    std::string live = kLiveBegin + std::string(name);
    for (const auto& [parameter, value] : parameters) live += fmt::format("{0}{1}{0}{2}", kLiveDivider, parameter, value);
    return live + kLiveEnd;
}

bool HasLiveTerm(std::string_view text) { return text.find(kLiveBegin) != text.npos; }

std::string Worded(std::string text)
{
    // From the last to the first, so that one in a parameter of another already has its words.
    for (size_t begin = text.size(); begin > 0 && (begin = text.rfind(kLiveBegin, begin - 1)) != text.npos;)
        if (const size_t end = text.find(kLiveEnd, begin); end != text.npos)
            text.replace(begin, end - begin + 1, WordsOf(std::string_view(text).substr(begin + 1, end - begin - 1)));
    return text;
}
}
