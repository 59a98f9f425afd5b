/*
 * Keeps the cleaning test record up to date: both events of the test manager lead to the same
 * refresh, which also shows or hides the recycling bin.
 */
#include "game/store_services/cleaning/TrashManager.h"
#include "game/remote_config/JsonABTestManager.h"
#include "game/store_services/cleaning/TrashBin.h"

namespace Marrowby
{
void TrashManager::OnAwake()
{
    JsonABTestManager& tests = JsonABTestManager::Get();
    tests.onDefaultJsonInitialized.Add(this, &TrashManager::GetUpdatedTestValues);
    tests.onJsonAbTestFetched.Add(this, &TrashManager::GetUpdatedTestValues);
}

void TrashManager::GetUpdatedTestValues()
{
    cleaningGameplayAbTest = JsonABTestManager::Get().GetFetchedTest<CleaningGameplayAbTest>();
    // Comes after the fetch because IsRecyclingEnabled reads the new record; without a bin there
    // is nothing to switch.
    if (recycleBin) recycleBin->Owner()->SetActive(IsRecyclingEnabled());
}

bool TrashManager::isCleaningServiceActive() const
{
    return cleaningGameplayAbTest && cleaningGameplayAbTest->experienceType == CleaningGameplayExpType::newGameplay;
}
}
