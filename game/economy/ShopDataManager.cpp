/*
 * Brings the store's tables into force at the start and lays the player's saved progress over
 * them. OnAwake fills the tables that look-ups read and copies one data set's numbers into them.
 * The first report on the cloud connection starts LoadProgress, which reads the shop file into
 * _localData, waits for the racks, copies the set again and calls PopulateData. That restores the
 * save part by part, announces it and only then starts regular saving. If the game is paused when
 * the file arrives, OnApplicationPause calls PopulateData on return.
 */
#include "game/economy/ShopDataManager.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/storage/Preferences.h"
#include "game/economy/EMSStatsImporter.h"
#include "game/economy/EconomyContent.h"
#include "game/economy/Purse.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/ABTestData.h"

namespace Marrowby
{
namespace
{
constexpr size_t kDataSets = 7; // the remote test names the last of them
constexpr double kLookAgainAfter = 100; // ms between checks on the other loaders

int DataSetIndex()
{
    // One application version is tied to set 2, whatever the test says; in all others the test's
    // value is the index.
    return Prefs::ApplicationVersion() == "1.8.41" ? 2 : ABTestData::GetABTestIntValue(ABTestType::EconomyDataSet);
}

/// The bounds of the player's level when the experience was last stored. Earlier versions stored none.
std::optional<XpRange> StoredLevelBounds()
{
    // Kept in a variable because the pieces from Split are views, which need the text to stay
    // alive.
    const std::string stored = Prefs::LevelBounds();
    const std::vector<std::string_view> numbers = Engine::Split(stored, ',');
    // The text reads level, lower bound, upper bound. At level 4, "4,300,500" gives 300 to 500,
    // while "3,300,500" belongs to another level and gives none.
    if (numbers.size() != 3 || Engine::ParseInt(numbers[0]) != Prefs::UserLevel()) return std::nullopt;
    const XpRange bounds{Engine::ParseInt(numbers[1]).value_or(0), Engine::ParseInt(numbers[2]).value_or(0)};
    // A bound that can't be read counts as 0, so "4,300,x" becomes 300 to 0 and is refused here,
    // as is an empty range.
    return bounds.min < bounds.max ? std::optional(bounds) : std::nullopt;
}

/// How far into the level the player was, as earlier versions stored it; none if there is something better. A full bar doesn't count: the
/// next level was due.
std::optional<float> StoredLevelShare()
{
    const float share = Prefs::LevelBarNormalizeValue();
    // Has is asked as well, so that the getter's answer for a missing entry isn't taken for a
    // stored share.
    const bool isTold = !StoredLevelBounds() && Engine::Preferences::Has("levelBarNormalizeValue") && share >= 0 && share < 1;
    return isTold ? std::optional(share) : std::nullopt;
}

/// A part of the progress that can't be restored must not hold up the others, or the player.
template <class F> void Attempt(std::string_view what, F&& step)
{
    // What the step changed before it threw stays changed; only the rest of that step is lost.
    try { step(); }
    catch (const std::exception& e) { Engine::Log::Error("The {} can't be restored: {}", what, e.what()); }
}
}

// The order of the two files matters: GetTheCurrentStaffSO picks them by position, the second for
// value 3 of the economy test.
ShopDataManager::ShopDataManager(std::shared_ptr<const EconomyContent> content)
    : _content(std::move(content)), _emsDataSets{{"staff/stats.csv"}, {"staff/stats_dear_training.csv"}}
{
}

// Defined here because the header only declares the element type of _emsDataSets, and destroying
// the vector needs the full type.
ShopDataManager::~ShopDataManager() = default;

void ShopDataManager::OnAwake()
{
    // The member is given up at once, but this pointer keeps the tables alive until they have been
    // copied below.
    const std::shared_ptr<const EconomyContent> given = std::exchange(_content, nullptr);
    const EconomyContent& content = given ? *given : EconomyContent::Load();
    _itemsDataSo = _itemsDataSoBackUp = content.items;
    _shopCustomizationSo = content.looks;
    _workersDataSO = content.wages;
    EMSStatsImporter::ImportEMSData(_emsDataSets);
    // Has to be filled before a set is copied in: CopyTables overwrites fields of existing entries
    // and adds none, so empty lists would stay empty.
    mainShopDataSo.shop = content.shop;
    // All places point to the same ShopData, so a change made through one of them shows in the
    // others.
    _shopDataSoABCollection.assign(kDataSets, std::make_shared<ShopData>(content.shop));

    CopyDataSoToMainShopData(DataSetIndex());
    _copied = CloudFileStorageHandler::onContentWanted.Add([this](FileType type, std::string& content) {
        if (type == FileType::Shop) content = FileContent(); });
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Add(this, &ShopDataManager::OnCloudConnectionStatusUpdated);
}

void ShopDataManager::Start()
{
    JsonABTestManager& tests = JsonABTestManager::Get();
    // Defaults and fetched values take the same path, so the later of the two events decides which
    // test values are in use.
    tests.onDefaultJsonInitialized.Add(this, &ShopDataManager::FetchProductPriceSystemABTest);
    tests.onJsonAbTestFetched.Add(this, &ShopDataManager::FetchProductPriceSystemABTest);
}

void ShopDataManager::OnApplicationPause(bool paused)
{
    _paused = paused;
    if (paused) StoreLevelBar();
    else if (std::exchange(_dataToBePopulated, false)) PopulateData();
}

// The tables in force

const ShopData& ShopDataManager::DataSet(int index) const
{
    // An index outside the collection falls back to set 0: with seven sets, both -1 and 7 give the
    // first.
    return *_shopDataSoABCollection[index >= 0 && size_t(index) < _shopDataSoABCollection.size() ? size_t(index) : 0];
}

void ShopDataManager::CopyDataSoToMainShopData(int index)
{
    // If a restored save or a tester's choice brought this set, the experience was gained by the levels of another.
    int source = index;
    if (StaticDataManager::SceneIsReloaded) source = Engine::Preferences::GetInt("currentEconomySOFile");
    // A recorded change of set outranks the other two sources and counts once. With index 2,
    // stored set 4 and previous set 1, the experience is read by the levels of set 1.
    if (Prefs::EconomyDataSetPreviouslyChanged())
    {
        source = Prefs::PreviousEconomyDataSetValue();
        Prefs::SetEconomyDataSetPreviouslyChanged(false);
    }
    // The new levels must be in place first, since KeepExperience converts the experience to the
    // bounds that are now in force.
    CopyTables(DataSet(index));
    KeepExperience(DataSet(source));
    UpdateShopDataToUI();
    // The copy runs more than once during a start; stopping the earlier routine leaves a single
    // one waiting.
    _staffTest.Stop();
    _staffTest = StartRoutine(ApplyStaffTest());
}

void ShopDataManager::CopyTables(const ShopData& from)
{
    ShopData& to = mainShopDataSo.shop;
    // Goes only as far as the shorter list. If a set has 5 levels and the store 8, the last three
    // keep their numbers. Fields that the callers don't name stay as well.
    const auto copy = [](const auto& entries, auto& into, auto&& fields) {
        for (size_t i = 0; i < std::min(entries.size(), into.size()); ++i) fields(entries[i], into[i]); };
    const auto copySteps = [&](const std::vector<License>& entries, std::vector<License>& into) {
        copy(entries, into, [](const License& f, License& t) { t.level = f.level; t.price = f.price; t.xp = f.xp; }); };

    copy(from.furnitures, to.furnitures, [](const Furniture& f, Furniture& t) { t.unitPrice = f.unitPrice; t.xp = f.xp; });
    copySteps(from.expansions, to.expansions);
    copySteps(from.storage, to.storage);
    copySteps(from.cashCounter, to.cashCounter);
    copy(from.services, to.services, [](const Service& f, Service& t) { t.level = f.level; t.energy = f.energy; });
    if (ABTestData::GetABTestBoolValue(ABTestType::ImprovedCashier)) UpdateSOForCashierImprovement();
    copy(from.levels, to.levels, [](const Level& f, Level& t) { t.xps = f.xps; });

    // The inner assignment sets the table and passes the same value on to the preferences, so the
    // two can't differ.
    Prefs::SetCustomerProcessXp(to.customerProcessXp = from.customerProcessXp);
    Prefs::SetSleepingCustomerXp(to.sleepingCustomerXp = from.sleepingCustomerXp);
    Prefs::SetCallingCustomerXp(to.callingCustomerXp = from.callingCustomerXp);
    Prefs::SetCleanLitterXp(to.cleanLitterXp = from.cleanLitterXp);
    Prefs::SetCleanSplillageXp(to.cleanSplillageXp = from.cleanSplillageXp);
    to.furnitureScalingFactor = from.furnitureScalingFactor;
    to.inflationParameter = from.inflationParameter;
    to.lateInflationParameter = from.lateInflationParameter;
    to.energyToCash = from.energyToCash;
    to.maxFurnitureCost = from.maxFurnitureCost;
}

void ShopDataManager::KeepExperience(const ShopData& source)
{
    // Levels count from 1 and entries from 0. The clamp turns a stored level 0 into 1, so that the
    // index below can't be negative.
    const int level = std::clamp(Prefs::UserLevel(), 1, GetShopMaxLevel()), xp = Prefs::UserXp();
    const Level& entry = source.levels.at(size_t(level - 1));
    // Stored bounds come before those of the source set, because they are the ones by which the
    // experience was really gained.
    const XpRange now = GetShopLevelWiseXp(level), before = StoredLevelBounds().value_or(XpRange{int(entry.xps.x), int(entry.xps.y)});
    const float share = LevelReached{level, before}.Share(xp);
    Engine::Preferences::SetText("BeforeData", fmt::format("{},{}", level, share)); // for support, like the line in the log
    Engine::Log::Info("LevelBarUpdate Before Level: {}, levelBarNormalizeValue:{} min: {}, max: {}, Pref.UserXP: {}", level, share,
                      before.min, before.max, xp);
    Engine::Log::Info("currentEconomySOFile: {}, SceneIsReloaded: {}", Engine::Preferences::GetInt("currentEconomySOFile"),
                      StaticDataManager::SceneIsReloaded);
    if (before.Holds(xp)) Prefs::SetUserXp(ConvertXp(xp, before, now));
    else if (const std::optional<float> stored = StoredLevelShare()) // an earlier version saved it, and the levels have moved since
        Prefs::SetUserXp(now.min + int(*stored * float(now.max - now.min)));
    Purse::AddUpdate_UserXp(0, false, false);
    // Must follow the conversion: once bounds are stored for this level, StoredLevelShare no
    // longer offers the share of an earlier version.
    StoreLevelBar();
}

Engine::Routine ShopDataManager::ApplyStaffTest()
{
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded(); });
    co_await Engine::Seconds(3); // the staff has its test by then
    UpdateEMSData();
}

void ShopDataManager::FetchProductPriceSystemABTest()
{
    productPriceSystemABTestValues = JsonABTestManager::Get().GetFetchedTest<ProductPriceSystemAbTest>();
    onTablesChanged.Raise();
}

void ShopDataManager::UpdateShopDataToUI() { onTablesChanged.Raise(); }

// Loading the progress

void ShopDataManager::OnCloudConnectionStatusUpdated()
{
    // Later reports must not load again, as that would put the file's state over what was played
    // since.
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Remove(this, &ShopDataManager::OnCloudConnectionStatusUpdated);
    LoadProgress();
}

Engine::Task<> ShopDataManager::LoadProgress()
{
    const Engine::Ref<ShopDataManager> self(this); // a reload of the scene may destroy the manager during any wait
    std::optional<ShopSaveData> saved = co_await _file.Load(ReadShopFile);
    // Needed after each wait, before any member is touched.
    if (!self) co_return;
    // Without a save, an empty one takes the same path. It is stored before the check for a pause
    // because PopulateData may read it much later.
    _localData = std::move(saved).value_or(ShopSaveData{});
    Engine::Log::Info("Splash Loading 0");
    if (_paused)
    {
        _dataToBePopulated = true;
        co_return;
    }

    while (!StaticDataManager::rackDataLoaded)
    {
        co_await Engine::Milliseconds(kLookAgainAfter);
        if (!self) co_return;
    }
    // The index is asked for anew, so a test value that has changed since OnAwake takes effect
    // before the save is laid over the tables.
    Attempt("level", [this] { CopyDataSoToMainShopData(DataSetIndex()); });
    PopulateData();
    // Only the last step needs the boxes, so the progress is restored without waiting for them.
    while (!StaticDataManager::boxDataLoaded)
    {
        co_await Engine::Milliseconds(kLookAgainAfter);
        if (!self) co_return;
    }
    UpdateOnlineDeliveryIntroLevel();
}

void ShopDataManager::PopulateData()
{
    const ShopSaveData& saved = _localData;

    Attempt("prices", [&] { RestorePricesAndLevels(saved); });
    Attempt("licences", [&] { RestoreLicenses(saved.licenses); });
    Attempt("expansions", [&] { RestoreExpansions(saved); });
    Attempt("services", [&] { RestoreServices(saved); });
    Attempt("staff and survey", [&] { RestoreRecords(saved); });
    Attempt("looks of the store", [&] { RestoreLooks(saved); });
    Attempt("services", [&] { UpdateServiceStatus(); });

    // Listeners find the restored tables, but shopDatalLoaded is still false: whoever waits for
    // the flag comes after them.
    onProgressLoaded.Raise();

    StaticDataManager::shopDatalLoaded = true;
    Engine::Log::Info("Shop data loaded: {}", true);
    // Saving starts only after the restore, or the file could be overwritten with tables that lack
    // the purchases. Stopping first keeps a repeated call from leaving two routines at work.
    _saving.Stop();
    _saving = StartRoutine(_file.KeepSaved());
    // Comes after the services are restored, as the price of a tool's next stage depends on the
    // stage already reached.
    UpdateServicesRequiredCurrency(int(kLitterPlace.index));
    UpdateServicesRequiredCurrency(int(kSpillPlace.index));
}
}
