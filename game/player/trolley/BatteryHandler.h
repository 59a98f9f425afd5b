#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The charge of the trolley's battery, and the cells that show it.
class BatteryHandler : public Engine::Component
{
public:
    float GetAvailableTimer() const; ///< the share that is used up
    bool HasBatteryAvailableTimer() const { return GetAvailableTimer() < 1; }
    void SetBatteryRefill(float used);
    void Restore(float used); ///< from the saved layout: one that was used up has left its slot
};
}
