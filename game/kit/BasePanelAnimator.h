#pragma once
#include "engine/core/Event.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/SoundTypes.h"
#include "game/kit/UIPanelAnimatorBase.h"

namespace Marrowby
{
/// Base of standalone panels, which Panels doesn't count. They close only after they have opened fully.
class BasePanelAnimator : public UIPanelAnimatorBase
{
public:
    void TogglePanel(bool enable, bool playSound, bool playHaptics);
    void OpenButtonClicked() { TogglePanel(true, true, true); }
    void CloseButtonClicked() { TogglePanel(false, true, true); }

    bool isActive = false, animationCompleted = false;
    bool offerBlocked = false; ///< must not be shown

protected:
    virtual void Initialize() {} ///< before the first opening
    virtual void OnActivation() {}
    virtual void OnDeactivation() {}

    SoundType _openCloseSoundType = SoundType::Tap;
    hapticForce _openCloseHapticsType = hapticForce::Light;

private:
    bool _isInitialized = false;
    Engine::Subscription _storeBlock; // while it is open
};
}
