/*
 * Builds the scene's objects for advertising and analytics. Both networks and AdsManager sit on
 * one object, with the networks added first, while EventsTracker and AdsCaller get an object each.
 */
#include "game/ads_analytics/ads_analytics_scene.h"
#include "game/ads_analytics/AdsCaller.h"
#include "game/ads_analytics/AdsManager.h"
#include "game/ads_analytics/DirectAdNetwork.h"
#include "game/ads_analytics/EventsTracker.h"
#include "game/ads_analytics/MediationAdNetwork.h"

namespace Marrowby
{
void AddAdsAndAnalytics(Engine::Object& scene)
{
    scene.AddChild("Analytics")->Add<EventsTracker>(); // the advertisements set it up
    Engine::Object* ads = scene.AddChild("Advertisements");
    ads->Add<DirectAdNetwork>();
    ads->Add<MediationAdNetwork>();
    ads->Add<AdsManager>();
    scene.AddChild("Advertisements by themselves")->Add<AdsCaller>();
}
}
