#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Proposes something to the player on some days.
class OffersManager : public AbstractSingleton<OffersManager>
{
public:
    void InterstitialDismissed() { NOT_BUILT("offers after advertisements"); }

protected:
    void OnAwake() override {}
};
}
