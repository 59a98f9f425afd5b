/*
 * Turns the lists of dirt into JSON text and back. On reading, entries with an impossible place,
 * turn or size are dropped, so that the emitters get plausible records. A list that is missing or
 * null counts as empty, and a JSON error gives empty lists instead of reaching the caller.
 */
#include "game/services/cleaning/TrashFileData.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/foundation/types/Places.h"

namespace Marrowby
{
namespace
{
template <class Record> bool LiesOnTheFloor(const Record& record)
{
    constexpr float kMargin = 1, kHighest = 0.5f; // metres
    // The length of the turn may be off by less than 0.01, which lets rounding pass. Four zeros
    // have a length of 0 and fail, as does a NaN.
    return Places::kSalesFloor.Grown(kMargin, kMargin).Contains(record.position) && std::abs(record.position.y) < kHighest &&
           std::abs(glm::length(record.rotation.Quaternion()) - 1) < 0.01f;
}

bool MakesSense(const LitterFileData& litter) { return LiesOnTheFloor(litter); }

bool MakesSense(const SpillageFileData& spill)
{
    constexpr glm::vec3 kSmallest(0.2f), kLargest(3);
    // Clamping changes a scale with any axis outside 0.2 to 3, so equality means that all of them
    // fit: (1, 3.5, 1) becomes (1, 3, 1) and is refused.
    return LiesOnTheFloor(spill) && glm::clamp(spill.scale, kSmallest, kLargest) == spill.scale;
}

template <class Record> std::vector<Record> ReadDirt(const Engine::Json& file, const char* member)
{
    constexpr size_t kMost = 300; // far more than customers leave
    const auto found = file.find(member);
    if (found == file.end() || found->is_null()) return {};
    std::vector<Record> records = Engine::ReadEntries<Record>(*found, kTrashFile);
    if (const size_t count = std::erase_if(records, [](const Record& record) { return !MakesSense(record); }))
        Engine::Log::Warning("{}: {} entries of {} don't lie on the floor and are left out", kTrashFile, count, member);
    // Done after the filter, so that bad entries take up no places. The oldest come first, so the
    // newest are cut off.
    records.resize(std::min(records.size(), kMost));
    return records;
}
}

int GetRackNum(RackType rack, VariationType variation)
{
    if (rack == RackType::Fridge) return variation == VariationType::Double ? 1 : 0;
    if (rack == RackType::Deli) return variation == VariationType::DisplaySingle ? 2 : variation == VariationType::DisplayDouble ? 3 : 0;
    return rack == RackType::Freezer ? 4 : 0;
}

int GetRackVariationNum(VariationType variation)
{
    switch (variation)
    {
    case VariationType::Single: case VariationType::Corner: case VariationType::Round: return 0;
    case VariationType::Double: return 1;
    case VariationType::DisplaySingle: return 2;
    case VariationType::DisplayDouble: return 3;
    }
    return 0;
}

std::string EncodeTrashData(const TrashFileData& data) { return Engine::ToJson(data).dump(4); }

TrashFileData DecodeTrashData(std::string_view text)
{
    try
    {
        const Engine::Json file = Engine::ParseJson(text, kTrashFile);
        // The names must match the fields of TrashFileData: a list under another name isn't found
        // and loads as empty.
        return {ReadDirt<LitterFileData>(file, "_litterFileData"), ReadDirt<SpillageFileData>(file, "_spillageFileData")};
    }
    catch (const Engine::JsonError& error)
    {
        Engine::Log::Warning("Error loading Trash Data: {}", error.what());
        return {};
    }
}
}
