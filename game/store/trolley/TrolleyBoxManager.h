#pragma once
#include "engine/objects/Component.h"
#include <optional>
#include <vector>

namespace Marrowby
{
class Box;
class Trolley;

/// Puts the boxes that were saved on the trolley back on it, once both have been loaded. Then its object is destroyed.
class TrolleyBoxManager : public Engine::Component
{
protected:
    void Awake() override;

private:
    void TrolleySpawned(Trolley* trolley);
    void TrolleyBoxSpawned(const std::vector<Box*>& boxes);
    void SetupBoxesInTrolley();

    Engine::Ref<Trolley> _trolley;
    std::optional<std::vector<Engine::Ref<Box>>> _boxes; // the lowest first
};
}
