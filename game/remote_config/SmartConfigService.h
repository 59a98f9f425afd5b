#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// The service of offers and of rules that are tuned for each player.
class SmartConfigService : public AbstractSingleton<SmartConfigService>
{
public:
    void SetUserUaChannel() { NOT_BUILT("the way in which the player found the game"); } ///< kept at the first call

protected:
    void OnAwake() override {}
};
}
