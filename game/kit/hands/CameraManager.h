#pragma once
#include "engine/camera/VirtualCamera.h"
#include "engine/objects/World.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Switches between the player's eyes and the fixed views. A view changes after `delay` seconds, whatever is asked for meanwhile, and
/// the change takes `blendTime`.
class CameraManager : public AbstractSingleton<CameraManager>
{
public:
    static Engine::Tree Build(); ///< with its cameras

    void EnableShopViewCam(bool enable, float delay); ///< of the whole store; a cut
    void EnableIntroViewCam(bool enable, float blendTime, float delay); ///< of a new game
    void EnablePlayerCashCounterCam(bool enable, float blendTime, float delay);
    void EnablePlayerArcadeCam(bool enable, float blendTime, float delay);
    void EnableLookOutCam(bool enable); ///< for trying on a look; a cut

    Engine::Ref<Engine::VirtualCamera> shopViewCam, introViewCam;
    Engine::Ref<Engine::VirtualCamera> lookOutCam; ///< placed again for each look
    Engine::Ref<Engine::VirtualCamera> playerCashCounterCam, playerArcadeCam; ///< moved by the counter or machine in use

protected:
    void OnAwake() override {}

private:
    void ChangeCam(Engine::Ref<Engine::VirtualCamera> camera, bool enable, float blendTime, float delay);
};
}
