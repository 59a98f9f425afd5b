/*
 * Turns the player's preferences into a snapshot for the cloud and writes such a snapshot back on
 * another device. TakePrefsSnapshot and WriteToPrefs mirror each other: fields named after their
 * preference are copied by one shared walk, differing ones by hand, and loose keys through three
 * lists into maps. What is copied in one must be copied in the other, or it is lost on the way.
 * IsFromNewerGame reads just the version and can therefore judge copies whose remaining form this
 * game doesn't know.
 */
#include "game/foundation/saves/PrefsSnapshotData.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/storage/Json.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/Version.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/HighScoreKey.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/foundation/types/StoreName.h"

namespace Marrowby
{
namespace
{
namespace Preferences = Engine::Preferences;

// They travel with the store; what is absent here is absent there.
constexpr const char* kNumbers[] = {
    // Lessons that the player has had
    "SelectItems", "SelectItemsMoved", "SelectCash", "FirstTimeBoxOpen", "FirstTimeDayEnded", "PickUpDeliveryArrow", "InteractVip",
    "TasksTut", "InteractTipJar", "DailyTasksTut", "DailyTasksClaimTut", "CleaningTutorialShown", "LitterPick", "LitterDump",
    "Spillage_spill", "Spillage_clean", "SpillClean", "OnlineDeliveryPickBox", "OnlineDeliveryFillBox", "OnlineDeliveryHandoverBox",
    "HasOnlineDeliveryTutorialPlayed", "CustomerCallingInteractionTutorial", "CustomerSleepingInteractionTutorial",
    "CashierCustomerProcessed", "BatteryTutorial", "TutorialStepKey", "ShowEmsTutorialUpgrade",
    // What a new player gets once
    "ConstantPickedCount", "InstantDeliveriesCount", "CashierABTestTutorialPanel",
    // Presents and offers: what was taken and what is still running
    "TipClaimCountToday", "ERT_RewardCount", "ERT_RewardsCompleted", "RT_RewardCount", "RT_DayCount", "RT_ItemSelected", "DayIndex",
    "DailyRewardChainActive", "MaxRewardCount", "DailyRewardCount", "WeeklyRewardCount", "RemoteOptionSelected", "ROStepCount",
    "UsesRemaining", "DiscountVoucherStatus", "DiscountVoucherTimer", "SpeedBoosterInUse", "BoxBoosterInUse", "LastDailyTaskUserLevel",
    "ArcadeXmasDelivered", "ArcadeCNYDelivered", "ArcadeVP25Delivered",
    // The best score; those of the arcade machines are added to this list
    "BasketBallHighScore",
    // The sign, what the bag holds, and what the player has yet to look at
    "NameTextIsWhite", "LitterCount", "NEW_LICENSE_AVAILABLE", "NEW_EXPANSION_AVAILABLE"};
// Each of the three lists belongs to a map of its own in the snapshot, and the value type of that
// map decides how a key is read and written. A key must stand in the list that fits the type of
// its preference.
constexpr const char* kAmounts[] = {"ActiveAlertTaskProgress", "SecondCashCounterCost", "SpeedBoosterTime", "BoxBoosterTimer",
                                    "levelBarNormalizeValue"};
constexpr const char* kTexts[] = {
    "LastDateFreeTipOffered", "ERT_LastRewardDate", "RT_LastRewardDate", "LastRewardDate", "Data", "DailyRewardClaimed",
    "ChainStartDate", "LastRewardClaimedDate", "ROVariant", "ROExpiryTime", "RORespawnTime", "ADResetTime", "BuffStartTime",
    "BuffEndTime", "LevelUpRewardLevelNo", "ObservedSubLicensesInCategory", "LevelBounds"};

// Adds the keys that depend on an enumeration, one per arcade machine and one per social page, so
// a new enumerator travels without a change here. Taking and writing both use this function and so
// agree on the keys.
std::vector<std::string> NumberKeys()
{
    std::vector<std::string> keys(std::begin(kNumbers), std::end(kNumbers));
    for (const ArcadeMachineType machine : Engine::ValuesOf<ArcadeMachineType>()) keys.push_back(HighScoreKey(machine));
    for (const SocialMediaType page : Engine::ValuesOf<SocialMediaType>()) keys.push_back(fmt::format("FollowingOn_{}", page));
    return keys;
}

// A key without a preference is left out and not stored as 0, because WriteByKey has to tell the
// two apart. T() serves as the default that Read asks for and, since the key exists, mainly picks
// the type.
template <class Keys, class T> void TakeByKey(const Keys& keys, std::map<std::string, T>& values)
{
    for (const auto& key : keys)
        if (Preferences::Has(key)) values[key] = Prefs::Read(key, T());
}

// Makes the listed preferences equal to the map. If the map holds "DayIndex" with 3, 3 is written;
// if it lacks "LitterCount", that preference is deleted here. The walk goes over the known keys,
// so a key that only the copy knows is ignored.
template <class Keys, class T> void WriteByKey(const Keys& keys, const std::map<std::string, T>& values)
{
    for (const auto& key : keys)
    {
        if (const auto value = values.find(key); value != values.end()) Prefs::Write(key, value->second);
        else Preferences::Delete(key);
    }
}

// ForEachPreference passes over these names. A field added here is no longer copied by itself, so
// TakePrefsSnapshot and WriteToPrefs have to see to it.
constexpr std::string_view kCopiedByHand[] = {"InitialRackCount", "SecondCashCounterTestRun", "RemainingDayTime", "CustomersSatisfied",
                                              "CustomersUnsatisfied", "VipSpawned", "OnlineDeliveryReward", "CelebratedLevel",
                                              "Customers", "GameVersion"};

/// The fields named after the preference that they copy: all marks, and all single fields after the fixed ones, except those above.
template <class Snapshot, class F> void ForEachPreference(Snapshot& data, F&& f)
{
    // The order of the fields in PrefsSnapshotData matters. Until the walk meets RemainingDayTime,
    // only bools are passed on; from there on, numbers and texts are too. Moving a number across
    // that field therefore changes whether it is copied, and renaming a field changes which
    // preference it is copied from.
    bool isFixed = true;
    data.EachField([&](std::string_view name, auto& value) {
        // Fields of a type that Prefs::Write doesn't take, such as the maps, are dropped when this
        // is compiled.
        if constexpr (requires { Prefs::Write(name, value); })
        {
            isFixed = isFixed && name != "RemainingDayTime";
            const bool isMark = std::is_same_v<std::remove_cvref_t<decltype(value)>, bool>;
            if ((isMark || !isFixed) && std::ranges::find(kCopiedByHand, name) == std::end(kCopiedByHand)) f(name, value);
        } });
}

/// The only part of a snapshot whose form never changes.
struct SnapshotVersion
{
    std::string GameVersion;
    ENGINE_FIELDS(GameVersion)
};

// Makes versions comparable number by number: "1.10.2" becomes 1, 10, 2 and is above "1.9.5",
// while as text it would be below. A part that isn't a number counts as 0. If one version is the
// beginning of the other, the longer one is greater.
std::vector<int> NumbersOfVersion(std::string_view version)
{
    std::vector<int> numbers;
    for (const std::string_view number : Engine::Split(version, '.')) numbers.push_back(Engine::ParseInt(number).value_or(0));
    return numbers;
}
}

bool IsFromNewerGame(std::string_view snapshot)
{
    try
    {
        const auto found = Engine::FromJsonText<SnapshotVersion>(snapshot, "prefs.json");
        // An equal version isn't newer. Text that can't be parsed gives false as well, so damage
        // has to be found by the caller's other checks.
        return NumbersOfVersion(found.GameVersion) > NumbersOfVersion(kVersion);
    }
    catch (const Engine::JsonError&) { return false; }
}

PrefsSnapshotData TakePrefsSnapshot()
{
    PrefsSnapshotData data;
    // The field's own initial value is handed over as the default, so a preference that was never
    // written leaves the field as PrefsSnapshotData sets it.
    ForEachPreference(data, [](std::string_view name, auto& value) { value = Prefs::Read(name, value); });
    data.GameVersion = kVersion;
    data.racksCount = Prefs::RacksCount();
    data.UserCash = Prefs::UserCash();
    data.UserEnergy = Prefs::UserEnergy();
    data.UserXP = Prefs::UserXp();
    data.UserLevel = Prefs::UserLevel();
    data.SHOP_NAME = Prefs::ShopName();
    data.NameEditCount = Prefs::ShopNameEditCount();
    // Enumerations travel as plain numbers and are cast back in WriteToPrefs. Changing the order
    // of their enumerators would give copies already in the cloud another meaning.
    data.SelectedLanguage = int(Prefs::SelectedLanguage());
    data.CustomerProcessed = Prefs::CustomerProcessed();
    data.DayCount = Prefs::DayCount();

    data.ORDERED_DATA = Preferences::GetText("ORDERED_DATA");
    data.ORDERED_DATA_KEY = Preferences::GetText("ORDERED_DATA_KEY");
    data.ORDER_TIME = Preferences::GetText("ORDER_TIME");
    // The preference starts with a capital letter and the field doesn't, so the walk by name can't
    // find it. The same goes for the two lines below.
    data.seasonEndDate = Preferences::GetText("SeasonEndDate");
    data.seasonData = Preferences::GetText("SeasonData");
    data.seasonPassActive = Preferences::GetInt("SeasonPassActive");
    data.customizeString = Prefs::CustomizationDataSelection();
    data.currentEconomySOFile = ABTestData::GetVariant(ABTestType::EconomyDataSet);
    data.seasonPassName = int(Prefs::CurrentSeasonNameType());
    data.currentSeasonPassName = Prefs::CurrentSeasonPassName();
    data.EMSExperienceType = int(Prefs::EMSExperienceType());

    data.SecondCashCounterTestRun = Prefs::SecondCashCounterTestRun();
    data.DefaultCashCounterPos = Prefs::DefaultCashCounterPosition();
    data.DefaultCashCounterRotation = Prefs::DefaultCashCounterRotation();

    // A missing preference is read as kMorning, and WriteToPrefs deletes the preference for that
    // same value, so the absence survives the round trip.
    data.RemainingDayTime = Preferences::GetInt("RemainingDayTime", PrefsSnapshotData::kMorning);
    data.CustomersSatisfied = Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied);
    data.CustomersUnsatisfied = Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersUnsatisfied);
    data.VipSpawned = Prefs::GetDayBaseStatsInt(DayBasedStatsType::VipSpawned);
    data.OnlineDeliveryReward = Prefs::OnlineDeliveryReward();
    data.CelebratedLevel = Preferences::GetInt("CelebratedLevel");
    TakeByKey(NumberKeys(), data.Numbers);
    TakeByKey(kAmounts, data.Amounts);
    TakeByKey(kTexts, data.Texts);
    return data;
}

// Overwrites the preferences of this device with those of the snapshot. It checks neither the
// version nor the experience; the caller has to decide beforehand whether the copy may be loaded.
void WriteToPrefs(const PrefsSnapshotData& data)
{
    ForEachPreference(data, [](std::string_view name, const auto& value) { Prefs::Write(name, value); });
    Prefs::SetRacksCount(data.racksCount);
    Prefs::SetUserCash(data.UserCash);
    Prefs::SetUserEnergy(data.UserEnergy);
    Prefs::SetUserXp(data.UserXP);
    // A level of 0, as in a snapshot that was never filled, becomes 1, while 7 stays 7. Both level
    // preferences get the same value, so they agree after a restore.
    const int level = std::max(1, data.UserLevel); // it is an index into tables
    Prefs::SetUserLevel(level);
    Prefs::SetServerFetchedUserLevel(level);
    Prefs::SetShopName(AsStoreName(data.SHOP_NAME));
    Prefs::SetShopNameEditCount(data.NameEditCount);
    Prefs::SetSelectedLanguage(LanguageType(data.SelectedLanguage));
    Prefs::SetCustomerProcessed(data.CustomerProcessed);
    Prefs::SetDayCount(data.DayCount);

    Preferences::SetText("ORDERED_DATA", data.ORDERED_DATA);
    Prefs::SetOrderData(data.ORDERED_DATA_KEY);
    Prefs::SetOrderTime(data.ORDER_TIME);
    Prefs::SetSeasonEndDate(data.seasonEndDate);
    Prefs::SetSeasonData(data.seasonData);
    Preferences::SetText("SeasonDataEnd", data.seasonEndDate); // the season that the record belongs to
    Preferences::SetInt("SeasonPassActive", data.seasonPassActive);
    Prefs::SetCustomizationDataSelection(data.customizeString);
    Preferences::SetText("currentEconomySOFile", data.currentEconomySOFile);
    Prefs::SetCurrentSeasonNameType(SeasonNameType(data.seasonPassName));
    Prefs::SetCurrentSeasonPassName(data.currentSeasonPassName);
    Prefs::SetEMSExperienceType(EMSExperienceType(data.EMSExperienceType));

    // The counts below are added, not set. Without the reset, 12 satisfied customers from the copy
    // would come on top of those already counted here.
    Prefs::ResetDayBasePrefs();
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied, data.CustomersSatisfied);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersUnsatisfied, data.CustomersUnsatisfied);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::VipSpawned, data.VipSpawned);
    // Rules check whether these exist.
    const auto writeUnless = [](auto none, std::string_view name, auto value) {
        // The value that stands for "none" removes the preference, since writing it would make the
        // preference exist. A CelebratedLevel of 0 is deleted, for example, and 4 is written.
        value == none ? Preferences::Delete(name) : Prefs::Write(name, value); };
    writeUnless(PrefsSnapshotData::kMorning, "RemainingDayTime", data.RemainingDayTime);
    writeUnless(0.0f, "OnlineDeliveryReward", data.OnlineDeliveryReward);
    writeUnless(0, "CelebratedLevel", data.CelebratedLevel);
    // An empty map would make WriteByKey delete every listed preference. Numbers answers for all
    // three maps here: once it holds something, empty Amounts or Texts do clear their preferences.
    if (!data.Numbers.empty()) // earlier versions didn't send any
    {
        WriteByKey(NumberKeys(), data.Numbers);
        WriteByKey(kAmounts, data.Amounts);
        WriteByKey(kTexts, data.Texts);
    }

    // The squared length is compared, so the limit is a distance of 0.00001 from the origin. A
    // place of (0, 0, 0) gives 0 and leaves the three preferences here as they are; (0.5, 0, 0)
    // gives 0.25 and is written with its rotation.
    if (const glm::vec3& place = data.DefaultCashCounterPos; glm::dot(place, place) >= 1e-10f) // otherwise the counter was never moved
    {
        Prefs::SetSecondCashCounterTestRun(data.SecondCashCounterTestRun);
        Prefs::SetDefaultCashCounterPosition(place);
        Prefs::SetDefaultCashCounterRotation(data.DefaultCashCounterRotation);
    }
}

// Damaged text is logged and gives no snapshot instead of an exception. IsAheadOfCloud takes that
// as leave to replace the copy, so an empty result must keep meaning unreadable.
std::optional<PrefsSnapshotData> ReadPrefsSnapshot(std::string_view text)
{
    try { return Engine::FromJsonText<PrefsSnapshotData>(text, "prefs.json"); }
    catch (const Engine::JsonError& e)
    {
        Engine::Log::Error("Failed to convert stream to data class: {0}", e.what());
        return std::nullopt;
    }
}
}
