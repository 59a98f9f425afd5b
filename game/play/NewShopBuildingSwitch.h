#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Chooses which of two houses stands across the street.
class NewShopBuildingSwitch : public Engine::Component
{
public:
    void UpdateNewShopBuilding();

protected:
    void OnEnable() override;
    void OnDisable() override;
    void Start() override { UpdateNewShopBuilding(); }

private:
    Engine::Subscription _fetched;
};
}
