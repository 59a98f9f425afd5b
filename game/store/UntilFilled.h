#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Hides its object's children while the store has enough racks to look like one.
class UntilFilled : public Engine::Component
{
protected:
    void OnEnable() override { StartRoutine(CountRacks()); }

private:
    Engine::Routine CountRacks();
};
}
