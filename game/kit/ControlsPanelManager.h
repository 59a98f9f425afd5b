#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/hands/EventTypes.h"

namespace Marrowby
{
/// Shows and hides the controls for walking and looking together with the action buttons, and tells those who depend on them.
class ControlsPanelManager : public Engine::Component
{
public:
    Engine::Node Layout();

    void ControlsStatusChange(bool v);
    void EnableGameplayPanel(bool enable); ///< only the controls, without telling others

    Marrowby::OnControlsStatusChange OnControlsStatusChange; ///< before they hide, after they are shown
    Engine::Ref<Engine::Widget> gameplayPanel;               ///< holds the controls
};
}
