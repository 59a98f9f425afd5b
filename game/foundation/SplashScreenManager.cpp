/*
 * Awake raises the loading flag; Start then runs a routine that waits for the saved data, lowers
 * the flag, raises the closing event and destroys its owner.
 */
#include "game/foundation/SplashScreenManager.h"
#include "engine/core/NotBuilt.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "game/foundation/StaticDataManager.h"

namespace Marrowby
{
void SplashScreenManager::Awake() { isLoading = true; }

void SplashScreenManager::Start() { StartRoutine(Load()); }

Engine::Routine SplashScreenManager::Load()
{
    NOT_BUILT("the splash screen: it closes 0.5 s after everything was loaded, at the latest after 2 s");
    // These 1.5 s plus the fixed 0.5 s below make about 2 s at most.
    const double latest = Engine::Time::Now() + 1.5;
    co_await Engine::Until([latest] { return StaticDataManager::AllDataLoaded() || Engine::Time::Now() >= latest; });
    co_await Engine::Seconds(0.5);
    isLoading = false;
    onSplashScreenPanelClosed.Raise();
    Owner()->Destroy();
}
}
