#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Lets the two rows of icons on the HUD change places.
class GameplayPanelHandler : public AbstractSingleton<GameplayPanelHandler>
{
public:
    static constexpr float kUpperRow = -160, kLowerRow = -340; ///< canvas units from the top

    /// `Up` brings the second row to the top. Nothing moves before the tutorial is over.
    void SwapTransformsWRTY(bool Up);
    void StartSmoothSwapAnimation(float duration, bool Up);

protected:
    void OnAwake() override {}
};
}
