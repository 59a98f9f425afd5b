#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/economy/FurnitureTypes.h"
#include "game/foundation/economy/ItemType.h"
#include "game/player/EventTypes.h"
#include "game/store_world/fixtures/BuildTypes.h"
#include "game/store_world/racks/RackTemplates.h"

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

/// The layout: everything that stands in the store, what others want to know about it, and its file.
///
/// All templates are loaded before the saved store returns. From then on a fixture is made within the call; none, with a warning, where
/// there is no template. A new fixture isn't listed before it is set down.
class ShopAssetManager : public AbstractSingleton<ShopAssetManager>
{
public:
    Rack* CreateRack(RackType rackType, VariationType variationType, DesignType designType); ///< the first side of a compound one
    DecorAsset* CreateDecor(DecorType decorType);
    ArcadeMachineAsset* CreateArcadeMachine(ArcadeMachineType arcadeMachineType);
    ElectronicStand* CreateElectronicStand(ElectronicEquipmentType type);
    CashCounterBase* CreateCashCounter(CashCounterType type);
    Engine::Template GetFilmedRackTemplate(RackType rackType, VariationType variationType, DesignType designType) const;
    /// Puts another rack where one stands, with its stock. False, and nothing has changed, when that can't be made.
    bool ReplaceRack(Rack& existingRack, RackType newRackType, VariationType newVariationType, DesignType newDesignType);

    void AddRackData(Engine::Object* mainTransform);
    void AddElectronicStand(ElectronicStand* electronicStand);
    void AddDecor(DecorAsset* decor);
    void AddArcadeMachine(ArcadeMachineAsset* arcadeMachine);
    void AddCashCounterData(CashCounterBase* cashCounter, bool save);
    void DeleteRackData(Engine::Object* mainTransform);
    void DeleteDecorData(Engine::Object* mainTransform);
    void DeleteCashCounterData(Engine::Object* mainTransform);
    void DeleteFurnitureData(ShopAsset* shopAsset); ///< of any kind

    // A rack tells when it gets its first stocked shelf and loses its last.
    void AddProductRack(ProductRack* rack);
    void RemoveProductRack(ProductRack* rack);

    const std::vector<Engine::Ref<Rack>>& AllRacks() const { return _allRacks; } ///< each side of a compound one, the oldest first

    // ShopAssetManagerQueries.cpp
    bool IsStorageShelfAvailable(const ProductBox& box) const;
    std::pair<StorageRack*, StorageShelf*> GetStorageRackAndShelf(ItemType itemType) const;
    ElectronicStand* GetElectronicStand(ElectronicEquipmentType equipmentType) const;
    std::vector<ItemType> GetItemTypeStockedOnProductionRacks() const;
    /// What products of the season are worth, on shelves and in stored boxes; they vanish when they are cleared.
    float GetAndClearSeasonPassItemsAmount(bool clearSeasonPassItems);
    float GetAndClearDeprecatedItemsAmount(bool clearDeprecatedItems);

    // How many racks of each kind the player owns, wherever they are.
    void ResetRacksList();
    void UpdateAllRacksPrices(); ///< adds those that stand
    void UpdateRacksList(RackType rackType, VariationType variationType, DesignType designType, int quantity);

    // ShopAssetManagerSave.cpp
    void SaveDataToLocal(); ///< a fixture or its stock has changed: the layout is part of the next save. Costs nothing
    void SaveRack();        ///< the boxes, too

    TrolleySpawned OnTrolleySpawned; ///< the saved one is back
    RackDeleted OnRackDeleted;
    RackPopulated OnRackPopulated; ///< the saved store is back, and is still as it was on its first day

protected:
    void OnAwake() override;

private:
    void OnCloudConnectionStatusUpdated();

    std::vector<Engine::Ref<Rack>> _allRacks;
};
}
