#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Sits on a decoration for Christmas, which goes when another season's state is told.
class AutoDestroyItemOnCondition : public Engine::Component
{
protected:
    void Awake() override;

private:
    void HandleOnSeasonStatusChanged(bool status);
};
}
