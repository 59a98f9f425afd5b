#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// For things that fill a bare corner but must never be in the way of building: they are gone while a fixture stands in their place. The
/// object's children are what shows; none of them counts as a fixture.
class MakesWay : public Engine::Component
{
protected:
    void OnEnable() override;

private:
    Engine::Routine WatchThePlace();
};
}
