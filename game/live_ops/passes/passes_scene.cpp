/*
 * Adds the three passes to the scene. Where a panel or HUD button depends on another part, that
 * part is made first and passed in.
 */
#include "game/live_ops/passes/passes_scene.h"
#include "game/game_ui/game_ui_scene.h"
#include "game/live_ops/passes/DailyChainRewardsManager.h"
#include "game/live_ops/passes/DailyRewardsBarHandler.h"
#include "game/live_ops/passes/DailyRewardsPanelHandler.h"
#include "game/live_ops/passes/MSPPanel.h"
#include "game/live_ops/passes/RewardsTreeManager.h"
#include "game/live_ops/passes/RewardsTreePanel.h"

namespace Marrowby
{
void AddPasses(Engine::Object& scene, const GameCanvases& canvases)
{
    Engine::AddPanel<MSPPanel>(*canvases.panels);

    scene.AddChild("Daily chain")->Add<DailyChainRewardsManager>();
    // Kept because the HUD button's action opens this panel.
    auto* chain = Engine::AddPanel<DailyRewardsPanelHandler>(*canvases.panels);
    Engine::AddHud<DailyRewardsBarHandler>(*canvases.hud, Engine::Action(chain, &DailyRewardsPanelHandler::OpenRewardsPanel));

    // The manager is made as an argument, so it exists before the panel that receives it.
    Engine::AddPanel<RewardsTreePanel>(*canvases.panels, scene.AddChild("Rewards tree")->Add<RewardsTreeManager>());
}
}
