/*
 * Turns the store's layout into JSON and back without losing what a later version added. Reading
 * sorts the entries of each list three ways: those with an unknown kind stay as raw text, racks
 * that bear the `wasKept` mark go to `returningRacks`, and the rest become ordinary records.
 * Writing puts the raw ones back into their lists with the mark.
 */
#include "game/foundation/saves/RackFile.h"
#include "engine/storage/Json.h"
#include "game/foundation/types/ArcadeMachineType.h"

namespace Marrowby
{
namespace
{
using Engine::Json;

constexpr const char* kWasKept = "wasKept"; // marks what this version keeps for a later one

/// Whether one of its kinds has a number that only a later version can know.
template <class Record> bool IsOfLaterVersion(const Json& entry)
{
    // The empty record only supplies names and types of the fields; the values come from `entry`.
    // A missing or non-integer value counts as 0, which is never later.
    bool isLater = false;
    Record{}.EachField([&]<class T>(std::string_view name, const T&) {
        if constexpr (Engine::NamedEnum<T>)
        {
            const auto found = entry.is_object() ? entry.find(name) : entry.end();
            const int64_t kind = found != entry.end() && found->is_number_integer() ? found->template get<int64_t>() : 0;
            isLater |= kind > 0 && kind < 1000 && !Engine::IsDeclared(T(kind));
        } });
    return isLater;
}
}

std::string WriteRackFile(const RackData& layout)
{
    Json json = Engine::ToJson(layout);
    for (const auto& [list, record] : layout.ofLaterVersions)
    {
        Json kept = Engine::ParseJson(record, "rack.json");
        kept[kWasKept] = true;
        json[list].push_back(std::move(kept));
    }
    return json.dump(2);
}

std::optional<RackData> ReadRackFile(std::string_view text)
{
    const Json json = Engine::ParseJson(text, "rack.json");
    if (!json.is_object()) throw Engine::JsonError("rack.json holds no record");
    if (const auto racks = json.find("objectDatas"); racks == json.end() || !racks->is_array()) return std::nullopt;

    RackData layout;
    layout.EachField([&]<class Record>(std::string_view name, std::vector<Record>& records) {
        const auto list = json.find(name);
        if (list == json.end() || list->is_null()) return;
        Json known = Json::array(), returning = Json::array();
        // If the list isn't an array, this walks the still empty `known`, so nothing is read and
        // the layout is marked incomplete below.
        for (const Json& entry : list->is_array() ? *list : known)
        {
            const bool isReturning = std::same_as<Record, ObjectData> && entry.is_object() && entry.contains(kWasKept);
            // Tested before the mark counts: an entry that is still unknown is kept once more.
            if (!IsOfLaterVersion<Record>(entry)) (isReturning ? returning : known).push_back(entry);
            else if (layout.ofLaterVersions.size() < kMostSavedRecords) layout.ofLaterVersions.emplace_back(name, entry.dump());
        }
        const auto read = [&]<class T>(const Json& entries, std::vector<T>& into) {
            into = Engine::ReadEntries<T>(entries, name);
            if (into.size() > kMostSavedRecords) into.resize(kMostSavedRecords);
            // Compares with the number of entries offered: 10 entries of which 9 can be read, or
            // 5200 cut to 5000, both mark the layout as incomplete.
            if (into.size() != entries.size()) layout.isIncomplete = true; };
        read(known, records);
        if (!returning.empty()) read(returning, layout.returningRacks);
        if (!list->is_array()) layout.isIncomplete = true; });
    return layout;
}
}
