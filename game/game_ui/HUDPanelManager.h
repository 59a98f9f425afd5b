#pragma once
#include "engine/ui/Image.h"

namespace Marrowby
{
/// The player's balances and level over the view of the store. Only it writes the balances.
class HUDPanelManager : public Engine::Component
{
public:
    // Negative values deduct; no balance falls below 0.
    void AddUpdate_CashCount(float value, bool playCashAddAnimation);
    void AddUpdate_UserEnergy(int count);
    /// Shows a gain that is stored already.
    void XPsAdded(int count, bool playSound, bool playStarsAnimation);
    Engine::Image* GetFade() const; ///< over the whole screen; may be none
};
}
