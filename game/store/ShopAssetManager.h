#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/saves/ProgressFile.h"
#include "game/foundation/types/BuildTypes.h"
#include "game/foundation/types/FurnitureTypes.h"
#include "game/kit/hands/EventTypes.h"
#include "game/store/racks/RackTemplates.h"

namespace Marrowby
{
class ArcadeMachineAsset;
class CashCounterBase;
class DecorAsset;
class ElectronicStand;
class ProductBox;
class ProductRack;
class ProductShelf;
class Rack;
class ShopAsset;
class StorageRack;
class StorageShelf;
struct ObjectData;
struct RackData;
enum class ArcadeMachineType : int32_t;
enum class ItemType : int32_t;

/// The layout: everything that stands in the store, what others want to know about it, and its file.
///
/// All templates are loaded before the saved store is restored. From then on a fixture is created within the call; none, with a warning,
/// if there is no template. A new fixture isn't listed until it is set down.
class ShopAssetManager : public AbstractSingleton<ShopAssetManager>
{
public:
    Rack* CreateRack(RackType rackType, VariationType variationType, DesignType designType); ///< the first side of a compound one
    DecorAsset* CreateDecor(DecorType decorType);
    ArcadeMachineAsset* CreateArcadeMachine(ArcadeMachineType arcadeMachineType);
    ElectronicStand* CreateElectronicStand(ElectronicEquipmentType type);
    CashCounterBase* CreateCashCounter(CashCounterType type);
    Engine::Template GetFilmedRackTemplate(RackType rackType, VariationType variationType, DesignType designType) const;
    /// Replaces a rack and keeps its stock. False, with nothing changed, when the new one can't be created.
    bool ReplaceRack(Rack& existingRack, RackType newRackType, VariationType newVariationType, DesignType newDesignType);

    void AddRackData(Engine::Object* mainTransform);
    void AddElectronicStand(ElectronicStand* electronicStand);
    void AddDecor(DecorAsset* decor);
    void AddArcadeMachine(ArcadeMachineAsset* arcadeMachine);
    void AddCashCounterData(CashCounterBase* cashCounter, bool save);
    void DeleteRackData(Engine::Object* mainTransform);
    void DeleteCashCounterData(Engine::Object* mainTransform);
    void DeleteFurnitureData(ShopAsset* shopAsset); ///< of any kind

    // Called by a rack that gets its first stocked shelf or loses its last.
    void AddProductRack(ProductRack* rack);
    void RemoveProductRack(ProductRack* rack);

    const std::vector<Engine::Ref<Rack>>& AllRacks() const { return _allRacks; } ///< each side of a compound one, the oldest first
    /// Those with a stocked shelf, in the order in which they got it.
    const std::vector<Engine::Ref<ProductRack>>& GetAvailableRackProduction() const { return _availableRacks; }

    // For testers. `None`: any product.
    void FillRackProduction(ItemType typeOfItem, bool fillOnlyOneShelf);
    void FillRackStorage(ItemType typeOfItem);
    void ClearAllRacksItem();

    // Queries (ShopAssetManagerQueries.cpp). If several things match, the oldest counts.
    using ShelfOfRack = std::pair<ProductRack*, ProductShelf*>;
    using StoredBox = std::pair<StorageRack*, ProductBox*>;
    struct Refill
    {
        ProductBox* box;
        ShelfOfRack target;
        StorageRack* storageRack; ///< none for a box outside
    };

    // For customers
    bool IsShopEmpty() const { return GetNonEmptyRacks().empty(); }
    std::vector<ProductRack*> GetNonEmptyRacks() const;
    std::vector<ProductRack*> GetProductionRacks() const; ///< all but the storage racks
    Rack* GetRack(RackType rackType) const;
    ProductRack* FindRackContainingItem(ItemType itemType) const;
    int GetItemCountOnProductionRacks() const;

    // For the staff, who leave alone what the player carries or aims at, and racks that can't be reached
    ShelfOfRack GetProductRackAndShelf(ItemType itemType) const; ///< an empty shelf that isn't meant for another product
    std::vector<ShelfOfRack> FindEmptyShelves(bool withPriceTag) const;
    bool HasOtherShelfFor(const ProductShelf& shelf) const; ///< one that is meant for the same product, stocked or not
    StoredBox FindBoxForRackFromStorage(ItemType itemType) const; ///< one that is free for them, as with the next
    StoredBox FindBoxForRackFromStorage(RackType rackType) const;
    StoredBox GetStorageRackAndBox(ItemType typeOfItem) const;
    bool IsStorageShelfAvailable(const ProductBox& box) const;
    std::pair<StorageRack*, StorageShelf*> GetStorageRackAndShelf(ItemType itemType) const;
    std::optional<Refill> ItemChosenToPopulate() const; ///< stored boxes come before those outside
    ProductBox* BoxToStore() const;                     ///< one that lies about in the store
    static bool IsTransformInBounds(const Engine::Object& transform);

    // For the economy, deliveries, tasks and cleaning
    std::vector<ItemType> GetItemTypeStockedOnProductionRacks() const;
    ItemType GetRandomUnlockedStockedItemType() const;
    /// What the season's products on shelves and in stored boxes are worth; cleared ones vanish.
    float GetAndClearSeasonPassItemsAmount(bool clearSeasonPassItems);
    float GetAndClearDeprecatedItemsAmount(bool clearDeprecatedItems);
    std::vector<std::pair<ItemType, int>> FindOrderMenu() const; ///< the lines of the next online order
    bool RackAvailableForItem(RackType rackType) const;
    bool ItemAvailableInShop(RackType rackType, ItemType itemType) const;
    /// The first till belongs to the scene, not to the layout.
    std::vector<CashCounterBase*> GetAllCashCounters(CashCounterType cashCounterType) const;
    int GetCashCounterCountOfType(CashCounterType cashCounterType) const { return int(GetAllCashCounters(cashCounterType).size()); }
    ElectronicStand* GetElectronicStand(ElectronicEquipmentType equipmentType) const;
    int GetRackCount() const { return int(_allRacks.size()); } ///< each side of a compound one
    int GetFurnitureCountFromAllRacks(RackType rackType, VariationType variationType, DesignType designType) const; ///< a compound one once

    // How many racks of each kind the player owns, wherever they are.
    void ResetRacksList();
    void UpdateAllRacksPrices(); ///< adds those set up in the store
    void UpdateRacksList(RackType rackType, VariationType variationType, DesignType designType, int quantity);
    int GetFurnitureCount(RackType rackType, VariationType variationType, DesignType designType) const;

    // Saving (ShopAssetManagerSave.cpp)
    void SaveDataToLocal(); ///< a fixture or its stock has changed: the layout is part of the next save. Costs nothing
    void SaveRack();        ///< also the boxes
    RackData GetRackDataToSave();
    std::string GetDataJsonStringToSave();

    TrolleySpawned OnTrolleySpawned; ///< the saved one is back
    RackDeleted OnRackDeleted;

protected:
    void OnAwake() override;

private:
    const RacksData* EntryOf(RackType rackType, VariationType variationType, DesignType designType) const;
    Engine::Routine LoadTemplates();
    void LayoutChanged();
    std::vector<StorageRack*> StorageRacks() const;
    StoredBox FindStoredBox(const std::function<bool(const ProductBox&)>& isWanted) const;
    std::pair<StorageRack*, StorageShelf*> FindStorageShelf(ItemType itemType) const;
    float GetAndClearItemsAmount(const std::function<bool(ItemType)>& qualifies, bool clear);
    Engine::SaveFile::Snapshot FileContent();

    // ShopAssetManagerLoad.cpp
    void OnCloudConnectionStatusUpdated();
    Engine::Routine LoadShopAssets();
    void PopulateData(const RackData& saved);
    bool PopulateRack(const ObjectData& record, bool isReturning = false);
    void PopulateDefaultWallDecor();
    void PopulateDefaultRacks();

    std::vector<RacksData> _rackTemplates;
    std::vector<Engine::Ref<Rack>> _allRacks;
    std::vector<Engine::Ref<ProductRack>> _availableRacks;
    std::vector<Engine::Ref<ElectronicStand>> _allElectronicStands;
    std::vector<Engine::Ref<DecorAsset>> _allDecors;
    std::vector<Engine::Ref<ArcadeMachineAsset>> _allArcadeMachine;
    std::vector<Engine::Ref<CashCounterBase>> _allCashCounters;
    std::vector<std::pair<std::string, std::string>> _ofLaterVersions; // see RackData
    Engine::Subscription _copied;
    ProgressFile _file{FileType::Rack, [this] { return FileContent(); }};
};
}
