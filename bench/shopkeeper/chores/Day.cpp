// The day's frame: the gate, the summary, and the panels that come by themselves.
#include "bench/shopkeeper/Chores.h"
#include "engine/core/Random.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/Gate.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/ShopManager.h"

namespace Marrowby::Chores
{
namespace
{
constexpr int kLevelUpPrice = 10; // energy

void ConsiderExtraIncome(Keeper& keeper)
{
    if (!keeper.takesOffers || Engine::Random::Float(0, 1) < keeper.habit.forgetfulness || keeper.TryAd("WatchAd")) return;
    if (SpareEnergy() >= DayEndPanelHandler::kEnergyPrice && Keeper::CanTap("SpendEnergy")) keeper.Tap("SpendEnergy");
}
}

/// The day's extra income is the only offer that he pays for. Panels that he opened himself are closed by now, unless he stumbled.
bool AnswerPanel(Keeper& keeper)
{
    const auto isOpen = [] { return UIManager::Get().IsAnyPanelActive(); };
    const bool isInSale = Server::Till().IsActivatedByUser() && Server::Till().IsSaleUnderWay();
    if (!isOpen() || isInSale || InteractionSystem::Get().IsBuildAssetInHold()) return false;
    keeper.world.Advance(1);
    if (Engine::World::Current().Find<DayEndPanelHandler>(true)->IsPanelActive()) ConsiderExtraIncome(keeper);
    else if (!keeper.TryAd("WatchAd") && keeper.habit.trades && IdleEnergy(keeper) >= kLevelUpPrice &&
             Engine::World::Current().Find<LevelUpPanelHandler>(true)->IsPanelActive())
        keeper.Tap("SpendEnergy"); // it brings twice what the shop gives
    if (isOpen()) keeper.world.LeavePanel();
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
