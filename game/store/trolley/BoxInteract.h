#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Sits in front of the pushed trolley's stack. While a wall is there, no box can be thrown off, and the trolley's outline is red.
class BoxInteract : public Engine::Component
{
protected:
    void Update() override;
    void OnDisable() override { SetBlocked(false); }

private:
    void SetBlocked(bool isBlocked);

    bool _isBlocked = false;
};
}
