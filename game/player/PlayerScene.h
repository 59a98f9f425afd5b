#pragma once
#include "engine/objects/World.h"
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// The player's body, with its inputs, its controller and the first-person view. Its origin is at the feet.
Engine::Tree BuildPlayer();
/// What sees the scene: it follows the highest virtual camera.
Engine::Tree BuildMainCamera();

/// The whole screen to look around, its left part to walk. Goes into the controls panel, below all buttons.
Engine::Node MoveAndLookControls();
/// Goes into the panel of action buttons. The left mouse button presses it, too, while the mouse is locked.
Engine::Node ActionButton();
}
