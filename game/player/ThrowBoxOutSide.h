#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Sits on triggers where nobody can go: a loose box that gets there falls onto the pavement again.
class ThrowBoxOutSide : public Engine::Component
{
protected:
    void OnTriggerEnter(Engine::Collider& other) override;
};
}
