#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class DevPanel;

/// The ways to the developers' panel: F12, the keys of its entries, and a faint button in a corner. The button appears only once the panel
/// has been open, because a thumb reaching for the joystick would hit it.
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
    bool _wasOpened = false;
};
}
