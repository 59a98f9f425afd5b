#pragma once
#include "engine/objects/Template.h"
#include "engine/time/Task.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/saves/BoxData.h"
#include "game/foundation/saves/ProgressFile.h"
#include "game/foundation/types/BuildTypes.h"
#include "game/foundation/types/FurnitureTypes.h"
#include "game/kit/hands/EventTypes.h"
#include <map>

namespace Marrowby
{
class BatteryBox;
class Box;
class FixtureBox;
class ProductBox;
class Rack;
enum class ArcadeMachineType : int32_t;
enum class ItemType : int32_t;
enum class ServicesType : int32_t;

/// Every loose box: on the ground, in the hands, on the trolley. Those on storage shelves belong to the layout.
///
/// All templates are loaded before the saved boxes are restored. From then on a box appears within the call, so nothing is ever paid for
/// but nowhere to be found.
class BoxDataManager : public AbstractSingleton<BoxDataManager>
{
public:
    static inline Engine::Event<int> onOrderArrived; ///< all boxes of that line of the order queue have arrived

    const std::vector<Engine::Ref<Box>>& boxesWeHave() const { return _boxesWeHave; } ///< the oldest first
    void AddProductionBox(Box* box);
    void RemoveBox(Box* box); ///< it is thrown away or used up; the caller destroys it
    bool UnlistBox(Box* box); ///< it continues on a storage shelf. False when it wasn't listed

    // Deliveries fall onto the pavement. `index` is the line of the order queue that is told of their arrival, -1 for none.
    void SpawnProductBox(ItemType type, int counts, int index);
    void SpawnRackBox(int rackIndex, int quantity, int index);
    void SpawnCashCounterBox(CashCounterType cashCounterType, int quantity, int index);
    void SpawnBatteryBox(int counts, int index);
    void SpawnRackFilmBox(FilmType filmType, int filmIndex, int counts, int index);
    void SpawnElectronicStandBox(ElectronicEquipmentType type, int quantity);
    void SpawnDecorBox(DecorType type, int quantity);
    void SpawnArcadeMachineBox(ArcadeMachineType type, int quantity);
    void SpawnProductBoxImmediateAtSpawnPoints(ItemType type, int counts) { SpawnProductBox(type, counts, -1); }
    void SpawnProductBoxForFreeGoods(ItemType type, int counts) { SpawnProductBox(type, counts, -1); }
    void SpawnProductBoxAtPosition(ItemType type, int counts, float xIndex, float zIndex, int index); ///< from below the ceiling
    ProductBox* SpawnSeasonProductBox(ItemType type);
    Engine::Task<> SpawnDeliveryBox();              ///< the courier's bag, unless there already is one
    ProductBox* SpawnProductBox(ItemType type);     ///< the caller gives it a place
    void DropAt(Box& box, const glm::vec2& point); ///< lets it fall onto that x and z, after any already falling there

    // Not listed: for storage shelves and for show.
    Box* CreateBox(const BoxData& contents) const; ///< without a pose; none, with a warning, when the record names something unknown
    ProductBox* SpawnSingleProductBoxForFreeGoods(ItemType type); ///< hidden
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

    float animMultiplier = 1; ///< speed of lids
    std::vector<glm::vec2> SpawnPoints; ///< x and z

    // BoxDataManagerSamples.cpp, for developers
    void SpawnEachProductBox();
    void SpawnEachRackBox();
    void SpawnEachRackFilmBox();
    void BulkProductBoxes(); ///< a hundred

    // BoxDataManagerQueries.cpp
    // The oldest box with units that lies where the staff fetch boxes, and that is free for them.
    ProductBox* FindBoxForRackFromOutside(ItemType itemType) const;
    ProductBox* FindBoxForRackFromOutside(RackType rackType) const;
    int GetEmptyBoxesCount() const; ///< that lie about
    void ClearEmptyBoxes();
    void ClearBoxes(); ///< all but the courier's bag
    int GetFurnitureCount(RackType rackType, VariationType variationType, DesignType designType) const;
    int GetCashCounterCount(CashCounterType type) const; ///< in boxes, and one that is unpacked and still in the hands
    /// What the season's products in loose boxes are worth; cleared boxes vanish.
    float GetAndClearSeasonPassItemsAmount(bool clearSeasonPassItems);
    float GetAndClearDeprecatedItemsAmount(bool clearDeprecatedItems);
    void GetAllFurnitureBoxesCount(); ///< adds the racks in boxes to the layout's counts

    // BoxDataManagerSave.cpp
    void BoxDataChanged(); ///< a box has come, gone or changed its contents: includes that in the next save. Costs nothing
    void SaveData();       ///< the same, with the order queue
    /// A fixture that has left its box and isn't built yet is saved as that box. Pass none once it is set down, sold or packed again.
    void SetUnpacked(const FixtureBox* box);
    std::vector<BoxData> GetBoxDataArrayToSave(bool forCloud); ///< the cloud doesn't get the courier's bag
    /// Call it while loading, for units that no longer fit where they were because an update has given the product another box or rack.
    /// They come in boxes, among the deliveries. False if that isn't possible.
    bool DeliverSurplus(ItemType type, int units);
    bool AddToDeliveries(Box* box); ///< the same for a whole box; false for none
    void RestoreAllBoxes(); ///< loaded boxes stay fixed in place until this releases them, 1 s later
    Marrowby::TrolleyBoxSpawned TrolleyBoxSpawned; ///< the saved boxes are back; these rode on the trolley

protected:
    void OnAwake() override;

private:
    void DeliverTrolleyStand(ServicesType purchased);
    Box* CreateListedBox(const BoxData& contents);
    Box* Repack(const BoxData& contents, const glm::vec3& startPos, const glm::vec3& startRot);
    glm::vec2 NextSpawnPoint(int lowestIndex = 0);
    // Drops a column of boxes and returns the lowest.
    Box* Deliver(const BoxData& contents, int counts, int index);
    Box* Deliver(const BoxData& contents, int counts, int index, const glm::vec2& point, float height);
    void DropAt(Box& box, const glm::vec2& point, float height);
    Engine::Routine DropEachRack();
    Engine::Routine DropEachFilm();
    ProductBox* FindBoxOutside(const std::function<bool(const ProductBox&)>& isWanted) const;
    void Discard(Box& box);

    std::vector<Engine::Ref<Box>> _boxesWeHave;
    std::map<std::string, Engine::Template, std::less<>> _templates; // by key
    int _pointIndex = -1;                                            // of the last spawn point used

    // BoxDataManagerSave.cpp
    void OnCloudConnectionStatusUpdated();
    Engine::Routine LoadBoxes();
    void PopulateData(const std::vector<BoxData>& boxes);
    Box* RestoreBox(const BoxData& record);
    Engine::SaveFile::Snapshot FileContent();

    Engine::Subscription _copied;
    ProgressFile _file{FileType::Box, [this] { return FileContent(); }};
    std::optional<BoxData> _unpacked;
    std::vector<BoxData> _ofLaterVersions; // saved again as they were found
};
}
