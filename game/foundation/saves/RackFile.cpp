#include "game/foundation/saves/RackFile.h"
#include "engine/storage/Json.h"
#include "game/foundation/types/ArcadeMachineType.h"

namespace Marrowby
{
std::string WriteRackFile(const RackData& layout) { return Engine::ToJson(layout).dump(2); }

std::optional<RackData> ReadRackFile(std::string_view text)
{
    const Engine::Json json = Engine::ParseJson(text, "rack.json");
    if (!json.is_object()) throw Engine::JsonError("rack.json holds no record");
    if (const auto racks = json.find("objectDatas"); racks == json.end() || !racks->is_array()) return std::nullopt;

    RackData layout;
    layout.EachField([&]<class Record>(std::string_view name, std::vector<Record>& records) {
        const auto list = json.find(name);
        if (list == json.end() || list->is_null()) return;
        if (list->is_array()) records = Engine::ReadEntries<Record>(*list, name);
        if (records.size() > kMostSavedRecords) records.resize(kMostSavedRecords);
        if (!list->is_array() || records.size() != list->size()) layout.isIncomplete = true; });
    return layout;
}
}
