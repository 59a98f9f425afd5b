/*
 * Turns the store's layout into JSON and back, and finds the shelf list that belongs to one side
 * of a rack. Reading throws when the text holds no object, returns nothing when "objectDatas" is
 * no array, and otherwise gives a layout that may be marked incomplete.
 */
#include "game/store_world/RackFile.h"
#include "engine/storage/Json.h"
#include "game/store_world/racks/Rack.h"

namespace Marrowby
{
ObjectData::Side ObjectData::SideOf(const Rack& rack)
{
    // A rack that is its own main object keeps its shelves in the left list, whatever its name.
    if (rack.MainTransform() == rack.Owner()) return &ObjectData::leftShelves;
    constexpr std::pair<std::string_view, Side> kSides[] = {{"Left", &ObjectData::leftShelves}, {"Right", &ObjectData::rightShelves},
                                                            {"Front", &ObjectData::frontShelves}, {"Back", &ObjectData::backShelves}};
    for (const auto& [word, side] : kSides) if (rack.Owner()->name.find(word) != std::string::npos) return side;
    return nullptr;
}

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
        // Fewer records than entries means that some were dropped in reading or by the cap. An
        // absent or null list has returned above and doesn't count as incomplete.
        if (!list->is_array() || records.size() != list->size()) layout.isIncomplete = true; });
    return layout;
}
}
