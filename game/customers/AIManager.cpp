#include "game/customers/AIManager.h"
#include "engine/walking/WalkingGround.h"
#include "game/ads_analytics/AdsCaller.h"
#include "game/foundation/SplashScreenManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/scene/Places.h"

namespace Marrowby
{
namespace
{
constexpr double kFirstScanDelay = 0.5; // seconds in which what was loaded comes to stand
}

void AIManager::OnAwake()
{
    using namespace Engine;
    Owner()->Add<WalkingGround>(
        WalkingGround::Settings{.room = Places::kWalkingRoom, .obstacleLayers = LayerMask(kLayerPlaced, kLayerObstacle, kLayerWall)});
}

void AIManager::Start()
{
    Engine::WalkingGround::Current()->Rescan(); // saved customers set off before the splash has ended
    if (SplashScreenManager* splash = SplashScreenManager::Instance())
        _splashEnded = splash->onSplashScreenEnded.Add([this] { StartRoutine(ScanWhenLoaded()); });
}

Engine::Routine AIManager::ScanWhenLoaded()
{
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded(); });
    co_await Engine::Seconds(kFirstScanDelay);
    ScanPath();
}

void AIManager::ScanPath()
{
    Engine::WalkingGround::Current()->Rescan();
    if (AdsCaller& ads = AdsCaller::Get(); ads.PlaysAfterActions()) ads.PlayAutoInterstitial(false);
}
}
