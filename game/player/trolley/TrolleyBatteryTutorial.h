#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
class Box;

/// Leads to a new battery when the first one is used up.
class TrolleyBatteryTutorial : public AbstractSingleton<TrolleyBatteryTutorial>
{
public:
    // What happens in the store; each does nothing before the tutorial has begun.
    void BatteryBoxDelivered(Box& box);
    void BatteryBoxPicked();
    void BatteryInserted();

protected:
    void OnAwake() override {}
};
}
