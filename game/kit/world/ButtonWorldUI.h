#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// A button in the 3D world: a finger that goes down on its collider presses it.
class ButtonWorldUI : public Engine::Component
{
public:
    Engine::Event<> onClick;
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool interactable); ///< off: fingers pass through it

protected:
    void OnPointerDown(const Engine::Pointer& pointer) override;

private:
    bool _interactable = true;
};
}
