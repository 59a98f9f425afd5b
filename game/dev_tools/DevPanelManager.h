#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class DevPanel;

/// The ways to the developers' panel: a faint button in a corner, F12, and the keys of its entries.
class DevPanelManager : public Engine::Component
{
public:
    explicit DevPanelManager(DevPanel* panel);
    Engine::Node Layout();

    void OpenDevPanel();

protected:
    void Update() override;

private:
    const Engine::Ref<DevPanel> _devPanel;
    Engine::Ref<Engine::Button> _devButton;
};
}
