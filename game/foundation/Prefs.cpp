/*
 * Gives each stored value a typed getter and setter and keeps its key, default and limits in one
 * place. A getter whose key is absent answers with a default and doesn't store it; of the getters
 * here, only UserId writes. Setters for amounts go through WriteGuarded, those for sliders through
 * WriteShare, and positions are stored as text. Keys for tasks, advertising and statistics are
 * built from enum names by the small functions at the top, which getters and setters share. Sums
 * are read, raised and written back, with no copy held in memory.
 */
#include "game/foundation/Prefs.h"
#include "engine/core/Dates.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/services/Settings.h"
#include "engine/time/Time.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/Debugger.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include "game/foundation/types/EMSExperienceType.h"
#include "game/foundation/types/JsonABTestType.h"
#include "game/foundation/types/ProductLicenseCategory.h"
#include "game/foundation/types/SeasonNameType.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/foundation/types/TaskTypes.h"
#include <random>

namespace Marrowby
{
namespace
{
using Engine::NameOf;

// For the order time, which needs the time of day; the days of daily tasks and free tips use
// CalendarDay's short pattern.
constexpr const char* kLongDate = "%Y-%m-%d %H:%M:%S";

std::string Now(const char* pattern) { return Engine::DateText(Engine::Time::Local(), pattern); }

/// Writes a number that can't be below `lowest`; if it is, there is a mistake somewhere in the rules.
template <class T> void WriteGuarded(const char* key, T value, T lowest, T instead, const char* name = nullptr)
{
    if (value < lowest)
    {
        Debugger::LogError(fmt::format("{} unexpectedly negative", name ? name : key));
        // The replacement needn't be the limit itself: a cash value of -3 is stored as 0, but a
        // spillage reward of 0, whose limit is 1, is stored as 5. The write still takes place, so
        // the old value doesn't survive a mistake.
        value = instead;
    }
    Prefs::Write(key, value);
}

// Out of range is no mistake here, so it is corrected without a log entry: 1.2 becomes 1.
void WriteShare(const char* key, float value) { Prefs::Write(key, std::clamp(value, 0.0f, 1.0f)); }

void WriteVector(const char* key, const glm::vec3& v)
{
    using Engine::NumberText::Exact;
    // The comma separates the parts, so the numbers themselves have to be written with a decimal
    // point in every language.
    Prefs::Write(key, fmt::format("{},{},{}", Exact(v.x), Exact(v.y), Exact(v.z)));
}

// None means that the text can't be read as three numbers; an absent key is answered by parsing
// whenAbsent instead.
std::optional<glm::vec3> ReadVector(const char* key, const std::string& whenAbsent)
{
    // The parts are views into this text, so it has to stay alive until the last one has been
    // parsed.
    const std::string text = Prefs::Read(key, whenAbsent);
    const std::vector<std::string_view> parts = Engine::Split(text, ',');
    // Numbers with decimal commas fail here: "1,5,0,11,5" has five parts.
    if (parts.size() != 3) return std::nullopt;
    glm::vec3 v;
    for (int i = 0; i < 3; ++i)
    {
        const std::optional<float> number = Engine::ParseFloat(parts[size_t(i)]);
        if (!number) return std::nullopt;
        v[i] = *number;
    }
    return v;
}

// Keys that contain a name
std::string StatisticKey(DayBasedStatsType type) { return fmt::format("Day{}", type); }
// The prefix keeps apart the two counts of a statistic that has the same name in both enums, such
// as DayAdRevenue and LevelAdRevenue. Since the name is part of the key, renaming a value loses
// what was stored under it.
std::string StatisticKey(LevelBasedStatsType type) { return fmt::format("Level{}", type); }
// The parameter follows the type directly, so tasks of one type with different parameters have
// separate entries. Status uses this key as it is; progress adds an underscore.
std::string TaskKey(KeyTaskType type, std::string_view param) { return fmt::format("KeyTask{}{}", type, param); }
std::string TaskKey(DailyTaskId id) { return fmt::format("DailyTask{}", id); }
std::string ImpressionsKey(AdType type) { return fmt::format("{}_adImpressionsCount", type); }
std::string RevenueKey(AdType type) { return fmt::format("{}_cumulativeAdRev", type); }
std::string FollowKey(SocialMediaType type) { return fmt::format("FollowingOn_{}", type); }
std::string TestersJsonKey(JsonABTestType type) { return fmt::format("ABTestTestingJson_{}", type); }
std::string FetchedJsonKey(JsonABTestType type) { return fmt::format("ABTestServerSavedJson{}", type); }

// A template because both statistics enums have these names. ResetStatistics relies on it to write
// a zero of the right type, so a new statistic that is added up as a float has to be listed here.
template <class Statistic> bool IsFloat(Statistic type)
{
    return type == Statistic::AdRevenue || type == Statistic::TotalOrderValue || type == Statistic::DeliveryBonusCashTotal;
}

template <class Statistic, class T> void AddToStatistic(Statistic type, T value)
{
    // None stands for no statistic; without this test it would get an entry of its own.
    if (type == Statistic::None) return;
    const std::string key = StatisticKey(type);
    // T comes from the caller's value and decides whether the entry is read as int or float. An
    // absent entry counts as 0, so the first addition stores the value itself.
    Prefs::Write(key, Prefs::Read(key, T(0)) + value);
}

// Writes zeros instead of removing the entries. The enum given selects the keys, so a reset by day
// leaves the level's counts alone, and the reverse.
template <class Statistic> void ResetStatistics()
{
    for (const Statistic type : Engine::ValuesOf<Statistic>())
    {
        if (type == Statistic::None) continue;
        if (IsFloat(type)) Prefs::Write(StatisticKey(type), 0.0f);
        else Prefs::Write(StatisticKey(type), 0);
    }
}

/// 32 hexadecimal digits in groups. Doesn't use the game's own random numbers, because no two players may ever get the same.
std::string NewIdentifier()
{
    // Draws from the system's source, four times 32 bits.
    std::random_device random;
    const uint32_t a = random(), b = random(), c = random(), d = random();
    // The layout of a random UUID, version 4. The third group begins with the fixed digit 4 and
    // has 12 bits of b after it. The fourth takes the upper half of c, keeps 14 bits and sets the
    // top bit, so it begins with 8, 9, a or b: ffff becomes 3fff and then bfff. The lower half of
    // c and all of d make up the last 12 digits.
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", a, b >> 16, b & 0xfff, 0x8000 | (c >> 16 & 0x3fff), c & 0xffff, d);
}
}

// Currencies, level and experience

float Prefs::UserCash() { return Read("UserCash", 40.0f); }
void Prefs::SetUserCash(float value) { WriteGuarded("UserCash", value, 0.0f, 0.0f); }
int Prefs::UserCash_int() { return Engine::Truncate(UserCash()); }
int Prefs::UserEnergy() { return Read("UserEnergy", 100); }
void Prefs::SetUserEnergy(int value) { WriteGuarded("UserEnergy", value, 0, 0); }
int Prefs::UserXp() { return Read("UserXP", 0); }
// The key is spelled differently from the name in the log. It has to stay as it is, or players
// would lose their stored experience.
void Prefs::SetUserXp(int value) { WriteGuarded("UserXP", value, 0, 0, "UserXp"); }

int Prefs::CustomerProcessXp() { return Read("CustomerProcessXp", 10); }
void Prefs::SetCustomerProcessXp(int value) { WriteGuarded("CustomerProcessXp", value, 0, 0); }
int Prefs::SleepingCustomerXp() { return Read("SleepingCustomerXp", 2); }
void Prefs::SetSleepingCustomerXp(int value) { WriteGuarded("SleepingCustomerXp", value, 0, 0); }
int Prefs::CallingCustomerXp() { return Read("CallingCustomerXp", 2); }
void Prefs::SetCallingCustomerXp(int value) { WriteGuarded("CallingCustomerXp", value, 0, 0); }
int Prefs::CleanLitterXp() { return Read("CleanLitterXp", 1); }
// The limit is 1, not 0, so cleaning up always earns something.
void Prefs::SetCleanLitterXp(int value) { WriteGuarded("CleanLitterXp", value, 1, 1); }
int Prefs::CleanSplillageXp() { return Read("CleanSplillageXp", 5); }
// Falls back to 5, the getter's default, and not to the limit of 1.
void Prefs::SetCleanSplillageXp(int value) { WriteGuarded("CleanSplillageXp", value, 1, 5); }

void Prefs::SetDefaultRemainingTime(int gameMinutes)
{
    // Asks for the key and not for the value, so a time saved earlier is kept, even if it is 0.
    if (!Engine::Preferences::Has("RemainingDayTime")) SetRemainingDayTime(gameMinutes);
}

// Look and layout of the store

glm::vec3 Prefs::DefaultCashCounterPosition()
{
    // The same place as in the text below, which is used while nothing is stored; change both
    // together.
    constexpr glm::vec3 kFirstPlace(1.5f, 0, 11.5f);
    constexpr glm::vec3 kWithoutPoints(15, 0, 115); // as once written by devices whose language has a decimal comma
    const std::optional<glm::vec3> position = ReadVector("DefaultCashCounterPosition", "1.5,0,11.5");
    if (!position) return glm::vec3(0);
    // Compared with a small tolerance because these are floats. Only this one place is recognised
    // as misread; other positions pass unchanged.
    const bool misread = glm::distance(*position, kWithoutPoints) < 1e-5f;
    const bool outside = glm::length(*position) < 1; // no counter can stand at the origin
    // For example, (0.5, 0, 0.5) has a length of about 0.71 and is replaced, while (15, 0, 11.5)
    // is returned as stored.
    return misread || outside ? kFirstPlace : *position;
}

void Prefs::SetDefaultCashCounterPosition(const glm::vec3& position) { WriteVector("DefaultCashCounterPosition", position); }
// An unreadable text is treated like an absent one: no rotation.
glm::vec3 Prefs::DefaultCashCounterRotation() { return ReadVector("DefaultCashCounterRotation", "0,0,0").value_or(glm::vec3(0)); }
void Prefs::SetDefaultCashCounterRotation(const glm::vec3& degrees) { WriteVector("DefaultCashCounterRotation", degrees); }

int Prefs::GetObservedSubLicenses(ProductLicenseCategory licenseCategory)
{
    const std::string text = Read<std::string>("ObservedSubLicensesInCategory", "");
    const std::vector<std::string_view> counts = Engine::Split(text, '_');
    const size_t place = size_t(licenseCategory);
    // The category's number is its place in the text. With "2_0_5", category 2 has 5. A category
    // beyond the end, as after an update that adds one, has 0, and so does a part that isn't a
    // number.
    return place < counts.size() ? Engine::ParseInt(counts[place]).value_or(0) : 0;
}

void Prefs::SetObservedSubLicenses(ProductLicenseCategory licenseCategory, int count)
{
    std::vector<int> counts;
    // All counts share one text, so the others are read from the old one and written back with it:
    // setting category 1 to 4 turns "2_0_5" into "2_4_5". The values have to come in the order of
    // their numbers, because the getter finds a count by its place.
    for (const ProductLicenseCategory c : Engine::ValuesOf<ProductLicenseCategory>())
        counts.push_back(c == licenseCategory ? count : GetObservedSubLicenses(c));
    Write("ObservedSubLicensesInCategory", fmt::format("{}", fmt::join(counts, "_")));
}

// Customers and orders

int Prefs::CustomerProcessed() { return Read("CustomerProcessed", 0); }
void Prefs::SetCustomerProcessed(int value) { WriteGuarded("CustomerProcessed", value, 0, 0); }
// Until an order time is stored, each call answers with the present moment, so no time seems to
// have passed since the order.
std::string Prefs::OrderTime() { return Read("ORDER_TIME", Now(kLongDate)); }
void Prefs::SetOrderTime(const std::string& value) { Write("ORDER_TIME", value); }

// Tasks

KeyTaskStatus Prefs::GetKeyTaskEnum(KeyTaskType taskType, std::string_view param, KeyTaskStatus whenAbsent)
{
    return Read(TaskKey(taskType, param), whenAbsent);
}

void Prefs::SetKeyTaskEnum(KeyTaskType taskType, std::string_view param, KeyTaskStatus value) { Write(TaskKey(taskType, param), value); }

int Prefs::GetKeyTaskProgressInt(KeyTaskType taskType, std::string_view param, int whenAbsent)
{
    // The underscore keeps the progress from overwriting the status, which is stored under the
    // same key without it.
    return Read(TaskKey(taskType, param) + "_", whenAbsent);
}

void Prefs::SetKeyTaskProgressInt(KeyTaskType taskType, int value, std::string_view param) { Write(TaskKey(taskType, param) + "_", value); }
DailyTaskStatus Prefs::GetDailyTaskEnum(DailyTaskId taskId, DailyTaskStatus whenAbsent) { return Read(TaskKey(taskId), whenAbsent); }
void Prefs::SetDailyTaskEnum(DailyTaskId taskId, DailyTaskStatus value) { Write(TaskKey(taskId), value); }
// The same underscore as for key tasks, but the progress is a float.
float Prefs::GetDailTaskProgressFloat(DailyTaskId taskId, float whenAbsent) { return Read(TaskKey(taskId) + "_", whenAbsent); }
void Prefs::SetDailTaskProgressFloat(DailyTaskId taskId, float value) { Write(TaskKey(taskId) + "_", value); }
// Today while nothing is stored, so a new player doesn't seem to have missed a day. The text has a
// year of two digits: pass kShortPattern to CalendarDay's functions, whose default is the long
// one.
std::string Prefs::LastDateDailyTask() { return Read("LastDateDailyTask", Now(CalendarDay::kShortPattern)); }
void Prefs::SetLastDateDailyTask(const std::string& value) { Write("LastDateDailyTask", value); }
// Without an entry this follows the player's level as it rises; only a stored value stays fixed.
int Prefs::LastDailyTaskUserLevel() { return Read("LastDailyTaskUserLevel", UserLevel()); }
void Prefs::SetLastDailyTaskUserLevel(int value) { Write("LastDailyTaskUserLevel", value); }

SeasonNameType Prefs::CurrentSeasonNameType() { return Read("CurrentSeasonNameType", SeasonNameType::Xmas24); }
void Prefs::SetCurrentSeasonNameType(SeasonNameType value) { Write("CurrentSeasonNameType", value); }
std::string Prefs::LastDateFreeTipOffered() { return Read("LastDateFreeTipOffered", Now(CalendarDay::kShortPattern)); }
void Prefs::SetLastDateFreeTipOffered(const std::string& value) { Write("LastDateFreeTipOffered", value); }

// Settings

float Prefs::SoundVolLevel() { return Read("SoundVolLevel", 0.75f); }
void Prefs::SetSoundVolLevel(float value) { WriteShare("SoundVolLevel", value); }
float Prefs::MusicVolLevel() { return Read("MusicVolLevel", 0.5f); }
void Prefs::SetMusicVolLevel(float value) { WriteShare("MusicVolLevel", value); }
float Prefs::CamSensitivityLevel() { return Read("CamSensitivityLevel", 0.25f); }
void Prefs::SetCamSensitivityLevel(float value) { WriteShare("CamSensitivityLevel", value); }

LanguageType Prefs::SelectedLanguage() { return Read("SelectedLanguage", LanguageType::English); }
void Prefs::SetSelectedLanguage(LanguageType value) { Write("SelectedLanguage", value); }
// Within Prefs the method's name hides the type, so the default needs the namespace in front. The
// return type comes before that scope begins and does without.
DeviceTier Prefs::DeviceTier() { return Read("DeviceTier", Marrowby::DeviceTier::High); }
void Prefs::SetDeviceTier(Marrowby::DeviceTier value) { Write("DeviceTier", value); }
bool Prefs::IsFollowingOnSocialMedia(SocialMediaType socialMediaType) { return Read(FollowKey(socialMediaType), false); }
void Prefs::FollowOnSocialMedia(SocialMediaType socialMediaType, bool follow) { Write(FollowKey(socialMediaType), follow); }

std::string Prefs::SocialMediaLink(SocialMediaType socialMediaType)
{
    // Checked first because the name of the setting is made from the value's name, which an
    // undeclared number doesn't have.
    if (!Engine::IsDeclared(socialMediaType)) throw std::out_of_range(fmt::format("socialMediaType: {}", int(socialMediaType)));
    // Comes from the game's settings, not from the player's stored values, so there is no setter.
    return Engine::Settings::Text(fmt::format("link{}", socialMediaType));
}

// Advertising and analytics

bool Prefs::IntroduceAds() { return Read("IntroduceAds", UserLevel() > 2); }
// A stored value outweighs the level from then on; while there is none, the getter says yes from
// level 3.
void Prefs::SetIntroduceAds(bool value) { Write("IntroduceAds", value); }
int Prefs::GetAdImpressionsCount(AdType adType) { return Read(ImpressionsKey(adType), 0); }
void Prefs::Add_AdImpressionsCount(AdType adType, int count) { Write(ImpressionsKey(adType), GetAdImpressionsCount(adType) + count); }
float Prefs::GetCumulativeAdRev(AdType adType) { return Read(RevenueKey(adType), 0.0f); }
void Prefs::AddCumulativeAdRev(AdType adType, float rev) { Write(RevenueKey(adType), GetCumulativeAdRev(adType) + rev); }

float Prefs::GetCumulativeAdRev()
{
    float sum = 0;
    // Revenue booked under Undefined is left out of the total, though it can still be read by its
    // type.
    for (const AdType type : Engine::ValuesOf<AdType>()) if (type != AdType::Undefined) sum += GetCumulativeAdRev(type);
    return sum;
}

double Prefs::AnalyticsCustomEventAccumulatedRev()
{
    // A text that isn't a number counts as 0, so the sum starts again instead of failing.
    return Engine::ParseDouble(Read<std::string>("AnalyticsCustomEventAccumulatedRev", "0")).value_or(0);
}

void Prefs::SetAnalyticsCustomEventAccumulatedRev(double value)
{
    // Stored as text to keep the precision of a double. A float holds about seven digits, so tiny
    // revenues added to a large sum would be lost.
    Write("AnalyticsCustomEventAccumulatedRev", Engine::NumberText::Exact(value));
}

// The key is UserTier, unlike the method's name; changing it would put players back to Tier3.
UserTierType Prefs::CountyTier() { return Read("UserTier", UserTierType::Tier3); }
void Prefs::SetCountyTier(UserTierType value) { Write("UserTier", value); }
UserInstallSourceType Prefs::UserInstallSource() { return Read("UserInstallSourceType", UserInstallSourceType::unknown); }
void Prefs::SetUserInstallSource(UserInstallSourceType value) { Write("UserInstallSourceType", value); }
std::string Prefs::UserId()
{
    // Made at the first request and stored before it is returned, so later calls and later
    // sessions get the same one.
    if (!Engine::Preferences::Has("UserId")) SetUserId(NewIdentifier());
    return Read<std::string>("UserId", "");
}

void Prefs::SetUserId(const std::string& value) { Write("UserId", value); }

// Statistics

int Prefs::GetDayBaseStatsInt(DayBasedStatsType statsType) { return Read(StatisticKey(statsType), 0); }
float Prefs::GetDayBaseStatsFloat(DayBasedStatsType statsType) { return Read(StatisticKey(statsType), 0.0f); }
// The argument's type selects the int form of AddToStatistic. Use the getter of the same type to
// read the statistic back.
void Prefs::AddDayBaseStatsInt(DayBasedStatsType statsType, int addingValue) { AddToStatistic(statsType, addingValue); }
void Prefs::AddDayBaseStatsFloat(DayBasedStatsType statsType, float addingValue) { AddToStatistic(statsType, addingValue); }
void Prefs::ResetDayBasePrefs() { ResetStatistics<DayBasedStatsType>(); }
int Prefs::GetLevelBaseStatInt(LevelBasedStatsType statsType) { return Read(StatisticKey(statsType), 0); }
float Prefs::GetLevelBaseStatFloat(LevelBasedStatsType statsType) { return Read(StatisticKey(statsType), 0.0f); }
void Prefs::AddLevelBaseStatsInt(LevelBasedStatsType statsType, int addingValue) { AddToStatistic(statsType, addingValue); }
void Prefs::AddLevelBaseStatsFloat(LevelBasedStatsType statsType, float addingValue) { AddToStatistic(statsType, addingValue); }
void Prefs::ResetLevelBasePrefs() { ResetStatistics<LevelBasedStatsType>(); }

// Remote configuration

EMSExperienceType Prefs::EMSExperienceType() { return Read("EMSExperienceType", Marrowby::EMSExperienceType::StreetHiring); }
void Prefs::SetEMSExperienceType(Marrowby::EMSExperienceType value) { Write("EMSExperienceType", value); }
// Testers' texts and fetched ones have separate keys, so storing one never replaces the other. An
// empty text means that there is none.
std::string Prefs::GetABTestTestingJson(JsonABTestType abTestType) { return Read<std::string>(TestersJsonKey(abTestType), ""); }
void Prefs::SetABTestTestingJson(JsonABTestType abTestType, const std::string& json) { Write(TestersJsonKey(abTestType), json); }
std::string Prefs::GetABTestServerSavedJson(JsonABTestType abTestType) { return Read<std::string>(FetchedJsonKey(abTestType), ""); }
void Prefs::SetABTestServerSavedJson(JsonABTestType abTestType, const std::string& json) { Write(FetchedJsonKey(abTestType), json); }
}
