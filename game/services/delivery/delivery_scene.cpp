/*
 * Lays out the courier's two routes from tables of anchors and bends and adds the service's
 * interface to the scene. AddOnlineDelivery builds the routes first, then the timer, the order
 * card with its arrow, the button and the two panels. The bends become children of their route,
 * where PathFollower looks for them.
 */
#include "game/services/delivery/delivery_scene.h"
#include "game/foundation/types/Places.h"
#include "game/kit/GameCanvases.h"
#include "game/kit/OverlayFade.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/services/delivery/OnlineDeliveryTimerHandler.h"
#include "game/services/delivery/courier/DeliveryWaypointHandler.h"
#include "game/services/delivery/courier/PathFollower.h"
#include "game/services/delivery/panels/DeliveryCompletedUIPanel.h"
#include "game/services/delivery/panels/DeliveryOrderUI.h"
#include "game/services/delivery/panels/OnlineDeliveryButtonHandler.h"
#include "game/services/delivery/panels/SpeedUpDeliveryUIPanel.h"

namespace Marrowby
{
namespace
{
struct RouteAnchor { float x, z, yaw; };
struct RouteZone { float x, z, radius; PathTriggerType turn; float speed; };

// He keeps to the right, between the parked cars, and turns round before the zebra crossing: he crosses nobody's path.
constexpr float kLaneIn = -5.7f, kLaneOut = -7.5f;
// Both routes share this anchor, so he rides off from the spot and heading in which he stopped. A
// yaw of -90 faces falling x, 90 rising x.
constexpr RouteAnchor kKerbStop{Places::kCourierStop.x, Places::kCourierStop.z, -90};
constexpr RouteAnchor kRideIn[] = {{Places::kCourierHorizon, kLaneIn, -90}, {14, kLaneIn, -90}, {5.5f, kKerbStop.z, -90}, kKerbStop};
constexpr RouteAnchor kRideOut[] = {kKerbStop, {1.75f, -5.3f, 180}, {4, kLaneOut, 90}, {Places::kCourierHorizon, kLaneOut, 90}};
// A zone should reach round the anchor where the bend lies. This one covers the anchor at x 14,
// about 2 metres from its centre, and holds him to 4.5 metres a second.
constexpr RouteZone kZonesIn[] = {{12, -5.5f, 2.5f, PathTriggerType::TurnRight, 4.5f}};
// The turn at (1.75, -5.3) is 0.7 metres from the centre and so inside; the anchor at (4, -7.5) is
// 2.5 away and outside, so he is upright and gathering speed again by then.
constexpr RouteZone kZonesOut[] = {{2.4f, -5.6f, 2.1f, PathTriggerType::TurnLeft, 2.5f}};

Engine::SplinePath* AddRoute(Engine::Object& routes, std::span<const RouteAnchor> anchors, std::span<const RouteZone> zones)
{
    std::vector<Engine::Pose> poses;
    for (const RouteAnchor& at : anchors) poses.push_back({{at.x, Places::kRoadHeight, at.z}, Engine::FromEuler({0, at.yaw, 0})});
    Engine::Object* route = routes.AddChild("Route");
    for (const RouteZone& row : zones)
    {
        Engine::Object* zone = route->AddChild("Bend");
        // The position is local to the route, while PathFollower compares world positions: the
        // tables hold true as long as the parents of the route stay unmoved.
        zone->SetLocalPosition({row.x, Places::kRoadHeight, row.z});
        zone->Add<PathTriggerZone>(row.turn, row.radius, row.speed);
    }
    return route->Add<Engine::SplinePath>(std::move(poses));
}
}

void AddOnlineDelivery(Engine::Object& scene, const GameCanvases& canvases)
{
    Engine::Object* routes = scene.AddChild("Courier's routes");
    routes->Add<DeliveryWaypointHandler>(AddRoute(*routes, kRideIn, kZonesIn), AddRoute(*routes, kRideOut, kZonesOut));
    scene.AddChild("Courier's timer")->Add<OnlineDeliveryTimerHandler>();

    Engine::Object* card = Engine::AddHud<DeliveryOrderUI>(*canvases.hud)->Owner();
    card->Add<OverlayFade>(FullScreenType::ControlsUIDisable);
    card->SetSiblingIndex(0); // its mark belongs to the store, behind the HUD's figures
    auto* arrow = Engine::AddHud<ScreenArrowHandler>(*canvases.hud);
    // The scene must already hold an AlertSystem, since its arrow is read here.
    arrow->mainArrow = scene.GetInChildren<AlertSystem>()->screenArrowHandler;
    // The card uses this arrow in its Update without checking it, so it has to be set while the
    // scene is being built.
    card->Get<DeliveryOrderUI>()->bagArrow = arrow;
    canvases.hud->Put(Engine::Made<OnlineDeliveryButtonHandler>())->SetActive(false); // the timer puts it into the column
    Engine::AddPanel<DeliveryCompletedUIPanel>(*canvases.panels);
    Engine::AddPanel<SpeedUpDeliveryUIPanel>(*canvases.panels);
}
}
