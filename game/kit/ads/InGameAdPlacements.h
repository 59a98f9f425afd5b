#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// The boards at the kerb, on which a network shows its advertisements. A weak device does without them.
class InGameAdPlacements : public AbstractSingleton<InGameAdPlacements>
{
public:
    static void SetShown(bool shown); ///< false while a panel covers the street
    static void SetPlayerOutside(bool isOutside);

protected:
    void OnAwake() override;

private:
    Engine::Subscription _impressions;
};
}
