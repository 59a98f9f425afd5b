/*
 * Switches the walking controls and the action buttons together, so that neither stays on screen
 * without the other.
 */
#include "game/game_ui/ControlsPanelManager.h"
#include "game/game_ui/ActionPanelManager.h"
#include "game/game_ui/GameplayPanelFade.h"
#include "game/game_ui/UIManager.h"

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
    const UIManager& hub = UIManager::Get();
    // The action buttons may be absent; the controls and both events work without them.
    if (hub.actionPanelManager) hub.actionPanelManager->EnableGameplayPanel(v);
    if (v) OnControlsStatusChange.Raise(true);
}

void ControlsPanelManager::EnableGameplayPanel(bool enable)
{
    if (gameplayPanel) FadeGameplayPanel(*gameplayPanel, enable);
}
}
