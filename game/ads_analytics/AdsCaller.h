#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Shows an advertisement by itself after some moments of the game.
class AdsCaller : public AbstractSingleton<AdsCaller>
{
public:
    void CancelInvokedAutoAd() { NOT_BUILT("advertisements that come by themselves"); } ///< also when none is due

protected:
    void OnAwake() override {}
};
}
