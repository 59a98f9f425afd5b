#pragma once
#include "engine/objects/Template.h"
#include "engine/time/Task.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/ProgressFile.h"
#include "game/foundation/economy/FurnitureTypes.h"
#include "game/foundation/economy/ItemType.h"
#include "game/player/EventTypes.h"
#include "game/store_world/boxes/BoxData.h"
#include "game/store_world/fixtures/BuildTypes.h"

namespace Marrowby
{
class BatteryBox;
class Box;
class FixtureBox;
class ProductBox;
class Rack;
class StorageRack;

/// Every loose box: on the ground, in the hands, on the trolley. Those on storage shelves belong to the layout.
///
/// All templates are loaded before the saved boxes return. From then on a box appears within the call, so there is no moment at which
/// something is paid for and stands nowhere.
class BoxDataManager : public AbstractSingleton<BoxDataManager>
{
public:
    const std::vector<Engine::Ref<Box>>& boxesWeHave() const { return _boxesWeHave; } ///< the oldest first
    void AddProductionBox(Box* box);
    void RemoveBox(Box* box);    ///< it is thrown away or used up; the caller destroys it
    void UnlistBox(Box* box);    ///< it lives on, on a storage shelf

    // Deliveries fall onto the pavement. `index` is the line of the order queue that is told of their arrival, -1 for none.
    void SpawnProductBox(ItemType type, int counts, int index);
    void SpawnRackBox(int rackIndex, int quantity, int index);
    void SpawnCashCounterBox(CashCounterType cashCounterType, int quantity, int index);
    void SpawnBatteryBox(int counts, int index);
    void SpawnRackFilmBox(FilmType filmType, int filmIndex, int counts, int index);
    void SpawnElectronicStandBox(ElectronicEquipmentType type, int quantity);
    void SpawnDecorBox(DecorType type, int quantity);
    void SpawnArcadeMachineBox(ArcadeMachineType type, int quantity);
    ProductBox* SpawnProductBox(ItemType type); ///< the caller gives it a place

    // For storage shelves: not listed.
    ProductBox* CreateImmediateBox(ItemType type, int counts, bool isOpen);
    BatteryBox* CreateImmediateBox(int counts, bool isOpen);

    // A fixture goes back into a box, above where it was taken. Angles in degrees.
    Box* CreateAndReturnImmediateBox(const Rack& rack, const glm::vec3& startPos, const glm::vec3& startRot);
    Box* CreateAndReturnImmediateBox(ElectronicEquipmentType type, const glm::vec3& startPos, const glm::vec3& startRot);
    Box* CreateAndReturnImmediateBox(DecorType type, const glm::vec3& startPos, const glm::vec3& startRot);
    Box* CreateAndReturnImmediateBox(ArcadeMachineType type, const glm::vec3& startPos, const glm::vec3& startRot);
    Box* CreateAndReturnImmediateBox(CashCounterType type, const glm::vec3& startPos, const glm::vec3& startRot);

    Engine::Task<> LoadTemplates();
    Engine::Template GetBoxTemplate(OrderType orderType, int subCategory, int itemindex) const; ///< none when nothing fits

    float animMultiplier = 1; ///< of lids
    std::vector<glm::vec2> SpawnPoints; ///< x and z
    std::vector<Engine::Ref<ProductBox>> taskStorageBoxes; ///< were counted for the task of storing boxes

    // BoxDataManagerQueries.cpp
    /// What products of the season in loose boxes are worth; the boxes vanish when they are cleared.
    float GetAndClearSeasonPassItemsAmount(bool clearSeasonPassItems);
    float GetAndClearDeprecatedItemsAmount(bool clearDeprecatedItems);
    void GetAllFurnitureBoxesCount(); ///< adds the racks in boxes to the layout's counts

    // BoxDataManagerSave.cpp
    void BoxDataChanged(); ///< a box came, went, or holds something else: it is part of the next save. Costs nothing
    void SaveData();       ///< the same, with the order queue
    /// A fixture that has left its box and isn't built yet is saved as that box. None when it is set down, sold or packed again.
    void SetUnpacked(const FixtureBox* box);
    std::vector<BoxData> GetBoxDataArrayToSave(bool forCloud); ///< the cloud gets no courier's bag
    void RestoreAllBoxes(); ///< boxes that were loaded stay where they are until this lets them go, 1 s later
    Marrowby::TrolleyBoxSpawned TrolleyBoxSpawned; ///< the saved boxes are back; these rode on the trolley

protected:
    void OnAwake() override;

private:
    std::vector<Engine::Ref<Box>> _boxesWeHave;

    // BoxDataManagerSave.cpp
    void OnCloudConnectionStatusUpdated();
    Engine::Routine LoadBoxes();
    void PopulateData(const std::vector<BoxData>& boxes);
    Box* RestoreBox(const BoxData& record);
    Engine::SaveFile::Snapshot FileContent();

    ProgressFile _file{FileType::Box, [this] { return FileContent(); }};
    std::optional<BoxData> _unpacked;
    bool _boxDataChange = false; // since the start
};
}
