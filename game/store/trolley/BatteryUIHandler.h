#pragma once
#include "engine/visual/Model.h"

namespace Marrowby
{
/// A row of cells that shows a charge: on each battery, and on the trolley's gauge.
class BatteryUIHandler : public Engine::Component
{
public:
    explicit BatteryUIHandler(Engine::Model* cells) : _cells(cells) {}

    /// `used` is a share. With `blinks`, the first cell of an empty battery blinks, as long as this is called every frame.
    void Show(float used, bool blinks);
    void SetShown(bool shown);

private:
    Engine::Ref<Engine::Model> _cells;
};
}
