#include "game/game_ui/ControlsPanelManager.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void ControlsPanelManager::ControlsStatusChange(bool v)
{
    NOT_BUILT("showing and hiding the controls and action buttons");
    OnControlsStatusChange.Raise(v);
}
}
