#pragma once

namespace Engine
{
class Widget;
}

namespace Marrowby
{
/// The two panels of the tip jar and its icon on the HUD.
void AddTipJarUi(Engine::Widget& hud, Engine::Widget& panels);
}
