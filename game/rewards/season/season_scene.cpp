#include "game/rewards/season/season_scene.h"
#include "game/rewards/season/CupidBuffUI.h"
#include "game/rewards/season/SeasonPassButton.h"
#include "game/rewards/season/SeasonPassPanelHandler.h"

namespace Marrowby
{
void AddSeasonInterface(const GameCanvases& canvases)
{
    auto* pass = Engine::AddPanel<SeasonPassPanelHandler>(*canvases.panels);
    // Both move their icons into the HUD's rows once they have something to show.
    canvases.hud->Put(Engine::Made<SeasonPassButton>(pass));
    canvases.hud->Put(Engine::Made<CupidBuffUI>());
}
}
