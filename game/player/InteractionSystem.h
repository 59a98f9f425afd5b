#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Knows what the player holds and aims at, and decides what a press does.
class InteractionSystem : public AbstractSingleton<InteractionSystem>
{
public:
    bool isArcadeMachineActivated = false; ///< one is being played

protected:
    void OnAwake() override {}
};
}
