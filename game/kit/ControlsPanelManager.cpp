/*
 * Fades the widget that holds the controls and raises the event around it, so that listeners hear
 * of both changes while the controls are still shown.
 */
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/GameplayPanelFade.h"

namespace Marrowby
{
Engine::Node ControlsPanelManager::Layout()
{
    return Engine::Overlay{.width = Engine::kFill, .height = Engine::kFill, .as = &gameplayPanel};
}

void ControlsPanelManager::ControlsStatusChange(bool v)
{
    if (!v) OnControlsStatusChange.Raise(false);
    EnableGameplayPanel(v);
    if (v) OnControlsStatusChange.Raise(true);
}

void ControlsPanelManager::EnableGameplayPanel(bool enable)
{
    // Does nothing until Layout has made the widget.
    if (gameplayPanel) FadeGameplayPanel(*gameplayPanel, enable);
}
}
