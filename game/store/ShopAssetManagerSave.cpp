/*
 * Turns the fixtures standing in the store into plain records and then into the text of the save
 * file. Changes elsewhere only mark the file through SaveDataToLocal(); FileContent() then gathers
 * the records at once and leaves the writing of the text to the function it returns. Racks that
 * share a main transform are merged into one record, each filling in its own side.
 */
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/foundation/saves/RackFile.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/UnitBox.h"
#include "game/store/fixtures/DecorAsset.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyStand.h"
#include <unordered_map>

namespace Marrowby
{
namespace
{
/// Destroying a listed fixture is a mistake of ours. It must not cost the player all later progress: the rest is saved.
template <class T> const std::vector<Engine::Ref<T>>& WithoutTheDead(std::vector<Engine::Ref<T>>& list, std::string_view what)
{
    // Compacts the manager's own list in place, so callers can dereference each remaining entry
    // without a test.
    if (const size_t gone = std::erase(list, nullptr)) Engine::Log::Error("{} {} were destroyed while they were listed", gone, what);
    return list;
}

// Record must begin with position and rotation, in that order. The returned reference holds only
// until the next record is added to the same list, so fill it in straight away.
template <class Record> Record& AddRecord(std::vector<Record>& records, const ShopAsset& fixture)
{
    const Engine::Pose pose = fixture.SavedPose();
    return records.emplace_back(Record{SerializableVector3::Of(pose.position), SerializableQuaternion::Of(pose.rotation)});
}

ShelfData RecordOf(const ProductShelf& shelf)
{
    return {.itemType = int32_t(shelf.itemType), .quantity = shelf.ItemCount(), .totalRefill = shelf.totalAutoRefillAmount,
            .currentRefill = shelf.currentAutoRefillAmount, .ProdPlacingType = int32_t(shelf.ProdPlacingType())};
}

ShelfData RecordOf(const StorageShelf& shelf)
{
    // An empty shelf is saved as Nothing, whatever boxType it still carries. The item type is
    // written only for products and is 0 otherwise.
    const StorageShelf::Content content = shelf.HaveItems() ? shelf.boxType : StorageShelf::Content::Nothing;
    ShelfData record{.itemType = content == StorageShelf::Content::Products ? int32_t(shelf.itemType) : 0, .boxType = int32_t(content)};
    for (const Engine::Ref<UnitBox>& box : shelf.ProdBoxes()) if (box) record.boxesQuantities.push_back(box->ItemsCount());
    // Here the quantity is the number of boxes, not of units: boxes with 12, 12 and 5 units give a
    // quantity of 3 and the list 12, 12, 5.
    record.quantity = int32_t(record.boxesQuantities.size());
    return record;
}

// No shelf is skipped, not even an empty one, so a record's place in the list is the shelf's place
// on the rack.
template <class T> std::vector<ShelfData> RecordsOf(const std::vector<Engine::Ref<T>>& shelves)
{
    std::vector<ShelfData> records;
    records.reserve(shelves.size());
    for (const Engine::Ref<T>& shelf : shelves) records.push_back(RecordOf(*shelf));
    return records;
}

void DescribeSide(const Rack& rack, ObjectData& record)
{
    record.position.y = 0;
    record.rackType = rack.GetRackType();
    record.variationType = rack.GetVariationType();
    record.designType = rack.SavedDesign();
    if (const auto* storage = dynamic_cast<const StorageRack*>(&rack))
    {
        record.storageVariationType = storage->GetStorageVariation();
        record.leftShelves = RecordsOf(storage->GetShelves());
    }
    else if (const ObjectData::Side side = SavedSideOf(rack))
        record.*side = RecordsOf(static_cast<const ProductRack&>(rack).GetShelves());
}
}

void ShopAssetManager::SaveDataToLocal() { _file.MarkChanged(); }

void ShopAssetManager::SaveRack()
{
    SaveDataToLocal();
    BoxDataManager::Get().SaveData();
}

RackData ShopAssetManager::GetRackDataToSave()
{
    RackData layout;
    std::unordered_map<const Engine::Object*, size_t> recordOfRoot;
    for (const Engine::Ref<Rack>& rack : WithoutTheDead(_allRacks, "racks"))
    {
        // The map holds indices because a growing list may move its records. The size taken here
        // is the index AddRecord() is about to fill: the first rack on a transform gets, say, 0,
        // and a second one finds 0 and adds its side there. The pose comes from the first.
        const auto [known, isNew] = recordOfRoot.try_emplace(rack->MainTransform(), layout.objectDatas.size());
        DescribeSide(*rack, isNew ? AddRecord(layout.objectDatas, *rack) : layout.objectDatas[known->second]);
    }
    for (const Engine::Ref<ElectronicStand>& stand : WithoutTheDead(_allElectronicStands, "stands"))
    {
        SpecialFurnitureData& record = AddRecord(layout.specialFurnitureDatas, *stand);
        record.itemIndex = stand->electronicEquipmentType;
        // Only a stand with a trolley has a battery timer to save; other stands leave the field at
        // its default.
        if (const auto* withTrolley = dynamic_cast<const TrolleyStand*>(stand.Get()))
            record.consumeTimerAvailable = withTrolley->GetTrolley()->GetBatteryHandler()->GetAvailableTimer();
    }
    for (const Engine::Ref<CashCounterBase>& counter : WithoutTheDead(_allCashCounters, "counters"))
        AddRecord(layout.cashCounterObjectDatas, *counter).cashCounterType = counter->cashCounterType;
    for (const Engine::Ref<DecorAsset>& decor : WithoutTheDead(_allDecors, "decorations"))
        AddRecord(layout.decorDatas, *decor).itemIndex = decor->decorType;
    for (const Engine::Ref<ArcadeMachineAsset>& machine : WithoutTheDead(_allArcadeMachine, "arcade machines"))
        AddRecord(layout.arcadeMachineDatas, *machine).itemIndex = machine->arcadeMachineType;
    // Carried over as it is, so that saving does not drop it.
    layout.ofLaterVersions = _ofLaterVersions;
    return layout;
}

std::string ShopAssetManager::GetDataJsonStringToSave() { return WriteRackFile(GetRackDataToSave()); }

/// Only the numbers are copied here: making the text takes a hundred times as long.
Engine::SaveFile::Snapshot ShopAssetManager::FileContent()
{
    // The function owns its copy of the records, so racks changed or destroyed before it runs do
    // not affect the text.
    return [layout = GetRackDataToSave()] { return WriteRackFile(layout); };
}
}
