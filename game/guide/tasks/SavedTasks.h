// The text format in which tasks are saved and sent to the cloud.
#pragma once
#include "engine/core/Fields.h"
#include "game/foundation/types/TaskTypes.h"

namespace Marrowby
{
struct KeyTaskData
{
    KeyTaskType type{};
    KeyTaskId id{};
    int target = 0;
    KeyTaskStatus status{};
    int progressValue = 0;
    ENGINE_FIELDS(type, id, target, status, progressValue)
};

ENGINE_ENUM(DailyTaskCategory, None, Checkout, Stock, Spill, Litter, Order, Earn, Upgrade);

struct DailyTaskData
{
    DailyTaskCategory category{};
    DailyTaskId id{};
    float target = 0;
    int index = 0; ///< the product, or the type of rack
    DailyTaskStatus status{};
    float progressValue = 0;
    // About the whole set. They travel with it to other devices, so that the bonus isn't paid again there.
    std::string day = {};
    bool isBonusClaimed = false;
    ENGINE_FIELDS(category, id, target, index, status, progressValue, day, isBonusClaimed)
};

/// Indented, with enumerations by their names.
template <class Data> std::string EncodeTasks(const std::vector<Data>& tasks);
/// What can't be read is logged and left out.
template <class Data> std::vector<Data> DecodeTasks(std::string_view text);
}
