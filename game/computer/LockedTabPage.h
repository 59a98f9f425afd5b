#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/ShopPanelType.h"

namespace Marrowby
{
struct Service;

/// Stands in for a tab whose service isn't bought: says what the tab offers, and how and from which level to get it.
class LockedTabPage : public Engine::Component
{
public:
    explicit LockedTabPage(Engine::Action toServices) : _toServices(std::move(toServices)) {}

    Engine::Node Layout();
    void Show(ShopPanelType tab, const Service& service);

private:
    const Engine::Action _toServices;
    Engine::Ref<Engine::Image> _icon;
    Engine::Ref<Engine::Text> _promise, _condition, _level;
    Engine::Ref<Engine::Button> _servicesButton;
};
}
