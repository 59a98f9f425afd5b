#include "game/customers/AIManager.h"
#include "engine/storage/Json.h"
#include "engine/walking/PersonalSpace.h"
#include "engine/walking/WalkingGround.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ads/AdsCaller.h"

namespace Marrowby
{
namespace
{
constexpr double kFirstScanDelay = 0.5; // seconds for the loaded fixtures to fall into place

const PeoplesNames& Names()
{
    static const auto names = PeoplesNames::Load();
    return names;
}
}

PeoplesNames PeoplesNames::Load()
{
    auto names = Engine::LoadContent<PeoplesNames>("names.json");
    names.EachField([](std::string_view list, const std::vector<std::string>& all) {
        if (all.empty()) throw Engine::JsonError(fmt::format("names.json: {} is empty", list)); });
    return names;
}

void AIManager::OnAwake()
{
    using namespace Engine;
    Owner()->Add<WalkingGround>(
        WalkingGround::Settings{.room = Places::kWalkingRoom, .obstacleLayers = LayerMask(kLayerPlaced, kLayerObstacle, kLayerWall)});
}

void AIManager::Start()
{
    Engine::WalkingGround::Current()->Rescan(); // saved customers set off before the splash ends
    if (SplashScreenManager* splash = SplashScreenManager::Instance())
        _splashEnded = splash->onSplashScreenEnded.Add([this] { StartRoutine(ScanWhenLoaded()); });
}

void AIManager::LateUpdate() { Engine::PersonalSpace::KeepApart(*Engine::WalkingGround::Current()); }

Engine::Routine AIManager::ScanWhenLoaded()
{
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded(); });
    co_await Engine::Seconds(kFirstScanDelay);
    ScanPath();
}

void AIManager::ScanPath()
{
    Engine::WalkingGround::Current()->Rescan();
    AdsCaller::Get().ActionFinished();
}

std::string AIManager::GetRandomFirstName(GenderType genderType)
{
    return GetRandomElement(genderType == GenderType::Male ? Names().maleNames : Names().femaleNames);
}

std::string AIManager::GetRandomSurname() { return GetRandomElement(Names().surnames); }

std::string AIManager::GetRandomFullName(GenderType genderType)
{
    const std::string firstName = GetRandomFirstName(genderType);
    return firstName + " " + GetRandomSurname();
}
}
