/*
 * Converts loose boxes to and from the text of an object graph. Both directions go through
 * BoxRecord, which mirrors BoxData but holds the pose in serializable types, and share WithPose
 * for the remaining members.
 */
#include "game/foundation/saves/BoxFile.h"
#include "engine/storage/ObjectGraph.h"
#include "game/foundation/saves/SavedPose.h"

namespace Marrowby
{
// Only the argument's type matters: it selects this overload.
constexpr std::string_view GraphNameOf(OrderType) { return "Brisklow.Veltrano.OrderType"; }

namespace
{
struct BoxRecord
{
    SerializableVector3 position;
    SerializableQuaternion rotation;
    int32_t itemIndex = 0;
    OrderType orderType = OrderType::Supplies; // an unreadable type keeps this value and must not turn into a product
    int32_t quantity = 0;
    bool isOpen = false, isOnTrolley = false;
    int32_t trolleyBoxIndex = 0, subCategoryIndex = 0;

    ENGINE_FIELDS(position, rotation, itemIndex, orderType, quantity, isOpen, isOnTrolley, trolleyBoxIndex, subCategoryIndex)
    static constexpr auto kGraph = Engine::ValueRecord("Brisklow.Veltrano.BoxData");
};

// Fills To by position, so BoxData and BoxRecord must declare their members in the same order;
// swapping two int32_t members in just one of them would still compile and mix up their values.
template <class To, class From, class Position, class Rotation> To WithPose(const From& box, Position position, Rotation rotation)
{
    return {position, rotation, box.itemIndex, box.orderType, box.quantity, box.isOpen, box.isOnTrolley, box.trolleyBoxIndex,
            box.subCategoryIndex};
}
}

std::string WriteBoxFile(const std::vector<BoxData>& boxes)
{
    std::vector<BoxRecord> records;
    for (const BoxData& box : boxes)
        records.push_back(WithPose<BoxRecord>(box, SerializableVector3::Of(box.position), SerializableQuaternion::Of(box.rotation)));
    return Engine::WriteObjectGraph(records);
}

std::optional<std::vector<BoxData>> ReadBoxFile(std::string_view content)
{
    const auto records = Engine::ReadObjectGraph<std::vector<BoxRecord>>(content);
    std::vector<BoxData> boxes;
    // Records beyond kMostSavedRecords are dropped. The minimum also keeps `first` within the
    // span, which must not be asked for more than it holds.
    for (const BoxRecord& record : std::span(records).first(std::min(records.size(), kMostSavedRecords)))
        boxes.push_back(WithPose<BoxData>(record, record.position.ToVector3(), record.rotation.ToQuaternion()));
    // No records give an empty vector, not an absent one.
    return boxes;
}
}
