#pragma once
#include "engine/ui/Canvas.h"

namespace Marrowby
{
/// Adds the player, who begins at the scene's origin, the camera, and on the HUD the controls for walking, looking and acting. They
/// work from the first ControlsPanelManager::ControlsStatusChange(true) on.
void AddPlayer(Engine::Object& scene, Engine::Canvas& hud);
}
