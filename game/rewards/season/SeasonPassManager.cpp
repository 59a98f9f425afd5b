/*
 * Decides which season runs, until when, and which stored record belongs to it. The remote
 * configuration and the stored date both wait for the loaded data and then meet in SetSeasonTime,
 * which ends the season, leaves it waiting for the store's level, or takes up the record and
 * announces it. Update ends it once its time is over. The end date is held both in _remoteEndDate
 * and in the preferences, and an old record has to be paid out before _record is replaced.
 */
#include "game/rewards/season/SeasonPassManager.h"
#include "engine/core/Dates.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Texts.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/rewards/passes/MSPManager.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
using Engine::Time;

namespace
{
constexpr const char* kEndDatePattern = "%d/%m/%Y"; // whatever the device's language
constexpr const char* kRecordEnd = "SeasonDataEnd"; // the end date of the season whose record is stored

Engine::Routine AllDataLoaded()
{
    while (!StaticDataManager::AllDataLoaded()) co_await Engine::RealSeconds(1);
}

/// Earlier versions stored "1/31/2025 12:00:00 AM".
void ReformatStoredTime()
{
    const std::string stored = Prefs::SeasonEndDate();
    if (stored.empty()) return;
    // "1/31/2025 12:00:00 AM" is cut at the first space, read with the month first and stored as
    // "31/01/2025".
    const bool hasTime = stored.ends_with(" AM") || stored.ends_with(" PM");
    if (Engine::ParseDate(stored, kEndDatePattern)) Engine::Log::Info("Date is already in the desired format. No conversion needed.");
    else if (const auto day = Engine::ParseDate(stored.substr(0, stored.find(' ')), "%m/%d/%Y"); day && hasTime)
        Prefs::SetSeasonEndDate(Engine::DateText(*day, kEndDatePattern));
    else Engine::Log::Error("Failed to parse DateTime from preferences.");
}

/// Earlier versions stored none.
void DateStoredRecord()
{
    if (!Engine::Preferences::Has(kRecordEnd)) Engine::Preferences::SetText(kRecordEnd, Prefs::SeasonEndDate());
}

/// A season may be extended or cut short while it runs. One that comes round again counts as another.
bool IsSameRun(const std::string& end, const std::string& newEnd)
{
    constexpr auto kLongestShift = std::chrono::days(60);
    if (end == newEnd) return true;
    const auto before = Engine::ParseDate(end, kEndDatePattern), now = Engine::ParseDate(newEnd, kEndDatePattern);
    // An end that has already passed can't have been shifted, so a different date then means a new
    // run. With the end at 31/01/2025 still ahead, a move to 14/02/2025 is 14 days and keeps the
    // record.
    if (!before || !now || Time::FromLocal(*before) <= Time::Utc()) return false;
    return std::chrono::abs(Time::FromLocal(*before) - Time::FromLocal(*now)) < kLongestShift;
}

/// Where a record is kept while another season runs: once a wrong clock is corrected, its season may come back.
std::string AsideKeyOf(const std::string& end) { return "SeasonData " + end; }

/// The first versions had one season and didn't store its name.
SeasonNameType StoredSeason()
{
    const auto stored = SeasonNameType(Prefs::CurrentSeasonPassName());
    return Engine::IsDeclared(stored) && stored != SeasonNameType::None ? stored : SeasonNameType::ChineseNewYear25;
}
}

void SeasonPassManager::OnAwake()
{
    currentSeasonPassName = SeasonNameType::None;
    onRemoteSeason.Add(this, &SeasonPassManager::FetchRemoteConfig);
    onCustomerServed.Add(this, &SeasonPassManager::CreditCustomer);
    onTipJarWanted.Add(this, &SeasonPassManager::GoToTipJarRewardButton);
    _levelReached = StoreLevel::onLevelReached.Add([this](int) { CheckForStartSeason(); });
    _record = SeasonSaveData::Fresh(_record.SeasonPassName);
    // Comes before DateStoredRecord, which copies this date and needs it in the new pattern.
    ReformatStoredTime();
    DateStoredRecord();
}

void SeasonPassManager::Update()
{
    // The date needs no test of its own: SetSeasonTime sets the flag from an existing date, and
    // EndSeason clears both.
    if (seasonPassIsActive && Time::Utc() >= *_remoteEndDate && Prefs::SeasonPassActive()) EndSeason();
}

std::chrono::hours SeasonPassManager::RemainingTime() const
{
    // Rounds down to whole hours. Without a date, or after the end, the result is 0.
    const auto left = std::chrono::floor<std::chrono::hours>(_remoteEndDate.value_or(Time::Utc()) - Time::Utc());
    return std::max(left, std::chrono::hours(0));
}

std::string SeasonPassManager::RemainingTimeText() const
{
    // 292 hours become 12 days and 4 hours.
    const auto hours = RemainingTime().count();
    return Engine::LiveTerm("DaysAndHours", {{"VALUE", std::to_string(hours / 24)}, {"VALUE2", std::to_string(hours % 24)}});
}

// Which season runs

void SeasonPassManager::FetchRemoteConfig(Time::Moment end, SeasonNameType season) { StartRoutine(FollowRemote(end, season)); }
void SeasonPassManager::LoadDataFromCloud() { StartRoutine(FollowStored()); }

Engine::Routine SeasonPassManager::FollowRemote(Time::Moment end, SeasonNameType season)
{
    _isLoadFromRemoteConfig = true; // before the wait: the stored date mustn't end a season that was extended
    co_await AllDataLoaded();
    if (season != SeasonNameType::None)
    {
        currentSeasonPassName = season;
        Prefs::SetCurrentSeasonPassName(int(season));
        // Stored before SetSeasonTime, since TakeUpRecord reads the end from the preferences to
        // match it with the record.
        Prefs::SetSeasonEndDate(Engine::DateText(Time::Local(end), kEndDatePattern));
        _remoteEndDate = end;
        SetSeasonTime();
    }
    else if (Prefs::SeasonPassActive()) ResumeStoredSeason();
    else EndSeason();
}

Engine::Routine SeasonPassManager::FollowStored()
{
    co_await AllDataLoaded();
    // FollowRemote sets the flag before its own wait, so the remote season wins whichever routine
    // wakes first.
    if (!_isLoadFromRemoteConfig) ResumeStoredSeason();
}

void SeasonPassManager::ResumeStoredSeason()
{
    if (Prefs::SeasonEndDate().empty()) return EndSeason();
    const std::optional<std::tm> day = Engine::ParseDate(Prefs::SeasonEndDate(), kEndDatePattern);
    // A date that can't be read neither starts nor ends a season; the stored values stay as they
    // are.
    if (!day) return;
    currentSeasonPassName = StoredSeason();
    Prefs::SetCurrentSeasonPassName(int(currentSeasonPassName));
    // The stored pattern holds just the day, so the hour of a remote end is lost when the season
    // is resumed from here.
    _remoteEndDate = Time::FromLocal(*day);
    SetSeasonTime();
}

void SeasonPassManager::CheckForStartSeason()
{
    if (_remoteEndDate) SetSeasonTime();
}

void SeasonPassManager::SetSeasonTime()
{
    seasonPassIsActive = *_remoteEndDate > Time::Utc() && MSPManager::Get().CanShowOtherPasses();
    if (!seasonPassIsActive) return EndSeason();
    // seasonPassIsActive stays true here, and the record isn't touched. The next store level comes
    // back through CheckForStartSeason.
    if (!IsInSeasonPassLevel()) return Prefs::SetSeasonPassActive(false);

    // Has to run before the flag is set to true: PayReachedRewards reads it to learn whether the
    // old season is still to be paid.
    TakeUpRecord();
    Prefs::SetCurrentSeasonNameType(currentSeasonPassName);
    Prefs::SetSeasonPassActive(true);
    onSeasonStatusChanged.Raise(true);
}

/// A record belongs to one season's end date.
void SeasonPassManager::TakeUpRecord()
{
    namespace Preferences = Engine::Preferences;
    const std::string end = Prefs::SeasonEndDate(), recordEnd = Preferences::GetText(kRecordEnd);
    const std::optional<SeasonSaveData> stored = SeasonSaveData::FromText(Prefs::SeasonData());
    // Loaded before the comparison because ClearOldSeason pays from _record, which must still be
    // the old season's.
    _record = stored.value_or(_record);
    if (_record.SeasonPassName != currentSeasonPassName || (stored && !IsSameRun(recordEnd, end)))
    {
        ClearOldSeason();
        // Copied after ClearOldSeason, whose payments mark rewards as claimed in the stored text.
        // An earlier copy would pay them again if that season came back.
        if (!recordEnd.empty()) Preferences::SetText(AsideKeyOf(recordEnd), Prefs::SeasonData());
        // The key holds just a date, such as "SeasonData 31/01/2025", so the season's name is
        // compared as well.
        const std::optional<SeasonSaveData> aside = SeasonSaveData::FromText(Preferences::GetText(AsideKeyOf(end)));
        _record = aside && aside->SeasonPassName == currentSeasonPassName ? *aside : SeasonSaveData::Fresh(currentSeasonPassName);
    }
    Preferences::SetText(kRecordEnd, end);
    SaveSeasonData();
}

void SeasonPassManager::EndSeason()
{
    Engine::Log::Info("EndSeason: EndSeason");
    if (const auto stored = SeasonSaveData::FromText(Prefs::SeasonData())) _record = *stored; // its end may have been missed
    // Needs the stored flag, _record and the season's goods as they were, so it comes before all
    // the resetting below.
    PayReachedRewards();
    ShopManager::Get().EndPass();
    currentSeasonPassName = SeasonNameType::None;
    seasonPassIsActive = false;
    _remoteEndDate.reset();
    Prefs::SetSeasonPassActive(false);
    Prefs::SetSeasonEndDate("");
    // Empties the record in memory but not the stored text, which TakeUpRecord can still compare
    // with the next season.
    _record = SeasonSaveData::Fresh(SeasonNameType::None);
    onSeasonStatusChanged.Raise(false);
}

/// The new season's goods take the places of the old one's, so these are sold first, at their own prices.
void SeasonPassManager::ClearOldSeason()
{
    Engine::Log::Info("Clear Old Season");
    PayReachedRewards();
    ShopManager::Get().EndPass();
    ShopDataManager::Get().ClearCurrentSeasonItemSalePriceData();
    ShopDataManager::Get().SaveData();
    CloudFileStorageHandler::Get().UploadProgressAsync();
    Prefs::SetSeasonPassActive(false);
    // Makes the pass panel close and forget its season, so that it is dressed anew at the next
    // opening.
    onSeasonStatusChanged.Raise(false);
}

void SeasonPassManager::SaveSeasonData() const { Prefs::SetSeasonData(_record.ToText()); }

// Moves the end in memory and leaves the stored date alone. If that puts the end of an active pass
// into the past, Update ends the season.
void SeasonPassManager::RemoveDayFromEndDate(int days)
{
    if (!_remoteEndDate) return;
    const std::tm before = Time::Local(*_remoteEndDate);
    Engine::Log::Info("Season End Date Before: {0} D {1}", before.tm_mday, before.tm_hour);
    *_remoteEndDate += std::chrono::days(days);
    const std::tm after = Time::Local(*_remoteEndDate);
    Engine::Log::Info("Season End Date After: {0} D {1}", after.tm_mday, after.tm_hour);
}
}
