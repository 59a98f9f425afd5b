#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Sits beside the store's `StoreParts` and makes the building show the latest name and looks.
class ShopCustomization : public Engine::Component
{
protected:
    void OnEnable() override;
    void OnDisable() override { _changes.clear(); }

private:
    std::vector<Engine::Subscription> _changes;
};
}
