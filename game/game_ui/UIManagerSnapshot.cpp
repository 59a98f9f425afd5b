/*
 * Brings saved progress into the running game. A restored snapshot is written to the preferences
 * and then handed to the managers; without one, the present progress is uploaded after a short
 * delay. It also holds back the customization panel until both shop data and preferences have
 * loaded, in whichever order they arrive.
 */
#include "game/foundation/CloudFileStorageHandler.h"
#include "game/foundation/cloud/RestoredCopy.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/season/SeasonPassManager.h"
#include "game/ordering/OrderSystem.h"
#include "game/store_computer/CustomizationApplyPanel.h"
#include "game/tutorial_tasks/DailyTasksManager.h"
#include "game/tutorial_tasks/KeyTasksManager.h"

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
    // Empty task data is skipped, so the manager isn't asked to load nothing.
    if (!data.KeyTasksData.empty()) KeyTasksManager::Get().LoadKeyTasksData(data.KeyTasksData);
    if (!data.DailyTasksData.empty()) DailyTasksManager::Get().LoadDailyTasksData(data.DailyTasksData);
    OrderSystem::Get().LoadOrderData();
}

void UIManager::CheckShopDataForCustomization(bool shopStatus)
{
    // Once true the flag stays true; a later call with false can't undo it.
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
