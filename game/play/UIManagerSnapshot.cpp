/*
 * Writes a restored snapshot to the prefs and hands its task data to the managers, or schedules an
 * upload when there is none. It also holds back the customization panel until shop data and prefs
 * have both reported in.
 */
#include "game/computer/CustomizationApplyPanel.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/RestoredCopy.h"
#include "game/guide/DailyTasksManager.h"
#include "game/guide/KeyTasksManager.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/UIManager.h"
#include "game/rewards/season/SeasonPassManager.h"

namespace Marrowby
{
void UIManager::LoadPrefsData()
{
    constexpr double kUntilUpload = 1.5; // seconds
    if (const std::optional<PrefsSnapshotData> snapshot = RestoredCopy::Snapshot()) PopulatePrefsFromData(*snapshot);
    else Delay("UploadProgress", kUntilUpload, [] { CloudFileStorageHandler::Get().UploadProgressAsync(); });
    SeasonPassManager::Get().LoadDataFromCloud();
}

void UIManager::PopulatePrefsFromData(const PrefsSnapshotData& data)
{
    WriteToPrefs(data);
    // Empty task data leaves the manager as it is, instead of loading nothing over it.
    if (!data.KeyTasksData.empty()) KeyTasksManager::Get().LoadKeyTasksData(data.KeyTasksData);
    if (!data.DailyTasksData.empty()) DailyTasksManager::Get().LoadDailyTasksData(data.DailyTasksData);
    OrderSystem::Get().LoadOrderData();
}

void UIManager::CheckShopDataForCustomization(bool shopStatus)
{
    // A flag once set stays set: a later call with false doesn't take it back.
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
    // Whichever report comes last gets through here; each further report calls DataLoaded() again.
    if (_shopDataLoaded && _prefDataLoaded && customizationApplyPanel) customizationApplyPanel->DataLoaded();
}
}
