#include "game/rewards/season/season_scene.h"
#include "game/rewards/season/CupidBuffUI.h"
#include "game/rewards/season/SeasonPassButton.h"
#include "game/rewards/season/SeasonPassPanelHandler.h"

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
