/*
 * Turns an employee's two stats into rows of pictures. The stats table gives the values and the UI
 * data the look; PicturesAt() scales a level's value against the last one in its table, and
 * RowOfStat() adds the next level and the rhythm.
 */
#include "game/staff/panels/StatRows.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"

namespace Marrowby
{
namespace
{
/// How many pictures a level is worth, measured against the last.
float PicturesAt(int level, const std::vector<float>& table, const StatUIData& look)
{
    // The table mustn't be empty, as its last entry is the measure.
    const float value = AtLevel(table, level), best = table.back();
    if (value <= 0 || best <= 0) return 0;
    // With most = 4, a value of 4 against a best of 8 gives 2 pictures. For a duration shorter is
    // better, so 10 against a best of 5 gives 2 as well.
    return float(look.most) * (look.isDuration ? best / value : value / best);
}

Engine::Node RowOfStat(const std::vector<float>& table, const StatUIData& look, int level, bool showsNextLevel)
{
    constexpr float kWay = 297; // canvas units from the first picture to the last
    const float now = PicturesAt(level, table, look);
    // A row without pictures gets no beat, which avoids dividing by 0; `most` of 1 is guarded
    // likewise. Ten pictures stand 33 units apart.
    return StatRow{.term = look.term, .icon = look.icon, .now = now, .next = showsNextLevel ? PicturesAt(level + 1, table, look) : 0,
                   .beat = now > 0 ? look.secondsForAll / now : 0, .most = look.most, .step = kWay / float(std::max(look.most - 1, 1))};
}
}

std::vector<Engine::Node> StatRowsOf(const EmployeePlayerData& data, bool showsNextLevel)
{
    const EmployeeStats& stats = EMSDataManager::Get().GetStats(data.indexId, data.employeeType);
    const EmployeeUIData& entry = EMS::Get().uiManager->GetEmployeeUIData(data);
    std::vector<Engine::Node> rows;
    rows.push_back(RowOfStat(stats.statsA, entry.statsA, data.statsLevel, showsNextLevel));
    rows.push_back(RowOfStat(stats.statsB, entry.statsB, data.statsLevel, showsNextLevel));
    return rows;
}
}
