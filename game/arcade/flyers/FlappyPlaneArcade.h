#pragma once
#include "game/arcade/flyers/FlyerArcade.h"

namespace Marrowby
{
/// The store's cat flies a plane between stacks of tins.
class FlappyPlaneArcade : public FlyerArcade
{
public:
    FlappyPlaneArcade() : FlyerArcade(Craft::Plane) {}

    void Animate(float seconds) override;

protected:
    void Awake() override;
    void OnJump() override;

private:
    Engine::Ref<Engine::Object> _planeFan;
};
}
