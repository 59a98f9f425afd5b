/*
 * Adds both tip jar panels to the panel layer and the jar's icon to the HUD, where it starts out
 * hidden.
 */
#include "game/customers/tips/tips_scene.h"
#include "game/customers/tips/TipJarHudIcon.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/customers/tips/TipJarPanelImproved.h"

namespace Marrowby
{
void AddTipJarUi(Engine::Widget& hud, Engine::Widget& panels)
{
    Engine::AddPanel<TipJarPanel>(panels);
    Engine::AddPanel<TipJarPanelImproved>(panels);
    hud.Put(Engine::Made<TipJarHudIcon>())->SetActive(false); // the manager puts it into the column
}
}
