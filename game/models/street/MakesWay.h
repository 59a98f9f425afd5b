#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// For what fills a bare corner but must never be in the way of who builds: it is gone while a fixture stands in its place. Its
/// object's children are what shows; nothing of them counts as a fixture.
class MakesWay : public Engine::Component
{
protected:
    void OnEnable() override;

private:
    Engine::Routine WatchThePlace();
};
}
