#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Lets the row of offers and the assistant change places: one is right below the menu, the other one row further down.
class GameplayPanelHandler : public AbstractSingleton<GameplayPanelHandler>
{
public:
    /// `Up` brings the icons to the top. Nothing moves before the tutorial is over.
    void SwapTransformsWRTY(bool Up);
    void StartSmoothSwapAnimation(float duration, bool Up);
    bool AreIconsUp() const { return _areIconsUp; }

protected:
    void OnAwake() override {}

private:
    bool _areIconsUp = false;
};
}
