#include "engine/storage/Json.h"
#include "game/foundation/CloudFileStorageHandler.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/PrefsSnapshotData.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/SeasonPassManager.h"
#include "game/ordering/OrderSystem.h"
#include "game/store_computer/CustomizationApplyPanel.h"
#include "game/store_computer/StoreName.h"
#include "game/tutorial_tasks/DailyTasksManager.h"
#include "game/tutorial_tasks/KeyTasksManager.h"

namespace Marrowby
{
namespace
{
std::optional<PrefsSnapshotData> ReadSnapshot(const std::optional<std::string>& file)
{
    if (!file)
    {
        Engine::Log::Error("Failed to download the file stream.");
        return std::nullopt;
    }
    try { return Engine::FromJsonText<PrefsSnapshotData>(*file, "prefs.json"); }
    catch (const Engine::JsonError& e)
    {
        Engine::Log::Error("Failed to convert stream to data class: {0}", e.what());
        return std::nullopt;
    }
}

Engine::Task<> UploadSoon()
{
    co_await Engine::Milliseconds(1500);
    co_await CloudFileStorageHandler::Get().UploadUserPrefsJsonStringAsync();
}
}

Engine::Task<> UIManager::LoadPrefsDataAsync()
{
    const Engine::Ref self(this);
    CloudFileStorageHandler& cloud = CloudFileStorageHandler::Get();
    if (cloud.IsConnected())
    {
        const std::optional<std::string> file = co_await cloud.DownloadUserFileAsync(FileType::UserPrefs);
        if (!self) co_return;
        const std::optional<PrefsSnapshotData> snapshot = ReadSnapshot(file);
        const bool isWanted = Prefs::PreferServerData();
        if (snapshot && isWanted) PopulatePrefsFromData(*snapshot);
        // Progress from elsewhere isn't overwritten by a store that was never played, nor after it was wanted and didn't come.
        if (Prefs::UserXp() > 0 && (snapshot || !isWanted)) UploadSoon();
    }
    SeasonPassManager::Get().LoadDataFromCloud();
}

void UIManager::PopulatePrefsFromData(const PrefsSnapshotData& data)
{
    namespace Preferences = Engine::Preferences;
    data.EachField([](std::string_view name, const auto& value) {
        // Marks stand under their own names.
        if constexpr (std::is_same_v<decltype(value), const bool&>)
        {
            if (name != "InitialRackCount" && name != "SecondCashCounterTestRun") Preferences::SetInt(name, value);
        } });
    Prefs::SetRacksCount(data.racksCount);
    Prefs::SetUserCash(data.UserCash);
    Prefs::SetUserEnergy(data.UserEnergy);
    Prefs::SetUserXp(data.UserXP);
    const int level = std::max(1, data.UserLevel); // tables are read at its place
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
    Preferences::SetInt("SeasonPassActive", data.seasonPassActive);
    Prefs::SetCustomizationDataSelection(data.customizeString);
    Preferences::SetText("currentEconomySOFile", data.currentEconomySOFile);
    Prefs::SetCurrentSeasonNameType(SeasonNameType(data.seasonPassName));
    Prefs::SetCurrentSeasonPassName(data.currentSeasonPassName);
    Prefs::SetEMSExperienceType(EMSExperienceType(data.EMSExperienceType));

    if (!data.KeyTasksData.empty()) KeyTasksManager::Get().LoadKeyTasksData(data.KeyTasksData);
    if (!data.DailyTasksData.empty()) DailyTasksManager::Get().LoadDailyTasksData(data.DailyTasksData);

    if (const glm::vec3& place = data.DefaultCashCounterPos; glm::dot(place, place) >= 1e-10f) // else the counter was never moved
    {
        Prefs::SetSecondCashCounterTestRun(data.SecondCashCounterTestRun);
        Prefs::SetDefaultCashCounterPosition(place);
        Prefs::SetDefaultCashCounterRotation(data.DefaultCashCounterRotation);
    }
    OrderSystem::Get().LoadOrderData();
}

void UIManager::CheckShopDataForCustomization(bool shopStatus)
{
    _shopDataLoaded |= shopStatus;
    ApplyCustomization();
}

void UIManager::CheckPrefForCustomization(bool prefStatus)
{
    _prefDataLoaded |= prefStatus;
    ApplyCustomization();
}

void UIManager::ApplyCustomization()
{
    if (_shopDataLoaded && _prefDataLoaded && customizationApplyPanel) customizationApplyPanel->DataLoaded();
}
}
