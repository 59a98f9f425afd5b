#pragma once
#include "engine/ui/Canvas.h"

namespace Marrowby
{
/// The layers of the interface, the lowest first. Panels go on `panels` with Engine::AddPanel, what is shown over the store on `hud`
/// with Engine::AddHud. Messages and what covers the whole screen have layers of their own.
struct GameCanvases
{
    Engine::Canvas *hud, *panels, *messages, *cover;
};
}
