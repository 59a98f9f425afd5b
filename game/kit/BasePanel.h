#pragma once
#include "game/kit/BasePanelAnimator.h"

namespace Marrowby
{
/// A panel that stands alone and slides in from one side of the screen and out at the other.
class BasePanel : public BasePanelAnimator
{
protected:
    void Initialize() override;

    Engine::Axis _animationAxis = Engine::Axis::Y; ///< downwards, or rightwards with X
    float openCloseTime = 0.8f;                    ///< seconds
};
}
