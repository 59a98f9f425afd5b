/*
 * Creates the fixed cameras and switches between them by priority. Each Enable method passes its
 * camera to ChangeCam, which raises it above the player's own or drops it below. Nothing lowers
 * the other views, so whoever enables one has to disable it again.
 */
#include "game/kit/hands/CameraManager.h"
#include "engine/camera/CameraBrain.h"

namespace Marrowby
{
namespace
{
constexpr int kRaisedCamera = 15; // the player's own has 10

struct FixedView { const char* name; glm::vec3 position; float pitch, yaw, fieldOfView; };
constexpr FixedView kShopView{"Shop view", {-5.6f, 1.9f, -1.2f}, -6, 38, 58};
constexpr FixedView kIntroView{"Intro view", {5, 3.2f, -10}, 4, -32, 55};
constexpr FixedView kArcadeView{"Arcade view", {0, 1.5f, 0}, 12, 0, 50};

Engine::VirtualCamera* AddView(Engine::Object& parent, const FixedView& view)
{
    Engine::Object* place = parent.AddChild(view.name);
    place->SetLocalPosition(view.position);
    place->SetLocalEuler({view.pitch, view.yaw, 0});
    return place->Add<Engine::VirtualCamera>(0, view.fieldOfView);
}
}

Engine::Tree CameraManager::Build()
{
    auto object = std::make_unique<Engine::Object>("Cameras");
    auto* manager = object->Add<CameraManager>();
    manager->shopViewCam = AddView(*object, kShopView);
    manager->introViewCam = AddView(*object, kIntroView);
    // Gets no position here, unlike the views from AddView, because it is placed when used; the
    // look-out camera is the same.
    manager->playerCashCounterCam = object->AddChild("Counter view")->Add<Engine::VirtualCamera>();
    manager->playerArcadeCam = AddView(*object, kArcadeView);
    manager->lookOutCam = object->AddChild("Look-out view")->Add<Engine::VirtualCamera>();
    // The cameras are children of the returned object, so they live and go with the manager that
    // refers to them.
    return object;
}

void CameraManager::EnableShopViewCam(bool enable, float delay) { ChangeCam(shopViewCam, enable, 0, delay); }

void CameraManager::EnableIntroViewCam(bool enable, float blendTime, float delay) { ChangeCam(introViewCam, enable, blendTime, delay); }

void CameraManager::EnablePlayerCashCounterCam(bool enable, float blendTime, float delay)
{
    ChangeCam(playerCashCounterCam, enable, blendTime, delay);
}

void CameraManager::EnablePlayerArcadeCam(bool enable, float blendTime, float delay)
{
    ChangeCam(playerArcadeCam, enable, blendTime, delay);
}

void CameraManager::EnableLookOutCam(bool enable) { ChangeCam(lookOutCam, enable, 0, 0); }

void CameraManager::ChangeCam(Engine::Ref<Engine::VirtualCamera> camera, bool enable, float blendTime, float delay)
{
    // Set at once, while the priority waits for the delay. Without a current brain only the
    // priority changes.
    if (Engine::CameraBrain* brain = Engine::CameraBrain::Current()) brain->blendTime = blendTime;
    // Captures copies, since the parameters are gone when the delay ends. 15 wins over the
    // player's 10, and 0 loses to it.
    Delay("ChangeCam", delay, [camera, enable] { camera->SetPriority(enable ? kRaisedCamera : 0); });
}
}
