/*
 * Turns comma-separated staff sheets into one place per kind of staff, with eleven levels of
 * stats. ImportEMSData reads the file of a set, holds it to the strict rules of CheckCells, lets
 * ImportSet parse it and then looks for levels that no line has filled. ImportSet by itself is
 * lenient, so texts that skip CheckCells may have gaps.
 */
#include "game/economy/EMSStatsImporter.h"
#include "engine/core/Content.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/storage/Files.h"
#include "game/foundation/types/StaffKind.h"

namespace Marrowby::EMSStatsImporter
{
namespace
{
constexpr int kLevels = 11, kContractHours = 12;
constexpr std::string_view kLevelMark = "_Lv_";

// The order is that of the cells in a line, and kColumns at the end counts them. Note that the
// gems have their maximum first, unlike the salaries.
enum CsvColumn : size_t { Title, UnlockLevel, Remark, Stat1, Stat2, UpgradeCost, Salary, SalaryMin, SalaryMax, GemsMax, GemsMin, kColumns };
using Cells = std::vector<std::string_view>;

// The lists get their full length here, because ReadLevel writes to them by index and never makes
// them longer.
EmployeeStats EmptyPlace()
{
    const std::vector<int> prices(kLevels);
    const std::vector<float> values(kLevels);
    return {{.upgradeCosts = prices, .dailySalaries = prices, .sliderWorkingHours = kContractHours}, values, values};
}

/// Spaces, hyphens and underscores between the words don't count.
EmployeeType KindNamed(std::string_view written, const std::string& file)
{
    std::string name(written);
    std::erase_if(name, [](char c) { return c == ' ' || c == '-' || c == '_'; });
    const auto kind = std::ranges::find(kStaffKinds, name, &StaffKind::tableName);
    if (kind != kStaffKinds.end()) return kind->type;
    throw std::runtime_error(fmt::format("{}: \"{}\" isn't a kind of staff", file, written));
}

void ReadLevel(const Cells& cells, size_t level, EmployeeStats& place)
{
    const auto whole = [&](CsvColumn column) { return Engine::ParseInt(cells[column]).value_or(0); };
    const auto number = [&](CsvColumn column) { return Engine::ParseFloat(cells[column]).value_or(0); };
    EmployeeBasicStats& basic = place.basicStats;
    basic.unlockUserLevel = whole(UnlockLevel);
    place.statsA[level] = number(Stat1);
    place.statsB[level] = number(Stat2);
    // Read as a fraction and cut to a whole number: "250.9" costs 250.
    basic.upgradeCosts[level] = Engine::Truncate(number(UpgradeCost));
    basic.dailySalaries[level] = whole(Salary);
    // The ranges of the hiring sliders belong to the place, not to a level, so they come from the
    // line of level 0.
    if (level > 0) return;
    basic.sliderHiringSalary = {whole(SalaryMin), whole(SalaryMax)};
    basic.sliderHiringGems = {whole(GemsMin), whole(GemsMax)};
}

/// An import skips lines that it can't read, and takes other mistakes for 0. The tables that ship mustn't have any.
void CheckCells(std::string_view csv, const std::string& file)
{
    // Without the trimming, a line break at the end would give one more, empty line, which fails
    // the count of cells.
    const std::vector<std::string_view> lines = Engine::Split(Engine::Trimmed(csv), '\n');
    for (size_t i = 1; i < lines.size(); ++i)
    {
        const auto check = [&](bool holds, std::string_view mistake) {
            if (!holds) throw std::runtime_error(fmt::format("{}, line {}: {}", file, i + 1, mistake)); };
        const Cells cells = Engine::Split(lines[i], ',');
        check(cells.size() == kColumns, fmt::format("there must be {} cells", size_t(kColumns)));
        const size_t mark = cells[Title].find(kLevelMark);
        // A missing mark and an unreadable number both become -1, so the next check catches both.
        const int level = mark == cells[Title].npos ? -1 : Engine::ParseInt(cells[Title].substr(mark + kLevelMark.size())).value_or(-1);
        check(level >= 0 && level < kLevels, fmt::format("\"{}\" isn't a kind and a level like Cashier_Lv_3", cells[Title]));
        // Empty cells pass and will count as 0. Text that isn't a number becomes -1 and fails
        // together with the negative numbers.
        for (size_t column = 0; column < kColumns; ++column)
            if (column != Title && column != Remark && !Engine::Trimmed(cells[column]).empty())
                check(Engine::ParseFloat(cells[column]).value_or(-1) >= 0, fmt::format("\"{}\" isn't a number from 0 on", cells[column]));
    }
}
}

void ImportEMSData(std::span<EMSDataSetFile> emsDataSets)
{
    // Sets are replaced one after the other: if a later one throws, the earlier ones keep their
    // new tables.
    for (EMSDataSetFile& set : emsDataSets)
    {
        const std::optional<std::string> csv = Engine::ReadFile(Engine::ContentPath(set.csvFile));
        if (!csv) throw std::runtime_error(set.csvFile + " is missing");
        CheckCells(*csv, set.csvFile);
        ImportSet(set, *csv);
        for (const StaffKind& kind : kStaffKinds)
        {
            // EmptyPlace leaves 0 in levels that no line filled, so the smallest value shows a gap
            // anywhere among the eleven.
            if (std::ranges::min(set.GetSO(kind.type).at(0).statsA) <= 0)
                throw std::runtime_error(fmt::format("{}: a level of {} is missing or has no stats", set.csvFile, kind.tableName));
            if (set.GetSO(kind.type).at(0).basicStats.GetDailySalary(0) == 0)
                throw std::runtime_error(fmt::format("{}: {}_Lv_0 is missing or has no salary", set.csvFile, kind.tableName));
        }
    }
}

void ImportSet(EMSDataSetFile& set, std::string_view csv)
{
    const std::vector<std::string_view> lines = Engine::Split(Engine::Trimmed(csv), '\n');
    if (lines.size() < 2) return;
    // Filled apart from the caller's set, because KindNamed can throw halfway through the lines.
    EMSDataSetFile imported{set.csvFile};
    imported.tables.fill({EmptyPlace()});
    for (const std::string_view line : std::span(lines).subspan(1))
    {
        const Cells cells = Engine::Split(line, ',');
        const std::string_view title = Engine::Trimmed(cells[Title]);
        const size_t mark = title.find(kLevelMark);
        // ReadLevel takes cells by column without looking at their number, so short lines must be
        // gone before it.
        if (cells.size() < kColumns || mark == title.npos) continue;
        const int level = Engine::ParseInt(title.substr(mark + kLevelMark.size())).value_or(-1);
        if (level < 0 || level >= kLevels) continue;
        // "Cashier_Lv_3" is split into the kind "Cashier" and level 3. If a kind and level come
        // twice, the later line overwrites the earlier.
        ReadLevel(cells, size_t(level), imported.GetSO(KindNamed(title.substr(0, mark), set.csvFile)).front());
    }
    set = std::move(imported);
}
}
