#pragma once
#include "engine/core/Enum.h"
#include "engine/storage/Preferences.h"
#include <glm/vec3.hpp>

namespace Marrowby
{
enum class AdType : int32_t;
enum class DailyTaskId : int32_t;
enum class DailyTaskStatus : int32_t;
enum class DayBasedStatsType : int32_t;
enum class DeviceTier : int32_t;
enum class EMSExperienceType : int32_t;
enum class JsonABTestType : int32_t;
enum class KeyTaskStatus : int32_t;
enum class KeyTaskType : int32_t;
enum class LanguageType : int32_t;
enum class LevelBasedStatsType : int32_t;
enum class ProductLicenseCategory : int32_t;
enum class SeasonNameType : int32_t;
enum class SocialMediaType : int32_t;
enum class UserInstallSourceType : int32_t;
enum class UserTierType : int32_t;

/// Every small value that outlives the program, each under its own key: `Prefs::DayCount()` reads it, `Prefs::SetDayCount(2)` writes
/// it. A value that was never written reads as the default given here.
namespace Prefs
{
template <class T> T Read(std::string_view key, const T& whenAbsent)
{
    if constexpr (std::same_as<T, bool>) return Engine::Preferences::GetInt(key, whenAbsent) == 1;
    else if constexpr (std::same_as<T, int>) return Engine::Preferences::GetInt(key, whenAbsent);
    else if constexpr (std::same_as<T, float>) return Engine::Preferences::GetFloat(key, whenAbsent);
    else if constexpr (std::same_as<T, std::string>) return Engine::Preferences::GetText(key, whenAbsent);
    else
    {
        const T value = T(Engine::Preferences::GetInt(key, int(whenAbsent)));
        return Engine::IsDeclared(value) ? value : whenAbsent;
    }
}

inline void Write(std::string_view key, std::same_as<bool> auto value) { Engine::Preferences::SetInt(key, value); }
inline void Write(std::string_view key, int value) { Engine::Preferences::SetInt(key, value); }
inline void Write(std::string_view key, float value) { Engine::Preferences::SetFloat(key, value); }
inline void Write(std::string_view key, const std::string& value) { Engine::Preferences::SetText(key, value); }
template <Engine::NamedEnum E> void Write(std::string_view key, E value) { Engine::Preferences::SetInt(key, int(value)); }

// VALUE(type, name, default) is kept under a key of its name, VALUE_AS(key, ...) under another.
#define VALUE_AS(key, Type, Name, whenAbsent)                       \
    inline Type Name() { return Read<Type>(key, Type(whenAbsent)); } \
    inline void Set##Name(const Type& value) { Write(key, value); }
#define VALUE(Type, Name, whenAbsent) VALUE_AS(#Name, Type, Name, whenAbsent)
/// A text that may be absent; an empty one isn't.
#define OPTIONAL_TEXT(Name)                                                              \
    inline std::optional<std::string> Name() { return Engine::Preferences::FindText(#Name); } \
    inline void Set##Name(const std::string& value) { Write(#Name, value); }

// Currencies, level and experience

float UserCash(); ///< 40 at first
void SetUserCash(float value);
int UserCash_int(); ///< without the cents
int UserEnergy(); ///< 100 at first
void SetUserEnergy(int value);
VALUE(float, UserUnSavedCash, 0) ///< net change since the last copy in the cloud
VALUE(int, UserUnSavedEnergy, 0)
VALUE(int, UserLevel, 1)
int UserXp();
void SetUserXp(int value);
VALUE(int, ServerFetchedUserLevel, 1) ///< found in a restored cloud copy
VALUE_AS("levelBarNormalizeValue", float, LevelBarNormalizeValue, 0) ///< 0 to 1
VALUE(std::string, LevelBounds, "") ///< the level, and the experience at which it and the next begin

// Experience for each customer served, each one woken or called off the phone, each thing cleaned
int CustomerProcessXp();
void SetCustomerProcessXp(int value);
int SleepingCustomerXp();
void SetSleepingCustomerXp(int value);
int CallingCustomerXp();
void SetCallingCustomerXp(int value);
int CleanLitterXp();
void SetCleanLitterXp(int value);
int CleanSplillageXp();
void SetCleanSplillageXp(int value);

// Day

VALUE(int, DayCount, 1)
VALUE(int, RemainingDayTime, 0) ///< game minutes
void SetDefaultRemainingTime(int gameMinutes); ///< only if none is set yet
VALUE(bool, ShopIsOpened, false) ///< the gate is open
VALUE(bool, ShopDayEnd, false)
VALUE(float, InDayCustomerIncome, 0)
VALUE(float, ProductPurchased, 0)    ///< spent today on stock
VALUE(float, NonProductPurchased, 0) ///< spent today on everything else

// Look and layout of the store

VALUE_AS("SHOP_NAME", std::string, ShopName, "MARROWBY")
VALUE_AS("NameEditCount", int, ShopNameEditCount, 0)
VALUE(bool, NameTextIsWhite, true)
/// Logo, banner, exterior top, exterior wall, floor, interior wall
VALUE_AS("CUSTOMIZE_SELECT", std::string, CustomizationDataSelection, "0,0,0,0,0,0")
VALUE(bool, DefaultWallDecors, false) ///< they have been placed
VALUE(int, StorageRackSpawned, 0)
VALUE(std::string, RacksCount, "")
VALUE(bool, InitialRackCount, false)
glm::vec3 DefaultCashCounterPosition();
void SetDefaultCashCounterPosition(const glm::vec3& position);
glm::vec3 DefaultCashCounterRotation(); ///< degrees
void SetDefaultCashCounterRotation(const glm::vec3& degrees);
VALUE(bool, SecondCashCounterTestRun, false) ///< the default counter was moved: its stored pose counts
VALUE(float, SecondCashCounterCost, 0)
/// How many licences of a category the player has already seen.
int GetObservedSubLicenses(ProductLicenseCategory licenseCategory);
void SetObservedSubLicenses(ProductLicenseCategory licenseCategory, int count);
VALUE_AS("NEW_LICENSE_AVAILABLE", bool, NewLicenseAvailable, false) ///< since the player last looked, like the next
VALUE_AS("NEW_EXPANSION_AVAILABLE", bool, NewExpansionAvailable, false)

// Tutorial and customers

int CustomerProcessed(); ///< served so far
void SetCustomerProcessed(int value);
VALUE(bool, CashierCustomerProcessed, false)
VALUE(bool, CustomerSleepingInteractionTutorial, false)
VALUE(bool, CustomerCallingInteractionTutorial, false)
inline void SetDumpEmptyBox(int done) { Write("DumpEmptyBox", done); } ///< the mark of that tutorial step
VALUE_AS("ActiveAlertTaskProgress", float, ActiveAlertTaskProgressValue, 0)
VALUE(int, ConstantPickedCount, 0) ///< customers who got the fixed first baskets

// Cleaning

VALUE(int, TrashBags, 1)
VALUE(int, Mop, 1)
VALUE(int, LitterPick, 0) ///< the mark of that tutorial step
VALUE(int, SpillClean, 0)
VALUE(int, ShopUnCleanForOpen, 0)
VALUE(int, LitterCount, 0) ///< carried in the bag

// Orders and deliveries

VALUE_AS("ORDERED_DATA_KEY", std::string, OrderData, "")
std::string OrderTime(); ///< of the last save: "2026-03-01 12:30:05"; now if there is none
void SetOrderTime(const std::string& value);
VALUE(int, InstantDeliveriesCount, 0)
VALUE(int, DiscountVoucherStatus, 0)
VALUE(int, DiscountVoucherTimer, 0)
VALUE_AS("ADResetTime", std::string, ProductADResetTime, "") ///< as Engine::UtcText writes it
VALUE_AS("UsesRemaining", int, ProductUpgradeADCount, 0)
OPTIONAL_TEXT(CourierServiceData)
VALUE(int, TotalDeliveryBoyInADay, 0)
VALUE(bool, HasOnlineDeliveryTutorialPlayed, false)
VALUE(bool, OnlineDeliveryServicePurchased, false)
VALUE(float, OnlineDeliveryReward, 0)
VALUE(float, CalculatedDeliveryReward, 0)

// Tasks

KeyTaskStatus GetKeyTaskEnum(KeyTaskType taskType, std::string_view param, KeyTaskStatus whenAbsent = {});
void SetKeyTaskEnum(KeyTaskType taskType, std::string_view param, KeyTaskStatus value);
int GetKeyTaskProgressInt(KeyTaskType taskType, std::string_view param, int whenAbsent = 0);
void SetKeyTaskProgressInt(KeyTaskType taskType, int value, std::string_view param);
DailyTaskStatus GetDailyTaskEnum(DailyTaskId taskId, DailyTaskStatus whenAbsent = {});
void SetDailyTaskEnum(DailyTaskId taskId, DailyTaskStatus value);
float GetDailTaskProgressFloat(DailyTaskId taskId, float whenAbsent = 0);
void SetDailTaskProgressFloat(DailyTaskId taskId, float value);
std::string LastDateDailyTask(); ///< "26-03-01"; today if there is none
void SetLastDateDailyTask(const std::string& value);
int LastDailyTaskUserLevel(); ///< the current level if there is none
void SetLastDailyTaskUserLevel(int value);
VALUE(int, DailyTaskBonusCount, 0)
VALUE(bool, DailyTaskBonusClaimed, false)
OPTIONAL_TEXT(DailyTasksData)

// Seasons, offers, boosters, tips

VALUE(bool, SeasonPassActive, false)
VALUE(std::string, SeasonData, "")
VALUE(std::string, SeasonEndDate, "")
VALUE(int, CurrentSeasonPassName, 0)
SeasonNameType CurrentSeasonNameType();
void SetCurrentSeasonNameType(SeasonNameType value);
VALUE(std::string, BuffStartTime, "")
VALUE(std::string, BuffEndTime, "")
VALUE_AS("ROVariant", std::string, RollingOfferActiveVariant, "")
VALUE_AS("ROStepCount", int, RollingOfferStepCount, 0)
VALUE_AS("ROExpiryTime", std::string, RollingOfferExpiryTime, "")
VALUE_AS("RORespawnTime", std::string, RollingOfferRespawnTime, "")
VALUE(bool, SpeedBoosterInUse, false)
VALUE(float, SpeedBoosterTime, 0) ///< seconds left
VALUE(bool, BoxBoosterInUse, false)
VALUE(float, BoxBoosterTimer, 0) ///< seconds left
VALUE(bool, DailyRewardChainActive, false)
VALUE(bool, VipCustomerFulfilled, true)
std::string LastDateFreeTipOffered(); ///< "26-03-01"; today if there is none
void SetLastDateFreeTipOffered(const std::string& value);
VALUE(float, TipJarCollectedAmount, 0)
VALUE(int, TipClaimCountToday, 0)

// Settings and state of the program

float SoundVolLevel(); ///< these three: 0 to 1
void SetSoundVolLevel(float value);
float MusicVolLevel();
void SetMusicVolLevel(float value);
float CamSensitivityLevel();
void SetCamSensitivityLevel(float value);
VALUE(bool, HapticsEnabled, true)
VALUE(bool, ShadowsEnabled, false)
VALUE(int, ResolutionLevel, 2)
VALUE(int, FPS_LimitLevel, 1)
LanguageType SelectedLanguage();
void SetSelectedLanguage(LanguageType value);
Marrowby::DeviceTier DeviceTier(); ///< high if it was never judged
void SetDeviceTier(Marrowby::DeviceTier value);
bool IsFollowingOnSocialMedia(SocialMediaType socialMediaType);
void FollowOnSocialMedia(SocialMediaType socialMediaType, bool follow);
std::string SocialMediaLink(SocialMediaType socialMediaType); ///< from the settings file
VALUE(bool, UserRatedUs, false)
VALUE_AS("VERSION", std::string, ApplicationVersion, "0") ///< the version that ran last
VALUE(std::string, ChangeLogVersion, "0") ///< the version whose news was shown last

// Advertising and analytics

bool IntroduceAds(); ///< if never set, true from level 3 on
void SetIntroduceAds(bool value);
VALUE(bool, InterstitialIntroductionPlayed, false)
int GetAdImpressionsCount(AdType adType);
void Add_AdImpressionsCount(AdType adType, int count);
float GetCumulativeAdRev(AdType adType);
float GetCumulativeAdRev(); ///< of all formats
void AddCumulativeAdRev(AdType adType, float rev);
VALUE(int, Every10InterRewImpressionsCount, 0)
VALUE(float, OffersIntervalBannerRevenue, 0)
VALUE(float, OffersBannerRevenueEventTimer, 0) ///< seconds
double AnalyticsCustomEventAccumulatedRev();
void SetAnalyticsCustomEventAccumulatedRev(double value);
UserTierType CountyTier();
void SetCountyTier(UserTierType value);
OPTIONAL_TEXT(UserCountryCode)
std::string UserId(); ///< made up at the first read, then always the same
void SetUserId(const std::string& value);
VALUE_AS("SessionCount", int, SessionCountPrefs, 0)
VALUE(int, TotalPlayTime, 0) ///< seconds
UserInstallSourceType UserInstallSource();
void SetUserInstallSource(UserInstallSourceType value);
VALUE(bool, UserUaChannel, false) ///< the texts below were stored
OPTIONAL_TEXT(UserUaChannelTrackerToken)
OPTIONAL_TEXT(UserUaChannelTrackerName)
OPTIONAL_TEXT(UserUaChannelNetwork)
OPTIONAL_TEXT(UserUaChannelCampaign)
OPTIONAL_TEXT(UserUaChannelAdgroup)
OPTIONAL_TEXT(UserUaChannelCreative)
OPTIONAL_TEXT(UserUaChannelClickLabel)
OPTIONAL_TEXT(UserUaChannelCostType)
OPTIONAL_TEXT(UserUaChannelCostAmount)
OPTIONAL_TEXT(UserUaChannelCostCurrency)

// Statistics. `None` isn't counted.

int GetDayBaseStatsInt(DayBasedStatsType statsType);
float GetDayBaseStatsFloat(DayBasedStatsType statsType); ///< AdRevenue, TotalOrderValue and DeliveryBonusCashTotal only
void AddDayBaseStatsInt(DayBasedStatsType statsType, int addingValue);
void AddDayBaseStatsFloat(DayBasedStatsType statsType, float addingValue);
void ResetDayBasePrefs();
int GetLevelBaseStatInt(LevelBasedStatsType statsType);
float GetLevelBaseStatFloat(LevelBasedStatsType statsType); ///< the same three
void AddLevelBaseStatsInt(LevelBasedStatsType statsType, int addingValue);
void AddLevelBaseStatsFloat(LevelBasedStatsType statsType, float addingValue);
void ResetLevelBasePrefs();

// Remote configuration and cloud

VALUE(bool, EconomyDataSetPreviouslyChanged, false)
VALUE(int, PreviousEconomyDataSetValue, 0)
VALUE(int, EconomyDataSetFetchedSessionValue, 0)
std::string GetABTestTestingJson(JsonABTestType abTestType); ///< entered by testers
void SetABTestTestingJson(JsonABTestType abTestType, const std::string& json);
std::string GetABTestServerSavedJson(JsonABTestType abTestType); ///< fetched last
void SetABTestServerSavedJson(JsonABTestType abTestType, const std::string& json);
VALUE(bool, ApplyABTestTestingJsons, false)
VALUE(std::string, AssignedABTestName, "Unassigned")
VALUE_AS("AssignedABTestValue", std::string, AssignedABTestBucketValue, "Unassigned")
VALUE(std::string, ABTestAssigningDate, "Unassigned")
Marrowby::EMSExperienceType EMSExperienceType();
void SetEMSExperienceType(Marrowby::EMSExperienceType value);
OPTIONAL_TEXT(BaseJson)
VALUE(bool, PreferServerData, false) ///< the next load takes the cloud's copies

#undef VALUE
#undef VALUE_AS
#undef OPTIONAL_TEXT
}
}
