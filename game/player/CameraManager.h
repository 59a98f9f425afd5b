#pragma once
#include "engine/camera/VirtualCamera.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Switches between the player's eyes and the fixed views.
class CameraManager : public AbstractSingleton<CameraManager>
{
public:
    /// The view of a new game. It changes after `delay` seconds and takes `blendTime`.
    void EnableIntroViewCam(bool enable, float blendTime, float delay) { NOT_BUILT("the view of a new game"); }
    /// Of the whole store, after `delay` seconds.
    void EnableShopViewCam(bool enable, float delay) { NOT_BUILT("the view of the whole store"); }
    Engine::Ref<Engine::VirtualCamera> playerCashCounterCam;

protected:
    void OnAwake() override {}
};
}
