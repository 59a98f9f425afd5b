#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
class BatteryConsumer;
class BatteryUIHandler;

/// The charge of the trolley's battery, and the cells that show it. It starts with a full one.
class BatteryHandler : public Engine::Component
{
public:
    float batteryTotalTimer = 300; ///< seconds of pushing that a battery lasts
    Engine::Ref<BatteryConsumer> slot;
    Engine::Ref<BatteryUIHandler> trolleyUI;

    float GetAvailableTimer() const { return _used; } ///< the share that is used up
    bool HasBatteryAvailableTimer() const { return GetAvailableTimer() < 1; }
    void SetBatteryRefill(float used);
    void Restore(float used); ///< from the saved layout: one that was used up has left its slot

    /// It drains while `status` holds. The gauge is dark on a trolley that was left standing.
    void StartBattery(bool status, bool onStandPlaced);
    void DetachBattery(); ///< it rattles, pops out, and lies there for a while

protected:
    void Awake() override;
    void Update() override;

private:
    float _used = 0;
    bool _isConsuming = false;
};
}
