/*
 * Rack tallies live in a flat list that is searched from the front, with one entry per kind as
 * AddRack keeps it. Loading replaces the list by what the preference holds, so counts added since
 * the last save are lost. Additions stay in memory until SaveRacks writes the text and flushes the
 * storage.
 */
#include "game/scene/dev/authoring/RacksCountData.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/storage/Storage.h"
#include "game/foundation/prefs/StorePrefs.h"

namespace Marrowby
{
void RacksCountData::LoadFromPrefs()
{
    _racks.clear();
    const std::string stored = Prefs::RacksCount();
    for (const std::string_view entry : Engine::Split(stored, ';'))
    {
        const std::vector<std::string_view> cells = Engine::Split(entry, ',');
        std::vector<int> numbers;
        for (const std::string_view cell : cells) if (const std::optional<int> number = Engine::ParseInt(cell)) numbers.push_back(*number);
        // Both sizes are needed: "1,2,x,5" has four cells but three numbers, while "1,2,3,4,x" has
        // four numbers but five cells.
        if (cells.size() != 4 || numbers.size() != 4) continue;
        _racks.push_back({{RackType(numbers[0]), VariationType(numbers[1]), DesignType(numbers[2])}, numbers[3]});
    }
}

void RacksCountData::SaveRacks() const
{
    std::string text;
    for (const auto& [kind, count] : _racks)
    {
        const auto [type, variation, design] = kind;
        // The separator depends on the text so far, so a skipped entry leaves no stray one: counts
        // 2, 0 and 5 for kinds 0,1,2 and 1,0,0 and 3,1,0 give "0,1,2,2;3,1,0,5".
        if (count > 0) text += fmt::format("{}{},{},{},{}", text.empty() ? "" : ";", int(type), int(variation), int(design), count);
    }
    Prefs::SetRacksCount(text);
    Engine::Storage::Flush();
}

void RacksCountData::AddRack(RackType rackType, VariationType variationType, DesignType designType, int rackCount)
{
    const Kind kind{rackType, variationType, designType};
    const auto found = std::ranges::find(_racks, kind, &RackCountData::kind);
    if (found == _racks.end()) _racks.push_back({kind, rackCount});
    else found->rackCount += rackCount;
}

int RacksCountData::GetRackCount(RackType rackType, VariationType variationType, DesignType designType) const
{
    const auto found = std::ranges::find(_racks, Kind{rackType, variationType, designType}, &RackCountData::kind);
    return found == _racks.end() ? 0 : found->rackCount;
}
}
