#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Tells Hands on which side the player has left the doorway. Its forward direction points into the store.
class DoorTrigger : public Engine::Component
{
protected:
    void OnTriggerExit(Engine::Collider& other) override;
};
}
