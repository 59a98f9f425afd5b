// The day's frame: the gate, the summary, and the panels that come by themselves.
#include "bench/shopkeeper/Chores.h"
#include "engine/core/Random.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/game_ui/DayEndPanelHandler.h"
#include "game/game_ui/Gate.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"
#include "game/store_world/ShopAssetManager.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby::Chores
{
namespace
{
void ConsiderExtraIncome(Keeper& keeper)
{
    if (!keeper.takesOffers || Engine::Random::Float(0, 1) < keeper.habit.forgetfulness || keeper.TryAd("WatchAd")) return;
    if (SpareEnergy() >= DayEndPanelHandler::kEnergyPrice && Keeper::CanTap("SpendEnergy")) keeper.Tap("SpendEnergy");
}
}

/// Of all that is offered he pays only for the day's extra income. What he has opened himself he has closed, unless he stumbled.
bool AnswerPanel(Keeper& keeper)
{
    const auto isOpen = [] { return UIManager::Get().IsAnyPanelActive(); };
    const bool isInSale = Server::Till().IsActivatedByUser() && Server::Till().IsSaleUnderWay();
    if (!isOpen() || isInSale || InteractionSystem::Get().isBuildAssetInHold) return false;
    keeper.world.Advance(1);
    if (Engine::World::Current().Find<DayEndPanelHandler>(true)->IsPanelActive()) ConsiderExtraIncome(keeper);
    else keeper.TryAd("WatchAd");
    if (isOpen()) keeper.Press(Engine::Key::Escape);
    keeper.world.Advance(0.5);
    return true;
}

bool OpenStore(Keeper& keeper)
{
    Gate& gate = *ShopManager::Get().shopGate;
    if (gate.IsOpen() || !AlertSystem::Get().CanUseGate()) return false;
    if (UIManager::Get().dayEnded || ShopAssetManager::Get().IsShopEmpty()) return false;
    keeper.AimAt(gate);
    keeper.Press(Engine::Key::E);
    keeper.Await("the gate to open", [&] { return gate.IsOpen(); });
    return true;
}

bool EndDay(Keeper& keeper)
{
    if (!UIManager::Get().dayEnded || !Keeper::CanTap("EndTheDay")) return false;
    keeper.Tap("EndTheDay");
    keeper.world.Advance(3); // the numbers count up
    return true;
}
}
