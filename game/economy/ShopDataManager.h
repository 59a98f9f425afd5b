#pragma once
#include "engine/core/Event.h"
#include "game/economy/LevelRules.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/saves/ProgressFile.h"
#include "game/foundation/types/ShopCustomizationSO.h"
#include <map>

namespace Marrowby
{
struct EconomyContent;
struct EMSDataSetFile;
struct EmployeeStats;
struct ProductPriceSystemAbTest;
enum class ArcadeMachineType : int32_t;
enum class EmployeeType : int32_t;
enum class ProductPricingExpType : int32_t;

/// What the store sells, what can be bought for it and how far the player has come: every other part of the game asks here.
///
/// Look-ups return what the tables hold at the moment: copy what you want to keep, since a load or a new season changes them in place. To
/// change something, call the operation for it, or change a copy and hand it back (`UpdateItem`). What is bought is saved together with the
/// money that paid for it.
class ShopDataManager : public AbstractSingleton<ShopDataManager>
{
public:
    /// Uses these tables or, without any, those that ship with the game.
    explicit ShopDataManager(std::shared_ptr<const EconomyContent> content = nullptr);
    ~ShopDataManager() override;

    /// All purchases are loaded: the store can be set up. An error in one listener doesn't hold up the others.
    static inline Engine::Event<> onProgressLoaded;
    static inline Engine::Event<> onTablesChanged; ///< what is for sale, or how prices are set

    // Products (ShopDataManager.cpp). If there are several entries, the first counts.
    const Item& GetItem(ItemType itemType) const; ///< the first of the catalogue if there is no such product
    void UpdateItem(ItemType itemType, const Item& item);
    void UpdateItemData(int index, const Item& item); ///< takes over identity and prices; levels, sales and shelf price stay
    const std::vector<Item>& Items() const { return _itemsDataSo.items; }
    void TakeSeasonProducts(SeasonNameType season); ///< they take the first places of the catalogue
    static inline Engine::Event<ItemType> onCardChanged; ///< a product's level or price: the market shows it
    static inline Engine::Event<> onSeasonProducts;  ///< they have changed
    const SeasonProductData* GetSeasonProductSO(SeasonNameType season) const; ///< none if it has no products
    int GetItemCount() const;
    Engine::Object* GetItemTransform(ItemType itemType) const; ///< a new unit
    const std::string& GetItemIcon(ItemType itemType) const { return GetItem(itemType).icon; }
    const std::string& GetItemName(ItemType itemType) const { return GetItem(itemType).name; }
    RackType GetItemRackType(ItemType itemType) const { return GetItem(itemType).rackType; }
    ItemType GetRandomItemType(RackType rackType) const;
    const Battery& GetBattery() const { return _itemsDataSo.battery; }

    // Fixtures
    const Furniture& GetRack(int index) const;
    const std::string& GetRackName(int index) const { return GetRack(index).name; }
    float GetRackPrice(int index) const { return GetRack(index).unitPrice; }
    Furniture GetRack(RackType rackType, VariationType variationType, DesignType designType) const; ///< an empty one if there is none
    Furniture GetRack(RackType rackType, VariationType variationType) const;
    int GetRackIndex(RackType rackType, VariationType variationType, DesignType designType) const; ///< 0 if there is none
    int GetRackIndex(RackType rackType, VariationType variationType) const;
    int GetItemIndex(RackType rackType, VariationType variationType, DesignType designType) const; ///< -1 if there is none
    std::vector<int> GetIndexesOfRackType(RackType rackType) const;
    const CashCounterData& GetCashCounter(int index) const;
    const CashCounterData& GetCashCounter(CashCounterType cashCounterType) const;
    const std::string& GetCashCounterName(int index) const { return GetCashCounter(index).name; }
    float GetCashCounterPrice(int index) const { return GetCashCounter(index).unitPrice; }
    int GetCashCounterMaxLimit(int index) const { return GetCashCounter(index).maxLimit; }
    CashCounterType GetCashCounterType(int index) const { return GetCashCounter(index).cashCounterType; }
    void SetCashCounterData(int index, const CashCounterData& data);
    Decor GetDecor(DecorType decorType) const; ///< an empty one if there is none, like the next
    void SetDecorModel(DecorType decorType, const Decor& decor);
    ArcadeMachine GetArcadeMachine(ArcadeMachineType arcadeMachineType) const;
    void SetArcadeMachineModel(ArcadeMachineType arcadeMachineType, const ArcadeMachine& arcadeMachine);
    ElectronicStandFurniture GetElectronicStand(ElectronicEquipmentType electronicEquipmentType) const;
    int GetRackFilmCount() const;
    const Film& GetRackFilm(int index) const;
    const DeliveryBags& GetDeliveryBags() const { return mainShopDataSo.shop.deliveryBagses; }

    // Staff
    const WorkersWageDatum& GetWorkersWageDatum() const; ///< at the store's current level
    std::vector<EmployeeStats>& GetTheCurrentStaffSO(EmployeeType type); ///< of the set of tables in force

    // Prices and product levels (ShopDataManagerPrices.cpp)
    float GetCurrentSalePrice(ItemType itemType) const;    ///< what customers pay
    float GetItemPrice(ItemType itemType) const;           ///< of a box
    float GetItemDefaultSalePrice(ItemType itemType) const { return GetItem(itemType).salePrice; } ///< as set by the player
    void ChangeItemPrice(ItemType itemType, float price);
    void PriceNewProduct(ItemType itemType); ///< at the market price, unless it has a price already: without one, it would sell at cost
    void SetSalePriceAccordingToLevel(ItemType itemType);
    int GetItemLevel(ItemType itemType) const { return GetItem(itemType).productLevel; }
    bool IsItemAtMaxLevel(ItemType itemType) const;
    void UpgradeItemLevel(ItemType itemType);
    int GetItemUnitSold(ItemType itemType) const { return GetItem(itemType).unitSold; }
    void UpdateItemUnitSold(ItemType itemType, int amount);
    void SoldItemsOfCurrentLevel();   ///< for testers: all products have sold enough for their next level
    void UpdateLevelsForActiveItems(); ///< for testers: one level up for all products with a price
    void ClearCurrentSeasonItemSalePriceData() { _itemsDataSo.ClearCurrentSeasonItemSalePriceData(); }
    Item GetItemFromBackup(ItemType itemType) const; ///< from the previous catalogue; type None if there is none
    ProductPricingExpType PricingExperience() const;  ///< slider until the test is loaded
    Engine::Event<ItemType, float> OnItemPriceChanged;
    static inline Engine::Event<> onPricesBecameLevels; ///< for players who had set them by hand

    // Licences (ShopDataManagerLicences.cpp), of the list that the economy in force uses
    const ProductLicense& GetProductLicense(int index) const;
    int GetItemLicenseCount() const;
    bool GetItemLicensePurchased(int licenseNo) const;
    void ProductLicensePurchased(int index);
    bool IsProductLicensePurchased(int index) const; ///< of the old list's first entry for that level; false without one
    bool GetProductLicensePurchased() const;         ///< any besides the one that every store begins with
    std::vector<int> GetPurchasedLicenses() const;
    std::vector<int> GetPurchasedAndUnlockedLicenses() const;
    std::vector<int> GetPurchasedAndUnlockableLicenses() const; ///< bought, or unlocked and affordable
    std::vector<ItemType> GetLicenseItems(int licenseIndex) const;        ///< the products listed together under it
    std::vector<ItemType> GetAllItemsFromLicense(int licenseIndex) const;
    std::vector<ItemType> GetItemLicenseItemTypes(int licenseNo) const;   ///< including withdrawn ones
    uint8_t GetProductLicenseIndex(ItemType itemType) const;
    Item GetRandomItemFromAllLicenses() const; ///< type None if nothing is for sale
    void ActivateSeasonPassProductLicense();
    void DeActivateSeasonPassProductLicense();
    float GetEnergyToCashMultiplier() const { return mainShopDataSo.shop.energyToCash; }
    float CalculateEnergyToCashValue() const;
    void UpdateEnergyToCashMultiplier();
    void ProductLicenseDataMigration(const std::vector<bool>& licensesFetched);

    // Expansions (ShopDataManagerExpansions.cpp): steps are counted from 0
    void ShopExpansionPurchased(int index);
    void StorageExpansionPurchased(int index);
    void CashCounterUpgradePurchased(int index);
    bool IsShopExpansionPurchased(int index) const; ///< false if there is no such step, like the next two
    bool IsStorageExpansionPurchased(int index) const;
    bool IsCashCounterUpgradePurchased(int index) const;
    const License& GetShopExpansion(int index) const;
    const License& GetStorageExpansion(int index) const;
    const License& GetCashCounterUpgrade(int index) const;
    int GetTotalShopExpansionPurchased() const; ///< counted up to the first gap, like the next two
    int GetTotalStorageExpansionPurchased() const;
    int GetTotalCashCounterUpgradePurchased() const;

    // Services (ShopDataManagerServices.cpp). Their places in the table matter: see ServicePlace.
    const Service& GetService(ServicesType servicesType) const; ///< the first of the table if there is none
    const Service& GetService(int index) const;
    int GetServiceUpgradeLevel(ServicesType servicesType) const;
    bool SerivcesPurcashed(ServicesType servicesType) const;
    bool HasWorkplaceFor(EmployeeType type) const; ///< staff can't be hired before the service that they work for is bought
    void SetServiceLicensePurchased(ServicesType servicesType, bool purchase);
    void ServicesLicensePurchased(int index); ///< buys it or its next stage
    void UpgradeServiceUpgradeLevel(ServicesType servicesType);
    static inline Engine::Event<ServicesType> onServicePurchased, onServiceUpgraded;
    bool UpdateServicesRequiredCurrency(int index); ///< sets the price of the next stage; true if it is energy
    bool IsServiceAvailableAndNotPurchased(ServicesType servicesType) const;
    void UpdateServiceStatus();
    void UpdateServiceUnlockLevel(int serviceIndex, int unlockLevel);
    void UpdateServiceBuyEnergyRequired(int serviceIndex, int energy);
    void UpdateEmployeesUnlockLevel(int cashierUnlockLevel, int shelverUnlockLevel, int cleanerUnlockLevel); ///< of the store
    void UpdateEMSData();
    void UpdateSOForCashierImprovement();
    void UpdateOnlineDeliveryIntroLevel();

    // Looks of the store and tip jars (ShopDataManagerLooks.cpp)
    const CustomizationData& GetCustomizationLogo(int index) const;
    const CustomizationColorData& GetCustomizationBanner(int index) const;
    const ShopCustomizationSO& GetCustomizations() const { return _shopCustomizationSo; }
    void LogoPurchased(int index);
    void BannerPurchased(int index);
    void ExteriorTopPurchased(int index);
    void ExteriorWallPurchased(int index);
    void InteriorFloorPurchased(int index);
    void InteriorWallPurchased(int index);
    int GetTotalCustomizationPurchased() const;
    bool GetCustomizationPurchased() const; ///< the service, not a look
    const TipJarData& GetTipJar(int index) const;
    int GetSelectedTipJarSkinIndex() const;
    /// Selects a skin or, if it was just bought, marks it owned and leaves none selected.
    void SaveTipJarSkins(int selectedSkinIndex, bool purchased);

    // Levels (ShopDataManagerLevels.cpp)
    int GetShopLevelWiseMinXp(int position) const; ///< positions count from 0; beyond the last: the last
    int GetShopLevelWiseMaxXp(int position) const;
    XpRange GetShopLevelWiseXp(int level) const;
    int GetShopMaxLevel() const;
    void StoreLevelBar() const; ///< in the preferences, with the level's bounds: an update may move them
    void KeepExperience() { KeepExperience(mainShopDataSo.shop); } ///< when levels have moved: the player stays as far into the same one
    LevelReached UpdateShopLevelAndXp() const; ///< by the current experience

    // What a level unlocks: pictures for the level-up panel
    std::vector<ProductLicense> GetLicensePurchased(int level) const;
    std::optional<std::string> GetShopExpansionPurchased(int level) const;
    std::optional<std::string> GetStorageExpansionPurchased(int level) const;
    struct CounterUpgrade { std::string icon; int index; };
    std::optional<CounterUpgrade> GetCashCounterUpgradePurchased(int level) const;
    std::vector<Service> GetServicesPurchased(int level) const;
    std::vector<std::string> GetToolsPurchased(ServicesType tool, int level) const; ///< stages of the litter or spill tools

    // Saving (ShopDataManagerSave.cpp)
    ShopSaveData GetShopDataToSave();
    std::string FileContent();
    void SaveData(); ///< cheap: the file is written with the next save. Does nothing before all data is loaded
    void SaveEmployeesData(const std::vector<std::shared_ptr<EmployeePlayerData>>& employees); ///< keeps copies
    void SaveNullCashiers();
    void SaveNullShelvers();
    void SaveNpsData(std::shared_ptr<NpsPlayerData> data);
    void SaveMSPData(std::shared_ptr<MSPPlayerData> data);

    // Start (ShopDataManager.cpp)
    void CopyDataSoToMainShopData(int index);
    void PopulateData();
    void FetchProductPriceSystemABTest();
    void UpdateShopDataToUI();

    EconomyExperience economyExperience = EconomyExperience::Experience_v192;
    ShopDataSO mainShopDataSo;
    const ProductPriceSystemAbTest* productPriceSystemABTestValues = nullptr; ///< none until the tests are initialised
    bool mayHaveSecondTill = false; ///< this and the next are set by their features, which keep to the record that they began with
    bool toolsCostEnergy = false;   ///< the cleaning tools; otherwise cash

protected:
    void OnAwake() override;
    void Start() override;
    void OnApplicationPause(bool paused) override;

private:
    const ShopData& DataSet(int index) const;
    void CopyTables(const ShopData& from);
    void KeepExperience(const ShopData& source);
    void OnCloudConnectionStatusUpdated();
    Engine::Task<> LoadProgress();
    Engine::Routine ApplyStaffTest();

    // Restoring a save. Each of these leaves out what is bad and keeps the rest.
    void RestorePricesAndLevels(const ShopSaveData& saved);
    void RestoreProduct(ItemType itemType, float price, int level);
    void GiveProductLevels(const ShopSaveData& saved);
    void DeriveLevelsFromPrices();
    void RestoreLicenses(const std::vector<bool>& saved);
    void RestoreExpansions(const ShopSaveData& saved);
    void RestoreServices(const ShopSaveData& saved);
    void RestoreRecords(const ShopSaveData& saved);
    void RestoreLooks(const ShopSaveData& saved);

    template <class Option> void BuyOption(std::vector<Option>& options, int index);
    std::vector<Item*> EntriesOf(ItemType itemType);

    std::shared_ptr<const EconomyContent> _content; // until the start
    ItemSO _itemsDataSo, _itemsDataSoBackUp; // the second tells what market prices were before levels came
    std::vector<std::shared_ptr<ShopData>> _shopDataSoABCollection; // sets to choose from
    std::vector<EMSDataSetFile> _emsDataSets;
    ShopCustomizationSO _shopCustomizationSo;
    WorkerDataSO _workersDataSO;

    Engine::Subscription _copied;
    ProgressFile _file{FileType::Shop, [this] { return FileContent(); }};
    ShopSaveData _localData; // as loaded
    struct FollowedPrice { float set, market, now; };
    std::map<ItemType, FollowedPrice> _followedPrices; // saved as the player set them, in case the market moves back
    bool _paused = false, _dataToBePopulated = false;                                    // waits for the end of the pause
    Engine::RoutineHandle _saving, _staffTest;
};
}
