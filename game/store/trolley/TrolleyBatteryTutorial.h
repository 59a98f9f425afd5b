#pragma once
#include "engine/core/Enum.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
class Box;

ENGINE_ENUM(TrolleyBatteryTutStep, Shop, ServiceTab, OrderBattery, PickBattery, PlaceBattery, Complete); ///< saved as numbers

/// Guides the player to a new battery when the first one is used up. Resumes at its step after a restart.
class TrolleyBatteryTutorial : public AbstractSingleton<TrolleyBatteryTutorial>
{
public:
    /// It is shown at that step: over the store computer's button, its services tab or the batteries' price.
    void SetHand(TrolleyBatteryTutStep step, Engine::Object* hand);

    void InitiateTutorial(); ///< only the first time
    std::optional<TrolleyBatteryTutStep> GetStepType() const; ///< none before it has begun

    // What happens in the store; each does nothing before the tutorial has begun.
    void CompleteStepVisual(TrolleyBatteryTutStep step); ///< if it is waiting for that: the computer was opened, its services were shown
    void BatteryOrderVisualCompleted();
    void BatteryBoxDelivered(Box& box);
    void BatteryBoxPicked() { CompleteStepVisual(TrolleyBatteryTutStep::PickBattery); }
    void BatteryInserted(); ///< ends it, at any step

protected:
    void OnAwake() override {}

private:
    void SetStep(TrolleyBatteryTutStep step);
    void ShowHands() const;
    void SettingPlaceBattery();

    std::vector<std::pair<TrolleyBatteryTutStep, Engine::Ref<Engine::Object>>> _hands;
    Engine::Ref<Engine::Object> _arrow, _batteryShow; // of the running step
};
}
