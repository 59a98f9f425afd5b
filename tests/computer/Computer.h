#pragma once
#include "game/computer/ShopExperienceManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/ShopSubPanelAnimation.h"
#include "game/play/UIManager.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// A new store with the player at its computer.
///
///     Computer computer;
///     computer.Give(500, 20, 5);
///     auto* market = computer.Open<ShopMarketPanel>(ShopPanelType::Market);
///     Engine::Tap(market, "Add", 2);
///     computer.Exit();
struct Computer
{
    explicit Computer(ShopExperienceType style = ShopExperienceType::SideButton) : world([style] { return BuildGameSceneWith(style); })
    {
        world.WaitForSplash();
    }

    static ShopExperienceManager& Manager() { return *UIManager::Get().shopExperienceManager; }
    static IShopExperience& Frame() { return Manager().GetShopExperience(); }

    /// Sets what the player has.
    static void Give(float cash, int energy, int level = 1)
    {
        Prefs::SetUserCash(cash);
        Prefs::SetUserEnergy(energy);
        Prefs::SetUserLevel(level);
    }

    /// Opens it at a tab, even one whose service isn't bought, and waits until it has stopped moving.
    template <class Tab = ShopSubPanelAnimation> Tab* Open(ShopPanelType type)
    {
        Frame().OpenShopPanel(type);
        world.Advance(0.5);
        return dynamic_cast<Tab*>(Frame().GetShopSubPanel(type));
    }

    /// By the red cross.
    void Exit()
    {
        Engine::Tap(&Manager(), "Close");
        world.Advance(0.5);
    }

    TestWorld world;
};
}
