#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// On a trigger below the world: a box that falls through it is delivered again.
class RespawnItems : public Engine::Component
{
protected:
    void OnTriggerEnter(Engine::Collider& other) override;
};

/// Checks the loose boxes now and then. One that has come to rest where the player can't get at it drops in front of the store's door.
class ThrowBoxOutSide : public Engine::Component
{
protected:
    void Awake() override;

private:
    void ReturnLostBoxes() const;
};
}
