#pragma once
#include "engine/core/Fields.h"
#include "game/foundation/types/DirtTypes.h"
#include "game/foundation/types/FixtureTypes.h"
#include <glm/gtc/quaternion.hpp>
#include <vector>

namespace Marrowby
{
constexpr const char* kTrashFile = "trash.json";

struct RotationFileData
{
    float x = 0, y = 0, z = 0, w = 1;
    ENGINE_FIELDS(x, y, z, w)

    static RotationFileData Of(const glm::quat& turn) { return {turn.x, turn.y, turn.z, turn.w}; }
    glm::quat Quaternion() const { return {w, x, y, z}; }
};

struct LitterFileData
{
    LitterType litterType{};
    glm::vec3 position{0};
    RotationFileData rotation;
    ENGINE_FIELDS(litterType, position, rotation)
};

struct SpillageFileData
{
    SpillageType spillageType{};
    glm::vec3 position{0};
    RotationFileData rotation;
    glm::vec3 scale{1};
    int rackIndex = 0, variationIndex = 0;
    ENGINE_FIELDS(spillageType, position, rotation, scale, rackIndex, variationIndex)
};

/// The dirt on the floor, the oldest first.
struct TrashFileData
{
    std::vector<LitterFileData> _litterFileData;
    std::vector<SpillageFileData> _spillageFileData;
    ENGINE_FIELDS(_litterFileData, _spillageFileData)
};

// What a spill's record says about its rack.
int GetRackNum(RackType rack, VariationType variation);
int GetRackVariationNum(VariationType variation);

std::string EncodeTrashData(const TrashFileData& data);
/// Entries that make no sense are left out; a text that can't be read gives an empty record. Both are logged.
TrashFileData DecodeTrashData(std::string_view text);
}
