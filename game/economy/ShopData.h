#pragma once
#include "game/economy/Item.h"
#include "game/foundation/saves/ShopSaveData.h"
#include "game/foundation/types/EconomyTypes.h"
#include "game/foundation/types/FurnitureTypes.h"
#include <glm/vec2.hpp>

namespace Marrowby
{
enum class ArcadeMachineType : int32_t;
enum class LicenseType : int32_t;

// What the player can buy and reach. Icons are pictures, names are text terms, xp is experience for buying, level is the store level
// at which something unlocks.

struct ProductLicense
{
    std::string icon, name;
    uint8_t level = 0;
    bool purchased = false;
    float price = 0; ///< cash
    int32_t xp = 0;
    uint8_t licenseTier = 0;
    LicenseType licenseType{};
};

/// A step of the shop's, the storage room's or the counters' growth.
struct License
{
    std::string icon, name;
    int32_t level = 0;
    bool purchased = false;
    float price = 0; ///< cash
    int32_t xp = 0;
};

constexpr int kSecondTillStep = 10; ///< the first expansion of the shop that only a store with two tills may buy

struct Service
{
    std::vector<std::string> icon; ///< one per stage
    ServicesType service = ServicesType::None;
    std::string keyTitle, keyDescription; ///< text terms
    int32_t level = 0;
    bool purchased = false;
    int32_t energy = 0; ///< its price; for the litter and spill upgrades in cash if the cleaning test says so
    int32_t upgradeLevel = 0;
};

struct Furniture
{
    std::string icon, name; ///< one without a name isn't sold
    RackType rackType = RackType::VegetableRack;
    VariationType variationType = VariationType::Single;
    DesignType designType = DesignType::Default;
    float unitPrice = 0, refundPrice = 0;
    int32_t xp = 0;
    bool operator==(const Furniture&) const = default;
    ENGINE_FIELDS(icon, name, rackType, variationType, designType, unitPrice, refundPrice, xp)
};

struct ElectronicStandFurniture
{
    ElectronicEquipmentType electronicEquipmentType = ElectronicEquipmentType::Trolley;
    std::string icon, name;
    Engine::Template electronicStandModel;
    ENGINE_FIELDS(electronicEquipmentType, icon, name)
};

struct CashCounterData
{
    std::string icon, name;
    CashCounterType cashCounterType = CashCounterType::Fixed;
    Engine::Template model;
    int32_t maxLimit = 0;
    float unitPrice = 0;
    int32_t xp = 0;
    bool operator==(const CashCounterData&) const = default;
    ENGINE_FIELDS(icon, name, cashCounterType, maxLimit, unitPrice, xp)
};

struct Level
{
    glm::vec2 xps{0}; ///< the experience at which it begins and at which the next one does
};

struct Decor
{
    DecorType decorType = DecorType::Tree_Xmas;
    DecorBoxType decorBoxType = DecorBoxType::XmasWallDecorBox;
    std::string icon, name;
    bool isSellable = false;
    float unitPrice = 0;         ///< what selling it brings
    Engine::Template decorAsset; ///< none until the layout has loaded it
};

struct ArcadeMachine
{
    ArcadeMachineType arcadeMachineType{};
    std::string reference; ///< key of the machine's template
    std::string icon, name;
    Engine::Template arcadeMachineAsset; ///< none until the layout has loaded it
    ENGINE_FIELDS(arcadeMachineType, icon, name)
};

/// A seasonal wrap for racks.
struct Film
{
    std::string icon, name;
    RackType supportedRackType = RackType::DryRack;
    std::vector<VariationType> supportedRackVariationsType;
    DesignType designType = DesignType::Default; ///< of the rack that wears it
    Engine::Template model;
    ENGINE_FIELDS(icon, name, supportedRackType, supportedRackVariationsType, designType)
};

struct DeliveryBags
{
    std::string bagReference; ///< key of the bag's template
    std::string icon, name;
};

// Levels at which something unlocks; 0: it has none.
struct MechanicsWrapper
{
    MechanicsType mechanicType = MechanicsType::None;
    int32_t level = 0;
};
struct FurnitureWrapper
{
    RackType furnitureType = RackType::VegetableRack;
    int32_t level = 0;
};
struct CustomersWrapper
{
    CustomersType customersType = CustomersType::None;
    int32_t level = 0;
};

/// Services whose place in the table matters to rules and saves.
struct ServicePlace { size_t index; ServicesType service; };
constexpr ServicePlace kHiringPlace{1, ServicesType::HiringEmployeeOrCashier}, kCustomizationPlace{3, ServicesType::Customization},
    kLitterPlace{9, ServicesType::LitterUpgrade}, kSpillPlace{10, ServicesType::SpillUpgrade};
constexpr ServicePlace kServicePlaces[] = {kHiringPlace, kCustomizationPlace, kLitterPlace, kSpillPlace};

/// All tables of the store's economy.
struct ShopData
{
    static constexpr size_t kFirstLateLicence = 13; ///< the tutorial and the tasks count on the levels of those before it

    std::vector<Furniture> furnitures;
    std::vector<ElectronicStandFurniture> electronicStand;
    std::vector<CashCounterData> cashCounters;
    std::vector<Level> levels; ///< level 1 first
    // Entry 0 is the season pass, entry 1 the one that every store begins with.
    std::vector<ProductLicense> licenses;    ///< of the new economy
    std::vector<ProductLicense> oldLicenses; ///< of the old one
    std::vector<License> expansions, storage, cashCounter;
    std::vector<Service> services;
    std::vector<Decor> decors;
    std::vector<ArcadeMachine> arcadeMachines;
    std::vector<Film> rackFilms;
    DeliveryBags deliveryBagses;
    std::vector<MechanicsWrapper> mechanics;
    std::vector<FurnitureWrapper> furnituresBase;
    std::vector<CustomersWrapper> customers;
    int customerProcessXp = 0, sleepingCustomerXp = 0, callingCustomerXp = 0, cleanLitterXp = 0, cleanSplillageXp = 0;
    float furnitureScalingFactor = 0;
    float inflationParameter = 0;     ///< `energyToCash` grows by it when a level unlocks licences
    float lateInflationParameter = 0; ///< the same from `kFirstLateLicence` on
    float energyToCash = 0;           ///< cash for a unit of energy
    int maxFurnitureCost = 0;
    std::string shopexpansionUnlockLevelUpIcon, storageexpansionUnlockLevelUpIcon, cashCountertUpgradeLevelUpIcon;

    /// The list of the economy in force.
    std::vector<ProductLicense>& Licenses();
    const std::vector<ProductLicense>& Licenses() const;
};

/// The tables and the saved records that belong to them.
struct ShopDataSO
{
    ShopData shop;
    std::vector<std::shared_ptr<EmployeePlayerData>> employeesPlayerData;
    std::shared_ptr<NpsPlayerData> npsPlayerData;
    std::shared_ptr<MSPPlayerData> mspPlayerData;
    std::vector<CashierData> hiredCashiers; ///< of older versions of the game, like the next
    std::vector<ShelverData> hiredShelvers;
};

struct WorkersWageDatum
{
    float minPerHourWage = 0, maxPerHourWage = 0;
    int32_t minEnergy = 0, maxEnergy = 0;
};

struct WorkerDataSO
{
    std::vector<WorkersWageDatum> workersData; ///< by store level, level 1 first
};
}
