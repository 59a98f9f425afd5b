#include "game/live_ops/season/season_scene.h"
#include "game/live_ops/season/CupidBuffUI.h"
#include "game/live_ops/season/SeasonPassButton.h"
#include "game/live_ops/season/SeasonPassPanelHandler.h"

namespace Marrowby
{
void AddSeasonInterface(const GameCanvases& canvases)
{
    auto* pass = Engine::AddPanel<SeasonPassPanelHandler>(*canvases.panels);
    // Both put their icons among the HUD's when they have something to show.
    canvases.hud->Put(Engine::Made<SeasonPassButton>(pass));
    canvases.hud->Put(Engine::Made<CupidBuffUI>());
}
}
