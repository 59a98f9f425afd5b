/*
 * Declares the data that JSON can tune, one struct for each feature, along with the rows that some
 * of them hold in lists. Each record carries a kType that ties it to its test, and an
 * ENGINE_FIELDS list that names the members exchanged with JSON. Some add kLimits for numbers that
 * need a tighter range. Where a raw field is awkward to use, the record has a method that converts
 * it or picks from it, and the converting ones must be called after new values are written.
 */
#pragma once
#include "engine/core/Fields.h"
#include "game/foundation/types/EMSExperienceType.h"
#include "game/foundation/types/JsonABTestType.h"
#include "game/foundation/types/MSPRewards.h"
#include <string>
#include <vector>

namespace Marrowby
{
// One record for each feature that JSON tunes. `experienceType` chooses the feature's variant; the JSON gives it by name. Members worked
// out from the others come last and aren't read. "Gems" is the energy currency, "RV" an advertisement watched for a reward.
//
// Numbers from outside may be as high as a million. Where that would do harm, `kLimits` says how much the feature can take.

constexpr double kHighestMultiplier = 100;

// The part that the records have in common. Each record names these two members again in its own
// ENGINE_FIELDS list, so a new record has to do so as well.
struct JsonABTest
{
    std::string testName;
    std::string testVariant; ///< "control" for the control group
};

// The enumerators' names are part of the JSON format: renaming one also means changing the texts
// that use it. A new one needs its own case in StaffExperience, or it ends up as street hiring.
ENGINE_ENUM(EmployeeManagementExpType, streetHiring, centralWithSlider, centralWithUpgrades);

// Tunes the hiring, pay and upgrades of staff. The unlock levels arrive as one text and are used
// as three numbers, so after employeesUnlockLevels changes they are out of date until
// UpdateEmployeeUnlockLevels runs.
struct EmployeeManagementAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::EmployeeManagementNew;
    EmployeeManagementExpType experienceType{};
    float hiringGemsMultiplier = 0;
    int upgradesGems = 0;
    bool upgradesRV = false;
    float salaryMultiplier = 0, upCostMultiplier = 0;
    int activateRvThresholdGems = 0, cashToRV = 0, rewardedCap = 0;
    std::string employeesUnlockLevels; ///< "[1:3, 2:5, 3:7]": cashier from level 3, shelver 5, cleaner 7
    int emsLicenseCost = 0;            ///< energy
    // Each entry gives field names in one comma-separated text, then the lowest and the highest
    // value. The names have to match the members' spelling, so rename both together.
    static constexpr Engine::Limits kLimits[] = {{"hiringGemsMultiplier, salaryMultiplier, upCostMultiplier", 0, kHighestMultiplier}};
    // The three unlock levels below are left out on purpose, as they are worked out from
    // employeesUnlockLevels.
    ENGINE_FIELDS(testName, testVariant, experienceType, hiringGemsMultiplier, upgradesGems, upgradesRV, salaryMultiplier, upCostMultiplier,
                  activateRvThresholdGems, cashToRV, rewardedCap, employeesUnlockLevels, emsLicenseCost)

    int cashierUnlockLevel = 0, shelverUnlockLevel = 0, cleanerUnlockLevel = 0;

    /// Levels that the text doesn't name stay as they are.
    void UpdateEmployeeUnlockLevels();
    /// The game numbers these variants differently.
    EMSExperienceType StaffExperience() const;
};

/// How shelf prices are set: freely by the player, or by the product's level.
ENGINE_ENUM(ProductPricingExpType, slider, productUpgrade);

// Holds the energy prices of product upgrades and the settings for rewarded ones. The prices are
// four separate members because the JSON names each; GetGemsAtLevel turns a level into the right
// one.
struct ProductPriceSystemAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::ProductPriceSystem;
    ProductPricingExpType experienceType{};
    int gemsLevel1 = 0, gemsLevel2 = 0, gemsLevel3 = 0, gemsLevel4 = 0;
    bool rewardedEnabled = false;
    int rewardedLimitSession = 0, rewardedCooldown = 0;
    // A fifth price would have to be added here, to the array in GetGemsAtLevel and to the range
    // check there.
    ENGINE_FIELDS(testName, testVariant, experienceType, gemsLevel1, gemsLevel2, gemsLevel3, gemsLevel4, rewardedEnabled,
                  rewardedLimitSession, rewardedCooldown)

    int GetGemsAtLevel(int gemLevel) const; ///< energy for upgrading a product that is at level 1 to 4
};

ENGINE_ENUM(LocationBasedRVsExpType, none, locationBased, uiBased, hybrid);

// Tunes the rewarded advertisements offered in the store or in the interface: from which level,
// how often, for how long and with what reward.
struct LocationBasedRVsAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::LocationBasedRVs;
    LocationBasedRVsExpType experienceType{};
    int introLevel = 0, gemsRequired = 0, maxUiPlacements = 0;
    float spawnCooldown = 0, visibilityDuration = 0, initialSpawnDelay = 0; ///< seconds
    float rewardMultiplierCash = 0, rewardMultiplierGems = 0;
    // Only the lower bound of spawnCooldown is tighter than the general range. It rules out a wait
    // of zero or less between two spawns.
    static constexpr Engine::Limits kLimits[] = {{"spawnCooldown", 1, 1'000'000},
                                                 {"rewardMultiplierCash, rewardMultiplierGems", 0, kHighestMultiplier}};
    ENGINE_FIELDS(testName, testVariant, experienceType, introLevel, gemsRequired, maxUiPlacements, spawnCooldown, visibilityDuration,
                  initialSpawnDelay, rewardMultiplierCash, rewardMultiplierGems)
};

ENGINE_ENUM(CartDiscountVoucherExpType, none, discountVoucherBase);

// Tunes the voucher that takes a percentage off a cart.
struct CartDiscountVoucherAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::CartDiscountVoucher;
    CartDiscountVoucherExpType experienceType{};
    int discountPercentage = 0;
    float cooldown = 0; ///< seconds
    int cartLimit = 0;
    // At 100 the discount takes the whole price. With 150, a price of 20 would turn into -10.
    static constexpr Engine::Limits kLimits[] = {{"discountPercentage", 0, 100}};
    ENGINE_FIELDS(testName, testVariant, experienceType, discountPercentage, cooldown, cartLimit)
};

// The variant says where the survey may appear. IsLevelReached doesn't look at it, so callers have
// to check both.
ENGINE_ENUM(NpsExperienceType, none, onlyFromSettings, afterLevelAndSettings);

/// The feedback survey.
struct NpsAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::NPS;
    NpsExperienceType experienceType{};
    int introLevel = 0, cashReward = 0, gemsReward = 0;
    std::string questions; ///< "1_4_7": numbers from 1
    ENGINE_FIELDS(testName, testVariant, experienceType, introLevel, cashReward, gemsReward, questions)

    std::vector<int> questionIndexes; ///< from 0; -1 for one that can't be read

    // Fills questionIndexes from questions: "1_4_7" becomes 0, 3, 6. An empty text leaves the list
    // empty. Anyone who uses an index has to skip -1 first.
    void SetQuestionIndexes();
    // True from introLevel on, that level included.
    bool IsLevelReached() const;
};

// With deactivated, IsPassActive is false whatever the player's level is.
ENGINE_ENUM(MSPExpType, deactivated, activated);

// One level's rewards laid out flat: cash, energy and decor for each of the three tiers.
// ReadLevelRewards regroups them by tier and doesn't copy place, so code that needs it has to go
// back to the row.
struct MSPLevelRewardDataJsonWrapper
{
    int place = -1; ///< by which saves know what was claimed. Remote records may leave it out
    int Shop_Level = 0;
    int Free_Cash = 0, Free_Energy = 0;
    // Matched without regard to upper and lower case. An empty name means no decor, while an
    // unknown one is logged and then counts as none.
    std::string Free_Decor; ///< the name of a DecorType without "MSP_"
    int Pro_Cash = 0, Pro_Energy = 0;
    std::string Pro_Decor;
    int Elite_Cash = 0, Elite_Energy = 0;
    std::string Elite_Decor;
    ENGINE_FIELDS(place, Shop_Level, Free_Cash, Free_Energy, Free_Decor, Pro_Cash, Pro_Energy, Pro_Decor, Elite_Cash, Elite_Energy,
                  Elite_Decor)
};

/// The managers' pass.
struct MSPAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::MSP;
    MSPExpType experienceType{};
    bool showOnLevelUp = false, showLovePass = false;
    int introLevel = 0;
    // The order matters, because ReadLevelRewards numbers the levels by position. Leaving out a
    // row in the middle moves all later rewards down by one level.
    std::vector<MSPLevelRewardDataJsonWrapper> rewardsDataJson; ///< one row for each store level from 1
    ENGINE_FIELDS(testName, testVariant, experienceType, showOnLevelUp, showLovePass, introLevel, rewardsDataJson)

    std::vector<MSPLevelRewardDatum> levelRewards;

    // Rebuilds levelRewards from rewardsDataJson. References and pointers to its old elements are
    // no longer valid afterwards, so look a level up again instead of keeping one.
    void ReadLevelRewards();
    // Needs both the level and the variant, so callers don't have to check experienceType
    // themselves.
    bool IsPassActive() const;
};

ENGINE_ENUM(CleaningGameplayExpType, none, newGameplay);

// Tunes litter and spills, the tools against them and the recycling bonuses. Litter and spills
// have separate probabilities, experience points and unlock levels, so either can be changed
// without touching the other.
struct CleaningGameplayAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::CleaningGameplay;
    CleaningGameplayExpType experienceType{};
    std::string toolCurrencyType; ///< "energy" or "cash"
    bool spillGameplayEnabled = false, cleaningServiceEnabled = false, recyclingBinEnabled = false;
    float litterSpawnProbability = 0, spillSpawnProbability = 0;
    float toolEnergyMultiplier = 0, toolCashMultiplier = 0, boxRecyclingBonus = 0, trashRecyclingBonus = 0;
    int xpPerLitter = 0, xpPerSpill = 0, litterUnlockLevel = 0, spillUnlockLevel = 0;
    // A probability of 0.25 means one chance in four, and 1 means that it happens each time. The
    // two recycling bonuses aren't named here, so they have just the general range.
    static constexpr Engine::Limits kLimits[] = {{"litterSpawnProbability, spillSpawnProbability", 0, 1},
                                                 {"toolEnergyMultiplier, toolCashMultiplier", 0, kHighestMultiplier}};
    ENGINE_FIELDS(testName, testVariant, experienceType, toolCurrencyType, spillGameplayEnabled, cleaningServiceEnabled,
                  recyclingBinEnabled, litterSpawnProbability, spillSpawnProbability, toolEnergyMultiplier, toolCashMultiplier,
                  boxRecyclingBonus, trashRecyclingBonus, xpPerLitter, xpPerSpill, litterUnlockLevel, spillUnlockLevel)
};

ENGINE_ENUM(KeyTasksExpType, none, taskSystem);

// One task as a row of the JSON. Conditions and requirements stay as text here; nothing in the row
// interprets them.
struct KeyTaskDataJson
{
    std::string taskID, taskType;
    int unlockCondition = 0; ///< store level
    std::string purchaseCondition, taskRequirement, taskName, taskDescription;
    int taskTarget = 0, cashRewards = 0, energyRewards = 0;
    std::string taskState; ///< "ACTIVE", else the row doesn't count
    ENGINE_FIELDS(taskID, taskType, unlockCondition, purchaseCondition, taskRequirement, taskName, taskDescription, taskTarget, cashRewards,
                  energyRewards, taskState)
};

// The list is kept as it was read, inactive rows included. Code that goes through tasksJson has to
// look at taskState itself.
struct KeyTasksAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::KeyTasks;
    KeyTasksExpType experienceType{};
    std::vector<KeyTaskDataJson> tasksJson;
    ENGINE_FIELDS(testName, testVariant, experienceType, tasksJson)
};

ENGINE_ENUM(DailyTasksExpType, none, dailyTasks);

// One daily task as a row. The names begin with capitals because they have to match the keys in
// the JSON.
struct DailyTaskDataJson
{
    std::string TaskID, Category, TaskName, TaskDescription;
    // If bands follow each other with last levels 5 and 10, a store at level 6 belongs to the
    // second.
    int Level = 0;     ///< the last store level of the row's band
    std::string Check; ///< what must be there for the task
    int Count = 0, XP = 0, Cash = 0, Energy = 0;
    std::string State; ///< "ACTIVE", else the row doesn't count
    ENGINE_FIELDS(TaskID, Category, TaskName, TaskDescription, Level, Check, Count, XP, Cash, Energy, State)
};

// Joins the rows of daily tasks with settings that hold for all of them. As with the key tasks,
// the record doesn't filter out inactive rows.
struct DailyTasksAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::DailyTasks;
    DailyTasksExpType experienceType{};
    int completionBonusEnergy = 0;
    float xpMultiplier = 0, energyMultiplier = 0, cashMultiplier = 0;
    std::string refreshButton;
    int refreshLimit = 0;
    std::vector<DailyTaskDataJson> dailyTasksJson;
    // Keeps a reward within a hundred times its authored amount: 20 energy becomes at most 2000.
    static constexpr Engine::Limits kLimits[] = {{"xpMultiplier, energyMultiplier, cashMultiplier", 0, kHighestMultiplier}};
    ENGINE_FIELDS(testName, testVariant, experienceType, completionBonusEnergy, xpMultiplier, energyMultiplier, cashMultiplier,
                  refreshButton, refreshLimit, dailyTasksJson)
};

ENGINE_ENUM(TipJarExpType, current, improved);

// Tunes how the tip jar fills and how it is claimed. It has no kLimits, so its numbers have just
// the general range.
struct TipJarAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::TipJar;
    TipJarExpType experienceType{};
    int unlockLevel = 0;
    bool freeClaimEnabled = false;
    float tipPerCustomer = 0, baseMaxTip = 0;
    int tipPerLevel = 0, cashToRV = 0, rewardedCap = 0;
    ENGINE_FIELDS(testName, testVariant, experienceType, unlockLevel, freeClaimEnabled, tipPerCustomer, baseMaxTip, tipPerLevel, cashToRV,
                  rewardedCap)
};

ENGINE_ENUM(SecondCashCounterExpType, current, secondCashCounter);

// Tunes the extra cash counter and its upgrades: what must be bought first, what each step costs
// and how many customers it brings.
struct SecondCashCounterAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::SecondCashCounter;
    SecondCashCounterExpType experienceType{};
    int counterExpansionReq = 0, capacityExpansionReq = 0; ///< store expansions that must be bought
    int counterLicenseCost = 0, counterCost = 0, upgradeLicenseCost = 0;
    int additionalCustomer = 0, lineLimit = 0, counterAmount = 0, capacityUpgradeCount = 0;
    float counterCostMultiplier = 0, upgradeCostMultiplier = 0;
    // The first entry covers counts of things in the store, which are held to 50 where the general
    // range would allow a million. The second covers the factors on costs.
    static constexpr Engine::Limits kLimits[] = {{"lineLimit, additionalCustomer, counterAmount, capacityUpgradeCount", 0, 50},
                                                 {"counterCostMultiplier, upgradeCostMultiplier", 0, kHighestMultiplier}};
    ENGINE_FIELDS(testName, testVariant, experienceType, counterExpansionReq, capacityExpansionReq, counterLicenseCost, counterCost,
                  upgradeLicenseCost, additionalCustomer, lineLimit, counterAmount, capacityUpgradeCount, counterCostMultiplier,
                  upgradeCostMultiplier)
};

ENGINE_ENUM(OnlineDeliveryExpType, none, progression, license);

// Tunes deliveries for online orders, with their daily limit, energy cost and bonus.
struct OnlineDeliveryAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::OnlineDelivery;
    int introLevel = 0;
    OnlineDeliveryExpType experienceType{};
    float bonusPercentage = 0;
    int dailyLimit = 0, timeToReturn = 0, energyCostPerDelivery = 0, minRewardValue = 0;
    ENGINE_FIELDS(testName, testVariant, experienceType, introLevel, bonusPercentage, dailyLimit, timeToReturn, energyCostPerDelivery,
                  minRewardValue)
};

// RollingOffersAbTest uses this enum too, so a change to the enumerators reaches both features.
ENGINE_ENUM(FreeGoodsExpType, inactive, active);

struct FreeGoodsAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::FreeGoods;
    FreeGoodsExpType experienceType{};
    int introLevel = 0, refreshTimer = 0, claimRespawnTimer = 0, claimEnergy = 0, boxCount = 0;
    // The lower bound is 1, so an active feature can't be given zero boxes.
    static constexpr Engine::Limits kLimits[] = {{"boxCount", 1, 20}};
    ENGINE_FIELDS(testName, testVariant, experienceType, introLevel, refreshTimer, claimRespawnTimer, claimEnergy, boxCount)
};

// One step of a rolling offer. The row has columns for all kinds of reward, and Reward_Type says
// which kind this step gives.
struct RollingOfferRewardDataJsonWrapper
{
    int Step = 0;
    std::string Reward_Type; ///< Cash, Energy, Product or Rack
    int Reward_Value = 0;
    std::string Products; ///< names of ItemType, comma-separated
    int Box_Count = 0;
    std::string Furniture, Offer_Type;
    ENGINE_FIELDS(Step, Reward_Type, Reward_Value, Products, Box_Count, Furniture, Offer_Type)
};

// Tunes when rolling offers appear and what they contain. Check the unit before using a time:
// offerDuration and offerRespawn are in hours, while other records count in seconds.
struct RollingOffersAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::RollingOffers;
    FreeGoodsExpType experienceType{};
    int sessionInterval = 0, introLevel = 0;
    int offerDuration = 0, offerRespawn = 0; ///< hours
    int dayInterval = 0, levelInterval = 0;
    std::vector<RollingOfferRewardDataJsonWrapper> offerContentJson;
    ENGINE_FIELDS(testName, testVariant, experienceType, sessionInterval, introLevel, offerDuration, offerRespawn, dayInterval,
                  levelInterval, offerContentJson)
};

ENGINE_ENUM(CheckoutGuideExpType, inactive, firstThreeCustomers, allCustomers);

// Tunes for which customers the checkout guide shows and how long it waits before that.
struct CheckoutGuideAbTest : JsonABTest
{
    static constexpr auto kType = JsonABTestType::CheckoutGuide;
    CheckoutGuideExpType experienceType{};
    int guideDelay = 0; ///< seconds
    ENGINE_FIELDS(testName, testVariant, experienceType, guideDelay)
};
}
