/*
 * Creates the VIP's interface on the canvases and hands each piece to the VipCustomerManager,
 * which uses them from then on.
 */
#include "game/customers/vip/vip_scene.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/customers/vip/VipCustomerRewardedVideoPanel.h"
#include "game/customers/vip/VipTimerPopup.h"
#include "game/kit/GameCanvases.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
void AddVipInterface(Engine::Object& scene, const GameCanvases& canvases)
{
    // The manager and the AlertSystem are used without a check, so both must already be in the
    // scene, the latter with its arrow set.
    VipCustomerManager& manager = *scene.GetInChildren<VipCustomerManager>();
    manager.timerPopup = manager.Owner()->Add<VipTimerPopup>(*canvases.hud);
    manager.offScreenTracker = Engine::AddHud<ScreenArrowHandler>(*canvases.hud);
    manager.offScreenTracker->mainArrow = scene.GetInChildren<AlertSystem>()->screenArrowHandler;
    manager.rewardedVideoPanel = Engine::AddPanel<VipCustomerRewardedVideoPanel>(*canvases.panels);
}
}
