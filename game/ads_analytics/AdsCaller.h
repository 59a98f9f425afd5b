#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Shows advertisements by itself after some moments of the game.
class AdsCaller : public AbstractSingleton<AdsCaller>
{
public:
    /// Whether some actions of the player may bring one.
    bool PlaysAfterActions() const { NOT_BUILT("advertisements that come by themselves"); return false; }
    void PlayAutoInterstitial(bool fromCashCounter) { NOT_BUILT("advertisements that come by themselves"); }
    void CancelInvokedAutoAd() { NOT_BUILT("advertisements that come by themselves"); } ///< also when none is due

    // The player serves at a counter
    bool PlaysAfterCustomers() const { NOT_BUILT("advertisements after customers"); return false; }
    bool CustomerProcessed() { NOT_BUILT("advertisements after customers"); return false; } ///< one is due
    bool CallTheActiveInterstitial(bool playAd) { NOT_BUILT("advertisements after customers"); return false; } ///< it comes now

protected:
    void OnAwake() override {}
};
}
