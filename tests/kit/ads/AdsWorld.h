#pragma once
#include "engine/Application.h"
#include "engine/services/Services.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "tests/world/Managers.h"

namespace Marrowby
{
/// Advertising and analytics alone, in a scene that can be reloaded. The player of level 5 closes each advertisement after 6 s.
struct AdsWorld
{
    Engine::Application app;
    Engine::AdScript& script = Engine::LocalServices::Current().ads;
    std::vector<std::string>& sent = Engine::LocalServices::Current().events.lines;
    MonetizationSettings& settings = *MonetizationSettings::Instance();
    AdsManager* ads = nullptr;
    EventsTracker* events = nullptr;

    /// Builds the scene and lets both networks load.
    void Begin(double seconds = 3)
    {
        Prefs::SetUserLevel(5);
        script.closedAfter = 6;
        Engine::World::Current().LoadScene(BuildManagers);
        ads = &AdsManager::Get();
        events = &EventsTracker::Get();
        app.Advance(seconds);
    }
};
}
