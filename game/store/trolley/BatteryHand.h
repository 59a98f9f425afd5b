#pragma once
#include "engine/ui/Widget.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"

namespace Marrowby
{
/// The hand that taps at a step on the way to new batteries: `Shop`, `ServiceTab` or `OrderBattery`. It has no height, so it fits
/// into any column or overlay.
Engine::Node BatteryHand(TrolleyBatteryTutStep step, const glm::vec2& offset = {0, 0});

/// Panels are built before the tutorial is awake, so a hand reports to it when its panel is first shown.
class BatteryHandPlace : public Engine::Component
{
public:
    explicit BatteryHandPlace(TrolleyBatteryTutStep step) : _step(step) {}

protected:
    void Start() override;

private:
    const TrolleyBatteryTutStep _step;
};
}
