#pragma once
#include "engine/objects/Component.h"
#include "game/player/EventTypes.h"

namespace Marrowby
{
/// Shows and hides the controls for walking and looking, and tells who depends on them.
class ControlsPanelManager : public Engine::Component
{
public:
    void ControlsStatusChange(bool v);

    Marrowby::OnControlsStatusChange OnControlsStatusChange; ///< before they hide, after they are shown
};
}
