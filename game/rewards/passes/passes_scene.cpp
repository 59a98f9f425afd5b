/*
 * Adds the passes to the scene: panels go onto the panel canvas, the managers onto child objects
 * of the scene.
 */
#include "game/rewards/passes/passes_scene.h"
#include "game/kit/GameCanvases.h"
#include "game/rewards/passes/DailyChainRewardsManager.h"
#include "game/rewards/passes/DailyRewardsBarHandler.h"
#include "game/rewards/passes/DailyRewardsPanelHandler.h"
#include "game/rewards/passes/MSPPanel.h"
#include "game/rewards/passes/RewardsTreeManager.h"
#include "game/rewards/passes/RewardsTreePanel.h"

namespace Marrowby
{
void AddPasses(Engine::Object& scene, const GameCanvases& canvases)
{
    Engine::AddPanel<MSPPanel>(*canvases.panels);

    scene.AddChild("Daily chain")->Add<DailyChainRewardsManager>();
    auto* chain = Engine::AddPanel<DailyRewardsPanelHandler>(*canvases.panels);
    // The bar opens the chain's panel through this action, so the panel has to be created first.
    Engine::AddHud<DailyRewardsBarHandler>(*canvases.hud, Engine::Action(chain, &DailyRewardsPanelHandler::OpenRewardsPanel));

    // The manager is created as an argument, hence before the panel that needs it.
    Engine::AddPanel<RewardsTreePanel>(*canvases.panels, scene.AddChild("Rewards tree")->Add<RewardsTreeManager>());
}
}
