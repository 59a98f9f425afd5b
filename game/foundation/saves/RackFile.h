#pragma once
#include "game/foundation/saves/SavedPose.h"
#include "game/foundation/types/BoxTypes.h"
#include "game/foundation/types/BuildTypes.h"
#include "game/foundation/types/FurnitureTypes.h"

namespace Marrowby
{
enum class ArcadeMachineType : int32_t;

// The records of `rack.json`. Their names and order are the format.

/// Its members are plain numbers, so that an unknown product only costs its shelf, not the rack.
struct ShelfData
{
    int32_t itemType = 0;
    int32_t quantity = 0;                      ///< units, or boxes on a storage shelf
    std::vector<int32_t> boxesQuantities = {}; ///< the units in each
    int32_t boxType = 0;                       ///< see StorageShelf::Content
    int32_t subCategoryIndex = 0;
    int32_t totalRefill = 0, currentRefill = 0; ///< bought and used
    int32_t ProdPlacingType = 0;
    ENGINE_FIELDS(itemType, quantity, boxesQuantities, boxType, subCategoryIndex, totalRefill, currentRefill, ProdPlacingType)
};

/// A rack with all its sides.
struct ObjectData
{
    SerializableVector3 position = {};
    SerializableQuaternion rotation = {};
    RackType rackType = RackType::VegetableRack;
    VariationType variationType = VariationType::Single;
    StorageVariationType storageVariationType = StorageVariationType::Double;
    DesignType designType = DesignType::Default;
    std::vector<ShelfData> leftShelves = {}, rightShelves = {}, frontShelves = {}, backShelves = {};
    ENGINE_FIELDS(position, rotation, rackType, variationType, storageVariationType, designType, leftShelves, rightShelves, frontShelves,
                  backShelves)

    using Side = std::vector<ShelfData> ObjectData::*;
};

struct SpecialFurnitureData
{
    SerializableVector3 position = {};
    SerializableQuaternion rotation = {};
    ElectronicEquipmentType itemIndex = ElectronicEquipmentType::Trolley;
    int32_t orderType = int32_t(OrderType::ElectronicEquipments);
    float consumeTimerAvailable = 0; ///< the share of the battery that is used up
    ENGINE_FIELDS(position, rotation, itemIndex, orderType, consumeTimerAvailable)
};

struct CashCounterObjectData
{
    SerializableVector3 position = {};
    SerializableQuaternion rotation = {};
    CashCounterType cashCounterType = CashCounterType::Fixed;
    ENGINE_FIELDS(position, rotation, cashCounterType)
};

template <class Type, OrderType kOrderType> struct PlacedItemData
{
    SerializableVector3 position = {};
    SerializableQuaternion rotation = {};
    Type itemIndex = {};
    int32_t orderType = int32_t(kOrderType);
    ENGINE_FIELDS(position, rotation, itemIndex, orderType)
};
using DecorData = PlacedItemData<DecorType, OrderType::Decor>;
using ArcadeMachineData = PlacedItemData<ArcadeMachineType, OrderType::ArcadeMachine>;

struct RackData
{
    std::vector<ObjectData> objectDatas = {};
    std::vector<SpecialFurnitureData> specialFurnitureDatas = {};
    std::vector<CashCounterObjectData> cashCounterObjectDatas = {};
    std::vector<DecorData> decorDatas = {};
    std::vector<ArcadeMachineData> arcadeMachineDatas = {};
    ENGINE_FIELDS(objectDatas, specialFurnitureDatas, cashCounterObjectDatas, decorDatas, arcadeMachineDatas)

    bool isIncomplete = false; ///< part of the file couldn't be read
    /// Fixtures that this version doesn't have yet, written back as they were found: for each, the name of its list and its record.
    std::vector<std::pair<std::string, std::string>> ofLaterVersions = {};
    std::vector<ObjectData> returningRacks = {}; ///< kept by an older version; something else may stand in their place now
};

std::string WriteRackFile(const RackData& layout);
/// Unreadable records are left out. None for a text without a list of racks; throws for one that isn't a JSON record.
std::optional<RackData> ReadRackFile(std::string_view text);
}
